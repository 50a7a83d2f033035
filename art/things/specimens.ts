/** Every sign and every design of an item: what the sheet and the gallery show. */
import { chatFrames } from "./chatFrames";
import { equipment } from "./equipment";
import { gems } from "./gems";
import { goodsNames } from "./goods/names";
import { guildCrests, guildFlags } from "./guild";
import { headFrames } from "./headFrames";
import { item, type ItemLook } from "./items";
import { petEquipment } from "./petEquipment";
import { sign, type SignKey, signs } from "./signs/signs";
import { artifacts } from "./treasures/artifacts";
import { type Cells, collectibles } from "./treasures/collectibles";
import { lingbao } from "./treasures/lingbao";
import { soulLamps } from "./treasures/soulLamps";
import { magicWeapons } from "./treasures/magicWeapons";

/**
 * Callers get a thunk rather than a picture: the lists can be built and filtered cheaply, and the
 * drawing work happens when draw() runs.
 */
export interface Specimen {
  label: string;
  draw(): string;
  /** The quality of the ground that it lies on; 0 for a sign. */
  rank: number;
  size: [width: number, height: number];
}

/**
 * Named items take their rank by index modulo 7, so the first gets 1, the seventh 7 and the eighth
 * 1 again.
 */
const RANKS = [1, 2, 3, 4, 5, 6, 7];
const ITEM: Specimen["size"] = [108, 108];

/** All designs of a kind, counted through by number. */
const counted = (table: object, look: ItemLook, rank: number, size = ITEM): Specimen[] =>
  Object.keys(table).map((label, i) => ({ label, draw: () => item(`${i + 1}`, look), rank, size }));

/**
 * Crosses the kinds with the seven ranks, kind by kind, so two kinds give fourteen specimens. The
 * keys of the table must be real kinds, since the cast silences the compiler.
 */
const ranked = (table: object): Specimen[] =>
  Object.keys(table).flatMap((kind) =>
    RANKS.map((rank) => ({
      label: `${kind} ${rank}`,
      draw: () => item(kind, { kind: kind as ItemLook["kind"], rank }),
      rank,
      size: ITEM,
    })),
  );

/**
 * A function, so each call builds new lists. satisfies checks the groups yet keeps their exact
 * names in the type.
 */
export const specimens = () =>
  ({
    Signs: (Object.keys(signs) as SignKey[]).map((label) => ({
      label,
      draw: () => sign(label),
      rank: 0,
      size: ITEM,
    })),
    "Items by name": Object.values(goodsNames).map((words, i) => {
      // Takes the first word that sorts after U+2E80, which passes over Latin words: "Old Sword
      // 古剑" gives "古剑". Each value needs such a word, as the ! hides a missing one.
      const label = words.split(" ").find((word) => word > "\u2e80")!;
      return { label, draw: () => item(label), rank: RANKS[i % RANKS.length], size: ITEM };
    }),
    Equipment: ranked(equipment),
    "Pet equipment": ranked(petEquipment),
    "Gems, magic weapons, artifacts, lingbao, soul lamps": [
      ...counted(gems, { kind: "gem" }, 1),
      ...counted(magicWeapons, { kind: "magicWeapon" }, 4),
      ...counted(artifacts, { kind: "artifact" }, 5),
      ...counted(lingbao, { kind: "lingbao" }, 6),
      ...counted(soulLamps, { kind: "soulLamp", rank: 2 }, 5),
    ],
    Collectibles: (Object.keys(collectibles) as Cells[]).flatMap((cells) => {
      // "2x3" becomes 168 by 252.
      const [width, height] = cells.split("x").map((side) => Number(side) * 84);
      // Numbers restart at 1 for each size, so the look has to carry the cells to tell designs
      // apart.
      return counted(collectibles[cells], { cells }, 3, [width, height]);
    }),
    "Frames, flags, crests": [
      ...counted(headFrames, { kind: "headFrame" }, 3, [140, 140]),
      ...counted(chatFrames, { kind: "chatFrame" }, 3, [220, 110]),
      ...counted(guildFlags, { kind: "guildFlag" }, 1),
      ...counted(guildCrests, { kind: "guildCrest" }, 3),
    ],
  }) satisfies Record<string, Specimen[]>;

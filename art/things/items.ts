/*
 * Finds the right drawing for a named item. The table of families maps a kind to its designs, with
 * names and a box where needed; item() takes the family from the cells or the kind and hands it to
 * drawOf() with the name and a bounded rank. Without a family the name goes to everydayThing().
 * Kind is read off the table, so the table alone decides which kinds callers may ask for.
 */
import { chatFrames } from "./chatFrames";
import { equip, equipment, rankOf } from "./equipment";
import { everydayThing } from "./everyday";
import { drawOf, each, type Family, inCell } from "./family";
import { finds } from "./firstItems";
import { gems } from "./gems";
import { chest } from "./goods/chests";
import { equipmentNames, gemNames } from "./goods/names";
import { guildCrests, guildFlags } from "./guild";
import { headFrames } from "./headFrames";
import { equipPet, petEquipment, petEquipmentNames } from "./petEquipment";
import { collectibles, type Cells } from "./treasures/collectibles";
import { lingbao } from "./treasures/lingbao";
import { soulLamp, soulLampNames, soulLamps } from "./treasures/soulLamps";
import { collectibleNames, lingbaoNames } from "./treasures/names";

/**
 * Wraps one drawing function as a family with a single design, so that a kind such as sword has
 * the same form as those with many designs. It has no names; the function gets the name itself.
 */
const only = (draw: (rank: number, name: string) => string): Family => ({ designs: { draw } });

/**
 * With satisfies the entries are checked against Family but keep their own keys; a plain Record
 * annotation would turn Kind into any string. A box is left, top, width and height, so the head
 * frame's covers -80 to 80 and leaves 4 units around ornaments that reach 76. The finds are spread
 * in the middle: a key they shared with an entry below would be overruled by it.
 */
const families = {
  equipment: { designs: each(equipment, equip), names: equipmentNames },
  sword: only((rank, name) => equip("sword", rank, name)),
  helmet: only((rank, name) => equip("helmet", rank, name)),
  armour: only((rank, name) => equip("armour", rank, name)),
  belt: only((rank, name) => equip("belt", rank, name)),
  boots: only((rank, name) => equip("boots", rank, name)),
  bracer: only((rank, name) => equip("bracer", rank, name)),
  necklace: only((rank, name) => equip("necklace", rank, name)),
  ring: only((rank, name) => equip("ring", rank, name)),
  petEquipment: { designs: each(petEquipment, equipPet), names: petEquipmentNames },
  collar: only((rank, name) => equipPet("collar", rank, name)),
  claws: only((rank, name) => equipPet("claws", rank, name)),
  cape: only((rank, name) => equipPet("cape", rank, name)),
  charm: only((rank, name) => equipPet("charm", rank, name)),
  chest: only(chest),
  gem: { designs: gems, names: gemNames },
  ...finds,
  lingbao: { designs: lingbao, names: lingbaoNames },
  soulLamp: { designs: each(soulLamps, soulLamp), names: soulLampNames },
  headFrame: { designs: headFrames, box: [-80, -80, 160, 160] },
  chatFrame: { designs: chatFrames, box: [-122, -66, 244, 122] },
  guildFlag: { designs: guildFlags, box: [-60, -66, 120, 132] },
  guildCrest: { designs: guildCrests, box: [-36, -36, 72, 72] },
} satisfies Record<string, Family>;

export type Kind = keyof typeof families;

export interface ItemLook {
  /** What the name is a name of; without it the name alone tells. */
  kind?: Kind;
  /** The quality of equipment, 1 to 7, the rank of a chest, 1 to 5, or the step of a soul lamp, 1 to 3. */
  rank?: number;
  /** Width x height of a collectible. */
  cells?: Cells;
}

/**
 * A cell is 100 units wide and high, and the box is centred on 0, 0. A size of 2x3 would give
 * -100, -150, 200, 300.
 */
function collectible(cells: Cells): Family {
  // The defaults stand in for a missing part, not for one that is no number.
  const [width = 1, height = 1] = cells.split("x").map(Number);
  return {
    designs: collectibles[cells],
    names: collectibleNames[cells],
    box: [-50 * width, -50 * height, 100 * width, 100 * height],
  };
}

/** The picture of an item, a currency, equipment or a frame: always the same one for the same name. */
export function item(name: string, { kind, cells, rank = rankOf(name) }: ItemLook = {}): string {
  // Cells win over kind: if both are given, the kind is not looked at. With neither, the family
  // stays undefined.
  const family: Family | undefined = cells ? collectible(cells) : kind && families[kind];
  // The rank is held between 1 and 7, so 0 becomes 1 and 9 becomes 7; fractions are not rounded.
  // If the caller gives no rank, it has been read from the name by then.
  const quality = Math.min(Math.max(rank, 1), 7);
  return family ? drawOf(family, name, quality) : inCell(everydayThing(name, quality));
}

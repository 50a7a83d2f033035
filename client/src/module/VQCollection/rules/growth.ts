/** What the collectibles give the hero: the deck, its suits, the atlas and the talents. */
import type {
  CollectionItem,
  CollectionLibraryData,
  CollectionTalent,
} from "../../../../message/game/CollectionMsg";
import {
  type AttrPair,
  VQCollectibleInfoTbl,
  VQCollectibleLibraryTbl,
  VQCollectibleSuitEffectTbl,
  VQCollectibleSuitTbl,
  VQCollectibleTalentTbl,
  VQCollectibleTalentTreeTbl,
  VQCollectibleVolumeTbl,
  VQPlayerLevelTbl,
} from "../../../tbl";
import { sumProps, WHOLE } from "../../VQProp/attributes";
import { pieceProps } from "./pieces";

export interface SuitState {
  suit: VQCollectibleSuitTbl;
  /** The kinds of it that lie on the deck. */
  laid: number[];
  /** The highest step that they reach. */
  effect: VQCollectibleSuitEffectTbl | undefined;
}

/** The suits that have a piece among these. */
export function suitsOf(pieces: readonly Pick<CollectionItem, "cfgId">[]): SuitState[] {
  const kinds = new Set(
    pieces.map(({ cfgId }) => VQCollectibleInfoTbl.getCfg(cfgId)?.collectibleId),
  );
  return VQCollectibleSuitTbl.getAllCfg().flatMap((suit) => {
    const laid = suit.collectibleId.filter((id) => kinds.has(id));
    if (laid.length === 0) return [];
    const [, effectId] = suit.suitEffect.findLast(([need]) => laid.length >= need) ?? [0, 0];
    return [{ suit, laid, effect: VQCollectibleSuitEffectTbl.getCfg(effectId) }];
  });
}

interface Deck {
  readonly collectionArr: readonly { readonly collection: CollectionItem }[];
}

const piecesOn = ({ collectionArr }: Deck): CollectionItem[] =>
  collectionArr.map(({ collection }) => collection);

/** The deck's own attributes, with its suits. */
export function deckProps(deck: Deck): AttrPair[] {
  const pieces = piecesOn(deck);
  return sumProps([
    ...pieces.map(pieceProps),
    ...suitsOf(pieces).map(({ effect }) => effect?.props),
  ]);
}

export function atlasProps({ libraryLv }: CollectionLibraryData): AttrPair[] {
  return sumProps(
    VQCollectibleVolumeTbl.getAllCfg().map(
      ({ volume }) =>
        VQCollectibleLibraryTbl.getCfgByVolumeAndLv(volume, libraryLv[volume - 1] ?? 0)
          ?.libraryProp,
    ),
  );
}

/** Talents raise what the pieces on the deck give. A part of a point counts as a whole one. */
export function talentProps(
  deck: Deck,
  talents: readonly Pick<CollectionTalent, "talentId" | "level">[],
): AttrPair[] {
  if (talents.length === 0) return [];
  const base = sumProps(piecesOn(deck).map(pieceProps));
  const ratios = new Map(
    sumProps(
      talents.map(
        ({ talentId, level }) => VQCollectibleTalentTbl.getLevelCfg(talentId, level)?.propRatio,
      ),
    ),
  );
  return base.flatMap(([key, value]): AttrPair[] => {
    const gain = Math.ceil((value * (ratios.get(key) ?? 0)) / WHOLE);
    return gain > 0 ? [[key, gain]] : [];
  });
}

/** Why that node takes no further level; `title` is his `cLv`. */
export function whyNoTalent(
  talentId: number,
  title: number,
  levelOf: (talentId: number) => number,
): string | undefined {
  const { playerLv = 0, maxLv = 0 } = VQCollectibleTalentTreeTbl.getCfg(talentId) ?? {};
  if (title < playerLv)
    return `头衔达到${VQPlayerLevelTbl.getCfg(playerLv)?.lv_name ?? ""}后可以点亮`;
  if (!isTalentPreAllMax(talentId, levelOf)) return "先把前面的点满";
  return levelOf(talentId) < maxLv ? undefined : "已经点满了";
}

/** Every node before this one is full. A root has none before it. */
export function isTalentPreAllMax(
  talentId: number,
  levelOf: (talentId: number) => number,
): boolean {
  const node = VQCollectibleTalentTreeTbl.getCfg(talentId);
  if (!node) return false;
  for (const before of node.former) {
    if (before === -1) return true;
    const maxLv = VQCollectibleTalentTreeTbl.getCfg(before)?.maxLv;
    if (maxLv === undefined || levelOf(before) < maxLv) return false;
  }
  return true;
}

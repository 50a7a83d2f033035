/** What has been seen of the collection. */
import type { CollectionItem, CollectionLibraryData } from "../../../../message/game/CollectionMsg";
import { type ItemPair, VQCollectibleInfoTbl, VQCollectibleTbl } from "../../../tbl";
import { byWorth } from "./pieces";

/**
 * Writes the finest variant of each kind into the atlas, in place, and behind it the one that counts
 * for more, if another does. Gives the gifts for kinds that are new, or nothing when the atlas knows it all.
 */
export function meetPieces(
  atlas: CollectionLibraryData,
  pieces: readonly CollectionItem[],
): ItemPair[] | undefined {
  const best = new Map<number, number[]>();
  for (const id of atlas.haveQualityScoreArr)
    best.set(kindOf(id), [...(best.get(kindOf(id)) ?? []), id]);
  const gifts: ItemPair[] = [];
  let isNew = false;
  for (const { cfgId, isIdentify } of pieces) {
    const kind = kindOf(cfgId);
    const held = best.get(kind) ?? [];
    if (!isIdentify || !kind || held.includes(cfgId)) continue;
    const met = [...held, cfgId];
    const kept = new Set([met.toSorted(byWorth)[0], met.toSorted(byScore)[0]]);
    if (!kept.has(cfgId)) continue;
    if (held.length === 0) gifts.push(...(VQCollectibleTbl.getCfg(kind)?.getReward ?? []));
    best.set(kind, [...kept]);
    isNew = true;
  }
  if (!isNew) return undefined;
  atlas.haveQualityScoreArr = [...best.values()].flat();
  atlas.libraryScore = scoresOf([...best.values()].flatMap((ids) => ids.slice(-1)));
  return gifts;
}

const scoreOf = (infoId: number): number => VQCollectibleInfoTbl.getCfg(infoId)?.Library ?? 0;

/** A well-raised piece may count for more than a finer one. */
const byScore = (infoId1: number, infoId2: number): number =>
  scoreOf(infoId2) - scoreOf(infoId1) || byWorth(infoId1, infoId2);

const kindOf = (infoId: number): number => VQCollectibleInfoTbl.getCfg(infoId)?.collectibleId ?? 0;

/** By volume, the first at index 0. */
function scoresOf(infoIds: readonly number[]): number[] {
  const last = Math.max(...VQCollectibleTbl.getChapterIds());
  const scores = Array.from({ length: last }, () => 0);
  for (const id of infoIds) {
    const volume = VQCollectibleInfoTbl.getCollectibleCfg(id)?.volume;
    if (volume) scores[volume - 1] += scoreOf(id);
  }
  return scores;
}

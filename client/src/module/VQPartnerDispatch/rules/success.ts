/** How an errand goes, and what it brings. Chances are in ten thousandths. */
import { type ItemPair, VQExplorationTaskTbl, VQFriendshipLedgerTbl } from "../../../tbl";
import { type Partners, levelRowOf } from "./index";

const WHOLE = 10_000;

/** The tags that the errand asks for and those sent have. */
export function matchedSigns({ friendshipSign }: VQExplorationTaskTbl, sent: readonly number[]) {
  const signs = new Set(sent.flatMap((id) => VQFriendshipLedgerTbl.getCfg(id)?.sign ?? []));
  return friendshipSign.filter((sign) => signs.has(sign));
}

export const isWellChosen = (row: VQExplorationTaskTbl, sent: readonly number[]): boolean =>
  matchedSigns(row, sent).length >= row.signNum;

export function successRate(
  row: VQExplorationTaskTbl,
  sent: readonly number[],
  partners: Partners,
): number {
  const ofFriends = sent.reduce((sum, id) => sum + (levelRowOf(id, partners)?.exsuccess ?? 0), 0);
  const ofTags = isWellChosen(row, sent) ? row.exSuccessRate : 0;
  return Math.min(WHOLE, row.defaultSuccessRate + ofTags + ofFriends);
}

export function errandReward(row: VQExplorationTaskTbl, sent: readonly number[]): ItemPair[] {
  const share = isWellChosen(row, sent) ? WHOLE + row.rewardUp : WHOLE;
  return row.reward.map(([key, count]) => [key, Math.floor((count * share) / WHOLE)]);
}

/**
 * Who of those at home should go: first whoever has the wanted tags, then whoever makes it surer, and
 * of equals the one whom the great errands need least. Who adds nothing stays free for another errand.
 */
export function chooseTeam(
  row: VQExplorationTaskTbl,
  free: readonly number[],
  partners: Partners,
): number[] {
  const reach = (id: number) => levelRowOf(id, partners)?.etask ?? 0;
  const worth = (sent: readonly number[]) =>
    matchedSigns(row, sent).length * WHOLE + successRate(row, sent, partners);
  const byReach = free.toSorted((a, b) => reach(a) - reach(b));
  const chosen: number[] = [];
  while (chosen.length < row.friendshipNum) {
    const gain = (id: number) => worth([...chosen, id]) - worth(chosen);
    const left = byReach.filter((id) => !chosen.includes(id));
    const [best] = left.toSorted((a, b) => gain(b) - gain(a));
    if (best === undefined || (chosen.length > 0 && gain(best) <= 0)) break;
    chosen.push(best);
  }
  return chosen;
}

/** Nobody comes home with empty hands. */
export const halfOf = (reward: readonly ItemPair[]): ItemPair[] =>
  reward.map(([key, count]) => [key, Math.ceil(count / 2)]);

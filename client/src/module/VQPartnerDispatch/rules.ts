/** What client and server both judge errands by. Chances are in ten thousandths. */
import type { Plain } from "../../../message/json";
import type { OneETData, OneFLData } from "../../../message/vq/VQPartnerMsg";
import {
  type ItemPair,
  VQExplorationTaskTbl,
  VQFriendshipLedgerTbl,
  VQFriendshipLevelTbl,
} from "../../tbl";
import { levelOf } from "../VQFriendship/rules";

export enum ErrandState {
  NotDispatch = 0,
  Dispatching = 1,
  Completed = 2,
  IsGetReward = 3,
}

type Errand = Pick<Plain<OneETData>, "fArr" | "eT" | "isReward">;
export type Partners = Readonly<Record<string, Plain<OneFLData>>>;

const WHOLE = 10_000;

/**
 * The order of the tests matters: a taken reward outweighs the rest, and an empty team is tested
 * before the time, so an unsent errand with an eT of 0 does not count as completed. At exactly eT
 * it is done.
 */
export function errandState({ isReward, fArr, eT }: Errand, now: number): ErrandState {
  if (isReward) return ErrandState.IsGetReward;
  if (fArr.length === 0) return ErrandState.NotDispatch;
  return now >= eT ? ErrandState.Completed : ErrandState.Dispatching;
}

/**
 * A partner without a record counts as level 0, and there may be no row at all, so callers fall
 * back to 0.
 */
const levelRowOf = (id: number, partners: Partners): VQFriendshipLevelTbl | undefined =>
  levelOf(id, partners[id]?.lv ?? 0);

/** Nobody is sent on errands above those that his affinity lets him take on. */
export const goesOn = ({ type }: VQExplorationTaskTbl, id: number, partners: Partners): boolean =>
  (levelRowOf(id, partners)?.etask ?? 0) >= type;

/** The tags that the errand asks for and those sent have. */
export function matchedSigns({ friendshipSign }: VQExplorationTaskTbl, sent: readonly number[]) {
  // A set, so a tag that two partners share counts once.
  const signs = new Set(sent.flatMap((id) => VQFriendshipLedgerTbl.getCfg(id)?.sign ?? []));
  return friendshipSign.filter((sign) => signs.has(sign));
}

/**
 * With a signNum of 0 this holds even when nobody is sent.
 */
export const isWellChosen = (row: VQExplorationTaskTbl, sent: readonly number[]): boolean =>
  matchedSigns(row, sent).length >= row.signNum;

export function successRate(
  row: VQExplorationTaskTbl,
  sent: readonly number[],
  partners: Partners,
): number {
  const ofFriends = sent.reduce((sum, id) => sum + (levelRowOf(id, partners)?.exsuccess ?? 0), 0);
  const ofTags = isWellChosen(row, sent) ? row.exSuccessRate : 0;
  // A base of 5000, 1500 for tags and two friends at 300 make 7100; anything above 10000 is cut to
  // it.
  return Math.min(WHOLE, row.defaultSuccessRate + ofTags + ofFriends);
}

export function errandReward(row: VQExplorationTaskTbl, sent: readonly number[]): ItemPair[] {
  const share = isWellChosen(row, sent) ? WHOLE + row.rewardUp : WHOLE;
  // Rounded down: with a rewardUp of 2000, 5 pieces become 6, but 1 stays 1.
  return row.reward.map(([key, count]) => [key, Math.floor((count * share) / WHOLE)]);
}

/** Nobody comes home with empty hands. */
export const halfOf = (reward: readonly ItemPair[]): ItemPair[] =>
  reward.map(([key, count]) => [key, Math.ceil(count / 2)]);

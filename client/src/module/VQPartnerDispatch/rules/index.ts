/** What client and server both judge errands by. */
import type { Plain } from "../../../../message/json";
import type { OneETData, OneFLData } from "../../../../message/vq/VQPartnerMsg";
import { VQExplorationTaskTbl, VQFriendshipLevelTbl } from "../../../tbl";
import { levelOf } from "../../VQFriendship/rules";

export enum ErrandState {
  NotDispatch = 0,
  Dispatching = 1,
  Completed = 2,
  IsGetReward = 3,
}

type Errand = Pick<Plain<OneETData>, "fArr" | "eT" | "isReward">;
export type Partners = Readonly<Record<string, Plain<OneFLData>>>;

export function errandState({ isReward, fArr, eT }: Errand, now: number): ErrandState {
  if (isReward) return ErrandState.IsGetReward;
  if (fArr.length === 0) return ErrandState.NotDispatch;
  return now >= eT ? ErrandState.Completed : ErrandState.Dispatching;
}

/** Why these errands keep a new batch away; empty when they do not. */
export function batchBar(states: readonly ErrandState[]): string {
  // Their places would stay out of the new batch.
  if (states.includes(ErrandState.Completed)) return "先收下他们带回来的，才有新活儿";
  const isEachOut = states.every((state) => state === ErrandState.Dispatching);
  return isEachOut ? "大家都在路上，换不了" : "";
}

export const levelRowOf = (id: number, partners: Partners): VQFriendshipLevelTbl | undefined =>
  levelOf(id, partners[id]?.lv ?? 0);

/** Nobody is sent on errands above those that his affinity lets him take on. */
export const goesOn = ({ type }: VQExplorationTaskTbl, id: number, partners: Partners): boolean =>
  (levelRowOf(id, partners)?.etask ?? 0) >= type;

export const whyNotSent = (
  row: VQExplorationTaskTbl,
  id: number,
  partners: Partners,
): string | undefined => (goesOn(row, id, partners) ? undefined : "再熟一些，他才肯去这么远");

/** Why the player has nobody to send there now; `away` are those on an errand. */
export function whyNobody(
  row: VQExplorationTaskTbl,
  partners: Partners,
  away: ReadonlySet<number>,
): string | undefined {
  const known = Object.keys(partners).map(Number);
  if (known.length === 0) return "还没有伙伴，先去认识几位";
  const close = known.filter((id) => goesOn(row, id, partners));
  if (close.length === 0) return "再熟一些，他们才肯去这么远";
  return close.every((id) => away.has(id)) ? "肯去的都在外头，等他们回来" : undefined;
}

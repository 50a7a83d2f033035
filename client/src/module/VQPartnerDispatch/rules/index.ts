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

export const levelRowOf = (id: number, partners: Partners): VQFriendshipLevelTbl | undefined =>
  levelOf(id, partners[id]?.lv ?? 0);

/** Nobody is sent on errands above those that his affinity lets him take on. */
export const goesOn = ({ type }: VQExplorationTaskTbl, id: number, partners: Partners): boolean =>
  (levelRowOf(id, partners)?.etask ?? 0) >= type;

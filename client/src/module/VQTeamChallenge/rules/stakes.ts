/** What may be staked on the four matches of the finals. */
import { ChallengeBetState, eTeamChallengeStatus } from "../../../../message/enums";
import { VQTeamChallengeSettingTbl } from "../../../tbl";
import { getFinalStage } from "./bracket";
import { stageAt } from "./season";

/** The match that takes stakes, in the stage before its fight; -1 for none. */
export function openMatch(now: number): number {
  const { status } = stageAt(now);
  const isBefore = status % 2 === 0 && status <= eTeamChallengeStatus.FinalsPreMatch4;
  return isBefore ? getFinalStage(status) : -1;
}

export const whyClosed = (match: number, now: number): string | undefined =>
  match >= 0 && match === openMatch(now) ? undefined : "这一场已经截止了";

/** The team on that side: 0 left, 1 right. */
export const choiceOf = (side: number): ChallengeBetState =>
  side === 0 ? ChallengeBetState.Left : ChallengeBetState.Right;

/** `own` is what he has on that match. */
export function whyNoStake(
  own: { coins: number; choice: ChallengeBetState },
  side: number,
  stake = 1,
): string | undefined {
  if (own.choice && own.choice !== choiceOf(side)) return "已经猜了另一边，不能反悔";
  const most = VQTeamChallengeSettingTbl.getCfg()?.guess_max ?? 0;
  return own.coins + stake > most ? `每场最多放${most}枚` : undefined;
}

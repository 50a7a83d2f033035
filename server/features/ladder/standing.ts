/** Where a player stands on the ladder. His points and counts are in his record. */
import { clamp } from "../../../engine/core";
import { stepOf } from "../../../client/src/module/VQLadderBattle/rules";
import { recoverMatches } from "../../../client/src/module/VQLadderBattle/rules/matches";
import type { Player } from "../../Player";
import { sync } from "../../players";
import { playerState } from "../../state";

/** Points travel in 16 bits. */
const MOST_POINTS = 65_535;
/** About a day's. */
const REMEMBERED_RIVALS = 6;

export const matchOf = playerState("ladder", () => ({
  /** The opponent that was found for him. He stays until the fight is over, and is paid for once. */
  rival: "",
  isPaid: false,
  /** The last ones, by user name: others come first, however well these fit. */
  past: [] as string[],
}));

/** For the next one another opponent is found. */
export function endMatch(player: Player, rival: Player): void {
  const past = [...matchOf(player).past, rival.username].slice(-REMEMBERED_RIVALS);
  Object.assign(matchOf(player), { rival: "", isPaid: false, past });
}

/** Tells him his record, with the matches that have come back by now. */
export function tellLadder(player: Player): void {
  recoverMatches(player.data.tiantiData, player.server.now);
  sync(player, "tiantiData");
}

/** A real player is ranked from his first fight of a season on. */
export function ladderPoints({ isResident, seen: { tiantiData } }: Player): number {
  return isResident || tiantiData.total_count > 0 ? tiantiData.duan_exp + 1 : 0;
}

/** Gives the change. */
export function changePoints({ data: { tiantiData } }: Player, isWin: boolean): number {
  const before = tiantiData.duan_exp;
  const step = stepOf(before);
  const change = isWin ? (step?.win_exp ?? 0) : -(step?.lose_exp ?? 0);
  tiantiData.duan_exp = clamp(before + change, 0, MOST_POINTS);
  tiantiData.best_exp = Math.max(tiantiData.best_exp, tiantiData.duan_exp);
  tiantiData.total_count++;
  if (isWin) tiantiData.win_count++;
  return tiantiData.duan_exp - before;
}

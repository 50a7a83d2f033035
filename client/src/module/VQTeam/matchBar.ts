import type { eTeambattleType } from "../../../message/enums";
import { MATCH_BARRED } from "./rules";
import { VQTeamData } from "./VQTeamData";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { SoundUtils } from "../../manager/SoundUtils";

const MATCHING_MUSIC = 10105;

/** The button that sets out alone shows how long he may not, and else what it does. */
export function showMatchBar(button: { title: string }, title: string): boolean {
  const left = VQTeamData.ins.limitMatchTime - ServerTime.serverTime;
  button.title = left <= 0 ? title : DateUtil.getMS_countdown(left);
  return left <= 0;
}

export const whyNoMatch = (): string =>
  VQTeamData.ins.limitMatchTime > ServerTime.serverTime ? MATCH_BARRED : "";

/** Whoever has a room goes on from there. */
export const whyNoRoom = (): string =>
  VQTeamData.ins.myRoomId === undefined ? "" : "你已经在队伍里了";

/**
 * Whether he is being matched for this place. A search for another one, which gives way to one that is
 * begun here, is none of its screen's business, nor is that of his own room.
 */
export function isMatchedFor(kind: eTeambattleType, land: number | undefined): boolean {
  const { matching, matchGoal, myRoomId } = VQTeamData.ins;
  const isOwn = matchGoal?.[0] === kind && matchGoal[1] === land;
  return matching && myRoomId === undefined && isOwn;
}

/** The music of the search belongs to the screen that shows it, and ends with either. */
export function playSearch(screen: object, isSearching: boolean): void {
  const { ins } = SoundUtils;
  if (isSearching) ins.enter(screen, MATCHING_MUSIC);
  else ins.recoverChapterMusic(undefined, screen);
}

import type { eTeambattleType } from "../../../message/enums";
import { whyNotFree } from "../VQTeamBtn/rules";
import { whyBarred } from "./rules";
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

export const whyNoMatch = (): string | undefined =>
  whyBarred(VQTeamData.ins.limitMatchTime, ServerTime.serverTime);

/** Whoever has a room goes on from there. */
export const whyNoRoom = (): string | undefined =>
  whyNotFree(VQTeamData.ins.myRoomId !== undefined);

/** For whoever has no team, and wants one found. */
export const whyNoSearch = (): string | undefined => whyNoRoom() ?? whyNoMatch();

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

/** What the draws' screens and the server both judge by. */
import type { BagDataGS2C } from "../../../../message/game/BagMsg";
import type { OneLottery } from "../../../../message/game/TreasureHuntMsg";
import type { UserDataGS2C } from "../../../../message/game/UserDataGS2C";
import {
  furthestExploreEvent,
  VQExploreChapterTbl,
  VQExtrarewardTbl,
  type VQGachaGeneralTbl,
} from "../../../tbl";

/** `type` of `LotteryMsg` */
export enum DrawKind {
  Pool = 1,
  Boxes = 2,
  ExtraReward = 4,
  Slingshot = 5,
}

/** What a draw is paid with. */
export enum BuyType {
  Free = 0,
  Cost2 = 1,
  Cost1 = 2,
}

export enum DrawPool {
  Pet = 1,
  Treasure = 5,
}

/** Marks the points that come on top of a draw's prizes. */
export const POINTS_TAG = "drawpoint";
/** Claims every extra reward that is due. */
export const ALL_DUE = -1;

const EVENTS_A_CHAPTER = 1000;

/** Why so many draws of a pool whose prizes are pets have no room, or nothing. */
export function lackOfPetRoom(
  { checkBag }: VQGachaGeneralTbl,
  { deputyBagData, deputyBagCount }: BagDataGS2C,
  draws: number,
): string | undefined {
  const room = Math.max(deputyBagCount - deputyBagData.deputyArr.length, 0);
  return checkBag && draws > room ? `灵兽窝还住得下 ${room} 只，先合成或放归几只` : undefined;
}

export interface ScoreTrack {
  count: number;
  target: number;
  row: VQExtrarewardTbl;
}

/**
 * The extra reward that comes next. They are claimed in their order: `erLun` counts the claims,
 * and `erCount` the draws of the cycle, which begins anew after the last of them.
 */
export function scoreTrackOf(type: number, erLun: number, erCount: number): ScoreTrack | undefined {
  const rows = VQExtrarewardTbl.getCfgAll(type);
  if (!rows?.length) return undefined;
  const row = rows[erLun % rows.length];
  return { count: erCount, target: row.val, row };
}

/** Takes the next extra reward off the track, if it is due. */
export function claimExtraReward(lottery: OneLottery): VQExtrarewardTbl | undefined {
  const track = scoreTrackOf(lottery.type, lottery.erLun, lottery.erCount);
  if (!track || track.count < track.target) return undefined;
  lottery.erLun++;
  if (track.row === VQExtrarewardTbl.getCfgAll(lottery.type)?.at(-1))
    lottery.erCount -= track.target;
  return track.row;
}

/** The furthest land that the player has come to, from 1. */
export function landReached(ud: UserDataGS2C): number {
  const chapter = Math.floor(furthestExploreEvent(ud) / EVENTS_A_CHAPTER);
  return VQExploreChapterTbl.getCfg(chapter)?.mainLandId ?? 1;
}

/** What the lines of the cave and the experience camp produce. */
import type { IdleItem } from "../../../message/game/IdleMsg";
import type { UserDataGS2C } from "../../../message/game/UserDataGS2C";
import {
  furthestExploreEvent,
  type ItemKey,
  VQIdleExpTbl,
  VQidleMainLvTbl,
  VQIdleRewardLvTbl,
  VQRoleGradeTbl,
} from "../../tbl";
import { idleBonusOf } from "../VQBigWorld/rules";
import { gatheredIn, HOUR } from "../VQHangeUp/rules";

/** Rates and bonuses are ten-thousandths. */
export const WHOLE = 10_000;
/** Lines from this id on are the experience camp's. */
export const FIRST_CAMP_LINE = 100;
/** `IdleRewardTakenC2GS.idleReward` */
export const ALL_CAVES = 0;

export interface Output {
  itemId: ItemKey;
  /** An hour, before rate and bonus. */
  basic: number;
  /** Of the cave's main level; the camp's only. */
  rate: number;
  /** Of side lines and idols. */
  bonus: number;
  spawnPerHour: number;
  maxNum: number;
}

export function mainLevelOf(ud: UserDataGS2C): VQidleMainLvTbl {
  const cleared = furthestExploreEvent(ud);
  return VQidleMainLvTbl.rows.findLast((row) => row.eventId <= cleared) ?? VQidleMainLvTbl.rows[0];
}

export function outputOf(ud: UserDataGS2C, idleId: number, level: number): Output | undefined {
  const camp = VQIdleExpTbl.getCfg(idleId);
  const row = camp ?? VQIdleRewardLvTbl.getCfgByType2Lv(idleId, level);
  if (!row) return undefined;
  const [[itemId, basic]] = row.basicReward;
  const rate = camp ? mainLevelOf(ud).rate : WHOLE;
  const bonus = idleBonusOf(ud, itemId);
  const raised = (amount: number) => (amount * rate * (WHOLE + bonus)) / WHOLE ** 2;
  const spawnPerHour = raised(basic);
  // The camp's limit is in hours, a cave's in pieces.
  const maxNum = Math.floor(raised(camp ? basic * row.rewardLimit : row.rewardLimit));
  return { itemId, basic, rate, bonus, spawnPerHour, maxNum };
}

/** No level takes his experience any more. While only his title holds him back, it is kept for later. */
export const isGrown = ({ shipGrade }: Pick<UserDataGS2C, "shipGrade">): boolean =>
  !VQRoleGradeTbl.getCfg(shipGrade + 1);

type Yield = Pick<Output, "spawnPerHour" | "maxNum">;

export function waitingIn({ lastTime }: IdleItem, output: Yield, now: number): number {
  if (lastTime === 0) return 0;
  return Math.min(gatheredIn(Math.max(0, now - lastTime), output.spawnPerHour), output.maxNum);
}

/** The time of a piece that is not finished is kept; a full store starts anew. */
export function timeAfterTaking(since: number, taken: number, output: Yield, now: number): number {
  if (taken >= output.maxNum) return now;
  return Math.min(now, since + Math.ceil((taken * HOUR) / output.spawnPerHour));
}

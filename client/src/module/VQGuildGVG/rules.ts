/** The week of the guilds' competition, and what its fights are worth. Client and server judge by it. */
import { BoutWinner, eUnionRankingCompetitionStatus as Stage } from "../../../message/enums";
import { VQGuildGVGRankTbl, VQGuildGVGTbl } from "../../tbl";
import {
  SECONDS_PER_DAY,
  SECONDS_PER_HOUR,
  SECONDS_PER_WEEK,
  timeOfDay,
  wallClock,
  weeksBetween,
  weekStart,
} from "../../utils/calendar";

/** The last minutes before the group end, in which nobody signs up any more. */
export const GROUPING_SECONDS = 600;
/** They shout in the evening, when most members are about; who comes at eight still lines up. */
const FIGHT_HOUR = 20.5;
const AWARD_HOUR = 22;
/** From one pairing to the next. With the longest line they are done before the awards. */
export const BOUT_SECONDS = 300;
export const MATCH_DAYS = 3;
/** Of the three fights of a pairing. */
export const FIGHTS_TO_WIN = 2;
/** Of the three days, for the prize of the winners. */
export const DAYS_TO_WIN = 2;
export const LEAST_ROWS = 5;

export enum Line {
  First = 1,
  Second = 2,
  Waiting = 3,
}
export const LINE_NAMES = { [Line.First]: "前排", [Line.Second]: "后排", [Line.Waiting]: "候补" };
/** What a pairing won gives the guild. */
const POINTS = { [Line.First]: 3, [Line.Second]: 2, [Line.Waiting]: 0 };

type Tier = Pick<VQGuildGVGRankTbl, "identity1Num" | "identity2Num" | "identity3Num">;

export const tierOf = (rankId: number): VQGuildGVGRankTbl | undefined =>
  VQGuildGVGRankTbl.getCfg(rankId) ?? VQGuildGVGRankTbl.getAllCfg().at(0);

/** Whether the server is old enough for a competition. */
export const isHeld = (openedAt: number, now: number): boolean =>
  VQGuildGVGTbl.on_off === 1 && weeksBetween(openedAt, now) >= (VQGuildGVGTbl.week_offset ?? 0);

/** The Monday on which a server has its first one. */
export const firstWeek = (openedAt: number): number =>
  weekStart(openedAt) + (VQGuildGVGTbl.week_offset ?? 0) * SECONDS_PER_WEEK;

const dayOfWeek = (now: number, day: number): number =>
  weekStart(now) + ((day || 7) - 1) * SECONDS_PER_DAY;

export const restBegin = (now: number): number => dayOfWeek(now, VQGuildGVGTbl.restBegin_week ?? 7);

/** Nobody may enter before the server's first competition, nor in the rest at the end of a week. */
export function whyClosed(openedAt: number, now: number): string | undefined {
  if (isHeld(openedAt, now)) return now < restBegin(now) ? undefined : "排位赛周一开启";
  const { month, day } = wallClock(firstWeek(openedAt));
  return `这里的排位赛${month}月${day}日开始报名`;
}

export function groupEnd(now: number): number {
  const [hour = 0, minute = 0] = VQGuildGVGTbl.groupEnd_time ?? [];
  return dayOfWeek(now, VQGuildGVGTbl.groupEnd_week ?? 7) + timeOfDay(hour, minute);
}

/** When the fights of a match day begin, and when they are paid. */
export function hoursOf(now: number, day: number): { fight: number; award: number } {
  const midnight = dayOfWeek(now, VQGuildGVGTbl.matchTime?.[day - 1] ?? 7);
  return {
    fight: midnight + FIGHT_HOUR * SECONDS_PER_HOUR,
    award: midnight + AWARD_HOUR * SECONDS_PER_HOUR,
  };
}

const STAGES: readonly [fight: Stage, award: Stage][] = [
  [Stage.Fight1_1, Stage.Award1],
  [Stage.Fight2_1, Stage.Award2],
  [Stage.Fight3_1, Stage.Award3],
];

export function stageAt(now: number): Stage {
  for (let day = MATCH_DAYS; day > 0; day--) {
    const { fight, award } = hoursOf(now, day);
    if (now >= award) return STAGES[day - 1][1];
    if (now >= fight) return STAGES[day - 1][0];
  }
  const end = groupEnd(now);
  if (now >= end) return Stage.GroupEnd;
  return now >= end - GROUPING_SECONDS ? Stage.Grouping : Stage.SignUp;
}

/** The match day of a stage, from 1; 0 for the stages without one. */
export const matchDayOf = (stage: Stage): number =>
  STAGES.findIndex(([fight, award]) => fight <= stage && stage <= award) + 1;

/** The line-ups stand still while the fights go on, and after the last. */
export const isLocked = (stage: Stage): boolean =>
  stage === Stage.Award3 || STAGES.some(([fight]) => fight === stage);

export function whyLocked(stage: Stage): string | undefined {
  if (!isLocked(stage)) return undefined;
  return stage === Stage.Award3 ? "这周喊完了，下周再上场" : "正喊着呢，等今天喊完再说";
}

/** Where a place of the line-up stands, from 0. */
export function lineOf(place: number, tier: Tier): Line {
  if (place < tier.identity1Num) return Line.First;
  return place < fightersIn(tier) ? Line.Second : Line.Waiting;
}

export const pointsAt = (place: number, tier: Tier): number => POINTS[lineOf(place, tier)];
export const fightersIn = (tier: Tier): number => tier.identity1Num + tier.identity2Num;
export const placesIn = (tier: Tier): number => fightersIn(tier) + tier.identity3Num;

/** Of a pairing: `None` while nobody has won it. */
export function winnerOf({ win }: { win: readonly BoutWinner[] }): BoutWinner {
  const wins = (side: BoutWinner) => win.filter((one) => one === side).length;
  const sides = [BoutWinner.First, BoutWinner.Second];
  return sides.find((side) => wins(side) >= FIGHTS_TO_WIN) ?? BoutWinner.None;
}

/** When the gate of the forbidden land is open, and who sits behind it: for the server and the screens. */
import { FunctionOpenType } from "../../../message/enums";
import {
  VQGuildForbiddenLandBossSetTbl,
  VQGuildForbiddenLandBossTbl,
  VQGuildForbiddenLandBossUnlockTbl,
} from "../../tbl";
import { dayStart, timeOfDay } from "../../utils/calendar";
import { Period } from "../VQGuildWorld/rules/activities";

/** `VQGuildForbiddenLandBossRank.type` */
export enum LandRank {
  Personal = 1,
  Guild = 2,
}

export const LAND_GATE = FunctionOpenType.GuildJindi;
export const TEAM_SIZE = 3;
/** What a whole bar of his life counts. */
export const WHOLE_BAR = 10_000;

/** From the end of the night's rest to the beginning of the next, on the calendar day of `time`. */
export function openHours(time: number): Period {
  const midnight = dayStart(time);
  const [rest = [0, 0], wake = [0, 0]] = VQGuildForbiddenLandBossSetTbl.rest_time ?? [];
  const [begin, end] = [wake, rest].map(([hour, minute]) => timeOfDay(Number(hour), minute));
  return new Period(midnight + begin, midnight + end);
}

/** Strictly between the two: at both moments themselves he rests. */
export function isLandOpen(time: number): boolean {
  const { startTime, endTime } = openHours(time);
  return time > startTime && time < endTime;
}

export const attemptsADay = (): number =>
  VQGuildForbiddenLandBossSetTbl.getCfg(1)?.attack_time ?? 0;

export const whyAsleep = (now: number): string | undefined =>
  isLandOpen(now) ? undefined : "牌子翻过来了，上面写着：睡了";

/** `attempts`: how often he has been there today. */
export const whyNoVisit = (attempts: number): string | undefined =>
  attempts < attemptsADay() ? undefined : "今天敲够门了，明天再来";

/** Whoever has formed a room for him goes in with that. */
export const whyTeamWaits = (hasRoom: boolean): string | undefined =>
  hasRoom ? "你的队伍正在等你" : undefined;

export const bossesOf = (group: number): VQGuildForbiddenLandBossTbl[] =>
  VQGuildForbiddenLandBossTbl.getAllCfg().filter(({ monster_group }) => monster_group === group);

/** The last group whose day has come. */
export const newestGroup = (serverDay: number): number =>
  VQGuildForbiddenLandBossUnlockTbl.getAllCfg().findLast(
    ({ unlock_day }) => unlock_day <= serverDay,
  )?.monster_group ?? 1;

/** Who comes after him: the next of his group, then the next group's first, once its day has come. */
export function bossAfter(
  { id, monster_group }: VQGuildForbiddenLandBossTbl,
  serverDay: number,
): VQGuildForbiddenLandBossTbl | undefined {
  const next = bossesOf(monster_group).find((row) => row.id > id);
  const group = Math.min(monster_group + 1, newestGroup(serverDay));
  return next ?? bossesOf(group).at(0);
}

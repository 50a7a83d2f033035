/** The escort's weeks, and what both sides read out of its sheets. */
import type { Plain } from "../../../message/json";
import type { cCarryingCarInfo } from "../../../message/vq/unionPlaces";
import {
  VQGuildEscortGoodsTbl,
  VQGuildEscortgoodsLevelTbl,
  VQGuildEscortgoodsSettingTbl as Settings,
  z7z8Tbl,
} from "../../tbl";
import {
  dayStart,
  SECONDS_PER_WEEK,
  timeOfDay,
  weeksBetween,
  weekStart,
} from "../../utils/calendar";
import { WHOLE } from "../VQProp/attributes";

/** `VQGuildEscortgoodsRank.type`: whose places it pays. */
export enum EscortRank {
  Player = 1,
  Guild = 2,
}

/** A new car's quality is drawn anew so often by better and better chances. */
const BEST_CHANCES = 5;

/** Its weeks turn with the game's day. */
export const dateOffset = (): number => timeOfDay(z7z8Tbl.getValueToNumber("server_reset") ?? 0);

/** 0 for the first week with an escort; even weeks have one, odd ones rest. */
export const activityWeek = (openedAt: number, now: number): number =>
  weeksBetween(openedAt, now, dateOffset()) - (Settings.week_offset ?? 0);

export function isEscortWeek(openedAt: number, now: number): boolean {
  const week = activityWeek(openedAt, now);
  return week >= 0 && week % (Settings.activity_cycle ?? 1) === 0;
}

/** Seconds until the escort begins; 0 while it runs. */
export function secondsUntilEscort(openedAt: number, now: number): number {
  if (isEscortWeek(openedAt, now)) return 0;
  const left = weekStart(now, dateOffset()) + SECONDS_PER_WEEK - now;
  const week = activityWeek(openedAt, now);
  return left + Math.max(0, -week - 1) * SECONDS_PER_WEEK;
}

/** The hours in which cars set out. */
export function isOnDuty(now: number): boolean {
  const [from, to] = [Settings.daily_start, Settings.daily_end].map(
    ([hour = 0, minute = 0] = []) => dayStart(now) + hour * 3600 + minute * 60,
  );
  return now >= from && now < to;
}

/** The goods of a quality for a title: those of the highest step that he has reached. */
export function goodsFor(title: number, quality: number): VQGuildEscortGoodsTbl | undefined {
  const rows = VQGuildEscortGoodsTbl.getAllCfg().filter((row) => row.quality === quality);
  return rows.findLast(({ cLv }) => cLv <= title) ?? rows.at(0);
}

/** How long a cart is on the road. `faster` is what its owner's science adds, in ten-thousandths. */
export const roadSeconds = ({ time }: { time: number }, faster: number): number =>
  Math.ceil(time / (1 + faster / WHOLE));

/** Nothing better can come onto that car. */
export const hasBestGoods = ({ cfgId }: { cfgId: number }): boolean =>
  VQGuildEscortGoodsTbl.getCfg(cfgId)?.quality === VQGuildEscortGoodsTbl.maxQuality;

export const whyNoEscort = (openedAt: number, now: number): string | undefined =>
  isEscortWeek(openedAt, now) ? undefined : "车马行这周歇着";

/** `started` are those of the day. */
export function whyNoStart(
  { endTime }: { endTime: number },
  started: number,
  now: number,
): string | undefined {
  if (endTime > 0) return "车已经出发了";
  if (started >= (Settings.daily_number ?? 0)) return "今日次数已用完";
  return isOnDuty(now) ? undefined : "车马行歇了，天亮再来";
}

/** Until the next day no cart sets out any more, and then others stand there. */
export const whyNoBetter = (
  car: { cfgId: number; endTime: number },
  started: number,
  now: number,
): string | undefined =>
  whyNoStart(car, started, now) ?? (hasBestGoods(car) ? "已经是最好的货了" : undefined);

type Stopped = Pick<Plain<cCarryingCarInfo>, "cfgId" | "carryUserList" | "carryFailUserList">;

/** Nobody tries a cart twice. */
export const hasTried = (username: string, { carryUserList, carryFailUserList }: Stopped) =>
  [...carryUserList, ...carryFailUserList].some((one) => one.username === username);

/** Others leave something on each cart, and to each owner in a day; `losses` are his of today. */
export const hasMore = ({ cfgId, carryUserList }: Stopped, losses: number): boolean =>
  carryUserList.length < (VQGuildEscortGoodsTbl.getCfg(cfgId)?.steal_number ?? 0) &&
  losses < (Settings.max_steal ?? 0);

export const GONE = "车已经走远了";

/** Somebody else's cart. Who stands by the road does not see what its owner has lost with others. */
export function whyNoRob(
  car: Stopped & { endTime: number },
  username: string,
  now: number,
  losses = 0,
): string | undefined {
  if (car.endTime <= now) return GONE;
  if (hasTried(username, car)) return "已经来过一回了，换一辆吧";
  return hasMore(car, losses) ? undefined : "这车已经被借得差不多了";
}

/** A further try is sold; `bought` are those of the day. */
export const whyNoTry = (bought: number): string | undefined =>
  bought < (Settings.pay_attack ?? 0) ? undefined : "今日次数已用完";

/** The guild's escort level for what its cars have brought this week. */
export function escortLevel(exp: number): { row: VQGuildEscortgoodsLevelTbl; exp: number } {
  const rows = VQGuildEscortgoodsLevelTbl.getAllCfg();
  let left = exp;
  for (const row of rows.slice(0, -1)) {
    if (left < row.exp) return { row, exp: left };
    left -= row.exp;
  }
  const last = rows.at(-1)!;
  return { row: last, exp: Math.min(left, last.exp) };
}

export function chancesAfter(row: VQGuildEscortgoodsLevelTbl, changes: number) {
  const columns = [
    row.quality_weight,
    row.quality_weight1,
    row.quality_weight2,
    row.quality_weight3,
    row.quality_weight4,
    row.quality_weight5,
  ];
  return columns[Math.min(changes, BEST_CHANCES)];
}

export enum CarState {
  Waits = 0,
  OnTheWay = 1,
  Home = 2,
  Fetched = 3,
  None = 4,
}

/** It comes home by the clock, and is unloaded by its owner. */
export function stateAt(car: { endTime: number; isGetReward: boolean }, now: number): CarState {
  if (car.isGetReward) return CarState.Fetched;
  if (car.endTime === 0) return CarState.Waits;
  return car.endTime > now ? CarState.OnTheWay : CarState.Home;
}

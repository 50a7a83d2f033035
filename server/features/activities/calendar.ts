import { countsTo } from "../../../client/src/module/VQActivity/rules";
import { VQActivity1Tbl } from "../../../client/src/tbl";
import {
  dayStart,
  SECONDS_PER_DAY,
  SECONDS_PER_WEEK,
  weekStart,
} from "../../../client/src/utils/calendar";
import { resetTime } from "../../resetTime";

const RUNS_A_ROW = 1000;

/** `VQActivity1.openType` */
export enum OpenType {
  /** At the same time for everybody. */
  World = 0,
  /** From the day on which the player's function opens. */
  Player = 1,
  /** As `World`, from the first day; `startday` is the tab that the row has in its page. */
  Tabs = 2,
}

/** `VQActivity1.dailyreset` */
export enum Reset {
  Day = 1,
  Week = 2,
}

/** One time that an activity is held. */
export interface Run {
  /** The activity's id on the wire, the same for all players. */
  id: number;
  row: VQActivity1Tbl;
  /** The start, the end of what counts, and the end of all. */
  sT: number;
  eT: number;
  rT: number;
}

/** The run that holds `now`. `origin` is in the first day of the calendar. */
export function runAt(row: VQActivity1Tbl, origin: number, now: number): Run | undefined {
  const startDay = row.openType === OpenType.Tabs ? 0 : row.startday;
  const first = dayStart(origin, resetTime()) + startDay * SECONDS_PER_DAY;
  const stage = (row.timeStage?.[0] ?? 0) * SECONDS_PER_DAY;
  const turn = stage > 0 ? Math.max(0, Math.floor((now - first) / stage)) : 0;
  const sT = first + turn * stage;
  const rT = sT + row.duration * SECONDS_PER_DAY;
  if (now < sT || now >= rT) return undefined;
  const id = row.id * RUNS_A_ROW + (turn % RUNS_A_ROW);
  return { id, row, sT, eT: countsTo(row, { rT }), rT };
}

/** When a ranking is paid: its last days only show it. */
export const paidAt = ({ limitday }: VQActivity1Tbl, { rT }: Pick<Run, "rT">): number =>
  rT - limitday * SECONDS_PER_DAY;

/** When its counts are over: with the day or the week, or with the activity. */
export function countsUntil({ dailyreset }: VQActivity1Tbl, { eT }: Pick<Run, "eT">, now: number) {
  if (dailyreset === Reset.Day) return Math.min(eT, dayStart(now, resetTime()) + SECONDS_PER_DAY);
  if (dailyreset === Reset.Week)
    return Math.min(eT, weekStart(now, resetTime()) + SECONDS_PER_WEEK);
  return eT;
}

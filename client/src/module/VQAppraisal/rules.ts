/** When the master appraises, for the screen and the server. */
import { VQPlayingHouseTbl } from "../../tbl";
import { dayStart, SECONDS_PER_DAY, weekday } from "../../utils/calendar";

/** `VQPlayinghouse.id` and `VQPlayinghouseReward.type` of the pavilion. */
export const PAVILION = 2;

export enum AppraisalStage {
  Closed = 0,
  /** The verdicts of the last round are told. */
  Verdicts = 1,
  Soon = 2,
  Running = 3,
}

/** `VQPlayinghouseReward.rewardtype` */
export enum Verdict {
  Real = 1,
  Mended = 2,
  Fake = 3,
}

export interface AppraisalTime {
  stage: AppraisalStage;
  /** When the stage ends; 0 if none is planned. */
  until: number;
}

export const pavilionRow = (): VQPlayingHouseTbl => VQPlayingHouseTbl.getCfg(PAVILION)!;

/** The seconds of the day at which a round begins. */
export function roundsOf({ open_time, over_time, interval_time }: VQPlayingHouseTbl): number[] {
  const count = Math.floor((over_time - open_time) / interval_time);
  return Array.from({ length: count }, (_, round) => open_time + round * interval_time);
}

export function appraisalAt(now: number): AppraisalTime {
  const row = pavilionRow();
  const midnight = dayStart(now);
  const second = now - midnight;
  if (row.week_open.includes(weekday(now)) && second < row.over_time) {
    if (second < row.open_time - row.preview)
      return { stage: AppraisalStage.Closed, until: midnight + row.open_time - row.preview };
    if (second < row.open_time)
      return { stage: AppraisalStage.Soon, until: midnight + row.open_time };
    const begun = roundsOf(row).findLast((round) => round <= second) ?? row.open_time;
    const judged = begun + row.active_time;
    return second < judged
      ? { stage: AppraisalStage.Running, until: midnight + judged }
      : { stage: AppraisalStage.Verdicts, until: midnight + begun + row.interval_time };
  }
  for (let day = 1; day <= 7; day++) {
    const time = midnight + day * SECONDS_PER_DAY;
    if (row.week_open.includes(weekday(time)))
      return { stage: AppraisalStage.Closed, until: time + row.open_time - row.preview };
  }
  return { stage: AppraisalStage.Closed, until: 0 };
}

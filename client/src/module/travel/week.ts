/*
 * Compares a road's score for the week with its reward rows, reading travelData afresh on each
 * call and changing nothing.
 */
import { DC } from "../../manager/DataCenter";
import { TravelPortTbl, TravelWeekrewardTbl } from "../../tbl";

export interface WeekStanding {
  score: number;
  /** The score of the next reward, or of the last one. */
  next: number;
  isClaimable: boolean;
}

/** The week's score on a road. */
export function weekScore(route: number): number {
  // weekNumArr goes by a road's place in the table, not by its id. An unknown road gives -1, which
  // finds no entry and so a score of 0.
  const at = TravelPortTbl.getCfgs().findIndex(({ id }) => id === route);
  return DC.selfVo.travelData.weekNumArr[at] ?? 0;
}

export function weekStanding(route: number): WeekStanding {
  const score = weekScore(route);
  const { weekRewardArr } = DC.selfVo.travelData;
  const rows = TravelWeekrewardTbl.getAllCfgById(route);
  // With rows at 10, 20 and 30, a score of 20 gives 30 as next, and 40 gives 30 as well. This
  // needs the rows in rising order; a road without rows ends up with 1.
  const ahead = rows.find(({ travel_socre }) => travel_socre > score) ?? rows.at(-1);
  return {
    score,
    next: ahead?.travel_socre ?? 1,
    isClaimable: rows.some(
      ({ id, travel_socre }) => travel_socre <= score && !weekRewardArr.includes(id),
    ),
  };
}

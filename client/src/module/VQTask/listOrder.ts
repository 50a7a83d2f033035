/** The order in which goals are listed. */
import { DC } from "../../manager/DataCenter";
import { VQAchievementTbl } from "../../tbl";
import { isFunctionOpen } from "../../tbl/neighbours";
import { GoalState } from "./rules";
import { OWN_ACHIEVEMENTS } from "./goals";

const LISTED_FIRST = [GoalState.CanReceive, GoalState.GoTo, GoalState.Received];

/** Claimable first and claimed last, and else as they were. */
export function byState(a: { state: GoalState }, b: { state: GoalState }): number {
  return LISTED_FIRST.indexOf(a.state) - LISTED_FIRST.indexOf(b.state);
}

/** Of each group the tier that is next, or its last when all are claimed. */
export function listedAchievements(): VQAchievementTbl[] {
  return VQAchievementTbl.GroupDIC.values.flatMap((group) => {
    const tiers = group.filter(
      (row) => OWN_ACHIEVEMENTS.includes(row.type) && isFunctionOpen(row.openID),
    );
    const { gettedIdArr } = DC.selfVo.achieveData;
    return tiers.find(({ id }) => !gettedIdArr.includes(id)) ?? tiers.slice(-1);
  });
}

import { VQGuildGVGTbl } from "../../tbl";
import { weekday } from "../../utils/calendar";
import { ServerTime } from "../../utils/ServerTime";
import { spokenDays, spokenTime } from "../../utils/spoken";
import { groupEnd, GROUPING_SECONDS, hoursOf } from "./rules";

/** When this week's sign-up ends and the groups are made, and the hours of a match day. */
export function weekTimes() {
  const { serverTime } = ServerTime;
  const grouped = groupEnd(serverTime);
  const { fight, award } = hoursOf(serverTime, 1);
  return {
    ...{ signUpEnd: grouped - GROUPING_SECONDS, grouped, fight, award },
    groupDay: spokenDays([weekday(grouped)]),
    matchDays: spokenDays(VQGuildGVGTbl.matchTime ?? []),
  };
}

/** "周三中午十二点分" */
export function whenGrouped(): string {
  const { groupDay, grouped } = weekTimes();
  return `${groupDay}${spokenTime(grouped)}分`;
}

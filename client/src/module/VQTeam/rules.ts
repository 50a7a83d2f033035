import { VQTeamTreasureSetTbl } from "../../tbl";

/** A new day fills the tickets up; more than that are kept. */
export function ticketsNow(tickets: number, isOfEarlierDay: boolean): number {
  return isOfEarlierDay ? Math.max(tickets, VQTeamTreasureSetTbl.joinCount_max ?? 0) : tickets;
}

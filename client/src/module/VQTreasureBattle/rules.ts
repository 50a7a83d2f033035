/** What both sides judge a contest for a treasure by. */
import { VQTreasureCompetitionTbl } from "../../tbl";

/** The rows follow the titles, from the one that opens the contest. */
const TITLES = { first: 14, aRow: 4 };

/** What somebody of that title contends for. */
export function contestFor(title: number): VQTreasureCompetitionTbl {
  const { rows } = VQTreasureCompetitionTbl;
  const at = Math.max(0, Math.floor((title - TITLES.first) / TITLES.aRow));
  return rows[Math.min(rows.length - 1, at)];
}

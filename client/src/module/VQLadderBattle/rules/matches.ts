/** The free matches, and when the next one comes back. */
import type { TianTiData } from "../../../../message/game/TianTiMsg";
import { z7z8Tbl } from "../../../tbl";
import type { FreeMatches } from "./index";

export function freeMatches(): FreeMatches {
  const [most = 0, each = 1] = z7z8Tbl.getValueToArrNumber("ladder_free") ?? [];
  return { most, each };
}

/** Adds the free matches that have come back by now. While all are there, no time counts. */
export function recoverMatches(ladder: TianTiData, now: number): void {
  const { most, each } = freeMatches();
  const due = Math.max(Math.floor((now - ladder.last_recover_time) / each), 0);
  const lacking = Math.max(most - ladder.free_count, 0);
  ladder.free_count += Math.min(due, lacking);
  if (due >= lacking) ladder.last_recover_time = now;
  else ladder.last_recover_time += due * each;
}

import { VQRaterewardRandomTbl } from "../../../client/src/tbl";
import type { Player } from "../../Player";
import { runningOf } from "./Activity";

/** The rows that each step of exploring draws for the running activities, beyond its own. */
export function eventDropRows(player: Player): number[] {
  return runningOf(player).flatMap(({ row, isOver }) => {
    const drops = row.trigger.startsWith("Rank") ? undefined : row.parameterone;
    return !isOver && drops && VQRaterewardRandomTbl.getCfg(drops) ? [drops] : [];
  });
}

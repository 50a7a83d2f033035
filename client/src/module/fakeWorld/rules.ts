import type { VQExplorePrivilegeTbl } from "../../tbl";

type Cycle = Pick<VQExplorePrivilegeTbl, "triggerNum" | "durationTimes">;

/** A square's privilege works during the first steps of each cycle. 0 while it rests. */
export function privilegeStepsLeft({ triggerNum, durationTimes }: Cycle, total: number): number {
  return triggerNum > 0 ? Math.max(0, durationTimes - (total % triggerNum)) : 0;
}

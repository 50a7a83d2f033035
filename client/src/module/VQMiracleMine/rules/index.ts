/** The rules of the mine carts, for both sides. */
import { type VQActivityMineCarStandardTbl, VQActivityMineCarTbl } from "../../../tbl";

export const CARTS = 5;
export const TRAINS = 6;
/** So many alike side by side are a run. */
const SHORTEST_RUN = 3;

/** What can happen to a cart of a run. */
export enum MineCarEvent {
  None = 0,
  Double = 1,
  Upgrade = 2,
}

/** The row after this one; behind the last, the last layer begins anew. */
export function nextCarOf(now: VQActivityMineCarTbl): VQActivityMineCarTbl | undefined {
  return (
    VQActivityMineCarTbl.getCfg(now.id + 1) ??
    VQActivityMineCarTbl.getCfgByLayerAndTrain(now.layer, 0)
  );
}

/** The columns of the run in a row of spots. Five carts hold one at most. */
export function runIn(spots: readonly number[]): number[] {
  for (let from = 0; from + SHORTEST_RUN <= spots.length; from++) {
    let to = from + 1;
    while (spots[from] && spots[to] === spots[from]) to++;
    if (to - from >= SHORTEST_RUN) return Array.from({ length: to - from }, (_, i) => from + i);
  }
  return [];
}

/** The row of a goal has been sent. The last layer comes again and again, and `layer` counts on. */
export function isGoalReached(
  goal: Pick<VQActivityMineCarStandardTbl, "layer" | "train">,
  record: { layer: number; carId: number },
): boolean {
  const train = VQActivityMineCarTbl.getCfg(record.carId)?.train ?? 0;
  return goal.layer < record.layer || (goal.layer === record.layer && goal.train <= train);
}

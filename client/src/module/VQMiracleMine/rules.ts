/** The rules of the mine carts, for both sides. */
import {
  type ItemPair,
  type VQActivityMineCarSpotTbl,
  VQActivityMineCarSpotTbl as Spots,
  type VQActivityMineCarStandardTbl,
  VQActivityMineCarTbl,
} from "../../tbl";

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

/** What each cart of a row brings. The events of a run count for all its carts. */
export function loadsOf(row: {
  spotIdArr: readonly number[];
  xArr: readonly number[];
  eventIdArr: readonly number[];
}): ItemPair[][] {
  const happened = (event: MineCarEvent) => row.eventIdArr.filter((one) => one === event).length;
  const factor = 2 ** happened(MineCarEvent.Double);
  return row.spotIdArr.map((id, x) => {
    const spot = Spots.getCfg(id);
    if (!spot) return [];
    if (!row.xArr.includes(x)) return spot.item_initial;
    return loadAfter(spot, happened(MineCarEvent.Upgrade)).map(([key, count]) => [
      key,
      count * factor,
    ]);
  });
}

function loadAfter(spot: VQActivityMineCarSpotTbl, upgrades: number): ItemPair[] {
  const { item_initial, item_promote1, item_promote2, item_promote3 } = spot;
  const loads = [item_initial, item_promote1, item_promote2, item_promote3];
  return loads[Math.min(upgrades, loads.length - 1)];
}

/** The row of a goal has been sent. The last layer comes again and again, and `layer` counts on. */
export function isGoalReached(
  goal: Pick<VQActivityMineCarStandardTbl, "layer" | "train">,
  record: { layer: number; carId: number },
): boolean {
  const train = VQActivityMineCarTbl.getCfg(record.carId)?.train ?? 0;
  return goal.layer < record.layer || (goal.layer === record.layer && goal.train <= train);
}

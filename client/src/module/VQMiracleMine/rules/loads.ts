/** What the carts of a run bring. */
import {
  type ItemPair,
  type VQActivityMineCarSpotTbl,
  VQActivityMineCarSpotTbl as Spots,
} from "../../../tbl";
import { MineCarEvent } from "./index";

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

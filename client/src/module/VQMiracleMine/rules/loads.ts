/** What the carts of a run bring. */
import {
  type ItemPair,
  type VQActivityMineCarTbl,
  type VQActivityMineCarSpotTbl,
  VQActivityMineCarSpotTbl as Spots,
} from "../../../tbl";
import type { Chance } from "../../VQGacha/rules/chances";
import { CARTS, MineCarEvent } from "./index";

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

/** What a cart of this row brings, by the weights with which the server draws. */
export function chancesOf(row: VQActivityMineCarTbl): Chance[] {
  const chances = new Map<number, number>();
  for (const cart of [row.car1, row.car2, row.car3, row.car4, row.car5]) {
    const sum = cart?.reduce((total, [, weight]) => total + weight, 0) ?? 0;
    for (const [id, weight] of cart ?? [])
      chances.set(id, (chances.get(id) ?? 0) + weight / sum / CARTS);
  }
  return Array.from(chances).flatMap(([id, chance]) =>
    (Spots.getCfg(id)?.item_initial ?? []).map((prize) => ({ prize, chance })),
  );
}

function loadAfter(spot: VQActivityMineCarSpotTbl, upgrades: number): ItemPair[] {
  const { item_initial, item_promote1, item_promote2, item_promote3 } = spot;
  const loads = [item_initial, item_promote1, item_promote2, item_promote3];
  return loads[Math.min(upgrades, loads.length - 1)];
}

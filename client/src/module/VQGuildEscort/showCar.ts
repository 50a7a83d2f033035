/** What several screens tell of a cart. */
import type { DisplayNode } from "../../../../engine";
import type { RewardList } from "../../../res/ui/VQCommon/RewardList";
import { VQGuildEscortGoodsTbl } from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import { CarState, stateAt } from "./rules";
import { type Car, type CarHistory, VQGuildEscortMgr } from "./VQGuildEscortMgr";

export const stateOf = (car: Car | undefined): CarState =>
  car ? stateAt(car, ServerTime.serverTime) : CarState.None;

export const secondsLeft = (car: Pick<Car, "endTime">): number =>
  Math.max(0, car.endTime - ServerTime.serverTime);

export const goodsRow = (car: { cfgId: number } | undefined): VQGuildEscortGoodsTbl | undefined =>
  car && VQGuildEscortGoodsTbl.getCfg(car.cfgId);

/** `zoom` comes on top of the row's own scale. */
export function showCar(car: Car | CarHistory, holder: DisplayNode, zoom = 1): void {
  const scale = (goodsRow(car)?.scale ?? 1) * zoom;
  VQGuildEscortMgr.createCar(car.cfgId, holder, VQGuildEscortMgr.getCarSpineName(car), scale);
}

/** What has been taken off the cart lies grey among its goods. */
export function showGoods(car: Car, list: RewardList): void {
  list.show(goodsRow(car)?.reward, {
    each: (cell, at) => (cell.grayed = car.carryItem.includes(at)),
  });
}

/*
 * Counts the bag's timed boxes that are near their end and sets a timer for the next turn of one,
 * so the dot changes without a stock event.
 */
import { timer } from "../../../../engine/core";
import { EventName } from "../../manager/EventName";
import { ServerTime } from "../../utils/ServerTime";
import { bagItems } from "../VQBag/bagItems";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { isNearItsEnd, nextTurnOf } from "./timedBoxes";

/** A timed box of the bag is in its last hour. */
export class VQTimedBoxRedData extends VQReddotData {
  protected override readonly triggers = [EventName.STOCK_CHANGED, EventName.SERVER_TIME_UPDATE];
  protected override readonly countsLater = true;

  override realRefresh(): void {
    const now = ServerTime.serverTime;
    // Boxes without an end, or past it, drop out here.
    const ends = bagItems().flatMap(({ et }) => (et > now ? [et] : []));
    this.setCount(VQReddotConst.campsiteBagDiscount, ends.filter(isNearItsEnd).length);
    // Cleared before the early return, so no old timer outlives the last box.
    timer.clear(this, this.refreshReddot);
    if (ends.length === 0) return;
    const next = Math.min(...ends.map(nextTurnOf));
    timer.once((next - now) * 1000, this, this.refreshReddot);
  }
}

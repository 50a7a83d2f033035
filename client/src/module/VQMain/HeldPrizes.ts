import { InventoryAddGS2C } from "../../../message/game/Inventory";
import { game } from "../../game";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { single } from "../../single";
import type { ItemKey, ItemPair } from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";
import { holdPopups } from "../popup/besidePopups";

/**
 * What was won by draws that still play. It lies in the stock, but the currency bars leave it out,
 * and nothing floats that comes with it: they would tell of the prize before the wheel stands still.
 * Popups wait as well, for they would hide the draw.
 */
export class HeldPrizes {
  static get ins(): HeldPrizes {
    return single(HeldPrizes);
  }

  private readonly plays = new Map<object, readonly ItemPair[]>();

  /** Until `release`, which every end of the play calls. */
  hold(play: object, won: InventoryAddGS2C | readonly ItemPair[]): void {
    const isDelta = won instanceof InventoryAddGS2C;
    this.plays.set(play, isDelta ? ItemMgr.getItemArr(won, true) : won);
    game.VQFloatPromptCtrl?.ins.hideGains(this, true);
    holdPopups(play, () => this.plays.has(play));
    E.ins.event(EventName.STOCK_CHANGED);
  }

  release(play: object): void {
    if (!this.plays.delete(play)) return;
    game.VQFloatPromptCtrl?.ins.hideGains(this, this.plays.size > 0);
    E.ins.event(EventName.STOCK_CHANGED);
  }

  countOf(key: ItemKey): number {
    const pairs = [...this.plays.values()].flat();
    return pairs.reduce((sum, [won, count]) => sum + (String(won) === String(key) ? count : 0), 0);
  }
}

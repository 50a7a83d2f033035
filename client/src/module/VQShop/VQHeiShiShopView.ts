/*
 * Draws a shop's shelf as one card for each offer that `shelfOf` gives this buyer, under a
 * countdown to the next daily reset. `onEnable` draws at once, and a subclass changes only the
 * page and the shop type.
 */
import { eShopType } from "../../../message/enums";
import { UI_VQHeiShiShopView } from "../../../res/ui/VQShop";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { buyOffer } from "./purchase";
import { ownBuyer } from "./ownBuyer";
import { nextDay } from "./resets";
import { leftOf, shelfOf } from "./rules";
import { VQShopItem } from "./VQShopItem";

/** What 老秦 sells after dark, by the buyer's title. */
export class VQHeiShiShopView extends FUIBase<UI_VQHeiShiShopView> {
  static override ui = UI_VQHeiShiShopView;
  protected override readonly follows = [EventName.VQ_REFRESH_SHOP];
  protected readonly type: eShopType = eShopType.heishi;

  override onEnable(): void {
    this.redraw();
  }

  protected override redraw(): void {
    const { ui, type } = this;
    ui.m_time.until(nextDay());
    ui.m_list.setData(shelfOf(type, ownBuyer()), (offer, cell) => {
      // Card and tap share this count; `buyOffer` reads the record again when the purchase is
      // made.
      const standing = { left: leftOf(type, offer, DC.selfVo) };
      const item = new VQShopItem(cell);
      item.show(offer, standing);
      item.onBuy(standing, () => buyOffer(type, offer));
    });
  }
}

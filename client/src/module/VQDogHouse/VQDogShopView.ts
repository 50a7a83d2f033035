import { eShopType } from "../../../message/enums";
import { UI_VQDogShopView } from "../../../res/ui/VQDogHouseView";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { ItemMgr } from "../item/ItemMgr";
import { buyOffer } from "../VQShop/purchase";
import { ownBuyer } from "../VQShop/ownBuyer";
import { leftOf, lockOf, shelfOf } from "../VQShop/rules";
import { VQShopItem } from "../VQShop/VQShopItem";
import { StringUtils } from "../../utils/StringUtils";

const COIN = "WBB";

/** What his coins buy: food, furniture and ornaments. The closer he is, the more he sells. */
export class VQDogShopView extends FUIBase<UI_VQDogShopView> {
  static override ui = UI_VQDogShopView;

  protected override readonly follows = [EventName.VQ_REFRESH_SHOP, EventName.STOCK_CHANGED];

  override onEnable(): void {
    this.redraw();
  }

  protected override redraw(): void {
    const { ui } = this;
    const buyer = ownBuyer();
    ui.m_coin.icon = ItemMgr.getItemIcon(COIN);
    ui.m_purse.text = StringUtils.convertNum(DC.getItemCostNum(COIN));
    ui.m_list.setData(shelfOf(eShopType.dog, buyer), (offer, cell) => {
      const standing = {
        left: leftOf(eShopType.dog, offer, DC.selfVo),
        lock: lockOf(eShopType.dog, offer.id, buyer),
      };
      const item = new VQShopItem(cell);
      item.show(offer, standing);
      item.onBuy(standing, () => buyOffer(eShopType.dog, offer));
    });
  }
}

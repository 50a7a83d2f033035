/*
 * Shows the player's coins and the offers on the weekly shelf, each with its purchase. On opening
 * it asks for the dig data and at once draws the shelf it already has; when the reply comes, the
 * state event draws it again. Shop and stock changes lead to the same refresh, which rebuilds the
 * list from the shared state.
 */
import { eShopType } from "../../../message/enums";
import { UI_VQWaBaoShopView } from "../../../res/ui/VQWaBao";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { StringUtils } from "../../utils/StringUtils";
import { ItemMgr } from "../item/ItemMgr";
import { FGUITipsManager } from "../Tips/FGUITipsManager";
import { buyOffer } from "../VQShop/purchase";
import { leftOf, offerOf } from "../VQShop/rules";
import { VQShopItem } from "../VQShop/VQShopItem";
import { VQWaBaoHelp } from "./VQWaBaoHelp";

const COIN = "DRAGON";

/** The digging shop. Its shelf is laid out anew each week, so it is asked for at each opening. */
export class VQWaBaoShopView extends FUIBase<UI_VQWaBaoShopView> {
  static override ui = UI_VQWaBaoShopView;

  override onAwake(): void {
    const { m_coins } = this.ui;
    m_coins.m_icon.url = ItemMgr.getItemIcon(COIN);
    m_coins.m_add.visible = m_coins.m_addBtn.visible = false;
    m_coins.onClick(this, () => FGUITipsManager.ins.showVQTips(COIN, { isSelf: true }));
  }

  override onEnable(): void {
    for (const event of [
      EventName.VQ_WA_BAO_STATE_CHANGED,
      EventName.VQ_REFRESH_SHOP,
      EventName.STOCK_CHANGED,
    ])
      E.ins.on(event, this, this.refresh);
    VQWaBaoHelp._getWaBaoData();
    this.refresh();
  }

  private refresh(): void {
    const { ui } = this;
    ui.m_coins.m_count.text = StringUtils.convertNum(DC.getItemCostNum(COIN));
    // An id without an offer drops out: of three ids, one of them unknown, two offers are listed.
    const offers = VQWaBaoHelp.shelf.flatMap((id) => offerOf(eShopType.wabao, id) ?? []);
    ui.m_list.setData(offers, (offer, cell) => {
      const item = new VQShopItem(cell);
      // The same standing goes to the display and to the purchase, so both work with the same
      // number left.
      const standing = { left: leftOf(eShopType.wabao, offer, DC.selfVo) };
      item.show(offer, standing);
      item.onBuy(standing, () => buyOffer(eShopType.wabao, offer));
    });
  }
}

/*
 * Lists the badge offers of the book picked by the tab, with the number held, the number still
 * missing and a button to buy. The offers come from the shop rules, the missing numbers from the
 * manager, and the purchases so far from the pet tower's shop. That is why it follows the shop's
 * event besides the changes of the books.
 */
import { eCmdType } from "../../../../message/commands";
import { UI_VQYMLBadgeBagView } from "../../../../res/ui/VQYaoMingLu";
import { ask } from "../../../manager/ask";
import { DC } from "../../../manager/DataCenter";
import { EventName } from "../../../manager/EventName";
import { FUIBase } from "../../../manager/FGUI";
import { StringUtils } from "../../../utils/StringUtils";
import { ItemMgr } from "../../item/ItemMgr";
import { VQPetTowerUtils } from "../../VQPetTower/VQPetTowerUtils";
import { showExchange } from "../../VQShop/pointGoods";
import { badgeOffers } from "../rules/badgeShop";
import { VQYaoMingLuMgr } from "../VQYaoMingLuMgr";
import { BOOK_CHANGES } from "./books";

/** Every badge of a book: how many are held, and what the towers' coins buy of those that it still takes. */
export class VQYMLBadgeBagView extends FUIBase<UI_VQYMLBadgeBagView> {
  static override ui = UI_VQYMLBadgeBagView;
  protected override readonly follows = [...BOOK_CHANGES, EventName.VQ_PET_TOWER_SHOP];

  override onEnable(): void {
    this.ui.m_tab.onChanged(this, this.redraw);
    this.redraw();
  }

  protected override redraw(): void {
    const { ui } = this;
    // Tabs count from 0 and books from 1, so tab 2 shows book 3.
    const offers = badgeOffers(ui.m_tab.selectedIndex + 1);
    // The coin is read from the first cost of the first offer, so a book needs at least one offer,
    // and the balance above the list is that coin's alone.
    const coins = offers[0].cost[0][0];
    const wanted = VQYaoMingLuMgr.ins.getWantedBadges();
    ui.m_coins.text = `${ItemMgr.getItemName(coins)} ${StringUtils.convertNum(DC.getItemCostNum(coins))}`;
    ui.m_list.setData(offers, (offer, cell) => {
      const { id, badge } = offer;
      // A badge that is not in the map is wanted no more: its row gets the lock text and drops the
      // missing number.
      const missing = wanted.get(badge);
      const bought = VQPetTowerUtils.ins.bought[id] ?? 0;
      const lock = missing ? undefined : "这张够了";
      const buy = (count = 1) => ask(this, eCmdType.petTowerShop, { value: [id, count] });
      showExchange(cell, offer, bought, lock, buy, missing);
      const held = DC.getBagData().getBadge(badge)?.num ?? 0;
      cell.m_held.text = missing ? `已有${held} 还差${missing}` : `已有${held}`;
    });
  }
}

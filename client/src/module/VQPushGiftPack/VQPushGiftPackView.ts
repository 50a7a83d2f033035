/*
 * Shows the running offers as tabs, and the goods, speaker and countdown of the chosen one. The
 * tabs, the change event and the opening of the view all lead to `refresh`, which reads the offers
 * anew. The choice is remembered by key, so it holds while offers come and go around it.
 */
import { type OfferCard, UI_VQPushGiftPackView } from "../../../res/ui/VQPushGiftPack";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { RechargeMgr } from "../../manager/RechargeMgr";
import type { VQDynamicGiftTbl } from "../../tbl";
import { MsgLock } from "../../tools/MsgLock";
import { ItemMgr } from "../item/ItemMgr";
import { PurchaseForm } from "../kit/VQPurchaseButton";
import { isBoughtOut, offerRows } from "./rules";
import { type PushEntry, VQPushGiftPackData } from "./VQPushGiftPackData";

/** The offers that run, each with its goods and the one who brings them. */
export class VQPushGiftPackView extends FUIBase<UI_VQPushGiftPackView> {
  static override ui = UI_VQPushGiftPackView;

  private readonly msgLock = new MsgLock();
  private shownKey = "";

  override onAwake(): void {
    this.ui.m_list_tab.onClickItem(this, (_, index) => {
      // The index fits because the tabs were filled from the same sorted list.
      this.shownKey = VQPushGiftPackData.getDataArr()[index]?.key ?? "";
      this.refresh();
    });
  }

  override onEnable(): void {
    E.ins.on(EventName.VQ_PUSH_GIFT_PACK_CHANGED, this, this.refresh);
    this.refresh();
  }

  private refresh(): void {
    VQPushGiftPackData.noteSeen();
    const { ui } = this;
    const offers = VQPushGiftPackData.getDataArr();
    // When the chosen offer is gone, or none was chosen, the one that ends first is shown.
    const shown = offers.find(({ key }) => key === this.shownKey) ?? offers.at(0);
    ui.m_list_tab.setData(offers, (entry, tab) => {
      // Tabs share 912 with gaps of 8: three get (912 - 16) / 3, about 299 each. A single one gets
      // 456, since the divisor is at least 2.
      tab.set({ width: (912 - 8 * (offers.length - 1)) / Math.max(2, offers.length) });
      tab.title = offerRows(entry.info).at(0)?.title ?? "";
      tab.selected = entry === shown;
    });
    // 0 with an offer, 1 when there is none.
    ui.m_state.selectedIndex = Number(!shown);
    ui.m_npc.visible = ui.m_says.visible = Boolean(shown);
    if (shown) this.showOffer(shown);
    else {
      ui.m_time.stop();
      ui.m_list.setData([], () => {});
    }
  }

  private showOffer(entry: PushEntry): void {
    const { ui } = this;
    const rows = offerRows(entry.info);
    // The first row speaks for the whole offer, so an offer shown here needs at least one row.
    const [first] = rows;
    // Storing the key also fixes a default choice, so an offer that arrives later and ends sooner
    // does not take its place.
    this.shownKey = entry.key;
    ui.m_npc.url = `dynamic/card/${first.npc}`;
    ui.m_says.title = first.desc;
    ui.m_time.until(entry.info.eT);
    ui.m_list.setData(rows, (row, cell) => this.renderGoods(entry, row, cell));
  }

  private renderGoods({ info }: PushEntry, row: VQDynamicGiftTbl, cell: OfferCard): void {
    const isSold = isBoughtOut(info, row);
    cell.m_name.text = row.name;
    cell.m_icon.icon = ItemMgr.getItemIcon(row.reward[0][0]);
    cell.m_worth.title = `值${row.times}%`;
    cell.m_rewards.show(row.reward, { claimed: isSold });
    // An id missing from `buyDic` means none bought yet.
    cell.m_limit.text = `限购 ${info.buyDic[row.id] ?? 0}/${row.limitcount}`;
    cell.m_btn_buy.setType(isSold ? PurchaseForm.Purchased : PurchaseForm.Price, row.rechargeID);
    cell.m_btn_buy.setClick(() => {
      // The lock is taken before the order is requested, so a second tap while it holds sends
      // nothing.
      if (isSold || this.msgLock.isLock) return;
      this.msgLock.addLock();
      RechargeMgr.ApplyGameOrderIdMSG(row.rechargeID);
    });
  }
}

/*
 * Leafs through the day's offers, with a dot for each, arrows at the sides and one button that
 * pays in money, in items or not at all. The page keeps row ids and an index, not the entries, and
 * looks the entries up again whenever it draws or buys, so counts are current while the places
 * stay put. The order is settled when the page is shown with none, and a new day empties it again.
 * Which way an offer is paid for follows from its row: a product means a recharge order, a cost
 * means items, neither means it is free.
 */
import { UI_VQActivityHuanLeTeHuiView } from "../../../res/ui/VQOffers";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { RechargeMgr } from "../../manager/RechargeMgr";
import { FloatEffect } from "../floatText/FloatEffect";
import { PurchaseForm } from "../kit/VQPurchaseButton";
import type { PageEntry } from "../VQActivity/entries";
import { ActivityPage } from "../VQActivity/page/ActivityPage";
import { isSoldOut, productOf } from "../VQActivity/rules";
import { VQActivityNet } from "../VQActivity/VQActivityNet";

enum Arrows {
  None,
  Left,
  Right,
  Both,
}

/** The day's offers, one at a time. */
export class VQActivityHuanLeTeHuiView extends ActivityPage<UI_VQActivityHuanLeTeHuiView> {
  static override ui = UI_VQActivityHuanLeTeHuiView;

  /** Their rows: what was sold out as the page opened comes last, and for the day the order stays. */
  private order: number[] = [];
  private _selectedIndex = 0;

  /**
   * Puts the current entries into the kept order. An id that no longer has an entry drops out
   * through the empty array.
   */
  private get _dataArr(): PageEntry[] {
    const entries = this.entriesOf();
    return this.order.flatMap((id) => entries.find(({ row }) => row.id === id) ?? []);
  }

  override onAwake(): void {
    super.onAwake();
    const { ui } = this;
    ui.m_btn_buy.onClick(this, this._onClickPurchaseBtn);
    ui.m_btn_left.onClick(this, () => this._onClickPageBtn(0));
    ui.m_btn_right.onClick(this, () => this._onClickPageBtn(1));
    E.ins.on(EventName.ON_EVERY_DAY, this, this.beginAnew);
  }

  protected show(): void {
    if (this.order.length === 0) {
      // Gives 0 or 1, and the sort is stable, so offers keep their row order within both groups.
      // Rows 1, 2, 3 with 1 sold out become 2, 3, 1; if 2 is then bought up, it stays in front.
      const isOver = ({ row, data }: PageEntry) => Number(isSoldOut(row, data));
      this.order = this.entriesOf()
        .toSorted((a, b) => isOver(a) - isOver(b))
        .map(({ row }) => row.id);
    }
    this._refreshContent();
  }

  /**
   * Just resets the state: the next `show` finds the order empty and sorts the new day's offers.
   */
  private beginAnew(): void {
    this.order = [];
    this._selectedIndex = 0;
  }

  private _refreshContent(): void {
    const { ui, _dataArr: offers, _selectedIndex: at } = this;
    ui.m_pageList.setData(offers, (_, dot, index) => {
      dot.m_c1.selectedIndex = Number(index === at);
    });
    this._changeState(offers.length);
    const offer = offers.at(at);
    if (!offer) return;
    const { row, data } = offer;
    const isOver = isSoldOut(row, data);
    const panel = ui.m_panel;
    panel.m_c1.selectedIndex = Number(isOver);
    panel.m_title.text = row.title;
    panel.m_rewards.show(row.bonus, { claimed: isOver });
    panel.m_limit.text = `今日限购 ${data.count}/${row.value2 ?? 0}`;
    const unit = productOf(row) ? "元" : "玉币";
    panel.m_old.text = row.originalcost ? `原价 ${row.originalcost}${unit}` : "";
    this._refreshBtnCost(offer);
  }

  private _changeState(count: number): void {
    const at = this._selectedIndex;
    const last = count - 1;
    // With three offers, index 0 has the right arrow, 1 has both and 2 the left one. A single
    // offer would match the first case, so the count is checked below.
    const both = at === 0 ? Arrows.Right : at === last ? Arrows.Left : Arrows.Both;
    this.ui.m_arrows.selectedIndex = count <= 1 ? Arrows.None : both;
  }

  private _refreshBtnCost({ row, data }: PageEntry): void {
    const { m_btn_buy: button } = this.ui;
    const isOver = isSoldOut(row, data);
    const isFree = !productOf(row) && !row.cost?.length;
    // Sold out comes first, since a finished offer must not show a price again; a free one then
    // reads as received instead of purchased.
    if (isOver) button.setType(isFree ? PurchaseForm.Received : PurchaseForm.Purchased);
    else if (productOf(row)) button.setType(PurchaseForm.Price, productOf(row));
    else if (isFree) button.setType(PurchaseForm.Receive);
    else button.setType(PurchaseForm.Cost, row.cost?.[0]);
    button.setRedVisible(isFree && !isOver);
  }

  private _onClickPurchaseBtn(): void {
    const offer = this._dataArr.at(this._selectedIndex);
    if (!offer || this._msgLock.isLock) return;
    const { row, data, aId } = offer;
    if (isSoldOut(row, data)) return FloatEffect.upItems("今日购买次数已达上限");
    // The cost is checked for offers without a product alone, and before the lock, so that a lack
    // of items leaves the button usable.
    if (!productOf(row) && row.cost?.length && !DC.chkItemCostEnough(row.cost)) return;
    this._msgLock.addLock();
    if (productOf(row)) RechargeMgr.ApplyGameOrderIdMSG(productOf(row));
    else VQActivityNet.ins.ActivityMSG(aId, row.id);
  }

  /** 0 is the one before, 1 the next. */
  private _onClickPageBtn(side: 0 | 1): void {
    const next = this._selectedIndex + (side ? 1 : -1);
    // Stops at both ends. Without the check an index of -1 would make `at` pick the last offer.
    if (next < 0 || next >= this.order.length) return;
    this._selectedIndex = next;
    this._refreshContent();
    (side ? this.ui.m_fromRight : this.ui.m_fromLeft).play();
  }
}

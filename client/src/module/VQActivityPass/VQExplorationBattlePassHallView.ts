/*
 * Frames the tabbed pages of one activity position around its pass node. initPages finds that node
 * and gives this frame to the hall controller, so it must run before the header or the purchase
 * can do anything. A tap on a tab only sets the index of the page controller; its change leads to
 * _onStateChanged, which draws the tabs, asks the hall controller for the page and redraws the
 * header. Data changes replace the kept node, and a timer keeps the remaining time until it
 * reaches zero.
 */
import { type Controller, timer, type UIComponent } from "../../../../engine";
import {
  type PassHallTab,
  UI_VQExplorationBattlePassHallView,
} from "../../../res/ui/VQActivityPass";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQActivity1Tbl } from "../../tbl";
import { SECONDS_PER_DAY, SECONDS_PER_HOUR } from "../../utils/calendar";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { PurchaseForm } from "../kit/VQPurchaseButton";
import { ActivityChange } from "../VQActivity/ActivityChange";
import { artOf, openInstruction } from "../VQActivity/page/ActivityPage";
import { sharing, tabsOf } from "../VQActivity/hallTabs";
import { type HallFrame, HallType, VQActivityHallCtrl } from "../VQActivity/VQActivityHallCtrl";
import { VQActivityManager } from "../VQActivity/VQActivityManager";
import type { VQActivityNode } from "../VQActivity/VQActivityNode";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { openPassPurchase } from "./openPassPurchase";

const PASS = "Pass";

/** The hall of the exploration's pass: its levels, and the tasks that raise it. */
export class VQExplorationBattlePassHallView
  extends FUIBase<UI_VQExplorationBattlePassHallView>
  implements HallFrame
{
  static override ui = UI_VQExplorationBattlePassHallView;
  override blockOther = true;

  private readonly _ctrl = new VQActivityHallCtrl();
  private _node: VQActivityNode | undefined;
  /**
   * It is -1 until a first page has been shown, so the first change plays no tab back.
   */
  private _selectedIndex = -1;
  private currencies: VQCurrencyBar | undefined;

  override onAwake(): void {
    const { ui } = this;
    ui.m_tabList.itemRenderer = (index, tab) => this.renderTab(index, tab);
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_btn_buy.onClick(this, this._onClickPurchase);
    ui.m_btn_info.onClick(this, this._onClickRuleBtn);
    ui.m_page.onChanged(this, this._onStateChanged);
    this.currencies = new VQCurrencyBar(ui.m_top);
    this.currencies.onAwake();
  }

  override onEnable(): void {
    E.ins
      .on(EventName.ACTIVITY_DATA_CHANGE, this, this._onActivityDataChanged)
      .on(EventName.STOCK_CHANGED, this, this.refreshTabReddot);
    this.startTimer();
  }

  override onDestroy(): void {
    this._ctrl.destroy();
    // The bar is made and woken by hand in onAwake, so it has to be destroyed by hand as well.
    this.currencies?.onDestroy();
  }

  initPages(pos: number, index = 0): void {
    const nodes = VQActivityManager.ins.getNodeArrByPos(pos);
    // The first node at this position with the trigger "Pass" is the pass. Without one the header
    // stays as it is, and the buttons for purchase and rules do nothing.
    this._node = nodes.find(({ config }) => config.trigger === PASS);
    this._ctrl.init(HallType.Activities, pos, this, tabsOf(pos), index);
    if (this.currencies && this._node) this.currencies.currModule = this._node.config.currencyBar;
    // Called directly, so that tabs, page and header are drawn even when the page controller has
    // told of no change.
    this._onStateChanged();
    // If onEnable ran before the node was known, the time left counted as 0 and the timer cleared
    // itself. It is started again now that there is a node to count for.
    this.startTimer();
  }

  getPageController(): Controller {
    return this.ui.m_page;
  }

  getContainer(): UIComponent {
    return this.ui.m_container;
  }

  refreshTabs(): void {
    this.ui.m_tabList.numItems = this._ctrl.pageDataArr.length;
    this.ui.m_tabList.refreshVirtualList();
  }

  refreshTabReddot(): void {
    this.refreshTabs();
  }

  refreshView(): void {
    const { _node: node, ui } = this;
    if (!node) return;
    // Without `imagic` the images already set in the view stay.
    if (VQActivity1Tbl.getCfg(node.cfgId)?.imagic) {
      ui.m_bg.url = artOf(node, "top");
      ui.m_title.url = artOf(node, "title");
    }
    const isBought = node.activityData.numArr.length > 0;
    ui.m_btn_buy.visible = !isBought;
    ui.m_btn_buy.setType(PurchaseForm.Price, Number(node.config.value));
    ui.m_btn_buy.title2 = "解锁进阶";
    ui.m_btn_info.visible = Boolean(node.config.desc);
  }

  /** The tab that is left goes back the way that the chosen one comes. */
  _onStateChanged(): void {
    const index = this.ui.m_page.selectedIndex;
    if (index === -1) return;
    const { m_tabList } = this.ui;
    if (index !== this._selectedIndex) {
      // The tabs are drawn before the animations because cellAt can only give cells that exist. A
      // tab without a cell is passed over by the optional call.
      this.refreshTabs();
      m_tabList.cellAt(index)?.m_t0.play();
      if (this._selectedIndex >= 0) m_tabList.cellAt(this._selectedIndex)?.m_t0.playReverse();
    }
    // With an unchanged index the animations are skipped, but page and header are still refreshed.
    // That lets initPages call this method at any time.
    this._selectedIndex = index;
    this._ctrl.refresh(index);
    this.refreshTabs();
    this.refreshView();
  }

  _onActivityDataChanged(kind?: ActivityChange, ids: number | number[] = []): void {
    const { _node: node } = this;
    if (!node || kind !== ActivityChange.DataChanged) return;
    // The tabs are drawn for a change of any activity, since their red dots count other nodes than
    // the pass too. Only a change that names the pass goes on to the header and the page.
    this.refreshTabs();
    // One id and a list are brought to the same form: 7 and [7] both become [7]. When no ids are
    // given the list is empty and nothing matches.
    if (![ids].flat().includes(node.id)) return;
    // Fetched by id again, because the refresh below reads its data from `_node` and must not draw
    // from an outdated one.
    this._node = VQActivityManager.ins.getNodeById(node.id);
    this._refresh(true);
  }

  _refreshRemainTime(): void {
    const { _node: node } = this;
    // An end that has passed counts as 0 instead of a negative time, and so does a missing node.
    // The last text is written before the timer is cleared, so the display ends on zero.
    const left = node ? Math.max(node.activityData.rT - ServerTime.serverTime, 0) : 0;
    if (node) this.ui.m_time.title = hallTimeText(left);
    if (left === 0) timer.clear(this, this._refreshRemainTime);
  }

  _onClickPurchase(): void {
    const { _node: node } = this;
    if (!node || node.activityData.numArr.length > 0) return;
    openPassPurchase(node);
  }

  _onClickRuleBtn(): void {
    const desc = this._node?.config.desc;
    if (desc) openInstruction(desc, "活动说明");
  }

  /** With `page` the page that is shown draws anew too. */
  private _refresh(page: boolean): void {
    this.refreshView();
    if (page) this._node?.refreshPage();
  }

  private startTimer(): void {
    timer.loop(1000, this, this._refreshRemainTime);
    // Draws the time at once instead of leaving it to the first tick a second later.
    this._refreshRemainTime();
  }

  private renderTab(index: number, tab: PassHallTab): void {
    const data = this._ctrl.pageDataArr.at(index);
    if (!data) return;
    const { name, icon, activityNode: node } = data.tabData;
    const count = (one: VQActivityNode) => VQActivityManager.ins.getActivityReddotCount(one);
    tab.m_title.text = name;
    tab.m_icon.url = icon;
    tab.selected = index === this.ui.m_page.selectedIndex;
    // Several activities can share one tab, and a count above 0 in one of them is enough for the
    // dot. A tab without a node has none.
    tab.m_red.visible = (node ? sharing(node) : []).some((one) => count(one) > 0);
    tab.setClick(() => (this.ui.m_page.selectedIndex = index));
  }
}

/** "1天1小时", "1小时2分", "59分59秒" */
export function hallTimeText(seconds: number): string {
  // 90000 seconds give 1 day and a rest of 3600, so the hours are formatted from the rest alone.
  // Below a day the whole value is used: 3720 has hours and minutes, 3599 minutes and seconds, and
  // exactly 3600 already takes the form with hours.
  const days = Math.floor(seconds / SECONDS_PER_DAY);
  const rest = seconds % SECONDS_PER_DAY;
  if (days > 0) return `${days}天${DateUtil.getHMS_countdown(rest, "h小时", false)}`;
  return seconds >= SECONDS_PER_HOUR
    ? DateUtil.getHMS_countdown(seconds, "h小时m分", false)
    : DateUtil.getMS_countdown(seconds, "m分s秒");
}

/*
 * Draws a row of tabs over one page at a time, while `VQActivityHallCtrl` keeps the page data and
 * the selected index. The view lends it a controller and a container through `HallFrame`. Nothing
 * is filled in on enabling: the opener has to call `initPages` with a position. A change of
 * `m_page` then goes to the control and back into the tabs, and data events redraw the tabs alone.
 */
import type { Controller, UIComponent } from "../../../../../engine";
import { UI_VQActivityHallView } from "../../../../res/ui/VQActivity";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FUIBase } from "../../../manager/FGUI";
import { VQCurrencyBar } from "../../VQMain/VQCurrencyBar";
import {
  type HallFrame,
  type HallTabData,
  HallType,
  VQActivityHallCtrl,
} from "../VQActivityHallCtrl";
import { VQActivityManager } from "../VQActivityManager";
import { sharing, tabsOf } from "../hallTabs";

/** The pages of one entrance, with a tab for each. */
export class VQActivityHallView extends FUIBase<UI_VQActivityHallView> implements HallFrame {
  static override ui = UI_VQActivityHallView;
  override blockOther = true;

  protected readonly ctrl = new VQActivityHallCtrl();
  private currencies: VQCurrencyBar | undefined;

  override onAwake(): void {
    const { m_btn_back, m_page, m_top } = this.ui;
    m_btn_back.onClick(this, this.onClosePanel);
    m_page.onChanged(this, this.onStateChanged);
    this.currencies = new VQCurrencyBar(m_top);
    this.currencies.onAwake();
  }

  override onEnable(): void {
    E.ins
      .on(EventName.ACTIVITY_DATA_CHANGE, this, this.refreshTabReddot)
      .on(EventName.ON_ACTiVITY_RERREFRESH, this, this.refreshTabReddot)
      .on(EventName.REFRESH_GIFT_DATA, this, this.refreshTabReddot)
      .on(EventName.STOCK_CHANGED, this, this.refreshTabReddot);
  }

  override onDestroy(): void {
    this.ctrl.destroy();
    this.currencies?.onDestroy();
  }

  initPages(pos: number, index = 0): void {
    // `index` counts the tabs that `excludeTabArr` has left, not all those of the position. The
    // tabs are drawn after this call because they are read from the control's page data.
    this.ctrl.init(HallType.Activities, pos, this, this.excludeTabArr(tabsOf(pos)), index);
    this.refreshTabs();
  }

  getPageController(): Controller {
    return this.ui.m_page;
  }

  getContainer(): UIComponent {
    return this.ui.m_container;
  }

  getTabArr(): HallTabData[] {
    return this.ctrl.pageDataArr.map(({ tabData }) => tabData);
  }

  refreshTabs(): void {
    const tabs = this.getTabArr();
    // A lone tab offers no choice, so the list is hidden.
    this.ui.m_tabList.visible = tabs.length > 1;
    this.ui.m_tabList.setData(tabs, ({ name, icon, activityNode: node }, tab, at) => {
      tab.m_title.text = name;
      tab.m_icon.url = icon;
      tab.selected = at === this.ctrl.selectIndex;
      // One tab may stand for several activities, and a single one with a count above 0 lights its
      // dot. A tab without a node stays dark.
      const shared = node ? sharing(node) : [];
      const count = (one: (typeof shared)[0]) => VQActivityManager.ins.getActivityReddotCount(one);
      tab.m_red.visible = shared.some((one) => count(one) > 0);
      tab.setClick(() => this.ctrl.refresh(at));
    });
    // Without a node under the selected index the currencies stay as they were.
    const shown = tabs[this.ctrl.selectIndex]?.activityNode;
    if (this.currencies && shown) this.currencies.currModule = shown.config.currencyBar;
  }

  refreshTabReddot(): void {
    this.refreshTabs();
  }

  /** A hall may leave tabs out. */
  protected excludeTabArr(tabArr: HallTabData[]): HallTabData[] {
    return tabArr;
  }

  private onStateChanged(): void {
    // The control has to learn the index first, since `refreshTabs` marks the tab and picks the
    // currencies by `ctrl.selectIndex`.
    this.ctrl.refresh(this.ui.m_page.selectedIndex);
    this.refreshTabs();
  }
}

/*
 * Drives the tabs of one hall window: init takes over a list of tabs, refresh picks one by index,
 * load fetches its view and show puts the page into the container. A page is built when it is
 * first shown and kept while other tabs are open, so that going back merely enables it again.
 * pageDataArr, selectIndex and the pages of pageController share one numbering and have to change
 * together. The controller binds itself to the manager under its position, which is how an ended
 * activity or a reconnection reaches it.
 */
import { type Controller, timer, type UIComponent } from "../../../../engine";
import { FGUIManager, type FUIBase } from "../../manager/FGUI";
import { PageCtrlBase } from "../../manager/FGUI/PageCtrlBase";
import { tellLoadFailure, TRY_AGAIN_MS } from "../../manager/FGUI/loadFailure";
import { loadPage } from "../../manager/FGUI/loadPage";
import type { UIInfo } from "../../manager/FGUI/UIInfo";
import { loadView } from "../../manager/FGUI/viewClasses";
import { sayEnded } from "./sayEnded";
import { type HallView, VQActivityManager } from "./VQActivityManager";
import type { ActivityView, VQActivityNode } from "./VQActivityNode";

/** A tab of a hall. One without an activity is a fixed function. */
export interface HallTabData {
  name: string;
  icon: string;
  uiInfo: UIInfo;
  activityNode?: VQActivityNode;
}

export interface HallPageData {
  tabData: HallTabData;
  page: PageCtrlBase<FUIBase & ActivityView> | undefined;
  isActive: boolean;
}

export interface HallFrame extends HallView {
  getContainer(): UIComponent;
  getPageController(): Controller;
  /** A tab has gone. */
  refreshTabs(): void;
}

export enum HallType {
  /** Every page is an activity: without any the hall closes. */
  Activities = 0,
  /** Some pages are there at any time. */
  Mixed = 1,
}

/** Runs the pages of one open hall. */
export class VQActivityHallCtrl {
  pageDataArr: HallPageData[] = [];
  selectIndex = -1;
  type = HallType.Activities;
  pos = 0;
  addIndex = 0;
  hallView!: HallFrame;
  container!: UIComponent;
  pageController!: Controller;

  init(
    type: HallType,
    pos: number,
    view: HallFrame,
    tabArr: readonly HallTabData[],
    selectIndex = 0,
    addIndex = 0,
  ): void {
    const before = this.pageDataArr.map(({ tabData }) => tabData);
    const shown = before[this.selectIndex]?.activityNode;
    const wasHere = this.pos === pos;
    const isSame = (tab: HallTabData, at: number) =>
      tab.activityNode === before[at].activityNode && tab.uiInfo === before[at].uiInfo;
    // The length is tested first because isSame reads before[at] unchecked. The manager reuses its
    // nodes when it rebuilds, so unchanged tabs compare equal and the loaded pages survive; the
    // passed selectIndex is not used then.
    if (wasHere && tabArr.length === before.length && tabArr.every(isSame)) {
      // After a reconnection the player goes on where he was on his page.
      VQActivityManager.ins.bindHallCtrl(pos, this);
      return shown?.refreshPage();
    }
    // Has to run before pos is overwritten, since it unbinds under the old position.
    this.destroy();
    Object.assign(this, { type, pos, hallView: view, addIndex, selectIndex: -1 });
    this.container = view.getContainer();
    this.pageController = view.getPageController();
    VQActivityManager.ins.bindHallCtrl(pos, this);
    this.pageController.clearPages();
    for (const { name } of tabArr) this.pageController.addPage(name);
    this.pageDataArr = tabArr.map((tabData) => ({ tabData, page: undefined, isActive: false }));
    // The first test keeps tabs without an activity from matching when shown is undefined.
    const place = tabArr.findIndex(({ activityNode }) => activityNode && activityNode === shown);
    if (wasHere && shown && place < 0) sayEnded(shown.cfgId);
    const index = place < 0 ? selectIndex : place;
    // With three tabs a selectIndex of 5 falls back to 0; with no tabs refresh(0) finds nothing
    // and returns.
    this.refresh(index < tabArr.length ? index : 0);
  }

  refresh(index: number): void {
    const next = this.pageDataArr.at(index);
    // at(-1) would give the last tab, hence the test for negatives. The selected tab passes again
    // while it is not active, for instance while its view is still loading.
    if (index < 0 || !next || (index === this.selectIndex && next.isActive)) return;
    for (const shown of this.pageDataArr) this.hide(shown);
    this.selectIndex = index;
    if (this.pageController.selectedIndex !== index) this.pageController.selectedIndex = index;
    this.load(next);
  }

  /**
   * Hiding comes first, so that a shown page gets onDisable before onDestroy. With page unset,
   * show would build a new one.
   */
  removePage(data: HallPageData): void {
    this.hide(data);
    data.page?.onDestroy();
    data.page?.destroyView();
    data.page = undefined;
  }

  /** An activity has ended while its hall is open. */
  removeNode(node: VQActivityNode): void {
    const at = this.pageDataArr.findIndex(({ tabData }) => tabData.activityNode === node);
    if (at < 0) return;
    const wasShown = at === this.selectIndex;
    this.removePage(this.pageDataArr[at]);
    this.pageDataArr.splice(at, 1);
    if (wasShown) sayEnded(node.cfgId);
    if (this.pageDataArr.length === 0 && this.type === HallType.Activities)
      return this.hallView.close();
    this.pageController.clearPages();
    for (const { tabData } of this.pageDataArr) this.pageController.addPage(tabData.name);
    // With tab 2 selected, removing tab 1 gives 2 - 1 = 1 and removing tab 3 leaves 2. If the
    // shown tab itself goes, selectIndex becomes -1 and tab 0 is opened.
    const next = wasShown ? 0 : this.selectIndex - Number(at < this.selectIndex);
    this.selectIndex = wasShown ? -1 : next;
    this.hallView.refreshTabs();
    this.refresh(next);
  }

  /** All its activities have ended while the line was down. */
  close(): void {
    sayEnded();
    this.hallView.close();
  }

  destroy(): void {
    for (const data of this.pageDataArr) this.removePage(data);
    this.pageDataArr = [];
    VQActivityManager.ins.unbindHallCtrl(this.pos, this);
  }

  /** A second tap on its tab would change nothing: what fails comes by itself, once its files do. */
  private load(data: HallPageData, isAgain = false): void {
    const { uiInfo } = data.tabData;
    const onLoaded = (ok: boolean) => {
      // The answer may come after the player has changed tabs or the window has gone; it is
      // dropped then, which also ends the retries.
      const isWanted = this.pageDataArr[this.selectIndex] === data && !this.hallView.destroyed;
      if (!isWanted || data.isActive) return;
      if (ok) return this.show(data);
      if (!isAgain) tellLoadFailure(uiInfo);
      timer.once(TRY_AGAIN_MS, data, () => this.load(data, true));
    };
    if (isAgain) loadView(uiInfo, onLoaded);
    else loadPage(uiInfo, onLoaded, this.hallView);
  }

  private show(data: HallPageData): void {
    const { uiInfo, activityNode: node } = data.tabData;
    if (!data.page) {
      data.page = Object.assign(new PageCtrlBase<FUIBase & ActivityView>(this.selectIndex), {
        uiInfo,
        mainView: this.hallView,
      });
      data.page.createView();
      data.page.onAwake();
    }
    const { page } = data;
    data.isActive = page.isSelected = true;
    this.container.addChild(page.view!.ui);
    page.onEnable();
    if (!node) return;
    // Bound before the first refresh, so that the node already knows its view when the view starts
    // to draw.
    node.bindPage(page.view!);
    page.view!.refresh?.(node);
  }

  private hide(data: HallPageData): void {
    // Stands before the test of isActive, because a tab whose view is still loading is not active
    // yet but has a load to leave.
    FGUIManager.ins.leaveLoad(data.tabData.uiInfo);
    if (!data.isActive) return;
    data.isActive = false;
    data.tabData.activityNode?.unbindPage();
    if (!data.page) return;
    data.page.isSelected = false;
    data.page.onDisable();
    data.page.view?.ui.removeFromParent();
  }
}

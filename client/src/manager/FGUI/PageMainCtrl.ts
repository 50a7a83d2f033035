import {
  callGuarded,
  stage,
  timer,
  type UIComponent,
  UIObject,
  whenDrawn,
} from "../../../../engine";
import { beforeNextFrame, hurry } from "../../../../engine/host/turns";
import { E } from "../E";
import { EventName } from "../EventName";
import { FGUIManager } from "./FGUIManager";
import { setTabs } from "./firstPages";
import type { FUIBase } from "./FUIBase";
import { keepPageUntil } from "./keepPageUntil";
import { tellLoadFailure, TRY_AGAIN_MS } from "./loadFailure";
import { loadPage } from "./loadPage";
import { PageCtrlBase } from "./PageCtrlBase";
import type { UIInfo } from "./UIInfo";
import { dropViewAhead, loadView, makeViewAhead } from "./viewClasses";

/** What a window with tabs offers its controller. */
export interface PageMainView extends FUIBase {
  /** Selects the tab's button. */
  setTab?(index: number): void;
  /** Puts a page's component into the page area. */
  addView?(component: UIComponent): void;
}

const CLOSED = -1;

/** The controller of a window with tabs, each of which is a view of its own. */
export class PageMainCtrl {
  /** The window's entry; a subclass sets it. */
  uiInfo: UIInfo | undefined = undefined;
  mainView: PageMainView | undefined = undefined;
  currentPageIndex = CLOSED;

  protected readonly _ctrlDic = new Map<number, PageCtrlBase>();
  protected readonly _argsDic: Record<number, unknown> = {};
  /** These come before the defaults, until the player leaves that page. */
  protected readonly _onceArgsDic = new Map<number, unknown>();

  constructor() {
    E.ins.on(EventName.UI_DESTROYED, this, this.onUIDestroyed);
  }

  /** The tab on which the window opens, unless another is asked for. */
  get firstTab(): number {
    return 0;
  }

  /** The page on show is still to come. */
  get isPageLoading(): boolean {
    return this._ctrlDic.get(this.currentPageIndex)?.isLoadingPackage ?? false;
  }

  /** The page on show is there with its pictures, and with what it has asked for. */
  get isPageComplete(): boolean {
    return (
      !this.isPageLoading && (this._ctrlDic.get(this.currentPageIndex)?.view?.isComplete ?? true)
    );
  }

  /** The default arguments of each page. A page may clear its own. */
  get argsDic(): Record<number, unknown> {
    return this._argsDic;
  }

  registerCtrl(
    index: number,
    ctrl: UIInfo | (new (index: number) => PageCtrlBase),
    args?: unknown,
  ): void {
    const page =
      typeof ctrl === "function"
        ? new ctrl(index)
        : Object.assign(new PageCtrlBase(index), { uiInfo: ctrl });
    page.mainCtrl = this;
    this._ctrlDic.set(index, page);
    this._argsDic[index] = args;
    if (this.uiInfo) setTabs(this.uiInfo, this);
  }

  /** The entry of the page that the window shows when it is opened with this argument. */
  pageFor(tab: unknown): UIInfo | undefined {
    return (this._ctrlDic.get(tab as number) ?? this._ctrlDic.get(this.firstTab))?.uiInfo;
  }

  /** Opens the window on a tab, or switches the open one there; or closes it. */
  openOrCloseMainView(
    isOpen: boolean,
    index?: number | null,
    aniType?: number | null,
    onceArgs?: unknown,
  ): void {
    if (!this.uiInfo) return;
    if (!isOpen) return FGUIManager.ins.closePanel(this.uiInfo.uiName, null, aniType);

    const tab = index ?? this.firstTab;
    const before = this.mainView;
    const opened = (view: PageMainView) => {
      // One that has just come may have begun by itself, as the first of those who asked for it said.
      const args = this._onceArgsDic.get(tab);
      const hasBegun = this.currentPageIndex === tab && (onceArgs ?? args) === args;
      if (view === before || !hasBegun) this.attach(view, tab, onceArgs);
    };
    FGUIManager.ins.createOrOpenPanel2(this.uiInfo, {
      completeCallback: opened,
      destroyOther: false,
      showAni: aniType ?? 0,
      tab,
      tabArgs: onceArgs,
    });
  }

  /** Takes over the window and shows a tab. A window that tables open by its name calls it in `onEnable`. */
  attach(view: PageMainView, tab: number, onceArgs = view.uiData?.tabArgs): void {
    this.mainView = view;
    view.mainCtrl = this;
    if (onceArgs !== undefined && onceArgs !== null) this._onceArgsDic.set(tab, onceArgs);
    const page = this._ctrlDic.get(tab)?.view;
    if (page) page.isBack = false; // whoever is led to it begins anew
    this.refresh(tab);
    this.mainView?.setTab?.(this.currentPageIndex);
  }

  /** Shows a page. The current one is disabled and enabled again. */
  refresh(index: number): void {
    const page = this._ctrlDic.get(index);
    if (!page || !this.mainView) return;
    if (index === this.currentPageIndex && page.isLoadingPackage) return;

    const shown = this._ctrlDic.get(this.currentPageIndex);
    if (shown) {
      shown.onDisable();
      shown.isSelected = false;
      if (shown.view && shown !== page) shown.view.isBack = true;
      shown.view?.ui.removeFromParent();
      FGUIManager.ins.leaveLoad(shown.uiInfo);
    }
    if (this.currentPageIndex !== index) this._onceArgsDic.delete(this.currentPageIndex);
    this.currentPageIndex = index;
    this._openView(page);
    if (shown && shown !== page) keepPageUntil(() => this.isPageComplete);
  }

  /** Gives a tab another view. */
  exchangePageView(index: number, uiInfo: UIInfo, args?: unknown): void {
    const page = this._ctrlDic.get(index);
    if (this.currentPageIndex === CLOSED || !page || page.uiInfo === uiInfo) return;
    tearDown(page);
    page.uiInfo = uiInfo;
    this._argsDic[index] = args;
    this._onceArgsDic.delete(index);
    if (index === this.currentPageIndex) this._openView(page);
  }

  destroyPageCtrls(): void {
    for (const page of this._ctrlDic.values()) tearDown(page);
  }

  protected ctrlEnable(page: PageCtrlBase, args: unknown): void {
    if (!this.mainView) return;
    if (page.view) this.mainView.addView?.(page.view.ui);
    page.isSelected = true;
    page.onEnable(args);
    // The page may have closed the window or sent the player to another tab.
    if (page.isSelected)
      this.mainView?.setUIModule(
        page.view?.module || page.uiInfo.module || (this.uiInfo?.module ?? 0),
      );
  }

  protected onUIDestroyed(uiName: string): void {
    if (uiName !== this.uiInfo?.uiName) return;
    this.destroyPageCtrls();
    this.mainView = undefined;
    this.currentPageIndex = CLOSED;
    this._onceArgsDic.clear();
  }

  private _openView(page: PageCtrlBase, isAgain = false): void {
    if (page.isActive) return this.ctrlEnable(page, this.argsOf(page));
    const { uiInfo } = page;
    page.isLoadingPackage = true;
    let hasWaited = false;
    const goOn = (ok: boolean) => {
      // The tab may have been given another view meanwhile, whose load is the one that counts.
      if (page.uiInfo !== uiInfo) return;
      page.isLoadingPackage = false;
      if (ok) this.loadedPackage(page);
      else {
        if (!isAgain) tellLoadFailure(uiInfo);
        timer.once(TRY_AGAIN_MS, this, this.tryAgain, [page]);
      }
    };
    const onLoaded = (ok: boolean) => {
      if (ok && hasWaited && stage.canvas) void this.makeInTurns(uiInfo, goOn);
      else goOn(ok);
    };
    if (isAgain || !this.mainView) loadView(uiInfo, onLoaded);
    else loadPage(uiInfo, onLoaded, this.mainView);
    hasWaited = true;
  }

  /** A second tap on its tab would change nothing: so it comes by itself, once its files do. */
  private tryAgain(page: PageCtrlBase): void {
    if (!this.mainView || page.pageIndex !== this.currentPageIndex) return;
    if (!page.isActive && !page.isLoadingPackage) this._openView(page, true);
  }

  /** Whoever has waited for a page's files can wait for a turn too: with all else it is a long task. */
  private async makeInTurns(uiInfo: UIInfo, goOn: (ok: boolean) => void): Promise<void> {
    // One that fails is made anew at the end, which tells why.
    await makeViewAhead(uiInfo).catch(() => {});
    goOn(true);
    dropViewAhead(uiInfo); // the player may have left the tab
  }

  private loadedPackage(page: PageCtrlBase): void {
    if (!this.mainView || page.pageIndex !== this.currentPageIndex || page.isActive) return;
    page.isActive = true;
    page.mainView = this.mainView;
    page.createView();
    page.onAwake();
    this.ctrlEnable(page, this.argsOf(page));
    // The layout is a task of its own, and tells what there is to paint.
    const layOut = () => callGuarded(page.uiInfo.uiName, UIObject.settleAll, null);
    if (stage.canvas) hurry(beforeNextFrame(layOut).then(whenDrawn));
  }

  private argsOf({ pageIndex }: PageCtrlBase): unknown {
    return this._onceArgsDic.get(pageIndex) ?? this._argsDic[pageIndex];
  }
}

function tearDown(page: PageCtrlBase): void {
  FGUIManager.ins.leaveLoad(page.uiInfo);
  if (page.isActive) {
    page.onDisable();
    page.onDestroy();
    page.destroyView();
  }
  page.isLoadingPackage = page.isSelected = page.isActive = false;
  page.mainView = undefined;
}

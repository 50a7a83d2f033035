import {
  type Callback,
  callGuarded,
  clock,
  type DisplayNode,
  faults,
  resources,
  runCallback,
  stage,
  timer,
  type Transition,
  UIComponent,
  UIObject,
  uiRoot,
} from "../../../../engine";
import { UILayerType } from "../../../message/enums";
import { game } from "../../game";
import { VQClearUnuseTexture } from "../../module/fakeWorld/mgr/VQClearUnuseTexture";
import { single } from "../../single";
import { enumBlackboard } from "../DataCenter/enumBlackboard";
import { isEcho } from "../ask";
import { E } from "../E";
import { EventName } from "../EventName";
import { LayerManager } from "../LayerManager";
import { DynamicBg, type DynamicBgConfig } from "./DynamicBg";
import { firstPageOf } from "./firstPages";
import type { FUIBase } from "./FUIBase";
import type { FWindowAniShell } from "./FWindowAniShell";
import { giveUpInSilence } from "./giveUpInSilence";
import { keepPageUntil } from "./keepPageUntil";
import { LoadingDisplay } from "./LoadingDisplay";
import { tellLoadFailure } from "./loadFailure";
import { MainViewData } from "./MainViewData";
import { type ArgsAndOptions, type OptionsByName, type OptionsInOrder, UIData } from "./UIData";
import type { UIInfo, UIName } from "./UIInfo";
import { UINameConst } from "./UINameConst";
import { awakenViewAhead, dropViewAhead, loadPackages, loadView, makeView } from "./viewClasses";

/** A load that is quicker than this shows no loading display. */
const LOADING_DELAY_MS = 600;
/** Longer than this, the tap that has closed a window would seem lost. A duel begins within it. */
const MOST_KEPT_MS = 450;

/** So dark is the ground of a window. A lighter one lets the player look on. */
const DARK = 0.6;

/** By its name: it fills the screen, and never moves. */
const GROUND_PICTURE = "bg1";

const NEVER_SWEPT = [
  UINameConst.VQMiniGameConnectView,
  UINameConst.VQMainCampsiteView,
  UINameConst.VQMythicalAnimalsScene,
];

/** A view whose files are loading. */
interface Opening {
  readonly uiInfo: UIInfo;
  /** The options of each call that asked for it meanwhile. */
  readonly requests: UIData[];
  readonly order: number;
  readonly frame: number;
  /** By a tap of the player. */
  readonly isTapped: boolean;
  /** How many of the requests had been made when a layer was last closed. */
  readonly sweptByLayer: Map<UILayerType, number>;
  loadsLeft: number;
  /** Its files are here, and it is being made: it needs no loading display for that. */
  isMade?: boolean;
}

/** A view between the start and the end of its close. */
interface Closing {
  destroy: boolean;
  /** Openings of the same view, which wait for the end. */
  readonly after: UIData[];
}

/** The window manager: it loads, opens, stacks, caches and closes the views. */
export class FGUIManager {
  static get ins(): FGUIManager {
    return single(FGUIManager);
  }

  static isMultiLayer = true;
  static fightPanelArr: string[] = [
    UINameConst.VQCombat,
    UINameConst.VQCombatStart,
    UINameConst.VQBattleTeamView,
    UINameConst.VQTeamFightView,
    UINameConst.VQRogueBattleView,
  ].map(nameOf);
  static specialPanelArr: string[] = [
    UINameConst.VQExploreLoadingView,
    UINameConst.VQCreatePlayerView,
    UINameConst.VQSaveTheSoulView,
    UINameConst.VQAncientTombSceneView,
    UINameConst.VQTeamFightMapView,
  ].map(nameOf);
  /** The window's inner height while a text input has the focus. */
  static focusHeight = NaN;

  /** Off: the UI root is not fitted to the screen again, as while the chat's keyboard is up. */
  static get canInit(): boolean {
    return !uiRoot.suspended;
  }
  static set canInit(on: boolean) {
    uiRoot.suspended = !on;
  }

  static initSize(): void {
    if (FGUIManager.canInit) uiRoot.fit();
  }

  static isFight(): boolean {
    return FGUIManager.fightPanelArr.some((name) => FGUIManager.ins.uiDic.has(name));
  }

  static isSpecial(): boolean {
    return FGUIManager.specialPanelArr.some((name) => FGUIManager.ins.uiDic.has(name));
  }

  /** A guide, a fight, its preparation or a story is running. */
  static isSpecial2(): boolean {
    const { GuideState, FightReadyState, FightState, StoryState } = enumBlackboard;
    return [GuideState, FightReadyState, FightState, StoryState].some(
      (key) => game.DataCenter?.ins.getBoardVal(key) === true,
    );
  }

  /** Open views, and closed ones that were not destroyed, in the order in which they were made. */
  readonly uiDic = new Map<string, FUIBase>();
  readonly defLayer = newLayer("defLayer", 0);
  readonly topLayer = newLayer("topLayer", 1);
  /** Once the loading display shows, it stays this many ms, so that it does not flash. */
  loadingWaitTime = 500;
  readonly loadingStartTimeStampMap = new Map<string, number>();
  currModule = 0;
  moduleChanged = false;
  /** The names of the open views, from the lowest to the topmost. */
  pageNameOrderList: string[] = [];
  /** The topmost of them that is no overlay. */
  topPageName = "";
  /** The exploration's loading screen never hides these. */
  uiExcludeArr: string[] = [UINameConst.VQExploreLoadingView, UINameConst.VQGMPage].map(nameOf);
  /** What will bring up the next screen. While one is in here, a window that closes is still seen. */
  readonly waits = new Set<object>();
  /** The last frame in which a tap has led elsewhere. */
  leftAtFrame = -1;
  /** The queue of popups tells whether its next one is about to open. It is seen after the window that closes. */
  isPopupDue = (): boolean => false;

  private readonly openings = new Map<string, Opening>();
  private readonly closings = new Map<FUIBase, Closing>();
  private loadingDisplay: UIComponent | undefined = undefined;
  /** Those whose load goes on behind it. */
  private readonly shownLoads = new Set<object>();
  private _isOpenExplorerLoading = false;
  private openCount = 0;
  /** Of the windows that close in this frame one has darkened the screen. */
  private wasDim = false;

  get openingUIArr(): string[] {
    return [...this.openings.keys()];
  }

  /** The player has opened something over the running auto exploration. A passing notice is none. */
  get hasTopPage(): boolean {
    return this.stacked().some((view) => view.isTopLayer && !view.uiData?.mustTopLayer);
  }

  /**
   * What hides the world from the player, and so from him this view that comes unasked: a page of the bar;
   * for a curtain any window, since he reads on while the scene is exchanged behind it.
   */
  screenOver({ isCurtain }: FUIBase): FWindowAniShell | undefined {
    return this.stacked().find(
      (view) =>
        view.blockOther && view.isOpening && (view.isPage || (isCurtain && !view.showsWorld)),
    )?.winShell;
  }

  /** The ground of the topmost dark window, once that stands still. What lies behind it need not be drawn each time. */
  get darkGround(): DisplayNode | undefined {
    const stands = ({ isOpening, isShowAniCompleted, winShell }: FUIBase) =>
      isOpening && isShowAniCompleted && winShell?.visible && winShell.isSeen;
    for (const view of this.stacked().reverse()) {
      const veil = stands(view) ? darkVeilOf(view) : undefined;
      if (veil) return veil;
    }
    return undefined;
  }

  /** Something that the player has opened over the exploration lies over this, which goes on below. */
  isBelowHisOwn(source: DisplayNode): boolean {
    const views = this.stacked();
    const at = views.findIndex(({ winShell }) => winShell?.contains(source));
    if (at < 0 || isOnTop(views[at])) return false;
    return views.slice(at + 1).some((view) => this.hidesExploration(view));
  }

  /** He has opened a window over this, exploring or not: whatever its size, he reads that now. */
  hasOpenedOver(source: DisplayNode): boolean {
    const views = this.stacked();
    const at = views.findIndex(({ winShell }) => winShell?.contains(source));
    const above = at < 0 ? [] : views.slice(at + 1);
    return above.some(
      ({ isOpening, ui, uiData, uiInfo }) =>
        isOpening && ui.alpha > 0 && uiData?.isActiveOpen && !uiInfo?.overlay,
    );
  }

  /** Opens a view: at once when its files are at hand, else when they have come. */
  createOrOpenPanel<V extends FUIBase>(
    uiInfo: UIInfo<V>,
    ...options: OptionsInOrder<NoInfer<V>>
  ): void {
    const [completeCallback, isCloseOther, destroyOther, args, ...more] = options;
    const [showCallback, openErrorBack, showAni, isActiveOpen] = more;
    const complete = completeCallback as UIData["completeCallback"];
    this.createOrOpenPanel2<FUIBase>(
      uiInfo,
      new UIData({
        completeCallback: complete,
        isCloseOther,
        destroyOther,
        args,
        showCallback,
        openErrorBack,
        showAni,
        isActiveOpen,
      }),
    );
  }

  /** The same with named options: `createOrOpenPanel2(UINameConst.VQMailView, { args, showAni: 1 })`. */
  createOrOpenPanel2<V extends FUIBase>(
    uiInfo: UIInfo<V>,
    ...[options]: OptionsByName<NoInfer<V>>
  ): void {
    // He has not seen yet what lies under his thumb now.
    if (isEcho()) return;
    const uiData = new UIData((options ?? {}) as Partial<UIData>);
    const { uiName } = uiInfo;
    MainViewData.onAsked(uiName);
    const under = this.openings.get(uiName);
    if (under) {
      // Whoever taps another row meanwhile wants that one.
      const isOther = uiData.args !== null && uiData.args !== under.requests.at(-1)?.args;
      if (isOther && clock.frameCount > under.frame) uiData.isRenewed = true;
      return void under.requests.push(uiData);
    }
    this.leaveLoading();
    if (this.uiDic.has(uiName)) return void this.openPanel(uiName, uiData);

    const { dynamicBg } = uiInfo;
    const opening: Opening = {
      uiInfo,
      requests: [uiData],
      order: ++this.openCount,
      frame: clock.frameCount,
      isTapped: stage.input.tapped !== undefined,
      sweptByLayer: new Map(),
      loadsLeft: dynamicBg ? 2 : 1,
    };
    this.openings.set(uiName, opening);
    // Also one for which nobody waits: the exploration may, or the next popup.
    giveUpInSilence(opening, () => this.giveUp(opening));
    if (uiInfo.showLoading) timer.once(LOADING_DELAY_MS, opening, () => this.onLoadDelay(uiInfo));
    if (dynamicBg)
      resources.load(dynamicBg, () =>
        this.onDynamicBgJsonLoadComplete(opening, resources.get(dynamicBg)),
      );
    // The page on which it opens comes at the same time; whoever shows it hears of a failure.
    firstPageOf(uiInfo, uiData.tab ?? uiData.args)
      ?.view?.()
      .catch(() => {});
    loadView(uiInfo, (ok) => {
      if (!ok) this.onLoadFailed(opening);
      else if (this.openings.get(uiName) !== opening) return;
      else if (uiInfo.isHeavy && stage.canvas) void this.awakenInTurns(opening);
      else this.checkLoadingComplete(opening);
    });
  }

  /**
   * The player's tap leads elsewhere: what an earlier one has asked for, and nobody waits for, would come
   * over that as soon as it has loaded.
   */
  leaveLoading(): void {
    if (!stage.input.tapped) return;
    this.leftAtFrame = clock.frameCount;
    for (const opening of Array.from(this.openings.values())) {
      const isLeft = opening.isTapped && opening.frame < clock.frameCount;
      if (isLeft && !opening.requests.some((one) => one.openErrorBack)) this.callOff(opening);
    }
  }

  /** Opens a view with these arguments. One that is open comes forward, and is enabled anew with them. */
  show<V extends FUIBase>(uiInfo: UIInfo<V>, ...[args, options]: ArgsAndOptions<NoInfer<V>>): void {
    const uiData = new UIData({ ...(options as Partial<UIData>), args, isRenewed: true });
    this.createOrOpenPanel2<FUIBase>(uiInfo, uiData);
  }

  /**
   * The way back from a fight or a replay, which lay over all windows: one that is still open stands there as
   * the player has left it, on its tab and at its row.
   */
  leadBack<V extends FUIBase>(uiInfo: UIInfo<V>, ...options: OptionsByName<NoInfer<V>>): void {
    if (!this.getActivePanel(uiInfo.uiName)) this.createOrOpenPanel2<V>(uiInfo, ...options);
  }

  /** Opens a cached view. One that is closing finishes that first, and may come back as a new one. */
  openPanel<V = FUIBase>(
    uiName: UIName<V>,
    uiData = new UIData(),
    order = ++this.openCount,
  ): V | undefined {
    const view = this.uiDic.get(uiName);
    if (!view) return undefined;
    const closing = this.closings.get(view);
    if (closing) {
      closing.after.push(uiData);
      view.winShell?.finish();
      return this.getActivePanel(uiName);
    }

    if (uiData.isCloseOther) this.sweep([uiName], uiData.destroyOther, order);
    view.open(uiData, order);
    if (!view.isOpening) return undefined;
    this.setOpenVis(view);
    if (!this.hasTopPage) this.checkPopup(uiName);
    this.closeOrOpenUICheck();
    this.refreshModule();
    return view as V;
  }

  /**
   * Puts an open view above what has been opened since; above what the player has on the top layer
   * only if he asked for it. A page half a step under its bar stays there.
   */
  bringForward(uiName: string, isActiveOpen = true): void {
    const view = this.getActivePanel(uiName);
    if (isActiveOpen) view?.winShell?.leavePage();
    if (!view?.winShell || !Number.isInteger(view.winShell.order)) return;
    for (const other of this.stacked()) if (other.awaitedBy === uiName) other.close();
    view.winShell.passedFrom ??= view.winShell.order;
    view.winShell.order = ++this.openCount;
    if (view.isTopLayer || (isActiveOpen && this.hasTopPage)) view.toTopLayer();
    else view.toDefLayer();
    this.closeOrOpenUICheck();
    this.checkCoverRelat();
  }

  /**
   * The player asks for this open window where he does not see it: with a tap in one that lies above it,
   * or on the page on top, which has come forward past it. His button must bring it up.
   */
  isCalledUp({ ui, winShell }: FUIBase): boolean {
    const names = this.pageNameOrderList;
    const at = names.indexOf(ui.name);
    const { tapped: node } = stage.input;
    // A button may have closed its own window first, at once or with an animation: that one lay above as well.
    const isClosed =
      node && (!node.onStage || [...this.closings.keys()].some((view) => view.ui.contains(node)));
    const tapped = isClosed ? names.length : names.indexOf(windowAround(node) ?? "");
    // The pages below the bar have their places, and the way out of a fight finds all as it was.
    const isWindow = at > names.indexOf(UINameConst.VQMainBottomView.uiName) || winShell?.page;
    const isOverFight = FGUIManager.fightPanelArr.some((name) =>
      names.slice(at, tapped).includes(name),
    );
    if (isWindow && tapped > at && !isOverFight) return true;

    const page = this.getActivePanel(this.topPageName)?.winShell;
    return (
      page?.passedFrom !== undefined &&
      winShell !== undefined &&
      winShell.order > page.passedFrom &&
      winShell.order < page.order
    );
  }

  /** Destroys the view unless `destroy` is false. An opening that is still loading is called off. */
  closePanel(uiName: string, destroy?: boolean | null, closeAniType?: number | null): void {
    const opening = this.openings.get(uiName);
    if (opening) this.callOff(opening);
    const view = this.uiDic.get(uiName);
    if (!view) return;
    // Whoever waits for the end of the opening animation hears it before the close.
    if (!this.closings.has(view)) view.winShell?.finish();
    if (view.destroyed) return;
    const under = this.closings.get(view);
    if (under) {
      under.destroy ||= destroy !== false;
      if (!closeAniType) view.winShell?.finish();
      return;
    }

    const closing: Closing = { destroy: destroy !== false, after: [] };
    this.closings.set(view, closing);
    view._isOpening = false;
    this.closeOrOpenUICheck();
    this.checkCoverRelat();
    const vanish = () => {
      if (!stage.canvas || view.uiInfo?.overlay) return;
      this.wasDim ||= dimFadeOf(view) !== undefined;
      clock.once("end", this, this.keepPicture);
    };
    if (!closeAniType) vanish();
    const close = () => {
      if (closeAniType) vanish();
      this.closeUI(view, closing.destroy);
    };
    view.doHideAni(closeAniType, close, false);
    if (closing.after.length > 0 && this.closings.has(view)) view.winShell?.finish();
  }

  /** The second half of a close, when the animation has ended. */
  closeUI(view: FUIBase | undefined, destroy?: boolean | null): void {
    if (!view?.ui || view.shellClosing) return;
    const { name } = view.ui;
    view.clearWinShell();
    view.ui.removeFromParent();
    view.disable();
    this.refreshModule();

    const closing = this.closings.get(view);
    this.closings.delete(view);
    if (destroy !== false || closing?.destroy) {
      this.uiDic.delete(name);
      view._onDestroy();
      E.ins.event(EventName.UI_DESTROYED, name);
      view.dispose();
    }
    for (const uiData of closing?.after ?? [])
      if (view.uiInfo) this.createOrOpenPanel2(view.uiInfo, uiData);
    VQClearUnuseTexture();
  }

  /**
   * Closes all views but those named, and calls their openings off. A list that is given grows by
   * the scenes that always stay.
   */
  closeAllPanel(uiNameList?: string[] | null, destroy?: boolean | null): void {
    this.sweep(uiNameList, destroy, this.openCount);
  }

  /** Closes the views of these layer types, but never a fight. */
  closeLayerAllPanel(layerType: readonly UILayerType[], destroy?: boolean | null): void {
    const spared: string[] = [UINameConst.VQCombat, UINameConst.VQCombatStart].map(nameOf);
    // The layer of a view that still loads is known only when it has come.
    for (const [name, { sweptByLayer, requests }] of this.openings) {
      if (!spared.includes(name))
        for (const type of layerType) sweptByLayer.set(type, requests.length);
    }
    for (const [name, view] of Array.from(this.uiDic)) {
      if (layerType.includes(view.layerType) && !spared.includes(name))
        this.closePanel(name, destroy);
    }
    if (layerType.includes(UILayerType.Second)) E.ins.event(EventName.VQ_CLOSE_ALL_SECOND_PANEL);
  }

  /** `callback` hears whether all have come; with none missing it runs at once. */
  loadPackage(
    packageName: UIInfo["packageName"] | null | undefined,
    callback?: Callback<[ok: boolean]> | null,
  ): void {
    loadPackages(packageName, (ok) => runCallback(callback, ok));
  }

  /**
   * Waits for the load of something else than a view as for a view's: as long, and behind the loading
   * display if the player has asked for it. Fails when nothing arrives any more. `leaveLoad(wait)` ends the wait.
   */
  awaitLoad<T>(load: Promise<T>, isAsked = true, wait: object = {}): Promise<T> {
    if (isAsked) this.showLater(wait);
    return new Promise<T>((resolve, reject) => {
      giveUpInSilence(wait, () => reject(new Error("the load has stopped")));
      load.then(resolve, reject);
    }).finally(() => this.leaveLoad(wait));
  }

  /** Brings up the loading display, unless `leaveLoad(wait)` comes soon. */
  showLater(wait: object): void {
    this.waits.add(wait);
    timer.once(LOADING_DELAY_MS, wait, () => this.showLoading(wait));
  }

  leaveLoad(wait: object): void {
    this.waits.delete(wait);
    timer.clearAll(wait);
    this.hideLoading(wait);
  }

  /** Fetches views ahead, so that they open at once when they are asked for. */
  async preload(...uiInfos: UIInfo[]): Promise<boolean> {
    const loads = uiInfos.map((uiInfo) => new Promise<boolean>((done) => loadView(uiInfo, done)));
    return (await Promise.all(loads)).every(Boolean);
  }

  /** The cached view, open or not. */
  getPanel<V = FUIBase>(uiName: UIName<V>): V | undefined {
    return this.uiDic.get(uiName) as V | undefined;
  }

  getActivePanel<V = FUIBase>(uiName: UIName<V>): V | undefined {
    return this.uiDic.get(uiName)?.isOpening ? this.getPanel(uiName) : undefined;
  }

  isUIOpening(uiName: string): boolean {
    return this.openings.has(uiName);
  }

  refreshModule(): void {
    this.checkTopModule();
  }

  /** The module is that of the open view with the highest layer type, and of those the last made. */
  checkTopModule(): void {
    const module = this.topModule(() => true);
    this.moduleChanged = module !== this.currModule;
    this.currModule = module;
    if (this.moduleChanged) E.ins.event(EventName.MODULE_CHANGED, module);
    this.checkCoverRelat();
  }

  /** The module for a part of a screen: what lies below, is not seen yet or will cover it, changes nothing there. */
  moduleSeenBy(part: DisplayNode): number {
    const views = this.stacked();
    const above = views.slice(views.findIndex(({ winShell }) => winShell?.contains(part)) + 1);
    return this.topModule((view) => {
      const { winShell, blockOther, isShowAniCompleted } = view;
      if (!winShell || winShell.contains(part)) return true;
      const isSeen = !stage.canvas || (winShell.isSeen && (isShowAniCompleted || !blockOther));
      return isSeen && above.includes(view);
    });
  }

  /** Once more, when a window is seen: from now on its module counts for what lies below it. */
  tellModule(): void {
    E.ins.event(EventName.MODULE_CHANGED, this.currModule);
  }

  /** Hides what lies behind a view that covers the screen, once that one has arrived: others, and the world. */
  checkCoverRelat(): void {
    let top: FUIBase | undefined;
    let isBelowHisOwn = false;
    for (const view of this.stacked().reverse()) {
      const shell = view.winShell;
      // What the exploration brings up below his window would only darken the screen around that.
      const isUnread = isBelowHisOwn && !isOnTop(view) && dimFadeOf(view) !== undefined;
      if (shell) shell.visible = !top && !(shell.isUnasked && isUnread);
      isBelowHisOwn ||= shell?.isSeen === true && this.hidesExploration(view);
      if (!view.blockOther || !view.isOpening || !view.isShowAniCompleted || !view.ui.visible)
        continue;
      if (!view.winShell?.isVeiled) top ??= view;
    }
    if (LayerManager.fightLayer) LayerManager.fightLayer.visible = !top || top.showsWorld;
  }

  topLayerDown(): void {
    for (const view of this.stacked().reverse()) {
      if (!view.isTopLayer || view.uiData?.mustTopLayer) continue;
      if (view.winShell) view.winShell.hasComeDown = true;
      view.toDefLayer();
    }
    this.closeOrOpenUICheck();
    this.checkCoverRelat();
  }

  /** Hides or shows the views for the exploration's loading screen. */
  setAllUIExcludeLoading(visible: boolean): void {
    for (const [name, view] of this.uiDic) {
      // One that opened hidden on the top layer must come back with the others.
      if (!this.uiExcludeArr.includes(name) && (visible || !view.isTopLayer))
        view.ui.visible = visible;
    }
    this._isOpenExplorerLoading = !visible;
    this.checkCoverRelat();
  }

  /** The longest of a component's entrance effects that is still running. */
  getUIAniAutoPlay(component: UIComponent): Transition | null {
    let longest: Transition | null = null;
    for (const transition of component.transitions) {
      const { autoPlay, playing, autoPlayRepeat, totalDuration } = transition;
      if (
        autoPlay &&
        playing &&
        autoPlayRepeat !== -1 &&
        totalDuration > (longest?.totalDuration ?? 0)
      )
        longest = transition;
    }
    return longest;
  }

  setClickMask(on: boolean): void {
    uiRoot.blocked = on;
  }

  /** What has been asked for after `order` goes on loading. */
  private sweep(
    spared: string[] | null | undefined,
    destroy: boolean | null | undefined,
    order: number,
  ): void {
    spared?.push(...NEVER_SWEPT.map(nameOf));
    for (const name of Array.from(this.uiDic.keys())) {
      if (!spared?.includes(name)) this.closePanel(name, destroy);
    }
    for (const [name, opening] of Array.from(this.openings)) {
      if (!spared?.includes(name)) {
        if (opening.order <= order) this.callOff(opening);
      } else if (opening.loadsLeft === 0) {
        // It only waits for the loading display to have had its time.
        this.toEnd(opening);
      }
    }
    this.refreshModule();
  }

  /** Begins the loading display of a slow opening, but not over a novice's very first step. */
  private onLoadDelay({ uiName }: UIInfo): void {
    const guide = game.VQNoviceGuideCtrl?.ins;
    if (guide && guide.stepId === guide.firstStepId && game.DataCenter?.ins.isNovice()) return;
    const opening = this.openings.get(uiName);
    if (!opening || opening.isMade || opening.loadsLeft === 0) return;
    if (!isAwaited(opening)) return;
    this.loadingStartTimeStampMap.set(uiName, clock.now);
    this.showLoading(opening);
  }

  private showLoading(load: object): void {
    this.shownLoads.add(load);
    this.loadingDisplay ??= stage.addChild(LoadingDisplay.create());
  }

  private hideLoading(load: object): void {
    this.shownLoads.delete(load);
    const { loadingDisplay } = this;
    if (this.shownLoads.size > 0 || !loadingDisplay) return;
    this.loadingDisplay = undefined;
    stage.input.leaves(loadingDisplay);
    loadingDisplay.dispose();
  }

  /** A background that stays away keeps no view from opening. */
  private onDynamicBgJsonLoadComplete(opening: Opening, config: DynamicBgConfig | undefined): void {
    const entries = config ? [...DynamicBg.getPreLoadInfoMap(config).values()] : [];
    resources.load(entries, () => this.checkLoadingComplete(opening));
  }

  private async awakenInTurns(opening: Opening): Promise<void> {
    const { uiInfo } = opening;
    opening.isMade = true;
    // One that fails is made anew at the end, which tells why.
    await awakenViewAhead(uiInfo).catch(() => dropViewAhead(uiInfo));
    if (this.openings.has(uiInfo.uiName)) this.checkLoadingComplete(opening);
    else dropViewAhead(uiInfo); // it has been called off
  }

  private checkLoadingComplete(opening: Opening): void {
    if (--opening.loadsLeft > 0) return;
    const start = this.loadingStartTimeStampMap.get(opening.uiInfo.uiName) ?? -Infinity;
    const left = this.shownLoads.has(opening) ? start + this.loadingWaitTime - clock.now : 0;
    if (left > 0) timer.once(left, opening, () => this.toEnd(opening));
    else this.toEnd(opening);
  }

  private toEnd(opening: Opening): void {
    if (!this.removeOpeningUI(opening)) return;
    const { uiInfo, requests, sweptByLayer } = opening;
    const view = this.onLoadedPackage(uiInfo);
    if (!view) return tellFailure(opening);
    const swept = requests.splice(0, sweptByLayer.get(view.layerType) ?? 0);
    const [first, ...later] = requests;
    if (first) this.openPanel(uiInfo.uiName, first, opening.order);
    else this.closeUI(view);
    for (const uiData of later) this.createOrOpenPanel2(uiInfo, uiData);
    tellFailure({ uiInfo, requests: swept });
  }

  /** Makes the view, caches and awakens it; nothing when that failed. */
  private onLoadedPackage(uiInfo: UIInfo): FUIBase | undefined {
    let view: FUIBase | undefined;
    try {
      view = makeView(uiInfo);
      this.uiDic.set(uiInfo.uiName, view);
      view.awake();
      return view.destroyed ? undefined : view;
    } catch (error) {
      this.uiDic.delete(uiInfo.uiName);
      view?.dispose();
      faults.report(error, uiInfo.uiName);
      return undefined;
    }
  }

  private onLoadFailed(opening: Opening): void {
    if (!this.removeOpeningUI(opening)) return;
    tellLoadFailure(opening.uiInfo);
    tellFailure(opening);
  }

  /** The load may go on: the next tap takes it up. A file that hangs comes only to a new page. */
  private giveUp(opening: Opening): void {
    if (opening.loadsLeft === 0 || !this.removeOpeningUI(opening)) return;
    tellLoadFailure(opening.uiInfo);
    tellFailure(opening);
  }

  private callOff(opening: Opening): void {
    if (this.removeOpeningUI(opening)) tellFailure(opening);
  }

  /** False for an opening that has ended already. */
  private removeOpeningUI(opening: Opening): boolean {
    const { uiName } = opening.uiInfo;
    timer.clearAll(opening);
    if (this.openings.get(uiName) !== opening) return false;
    this.openings.delete(uiName);
    this.hideLoading(opening);
    return true;
  }

  /** A window has closed. If another is on its way, what lies below both would flash between them. */
  private keepPicture(): void {
    const isNextSeen = () =>
      this.waits.size === 0 &&
      !this.isPopupDue() &&
      ![...this.openings.values()].some(isAwaited) &&
      !this.stacked().some(({ winShell }) => winShell?.isVeiled);
    const { wasDim } = this;
    this.wasDim = false;
    // The screen is dark already: it does not darken anew.
    const darken = () => {
      if (wasDim) for (const view of this.stacked()) dimFadeOf(view)?.stop();
    };
    if (isNextSeen()) return darken();
    // A tap on what he still sees would reach what lies below.
    const pane = stage.addChild(new UIObject().set({ inset: 0, opaque: true }));
    keepPageUntil(isNextSeen, MOST_KEPT_MS, () => {
      stage.input.leaves(pane);
      pane.dispose();
      darken();
    });
  }

  private topModule(counts: (view: FUIBase) => boolean): number {
    let [module, best, position] = [0, 0, 0];
    for (const view of this.uiDic.values()) {
      const score = view.layerType + position++;
      if (view.isOpening && view.module > 0 && score >= best && counts(view))
        [module, best] = [view.module, score];
    }
    return module;
  }

  private setOpenVis({ ui }: FUIBase): void {
    if (ui.name === UINameConst.VQExploreLoadingView.uiName) return;
    ui.visible = ui.name === UINameConst.VQGMPage.uiName || !this._isOpenExplorerLoading;
  }

  /** Popups that give way to windows hear this, and `UI_DESTROYED` when the window has gone. */
  private checkPopup(uiName: string): void {
    E.ins.event(EventName.UI_OPENED, uiName);
  }

  private closeOrOpenUICheck(): void {
    for (const view of this.stacked()) {
      const shell = view.winShell;
      if (!shell?.isUnasked || view.isTopLayer) continue;
      if (shell.page !== this.screenOver(view)) view.toDefLayer();
    }
    const open = this.stacked().filter((view) => view.isOpening);
    const names = open.map((view) => view.ui.name);
    if (names.join() === this.pageNameOrderList.join()) return;
    this.pageNameOrderList = names;
    this.topPageName = open.findLast((view) => !view.uiInfo?.overlay)?.ui.name ?? "";
    E.ins.event(EventName.UI_TOP_PAGE_CHANGED, this.topPageName);
  }

  /** One that closes or is unseen shows what is behind it, and a notice or an overlay covers nothing. */
  private hidesExploration(view: FUIBase): boolean {
    const isHis = isOnTop(view) && !view.uiData?.mustTopLayer && !view.uiInfo?.overlay;
    return view.isOpening && view.ui.alpha > 0 && (isHis || (view.isPage && view.blockOther));
  }

  /** The views that are on a layer, from the lowest to the topmost. */
  private stacked(): FUIBase[] {
    return [...this.defLayer.children, ...this.topLayer.children].flatMap(
      ({ name }) => this.uiDic.get(name) ?? [],
    );
  }
}

/** Over the exploration, or over what it has left to end by itself. */
const isOnTop = ({ isTopLayer, winShell }: FUIBase): boolean =>
  isTopLayer || winShell?.hasComeDown === true;

/** How the dim ground of a window comes in. */
function dimFadeOf(view: FUIBase): Transition | undefined {
  return groundOf(view)?.getTransition("fadeIn") ?? undefined;
}

/** Not each of them has its ground by the same name. */
function groundOf({ ui }: FUIBase): UIComponent | undefined {
  const grounds = ui.children.filter((child) => child instanceof UIComponent);
  return grounds.find((ground) => ground.getChild("veil"));
}

/** A story has another ground, and lies over the living screen. */
function darkVeilOf(view: FUIBase): DisplayNode | undefined {
  const ground = groundOf(view);
  const veil = dimFadeOf(view) && ground?.getChild("veil");
  const isWhole = view.ui.alpha === 1 && ground?.alpha === 1;
  if (!isWhole || !veil?.isShowing || veil.alpha < DARK) return undefined;
  // A picture that lies on the ground itself rests with it.
  const { children } = view.ui;
  const next = children.at(children.indexOf(ground) + 1);
  return next?.name === GROUND_PICTURE && next.isShowing && next.hasPixels ? next : veil;
}

function nameOf({ uiName }: { uiName: string }): string {
  return uiName;
}

/** The name of the open view that holds the node. */
export function windowAround(node: DisplayNode | null | undefined): string | undefined {
  if (!node || FGUIManager.ins.getActivePanel(node.name)?.ui === node) return node?.name;
  return windowAround(node.parent);
}

function newLayer(name: string, sortingOrder: number): UIComponent {
  return uiRoot.addChild(new UIComponent().set({ name, sortingOrder }).makeFullScreen());
}

function isAwaited({ requests }: Opening): boolean {
  return requests.some((one) => one.isActiveOpen && one.isAwaited);
}

function tellFailure({ uiInfo, requests }: Pick<Opening, "uiInfo" | "requests">): void {
  for (const { openErrorBack } of requests)
    callGuarded(uiInfo.uiName, runCallback, null, [openErrorBack]);
}

declare module "../E" {
  interface Payloads {
    [EventName.UI_DESTROYED]: [uiName: string];
    [EventName.MODULE_CHANGED]: [module: number];
    [EventName.UI_OPENED]: [uiName: string];
    [EventName.UI_TOP_PAGE_CHANGED]: [uiName: string];
  }
}

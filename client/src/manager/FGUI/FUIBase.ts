import {
  callGuarded,
  Controller,
  DisplayNode,
  EventDispatcher,
  inputElement,
  NodeEvent,
  releaseOwner,
  runCallback,
  stage,
  timer,
  tweens,
  type UIComponent,
  type UIObject,
  uiRoot,
} from "../../../../engine";
import { UILayerType } from "../../../message/enums";
import { closers } from "../../../res/ui/VQCommon/closers";
import { game } from "../../game";
import { afterAnswers, whetherAnswered } from "../ask";
import { type BusEvent, E } from "../E";
import { EventName } from "../EventName";
import { SoundUtils } from "../SoundUtils";
import { enableAnew } from "./enableAnew";
import { FGUIManager } from "./FGUIManager";
import { FWindowAniShell } from "./FWindowAniShell";
import { keepPageUntil } from "./keepPageUntil";
import { nextAfter } from "./nextAfter";
import { Offers } from "./offer";
import type { PageCtrlBase } from "./PageCtrlBase";
import type { PageMainCtrl } from "./PageMainCtrl";
import type { UIData } from "./UIData";
import type { UIInfo } from "./UIInfo";

/** The design's width, and a pixel more at each side so that no seam shows. */
const BACKGROUND_WIDTH = 1082;

/**
 * The base of every view: a window, a tab's page, or the code behind a part of a screen.
 *
 * What a view starts as its own caller is ended for it. Every close ends its timers, its tweens
 * and the listeners that it has set since `onAwake`, but for those on UI objects and controllers;
 * its destruction ends the rest.
 */
export class FUIBase<UI extends UIComponent = UIComponent> {
  /** The declaration of the view's component. */
  static ui: { create(): UIComponent } | undefined;

  /** There from `onAwake` to `onDestroy`. After a wait, test `destroyed` before it is used. */
  ui!: UI;
  /** Its entry in the table of views; a part of a screen has none. */
  uiInfo: UIInfo | undefined = undefined;
  uiData: UIData | undefined = undefined;
  /** The arguments of the last opening. */
  data: unknown = undefined;
  layerType = UILayerType.Normal;
  /** It covers the screen, so the views behind it are not drawn. */
  blockOther = false;
  /** It hides the views behind it, but has no ground of its own: the world is part of it. */
  showsWorld = false;
  /** A page of the bottom bar. */
  isPage = false;
  /** It is there to hide the world alone: opened unasked, it stays below any window that does so. */
  isCurtain = false;
  /** The view that waits for this one's end, and gets it when it comes forward past this one. */
  awaitedBy: string | undefined = undefined;
  /**
   * A tap on `m_mask` calls `onClosePanel`. Left open, it does in a `celebration` and in a frame with
   * a close button, unless `onAwake` has given the mask another listener.
   */
  closesOnMask: boolean | undefined = undefined;
  /** So does a tap on the frame's close button. */
  closesOnButton = true;
  /** A hint only: the renderer batches every view. */
  drawCallOptimize = false;
  isShowAniCompleted = false;
  winShell: FWindowAniShell | undefined = undefined;
  shellClosing = false;
  module = 0;
  /** Played at every opening. */
  openSoundId: number | undefined = undefined;
  /** Of a main view with tabs, and of its pages. */
  mainCtrl: PageMainCtrl | undefined = undefined;
  pageCtrl: PageCtrlBase | undefined = undefined;
  /** The player has left this page for another of its open window: back on it, he goes on where he was. */
  isBack = false;
  destroyed = false;
  _isOpening = false;

  /** Without a `redraw`, it begins anew with its arguments too, not only without: they are ids, or rows. */
  beginsAnew = false;
  /** Events after which `redraw` runs. It always does when a function opens, or the state has come anew. */
  protected readonly follows: readonly BusEvent[] = [];

  private _isTopLayer = false;
  private enabled = false;
  private isAwake = false;
  /** What it has asked the server for as it was enabled last. */
  private isOpeningAnswered = () => true;
  /** Owns the redraw that is put off: a view that clears its own timers must not lose it. */
  private readonly later = { redraw: () => this.isLeaving() || this.redraw?.() };

  /** Open, and not closing. */
  get isOpening(): boolean {
    return this._isOpening;
  }

  get isTopLayer(): boolean {
    return this._isTopLayer;
  }

  /** Its pictures are there, and what it has asked for. */
  get isComplete(): boolean {
    return this.isOpeningAnswered() && (this.ui?.hasPixels ?? true);
  }

  /** Makes a view of this class, with a new component, outside the window manager's cache. */
  static make<V extends FUIBase>(
    this: (new () => V) & Pick<typeof FUIBase, "ui">,
    uiInfo?: UIInfo,
  ): V {
    const view = new this();
    if (!this.ui) throw new Error(`${uiInfo?.uiName ?? this.name} has no "static ui"`);
    view.ui = this.ui.create();
    view.uiInfo = uiInfo;
    if (uiInfo) view.ui.name = uiInfo.uiName;
    view.module ||= uiInfo?.module ?? 0;
    return view;
  }

  /** Of the wrapped pages of one screen, only the one at `shown` is to run. */
  static enableOnly(pages: readonly FUIBase[], shown: number): void {
    const left = pages.filter((page) => page.enabled && page !== pages[shown]);
    for (const page of left) page.disable();
    if (!pages[shown].enabled) pages[shown].enable();
    if (left.length > 0) keepPageUntil(() => pages[shown].isComplete);
  }

  /**
   * Puts the view on a component that is no window, such as a child of another view, and awakens
   * it. Its owner calls `enable` and `disable`; it is destroyed with the component.
   */
  wrap(ui: UI): this {
    this.ui = ui;
    ui.on(NodeEvent.REMOVED, null, () => {
      if (!ui.isDisposed || this.destroyed) return;
      if (this.enabled) this.disable();
      this._onDestroy();
    });
    this.awake();
    return this;
  }

  /** Destroys it unless `destroy` is false. */
  close(destroy?: boolean | null, aniType?: number | null): void {
    if (this.pageCtrl) this.pageCtrl.mainView?.close(destroy, aniType);
    else if (this.isHeld()) FGUIManager.ins.closePanel(this.ui.name, destroy, aniType);
  }

  /** What the close button and the mask call. A view with a way out of its own overrides it. */
  onClosePanel(): void {
    this.close();
    this.openHub?.();
  }

  /** Opens the window to which the player's own way out leads. A jump to the main screen goes past it. */
  openHub?(): void;

  setUIModule(module: number): void {
    this.module = module;
    if (this.pageCtrl?.isSelected) this.pageCtrl.mainView?.setUIModule(module);
    else FGUIManager.ins.refreshModule();
  }

  /** Fits a background to the screen, from its top edge. */
  _setBgPos(bg: UIObject | null | undefined): void {
    bg?.setSize(BACKGROUND_WIDTH, stage.height).setXY(
      (uiRoot.width - BACKGROUND_WIDTH) / 2,
      0 - uiRoot.y,
    );
  }

  /** Once, when the component is there. */
  onAwake(): void {}

  /**
   * Draws everything from the state of now; what the player is in the middle of stays. `onEnable` calls
   * it, and the base again after what it `follows`, once a frame.
   */
  protected redraw?(): void;

  /** `redraw` at the end of this frame, once. */
  protected redrawLater(): void {
    const { onDisable, onEnable } = FUIBase.prototype;
    if (this.redraw) timer.callLater(this.later, this.later.redraw);
    // A view with an end of its own is in the middle of something; one without a beginning has none.
    else if (this.onDisable === onDisable && this.onEnable !== onEnable)
      timer.callLater(this.later, enableAnew, [this]);
  }

  /** For a view that has just drawn itself, and would lose what it plays by a second time. */
  protected cancelRedraw(): void {
    timer.clearAll(this.later);
  }

  /**
   * Asks the server for what it shows and no record holds. `onEnable` calls it, and the base again when
   * the player's state comes anew, as a purchase may have had no answer, or when he takes his phone up.
   */
  protected inquire?(): void;

  /** Parts of its first `onEnable` that can be done before it, each in a turn of its own. */
  stepsAhead?(): (() => void)[];

  /** At every opening that puts the view on screen. */
  onEnable(_args?: unknown): void {}

  doShowAniComplete(): void {}

  doHideAniComplete(): void {}

  /** At every close, after the component has left the screen. */
  onDisable(): void {}

  onDestroy(): void {}

  // The steps of a view's life, for whoever owns it.

  /** Does nothing for one that is awake already. */
  awake(): void {
    if (this.isAwake) return;
    this.isAwake = true;
    this.showOffersAfterRedraw();
    this.onAwake();
    if (!this.destroyed) this.wireClosers();
    EventDispatcher.keepListeners(this);
  }

  /** One that is enabled already takes the new arguments in place of the old: `onDisable` waits for its end. */
  enable(args?: unknown): void {
    if (this.enabled) this.endWork();
    // What he has tapped for just before may change what he sees here.
    else if (this.redraw || this.beginsAnew) afterAnswers(this, this.redrawLater);
    this._isOpening = this.enabled = true;
    this.data = args;
    this.followState();
    const begin = () => this.guarded(() => this.onEnable(args));
    // Without a page nobody waits to see it.
    if (stage.canvas) this.isOpeningAnswered = whetherAnswered(begin);
    else begin();
    // What it has begun after it closed itself on the way ends too.
    if (this.destroyed) releaseOwner(this);
    else if (!this.enabled) this.endWork();
    else Offers.show(this);
  }

  disable(): void {
    this._isOpening = this.enabled = false;
    // What it does on its way out it no longer hears itself.
    EventDispatcher.offUnkept(this, isPartOfScreen);
    this.guarded(this.onDisable);
    this.endWork();
  }

  _onDestroy(): void {
    if (this.destroyed) return;
    this.destroyed = true;
    // One that was made ahead has nothing to end.
    if (this.isAwake) this.guarded(this.onDestroy);
    releaseOwner(this);
    this.cancelRedraw();
    Offers.end(this);
  }

  /** Destroys the view, disposes of its component and forgets it. */
  dispose(): void {
    this._onDestroy();
    this.ui?.dispose();
    this.ui = undefined as never;
  }

  /** For the window manager. `order` tells which opening this is, as they were asked for. */
  open(uiData: UIData, order: number): void {
    if (!this.ui) return;
    this.uiData = uiData;
    E.ins.event(EventName.OPEN_CLOSE_PANEL, [true, this.ui.name]);
    if (this.destroyed) return;
    const complete = () => this.guarded(() => runCallback(uiData.completeCallback, this));
    if (this.ui.parent) {
      const { isRenewed, isActiveOpen, args } = uiData;
      if (isRenewed || FGUIManager.ins.isCalledUp(this)) {
        FGUIManager.ins.bringForward(this.ui.name, isActiveOpen);
        // Without any it stays as he has left it: on its tab, with what he was at.
        if (isRenewed || args !== null) this.enable(args ?? undefined);
      }
      return complete();
    }

    this.isShowAniCompleted = false;
    this.createWindowAniShell(order);
    const shell = this.winShell;
    // Each of the steps may close the view, and that ends the opening.
    const stands = () => this._isOpening && this.winShell === shell;
    this.enable(uiData.args ?? undefined);
    // Its arguments may tell of what has changed while its files were coming.
    const news = [EventName.STATE_RENEWED, ...this.follows];
    if (this.redraw && news.some((event) => E.ins.hasRaised(event, uiData.askedAt)))
      this.redrawLater();
    if (stands()) complete();
    if (stands()) this.doShowAni();
    if (!stands()) return;
    E.ins.event(EventName.GOGGLEDEBUG, this);
    if (this.openSoundId !== undefined) SoundUtils.ins.playFor(this.ui, this.openSoundId);
  }

  doShowAni(): void {
    const { showAni, showCallback } = this.uiData ?? {};
    const shown = () => {
      this.isShowAniCompleted = true;
      if (this.blockOther) FGUIManager.ins.checkCoverRelat();
      this.guarded(this.doShowAniComplete);
      this.guarded(() => runCallback(showCallback));
    };
    if (this.winShell) this.winShell.open(showAni, shown);
    else if (showCallback) shown();
  }

  doHideAni(aniType: number | null = 0, done?: () => void, onlyVisable = true): void {
    if (!this.ui) return;
    E.ins.event(EventName.OPEN_CLOSE_PANEL, [false, this.ui.name]);
    const hidden = () => {
      this.shellClosing = false;
      this.guarded(this.doHideAniComplete);
      if (!onlyVisable) this.clearWinShell();
      done?.();
    };
    this.shellClosing = this.winShell !== undefined;
    if (this.winShell) this.winShell.close(aniType, hidden);
    else if (done) hidden();
  }

  createWindowAniShell(order: number): void {
    if (this.winShell || !this.ui) return;
    this.winShell = new FWindowAniShell(this.ui, order);
    const exploring = game.VQAutoExploreMgr?.ins.isOpen ?? false;
    const { isActiveOpen = true, isAwaited = true, isTapped = false } = this.uiData ?? {};
    this.winShell.comesByItself = !isActiveOpen || !isAwaited;
    this.winShell.isTapped = isTapped;
    // A popup that nobody taps away down there would hold up all others.
    this.winShell.isUnasked = !isActiveOpen && (exploring || isAwaited);
    const onTop = this.uiData?.mustTopLayer || (this.uiData?.isActiveOpen && exploring);
    if (FGUIManager.isMultiLayer && onTop) this.toTopLayer();
    else this.toDefLayer();
  }

  toTopLayer(): void {
    this.standOn(FGUIManager.ins.topLayer);
    this._isTopLayer = this.winShell !== undefined;
  }

  toDefLayer(): void {
    const shell = this.winShell;
    if (shell) shell.page = shell.isUnasked ? FGUIManager.ins.screenOver(this) : undefined;
    this.standOn(FGUIManager.ins.defLayer);
    this._isTopLayer = false;
  }

  clearWinShell(): void {
    const shell = this.winShell;
    if (shell) stage.input.leaves(this.ui, nextAfter(this.ui));
    this.winShell = undefined;
    this._isTopLayer = false;
    shell?.destroy(false);
  }

  /** A layer stays in the order of the openings, whichever view's files came first. */
  private standOn(layer: UIComponent): void {
    const shell = this.winShell;
    if (!shell) return;
    const others = layer.children.filter((other) => other !== shell);
    const next = others.findIndex(
      (other) =>
        other instanceof FWindowAniShell &&
        other.sortingOrder === shell.sortingOrder &&
        other.order > shell.order,
    );
    layer.addChildAt(shell, next < 0 ? others.length : next);
  }

  private followState(): void {
    E.ins.on(EventName.STATE_RENEWED, this, this.onStateRenewed);
    E.ins.on(EventName.PHONE_WOKEN, this, this.onWoken);
    // Its window comes over others, which show its lock.
    E.ins.on(EventName.FUNCTION_OPEN, this, this.redrawLater);
    for (const event of this.follows) E.ins.on(event, this, this.redrawLater);
  }

  private onStateRenewed(isComplete: boolean): void {
    if (!isComplete) this.inquire?.();
    if (this.redraw || isComplete) this.redrawLater();
  }

  /** His state is the same, and so is what he has chosen here; the world has gone on. */
  private onWoken(): void {
    this.inquire?.();
    this.redrawLater();
  }

  private endWork(): void {
    EventDispatcher.offUnkept(this, isPartOfScreen);
    timer.clearAll(this);
    this.cancelRedraw();
    Offers.end(this);
    tweens.stop(this);
  }

  /** Whoever calls it: what a button offers depends on what is drawn. */
  private showOffersAfterRedraw(): void {
    const { redraw } = this;
    if (!redraw) return;
    this.redraw = () => {
      redraw.call(this);
      if (this.enabled) Offers.show(this);
    };
  }

  private wireClosers(): void {
    const { mask, button } = closers.get(this.ui) ?? {};
    if (this.closesOnButton) button?.onClick(this, this.onClosePanel);
    if (!(this.closesOnMask ?? (mask && !mask.hasListener(NodeEvent.CLICK)))) return;
    // Who taps beside a window while he types puts the keyboard away; the next tap closes.
    let wasTyping = false;
    this.ui
      .getChild("m_mask")
      ?.on(NodeEvent.DOWN, this, () => (wasTyping = inputElement.owner !== undefined))
      .onClick(this, () => wasTyping || this.onClosePanel());
  }

  /** Its window, or that of which it is a part, goes as the player has last seen it. */
  private isLeaving(): boolean {
    for (let at: DisplayNode | null = this.ui; at; at = at.parent)
      if (at instanceof FWindowAniShell) return at.isLeaving;
    return false;
  }

  private isHeld(): boolean {
    return !this.destroyed && FGUIManager.ins.getPanel(this.ui.name) === this;
  }

  /** A hook that fails is reported, and must not leave a window half open or half closed. */
  private guarded(step: () => void): void {
    callGuarded(this.uiInfo?.uiName ?? this.constructor.name, step, this);
  }
}

function isPartOfScreen(dispatcher: EventDispatcher): boolean {
  if (dispatcher === stage || dispatcher === uiRoot) return false;
  return dispatcher instanceof DisplayNode || dispatcher instanceof Controller;
}

declare module "../E" {
  interface Payloads {
    [EventName.OPEN_CLOSE_PANEL]: [opens: boolean, uiName: string];
    [EventName.GOGGLEDEBUG]: [subject: object];
  }
}

import {
  callGuarded,
  clock,
  type DisplayNode,
  Ease,
  type EaseFunction,
  findNodes,
  HAND_MS,
  LONGEST_BEAT_MS,
  RHYTHM_MS,
  stage,
  timer,
  type Transition,
  type Tween,
  tweenSeconds,
  UIComponent,
  UIObject,
  UIText,
  whenDrawn,
} from "../../../../engine";
import { beforeNextFrame, hurry } from "../../../../engine/host/turns";
import { hasJustAsked } from "../ask";
import { FGUIManager } from "./FGUIManager";
import { MainViewData } from "./MainViewData";
import { enumWindowAniType } from "./UIData";

const SCALE_SECONDS = 0.3;
const SLIDE_SECONDS = 0.333;
const SMALLEST = 0.2;
/** Longer than this, a tap would seem lost: the window comes with what it has. */
const MOST_VEILED_MS = 300;
/** Nor does it wait as long for what it has asked the server: on a slow line it comes without. */
const MOST_UNANSWERED_MS = 200;
/** An animation takes its own time: its first part is not seen where pictures are late. */
const ANIMATES_AFTER_MS = 100;
/** The words that tell how to close a window. */
const HINT = /hint/;
/** The names of what puts a window away. */
const WAY_OUT = /(^|_)(mask|back|close|blank)/i;
const MOST_VEILED_IN_ANIMATION_MS = 220;

type Done = () => void;

/** Holds one view's component for one opening, and moves it in and out. */
export class FWindowAniShell extends UIComponent {
  override holdsTaps = true;
  readonly createTime = clock.now;
  private readonly openedAt = clock.elapsed;
  /** When the last tap before it was. */
  private readonly tappedAt = stage.input.lastTapTime;
  private readonly comesOfHammering = stage.input.isHammering;
  private readonly comesInRhythm = stage.input.isInRhythm;
  lastPivotX = 0.5;
  lastPivotY = 0.5;
  /** The order that it had before it came forward, past the windows over it. */
  passedFrom: number | undefined = undefined;
  /** The exploration has opened it by itself, and the player may be elsewhere. */
  isUnasked = false;
  /** Nobody has tapped for it. */
  comesByItself = false;
  /** His last tap has asked for it. */
  isTapped = false;
  /** A tap on its words does not put it away, though they let taps through to the mask. */
  keepsWords = false;
  /** The player has opened it over the exploration, which has stopped since. What went on below it still does. */
  hasComeDown = false;
  /** A page that hides the world. What is unasked stays below it. */
  page: FWindowAniShell | undefined = undefined;
  /** It shrinks or slides away. */
  isLeaving = false;

  private hasBegun = false;
  private seenSince = clock.elapsed;
  private motion: Tween | undefined = undefined;
  /** What waits for the view's pictures: its own transitions, and the shell's animation. */
  private veiled: { transitions: Transition[]; animate?: () => void } | undefined = undefined;

  /** `opening` counts the openings as they were asked for; many share one `createTime`. */
  constructor(
    private readonly content: UIComponent,
    private opening: number,
  ) {
    super();
    this.name = content.name;
    this.sortingOrder = content.sortingOrder;
    this.isBatchedApart = true; // it may rest behind another
    this.makeFullScreen().addChild(content);
  }

  /** Its place on its layer. Those below a page lie just below it, in their own order. */
  get order(): number {
    const { page, opening } = this;
    return page && opening > page.order ? page.order - 1 / opening : opening;
  }
  set order(order: number) {
    this.opening = order;
  }

  /** The player has asked for it now. */
  leavePage(): void {
    this.isUnasked = false;
    this.page = undefined;
  }

  /** It is not drawn yet, since the view's pictures are not. */
  get isVeiled(): boolean {
    return this.veiled !== undefined;
  }

  /** From its first drawing on. */
  get isSeen(): boolean {
    return this.hasBegun && !this.isVeiled;
  }

  get seenMs(): number {
    return clock.elapsed - this.seenSince;
  }

  open(aniType: number | null | undefined, done: Done): void {
    this.hasBegun = true;
    // Without a page there are no pixels to wait for.
    if (stage.canvas) this.veil(aniType ? MOST_VEILED_IN_ANIMATION_MS : MOST_VEILED_MS);
    if (aniType === enumWindowAniType.Scale) this.whenSeen(() => this.scaleIn(done));
    else if (aniType === enumWindowAniType.TranslationL)
      this.whenSeen(() => this.translationLIn(done));
    else if (aniType === enumWindowAniType.TranslationR)
      this.whenSeen(() => this.translationRIn(done));
    else done();
  }

  close(aniType: number | null | undefined, done: Done): void {
    this.isLeaving = true;
    if (aniType === enumWindowAniType.Scale) this.scaleOut(done);
    else if (aniType === enumWindowAniType.TranslationL) this.translationLOut(done);
    else if (aniType === enumWindowAniType.TranslationR) this.translationROut(done);
    else done();
  }

  /** The screen stays as it was last drawn until this is seen. */
  holdPicture(): void {
    if (this.veiled) stage.stillFor.add(this);
  }

  /** Takes a running animation to its end at once. */
  finish(): void {
    this.unveil();
    this.motion?.finish();
  }

  /** What has not been seen yet cannot be meant: taps end here, and pass to nothing behind it. */
  override hitTest(x: number, y: number, missed?: DisplayNode[]): DisplayNode | null {
    const hit = super.hitTest(x, y, missed);
    if (!hit || hit === this) return hit;
    if (this.isVeiled) return this;
    return this.keepsWords && this.hasWordsAt(x, y) && this.isWayOut(hit) ? this : hit;
  }

  override get isSurprise(): boolean {
    const isTapping = this.seenSince - this.tappedAt < LONGEST_BEAT_MS;
    const isUnexpected =
      this.comesOfHammering ||
      (this.comesInRhythm && !this.isTapped) ||
      (this.comesByItself && !hasJustAsked());
    return Math.round(this.seenMs) < (isTapping && isUnexpected ? RHYTHM_MS : HAND_MS);
  }

  private hasWordsAt(x: number, y: number): boolean {
    const at = this.localToGlobal(x, y);
    const isHit = (node: DisplayNode) =>
      node instanceof UIText &&
      !HINT.test(node.name) &&
      node.localToGlobalRect().contains(at.x, at.y);
    return findNodes(isHit, this.content).length > 0;
  }

  private isWayOut(hit: DisplayNode): boolean {
    for (let at: DisplayNode | null = hit; at && at !== this.content; at = at.parent)
      if (WAY_OUT.test(at.name)) return true;
    return false;
  }

  override dispose(): void {
    this.unveil();
    super.dispose();
  }

  scaleIn(done: Done): void {
    this.zoom(SMALLEST, 1, Ease.backOut, done);
  }

  scaleOut(done: Done): void {
    this.zoom(1, 0, Ease.backIn, done);
  }

  translationLIn(done: Done): void {
    this.slide(this.width, 0, done);
  }

  translationRIn(done: Done): void {
    this.slide(-this.width, 0, done);
  }

  translationLOut(done: Done): void {
    this.slide(0, -this.width, done);
  }

  translationROut(done: Done): void {
    this.slide(0, this.width, done);
  }

  private veil(mostMs: number): void {
    const transitions = this.content.transitions.filter((one) => one.playing && !one.paused);
    for (const transition of transitions) transition.paused = true;
    this.veiled ??= { transitions };
    this.container.renderable = false;
    clock.on("end", this, this.unveilIfDrawn);
    timer.once(mostMs, this, this.unveil);
    // The layout is a task of its own, and tells what there is to paint.
    const layOut = () => callGuarded(this.name, UIObject.settleAll, null);
    hurry(beforeNextFrame(layOut).then(whenDrawn));
  }

  private whenSeen(animate: () => void): void {
    if (!this.veiled) return animate();
    this.veiled.animate = animate;
    FGUIManager.ins.setClickMask(true);
    timer.once(ANIMATES_AFTER_MS, this, this.begin);
  }

  /** Unseen, while its pictures are still to come. */
  private begin(): void {
    const { veiled } = this;
    const animate = veiled?.animate;
    if (veiled) veiled.animate = undefined;
    animate?.();
  }

  private unveilIfDrawn(): void {
    const view = FGUIManager.ins.getPanel(this.name);
    const pages = view?.mainCtrl;
    if (!this.hasPixels || pages?.isPageLoading) return;
    const isComplete =
      this.isLowerSeen && (view?.isComplete ?? true) && (pages?.isPageComplete ?? true);
    if (!isComplete && clock.elapsed - this.openedAt < MOST_UNANSWERED_MS) return;
    this.unveil();
    // This frame's layout is over, and what lies below has just changed with the module.
    UIObject.settleAll();
  }

  /** What a view opens as it begins would hang over the screen before, for as long as that waits. */
  private get isLowerSeen(): boolean {
    const shells = Array.from(FGUIManager.ins.uiDic.values(), ({ winShell }) => winShell);
    return shells.every((shell) => !shell || shell.order >= this.order || shell.isSeen);
  }

  private unveil(): void {
    const { veiled } = this;
    if (!veiled) return;
    this.veiled = undefined;
    this.seenSince = clock.elapsed;
    stage.stillFor.delete(this);
    this.container.renderable = true;
    clock.offAllCaller(this);
    timer.clear(this, this.unveil);
    timer.clear(this, this.begin);
    for (const transition of veiled.transitions) transition.paused = false;
    veiled.animate?.();
    FGUIManager.ins.tellModule();
    FGUIManager.ins.checkCoverRelat();
  }

  private zoom(from: number, to: number, ease: EaseFunction, done: Done): void {
    const point = MainViewData.getFunctionCenterPoint(this.name);
    if (point) {
      this.lastPivotX = point.x / this.width;
      this.lastPivotY = (point.y - stage.uiTop) / this.height;
    }
    this.setPivot(this.lastPivotX, this.lastPivotY);
    const show = (value: number) => {
      this.setXY(0, 0).setScale(value).alpha = Math.min(1, value);
    };
    this.move(from, to, SCALE_SECONDS, ease, show, done);
  }

  private slide(from: number, to: number, done: Done): void {
    const show = (x: number) => {
      this.setXY(x, 0).setScale(1).alpha = 1;
    };
    this.move(from, to, SLIDE_SECONDS, Ease.backOut, show, done);
  }

  private move(
    from: number,
    to: number,
    seconds: number,
    ease: EaseFunction,
    show: (value: number) => void,
    done: Done,
  ): void {
    const release = () => FGUIManager.ins.setClickMask(false);
    FGUIManager.ins.setClickMask(true);
    show(from);
    this.motion = tweenSeconds.value(from, to, seconds, show, {
      owner: this,
      ease,
      onCancel: release,
      onComplete: () => {
        release();
        done();
      },
    });
  }
}

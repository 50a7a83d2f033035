import {
  clamp,
  clock,
  Ease,
  lerp,
  type PointLike,
  type Rectangle,
  type Tween,
  tweenMs,
} from "../../core";
import type { DisplayNode } from "../../display/DisplayNode";
import { NodeEvent } from "../../display/NodeEvent";
import { type Pointer, TAP_DRIFT } from "../../display/Pointer";
import { stage } from "../../display/stage";
import { ListEvent } from "./ListEvent";
import { ScrollAxis } from "./ScrollAxis";

const CATCH_SPEED = 0.3; // px/ms; a press on a faster glide only stops it
const PULL_DISTANCE = 80; // past an end, where letting go means something
const MOST_AIMS = 200; // among rows of unknown height each aim measures at least one more

/** What the pane needs of the list or panel that it scrolls. */
export interface ScrollHost {
  /** Brings the sizes of view and content up to date. */
  sync(): void;
  moved(x: number, y: number): void;
}

/** Where to go. It is asked again on the way, since rows that come into view may move it. */
export type ScrollGoal = () => Partial<PointLike>;

/** Scrolls the content of a list or panel. Its events (`ListEvent`) are raised on that owner. */
export class ScrollPane {
  /** Off: neither finger nor wheel moves it. */
  touchEffect = true;
  /** How far it gives past an end; 0 for hard ends. */
  elasticDistance = 240;
  /** The length of one step of `scrollLeft` and its like. */
  scrollStep = 25;
  /** The length of an animated scroll. */
  scrollMs = 300;
  /** Of pages or cards side by side: the place of the one nearest to `x`. A throw carries to the next one. */
  restsAt: ((x: number) => number) | undefined;

  readonly horizontal = new ScrollAxis();
  readonly vertical = new ScrollAxis();

  private readonly axes = [this.horizontal, this.vertical];
  private readonly shown = { x: 0, y: 0 };
  private readonly shifted = { x: 0, y: 0 };
  /** The one that drags. */
  private finger: number | undefined;
  /** Its last place. */
  private grip: PointLike | undefined;
  private gliding = false;
  private animation: Tween | undefined;

  constructor(
    private readonly owner: DisplayNode,
    private readonly host: ScrollHost,
  ) {
    owner.on(NodeEvent.DOWN, this, this.onPress);
    owner.on(NodeEvent.WHEEL, this, this.onWheel);
  }

  get posX(): number {
    return this.current(this.horizontal).pos;
  }
  set posX(x: number) {
    this.setPosX(x);
  }

  get posY(): number {
    return this.current(this.vertical).pos;
  }
  set posY(y: number) {
    this.setPosY(y);
  }

  /** 0 at the start, 1 at the end. */
  get percX(): number {
    return shareOf(this.current(this.horizontal));
  }
  set percX(share: number) {
    this.setPercX(share);
  }

  get percY(): number {
    return shareOf(this.current(this.vertical));
  }
  set percY(share: number) {
    this.setPercY(share);
  }

  get contentWidth(): number {
    return this.current(this.horizontal).content;
  }

  get contentHeight(): number {
    return this.current(this.vertical).content;
  }

  get isBottomMost(): boolean {
    return this.posY >= this.vertical.max - 1;
  }

  get isRightMost(): boolean {
    return this.posX >= this.horizontal.max - 1;
  }

  /** Held and moved by a finger. */
  get isDragged(): boolean {
    return this.grip !== undefined;
  }

  get isScrolling(): boolean {
    return this.isDragged || this.gliding || this.animation !== undefined;
  }

  /** Whether its content can ever lie outside the view. */
  get overflows(): boolean {
    return this.axes.some((axis) => this.gives(axis));
  }

  setPosX(x: number, animated = false): void {
    const spot = this.mark(x, 0);
    this.scrollTo(() => ({ x: spot().x }), animated);
  }

  setPosY(y: number, animated = false): void {
    const spot = this.mark(0, y);
    this.scrollTo(() => ({ y: spot().y }), animated);
  }

  setPercX(share: number, animated = false): void {
    this.scrollTo(() => ({ x: share * this.horizontal.max }), animated);
  }

  setPercY(share: number, animated = false): void {
    this.scrollTo(() => ({ y: share * this.vertical.max }), animated);
  }

  scrollTop(animated = false): void {
    this.setPercY(0, animated);
  }

  scrollBottom(animated = false): void {
    this.setPercY(1, animated);
  }

  scrollLeft(steps = 1, animated = false): void {
    this.scrollRight(-steps, animated);
  }

  scrollRight(steps = 1, animated = false): void {
    this.setPosX(this.posX + steps * this.scrollStep, animated);
  }

  /** By whole views; a negative count goes back. */
  scrollPages(pages: number, animated = false): void {
    const x = this.posX + pages * this.horizontal.view;
    const y = this.posY + pages * this.vertical.view;
    this.scrollTo(this.mark(x, y), animated);
  }

  /** Brings a rectangle of the content into view by the shortest way, or `first` to the view's start. */
  scrollToView(area: Rectangle | (() => Rectangle), animated = false, first = false): void {
    const start = this.mark(this.posX, this.posY);
    this.scrollTo(() => {
      const { x, y, right, bottom } = typeof area === "function" ? area() : area;
      if (first) return { x, y };
      return {
        x: Math.min(x, Math.max(start().x, right - this.horizontal.view)),
        y: Math.min(y, Math.max(start().y, bottom - this.vertical.view)),
      };
    }, animated);
  }

  /** Takes over from whatever moves it, a finger too. */
  scrollTo(goal: ScrollGoal, animated = false): void {
    if (this.owner.destroyed) return;
    this.host.sync();
    this.halt();
    if (!animated) return this.jump(goal);
    const from = this.mark(this.shown.x, this.shown.y);
    const show = (ratio: number) => {
      this.aim(goal, from(), ratio);
      this.show();
    };
    const onComplete = () => {
      this.animation = undefined;
      this.jump(goal);
      this.owner.event(ListEvent.SCROLL_END);
    };
    const onCancel = () => (this.animation = undefined);
    const options = { owner: this, ease: Ease.cubicOut, onComplete, onCancel };
    this.animation = tweenMs.value(0, 1, this.scrollMs, show, options);
  }

  /** Stands still where it is, and lets go of the finger. */
  stop(): void {
    this.scrollTo(() => ({}));
  }

  /** For the owner: tells the sizes of view and content. */
  setExtent(viewWidth: number, viewHeight: number, width: number, height: number): void {
    Object.assign(this.horizontal, { view: viewWidth, content: width });
    Object.assign(this.vertical, { view: viewHeight, content: height });
    for (const axis of this.axes) {
      // A finger or a glide may hold it a little past an end, but not in the void.
      const give = this.isDragged || this.gliding ? this.elasticDistance : 0;
      if (Math.abs(axis.overshoot) > give) axis.shift(-axis.overshoot);
    }
    this.show();
  }

  /** For the owner: content before the view has grown by so much, and the picture must not move. */
  shift(x: number, y: number): void {
    this.horizontal.shift(x);
    this.vertical.shift(y);
    this.shifted.x += x;
    this.shifted.y += y;
  }

  /** A place in the content, which stays on its row when the content before it grows. */
  private mark(x: number, y: number): () => PointLike {
    this.host.sync();
    const { x: shiftedX, y: shiftedY } = this.shifted;
    return () => ({ x: x + (this.shifted.x - shiftedX), y: y + (this.shifted.y - shiftedY) });
  }

  private current(axis: ScrollAxis): ScrollAxis {
    this.host.sync();
    return axis;
  }

  /** Content that fits stays put, unless somebody waits for a pull. */
  private gives(axis: ScrollAxis): boolean {
    const pulls = [ListEvent.PULL_UP_RELEASE, ListEvent.PULL_DOWN_RELEASE];
    return axis.enabled && (axis.scrolls || pulls.some((name) => this.owner.hasListener(name)));
  }

  private aim(goal: ScrollGoal, from: PointLike, ratio: number): void {
    const { x = from.x, y = from.y } = goal();
    // A share of nothing is no number.
    this.horizontal.pos = lerp(from.x, this.horizontal.within(x || 0), ratio);
    this.vertical.pos = lerp(from.y, this.vertical.within(y || 0), ratio);
  }

  private jump(goal: ScrollGoal): void {
    for (let round = 0; round < MOST_AIMS; round++) {
      this.aim(goal, this.shown, 1);
      if (!this.show()) return;
    }
  }

  /** True when it has moved. */
  private show(): boolean {
    const { pos: x } = this.horizontal;
    const { pos: y } = this.vertical;
    if (x === this.shown.x && y === this.shown.y) return false;
    Object.assign(this.shown, { x, y });
    this.host.moved(x, y);
    this.owner.event(ListEvent.SCROLL);
    return true;
  }

  private halt(): void {
    this.animation?.stop();
    this.finger = this.grip = undefined;
    this.gliding = false;
    for (const axis of this.axes) axis.speed = 0;
    clock.off("tweens", this, this.glide);
  }

  private onPress(pointer: Pointer): void {
    // What another finger moves is not meant.
    if (this.isDragged) return pointer.cancelClick();
    if (!this.touchEffect || !this.overflows) return;
    if (this.axes.some((axis) => Math.abs(axis.speed) > CATCH_SPEED)) pointer.cancelClick();
    const wasMoving = this.isScrolling;
    const pressedAt = stage.input.time;
    this.halt();
    pointer.follow(
      this.owner,
      (moved) => this.onMove(moved, pressedAt),
      (lifted) => this.onRelease(lifted, wasMoving),
    );
  }

  private onMove(pointer: Pointer, pressedAt: number): void {
    if (!this.touchEffect) return;
    if (this.grip ? pointer.id !== this.finger : !this.beginDrag(pointer, pressedAt)) return;
    const from = this.grip as PointLike;
    const to = (this.grip = this.owner.globalToLocal(pointer.stageX, pointer.stageY));
    const pull = (axis: ScrollAxis, by: number) =>
      this.gives(axis) && axis.pull(by, stage.input.time, this.elasticDistance);
    pull(this.horizontal, from.x - to.x);
    pull(this.vertical, from.y - to.y);
    this.show();
  }

  private beginDrag(pointer: Pointer, pressedAt: number): boolean {
    const { movedX, movedY, stageX, stageY } = pointer;
    const moved = Math.hypot(movedX, movedY);
    const along = Math.abs(movedX) > Math.abs(movedY) ? this.horizontal : this.vertical;
    // Of nested panes only one follows a finger.
    if (!pointer.isDrag || !this.gives(along) || !pointer.claim()) return false;
    // Since the press another finger may have thrown it, or code have sent it somewhere.
    this.halt();
    this.finger = pointer.id;
    // It starts from the edge of the slop, without a jump.
    const back = 1 - TAP_DRIFT / moved;
    this.grip = this.owner.globalToLocal(stageX - movedX * back, stageY - movedY * back);
    // The first move that is told may be that of a whole frame.
    const since = Math.max(pressedAt, stage.input.time - clock.delta);
    for (const axis of this.axes) axis.grab(since, this.elasticDistance);
    return true;
  }

  private onRelease(pointer: Pointer, wasMoving: boolean): void {
    const dragged = pointer.id === this.finger;
    if (dragged) this.finger = this.grip = undefined;
    else if (this.isDragged || this.gliding) return pointer.cancelClick();
    else if (!wasMoving || this.animation) return;
    this.gliding = true;
    clock.on("tweens", this, this.glide);
    if (!dragged) return;
    for (const axis of this.axes) axis.letGo(stage.input.time);
    const over = this.horizontal.overshoot + this.vertical.overshoot;
    if (over >= PULL_DISTANCE) this.owner.event(ListEvent.PULL_UP_RELEASE);
    if (over <= -PULL_DISTANCE) this.owner.event(ListEvent.PULL_DOWN_RELEASE);
    if (!this.restsAt) return;
    const { pos, thrownTo, view } = this.horizontal;
    this.setPosX(this.restsAt(clamp(thrownTo, pos - view / 2, pos + view / 2)), true);
  }

  private glide(_now: number, passedMs: number): void {
    const moving = this.axes.map((axis) => axis.glide(passedMs, this.elasticDistance));
    this.show();
    if (moving.includes(true) || !this.gliding) return;
    this.halt();
    this.owner.event(ListEvent.SCROLL_END);
  }

  private onWheel(pointer: Pointer): void {
    if (!this.touchEffect || this.isDragged) return;
    const by = pointer.delta / stage.screenScale;
    if (this.vertical.scrolls) this.posY += by;
    else if (this.horizontal.scrolls) this.posX += by;
    else return;
    pointer.stopPropagation();
    this.owner.event(ListEvent.SCROLL_END);
  }
}

function shareOf(axis: ScrollAxis): number {
  return axis.max > 0 ? axis.within(axis.pos) / axis.max : 0;
}

import { clock, releaseOwner } from "../../core";
import { NodeEvent } from "../../display/NodeEvent";
import { VectorGraphics } from "../../display/VectorGraphics";
import { UIComponent } from "../UIComponent";
import type { UIObject } from "../UIObject";
import { EdgeFades } from "./EdgeFades";
import type { ScrollAxis } from "./ScrollAxis";
import { ScrollPane } from "./ScrollPane";

const MUCH_ROOM = 400;
/** The shares of a child before the edge that show it to be cut. */
const PLAINLY_CUT = { from: 0.1, to: 0.8 };
/** Less is only a margin. */
const LEAST_HIDDEN = 40;
/** Cells that stand side by side are narrow: the sign for more covers less of the last one. */
const SIGN_ACROSS = 0.7;

/** A component whose children scroll. It clips them only while they do not fit. */
export abstract class UIScrollable extends UIComponent {
  /** The colour that content fades into at a point of the list's edge. The kit sets it; without one the edge is hard. */
  static groundBehind: ((node: UIObject, x: number, y: number) => string | undefined) | undefined;

  /** Draws where content ends early, at `top`: on the list's graphics. The kit sets it. */
  static fillRoom: ((list: UIScrollable, top: number) => void) | undefined;

  /** Draws a sign above 0, 0 that more lies below: for an edge that shows no row cut or fading. The kit sets it. */
  static drawMore: ((pen: VectorGraphics) => void) | undefined;

  readonly scrollPane: ScrollPane = new ScrollPane(this, {
    sync: () => this.sync(),
    moved: (x, y) => this.scrolled(x, y),
  });
  /** It hears presses only to scroll. */
  override tapArea = 0;

  private clipsForScrolling = false;
  private fades: EdgeFades | undefined = undefined;
  private more: VectorGraphics | undefined = undefined;
  /** Where its content ends, and the list itself, if that leaves much room. */
  private roomTop = Infinity;
  private roomEnd = Infinity;

  override get onlyScrolls(): boolean {
    return this.opaque !== true && !super.hears;
  }

  override get hears(): boolean {
    return super.hears || (this.scrollPane.touchEffect && this.scrollPane.overflows);
  }

  /** Its own work with presses makes nothing of a tap. */
  override listensFor(type: "click" | "down"): boolean {
    return type === NodeEvent.DOWN
      ? this.hasListener(type, this, this.scrollPane)
      : super.listensFor(type);
  }

  override dispose(): void {
    releaseOwner(this.scrollPane);
    super.dispose();
  }

  /** Brings the content up to date. */
  protected sync(): void {
    if (!this.destroyed) this.settle();
  }

  protected scrolled(x: number, y: number): void {
    this.inner.position.set(-x, -y);
    this.fade();
  }

  protected setContentSize(width: number, height: number): void {
    this.scrollPane.setExtent(this._width, this._height, width, height);
    const { overflows } = this.scrollPane;
    if (this.destroyed) return;
    if (overflows !== this.clipsForScrolling) this.clipped = this.clipsForScrolling = overflows;
    this.fade();
    const leavesRoom = this.scrollPane.vertical.enabled && this._height - height > MUCH_ROOM;
    const [top, end] = leavesRoom ? [height, this._height] : [Infinity, Infinity];
    if (top === this.roomTop && end === this.roomEnd) return;
    this.roomTop = top;
    this.roomEnd = end;
    clock.once("layout", this, this.drawRoom);
  }

  private drawRoom(): void {
    this.graphics.clear();
    if (this.roomTop < Infinity) UIScrollable.fillRoom?.(this, this.roomTop);
  }

  /** Once the frame's layout stands: the ground is asked for its place. */
  private fade(): void {
    if (UIScrollable.groundBehind && (this.fades || this.clipsForScrolling))
      clock.once("layout", this, this.drawFades);
  }

  private drawFades(): void {
    const { horizontal, vertical } = this.scrollPane;
    const axis = [vertical, horizontal].find(({ enabled, scrolls }) => enabled && scrolls);
    if (!this.fades) {
      this.fades = new EdgeFades();
      // Over the children, which then lie in a container of their own.
      this.inner.parent?.addChild(this.addDrawing(this.fades.view));
    }
    this.fades.view.visible = axis !== undefined;
    if (!axis) return;
    const ground = (x: number, y: number) => UIScrollable.groundBehind?.(this, x, y);
    this.fades.place(this.width, this.height, axis === horizontal, ground);
    this.fades.follow(axis);
    this.tellMore(this.fades, axis);
  }

  /** Until somebody scrolls, an edge between two rows looks like the end of the list. Where no finger scrolls there is nothing to tell. */
  private tellMore(fades: EdgeFades, axis: ScrollAxis): void {
    const { touchEffect, horizontal } = this.scrollPane;
    const { pos, max, view, endless } = axis;
    const isAcross = axis === horizontal;
    const isUntold = this.touchable && touchEffect && !endless && pos < 1 && max > LEAST_HIDDEN;
    // Side by side, cells have air between them, in which nothing is seen to fade.
    const mustBeCut = isAcross || fades.isHard(1);
    const isShown =
      isUntold &&
      !(mustBeCut ? this.cutsChildAt(view, isAcross) : this.hasChildAt(view - fades.length / 2));
    if (isShown && !this.more && UIScrollable.drawMore) {
      this.more = new VectorGraphics();
      UIScrollable.drawMore(this.more);
      fades.view.addChild(this.more.view);
    }
    if (!this.more) return;
    this.more.view.visible = isShown;
    this.more.view.rotation = isAcross ? -Math.PI / 2 : 0;
    this.more.view.scale.set(isAcross ? SIGN_ACROSS : 1);
    if (isAcross) this.more.view.position.set(view, this.height / 2);
    else this.more.view.position.set(this.width / 2, view);
  }

  /** Something that is seen to fade. */
  private hasChildAt(place: number): boolean {
    return this.children.some(
      ({ visible, y, height }) => visible && y < place && place < y + height,
    );
  }

  /** What is larger than the view is cut anywhere. */
  private cutsChildAt(edge: number, isAcross: boolean): boolean {
    return this.children.some(({ visible, x, y, width, height }) => {
      const [from, size] = isAcross ? [x, width] : [y, height];
      const seen = (edge - from) / size;
      const isPlain = seen >= PLAINLY_CUT.from && seen <= PLAINLY_CUT.to;
      return visible && (isPlain || size > edge);
    });
  }
}

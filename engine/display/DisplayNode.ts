import { Container, Graphics, GraphicsContext, Matrix, type ObservablePoint } from "pixi.js";
import { EventDispatcher, Point, Rectangle, releaseOwner } from "../core";
import { type ColourMatrix, filterOf } from "./colourMatrix";
import { NodeEvent } from "./NodeEvent";
import { VectorGraphics } from "./VectorGraphics";

/** A node's own drawing lies behind every child, whatever the child's order. */
const BEHIND_CHILDREN = -1e9;

/** In a node's own space: from farther away no tap means it, however small it is drawn. */
const FAR = 200;

/** A PixiJS container that knows the node which holds it. */
class Held extends Container {
  constructor(readonly node: DisplayNode) {
    super();
  }
}

let unitSquare: GraphicsContext | undefined;

/** Whether this mask only cuts at a node's rectangle. */
export const isClip = (mask: unknown): mask is Graphics =>
  mask instanceof Graphics && mask.context === unitSquare;

/**
 * A node of the display tree. It holds one PixiJS container, whose list of children is the only
 * one; its size is what it is told, never the bounds of what it draws.
 */
export class DisplayNode extends EventDispatcher {
  declare readonly container: Container;
  /** The container's own point: worlds move thousands of nodes a frame, and this saves a step for each. */
  declare private readonly ownPoint: ObservablePoint;
  declare name: string;
  /** Free for the owner. */
  declare data: unknown;
  /** Off: taps pass through this node and its children to what lies behind. */
  declare mouseEnabled: boolean;
  /**
   * Whether the node is hit on its whole rectangle or only where a child is. Left open, it is hit
   * on its rectangle while somebody listens for its taps or presses.
   */
  declare opaque: boolean | undefined;
  /** A window: a tap on a thing in it that nobody hears ends here, and reaches nothing behind. */
  declare holdsTaps: boolean;
  /** The least width and height, on the stage, on which the node is tapped while it `hears`. */
  declare tapArea: number;
  /** Follows a finger that presses it. */
  declare draggable: boolean;
  /** Where dragging keeps the node, in the parent's space. */
  declare dragBounds: Rectangle | null;

  declare protected _width: number;
  declare protected _height: number;
  declare protected _onStage: boolean;
  /** Where the children lie: the container itself, or one inside it that scrolls. */
  declare private host: Container;
  /** How many of the host's first children are drawings and no nodes. */
  declare private drawings: number;
  declare private _destroyed: boolean;
  declare private _graphics: VectorGraphics | undefined;
  declare private clipShape: Graphics | undefined;
  declare private _colourMatrix: ColourMatrix | null;
  declare private _marks: Record<string, unknown> | undefined;

  /**
   * The fields get their values here: a browser takes ten times as long for one that is declared with
   * its value, where the class has hundreds of subclasses.
   */
  constructor() {
    super();
    this.container = new Held(this);
    this.ownPoint = this.container.position;
    this.name = "";
    this.data = undefined;
    this.mouseEnabled = true;
    this.opaque = undefined;
    this.holdsTaps = false;
    this.tapArea = 0;
    this.draggable = false;
    this.dragBounds = null;
    this._width = 0;
    this._height = 0;
    this._onStage = false;
    this.host = this.container;
    this.drawings = 0;
    this._destroyed = false;
    this._graphics = undefined;
    this.clipShape = undefined;
    this._colourMatrix = null;
    this._marks = undefined;
  }

  get x(): number {
    return this.ownPoint.x;
  }
  set x(value: number) {
    this.ownPoint.x = value;
  }

  get y(): number {
    return this.ownPoint.y;
  }
  set y(value: number) {
    this.ownPoint.y = value;
  }

  get width(): number {
    return this._width;
  }
  set width(value: number) {
    this.setSize(value, this._height);
  }

  get height(): number {
    return this._height;
  }
  set height(value: number) {
    this.setSize(this._width, value);
  }

  /** Its size as the layout last left it. Reading it settles nothing: `RESIZE` tells of another. */
  get lastSize(): { width: number; height: number } {
    return { width: this._width, height: this._height };
  }

  get scaleX(): number {
    return this.container.scale.x;
  }
  set scaleX(value: number) {
    this.container.scale.x = value;
  }

  get scaleY(): number {
    return this.container.scale.y;
  }
  set scaleY(value: number) {
    this.container.scale.y = value;
  }

  /** Both scales at once, for tweens and declarations. */
  get scale(): number {
    return this.scaleX;
  }
  set scale(value: number) {
    this.setScale(value, value);
  }

  /** In pixels: the point of the node that stands at `x`, `y`. */
  get pivotX(): number {
    return this.container.pivot.x;
  }
  set pivotX(value: number) {
    this.container.pivot.x = value;
  }

  get pivotY(): number {
    return this.container.pivot.y;
  }
  set pivotY(value: number) {
    this.container.pivot.y = value;
  }

  /** Degrees, clockwise. */
  get rotation(): number {
    return this.container.angle;
  }
  set rotation(value: number) {
    this.container.angle = value;
  }

  get alpha(): number {
    return this.container.alpha;
  }
  set alpha(value: number) {
    this.container.alpha = value;
  }

  /** Multiplies its colours and those of its children: so it stands in the dark and stays solid. */
  get tint(): string | number {
    return this.container.tint;
  }
  set tint(colour: string | number) {
    this.container.tint = colour;
  }

  get visible(): boolean {
    return this.container.visible;
  }
  set visible(value: boolean) {
    this.container.visible = value;
  }

  /** On stage, and hidden neither itself nor by a parent. */
  get isShowing(): boolean {
    for (let at: Container | null = this.container; at; at = at.parent)
      if (!at.visible) return false;
    return this._onStage;
  }

  /** False while a picture that it shows is still loading or being drawn. Figures do not count. */
  get hasPixels(): boolean {
    this.settle();
    return this.children.every((child) => !child.container.visible || child.hasPixels);
  }

  /** Higher numbers are drawn later; equal ones keep their order. */
  get zOrder(): number {
    return this.container.zIndex;
  }
  set zOrder(value: number) {
    this.container.zIndex = value;
  }

  /** How it and its children meet what lies behind. Each change on the screen costs a draw call. */
  set blend(mode: "normal" | "add" | "multiply") {
    this.container.blendMode = mode;
  }

  /** Its children are batched apart: moving it costs nothing for each of them, but a draw call or two. */
  set isBatchedApart(apart: boolean) {
    // Without a page nothing is drawn, and the group's list of changed nodes would grow for ever.
    if (globalThis.document) this.container.isRenderGroup = apart;
  }

  get colourMatrix(): ColourMatrix | null {
    return this._colourMatrix;
  }
  set colourMatrix(matrix: ColourMatrix | null) {
    this._colourMatrix = matrix;
    this.filterBy(matrix);
  }

  /** What lies outside the node's rectangle is neither drawn nor hit. */
  get clipped(): boolean {
    return this.clipShape !== undefined;
  }
  set clipped(on: boolean) {
    if (on === this.clipped) return;
    if (on) {
      unitSquare ??= new GraphicsContext().rect(0, 0, 1, 1).fill(0xffffff);
      this.clipShape = this.addDrawing(new Graphics(unitSquare));
      this.clipShape.scale.set(this._width, this._height);
      this.container.mask = this.clipShape;
    } else if (this.clipShape) {
      this.container.mask = null;
      this.removeDrawing(this.clipShape);
      this.clipShape = undefined;
    }
  }

  get graphics(): VectorGraphics {
    if (!this._graphics) {
      this._graphics = new VectorGraphics();
      this.addDrawing(this._graphics.view);
    }
    return this._graphics;
  }

  /** Free marks that callers set and look for, such as `dontCloseMe`. */
  get marks(): Record<string, unknown> {
    return (this._marks ??= {});
  }

  get parent(): DisplayNode | null {
    const above = this.container.parent;
    return above instanceof Held ? above.node : null;
  }

  get onStage(): boolean {
    return this._onStage;
  }

  get destroyed(): boolean {
    return this._destroyed;
  }

  get isDisposed(): boolean {
    return this._destroyed;
  }

  get numChildren(): number {
    return this.host.children.length - this.drawings;
  }

  /** A copy, from the back to the front. */
  get children(): DisplayNode[] {
    const all = this.ordered();
    const nodes: DisplayNode[] = [];
    for (let at = this.drawings; at < all.length; at++) nodes.push((all[at] as Held).node);
    return nodes;
  }

  /** Whether a tap on this node ends here unheard, as on a disabled button. */
  get swallowsTaps(): boolean {
    return false;
  }

  /** Whether a tap or a press on it does something. */
  get hears(): boolean {
    return this.draggable || this.listensFor(NodeEvent.CLICK) || this.listensFor(NodeEvent.DOWN);
  }

  /** It has just come: no tap can be meant for it, or for anything in it, yet. */
  get isSurprise(): boolean {
    return false;
  }

  /** It takes presses to scroll; a tap on it is meant for what lies behind. */
  get onlyScrolls(): boolean {
    return false;
  }

  /** Something that is seen, and no mere box. It passes taps on, but never into another window. */
  get isThing(): boolean {
    return false;
  }

  setXY(x: number, y: number): this {
    this.ownPoint.set(x, y);
    return this;
  }

  setScale(x: number, y = x): this {
    this.container.scale.set(x, y);
    return this;
  }

  setPivot(x: number, y: number): this {
    this.container.pivot.set(x, y);
    return this;
  }

  setSize(width: number, height: number): this {
    if (width === this._width && height === this._height) return this;
    this._width = width;
    this._height = height;
    this.announceSize();
    return this;
  }

  addChild<T extends DisplayNode>(child: T): T {
    return this.addChildAt(child, Infinity);
  }

  /** A child of another parent moves here; one of this parent only changes its place. */
  addChildAt<T extends DisplayNode>(child: T, index: number): T {
    if (child.contains(this)) throw new Error(`"${child.name}" cannot lie inside itself`);
    // A load or a wait may end after either side has gone.
    if (child._destroyed || this._destroyed) return child;
    const moves = child.parent === this;
    if (moves) this.host.removeChild(child.container);
    else child.removeFromParent();

    // Only now do its drawings need an order: a leaf is never sorted.
    if (this.numChildren === 0) for (const own of this.host.children) own.zIndex = BEHIND_CHILDREN;
    if (index >= this.numChildren) this.host.addChild(child.container);
    else {
      this.ordered();
      this.host.addChildAt(child.container, this.drawings + Math.max(0, index));
    }
    if (child.zOrder !== 0) this.host.sortableChildren = true;
    this.host.sortDirty = this.host.sortableChildren;
    this.childrenChanged(child);
    child.parentChanged();
    if (!moves) child.setOnStage(this._onStage);
    return child;
  }

  removeChild<T extends DisplayNode>(child: T, dispose = false): T {
    if (child.parent !== this) return child;
    if (dispose) {
      child.dispose();
      return child;
    }
    this.host.removeChild(child.container);
    this.childrenChanged(child);
    child.parentChanged();
    child.setOnStage(false);
    return child;
  }

  removeChildAt(index: number, dispose = false): DisplayNode {
    return this.removeChild(this.getChildAt(index), dispose);
  }

  removeChildren(dispose = false): void {
    for (const child of this.children) this.removeChild(child, dispose);
  }

  removeFromParent(): void {
    this.parent?.removeChild(this);
  }

  getChildAt(index: number): DisplayNode {
    const child = index >= 0 ? this.ordered()[this.drawings + index] : undefined;
    if (!child) throw new Error(`"${this.name}" has no child ${index}`);
    return (child as Held).node;
  }

  getChildByName(name: string): DisplayNode | null {
    return this.children.find((child) => child.name === name) ?? null;
  }

  /** -1 for a node that is no child. */
  getChildIndex(child: DisplayNode): number {
    return child.parent === this ? this.ordered().indexOf(child.container) - this.drawings : -1;
  }

  /** True for the node itself and for all that lies inside it. */
  contains(node: DisplayNode | null | undefined): boolean {
    for (let at = node; at; at = at.parent) if (at === this) return true;
    return false;
  }

  /** From this node's space, whose origin is its upper left corner, to the stage's. */
  localToGlobal(x = 0, y = 0, out = new Point()): Point {
    return through(this.toStage(), x, y, out);
  }

  globalToLocal(x = 0, y = 0, out = new Point()): Point {
    return through(this.toStage().invert(), x, y, out);
  }

  /** From this node's space to another node's. */
  localToNode(other: DisplayNode, x = 0, y = 0, out = new Point()): Point {
    this.localToGlobal(x, y, out);
    return other.globalToLocal(out.x, out.y, out);
  }

  /** Without arguments: the node's own rectangle on the stage. */
  localToGlobalRect(x = 0, y = 0, width = this.width, height = this.height): Rectangle {
    const matrix = this.toStage();
    return between(through(matrix, x, y), through(matrix, x + width, y + height));
  }

  globalToLocalRect(x: number, y: number, width: number, height: number): Rectangle {
    const matrix = this.toStage().invert();
    return between(through(matrix, x, y), through(matrix, x + width, y + height));
  }

  /**
   * The topmost visible, touchable node under a point of this node's space. The small controls
   * before it that lie beside the point enter themselves in `missed`.
   */
  hitTest(x: number, y: number, missed?: DisplayNode[]): DisplayNode | null {
    if (!this.container.visible || !this.mouseEnabled) return null;
    if (this.clipShape && !this.covers(x, y)) return null;
    const all = this.ordered();
    const inHost = this.host === this.container ? { x, y } : into(this.host, x, y);
    for (let at = all.length - 1; at >= this.drawings; at--) {
      const child = all[at] as Held;
      if (!child.visible) continue;
      child.node.settle();
      const point = into(child, inHost.x, inHost.y);
      const hit = child.node.hitTest(point.x, point.y, missed);
      if (hit) return this.swallowsTaps ? this : hit;
    }
    const { opaque, hears } = this;
    if ((opaque ?? hears) && this.covers(x, y)) return this;
    // What belongs to a control is tapped with it, also where it reaches beyond its edge.
    if ((hears || this.holdsTaps || this.swallowsTaps) && this.showsAt(x, y)) return this;
    if (missed && hears && opaque !== false && this.tapArea > 0 && this.covers(x, y, FAR))
      missed.push(this);
    return null;
  }

  /** Whether somebody waits for its taps, or for its presses. */
  listensFor(type: typeof NodeEvent.CLICK | typeof NodeEvent.DOWN): boolean {
    return this.hasListener(type);
  }

  /** Without its children, they are only taken out and live on. */
  destroy(withChildren = true): void {
    if (!withChildren) this.removeChildren();
    this.dispose();
  }

  /** Ends the node and its children, with their listeners, timers and tweens. Subclasses override this. */
  dispose(): void {
    if (this._destroyed) return;
    this._destroyed = true;
    this._onStage = false;
    for (const child of this.children) child.dispose();
    this.removeFromParent();
    this.event(NodeEvent.REMOVED);
    this.offAll();
    releaseOwner(this);
    this.clipped = false;
    this._graphics?.destroy();
    // The container itself stays whole, so that a late move is harmless.
    for (const drawing of this.container.removeChildren()) {
      if (drawing !== this.host) drawing.destroy({ children: true });
    }
    this.drawings = 0;
    // What is batched apart, or drawn as a root of its own, has buffers on the graphics card.
    this.container.renderGroup?.instructionSet.destroy();
    this.container.isRenderGroup = false;
  }

  /** Adds what the node itself shows (a sprite, a text). It is destroyed with the node; its texture is not. */
  protected addDrawing<T extends Container>(drawing: T): T {
    const scrolls = this.host !== this.container;
    if (!scrolls && this.numChildren > 0) drawing.zIndex = BEHIND_CHILDREN;
    this.container.addChildAt(
      drawing,
      scrolls ? this.container.children.length - 1 : this.drawings++,
    );
    return drawing;
  }

  protected removeDrawing(drawing: Container): void {
    if (drawing.parent !== this.container) return;
    if (this.host === this.container) this.drawings--;
    drawing.destroy({ children: true });
  }

  /**
   * A container around the children, made on first use: move it to scroll them, scale it to shrink
   * them. Conversions and hit tests go through it.
   */
  protected get inner(): Container {
    if (this.host === this.container) {
      const children = this.children;
      this.host = this.container.addChild(new Held(this));
      for (const child of children) this.host.addChild(child.container);
      this.drawings = 0;
    }
    return this.host;
  }

  /** Runs when the size has changed, before the `RESIZE` event. */
  protected resized(): void {}

  /** Runs when `child` came, left or changed its place in the order. */
  protected childrenChanged(_child: DisplayNode): void {}

  /** Runs when the node has another parent, or the parent another size. */
  protected parentChanged(): void {}

  /** Runs when the node comes on stage or leaves it, before the event. */
  protected stageChanged(): void {}

  /** Brings a pending layout up to date. Plain nodes have none. */
  protected settle(): void {}

  protected announceSize(): void {
    this.clipShape?.scale.set(this._width, this._height);
    this.resized();
    if (this.numChildren > 0) for (const child of this.children) child.parentChanged();
    this.event(NodeEvent.RESIZE);
  }

  protected filterBy(matrix: ColourMatrix | null): void {
    if (matrix) this.container.filters = [filterOf(matrix)];
    else if (this.container.filters?.length) this.container.filters = [];
  }

  private ordered(): Container[] {
    this.host.sortChildren();
    return this.host.children;
  }

  private showsAt(x: number, y: number): boolean {
    if (this.clipShape && !this.covers(x, y)) return false;
    if ((this.opaque ?? this.isThing) && this.covers(x, y)) return true;
    const inHost = this.host === this.container ? { x, y } : into(this.host, x, y);
    return this.ordered().some((child, at) => {
      if (at < this.drawings || !child.visible || !(child as Held).node.mouseEnabled) return false;
      const point = into(child, inHost.x, inHost.y);
      return (child as Held).node.showsAt(point.x, point.y);
    });
  }

  private covers(x: number, y: number, around = 0): boolean {
    const { _width: width, _height: height } = this;
    return x >= -around && y >= -around && x < width + around && y < height + around;
  }

  private toStage(): Matrix {
    for (let node = this.parent; node; node = node.parent) node.settle();
    this.settle();
    const matrix = new Matrix();
    // The stage's own offset (a soft keyboard is up) is no part of stage coordinates.
    for (
      let at: Container | null = this.container;
      at && (at.parent || !this._onStage);
      at = at.parent
    ) {
      at.updateLocalTransform();
      matrix.prepend(at.localTransform);
    }
    return matrix;
  }

  protected setOnStage(on: boolean): void {
    if (on === this._onStage || this._destroyed) return;
    this._onStage = on;
    this.stageChanged();
    this.event(on ? NodeEvent.ADDED : NodeEvent.REMOVED);
    // A listener may have moved this node or its children meanwhile.
    if (this.numChildren > 0) {
      for (const child of this.children) if (child.parent === this) child.setOnStage(this._onStage);
    }
  }
}

function into(container: Container, x: number, y: number): { x: number; y: number } {
  container.updateLocalTransform();
  return container.localTransform.applyInverse({ x, y });
}

function through({ a, b, c, d, tx, ty }: Matrix, x: number, y: number, out = new Point()): Point {
  out.setTo(a * x + c * y + tx, b * x + d * y + ty);
  return out;
}

function between(a: Point, b: Point): Rectangle {
  return new Rectangle(
    Math.min(a.x, b.x),
    Math.min(a.y, b.y),
    Math.abs(a.x - b.x),
    Math.abs(a.y - b.y),
  );
}

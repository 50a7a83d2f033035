import { callGuarded, clock, type Owner, type Rectangle } from "../core";
import { type ColourMatrix, GREY } from "../display/colourMatrix";
import { DisplayNode } from "../display/DisplayNode";
import { NodeEvent } from "../display/NodeEvent";
import type { Pointer } from "../display/Pointer";
import { stage } from "../display/stage";
import { type Item, pin, type Slot } from "./layout";
import { isPinned, isPlacementKey, type Placement, type Size } from "./placement";

type Values<T> = {
  [K in keyof T as T[K] extends (...args: never[]) => unknown ? never : K]?: T[K];
};

/** What a declaration or `set` may say of an object: its placement and any of its properties. */
export type Props<T extends UIObject = UIObject> = Placement & Values<T>;

/** Objects that size themselves by one another settle in two or three rounds; more is a ring. */
const MOST_ROUNDS = 20;

/** A thumb needs this much, however small the drawing is. */
const TAP_AREA = 96;

const NOTHING: Size = { width: 0, height: 0 };

/** The uppermost objects of all layouts that are out of date. */
const unsettled = new Set<UIObject>();

/**
 * A node that takes part in layout. Changes only mark it; its place and size are worked out when
 * somebody reads them, and before a frame is drawn or a tap is tested.
 *
 * A subclass overrides `measure` to tell how large its content is, calls `invalidate` when that
 * content changes, and draws itself in `arranged`.
 */
export class UIObject extends DisplayNode implements Item {
  /** Sounds the tap of whatever is a control: buttons, items of lists, cells. The game sets it. */
  static clickSound: (() => void) | undefined;

  /** Change it through `set`. */
  declare readonly placement: Placement;
  /** Free text. */
  declare tooltips: string;
  /** The text that the declaration leaves here for the code. */
  declare customData: string;
  /** Made by its component's declaration, not added later. */
  declare declared: boolean;

  declare private _x: number;
  declare private _y: number;
  declare private _offsetX: number;
  declare private _offsetY: number;
  declare private _scaleX: number;
  declare private _scaleY: number;
  declare private _pivotX: number;
  declare private _pivotY: number;
  declare private _pivotAsAnchor: boolean;
  declare private _visible: boolean;
  declare private _internalVisible: boolean;
  declare private _grayed: boolean;
  declare private _enabled: boolean;
  /** Where the layout last put it: a move by code holds until the layout has another answer. */
  declare private laidX: number;
  declare private laidY: number;
  declare private dirty: boolean;
  declare private arranging: boolean;
  declare private natural: Size | undefined;
  declare private atWidth: Size | undefined;

  /** Its fields get their values here for the reason that `DisplayNode` tells. */
  constructor() {
    super();
    this.placement = {};
    this.tooltips = "";
    this.customData = "";
    this.declared = false;
    this.tapArea = TAP_AREA;
    this._x = 0;
    this._y = 0;
    this._offsetX = 0;
    this._offsetY = 0;
    this._scaleX = 1;
    this._scaleY = 1;
    this._pivotX = 0;
    this._pivotY = 0;
    this._pivotAsAnchor = false;
    this._visible = true;
    this._internalVisible = true;
    this._grayed = false;
    this._enabled = true;
    this.laidX = NaN;
    this.laidY = NaN;
    this.dirty = false;
    this.arranging = false;
    this.natural = undefined;
    this.atWidth = undefined;
    this.invalidate();
  }

  /** Brings every layout up to date. */
  static settleAll(): void {
    if (unsettled.size > 0) UIObject.settleInside();
  }

  /** Only those of a node and of what lies inside it. */
  static settleInside(node?: DisplayNode): void {
    const find = () => Array.from(unsettled).filter((object) => !node || node.contains(object));
    for (let round = 0, pending = find(); pending.length > 0; round++, pending = find()) {
      if (round === MOST_ROUNDS) {
        for (const object of pending) unsettled.delete(object);
        throw new Error(`the layout of "${pending[0].name}" does not settle`);
      }
      for (const object of pending) {
        object.settle();
        unsettled.delete(object);
      }
    }
  }

  /** UI objects are nodes of the one display tree. */
  get displayObject(): DisplayNode {
    return this;
  }

  override get x(): number {
    this.settle();
    return this._x;
  }
  override set x(value: number) {
    this.setXY(value, this.y);
  }

  override get y(): number {
    this.settle();
    return this._y;
  }
  override set y(value: number) {
    this.setXY(this.x, value);
  }

  /** A shift from where it lies, for motion: the layout does not see it. */
  get offsetX(): number {
    return this._offsetX;
  }
  set offsetX(value: number) {
    this._offsetX = value;
    this.transform();
  }

  get offsetY(): number {
    return this._offsetY;
  }
  set offsetY(value: number) {
    this._offsetY = value;
    this.transform();
  }

  override get width(): number {
    this.settle();
    return this._width;
  }
  override set width(value: number) {
    this.place("width", value);
  }

  override get height(): number {
    this.settle();
    return this._height;
  }
  override set height(value: number) {
    this.place("height", value);
  }

  get actualWidth(): number {
    return this.width * Math.abs(this._scaleX) * (this.placement.zoom ?? 1);
  }

  get actualHeight(): number {
    return this.height * Math.abs(this._scaleY) * (this.placement.zoom ?? 1);
  }

  override get scaleX(): number {
    return this._scaleX;
  }
  override set scaleX(value: number) {
    this.setScale(value, this._scaleY);
  }

  override get scaleY(): number {
    return this._scaleY;
  }
  override set scaleY(value: number) {
    this.setScale(this._scaleX, value);
  }

  /** On a UI object a fraction of its size: the point about which it scales and turns. */
  override get pivotX(): number {
    return this._pivotX;
  }
  override set pivotX(value: number) {
    this.setPivot(value, this._pivotY, this._pivotAsAnchor);
  }

  override get pivotY(): number {
    return this._pivotY;
  }
  override set pivotY(value: number) {
    this.setPivot(this._pivotX, value, this._pivotAsAnchor);
  }

  /** Both fractions at once: `pivot: 0.5` scales and turns about the middle. */
  get pivot(): number {
    return this._pivotX;
  }
  set pivot(value: number) {
    this.setPivot(value, value, this._pivotAsAnchor);
  }

  /** On: `x` and `y` tell where the pivot stands, not the upper left corner. */
  get pivotAsAnchor(): boolean {
    return this._pivotAsAnchor;
  }
  set pivotAsAnchor(on: boolean) {
    this.setPivot(this._pivotX, this._pivotY, on);
  }

  override get visible(): boolean {
    return this._visible;
  }
  override set visible(on: boolean) {
    this._visible = on;
    this.showOrHide();
  }

  /** Whether the controllers' pages show it. It is seen when this and `visible` are both on. */
  get internalVisible(): boolean {
    return this._internalVisible;
  }
  set internalVisible(on: boolean) {
    this._internalVisible = on;
    this.showOrHide();
  }

  /** Off: taps go to what lies behind. */
  get touchable(): boolean {
    return this.mouseEnabled;
  }
  set touchable(on: boolean) {
    this.mouseEnabled = on;
  }

  /** The look only: taps still come. */
  get grayed(): boolean {
    return this._grayed;
  }
  set grayed(on: boolean) {
    if (on === this._grayed) return;
    this._grayed = on;
    this.grayedChanged();
  }

  /** Off: grey, and taps on it are lost. */
  get enabled(): boolean {
    return this._enabled;
  }
  set enabled(on: boolean) {
    this._enabled = on;
    this.grayed = !on;
  }

  override get swallowsTaps(): boolean {
    return !this._enabled;
  }

  override get isThing(): boolean {
    return true;
  }

  /** Whether somebody waits for the taps of what it stands in. */
  get isInControl(): boolean {
    for (let at = this.parent; at && at !== stage; at = at.parent)
      if (at.listensFor(NodeEvent.CLICK) || at.listensFor(NodeEvent.DOWN)) return true;
    return false;
  }

  override listensFor(type: "click" | "down"): boolean {
    const { parent } = this;
    const idle = parent instanceof UIObject && !parent.tellsTaps(this);
    return idle ? this.hasListener(type, parent) : this.hasListener(type);
  }

  get sortingOrder(): number {
    return this.zOrder;
  }
  set sortingOrder(value: number) {
    this.zOrder = value;
  }

  /** What it says; empty for an object that has no text. */
  get text(): string {
    return "";
  }
  set text(_value: string) {}

  get title(): string {
    return this.text;
  }
  set title(value: string) {
    this.text = value;
  }

  /** The address of its picture; empty for an object that has none. */
  get icon(): string {
    return "";
  }
  set icon(_address: string) {}

  /** Sets placement and properties as a declaration does; `undefined` takes a placement back. */
  set<T extends UIObject>(this: T, props: Props<NoInfer<T>>): T {
    for (const [key, value] of Object.entries(props)) {
      if (isPlacementKey(key)) this.place(key, value as never);
      else if (value !== undefined) (this as Record<string, unknown>)[key] = value;
    }
    return this;
  }

  override setXY(x: number, y: number): this {
    if (this.declared || isPinned(this.placement)) this.settle();
    else if (this.placement.x === undefined) {
      // Added by code and placed by code: it leaves the flow of its parent.
      this.placement.x = x;
      if (this.parent instanceof UIObject) this.parent.childLayoutChanged(this);
    }
    this._x = x;
    this._y = y;
    this.transform();
    return this;
  }

  override setSize(width: number, height: number): this {
    this.place("width", width);
    this.place("height", height);
    return this;
  }

  override setScale(x: number, y = x): this {
    this._scaleX = x;
    this._scaleY = y;
    this.transform();
    return this;
  }

  /** In fractions of the size. */
  override setPivot(x: number, y: number, asAnchor = false): this {
    const moves = asAnchor || this._pivotAsAnchor;
    this._pivotX = x;
    this._pivotY = y;
    this._pivotAsAnchor = asAnchor;
    if (moves) this.invalidate();
    this.transform();
    return this;
  }

  /** Stays in the middle of its parent, whatever size either takes. */
  center(): this {
    this.place("centerX", 0);
    this.place("centerY", 0);
    return this;
  }

  /** A second handler of the same caller and function replaces the first. Bound arguments come before the pointer. */
  onClick(caller: Owner, listener: (pointer: Pointer) => unknown): this;
  onClick<A extends unknown[]>(
    caller: Owner,
    listener: NoInfer<(...args: [...A, Pointer]) => unknown>,
    args: [...A],
  ): this;
  onClick(caller: Owner, listener: (...args: never[]) => unknown, args?: unknown[]): this {
    this.on(NodeEvent.CLICK, caller, listener, args);
    return this;
  }

  offClick(caller: Owner, listener: (...args: never[]) => unknown): this {
    this.off(NodeEvent.CLICK, caller, listener);
    return this;
  }

  /** The one tap handler of a reused cell: each call replaces the last, `null` drops it. */
  setClick(listener: ((pointer: Pointer) => unknown) | null): this {
    if (listener) this.on(NodeEvent.CLICK, this, runListener, [listener]);
    else this.off(NodeEvent.CLICK, this, runListener);
    return this;
  }

  /** For a tap that does something here. Buttons sound by themselves. */
  soundTap(): void {
    UIObject.clickSound?.();
  }

  /** Runs the object's own tap handlers, as a tap on its middle would. */
  fireClick(): void {
    stage.input.fireClick(this);
  }

  /** Its rectangle in the space of another node. */
  boundsIn(other: DisplayNode): Rectangle {
    const { x, y, width, height } = this.localToGlobalRect();
    return other.globalToLocalRect(x, y, width, height);
  }

  /** The room that it asks of its parent, at a given width or at its own. */
  wanted(given?: number): Size {
    const {
      zoom = 1,
      minWidth = 0,
      maxWidth = Infinity,
      minHeight = 0,
      maxHeight = Infinity,
    } = this.placement;
    let width = given === undefined ? this.placement.width : given / zoom;
    if (width === undefined) {
      const natural = (this.natural ??= this.measure(undefined)).width;
      width = Math.min(maxWidth, Math.max(minWidth, natural));
    }
    const height =
      this.placement.height ?? Math.min(maxHeight, Math.max(minHeight, this.contentHeight(width)));
    return { width: given ?? width * zoom, height: height * zoom };
  }

  override dispose(): void {
    super.dispose();
    unsettled.delete(this);
  }

  /** The size of the content: as it comes, or wrapped into `width`. It changes nothing. */
  protected measure(_width: number | undefined): Size {
    return NOTHING;
  }

  /** Runs after `invalidate` and after a change of size, once places and sizes are final. */
  protected arranged(): void {}

  /** Tells that the content has changed, and perhaps its size. */
  protected invalidate(): void {
    if (this.destroyed) return;
    this.dirty = true;
    this.natural = this.atWidth = undefined;
    const above = this.layoutParent();
    if (above) above.invalidate();
    else {
      unsettled.add(this);
      clock.always("layout", UIObject.settleAll);
    }
  }

  /** Shows the greyed look. */
  protected grayedChanged(): void {
    this.filterBy(this.colourMatrix);
  }

  protected override filterBy(matrix: ColourMatrix | null): void {
    super.filterBy(this._grayed && this.graysByFilter() ? GREY : matrix);
  }

  /** False for an object that has a drawn look of its own for being grey. */
  protected graysByFilter(): boolean {
    return true;
  }

  /** Whether this object gives `child` its place and size. Any other child settles by itself. */
  protected laysOut(_child: UIObject): boolean {
    return false;
  }

  /** Whether its own listening on `child` is for anybody. */
  protected tellsTaps(_child: UIObject): boolean {
    return true;
  }

  /** The slots of the children that it lays out, for its final size. */
  protected childSlots(): [UIObject, Slot][] {
    return [];
  }

  /** Runs when a child may have entered or left the layout. */
  protected childLayoutChanged(_child: UIObject): void {}

  protected override parentChanged(): void {
    // A parent that lays it out has done so already, or is marked and will.
    if (this.layoutParent()) return;
    if (this.dirty || this.followsParent()) this.invalidate();
  }

  protected override settle(): void {
    for (let round = 0; unsettled.size > 0; round++) {
      const above = this.layoutParent();
      if (above) return above.settle();
      // Reading the parent's size settles the parent, which may mark this object: so it comes first.
      const { parent } = this;
      const room = parent && this.followsParent() && { width: parent.width, height: parent.height };
      if (!this.dirty || this.arranging) return;

      const done: [UIObject, resized: boolean][] = [];
      this.arranging = true;
      try {
        this.arrange(
          room ? pin(this, room.width, room.height) : { x: NaN, y: NaN, ...this.wanted() },
          done,
        );
      } finally {
        this.arranging = this.dirty = false;
        unsettled.delete(this);
      }
      if (round === MOST_ROUNDS) throw new Error(`the layout of "${this.name}" does not settle`);
      for (const [object, resized] of done) {
        if (resized && !object.destroyed) object.announceSize();
        // One object that fails to draw must not leave the rest of the screen blank.
        if (!object.destroyed) callGuarded(object.name, object.arranged, object);
      }
    }
  }

  private followsParent(): boolean {
    const { fillX = false, fillY = false } = this.placement;
    return fillX || fillY || isPinned(this.placement);
  }

  private layoutParent(): UIObject | undefined {
    const parent = this.parent;
    return parent instanceof UIObject && parent.laysOut(this) ? parent : undefined;
  }

  private place<K extends keyof Placement>(key: K, value: Placement[K]): void {
    // Where it had no place of its own, its parent or its pins have laid it, and do so no second time.
    const laid = (at: number) => (this.placement[key] === undefined ? at || 0 : 0);
    if (key === "x") this._x = (value as number | undefined) ?? laid(this.laidX);
    if (key === "y") this._y = (value as number | undefined) ?? laid(this.laidY);
    if (this.placement[key] === value) return this.transform();
    // Marked before and after: the change may take it out of its parent's layout or bring it in.
    this.layoutParent()?.invalidate();
    this.placement[key] = value;
    // The room beyond the root may change while its parent keeps its size.
    if (key === "bleed") stage.on(NodeEvent.UI_RESIZE, this, this.invalidate);
    if (key !== "width" && key !== "height") this.laidX = this.laidY = NaN;
    this.invalidate();
  }

  private contentHeight(width: number): number {
    if (this.natural?.width === width) return this.natural.height;
    if (this.atWidth?.width !== width) this.atWidth = { width, height: this.measure(width).height };
    return this.atWidth.height;
  }

  private arrange(slot: Slot, done: [UIObject, boolean][]): void {
    const zoom = this.placement.zoom ?? 1;
    const resized = slot.width / zoom !== this._width || slot.height / zoom !== this._height;
    this._width = slot.width / zoom;
    this._height = slot.height / zoom;
    const x = slot.x + (this._pivotAsAnchor ? this._pivotX * slot.width : 0);
    const y = slot.y + (this._pivotAsAnchor ? this._pivotY * slot.height : 0);
    if (!Number.isNaN(x) && x !== this.laidX) this._x = this.laidX = x;
    if (!Number.isNaN(y) && y !== this.laidY) this._y = this.laidY = y;
    this.transform();
    if (!resized && !this.dirty) return;

    this.dirty = false;
    for (const [child, place] of this.childSlots()) child.arrange(place, done);
    done.push([this, resized]);
  }

  /** A part that waits for something before it is seen asks for that too. */
  protected get mayBeSeen(): boolean {
    return this._visible && this._internalVisible;
  }

  protected showOrHide(): void {
    const shown = this.mayBeSeen;
    if (shown === this.container.visible) return;
    this.container.visible = shown;
    this.layoutParent()?.invalidate();
  }

  private transform(): void {
    const { container } = this;
    const zoom = this.placement.zoom ?? 1;
    const pivotX = this._pivotX * this._width;
    const pivotY = this._pivotY * this._height;
    const corner = this._pivotAsAnchor ? 0 : zoom;
    container.pivot.set(pivotX, pivotY);
    container.scale.set(this._scaleX * zoom, this._scaleY * zoom);
    container.position.set(
      this._x + this._offsetX + pivotX * corner,
      this._y + this._offsetY + pivotY * corner,
    );
  }
}

function runListener(
  this: UIObject,
  listener: (pointer: Pointer) => unknown,
  pointer: Pointer,
): void {
  if (!pointer.answer(this)) return;
  this.soundTap();
  listener(pointer);
}

import type { DisplayNode } from "../display/DisplayNode";
import { NodeEvent } from "../display/NodeEvent";
import { stage } from "../display/stage";
import { Controller } from "./Controller";
import { type BoxLayout, pin, plan, type Slot } from "./layout";
import { type Align, isPinned, sides, type Size, type Spacing } from "./placement";
import { Transition } from "./Transition";
import { UIObject } from "./UIObject";

export type Member = UIObject | Controller | Transition;

/** Before the name of a box that another member has as well. */
const NAMESAKE = ".";

/** An object with children, which it places by its `layout`, and with controllers and transitions. */
export class UIComponent extends UIObject implements BoxLayout {
  /** "ui://Package/Component" of its declaration; empty for a box and for one made by code. */
  resourceURL = "";

  private readonly box: BoxLayout = {
    layout: "free",
    gap: 0,
    lineGap: undefined,
    padding: 0,
    align: "center",
    justify: undefined,
    columns: 1,
  };
  /** All that its declaration names, also inside boxes. */
  private members: Map<string, Member> | undefined = undefined;
  /** Makes those that are declared `late`, by name. */
  private lateMembers: Map<string, () => Member> | undefined = undefined;

  get layout(): BoxLayout["layout"] {
    return this.box.layout;
  }
  set layout(value: BoxLayout["layout"]) {
    this.setBox("layout", value);
  }

  get gap(): number {
    return this.box.gap;
  }
  set gap(value: number) {
    this.setBox("gap", value);
  }

  get lineGap(): number | undefined {
    return this.box.lineGap;
  }
  set lineGap(value: number | undefined) {
    this.setBox("lineGap", value);
  }

  get padding(): Spacing {
    return this.box.padding;
  }
  set padding(value: Spacing) {
    this.setBox("padding", value);
  }

  get align(): Align {
    return this.box.align;
  }
  set align(value: Align) {
    this.setBox("align", value);
  }

  get justify(): BoxLayout["justify"] {
    return this.box.justify;
  }
  set justify(value: BoxLayout["justify"]) {
    this.setBox("justify", value);
  }

  get columns(): number {
    return this.box.columns;
  }
  set columns(value: number) {
    this.setBox("columns", value);
  }

  /** The text of its member `title`. */
  override get text(): string {
    return this.named("title")?.text ?? "";
  }
  override set text(value: string) {
    const title = this.named("title");
    if (title) title.text = value;
  }

  /** The picture of its member `icon`. */
  override get icon(): string {
    return this.named("icon")?.icon ?? "";
  }
  override set icon(address: string) {
    const icon = this.named("icon");
    if (icon) icon.icon = address;
  }

  override get isThing(): boolean {
    return false;
  }

  get controllers(): Controller[] {
    return [...(this.members?.values() ?? [])].filter((member) => member instanceof Controller);
  }

  get transitions(): Transition[] {
    return [...(this.members?.values() ?? [])].filter((member) => member instanceof Transition);
  }

  /** Runs once, when the declared members are ready. For hand-written classes. */
  onConstruct(): void {}

  /** A member by its name, with or without "m_", or a child that was added later. */
  getChild(name: string): UIObject | null {
    const child = this.named(name) ?? this.getChildByName(name);
    return child instanceof UIObject ? child : null;
  }

  /** Follows names that are joined by dots: "group.pos1". With both, "top" is the box and "m_top" the field. */
  getChildByPath(path: string): UIObject | null {
    const [name, ...rest] = path.split(".");
    const child = this.named(NAMESAKE + name) ?? this.getChild(name);
    if (rest.length === 0) return child;
    return child instanceof UIComponent ? child.getChildByPath(rest.join(".")) : null;
  }

  getController(name: string): Controller | null {
    const member = this.getMember(name);
    return member instanceof Controller ? member : null;
  }

  getControllerAt(index: number): Controller | null {
    return this.controllers[index] ?? null;
  }

  getTransition(name: string): Transition | null {
    const member = this.getMember(name);
    return member instanceof Transition ? member : null;
  }

  getTransitionAt(index: number): Transition | null {
    return this.transitions[index] ?? null;
  }

  getMember(name: string): Member | undefined {
    const own = memberName(name);
    return this.members?.get(own) ?? this.lateMembers?.get(own)?.();
  }

  /** A member's field, but nothing while a late one has not been asked for. */
  ifMade<K extends string & keyof this>(key: K): this[K] | undefined {
    return this.members?.get(memberName(key)) as this[K] | undefined;
  }

  /** Enters a member that is made when it is first asked for. */
  addLateMember(key: string, make: () => Member): void {
    (this.lateMembers ??= new Map()).set(memberName(key), make);
    if (key.includes("_")) Object.defineProperty(this, key, lateField(key));
  }

  /** Enters a member under its key. A key with an underscore also becomes a field. */
  addMember(key: string, member: Member): void {
    member.name = memberName(key);
    const isField = key.includes("_");
    this.members ??= new Map();
    const other = this.members.get(member.name);
    if (other) {
      // Boxes may share a plain name; a field's name is a contract, and wins. A path still finds the box:
      // the outermost, as what lies in one is entered before it.
      this.members.set(NAMESAKE + member.name, isField ? other : member);
      if (!isField) return;
      if (Object.hasOwn(this, key)) throw new Error(`${this.resourceURL} declares ${key} twice`);
    }
    this.members.set(member.name, member);
    // The field of a late one is there already.
    if (isField && !this.lateMembers?.has(member.name))
      (this as unknown as Record<string, Member>)[key] = member;
  }

  /** Takes the size of the UI root, and keeps it when the screen changes. */
  makeFullScreen(): this {
    stage.on(NodeEvent.UI_RESIZE, this, this.makeFullScreen);
    return this.setSize(stage.uiSize.width, stage.uiSize.height);
  }

  override dispose(): void {
    if (this.destroyed) return;
    super.dispose();
    for (const member of this.members?.values() ?? []) member.dispose();
  }

  protected override measure(width: number | undefined): Size {
    const children = this.laidOut().filter(takesRoom);
    const size = plan(this.box, children.filter(flows), width, this.placement.height);
    if (this.box.layout !== "free") return size;

    // A free box reaches as far as the children that are placed from its upper left corner.
    const [, right, bottom] = sides(this.box.padding);
    for (const child of children) {
      const { x, y, left, top, inset } = child.placement;
      if (flows(child) || inset !== undefined) continue;
      const wanted = child.wanted();
      const anchor = child.pivotAsAnchor ? 1 : 0;
      const farX = (left ?? (x ?? 0) - anchor * child.pivotX * wanted.width) + wanted.width;
      const farY = (top ?? (y ?? 0) - anchor * child.pivotY * wanted.height) + wanted.height;
      if (child.placement.right === undefined) size.width = Math.max(size.width, farX + right);
      if (child.placement.bottom === undefined) size.height = Math.max(size.height, farY + bottom);
    }
    return size;
  }

  protected override childSlots(): [UIObject, Slot][] {
    const children = this.laidOut();
    const flow = children.filter((child) => flows(child) && takesRoom(child));
    const { slots } = plan(this.box, flow, this._width, this._height);
    let next = 0;
    return children.map((child) => [
      child,
      child === flow[next] ? slots[next++] : pin(child, this._width, this._height),
    ]);
  }

  protected override laysOut(child: UIObject): boolean {
    return child.declared || (this.box.layout !== "free" && flows(child));
  }

  protected override childrenChanged(child: DisplayNode): void {
    if (child instanceof UIObject) this.childLayoutChanged(child);
  }

  protected override childLayoutChanged(child: UIObject): void {
    if (child.declared || this.box.layout !== "free") this.invalidate();
  }

  protected override stageChanged(): void {
    for (const member of this.members?.values() ?? []) {
      if (member instanceof Transition) member.ownerOnStage(this.onStage);
    }
  }

  /** A controller "grayed" shows the greyed look on its second page, in place of the filter. */
  protected override grayedChanged(): void {
    const look = this.getController("grayed");
    if (look) look.selectedIndex = this.grayed ? 1 : 0;
    super.grayedChanged();
  }

  protected override graysByFilter(): boolean {
    return !this.getController("grayed");
  }

  private named(name: string): UIObject | undefined {
    const member = this.getMember(name);
    return member instanceof UIObject ? member : undefined;
  }

  private laidOut(): UIObject[] {
    return this.children.filter(
      (child): child is UIObject => child instanceof UIObject && this.laysOut(child),
    );
  }

  private setBox<K extends keyof BoxLayout>(key: K, value: BoxLayout[K]): void {
    if (this.box[key] === value) return;
    this.box[key] = value;
    this.invalidate();
  }
}

const lateFields = new Map<string, PropertyDescriptor>();

/** One getter for each key: with getters of their own, the browser would give up on the objects' shape. */
function lateField(key: string): PropertyDescriptor {
  let field = lateFields.get(key);
  if (!field) {
    field = {
      get(this: UIComponent) {
        return this.getMember(key);
      },
    };
    lateFields.set(key, field);
  }
  return field;
}

export function memberName(key: string): string {
  return key.startsWith("m_") ? key.slice(2) : key;
}

function flows({ placement }: UIObject): boolean {
  return placement.x === undefined && placement.y === undefined && !isPinned(placement);
}

function takesRoom(child: UIObject): boolean {
  return child.container.visible || child.placement.keepRoom === true;
}

import { Ease, type EventKey, type Owner, type Tween, tweenMs } from "../core";
import { NodeEvent } from "../display/NodeEvent";
import type { Pointer } from "../display/Pointer";
import type { Controller } from "./Controller";
import { UIComponent } from "./UIComponent";

const PRESS_MS = 60;
const RELEASE_MS = 120;

/**
 * A component that is tapped as a whole. It shows its state on its controller "button", by those of
 * the pages "up", "down", "selected", "selectedDown" and "disabled" that the controller has.
 */
export class UIButton extends UIComponent {
  /** "check" flips at each tap; "radio" is selected by a tap and stays so. */
  mode: "plain" | "check" | "radio" = "plain";
  /** Off: a tap leaves `selected` as it is. */
  changeStateOnClick = true;
  /** Its taps do not click. */
  silent = false;
  /** Its scale while it is pressed. */
  pressScale = 0.97;

  protected tab: { controller: Controller; index: number } | undefined = undefined;

  private _selected = false;
  private pressed = false;
  private shrinking: Tween | undefined = undefined;
  private icons: { up?: string; down?: string; selected?: string } = {};
  private titles: { up?: string; selected?: string } = {};

  /** Setting it raises no event; a tap that changes it raises `CHANGED`. */
  get selected(): boolean {
    return this._selected;
  }
  set selected(on: boolean) {
    this._selected = on;
    this.showState();
  }

  override get icon(): string {
    return this.icons.up ?? super.icon;
  }
  override set icon(address: string) {
    this.icons.up = address;
    this.showIcon();
  }

  get selectedIcon(): string {
    return this.icons.selected ?? "";
  }
  set selectedIcon(address: string) {
    this.icons = { ...this.icons, up: this.icon, selected: address };
    this.showIcon();
  }

  get downIcon(): string {
    return this.icons.down ?? "";
  }
  set downIcon(address: string) {
    this.icons = { ...this.icons, up: this.icon, down: address };
    this.showIcon();
  }

  override get text(): string {
    return this.titles.selected ? (this.titles.up ?? "") : super.text;
  }
  override set text(value: string) {
    this.titles.up = value;
    this.showTitle();
  }

  get selectedTitle(): string {
    return this.titles.selected ?? "";
  }
  set selectedTitle(value: string) {
    this.titles = { up: this.text, selected: value };
    this.showTitle();
  }

  /** Makes it a tab: selected while `controller` is on that page, which a tap on it chooses. */
  selects(controller: Controller, page: number | string): void {
    const index = typeof page === "number" ? page : controller.pageNames.indexOf(page);
    this.mode = "radio";
    this.tab = { controller, index };
    const follow = () => (this.selected = controller.selectedIndex === index);
    controller.addLook(follow);
    follow();
  }

  /** A cell's button that has no listener of its own is tapped for the cell. */
  override get hears(): boolean {
    return super.hears || this.isInControl;
  }

  override listensFor(type: "click" | "down"): boolean {
    return super.listensFor(type) || (type === NodeEvent.CLICK && this.mode !== "plain");
  }

  /** Its own work comes first, so that a toggle has flipped when a listener asks it. */
  override event(name: EventKey, data?: unknown): boolean {
    if (!this.destroyed && name === NodeEvent.DOWN) this.beginPress(data as Pointer);
    if (!this.destroyed && name === NodeEvent.CLICK) this.tapped();
    return super.event(name, data);
  }

  /** `tapped` has done it, whoever listens. */
  override soundTap(): void {}

  onChanged(caller: Owner, listener: (button: this) => unknown): this {
    return this.on(NodeEvent.CHANGED, caller, listener);
  }

  protected override grayedChanged(): void {
    super.grayedChanged();
    this.showState();
  }

  protected override graysByFilter(): boolean {
    return super.graysByFilter() && !this.getController("button")?.hasPage("disabled");
  }

  protected tapped(): void {
    if (!this.silent && this.hears) super.soundTap();
    if (this.mode === "plain" || !this.changeStateOnClick) return;
    if (this.mode === "radio" && this._selected) return;
    if (this.tab) this.tab.controller.selectedIndex = this.tab.index;
    else this.selected = !this._selected;
    this.event(NodeEvent.CHANGED, this);
  }

  /** It is down just as long as letting go would tap it. */
  private beginPress(pointer: Pointer): void {
    if (!this.hears) return;
    this.setPressed(true);
    pointer.follow(
      this,
      (moved) => this.setPressed(moved.wouldTap(this)),
      () => this.setPressed(false),
    );
  }

  private setPressed(on: boolean): void {
    if (on === this.pressed) return;
    this.pressed = on;
    this.showState();
    if (this.pressScale === 1) return;
    const { inner } = this;
    this.shrinking?.stop();
    const show = (scale: number) => {
      inner.scale.set(scale);
      inner.position.set((this.width * (1 - scale)) / 2, (this.height * (1 - scale)) / 2);
    };
    const options = { owner: this, ease: on ? Ease.linear : Ease.backOut };
    this.shrinking = tweenMs.value(
      inner.scale.x,
      on ? this.pressScale : 1,
      on ? PRESS_MS : RELEASE_MS,
      show,
      options,
    );
  }

  private showState(): void {
    const look = this.getController("button");
    if (look) {
      const { pressed, _selected: selected } = this;
      const wanted = [
        this.grayed && "disabled",
        selected && pressed && "selectedDown",
        selected && "selected",
        pressed && "down",
        // A button with only two looks shows a selection as pressed.
        selected && "down",
      ];
      look.selectedPage = wanted.find((page) => page && look.hasPage(page)) || "up";
    }
    if (this.icons.selected || this.icons.down) this.showIcon();
    if (this.titles.selected) this.showTitle();
  }

  private showIcon(): void {
    const { up = "", down, selected } = this.icons;
    super.icon = (this._selected && selected) || (this.pressed && down) || up;
  }

  private showTitle(): void {
    super.text = (this._selected && this.titles.selected) || (this.titles.up ?? "");
  }
}

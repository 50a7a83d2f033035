import { clock } from "../../core";
import { NodeEvent } from "../../display/NodeEvent";
import type { Make } from "../declare";
import { UIList } from "../list";
import { UIButton } from "../UIButton";
import type { UIComponent } from "../UIComponent";
import type { UIObject } from "../UIObject";
import { uiRoot } from "../uiRoot";

/** A button that shows one of its items and opens a list of all. It is `selected` while open. */
export class UIComboBox extends UIButton {
  /** What opens: a list, or a component with the member `list`. Each cell's `text` is one item. */
  dropdown: Make<UIComponent> | undefined = undefined;

  private _items: readonly string[] = [];
  private index = -1;
  private opened: { popup: UIComponent; list: UIList } | undefined = undefined;
  private closedInFrame = -1;

  constructor() {
    super();
    // The root closes the pop-up just before a press arrives here; that tap must not open it again.
    let pressClosed = false;
    this.on(NodeEvent.DOWN, null, () => {
      pressClosed = this.closedInFrame === clock.frameCount;
      this.closedInFrame = -1;
    });
    this.on(NodeEvent.CLICK, null, () => {
      if (!pressClosed) this.open();
      pressClosed = false;
    });
    this.on(NodeEvent.REMOVED, null, () => this.close());
  }

  /** The selection keeps its place where it can. */
  get items(): readonly string[] {
    return this._items;
  }
  set items(items: readonly string[]) {
    this._items = [...items];
    if (this.opened) this.opened.list.numItems = items.length;
    this.selectedIndex = Math.min(Math.max(0, this.index), items.length - 1);
  }

  /** -1 for none. Setting it raises no event; a choice that changes it raises `CHANGED`. */
  get selectedIndex(): number {
    return this.index;
  }
  set selectedIndex(index: number) {
    this.index = this._items[index] === undefined ? -1 : index;
    this.text = this._items[index] ?? "";
    if (this.opened) this.opened.list.selectedIndex = this.index;
  }

  get isOpen(): boolean {
    return this.opened?.popup.parent === uiRoot;
  }

  /** One cell for each item, also while it is closed: badges hang on them. */
  get options(): UIObject[] {
    return this.prepare().list.cells;
  }

  open(): void {
    if (this._items.length === 0) return;
    const { popup, list } = this.prepare();
    uiRoot.showPopup(popup.set({ minWidth: this.width }), this);
    list.scrollToView(this.index);
    this.selected = true;
  }

  close(): void {
    if (this.opened) uiRoot.hidePopup(this.opened.popup);
    this.closedInFrame = -1;
  }

  override dispose(): void {
    super.dispose();
    this.opened?.popup.dispose();
  }

  protected choose(index: number): void {
    this.close();
    if (index === this.index) return;
    this.selectedIndex = index;
    this.event(NodeEvent.CHANGED, this);
  }

  private prepare(): { popup: UIComponent; list: UIList } {
    if (this.opened) return this.opened;
    const popup = this.dropdown?.create();
    const list = popup instanceof UIList ? popup : popup?.getChild("list");
    if (!popup || !(list instanceof UIList)) {
      throw new Error(`${this.resourceURL} needs a dropdown with a list`);
    }
    popup.on(NodeEvent.REMOVED, null, () => {
      this.closedInFrame = clock.frameCount;
      if (!this.destroyed) this.selected = false;
    });
    list.selection = "single";
    list.itemRenderer = (index: number, cell: UIObject) => (cell.text = this._items[index]);
    list.onClickItem(null, (_cell, index) => this.choose(index));
    list.numItems = this._items.length;
    list.selectedIndex = this.index;
    return (this.opened = { popup, list });
  }
}

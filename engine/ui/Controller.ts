import { EventDispatcher, type Owner } from "../core";
import { NodeEvent } from "../display/NodeEvent";

/** The state of a component, as one of several pages. Members declare how they look on each. */
export class Controller<Page extends string = string> extends EventDispatcher {
  name = "";

  private pages: string[];
  private index: number;
  private previous = -1;
  private readonly looks: (() => void)[] = [];

  constructor(pages: readonly Page[] = []) {
    super();
    this.pages = [...pages];
    this.index = pages.length > 0 ? 0 : -1;
  }

  /** A change applies the new page's looks and then raises `CHANGED`. An index outside the pages is ignored. */
  get selectedIndex(): number {
    return this.index;
  }
  set selectedIndex(index: number) {
    if (this.setSelectedIndex(index)) this.event(NodeEvent.CHANGED, this);
  }

  get selectedPage(): Page {
    return (this.pages[this.index] ?? "") as Page;
  }
  set selectedPage(page: Page) {
    this.selectedIndex = this.pages.indexOf(page);
  }

  get previousIndex(): number {
    return this.previous;
  }

  get pageCount(): number {
    return this.pages.length;
  }

  get pageNames(): readonly string[] {
    return this.pages;
  }

  /** Changes the page without an event; true when it is another one. */
  setSelectedIndex(index: number): boolean {
    if (index === this.index || this.pages[index] === undefined) return false;
    this.previous = this.index;
    this.index = index;
    for (const apply of this.looks) apply();
    return true;
  }

  hasPage(page: string): boolean {
    return this.pages.includes(page);
  }

  addPage(page: string): void {
    this.pages.push(page);
  }

  /** Leaves no page selected, so that choosing any of the next ones is a change. */
  clearPages(): void {
    this.pages = [];
    this.index = this.previous = -1;
    for (const apply of this.looks) apply();
  }

  onChanged(caller: Owner, listener: (controller: this) => unknown): this {
    this.on(NodeEvent.CHANGED, caller, listener);
    return this;
  }

  offChanged(caller: Owner, listener: (controller: this) => unknown): this {
    this.off(NodeEvent.CHANGED, caller, listener);
    return this;
  }

  /** `apply` runs at every change of page, also at a silent one, and before any listener. */
  addLook(apply: () => void): void {
    this.looks.push(apply);
  }

  dispose(): void {
    this.offAll();
    this.looks.length = 0;
  }
}

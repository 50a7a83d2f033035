/*
 * Turns typing into suggestions and a submitted text into one search. Each change filters the
 * names and opens the drop; submitting, pressing the button or taking a suggestion all end in
 * onSearch, which closes it and passes the text on. The last text searched is remembered, and the
 * same one is not searched twice in a row.
 */
import {
  type Controller,
  type DisplayNode,
  NodeEvent,
  stage,
  TextEvent,
  type UIComponent,
  type UIList,
  type UIObject,
  type UIText,
} from "../../../../engine";

interface SearchUI {
  m_field: UIComponent & { text: string; m_input: UIObject };
  m_drop: UIObject;
  m_list_name: UIList<UIComponent & { m_title: UIText }>;
  m_btn_search: UIObject;
  m_c1: Controller;
}

interface SearchRules {
  names(): string[];
  /** A suggestion was taken; the search follows. */
  onChosen?(name: string): unknown;
  search(text: string): unknown;
}

/** A field that suggests the names which hold what is typed. */
export class NameSearch {
  /**
   * The suggestions on show, in list order; a click is resolved by its index in here.
   */
  nameArr: string[] = [];
  lastContentStr = "";

  constructor(
    private readonly ui: SearchUI,
    owner: object,
    private readonly rules: SearchRules,
  ) {
    ui.m_field.m_input
      .on(TextEvent.CHANGED, owner, () => this.onCheckName())
      .on(TextEvent.SUBMIT, owner, () => this.onSearch());
    ui.m_btn_search.onClick(owner, () => this.onSearch());
    ui.m_list_name.onClickItem(owner, (_, index) => this.choose(this.nameArr[index]));
  }

  /** For as long as the view is open. */
  watch(owner: object): void {
    stage.on(NodeEvent.DOWN, owner, (pointer: { target?: DisplayNode | null }) => {
      // A press outside the drop closes it, but leaves the typed text alone.
      if (!isWithin(pointer.target, this.ui.m_drop)) this.ui.m_c1.selectedIndex = 0;
    });
  }

  onSearch(): void {
    const { text } = this.ui.m_field;
    this.ui.m_c1.selectedIndex = 0;
    if (text === this.lastContentStr) return;
    // Stored before the search runs, because the page's callback reads it from here to build its
    // request.
    this.lastContentStr = text;
    this.rules.search(text);
  }

  private onCheckName(): void {
    const { ui } = this;
    const { text } = ui.m_field;
    // An emptied field searches at once, without waiting for a submit, and so lifts the former
    // search.
    if (text === "") return this.onSearch();
    const found = this.rules.names().filter((name) => name.includes(text));
    // Text without a match leaves the list as it was; it can still be submitted.
    if (found.length === 0) return;
    this.nameArr = found;
    ui.m_list_name.setData(found, (name, cell) => (cell.m_title.text = name));
    ui.m_c1.selectedIndex = 1;
  }

  private choose(name: string): void {
    this.ui.m_field.text = name;
    this.rules.onChosen?.(name);
    this.onSearch();
  }
}

/**
 * Climbs from the node through its parents. A press that hit no node counts as outside.
 */
export function isWithin(node: DisplayNode | null | undefined, area: DisplayNode): boolean {
  for (let at = node; at; at = at.parent) if (at === area) return true;
  return false;
}

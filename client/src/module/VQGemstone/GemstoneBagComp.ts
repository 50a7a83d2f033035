/*
 * Lists gems, filtered and sorted, for the screens that embed it. refresh collects the entries and
 * counts them; refreshBagList then filters, sorts and draws them, and is enough when only the tab,
 * order or filter has changed. A screen sets the source flags, addScore and decorate from outside,
 * and they take effect at the next refresh or redraw. What is drawn is kept in listed, so
 * positions in the list can be turned back into entries.
 */
import type { GemCell, UI_GemstoneBag } from "../../../res/ui/VQGemstone";
import { FUIBase } from "../../manager/FGUI";
import { VQGemStoneTbl } from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";
import { collectGems, type GemEntry } from "./VQGem";

export enum GemBagMode {
  Weapon = 1,
  Armour = 2,
  Attribute = 3,
}

const TABS = {
  [GemBagMode.Weapon]: ["红宝石", "黄宝石", "黑曜石", "紫水晶"],
  [GemBagMode.Armour]: ["蓝宝石", "绿宝石", "月亮石", "琥珀"],
  [GemBagMode.Attribute]: ["攻击", "防御", "生命"],
};
/**
 * Runs parallel to the attribute tabs, shifted by one because tab 0 is 全部: tab 2 looks for DEF.
 */
const TAB_KEYS = ["ATK", "DEF", "HP"];

/** The list of gems that the inlay and the synthesis share. */
export class GemstoneBagComp extends FUIBase<UI_GemstoneBag> {
  hasBagData = true;
  hasEquipData = false;
  /** How many of each gem the bag holds. */
  readonly counts = new Map<number, number>();
  addScore: ((entry: GemEntry) => number) | undefined;
  /** Adds the screen's own marks to a cell. */
  decorate: ((entry: GemEntry, cell: GemCell) => void) | undefined;

  private mode = GemBagMode.Attribute;
  /**
   * While set, it replaces the tab filter altogether.
   */
  private autoFilter: ((entry: GemEntry) => boolean) | undefined;
  private entries: GemEntry[] = [];
  private listed: GemEntry[] = [];
  private round = 0;

  /**
   * Changes only the tabs and returns to the first; the list itself needs a refresh afterwards.
   */
  setType(mode: GemBagMode): void {
    this.mode = mode;
    this.ui.m_tabs.setData(["全部", ...TABS[mode]], (title, tab) => (tab.title = title));
    this.ui.m_tabs.selectedIndex = 0;
  }

  refresh(): void {
    this.entries = collectGems(++this.round, this.hasBagData, this.hasEquipData);
    this.counts.clear();
    // Entries with a petId are already set in equipment and do not count. A missing gemNum counts
    // as one, so a stack of 3 and such an entry give 4.
    for (const { gemId, petId, gemNum = 1 } of this.entries)
      if (petId === undefined) this.counts.set(gemId, (this.counts.get(gemId) ?? 0) + gemNum);
    this.refreshBagList();
  }

  refreshBagList(): void {
    const { m_list, m_order, m_isEmpty } = this.ui;
    const direction = m_order.selectedPage === "descending" ? -1 : 1;
    this.listed = this.entries
      .filter((entry) => this.autoFilter?.(entry) ?? this.fitsTab(entry))
      .sort((a, b) => direction * (this.scoreOf(a) - this.scoreOf(b)));
    m_isEmpty.selectedIndex = Number(this.listed.length === 0);
    m_list.setData(this.listed, (entry, cell) => {
      cell.m_item.showTips = false;
      cell.m_item.setData(entry.gemId, entry.gemNum);
      cell.m_item.levelText = entry.petId === undefined ? "" : "已镶";
      cell.m_title.text = VQGemStoneTbl.getCfg(entry.gemId)?.name ?? "";
      this.decorate?.(entry, cell);
    });
  }

  setAutoFilterFun(filter?: (entry: GemEntry) => boolean): void {
    const { m_tabs, m_order, m_filterMode } = this.ui;
    this.autoFilter = filter;
    m_filterMode.selectedPage = filter ? "auto" : "manual";
    // Also puts tab and order back to their first page; taking the filter away leaves both as they
    // are.
    if (filter) m_tabs.selectedIndex = m_order.selectedIndex = 0;
    this.refreshBagList();
  }

  /** Once for each subject: the best gems lie first, and may hide the one that is asked for. */
  leadTo(suits: (entry: GemEntry) => boolean, subject: unknown): void {
    // If nothing suits, findIndex gives -1 and the first cell is used instead.
    this.ui.m_list.leadTo(Math.max(0, this.listed.findIndex(suits)), subject);
  }

  /**
   * The index is a place in the list as last drawn, so it must be read before another redraw
   * changes the order.
   */
  getBagItemData(index: number): GemEntry {
    return this.listed[index];
  }

  /**
   * Searches all entries, so a gem that the current tab hides is found too.
   */
  getBagGemByCfgId(gemId: number): GemEntry | undefined {
    return this.entries.find((entry) => entry.gemId === gemId && entry.petId === undefined);
  }

  override onAwake(): void {
    const { m_tabs, m_btn_order, m_order, m_list } = this.ui;
    m_tabs.onClickItem(this, this.refreshBagList);
    m_btn_order.onClick(this, () => {
      m_order.selectedIndex = 1 - m_order.selectedIndex;
      // The order turns round, so the view goes back to the top, where the new first gems are.
      m_list.scrollPane.scrollTop();
      this.refreshBagList();
    });
  }

  private fitsTab({ gemId }: GemEntry): boolean {
    const tab = this.ui.m_tabs.selectedIndex;
    const gem = VQGemStoneTbl.getCfg(gemId);
    // The first tab takes everything, even a gem without a table row; under any other tab such a
    // gem is left out.
    if (tab <= 0 || !gem) return tab <= 0;
    return this.mode === GemBagMode.Attribute
      ? gem.prop[0][0].includes(TAB_KEYS[tab - 1])
      : gem.only_wear === Number(this.mode);
  }

  /**
   * Quality weighs a hundred levels: quality 4 at level 7 scores 407 and beats quality 3 at level
   * 60 with 360. The screen's addScore comes on top and can lift an entry past both.
   */
  private scoreOf(entry: GemEntry): number {
    const level = VQGemStoneTbl.getCfg(entry.gemId)?.level ?? 0;
    return ItemMgr.getQuality(entry.gemId) * 100 + level + (this.addScore?.(entry) ?? 0);
  }
}

/*
 * Lets the player pick pieces and clips from the bag and sends them off to be broken up. The
 * filters and the high-power switch settle which pieces are candidates; redraw turns these and the
 * clips into list entries and takes out of the selection whatever can no longer go. A tick changes
 * the selection alone, while a change of filter replaces the chosen pieces. The button checks the
 * selection, asks first when something valuable is in it, and sends under msgLock, which an answer
 * or a failure event releases.
 */
import type { CollectionItem } from "../../../message/game/CollectionMsg";
import type { BagEntry } from "../../../res/ui/VQCollection/parts";
import {
  type FilterButton,
  UI_VQCollectionDecomposeView,
} from "../../../res/ui/VQCollection/growth";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import {
  type ItemPair,
  VQCollectibleDecompositionTbl,
  VQCollectibleInfoTbl,
  VQQualityTbl,
} from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { askToConfirm } from "../Tips/askToConfirm";
import { DontShowWarnMgr, WarnLayerEm } from "../Tips/DontShowWarnMgr";
import { FGUITipsManager } from "../Tips/FGUITipsManager";
import { betterThanLaid } from "./betterThanLaid";
import { gradeOf, KINDS, showBagEntry, showClip } from "./pieceLook";
import { idsOnShow } from "./rules";
import { VQCollectionDataMgr } from "./VQCollectionDataMgr";
import { VQCollectionMgr } from "./VQCollectionMgr";

enum FilterType {
  QUALITY = "quality",
  ELEMENTAL_TYPE = "elementalType",
  LEVEL = "level",
}

interface FilterOption {
  value: number;
  title: string;
}

const QUALITIES = [3, 4, 5, 6, 7];
/** Of equal colours, three levels each. */
const LEVELS: FilterOption[] = [
  { value: 1, title: "1-3级" },
  { value: 2, title: "4-6级" },
  { value: 3, title: "7-9级" },
];
/**
 * Turns a level into the value of its option by rounding up: level 3 gives 3/3 = 1, level 4 gives
 * 4/3, so 2, which is "4-6级". It must agree with the bounds in the titles above.
 */
const LEVELS_A_BAND = 3;
/** The quality from which breaking up asks first. */
const PRECIOUS = 5;

/**
 * The two kinds are told apart by whether the key "clip" is present, so a piece entry must not
 * carry one.
 */
type Entry = { item: CollectionItem } | { clip: number };

/** What is locked is unlocked in its tips, and what is dusty is looked at first. */
const canGo = ({ isIdentify, isLock }: CollectionItem): boolean => isIdentify && !isLock;

/** Pieces and patterns fall into gold dust, shard tiles into coins. What is on show does not appear. */
export class VQCollectionDecomposeView extends FUIBase<UI_VQCollectionDecomposeView> {
  static override ui = UI_VQCollectionDecomposeView;
  protected override readonly follows = [EventName.STOCK_CHANGED];

  readonly filterOptions: Readonly<Record<FilterType, FilterOption[]>> = {
    [FilterType.QUALITY]: QUALITIES.map((value) => ({
      value,
      title: `${VQQualityTbl.getCfg(value)?.quality ?? value}品`,
    })),
    [FilterType.ELEMENTAL_TYPE]: KINDS.map((title, at) => ({ value: at + 1, title })),
    [FilterType.LEVEL]: LEVELS,
  };
  /**
   * Each type has its set from the start, since setFilter ignores a type without one. An empty set
   * means that the type does not restrict anything.
   */
  readonly selectedFilters = new Map<FilterType, Set<number>>(
    Object.values(FilterType).map((type) => [type, new Set<number>()]),
  );
  selectData: CollectionItem[] = [];
  /** Kinds of fragments, by item. */
  selectClip: number[] = [];
  bagNum = 0;
  /**
   * True while a request is on its way. It keeps a second tap from sending the same pieces again.
   */
  msgLock = false;

  private entries: Entry[] = [];

  override onAwake(): void {
    const { ui } = this;
    this.msgLock = false;
    // The renderer reads entries when a cell is drawn, so redraw has to replace the array before
    // it hands it to the list.
    ui.m_list.itemRenderer = (index, cell) => this.renderEntry(this.entries[index], cell);
    ui.m_btn_decompose.onClick(this, this.onDecomposeClick);
    ui.m_highPower.onChanged(this, this.onHighPowerClick);
    // Success, a changed piece and a failed request share one handler, because each of them has to
    // free the lock and bring the list up to date.
    E.ins
      .on(EventName.VQ_COLLECTION_DECOMPOSE, this, this.onDecompose)
      .on(EventName.VQ_COLLECTION_ITEM_CHANGE, this, this.onDecompose)
      .on(EventName.VQ_COLLECTION_ASK_FAILED, this, this.onDecompose);
    const { inst } = DontShowWarnMgr;
    if (!inst.isLayerNeedShow(WarnLayerEm.CollectionDecomposeRed)) return;
    // The mark is cleared before the event goes out, for the main view reads it again on that
    // event to hide its dot.
    inst.setLayerShow(WarnLayerEm.CollectionDecomposeRed, false);
    E.ins.event(EventName.VQ_COLLECTION_DECOMPOSE_VIEW_OPEN);
  }

  override onEnable(): void {
    this.msgLock = false;
    this.ui.m_highPower.selected = VQCollectionMgr.ins.excludeHighPower;
    for (const type of Object.values(FilterType)) this.refreshFilterByType(type);
    this.redraw();
  }

  setFilter(type: FilterType, value: number, selected: boolean): void {
    const chosen = this.selectedFilters.get(type);
    if (!chosen) return;
    if (selected) chosen.add(value);
    else chosen.delete(value);
    // The selection is made before redraw, which prunes it and shows its count and preview.
    this.filterSelectData();
    // The option's click handler holds the state it was drawn with. Without drawing the options
    // anew, the next tap would ask for the same state again instead of turning it round.
    this.refreshFilterByType(type);
    this.redraw();
  }

  private get hasFilter(): boolean {
    return [...this.selectedFilters.values()].some((values) => values.size > 0);
  }

  /** A filter chooses all that pass it, so that a whole quality goes with one tap. */
  private filterSelectData(): void {
    // Any change of filter discards what was ticked or unticked by hand among the pieces. Clips
    // are not judged by filters and stay chosen while one is lit; when the last goes out, they are
    // cleared as well.
    const { hasFilter } = this;
    this.selectData = hasFilter ? this.candidates().filter(canGo) : [];
    if (!hasFilter) this.selectClip = [];
  }

  getFilterOptionsByType(type: FilterType): FilterOption[] {
    return this.filterOptions[type];
  }

  refreshFilterByType(type: FilterType): void {
    const { m_quality, m_element, m_level } = this.ui;
    const list =
      type === FilterType.QUALITY
        ? m_quality
        : type === FilterType.ELEMENTAL_TYPE
          ? m_element
          : m_level;
    const chosen = this.selectedFilters.get(type);
    list.setData(this.getFilterOptionsByType(type), ({ value, title }, cell: FilterButton) => {
      const isOn = chosen?.has(value) ?? false;
      cell.m_state.selectedIndex = Number(isOn);
      cell.m_title.text = title;
      // The colour is asked for with one less than the filter's value: quality 3 takes the colour
      // of 2.
      if (type === FilterType.QUALITY) cell.m_title.color = ItemMgr.getQualityColor(value - 1);
      cell.setClick(() => this.setFilter(type, value, !isOn));
    });
  }

  /** What the filters let through. */
  private candidates(): CollectionItem[] {
    const mgr = VQCollectionMgr.ins;
    const shown = idsOnShow(DC.selfVo.collectionUserData);
    const all = VQCollectionDataMgr.ins.getAllCollection();
    const free = all.filter(({ id }) => !shown.has(id));
    // Values of one type widen the choice, and different types narrow it. With qualities 5 and 6
    // and level band 2 lit, a piece passes if it is of quality 5 or 6 and also of level 4 to 6.
    const passes = (type: FilterType, value: number) => {
      const chosen = this.selectedFilters.get(type);
      return !chosen?.size || chosen.has(value);
    };
    const fitting = free.filter(({ cfgId }) => {
      const row = VQCollectibleInfoTbl.getCfg(cfgId);
      const kind = VQCollectibleInfoTbl.getCollectibleCfg(cfgId);
      // A piece without a kind row counts as element 0, which matches no option, since those start
      // at 1. Without an info row it counts as level 1, so it falls into the first band.
      return (
        passes(FilterType.QUALITY, gradeOf(cfgId)) &&
        passes(FilterType.ELEMENTAL_TYPE, kind?.elementalType ?? 0) &&
        passes(FilterType.LEVEL, Math.ceil((row?.lv ?? 1) / LEVELS_A_BAND))
      );
    });
    const isBetter = betterThanLaid();
    // Only identified pieces are held back for being better. A dusty one stays in the list, though
    // canGo keeps it from being chosen.
    const kept = mgr.excludeHighPower
      ? fitting.filter((item) => !item.isIdentify || !isBetter(item))
      : fitting;
    // The sort works in place, which does no harm to the stored collection because the filters
    // above have already made a new array. Reversed, the least worthy come first.
    const sorted = mgr.sortCollection(kept).toReversed();
    // Locked pieces move to the end, and both halves keep the order of worth.
    return [...sorted.filter(({ isLock }) => !isLock), ...sorted.filter(({ isLock }) => isLock)];
  }

  protected override redraw(): void {
    const { ui } = this;
    const items = this.candidates();
    // After a new login they are other records.
    const held = new Map(items.filter(canGo).map((item) => [item.id, item]));
    // The selection keeps its order but takes the current records. An id that is gone, locked or
    // filtered out yields an empty array and so vanishes: of a, b, c with b locked, a and c
    // remain.
    this.selectData = this.selectData.flatMap(({ id }) => held.get(id) ?? []);
    const clips = VQCollectibleDecompositionTbl.getClipIdsInBag();
    this.selectClip = this.selectClip.filter((id) => clips.includes(id));
    // Counts all pieces in the bag, even those that the filters hide, and no clips.
    this.bagNum = DC.selfVo.bagData.collectionArr.length;
    this.entries = [...items.map((item) => ({ item })), ...clips.map((clip) => ({ clip }))];
    ui.m_list.setData(this.entries);
    ui.m_isEmpty.selectedIndex = Number(this.entries.length === 0);
    this.refreshCount();
  }

  /**
   * Kept apart from redraw, so that a tick updates the count, button and preview without working
   * out the candidates again.
   */
  private refreshCount(): void {
    const { ui, selectData, selectClip } = this;
    ui.m_count.text = `选了${selectData.length + selectClip.length}件，箱子里${this.bagNum}件`;
    ui.m_btn_decompose.grayed = selectData.length + selectClip.length === 0;
    this.refreshItemsPreview();
  }

  /** The sum of what the selection falls into, in the order of its first appearance. */
  refreshItemsPreview(): void {
    const { ui, selectData, selectClip } = this;
    const isNone = selectData.length + selectClip.length === 0;
    ui.m_preview.visible = !isNone;
    ui.m_none.visible = isNone;
    if (isNone) return;
    // Keys are made strings so that equal items meet in one entry whatever their form. Two rows
    // with 5 and 7 of the same item show a single 12.
    const sum = new Map<string, number>();
    const add = (pairs: readonly ItemPair[] = []) => {
      for (const [key, count] of pairs) sum.set(String(key), (sum.get(String(key)) ?? 0) + count);
    };
    for (const { cfgId } of selectData) add(VQCollectibleInfoTbl.getCfg(cfgId)?.decomposition);
    for (const id of selectClip) add(VQCollectibleDecompositionTbl.getCfg(id)?.decomposition);
    ui.m_preview.show([...sum]);
  }

  private renderEntry(entry: Entry, cell: BagEntry): void {
    // The tick chooses and the rest of the cell opens the tips. Cells are used again for other
    // entries, so both handlers are set at each drawing.
    cell.m_tick.setClick(() => this.choose(entry));
    if ("clip" in entry) {
      const { clip } = entry;
      showClip(cell, clip);
      cell.m_choice.selectedIndex = 1;
      cell.selected = this.selectClip.includes(clip);
      cell.setClick(() => FGUITipsManager.ins.showVQTips(clip));
      return;
    }
    const { item } = entry;
    showBagEntry(cell, item);
    // A locked or dusty piece gets page 0, while the clips above always get page 1.
    cell.m_choice.selectedIndex = Number(canGo(item));
    cell.selected = this.selectData.some(({ id }) => id === item.id);
    cell.setClick(() => {
      if (item.isIdentify) this.openTips(item.id);
      else FloatEffect.upItems("还没鉴定，先看清楚再说");
    });
  }

  private choose(entry: Entry): void {
    if ("clip" in entry) this.selectClip = toggled(this.selectClip, entry.clip);
    else this.selectData = toggled(this.selectData, entry.item);
    // Entries have not changed, so drawing the visible cells again is enough to show the new
    // ticks.
    this.ui.m_list.refreshVirtualList();
    this.refreshCount();
  }

  /** There the piece can be locked and unlocked. */
  openTips(id: string): void {
    // Looked up at the tap, so the tips show the current record, and nothing opens if the piece
    // has gone.
    const item = VQCollectionDataMgr.ins.getCollectionById(id);
    if (item) VQCollectionMgr.showTips({ collectionInfo: item, showLock: true });
  }

  onDecomposeClick(): void {
    const { selectData, selectClip } = this;
    if (this.msgLock) return;
    if (selectData.length + selectClip.length === 0)
      return FloatEffect.upItems("先选几件要分解的藏品");
    // At most one question is asked. A selection that holds both a better piece and a precious one
    // gets only this first one.
    if (selectData.some(betterThanLaid()))
      askToConfirm("其中有比陈列中更好的藏品，确定要分解吗？", () => this.decompose());
    else if (selectData.some(({ cfgId }) => gradeOf(cfgId) >= PRECIOUS))
      askToConfirm("其中有高品质的藏品，确定要分解吗？", () => this.decompose());
    else this.decompose();
  }

  /** A redraw while the question stood may have taken some of them out. */
  private decompose(): void {
    const { selectData, selectClip } = this;
    if (selectData.length + selectClip.length === 0 || this.msgLock) return;
    // The lock takes the result of sending: if nothing went out, it stays open and the button can
    // be tried again.
    this.msgLock = VQCollectionDataMgr.sendDecomposeCollection(
      selectData.map(({ id }) => id),
      selectClip,
    );
  }

  private onHighPowerClick(): void {
    // Must be taken before the setting changes, because candidates() reads it. If A and B were
    // listed and the switch lets in C, only C is added, and a B that was unticked stays out.
    const seen = new Set(this.candidates().map(({ id }) => id));
    VQCollectionMgr.ins.excludeHighPower = this.ui.m_highPower.selected;
    // A lit filter chooses what comes in with it. What he has left out by hand stays out.
    if (this.hasFilter)
      this.selectData = [
        ...this.selectData,
        ...this.candidates().filter((item) => canGo(item) && !seen.has(item.id)),
      ];
    // When the switch is turned on instead, this takes the pieces that are now held back out of
    // the selection.
    this.redraw();
  }

  private onDecompose(): void {
    // Freed even when the page is not open, or the lock would outlast the request.
    this.msgLock = false;
    if (this.isOpening) this.redraw();
  }
}

/**
 * Compares by identity, not by id. That works for pieces because redraw fills both the entries and
 * the selection from the same records.
 */
const toggled = <T>(list: readonly T[], one: T): T[] =>
  list.includes(one) ? list.filter((other) => other !== one) : [...list, one];

declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_COLLECTION_DECOMPOSE_VIEW_OPEN]: [];
  }
}

/*
 * Draws the item tab out of what bagItems gives, leaving out the types that belong to other tabs.
 * Each entry is assigned to a section by its type. If all fall into one section a flat list shows
 * them, otherwise a second list shows titles and groups of cells. Both use renderItem, so a tap
 * does the same in either.
 */
import { enumItemType } from "../../../message/enums";
import { ItemBagItemGroup, ItemBagItemTitle, type UI_VQItemBagView } from "../../../res/ui/VQBag";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import type { VQItem } from "../item/VQItem";
import { sort } from "./bagEntries";
import { bagItems, type ItemEntry } from "./bagItems";
import { callsForUse, openOwned } from "./openOwned";
import { type BagRow, initSub, showGroup } from "./sections";

const { tp_2, tp_3, tp_5, tp_7, tp_9, tp_11, tp_12, tp_17, tp_20, tp_21, tp_28 } = enumItemType;
const ON_OTHER_TABS: readonly number[] = [tp_5, tp_28];
const MATERIALS = "材料";
/**
 * The order here is the order on screen. A type that stands in no line falls under MATERIALS,
 * which comes last.
 */
const SECTIONS: [title: string, types: readonly number[]][] = [
  ["可使用", [tp_2, tp_3, tp_7, tp_11, tp_21]],
  ["木匣", [tp_12]],
  ["碎片", [tp_9, tp_17, tp_20]],
];

/** The bag's items, in sections as soon as there is more than one kind. */
export class VQItemBagView extends FUIBase<UI_VQItemBagView> {
  protected override readonly follows = [EventName.STOCK_CHANGED];

  override onEnable(): void {
    this.refreshBag();
  }

  protected override redraw(): void {
    this.refreshBag();
  }

  refreshBag(): void {
    const { m_list, m_list2, m_ctr_state, m_empty, m_count } = this.ui;
    const entries = bagItems()
      .filter(({ cfg }) => !ON_OTHER_TABS.includes(cfg.type))
      .sort(sort);
    // Counts the sections in use, not the types: tp_2 and tp_3 both belong to 可使用 and alone would
    // stay a flat list.
    const hasSections = new Set(entries.map(sectionOf)).size > 1;
    const rows: BagRow<ItemEntry>[] = [];
    // Sections without entries are passed on too, as initSub adds no rows for them. The filter
    // keeps the sorted order within each section.
    for (const title of hasSections ? [...SECTIONS.map(([name]) => name), MATERIALS] : [])
      initSub({ title, list: entries.filter((entry) => sectionOf(entry) === title) }, rows);

    m_ctr_state.selectedPage = hasSections ? "sections" : "flat";
    m_empty.visible = entries.length === 0;
    m_count.text = "点一件东西，看看它的用处";
    // Just one of the lists gets data. In the flat case rows is empty and clears the other.
    m_list.setData(hasSections ? [] : entries, renderItem);
    m_list2.itemProvider = (at) => (rows[at].title ? ItemBagItemTitle : ItemBagItemGroup);
    m_list2.setData(rows, ({ title, list }, cell) => {
      if ("m_txt_name" in cell) cell.m_txt_name.title = title;
      else showGroup(cell, list, renderItem);
    });
  }
}

function sectionOf({ cfg }: ItemEntry): string {
  return SECTIONS.find(([, types]) => types.includes(cfg.type))?.[0] ?? MATERIALS;
}

/**
 * The cell's own tips are turned off because the tap is taken by openOwned, which gets the entry's
 * et as well.
 */
function renderItem({ cfg, num, et }: ItemEntry, cell: VQItem): void {
  cell.showTips = false;
  cell.setData(cfg.id, num);
  cell.setClick(() => openOwned(cfg, et));
  cell.setRed(callsForUse(cfg));
}

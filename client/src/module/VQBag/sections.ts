import type { UIObject } from "../../../../engine";
import { COLUMNS } from "../../../res/ui/VQBag";

/** A title without entries, or one line of entries without a title. */
export interface BagRow<Entry> {
  title: string;
  list: Entry[];
}

type Group<Cell> = Record<`m_item${0 | 1 | 2 | 3 | 4}`, Cell>;

/** Adds a section's rows. An empty one has no title either. */
export function initSub<Entry>({ title, list }: BagRow<Entry>, rows: BagRow<Entry>[]): void {
  if (list.length > 0) rows.push({ title, list: [] });
  for (let at = 0; at < list.length; at += COLUMNS)
    rows.push({ title: "", list: list.slice(at, at + COLUMNS) });
}

/** The cells beyond the row's entries are hidden. */
export function showGroup<Entry, Cell extends UIObject>(
  group: Group<Cell>,
  entries: readonly Entry[],
  render: (entry: Entry, cell: Cell) => void,
): void {
  [group.m_item0, group.m_item1, group.m_item2, group.m_item3, group.m_item4].forEach(
    (cell, at) => {
      cell.visible = at < entries.length;
      if (cell.visible) render(entries[at], cell);
    },
  );
}

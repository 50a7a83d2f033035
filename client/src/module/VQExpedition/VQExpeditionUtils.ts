import type { UIList } from "../../../../engine";

/** As high as `count` cells need: their lines, and a gap after each full one. */
export function autoListHeight(list: UIList, cellHeight: number, count: number): void {
  const columns = Math.max(list.columns, 1);
  const gaps = Math.max(Math.floor(count / columns), 0);
  list.height = Math.ceil(count / columns) * cellHeight + gaps * (list.lineGap ?? list.gap);
}

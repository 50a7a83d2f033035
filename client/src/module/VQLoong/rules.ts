/** The dragon veins under the lands, as client and server both judge them. */
import type { UserDataGS2C } from "../../../message/game/UserDataGS2C";
import { type AttrPair, VQLoongTbl } from "../../tbl";
import { lampBurns } from "../VQBigWorld/rules";
import { sumProps } from "../VQProp/attributes";

/** A page is a land's vein; its last point stands for the whole page. */
export const LAST_ORDER = 7;

/** The point that can be found next. None once all veins are joined, or while its land's lamp is out. */
export function nextPoint(record: UserDataGS2C): VQLoongTbl | undefined {
  const next = VQLoongTbl.getCfg(record.vq_antiqueData.loong + 1);
  return next && lampBurns(record, next.page) ? next : undefined;
}

/** How many of a land's points are found. */
export function foundOn(page: number, loong: number): number {
  const reached = VQLoongTbl.getCfg(loong);
  if (!reached || reached.page < page) return 0;
  return reached.page > page ? LAST_ORDER : reached.order;
}

/** What all points up to this one give. */
export function veinProps(loong: number): AttrPair[] {
  const row = VQLoongTbl.getCfg(loong);
  if (!row) return [];
  const lists = [row.prop];
  for (let page = row.page - 1; page >= 1; page--)
    lists.push(VQLoongTbl.getCfgByPageAndOrder(page, LAST_ORDER)?.prop ?? []);
  return sumProps(lists);
}

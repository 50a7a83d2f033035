/** What the screens of the name book say alike. */
import { EventName } from "../../../manager/EventName";
import { VQFairyFettetsTbl, VQFairyLevelTbl, VQFairyBadgeTbl } from "../../../tbl";
import { starsOf } from "../rules/book";

/** After each of these a book may look different. */
export const BOOK_CHANGES = [
  EventName.VQ_YML_FETTERS_STARUP,
  EventName.VQ_YML_FAIRY_FETTERS_REFRESH,
  EventName.VQ_YML_DATA_REFRESH,
  EventName.STOCK_CHANGED,
] as const;

export const bookName = (type: number): string => VQFairyLevelTbl.getCfg(type)?.fairyName ?? "";

/** The 首领塔 is another, on the main screen. */
export const towerName = (type: number): string =>
  bookName(type).replace("首领", "大人物").replace("册", "塔");

/** The fairies that a book's bonds are about, each once. */
export function badgesOf(type: number): VQFairyBadgeTbl[] {
  const ids = VQFairyFettetsTbl.getFettersByType(type).flatMap(({ id }) =>
    starsOf(id)[0].needBadge.map(([badge]) => badge),
  );
  return [...new Set(ids)].flatMap((id) => VQFairyBadgeTbl.getCfg(id) ?? []);
}

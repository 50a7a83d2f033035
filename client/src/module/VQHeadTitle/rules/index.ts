/** What client and server both know of head titles. */
import { enumItemType } from "../../../../message/enums";
import type { OneTitleData } from "../../../../message/game/TitleMsg";
import { VQHeadTitleTbl, VQItemTbl } from "../../../tbl";

export const isLimited = ({ eT }: OneTitleData): boolean => eT > 0;
/** In the second of its end time it still counts. */
export const hasExpired = (one: OneTitleData, now: number): boolean =>
  isLimited(one) && one.eT < now;

/** The title that an item brings. Heads are items of the same type, and bring none. */
export function titleOfItem(itemId: number): VQHeadTitleTbl | undefined {
  const item = VQItemTbl.getCfg(itemId);
  return item?.type === enumItemType.tp_24 ? VQHeadTitleTbl.getCfg(item.args?.[0] ?? 0) : undefined;
}

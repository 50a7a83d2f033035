/*
 * Fills a partner cell with name, head and stars. An id without a row gets the invitation and the
 * partner sign; a partner without a record counts as 0 stars, which hides the star text.
 */
import { signURL } from "../../../res/ui/VQCommon";
import type { FriendCell } from "../../../res/ui/VQPet";
import { DC } from "../../manager/DataCenter";
import { VQFriendshipLedgerTbl } from "../../tbl";

/** Partner 0 shows the free place. */
export function refreshFriendCell(cell: FriendCell, friendId: number): void {
  const row = VQFriendshipLedgerTbl.getCfg(friendId);
  const star = DC.selfVo.flData.dic[friendId]?.star ?? 0;
  cell.set({
    title: row?.name ?? "结伴",
    icon: row ? `dynamic/icon/head/${row.head}` : signURL("partner"),
  });
  cell.m_stars.set({ text: `${star}星`, visible: star > 0 });
}

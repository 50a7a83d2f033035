/*
 * Fills the medal of a ranking's row and answers a tap on a player. Both methods are static and
 * take only the fields they need, so a row, a figure or the player's own data can be passed.
 */
import type { UILoader } from "../../../../../engine";
import type { OneRankInfo } from "../../../../message/game/OneRankInfo";
import { DC } from "../../../manager/DataCenter";
import { VQFashionClothesTbl } from "../../../tbl";
import { FloatEffect } from "../../floatText/FloatEffect";
import { ItemMgr } from "../../item/ItemMgr";
import { OtherPlayerMgr } from "../../VQOtherPlayer/OtherPlayerMgr";

/** What all rows of rankings share. */
export class VQRankItem {
  /** The first medal that he wears, if any. */
  static fillMedal(
    { skinMedal }: Pick<OneRankInfo, "skinMedal">,
    cell: { m_medal: UILoader },
  ): void {
    // [0, 7402, 0] gives 7402. Without a medal the icon is emptied and hidden, since a cell may
    // still show that of an earlier row.
    const medal = VQFashionClothesTbl.getCfg(skinMedal.find((id) => id > 0) ?? 0);
    cell.m_medal.set({ icon: medal ? ItemMgr.getItemIcon(medal.id) : "", visible: Boolean(medal) });
  }

  /**
   * A tap on oneself shows a short text and asks for nothing.
   */
  static onClick({ username, fName }: Pick<OneRankInfo, "username" | "fName">): void {
    if (username === DC.selfVo.username) FloatEffect.upItems("这是自己哦");
    else OtherPlayerMgr.ins.getOtherInfo(username, false, fName);
  }
}

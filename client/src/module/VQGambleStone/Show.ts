/*
 * Fills the panel of one cut stone: its jade from the table, the buyer with the price, and the
 * worth.
 */
import type { GambleStoneData } from "../../../message/vq/gambleStone";
import type { UI_Show } from "../../../res/ui/VQGambleStone";
import { VQGambleJadeTbl } from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";
import { isGain } from "./rules";

/** What was in the stone, against what was paid for it. */
export function drawShow(ui: UI_Show, stone: GambleStoneData): void {
  ui.m_icon.url = VQGambleJadeTbl.getIcon(stone.gjId);
  // A jade that the table does not know leaves the text empty.
  ui.m_jade.text = VQGambleJadeTbl.getCfg(stone.gjId)?.pic ?? "";
  ui.m_price.text = `${stone.nickname}花了${stone.buyNum}，切出来值`;
  ui.m_coin.url = ItemMgr.getItemIcon("GOLD");
  ui.m_result.text = String(stone.jiazhi);
  // Page 1 for a gain, 0 otherwise.
  ui.m_c1.selectedIndex = Number(isGain(stone));
}

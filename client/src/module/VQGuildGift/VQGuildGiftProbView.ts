/*
 * Lists the possible contents of one gift row, turning their weights into percentages.
 */
import { type ProbRow, UI_VQGuildGiftProbView } from "../../../res/ui/VQGuildYard";
import { FUIBase } from "../../manager/FGUI";
import { VQGuildGiftTbl } from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";

/** What a bag may hold, and how often. */
export class VQGuildGiftProbView extends FUIBase<UI_VQGuildGiftProbView> {
  static override ui = UI_VQGuildGiftProbView;

  override onEnable(row: number): void {
    // An unknown row gives level 0 and empty lists, so no cell is drawn and nothing is divided by
    // a `whole` of 0.
    const {
      gift_level = 0,
      showreward = [],
      showrewardweight = [],
    } = VQGuildGiftTbl.getCfg(row) ?? {};
    const whole = showrewardweight.reduce((sum, weight) => sum + weight, 0);
    this.ui.m_level.setVars({ level: gift_level });
    this.ui.m_list.setData(showreward, ([key, count], cell: ProbRow, at) => {
      cell.m_item.setData(key, count);
      cell.m_name.text = ItemMgr.getItemName(key);
      // Rewards and weights pair by index. Weights 1 and 3 give 25% and 75%; `Number` drops the
      // ".0" left by `toFixed`.
      const percent = (showrewardweight[at] * 100) / whole;
      cell.m_chance.text = `${Number(percent.toFixed(1))}%`;
    });
  }
}

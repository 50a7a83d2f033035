/*
 * Lists bags of items from travelData, one cell to a bag, and picks between invArr and weekInvArr
 * by the argument of onEnable. The data is read once on enabling, so a change while the view is
 * open does not show.
 */
import { UI_TravelRecordView } from "../../../../res/ui/VQTravel";
import { DC } from "../../../manager/DataCenter";
import { FUIBase } from "../../../manager/FGUI";
import { ItemMgr } from "../../item/ItemMgr";

/** What the week's trips have won; with "bag", the one under way. */
export class TravelRecordView extends FUIBase<UI_TravelRecordView> {
  static override ui = UI_TravelRecordView;
  override beginsAnew = true;

  override onEnable(what?: "bag"): void {
    const { ui } = this;
    const { invArr, weekInvArr } = DC.selfVo.travelData;
    const isBag = what === "bag";
    const bags = (isBag ? invArr : weekInvArr).map((inv) => ItemMgr.getItemArr(inv, true));
    ui.m_title.title = isBag ? "行囊" : "回忆";
    // No bags at all gives page 1 of m_c1, otherwise page 0.
    ui.m_c1.selectedIndex = Number(bags.length === 0);
    ui.m_list.setData(bags, (pairs, cell, at) => {
      cell.m_title.text = isBag ? "这一趟" : `第${at + 1}趟`;
      cell.m_rewards.show(pairs);
    });
  }
}

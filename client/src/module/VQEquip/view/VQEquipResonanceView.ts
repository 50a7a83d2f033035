/*
 * Lists the steps of the refine resonance with a progress bar each, and the sum of their
 * attributes above. `redraw` fills the list; `onEnable` calls it first, then scrolls to the step
 * reached and clears the red dot, so that opening the window counts as having seen it.
 */
import { UI_VQEquipResonanceView } from "../../../../res/ui/VQEquip";
import { DC } from "../../../manager/DataCenter";
import { FUIBase } from "../../../manager/FGUI";
import { VQEquipRefineSuitTbl } from "../../../tbl";
import { frameUrl, iconUrl } from "../../item/rewardLook";
import { propText } from "../../VQProp/propText";
import { VQReddotConst } from "../../VQReddot/VQReddotConst";
import { VQReddotManager } from "../../VQReddot/VQReddotManager";
import { EquipMgr } from "../EquipMgr";

/** The frames of the hammers grow one grade finer every so many steps. */
const STEPS_A_GRADE = 3;

/** The steps of the refine resonance, from the last one reached. */
export class VQEquipResonanceView extends FUIBase<UI_VQEquipResonanceView> {
  static override ui = UI_VQEquipResonanceView;

  override onEnable(): void {
    this.redraw();
    const { refineSuitId } = DC.getUserEquipData();
    const reached = VQEquipRefineSuitTbl.getAllCfg().findIndex(({ id }) => id === refineSuitId);
    // `findIndex` gives -1 while no step is reached, which is raised to 0 to show the top of the
    // list.
    this.ui.m_list.scrollToView(Math.max(0, reached), false, true);
    VQReddotManager.ins.setReddotCount(VQReddotConst.refineResonace, 0, true);
  }

  protected override redraw(): void {
    const { m_list, m_total } = this.ui;
    const { refineSuitId } = DC.getUserEquipData();
    m_total.text = propText(EquipMgr.ins.getAllRefineResonaceProp(DC.selfVo)) || "还没有共鸣";
    m_list.setData(VQEquipRefineSuitTbl.getAllCfg(), (row, cell, at) => {
      const [value, max] = EquipMgr.ins.getPosRefineNum(row.equiplevel);
      cell.m_item.m_icon.icon = iconUrl(row.icon);
      // Rows 0 to 2 get frame 1, rows 3 to 5 get frame 2.
      cell.m_item.m_bg.icon = frameUrl(1 + Math.floor(at / STEPS_A_GRADE));
      cell.m_title.text = `全身精炼 ${row.equiplevel} 级`;
      cell.m_desc.text = `${propText(row.props)}\n${row.des}`;
      cell.m_bar.set({ max, value });
      // Compares ids, so the ids in the table must rise with the steps.
      cell.m_state.selectedPage = row.id <= refineSuitId ? "reached" : "ahead";
    });
  }
}

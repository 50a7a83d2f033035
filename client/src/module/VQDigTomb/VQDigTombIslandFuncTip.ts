/*
 * Shows a function's name and description in a box just above a given point; the point comes in
 * stage coordinates and is made local before the box is placed.
 */
import { clamp } from "../../../../engine";
import { UI_VQDigTombIslandFuncTip } from "../../../res/ui/VQDigTomb";
import { FUIBase } from "../../manager/FGUI";
import { VQMojinNoteFunctionTbl } from "../../tbl";

const EDGE = 24;

/** A function's line of the notes, over the cell that was tapped. */
export class VQDigTombIslandFuncTip extends FUIBase<UI_VQDigTombIslandFuncTip> {
  static override ui = UI_VQDigTombIslandFuncTip;
  override closesOnMask = true;

  override onEnable(
    [id, stageX, stageY]: [id: number, x: number, y: number] = [110, 540, 1080],
  ): void {
    const { ui } = this;
    const { m_box: box } = ui;
    const row = VQMojinNoteFunctionTbl.getCfg(id);
    const { x, y } = ui.globalToLocal(stageX, stageY);
    ui.m_name.text = row?.name ?? "";
    ui.m_desc.text = row?.desc ?? "";
    // Centred on x but kept EDGE from both sides: a box 200 wide on a width of 1080 would start at
    // -50 for x 50, and is moved to 24.
    box.setXY(clamp(x - box.width / 2, EDGE, ui.width - box.width - EDGE), y - box.height);
  }
}

import { FateDraw } from "../../../message/enums";
import { UI_VQRoleFateTipView } from "../../../res/ui/VQRoleFate";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQFateProbabilityTbl, VQFateTbl } from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";
import { MOST_CHANGES } from "./rules";
import { ringURL } from "./VQRoleFateBuff";
import { VQRoleFateCtr } from "./VQRoleFateCtr";

const GRADES = ["小吉", "中吉", "大吉", "上上"];

/** The blessing that was drawn: taken, or changed for another. Its argument: it comes with a flourish. */
export class VQRoleFateTipView extends FUIBase<UI_VQRoleFateTipView> {
  static override ui = UI_VQRoleFateTipView;
  protected override readonly follows = [EventName.VQ_ROLEFATE_DATA_CHANGED];

  setData(): void {
    const { ui } = this;
    const { fateId, level, isApply } = DC.selfVo.userFateData;
    const row = VQFateTbl.getCfg(fateId);
    if (!row) return this.close();
    const [, description, fights] = row.getBuffByLv(level);
    const price = VQFateProbabilityTbl.getAllCfg().find(({ num }) => num === level)?.consume;
    ui.m_icon.url = ItemMgr.getItemIcon(row.item);
    ui.m_ring.url = ringURL(level);
    ui.m_grade.title = GRADES[level - 1] ?? "";
    ui.m_name.text = row.name;
    ui.m_des.text = description;
    // A change may well bring less, and the old one is gone.
    ui.m_time.text = isApply
      ? `管${fights}场`
      : `管${fights}场。换签要收回这支，好坏重来，最多${MOST_CHANGES}次`;
    ui.m_c1.selectedIndex = isApply;
    ui.m_cost.show(price);
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_apply.onClick(this, () => VQRoleFateCtr.ins.applyFate());
    ui.m_btn_change.onClick(this, () => {
      if (ui.m_cost.check()) VQRoleFateCtr.ins.RandomFateC2GS(FateDraw.Change);
    });
  }

  override onEnable(isAni = false): void {
    this.setData();
    // It closes itself when there is no blessing.
    if (isAni && this.isOpening) this.ui.m_t0.play();
  }

  /** Once it is taken, there is nothing left to decide. */
  protected override redraw(): void {
    if (DC.selfVo.userFateData.isApply) this.close();
    else this.setData();
  }
}

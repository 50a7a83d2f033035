/*
 * Shows one token of fate and offers to activate it. Opening stores the row and draws it; later
 * redraws combine that row with the player's stock and fate record. The button sends the request,
 * and the window closes once the change event names its own row.
 */
import { UI_VQRoleFateActiveView } from "../../../res/ui/VQRoleFate";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { type VQFateTbl, VQItemTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { propText } from "../VQProp/propText";
import { VQRoleFateCtr } from "./VQRoleFateCtr";

/** One token of fate: where it comes from, what it gives, and its activation. Its argument is the row. */
export class VQRoleFateActiveView extends FUIBase<UI_VQRoleFateActiveView> {
  static override ui = UI_VQRoleFateActiveView;
  protected override readonly follows = [
    EventName.STOCK_CHANGED,
    EventName.VQ_ROLEFATE_DATA_CHANGED,
  ];
  /**
   * Set by `onEnable` before its first `redraw`, which reads it.
   */
  private row!: VQFateTbl;

  override onEnable(row: VQFateTbl): void {
    // The record also changes by fights in which a blessing has helped.
    E.ins.on(EventName.VQ_ROLEFATE_DATA_CHANGED, this, (activated) => {
      // A change that names another token, or none, leaves the window open.
      if (activated === this.row.id) this.close();
    });
    this.row = row;
    this.redraw();
  }

  protected override redraw(): void {
    const { ui, row } = this;
    const item = VQItemTbl.getCfg(row.item);
    const isActive = DC.selfVo.userFateData.fateIdArr.includes(row.id);
    const isHeld = DC.getItemCostNum(row.item) > 0;
    ui.m_item.setData(row.item);
    ui.m_name.text = `${item?.name ?? ""} · ${row.name}`;
    ui.m_des.text = item?.desc ?? "";
    ui.m_prop.text = propText(row.attribute);
    // One line of text for each of the levels 1 to 4.
    ui.m_luck.text = [1, 2, 3, 4].map((level) => row.getBuffByLv(level)[1]).join("<br>");
    ui.m_from.text = isActive ? "已经在罗盘边坐好了" : `来历：${row.huoqu}`;
    ui.m_btn_active.set({ title: isActive ? "已激活" : "激活", grayed: isActive || !isHeld });
    // Covers the grey cases too: an active token closes the window, a missing one floats its
    // source.
    ui.m_btn_active.setClick(() => {
      if (isActive) return this.close();
      if (isHeld) VQRoleFateCtr.ins.activateFate(row.id);
      else FloatEffect.upItems(row.huoqu);
    });
  }
}

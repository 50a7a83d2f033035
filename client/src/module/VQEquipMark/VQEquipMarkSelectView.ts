/*
 * Lets the player choose the element for the next elemental roll, for the slot it was opened with.
 * Each row shows the attribute, and either the marking level that unlocks it or the stones in
 * stock, which is why the view follows both stock and marks. A choice is kept in
 * `VQEquipMarkMgr.curMarkGachaTbl` and not sent; the roll itself is started from the mark view.
 */
import { KeYinKind } from "../../../message/enums";
import { UI_VQEquipMarkSelectView } from "../../../res/ui/VQEquipMark";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQEquipmentMarkGachaTbl, VQEquitmentMarkAffixTbl, VQPropTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { slotKind } from "../VQEquip/rules/slotKind";
import { markSign } from "./markLooks";
import { VQEquipMarkMgr } from "./VQEquipMarkMgr";
import { StringUtils } from "../../utils/StringUtils";

/** The six elements, with the attribute that each gives to this slot. */
export class VQEquipMarkSelectView extends FUIBase<UI_VQEquipMarkSelectView> {
  static override ui = UI_VQEquipMarkSelectView;
  override beginsAnew = true;
  protected override readonly follows = [EventName.STOCK_CHANGED, EventName.VQ_EQUIP_MARK_UPDATE];

  override onEnable(idx: number): void {
    const marks = VQEquipMarkMgr.ins;
    const rows = VQEquipmentMarkGachaTbl.getAllCfg().filter(
      (row) => row.mark_type > Number(KeYinKind.Ordinary),
    );
    this.ui.m_list_item.setData(rows, (row, cell) => {
      // Only the names of the attributes are shown, so the row of quality 1 is enough. Without a
      // row for this slot the text stays empty.
      const props =
        VQEquitmentMarkAffixTbl.getCfgByArgs(row.mark_type, slotKind(idx), 1)?.prop ?? [];
      // Measured by the marking level, not by the role's grade.
      const isLocked = marks.level.row.mark_level < row.unlock_level;
      const [[stone]] = row.cost;
      const unlockText = `刻印 ${row.unlock_level} 级解锁`;
      // Locked wins over selected. The chosen row is recognised by identity, as `choose` stores
      // the table's own row.
      cell.m_rowBg.state = isLocked
        ? "done"
        : row === marks.curMarkGachaTbl
          ? "selected"
          : "normal";
      cell.m_medal.icon = markSign(row.mark_type);
      cell.m_title.text = row.name;
      cell.m_prop.text = props.map(([key]) => VQPropTbl.getName(key)).join("、");
      cell.m_unlock.text = isLocked
        ? unlockText
        : `${ItemMgr.getItemName(stone)} ${StringUtils.convertNum(DC.getItemCostNum(stone))}`;
      cell.m_btn_select.grayed = isLocked;
      // A locked button looks grey but still takes the tap, to say at which level it opens.
      cell.m_btn_select.setClick(() =>
        isLocked ? FloatEffect.upItems(unlockText) : this.choose(row),
      );
    });
  }

  /**
   * The row is stored before the event, since the mark view reads it while redrawing its button
   * and costs.
   */
  private choose(row: VQEquipmentMarkGachaTbl): void {
    VQEquipMarkMgr.ins.curMarkGachaTbl = row;
    E.ins.event(EventName.VQ_EQUIP_MARK_UPDATE, []);
    this.close();
  }
}

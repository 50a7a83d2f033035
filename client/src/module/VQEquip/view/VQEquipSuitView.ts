import { UI_VQEquipSuitView } from "../../../../res/ui/VQEquip";
import { EventName } from "../../../manager/EventName";
import { FUIBase } from "../../../manager/FGUI";
import { VQEquipmentTbl, VQEquipsuitTbl } from "../../../tbl";
import { ItemMgr } from "../../item/ItemMgr";
import { gradeOf, suitPieces } from "../rules/suits";
import { ownSlots } from "../slots";

/** Every step of every suit, and how near the worn pieces come to it. */
export class VQEquipSuitView extends FUIBase<UI_VQEquipSuitView> {
  static override ui = UI_VQEquipSuitView;
  protected override readonly follows = [EventName.EQUIP_CHANGE];

  /** Whoever has come far finds his next step below those that he has reached. */
  override onEnable(): void {
    this.redraw();
    const next = VQEquipsuitTbl.getAllCfg().findIndex(
      ({ type, unlock_num }) => suitPieces(ownSlots(), type) < unlock_num,
    );
    if (next >= 0) this.ui.m_list.scrollToView(next);
  }

  protected override redraw(): void {
    this.ui.m_list.setData(VQEquipsuitTbl.getAllCfg(), (row, cell) => {
      const worn = suitPieces(ownSlots(), row.type);
      // The last slot that the step needs lends it its picture.
      const sample = VQEquipmentTbl.getAllCfg().find(
        ({ id, type }) => type === row.unlock_num && gradeOf({ cfgId: id }) === row.type,
      );
      cell.m_item.showTips = false;
      cell.m_item.setData(sample?.id ?? 0);
      cell.m_title.set({ text: row.level_name, color: ItemMgr.getQualityColor(row.type - 1) });
      cell.m_desc.text = row.privilege_desc;
      cell.m_bar.set({ max: row.unlock_num, value: worn });
      cell.m_state.selectedPage = worn >= row.unlock_num ? "reached" : "ahead";
    });
  }
}

/*
 * Lists the shop table's goods with the count bought of each, and sends a purchase when a cell
 * asks for one. The reply is handled in VQPetTowerUtils, which stores the new counts before it
 * raises the event followed here.
 */
import { eCmdType } from "../../../message/commands";
import type { UI_VQPetTowerContent3 } from "../../../res/ui/PetTower";
import { ask } from "../../manager/ask";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { PetTowerShopTbl } from "../../tbl";
import { showLimitedGoods } from "../VQShop/pointGoods";
import { VQPetTowerUtils } from "./VQPetTowerUtils";

/** The shop for the tower's coins. */
export class VQPetTowerContent3 extends FUIBase<UI_VQPetTowerContent3> {
  protected override readonly follows = [EventName.VQ_PET_TOWER_SHOP];

  protected override redraw(): void {
    // A row with no entry in bought counts as 0 purchases, and a cell that names no count buys 1.
    this.ui.m_list.setData(PetTowerShopTbl.getAllCfg(), (row, cell) =>
      showLimitedGoods(cell, row, VQPetTowerUtils.ins.bought[row.id] ?? 0, (count = 1) =>
        ask(this, eCmdType.petTowerShop, { value: [row.id, count] }),
      ),
    );
  }

  override onEnable(): void {
    this.redraw();
  }
}

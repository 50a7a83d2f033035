/*
 * Shows what a returned car has brought, together with an adventure from the way if the number
 * given has a row in its table. All of it is filled in once, in onEnable, from the arguments that
 * the reward reply supplies.
 */
import type { InventoryAddGS2C } from "../../../message/game/Inventory";
import { UI_VQGuildEscortNiceEvtTip } from "../../../res/ui/VQGuildEscort";
import { FUIBase } from "../../manager/FGUI";
import { VQGuildEscortgoodsAdTbl } from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";
import { goodsRow, showCar } from "./showCar";
import type { Car } from "./VQGuildEscortMgr";

type Args = [car: Car | undefined, inv: InventoryAddGS2C, adventure: number];

/** A cart has come home: what it brings, and what has happened on the way. */
export class VQGuildEscortNiceEvtTip extends FUIBase<UI_VQGuildEscortNiceEvtTip> {
  static override ui = UI_VQGuildEscortNiceEvtTip;

  override onAwake(): void {
    this.ui.m_btn_ok.onClick(this, () => this.close());
  }

  override onEnable([car, inv, adventure]: Args): void {
    const { ui } = this;
    const row = VQGuildEscortgoodsAdTbl.getCfg(adventure);
    // Page 1 is for a car with an adventure, page 0 for one without.
    ui.m_hasEvent.selectedIndex = Number(row !== undefined);
    ui.m_event.text = row?.name ?? "";
    ui.m_desc.text = row?.desc ?? "";
    ui.m_name.text = goodsRow(car)?.name ?? "";
    // The car can be undefined; name and picture are then left out, but the rewards still appear.
    if (car) showCar(car, ui.m_car, 1);
    ui.m_rewards.show(ItemMgr.getItemArr(inv, true));
  }
}

import type { EquipGS2C } from "../../../../message/game/EquipGS2C";
import { UI_VQEquipCompareView } from "../../../../res/ui/VQEquip";
import { DC } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FUIBase } from "../../../manager/FGUI";
import { wornAt } from "../slots";
import { EquipTips } from "./EquipTips";
import { NewEquipTips } from "./NewEquipTips";

/** The worn piece above one that could replace it. It closes once that one is worn. */
export class VQEquipCompareView extends FUIBase<UI_VQEquipCompareView> {
  static override ui = UI_VQEquipCompareView;
  override closesOnMask = true;

  protected override readonly follows = [EventName.EQUIP_CHANGE, EventName.VQ_DECOMPOSE_EQUIP];

  private piece!: EquipGS2C;
  private oldTips!: EquipTips;
  private newTips!: NewEquipTips;

  override onAwake(): void {
    this.oldTips = new EquipTips().wrap(this.ui.m_old);
    this.newTips = new NewEquipTips().wrap(this.ui.m_new);
  }

  override onEnable([piece, worn]: [piece: EquipGS2C, worn?: EquipGS2C]): void {
    this.piece = piece;
    this.ui.m_old.visible = worn !== undefined;
    if (worn) this.oldTips.setData(worn, true);
    this.newTips.setData(piece);
  }

  /** It has been put on or broken up, or exploring has put another one on. */
  protected override redraw(): void {
    const piece = DC.getBagData().getEquip(this.piece.id);
    if (piece) this.onEnable([piece, wornAt(piece.pos)]);
    else this.close();
  }

  override onDisable(): void {
    E.ins.event(EventName.VQ_EQUIP_CLOSED);
  }
}

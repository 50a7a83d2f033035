/*
 * Registers itself as the executor of the popup for a new magic weapon, and shows that popup when
 * it is called. What arrives is either a finished record or a bare id, and a bare id is first made
 * into a record.
 */
import { PopupType } from "../../../message/enums";
import type { InventoryAddGS2C } from "../../../message/game/Inventory";
import { ItemGS2C } from "../../../message/game/ItemGS2C";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { single } from "../../single";
import type { IPopupData, IPopupExecutor } from "../popup/PopupExecutor";
import { FGUITipsManager } from "../Tips/FGUITipsManager";
import type { VQGetNewAntiqueData } from "../Tips/records/gains";

/** Presents a new magic weapon. */
export class VQMagicWeaponNewGetCtrl implements IPopupExecutor {
  static get ins(): VQMagicWeaponNewGetCtrl {
    return single(VQMagicWeaponNewGetCtrl);
  }

  enter(): void {
    E.ins.event(EventName.REGISTER_POPUP_EXECUTOR, [PopupType.VQGetLingBao, this]);
  }

  /**
   * Both places of the pair carry the weapon's id; a record without one gives two zeros.
   */
  owes(record: IPopupData): [number, number] {
    const { id } = record as VQGetNewAntiqueData;
    return [id ?? 0, id ?? 0];
  }

  gainOf(id: number): Partial<InventoryAddGS2C> {
    return { antiqueArr: [ItemGS2C.of(id, 1)] };
  }

  /** What he has missed comes by its id. */
  executePopup(type: PopupType, data: IPopupData): void {
    if (type !== PopupType.VQGetLingBao) return;
    const isMissed = typeof data === "number";
    (isMissed ? recordOf(data) : (data as VQGetNewAntiqueData)).show();
  }

  getPriority(type: PopupType): number {
    // The type's own number is the priority, so the order of the enum decides.
    return type;
  }
}

/**
 * The id is written into the very object that getData returns, and that object is handed on.
 */
const recordOf = (id: number): VQGetNewAntiqueData =>
  Object.assign(FGUITipsManager.ins.getData(EventName.VQ_ANTIQUE_GET_NEW), { id });

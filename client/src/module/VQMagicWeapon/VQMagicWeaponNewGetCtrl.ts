import { PopupType } from "../../../message/enums";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { single } from "../../single";
import type { IPopupData, IPopupExecutor } from "../popup/PopupExecutor";
import type { VQGetNewAntiqueData } from "../Tips/records/gains";

/** Presents a new magic weapon. */
export class VQMagicWeaponNewGetCtrl implements IPopupExecutor {
  static get ins(): VQMagicWeaponNewGetCtrl {
    return single(VQMagicWeaponNewGetCtrl);
  }

  enter(): void {
    E.ins.event(EventName.REGISTER_POPUP_EXECUTOR, [PopupType.VQGetLingBao, this]);
  }

  executePopup(type: PopupType, record: IPopupData): void {
    if (type === PopupType.VQGetLingBao) (record as VQGetNewAntiqueData).show();
  }

  getPriority(type: PopupType): number {
    return type;
  }
}

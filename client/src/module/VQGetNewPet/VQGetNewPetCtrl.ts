import { PopupType } from "../../../message/enums";
import { single } from "../../single";
import { PopupExecutor } from "../popup/PopupExecutor";
import type { VQGetNewPetData } from "../Tips/records/gains";

/** Presents a new pet. */
export class VQGetNewPetCtrl extends PopupExecutor<VQGetNewPetData> {
  static get ins(): VQGetNewPetCtrl {
    return single(VQGetNewPetCtrl);
  }

  constructor() {
    super(PopupType.VQGetPet);
  }

  protected show(record: VQGetNewPetData): void {
    record.show();
  }
}

import { PopupType } from "../../../message/enums";
import { single } from "../../single";
import { PopupExecutor } from "../popup/PopupExecutor";
import type { VQCollectionGetNewData } from "../Tips/records/gains";
import { VQCollectionDataMgr } from "./VQCollectionDataMgr";

/** Presents a collectible that has just been found, or has just been identified. */
export class VQCollectionGetNewCtrl extends PopupExecutor<VQCollectionGetNewData> {
  static get ins(): VQCollectionGetNewCtrl {
    return single(VQCollectionGetNewCtrl);
  }

  constructor() {
    super(PopupType.CollectionGetNew);
  }

  protected show(record: VQCollectionGetNewData): void {
    // It may have been broken up or sold in the meantime.
    if (!VQCollectionDataMgr.ins.getCollectionById(record.id)) return this.finish();
    record.show();
  }
}

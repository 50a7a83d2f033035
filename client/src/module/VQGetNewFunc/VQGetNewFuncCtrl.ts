/*
 * Opens the view for one table row when its popup's turn comes; the view reports the end of the
 * popup itself, by the event it sends on being destroyed.
 */
import { PopupType } from "../../../message/enums";
import { UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { PopupExecutor } from "../popup/PopupExecutor";

/** Presents a row of `VQItemShowTbl`. */
export class VQGetNewFuncCtrl extends PopupExecutor<number> {
  static get ins(): VQGetNewFuncCtrl {
    return single(VQGetNewFuncCtrl);
  }

  constructor() {
    super(PopupType.VQGetFunc);
  }

  protected show(id: number): void {
    this.openView(UINameConst.VQGetNewFuncView, { args: id, isActiveOpen: false });
  }
}

/*
 * Opens the view of one fortune as a popup. The number given to `show` travels on unchanged as the
 * view's argument, and the view itself reports when the popup is over.
 */
import { PopupType } from "../../../message/enums";
import { UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { PopupExecutor } from "../popup/PopupExecutor";

/** Presents the fortune that the player has just met. */
export class VQFuyuanGetCtrl extends PopupExecutor<number> {
  static get ins(): VQFuyuanGetCtrl {
    return single(VQFuyuanGetCtrl);
  }

  constructor() {
    super(PopupType.VQGetFuyuan);
  }

  canWait(): boolean {
    return true;
  }

  protected show(id: number): void {
    this.openView(UINameConst.VQFuyuanGetView, { args: id, isActiveOpen: false });
  }
}

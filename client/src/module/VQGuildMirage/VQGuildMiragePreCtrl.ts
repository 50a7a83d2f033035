import { PopupType } from "../../../message/enums";
import { UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { PopupExecutor } from "../popup/PopupExecutor";

/** Tells whoever has not signed up that the mirage is here. */
export class VQGuildMiragePreCtrl extends PopupExecutor<undefined> {
  static get ins(): VQGuildMiragePreCtrl {
    return single(VQGuildMiragePreCtrl);
  }

  constructor() {
    super(PopupType.VQGuildMiragePreView);
  }

  protected show(): void {
    this.openView(UINameConst.VQGuildMiragePreView, { isCloseOther: false });
  }
}

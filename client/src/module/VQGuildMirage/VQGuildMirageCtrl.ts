/*
 * Ties one window to its single page, registered under index 0, and hands out one shared instance
 * through `ins`.
 */
import { PageMainCtrl, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";

/** The mirage's window: one page, the road. */
export class VQGuildMirageCtrl extends PageMainCtrl {
  static get ins(): VQGuildMirageCtrl {
    return single(VQGuildMirageCtrl);
  }

  override uiInfo = UINameConst.VQGuildMirageView2;

  constructor() {
    super();
    this.registerCtrl(0, UINameConst.VQGuildMirageView2Content1);
  }
}

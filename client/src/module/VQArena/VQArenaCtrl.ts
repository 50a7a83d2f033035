/*
 * Points a page of the arena's window at `VQArenaViewNew`, and binds the figure's class to its UI
 * component through `bindAll`.
 */
import { UI_VQArenaRoleSpineCon } from "../../../res/ui/VQArena";
import { PageCtrlBase, UINameConst } from "../../manager/FGUI";
import { VQArenaRoleSpineCon } from "./VQArenaRoleSpineCon";

/** The venue's page. */
export class VQArenaCtrl extends PageCtrlBase {
  /** Before the first figure is made. */
  static bindAll(): void {
    UI_VQArenaRoleSpineCon.bind(VQArenaRoleSpineCon);
  }

  constructor(pageIndex: number) {
    super(pageIndex);
    this.uiInfo = UINameConst.VQArenaViewNew;
  }
}

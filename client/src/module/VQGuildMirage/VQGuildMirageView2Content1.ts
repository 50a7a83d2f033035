import { UI_VQGuildMirageView2Content1 } from "../../../res/ui/VQGuildMirage";
import { UINameConst, FGUIManager } from "../../manager/FGUI";
import { MirageBoard } from "./MirageBoard";

/** The cloud road, on which the guild's cars go out and come home. */
export class VQGuildMirageView2Content1 extends MirageBoard {
  static override ui = UI_VQGuildMirageView2Content1;

  protected override onBack(): void {
    FGUIManager.ins.closePanel(UINameConst.VQGuildMirageView2.uiName);
  }
}

import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";

/** Shows a skill that the hero has just learnt. */
export class VQSkillTipsCtr {
  static get ins(): VQSkillTipsCtr {
    return single(VQSkillTipsCtr);
  }

  /** `replaced` is 0 where nothing gives way. */
  openView2(replaced: number, skill: number, position: number): void {
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQSkillTips2View, {
      args: [replaced, skill, position],
      destroyOther: false,
    });
  }
}

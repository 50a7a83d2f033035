import { UI_VQGuildMineDispatchView3 } from "../../../res/ui/VQGuildMine";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import { SiteDispatch } from "./SiteDispatch";

/** The pets for the joint site. Its reward depends on how many come, which a tip tells. */
export class VQGuildMineDispatchView3 extends SiteDispatch<UI_VQGuildMineDispatchView3> {
  static override ui = UI_VQGuildMineDispatchView3;

  override onAwake(): void {
    super.onAwake();
    this.ui.m_btn_tip.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildMineTips2, {
        showAni: enumWindowAniType.Scale,
      }),
    );
  }
}

/*
 * Frames the guild help pages: it takes its controller from VQGuildHelpMainCtrl, puts a red dot on
 * the help tab and opens the shop as a panel of its own.
 */
import { UI_VQGuildHelpMainView } from "../../../res/ui/VQGuildYard";
import { enumWindowAniType, FGUIManager, type PageMainCtrl, UINameConst } from "../../manager/FGUI";
import { CornerWindow } from "../VQGuildYard/CornerWindow";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { VQGuildHelpMainCtrl } from "./VQGuildHelpMainCtrl";

/** The bell pavilion. */
export class VQGuildHelpMainView extends CornerWindow<UI_VQGuildHelpMainView> {
  static override ui = UI_VQGuildHelpMainView;

  protected readonly ctrl: PageMainCtrl = VQGuildHelpMainCtrl.ctrl;

  override onAwake(): void {
    super.onAwake();
    // VQGuildHelpRedData sets the count under this same key, so both must keep using it.
    VQReddotManager.ins.bindReddot(this.ui.m_tab_help.m_red, VQReddotConst.guildHelp);
    this.ui.m_btn_shop.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildHelpShopMainView, {
        showAni: enumWindowAniType.Scale,
      }),
    );
  }
}

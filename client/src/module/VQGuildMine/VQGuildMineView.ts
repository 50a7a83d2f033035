/*
 * The frame around the mountain: it fills the currency bar once, and at each opening hands itself
 * to VQGuildMineCtrl with page 0. Pages passed to addView are hung into m_loadPos. Without a
 * guild, closeWithoutGuild deals with the view first.
 */
import type { UIComponent } from "../../../../engine";
import { VQModuleEm } from "../../../message/enums";
import { UI_VQGuildMineView } from "../../../res/ui/VQGuildMine";
import { FUIBase } from "../../manager/FGUI";
import { closeWithoutGuild } from "../VQGuild/view/closeWithoutGuild";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { VQGuildMineCtrl } from "./VQGuildMineCtrl";

export class VQGuildMineView extends FUIBase<UI_VQGuildMineView> {
  static override ui = UI_VQGuildMineView;
  override blockOther = true;

  override onAwake(): void {
    VQCurrencyBar.fill(this.ui.m_top, VQModuleEm.VQGuildMine);
  }

  override onEnable(): void {
    closeWithoutGuild(this);
    VQGuildMineCtrl.ins.attach(this, 0);
  }

  addView(page: UIComponent): void {
    this.ui.m_loadPos.addChild(page);
  }
}

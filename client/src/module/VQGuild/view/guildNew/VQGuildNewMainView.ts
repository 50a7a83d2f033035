/*
 * Holds the guild's pages as tabs of one window, with the choice of page left to TabbedWindow and
 * the controller it is given. The red dots of the two tabs are bound once, on waking.
 */
import { UI_VQGuildNewMainView } from "../../../../../res/ui/VQGuild";
import type { PageMainCtrl } from "../../../../manager/FGUI";
import { VQReddotConst } from "../../../VQReddot/VQReddotConst";
import { VQReddotManager } from "../../../VQReddot/VQReddotManager";
import { TabbedWindow } from "../../../VQTask/TabbedWindow";
import { VQGuildNewMainCtrl } from "../../ctrl/VQGuildNewMainCtrl";
import { closeWithoutGuild } from "../closeWithoutGuild";

export class VQGuildNewMainView extends TabbedWindow<UI_VQGuildNewMainView> {
  static override ui = UI_VQGuildNewMainView;

  protected readonly ctrl: PageMainCtrl = VQGuildNewMainCtrl.ctrl;

  override onAwake(): void {
    super.onAwake();
    const { m_tab_info, m_tab_settings } = this.ui;
    VQReddotManager.ins.bindReddot(m_tab_info.m_red, VQReddotConst.guildPage);
    VQReddotManager.ins.bindReddot(m_tab_settings.m_red, VQReddotConst.guildApply);
  }

  /**
   * The tab is handed to the parent first; only then is the window closed if the player has no
   * guild.
   */
  override onEnable(tab?: number): void {
    super.onEnable(tab);
    closeWithoutGuild(this);
  }
}

/*
 * Window of the notice board; on waking it ties the red dots of its two tabs to the counts that
 * the red dot data sets under the same two keys.
 */
import { UI_VQGuildTaskMainView } from "../../../res/ui/VQGuildYard";
import type { PageMainCtrl } from "../../manager/FGUI";
import { CornerWindow } from "../VQGuildYard/CornerWindow";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { VQGuildTaskMainCtrl } from "./VQGuildTaskMainCtrl";

/** The notice board. */
export class VQGuildTaskMainView extends CornerWindow<UI_VQGuildTaskMainView> {
  static override ui = UI_VQGuildTaskMainView;

  /**
   * The controller comes from the shared getter, so the window works with the one that registered
   * the pages.
   */
  protected readonly ctrl: PageMainCtrl = VQGuildTaskMainCtrl.ctrl;

  override onAwake(): void {
    super.onAwake();
    const { ins: dots } = VQReddotManager;
    dots.bindReddot(this.ui.m_tab_tasks.m_red, VQReddotConst.guildTaskGoals);
    dots.bindReddot(this.ui.m_tab_points.m_red, VQReddotConst.guildTaskPoints);
  }
}

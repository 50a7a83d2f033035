/*
 * Asks before a fight is left: cancel only closes the view, while ok closes it and then calls exit
 * on the world it was given.
 */
import { UI_VQBattleExitItemView } from "../../../res/ui/VQBattle";
import { FUIBase } from "../../manager/FGUI";
import type { BattleWorld } from "../combat/world/BattleWorld";

export class VQBattleExitItemView extends FUIBase<UI_VQBattleExitItemView> {
  static override ui = UI_VQBattleExitItemView;

  override onEnable(world: Pick<BattleWorld, "exit">): void {
    this.ui.m_btn_cancel.setClick(() => this.close());
    this.ui.m_btn_ok.setClick(() => {
      this.close();
      world.exit();
    });
  }
}

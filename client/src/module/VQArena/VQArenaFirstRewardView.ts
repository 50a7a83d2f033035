/*
 * Lists the goals from `tierGoals` with icon, name and the points they need, and lets `showGoal`
 * fill the rest of the row. It draws on opening and follows `VQ_ARENA_UPDATE`.
 */
import { UI_VQArenaFirstRewardView } from "../../../res/ui/VQArena";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQArenaGroupTbl } from "../../tbl";
import { tierGoals } from "./claims";
import { showGoal } from "./showGoal";
import { tierIcon } from "./tierIcon";

/** What each tier pays whoever reaches it for the first time. */
export class VQArenaFirstRewardView extends FUIBase<UI_VQArenaFirstRewardView> {
  static override ui = UI_VQArenaFirstRewardView;
  protected override readonly follows = [EventName.VQ_ARENA_UPDATE];

  /** The argument is the kind of arena. */
  override onEnable(_arenaType?: number): void {
    this.redraw();
  }

  protected override redraw(): void {
    const goals = tierGoals();
    this.ui.m_list.setData(goals, (goal, cell) => {
      cell.m_icon.icon = tierIcon(goal.id);
      // A goal of 1200 points reads 满1200分; one that needs 0 has no threshold to name and gets the
      // other words.
      const why = goal.need > 0 ? `满${goal.need}分` : "来了就有";
      showGoal(cell, goal, goals, VQArenaGroupTbl.getCfg(goal.id)?.name ?? "", why);
    });
  }
}

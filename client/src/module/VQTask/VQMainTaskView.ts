/*
 * Shows the current main task with the chapter's bar, and below it a sorted list of branch tasks.
 * A redraw reads the current task from the player's data, turns task states into the goal states
 * that showGoal understands, and hands each row its tap action. A tap either claims or leads to
 * the place where the task is done. Main tasks are claimed singly under a lock, branch tasks all
 * at once.
 */
import { enumStatus } from "../../../message/enums";
import { GetNewTaskC2GS } from "../../../message/game/PlayerLevelMsg";
import { type GoalRow, UI_VQMainTaskView } from "../../../res/ui/VQTask";
import { sendOnce } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { type Progress, TaskState, VQExploreChapterTbl, VQTaskTbl } from "../../tbl";
import { MsgLock } from "../../tools/MsgLock";
import { VQTaskGuideMgr } from "../VQGuide/VQTaskGuideMgr";
import { type Goal, showGoal } from "./goalRow";
import { branchTasks, CONDITION_EVENTS } from "./goals";
import { byState } from "./listOrder";
import { goTo } from "./goTo";
import { ListPage } from "./ListPage";
import { GoalState } from "./rules";
import { TaskMainCtrl } from "./TaskMainCtrl";

/**
 * Locked shares GoTo with Go, as rows know no locked state of their own; branchGoal adds the lock
 * text that tells the two apart.
 */
const GOAL_STATES = {
  [TaskState.Locked]: GoalState.GoTo,
  [TaskState.Go]: GoalState.GoTo,
  [TaskState.Claimable]: GoalState.CanReceive,
  [TaskState.Claimed]: GoalState.Received,
};

/** The chapter's main task, with its branch tasks and those that earlier chapters have left. */
export class VQMainTaskView extends ListPage<UI_VQMainTaskView> {
  static override ui = UI_VQMainTaskView;

  protected override readonly follows = [EventName.NEW_TASK_CHANGE, ...CONDITION_EVENTS];
  private readonly lock = new MsgLock();

  protected override redraw(): void {
    const main = VQTaskTbl.getCfg(DC.selfVo.newTask.curId);
    // Without a row for the current id the main task is hidden, but the branch tasks are still
    // listed.
    this.ui.m_main.visible = !!main;
    if (main) this.showMain(main);
    // Locked and claimed branch tasks are listed just for the current chapter. One from another
    // chapter stays while it is under way or claimable, so no reward drops out of sight. The state
    // is worked out once per row and reused by the filter and the goal.
    const branches = branchTasks()
      .map((row) => ({ row, state: row.getBranchTaskState() }))
      .filter(
        ({ row, state }) =>
          row.chapter_id === main?.chapter_id ||
          state === TaskState.Go ||
          state === TaskState.Claimable,
      )
      .map(({ row, state }) => ({ row, ...branchGoal(row, state) }))
      .sort(byState);
    this.ui.m_empty.visible = branches.length === 0;
    // Only the last of the main line stays when it has been claimed: nobody else will come.
    this.ui.m_empty.m_hint.visible = DC.selfVo.newTask.status !== enumStatus.yilingqu;
    this.ui.m_list_task.setData(branches, (goal, cell) => this.renderBranch(goal, cell));
  }

  private showMain(row: VQTaskTbl): void {
    const { m_chapter, m_chapterBar, m_main } = this.ui;
    const { newTask } = DC.selfVo;
    const state =
      newTask.status === enumStatus.yilingqu
        ? GoalState.Received
        : newTask.status === enumStatus.kelingqu
          ? GoalState.CanReceive
          : GoalState.GoTo;
    const [line = []] = VQTaskTbl.getTaskArrByChapter(row.chapter_id ?? 0);
    m_chapter.text = VQExploreChapterTbl.getCfg(row.chapter_id ?? 0)?.name ?? "";
    m_chapterBar.max = line.length;
    // The index equals the number of tasks before this one. In a chapter of ten, the fourth under
    // way gives 3 of 10; the tenth, once claimed, gives 9 + 1, so 10 of 10.
    m_chapterBar.value = line.indexOf(row) + Number(state === GoalState.Received);
    // A task that hides its real count shows as a single step: 0/1 while under way, and 1/1 once
    // it is reached.
    const progress: Progress = row.if_showProcess ? TaskMainCtrl.getMax(newTask) : [0, 1];
    showGoal(m_main, goalOf(row, progress, state), () => {
      // The state is the one from the last redraw, so a claim and a jump can't both come from one
      // tap.
      if (state === GoalState.CanReceive) this.claimMain(row);
      // Right after a claim the next task lies under the thumb: a double tap does not mean that.
      if (state !== GoalState.GoTo || this.lock.isLock) return;
      VQTaskGuideMgr.ins.start(row.id);
      goTo(row.direction, row.desc);
    });
  }

  private claimMain({ id }: VQTaskTbl): void {
    // The request goes out only if the lock can be taken for this task, which keeps repeated taps
    // from sending it again.
    if (this.lock.take(id)) sendOnce(GetNewTaskC2GS.with({ cfgId: id }));
  }

  /** One tap takes every branch task that is done. */
  private claimBranches(): void {
    // States are asked anew at the tap, so a task finished since the last redraw is taken too.
    const done = branchTasks().filter((row) => row.getBranchTaskState() === TaskState.Claimable);
    TaskMainCtrl.GetNewTaskZhiXianC2GS(done.map(({ id }) => id));
  }

  private renderBranch(goal: Goal & { row: VQTaskTbl }, cell: GoalRow): void {
    showGoal(cell, goal, () => {
      if (goal.state === GoalState.GoTo) goTo(goal.row.direction, goal.row.desc);
      else if (goal.state === GoalState.CanReceive) this.claimBranches();
    });
  }
}

function goalOf(row: VQTaskTbl, progress: Progress, state: GoalState): Goal {
  return { title: row.task_title, desc: row.desc, rewards: row.reward, progress, state };
}

/**
 * The title of the unlocking main task goes into the lock text. With a lock set, a tap on the row
 * floats that text instead of leading anywhere.
 */
function branchGoal(row: VQTaskTbl, state: TaskState): Goal {
  const opener = VQTaskTbl.getCfg(row.unlock ?? 0)?.task_title ?? "";
  return {
    ...goalOf(row, TaskMainCtrl.getMax({ curId: row.id, val: 0 }), GOAL_STATES[state]),
    lock: state === TaskState.Locked ? `主线到“${opener}”后开启` : undefined,
  };
}

/*
 * Lists the tasks that lead to waking the beast, lets their rewards be claimed and offers the
 * waking once all are finished. Each redraw computes the progress, reached and claimed state of
 * every task anew, and the order, the look and the buttons of the rows follow from these. The
 * statue brightens with the number of finished tasks. Claiming and waking are requests to the
 * server.
 */
import { eCmdType } from "../../../message/commands";
import { UI_VQMythicalAnimalsUnlock } from "../../../res/ui/VQMythicalAnimals";
import { ask } from "../../manager/ask";
import { DataCenter, DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FGUIManager, offer, UINameConst } from "../../manager/FGUI";
import { VQMythicalAnimalsUnlockTbl } from "../../tbl";
import { goTo } from "../VQTask/goTo";
import { taskProgress } from "./rules/stages";
import { ShrineView } from "./ShrineView";

/** So much of its light the statue has before the first task. */
const LEAST_LIGHT = 0.15;

/**
 * Gives the reason for refusal, or undefined once as many tasks are finished as the table has
 * rows.
 */
const whyNotWake = (): string | undefined =>
  DataCenter.getTaskOverNumDogzData() < VQMythicalAnimalsUnlockTbl.getAllCfg().length
    ? "完成全部任务后可唤醒神兽"
    : undefined;

/** The tasks that wake the stone lion. */
export class VQMythicalAnimalsUnlock extends ShrineView<UI_VQMythicalAnimalsUnlock> {
  static override ui = UI_VQMythicalAnimalsUnlock;

  protected override readonly follows = [
    EventName.VQ_DOGZDATA_UPDATE,
    EventName.REFRESH_ACHIEVE_TASK,
  ];

  protected override redraw(): void {
    const { ui } = this;
    const tasks = VQMythicalAnimalsUnlockTbl.getAllCfg().map((row) => {
      // Progress is capped at the target, so 7 of 5 shows as 5 of 5 and the equality test below
      // still holds.
      const done = Math.min(taskProgress(DC.selfVo, row), row.taskNum);
      return {
        row,
        done,
        reached: done === row.taskNum,
        claimed: DC.dogzData.task.includes(row.id),
      };
    });
    // Rewards waiting to be claimed come first, then open tasks, then claimed ones. The sort is
    // stable, so tasks of equal rank keep their table order.
    const rank = ({ reached, claimed }: (typeof tasks)[number]) => (claimed ? 2 : reached ? 0 : 1);
    const finished = DataCenter.getTaskOverNumDogzData();
    ui.m_bar.set({ max: tasks.length, value: finished });
    // With 10 tasks, 1 finished would give 0.1 and is raised to 0.15, while 4 finished give 0.4.
    ui.m_light.alpha = Math.max(finished / tasks.length, LEAST_LIGHT);
    ui.m_list.setData(
      tasks.toSorted((a, b) => rank(a) - rank(b)),
      (task, cell) => {
        const { row, done, reached, claimed } = task;
        cell.m_rowBg.state = claimed ? "done" : reached ? "new" : "normal";
        cell.m_title.text = row.desc;
        cell.m_bar.set({ max: row.taskNum, value: done });
        cell.m_rewards.show(row.reward, { claimed });
        cell.m_claim.show(task, () => ask(this, eCmdType.dogzTask, { value: [row.id] }), {
          onGo: () => goTo(row.para2, row.desc),
        });
        // Once the reward is claimed, the story button takes the place of the claim button.
        cell.m_claim.visible = !claimed;
        cell.m_btn_story.visible = claimed;
        cell.m_btn_story.setClick(() =>
          FGUIManager.ins.createOrOpenPanel2(UINameConst.VQMythicalAnimalsStory, { args: [row] }),
        );
      },
    );
  }

  override onAwake(): void {
    super.onAwake();
    const { m_btn_wake } = this.ui;
    offer(this, m_btn_wake, whyNotWake, () => ask(this, eCmdType.dogzActive, {}));
    m_btn_wake.m_red.visible = true; // it is silent while the button is grey
  }

  override onEnable(): void {
    this.redraw();
  }
}

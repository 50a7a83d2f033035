/*
 * Shows two tabs of rewards, one row per chapter for the first win and one per task for the number
 * of wins. A redraw brings both sources into the same row shape, so that the list, the claim
 * buttons and the scrolling need not know which tab is open. Claims go to the manager, whose event
 * tells of the changed record.
 */
import { TeamChapterRewardType } from "../../../message/enums";
import { UI_VQTeamChapterRewardView } from "../../../res/ui/VQTeamChapter";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQTeamChapterTaskTbl, VQTeamChapterTbl } from "../../tbl";
import { tellTogether } from "../popup/tellTogether";
import { VQTeamChapterMgr } from "./VQTeamChapterMgr";

const { FirstTime, Normal } = TeamChapterRewardType;

/** What each chapter pays the first time, and what many wins do. */
export class VQTeamChapterRewardView extends FUIBase<UI_VQTeamChapterRewardView> {
  static override ui = UI_VQTeamChapterRewardView;

  protected override readonly follows = [
    EventName.VQ_TEAM_CHAPTER_TASK_REWARD_CHANGED,
    EventName.VQ_TEAM_CHAPTER_CHANGED,
  ];

  /** The tab whose list has begun at what is due. */
  private begun: number | undefined;

  override onAwake(): void {
    this.ui.m_tab.onChanged(this, this.redraw);
  }

  override onEnable(tab = 0): void {
    // Forgets the last tab, so the list is scrolled again even if the same one is opened.
    this.begun = undefined;
    this.ui.m_tab.selectedIndex = tab;
    this.redraw();
  }

  protected override redraw(): void {
    const { ui } = this;
    const { first, firstReward, times, timesReward } = DC.selfVo.vq_teamChapterData;
    ui.m_tab0.m_red.visible = VQTeamChapterMgr.ins.hasFirstReward();
    ui.m_tab1.m_red.visible = VQTeamChapterMgr.ins.hasAccumRewards();
    const isFirst = ui.m_tab.selectedIndex === 0;
    ui.m_note.text = isFirst ? "每一章头一回劝动，都有一份" : `一共看完了${times}场`;
    // Progress is capped for display: 37 wins towards a task of 20 read 20/20, while `reached`
    // still uses the full count.
    const rows = isFirst
      ? VQTeamChapterTbl.ARRAY.map((row) => ({
          ...{ kind: FirstTime, id: row.id, title: row.name, detail: `第${row.id}章` },
          reward: row.firstpassreward,
          reached: first.includes(row.id),
          claimed: firstReward.includes(row.id),
        }))
      : VQTeamChapterTaskTbl.ARRAY.map((row) => ({
          ...{ kind: Normal, id: row.id, title: row.task },
          detail: `${Math.min(times, row.times)}/${row.times}场`,
          reward: row.reward,
          reached: times >= row.times,
          claimed: timesReward.includes(row.id),
        }));
    // In their order, in which the server pays the counted ones.
    const due = rows.filter(({ reached, claimed }) => reached && !claimed);
    // Whichever row is clicked, everything due in this tab is requested, in row order.
    const claim = () =>
      tellTogether(() => {
        for (const { kind, id } of due) VQTeamChapterMgr.ins.sendGetTaskReward(kind, id);
      });
    ui.m_list.setData(rows, ({ title, detail, reward, reached, claimed }, cell) => {
      cell.m_title.text = title;
      cell.m_note.text = detail;
      cell.m_rewards.show(reward, { claimed });
      cell.m_claim.show({ reached, claimed }, claim);
    });
    // Scrolls once per change of tab; a redraw after a claim leaves the list where the player has
    // it.
    if (this.begun === ui.m_tab.selectedIndex) return;
    this.begun = ui.m_tab.selectedIndex;
    // With nothing due, due[0] is undefined and indexOf gives -1, which becomes 0, the top.
    ui.m_list.scrollToView(Math.max(0, rows.indexOf(due[0])));
  }
}

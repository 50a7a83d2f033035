/*
 * Lists the rewards of the sacrifice on two tabs and sends the claims. Each refresh judges both
 * tabs for their red dots but fills the list for the chosen one alone. It runs on opening, on a
 * change of tab and on the event that the controller fires after a grant or a new record, so a
 * claimed row changes without further calls.
 */
import { type RewardRow, UI_VQSacrificeRewardView } from "../../../res/ui/VQSacrifice";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { tellTogether } from "../popup/tellTogether";
import {
  isLevelRewardDue,
  isLevelRewardReached,
  isScoreDue,
  type LevelReward,
  levelRewards,
  scoreTrackOf,
} from "./rules";
import { VQSacrificeHelper } from "./VQSacrificeHelper";
import { VQSacrificeMainCtrl } from "./VQSacrificeMainCtrl";

/**
 * Indexed by the kind, which starts at 1, hence the empty first entry.
 */
const KINDS = ["", "混沌祭祀", "奇迹祭祀"];

/** The rewards for points, which come in their order, and those of the levels. */
export class VQSacrificeRewardView extends FUIBase<UI_VQSacrificeRewardView> {
  static override ui = UI_VQSacrificeRewardView;

  override onAwake(): void {
    this.ui.m_c1.onChanged(this, this.refresh);
  }

  override onEnable(): void {
    E.ins.on(EventName.VQ_SACRIFICE_REFRESH_LV, this, this.refresh);
    this.refresh();
  }

  private refresh(): void {
    const { ui } = this;
    const { data } = VQSacrificeHelper;
    const track = scoreTrackOf(data);
    const due = levelRewards().filter((row) => isLevelRewardDue(data, row));
    ui.m_tab0.m_red.visible = isScoreDue(track);
    ui.m_tab1.m_red.visible = due.length > 0;
    if (ui.m_c1.selectedIndex === 0) this.showScore();
    else this.showLevels(due);
  }

  private showScore(): void {
    const { ui } = this;
    const { score, rows, next } = scoreTrackOf(VQSacrificeHelper.data);
    ui.m_count.text = `祭祀积分 ${score}`;
    ui.m_hint.text = "每祭祀一次记一分，领完最后一份从头再来";
    ui.m_list.setData(rows, (row, cell, index) => {
      cell.m_title.text = `积分${row.exp}`;
      cell.m_bar.set({ max: row.exp, value: Math.min(score, row.exp) });
      cell.m_rewards.show(row.reward, { claimed: index < next });
      // Reached is not yet claimable. With 25 points, rewards at 10 and 20 and none taken, both
      // are reached, but only the first is next; the second tells the player to claim the earlier
      // one first.
      const isReached = score >= row.exp;
      setState(cell, index < next, index === next && isReached);
      cell.m_claim.show(
        { reached: index === next && isReached, claimed: index < next },
        () => VQSacrificeMainCtrl.ins.claimScore(),
        isReached
          ? { titles: { waiting: "领取" }, why: "先领前面那份", after: VQSacrificeMainCtrl.ins }
          : { why: "还差几支烛" },
      );
    });
  }

  private showLevels(due: readonly LevelReward[]): void {
    const { ui } = this;
    const { data } = VQSacrificeHelper;
    // One tap on any due row claims all of them, with one request for each id, and tellTogether
    // wraps the whole batch.
    const claim = () =>
      tellTogether(() => due.forEach(({ id }) => VQSacrificeMainCtrl.ins.claimLevel(id)));
    ui.m_count.text = `祭祀等级 ${data.lv}`;
    ui.m_hint.text = "等级和次数都到了，就能领";
    // Taken rows get 1 and sink below the open ones with 0. The sort is stable, so within each
    // group the table's order stays.
    const order = (row: LevelReward) => Number(data.levelTaken.includes(row.id));
    const rows = levelRewards().toSorted((a, b) => order(a) - order(b));
    ui.m_list.setData(rows, (row, cell) => {
      const isTaken = data.levelTaken.includes(row.id);
      // A kind that has never been drawn may have no entry yet and counts as 0 draws.
      const draws = data.oneDic[row.type]?.allCount ?? 0;
      cell.m_title.text = `${row.lv}级 ${KINDS[row.type]}${row.sacrificeNum}次`;
      cell.m_bar.set({ max: row.sacrificeNum, value: Math.min(draws, row.sacrificeNum) });
      cell.m_rewards.show(row.reward, { claimed: isTaken });
      const reached = isLevelRewardReached(data, row);
      setState(cell, isTaken, reached);
      // The level is named first; the missing draws are the reason only once the level is high
      // enough.
      const why = data.lv < row.lv ? `祭祀先到${row.lv}级` : "还差几支烛";
      cell.m_claim.show({ reached, claimed: isTaken }, claim, { why });
    });
  }
}

/**
 * Claimed wins over due, so a taken level reward, which still counts as reached, doesn't light up
 * again.
 */
function setState(cell: RewardRow, isClaimed: boolean, isDue: boolean): void {
  cell.m_state.selectedPage = isClaimed ? "claimed" : isDue ? "next" : "later";
}

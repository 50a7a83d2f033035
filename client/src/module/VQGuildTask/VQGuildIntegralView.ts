/*
 * Shows the explorers' ranking and the reward steps for the player's own exploration points.
 * Opening draws the points at once from SLGEventMgr and requests the ranking; the reply redraws
 * both. New points or a claimed reward lead to another request, so the steps too are renewed only
 * when that reply arrives.
 */
import { eRankType } from "../../../message/enums";
import type { RankDataGS2C } from "../../../message/game/RankMsg";
import { UI_VQGuildIntegralView } from "../../../res/ui/VQGuildYard";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQGuildActiveRewardTbl } from "../../tbl";
import { SLGEventMgr } from "../VQGuildWorld/mgr/SLGEventMgr";
import { VQRankCtrl } from "../VQRanking/VQRankCtrl";
import { goTo } from "../VQTask/goTo";
import { GoalState } from "../VQTask/rules";
import { leadToNext, rewardRender, rewardSteps } from "./rewardSteps";
import { ActivenessKind } from "./rules";
import { VQGuildActiveMgr } from "./VQGuildActiveMgr";

/**
 * The last place asked for; the request covers places 1 to 100.
 */
const SHOWN = 100;
/** The panel of the guild's map. */
const GUILD_MAP = 1258;

/** Who has explored how much on the guild's map, and the rewards for it. */
export class VQGuildIntegralView extends FUIBase<UI_VQGuildIntegralView> {
  static override ui = UI_VQGuildIntegralView;

  override onAwake(): void {
    this.ui.m_btn_go.onClick(this, () => goTo(GUILD_MAP));
    this.ui.m_ranks.show([], () => ({}));
  }

  override onEnable(): void {
    E.ins
      .on(EventName.VQ_RANK_DATA_CHANGE, this, this.refreshView)
      .on(EventName.VQ_GUILD_EXPED_SCORE_REFRESH, this, this.loadData)
      .on(EventName.VQ_GUILD_EXPED_SCORE_REWARD_ID_REFRESH, this, this.loadData);
    this.refreshPoints();
    this.loadData();
  }

  private loadData(): void {
    VQRankCtrl.RankDataC2GS([eRankType.explorerScoreRank, 1, SHOWN]);
  }

  private refreshView(reply: RankDataGS2C): void {
    // The event carries replies for other rankings as well, and those must not overwrite this
    // list.
    if (!reply.rankIdArr.includes(eRankType.explorerScoreRank)) return;
    const { userArr, myInfo, selfRank } = VQRankCtrl.getRankData(
      reply,
      eRankType.explorerScoreRank,
    );
    // selfRank counts from 0 and is negative for someone without a place: 4 is shown as place 5,
    // while -1 gives place 0 and a score of "0".
    const own = { rank: selfRank + 1, score: selfRank < 0 ? "0" : `${myInfo.value1}` };
    this.ui.m_ranks.show(userArr, ({ value1 }) => ({ score: `${value1}` }), { own });
    this.refreshPoints();
  }

  private refreshPoints(): void {
    const { explored } = SLGEventMgr.ins;
    const steps = rewardSteps(
      VQGuildActiveRewardTbl.getCfgByType(ActivenessKind.Exploration),
      explored,
      (row) => VQGuildActiveMgr.ins.rewardState(row),
    );
    // One tap fetches all that is due.
    const last = steps.findLast(({ state }) => state === GoalState.CanReceive);
    this.ui.m_points.text = `${explored}`;
    // Whichever step is tapped, the id of the last due one is sent. With steps 3 and 4 due, a tap
    // on 3 sends 4, which covers both. With none due, the tapped step's own id goes out.
    this.ui.m_list_reward.setData(steps, (step, cell) =>
      rewardRender(step, cell, () =>
        SLGEventMgr.ins.sendUnionExplorerScoreReward(last?.cfgId ?? step.cfgId),
      ),
    );
    leadToNext(this.ui.m_list_reward, steps);
  }
}

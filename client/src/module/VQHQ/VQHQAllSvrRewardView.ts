/*
 * Shows one stage of one lamp: ten ranked places, the progress of all players towards the shared
 * reward, and two claim buttons. Opening it asks VQHQCtrl for fresh stages and draws at once from
 * what hlTop10Data already holds. The answer lands in VQHQCtrl.onHorcrux7, which updates the
 * record and fires events listed in `follows`. Turning a page changes currStage and redraws
 * without asking again.
 */
import { eCmdType } from "../../../message/commands";
import { SoulStageAction } from "../../../message/enums";
import { UI_VQHQAllSvrRewardView } from "../../../res/ui/VQHQ/lamp";
import { ask } from "../../manager/ask";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { type ItemPair, VQHQ2LevelTbl, VQHQ2Tbl } from "../../tbl";
import { showRank } from "../kit/VQRankList";
import { opensCard } from "../VQOtherPlayer/playerHead";
import { ALL_SERVER_COUNT, getHLStageStartLv, stageKey, STAGES } from "./rules/lamps";
import * as VQHQ from "./VQHQ";
import { VQHQCtrl } from "./VQHQCtrl";

const PLACES = 10;

type Row = UI_VQHQAllSvrRewardView["m_list"]["cells"][number];

/** Who was first to reach a stage of a lamp, and what everybody has of it. */
export class VQHQAllSvrRewardView extends FUIBase<UI_VQHQAllSvrRewardView> {
  static override ui = UI_VQHQAllSvrRewardView;
  protected override readonly follows = [
    EventName.VQ_HL_TOP10_REWARD_TAKE,
    EventName.VQ_HL_ALL_SVR_REWARD_TAKE,
    EventName.VQ_HQ_STAGES_CHANGE,
  ];

  hlId = 0;
  currStage = 1;
  /**
   * Written by redraw together with top10Reward, before the list is filled, because showPlace
   * reads both for its cells.
   */
  currStageName = "";
  top10Reward: readonly ItemPair[] = [];

  override onAwake(): void {
    this.ui.m_btn_left.onClick(this, this.onPageLeft);
    this.ui.m_btn_right.onClick(this, this.onPageRight);
  }

  override onEnable([hlId, stage]: [lamp: number, stage: number]): void {
    this.hlId = hlId;
    this.currStage = stage;
    this.inquire();
    this.redraw();
  }

  protected override inquire(): void {
    VQHQCtrl.inst.askStages(this.hlId);
  }

  onPageLeft(): void {
    this.turnTo(this.currStage - 1);
  }

  onPageRight(): void {
    this.turnTo(this.currStage + 1);
  }

  private turnTo(stage: number): void {
    // Keeps the stage within the known ones: with stages 1 to 4, a turn to 5 stays at 4 and a turn
    // to 0 stays at 1.
    this.currStage = Math.min(Math.max(stage, STAGES[0]), STAGES.length);
    this.ui.m_list.scrollPane.scrollTop();
    this.redraw();
  }

  protected override redraw(): void {
    const { ui, hlId, currStage } = this;
    // The rewards of a stage stand in the table row of the level at which that stage begins.
    const start = getHLStageStartLv(currStage);
    const row = VQHQ2LevelTbl.getCfg(hlId, start);
    const stage = VQHQCtrl.inst.hlTop10Data[stageKey(hlId, currStage)];
    const lamp = VQHQ2Tbl.getCfg(hlId);
    this.currStageName = lamp?.stage_name[currStage - 1] ?? "";
    this.top10Reward = row?.top10_reward ?? [];
    ui.m_txt_stage.text = `${lamp?.name ?? ""} · ${this.currStageName}`;
    ui.m_btn_left.visible = currStage > STAGES[0];
    ui.m_btn_right.visible = currStage < STAGES.length;
    const [item, count] = row?.array_raward?.at(0) ?? ["GOLD", 0];
    ui.m_item.setData(item, count);
    // More may have arrived than the reward needs, so the shown number stops at ALL_SERVER_COUNT.
    const arrived = Math.min(stage?.num ?? 0, ALL_SERVER_COUNT);
    // Without an entry for the stage the text stays empty, so that an unanswered request does not
    // look like nobody having arrived.
    ui.m_txt_pro.text = stage ? `到了的人 ${arrived}/${ALL_SERVER_COUNT}` : "";
    ui.m_list.setData(Array.from({ length: PLACES }), (_, cell, at) => this.showPlace(cell, at));

    const all = VQHQ.getHLStageAllSvrRewardStatus(hlId, currStage);
    const top = VQHQ.getHLStageTop10RewardStatus(hlId, currStage);
    // The state's number is itself the page of the controller, so the order of RewardState and of
    // the pages must agree.
    ui.m_c1.selectedIndex = top;
    ui.m_btn_all.show(claimOf(all), () => this.claim(SoulStageAction.AllServer), {
      why: "再等等，人还没到齐",
    });
    ui.m_btn_get.show(claimOf(top), () => this.claim(SoulStageAction.TopTen), {
      why: "前十名才有",
      titles: { claimable: "领取前十奖励", waiting: "前十名可领" },
    });
  }

  private showPlace(cell: Row, at: number): void {
    const stage = VQHQCtrl.inst.hlTop10Data[stageKey(this.hlId, this.currStage)];
    const player = stage?.topArr.at(at);
    showRank(cell, at + 1);
    cell.m_txt_title.text = `第${at + 1}名激活${this.currStageName}`;
    cell.m_c1.selectedIndex = Number(player !== undefined);
    opensCard(cell, player?.username);
    // A free place is named as such only when the stage's entry is there; until then the name is
    // blank.
    cell.m_txt_name.text = player?.nickname ?? (stage ? "虚位以待" : "");
    if (player) {
      const { headIcon, cLv, curTitle, sex } = player;
      cell.m_head.m_c2.selectedIndex = 0;
      cell.m_head.setOtherHead(headIcon, cLv, 0, curTitle, sex);
    } else {
      cell.m_head.clear();
      cell.m_head.m_c2.selectedIndex = 1;
    }
    cell.m_list_reward.show(this.top10Reward);
  }

  private claim(action: SoulStageAction): void {
    // A claim names the first level of the stage, not the stage number, since onHorcrux7 records
    // it as lamp and level.
    const value: [SoulStageAction, number, number] = [
      action,
      this.hlId,
      getHLStageStartLv(this.currStage),
    ];
    ask(this, eCmdType.horcrux7, { value });
  }
}

/**
 * Unmet gives neither flag, Claimable gives `reached` alone, and Claimed gives both.
 */
const claimOf = (state: VQHQ.RewardState) => ({
  reached: state !== VQHQ.RewardState.Unmet,
  claimed: state === VQHQ.RewardState.Claimed,
});

/*
 * Shows the player and the waiting rival with the rewards at stake, or a general text when there
 * is none. What it shows comes from VQTreasureBattleMgr, and the fight button hands over to that
 * manager's begin.
 */
import { UI_VQTreasureBattleView } from "../../../res/ui/VQTreasureBattle";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQDialogTbl } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { showLocalPlayer, showPlayer } from "../../utils/VQViewUtils";
import { contestFor } from "./rules";
import { VQTreasureBattleMgr } from "./VQTreasureBattleMgr";

const FIGURE_SCALE = 1.2;

/** Two players before one chest; or, while nobody waits, what a contest is. */
export class VQTreasureBattleView extends FUIBase<UI_VQTreasureBattleView> {
  static override ui = UI_VQTreasureBattleView;
  override closesOnMask = false;
  protected override readonly follows = [
    EventName.VQ_COMBAT_POWER_CHANGED,
    EventName.VQ_TREASURE_BATTLE_CHANGED,
  ];

  override onAwake(): void {
    this.ui.m_btn_later.onClick(this, this.onClosePanel);
    this.ui.m_btn_fight.onClick(this, () => {
      // Closed first, so the window is out of the way when the fight begins.
      this.close();
      VQTreasureBattleMgr.ins.begin();
    });
  }

  override onEnable(): void {
    const { ui } = this;
    const { waiting } = VQTreasureBattleMgr.ins;
    // The manager keeps the last rival after a settlement, so he counts only while a contest
    // waits.
    const rival = waiting && VQTreasureBattleMgr.otherData;
    ui.m_c1.selectedIndex = Number(!!rival);
    // With nothing waiting, the rewards are those of the contest for his level.
    ui.m_rewards.show((waiting ?? contestFor(DC.selfVo.cLv)).rewardShow);
    ui.m_words.text =
      VQDialogTbl.getCfg(waiting?.dialogID ?? 0)?.dialog ??
      "眼下没人来抢。多探几次宝，总会遇上看中同一只箱子的人。";
    ui.m_ownPower.text = `战力 ${StringUtils.convertNum(DC.selfVo.combatPower)}`;
    void showLocalPlayer(ui.m_own, FIGURE_SCALE);
    ui.m_otherName.text = rival?.nickname ?? "";
    ui.m_otherPower.text = rival ? `战力 ${StringUtils.convertNum(rival.combatPower)}` : "";
    // Without a rival, a figure left from an earlier one is removed.
    if (rival) void showPlayer(ui.m_other, rival, FIGURE_SCALE);
    else ui.m_other.removeChildren(true);
  }
}

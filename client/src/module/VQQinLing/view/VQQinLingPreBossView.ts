/*
 * Shows the examiner, the damage done to him and the reward stages, and lets the player fight or
 * claim. The content stays hidden until the manager has the info and the table has a row for the
 * examiner; redraw then fills it. Beside that a timer renews the remaining time each second and
 * closes the screen when the round is over. Music runs from enabling to disabling.
 */
import { timer } from "../../../../../engine";
import { UI_VQQinLingPreBossView } from "../../../../res/ui/VQQinLing";
import { EventName } from "../../../manager/EventName";
import { FUIBase, offer, UINameConst } from "../../../manager/FGUI";
import { ViewMusic } from "../../../manager/ViewMusic";
import { VQQinLingSettingTbl as Settings, VQQinLingTbl } from "../../../tbl";
import { StringUtils } from "../../../utils/StringUtils";
import { showMonster } from "../../../utils/VQViewUtils";
import { closeWithoutGuild } from "../../VQGuild/view/closeWithoutGuild";
import { VQCurrencyBar } from "../../VQMain/VQCurrencyBar";
import { dateOffset, whyNoExam, whyNoStage } from "../rules";
import { VQQinLingMgr } from "../VQQinLingMgr";
import { openWindow } from "./openWindow";

const MUSIC = 3010;
const BOSS_SCALE = 1.2;
/**
 * Pages of a stage's m_state; 0 is a stage not yet reached.
 */
const [DUE, PAID] = [1, 2];
/**
 * Tab of the rank view, counted from 0, under which it asks for the damage ranking.
 */
const DAMAGE_RANKING = 2;
/** With one thing as its reward. */
const STAGE = { width: 190, eachMore: 135 };

/** The examiner, and what has been reached with him. */
export class VQQinLingPreBossView extends FUIBase<UI_VQQinLingPreBossView> {
  static override ui = UI_VQQinLingPreBossView;
  override blockOther = true;
  protected override readonly follows = [
    EventName.VQ_QIN_LING_PRE_GET_REWARDS,
    EventName.VQ_QIN_LING_INFO_UPDATE,
  ];

  private readonly music = new ViewMusic(this, MUSIC);
  /**
   * Boss whose figure was last asked for; 0 before the first.
   */
  private shownBoss = 0;

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_back.onClick(this, this.onClosePanel);
    const trial = VQQinLingMgr.ins;
    offer(
      this,
      ui.m_btn_fight,
      () => trial.info && whyNoExam(trial.info.fightCount),
      this.onClickFight,
    );
    offer(
      this,
      ui.m_btn_claim,
      () => trial.info && whyNoStage(trial.qinLingID, trial.info),
      () => trial.reqGetPreRewards(),
    );
    ui.m_btn_help.onClick(this, () => openWindow(UINameConst.VQQinLingRewardPreview));
    ui.m_btn_info.onClick(this, this.onClickInfo);
    ui.m_btn_rank.onClick(this, () => openWindow(UINameConst.VQQinLingRankView, DAMAGE_RANKING));
    VQCurrencyBar.fill(ui.m_top, this.module);
    ui.m_content.visible = false;
    VQQinLingMgr.ins.reqInfo();
    ui.m_t0.play();
  }

  override onEnable(): void {
    closeWithoutGuild(this);
    // Only the ticking call may close the screen; the first call below, with false, just writes
    // the time.
    timer.loop(1000, this, () => this.refreshTime(true));
    this.music.start();
    this.refreshTime(false);
  }

  override onDisable(): void {
    this.music.stop();
  }

  /** The round ends under his eyes: the hall is closed. */
  refreshTime(isTicking: boolean): void {
    const trial = VQQinLingMgr.ins;
    if (isTicking && !trial.isActivityStart) return this.close();
    const left = VQQinLingMgr.calcTimeLeft(7, 24, -dateOffset());
    this.ui.m_time.text = `还有${trial.formatString1(left)}收卷`;
  }

  protected override redraw(): void {
    const { ui } = this;
    const trial = VQQinLingMgr.ins;
    const { info } = trial;
    const row = VQQinLingTbl.getCfg(trial.qinLingID);
    // Leaves the content hidden, or as it was, until both halves of the data are there.
    if (!info || !row) return;
    ui.m_content.visible = true;
    ui.m_name.title = row.name;
    ui.m_desc.text = row.desc;
    ui.m_damage.setVars({ damage: StringUtils.convertNum(info.accumDamage) });
    ui.m_left.setVars({ left: trial.soloFightsLeft, total: Settings.fight_max ?? 0 });
    ui.m_btn_claim.m_red.visible = trial.findFirstUnGetRewardIndex() >= 0;
    ui.m_stages.setData(row.rewardStage, (stage, cell, at) => {
      // rewardDamage is the mark up to which rewards are paid. With 100 paid and 250 done, the
      // stages 100, 200 and 300 are PAID, DUE and 0.
      const isPaid = info.rewardDamage >= stage;
      const reward = row.reward[at];
      // One reward gives a width of 190, three give 190 + 2 * 135 = 460.
      cell.width = STAGE.width + (reward.length - 1) * STAGE.eachMore;
      cell.m_rewards.show(reward, { claimed: isPaid });
      cell.m_score.text = StringUtils.convertNum(stage);
      cell.m_state.selectedIndex = isPaid ? PAID : info.accumDamage >= stage ? DUE : 0;
    });
    const isAhead = (stage: number) => stage > info.rewardDamage;
    // Leads to the first stage not yet paid, whether it is due or still ahead; findIndex gives -1
    // when all are paid.
    ui.m_stages.leadTo(row.rewardStage.findIndex(isAhead));
    // redraw runs again with each info update, and the figure is loaded anew only when the boss
    // has changed.
    if (this.shownBoss === row.boss_id) return;
    this.shownBoss = row.boss_id;
    void showMonster(row.boss_id, ui.m_boss, BOSS_SCALE);
  }

  private onClickFight(): void {
    // While the info is missing, the check given to offer names no reason against a fight, so the
    // tap is stopped here.
    if (VQQinLingMgr.ins.info) VQQinLingMgr.ins.soloFight();
  }

  private onClickInfo(): void {
    const row = VQQinLingTbl.getCfg(VQQinLingMgr.ins.qinLingID);
    if (row) openWindow(UINameConst.VQQinLingBossInfoView, row.monsterGroup);
  }
}

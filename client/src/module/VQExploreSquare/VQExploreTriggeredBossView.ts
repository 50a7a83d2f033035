/*
 * Presents a square's boss and tells the caller, through onFight, when the fight is to begin. A
 * tap, the end of the countdown or a long absence of the player can begin it, and each of them
 * goes through start. The countdown belongs to setCDState, which is called on opening and at each
 * switch of auto fight, and starts or stops the frame loop of onEnterFightTimerCB. Declining, or
 * the boss being killed elsewhere, closes the window without calling onFight.
 */
import { clock, timer } from "../../../../engine";
import { FunctionOpenType } from "../../../message/enums";
import { UI_VQExploreTriggeredBossView } from "../../../res/ui/VQMainBoss";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, FUIBase } from "../../manager/FGUI";
import { type VqExplorTriggeredBossTbl, VQMainLevelTbl } from "../../tbl";
import { VQSquareDataMgr } from "../fakeWorld/mgr/VQSquareDataMgr";
import { VQAutoExploreMgr } from "../VQAutoExplore/VQAutoExploreMgr";
import { BOSS_ENTERS, showBoss, showPowers } from "../VQChapterShow/bossFacts";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { AWAY_MS, isAutoFightOn, setAutoFight } from "./autoFight";

const COUNTDOWN_MS = 5000;

export interface TriggeredBoss {
  boss: VqExplorTriggeredBossTbl;
  /**
   * True after a tap or a countdown that ran out in sight, false when the fight begins while
   * another window covers this one.
   */
  onFight: (isSeen: boolean) => unknown;
}

/** A square's boss before his fight, which may begin by itself. */
export class VQExploreTriggeredBossView extends FUIBase<UI_VQExploreTriggeredBossView> {
  static override ui = UI_VQExploreTriggeredBossView;
  override openSoundId = BOSS_ENTERS;
  override closesOnMask = false;

  _isAutoFight = false;
  /** Milliseconds until the fight begins by itself. */
  _enterFightTime = 0;

  private onFight: TriggeredBoss["onFight"] | undefined = undefined;
  private coveredMs = 0;

  getOpenArr(): FunctionOpenType[] {
    return [
      FunctionOpenType.RanK,
      FunctionOpenType.DailyWanted,
      FunctionOpenType.DailyCheckIn,
      FunctionOpenType.BossWanted,
      FunctionOpenType.RestrictArea,
      FunctionOpenType.RelicsExplore,
      FunctionOpenType.FreePower,
      FunctionOpenType.Partner,
      FunctionOpenType.ExploreLand,
      FunctionOpenType.WaBao,
      FunctionOpenType.PartnerDispatch,
      FunctionOpenType.heiShiShop,
    ];
  }

  /** None of these functions has an entrance here. */
  setOpenState(): void {}

  onClickStart(): void {
    this.start(true);
  }

  onAutoBattleClickCB(): void {
    // The stored setting, the button and the field are all set from the same old value, so the
    // field may only be flipped afterwards.
    setAutoFight(!this._isAutoFight);
    this.ui.m_btn_autoStart.selected = this._isAutoFight = !this._isAutoFight;
    this.setCDState();
  }

  setCDState(): void {
    this.ui.m_lab_count.visible = this._isAutoFight;
    if (!this._isAutoFight) return timer.clear(this, this.onEnterFightTimerCB);
    // Switching on starts from the full five seconds each time; what was left of an earlier
    // countdown is not kept.
    this._enterFightTime = COUNTDOWN_MS;
    this.coveredMs = 0;
    this.refreshCD();
    timer.frameLoop(1, this, this.onEnterFightTimerCB);
  }

  onEnterFightTimerCB(): void {
    // It stands still under a tip or a celebration. Only auto exploration fights without him.
    const isCovered = FGUIManager.ins.topPageName !== this.ui.name;
    // Only unbroken cover counts. Seven seconds covered, a moment in sight and seven more do not
    // add up to AWAY_MS.
    this.coveredMs = isCovered ? this.coveredMs + clock.delta : 0;
    const isAway = this.coveredMs >= AWAY_MS && VQAutoExploreMgr.ins.isOpen;
    if (isAway && !VQSquareDataMgr.ins.bossAwaitsPlayer) return this.start(false);
    if (isCovered) return;
    // Looked at before the time is reduced, so the count stands at 0 for a frame before the fight
    // begins.
    if (this._enterFightTime <= 0) return this.start(true);
    this._enterFightTime = Math.max(0, this._enterFightTime - clock.delta);
    this.refreshCD();
  }

  refreshCD(): void {
    // Rounded up: 4001 ms still read 5 and 4000 read 4, so 0 appears only when the time is used
    // up.
    this.ui.m_lab_count.setVars({ seconds: Math.ceil(this._enterFightTime / 1000) });
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_hint.visible = false;
    ui.m_close.onClick(this, this.decline);
    ui.m_btn_start.onClick(this, this.onClickStart);
    ui.m_btn_autoStart.onChanged(this, this.onAutoBattleClickCB);
    VQFunctionOpenMgr.ins.registerFunctionOpenNode(this, this.getOpenArr());
  }

  override onEnable({ boss, onFight }: TriggeredBoss): void {
    const { ui } = this;
    this.onFight = onFight;
    const level = VQMainLevelTbl.getCfg(boss.bossFightId);
    showBoss(ui, level);
    // He may put on what he has just found.
    E.ins.on(EventName.VQ_COMBAT_POWER_CHANGED, this, () => showPowers(ui, level?.needFight ?? 0));
    ui.m_list_reward.show(boss.rewardDisplay);
    ui.m_btn_autoStart.selected = this._isAutoFight = isAutoFightOn();
    this.setCDState();
    // Auto exploration may have beaten him.
    E.ins.on(EventName.VQ_EXPLORE_SQUARE_BOSS_KILLED, this, this.onClosePanel);
  }

  override onDestroy(): void {
    // Needs the same list as the registration in onAwake, which is why both take it from
    // getOpenArr.
    VQFunctionOpenMgr.ins.unRegisterFunctionOpenNode(this, this.getOpenArr());
  }

  private start(isSeen: boolean): void {
    const { onFight } = this;
    // Emptied before the call, so that a second start, for example a tap during the closing,
    // cannot begin another fight.
    this.onFight = undefined;
    timer.clear(this, this.onEnterFightTimerCB);
    onFight?.(isSeen);
    this.close();
  }

  /**
   * Reached only by the close button. The event of a killed boss goes straight to onClosePanel, so
   * neither of these two calls is made for him.
   */
  private decline(): void {
    VQAutoExploreMgr.ins.passBoss();
    VQSquareDataMgr.ins.giveRespite();
    this.onClosePanel();
  }
}

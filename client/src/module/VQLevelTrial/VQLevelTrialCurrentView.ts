/*
 * Shows one trial at a time: the clock, score, level reward, final reward, and tasks by tab.
 * `_trialId` and the page of `m_mode` (0 for the current trial, 1 for a past one) say together
 * which trial that is; `showTrial` sets both, and `refresh` draws everything from them, the tables
 * and the player's record. A claim changes nothing here by itself: it goes out through
 * `VQLevelTrialNet`, and the window shows the outcome once the new record is in place. `fillTasks`
 * has to run before `showTasks`, which only reads the maps, also when the tab changes.
 */
import { timer } from "../../../../engine/core";
import { eCmdType } from "../../../message/commands";
import { eRankType, TrialClaim } from "../../../message/enums";
import { UI_VQLevelTrialCurrentView } from "../../../res/ui/VQLevelTrial";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { VQTrialLevelTbl, type VQTrialTaskTbl, VQTrialTbl } from "../../tbl";
import { MsgLock } from "../../tools/MsgLock";
import { SECONDS_PER_DAY, SECONDS_PER_HOUR } from "../../utils/calendar";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { FloatEffect } from "../floatText/FloatEffect";
import { leadTo } from "../jump/leadTo";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { VQRankCtrl } from "../VQRanking/VQRankCtrl";
import { progressOf, ReceiveStatus, tasksOf, taskStatus } from "./rules";
import { TrialState, VQLevelTrialHelper as Helper } from "./VQLevelTrialHelper";
import { VQLevelTrialNet } from "./VQLevelTrialNet";
import { showRules } from "../Tips/showRules";

/** `VQDescribe` */
const RULES = 4700;

/**
 * The state is the one found when `fillTasks` last ran, while `showTasks` works out the progress
 * anew at each draw.
 */
interface TaskEntry {
  state: ReceiveStatus;
  cfg: VQTrialTaskTbl;
}

const NOT_REACHED = "未达标";
/**
 * The numbers are the pages of `m_time`, so they must keep step with the UI. `Days` is a slow text
 * in days and hours, `Running` a clock by the second.
 */
const enum Time {
  Days = 0,
  Over = 1,
  Running = 2,
}

/** The trial that runs, or with [id] one that is over. */
export class VQLevelTrialCurrentView extends FUIBase<UI_VQLevelTrialCurrentView> {
  static override ui = UI_VQLevelTrialCurrentView;
  override blockOther = true;

  protected override readonly follows = [
    EventName.VQ_LEVEL_TRIAL_NET_DATA_CHANGED,
    EventName.REFRESH_ACHIEVE_TASK,
    EventName.REFRESH_GIFT_DATA,
    EventName.ON_ORDER_END,
  ];

  _trialId = 0;
  _rankType: eRankType | 0 = 0;
  /**
   * Keyed by the table's `tab`, which counts from 1, whereas `m_c1` counts from 0; hence the `+ 1`
   * wherever this or `_reddotMap` is read.
   */
  _taskMap = new Map<number, TaskEntry[]>();
  _reddotMap = new Map<number, number>();
  _msgLock = MsgLock.getOne();
  /**
   * In the server's seconds. It is 0 for a trial that does not run.
   */
  _endTime = 0;
  _isInited = false;

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_btn_rules.onClick(this, () => showRules(RULES));
    ui.m_btn_level.onClick(this, this.claimLevel);
    ui.m_btn_gift.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQLevelTrialGiftView, {
        showAni: enumWindowAniType.Scale,
      }),
    );
    ui.m_btn_rank.onClick(this, this.showRanking);
    ui.m_btn_past.onClick(this, this.showPast);
    ui.m_c1.onChanged(this, this.showTasks);
    VQCurrencyBar.fill(ui.m_top, this.module);
  }

  /**
   * The argument is read only when this instance is first enabled; afterwards the trial on show is
   * kept and redrawn. `[3]` opens trial 3 as a past one, and an empty or absent list opens the
   * current trial.
   */
  override onEnable(past?: readonly number[]): void {
    // The answer names its ranking. One that was asked for before the window moved to another
    // trial no longer matches `_rankType` and is dropped.
    GSMIns.onGranted(eCmdType.getRank, this, ({ value2: [, type, place] }) => {
      if (type === this._rankType) this.showRank(place);
    });
    // Each claim may move him up.
    E.ins.on(EventName.VQ_LEVEL_TRIAL_NET_DATA_CHANGED, this, this.inquire);
    if (!this._isInited) {
      this._isInited = true;
      this.showTrial(past?.[0] ?? Helper.trialStatus.trialId, (past?.length ?? 0) > 0);
    } else {
      this.inquire();
      this.redraw();
    }
  }

  protected override inquire(): void {
    if (this._rankType > 0) VQRankCtrl.GetRankDataSelfC2GS([this._rankType]);
  }

  /** Where a new trial has begun, it comes in place of the one before. */
  protected override redraw(): void {
    const { trialId } = Helper.trialStatus;
    // A past trial stays on show when a new one begins. With trial 2 open as the current one, a
    // status that moves on to 3 switches the window to 3; with trial 1 open as a past one, the
    // same change only redraws 1.
    const isPast = this.ui.m_mode.selectedIndex === 1;
    if (isPast || trialId === this._trialId) this.refresh();
    else this.showTrial(trialId, false);
  }

  override onDestroy(): void {
    this._taskMap.clear();
    this._reddotMap.clear();
    this._msgLock.clear();
  }

  _refreshTrialState(): void {
    const { ui } = this;
    // This comes before the early return, else the loop of a running trial would go on writing its
    // clock after a switch to one that is over.
    timer.clear(this, this._countDown);
    const { state, endTime } = Helper.getLevelTrialStatus(this._trialId);
    this._endTime = endTime;
    // The page for any state but `InProgress`, so a trial that has not opened shows it too.
    ui.m_time.selectedIndex = Time.Over;
    if (state !== TrialState.InProgress) return;
    const left = endTime - ServerTime.serverTime;
    ui.m_lab_days.text = `还剩 ${DateUtil.getDH_countdown(left, "d天h小时")}`;
    ui.m_time.selectedIndex = left > SECONDS_PER_DAY ? Time.Days : Time.Running;
    if (left > SECONDS_PER_DAY) {
      // Wakes one second after the count of whole hours drops. With 100000 seconds left, 100000 %
      // 3600 is 2800, so it waits 2801 and finds 97199: 26 whole hours instead of 27. The same
      // step leads below a day, where the clock by the second takes over.
      const untilNextHour = (left % SECONDS_PER_HOUR) + 1;
      return timer.once(untilNextHour * 1000, this, this._refreshTrialState);
    }
    timer.loop(1000, this, this._countDown);
    // Writes the first value at once, without waiting for the loop's first turn. If the end has
    // just passed, it also stops the loop.
    this._countDown();
  }

  _countDown(): void {
    const left = this._endTime - ServerTime.serverTime;
    this.ui.m_lab_time.text = DateUtil.getHMS_countdown(Math.max(left, 0));
    if (left > 0) return;
    timer.clear(this, this._countDown);
    this.ui.m_time.selectedIndex = Time.Over;
  }

  /**
   * The order matters: `refresh` reads the id and the mode, and `inquire` needs the new
   * `_rankType`. The rank stays hidden until its answer comes, so that the place from the trial
   * shown before does not stand under this one.
   */
  private showTrial(trialId: number, isPast: boolean): void {
    this._trialId = trialId;
    this.ui.m_mode.selectedIndex = Number(isPast);
    this._rankType = rankTypeOf(trialId);
    this.ui.m_rank.visible = false;
    this.inquire();
    this.refresh();
  }

  private refresh(): void {
    const { ui, _trialId: id } = this;
    const row = VQTrialTbl.getCfg(id);
    ui.m_name.text = row?.name ?? "还没开考";
    ui.m_desc.text = row?.desc ?? "";
    ui.m_btn_gift.visible = Helper.getLevelTrialStatus(id).state === TrialState.InProgress;
    ui.m_btn_gift.m_red.visible = Helper.isGiftDue;
    // Trial ids are taken to be consecutive, so the trial before is `id - 1`. In past mode the
    // button leads back, and is neither grayed nor marked.
    const hasPast = VQTrialTbl.getCfg(id - 1) !== undefined;
    ui.m_btn_past.title = ui.m_mode.selectedIndex === 1 ? "回到这一场" : "上一场";
    ui.m_btn_past.grayed = ui.m_mode.selectedIndex === 0 && !hasPast;
    ui.m_btn_past.m_red.visible = ui.m_mode.selectedIndex === 0 && Helper.isDue(id - 1);
    this._refreshTrialState();
    this.showScore();
    this.fillTasks();
    this.showTasks();
  }

  private showScore(): void {
    const { ui, _trialId: id } = this;
    const rows = VQTrialLevelTbl.getArr(id);
    const score = Helper.getScore(id);
    const reached = Helper.getScoreCfg(id);
    const due = Helper.getRewardId(id);
    const taken = DC.selfVo.trialData.etd[id]?.r1Arr ?? [];
    // The level to show is the one that can be claimed, else the first in the table's order not
    // yet taken, else none. With 300 points and levels 1 and 2 taken nothing is due, so level 3 is
    // shown and the bar runs to its upper limit.
    const next = rows.find(({ ID }) => ID === due) ?? rows.find(({ ID }) => !taken.includes(ID));
    const names = VQTrialTbl.getCfg(id)?.levelshow ?? [];
    ui.m_level.text = reached ? `${names[reached.level - 1] ?? ""} · ${score}分` : `${score}分`;
    // Once all levels are taken the last one's limit stands in. The 1 keeps the bar's maximum
    // above 0 for a trial without levels.
    const goal = next?.uplimit ?? rows.at(-1)?.uplimit ?? 1;
    ui.m_score.set({ max: goal, value: Math.min(score, goal) });
    ui.m_list_level.show((next ?? rows.at(-1))?.reward1, { claimed: !next });
    ui.m_btn_level.title = next ? "领取" : "已领取";
    ui.m_btn_level.grayed = due === 0;
    ui.m_btn_level.m_red.visible = due > 0;
    const final = Helper.getReceiveStatus(id);
    // For a trial that has ended, `NotReceived` can only mean that the player has no record in it,
    // and the reason given on the button says so. Before the end it means that it is too early.
    const isOver = Helper.getLevelTrialStatus(id).state === TrialState.Ended;
    ui.m_final.selectedIndex = final;
    ui.m_list_final.show(reached?.reward2, { claimed: final === ReceiveStatus.Received });
    // The final reward depends on the level reached, so the claim carries that level's ID.
    ui.m_btn_final.show(
      { reached: final !== ReceiveStatus.NotReceived, claimed: final === ReceiveStatus.Received },
      () => this.claim(TrialClaim.Final, reached?.ID ?? 0),
      { why: isOver ? "这一场没来考" : "交卷以后才放榜" },
    );
  }

  /**
   * Both maps are rebuilt from nothing, so that tasks of the trial shown before cannot stay
   * behind. A tab with tasks but nothing to claim gets a 0 in `_reddotMap`.
   */
  private fillTasks(): void {
    const { trialData, achieveData } = DC.selfVo;
    const record = trialData.etd[this._trialId];
    this._taskMap.clear();
    this._reddotMap.clear();
    for (const cfg of tasksOf(this._trialId)) {
      const state = taskStatus(cfg, record, achieveData);
      const tab = this._taskMap.get(cfg.tab) ?? [];
      this._taskMap.set(cfg.tab, [...tab, { state, cfg }]);
      const due = this._reddotMap.get(cfg.tab) ?? 0;
      this._reddotMap.set(cfg.tab, due + Number(state === ReceiveStatus.CanReceive));
    }
    const { m_tab0, m_tab1, m_tab2 } = this.ui;
    for (const [at, tab] of [m_tab0, m_tab1, m_tab2].entries())
      tab.m_red.visible = (this._reddotMap.get(at + 1) ?? 0) > 0;
  }

  private showTasks(): void {
    const record = DC.selfVo.trialData.etd[this._trialId];
    const entries = this._taskMap.get(this.ui.m_c1.selectedIndex + 1) ?? [];
    // Looks up the place by the status's number: 1 comes first, then 0, then 2. Tasks with states
    // 0, 2, 1 are thus listed as 1, 0, 2, and equal ones keep the table's order. `toSorted` leaves
    // the array in the map as it was.
    const rank = ({ state }: TaskEntry) => [1, 0, 2][state];
    const sorted = entries.toSorted((a, b) => rank(a) - rank(b));
    const isRunning = Helper.getLevelTrialStatus(this._trialId).state === TrialState.InProgress;
    this.ui.m_list.setData(sorted, ({ state, cfg }, cell) => {
      // Capped at the goal, so 7 done of 5 reads 5/5.
      const done = Math.min(progressOf(cfg, record, DC.selfVo.achieveData), cfg.value1);
      cell.m_title.text = cfg.title.replace("{0}", String(cfg.value1));
      // Of a trial that is over only the outcome is known.
      const progress = isRunning ? `进度 ${done}/${cfg.value1} · ` : "";
      cell.m_progress.text = `${progress}${cfg.exp}分`;
      cell.m_rewards.show(cfg.reward, { claimed: state === ReceiveStatus.Received });
      // The way to the task is offered only while the trial runs and the row has somewhere to
      // lead.
      cell.m_claim.show(
        { reached: state !== ReceiveStatus.NotReceived, claimed: state === ReceiveStatus.Received },
        () => this.claim(TrialClaim.Task, cfg.ID),
        {
          why: NOT_REACHED,
          onGo: isRunning && cfg.jump > 0 ? () => this.goTo(cfg) : undefined,
        },
      );
    });
  }

  private goTo({ jump, title, value1 }: VQTrialTaskTbl): void {
    FloatEffect.upItems(NOT_REACHED);
    leadTo(jump, title, value1);
  }

  /**
   * The button is grayed when nothing is due, yet a tap is still answered here: an id of 0 gets a
   * message and sends nothing.
   */
  private claimLevel(): void {
    const id = Helper.getRewardId(this._trialId);
    if (id > 0) this.claim(TrialClaim.Level, id);
    else FloatEffect.upItems("没有可领取的奖励");
  }

  private claim(action: TrialClaim, row: number): void {
    // The key joins action and row, so waiting for one reward does not hold up the claim of
    // another.
    if (this._msgLock.take(`${action} ${row}`))
      VQLevelTrialNet.ins.sendMsg(eCmdType.trial_get, [action, row]);
  }

  private showRank(place: number): void {
    this.ui.m_rank.visible = true;
    this.ui.m_rank.setVars({ rank: place > 0 ? place : "未上榜" });
  }

  private showRanking(): void {
    if (this._rankType > 0) E.ins.event(EventName.VQ_OPEN_RANK_LIST_VIEW, [this._rankType]);
  }

  /**
   * One button for both ways. With trial 4 current, the first tap shows 3 and the second returns
   * to 4, so this button reaches no further back than one trial.
   */
  private showPast(): void {
    const isPast = this.ui.m_mode.selectedIndex === 1;
    const { trialId } = Helper.trialStatus;
    if (isPast) this.showTrial(trialId, false);
    else if (VQTrialTbl.getCfg(trialId - 1)) this.showTrial(trialId - 1, true);
    else FloatEffect.upItems("这是头一场");
  }
}

/** A trial without a ranking has 0. */
function rankTypeOf(trialId: number): eRankType | 0 {
  if (trialId === 0) return eRankType.start;
  // Relies on the ranking types being numbered in the order of the trials: trial 1 gives
  // `trial_701`, each later trial the next number, and whatever passes `trial_704` gives 0.
  const type: eRankType = eRankType.trial_701 + trialId - 1;
  return type <= eRankType.trial_704 ? type : 0;
}

/*
 * Runs the season pass screen, with a track of level rewards on one tab and the tasks that earn
 * experience on the other. A refresh fixes the season, hands the level rows to PassTrack, then
 * draws the level bar and the tasks from the same pass data. Claims take the shared message lock
 * before they send, while purchases open screens of their own. Claims stay open after the season
 * ends, but buying the pass or levels is refused with a reason.
 */
import type { ActivityRow } from "../../../res/ui/VQActivity";
import { UI_VQSeasonBattlePassView } from "../../../res/ui/VQSeason";
import { eCmdType } from "../../../message/commands";
import { SeasonAction } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { enumWindowAniType, FGUIManager, offer, UINameConst } from "../../manager/FGUI";
import {
  VQRechargeTbl,
  VQSeasonBattlepassLevelTbl,
  VQSeasonBattlepassMissionTbl,
  VQSeasonTbl,
} from "../../tbl";
import { leadTo } from "../jump/leadTo";
import { showWay } from "../kit/showWay";
import { PassTrack, type TrackEntry, wayToNext } from "../VQBattlePass/track/PassTrack";
import {
  isPassFull,
  levelAt,
  PassState,
  passTaskState,
  seasonPassState,
  TaskPeriod,
} from "./rules";
import { SeasonView } from "./SeasonView";
import { VQSeasonHelper } from "./VQSeasonHelper";
import { VQSeasonNet } from "./VQSeasonNet";
import { RulePage } from "./VQSeasonRuleAllData";
import { showGoal } from "./showGoal";

/** Every so many levels a reward is a great one. */
export const BIG_REWARD_STEP = 5;
/**
 * Index of the tasks page in m_tab.
 */
const TASKS = 1;
const PERIODS = {
  [TaskPeriod.Season]: "整季",
  [TaskPeriod.Day]: "每天",
  [TaskPeriod.Week]: "每周",
};

/** The season's pass: its levels with their rewards, and the tasks that raise it. */
export class VQSeasonBattlePassView extends SeasonView<UI_VQSeasonBattlePassView> {
  static override ui = UI_VQSeasonBattlePassView;
  override blockOther = true;
  protected override readonly rulePage = RulePage.Pass;
  protected override readonly title = "赛季通行证";

  /**
   * Set at the start of _refresh and read by the other drawing and claiming methods, so that they
   * all speak of the season on screen.
   */
  _seasonId = 0;
  _rechargeCfg: VQRechargeTbl | undefined;
  private track!: PassTrack;

  override onAwake(): void {
    super.onAwake();
    const { ui } = this;
    // The track has to exist before the first refresh, which fills it.
    this.track = new PassTrack(ui, this, {
      claim: () => this.claimLevels(),
      buy: () => this.goWhileItRuns(() => this._openPurcaseView()),
    });
    ui.m_btn_advanced.m_title.text = "通行证";
    offer(this, ui.m_btn_level, () => VQSeasonHelper.whyOver(), this.openLevels);
    ui.m_tab.onChanged(this, this.showTasks);
  }

  override stepsAhead(): (() => void)[] {
    return [() => this.showFrame(), () => this._refresh()];
  }

  _refresh(): void {
    this._seasonId = this.seasonId;
    const season = VQSeasonTbl.getCfg(this._seasonId);
    this._rechargeCfg = VQRechargeTbl.getCfg(season?.rechargeid ?? 0);
    // The list goes before showLevel, which reads the track's entries to decide the red dot of the
    // levels tab.
    this._refreshList();
    this.showLevel();
    this.showTasks();
  }

  _refreshList(): void {
    const { bp } = DC.selfVo.seasonData;
    const rows = VQSeasonBattlepassLevelTbl.getArrBySeasonId(this._seasonId);
    const thresholds = rows.map(({ exp }) => exp);
    const entries = rows.map((row, index): TrackEntry => ({
      title: `${row.level}级`,
      free: row.rewardNormal,
      paid: row.rewardAdv,
      state0: seasonPassState(bp, row, false),
      state1: seasonPassState(bp, row, true),
      isBig: row.level % BIG_REWARD_STEP === 0,
      progress: wayToNext(thresholds, index, bp.exp),
    }));
    this.track.show(entries, bp.pay === 1, this._rechargeCfg?.id);
    this.ui.m_btn_buy.grayed = VQSeasonHelper.isOver;
  }

  _openPurcaseView(): void {
    // Without a recharge row there is nothing to buy, so no screen opens.
    if (!this._rechargeCfg) return;
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQSeasonBattlePassPurchaseView, {
      showAni: enumWindowAniType.Scale,
    });
  }

  private showLevel(): void {
    const { ui } = this;
    const { exp } = DC.selfVo.seasonData.bp;
    const rows = VQSeasonBattlepassLevelTbl.getArrBySeasonId(this._seasonId);
    const next = rows.find((row) => row.exp > exp);
    // The bar counts within the current level. With thresholds 0, 100 and 250 and 130 experience,
    // from is 100 and the bar shows 30 of 150. Below the first threshold it counts from 0.
    const from = rows.findLast((row) => row.exp <= exp)?.exp ?? 0;
    ui.m_level.title = `${levelAt(rows, exp)}级`;
    showWay(ui.m_exp, exp - from, next && next.exp - from);
    // At the last level there is no next row, so no level is left to sell.
    ui.m_btn_level.visible = next !== undefined;
    ui.m_tab_levels.m_red.visible = this.track._dataArr.some(
      ({ state0, state1 }) => state0 === PassState.CanReceive || state1 === PassState.CanReceive,
    );
  }

  private showTasks(): void {
    const { ui } = this;
    const { bp } = DC.selfVo.seasonData;
    // The position in this list is the sort key: claimable tasks first, then unfinished ones, then
    // those received. Equal states keep the order of their ids. The red dot below relies on
    // claimable being at 0.
    const order = [PassState.CanReceive, PassState.NoReceive, PassState.Recevied];
    const place = (row: VQSeasonBattlepassMissionTbl) => order.indexOf(passTaskState(bp, row));
    const rows = VQSeasonBattlepassMissionTbl.getAllCfg()
      .filter(({ season }) => season === this._seasonId)
      .sort((a, b) => place(a) - place(b) || a.id - b.id);
    // A full pass has no use for more experience, so finished tasks no longer call for attention.
    ui.m_tab_tasks.m_red.visible =
      !isPassFull(bp, this._seasonId) && rows.some((row) => place(row) === 0);
    // The list is filled only while its tab is open, but the red dot above is kept up to date on
    // both tabs. Switching tabs calls this method again, which fills the list then.
    if (ui.m_tab.selectedIndex === TASKS)
      ui.m_tasks.setData(rows, (row, cell) => this.showTask(row, cell));
  }

  private showTask(row: VQSeasonBattlepassMissionTbl, cell: ActivityRow): void {
    const { bp } = DC.selfVo.seasonData;
    const state = passTaskState(bp, row);
    const isFull = isPassFull(bp, this._seasonId);
    const { value, type, mission, exp, jump } = row;
    showGoal(cell, {
      title: row.title,
      note: `${PERIODS[row.trigger as TaskPeriod]} · ${isFull ? "通行证已满" : `经验+${exp}`}`,
      have: bp.tDic[type]?.[mission]?.exp ?? 0,
      need: value,
      state,
    });
    // Stands after showGoal so that a full pass has the last word on the dot.
    if (isFull) cell.m_btn.setRedVisible(false);
    const isOpen = state === PassState.NoReceive;
    // Only an unfinished task can be refused, because its way may be closed. A claimable one gives
    // no reason and is claimed, and a received one does nothing when tapped.
    offer(
      this,
      cell.m_btn,
      () => (isOpen ? this.whyNoWay(jump) : undefined),
      () => {
        if (isOpen) leadTo(jump, row.title, value);
        else if (state === PassState.CanReceive) this.claimTasks();
      },
    );
  }

  /** One tap takes every task that is done. */
  private claimTasks(): void {
    // The lock is taken once for the whole batch, and each finished task then sends a message of
    // its own: three finished tasks make three messages. Checking the lock inside the loop would
    // stop it after the first. Call this only when a task is claimable, or the lock is taken with
    // nothing sent.
    if (this._msgLock.isLock) return;
    this._msgLock.addLock();
    const { bp } = DC.selfVo.seasonData;
    for (const row of VQSeasonBattlepassMissionTbl.getAllCfg())
      if (row.season === this._seasonId && passTaskState(bp, row) === PassState.CanReceive)
        VQSeasonNet.sendMsg(eCmdType.season_bpExpUpdate, [SeasonAction.Progress, row.id]);
  }

  /** One tap takes every level that is reached, on both tracks. */
  private claimLevels(): void {
    if (this._msgLock.isLock) return;
    this._msgLock.addLock();
    // Names no level or track; the message goes out bare.
    VQSeasonNet.sendMsg(eCmdType.season_bpExpGet);
  }

  private openLevels(): void {
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQSeasonBattlePassLevelPurchaseView, {
      showAni: enumWindowAniType.Scale,
    });
  }
}

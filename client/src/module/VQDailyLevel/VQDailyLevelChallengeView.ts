/*
 * Shows one kind of daily levels and starts its fights and sweeps. Choosing a kind sets `_type`,
 * builds the entries from the ladder and the server's record, picks the entry to show and draws
 * it. A new record or a finished sweep draws again, while the chosen index stays. A fight closes
 * the window and leaves its kind in `VQFightMgr.from` and its way back in `leadBack`, from which
 * VQDailyLevelMgr opens the window again.
 */
import { DailyLevelQuickFightC2GS } from "../../../message/game/PlayModeMsg";
import { FunctionOpenType } from "../../../message/enums";
import type { DailyLevelRecord } from "../../../message/vq/playModeData";
import { UI_VQDailyLevelChallengeView } from "../../../res/ui/VQDailyLevel";
import { askRecord } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, offer, UINameConst } from "../../manager/FGUI";
import { VQDailyLevelSettingTbl, type VQDailyLevelTbl } from "../../tbl";
import { MsgLock } from "../../tools/MsgLock";
import { ServerTime } from "../../utils/ServerTime";
import { StringUtils } from "../../utils/StringUtils";
import { showMonster } from "../../utils/VQViewUtils";
import { FGFightDailyLevel } from "../combat/manager/FGFightDailyLevel";
import { VQServerCombatMgr2 } from "../combat/manager/server-combat-2";
import { FloatEffect } from "../floatText/FloatEffect";
import { wayBack } from "../jump/wayBack";
import { DAILY_LEVEL_FROM } from "../VQFight/FightEnum";
import { VQFightMgr } from "../VQFight/VQFightMgr";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { whyNotOpen } from "../VQFunctionOpen/whyNotOpen";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { DailyLevelState, ladderOf, stateOfLevel } from "./rules";
import { VQDailyLevelMgr } from "./VQDailyLevelMgr";
import { dailyLevelDots } from "./VQDailyLevelRedData";

interface Entry {
  state: DailyLevelState;
  cfg: VQDailyLevelTbl;
  /**
   * The entry one step lower on the ladder, undefined for the first; `sweptFrom` falls back on it.
   */
  last: Entry | undefined;
}

const ART = "dynamic/VQDailyLevel/";
const FOE_SCALE = 0.8;
const [GREEN, RED] = ["#71FF5C", "#FF0000"];

/** One kind of daily levels at a time: the levels beaten, and the next one. */
export class VQDailyLevelChallengeView extends FUIBase<UI_VQDailyLevelChallengeView> {
  static override ui = UI_VQDailyLevelChallengeView;

  protected override readonly follows = [
    EventName.VQ_DAILY_LEVEL_SWEEP_COMPLETE,
    EventName.VQ_DAILY_LEVEL_DATA_CHANGED,
  ];

  _type = 1;
  _settingCfg: VQDailyLevelSettingTbl | undefined = undefined;
  /**
   * Beaten levels in ladder order, then at most one that is not beaten. Rebuilt at each refresh,
   * so an entry must not be kept across one.
   */
  _dataArr: Entry[] = [];
  _selectedIndex = 0;
  /** The second tap of a double one would take the day's next entry, or say that none is left. */
  private readonly swept = new MsgLock();

  /**
   * Read anew each time because the manager replaces `records` as a whole when data arrives.
   * Undefined before the first entry, which the count below takes as nothing used.
   */
  get _info(): DailyLevelRecord | undefined {
    return VQDailyLevelMgr.ins.records[this._type];
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_sweepBtn.onClick(this, this._onClickSweepBtn);
    ui.m_challengeBtn.onClick(this, this._onClickChallengeBtn);
    ui.m_btn_prev.onClick(this, () => this.turnTo(this._selectedIndex - 1));
    ui.m_btn_next.onClick(this, () => this.turnTo(this._selectedIndex + 1));
    ui.m_blankBtn.onClick(this, this.onClosePanel);
    // Tab, settings row and red dot share one index, so the three must stay in the same order;
    // `tabOf` and `onTab` rely on it too.
    for (const [at, tab] of [ui.m_tab0, ui.m_tab1, ui.m_tab2].entries()) {
      const setting = VQDailyLevelSettingTbl.getAllCfg().at(at);
      tab.title = setting?.name ?? "";
      offer(this, tab, () => whyNotOpen(setting?.funid));
      VQReddotManager.ins.bindReddot(tab.m_red, dailyLevelDots[at]);
    }
  }

  override stepsAhead(): (() => void)[] {
    return [() => this.showKind(this._type)];
  }

  override onEnable(kind: number | readonly number[] = 1): void {
    const { ui } = this;
    ui.m_c1.onChanged(this, this.onTab);
    // Takes a bare kind or a list that holds it: 2 and [2] both give 2, and an empty list gives 1.
    this.showKind([kind].flat()[0] ?? 1);
  }

  protected override redraw(): void {
    this._refreshContent();
  }

  _refreshContent(): void {
    // The states come first, since the entry, the arrows and the lock below are all read from
    // `_dataArr`.
    this.refreshStates();
    const { ui } = this;
    const entry = this._dataArr.at(this._selectedIndex);
    ui.m_btn_prev.visible = this._selectedIndex > 0;
    ui.m_btn_next.visible = this._selectedIndex < this._dataArr.length - 1;
    if (entry) this.showLevel(entry);
    const setting = this._settingCfg;
    // Without a settings row the level is still drawn, but pictures, count and greying stay as
    // they were.
    if (!setting) return;
    ui.m_bg.url = `${ART}${setting.bg}.png`;
    ui.m_titleImg.url = `${ART}title_${setting.bg}.png`;
    const max = VQDailyLevelSettingTbl.getMaxCount(setting);
    // With a maximum of 2 and a `dayCount` of 2 this is 0: the number turns red and both buttons
    // grey. With no record it is the full maximum.
    const now = max - (this._info?.dayCount ?? 0);
    const color = now >= 1 ? GREEN : RED;
    const isLocked = entry?.state === DailyLevelState.Locked;
    // Grey they still tell what brings more.
    ui.m_sweepBtn.grayed = now < 1;
    ui.m_challengeBtn.grayed = isLocked || now < 1;
    ui.m_lab_count.text = `今日剩余：[color=${color}]${now}[/color]/${max}`;
  }

  /**
   * Tells whether an entry is left and, if not, shows the player something before it returns
   * false. The month card window comes up when activities are open and the server time has reached
   * `mcET`; otherwise a short text floats up.
   */
  _checkCountEnough(): boolean {
    const max = VQDailyLevelSettingTbl.getMaxCount(this._settingCfg);
    if (!this._info || this._info.dayCount < max) return true;
    const mayOffer = VQFunctionOpenMgr.ins.isOpen(FunctionOpenType.Activity);
    if (mayOffer && ServerTime.serverTime >= DC.selfVo.vipData.mcET)
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQMonthCardPopView, {
        showAni: enumWindowAniType.Scale,
      });
    else FloatEffect.upItems("次数不足");
    return false;
  }

  _onClickSweepBtn(): void {
    if (this.swept.isLock) return;
    this.swept.addLock();
    const entry = this._dataArr.at(this._selectedIndex);
    if (!entry || !this._checkCountEnough()) return;
    // The level sent is the one `sweptFrom` names, not always the one on show: at a level in state
    // Both it is the level before it.
    const request = DailyLevelQuickFightC2GS.with({ type: this._type, cfgId: sweptFrom(entry).id });
    askRecord(this, request, { answer: DailyLevelQuickFightC2GS });
  }

  _onClickChallengeBtn(): void {
    const entry = this._dataArr.at(this._selectedIndex);
    if (!entry) return;
    // The lock is told before the count, so a locked level gives its own reason even when no
    // entries are left.
    if (entry.state === DailyLevelState.Locked)
      return FloatEffect.upItems(entry.cfg.unlock_desc || "先打过前一关");
    if (!this._checkCountEnough()) return;
    // The kind travels through the fight as an offset: VQDailyLevelMgr subtracts
    // `DAILY_LEVEL_FROM` again to learn which kind to reopen.
    VQFightMgr.ins.from = this._type + DAILY_LEVEL_FROM;
    // A fight that does not begin leaves the window open; closing starts after this line.
    if (!VQServerCombatMgr2.ins.begin(new FGFightDailyLevel(entry.cfg.id))) return;
    // Noted while this window and the main play page are still open; the manager calls it once the
    // fight is over.
    VQDailyLevelMgr.ins.leadBack = wayBack();
    this.close();
    FGUIManager.ins.closePanel(UINameConst.VQPlayMain.uiName);
    E.ins.event(EventName.VQ_CLOSE_ALL_SECOND_PANEL);
    E.ins.event(EventName.VQ_BACKGROUND_AUTO_TB_START);
  }

  private onTab(): void {
    const setting = VQDailyLevelSettingTbl.getAllCfg()[this.ui.m_c1.selectedIndex];
    // `showKind` sets this same controller after it has set `_type`, so the comparison keeps that
    // change from drawing the kind a second time.
    if (setting && setting.id !== this._type) this.showKind(setting.id);
  }

  /**
   * An unknown kind gives -1 from the search and so falls back to the first tab.
   */
  private tabOf(kind: number): number {
    return Math.max(
      VQDailyLevelSettingTbl.getAllCfg().findIndex(({ id }) => id === kind),
      0,
    );
  }

  private showKind(kind: number): void {
    this._type = kind;
    this._settingCfg = VQDailyLevelSettingTbl.getCfg(kind);
    this.ui.m_c1.selectedIndex = this.tabOf(kind);
    this.refreshStates();
    const last = this._dataArr.length - 1;
    const isLocked = this._dataArr.at(last)?.state === DailyLevelState.Locked;
    // Opens on the level to be fought next, but steps back to the last beaten one while the next
    // is locked. With entries Sweep, Sweep, Locked `last` is 2 and index 1 is chosen; a lone
    // locked level stays at 0.
    this._selectedIndex = last > 0 && isLocked ? last - 1 : Math.max(last, 0);
    this._refreshContent();
  }

  /** What has been beaten, and the level after it. */
  private refreshStates(): void {
    this._dataArr = [];
    for (const cfg of ladderOf(this._type)) {
      const state = stateOfLevel(cfg, this._info, DC.selfVo.cLv);
      this._dataArr.push({ state, cfg, last: this._dataArr.at(-1) });
      // The first level that is not beaten ends the list, so later locked levels are never shown.
      if (state !== DailyLevelState.Sweep) break;
    }
  }

  private turnTo(index: number): void {
    // Clamped at both ends, so the arrows do not wrap round.
    this._selectedIndex = Math.min(Math.max(index, 0), this._dataArr.length - 1);
    this._refreshContent();
  }

  private showLevel(entry: Entry): void {
    const { ui } = this;
    const { state, cfg, last } = entry;
    ui.m_state.selectedIndex = state;
    const dot = dailyLevelDots[this.tabOf(this._type)];
    VQReddotManager.ins.bindReddot(ui.m_sweepBtn.m_red, dot);
    const isFirst = state === DailyLevelState.Challenge;
    // The tab's dot stands for a sweep or for a first level that can be won, so the challenge
    // button carries it only at the first level.
    VQReddotManager.ins.bindReddot(ui.m_challengeBtn.m_red, isFirst ? dot : "");
    ui.m_level.text = `难度 ${cfg.level}`;
    ui.m_name.text = cfg.title;
    ui.m_power.setVars({ power: StringUtils.convertNum(cfg.power) });
    // The reward for beating the level is marked as claimed once the level has been beaten.
    ui.m_list_reward.show(cfg.reward, { claimed: state === DailyLevelState.Sweep });
    ui.m_list_sweep.show(sweptFrom(entry).sweep_reward);
    ui.m_lab_lock.text = state === DailyLevelState.Locked ? (cfg.unlock_desc ?? "") : "";
    ui.m_lab_sweep.text = last ? `扫荡的是难度 ${last.cfg.level}：${last.cfg.title}` : "";
    for (const [at, place] of [ui.m_foe0, ui.m_foe1, ui.m_foe2].entries()) {
      const monster = cfg.show_monster[at];
      // A level may name fewer than three monsters: a missing one compares as false, and its place
      // is hidden.
      place.visible = monster > 0;
      if (monster > 0) void showMonster(monster, place, FOE_SCALE);
    }
  }
}

/** What the sweep button sweeps: a level that is still to be fought gives way to the one before it. */
const sweptFrom = ({ state, cfg, last }: Entry): VQDailyLevelTbl =>
  state === DailyLevelState.Both && last ? last.cfg : cfg;

/*
 * Runs the screen on which a player climbs levels one after another, by hand or by a countdown
 * that challenges for him. Subclasses supply the progress, the rows, their looks and the fight;
 * `start` ends their `onEnable`, draws everything and begins the countdown if one is due. Both
 * ways to fight meet in `onClickChallenge`, which looks for a hindrance and goes through the
 * strength warning to `onSureHandler`. Two flags of `VQFightMgr` steer the countdown: `levelAuto`
 * is the player's switch, `startAuto` says that a countdown is due, and this class only ever
 * clears the latter.
 */
import { NodeEvent, type Pointer, type PointLike, timer } from "../../../../engine";
import { EnumVQHangUpSecretPlace, FunctionOpenType } from "../../../message/enums";
import type { Rung, UI_Ladder } from "../../../res/ui/VQLevelLayerView";
import { GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import type { VQMainLevelExtraRewardTbl } from "../../tbl";
import { getCommonBoxIcon, isClickUI } from "../../utils/VQViewUtils";
import type { FGFight } from "../combat/manager/FGFight";
import { VQServerCombatMgr2 } from "../combat/manager/server-combat-2";
import { FloatEffect } from "../floatText/FloatEffect";
import { VQBeStrongCtr } from "../VQBeStrong/VQBeStrongCtr";
import { PopupCtrl } from "../popup/PopupCtrl";
import { showPowers } from "../VQChapterShow/bossFacts";
import type { FromEm } from "../VQFight/FightEnum";
import { VQFightMgr } from "../VQFight/VQFightMgr";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { hindranceTo } from "./hindrance";
import { BOX_RANK, type Level, type RungLook, showRung, viewOfLevel } from "./rungs";
import { VQLevelLayerCtr } from "./VQLevelLayerCtr";

export const LEVELS_AHEAD = 4;
const COUNTDOWN_SECONDS = 3;
const AUTO = "开启自动挑战";
/** A finger that has moved further has dragged the list. */
const TAP_SLOP = 50;

/** What the screens of the main levels and of a tower share. */
export abstract class LadderPage<Row extends Level> extends FUIBase<UI_Ladder> {
  /** The level to fight next; the last one once all are cleared. */
  _cfg: Row | undefined = undefined;
  /**
   * Needed beside `_cfg`, which holds a row in both cases: without it the last level, once won,
   * would look like one still to fight.
   */
  _isMax = false;
  /** Seconds until the next challenge begins by itself. */
  _time = COUNTDOWN_SECONDS;
  downPos: PointLike | undefined = undefined;
  currencyBar!: VQCurrencyBar;
  /** The player is at another window. A popup leaves that as it is: he may have bought there what it shows. */
  private isElsewhere = false;

  protected override readonly follows = [
    EventName.VQ_LEVEL_LAYER_DATA_CHANGE,
    EventName.VQ_MAIN_LEVEL_UPDATE,
    EventName.VQ_COMBAT_POWER_CHANGED,
  ];
  protected abstract readonly from: FromEm;

  refresh(): void {
    const { ui } = this;
    const { winsLeft } = VQLevelLayerCtr.ins;
    this.readProgress();
    ui.m_bg.url = viewOfLevel(this._cfg);
    showPowers(ui, this._cfg?.needFight ?? 0);
    ui.m_left.setVars({ count: winsLeft });
    ui.m_btn_challenge.set({
      grayed: this._isMax || !this._cfg || hindranceTo(this._cfg) !== "",
      title: this._isMax ? "已通关" : "挑战",
    });
    ui.m_btn_auto.visible = !this._isMax;
    ui.m_btn_reward.set({ icon: getCommonBoxIcon(BOX_RANK, false), title: this.rewardTitle() });
    ui.m_btn_reward.visible = ui.m_btn_reward.title !== "";
    this.refreshList();
  }

  refreshList(): void {
    const { m_list } = this.ui;
    m_list.setData(this.rowsInView(), (row, cell) => showRung(cell, row, this.lookOf(row)));
    this.refreshHangUp();
  }

  /**
   * A hindrance turns the auto challenge off altogether, or the next countdown would run into the
   * same obstacle. The countdown is stopped before the warning opens, so that it can't challenge a
   * second time behind it.
   */
  onClickChallenge(): void {
    const { _cfg: level } = this;
    if (this._isMax || !level) return FloatEffect.upItems("已通关最高层");
    this.stopCountDown();
    const hindrance = hindranceTo(level);
    if (hindrance) {
      FloatEffect.upItems(hindrance);
      VQFightMgr.levelAuto = VQFightMgr.startAuto = this.ui.m_btn_auto.selected = false;
      return;
    }
    VQBeStrongCtr.openBeStrongWarn(level.needFight, () => this.onSureHandler());
  }

  /**
   * `_cfg` is read when the warning is confirmed, not when the button was clicked, so the fight is
   * for the level that is next by then. The warning may outlive the page, hence the look at
   * `destroyed`.
   */
  onSureHandler(): void {
    if (!this._cfg || this.destroyed) return;
    E.ins.event(EventName.VQ_CLICK_MAIN_LEVEL_CHALLENGE);
    VQFightMgr.ins.from = this.from;
    VQServerCombatMgr2.ins.begin(this.fightOf(this._cfg.id));
    E.ins.event(EventName.VQ_BACKGROUND_AUTO_TB_START);
    E.ins.event(EventName.OPEN_OR_CLOSE_LEVEL_VIEW, [false]);
  }

  /**
   * The flag leads and the button follows it. Switching on starts no countdown: `startAuto` is
   * cleared either way, and `checkLevelAuto` does nothing until other code has set it.
   */
  onClickAuto(): void {
    this.ui.m_btn_auto.selected = VQFightMgr.levelAuto = !VQFightMgr.levelAuto;
    VQFightMgr.startAuto = false;
    if (!VQFightMgr.levelAuto) this.stopCountDown();
  }

  checkLevelAuto(): void {
    if (!VQFightMgr.startAuto) return;
    if (!VQFightMgr.levelAuto || this._isMax) return this.stopCountDown();
    this._time = COUNTDOWN_SECONDS;
    this.isElsewhere = false;
    this.ui.m_btn_auto.title = `${AUTO}(${this._time})`;
    timer.loop(1000, this, this.onCountDown);
  }

  /**
   * Runs once a second: from 3 the title goes to 2, 1 and 0, and the fourth call challenges. At 0
   * it waits and tries again each second while the game is catching up, a popup is busy or another
   * window is on top.
   */
  onCountDown(): void {
    if (!VQFightMgr.startAuto) return this.stopCountDown();
    const { isBusy } = PopupCtrl.ins;
    if (!isBusy)
      this.isElsewhere = FGUIManager.ins.topPageName !== UINameConst.VQLevelMainView.uiName;
    if (this._time > 0) return void (this.ui.m_btn_auto.title = `${AUTO}(${--this._time})`);
    if (GSMIns.isCatchingUp || this.isElsewhere || isBusy) return;
    // Stopped here too, since `onClickChallenge` returns before its own stop when nothing is left
    // to fight.
    this.stopCountDown();
    this.onClickChallenge();
  }

  onClickReward(): void {
    E.ins.event(EventName.VQ_CLICK_LEVEL_REWARD_BTN);
    this.takeOrPreview();
  }

  /**
   * With `BossWanted` open the click leads to the place; with only `hangUpBossWanted` open it
   * gives a message, and with neither it does nothing.
   */
  onClickHangUp(): void {
    if (VQFunctionOpenMgr.ins.isOpen(FunctionOpenType.BossWanted))
      E.ins.event(EventName.VQ_OPEN_HANGUP_SECRET_PLACE_VIEW, [EnumVQHangUpSecretPlace.BossWanted]);
    else if (VQFunctionOpenMgr.ins.isOpen(FunctionOpenType.hangUpBossWanted))
      FloatEffect.upItems("未开启");
  }

  setOpenState(_id: number, open: boolean): void {
    this.ui.m_btn_hangUp.visible = open;
    this.refreshHangUp();
  }

  findCurCell(): Rung | undefined {
    return this.ui.m_list.cells.find((cell) => cell.m_c1.selectedIndex === 1);
  }

  /**
   * A tap outside an open reward closes it. The distance is a straight line: a move of 30 across
   * and 40 down is exactly 50 and still counts as a tap.
   */
  onMouseUp({ stageX: x, stageY: y }: Pointer): void {
    const { downPos } = this;
    if (!downPos || Math.hypot(x - downPos.x, y - downPos.y) > TAP_SLOP) return;
    const cell = this.findCurCell();
    if (!cell) return;
    const { m_bg, m_btn_box } = cell.m_reward;
    if (!isClickUI(x, y, m_bg) && !isClickUI(x, y, m_btn_box)) cell.m_c1.selectedIndex = 0;
  }

  override onAwake(): void {
    const { ui } = this;
    this.currencyBar = new VQCurrencyBar(ui.m_top);
    ui.m_btn_challenge.onClick(this, this.onClickChallenge);
    ui.m_btn_auto.onChanged(this, this.onClickAuto);
    ui.m_btn_reward.onClick(this, this.onClickReward);
    ui.m_btn_hangUp.onClick(this, this.onClickHangUp);
    ui.on(NodeEvent.DOWN, this, ({ stageX: x, stageY: y }: Pointer) => (this.downPos = { x, y }));
    ui.on(NodeEvent.UP, this, this.onMouseUp);
    VQReddotManager.ins.bindReddot(ui.m_btn_hangUp.m_red, VQReddotConst.hangUpSjBoss);
    VQFunctionOpenMgr.ins.registerFunctionOpenNode(this, FunctionOpenType.hangUpBossWanted);
  }

  /** What is due here begins on no other page, and not when he comes back for something else. */
  override onDisable(): void {
    // The timer isn't cleared here; its next call finds `startAuto` false and stops itself.
    VQFightMgr.startAuto = false;
    this.currencyBar.onDisable();
  }

  override onDestroy(): void {
    this.currencyBar.onDestroy();
    VQFunctionOpenMgr.ins.unRegisterFunctionOpenNode(this, FunctionOpenType.hangUpBossWanted);
  }

  /**
   * Must leave the level to fight in `_cfg` and set `_isMax`; `refresh` calls it before it draws
   * from either. An unchanged level has to stay the same object, or `redraw` would scroll the list
   * each time.
   */
  protected abstract readProgress(): void;
  /** From top to bottom. */
  protected abstract rowsInView(): Row[];
  protected abstract lookOf(row: Row): RungLook;
  protected abstract fightOf(id: number): FGFight;
  /** Empty when every extra reward is claimed. */
  protected abstract rewardTitle(): string;
  protected abstract takeOrPreview(): void;

  /** The end of a page's `onEnable`. */
  protected start(rewardDot: string, fightDot: string): void {
    const { ui } = this;
    this.currencyBar.onEnable();
    VQReddotManager.ins.bindReddot(ui.m_rewardRed, rewardDot);
    VQReddotManager.ins.bindReddot(ui.m_fightRed, fightDot);
    ui.m_btn_auto.set({ selected: VQFightMgr.levelAuto, title: AUTO });
    // Forgetting the level makes `redraw` see a change and scroll, even if it is the same as on
    // the last visit. `checkLevelAuto` comes after, as it needs the `_isMax` just read and writes
    // its count over the plain title.
    this._cfg = undefined;
    this.redraw();
    this.checkLevelAuto();
  }

  /** The next level is in view when it has become another. */
  protected override redraw(): void {
    const { _cfg: before } = this;
    this.refresh();
    if (this._cfg !== before) this.ui.m_list.scrollPane.scrollBottom(false);
  }

  protected preview(args: number | VQMainLevelExtraRewardTbl): void {
    const showAni = enumWindowAniType.Scale;
    FGUIManager.ins.createOrOpenPanel2(UINameConst.LevelRewardPreview, { args, showAni });
  }

  /** The place behind it is that of the wanted bosses. */
  private refreshHangUp(): void {
    this.ui.m_btn_hangUp.grayed = !VQFunctionOpenMgr.ins.isOpen(FunctionOpenType.BossWanted);
  }

  private stopCountDown(): void {
    timer.clear(this, this.onCountDown);
    VQFightMgr.startAuto = false;
    this.ui.m_btn_auto.title = AUTO;
  }
}

/*
 * Runs the title page: present title, next title with its reward, privileges and functions, and
 * the tasks in between. refreshView paints everything and asks the server for the power the next
 * title would bring; onPreview fills in the gain when the answer comes. Task events repaint only
 * the tasks and the button. One tap on the button claims what is finished and then asks for the
 * level-up. The claim's reward waits in tempInv until the level-up reward arrives, and openLvUpUI
 * shows both.
 */
import { timer } from "../../../../engine";
import { PowerPreviewKind } from "../../../message/enums";
import { CombatChgPreviewC2GS, CombatChgPreviewGS2C } from "../../../message/game/GCommonMsg";
import type { InventoryAddGS2C } from "../../../message/game/Inventory";
import type { NewTaskData } from "../../../message/game/PlayerLevelMsg";
import {
  type FunctionCell,
  HERO_SCALE,
  type PrivilegeCell,
  UI_VQPlayerLevelViewNew,
} from "../../../res/ui/VQPlayerLevel";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType } from "../../manager/FGUI";
import { VQPlayerLevelTbl } from "../../tbl";
import { MsgLock } from "../../tools/MsgLock";
import { StringUtils } from "../../utils/StringUtils";
import { heroSkinOf } from "../../utils/VQViewUtils";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { createSpine } from "./heroSpine";
import { claimOf, isDone, mayRise, pendingUnlockTime, sendClaim } from "./levelUpTasks";
import { PromotionPage } from "./PromotionPage";
import {
  backgroundOf,
  showFunction,
  showPrivilege,
  showPrivilegeBtnTip,
  showTitleTask,
} from "./titleCells";
import { TitleRoadPage, VQPlayerLevelCtrl } from "./VQPlayerLevelCtrl";

/** The title page: one tap claims what is done and asks for the next title. */
export class VQPlayerLevelViewNew extends PromotionPage<UI_VQPlayerLevelViewNew> {
  static override ui = UI_VQPlayerLevelViewNew;

  override blockOther = true;
  /** The reward of the claim that goes with a level-up, until that is shown. */
  tempInv: InventoryAddGS2C | undefined = undefined;

  /**
   * Asked for by task id in claim, to stop repeated taps on a row from sending the same claim
   * again.
   */
  private readonly claimLock = new MsgLock();

  override onAwake(): void {
    super.onAwake();
    const { ui } = this;
    VQCurrencyBar.fill(ui.m_top, this.module);
    ui.m_btn_close.onClick(this, this.onClosePanel);
    ui.m_btn_up.onClick(this, this.onClickLvUp);
    ui.m_btn_stars.onClick(this, () => E.ins.event(EventName.VQ_PLAYER_LV_MAIN_OPEN_CLOSE, [true]));
    // Each door names its button, the page of the title road it opens and the red dot it carries;
    // a new door needs just one more row.
    const doors = [
      [ui.m_btn_titles, TitleRoadPage.Titles, VQReddotConst.playerLvArrival],
      [ui.m_btn_tasks, TitleRoadPage.Tasks, VQReddotConst.playerLvTask],
      [ui.m_btn_gift, TitleRoadPage.Gifts, VQReddotConst.playerLvGift],
    ] as const;
    for (const [door, page, dot] of doors) {
      door.onClick(this, () =>
        VQPlayerLevelCtrl.ins.openOrCloseMainView(true, page, enumWindowAniType.Scale),
      );
      VQReddotManager.ins.bindReddot(door.m_red, dot);
    }
    VQReddotManager.ins.bindReddot(ui.m_btn_stars.m_red, VQReddotConst.playerLvStars);
  }

  override onEnable(): void {
    // The listener stands before refreshView sends the first preview request, so the answer finds
    // it in place.
    GSMIns.onRecord(CombatChgPreviewGS2C, this, this.onPreview);
    E.ins
      .on(EventName.VQ_PLAYER_LEVEL_UP_REWARD, this, this.openLvUpUI)
      .on(EventName.VQ_PLAYER_LEVEL_TASK_ONE_CLICK, this, (inv) => (this.tempInv = inv))
      .on(EventName.VQ_REFRESH_PLAYER_DATA, this, this.refreshTasks)
      .on(EventName.PLAYER_DATA_TASK_CHANGE, this, this.refreshTasks)
      .on(EventName.VQ_COMBAT_POWER_CHANGED, this, () =>
        timer.callLater(this, this.onPowerChanged),
      );
    this.refreshView();
  }

  override onDestroy(): void {
    super.onDestroy();
    this.tempInv = undefined;
  }

  protected override redraw(): void {
    this.refreshView();
  }

  refreshView(): void {
    this.askPreview();
    this.showInfo();
    const [url, weapon, scale] = heroSkinOf(DC.selfVo);
    void createSpine(url, weapon, this.ui.m_spine, scale * HERO_SCALE);
    this.refreshTasks();
    this.refreshNextOpenPrivilege();
    this.refreshNextOpenFun();
    this.ui.m_bg.url = backgroundOf(this._curCfg);
  }

  showInfo(): void {
    const { ui, _curCfg: title, _nextCfg: next } = this;
    ui.m_name.text = title.lv_name;
    ui.m_stars.count = VQPlayerLevelTbl.lvStarNum.get(title.player_lv) ?? 0;
    ui.m_stars.value = title.star_lv;
    ui.m_isMax.selectedIndex = Number(this._isMaxLevel);
    ui.m_next.setVars({ name: next.lv_name });
    ui.m_limit.setVars({ now: title.rolelv_limit, then: next.rolelv_limit });
    // The limit line shows only when the next title raises it: 60 to 70 is shown, 60 to 60 is not.
    ui.m_limit.visible = next.rolelv_limit > title.rolelv_limit;
    ui.m_power.text = StringUtils.convertNum(DC.selfVo.combatPower);
    ui.m_rewards.show(this._isMaxLevel ? null : next.reward);
  }

  refreshNextOpenPrivilege(): void {
    // At the highest title there is nothing to come, so the list is emptied. The function list
    // below does the same.
    const ids = this._isMaxLevel ? [] : (this._nextCfg.privilegeId ?? []);
    this.ui.m_list_privilege.setData(ids, (id, cell) => this.onRenderPrivilegeList(id, cell));
  }

  onRenderPrivilegeList(id: number, cell: PrivilegeCell): void {
    showPrivilege(cell, id);
  }

  refreshNextOpenFun(): void {
    const ids = this._isMaxLevel ? [] : (this._nextCfg.functionOpnId ?? []);
    this.ui.m_list_fun.setData(ids, (id, cell) => this.onRenderFunList(id, cell));
  }

  onRenderFunList(id: number, cell: FunctionCell): void {
    const row = showFunction(cell, id);
    // With no row for the id the cell gets neither its page nor a tap, as there would be no text
    // for the tip.
    if (!row) return;
    cell.m_c1.selectedIndex = 1;
    cell.setClick(() => showPrivilegeBtnTip(cell, row.descr ?? row.desc));
  }

  onClickLvUp(): void {
    if (!this.tellTap()) return;
    // The claim is sent before the level-up is asked for, because the level-up depends on claimed
    // tasks. If tellTap returns false, neither goes out.
    if (this.getTakeCount() > 0) this.onKeyCompleteTask();
    this.askLevelUp();
  }

  openLvUpUI(reward: InventoryAddGS2C): void {
    E.ins.event(EventName.VQ_TITLE_DATA_CHANGED);
    // tempInv is handed over before it is emptied, so that a later level-up without a claim does
    // not show this reward again. The page is then redrawn for the new title behind the view.
    this.showLevelUp(reward, this.tempInv);
    this.tempInv = undefined;
    this.refreshView();
  }

  private refreshTasks(): void {
    const { m_list_task, m_btn_up, m_time } = this.ui;
    m_list_task.setData(this._taskDatas, (task, cell) =>
      showTitleTask(cell, task, isDone(task), () => this.claim(task)),
    );
    // The button is greyed but keeps its handler, so a tap on it still reaches onClickLvUp.
    m_btn_up.grayed = !mayRise();
    m_btn_up.m_red.visible = mayRise();
    const unlockTime = pendingUnlockTime();
    m_time.visible = !!unlockTime;
    // When the countdown ends, the tasks are drawn again, which asks mayRise anew and hides the
    // timer if no unlock time is left.
    if (unlockTime) m_time.until(unlockTime, { onEnd: () => this.refreshTasks() });
  }

  private claim(task: NewTaskData): void {
    // The order matters: an unfinished task is turned away before the lock is asked for, so
    // tapping it does not use up the lock.
    if (!isDone(task) || !this.claimLock.take(task.curId)) return;
    sendClaim(claimOf(this._taskDatas, (one) => one === task));
  }

  private onPowerChanged(): void {
    // The shown power and the gain both rest on combatPower, so a change needs a new label and a
    // new preview.
    this.showInfo();
    this.askPreview();
  }

  private askPreview(): void {
    GSMIns.sendServer(
      CombatChgPreviewC2GS.with({ combatChgType: PowerPreviewKind.NextTitleLevel }),
    );
  }

  private onPreview({ combatChgType, combatChg }: CombatChgPreviewGS2C): void {
    // The same message type carries previews of other kinds, and those must not overwrite this
    // gain.
    if (combatChgType !== PowerPreviewKind.NextTitleLevel) return;
    // combatChg is treated as the total power after the rise, not as the difference. With 12000
    // against a present 11500 the gain is 500; a gain of zero or less is hidden.
    const gain = combatChg - DC.selfVo.combatPower;
    this.ui.m_gain.text = `晋升 +${StringUtils.convertNum(gain)}`;
    this.ui.m_gain.visible = gain > 0;
  }
}

import type { UIComponent } from "../../../../engine";
import { enumInvZ7Z8Str, PlayerAction } from "../../../message/enums";
import type { InventoryAddGS2C } from "../../../message/game/Inventory";
import type { NewTaskData } from "../../../message/game/PlayerLevelMsg";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { VQPlayerLevelTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { TaskMainCtrl } from "../VQTask/TaskMainCtrl";
import { endNewTitle } from "./endNewTitle";
import { type Claim, claimOf, hindrance, isDone, isWaiting, sendClaim } from "./levelUpTasks";

/** What the three pages from which a title is raised have in common. */
export abstract class PromotionPage<UI extends UIComponent> extends FUIBase<UI> {
  /** The power of which the player has been told: that of a new title is told as a gain over it. */
  _lastPower = DC.selfVo.combatPower;

  get _taskDatas(): NewTaskData[] {
    return DC.selfVo.playerData.taskArr;
  }

  get _isMaxLevel(): boolean {
    return DC.selfVo.cLv === VQPlayerLevelTbl.maxLevel;
  }

  get _curCfg(): VQPlayerLevelTbl {
    const row = VQPlayerLevelTbl.getCfg(DC.selfVo.cLv);
    if (!row) throw new Error(`VQPlayerLevel has no row ${DC.selfVo.cLv}`);
    return row;
  }

  get _nextCfg(): VQPlayerLevelTbl {
    return VQPlayerLevelTbl.getCfg(DC.selfVo.cLv + 1) ?? this._curCfg;
  }

  /** The view that announces a new title is open, or loads. */
  private get isAnnounced(): boolean {
    const { uiName } = UINameConst.VQPlayerLevelLvUpViewNew;
    return !!FGUIManager.ins.getActivePanel(uiName) || FGUIManager.ins.isUIOpening(uiName);
  }

  getTaskWaitCount(): number {
    return this._taskDatas.filter(isWaiting).length;
  }

  getTakeCount(): number {
    return this._taskDatas.filter(isDone).length;
  }

  checkCanCompleteTask(): Claim {
    return claimOf(this._taskDatas, isDone);
  }

  onKeyCompleteTask(): void {
    sendClaim(this.checkCanCompleteTask(), enumInvZ7Z8Str.playerLevelWait);
  }

  override onAwake(): void {
    // Fetched ahead, it is there to hold back the popups that a new title brings.
    void FGUIManager.ins.preload(UINameConst.VQPlayerLevelLvUpViewNew);
    // A task's way leads to pets and equipment over this page, and back. And what a new title has
    // opened brings power of its own, after the title's.
    E.ins.on(EventName.VQ_COMBAT_POWER_CHANGED, this, (_, power) => {
      if (DC.isShowPowerChange || this.isAnnounced) this._lastPower = power;
    });
  }

  /** Without it, the answer may bring no level-up view to switch the notice on. */
  override onDestroy(): void {
    DC.isShowPowerChange = true;
  }

  /** False while something is in the way, which it tells. */
  protected tellTap(): boolean {
    E.ins.event(EventName.VQ_CLICK_PLAYERLEVEL_LVUP_BTN);
    const reason = hindrance();
    if (reason) FloatEffect.upItems(reason);
    return !reason;
  }

  /** The level-up view shows the gain of power, in place of the floating notice. */
  protected askLevelUp(): void {
    const tellAgain = () => (DC.isShowPowerChange = true);
    if (TaskMainCtrl.PlayerMsg(PlayerAction.LevelUp, 0, tellAgain)) DC.isShowPowerChange = false;
  }

  /** Of two pages that are open, the first to hear of it shows it. */
  protected showLevelUp(reward: InventoryAddGS2C, taskReward?: InventoryAddGS2C): void {
    const power = DC.selfVo.combatPower;
    const gain = power - this._lastPower;
    this._lastPower = power;
    if (this.isAnnounced) return;
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQPlayerLevelLvUpViewNew, {
      args: [power, gain, reward, taskReward],
      showAni: enumWindowAniType.Scale,
      destroyOther: false,
      openErrorBack: () => endNewTitle(power, reward, taskReward),
    });
  }
}

/*
 * Shows the player's level with its stars, attributes and conditions, and asks for the next one.
 * `refresh` draws the whole page on enabling and after a level-up, while task events reach just
 * the conditions and the button. A timer counts down while an unlock moment is pending. A tap goes
 * from `onClickLvUp` through the base class to the server, and the reward event then brings up the
 * announcement through `showLevelUp`.
 */
import { timer } from "../../../../engine";
import { FunctionOpenType, UpgradeConditionType } from "../../../message/enums";
import { type StarTaskRow, UI_VQPlayerLevel3View } from "../../../res/ui/VQPlayerLevel3";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { type Progress, VQPlayerLevelTbl, VQPropTbl, VQTaskTbl } from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { StringUtils } from "../../utils/StringUtils";
import { showLocalPlayer } from "../../utils/VQViewUtils";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { goTo } from "../VQTask/goTo";
import { TaskMainCtrl } from "../VQTask/TaskMainCtrl";
import { isFinished, isWaiting, mayRise, pendingUnlockTime } from "./levelUpTasks";
import { PromotionPage } from "./PromotionPage";
import { backgroundOf, propSteps } from "./titleCells";

/** The star page: where the player stands within his grade, and what the next star gives. */
export class VQPlayerLevel3View extends PromotionPage<UI_VQPlayerLevel3View> {
  static override ui = UI_VQPlayerLevel3View;

  currentLevel = 0;
  /**
   * The moment at which the wait ends, on the same scale as `ServerTime.serverTime`. It has
   * meaning only while `pendingUnlockTime` gives one.
   */
  _unlockTimeSec = 0;

  override onAwake(): void {
    super.onAwake();
    this.ui.m_btn_up.onClick(this, this.onClickLvUp);
    // The renderer must be in place before `refreshCurrTask` sets `numItems`, as that is what
    // fills the cells.
    this.ui.m_task_list.itemRenderer = (index, cell) => this.onRenderTaskList(index, cell);
  }

  protected override readonly follows = [EventName.ON_PLAYER_LV_UP];

  protected override redraw(): void {
    this.refresh();
  }

  /** Among the role's pages it goes by the name of its tab. */
  override onEnable(page = "星级"): void {
    this.ui.m_page.text = page;
    // Task changes leave the figure, stars and attributes alone. The listeners are in place before
    // the first drawing.
    E.ins
      .on(EventName.VQ_REFRESH_PLAYER_DATA, this, this.refreshCurrTask)
      .on(EventName.PLAYER_DATA_TASK_CHANGE, this, this.refreshCurrTask)
      .on(EventName.VQ_PLAYER_LEVEL_UP_REWARD, this, (reward) => this.showLevelUp(reward));
    this.refresh();
  }

  refresh(): void {
    this.currentLevel = DC.selfVo.cLv;
    this.ui.m_bg.url = backgroundOf(this._curCfg);
    this.ui.m_name.text = this._curCfg.lv_name;
    this.showSpine();
    this.refreshStar();
    this.refreshAttr();
    this.refreshCurrTask();
    this.refreshUnlockDay();
  }

  showSpine(): void {
    void showLocalPlayer(this.ui.m_spine);
  }

  refreshStar(): void {
    const { m_star0, m_star1, m_star2, m_star3, m_star4 } = this.ui;
    const slots = [m_star0, m_star1, m_star2, m_star3, m_star4];
    const { player_lv, star_lv } = this._curCfg;
    const count = VQPlayerLevelTbl.lvStarNum.get(player_lv) ?? 0;
    // Centres the stars among five slots. With 3 stars `first` is 1, so slots 1 to 3 show; a
    // `star_lv` of 2 lights those below 3, which are 1 and 2 and the hidden 0. With 4 stars
    // `first` is rounded down to 0 and the last slot stays empty.
    const first = Math.floor((slots.length - count) / 2);
    slots.forEach((slot, at) => {
      slot.visible = at >= first && at < first + count;
      slot.m_light.selectedIndex = Number(at < first + star_lv);
    });
  }

  refreshAttr(): void {
    this.ui.m_attr_list.setData(propSteps(this._curCfg, this._nextCfg), ([now, then], line) => {
      // At the highest level `_nextCfg` falls back to the present row, so nothing differs. The
      // extra condition keeps the arrow and the "已满" text in sight there.
      const grows = this._isMaxLevel || then[1] !== now[1];
      line.m_title.text = VQPropTbl.getCfg(now[0])?.name ?? "";
      line.m_value.text = VQPropTbl.convertPropValueToText(...now);
      line.m_next.text = this._isMaxLevel ? "已满" : VQPropTbl.convertPropValueToText(...then);
      for (const part of [line.m_arrow, line.m_next]) part.alpha = Number(grows); // they keep their place
    });
  }

  refreshCurrTask(): void {
    this.ui.m_conditions.visible = !this._isMaxLevel;
    this.ui.m_task_list.numItems = this._taskDatas.length;
    this.refreshUpBtn();
  }

  refreshUpBtn(): void {
    const { m_btn_up } = this.ui;
    m_btn_up.grayed = !mayRise();
    m_btn_up.m_red.visible = mayRise();
    m_btn_up.title = this._isMaxLevel ? "已是最高" : "晋升";
  }

  refreshUnlockDay(): void {
    const moment = pendingUnlockTime();
    this.ui.m_c1.selectedIndex = Number(moment !== undefined);
    // Without a pending moment the countdown stops here; this is also how it ends after running
    // out.
    if (moment === undefined) return timer.clear(this, this.updateUnlockTime);
    this._unlockTimeSec = moment;
    // Called once by hand so that the text is right at once, and not a second later with the first
    // tick.
    this.updateUnlockTime();
    timer.loop(1000, this, this.updateUnlockTime);
  }

  updateUnlockTime(): void {
    const left = this._unlockTimeSec - ServerTime.serverTime;
    if (left > 0) {
      this.ui.m_unlock_time.text = DateUtil.getDHMS_countdown(left, "d天h小时m分");
      return;
    }
    // Time is up: the pending moment is asked for anew, which ends the timer or starts on a
    // further wait. The button is redrawn too, in case the wait was what held it back.
    this.refreshUnlockDay();
    this.refreshUpBtn();
  }

  notFinishedCount(): number {
    return this._taskDatas.filter((task) => !isFinished(task)).length;
  }

  onRenderTaskList(index: number, cell: StarTaskRow): void {
    const task = this._taskDatas[index];
    const row = VQTaskTbl.getCfg(task.curId);
    // A task without a table row does not count as waiting: its text stays empty and a tap on it
    // does nothing.
    const waits = row !== undefined && isWaiting(task);
    cell.m_c1.selectedIndex = Number(!waits);
    cell.m_txt_desc.text =
      (row?.desc ?? "") + (waits ? standing(row.sub_type, TaskMainCtrl.getMax(task)) : "");
    // `waits` includes the check that `row` exists, so the row can be used without another test.
    // Tasks that no longer wait lead nowhere.
    cell.setClick(() => waits && goTo(row.direction, row.desc));
  }

  /** The server completes the done tasks with the level-up. */
  onClickLvUp(): void {
    // The lock of the function comes first, then `tellTap`, which names what is in the way. The
    // request goes out only when neither objects.
    if (!VQFunctionOpenMgr.ins.isOpen(FunctionOpenType.PlayerLv, true)) return;
    if (this.tellTap()) this.askLevelUp();
  }
}

/**
 * Words the player's standing by the kind of condition. Power is shortened and a pet's level is
 * shown without its goal. Otherwise 3 of 10 reads "3/10", while a goal of 1 reads "未通关", as a
 * count would say nothing more.
 */
function standing(condition: UpgradeConditionType, [have, need]: Progress): string {
  if (condition === UpgradeConditionType.Power)
    return `（当前 [color=#ff0000]${StringUtils.convertNum(have)}[/color]）`;
  if (condition === UpgradeConditionType.HighestPetLevel)
    return `（当前 [color=#ff0000]${have}[/color]级）`;
  if (need > 1) return `（当前 [color=#ff0000]${have}/${need}[/color]）`;
  return "（当前 [color=#ff0000]未通关[/color]）";
}

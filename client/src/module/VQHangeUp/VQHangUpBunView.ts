/*
 * Shows the stamina that has gathered and turns taps into requests for collecting it, buying more
 * or taking a meal. No handler changes the store itself: requests go through the controller, whose
 * answer raises VQ_HANGUP_TIME_CHANGED, one of the events followed here. The full redraw covers
 * speed, price and purchases left and ends in refreshStore, which a timer also runs each second
 * for what moves with the clock. The bare import is needed beside the type-only one of the same
 * module, which leaves nothing at run time to load it.
 */
import "../VQMain/view/VQButtonBonus";

import { timer } from "../../../../engine";
import { FunctionOpenType, OutPutKind, privilegeType } from "../../../message/enums";
import {
  UI_VQHangUpBunView,
  type VQHangUpBunCost,
  type VQHangUpBunItem1,
} from "../../../res/ui/VQHangUpBun";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { type ItemPair, VQFunctionOpenTbl } from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { showSK } from "../../utils/VQViewUtils";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import type { VQButtonBonus } from "../VQMain/view/VQButtonBonus";
import { CAMP_MODULE, personURL, TOO_EARLY } from "./HangUpSource";
import { gatheredIn, quickStaminaCost, WORTH_A_VISIT } from "./rules";
import { MealState, type VQHangUpBunFixedTimeData } from "./VQHangUpBunFixedTimeData";
import { VQHangUpCtr } from "./VQHangUpCtr";

const STEAMER = "dynamic/ui/VQDogPlace/SK/dz_ui_baozijiangli";

/** The kitchen: the stamina that has gathered, more of it for jade, and the day's meals. */
export class VQHangUpBunView extends FUIBase<UI_VQHangUpBunView> {
  static override ui = UI_VQHangUpBunView;
  protected override readonly follows = [
    EventName.VQ_HANGUP_TIME_CHANGED,
    EventName.STOCK_CHANGED,
    EventName.PRIVILEGES_CHANGED,
  ];

  monthBtn0!: VQButtonBonus;
  monthBtn1!: VQButtonBonus;

  private readonly ctr = VQHangUpCtr.ins;
  readonly store = this.ctr.bunData;

  onAwardClick(): void {
    // The gray look of the button is set in refreshStore; this check is what keeps a claim for
    // nothing from being sent.
    if (this.store.count <= 0) return FloatEffect.upItems(TOO_EARLY);
    this.ctr.getOutPutMsg(OutPutKind.Stamina, DC.selfVo.opData.t1);
  }

  onFastClick(): void {
    // The purchases left, the price and the lock against a double tap are all checked in the
    // controller.
    this.ctr.buyStamina();
  }

  onOtherAwardClick(meal: VQHangUpBunFixedTimeData): void {
    if (!VQFunctionOpenMgr.ins.isOpen(FunctionOpenType.FreePower, true)) return;
    if (meal.getState() === MealState.Ready) this.ctr.getOutPutMsg(OutPutKind.Meal, meal.index);
    else FloatEffect.upItems("还没到饭点");
  }

  override onAwake(): void {
    const { ui } = this;
    VQCurrencyBar.fill(ui.m_top, CAMP_MODULE);
    this.monthBtn0 = ui.m_btn_month0.setData(this, 0, privilegeType.type102);
    this.monthBtn1 = ui.m_btn_month1.setData(this, 1, privilegeType.type102);
    ui.m_btn_award.onClick(this, this.onAwardClick);
    ui.m_btn_fast.onClick(this, this.onFastClick);
    void showSK(STEAMER, ui.m_spine);
    // The negative x scale mirrors the cook, so he faces the other way. It has to wait for the
    // load, and is skipped if that yields no figure.
    void showSK(personURL("老秦"), ui.m_cook, { aniName: "idle_a" }).then((cook) =>
      cook?.setScale(-1.1, 1.1),
    );
  }

  override onEnable(): void {
    // The first tick comes only after a second, so redraw paints everything at once.
    timer.loop(1000, this, this.refreshStore);
    this.redraw();
  }

  protected override redraw(): void {
    const { ui, store: data } = this;
    ui.m_txt_speed.title = `每小时${data.getSpeed()}点`;
    // Points, not seconds: a quick gain of 7200 seconds at 6 an hour shows floor(6 * 7200 / 3600)
    // = 12.
    ui.m_txt_fast.setVars({ count: gatheredIn(data._fastTime, data.getSpeed()) });
    ui.m_txt_left.setVars({ left: data.fastLeft, total: data._fastMaxCount });
    ui.m_btn_fast.grayed = data.fastLeft === 0;
    // With no purchase left the list is emptied rather than showing a price. Otherwise the number
    // already bought picks the price: with prices of 50 and 100, the sixth purchase (count 5)
    // still costs 100.
    const cost = data.fastLeft > 0 ? quickStaminaCost(DC.selfVo.opData.powerCount) : [];
    ui.m_list_fast_cost.setData(cost, (pair, cell) => this._onItemRender(pair, cell));
    this.refreshStore();
  }

  /** What turns with the clock: the steamer fills, and meals come and go on the hour. */
  private refreshStore(): void {
    const { ui, store: data } = this;
    ui.m_list_reward.setData(data.timeDataArr, (meal, cell) =>
      this._onItemRewardRender(meal, cell),
    );
    const [time, longest] = [data.getCurTime(), data.getMaxTime()];
    // The text counts points while the bar below counts seconds. A longest time of 28800 seconds
    // at 6 an hour gives a maximum of 48.
    ui.m_txt_store.setVars({ count: data.count, max: gatheredIn(longest, data.getSpeed()) });
    ui.m_pro.set({ max: longest, value: time });
    ui.m_txt_full.text =
      time < longest ? `${DateUtil.getHMS_countdown(longest - time)}后蒸满` : "蒸满了，快趁热";
    ui.m_btn_award.grayed = data.count <= 0;
    // The dot needs more than the button does: after 1800 seconds whatever has gathered can be
    // taken, but the dot stays off until 3600.
    ui.m_btn_award.m_red.visible = time >= WORTH_A_VISIT;
  }

  private _onItemRewardRender(meal: VQHangUpBunFixedTimeData, cell: VQHangUpBunItem1): void {
    const state = meal.getState();
    const isOpen = VQFunctionOpenMgr.ins.isOpen(FunctionOpenType.FreePower);
    const waiting = meal.isInBtnTime() ? "快出锅了" : "到点再来";
    cell.m_ctr_state.selectedIndex = state;
    cell.m_ctr_lock.selectedIndex = Number(isOpen);
    cell.m_txt_time.text = `${meal.startTime}:00-${meal.endTime}:00`;
    // The state is the index into these texts, so their order must follow the numbers of
    // MealState. While the function is locked, its own message from the table stands here instead.
    cell.m_txt_hint.text = isOpen
      ? [waiting, "热乎着呢", "吃饱了"][state]
      : (VQFunctionOpenTbl.getCfg(FunctionOpenType.FreePower)?.error ?? "");
    cell.m_comp_item.setData(meal.itemId, meal.count);
    const isReady = isOpen && state === MealState.Ready;
    cell.m_btn_award.grayed = !isReady;
    cell.m_btn_award.m_red.visible = isReady;
    // Cells are painted again every second, so the handler is set each time with the meal that the
    // cell shows now.
    cell.m_btn_award.setClick(() => this.onOtherAwardClick(meal));
  }

  private _onItemRender([key, need]: ItemPair, cell: VQHangUpBunCost): void {
    cell.title = `x${need}`;
    cell.icon = ItemMgr.getItemIcon(key);
    // Page 1 means that he holds enough of this item, page 0 that he does not.
    cell.m_c1.selectedIndex = Number(DC.getItemCostNum(key) >= need);
  }
}

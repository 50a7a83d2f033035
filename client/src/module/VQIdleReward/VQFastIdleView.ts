/*
 * Offers a quick claim of idle hours, free, for items or after an advertisement. setBtnState works
 * out the next claim and writes its kind into the button's page, and onClickReceiveBtn later reads
 * that page to decide whether to send. The number of claims comes from the player's record, the
 * limit from the month card and the privileges. A redraw renews the button, the advertisement and
 * the preview together.
 */
import { timer } from "../../../../engine";
import { enumAdvKey, OutPutKind } from "../../../message/enums";
import { UI_VQFastIdleView } from "../../../res/ui/VQIdleReward";
import { stageURL } from "../../../res/ui/VQMain/idleWindows";
import { type AdvData, AdvManager, AdvStatus } from "../../manager/AdvManager";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import type { ItemPair, VQFastIdleTbl } from "../../tbl";
import { showSK } from "../../utils/VQViewUtils";
import { FloatEffect } from "../floatText/FloatEffect";
import { CAMP_MODULE, DOG_URL } from "../VQHangeUp/HangUpSource";
import { HOUR } from "../VQHangeUp/rules";
import { VQHangUpCtr } from "../VQHangeUp/VQHangUpCtr";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { foundBetween, idleSettings, quickClaimAfter, quickClaimsADay } from "./rules";
import { VQIdleRewardData } from "./VQIdleRewardData";

const LOCK_MS = 300;

/** Pages of the button's `m_c1`. */
enum Payment {
  Items = 0,
  NoneLeft = 1,
  Free = 4,
}

/** Some hours of idling at once. */
export class VQFastIdleView extends FUIBase<UI_VQFastIdleView> {
  static override ui = UI_VQFastIdleView;
  protected override readonly follows = [
    EventName.VQ_HANGUP_REWARD_MSG,
    EventName.ADV_DATA_CHANGE,
    EventName.PRIVILEGES_CHANGED,
  ];

  /**
   * The card's state when the button was last drawn. A tap compares it with the present one, as a
   * card can end while the page is open.
   */
  haveMonthCard = false;
  cost: ItemPair[] = [];
  /**
   * True for LOCK_MS after a claim is sent, so that a double tap does not send two.
   */
  msgLock = false;
  advData: AdvData | undefined = undefined;

  readonly store = VQIdleRewardData.ins;

  private get claimsLeft(): number {
    // The limit can fall during the day: with 4 claims made and 3 allowed once a card has ended,
    // this gives 0 and not -1.
    return Math.max(0, this.claimsADay - DC.selfVo.opData.count);
  }

  private get claimsADay(): number {
    return quickClaimsADay(this.haveMonthCard, DC.privilegeData);
  }

  private get nextClaim(): VQFastIdleTbl | undefined {
    return quickClaimAfter(DC.selfVo.opData.count, this.haveMonthCard, DC.privilegeData);
  }

  onClickReceiveBtn(): void {
    if (this.claimsLeft === 0) return FloatEffect.upItems("本日剩余快速挂机次数不足！");
    if (this.msgLock) return;
    // Has to happen before the page of the button is read, or the tap would be judged by the
    // former card state.
    if (this.haveMonthCard !== this.store.haveMonthCard) this.setBtnState();
    const payment = this.ui.m_receiveBtn.m_c1.selectedIndex;
    if (
      payment === Payment.Free ||
      (payment === Payment.Items && DC.chkItemCostEnough(this.cost, true))
    )
      this.sendReceive();
  }

  onClickAdvBtn(): void {
    if (!this.advData) return console.log("未知广告数据");
    const status = this.advData.getStatus();
    if (status === AdvStatus.RewardReady) AdvManager.ins.getRewardMsg(enumAdvKey.quick_cruise);
    else if (status === AdvStatus.LimitReached) FloatEffect.upItems("今日领取已达上限");
    else AdvManager.ins.toViewAdv(enumAdvKey.quick_cruise);
  }

  override onAwake(): void {
    const { ui } = this;
    VQCurrencyBar.fill(ui.m_top, CAMP_MODULE);
    ui.m_receiveBtn.onClick(this, this.onClickReceiveBtn);
    ui.m_btn_adv.onClick(this, this.onClickAdvBtn);
    void showSK(DOG_URL, ui.m_dog, { aniName: "run_a", scale: 1.3 });
  }

  override onEnable(): void {
    this.resetMsgLock();
    this.redraw();
  }

  protected override redraw(): void {
    const { ui, store: data } = this;
    this.setBtnState();
    // With no claim left there is no row to take the time from, so the general setting keeps the
    // preview filled.
    const time = this.nextClaim?.time ?? idleSettings().fastafktime;
    this.advData = AdvManager.ins.getAdvData(enumAdvKey.quick_cruise);
    ui.m_btn_adv.visible = this.advData !== undefined;
    ui.m_btn_adv.grayed = this.advData?.getStatus() === AdvStatus.LimitReached;
    ui.m_stage.icon = stageURL(`road-${data.dogCfg.pic}`);
    // Times are in seconds: 7200 is told as 2 hours.
    ui.m_desc.setVars({ hour: time / HOUR });
    // A span counted from zero, independent of what has gathered since the last ordinary claim.
    ui.m_itemList.show(foundBetween(0, time, data.getReward()));
    ui.m_remainCount.setVars({ count: `${this.claimsLeft}/${this.claimsADay}` });
  }

  private setBtnState(): void {
    const button = this.ui.m_receiveBtn;
    // Set before nextClaim is read, because that getter goes by this field.
    this.haveMonthCard = this.store.haveMonthCard;
    const next = this.nextClaim;
    this.cost = next?.cost ?? [];
    // A row without cost counts as free. Having no row at all is a different case and wins in the
    // next line.
    const payment = this.cost.length > 0 ? Payment.Items : Payment.Free;
    button.m_c1.selectedIndex = next ? payment : Payment.NoneLeft;
    button.title = next && payment === Payment.Items ? "再催一次" : "领取";
    button.show(this.cost.at(0));
    button.grayed = !next;
    // Written after show, so that the price shown there does not replace this text.
    if (!next) button.m_price.text = "明天再来";
  }

  private sendReceive(): void {
    this.msgLock = true;
    timer.once(LOCK_MS, this, this.resetMsgLock);
    VQHangUpCtr.ins.getOutPutMsg(OutPutKind.QuickIdle, DC.selfVo.opData.count);
  }

  private resetMsgLock(): void {
    this.msgLock = false;
  }
}

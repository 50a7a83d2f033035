/*
 * Sells the current trial's gift, hands out its shares day by day, and offers the free gift and
 * the packs. `redraw` takes the trial from `VQLevelTrialHelper.trialStatus`, sets `gift` and
 * `endTime`, and only then draws the parts, which all depend on those two. A loop by the second
 * watches the end and redraws once it has passed. Purchases and the free gift go through
 * `RechargeMgr`, the daily shares through `VQLevelTrialNet`.
 */
import { timer } from "../../../../engine/core";
import { eCmdType } from "../../../message/commands";
import { type TrialDayRow, UI_VQLevelTrialGiftView } from "../../../res/ui/VQLevelTrial";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { RechargeMgr } from "../../manager/RechargeMgr";
import { GiftTbl, type ItemPair, VQRechargeTbl, VQTrialGift1Tbl } from "../../tbl";
import { SECONDS_PER_DAY } from "../../utils/calendar";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { FloatEffect } from "../floatText/FloatEffect";
import { PurchaseForm } from "../kit/VQPurchaseButton";
import { packsLeft, packsOf } from "./rules";
import { VQLevelTrialHelper } from "./VQLevelTrialHelper";
import { VQLevelTrialNet } from "./VQLevelTrialNet";

const OVER = "这一场已经交卷";

/** The trial's gift: bought once, paid out on some of its days. Beside it lie a free one, and packs. */
export class VQLevelTrialGiftView extends FUIBase<UI_VQLevelTrialGiftView> {
  static override ui = UI_VQLevelTrialGiftView;

  protected override readonly follows = [
    EventName.ON_ORDER_END,
    EventName.VQ_LEVEL_TRIAL_NET_DATA_CHANGED,
    EventName.REFRESH_GIFT_DATA,
  ];

  private gift: VQTrialGift1Tbl | undefined;
  /**
   * In the server's seconds. 0 means that the trial is over, and buying, the free gift and the
   * packs all go by it.
   */
  private endTime = 0;

  override onAwake(): void {
    this.ui.m_btn_buy.onClick(this, this.buy);
  }

  override onEnable(): void {
    timer.loop(1000, this, this.updateTime);
    this.redraw();
  }

  protected override redraw(): void {
    const { trialId, endTime } = VQLevelTrialHelper.trialStatus;
    this.gift = VQTrialGift1Tbl.getCfg(trialId);
    // With the line down nobody has told yet that it is over.
    this.endTime = endTime > ServerTime.serverTime ? endTime : 0;
    this.updateTime();
    this.refreshDays();
    this.refreshBuyBtn();
    this.refreshFreeGift();
    this.refreshPacks(trialId);
  }

  updateTime(): void {
    const left = this.endTime - ServerTime.serverTime;
    if (left <= 0) {
      this.ui.m_time.text = OVER;
      // Acts once, at the moment the end passes. `refreshEnded` redraws, which calls this method
      // again; by then `endTime` is 0, so the nested call writes the text and stops. Without this
      // check the two would call each other without end.
      if (this.endTime > 0) this.refreshEnded();
      return;
    }
    // With 100000 seconds left this is 1 day and a rest of 13600, that is 3 hours and 46 minutes.
    // Seconds are shown only on the last day.
    const days = Math.floor(left / SECONDS_PER_DAY);
    this.ui.m_time.text =
      days > 0
        ? `${days}天${DateUtil.getHMS_countdown(left % SECONDS_PER_DAY, "h小时m分", false)}`
        : DateUtil.getHMS_countdown(left, "h小时m分s秒", false);
  }

  refreshBuyBtn(): void {
    const { ui, gift } = this;
    const isBought = DC.selfVo.trialData.gb1 === 1;
    // A bought gift is not grayed after the end, since the button then says that it is purchased.
    ui.m_btn_buy.grayed = !isBought && this.endTime === 0;
    if (isBought) ui.m_btn_buy.setType(PurchaseForm.Purchased);
    else ui.m_btn_buy.setType(PurchaseForm.Price2, gift?.recharge_id);
    ui.m_lab_price.text = `x${VQRechargeTbl.getCfg(gift?.recharge_id ?? 0)?.price ?? 0}`;
    ui.m_off.text = `超值${gift?.discost ?? 0}%`;
  }

  refreshFreeGift(): void {
    const id = this.gift?.gift ?? 0;
    const isTaken = RechargeMgr.checkGiftIsReward(id);
    this.ui.m_list_free.show(GiftTbl.getCfg(id)?.reward, { claimed: isTaken });
    this.ui.m_btn_free.show(
      { reached: this.endTime > 0, claimed: isTaken },
      () => RechargeMgr.GetGiftC2GS(id),
      { why: OVER },
    );
  }

  private refreshPacks(trialId: number): void {
    const record = DC.selfVo.trialData.etd[trialId];
    // Once the trial is over the list is emptied, so no pack can be tapped.
    this.ui.m_list_packs.setData(this.endTime > 0 ? packsOf(trialId) : [], (pack, cell) => {
      const left = packsLeft(pack, record);
      cell.m_name.text = pack.name;
      cell.m_left.setVars({ left, off: pack.discost });
      cell.m_rewards.show(pack.reward1);
      cell.m_btn_buy.setType(
        left > 0 ? PurchaseForm.Price : PurchaseForm.Purchased,
        pack.recharge_id,
      );
      // `left` is the number at the time of drawing; a pack with none left ignores the tap.
      cell.m_btn_buy.setClick(() => {
        if (left > 0) RechargeMgr.ApplyGameOrderIdMSG(pack.recharge_id);
      });
    });
  }

  private refreshEnded(): void {
    this.endTime = 0;
    this.redraw();
  }

  private refreshDays(): void {
    const { gift } = this;
    // The order must match that of `collect`: the reward at an index is paid on the server day at
    // the same index.
    const rewards: ItemPair[][] = gift
      ? [gift.reward1, gift.reward2, gift.reward3, gift.reward4]
      : [];
    this.ui.m_list.setData(rewards, (reward, cell, index) =>
      this.onGetItemRender(index, cell, reward),
    );
  }

  private onGetItemRender(index: number, cell: TrialDayRow, reward: ItemPair[]): void {
    const { gb1, gr1 } = DC.selfVo.trialData;
    const today = DateUtil.getKFDay();
    const { collect = [] } = this.gift ?? {};
    const day = collect[index] ?? 0;
    const claimed = gb1 === 1 && gr1.includes(day);
    // Counts from the first paying day, not from the server's first. If `collect` is 8, 10, 12,
    // 14, the second share is headed day 3, and on server day 8 it says to wait 2 more days.
    cell.m_title.text = `第${day - (collect[0] ?? 1) + 1}天`;
    cell.m_when.text = day <= today ? "灶热着" : `还要等${day - today}天`;
    cell.m_rewards.show(reward, { claimed });
    // The claim names the server day and not the index, as `gr1` holds days as well. A share of a
    // gift not yet bought gives another reason than one whose day has not come.
    cell.m_claim.show(
      { reached: gb1 === 1 && day <= today, claimed },
      () => VQLevelTrialNet.ins.sendMsg(eCmdType.trial_gift1, [1, day]),
      gb1 === 1 ? { why: "还没到日子" } : { why: "先把小灶订下", titles: { waiting: "还没订" } },
    );
  }

  private buy(): void {
    // A tap on a gift already bought, or with no gift for this trial, does nothing and says
    // nothing.
    if (!this.gift || DC.selfVo.trialData.gb1 === 1) return;
    if (this.endTime === 0) FloatEffect.upItems(OVER);
    else RechargeMgr.ApplyGameOrderIdMSG(this.gift.recharge_id);
  }
}

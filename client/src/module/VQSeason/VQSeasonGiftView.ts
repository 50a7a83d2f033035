/*
 * Sells the season's packs, lets their owner open those that are due, and hands out a free gift
 * beside them. A refresh works out when the screen ends and the state of each pack, fills the two
 * lists and then runs the countdown, which a timer repeats each second and which closes the screen
 * at zero. The reasons against buying or claiming come from small methods given to the offer
 * helper together with the action. Claims, the purchase and the free gift share one message lock.
 */
import { timer } from "../../../../engine";
import { UI_VQSeasonGiftView } from "../../../res/ui/VQSeason";
import { eCmdType } from "../../../message/commands";
import { Refused } from "../../../message/enums";
import type { Reason } from "../../../message/reason";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { offer, tellReason } from "../../manager/FGUI";
import { RechargeMgr } from "../../manager/RechargeMgr";
import { VQSeasonTeaserGiftTbl } from "../../tbl";
import { SECONDS_PER_DAY } from "../../utils/calendar";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { PurchaseForm } from "../kit/VQPurchaseButton";
import { showPack } from "./packCell";
import { giftScreenEnd, giftRewards, giftState, PassState, whyNoPacks } from "./rules";
import { SEASON_EVENTS, SeasonView } from "./SeasonView";
import { VQSeasonHelper } from "./VQSeasonHelper";
import { VQSeasonNet } from "./VQSeasonNet";

const PACKS_A_LINE = 4;

/** The season's packs: bought together, opened one a day. */
export class VQSeasonGiftView extends SeasonView<UI_VQSeasonGiftView> {
  static override ui = UI_VQSeasonGiftView;
  override blockOther = true;
  protected override readonly title = "赛季礼";
  /**
   * The free gift's state is read from RechargeMgr and not from the season's record, so the gift
   * data's event is followed besides the shared ones.
   */
  protected override readonly follows = [...SEASON_EVENTS, EventName.REFRESH_GIFT_DATA];

  /**
   * Server time in seconds at which the screen closes, set by _refresh. While it is still 0, the
   * countdown takes the offer for ended.
   */
  _endTime = 0;
  /** Who comes after the sale finds the free pack; the sale's end closes the screen to who saw it. */
  private cameAt = 0;

  override onAwake(): void {
    super.onAwake();
    offer(this, this.ui.m_btn_buy, this.whyNoPacks, this.buy);
    offer(this, this.ui.m_btn_free, this.whyNoGift, this.claimFree);
  }

  override onEnable(): void {
    // Taken before super.onEnable, so that a refresh started from there already has it:
    // giftScreenEnd depends on when the player came.
    this.cameAt = ServerTime.serverTime;
    super.onEnable();
    timer.loop(1000, this, this._countDown);
  }

  _refresh(): void {
    const { ui } = this;
    const { season } = VQSeasonHelper;
    const row = this.row;
    if (!season || !row) return;
    const gift = DC.selfVo.seasonData.giftDic[row.season_id];
    this._endTime = giftScreenEnd(season, row, gift, this.cameAt);
    const { dayBegin } = VQSeasonHelper;
    const packs = giftRewards(row).map((reward, at) => {
      // The rewards and row.collect run in parallel: the same index gives a pack and the day on
      // which it opens.
      const collect = row.collect[at];
      const state = giftState(gift, collect, ServerTime.serverTime, dayBegin);
      return { reward, collect, state };
    });
    // Days of all packs that are ready. Each cell gets this same list, so a tap on one pack claims
    // the others with it.
    const due = packs.flatMap(({ collect, state }) =>
      state === PassState.CanReceive ? collect : [],
    );
    const lists = [ui.m_list1, ui.m_list2];
    lists.forEach((list, line) => {
      // The first list takes packs 0 to 3, the second 4 to 7. Packs beyond the eighth would not be
      // drawn.
      const ofLine = packs.slice(line * PACKS_A_LINE, (line + 1) * PACKS_A_LINE);
      list.setData(ofLine, ({ reward, collect, state }, cell) =>
        showPack(cell, `第${collect}天`, reward, state, () => this.claim(due)),
      );
    });
    const isFreeLeft = !RechargeMgr.checkGiftIsReward(row.gift);
    // An owner gets no reason either, so a false value here does not tell whether the packs can
    // still be bought. The texts below therefore test isBuy first.
    const isOffSale = Boolean(this.whyNoPacks());
    if (gift?.isBuy) ui.m_count.text = `拆了${gift.arr.length}/${packs.length}份`;
    else if (!isOffSale) ui.m_count.text = "买下后一天拆一份，第一份当场拆";
    else ui.m_count.text = `礼包下架了，${isFreeLeft ? "见面礼还能领" : "下一季再来"}`;
    ui.m_discount.set({ title: `超值${row.discost}%`, visible: !isOffSale });
    ui.m_btn_free.m_red.visible = isFreeLeft;
    if (gift?.isBuy) ui.m_btn_buy.setType(PurchaseForm.Purchased);
    else ui.m_btn_buy.setType(PurchaseForm.Price, row.recharge_id);
    // Shows the time at once rather than a second later. It may also close the screen, so it comes
    // last.
    this._countDown();
  }

  /** The offer takes its screen along when it ends. */
  _countDown(): void {
    const left = Math.max(this._endTime - ServerTime.serverTime, 0);
    if (left === 0) {
      tellReason(Refused.OffSale);
      return this.close();
    }
    this.ui.m_timeBar.title = giftTimeText(left);
  }

  protected override showTime(): void {
    // The packs have a time of their own.
  }

  private get row(): VQSeasonTeaserGiftTbl | undefined {
    return VQSeasonTeaserGiftTbl.getCfg(this.seasonId);
  }

  /** Who has them is past that. */
  private whyNoPacks(): Reason {
    const { season } = VQSeasonHelper;
    const { row } = this;
    const isBought = row && DC.selfVo.seasonData.giftDic[row.season_id]?.isBuy;
    // Undefined means that nothing speaks against buying. It is also the answer while there is no
    // season.
    return season && !isBought ? whyNoPacks(season, row, ServerTime.serverTime) : undefined;
  }

  private claim(due: readonly number[]): void {
    if (this._msgLock.isLock) return;
    this._msgLock.addLock();
    VQSeasonNet.claimAll(eCmdType.season_gift, due);
  }

  private buy(): void {
    const { row } = this;
    // Ownership is checked here again because whyNoPacks gives no reason for an owner and so would
    // not stop a second order.
    const isBought = row && DC.selfVo.seasonData.giftDic[row.season_id]?.isBuy;
    if (!row || isBought || this._msgLock.isLock) return;
    this._msgLock.addLock();
    RechargeMgr.ApplyGameOrderIdMSG(row.recharge_id);
  }

  private whyNoGift(): string | undefined {
    // Without a row for the season the gift's number falls back to 0, here and in claimFree.
    return RechargeMgr.checkGiftIsReward(this.row?.gift ?? 0) ? "已领取" : undefined;
  }

  private claimFree(): void {
    if (this._msgLock.isLock) return;
    this._msgLock.addLock();
    RechargeMgr.GetGiftC2GS(this.row?.gift ?? 0);
  }
}

/** "1天0小时0分后结束", on the last day "23小时59分59秒后结束". */
export function giftTimeText(seconds: number): string {
  // 90000 seconds make 1 day and a rest of 3600, shown as one hour and no minutes. At 86399 the
  // days are 0 and the whole time is shown down to the seconds.
  const days = Math.floor(seconds / SECONDS_PER_DAY);
  const rest = seconds % SECONDS_PER_DAY;
  return days > 0
    ? `${days}天${DateUtil.getHMS_countdown(rest, "h小时m分", false)}后结束`
    : `${DateUtil.getHMS_countdown(seconds, "h小时m分s秒")}后结束`;
}

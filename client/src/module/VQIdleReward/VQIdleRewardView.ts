/*
 * Shows what idling has gathered, how long it has run against its cap, and the hourly rates. All
 * figures come from VQIdleRewardData; the page itself keeps only the text of the gains it last
 * drew. A full redraw sets the road, the rates and the quick claims, while setVoyageTime runs each
 * second for what changes with the clock. A claim is not sent from here but announced by an event,
 * after which the page closes.
 */
import "../VQMain/view/VQButtonBonus";

import { timer } from "../../../../engine";
import { privilegeType } from "../../../message/enums";
import { type Efficiency, UI_VQIdleRewardView } from "../../../res/ui/VQIdleReward";
import { stageURL } from "../../../res/ui/VQMain/idleWindows";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import type { ItemPair } from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { showSK } from "../../utils/VQViewUtils";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { mergePairs } from "../item/rules";
import { DOG_URL, shownRate, TOO_EARLY } from "../VQHangeUp/HangUpSource";
import { HOUR } from "../VQHangeUp/rules";
import { VQHangUpCtr } from "../VQHangeUp/VQHangUpCtr";
import { callingPage } from "../VQPartner/callingPage";
import { PartnerPage } from "../VQPartner/PartnerMainCtrl";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { quickClaimsADay } from "./rules";
import { VQIdleRewardData } from "./VQIdleRewardData";

const UNKNOWN_ICON = "ui://VQCommon/bossBar_box1";
const showAni = enumWindowAniType.Scale;

/** What the dog has brought home, and at which rates. */
export class VQIdleRewardView extends FUIBase<UI_VQIdleRewardView> {
  static override ui = UI_VQIdleRewardView;
  protected override readonly follows = [
    EventName.VQ_HANGUP_TIME_CHANGED,
    EventName.VQ_HANGUP_REWARD_MSG,
    EventName.ADV_DATA_CHANGE,
    EventName.PRIVILEGES_CHANGED,
    EventName.REFRESH_GIFT_DATA,
  ];

  readonly store = VQIdleRewardData.ins;
  /**
   * The gains last drawn, joined to one text. Comparing it spares the list a rebuild each second
   * while nothing new was found.
   */
  private shownGains = "";

  onClickReceive(): void {
    // The shortest time is kept in seconds: 60 is told as 1 minute.
    const minutes = Math.floor(this.store.minOfflineTime / 60);
    if (!this.store.canReceive) return FloatEffect.upItems(`${TOO_EARLY}${minutes}分钟，无法领取`);
    // Only announces the tap; the claim is made by whoever listens to this event.
    E.ins.event(EventName.VQ_HANGUP_VIEW_CLICK_RECEIVE_BTN);
    this.close();
  }

  onClickFast(): void {
    // Opened over this page, which stays as it is, unlike the way to the boxes, which closes it
    // first.
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQFastIdleView, { showAni });
  }

  /** Where the boxes that he finds are opened. */
  onClickRoad(): void {
    this.close();
    E.ins.event(EventName.PARTNER_MAIN_OPEN_CLOSE, [true, callingPage(PartnerPage.OpenBox)]);
  }

  onCloseClick(): void {
    this.close();
  }

  parseArr(pairs: readonly ItemPair[]): ItemPair[] {
    return mergePairs(pairs);
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_month0.setData(this, 0, privilegeType.type105);
    ui.m_btn_month1.setData(this, 1, privilegeType.type105);
    ui.m_mask.onClick(this, this.onCloseClick);
    ui.m_fastBtn.onClick(this, this.onClickFast);
    ui.m_receiveBtn.onClick(this, this.onClickReceive);
    ui.m_btn_stamina.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQHangUpBunView, { showAni }),
    );
    ui.m_btn_road.onClick(this, this.onClickRoad);
    VQReddotManager.ins.bindReddot(ui.m_btn_road.m_red, VQReddotConst.partnerPage);
    // Chosen once when the page is made: the dog rests if the cap is reached and runs otherwise.
    // The loading is not waited for.
    void showSK(DOG_URL, ui.m_dog, { aniName: this.store.isMax ? "idle4_a" : "run_a", scale: 1.3 });
  }

  override onEnable(): void {
    // The redraw that follows sets the time at once, so the page does not stand empty for the
    // first second.
    timer.loop(1000, this, this.setVoyageTime);
    this.redraw();
  }

  protected override redraw(): void {
    const { ui, store: data } = this;
    ui.m_stage.icon = stageURL(`road-${data.dogCfg.pic}`);
    ui.m_place.title = data.dogCfg.chaptername;
    // Rates for the same item are brought together first, so that it takes one cell. Called
    // without privileges, getReward goes by those of now.
    ui.m_speedItemList.setData(this.parseArr(data.getReward()), (pair, cell) =>
      this.renderSpeedItem(pair, cell),
    );
    this.refreshCount();
    this.setVoyageTime();
  }

  private setVoyageTime(): void {
    const { ui, store: data } = this;
    // Both are read once, so that the text, the bar and its end agree with each other.
    const [time, longest] = [data.getCurTime(), data.getMaxTime()];
    // A cap of whole hours is told without minutes. 13 hours 40 minutes are 49200 seconds, which
    // leave 2400 over a full hour, so there the minutes are added.
    const format = longest % HOUR === 0 ? "h小时" : "h小时m分";
    ui.m_maxTime.setVars({ span: DateUtil.getHMS_countdown(longest, format, false) });
    ui.m_time.setVars({ time: DateUtil.getHMS_countdown(time) });
    ui.m_pro.set({ max: longest, value: time });
    ui.m_receiveBtn.grayed = !data.canReceive;
    ui.m_btn_stamina.m_red.visible = VQHangUpCtr.ins.bunData.calls;
    // Unlike the rates, this goes by the privileges that held while the reward gathered, and it
    // includes the boxes.
    const gains = data.getWaiting();
    ui.m_empty.visible = gains.length === 0;
    ui.m_itemList.visible = gains.length > 0;
    // Pairs are flattened by the join: one pair of MONEY and 5 reads "MONEY,5", so a changed key
    // or amount is noticed.
    if (gains.join() !== this.shownGains) ui.m_itemList.show(gains);
    this.shownGains = gains.join();
  }

  private refreshCount(): void {
    const { haveMonthCard } = this.store;
    const { count } = DC.selfVo.opData;
    const total = quickClaimsADay(haveMonthCard, DC.privilegeData);
    // Kept at 0 or above, since the limit may drop below the claims already made when a card ends.
    this.ui.m_remainCount.setVars({ count: `${Math.max(0, total - count)}/${total}` });
    this.ui.m_fastBtn.m_red.visible = this.store.isQuickFree;
  }

  private renderSpeedItem([key, value]: ItemPair, cell: Efficiency): void {
    // A key without an item or currency row would have no icon of its own, so it gets the general
    // one.
    cell.icon = ItemMgr.ins.getItemCfgOrCurrcencyCfg(key) ? ItemMgr.getItemIcon(key) : UNKNOWN_ICON;
    // The unit of 3600 seconds divided by 60 gives "/60分" behind the rate.
    cell.m_have.text = `${shownRate(value)}/${this.store.unitTime1 / 60}分`;
  }
}

/*
 * Shows a single cart of the player's and lets him start it, change its goods, look at its owner's
 * record and fetch the reward. Only the GUID comes in from outside; redraw looks the cart and its
 * goods row up again and closes the view when either is gone. While the cart is on the way, a
 * timer runs refreshTime each second for countdown and state. Changed goods arrive as an event of
 * their own, because the old cart first drives off before the redraw shows the new one.
 */
import { timer } from "../../../../engine";
import { GetOtherDataC2GS, GetOtherDataGS2C } from "../../../message/game/OtherDataGS2C";
import { UI_VQGuildEscortCarInfoView } from "../../../res/ui/VQGuildEscort";
import { askRecord } from "../../manager/ask";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, offer, UINameConst } from "../../manager/FGUI";
import { type VQGuildEscortGoodsTbl, VQGuildEscortgoodsSettingTbl as Settings } from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { FloatEffect } from "../floatText/FloatEffect";
import { ScienceEffect } from "../VQGuildTechnology/rules";
import { VQGuildScienceMgr } from "../VQGuildTechnology/VQGuildScienceMgr";
import { CarState, hasBestGoods, roadSeconds, whyNoBetter, whyNoStart } from "./rules";
import { goodsRow, secondsLeft, showGoods, stateOf } from "./showCar";
import { type Car, VQGuildEscortMgr } from "./VQGuildEscortMgr";

const ZOOM = 1.15;

/** One of the player's carts: what is on it, and how far it has come. */
export class VQGuildEscortCarInfoView extends FUIBase<UI_VQGuildEscortCarInfoView> {
  static override ui = UI_VQGuildEscortCarInfoView;
  protected override readonly follows = [
    EventName.VQ_GUILD_ESCORT_START,
    EventName.VQ_GUILD_ESCORT_SELF_CARINFO,
  ];

  guid = "";
  override data: Car | undefined = undefined;
  cfg: VQGuildEscortGoodsTbl | undefined = undefined;

  override onAwake(): void {
    const { ui } = this;
    // Both buttons take their refusal from a rule in rules.ts, which whyNot feeds with the present
    // cart, escortNum and server time.
    offer(this, ui.m_btn_start, () => this.whyNot(whyNoStart), this.onStart);
    offer(this, ui.m_btn_change, () => this.whyNot(whyNoBetter), this.onRefreshCar);
    ui.m_btn_check.onClick(this, this.onCheck);
    ui.m_btn_get.onClick(this, this.onGetReward);
  }

  override onEnable([guid]: [guid: string]): void {
    this.guid = guid;
    // A view closed in the middle of the goods animation had its touch switched off; opening has
    // to give it back.
    this.ui.touchable = true;
    E.ins
      .on(EventName.VQ_GUILD_ESCORT_CAR_REFRESH, this, this.onCarDataRefresh)
      .on(EventName.VQ_GUILD_ESCORT_GET_REWARD, this, (car: Car | undefined) => {
        // Rewards of other carts come by the same event and must leave this view open.
        if (car?.GUID === this.guid) this.close();
      });
    this.redraw();
  }

  protected override redraw(): void {
    const { ui } = this;
    // Looked up by GUID each time, so that the view never goes on with a cart that has left the
    // list.
    this.data = VQGuildEscortMgr.ins.selfCarArr.find(({ GUID }) => GUID === this.guid);
    this.cfg = goodsRow(this.data);
    // With the day other carts have come.
    if (!this.data || !this.cfg) return this.close();
    ui.m_name.text = this.cfg.name;
    ui.m_best.visible = hasBestGoods(this.data);
    showGoods(this.data, ui.m_rewards);
    ui.m_cost.show(Settings.refresh);
    // The loop has to stand before the call below: for a cart that isn't on the way, that call
    // clears it again.
    timer.loop(1000, this, this.refreshTime);
    this.refreshTime();
  }

  refreshTime(): void {
    const { data, cfg, ui } = this;
    if (!data || !cfg) return;
    // One that is unloaded still stands at home.
    const state = Math.min(stateOf(data), CarState.Home);
    const faster = VQGuildScienceMgr.ins.getEffect(ScienceEffect.EscortSpeed);
    if (state !== CarState.OnTheWay) timer.clear(this, this.refreshTime);
    // The state serves as index here and for the text: the whole road before the start, the rest
    // of it on the way, 0 at home.
    const time = [roadSeconds(cfg, faster), secondsLeft(data), 0][state];
    ui.m_state.selectedIndex = state;
    ui.m_lab_time.text = ["路上要走 {time}", "还有 {time} 到家", "到家了"][state];
    ui.m_lab_time.setVars({ time: DateUtil.getHMS_countdown(time) });
    // It looks another once it has set out, has been stopped, or has other goods.
    const look = `${data.cfgId} ${VQGuildEscortMgr.getCarSpineName(data)}`;
    // Runs each second, but the car is built anew only when its goods or its animation differ from
    // those on show.
    if (this.shownLook !== look) this.showCar(look);
  }

  private whyNot(rule: typeof whyNoBetter): string | undefined {
    const { data } = this;
    return data && rule(data, VQGuildEscortMgr.ins.escortNum, ServerTime.serverTime);
  }

  onStart(): void {
    const { data } = this;
    if (data && !data.isGetReward) VQGuildEscortMgr.getCarryCarStart(data.GUID);
  }

  onRefreshCar(): void {
    const { data, ui } = this;
    // When check fails, nothing is sent.
    if (data && ui.m_cost.check()) VQGuildEscortMgr.getCarryCarChange(data.GUID);
  }

  onCheck(): void {
    const { data } = this;
    // A cart with no endTime, or one whose reward has been fetched, has nothing to look at.
    if (!data || data.isGetReward || data.endTime === 0) return;
    const request = GetOtherDataC2GS.with({ usernameArr: [data.username] });
    askRecord(this, request, { answer: GetOtherDataGS2C }, ({ otherDataArr: [owner] }) => {
      // The answer may hold nobody, or somebody other than the one asked for; neither opens the
      // tip.
      if (owner?.username !== data.username) return;
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildEscortInfoTip, {
        // The record is cleared after its listeners.
        ...{ args: [data, owner.copyOne()], showAni: enumWindowAniType.Scale },
        isCloseOther: false,
      });
    });
  }

  onGetReward(): void {
    const { data } = this;
    // The state is asked again at the tap, so a tap on the way or after the unloading sends
    // nothing.
    if (data && stateOf(data) === CarState.Home) VQGuildEscortMgr.getCarryCarGetReward(data.GUID);
  }

  /** The old goods drive off, and the new ones come in. */
  onCarDataRefresh(car: Car): void {
    if (car.GUID !== this.guid) return;
    const { ui } = this;
    // No taps until the last animation ends, or a second change could start in the middle of the
    // first.
    ui.touchable = false;
    FloatEffect.upItems("刷新成功");
    const done = () => (ui.touchable = true);
    ui.m_t_leave.play(() => {
      // The view can be closed while the car leaves; its parts mustn't be touched after that.
      if (this.destroyed) return;
      this.redraw();
      // redraw has just set the mark for the new goods. It is remembered, hidden for the entrance
      // and restored afterwards.
      const isBest = ui.m_best.visible;
      // It is stamped once the car stands.
      ui.m_best.visible = false;
      ui.m_t_enter.play(() => {
        if (this.destroyed) return;
        ui.m_best.visible = isBest;
        if (isBest) ui.m_t_top.play(done);
        else done();
      });
    });
  }

  private shownLook = "";

  private showCar(look: string): void {
    const { data, cfg, ui } = this;
    if (!data || !cfg) return;
    // Remembered for the comparison in refreshTime, which would otherwise build the car again
    // every second.
    this.shownLook = look;
    const animation = VQGuildEscortMgr.getCarSpineName(data);
    VQGuildEscortMgr.createCar(data.cfgId, ui.m_car, animation, cfg.scale * ZOOM);
  }
}

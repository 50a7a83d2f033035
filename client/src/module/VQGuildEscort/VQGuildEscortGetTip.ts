/*
 * Handles one car of another player: sharing it in the guild's chat, robbing it, or buying one
 * more try. onEnable keeps the car in data for the handlers and starts a one-second loop that
 * renews the tries left and the time to home. Each offered button comes with a function that gives
 * a reason against the press, or undefined. A robbery goes out through VQGuildEscortMgr, whose
 * event for this car's GUID closes the window.
 */
import { timer } from "../../../../engine";
import { eCmdType } from "../../../message/commands";
import { UI_VQGuildEscortGetTip } from "../../../res/ui/VQGuildEscort";
import { afterAnswers, isAsking } from "../../manager/ask";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase, offer } from "../../manager/FGUI";
import { single } from "../../single";
import { VQGuildEscortgoodsSettingTbl as Settings } from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { StringUtils } from "../../utils/StringUtils";
import { DC } from "../../manager/DataCenter";
import { ItemMgr } from "../item/ItemMgr";
import { confirm } from "../VQGuild/view/confirm";
import { OtherPlayerMgr } from "../VQOtherPlayer/OtherPlayerMgr";
import { Cooldown } from "./Cooldown";
import { whyNoEscort, whyNoRob, whyNoTry } from "./rules";
import { goodsRow, secondsLeft, showCar, showGoods } from "./showCar";
import { type Car, VQGuildEscortMgr } from "./VQGuildEscortMgr";

/** Between two cars that the player shows to his guild. */
class ShareCooldown extends Cooldown {
  readonly cd = Settings.chat_lasttime ?? 0;
}

/** Somebody else's cart on the road: to be shown around, or to be stopped. */
export class VQGuildEscortGetTip extends FUIBase<UI_VQGuildEscortGetTip> {
  static override ui = UI_VQGuildEscortGetTip;

  override data: (Car & { user?: { username: string } }) | undefined = undefined;

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_back.onClick(this, () => this.close());
    const whyNoShare = () => single(ShareCooldown).whyNot("秒后可分享");
    offer(this, ui.m_btn_share, whyNoShare, this.onShare);
    offer(this, ui.m_btn_rob, this.whyNoRob, this.onRob);
    offer(this, ui.m_btn_buy, whyNoFurtherTry, () => askToBuyTry());
    ui.m_head.setClick(() => this.onHead());
  }

  override onEnable([car]: [car: Car]): void {
    this.data = car;
    E.ins.on(EventName.VQ_GUILD_ESCORT_ROB, this, this.onRobRes);
    timer.loop(1000, this, this.refreshCounts);
    const { ui } = this;
    ui.m_head.setOtherHead(car.headIcon, car.cLv, 0, 0, car.sex);
    ui.m_owner.text = car.nickname;
    ui.m_power.setVars({ power: StringUtils.convertNum(car.combatPower) });
    const row = goodsRow(car);
    ui.m_name.text = `${row?.name ?? ""}　赢了拿走一样`;
    showGoods(car, ui.m_rewards);
    showCar(car, ui.m_car, 0.7);
    this.refreshCounts();
  }

  onHead(): void {
    // The name in the nested user goes before the car's own. With neither, a click does nothing.
    const username = this.data?.user?.username ?? this.data?.username;
    if (username) OtherPlayerMgr.ins.getOtherInfo(username);
  }

  onShare(): void {
    if (!this.data) return;
    const pause = single(ShareCooldown);
    // The pause begins before the request goes out, so it already counts while the answer is
    // awaited. A failure gives it back.
    pause.begin();
    VQGuildEscortMgr.getCarryCarShare(this.data.GUID, () => pause.giveBack());
  }

  private get tries(): number {
    const { freeRobNum, chargeRobNum } = VQGuildEscortMgr.ins;
    return freeRobNum + chargeRobNum;
  }

  private whyNoRob(): string | undefined {
    const car = this.data;
    // The car's own reason comes first. Having no tries is a reason only if none can be bought
    // either: with 0 tries and a purchase still possible this gives undefined, and onRob then
    // offers the purchase.
    const reason = car && whyNoRob(car, DC.selfVo.username, ServerTime.serverTime);
    return reason ?? (this.tries > 0 ? undefined : whyNoFurtherTry());
  }

  onRob(): void {
    const car = this.data;
    if (!car) return;
    // The tries are checked first, so afterAnswers can simply run onRob again: if the purchase has
    // counted, that run robs, and if not, it asks to buy.
    if (this.tries > 0) VQGuildEscortMgr.getCarryCarRob(car.GUID);
    // The try that he has just bought is still on its way.
    else if (isAsking(VQGuildEscortMgr.ins, eCmdType.CarryCarBuyRob))
      afterAnswers(this, this.onRob);
    else askToBuyTry(() => secondsLeft(car) > 0);
  }

  /** The cart goes on; there is nothing more to do here. */
  private onRobRes(guid: string): void {
    // A refused robbery raises the same event through letGo, so the window closes then too.
    if (guid === this.data?.GUID) this.close();
  }

  private refreshCounts(): void {
    this.ui.m_count.setVars({ count: this.tries });
    if (!this.data) return;
    const left = secondsLeft(this.data);
    this.ui.m_time.text = left > 0 ? `还有 ${DateUtil.getHMS_countdown(left)} 到家` : "已经到家";
  }
}

const whyNoFurtherTry = (): string | undefined =>
  whyNoEscort(DC.selfVo.svrOpenTime, ServerTime.serverTime) ??
  whyNoTry(VQGuildEscortMgr.ins.buyRobNum);

function askToBuyTry(isOfUse = () => true): void {
  const { ins } = VQGuildEscortMgr;
  // buyRobNum is the position of the next price: with 2 tries bought it picks the third entry.
  // Past the last entry there is no price, and no question is asked.
  const price = Settings.pay_cost?.at(ins.buyRobNum);
  if (!price) return;
  const [key, count] = price;
  const buy = () => {
    if (DC.chkItemCostEnough([price])) VQGuildEscortMgr.getCarryCarBuyRob(1);
  };
  confirm(
    `花${count}${ItemMgr.getItemName(key)}，今天多借一回？`,
    buy,
    () => ins.isOpen && isOfUse(),
  );
}

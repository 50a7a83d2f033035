import { timer } from "../../../../engine";
import { eCmdType } from "../../../message/commands";
import { UI_VQGuildEscortGetTip } from "../../../res/ui/VQGuildEscort";
import { afterAnswers, isAsking } from "../../manager/ask";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { single } from "../../single";
import { type ItemPair, VQGuildEscortgoodsSettingTbl as Settings } from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { StringUtils } from "../../utils/StringUtils";
import { DC } from "../../manager/DataCenter";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { confirm } from "../VQGuild/view/confirm";
import { OtherPlayerMgr } from "../VQOtherPlayer/OtherPlayerMgr";
import { Cooldown } from "./Cooldown";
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
    ui.m_btn_share.onClick(this, this.onShare);
    ui.m_btn_rob.onClick(this, this.onRob);
    ui.m_btn_buy.onClick(this, () => askToBuyTry());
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
    const username = this.data?.user?.username ?? this.data?.username;
    if (username) OtherPlayerMgr.ins.getOtherInfo(username);
  }

  onShare(): void {
    if (!this.data) return;
    const pause = single(ShareCooldown);
    if (!pause.take("秒后可分享")) return;
    VQGuildEscortMgr.getCarryCarShare(this.data.GUID, () => pause.giveBack());
  }

  onRob(): void {
    const { freeRobNum, chargeRobNum } = VQGuildEscortMgr.ins;
    const car = this.data;
    if (!car) return;
    const isOnRoad = () => secondsLeft(car) > 0;
    if (!isOnRoad()) return FloatEffect.upItems("车已经走远了");
    if (freeRobNum + chargeRobNum > 0) VQGuildEscortMgr.getCarryCarRob(car.GUID);
    // The try that he has just bought is still on its way.
    else if (isAsking(VQGuildEscortMgr.ins, eCmdType.CarryCarBuyRob))
      afterAnswers(this, this.onRob);
    else askToBuyTry(isOnRoad);
  }

  /** The cart goes on; there is nothing more to do here. */
  private onRobRes(guid: string): void {
    if (guid === this.data?.GUID) this.close();
  }

  private refreshCounts(): void {
    const { freeRobNum, chargeRobNum } = VQGuildEscortMgr.ins;
    const tries = freeRobNum + chargeRobNum;
    this.ui.m_count.setVars({ count: tries });
    this.ui.m_btn_buy.grayed = !nextPrice();
    if (!this.data) return;
    const left = secondsLeft(this.data);
    const isHopeless = left === 0 || hasTried(this.data);
    this.ui.m_btn_rob.grayed = isHopeless || (tries === 0 && !nextPrice());
    this.ui.m_time.text = left > 0 ? `还有 ${DateUtil.getHMS_countdown(left)} 到家` : "已经到家";
  }
}

/** A mate may show him a cart that he has stopped before. */
const hasTried = ({ carryUserList, carryFailUserList }: Car): boolean =>
  [...carryUserList, ...carryFailUserList].some(({ username }) => username === DC.selfVo.username);

/** Of one more try today; none once all are bought, or the escort's week is over. */
function nextPrice(): ItemPair | undefined {
  const { buyRobNum, isOpen } = VQGuildEscortMgr.ins;
  const isForSale = isOpen && buyRobNum < (Settings.pay_attack ?? 0);
  return isForSale ? Settings.pay_cost?.at(buyRobNum) : undefined;
}

function askToBuyTry(isOfUse = () => true): void {
  const { ins } = VQGuildEscortMgr;
  if (!ins.isOpen) return FloatEffect.upItems("车马行这周歇着");
  const price = nextPrice();
  if (!price) return FloatEffect.upItems("今日次数已用完");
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

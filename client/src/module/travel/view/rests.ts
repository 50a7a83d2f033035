import { TravelRequest } from "../../../../message/enums";
import { DC } from "../../../manager/DataCenter";
import { type ItemPair, TravelPortTbl } from "../../../tbl";
import { FloatEffect } from "../../floatText/FloatEffect";
import { askPrice } from "../../Tips/askPrice";
import { WarnLayerEm } from "../../Tips/DontShowWarnMgr";
import { restPrice, TravelConfig } from "../rules";
import { TravelCtr } from "../TravelCtr";

type Rest = TravelRequest.BuyPower | TravelRequest.BuyHealth;

/** What the next rest or meal of this trip costs; none when he has had them all. */
export function nextPrice(rest: Rest): ItemPair | undefined {
  const { cfgId, buyPowerNum, buyHPNum } = DC.selfVo.travelData;
  const route = TravelPortTbl.getCfg(cfgId);
  return rest === TravelRequest.BuyPower
    ? restPrice(route?.buy_act ?? [], buyPowerNum)
    : restPrice(route?.buy_hp ?? [], buyHPNum);
}

/** Offers it with its price. */
export function askForRest(rest: Rest): void {
  const { dayPower, curHPC, maxHPC } = DC.selfVo.travelData;
  const isFull =
    rest === TravelRequest.BuyPower ? dayPower >= TravelConfig.maxPower : curHPC >= maxHPC;
  if (isFull) return void FloatEffect.upItems("他精神正好");
  const price = nextPrice(rest);
  if (!price) return void FloatEffect.upItems("今天已经歇够了");
  const deed =
    rest === TravelRequest.BuyPower ? "让小黄歇一歇，添些脚力" : "给小黄加顿好的，补补体力";
  askPrice(price, deed, WarnLayerEm.TravelRest, () => {
    if (DC.chkItemCostEnough([price])) TravelCtr.ins.TravelMsg(rest);
  });
}

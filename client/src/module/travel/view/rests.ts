import { TravelRequest } from "../../../../message/enums";
import { DC } from "../../../manager/DataCenter";
import { type ItemPair, TravelPortTbl } from "../../../tbl";
import { FloatEffect } from "../../floatText/FloatEffect";
import { askPrice } from "../../Tips/askPrice";
import { WarnLayerEm } from "../../Tips/DontShowWarnMgr";
import { healthOfMeal, powerOfRest, restPrice, whyNoRest } from "../rules";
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
  const isRest = rest === TravelRequest.BuyPower;
  const { travelData } = DC.selfVo;
  const gain = isRest ? powerOfRest(travelData) : healthOfMeal(travelData);
  const { whole, fits } = gain;
  const reason = whyNoRest(gain);
  if (reason) return void FloatEffect.upItems(reason);
  const price = nextPrice(rest);
  if (!price) return void FloatEffect.upItems("今天已经歇够了");
  const deed = isRest ? `让小黄歇一歇，添${whole}点脚力` : `给小黄加顿好的，补${whole}点体力`;
  // What would be lost is always told, also to who wants no more questions.
  const question = isRest ? WarnLayerEm.TravelRest : WarnLayerEm.TravelMeal;
  const [told, layer] = fits < whole ? [`（现在只装得下${fits}点）`] : ["", question];
  askPrice(price, deed + told, layer, () => {
    if (DC.chkItemCostEnough([price])) TravelCtr.ins.TravelMsg(rest);
  });
}

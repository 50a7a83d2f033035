import { TravelRequest } from "../../../../message/enums";
import { DC } from "../../../manager/DataCenter";
import { EventName } from "../../../manager/EventName";
import { type ItemPair, TravelPortTbl } from "../../../tbl";
import { FloatEffect } from "../../floatText/FloatEffect";
import { ItemMgr } from "../../item/ItemMgr";
import { FGUITipsManager } from "../../Tips/FGUITipsManager";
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
  const [key, count] = price;
  const tip = FGUITipsManager.ins.getData(EventName.TIPS_SELECT_VIEW);
  const deed =
    rest === TravelRequest.BuyPower ? "让小黄歇一歇，添些脚力" : "给小黄加顿好的，补补体力";
  tip.type = 0;
  tip.context = `花${count}${ItemMgr.getItemName(key)}，${deed}？`;
  tip.btnConfirmHandle = () => {
    if (DC.chkItemCostEnough([price])) TravelCtr.ins.TravelMsg(rest);
  };
  tip.show();
}

import { timer } from "../../../../engine";
import { FloatEffect } from "../floatText/FloatEffect";
import { VQActivityManager } from "./VQActivityManager";

function say(cfgId: number): void {
  const isOpenAnew = VQActivityManager.ins.checkOpenByCfgId(cfgId);
  FloatEffect.upItems(isOpenAnew ? "这一期结束了，新的一期已经开了" : "活动已结束");
}

/** What shows a festival's activities ends together: one word is enough for all of it. */
export const sayEnded = (cfgId = 0): void => timer.callLater(null, say, [cfgId]);

import { timer } from "../../../../engine";
import { FloatEffect } from "../floatText/FloatEffect";

const say = (): void => FloatEffect.upItems("活动已结束");

/** What shows a festival's activities ends together: one word is enough for all of it. */
export const sayEnded = (): void => timer.callLater(null, say);

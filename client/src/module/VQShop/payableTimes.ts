import type { Pairs } from "../../../res/ui/VQCommon";
import { DC } from "../../manager/DataCenter";
import { mergePairs } from "../item/rules";
import { canBuyTimes } from "./rules";

/** How often the player can pay a cost, and no more than `most`. */
export const payableTimes = (cost: Pairs, most: number): number =>
  mergePairs(cost ?? []).reduce(
    (times, [key, price]) => canBuyTimes(times, price, DC.getItemCostNum(key)),
    most,
  );

import type { BuyDialogData } from "../VQRedeemShop/VQRedeemShopBuyView";
import { openHowMany } from "./openHowMany";
import { payableTimes } from "./payableTimes";

/** Asks how many, unless one at most can be had or paid: then `buy` gets no count. */
export function sellSome(
  goods: Pick<BuyDialogData, "max" | "price" | "reward">,
  buy: (count?: number) => boolean,
  again: () => unknown,
): void {
  if (payableTimes([goods.price], goods.max) < 2) buy();
  else openHowMany(goods, buy, again);
}

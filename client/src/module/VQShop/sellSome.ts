import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import type { BuyDialogData } from "../VQRedeemShop/VQRedeemShopBuyView";
import { payableTimes } from "./payableTimes";

/** Asks how many, unless one at most can be had or paid: then `buy` gets no count. */
export function sellSome(
  goods: Pick<BuyDialogData, "max" | "price" | "reward">,
  buy: (count?: number) => unknown,
): void {
  if (payableTimes([goods.price], goods.max) < 2) return void buy();
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQRedeemShopBuyView, {
    args: { ...goods, onBuy: buy },
    showAni: enumWindowAniType.Scale,
  });
}

import { timer } from "../../../../engine/core";
import { afterAnswers } from "../../manager/ask";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import type { BuyDialogData } from "../VQRedeemShop/VQRedeemShopBuyView";

/** What the dialog has bought last. */
class LastPurchase {
  isUnderWay = false;
}

type Goods = Pick<BuyDialogData, "max" | "price" | "reward">;

/**
 * Asks how many. How many are left to him is known once the player has those that he has just bought:
 * until then he waits, and `again` looks anew. `buy` is false when nothing went out.
 */
export function openHowMany(
  goods: Goods,
  buy: (count: number) => boolean,
  again: () => unknown,
): void {
  const last = single(LastPurchase);
  const windows = FGUIManager.ins;
  if (last.isUnderWay) {
    const page = windows.getActivePanel(windows.topPageName);
    // The page is drawn anew first.
    if (page) afterAnswers(page, () => timer.callLater(page, again));
    return;
  }
  const onBuy = (count: number) => {
    if (!buy(count)) return;
    last.isUnderWay = true;
    afterAnswers(last, () => (last.isUnderWay = false));
  };
  windows.createOrOpenPanel2(UINameConst.VQRedeemShopBuyView, {
    args: {
      get max() {
        return goods.max;
      },
      price: goods.price,
      reward: goods.reward,
      onBuy,
    },
    showAni: enumWindowAniType.Scale,
  });
}

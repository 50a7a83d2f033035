import { ActivityAction } from "../../../../message/enums";
import { afterAnswers, isAsking } from "../../../manager/ask";
import { DC } from "../../../manager/DataCenter";
import { enumWindowAniType, UINameConst } from "../../../manager/FGUI";
import type { BuyDialogData } from "../../VQRedeemShop/VQRedeemShopBuyView";
import { payableTimes } from "../../VQShop/payableTimes";
import type { PageEntry } from "../entries";
import { MOST_AT_ONCE } from "../rules";
import { VQActivityManager } from "../VQActivityManager";
import { VQActivityNet } from "../VQActivityNet";

/** Buys one of what is sold for goods, and asks how many where the player can pay for several. */
export function buySome(page: object, entry: PageEntry, verb: BuyDialogData["verb"]): void {
  const { aId, data, row } = entry;
  const { id, cost, bonus, value2 } = row;
  const buy = (amount: string) =>
    VQActivityNet.ins.askFor(data, [aId, id, ActivityAction.Take, amount]);
  const left = () => {
    const bought = VQActivityNet.ins.getActiviData2ById(aId, id)?.count ?? 0;
    return Math.min((value2 ?? Infinity) - bought, MOST_AT_ONCE);
  };
  const node = VQActivityManager.ins.getNodeById(aId);
  if (!node || !cost || !bonus || payableTimes(cost, left()) < 2) return void buy("");
  // How many are left to him is known once he has those that he has just bought.
  if (isAsking(data))
    return afterAnswers(page, () => {
      if (left() > 0 && DC.chkItemCostEnough(cost)) buySome(page, entry, verb);
    });
  VQActivityManager.ins.openOver(node, UINameConst.VQRedeemShopBuyView, {
    args: {
      get max() {
        return left();
      },
      price: cost[0],
      others: cost.slice(1),
      reward: bonus[0],
      verb,
      onBuy: (count) => buy(String(count)),
    },
    showAni: enumWindowAniType.Scale,
  });
}

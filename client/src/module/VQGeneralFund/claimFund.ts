import { PassRewardKind } from "../../../message/enums";
import { GetFundGrowthMsg } from "../../../message/game/BattlePassMsg";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import { askRecord } from "../../manager/ask";
import { single } from "../../single";
import { ALL_REACHED } from "./rules";

/** By its type, who asks for a fund: a claim in one does not wait for those in another. */
class FundClaims extends Map<number, object> {}

/** Claims a row of a fund, or all that wait: then none of its rows is left to ask for. */
export function claimFund(type: number, value = ALL_REACHED, rType = PassRewardKind.All): void {
  const claims = single(FundClaims);
  const owner = claims.get(type) ?? {};
  claims.set(type, owner);
  askRecord(owner, GetFundGrowthMsg.with({ type, rType, value }), {
    answer: InventoryAddGS2C,
    isLast: value === ALL_REACHED,
  });
}

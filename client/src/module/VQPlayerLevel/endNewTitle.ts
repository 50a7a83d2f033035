import type { InventoryAddGS2C } from "../../../message/game/Inventory";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FloatEffect } from "../floatText/FloatEffect";
import { VQFlyMgr } from "../VQFly/VQFlyMgr";

/**
 * A new title has been shown, has been swept away, or could not be shown: what waits for that comes.
 * `toldPower` is the power with the title; levels that had waited for it have raised it since.
 */
export function endNewTitle(
  toldPower: number,
  reward: InventoryAddGS2C,
  taskReward?: InventoryAddGS2C,
): void {
  E.ins.event(EventName.VQ_PLAYER_LEVEL_LVUP_CLOSE);
  // The rewards are in the stock already: they are shown to arrive now.
  reward.addInv(taskReward);
  E.ins.event(EventName.INVENTORY_ADD_GS2C, [reward]);
  VQFlyMgr.inst.letItemFly(reward);
  // A page that has closed meanwhile has let it be told as it came.
  const more = DC.isShowPowerChange ? 0 : DC.selfVo.combatPower - toldPower;
  DC.isShowPowerChange = true;
  if (more !== 0) FloatEffect.upPower(more, true);
}

/*
 * Sets the treasure battle dot from the manager's waiting row, each time it is refreshed.
 */
import { FunctionOpenType } from "../../../message/enums";
import { EventName } from "../../manager/EventName";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { VQTreasureBattleMgr } from "./VQTreasureBattleMgr";

/** A rival waits. */
export class VQTreasureBattleRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.TreasureBattle;
  protected override readonly triggers = [EventName.VQ_TREASURE_BATTLE_CHANGED];

  override realRefresh(): void {
    // Asks for the waiting row, not the rival, because the rival's data stays after a contest is
    // settled.
    this.setCount(VQReddotConst.treasureBattle, VQTreasureBattleMgr.ins.waiting !== undefined);
  }
}

import { FunctionOpenType } from "../../../message/enums";
import { EventName } from "../../manager/EventName";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { VQNTreasureMgr } from "./VQNTreasureMgr";

/** Treasures are still to be found today, or a bet has won. */
export class VQNTreasureRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.NationalTreasure;
  protected override readonly triggers = [EventName.VQ_NT_CONTEST_CHANGED];

  override realRefresh(): void {
    const { contest, hasWon } = VQNTreasureMgr.ins;
    this.setCount(VQReddotConst.nationalTreasure, (contest?.finds ?? 0) > 0 || hasWon);
  }
}

/*
 * Sets the red dot of the treasures when a prize waits or another search can be paid for, and
 * recounts on contest news and changes of stock.
 */
import { FunctionOpenType } from "../../../message/enums";
import { EventName } from "../../manager/EventName";
import { redIf } from "../VQReddot/ReddotType";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { VQNTreasureMgr } from "./VQNTreasureMgr";

/** A bet has won, or he can pay for one more of the day's finds. */
export class VQNTreasureRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.NationalTreasure;
  protected override readonly countsLater = true;
  protected override readonly triggers = [EventName.VQ_NT_CONTEST_CHANGED, EventName.STOCK_CHANGED];

  override realRefresh(): void {
    const { canFind, hasWon } = VQNTreasureMgr.ins;
    // Either reason lights the dot, but redIf is given the prize alone.
    this.setCount(VQReddotConst.nationalTreasure, canFind || hasWon, redIf(hasWon));
  }
}

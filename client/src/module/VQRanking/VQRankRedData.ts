/*
 * Gives each row of the rankings' sheet its own red dot count, taken from `VQRankCtrl.canGetRank`.
 * The trigger is fired after the controller has changed its stores, so a refresh reads the new
 * state.
 */
import { FunctionOpenType } from "../../../message/enums";
import { EventName } from "../../manager/EventName";
import { VQRankTbl } from "../../tbl";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { VQRankCtrl } from "./VQRankCtrl";

/** A ranking calls while a value that was reached has not paid. */
export class VQRankRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.RanK;
  protected override readonly triggers = [EventName.VQ_RANK_REWARD_DATA_CHANGE];

  /**
   * Rows with nothing due are set too, to false, which clears an earlier call.
   */
  override realRefresh(): void {
    for (const { id } of VQRankTbl.getAllCfg())
      this.setCount(`${VQReddotConst.rank}.${id}`, VQRankCtrl.canGetRank(id));
  }
}

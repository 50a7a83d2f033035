/*
 * Lights the red dot as soon as one map can be dug or wished on, by the same test that marks the
 * other maps in the map window.
 */
import { FunctionOpenType } from "../../../message/enums";
import { EventName } from "../../manager/EventName";
import { VQExploreEventWaBaoTbl } from "../../tbl";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { VQWaBaoHelp } from "./VQWaBaoHelp";

/** There is a shovel and somewhere to dig, or the keys for a wish. */
export class VQWaBaoRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.WaBao;
  protected override readonly triggers = [
    EventName.VQ_WA_BAO_STATE_CHANGED,
    EventName.UPDATE_BAG,
    EventName.ExporeChapterDataMsg,
  ];

  override realRefresh(): void {
    // The method is handed over without its class, which works only because its body names
    // VQWaBaoHelp and does not use this.
    const isDue = VQExploreEventWaBaoTbl.getAllCfg().some(VQWaBaoHelp.calls);
    this.setCount(VQReddotConst.playWaBao, isDue);
  }
}

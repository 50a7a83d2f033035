/*
 * Counts what waits among the relic treasures for one red dot. A change of items, grade or
 * treasures is a trigger, since each can alter the sum.
 */
import { FunctionOpenType } from "../../../message/enums";
import { EventName } from "../../manager/EventName";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { VQRelicsExploreMgr } from "./VQRelicsExploreMgr";

/** Treasures whose pieces are all there, and somebody who waits by one. */
export class VQRelicsRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.RelicsExplore;
  protected override readonly countsLater = true;
  protected override readonly triggers = [
    EventName.CHANGEITEM_COUNT,
    EventName.VQ_ROLE_GRADE_CHANGED,
    EventName.VQ_RELICS_TREASURE_CHANGED,
  ];

  override realRefresh(): void {
    const { ready, ins } = VQRelicsExploreMgr;
    // Two ready treasures and a guest make 3; a guest of 0 means nobody and adds nothing.
    this.setCount(VQReddotConst.relicsExploreEnough2, ready.length + Number(ins.guest > 0));
  }
}

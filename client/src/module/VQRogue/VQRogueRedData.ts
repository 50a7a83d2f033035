/*
 * Lights the labyrinth's red dot while a reached score has its reward unclaimed, and checks again
 * on each chapter event.
 */
import { FunctionOpenType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { reachedScores } from "./rules";

/** The week's score has reached a reward. */
export class VQRogueRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.Rogue;
  protected override readonly triggers = [EventName.ExporeChapterDataMsg];

  override realRefresh(): void {
    // A yes or no goes in as the count, not the number of rewards.
    this.setCount(VQReddotConst.playRogue, reachedScores(DC.selfVo.vq_rogueData).length > 0);
  }
}

/*
 * Sets the red dot of the weekly travel reward when at least one route's standing is claimable.
 */
import { FunctionOpenType } from "../../../message/enums";
import { EventName } from "../../manager/EventName";
import { TravelPortTbl } from "../../tbl";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { weekStanding } from "./week";

/** The week's score has earned a reward. */
export class TravelRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.Travel;
  /**
   * Raised, in this order, after a full travel record, after a step or fight, and when the number
   * of claimed rewards has changed.
   */
  protected override readonly triggers = [
    EventName.TRAVEL_RESET,
    EventName.TRAVEL_PROP_DATA,
    EventName.TRAVEL_WEEK_REWARD_DATA,
  ];

  override realRefresh(): void {
    const isDue = TravelPortTbl.getCfgs().some(({ id }) => weekStanding(id).isClaimable);
    this.setCount(VQReddotConst.playTravelWeek, isDue);
  }
}

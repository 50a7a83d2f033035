import type { RecordOf } from "../../../script/records";
import { BaseComp, type Step } from "../../BaseComp";

/** Holds the three boons of a lamp. Its own step is empty: reaching the lamp offers them. */
export class RogueNewBoonSonComp extends BaseComp<RecordOf<"rogueNewBoon">> {
  override getSteps(): Step[] {
    return [this.createOneStep(() => {})];
  }
}

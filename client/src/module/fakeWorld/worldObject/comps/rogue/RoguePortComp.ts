import { runSteps } from "../../../script/runSteps";
import { unawaited } from "../../../script/Waits";
import { BaseComp } from "../../BaseComp";

/** The way down from a floor. It plays its object's steps once, when the keeper gives in. */
export class RoguePortComp extends BaseComp<object> {
  override init(data: object): void {
    super.init(data);
    this.listen("roguePortTrigger", this.onPortTrigger, true);
  }

  onPortTrigger(): void {
    unawaited(this.playAni());
  }

  playAni(): Promise<void> {
    return runSteps(this.owner);
  }
}

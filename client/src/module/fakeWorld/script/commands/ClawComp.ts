/*
 * Draws a line from its owner to a moving head. A `prosheticsData` message starts a flight at the
 * owner's position, and each update carries the head towards the target, then redraws the line
 * from wherever the owner now stands. Arrival ends the flight but not the line, which shortens as
 * the owner is pulled along and stays until `letGo`.
 */
import { Point } from "../../../../../../engine";
import { UI_ClawLine } from "../../../../../res/ui/VQExploreScene";
import { Utils } from "../../../../utils/Utils";
import { FakeWorldLayerTypeEm } from "../../FakeWorldDefines";
import { world } from "../../scope";
import { BaseComp } from "../../worldObject/BaseComp";
import type { MessageValues } from "../../worldObject/WorldObjectMessage";

/** The claw flies at the height of the hand. */
const HAND_HEIGHT = 90;

/** A figure's claw on its line: it flies out, and holds until it is let go. */
export class ClawComp extends BaseComp<object> {
  private line: UI_ClawLine | undefined = undefined;
  private flight: MessageValues["prosheticsData"] | undefined = undefined;
  private readonly head = new Point();

  override init(data: object): void {
    super.init(data);
    this.listen("prosheticsData", this.throwOut);
  }

  override update(dt: number): void {
    const { head, flight, line, owner } = this;
    if (!line) return;
    if (flight) {
      const { x, y } = flight.targetPoint;
      const left = Utils.getDistanceBetweenPoint(head.x, head.y, x, y);
      // At speed 1800 with 600 left, a `dt` of 0.1 covers 180, so `part` is 0.3. The cap stops the
      // head from overshooting, and a head already on the target counts as arrived instead of
      // dividing by zero.
      const part = left > 0 ? Math.min(1, (flight.speed * dt) / left) : 1;
      head.setTo(head.x + (x - head.x) * part, head.y + (y - head.y) * part);
      if (part === 1) {
        // Dropping the flight keeps the arrival to one message for each throw.
        this.flight = undefined;
        owner.messages.prosheticsMoveEnd = true;
      }
    }
    const rotation = Utils.getAngleByPos(owner.x, owner.y, head.x, head.y);
    const width = Utils.getDistanceBetweenPoint(owner.x, owner.y, head.x, head.y);
    line.set({ x: owner.x, y: owner.y - HAND_HEIGHT, rotation, width });
  }

  letGo(): void {
    this.line?.dispose();
    this.line = this.flight = undefined;
  }

  override clear(): void {
    this.letGo();
  }

  private throwOut(flight: MessageValues["prosheticsData"]): void {
    this.flight = flight;
    this.head.setTo(this.owner.x, this.owner.y);
    this.line ??= world().getLayer(FakeWorldLayerTypeEm.Effect).addChild(UI_ClawLine.create());
  }
}

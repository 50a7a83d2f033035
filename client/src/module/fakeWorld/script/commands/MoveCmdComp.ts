/*
 * Walks the hero or another object along a path and waits for its arrival. The path is registered
 * at `init`, and the walk's expected time is added when the steps are made, so both are known
 * before the step runs.
 */
import { Utils } from "../../../../utils/Utils";
import { objects } from "../../scope";
import type { Step } from "../../worldObject/BaseComp";
import type { MoveCmdData } from "../records";
import { CommandComp, reveal } from "./CommandComp";

/** For a figure of the scenery, which has no pace of its own. */
const SCENERY_SPEED = 450;

export class MoveCmdComp extends CommandComp<MoveCmdData> {
  private path: number[] = [];

  override init(data: MoveCmdData): void {
    super.init(data);
    this.path = data.polyline.flatMap(({ x, y }) => [x, y]);
    objects().addOneMoveCMDBeforeBattleCMD(this.path);
  }

  override getSteps(): Step[] {
    this.addDuration();
    return [this.createOneStep(this.move)];
  }

  private move(): Promise<void> | undefined {
    const { ownerOid, action, speed } = this.data;
    const mover = this.getActor(ownerOid);
    if (!mover?.data.skin || this.path.length === 0) return undefined;
    if (!mover.data.move) mover.initComps({ move: { speed: speed || SCENERY_SPEED } });
    if (ownerOid) reveal(mover);
    return this.waits.message(mover, "isArrivetargetPos", () => {
      // A copy is sent, so whatever is done to `movePath` leaves this component's own path whole
      // for another run.
      mover.messages.moveData = { movePath: [...this.path], action: action || null, speed };
    });
  }

  private addDuration(): void {
    const mover = this.getActor(this.data.ownerOid);
    const speed = this.data.speed || mover?.data.move?.curSpeed;
    if (!mover || !speed) return;
    const from = objects().curMoveCMDPos;
    let length = 0;
    for (const { x, y } of this.data.polyline) {
      length += Utils.getDistanceBetweenPoint(from.x, from.y, x, y);
      // Each leg starts where the last one ended. From (0, 0) by (300, 0) to (300, 400) the length
      // is 700, which at speed 350 adds 2 seconds.
      from.setTo(x, y);
    }
    objects().addCurStepsDura(length / speed);
  }
}

import type { PointLike } from "../../../../../../engine";
import { BaseComp } from "../BaseComp";

/** Keeps its object on a point that moves. */
export class StickToComp extends BaseComp<{ pos: PointLike }> {
  override update(): void {
    this.owner.setPos(this.data.pos.x, this.data.pos.y);
  }
}

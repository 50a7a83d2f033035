/*
 * Turns a block's tiles into a polygon of world positions, once at `init`, and from then on lets
 * the `rogueBlockCanPass` message switch that polygon off or on through `disable`.
 */
import { posOfCell } from "../../../map/grid";
import { VQMapMgr } from "../../../map/VQMapMgr";
import { BaseComp } from "../../BaseComp";
import type { RogueBlockData } from "../../WorldObjectData";

/** An area that nobody walks into until it is opened. */
export class RogueBlockComp extends BaseComp<RogueBlockData> {
  override init(data: RogueBlockData): void {
    super.init(data);
    this.initArea();
    this.listen("rogueBlockCanPass", this.onTriggerCB);
  }

  initArea(): void {
    // For an unknown room the tiles count from cell 0, 0.
    const { startTX = 0, startTY = 0 } =
      VQMapMgr.ins.getRoomBaseDataByMapIndex(this.owner.mapIndex) ?? {};
    const { tilePoints } = this.data;
    this.data.area = [];
    // `tilePoints` is a flat list of x, y pairs: in a room that starts at cell 10, 0 the pair 2, 3
    // is cell 12, 3.
    for (let at = 0; at < tilePoints.length; at += 2) {
      const { x, y } = posOfCell(startTX + tilePoints[at], startTY + tilePoints[at + 1]);
      this.data.area.push(x, y);
    }
  }

  onTriggerCB(): void {
    this.data.disable = this.owner.messages.rogueBlockCanPass;
  }
}

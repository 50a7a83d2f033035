import { cellOfPos } from "../../map/grid";
import { BaseComp } from "../BaseComp";
import type { AreaData } from "../WorldObjectData";

/** An object on a cell's very corner may come back from the world a hair before it. */
const ROUNDING_SLACK = 1e-6;

/** Lists the cells that an area covers. */
export class AreaComp extends BaseComp<AreaData> {
  override init(data: AreaData): void {
    super.init(data);
    const cell = cellOfPos(this.owner.x, this.owner.y);
    const [tx, ty] = [cell.x, cell.y].map((value) => Math.floor(value + ROUNDING_SLACK));
    data.areaPoints = Array.from({ length: data.width * data.height }, (_, at) => ({
      x: tx + (at % data.width),
      y: ty + Math.floor(at / data.width),
    }));
  }
}

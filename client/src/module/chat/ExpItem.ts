import { Clip } from "../../../../engine";
import type { VQFacialExpressionTbl } from "../../tbl";

const SIDE = 36;
const SCALE = 0.6;
/** The figure fills less than half of its picture. */
const WHOLE = SIDE * 2.4;

/** One moving expression, as small as a word. */
export class ExpItem extends Clip {
  Key = 0;

  /** Its frames follow one another as the atlas says, every 120 ms. */
  setData({ id, res }: VQFacialExpressionTbl): void {
    this.Key = id;
    this.source = `dynamic/ui/expression/${res}.json`;
    Object.assign(this, {
      width: WHOLE / SCALE,
      height: WHOLE / SCALE,
      scaleX: SCALE,
      scaleY: SCALE,
    });
    this.setXY((SIDE - WHOLE) / 2, (SIDE - WHOLE) / 2);
  }
}

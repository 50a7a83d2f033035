import { stage, timer, type UIComponent, type UIObject } from "../../../engine";
import { SmallLoadingSign } from "./FGUI/LoadingDisplay";

/** What comes sooner needs no sign, which would only flicker. */
const SLOW_MS = 700;

/** A small pickaxe digs where something is slow to come. */
export class SlowSign {
  private shown: UIComponent | undefined = undefined;
  private isBegun = false;

  /** `place`: its middle on the stage, asked for once it is to be seen. Above all, or only above its window. */
  begin(place: () => { x: number; y: number }, window?: UIObject): void {
    if (this.isBegun) return;
    this.isBegun = true;
    timer.once(SLOW_MS, this, () => {
      const sign = (this.shown = SmallLoadingSign.create());
      const layer = window?.parent ?? stage;
      const next = window ? layer.getChildIndex(window) + 1 : Infinity;
      const { x, y } = place();
      const at = layer.globalToLocal(x, y);
      sign.sortingOrder = window?.sortingOrder ?? 0;
      layer.addChildAt(sign, next).setXY(at.x, at.y);
    });
  }

  end(): void {
    if (!this.isBegun) return;
    this.isBegun = false;
    timer.clearAll(this);
    this.shown?.dispose();
    this.shown = undefined;
  }
}

import { stage, timer, type UIComponent } from "../../../engine";
import { SmallLoadingSign } from "./FGUI/LoadingDisplay";

/** What comes sooner needs no sign, which would only flicker. */
const SLOW_MS = 700;

/** A small pickaxe digs where something is slow to come. */
export class SlowSign {
  private shown: UIComponent | undefined = undefined;
  private isBegun = false;

  /** `place`: its middle on the stage, asked for once it is to be seen. */
  begin(place: () => { x: number; y: number }): void {
    if (this.isBegun) return;
    this.isBegun = true;
    timer.once(SLOW_MS, this, () => {
      this.shown = stage.addChild(SmallLoadingSign.create());
      this.shown.setXY(place().x, place().y);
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

import type { UIObject } from "../../../../engine";
import { single } from "../../single";

/** Taps for the automation. Only the control's own handlers run, whatever lies over it. */
export class GM_ViewUtil {
  static get ins(): GM_ViewUtil {
    return single(GM_ViewUtil);
  }

  /** For the executors of single views. */
  fireClickFgui(control: UIObject | null | undefined): void {
    if (control && !control.isDisposed) control.fireClick();
  }

  /** For the flows. */
  fireEvent(control: UIObject | null | undefined): void {
    this.fireClickFgui(control);
  }
}

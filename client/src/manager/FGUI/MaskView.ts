import { component, timer, type UI, group } from "../../../../engine";
import { FUIBase } from "./FUIBase";

const UI_MaskView = component("VQCommon", "MaskView", group({ opaque: true }, {}));

/** Takes every tap while it is open, and shows nothing. */
export class MaskView extends FUIBase<UI<typeof UI_MaskView>> {
  static override ui = UI_MaskView;

  override onAwake(): void {
    this.ui.set({ inset: 0, bleed: true });
  }

  /** With a time above 0 it closes itself. */
  override onEnable(durationMs?: number): void {
    if (typeof durationMs === "number" && durationMs > 0)
      timer.once(durationMs, this, this.close, [true]);
  }
}

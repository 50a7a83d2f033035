import { component, group, timer, type UI } from "../../../../engine";
import type { TipsMaskData } from "./records/general";
import { TipsBase } from "./TipsBase";

const UI_TipsMaskView = component(
  "VQCommon",
  "TipsMaskView",
  group({ opaque: true, inset: 0, bleed: true }, {}),
);

/** Keeps stray taps from the screens behind a chain of tips. It tells nobody when it goes. */
export class TipsMaskView extends TipsBase<UI<typeof UI_TipsMaskView>, TipsMaskData> {
  static override ui = UI_TipsMaskView;

  override onEnable(record: TipsMaskData): void {
    this.data = record;
  }

  override onClosePanel(): void {
    timer.clearAll(this);
    this.close();
  }
}

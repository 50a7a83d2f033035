import { timer } from "../../../../engine";
import { UI_VqGuildGuideChangeView } from "../../../res/ui/VQGuildWorld";
import { FUIBase } from "../../manager/FGUI";

const LONGEST_MS = 3000;

/** A dark moment between two places of the map. */
export class VqGuildGuideChangeView extends FUIBase<UI_VqGuildGuideChangeView> {
  static override ui = UI_VqGuildGuideChangeView;
  override closesOnMask = false;

  /** Its guide closes it; a guide that was stopped leaves nobody in the dark. */
  override onEnable(): void {
    timer.once(LONGEST_MS, this, this.close, [true]);
  }
}

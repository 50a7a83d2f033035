import { UI_VQBigBangView } from "../../../res/ui/VQSlotExplore";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";

/** The coins that fly when the pot bursts. */
export class VQBigBangView extends FUIBase<UI_VQBigBangView> {
  static override ui = UI_VQBigBangView;

  override onEnable(): void {
    E.ins.on(EventName.VQ_RECONNECT_SUCCESS, this, () => this.close());
    this.ui.m_t0.play(() => this.close());
  }

  /** It plays once. */
  protected override redraw(): void {}
}

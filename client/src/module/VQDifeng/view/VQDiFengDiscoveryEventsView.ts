/*
 * Presents the event that a fallen door has laid open. Its button closes the window and then sends
 * the event's id through E, so whoever listens can show it; nothing is claimed from the server
 * here.
 */
import { UI_VQDiFengDiscoveryEventsView } from "../../../../res/ui/VQDifeng";
import { FUIBase } from "../../../manager/FGUI";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import type { VQDifengEventTbl } from "../../../tbl";
import { showScene } from "./eventLook";

/** What lay behind the door that has just fallen. */
export class VQDiFengDiscoveryEventsView extends FUIBase<UI_VQDiFengDiscoveryEventsView> {
  static override ui = UI_VQDiFengDiscoveryEventsView;

  override onEnable(event: VQDifengEventTbl): void {
    showScene(this.ui, event);
    this.ui.m_btn.setClick(() => {
      this.close();
      // The id travels in a list, as the arguments of the event.
      E.ins.event(EventName.VQ_OPEN_DI_FENG_VIEW, [event.id]);
    });
  }
}

import { timer } from "../../../../engine/core";
import { E } from "../E";
import { EventName } from "../EventName";
import { FGUIManager } from "../FGUI/FGUIManager";
import { UINameConst } from "../FGUI/UINameConst";
import { ModeNotices } from "./ModeNotices";

/** Views that close together are told as one change. */
const SETTLE_MS = 100;

/** Tells which view is on top once the windows have come to rest. */
export abstract class TopView extends ModeNotices {
  override init(): void {
    super.init();
    E.ins.on(EventName.OPEN_CLOSE_PANEL, this, this.onOpenClosePanel);
  }

  private onOpenClosePanel(isOpen: boolean, uiName: string): void {
    timer.clear(this, this.announceTopView);
    if (!isOpen) timer.once(SETTLE_MS, this, this.announceTopView);
    // A main view that is only about to come is told by the window manager, once it stands.
    else if (uiName === UINameConst.VQMainView.uiName && FGUIManager.ins.getActivePanel(uiName))
      this.announceTopView();
  }

  private announceTopView(): void {
    E.ins.event(EventName.UI_TOP_PAGE_CHANGED, FGUIManager.ins.topPageName);
  }
}

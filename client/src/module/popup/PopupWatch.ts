import { timer } from "../../../../engine/core";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager } from "../../manager/FGUI";

const LOOK_MS = 1000;
/** Longer than any popup goes on without a window: an icon's flight, a slow reply. */
const PATIENCE_MS = 10_000;

/**
 * Tells when a popup has had no window for a long time and still has not ended, as when its
 * executor waits for a reply on a closed connection.
 */
export class PopupWatch {
  /** The views that have opened since the popup began. */
  private readonly views = new Set<string>();
  private emptyMs = 0;

  constructor(private readonly onAbandoned: () => void) {}

  start(): void {
    this.views.clear();
    this.emptyMs = 0;
    E.ins.on(EventName.OPEN_CLOSE_PANEL, this, this.onPanel);
    timer.loop(LOOK_MS, this, this.look);
  }

  stop(): void {
    E.ins.offAllCaller(this);
    timer.clearAll(this);
  }

  private onPanel(opens: boolean, uiName: string): void {
    if (opens) this.views.add(uiName);
    else this.views.delete(uiName);
  }

  private look(): void {
    const isShowing = this.views.size > 0 || FGUIManager.ins.openingUIArr.length > 0;
    this.emptyMs = isShowing ? 0 : this.emptyMs + LOOK_MS;
    if (this.emptyMs >= PATIENCE_MS) this.onAbandoned();
  }
}

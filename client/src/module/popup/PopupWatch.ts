import { NodeEvent, stage, timer } from "../../../../engine";
import { game } from "../../game";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager } from "../../manager/FGUI";

const LOOK_MS = 1000;
/** Longer than any popup goes on without a window: an icon's flight, a slow reply. */
const PATIENCE_MS = 10_000;
/** Longer than a story tells itself, and long enough to read any of the windows. */
const UNTOUCHED_MS = 30_000;

/**
 * Tells when a popup has had no window for a long time and still has not ended, as when its
 * executor waits for a reply on a closed connection; and when nobody has touched the screen for long
 * while auto exploration, whose next step may wait behind the popup, is on.
 */
export class PopupWatch {
  /** The views that have opened since the popup began. */
  private readonly views = new Set<string>();
  private emptyMs = 0;
  private untouchedMs = 0;

  constructor(
    private readonly onAbandoned: () => void,
    private readonly onUntouched: () => void,
  ) {}

  start(): void {
    this.views.clear();
    this.emptyMs = this.untouchedMs = 0;
    E.ins.on(EventName.OPEN_CLOSE_PANEL, this, this.onPanel);
    stage.on(NodeEvent.DOWN, this, () => (this.untouchedMs = 0));
    timer.loop(LOOK_MS, this, this.look);
  }

  stop(): void {
    E.ins.offAllCaller(this);
    stage.offAllCaller(this);
    timer.clearAll(this);
  }

  private onPanel(opens: boolean, uiName: string): void {
    if (opens) this.views.add(uiName);
    else this.views.delete(uiName);
  }

  private look(): void {
    const isShowing = this.views.size > 0 || FGUIManager.ins.openingUIArr.length > 0;
    this.emptyMs = isShowing ? 0 : this.emptyMs + LOOK_MS;
    if (this.emptyMs >= PATIENCE_MS) return this.onAbandoned();
    const isExploring = game.VQAutoExploreMgr?.ins.isOpen ?? false;
    this.untouchedMs = isExploring ? this.untouchedMs + LOOK_MS : 0;
    if (this.untouchedMs >= UNTOUCHED_MS) this.onUntouched();
  }
}

import { clock, NodeEvent, stage, timer } from "../../../../engine";
import { game } from "../../game";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager } from "../../manager/FGUI";
import { GLANCE_MS, hasJustTapped, isInSight, windowReadingMs } from "./attention";

const LOOK_MS = 250;
/** Longer than any popup goes on without a window: an icon's flight, a slow reply. */
const PATIENCE_MS = 10_000;
/** Longer than a story tells itself, and long enough to read any of the windows. */
const UNTOUCHED_MS = 30_000;
/** All that a window tells stands there by then. */
const FILLED_MS = 1000;
/** Whoever puts away sooner what has come by itself has not even read what it is about. */
const SKIMMING_MS = 850;

/**
 * Watches the popup that runs. Tells when it has had no window for a long time and still has not ended, as
 * when its executor waits for a reply on a closed connection; when nobody has touched the screen for long
 * while auto exploration, whose next step may wait behind the popup, is on; and whether it could be seen.
 */
export class PopupWatch {
  /** The views that have opened since the popup began. */
  private readonly views = new Set<string>();
  private startFrame = 0;
  private lookedAt = 0;
  private emptyMs = 0;
  private untouchedMs = 0;
  private shownMs = 0;
  private readingMs = 0;
  private name = "";
  private isGlanced = false;
  /** How long the player has looked at those that he has put away, by name. What he has not read comes again. */
  private readonly skimmedMs = new Map<string, number>();

  constructor(
    private readonly onAbandoned: () => void,
    private readonly onUntouched: () => void,
  ) {}

  /**
   * It has stood for as long as it takes to read, or the player has put it away himself when he could know what it
   * is about. What a fight, a jump or the clock has closed sooner is to come again.
   */
  get wasShown(): boolean {
    if (this.shownMs < GLANCE_MS) return false;
    if (!hasJustTapped()) return this.shownMs >= this.readingMs;
    return this.isGlanced || (this.skimmedMs.get(this.name) ?? 0) >= SKIMMING_MS;
  }

  /** It has not ended as it began: its window has stood there, or was called off while it loaded. */
  get hasLasted(): boolean {
    return clock.frameCount > this.startFrame;
  }

  /** By its `name` a popup is known when it comes again. */
  start(name: string, isGlanced: boolean): void {
    this.name = name;
    this.isGlanced = isGlanced;
    this.views.clear();
    this.startFrame = clock.frameCount;
    this.lookedAt = clock.elapsed;
    this.emptyMs = this.untouchedMs = this.shownMs = this.readingMs = 0;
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
    else if (this.views.delete(uiName)) {
      const seenMs = FGUIManager.ins.getPanel(uiName)?.winShell?.seenMs ?? 0;
      this.skimmedMs.set(this.name, (this.skimmedMs.get(this.name) ?? 0) + seenMs);
    }
  }

  private look(): void {
    const passedMs = Math.ceil(clock.elapsed - this.lookedAt); // play time adds up with fractions
    this.lookedAt = clock.elapsed;
    this.noteSight(passedMs);
    const isShowing = this.views.size > 0 || FGUIManager.ins.openingUIArr.length > 0;
    this.emptyMs = isShowing ? 0 : this.emptyMs + passedMs;
    if (this.emptyMs >= PATIENCE_MS) return this.onAbandoned();
    const isExploring = game.VQAutoExploreMgr?.ins.isOpen ?? false;
    this.untouchedMs = isExploring ? this.untouchedMs + passedMs : 0;
    if (this.untouchedMs >= UNTOUCHED_MS) this.onUntouched();
  }

  private noteSight(passedMs: number): void {
    const views = Array.from(this.views, (name) => FGUIManager.ins.getActivePanel(name)?.ui);
    const shown = views.find((ui) => ui && isInSight(ui));
    if (!shown) return;
    this.shownMs += passedMs;
    if (this.shownMs <= FILLED_MS) this.readingMs = windowReadingMs(shown);
  }
}

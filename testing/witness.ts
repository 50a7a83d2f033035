/** Notes what a player gets to read of all that the game tells him by itself, and what goes before he has read it. */
import { FGUIManager, UINameConst } from "../client/src/manager/FGUI";
import { readingMs, windowReadingMs } from "../client/src/module/popup/attention";
import { clock, NodeEvent, stage, textsOnScreen } from "../engine";
import { play } from "./bench";

const GLANCE_MS = 200;
/** What goes between two glances went as much sooner. */
const LENIENT_MS = 250;
/** After his tap a window may let an icon fly home before it closes. */
const CLOSING_MS = 1500;
/** Each phone goes dark after so many of these without a touch. */
const HALF_MINUTE = 30_000;
const WAKING_MS = 8000;
/** They come by themselves, and once. */
const NEWS: readonly string[] = [
  UINameConst.VQFunctionOpenView,
  UINameConst.VQOldBookView,
  UINameConst.VQOldArtifactView,
  UINameConst.VQGetNewPetView,
  UINameConst.VQMagicWeaponNewGetView,
].map(({ uiName }) => uiName);

/** A line of a story, or a window. */
interface Sight {
  /** The story's number, or the window's name. */
  of: number | string;
  line: number;
  /** One window may come right behind another of its kind. */
  opening?: object | undefined;
  text: string;
  needsMs: number;
  /** So long it has stood whole before his eyes. */
  seenMs: number;
}

export class Witness {
  /** The stories that he has heard from their beginning to their end, in order. */
  readonly heard: number[] = [];
  /** The windows that have told him something, by what stood on them. */
  readonly read: string[] = [];
  /** What went by itself before it could be read. */
  readonly faults: string[] = [];
  private sight: Sight | undefined = undefined;
  /** So many lines in a row he has read of this story. */
  private telling = { of: 0, lines: 0 };
  private sinceTapMs = Infinity;
  private isAway = false;

  /** After each glance's time, in which he may have tapped. */
  look(ms: number, hasTapped: boolean): void {
    this.sinceTapMs = hasTapped ? 0 : this.sinceTapMs + ms;
    const now = currentSight();
    const before = this.sight;
    const isSame = before?.of === now?.of && before?.line === now?.line;
    if (before && !(isSame && before.opening === now?.opening)) this.onEnd(before, now?.of);
    if (!now) return;
    this.sight ??= { ...now, seenMs: 0 };
    this.sight.needsMs = Math.max(this.sight.needsMs, now.needsMs);
    if (now.text.length > this.sight.text.length) this.sight.text = now.text;
    if (!this.isAway && stage.pageVisible) this.sight.seenMs += now.seenMs && ms;
  }

  /** He puts the phone aside, which goes dark by itself, and takes it up again. */
  async leaveFor(ms: number, frameMs: number, darkAfterMs = untilDarkMs()): Promise<void> {
    this.isAway = true;
    for (let passed = 0; passed < ms; passed += GLANCE_MS) {
      if (passed >= darkAfterMs && stage.pageVisible) turnPage(false);
      await play(GLANCE_MS, frameMs);
      this.look(GLANCE_MS, false);
    }
    turnPage(true);
    this.isAway = false;
    this.blink();
  }

  /** It has gone dark while he watches. */
  wakePhone(frameMs: number): Promise<void> {
    return this.leaveFor(WAKING_MS, frameMs, 0);
  }

  /** The page is loaded anew. */
  blink(): void {
    this.sight = undefined;
  }

  private onEnd({ of, line, text, needsMs, seenMs }: Sight, next?: number | string): void {
    this.sight = undefined;
    const hasTapped = this.sinceTapMs <= CLOSING_MS;
    const isRead = !this.isAway && (hasTapped || seenMs + LENIENT_MS >= needsMs);
    if (!isRead && !this.isAway)
      this.faults.push(`${of} "${text}" stood ${seenMs} of ${Math.round(needsMs)} ms`);
    if (!isRead) return;
    if (typeof of === "string") return void this.read.push(`${of} ${text}`);
    if (line === 0) this.telling = { of, lines: 0 };
    if (this.telling.of === of && this.telling.lines === line) this.telling.lines++;
    if (next !== of && this.telling.lines === line + 1) this.heard.push(of);
  }
}

const untilDarkMs = (): number =>
  HALF_MINUTE - ((clock.elapsed - stage.input.lastTouchTime) % HALF_MINUTE);

function turnPage(isVisible: boolean): void {
  stage.pageVisible = isVisible;
  if (isVisible) stage.input.lastTouchTime = clock.elapsed;
  stage.event(NodeEvent.VISIBILITY_CHANGE, isVisible);
}

/** Of `seenMs` it only tells whether it stands whole on top. */
function currentSight(): Sight | undefined {
  const { topPageName } = FGUIManager.ins;
  const story = FGUIManager.ins.getActivePanel(UINameConst.VQDialogView.uiName);
  const cell = story?.nowShowCell;
  if (story && cell && story.showIndex < story.dialogArr.length) {
    const text = cell.m_content.plainText;
    const isWhole = topPageName === story.ui.name && !cell.isShowing;
    return {
      of: story.dialogGroupId,
      line: story.showIndex,
      text,
      needsMs: readingMs(text),
      seenMs: Number(isWhole),
    };
  }
  const window = NEWS.includes(topPageName) && FGUIManager.ins.getActivePanel(topPageName);
  if (!window) return undefined;
  const { ui, winShell } = window;
  const text = textsOnScreen(ui).join("|");
  const needsMs = windowReadingMs(ui);
  return { of: topPageName, line: 0, opening: winShell, text, needsMs, seenMs: 1 };
}

/** Notes what a player gets to read of all that the game tells him by itself, and what goes before he has read it. */
import { FGUIManager, UINameConst } from "../client/src/manager/FGUI";
import { readingMs, windowReadingMs } from "../client/src/module/popup/attention";
import { NodeEvent, stage, textsOnScreen } from "../engine";
import { play } from "./bench";

const GLANCE_MS = 200;
/** What goes between two glances went as much sooner. */
const LENIENT_MS = 250;
/** After his tap a window may let an icon fly home before it closes. */
const CLOSING_MS = 1500;
/** A phone that lies untouched goes dark after this. */
const DARK_AFTER_MS = 30_000;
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
  text: string;
  needsMs: number;
  /** So long it has stood whole before his eyes. */
  seenMs: number;
}

export class Witness {
  /** The stories that he has heard to their end, in order. */
  readonly heard: number[] = [];
  /** The windows that have told him something, by what stood on them. */
  readonly read: string[] = [];
  /** What went by itself before it could be read. */
  readonly faults: string[] = [];
  private sight: Sight | undefined = undefined;
  private sinceTapMs = Infinity;
  private isAway = false;

  /** After each glance's time, in which he may have tapped. */
  look(ms: number, hasTapped: boolean): void {
    this.sinceTapMs = hasTapped ? 0 : this.sinceTapMs + ms;
    const now = currentSight();
    const before = this.sight;
    if (before && (before.of !== now?.of || before.line !== now.line)) this.onEnd(before, now?.of);
    if (!now) return;
    this.sight ??= { ...now, seenMs: 0 };
    this.sight.needsMs = Math.max(this.sight.needsMs, now.needsMs);
    if (now.text.length > this.sight.text.length) this.sight.text = now.text;
    if (!this.isAway && stage.pageVisible) this.sight.seenMs += now.seenMs && ms;
  }

  /** He puts the phone aside, which goes dark by itself, and takes it up again. */
  async leaveFor(ms: number, frameMs: number): Promise<void> {
    this.isAway = true;
    for (let passed = 0; passed < ms; passed += GLANCE_MS) {
      if (passed === DARK_AFTER_MS) turnPage(false);
      await play(GLANCE_MS, frameMs);
      this.look(GLANCE_MS, false);
    }
    turnPage(true);
    this.isAway = false;
    this.blink();
  }

  /** The page is loaded anew. */
  blink(): void {
    this.sight = undefined;
  }

  private onEnd({ of, text, needsMs, seenMs }: Sight, next?: number | string): void {
    this.sight = undefined;
    const hasTapped = this.sinceTapMs <= CLOSING_MS;
    const isRead = !this.isAway && (hasTapped || seenMs + LENIENT_MS >= needsMs);
    if (!isRead && !this.isAway)
      this.faults.push(`${of} "${text}" stood ${seenMs} of ${Math.round(needsMs)} ms`);
    if (next === of || !isRead) return;
    if (typeof of === "number") this.heard.push(of);
    else this.read.push(`${of} ${text}`);
  }
}

function turnPage(isVisible: boolean): void {
  stage.pageVisible = isVisible;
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
  const ui = NEWS.includes(topPageName) && FGUIManager.ins.getActivePanel(topPageName)?.ui;
  if (!ui) return undefined;
  const text = textsOnScreen(ui).join("|");
  return { of: topPageName, line: 0, text, needsMs: windowReadingMs(ui), seenMs: 1 };
}

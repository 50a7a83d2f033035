/** Whether somebody is there to read what the game tells by itself, and how long he takes for it. */
import {
  clock,
  type DisplayNode,
  NodeEvent,
  stage,
  stripMarkup,
  textsOnScreen,
  timer,
} from "../../../../engine";
import { FGUIManager, type UIInfo } from "../../manager/FGUI";
import { windowAround } from "../../manager/FGUI/FGUIManager";
import { single } from "../../single";

/** Whoever plays touches the screen more often than this. */
const PRESENT_MS = 30_000;
/** Longer than most fights and stories. */
const MOST_WATCHED_MS = 90_000;
/** Whoever lets the game play for him and only watches touches it more often than this. */
const MOST_UNTOUCHED_MS = 5 * 60_000;
/** No phone goes dark sooner after the last touch, and later only after whole half minutes. */
const DARK_MS = 25_000;
const DARK_EACH_MS = 30_000;
/** It may take its time, and the page hears of it late. */
const DARK_LATE_MS = 3000;
/** Whoever watches a phone that goes dark wakes it sooner than this. */
const WAKING_MS = 20_000;
/** What lies between two glances at the page and is longer was no frame. */
const LONGEST_FRAME_MS = 2000;
/** From the tap that puts a window away to its end: an icon may fly to its place first. */
const LEAVING_MS = 2000;
const MS_PER_LETTER = 1000 / 9;
const LOOK_MS = 250;
/** Whoever puts a window away after this has seen what it is about. */
export const GLANCE_MS = 500;

/** How long he has watched a fight or a story since his last touch. */
class Watched {
  sinceTouch = -Infinity;
  ms = 0;
}

const untouchedMs = (): number => clock.elapsed - stage.input.lastTouchTime;

const watchedMs = (): number => {
  const { sinceTouch, ms } = single(Watched);
  return sinceTouch === stage.input.lastTouchTime ? ms : 0;
};

/** Whoever watches a fight or a story touches nothing, and is there all the same. */
export function noteWatched(ms: number): void {
  if (!isPlayerThere()) return;
  const sinceTouch = stage.input.lastTouchTime;
  Object.assign(single(Watched), { sinceTouch, ms: Math.min(watchedMs() + ms, MOST_WATCHED_MS) });
}

/** Nobody has touched the page within the last half minute. */
export const isPlayerGone = (): boolean => untouchedMs() - watchedMs() >= PRESENT_MS;

/** Somebody has, and it is visible. */
export const isPlayerThere = (): boolean => stage.pageVisible && !isPlayerGone();

/** He may have put a window away. */
export const hasJustTapped = (): boolean => clock.elapsed - stage.input.lastTapTime < LEAVING_MS;

/** He may at least be watching. */
export const isPageWatched = (): boolean => stage.pageVisible && untouchedMs() < MOST_UNTOUCHED_MS;

/** The page has just been hidden by his hand: by itself a phone goes dark at other times. */
function isPutAway(): boolean {
  const ms = untouchedMs();
  const lateMs = (ms + LONGEST_FRAME_MS) % DARK_EACH_MS;
  return ms < DARK_MS || (ms < MOST_UNTOUCHED_MS && lateMs > LONGEST_FRAME_MS + DARK_LATE_MS);
}

/**
 * Tells whether somebody has seen what has just stood there for as long as it takes to read. If no tap of his
 * has put it away, the next sign of him tells: whoever touches the page before long has watched, and whoever
 * puts it away, or wakes the phone soon after it has gone dark by itself. An empty chair does nothing of that.
 */
export function whenSure(tell: (wasThere: boolean) => void): void {
  if (hasJustTapped()) return tell(true);
  const { lastTouchTime } = stage.input;
  const sign = {};
  const judge = (wasThere: boolean) => {
    stage.offAllCaller(sign);
    timer.clearAll(sign);
    tell(wasThere);
  };
  // At once: a phone that goes dark may let no further frame pass, and the page may be going for good.
  stage.on(NodeEvent.VISIBILITY_CHANGE, sign, () => {
    if (!stage.pageVisible && isPutAway()) judge(true);
  });
  // Nobody sees what begins on a dark page.
  let litAt = stage.pageVisible ? clock.now : -Infinity;
  // Not by the event of a touch, which may end at what is touched. By the date: a phone that sleeps plays no time.
  timer.frameLoop(1, sign, () => {
    if (!stage.pageVisible) return;
    const darkMs = clock.now - litAt;
    litAt = clock.now;
    const isTouched = stage.input.lastTouchTime !== lastTouchTime;
    if (darkMs >= WAKING_MS) judge(false);
    else if (isTouched)
      judge(darkMs > LONGEST_FRAME_MS || clock.elapsed - lastTouchTime < MOST_UNTOUCHED_MS);
  });
}

/** How long a text must stand whole to be read. Its markup takes no time. */
export const readingMs = (markup: string): number => stripMarkup(markup).length * MS_PER_LETTER;

/** The same for all that stands on a window now. */
export const windowReadingMs = (view: DisplayNode): number =>
  textsOnScreen(view).join("").length * MS_PER_LETTER;

/** This window, or part of one, lies open on a visible page: no other window is over it. */
export function isInSight(part: DisplayNode): boolean {
  const { ins } = FGUIManager;
  const name = windowAround(part);
  if (!stage.pageVisible || name === undefined || name !== ins.topPageName) return false;
  return ins.getActivePanel(name)?.winShell?.isSeen ?? false;
}

/** The same, before the eyes of somebody who is there. */
export const isSeen = (part: DisplayNode): boolean => isPlayerThere() && isInSight(part);

/** Runs `then` when the player has had a glance at this window, open by now or not. It ends with the owner. */
export function onceSeen({ uiName }: UIInfo, owner: object, then: () => void): void {
  let seenMs = 0;
  timer.loop(LOOK_MS, owner, function look() {
    const view = FGUIManager.ins.getActivePanel(uiName);
    seenMs = view && isSeen(view.ui) ? seenMs + LOOK_MS : 0;
    if (seenMs < GLANCE_MS) return;
    timer.clear(owner, look);
    then();
  });
}

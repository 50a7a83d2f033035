/** Whether somebody is there to read what the game tells by itself, and how long he takes for it. */
import {
  clock,
  type DisplayNode,
  stage,
  stripMarkup,
  textsOnScreen,
  timer,
} from "../../../../engine";
import { FGUIManager, type UIInfo } from "../../manager/FGUI";
import { windowAround } from "../../manager/FGUI/FGUIManager";

/** Whoever reads touches the screen more often than this. */
const PRESENT_MS = 30_000;
const MS_PER_LETTER = 1000 / 9;
const LOOK_MS = 250;
/** Whoever puts a window away after this has seen what it is about. */
export const GLANCE_MS = 500;

/** Nobody has touched the page within the last half minute. */
export const isPlayerGone = (): boolean => clock.elapsed - stage.input.lastTouchTime >= PRESENT_MS;

/** Somebody has, and it is visible. */
export const isPlayerThere = (): boolean => stage.pageVisible && !isPlayerGone();

/** How long a text must stand whole to be read. Its markup takes no time. */
export const readingMs = (markup: string): number => stripMarkup(markup).length * MS_PER_LETTER;

/** The same for all that stands on a window now. */
export const windowReadingMs = (view: DisplayNode): number =>
  textsOnScreen(view).join("").length * MS_PER_LETTER;

/** This window, or part of one, stands before the eyes of somebody who is there: no other window lies over it. */
export function isSeen(part: DisplayNode): boolean {
  const { ins } = FGUIManager;
  const name = windowAround(part);
  if (!isPlayerThere() || name === undefined || name !== ins.topPageName) return false;
  return ins.getActivePanel(name)?.winShell?.isSeen ?? false;
}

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

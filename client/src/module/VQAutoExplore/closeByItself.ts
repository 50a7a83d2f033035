import { clock, NodeEvent, type Pointer, stage, timer } from "../../../../engine";
import { hasJustAsked } from "../../manager/ask";
import { FGUIManager, type FUIBase } from "../../manager/FGUI";
import { isPageWatched, isPlayerGone, isSeen, windowReadingMs } from "../popup/attention";
import { VQAutoExploreMgr } from "./VQAutoExploreMgr";

const LOOK_MS = 250;
/** Long enough for a glance at a new pet and what it can do. */
const SHOWN_MS = 6000;
/** What lies below his own windows is not seen, and would only hold up what he claims there. */
const UNSEEN_MS = 500;

/**
 * For a window that only tells something, each time it is filled. While auto exploration is on, nobody may
 * be there to tap it away, and the next step would wait for ever; with `autoBtnState` it goes also while
 * that only stands by. `close` is what a tap does. Whoever is there has the time to read it, and a tap on its
 * words holds it. What he has asked for himself stays until he closes it, or has put the phone aside.
 */
export function closeByItself(
  view: FUIBase,
  close: () => void,
  shownMs = SHOWN_MS,
  state: "isOpen" | "autoBtnState" = "isOpen",
): void {
  let isHeld = hasJustAsked();
  let passedMs = 0;
  let lookedAt = clock.elapsed;
  let wasVisible = true;
  const { winShell: shell } = view;
  // What nothing in the window takes has met its words.
  shell?.on(NodeEvent.DOWN, view, ({ target }: Pointer) => {
    passedMs = 0;
    isHeld ||= target === shell;
  });

  const mayGo = (): boolean => {
    if (FGUIManager.ins.isBelowHisOwn(view.ui)) return passedMs >= UNSEEN_MS;
    if (passedMs < shownMs) return false;
    const isRead = passedMs >= windowReadingMs(view.ui) || !isPageWatched();
    return isRead && (!isHeld || isPlayerGone());
  };
  timer.loop(LOOK_MS, view, function look() {
    const sinceLook = Math.ceil(clock.elapsed - lookedAt); // play time adds up with fractions
    lookedAt = clock.elapsed;
    const isDue = VQAutoExploreMgr.ins[state];
    if (shell) shell.keepsWords = isDue;
    if (!isDue) return;
    // While the page is hidden for a moment, or another window lies over this one, nobody reads.
    const counts = isPlayerGone() || isSeen(view.ui) || FGUIManager.ins.isBelowHisOwn(view.ui);
    if (counts) passedMs += sinceLook;
    // Whoever wakes his phone reads it from the beginning.
    if (stage.pageVisible && !wasVisible) passedMs = 0;
    wasVisible = stage.pageVisible;
    if (!mayGo()) return;
    // Again and again: it may still be moving, or waiting for an answer.
    passedMs = 0;
    close.call(view);
  });
}

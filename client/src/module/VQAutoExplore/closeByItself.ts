import { NodeEvent, timer } from "../../../../engine";
import { FGUIManager, type FUIBase } from "../../manager/FGUI";
import { VQAutoExploreMgr } from "./VQAutoExploreMgr";

/** Long enough for a glance at a new pet and what it can do. */
const SHOWN_MS = 6000;
/** What lies below his own windows is not seen, and would only hold up what he claims there. */
const UNSEEN_MS = 500;

/**
 * For a window that only tells something, each time it is filled. While auto exploration is on, nobody may
 * be there to tap it away, and the next step would wait for ever; with `autoBtnState` it goes also while
 * that only stands by. `close` is what a tap does. Whoever touches the window is there, and has time to read.
 */
export function closeByItself(
  view: FUIBase,
  close: () => void,
  shownMs = SHOWN_MS,
  state: "isOpen" | "autoBtnState" = "isOpen",
): void {
  const wait = (ms: number) => {
    // Again and again: it may still be moving, or waiting for an answer.
    if (VQAutoExploreMgr.ins[state]) timer.loop(ms, view, close);
  };
  view.ui.on(NodeEvent.DOWN, view, () => wait(SHOWN_MS));
  wait(FGUIManager.ins.isBelowHisOwn(view.ui) ? UNSEEN_MS : shownMs);
}

import { NodeEvent, timer } from "../../../../engine";
import type { FUIBase } from "../../manager/FGUI";
import { VQAutoExploreMgr } from "./VQAutoExploreMgr";

/** Long enough for a glance at a new pet and what it can do. */
const SHOWN_MS = 6000;

/**
 * For a window that only tells something, each time it is filled. While auto exploration is on, nobody may
 * be there to tap it away, and the next step would wait for ever. `close` is what a tap does. Whoever
 * touches the window has as much time again.
 */
export function closeByItself(view: FUIBase, close: () => void): void {
  const wait = () => {
    // Again and again: it may still be moving, or waiting for an answer.
    if (VQAutoExploreMgr.ins.isOpen) timer.loop(SHOWN_MS, view, close);
  };
  view.ui.on(NodeEvent.DOWN, view, wait);
  wait();
}

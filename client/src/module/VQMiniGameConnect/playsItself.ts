import { clock, stage } from "../../../../engine";
import { FGUIManager, type FUIBase } from "../../manager/FGUI";
import { VQAutoExploreMgr } from "../VQAutoExplore/VQAutoExploreMgr";

/** So long whoever looks at it has for his first move, and for each further one. */
const THINKING_MS = 20_000;

/**
 * While the exploration runs by itself, a game on its way waits for nobody who has gone, nor below the windows that
 * he has opened. `shownMs` is when it has appeared.
 */
export function playsItself({ ui }: FUIBase, shownMs: number): boolean {
  if (!VQAutoExploreMgr.ins.isOpen) return false;
  const idleMs = clock.elapsed - Math.max(shownMs, stage.input.lastTouchTime);
  return idleMs >= THINKING_MS || FGUIManager.ins.isBelowHisOwn(ui);
}

import {
  type DisplayNode,
  NodeEvent,
  stage,
  timer,
  UIButton,
  UIObject,
  uiRoot,
} from "../../../../engine";
import { celebrated } from "./celebrated";

/** Longer than there is between the taps of a double one, and farther than they lie apart. */
const DOUBLE_TAP = { ms: 300, reach: 100 };

/** Lets through what puts the next celebration away, but no tap on a button in it. */
class Cover extends UIObject {
  override hitTest(x: number, y: number): DisplayNode | null {
    const hit = super.hitTest(x, y);
    const under = uiRoot.globalToLocal(this.x + x, this.y + y);
    return hit && isCelebrated(uiRoot.hitTest(under.x, under.y)) ? null : hit;
  }
}

/** For the `setup` of a view that comes over the button which the player has just tapped. */
export function coversLastTap(_: unknown, { owner }: { owner: UIObject }): void {
  let shell: DisplayNode | null = null;
  owner.on(NodeEvent.ADDED, null, () => (shell = owner.parent));
  // It leaves the screen first, and is disposed of then. Its shell still stands in its place.
  owner.on(NodeEvent.REMOVED, null, () => {
    if (shell && !owner.isDisposed) coverLastTap(shell);
  });
}

/**
 * The thumb often lies on the button that has brought what is celebrated: a second tap, or one that comes
 * as the celebration goes by itself, would pay again. `shell` has held it: what lies below another window
 * has hidden no button of his.
 */
function coverLastTap(shell: DisplayNode): void {
  const { ms, reach } = DOUBLE_TAP;
  const { x, y } = stage.input;
  const last = uiRoot.globalToLocal(x, y);
  shell.opaque = true;
  if (uiRoot.hitTest(last.x, last.y) !== shell) return;
  const cover = stage.addChild(new Cover());
  cover.set({ x: x - reach, y: y - reach, width: 2 * reach, height: 2 * reach });
  timer.once(ms, cover, () => cover.dispose());
}

function isCelebrated(node: DisplayNode | null): boolean {
  if (!node || node instanceof UIButton) return false;
  return celebrated.has(node) || isCelebrated(node.parent);
}

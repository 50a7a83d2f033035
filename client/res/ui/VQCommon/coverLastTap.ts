import {
  type DisplayNode,
  DOUBLE_TAP,
  stage,
  timer,
  UIButton,
  type UIComponent,
  UIObject,
  uiRoot,
} from "../../../../engine";
import { celebrated } from "./celebrated";
import { farewells } from "./closers";

/** What puts the next celebration away is let through, but no tap on a button in it. */
class Cover extends UIObject {
  override opaque: boolean | undefined = true;

  override hitTest(x: number, y: number): DisplayNode | null {
    const hit = super.hitTest(x, y);
    const under = uiRoot.globalToLocal(this.x + x, this.y + y);
    return hit && !isCelebrated(uiRoot.hitTest(under.x, under.y)) ? hit : null;
  }
}

/** For the `setup` of a view that comes over the button which the player has just tapped, and leaves it to him again. */
export function coversLastTap(_: unknown, { owner }: { owner: UIComponent }): void {
  farewells.set(owner, coverLastTap);
}

/**
 * For a moment, around the last tap. The thumb often lies on the button that has brought what is celebrated: a
 * second tap, or one that comes as the celebration goes by itself, would pay again. What lies below another
 * window has hidden no button of his.
 */
function coverLastTap(view: UIComponent): void {
  const { x, y } = stage.input;
  const last = uiRoot.globalToLocal(x, y);
  if (!view.contains(uiRoot.hitTest(last.x, last.y))) return;
  const { ms, reach } = DOUBLE_TAP;
  const cover = stage.addChild(new Cover());
  cover.set({ x: x - reach, y: y - reach, width: 2 * reach, height: 2 * reach });
  timer.once(ms, cover, () => cover.dispose());
}

function isCelebrated(node: DisplayNode | null): boolean {
  if (!node || node instanceof UIButton) return false;
  return celebrated.has(node) || isCelebrated(node.parent);
}

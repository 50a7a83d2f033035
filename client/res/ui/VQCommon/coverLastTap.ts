import {
  clock,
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

/** The names of what closes a window. */
const WAY_OUT = /(^|_)(mask|back|close)$/;

/** The views that come over the button which the player has just tapped, and leave it to him again. */
const overButtons = new WeakSet<DisplayNode>();

/** What puts the next of its kind away is let through: the next celebration, or the next window. */
class Cover extends UIObject {
  override opaque: boolean | undefined = true;

  constructor(private readonly isAfterCelebration: boolean) {
    super();
  }

  override hitTest(x: number, y: number): DisplayNode | null {
    const hit = super.hitTest(x, y);
    if (!hit) return null;
    this.mouseEnabled = false;
    const under = stage.tappedAt(this.x + x, this.y + y);
    this.mouseEnabled = true;
    return this.letsThrough(under) ? null : hit;
  }

  private letsThrough(node: DisplayNode | null): boolean {
    if (!node) return false;
    if (!node.hears) return this.letsThrough(node.parent);
    if (this.isAfterCelebration) return isCelebrated(node) && !(node instanceof UIButton);
    return !isCelebrated(node) && WAY_OUT.test(node.name);
  }
}

/** For the `setup` of a view that comes over the button which the player has just tapped, and leaves it to him again. */
export function coversLastTap(_: unknown, { owner }: { owner: UIComponent }): void {
  overButtons.add(owner);
}

/**
 * Whatever view leaves the screen calls it while it still stands there: the second half of the double tap that
 * has closed it is not meant for what lies below. The thumb often lies on the button that has brought what is
 * celebrated: a tap that comes as the celebration goes by itself would pay again. What lies below another window
 * has hidden no button of his.
 */
export function coverLastTap(view: UIComponent): void {
  const { x, y, lastTapTime } = stage.input;
  const isOverButton = overButtons.has(view);
  const ms = DOUBLE_TAP.ms - (isOverButton ? 0 : Math.round(clock.elapsed - lastTapTime));
  const last = uiRoot.globalToLocal(x, y);
  if (ms <= 0 || !view.contains(uiRoot.hitTest(last.x, last.y))) return;
  const { reach } = DOUBLE_TAP;
  const cover = stage.addChild(new Cover(isOverButton));
  cover.set({ x: x - reach, y: y - reach, width: 2 * reach, height: 2 * reach });
  timer.once(ms, cover, () => cover.dispose());
}

function isCelebrated(node: DisplayNode | null): boolean {
  return !!node && (celebrated.has(node) || isCelebrated(node.parent));
}

import { type DisplayNode, UIButton } from "../../../../engine";
import { celebrated } from "../../../res/ui/VQCommon/celebrated";

/** The names of what closes a window. */
const WAY_OUT = /(^|_)(mask|back|close)$/;

/**
 * What is still meant by the second half of the double tap that has put `view` away: it does the same to the next
 * of its kind, a window or a celebration.
 */
export function nextAfter(view: DisplayNode): (last: DisplayNode, next: DisplayNode) => boolean {
  if (isCelebrated(view)) return (_, next) => isCelebrated(next) && !(next instanceof UIButton);
  return (last, next) => WAY_OUT.test(last.name) && WAY_OUT.test(next.name) && !isCelebrated(next);
}

const isCelebrated = (node: DisplayNode | null): boolean =>
  node !== null && (celebrated.has(node) || isCelebrated(node.parent));

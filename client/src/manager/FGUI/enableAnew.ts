import { type DisplayNode, type ScrollPane, UIInput } from "../../../../engine";
import type { FUIBase } from "./FUIBase";

/**
 * Lets a window or page that cannot draw itself again begin anew, and stay where it was scrolled to.
 * One with arguments is left alone unless it `beginsAnew`, for it may tell of what has just happened;
 * and so is one in which the player writes. A window with tabs leaves it to its page.
 */
export function enableAnew(view: FUIBase): void {
  const hasTabs = view.mainCtrl !== undefined && !view.pageCtrl;
  if (!view.isOpening || !view.uiInfo || hasTabs) return;
  if (view.data !== undefined && !view.beginsAnew) return;
  const parts = partsOf(view.ui);
  if (parts.some((part) => part instanceof UIInput)) return;
  const places = parts.flatMap((part) => {
    const { scrollPane } = part as { scrollPane?: ScrollPane };
    return scrollPane ? { scrollPane, x: scrollPane.posX, y: scrollPane.posY } : [];
  });
  view.enable(view.data);
  for (const { scrollPane, x, y } of places) scrollPane.scrollTo(() => ({ x, y }));
}

/** The node and all below it. */
function partsOf(node: DisplayNode): DisplayNode[] {
  return [node, ...node.children.flatMap(partsOf)];
}

import { type DisplayNode, type ScrollPane, timer, UIInput } from "../../../../engine";
import { isAsking } from "../ask";
import type { FUIBase } from "./FUIBase";

/** By then what the server is asked for anew stands in its list again. */
const ANSWER_FRAMES = 60;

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
  // The answer to his last tap would reach nobody.
  if (isAsking(view)) return timer.frameOnce(1, view, enableAnew, [view]);
  let places = parts.flatMap((part) => {
    const { scrollPane } = part as { scrollPane?: ScrollPane };
    return scrollPane ? { scrollPane, x: scrollPane.posX, y: scrollPane.posY } : [];
  });
  view.enable(view.data);
  let frames = ANSWER_FRAMES;
  const goBack = () => {
    places = places.filter(({ scrollPane, x, y }) => {
      if (scrollPane.isDragged) return false;
      scrollPane.scrollTo(() => ({ x, y }));
      return scrollPane.posX !== x || scrollPane.posY !== y;
    });
    if (places.length === 0 || --frames === 0) timer.clear(view, goBack);
  };
  timer.frameLoop(1, view, goBack);
  goBack();
}

/** The node and all below it. */
function partsOf(node: DisplayNode): DisplayNode[] {
  return [node, ...node.children.flatMap(partsOf)];
}

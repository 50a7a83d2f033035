import { natureOf, type PartName } from "../../../../art/parts";
import {
  clamp,
  type DisplayNode,
  NodeEvent,
  type Size,
  UIObject,
  uiRoot,
  UIText,
} from "../../../../engine";
import { UIPart } from "../../../res/ui/VQCommon/parts";
import { FGUIManager } from "../../manager/FGUI";

export type Span = readonly [from: number, to: number];

/** What lies there, and for a part of the kit which. */
interface Taken {
  span: Span;
  part?: PartName;
}

interface Seen {
  /** The foremost first. */
  taken: Taken[];
  /** How many of them no mask covers, not even a clear one, as tips have it. */
  uncovered?: number;
}

/** Of higher things only their parts are tapped. */
const HIGHEST_TARGET = 500;

/**
 * The upper edge, nearest to `wished`, at which a line covers nothing that is read or tapped. It lies
 * between `top` and `bottom`, and off the `others` that float there; where all is full, off these alone.
 * Without `left` it is in the middle of the screen, and beside a window rather than on its paper.
 */
export function clearPlace(
  wished: number,
  line: Size,
  reach: Span,
  left?: number,
  others: readonly Span[] = [],
): number {
  const x = left ?? (uiRoot.width - line.width) / 2;
  const { taken, uncovered } = seenBehind([x, x + line.width]);
  const placeAmong = (things: Taken[]) => {
    const placeOn = (...papers: PartName[]) => {
      const bare = things.filter(({ part }) => !part || !papers.includes(part));
      return gapIn([...bare.map(({ span }) => span), ...others], wished, line.height, reach);
    };
    const beside = left === undefined ? placeOn("sheet") : undefined;
    return beside ?? placeOn("sheet", "window", "inset");
  };
  return (
    placeAmong(taken) ??
    placeAmong(taken.slice(0, uncovered)) ??
    gapIn([...others], wished, line.height, reach) ??
    wished
  );
}

/** The same for a line that may stand there already: its own words are in nobody's way. */
export function clearPlaceOf(
  line: UIObject,
  wished: number,
  reach: Span,
  others: readonly Span[],
): number {
  const { visible } = line;
  line.visible = false;
  const place = clearPlace(wished, line, reach, undefined, others);
  line.visible = visible;
  return place;
}

function gapIn(
  taken: Span[],
  wished: number,
  height: number,
  [top, bottom]: Span,
): number | undefined {
  let [best, free] = [Infinity, top];
  taken.sort(([a], [b]) => a - b);
  for (const [from, to] of [...taken, [bottom, Infinity] as const]) {
    const last = Math.min(from, bottom) - height;
    const place = clamp(wished, free, last);
    if (last >= free && Math.abs(place - wished) < Math.abs(best - wished)) best = place;
    free = Math.max(free, to);
  }
  return best === Infinity ? undefined : best;
}

/** What the open views have between two sides. */
function seenBehind(sides: Span): Seen {
  UIObject.settleAll();
  const seen: Seen = { taken: [] };
  const { ins: manager } = FGUIManager;
  for (const name of [...manager.pageNameOrderList].reverse()) {
    const ui = manager.getPanel(name)?.ui;
    if (ui && ui.alpha > 0 && addTaken(seen, ui, sides)) break;
  }
  return seen;
}

/** True for a view that hides or dims the whole screen behind it. */
function addTaken(seen: Seen, view: UIObject, [left, right]: Span): boolean {
  const visit = (node: DisplayNode, clip: Span, isTouchable: boolean): boolean => {
    if (!node.container.visible) return false;
    if (node.alpha === 1) return look(node, clip, isTouchable);
    // What is just unveiled takes the room that it will have.
    const { scaleX, scaleY } = node;
    node.scale = 1;
    const hidesAll = look(node, clip, isTouchable);
    Object.assign(node, { scaleX, scaleY });
    return hidesAll;
  };
  const look = (node: DisplayNode, clip: Span, isTouchable: boolean): boolean => {
    // In the view's own units: it may still be growing or sliding in.
    const rect = node.localToGlobalRect();
    const place = view.globalToLocalRect(rect.x, rect.y, rect.width, rect.height);
    const top = Math.max(place.y, clip[0]);
    const bottom = Math.min(place.bottom, clip[1]);
    const inside: Span = node.clipped ? [top, bottom] : clip;
    const takesTaps = isTouchable && node.mouseEnabled;
    for (const child of node.children.reverse()) if (visit(child, inside, takesTaps)) return true;
    const isWhole = place.width > uiRoot.width - 1 && place.height > uiRoot.height - 1;
    if (isWhole) {
      const isMask = takesTaps && node.numChildren === 0 && (node.opaque ?? node.isThing);
      if (isMask) seen.uncovered ??= seen.taken.length;
      return isMask && node.isThing;
    }
    const isAside = place.right <= left || place.x >= right;
    if (!isAside && top < bottom && isOfUse(node, place.height)) {
      const part = node instanceof UIPart ? node.part : undefined;
      seen.taken.push({ span: [top, bottom], part });
    }
    return false;
  };
  return visit(view, [0, uiRoot.height], true);
}

function isOfUse(node: DisplayNode, height: number): boolean {
  if (node instanceof UIText) return node.text !== "";
  if (node instanceof UIPart) return !natureOf(node.part).ornament;
  return height < HIGHEST_TARGET && node.listensFor(NodeEvent.CLICK);
}

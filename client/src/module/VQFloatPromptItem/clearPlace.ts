import { natureOf, type PartName } from "../../../../art/parts";
import {
  clamp,
  type DisplayNode,
  NodeEvent,
  type Rectangle,
  type Size,
  Skeleton,
  stage,
  UIImage,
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
  /** So much of the line's width. */
  width: number;
  worth: number;
  part?: PartName;
}

interface Seen {
  /** The foremost first. */
  taken: Taken[];
  /** How many of them no mask covers, not even a clear one, as tips have it. */
  uncovered?: number;
}

/** What it costs to cover a point of it, beside that of a row's or button's ground. */
const WORTH = { floating: 100, words: 10, picture: 3, ground: 1 } as const;
/** Behind a mask, of the same. */
const DIMMED = 0.1;
/** So much may a line cover for each point that it stays nearer to where it is looked for. */
const PER_STEP = 10;
/** Of higher things only their parts are tapped. */
const HIGHEST_TARGET = 500;
/** In parts of the screen's width. A wider picture is the ground on which things stand. */
const WIDEST_THING = 0.7;
const PAPERS: readonly PartName[] = ["sheet", "window", "inset"];

/**
 * The upper edge, nearest to `wished`, at which a line covers nothing that is read, tapped or looked at. It lies
 * between `top` and `bottom`, and off the `others` that float there. Without `left` it is in the middle of the
 * screen, beside a window rather than on its paper, and where all is full it covers as little as it can.
 */
export function clearPlace(
  wished: number,
  line: Size,
  reach: Span,
  left?: number,
  others: readonly Span[] = [],
): number {
  const x = left ?? (uiRoot.width - line.width) / 2;
  const { taken, uncovered = Infinity } = seenBehind([x, x + line.width]);
  const placeAmong = (things: Taken[]) => {
    const placeOn = (...papers: PartName[]) => {
      const bare = things.filter(({ part }) => !part || !papers.includes(part));
      return gapIn([...bare.map(({ span }) => span), ...others], wished, line.height, reach);
    };
    return (left === undefined ? placeOn("sheet") : undefined) ?? placeOn(...PAPERS);
  };
  if (left === undefined) {
    const isSeen = ({ worth }: Taken, at: number) => worth !== WORTH.picture || at < uncovered;
    const costs = taken.map(({ span, width, worth, part }, at) => {
      const isPaper = part !== undefined && PAPERS.includes(part);
      return { span, cost: isPaper ? 0 : width * worth * (at < uncovered ? 1 : DIMMED) };
    });
    for (const span of others) costs.push({ span, cost: line.width * WORTH.floating });
    return placeAmong(taken.filter(isSeen)) ?? leastCovering(costs, wished, line.height, reach);
  }
  // What stands at the edge looks again and again, and would run from each figure that walks by.
  const isOfUse = ({ worth }: Taken) => worth !== WORTH.picture;
  return (
    placeAmong(taken.filter(isOfUse)) ??
    placeAmong(taken.slice(0, uncovered).filter(isOfUse)) ??
    gapIn([...others], wished, line.height, reach) ??
    wished
  );
}

/** Between two rows rather than on one. */
function leastCovering(
  things: { span: Span; cost: number }[],
  wished: number,
  height: number,
  [top, bottom]: Span,
): number {
  const costAt = (place: number) =>
    things.reduce(
      (sum, { span: [from, to], cost }) =>
        sum + cost * Math.max(0, Math.min(to, place + height) - Math.max(from, place)),
      PER_STEP * Math.abs(place - wished),
    );
  const edges = things.flatMap(({ span: [from, to], cost }) =>
    cost > 0 ? [from - height, to] : [],
  );
  const places = new Set([wished, ...edges].map((edge) => clamp(edge, top, bottom - height)));
  let [best, least] = [wished, Infinity];
  for (const place of places) {
    const cost = costAt(place);
    if (cost < least) [best, least] = [place, cost];
  }
  return best;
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

/** What the open views have between two sides, and behind them the scene. */
function seenBehind(sides: Span): Seen {
  UIObject.settleAll();
  const seen: Seen = { taken: [] };
  const { ins: manager } = FGUIManager;
  for (const name of [...manager.pageNameOrderList].reverse()) {
    const ui = manager.getPanel(name)?.ui;
    if (ui && ui.alpha > 0 && addTaken(seen, ui, sides)) return seen;
  }
  if (seen.uncovered === undefined) addFigures(seen, sides);
  return seen;
}

/** The hero, whom he meets, and their names. */
function addFigures({ taken }: Seen, [left, right]: Span): void {
  const visit = (node: DisplayNode) => {
    if (node === uiRoot || !node.container.visible) return;
    const isName = node instanceof UIText && node.text !== "";
    if (!isName && !(node instanceof Skeleton)) return node.children.forEach(visit);
    const { x, y, width, height } = rectOf(node);
    const place = uiRoot.globalToLocalRect(x, y, width, height);
    const across = Math.min(place.right, right) - Math.max(place.x, left);
    if (across > 0)
      taken.push({ span: [place.y, place.bottom], width: across, worth: WORTH.picture });
  };
  visit(stage);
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
    const rect = rectOf(node);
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
    if (isAside || top >= bottom) return false;
    const worth = worthOf(node, place);
    if (worth > 0) {
      const part = node instanceof UIPart ? node.part : undefined;
      const width = Math.min(place.right, right) - Math.max(place.x, left);
      seen.taken.push({ span: [top, bottom], width, worth, part });
    }
    return false;
  };
  return visit(view, [0, uiRoot.height], true);
}

/** A puppet stands on its origin. */
function rectOf(node: DisplayNode): Rectangle {
  const { width, height } = node;
  if (node instanceof Skeleton) return node.localToGlobalRect(-width / 2, -height, width, height);
  return node.localToGlobalRect();
}

function worthOf(node: DisplayNode, { width, height }: Size): number {
  if (node instanceof UIText) return node.text === "" ? 0 : WORTH.words;
  if (node instanceof UIPart) return natureOf(node.part).ornament ? 0 : WORTH.ground;
  if (height < HIGHEST_TARGET && node.listensFor(NodeEvent.CLICK)) return WORTH.ground;
  const isPicture = node instanceof Skeleton || (node instanceof UIImage && node.icon !== "");
  return isPicture && width < WIDEST_THING * uiRoot.width ? WORTH.picture : 0;
}

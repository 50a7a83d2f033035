import {
  clamp,
  type DisplayNode,
  isBehind,
  NodeEvent,
  pathOf,
  Skeleton,
  stage,
  UIButton,
  UIList,
  UIObject,
  UIScrollable,
} from "../../../engine";
import { FWindowAniShell } from "../../src/manager/FGUI/FWindowAniShell";

/** A thumb needs this much, in design units. */
const LEAST = 96;
/** What covers more of the screen is a mask or a scene: any place of it serves. */
const WIDE = 0.4;
/** So much of a control has to be in view, in a list that has scrolled. */
const IN_VIEW = 0.7;
/** Where a control is tried, in fractions of its size. */
const SPOTS = [0.5, 0.15, 0.85].flatMap((y) => [0.5, 0.15, 0.85].map((x) => [x, y] as const));
/** Across the screen, for what is to answer anywhere. */
const ACROSS = [0.06, 0.2, 0.35, 0.5, 0.65, 0.8, 0.94];

/** Others speak of something beside them. */
const INVITES = /^(点一下[，换就]|轻触)/;
const INVITES_ANYWHERE = /(点|点击)(空白处|任意|屏幕)/;

interface Area {
  left: number;
  top: number;
  right: number;
  bottom: number;
}

/**
 * What every scene is held to when it ends: whatever hears a tap can be tapped and is large enough, and
 * words that invite to tap them answer there, or anywhere.
 */
export function checkTaps(): void {
  const faults = tapFaults();
  if (faults.length > 0) console.error(`A finger finds:\n  ${faults.join("\n  ")}`);
}

function tapFaults(): string[] {
  UIObject.settleAll();
  const faults = new Set<string>();
  const visit = (node: DisplayNode, view: Area, isTouchable: boolean) => {
    if (!node.container.visible || node.alpha === 0) return;
    const area = areaOf(node);
    const takesTaps = isTouchable && node.mouseEnabled;
    if (isControl(node)) {
      const fault = takesTaps
        ? faultOf(node, area, view)
        : !isOff(node) && !controlAt(node.parent) && "hears taps and lets them through";
      if (fault) faults.add(`${placeOf(node)} ${fault}`);
    }
    const words = wordsOf(node);
    if (INVITES.test(words) || INVITES_ANYWHERE.test(words)) {
      const fault = faultOfWords(node, words, area, view);
      if (fault) faults.add(`"${words}" of ${placeOf(node)} ${fault}`);
    }
    const inside = node.clipped ? overlap(view, area) : view;
    for (const child of node.children) visit(child, inside, takesTaps);
  };
  const screen = { left: 0, top: 0, right: stage.width, bottom: stage.height };
  for (const window of shownWindows()) visit(window, screen, true);
  return [...faults];
}

/** Those of which a finger can reach anything. */
function shownWindows(): Set<DisplayNode> {
  const windows = across().map(([x, y]) => windowOf(stage.tappedAt(x, y)));
  return new Set(windows.filter((window) => window !== undefined));
}

function faultOf(node: DisplayNode, area: Area, view: Area): string | undefined {
  const seen = overlap(area, view);
  const share = sizeOf(area) > 0 ? sizeOf(seen) / sizeOf(area) : 0;
  if (share < IN_VIEW || sizeOf(area) > WIDE * stage.width * stage.height) return undefined;
  const hits = SPOTS.map(([across, down]) => {
    const x = seen.left + (seen.right - seen.left) * across;
    const y = seen.top + (seen.bottom - seen.top) * down;
    return { hit: stage.tappedAt(x, y), x, y };
  });
  const covers = hits.filter(
    ({ hit }) => !node.contains(hit) && !(hit.swallowsTaps && hit.contains(node)),
  );
  if (covers.length === hits.length) {
    const cover = covers.find(
      ({ hit, x, y }) => windowOf(hit) === windowOf(node) && !isPanelOver(node, hit, x, y),
    );
    return cover && `lies under ${placeOf(cover.hit)}`;
  }
  const stays = ({ hit, x, y }: (typeof covers)[number]) => {
    const window = windowOf(hit);
    if (!window || hit.contains(node) || isFigure(hit)) return false;
    return window !== windowOf(node) || !isPanelOver(node, hit, x, y);
  };
  const over = covers.filter(stays);
  if (over.length > hits.length / 2 && !isOnTheMove(node))
    return `lies mostly under ${placeOf(over[0].hit)}`;
  const thief = tooNear(node, area, view);
  return thief && `is too small for a thumb, beside ${placeOf(thief)}`;
}

/** It walks on, or is in a crowd. */
const isFigure = (node: DisplayNode): boolean =>
  node instanceof Skeleton || node.children.some(isFigure);

/** What scrolls, and what stands in a place that is larger than the screen, comes out from under its cover. */
function isOnTheMove(node: DisplayNode): boolean {
  if (isFigure(node)) return true;
  const moves = (one: DisplayNode) => {
    const { left, right } = areaOf(one);
    return one instanceof UIScrollable || right - left > 1.02 * stage.width;
  };
  let at: DisplayNode | null = node;
  while (at && !moves(at)) at = at.parent;
  return at !== null;
}

/** A button that has nothing to do at the moment: a locked tab, an empty place. */
const isOff = (node: DisplayNode) => node instanceof UIButton && !node.mouseEnabled;

/** It belongs to the same field, or to a panel that hides the node: peeled off, an opaque thing lies there first. */
function isPanelOver(node: DisplayNode, hit: DisplayNode, x: number, y: number): boolean {
  if (hit.parent === node.parent) return true;
  const peeled: DisplayNode[] = [];
  let at = hit;
  while (at !== stage && !node.contains(at) && at.opaque !== true) {
    at.mouseEnabled = false;
    peeled.push(at);
    at = stage.tappedAt(x, y);
  }
  for (const one of peeled) one.mouseEnabled = true;
  return at.opaque === true && isBehind(node, at);
}

/** What has the room that a thumb needs. Where a neighbour is as near, it is shared. */
function tooNear(node: DisplayNode, area: Area, view: Area): DisplayNode | undefined {
  const [x, y] = middleOf(area);
  const reach = LEAST / 2 - 2;
  const spots: [number, number][] = [];
  if (area.right - area.left < LEAST) spots.push([x - reach, y], [x + reach, y]);
  if (area.bottom - area.top < LEAST) spots.push([x, y - reach], [x, y + reach]);
  // Another may lie over its edge, and what is beyond.
  const isFree = ([spotX, spotY]: [number, number]) =>
    holds(view, spotX, spotY) &&
    node.contains(
      stage.tappedAt(
        clamp(spotX, area.left, area.right - 1),
        clamp(spotY, area.top, area.bottom - 1),
      ),
    );
  const beside = spots.filter(isFree).map((spot) => stage.tappedAt(...spot));
  return beside.find((hit) => {
    if (node.contains(hit) || windowOf(hit) !== windowOf(node) || isInNextRow(node, hit))
      return false;
    const other = controlAt(hit);
    if (!other) return !(hit.opaque === true && isBehind(node, hit));
    return other.contains(node) && !isTight(other);
  });
}

/** Between the rows of a list the room is shared, whatever these have there. */
function isInNextRow(node: DisplayNode, hit: DisplayNode): boolean {
  let at: DisplayNode | null = node;
  while (at && !at.contains(hit)) at = at.parent;
  return at instanceof UIList;
}

const isTight = (node: DisplayNode) => {
  const { left, top, right, bottom } = areaOf(node);
  return Math.max(right - left, bottom - top) < 2 * LEAST;
};

function faultOfWords(
  node: DisplayNode,
  words: string,
  area: Area,
  view: Area,
): string | undefined {
  const [x, y] = middleOf(area);
  if (!holds(view, x, y)) return undefined;
  const hit = stage.tappedAt(x, y);
  const window = windowOf(node);
  if (windowOf(hit) !== window) return undefined;
  if (!controlAt(hit)) return `does not answer: there lies ${placeOf(hit)}`;
  if (!INVITES_ANYWHERE.test(words)) return undefined;
  const dead = across()
    .map(([atX, atY]) => stage.tappedAt(atX, atY))
    .find((one) => windowOf(one) === window && !controlAt(one) && one.opaque !== true);
  return dead && `is not true of ${placeOf(dead)}`;
}

/** What acts on a tap that reaches `hit`. */
function controlAt(hit: DisplayNode | null): DisplayNode | undefined {
  let at = hit;
  while (at && !at.swallowsTaps && !isControl(at)) at = at.parent;
  return at ?? undefined;
}

function isControl(node: DisplayNode): boolean {
  if (node === stage || node instanceof FWindowAniShell) return false;
  return node.draggable || node.listensFor(NodeEvent.CLICK) || node.listensFor(NodeEvent.DOWN);
}

function windowOf(node: DisplayNode): DisplayNode | undefined {
  let at: DisplayNode | null = node;
  while (at && !(at instanceof FWindowAniShell)) at = at.parent;
  return at ?? undefined;
}

const across = () =>
  ACROSS.flatMap((y) => ACROSS.map((x) => [stage.width * x, stage.height * y] as const));

const wordsOf = (node: DisplayNode): string =>
  "plainText" in node ? String(node.plainText).replaceAll("\n", " ") : "";

/** From its window on. */
const placeOf = (node: DisplayNode): string =>
  pathOf(node)
    .replace(/^uiRoot\/\w+\//, "")
    .replace(/^(\w+)\/\1\//, "$1/");

function areaOf(node: DisplayNode): Area {
  const { x, y, right, bottom } = node.localToGlobalRect();
  return { left: x, top: y, right, bottom };
}

const middleOf = ({ left, top, right, bottom }: Area): [number, number] => [
  (left + right) / 2,
  (top + bottom) / 2,
];

const holds = ({ left, top, right, bottom }: Area, x: number, y: number): boolean =>
  x >= left && y >= top && x < right && y < bottom;

const sizeOf = ({ left, top, right, bottom }: Area): number =>
  Math.max(0, right - left) * Math.max(0, bottom - top);

const overlap = (a: Area, b: Area): Area => ({
  left: Math.max(a.left, b.left),
  top: Math.max(a.top, b.top),
  right: Math.min(a.right, b.right),
  bottom: Math.min(a.bottom, b.bottom),
});

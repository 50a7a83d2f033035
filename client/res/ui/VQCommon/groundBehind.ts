import { colours, type PartName, type State } from "../../../../art/parts";
import {
  clamp,
  type DisplayNode,
  lerp,
  type UIObject,
  UILoader,
  UIScrollable,
} from "../../../../engine";
import { UIPart } from "./parts";

type Palette = readonly string[];

/** The parts that lists lie on: their colours, and how far from the top and the foot these begin to change. */
const GROUNDS: Partial<Record<PartName, [palette: Palette, top: number, bottom: number]>> = {
  window: [colours.paper, 86, 86],
  dialog: [colours.paper, 86, 86],
  sheet: [colours.paper, 74, 28],
  inset: [colours.inset, 30, 26],
  row: [colours.row, 32, 32],
  tip: [colours.tip, 40, 40],
  headedTip: [colours.tip, 126, 40],
  itemTip: [colours.tip, 220, 40],
  plaque: [colours.plaque, 0, 0],
  storyBox: [["#FFFBEF", "#F6E9CB"], 48, 48],
};

const PAPERS: ReadonlySet<PartName> = new Set(["window", "dialog", "sheet", "inset", "row"]);

const ROWS: Partial<Record<State, Palette>> = {
  selected: colours.rowSelected,
  done: colours.rowDone,
  disabled: colours.rowDone,
};

/**
 * The colour at a point of `node` of the nearest part that is the ground of a box around it. Where no part
 * is, but all is of one colour, the list says so by its mark "ground"; "" leaves its edges hard.
 */
function groundBehind(node: UIObject, x: number, y: number): string | undefined {
  if (typeof node.marks.ground === "string") return node.marks.ground || undefined;
  const point = node.localToGlobal(x, y);
  const part = partBehind(node, point);
  const ground = part && GROUNDS[part.part];
  if (!ground) return undefined;
  const [palette, top, bottom] = ground;
  const down = part.globalToLocal(point.x, point.y).y;
  return colourAt(ROWS[part.state] ?? palette, (down - top) / (part.height - top - bottom));
}

/** Whether `box` lies on something to read from, and on no picture. */
export function isOnPaper(box: UIObject): boolean {
  const part = partBehind(box, box.localToGlobal(box.width / 2, box.height / 2));
  return part !== undefined && PAPERS.has(part.part);
}

function partBehind(node: DisplayNode, point: { x: number; y: number }): UIPart | undefined {
  let branch = node;
  for (let box = node.parent; box; branch = box, box = box.parent) {
    const part = groundOf(box) ?? groundUnder(branch, box, point);
    if (part) return part;
    if (box.children.some(isPicture)) return undefined;
  }
  return undefined;
}

const isPicture = (child: DisplayNode): boolean =>
  child instanceof UILoader && child.placement.inset === 0 && child.visible;

const groundOf = ({ children }: DisplayNode): UIPart | undefined =>
  children.find((child): child is UIPart => child instanceof UIPart && child.placement.inset === 0);

/** A sheet that is pinned on the screen, with the list and its neighbours on top of it. */
function groundUnder(
  branch: DisplayNode,
  { children }: DisplayNode,
  point: { x: number; y: number },
): UIPart | undefined {
  return children.slice(0, children.indexOf(branch)).findLast((child): child is UIPart => {
    if (!(child instanceof UIPart) || child.part !== "sheet" || !child.visible) return false;
    const { x, y } = child.globalToLocal(point.x, point.y);
    return x >= 0 && x <= child.width && y >= 0 && y <= child.height;
  });
}

function colourAt(palette: Palette, share: number): string {
  // A window that is scaled to nothing has no places.
  const at = clamp(share || 0, 0, 1) * (palette.length - 1);
  const [from, to] = [palette[Math.floor(at)], palette[Math.ceil(at)]];
  const channels = [1, 3, 5].map((start) => {
    const [a, b] = [from, to].map((colour) => Number.parseInt(colour.slice(start, start + 2), 16));
    const mixed = Math.round(lerp(a, b, at % 1));
    return mixed.toString(16).padStart(2, "0");
  });
  return `#${channels.join("")}`;
}

UIScrollable.groundBehind = groundBehind;

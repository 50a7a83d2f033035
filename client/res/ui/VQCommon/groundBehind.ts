import { colours, type PartName, type State } from "../../../../art/parts";
import { clamp, lerp, type UIObject, UIScrollable } from "../../../../engine";
import { UIPart } from "./parts";

type Palette = readonly string[];

/** The parts that lists lie on: their colours, and how far from the top and the foot these begin to change. */
const GROUNDS: Partial<Record<PartName, [palette: Palette, top: number, bottom: number]>> = {
  window: [colours.paper, 86, 86],
  dialog: [colours.paper, 86, 86],
  sheet: [colours.paper, 74, 28],
  inset: [colours.inset, 30, 26],
  row: [colours.row, 32, 32],
  tip: [colours.tip, 126, 40],
  itemTip: [colours.tip, 220, 40],
};

const ROWS: Partial<Record<State, Palette>> = {
  selected: colours.rowSelected,
  done: colours.rowDone,
  disabled: colours.rowDone,
};

/** The colour at a point of `node` of the nearest part that is the ground of a box around it. */
function groundBehind(node: UIObject, x: number, y: number): string | undefined {
  for (let box = node.parent; box; box = box.parent) {
    const part = box.children.find(
      (child): child is UIPart => child instanceof UIPart && child.placement.inset === 0,
    );
    if (!part) continue;
    const ground = GROUNDS[part.part];
    if (!ground) return undefined;
    const [palette, top, bottom] = ground;
    const point = node.localToGlobal(x, y);
    const down = part.globalToLocal(point.x, point.y).y;
    return colourAt(ROWS[part.state] ?? palette, (down - top) / (part.height - top - bottom));
  }
  return undefined;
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

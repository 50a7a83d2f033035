/*
 * Draws the square grounds on which items lie, with the rings, covers and frames that belong to
 * them. A `draw` takes the wished size, state and quality and returns its shapes with the margins
 * around and within them. The shapes are joined from back to front, so their order in the sum is
 * the order of painting. `chosen` is shared by `cell`, `cellRing` and `emptyCell`, which therefore
 * show the same ring and need the same room for it.
 */
import {
  at,
  circle,
  glow,
  horizontal,
  ink,
  inside,
  type Paint,
  path,
  rect,
  vertical,
} from "../svg";
import { around } from "../things/brush";
import { disc, framed, line, sign, spread, traced, white } from "./brush";
import { all, type Design } from "./part";
import { colours, qualities, texts } from "./theme";

/** The best things have a frame of three colours, aslant. */
function rainbow(side: number, radius: number): string {
  // A square turned by 45 degrees covers an upright one only if its side is at least 1.414 times
  // as long. For 160 that is 226.3, and 227.2 is taken; less would leave the corners bare.
  const long = side * 1.42;
  const band = rect(-long / 2, -long / 2, long, long, 0, vertical("#FF9AD5", "#FFE08A", "#8FF0E6"));
  return inside(
    rect(2, 2, side - 4, side - 4, radius - 2, ink),
    at(side / 2, side / 2, band, { rotate: -45 }),
  );
}

const hooks = (side: number, inset: number, k: number): string => {
  // Counts from the middle of the cell, since the hook is turned about 0, 0 before `at` moves it
  // there, and so it is negative: a side of 160 and an inset of 14.67 give -65.
  const corner = Math.round(inset - side / 2);
  const hook = line(`M${corner} ${corner + 18 * k}V${corner}h${18 * k}`, colours.gold[0], 4 * k);
  return at(side / 2, side / 2, around(4, hook));
};

const chosen = (side: number): string =>
  traced(-8, -8, side + 16, side + 16, Math.round(side * 0.15) + 8, colours.gold[1], 7);

/** An item lies on it, and its count in the lower right corner. */
const cell: Design = {
  size: [160, 160],
  states: ["pressed", "selected"],
  // The shadow is the lowest layer and the veil of a pressed cell the highest. Quality 5 and above
  // gets hooks, and 7 the rainbow as well, which has to come after the frame and before the
  // ground.
  draw({ width: side, state, quality = 1 }) {
    const { light, dark, edge } = qualities[quality];
    const ground = quality === 7 ? vertical("#7A2A9A", "#C0449A", "#E58A5A") : vertical(dark, edge);
    // The fine measures are meant for a side of 144 and grow with it: at 160 the shadow lies 5.56
    // lower, and `over` leaves 9 below for it.
    const k = side / 144;
    const radius = Math.round(side * 0.15);
    // At least 5, so that small cells keep a visible frame: 160 gives 8, while 80 would give 4 and
    // gets 5.
    const border = Math.max(5, Math.round(side * 0.05));
    const inner = side - 2 * border;
    const isChosen = state === "selected";
    return {
      drawing:
        rect(-1, 5 * k, side + 2, side + 2, radius + 2, ink, { opacity: 0.3 }) +
        (isChosen ? chosen(side) : "") +
        framed(0, 0, side, side, radius, vertical(light, dark)) +
        (quality === 7 ? rainbow(side, radius) : "") +
        rect(border, border, inner, inner, radius - border * 0.6, ground) +
        glow(side / 2, side * 0.46, side * 0.46, side * 0.44, light, 0.55) +
        path(
          `M${border + radius / 2} ${border}H${side * 0.62}L${border} ${side * 0.62}V${border + radius / 2}Q${border} ${border} ${border + radius / 2} ${border}Z`,
          white,
          { opacity: 0.13 },
        ) +
        (quality >= 5 ? hooks(side, border + 6 * k, k) : "") +
        (state === "pressed" ? rect(0, 0, side, side, radius, ink, { opacity: 0.25 }) : ""),
      // Its outline stays smooth on a card that hangs aslant.
      over: isChosen ? all(12) : [3, 3, 3, 3 + Math.ceil(5 * k)],
      inset: all(side * 0.12),
      label: [border, side - 40 * k, side - border - 9 * k, 40 * k],
      text: { ...texts.count, size: Math.max(30, Math.round(34 * k)) },
    };
  },
};

/** Around the cell that is chosen. */
const cellRing: Design = {
  size: [160, 160],
  draw: ({ width: side }) => ({ drawing: chosen(side), over: all(12) }),
};

/** Around the medal, or any other round thing, that is chosen. */
const medalRing: Design = {
  size: [112, 112],
  // The line is 7 thick on a radius 8 larger than the medal, so it ends 11.5 outside, just within
  // the 12 of `over`.
  draw: ({ width: side }) => ({
    drawing: circle(side / 2, side / 2, side / 2 + 8, "none", {
      stroke: colours.gold[1],
      "stroke-width": 7,
    }),
    over: all(12),
  }),
};

/** Over an item and its cell: done when it is claimed, disabled while it is locked. */
const cellCover: Design = {
  size: [160, 160],
  states: ["done", "disabled"],
  draw({ width: side, state }) {
    const middle = side / 2;
    // A state without a mark gets the veil alone.
    const marks: Record<string, string> = {
      done:
        disc(middle, middle, side * 0.24, vertical("#8CE0C2", "#2F9580"), "#FFF8E8", 5) +
        sign("tick", middle, middle, side * 0.34, white),
      disabled: sign("lock", middle, middle, side * 0.44),
    };
    return {
      drawing:
        rect(0, 0, side, side, Math.round(side * 0.15), ink, { opacity: 0.55 }) +
        (marks[state] ?? ""),
      over: all(2),
    };
  },
};

/** Runs over a cell of the highest quality now and then. */
const gleam: Design = {
  size: [90, 160],
  draw: ({ width, height }) => ({
    drawing: path(
      `M${width * 0.5} 0H${width}L${width * 0.5} ${height}H0Z`,
      horizontal([0, white, 0], [0.5, white, 0.7], [1, white, 0]),
    ),
  }),
};

/** Nothing lies here yet; new where something can be put. */
const emptyCell = (ground: string[], edge: string, mark: string): Design => ({
  size: [160, 160],
  states: ["new", "selected", "disabled"],
  draw({ width: side, state }) {
    const middle = side / 2;
    const marks: Record<string, string> = {
      new: sign("plus", middle, middle, side * 0.55, mark),
      disabled: sign("lock", middle, middle, side * 0.44),
    };
    const radius = Math.round(side * 0.15);
    const isChosen = state === "selected";
    return {
      drawing:
        (isChosen ? chosen(side) : "") +
        framed(0, 0, side, side, radius, vertical(...ground), edge, 4) +
        (marks[state] ?? ""),
      over: isChosen ? all(12) : all(2),
    };
  },
});

/** What a collectible lies on, as many cells wide and high as it is. */
const tray: Design = {
  size: [232, 116],
  states: ["selected"],
  draw({ width, height, state, quality = 1 }) {
    const { light, dark, edge } = qualities[quality];
    const isChosen = state === "selected";
    // Selection replaces only the outer rim; the inner frame and the thin line keep the colours of
    // the quality.
    const rim = isChosen ? [colours.gold[0]!, colours.gold[1]!] : [light, dark];
    return {
      drawing:
        rect(0, 4, width, height, 18, ink, { opacity: 0.34 }) +
        framed(0, 0, width, height, 18, spread(rim, height, 40)) +
        framed(8, 8, width - 16, height - 16, 12, spread([dark, edge], height - 16, 34), edge, 2) +
        traced(13, 13, width - 26, height - 26, 9, light, 2, 0.5),
      over: [2, 2, 2, 6],
      corners: all(46),
    };
  },
};

/**
 * In the order light, dark, edge, as `ring` also builds them from a quality: it takes the third
 * for the inner line.
 */
const ringColours = {
  gold: ["#FFE9A0", "#D98F25", "#8C4F12"],
  red: ["#FFB09A", "#C93824", "#74190E"],
};

/** Around a portrait and over its edge; in the colours of a quality if there is one. */
const ring = (kind: keyof typeof ringColours): Design => ({
  size: [132, 132],
  // `quality` has no default here, unlike in `cell`: without one the colours of `kind` are used.
  // Only the width is read, so the part must be square.
  draw({ width, quality }) {
    const r = width / 2;
    const metal = quality
      ? [qualities[quality].light, qualities[quality].dark, qualities[quality].edge]
      : ringColours[kind];
    const round = (y: number, radius: number) =>
      `M${r - radius} ${y}a${radius} ${radius} 0 1 1 ${2 * radius} 0a${radius} ${radius} 0 1 1 ${-2 * radius} 0Z`;
    const ringLine = (radius: number, colour: Paint, thick: number) =>
      circle(r, r, radius, "none", { stroke: colour, "stroke-width": thick });
    // The even-odd rule leaves out what both circles cover, so the shadow does not darken the
    // portrait. At 132 it reaches down to 141, hence the 9 in `over`; the sliver left at the top,
    // 5 high, is hidden by the ring.
    return {
      drawing:
        path(round(r + 7, r + 2) + round(r, r), ink, { opacity: 0.35, "fill-rule": "evenodd" }) +
        ringLine(r - 4.5, vertical(...metal), 9) +
        ringLine(r, ink, 4) +
        ringLine(r - 9, metal[2]!, 3) +
        circle(r, r, r - 9, "none", { stroke: ink, "stroke-width": 3, opacity: 0.35 }),
      over: [2, 2, 2, 9],
      inset: all(8),
    };
  },
});

export const cellParts = {
  cell,
  cellRing,
  medalRing,
  cellCover,
  gleam,
  tray,
  emptyCell: emptyCell(["#E3D0A6", "#EFE0BF"], "#BC9C66", "#B08D55"),
  emptyCellOnDark: emptyCell(["#0B2432", "#0F2D3E"], "#3F7288", "#5E93A3"),
  portraitRing: ring("gold"),
  enemyRing: ring("red"),
} satisfies Record<string, Design>;

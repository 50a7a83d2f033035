/*
 * Draws horizontal bars with their fills and step marks, a slider with its knob, and an upright
 * scroll track and thumb, all as SVG text. Each `draw` works from the size it is handed, so caps
 * and corners follow the height, or the width where a part stands upright. Groove and fill are
 * separate designs that meet only through the groove's inset. Nothing is kept between calls.
 */
import { circle, ink, path, rect, vertical } from "../svg";
import { disc, fill, framed, line, white } from "./brush";
import { all, type Design, ends, type Sides } from "./part";
import { texts } from "./theme";

/** The groove that a fill lies in, 40 high with a number, 24 to 30 without. */
const bar: Design = {
  size: [400, 40],
  draw({ width, height }) {
    // At 40 high an edge of 5 on both sides leaves 30, the height the fills are designed at; at 24
    // an edge of 4 leaves 16.
    const edge = height >= 30 ? 5 : 4;
    return {
      drawing: framed(0, 0, width, height, height / 2, vertical("#0A1620", "#1E3B4B")),
      over: all(2),
      inset: all(edge),
      text: texts.number,
      corners: ends(height, Math.ceil(height / 2)),
    };
  },
};

/** What is full of a bar. It lies in the bar's content and is at least as long as high. */
const filling = (...palette: string[]): Design => ({
  size: [250, 30],
  // The shine is 12 shorter than the fill, so a fill much shorter than its height would give it no
  // width. At 30 high the cap's radius is 15 and the corner takes 16, one past the curve.
  draw: ({ width, height }) => ({
    drawing:
      rect(0, 0, width, height, height / 2, fill(palette)) +
      rect(6, height * 0.1, width - 12, height * 0.28, 4, white, { opacity: 0.5 }),
    corners: ends(height, Math.ceil(height / 2) + 1),
  }),
});

/** Cuts a bar into steps. */
const barSteps: Design = {
  size: [390, 30],
  // Lines stand only between steps: a count of 4 at 390 wide gives 97.5, 195 and 292.5, and a
  // count of 1 gives none.
  draw: ({ width, height, count }) => ({
    drawing: Array.from({ length: count - 1 }, (_, i) =>
      path(`M${(width * (i + 1)) / count} 0V${height}`, "none", { stroke: ink, "stroke-width": 3 }),
    ).join(""),
  }),
};

/** Full of gold up to its knob. */
const slider: Design = {
  size: [530, 26],
  draw: ({ width, height }) => ({
    drawing: framed(0, 0, width, height, height / 2, vertical("#B99A64", "#DCC59A"), "#7A5A2E"),
    over: all(2),
    inset: all(4),
    corners: ends(height, 14),
  }),
};

const sliderKnob: Design = {
  size: [66, 66],
  states: ["pressed", "disabled"],
  draw({ width, state }) {
    const r = width / 2;
    const isShut = state === "disabled";
    const face = isShut
      ? vertical("#EDEBE4", "#A6A397")
      : vertical("#FFF6CF", "#FFC23B", "#E08A12");
    // The shadow ends at (r + 5) + (r + 1), which is 6 below the box, so the last side of `over`
    // has to be larger than the others.
    return {
      drawing:
        circle(r, r + 5, r + 1, ink, { opacity: 0.25 }) +
        disc(r, r, r, face, isShut ? "#55524A" : "#6B3406", 5) +
        circle(r, r, state === "pressed" ? 17 : 12, white, { opacity: 0.65 }),
      over: [3, 3, 3, 7],
    };
  },
};

/**
 * Sides run left, top, right, bottom. Half the width on either side leaves nothing to stretch
 * across, so only the length between the two ends grows.
 */
const upright = (width: number, end: number): Sides => [width / 2, end, width / 2, end];

const scrollTrack: Design = {
  size: [14, 600],
  draw: ({ width, height }) => ({
    drawing: rect(0, 0, width, height, width / 2, "#B99A64", { opacity: 0.35 }),
    corners: upright(width, 8),
  }),
};

const scrollThumb: Design = {
  size: [14, 160],
  states: ["pressed"],
  draw({ width, height, state }) {
    const face = state === "pressed" ? "#FFC53D" : "#CDA365";
    // Half the width makes round caps, and the light line starts and stops where they do: at 14 by
    // 160 it runs from 7 to 153.
    const r = width / 2;
    return {
      drawing:
        framed(0, 0, width, height, r, face, "#7A5A2E", 3) +
        line(`M${r - 2} ${r}V${height - r}`, white, 3, { opacity: 0.5 }),
      over: all(2),
      corners: upright(width, 10),
    };
  },
};

export const barParts = {
  bar,
  goldFill: filling("#FFF0A0", "#FFB72E", "#E07F10"),
  jadeFill: filling("#C6F7A6", "#5CC46A", "#2C8A4C"),
  cinnabarFill: filling("#FFB09A", "#E8543A", "#B02A1A"),
  violetFill: filling("#E8D0FF", "#A774E6", "#6F3FB4"),
  azureFill: filling("#BDEBFA", "#4CA6D8", "#2470A8"),
  shieldFill: filling("#FFFFFF", "#D3F1FB", "#8CC7E0"),
  lossFill: filling("#FFF6DC", "#FFDF9C", "#F3B962"),
  barSteps,
  slider,
  sliderKnob,
  scrollTrack,
  scrollThumb,
} satisfies Record<string, Design>;

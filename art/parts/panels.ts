import { ink, outline, path, rect, vertical } from "../svg";
import { bitten, fill, framed, line, rivet, spread, sunk, traced, white } from "./brush";
import { all, type Design, ends, type Sides } from "./part";
import { colours, onDark, onPaper, qualities, texts, veils } from "./theme";

/** The shadow of what floats over a screen: three shapes, each larger by a step. */
const floating = (width: number, height: number, radius: number, step: number, lower: number) =>
  [3 * step, 2 * step, step]
    .map((more) => {
      const [wide, high] = [width + 2 * more, height + 2 * more];
      return rect(-more, lower - more, wide, high, radius + more, ink, { opacity: 0.14 });
    })
    .join("");

/** Azure frame, gold line and paper, with rivets in the bitten corners. */
const frame = (width: number, height: number): string =>
  floating(width, height, 34, 7, 16) +
  framed(0, 0, width, height, 34, spread(colours.frame, height, 86), ink, 7) +
  traced(9, 9, width - 18, height - 18, 26, "#BFE3EA", 3, 0.35) +
  line(bitten(20, 20, width - 40, height - 40, 48), colours.goldLine, 6) +
  path(
    bitten(28, 28, width - 56, height - 56, 46),
    spread(colours.paper, height - 56, 58),
    outline(ink, 6),
  ) +
  line(bitten(40, 40, width - 80, height - 80, 42), "#DCC290", 3) +
  [31, width - 31].flatMap((x) => [31, height - 31].map((y) => rivet(x, y, 15))).join("");

const window: Design = {
  size: [1036, 1900],
  draw: ({ width, height }) => ({
    drawing: frame(width, height),
    over: [21, 5, 21, 37],
    inset: [56, 90, 56, 74],
    corners: all(86),
  }),
};

/** A window for one question. `heightLines` fill its paper. */
const dialog: Design = {
  size: [960, 836],
  draw: ({ width, height }) => ({
    drawing: frame(width, height),
    over: [21, 5, 21, 37],
    inset: [70, 90, 70, 72],
    corners: all(86),
  }),
};

/** The paper of a growth page: it rises from the lower edge of the screen and ends below it. */
const sheet: Design = {
  size: [1080, 1010],
  draw({ width, height }) {
    const high = height + 60;
    const azure = spread(colours.frame, high, 74, 60);
    const paper = spread(["#FFFBEF", "#FAF0D9", "#F0DFBA"], high, 46, 88);
    return {
      drawing:
        rect(-20, -14, width + 40, high, 40, ink, { opacity: 0.25 }) +
        framed(-14, 0, width + 28, high, 44, azure, ink, 7) +
        traced(-6, 18, width + 12, high, 34, colours.goldLine, 6) +
        framed(10, 28, width - 20, high, 30, paper, ink, 6),
      over: [0, 14, 0, 0],
      inset: [56, 76, 56, 40],
      corners: [48, 74, 48, 0],
    };
  },
};

/** The title of a window: 60 above its upper edge, as wide as asked without its tails. */
const ribbon: Design = {
  size: [420, 112],
  draw({ width, height }) {
    const middle = height / 2;
    const tail = (x: number, side: number) =>
      `M${x - 46 * side} 26H${x + 30 * side}V${height + 6}H${x - 46 * side}L${x - 20 * side} ${middle + 16}Z`;
    const pin = (x: number) => `M${x} ${middle - 9}l9 9l-9 9l-9-9Z`;
    return {
      drawing:
        path(tail(0, 1) + tail(width, -1), vertical("#A62A1A", "#6E160C"), outline(ink, 5)) +
        path(bitten(0, 8, width, height, 22), ink, { opacity: 0.3 }) +
        path(bitten(0, 0, width, height, 22), fill(colours.ribbon), outline(ink, 6)) +
        line(bitten(9, 9, width - 18, height - 18, 18), "#FFCF66", 4) +
        line(`M34 ${middle}h22M${width - 34} ${middle}h-22`, "#FFCF66", 5) +
        path(pin(66) + pin(width - 66), "#FFE9A0"),
      over: [49, 3, 49, 9],
      inset: [100, 9, 100, 9],
      text: texts.title,
      corners: ends(height, 80),
    };
  },
};

/** Beside what is tapped. A head of that height is in the colours of the quality. */
const tip = (head = 0): Design => ({
  size: [440, 350],
  draw({ width, height, quality }) {
    const { dark, edge } = quality ? qualities[quality] : { dark: "#3C819D", edge: "#1C4A62" };
    const foot = head + 8;
    const shine = Math.min(300, width - 40);
    const shape = (right: string) => `M8 ${foot}V40Q8 8 40 8${right}Z`;
    const hasHead = head > 0 && height >= foot + 40;
    const corners: Sides = hasHead ? [304, foot + 6, 40, 40] : all(40);
    const top =
      path(shape(`H${width - 40}Q${width - 8} 8 ${width - 8} 40V${foot}`), vertical(dark, edge)) +
      path(shape(`H${shine}L${shine - Math.round(head * 0.7)} ${foot}`), white, { opacity: 0.1 }) +
      rect(8, foot - 2, width - 16, 5, 0, "#FFEFA8", { opacity: 0.8 });
    return {
      drawing:
        floating(width, height, 36, 6, 12) +
        framed(0, 0, width, height, 36, spread(colours.tip, height, corners[1], 40), ink, 6) +
        (hasHead ? top : "") +
        traced(9, 9, width - 18, height - 18, 28, "#FFCF66", 4, 0.75),
      over: [18, 6, 18, 30],
      inset: [40, foot + 32, 40, 32],
      label: [36, 10, width - 72, head || height - 20],
      text: {
        size: 50,
        weight: 700,
        fill: "#FFF6DC",
        align: "left",
        stroke: { colour: edge, width: 9 },
      },
      corners,
    };
  },
});

/** A value in a tip: every other one is selected, which is darker. */
const tipLine: Design = {
  size: [780, 58],
  states: ["selected"],
  draw: ({ width, height, state }) => ({
    drawing: rect(0, 0, width, height, 14, veils.strip.colour, {
      opacity: state === "selected" ? 0.38 : 0.18,
    }),
    inset: [24, 0, 24, 0],
    text: { size: 36, weight: 400, fill: onDark.second, align: "left" },
    corners: all(16),
  }),
};

/** Sunk into paper: rewards, numbers, an empty list. */
const inset: Design = {
  size: [820, 246],
  draw: ({ width, height }) => ({
    drawing: sunk(0, 0, width, height),
    over: all(2),
    inset: all(24),
    text: { size: 36, weight: 400, fill: onPaper.second },
    corners: all(30),
  }),
};

/** A line around a hint on paper. It hides nothing: what comes up over others stands on a `tip`. */
const hintBox: Design = {
  size: [384, 140],
  draw: ({ width, height }) => ({
    drawing: traced(0, 0, width, height, 24, "#DCC290", 4),
    over: all(2),
    inset: all(16),
    text: { size: 34, weight: 400, fill: onPaper.second },
    corners: all(26),
  }),
};

export const panelParts = {
  window,
  dialog,
  sheet,
  ribbon,
  tip: tip(),
  headedTip: tip(112),
  itemTip: tip(206),
  tipLine,
  inset,
  hintBox,
} satisfies Record<string, Design>;

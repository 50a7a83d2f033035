import { circle, ellipse, ink, outline, path, rect, vertical } from "../svg";
import { star } from "../things/brush";
import { disc, fill, framed, line, sign, traced, white } from "./brush";
import { all, type Design, ends, type Wish } from "./part";
import { colours, onDark, qualities, texts, veils } from "./theme";

const bold = { weight: 700 } as const;

const red = (width: number, height: number, face = ["#FF8B6B", "#E0301F"]): string =>
  rect(-1, 3, width + 2, height + 2, height / 2 + 1, ink, { opacity: 0.35 }) +
  framed(0, 0, width, height, height / 2, fill(face), "#FFF8E8");

/** There is something to claim or read: on the upper right corner of a part. */
const dot = (face?: string[]): Design => ({
  size: [30, 30],
  draw: ({ width, height }) => ({
    drawing: red(width, height, face) + ellipse(11, 10, 5, 3.5, white, { opacity: 0.7 }),
    over: [2, 2, 2, 5],
  }),
});

/** Something can be raised. */
const upDot: Design = {
  size: [30, 30],
  draw: ({ width, height }) => ({
    drawing: red(width, height, ["#7CCBF6", "#2B73C4"]) + path("M15 6l8 10h-5v7h-6v-7H7z", white),
    over: [2, 2, 2, 5],
  }),
};

const redCount: Design = {
  size: [40, 40],
  draw: ({ width, height }) => ({
    drawing: red(width, height),
    over: [2, 2, 2, 5],
    text: { size: 30, ...bold, fill: white },
    corners: ends(height, 20),
  }),
};

const chips = {
  red: [["#F0644A", "#B8301F"], white],
  gold: [["#FFE27C", "#F0A024"], "#6B3406"],
  azure: [["#3F8FA8", "#245E78"], white],
  jade: [["#4DB394", "#2A8270"], white],
  dark: [["#5C2C04", "#5C2C04"], "#FFD98A"],
} as const;

/** A word on a small coloured ground, 28 wider than its text. */
const chip = (kind?: keyof typeof chips): Design => ({
  size: [88, 44],
  draw({ width, height, quality = 1 }) {
    const { dark, edge } = qualities[quality];
    const [ground, text] = kind ? chips[kind] : [[dark, edge], "#FFF3CE"];
    return {
      drawing: framed(0, 0, width, height, 10, fill(ground), kind === "dark" ? ground[0] : ink, 3),
      over: all(2),
      text: { size: 30, ...bold, fill: text },
      corners: ends(height, 12),
    };
  },
});

/** How long an entrance stays: over the lower edge of its medal. */
const timeTag: Design = {
  size: [88, 42],
  draw: ({ width, height }) => ({
    drawing: framed(0, 0, width, height, height / 2, "#7A1E12"),
    over: all(2),
    text: { size: 30, ...bold, fill: "#FFE9A0" },
    corners: ends(height, 22),
  }),
};

/** Below a portrait. */
const levelTag: Design = {
  size: [68, 40],
  draw: ({ width, height }) => ({
    drawing: framed(0, 0, width, height, height / 2, "#0F222E", "#E9B64A", 3),
    over: all(2),
    text: { size: 30, ...bold, fill: "#FFE9A0" },
    corners: ends(height, 21),
  }),
};

/** What something costs, over the scene: the sign and the number. */
const priceLine: Design = {
  size: [176, 62],
  draw: ({ width, height }) => ({
    drawing:
      rect(0, 0, width, height, height / 2, ink) +
      traced(4, 4, width - 8, height - 8, height / 2 - 4, colours.goldLine, 4),
    inset: [28, 9, width - 72, 9],
    label: [76, 0, width - 100, height],
    text: { size: 40, ...bold, fill: white, align: "left" },
    corners: ends(height, 34),
  }),
};

/** How much there is of a currency; disabled if more of it cannot be bought. */
const currency: Design = {
  size: [282, 64],
  states: ["pressed", "disabled"],
  draw({ width, height, state }) {
    const isSold = state !== "disabled";
    const [x, y] = [width - 32, height / 2];
    const jade = state === "pressed" ? ["#4DB394", "#2A8270"] : ["#8CE0C2", "#2F9580"];
    return {
      drawing:
        rect(14, 0, width - 14, height, y, veils.strip.colour, { opacity: 0.86 }) +
        traced(16, 2, width - 18, height - 4, y - 2, "#A9D3D8", 2.5, 0.28) +
        (isSold ? disc(x, y, 24, fill(jade)) + sign("plus", x, y, 42, white) : ""),
      inset: [-12, -4, width - 60, -4],
      label: [62, 0, width - (isSold ? 122 : 84), height],
      text: { size: 34, ...bold, fill: onDark.main },
      corners: ends(height, 50, 62),
    };
  },
};

/** On what is not open yet. */
const padlock: Design = {
  size: [48, 48],
  draw: ({ width }) => ({ drawing: sign("lock", width / 2, width / 2, width) }),
};

/** On the upper left corner of goods: one character. */
const pennant: Design = {
  size: [60, 56],
  draw: ({ width, height }) => ({
    drawing: path(
      `M0 0H${width}V${height}L${width / 2} ${height - 14}L0 ${height}Z`,
      vertical("#F2694C", "#B8301F"),
      outline(ink, 5),
    ),
    over: all(3),
    inset: [0, 0, 0, 12],
    text: { size: 32, ...bold, fill: "#FFF6DC" },
  }),
};

/** So many things side by side, counted from 1, each in the middle of its place. */
const row = (
  { width, height, count }: Wish,
  draw: (x: number, r: number, number: number) => string,
): string =>
  Array.from({ length: count }, (_, i) =>
    draw(Math.round(((i + 0.5) * width) / count), height / 2, i + 1),
  ).join("");

const stars = (dull: string, edge: string): Design => ({
  size: [280, 54],
  draw: (wish) => ({
    drawing: row(wish, (x, r, number) => {
      const isLit = number <= wish.value;
      return path(
        star(x, r * 1.08, r, r * 0.45),
        isLit ? fill(colours.gold) : dull,
        outline(isLit ? ink : edge, r > 18 ? 5 : 4),
      );
    }),
    over: [3, 4, 3, 3],
  }),
});

/** One star, gold or in the colours of a quality. A large one may bear a number. */
const singleStar: Design = {
  size: [44, 44],
  draw({ width, quality }) {
    const r = width / 2;
    const face = quality ? [qualities[quality].light, qualities[quality].dark] : colours.gold;
    return {
      drawing: path(star(r, r * 1.08, r, r * 0.52), fill(face), outline(ink, r > 18 ? 5 : 4)),
      over: [3, 4, 3, 3],
      inset: [0, r * 0.2, 0, 0],
      text: texts.number,
    };
  },
};

/** Energy and other things that are counted one by one. */
const beads: Design = {
  size: [320, 52],
  draw: (wish) => ({
    drawing: row(wish, (x, r, number) => {
      const shape = `M${x} 0L${x + r - 2} ${r}L${x} ${2 * r}L${x + 2 - r} ${r}Z`;
      if (number > wish.value) return path(shape, "#0D2A3B", outline("#3F7288", 5));
      return (
        path(shape, vertical("#D6FFF2", "#43C4A8"), outline("#0B3A38", 5)) +
        path(`M${x} 8L${x + 10 - r} ${r}H${x}Z`, white, { opacity: 0.5 })
      );
    }),
    over: all(3),
  }),
};

/** Which page is open: the one with the number `value`. */
const pageDots: Design = {
  size: [200, 20],
  draw: (wish) => ({
    drawing: row(wish, (x, r, number) =>
      number === wish.value
        ? framed(x - r * 1.7, 0, r * 3.4, r * 2, r, fill(colours.gold), ink, 3)
        : circle(x, r, r * 0.8, "#7FA9B5", outline(ink, 3)),
    ),
    over: all(2),
  }),
};

/** The steps of a way: those done are ticked, and the lit line runs up to the last of them. */
const steps: Design = {
  size: [480, 44],
  draw(wish) {
    const { width, height, count, value } = wish;
    const step = width / count;
    const way = (length: number, colour: string, thick: number) =>
      line(`M${step / 2} ${height / 2}h${Math.max(length, 0) * step}`, colour, thick);
    return {
      drawing:
        way(count - 1, ink, 14) +
        way(count - 1, "#C9AE7C", 6) +
        way(value - 1, colours.gold[1], 6) +
        row(wish, (x, r, number) =>
          number <= value
            ? disc(x, r, r, vertical("#8CE0C2", "#2F9580")) + sign("tick", x, r, r * 1.5)
            : disc(x, r, r * 0.86, vertical("#FBF1DA", "#DCC59A"), "#7A5A2E"),
        ),
      over: all(3),
    };
  },
};

export const markParts = {
  redDot: dot(),
  greenDot: dot(["#A4EA82", "#2F9540"]),
  upDot,
  redCount,
  chip: chip(),
  redChip: chip("red"),
  goldChip: chip("gold"),
  azureChip: chip("azure"),
  jadeChip: chip("jade"),
  darkChip: chip("dark"),
  timeTag,
  levelTag,
  priceLine,
  currency,
  padlock,
  pennant,
  stars: stars("#D3C19A", "#A88F5E"),
  starsOnDark: stars("#173E52", ink),
  star: singleStar,
  beads,
  pageDots,
  steps,
} satisfies Record<string, Design>;

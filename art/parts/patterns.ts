import { glow, horizontal, ink, inside, path, radial, rect } from "../svg";
import { line } from "./brush";
import { all, type Design } from "./part";
import { colours, qualities } from "./theme";

const whole = Math.round;

/** A band of square spirals, as on old bronze. */
export function fret(x: number, y: number, width: number, height: number): string {
  const count = Math.floor(width / (height * 1.5));
  const step = width / count;
  const turn = [
    [0, 0],
    [0.78, 0],
    [0.78, 0.72],
    [0.3, 0.72],
    [0.3, 0.36],
    [0.54, 0.36],
  ] as const;
  const spiral = (i: number): string => {
    const at = (u: number, v: number) =>
      `${+(x + (i + u) * step).toFixed(1)} ${+(y + v * height).toFixed(1)}`;
    return `M${at(0, 1)}${turn.map(([u, v]) => `L${at(u, v)}`).join("")}M${at(0, 1)}L${at(1, 1)}`;
  };
  return Array.from({ length: count }, (_, i) => spiral(i)).join("");
}

const fretBand = (colour: string, thick: number, opacity: number): Design => ({
  size: [1068, 20],
  ornament: true,
  draw: ({ width, height }) => ({
    drawing: line(fret(0, 0, width, height), colour, thick, { opacity }),
    over: [2, 2, 2, 2],
  }),
});

/** A closed curve around a hill of an old map. */
export function heightLine(
  x: number,
  y: number,
  r: number,
  phase: number,
  corners: number,
): [x: number, y: number][] {
  return Array.from({ length: corners }, (_, corner) => {
    const angle = (corner * 2 * Math.PI) / corners;
    const reach =
      r * (1 + 0.16 * Math.sin(2 * angle + phase) + 0.09 * Math.sin(3 * angle + 2 * phase));
    return [x + reach * 1.35 * Math.cos(angle), y + reach * Math.sin(angle)];
  });
}

/** Some of them, each a little larger. */
function hill(x: number, y: number, rings: number, step: number, phase: number): string {
  const curve = (r: number): string => {
    const points = heightLine(x, y, r, phase, 16);
    const middle = (i: number) => {
      const [[a, b], [c, d]] = [points[i % 16]!, points[(i + 1) % 16]!];
      return `${whole((a + c) / 2)} ${whole((b + d) / 2)}`;
    };
    const bends = points.map((_, i) => {
      const [px, py] = points[(i + 1) % 16]!;
      return `Q${whole(px)} ${whole(py)} ${middle(i + 1)}`;
    });
    return `M${middle(0)}${bends.join("")}`;
  };
  return Array.from({ length: rings }, (_, i) => curve(step * (i + 1))).join("");
}

/** Height lines of an old map, within a shape: they fill empty paper, but never lie behind a list. */
export function heightLines(width: number, height: number, shape: string): string {
  const step = Math.min(width, height) * 0.075;
  const hills =
    hill(width * 0.83, height * 0.78, 6, step, 1.1) +
    hill(width * 0.12, height * 0.22, 5, step, 4.2);
  return inside(shape, line(hills, "#CDB07A", 3, { opacity: 0.34 }));
}

/** Between the parts of a view, lying or standing. */
const separator = (colour: string): Design => ({
  size: [924, 4],
  draw: ({ width, height }) => ({
    drawing: rect(0, 0, width, height, Math.min(width, height) / 2, colour),
    corners: all(2),
  }),
});

/** Behind what was won: turns slowly. */
const rays: Design = {
  size: [1400, 1400],
  soft: true,
  ornament: true,
  draw({ width }) {
    const r = width / 2;
    const point = (angle: number) =>
      `${whole(r + r * Math.cos(angle))} ${whole(r + r * Math.sin(angle))}`;
    const ray = (i: number): string => {
      const angle = (i * Math.PI) / 7;
      return `M${r} ${r}L${point(angle - 0.09)}L${point(angle + 0.09)}Z`;
    };
    const light = radial([0, "#FFE9A0", 0.5], [0.5, "#FFE9A0", 0.2], [1, "#FFE9A0", 0]);
    return { drawing: path(Array.from({ length: 14 }, (_, i) => ray(i)).join(""), light) };
  },
};

/** Light around a treasure, in the colour of its quality, or of a lamp. */
const light: Design = {
  size: [300, 300],
  soft: true,
  ornament: true,
  draw: ({ width, height, quality }) => ({
    drawing: glow(
      width / 2,
      height / 2,
      width / 2,
      height / 2,
      quality ? qualities[quality].light : "#FFB25A",
    ),
  }),
};

/** Beside a heading that is longer than the gap of `headingLine`: runs out to the left, or to the right when selected. */
const headingTail: Design = {
  size: [300, 24],
  states: ["selected"],
  draw({ width, height, state }) {
    const y = height / 2;
    const colour = colours.sandLine;
    const isRight = state === "selected";
    const x = isRight ? 9 : width - 9;
    const fade = isRight
      ? horizontal([0, colour], [0.4, colour], [1, colour, 0])
      : horizontal([0, colour, 0], [0.6, colour], [1, colour]);
    return {
      drawing:
        rect(isRight ? 9 : 0, y - 2, width - 9, 4, 0, fade) +
        path(`M${x} ${y - 9}l9 9l-9 9l-9-9Z`, colours.gold[2]),
    };
  },
};

/** Runs out on both sides of a heading, which stands in the gap. */
const headingLine: Design = {
  size: [600, 24],
  draw({ width, height }) {
    const [y, end] = [height / 2, width / 2 - 110];
    const gem = (x: number) => path(`M${x} ${y - 9}l9 9l-9 9l-9-9Z`, colours.gold[2]);
    const colour = colours.sandLine;
    return {
      drawing:
        rect(0, y - 2, end, 4, 0, horizontal([0, colour, 0], [0.6, colour], [1, colour])) +
        rect(
          width - end,
          y - 2,
          end,
          4,
          0,
          horizontal([0, colour], [0.4, colour], [1, colour, 0]),
        ) +
        gem(end) +
        gem(width - end),
      inset: [end + 16, 0, end + 16, 0],
    };
  },
};

export const patternParts = {
  lightFret: fretBand("#8FC0C4", 3, 0.28),
  goldFret: fretBand("#E9B64A", 4, 0.5),
  heightLines: {
    size: [872, 748],
    ornament: true,
    finest: 0.5, // faint lines, as large as a window
    draw: ({ width, height }) => ({
      drawing: heightLines(width, height, rect(0, 0, width, height, 20, ink)),
    }),
  },
  separator: separator(colours.sandLine),
  darkSeparator: separator("#0A2230"),
  headingTail,
  headingLine,
  rays,
  light,
} satisfies Record<string, Design>;

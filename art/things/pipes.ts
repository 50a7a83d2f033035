/** The circuit of oil pipes: tiles of 132, drawn around their middle, evenly lit so that they can turn. */
import { at, type Box, circle, ellipse, glow, ink, path, rect, vertical } from "../svg";
import { dots, fine, inked, line } from "../scenes/brush";

export const tileBox: Box = [-66, -66, 132, 132];

interface Oil {
  light: string;
  deep: string;
}

/** By the code of a flow's colours; "0" is an empty pipe. */
const oils: Record<string, Oil | undefined> = {
  "0": { light: "#24485A", deep: "#12303F" },
  b: { light: "#A5DCFF", deep: "#2B86D4" },
  g: { light: "#B8F58E", deep: "#3FA04A" },
  r: { light: "#FFB09A", deep: "#DE3F2C" },
  bg: { light: "#A8F6EE", deep: "#1FA7A0" },
  br: { light: "#E3BCFF", deep: "#8A48CE" },
  gr: { light: "#FFEBA0", deep: "#E79A16" },
};

const oilOf = (code: string): Oil => oils[code] ?? { light: "#FFF6DC", deep: "#C79A5E" };

const BEND = "M0 -70V-34Q0 0 34 0H70";
const STRAIGHT = "M0 -70V70";

/** The ring by which a pipe meets the next tile, at the upper edge. */
const collar = rect(-29, -66, 58, 17, 6, "#E9B64A", fine) + line("M-19 -57H19", "#FFF0B8", 4);

const ring = (sides: number[]): string =>
  sides.map((side) => at(0, 0, collar, { rotate: side * 90 })).join("");

/** A pipe of glass in brass, with what runs in it. */
function tube(d: string, code: string): string {
  const { light, deep } = oilOf(code);
  const isEmpty = code === "0";
  return (
    line(d, ink, 52) +
    line(d, "#C98A2E", 42) +
    line(d, "#FFD978", 34) +
    line(d, ink, 28) +
    line(d, deep, 22) +
    line(d, light, isEmpty ? 5 : 8, { opacity: isEmpty ? 0.7 : 0.95 })
  );
}

const shapes: Record<string, { paths: string[]; sides: number[] } | undefined> = {
  zhi: { paths: [STRAIGHT], sides: [0, 2] },
  san: { paths: [STRAIGHT, "M0 0H70"], sides: [0, 1, 2] },
  wan: { paths: [BEND], sides: [0, 1] },
};

/** A pipe of one flow in one of its states. */
export function pipe(family: string, state: number, code: string): string {
  const { paths, sides } = shapes[family] ?? shapes.zhi!;
  return at(0, 0, tube(paths.join(""), code) + ring(sides), { rotate: state * 90 });
}

/** One of the two strands of a double pipe: `strand` 0 has the upper side. */
export function strand(family: string, state: number, which: number, code: string): string {
  if (family === "si")
    return at(0, 0, tube(STRAIGHT, code) + ring([0, 2]), { rotate: which === 0 ? 0 : 90 });
  // State 0 joins up with right and down with left, state 1 right with down and left with up.
  const turns = state === 0 ? [0, 180] : [270, 90];
  return at(0, 0, tube("M0 -70V-52Q0 0 52 0H70", code) + ring([0, 1]), { rotate: turns[which] });
}

/** Only the oil, bright: it is laid over a pipe for a moment. */
export function pipeFlash(family: string, state: number): string {
  if (family === "qi" || family === "zhong") return glow(0, 0, 66, 66, "#FFF2C4");
  const d = { zhi: STRAIGHT, wan: BEND, san: `${STRAIGHT}M0 0H70`, si: `${STRAIGHT}M-70 0H70` }[
    family
  ];
  const both = "M0 -70V-52Q0 0 52 0H70M0 70V52Q0 0 -52 0H-70";
  return at(
    0,
    0,
    line(d ?? both, "#FFD27A", 34, { opacity: 0.5 }) + line(d ?? both, "#FFFBE8", 16),
    {
      rotate: state * 90,
    },
  );
}

/** The tank from which the oil comes; it has its spout at a side, from 0 up. */
export function oilTank(side: number, code: string): string {
  const { light, deep } = oilOf(code);
  return (
    at(0, 0, tube("M0 -70V0", code) + ring([0]), { rotate: side * 90 }) +
    circle(0, 4, 47, ink, { opacity: 0.35 }) +
    circle(0, 0, 46, vertical("#FFE59A", "#E0942A", "#A85F14"), inked) +
    circle(0, 0, 34, deep, fine) +
    path("M-34 0Q-17 -12 0 -2T34 -2A34 34 0 0 1 -34 0Z", light, { opacity: 0.85 }) +
    dots("-12 12, 10 18, 16 -14", 4, "#fff", { opacity: 0.7 }) +
    dots("-32 -32, 32 -32, 32 32, -32 32", 5, "#FFF0B8", fine)
  );
}

/** A lamp: dim and asleep until its own oil has come. */
export function oilLamp(side: number, code: string, isLit: boolean): string {
  const { light, deep } = oilOf(code);
  const glass = isLit ? vertical("#FFFBE8", light, deep) : vertical(deep, "#12303F");
  return (
    (isLit ? glow(0, 2, 66, 66, light) : "") +
    at(0, 0, tube("M0 -70V-20", isLit ? code : "0") + ring([0]), { rotate: side * 90 }) +
    ellipse(0, 44, 34, 9, ink, { opacity: 0.35 }) +
    rect(-20, -48, 40, 14, 5, "#E9B64A", fine) +
    path("M-24 -36H24Q46 -30 46 2T24 38H-24Q-46 32 -46 2T-24 -36Z", glass, inked) +
    line("M-16 -32Q-28 2 -16 34M16 -32Q28 2 16 34M0 -34V36", isLit ? deep : light, 4, {
      opacity: 0.5,
    }) +
    rect(-20, 34, 40, 12, 5, "#E9B64A", fine) +
    (isLit
      ? dots("-12 0, 12 0", 6, ink) +
        path("M-9 12H9Q8 24 0 24T-9 12Z", "#A62A1A", fine) +
        dots("-25 12, 25 12", 6, "#FF8B6B", { opacity: 0.7 })
      : line("M-18 4Q-12 10 -6 4M6 4Q12 10 18 4", "#FFF6DC", 5))
  );
}

export const slab = (): string =>
  rect(-64, -64, 128, 128, 14, vertical("#23495C", "#193A4C")) +
  rect(-64, -64, 128, 128, 14, "none", { stroke: "#0C1A24", "stroke-width": 4, opacity: 0.55 }) +
  line("M-50 -57H50", "#5E93A6", 4, { opacity: 0.4 }) +
  dots("-50 -50, 50 -50, 50 50, -50 50", 4, "#0C1A24", { opacity: 0.5 });

/** What belongs to the soul lamps: plates, their cells, the stones that lie on them, and the soul fire. */
import {
  at,
  type Box,
  circle,
  ellipse,
  glow,
  ink,
  outline,
  path,
  radial,
  rect,
  vertical,
} from "../svg";
import { dots, fine, inked, line } from "../scenes/brush";

/**
 * Four steps of one colour, from highlight to deepest shadow, so that stones, plates and flames of
 * the same number match.
 */
interface Hue {
  light: string;
  main: string;
  dark: string;
  deep: string;
}

/** By `HorcruxColor`: blue, red, green. */
const hues: Hue[] = [
  { light: "#C4ECFF", main: "#58AEEB", dark: "#245FB0", deep: "#123A72" },
  { light: "#FFD6B8", main: "#F47A4C", dark: "#B5301F", deep: "#6E1710" },
  { light: "#DCF7B4", main: "#6DC06A", dark: "#257A48", deep: "#12492E" },
];

/**
 * Colours count from 1. Anything outside the list, 0 included, falls back to the first hue, so
 * callers for whom 0 has a meaning must test it themselves, as `soulFire` does.
 */
const hueOf = (colour: number): Hue => hues[colour - 1] ?? hues[0];

const CELL = 76;
/**
 * From the start of one cell to the start of the next, which leaves 99 - 76 = 23 between them.
 */
const PITCH = 99;
/** The outline, and the little that a face overhangs its cell. */
const EDGE = 8;

/** Columns and rows of each shape. */
const shapes = [
  [1, 1],
  [2, 1],
  [1, 2],
  [2, 2],
  [3, 1],
  [1, 3],
] as const;

/**
 * Shapes count from 0, unlike colours, and an unknown one becomes a single cell. One cell measures
 * 76 + 16 = 92, two 191 and three 290, so shape 1 gives -8, -8, 191, 92. The origin stays at the
 * corner of the first cell, which lets a stone be placed by its cell.
 */
export function stoneBox(shape: number): Box {
  const [columns, rows] = shapes[shape] ?? shapes[0];
  const length = (cells: number) => (cells - 1) * PITCH + CELL + 2 * EDGE;
  return [-EDGE, -EDGE, length(columns), length(rows)];
}

/** One polished piece over all its cells, with a sleeper in it. */
export function soulStone(shape: number, colour: number): string {
  const { light, main, dark, deep } = hueOf(colour);
  const [, , width, height] = stoneBox(shape);
  // Takes the edge off again, which leaves the size of the stone itself.
  const [wide, high] = [width - 2 * EDGE, height - 2 * EDGE];
  const [x, y] = [wide / 2, high / 2];
  // Finds the cells back from the size, one glow for each. The last cell has no gap after it,
  // hence the added 0.3: 76 gives 1.07, 175 gives 2.07 and 274 gives 3.07, which round to 1, 2 and
  // 3.
  const facets = Array.from({ length: Math.round(wide / PITCH + 0.3) }, (_, column) =>
    Array.from({ length: Math.round(high / PITCH + 0.3) }, (_, row) =>
      circle(
        column * PITCH + CELL / 2,
        row * PITCH + CELL / 2,
        30,
        radial([0, light, 0.55], [1, light, 0]),
      ),
    ).join(""),
  ).join("");
  // The bright body is 9 shorter than the dark one beneath it, which leaves a lip at the foot as
  // thickness. The sleeping face sits at the middle of the whole stone, not of a cell. The gleam
  // takes a third of the width but at most 34, so it is about 25 on a single cell.
  return (
    rect(0, 0, wide, high, 24, deep, outline(ink, 9)) +
    rect(0, 0, wide, high - 9, 24, vertical(light, main, dark)) +
    facets +
    line(`M${x - 20} ${y - 2}q7 8 14 0M${x + 6} ${y - 2}q7 8 14 0`, deep, 5) +
    line(`M${x - 5} ${y + 11}q5 5 10 0`, deep, 4) +
    ellipse(x - 25, y + 9, 6, 4, "#FF9C88", { opacity: 0.7 }) +
    ellipse(x + 25, y + 9, 6, 4, "#FF9C88", { opacity: 0.7 }) +
    line(`M17 14h${Math.min(34, wide / 3)}M${wide - 18} 15h.1`, "#fff", 7, { opacity: 0.75 })
  );
}

/**
 * A cell of 76 with 4 around it, enough for the half of its outline that falls outside.
 */
export const cellBox: Box = [-4, -4, 84, 84];

/** A hollow that waits for a stone. */
export const plateCell = (): string =>
  rect(0, 0, CELL, CELL, 22, "#1A2A34", outline(ink, 5)) +
  rect(5, 9, CELL - 10, CELL - 14, 17, vertical("#0D1820", "#33505E"), { opacity: 0.9 }) +
  line("M22 68H54", "#A9D0D8", 4, { opacity: 0.5 });

/** Clay, slate, iron, copper, gilt, white jade. */
const materials = [
  ["#D8A878", "#A06A42", "#5E3420"],
  ["#9FBAC2", "#5E7F8C", "#2C4654"],
  ["#8C949C", "#555F6A", "#262E38"],
  ["#F0A876", "#B5603A", "#5E2818"],
  ["#FFE9A0", "#D9982A", "#7E4A10"],
  ["#FFFDF4", "#CFE0D4", "#7FA098"],
];

const HALF = 440;
/**
 * Taller than wide by 20, because the tray's shadow lies 22 lower and reaches y 462.
 */
export const plateBox: Box = [-HALF - 10, -HALF - 10, 2 * HALF + 20, 2 * HALF + 40];

/** A round tray; the drawing area of the cells fits into its floor. */
export function soulPlate(material: number, colour: number): string {
  // Materials also count from 1, and an unknown one becomes the first.
  const [light, main, dark] = materials[material - 1] ?? materials[0];
  // Renamed because `light`, `main` and `dark` already belong to the material here.
  const { light: shine, main: glaze, dark: shade, deep } = hueOf(colour);
  // Points 15 degrees apart on a circle of 420, written as "x y" pairs for `dots`; the first is
  // `420 0`.
  const petals = Array.from({ length: 24 }, (_, at24) => {
    const turn = (at24 * Math.PI) / 12;
    return `${Math.round(420 * Math.cos(turn))} ${Math.round(420 * Math.sin(turn))}`;
  }).join(", ");
  // Eight gems, 45 degrees apart and starting at 22.5, so each falls midway between two of the
  // dots. The turn is the gem's own angle plus 90, which points its upper tip outwards: the first
  // stands at 22.5 and turns by 112.5.
  const gems = Array.from({ length: 8 }, (_, at8) => {
    const turn = ((at8 + 0.5) * Math.PI) / 4;
    return at(
      420 * Math.cos(turn),
      420 * Math.sin(turn),
      path("M0-19L17 0L0 19L-17 0Z", vertical(shine, glaze, shade), fine) +
        line("M-4-7L0-12", "#fff", 4, { opacity: 0.8 }),
      { rotate: at8 * 45 + 112.5 },
    );
  }).join("");
  // Goes from the shadow inwards, each circle leaving a ring of the one before. The rim lies
  // between 400 and 440, so dots and gems at 420 run along its middle; changing one radius means
  // checking the others.
  return (
    circle(0, 22, HALF, ink, { opacity: 0.4 }) +
    circle(0, 10, HALF, dark, inked) +
    circle(0, 0, HALF, vertical(light, main, dark), inked) +
    circle(0, 0, 400, vertical(dark, main), fine) +
    circle(0, 0, 390, radial([0, shade], [1, deep]), fine) +
    glow(0, 0, 386, 386, glaze, 0.45) +
    circle(0, 0, 376, "none", { stroke: shine, "stroke-width": 4, opacity: 0.35 }) +
    dots(petals, 8, light, { opacity: 0.75 }) +
    gems +
    line("M-300-296A420 420 0 0 1-120-406M-84-416A424 424 0 0 1-60-420", "#fff", 10, {
      opacity: 0.5,
    })
  );
}

/**
 * Fits the glow, which reaches x 56 and y -86, and the shadow, which ends at y 50.
 */
export const fireBox: Box = [-56, -86, 112, 136];

/** A bowl of the ring; `colour` 0 has no flame yet. */
export function soulFire(colour: number): string {
  const { light, main, dark } = hueOf(colour);
  // Without a colour there is only a bare wick, and the blue that `hueOf` returns for 0 is not
  // used.
  const flame = colour
    ? glow(0, -26, 56, 60, main, 0.9) +
      path(
        "M0-78C26-46 34-22 22 0Q0 16-22 0C-38-26-10-36 0-78Z",
        vertical(light, main, dark),
        fine,
      ) +
      path("M1-46C16-26 16-12 9-2Q0 4-9-2C-18-16-3-24 1-46Z", "#FFFDF0") +
      line("M-9-14q4 4 7 0M3-14q4 4 7 0", dark, 4)
    : line("M0-6V-22", "#33505E", 7);
  // The flame follows the bowl's opening so that it rises in front of it.
  return (
    ellipse(0, 42, 44, 8, ink, { opacity: 0.4 }) +
    path("M-40 2Q-34 38 0 40Q34 38 40 2Z", vertical("#F2C878", "#B0722C", "#6E3E14"), inked) +
    ellipse(0, 2, 41, 11, colour ? vertical(dark, main) : "#2A1A14", fine) +
    flame +
    line("M-24 18Q0 28 24 18", "#FFF3C4", 4, { opacity: 0.6 })
  );
}

/**
 * The vessel stands on y 0 and nearly all of it lies above, up to the tip of the smoke at -424.
 */
export const vesselBox: Box = [-214, -430, 428, 450];

/** The great censer of the summon, with a face in its smoke. */
export const soulVessel = (): string =>
  ellipse(0, 4, 170, 26, ink, { opacity: 0.4 }) +
  glow(0, -320, 180, 110, "#8FE0F0", 0.7) +
  path(
    "M0-424C70-352 92-296 58-246Q0-206-58-246C-98-306-26-330 0-424Z",
    vertical("#F0FFFF", "#9FE6F2", "#3F9CC4"),
    inked,
  ) +
  line("M-28-286q9 10 18 0M12-286q9 10 18 0", "#123A72", 7) +
  line("M-7-264q8 8 16 0", "#123A72", 6) +
  path("M-110-6L-92-60H-50L-62-6ZM110-6L92-60H50L62-6Z", vertical("#B0722C", "#5E3414"), inked) +
  path("M-156-200Q-170-46 0-44Q170-46 156-200Z", vertical("#F2C878", "#B0722C", "#6E3E14"), inked) +
  path(
    "M-158-192C-214-202-214-272-160-266M158-192C214-202 214-272 160-266",
    "none",
    outline(ink, 30),
  ) +
  path(
    "M-158-192C-214-202-214-272-160-266M158-192C214-202 214-272 160-266",
    "none",
    outline("#D9982A", 18),
  ) +
  rect(-174, -230, 348, 40, 16, vertical("#FFEFA8", "#E0A030"), inked) +
  ellipse(0, -230, 150, 17, vertical("#1B4055", "#58AEEB"), fine) +
  circle(0, -122, 40, vertical("#A6E6C8", "#2A8270"), inked) +
  line("M-16-134h20M14-134h.1", "#fff", 7, { opacity: 0.7 }) +
  line("M-120-160Q-110-90-64-72M120-160Q110-90 64-72", "#FFF3C4", 6, { opacity: 0.55 }) +
  dots("-108 -210, -54 -210, 54 -210, 108 -210", 8, "#E24A32", fine);

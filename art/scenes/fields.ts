import { type Box, circle, path, rect } from "../svg";
import { line } from "./brush";
import { lay } from "./iso";
import { type Picture, picture } from "./picture";

/** The open country of the strategy maps, which has no joints: a field runs on into the next one. */
const around: Box = [-98, -58, 196, 116];

/** From hollow to hill, in the shade and in the sun. */
const grass = [
  "#35725F",
  "#3A7965",
  "#40816A",
  "#47896E",
  "#4F9273",
  "#5B9D7A",
  "#68A882",
  "#77B38B",
];

/** Wider than its cell and ragged, so that two shades of grass meet like grass. */
const tuftedEdge =
  "M-8-6Q6-14 18-7Q34-13 48-6Q64-13 78-7Q94-13 106-6Q113 10 107 22Q113 38 106 50Q113 66 107 80Q112 96 106 107Q92 113 78 107Q62 113 50 107Q34 113 20 107Q6 113-7 107Q-13 92-7 78Q-13 62-7 48Q-13 34-7 20Q-13 6-8-6Z";

const worn =
  "M-10 4Q10-4 26 3Q44-3 58 4Q78-3 110 4Q114 30 108 50Q113 74 109 97Q84 104 64 97Q44 103 28 97Q8 103-10 96Q-14 74-8 52Q-13 28-10 4Z";

const blades = (x: number, y: number, colour: string): string =>
  line(`M${x} ${y}l-10-5M${x} ${y}l-8-11M${x} ${y}l-2-13`, colour, 4);

const toneOf = (light: number): string => grass[Math.min(grass.length - 1, Math.max(0, light))]!;

/** `light` counts the shades of the grass from 0; what grows depends on the variant, and 0 is bare. */
export function meadow(light: number, variant: number): Picture {
  const [shade, bright] = [toneOf(light - 1), toneOf(light + 2)];
  const growth = [
    "",
    blades(40, 44, bright) + blades(70, 76, bright),
    path("M20 40Q40 22 66 34Q88 48 74 68Q50 84 28 70Q12 56 20 40Z", shade, { opacity: 0.5 }),
    blades(30, 66, bright) +
      circle(62, 34, 5, "#FFF3CF") +
      circle(74, 46, 4, "#F5B8C8") +
      circle(54, 50, 4, "#FFE08A"),
  ][variant % 4];
  return picture(lay(path(tuftedEdge, toneOf(light)) + growth), around);
}

/** A trodden way over the grass; `sides` are the edges, over which it goes on. */
export function lane(light: number, variant: number): Picture {
  const pebbles = [
    [24, 30],
    [66, 22],
    [80, 70],
    [38, 76],
  ].map(([x = 0, y = 0], i) =>
    (i + variant) % 3 ? circle(x, y, 5 - (i % 2), "#E4CB9A", { opacity: 0.8 }) : "",
  );
  return picture(
    lay(
      rect(-1, -1, 102, 102, 0, toneOf(light)) +
        path(worn, "#B89C6C") +
        path(
          ["M10 52Q40 40 84 54Q60 66 10 52Z", "M52 12Q66 44 50 84Q38 50 52 12Z", ""][variant % 3]!,
          "#A3885A",
        ) +
        pebbles.join(""),
    ),
    around,
  );
}

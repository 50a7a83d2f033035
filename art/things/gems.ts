/*
 * Draws gemstones as strings of SVG shapes around the point 0,0. Six stones hand a corner list and
 * a Material to `cut`, which works out the facets and their light; the two rounded ones are put
 * together directly from curves. Pieces are painted in the order they are joined, so outlines come
 * last.
 */
import { path, polygon } from "../svg";
import {
  azure,
  cinnabar,
  disc,
  glint,
  gold,
  jade,
  line,
  material,
  shade,
  shape,
  shine,
  violet,
  type Material,
} from "./brush";

type Point = [x: number, y: number];

/**
 * The keys `obsidian`, `amber` and `moonstone` in `gems` create no variables, so inside those
 * functions the names still mean these materials.
 */
const obsidian = material("#8C98AE", "#3C4660", "#161C2C");
const amber = material("#FFE08A", "#F59A2A", "#A84A0A");
const moonstone = material("#FFFFFF", "#CFE4F5", "#8FA5D8");

/** Cuts a stone: every side of the outline gets a facet, lit from the upper left. */
function cut(outline: Point[], { fill, light }: Material, table = 0.56): string {
  // The flat top is the outline shrunk towards 0,0 and raised by 2: with a table of 0.5, the
  // corner -20,-46 becomes -10,-25.
  const inner = outline.map(([x, y]): Point => [x * table, y * table - 2]);
  const facets = outline.map((corner, i) => {
    const next = (i + 1) % outline.length;
    // The sum of two corners points from 0,0 towards the middle of their side, so outlines must
    // surround 0,0 and list their corners in order.
    const middle = Math.atan2(corner[1] + outline[next]![1], corner[0] + outline[next]![0]);
    // Brightest at -2.1 radians, the upper left since y grows downwards. A level top side lies at
    // -1.57, giving cos(0.53), about 0.86, and a shine of 0.52.
    const brightness = Math.cos(middle + 2.1);
    const facet = polygon([corner, outline[next]!, inner[next]!, inner[i]!]);
    return brightness > 0 ? shine(facet, brightness * 0.6) : shade(facet, -brightness * 0.36);
  });
  // The facets cover the inner half of the first outline, so it is drawn again without a fill at
  // the end.
  return (
    shape(polygon(outline), fill) +
    facets.join("") +
    path(polygon(inner), light, { opacity: 0.75 }) +
    path(polygon([inner[0]!, inner[1]!, inner.at(-2)!, inner.at(-1)!]), "#FFFFFF", {
      opacity: 0.5,
    }) +
    shape(polygon(outline), "none")
  );
}

/**
 * Corner 0 points straight up when `turn` is 0. With 8 corners and a turn of 0.5 the first and
 * last stand at 22.5 degrees either side of the top, which makes the top side level.
 */
const regular = (corners: number, r: number, turn = 0): Point[] =>
  Array.from({ length: corners }, (_, i): Point => {
    const angle = ((i + turn) * 2 * Math.PI) / corners - Math.PI / 2;
    return [r * Math.cos(angle), r * Math.sin(angle)];
  });

/** Eight stones, told apart by cut and colour. */
export const gems = {
  ruby: () => cut(regular(8, 46, 0.5), cinnabar),
  emerald: () =>
    cut(
      [
        [-20, -46],
        [20, -46],
        [34, -32],
        [34, 32],
        [20, 46],
        [-20, 46],
        [-34, 32],
        [-34, -32],
      ],
      jade,
      0.5,
    ),
  sapphire: () => cut(regular(6, 47), azure),
  topaz: () =>
    cut(
      [
        [0, -47],
        [18, -24],
        [34, 4],
        [32, 26],
        [16, 42],
        [-16, 42],
        [-32, 26],
        [-34, 4],
        [-18, -24],
      ],
      gold,
    ),
  amethyst: () =>
    cut(
      [
        [-22, -38],
        [22, -38],
        [46, -10],
        [0, 46],
        [-46, -10],
      ],
      violet,
      0.5,
    ),
  obsidian: () =>
    cut(
      [
        [0, -46],
        [14, -18],
        [44, 30],
        [22, 36],
        [0, 44],
        [-22, 36],
        [-44, 30],
        [-14, -18],
      ],
      obsidian,
      0.46,
    ),
  amber: () =>
    shape(
      "M-12-42C14-50 44-30 44-2C46 26 22 44-6 42C-34 40-48 16-42-8C-38-26-28-38-12-42Z",
      amber.fill,
    ) +
    shape("M-6 16C-14 2 2-16 18-14C20 2 8 18-6 16Z", "#8A4A08", 0) +
    line("M-14 24L8-4M0 6V-4M6 0H14", "#5E2E0E", 3) +
    shine("M-34-6C-32-24-20-34-4-35C-16-26-24-16-24 2Z", 0.75) +
    shine("M32 10C30 22 22 30 12 33C20 26 25 18 26 10Z", 0.4),
  moonstone: () =>
    disc(0, 0, 43, moonstone.fill) +
    shape("M6-26A27 27 0 1 0 26 10A21 21 0 0 1 6-26Z", "#FFFFFF", 0) +
    shade("M40-6C42 20 20 42-8 40C20 32 34 16 40-6Z", 0.12) +
    glint(16, -12, 12, "#FFE9A0") +
    disc(0, 0, 43, "none"),
};

export type Gem = keyof typeof gems;

import { at, type Box, element, hash, ink, type Paint, path, rect, vertical } from "../../svg";
import { fine, gold, inked, line } from "../brush";
import { chance, lit, type Ramp } from "../light";

/** A whole screen. Long phones show all of it, others the part from 0 to 2160. */
export const screen: Box = [0, -120, 1080, 2400];

export const backdrop = (...colours: string[]): string =>
  rect(0, -120, 1080, 2400, 0, vertical(...colours));

/**
 * Over a room that others just like it follow: one leaves it through the same haze by which one came.
 * Their margins lie over each other, so it is thick before them.
 */
export const hazyEnds = (haze: string): string =>
  rect(0, -120, 1080, 400, 0, vertical([0.6, haze, 1], [1, haze, 0])) +
  rect(0, 1600, 1080, 680, 0, vertical([0, haze, 0], [0.4, haze, 0.75], [0.63, haze, 1]));

/** Over a foreground that grows dark towards one's feet. */
export const hazyGround = (haze: string): string =>
  rect(0, 1080, 1080, 1200, 0, vertical([0, haze, 0], [0.35, haze, 0.8], [0.6, haze, 1]));

/** What one walks on in a room that has only water, air or a counter at its front. */
export const boardwalk = (): string =>
  path("M424 1010H656L880 2290H200Z", vertical([0, "#B07A4C", 1], [0.6, "#7A4C34", 1]), inked) +
  line(
    [1046, 1090, 1142, 1204, 1278, 1366, 1470, 1592, 1734, 1900, 2094]
      .map((y) => `M${424 - (y - 1010) * 0.175} ${y}H${656 + (y - 1010) * 0.175}`)
      .join(""),
    "#4A2A1A",
    5,
  ) +
  line("M436 1014L222 2240M644 1014L858 2240", "#E8A870", 6, { opacity: 0.4 });

export type Spot = [x: number, y: number, scale?: number | [number, number]];

/** Draws a thing once and shows it in many places. */
export function scatter(drawing: string, [first, ...others]: Spot[]): string {
  if (!first) return "";
  const id = `s${hash(drawing).toString(36)}`;
  const [x, y, scale] = first;
  return (
    at(x, y, element("g", { id }, drawing), { scale }) +
    others
      .map(([left, top, size = 1]) => {
        const transform = `translate(${left} ${top}) scale(${[size].flat().join(" ")})`;
        return element("use", { href: `#${id}`, transform });
      })
      .join("")
  );
}

/** Grains over an area, all in one path: stars, snow, sparks. */
export function grains(
  seed: number,
  count: number,
  [x, y, width, height]: Box,
  colour: string,
  size = 5,
  opacity = 0.7,
): string {
  const next = chance(seed);
  const points = Array.from(
    { length: count },
    () => `M${Math.round(x + next() * width)} ${Math.round(y + next() * height)}h0`,
  ).join("");
  return line(points, colour, size, { opacity });
}

/** Dust in the lamplight. */
export const motes = (seed: number, area: Box): string =>
  grains(seed, 14, area, "#FFD98A", 15, 0.13) +
  grains(seed, 14, area, "#FFD98A", 6, 0.75) +
  grains(seed + 9, 14, area, "#FFD98A", 4, 0.6);

export interface Lamp {
  x: number;
  y: number;
  reach: number;
}

/** A wall of blocks in the light of its lamps; blocks of one shade share a path. */
export function masonry(
  [left, top, width, height]: Box,
  [long, high]: [number, number],
  ramp: Ramp,
  lamps: Lamp[],
): string {
  const next = chance(width + long);
  const shades = new Map<number, string>();
  for (let row = 0; row * high < height; row++) {
    const y = top + row * high;
    for (let x = left - (row % 2 ? long / 2 : 0); x < left + width; x += long) {
      const [from, to] = [Math.max(x, left), Math.min(x + long, left + width)];
      if (to - from < 24) continue;
      const far = (lamp: Lamp) => Math.hypot((from + to) / 2 - lamp.x, y + high / 2 - lamp.y);
      const light = Math.max(0, ...lamps.map((lamp) => 1 - far(lamp) / lamp.reach));
      const shade = Math.round((light * 0.8 + next() * 0.08) * 12) / 12;
      const inner = Math.round(to - from) - 14;
      const block = `M${Math.round(from) + 7} ${y + 7}h${inner}v${high - 14}h${-inner}Z`;
      shades.set(shade, (shades.get(shade) ?? "") + block);
    }
  }
  return [...shades]
    .map(([shade, blocks]) => {
      const colour = lit(ramp, shade);
      return path(blocks, colour, {
        stroke: colour,
        "stroke-width": 9,
        "stroke-linejoin": "round",
      });
    })
    .join("");
}

/** A range of hills down to a common foot. */
export const ridge = (points: string, foot: number, paint: Paint): string =>
  path(`M-20 ${foot}L${points}L1100 ${foot}Z`, paint);

/** A tiled roof: its eaves lie at 0, its ridge is up. */
export function roof(half: number, height: number, paint: Paint, rib = "#123A4C"): string {
  const ribs = [-0.84, -0.56, -0.28, 0, 0.28, 0.56, 0.84].map((part) => {
    const [top, middle, foot] = [part * (half - 90), part * (half - 44), part * half];
    return `M${Math.round(top)} ${10 - height}Q${Math.round(middle)}-16 ${Math.round(foot)} 24`;
  });
  return (
    path(
      `M${-half - 60} 10Q${40 - half}-14 ${86 - half} ${-height}H${half - 86}Q${half - 40}-14 ${half + 60} 10Q${half + 28} 40 ${half - 10} 36H${10 - half}Q${-half - 28} 40 ${-half - 60} 10Z`,
      paint,
      inked,
    ) +
    line(ribs.join(""), rib, 6, { opacity: 0.55 }) +
    line(`M${-half - 36} 20Q0 32 ${half + 36} 20`, "#FFD873", 5, { opacity: 0.8 }) +
    rect(76 - half, -height - 12, 2 * half - 152, 22, 9, gold, inked)
  );
}

export const column = (x: number, top: number, foot: number, paint: Paint, width = 76): string =>
  rect(x - width / 2, top, width, foot - top, 0, paint, inked) +
  line(
    `M${x - width / 2} ${top + 46}h${width}M${x - width / 2} ${top + 68}h${width}`,
    "#F0BC4E",
    9,
    {
      "stroke-linecap": "butt",
    },
  ) +
  rect(x - width / 2 - 11, foot - 40, width + 22, 44, 6, "#2F6478", inked);

/** Square spirals in a row, as on old bronze; their width follows from the height. */
export function fret(x: number, y: number, width: number, height: number, colour: string): string {
  const count = Math.floor(width / (height * 1.5));
  const step = width / count;
  const part = (share: number) => Math.round(step * share);
  const spiral = `v${-height}h${part(0.78)}v${part(0.48)}h${-part(0.48)}v${-part(0.24)}h${part(0.24)}`;
  const edges = Array.from({ length: count + 1 }, (_, i) => Math.round(x + i * step));
  const d = edges
    .slice(1)
    .map((right, i) => `M${right} ${Math.round(y + height)}h${edges[i] - right}${spiral}`);
  return line(d.join(""), colour, 4, { opacity: 0.55 });
}

const puff =
  "M-120 0C-156-6-146-52-106-44C-98-84-44-86-34-58C-10-94 52-82 50-48C90-66 132-32 108-6C96 6-60 8-120 0Z";

export const clouds = (spots: Spot[], colour = "#F4FAFA", opacity = 0.85): string =>
  element("g", { opacity }, scatter(path(puff, colour), spots));

export const lantern =
  line("M0-46V-30", ink, 5) +
  path("M-32 0C-32-36 32-36 32 0S-32 36-32 0Z", vertical("#FFB84A", "#F0643A", "#C23420"), inked) +
  path("M0-26C-16-14-16 14 0 26C16 14 16-14 0-26Z", "#FFE38A", { opacity: 0.75 }) +
  path("M-14-32h28v9h-28ZM-14 23h28v9h-28Z", "#E08A12", fine) +
  line("M0 34V52", "#E24A32", 6);

export const pines = (spots: Spot[]): string =>
  scatter(
    path(
      "M0-340Q30-270 62-206Q30-214 24-214Q50-160 92-120Q50-130 40-130Q66-70 118-20Q0-44-118-20Q-66-70-40-130Q-50-130-92-120Q-50-160-24-214Q-30-214-62-206Q-30-270 0-340ZM-12-36H12V0H-12Z",
      "#12394A",
    ),
    spots,
  );

/** The guild's cave: a wall of earth in a timber frame, and the gems that lie in it. */
import { at, circle, ellipse, glow, hash, ink, outline, path, rect, vertical } from "../../svg";
import { darkWood, fine, flame, gold, inked, line, rod, wood } from "../brush";
import { chance } from "../light";
import { backdrop, grains, motes, scatter } from "./scenery";

/** Where the earth lies on a screen of 1080 x 2160. */
export const digFace = { x: 100, y: 610, side: 880 } as const;

const rock = vertical("#6E5F6A", "#4A4256", "#2A2A3E");

/**
 * Hangs around its hook's lower end, so the place given to scatter is the top of the lamp's body
 * and not its middle. The glows in guildCave therefore lie 30 lower than the lamps.
 */
const lamp =
  rod("M0-96V0", "#8E5A34", 10) + path("M-30-8H30L22 44H-22Z", gold, inked) + flame(0, 36, 0.7);

/**
 * The wheels come first, so that the body hides their tops, and the heap comes after the body.
 * They reach down to 4 + 34 = 38, which at 1776 puts them at 1814, between the two rails.
 */
const cart =
  circle(-74, 4, 34, "#5E341A", inked) +
  circle(74, 4, 34, "#5E341A", inked) +
  path("M-150-150H150L118-20H-118Z", wood, inked) +
  line("M-138-112H138M-128-70H128", "#5E341A", 7) +
  path(
    "M-120-150L-96-206L-52-216L-20-172L10-222L58-214L74-172L112-196L132-150Z",
    "#7A6A78",
    inked,
  ) +
  path("M-74-172L-50-214L-22-172L-50-150Z", vertical("#BFF1FF", "#4C9FC7"), fine) +
  path("M30-170L56-210L84-168L56-150Z", vertical("#FF9A80", "#CC2E22"), fine);

/**
 * Draws only the empty frame with the dark behind it; earth and gems are laid over digFace
 * separately. The order goes from the rock at the back to the cart and the shading in front.
 */
export const guildCave = (): string => {
  const { x, y, side } = digFace;
  // The frame's outline lies 44 outside the face on each side: left 56, top 566, right 1024, foot
  // 1534. The uprights end at left + 36 = 92, which is x - 8, where the dark ground begins, so the
  // timber leaves the face itself free.
  const [left, top, right, foot] = [x - 44, y - 44, x + side + 44, y + side + 44];
  return (
    backdrop("#0A1420", "#1C2436", "#3A3346", "#2A2638", "#101826") +
    grains(11, 120, [0, 200, 1080, 1700], "#0A1420", 26, 0.25) +
    glow(540, 1040, 760, 900, "#FFB25A", 0.26) +
    // The roof hangs down in tongues of stone.
    path(
      "M-20-130H1100V330L1050 250L1000 420L940 230L860 190L800 300L740 170L640 130L560 210L470 130L380 160L310 280L250 180L150 220L90 400L40 250L-20 340Z",
      rock,
      inked,
    ) +
    path("M-20 560L40 700L10 900L56 1200L20 1500L70 1760H-20Z", rock, inked) +
    path("M1100 560L1040 720L1072 930L1026 1240L1060 1480L1010 1760H1100Z", rock, inked) +
    path(
      "M-20 1600Q540 1540 1100 1600V2300H-20Z",
      vertical("#5A4A58", "#33304A", "#141C2C"),
      inked,
    ) +
    // The frame, with the dark behind the earth.
    rect(left, top, right - left, foot - top, 30, "#0C1420", outline(ink, 10)) +
    rect(x - 8, y - 8, side + 16, side + 16, 12, vertical("#241C2C", "#17141F")) +
    path(
      `M${left - 26} ${top - 30}H${right + 26}V${top + 28}H${left - 26}ZM${left - 26} ${foot - 28}H${right + 26}V${foot + 30}H${left - 26}Z`,
      darkWood,
      inked,
    ) +
    path(
      `M${left - 10} ${top + 28}H${left + 36}V${foot - 28}H${left - 10}ZM${right - 36} ${top + 28}H${right + 10}V${foot - 28}H${right - 36}Z`,
      wood,
      inked,
    ) +
    line(
      `M${left + 20} ${top - 4}H${right - 20}M${left + 20} ${foot + 4}H${right - 20}`,
      "#5E341A",
      6,
      { opacity: 0.6 },
    ) +
    scatter(circle(0, 0, 13, gold, fine), [
      [left + 12, top],
      [right - 12, top],
      [left + 12, foot],
      [right - 12, foot],
    ]) +
    scatter(lamp, [
      [130, 470, 1],
      [950, 470, 1],
    ]) +
    glow(130, 500, 190, 190, "#FFB25A", 0.6) +
    glow(950, 500, 190, 190, "#FFB25A", 0.6) +
    line("M-20 1790H1100M-20 1832H1100", "#8A93A0", 9) +
    ellipse(860, 1806, 180, 26, ink, { opacity: 0.4 }) +
    at(860, 1776, cart) +
    rect(0, -120, 1080, 360, 0, vertical([0, "#050D14", 0.92], [1, "#050D14", 0])) +
    rect(0, 1820, 1080, 460, 0, vertical([0, "#06111A", 0], [1, "#06111A", 0.8])) +
    motes(17, [90, 300, 900, 1300])
  );
};

/** Of a cell of earth, and of each cell of a gem. */
export const CELL = 100;

/** Earth that nobody has dug at; each look has its own stones. */
export function earth(look: number): string {
  // The seed depends on the look alone, 10 for look 1 and 17 for look 2. The pebbles all draw from
  // this one sequence, so another call to next in between would change the stones of every look.
  const next = chance(look * 7 + 3);
  // Takes three numbers, in the order x, y and size. With 0.5 for each, the pebble lies at 49, 46
  // and has radii of 13 and 9, as it is 1.4 times as wide as high.
  const pebble = () => {
    const [x, y, r] = [18 + next() * 62, 18 + next() * 56, 5 + next() * 8];
    return ellipse(Math.round(x), Math.round(y), Math.round(r * 1.4), Math.round(r), "#5E4636", {
      opacity: 0.75,
    });
  };
  // Odd looks get the lighter earth and even ones, 0 included, the darker, so neighbours with
  // different looks can differ in tone too.
  const [light, middle, dark] =
    look % 2 ? ["#B98A62", "#946848", "#6E4A36"] : ["#AC8060", "#8A6046", "#664434"];
  // The lit face is 82 high and the dark one beneath it 90, which leaves a dark strip from 87 to
  // 95 as the lower edge of the block.
  return (
    // To the very edge, or a gem would shine through between two cells.
    rect(0, 0, 100, 100, 0, "#17141F") +
    rect(2, 2, 96, 96, 16, ink) +
    rect(5, 5, 90, 90, 13, dark) +
    rect(5, 5, 90, 82, 13, vertical(light!, middle!)) +
    pebble() +
    pebble() +
    pebble() +
    line("M16 15H48M58 15h.1", "#FFE3B8", 5, { opacity: 0.55 })
  );
}

/**
 * Light, body and dark of each kind, in the order in which caveGem unpacks them.
 */
const stones = [
  ["#FFFFFF", "#BFD6EA", "#7E9CBC"],
  ["#FFE08A", "#F0A02C", "#A8580C"],
  ["#A8DCFF", "#3A86DC", "#1C4690"],
  ["#FFB0A0", "#E2402E", "#8C1410"],
  ["#B8F5C4", "#38B06A", "#14683C"],
];

/** A gem that fills these cells. Its pieces are grown together. */
export function caveGem(kind: number, cells: readonly (readonly [x: number, y: number])[]): string {
  // Kinds count from 1 and start over after the last row: kind 6 looks like kind 1. Kind 0 would
  // give the index -1, where there is no row, and unpacking it would throw.
  const [light, body, dark] = stones[(kind - 1) % stones.length]!;
  const has = (x: number, y: number) => cells.some(([cx, cy]) => cx === x && cy === y);
  // The outline of the whole gem, drawn in by the margin on its outer sides only. It is laid down
  // three times, with margins of 5, 11 and 16, so that each smaller shape leaves a rim of the one
  // below.
  const shape = (margin: number) =>
    cells
      .map(([x, y]) => {
        // A side shared with another cell gets no margin, so both cells meet exactly on the grid.
        // For the cells 0,0 and 1,0 and a margin of 5, the first goes from x 5 to 100 and the
        // second from 100 to 195.
        const from = (side: boolean) => (side ? 0 : margin);
        const [l, t] = [x * CELL + from(has(x - 1, y)), y * CELL + from(has(x, y - 1))];
        const [r, b] = [(x + 1) * CELL - from(has(x + 1, y)), (y + 1) * CELL - from(has(x, y + 1))];
        // A corner is cut only if neither of its two sides has a neighbour; a cut at a shared side
        // would leave a notch within the gem. In the example the first cell loses both left
        // corners and keeps the right ones.
        const cut = (one: boolean, other: boolean) => (one || other ? 0 : 20);
        const [tl, tr] = [cut(has(x - 1, y), has(x, y - 1)), cut(has(x + 1, y), has(x, y - 1))];
        const [bl, br] = [cut(has(x - 1, y), has(x, y + 1)), cut(has(x + 1, y), has(x, y + 1))];
        // Runs clockwise from the upper left. Where a cut is 0, the slanting piece has no length
        // and the corner stays square.
        return `M${l + tl} ${t}H${r - tr}L${r} ${t + tr}V${b - br}L${r - br} ${b}H${l + bl}L${l} ${b - bl}V${t + tl}Z`;
      })
      .join("");
  // One diamond in the middle of each cell, whatever its neighbours: for 0,0 it goes through 28
  // 54, 50 26, 72 54 and 50 76.
  const facets = cells
    .map(([x, y]) => {
      const [cx, cy] = [x * CELL + CELL / 2, y * CELL + CELL / 2];
      return `M${cx - 22} ${cy + 4}L${cx} ${cy - 24}L${cx + 22} ${cy + 4}L${cx} ${cy + 26}Z`;
    })
    .join("");
  // Shifts the white sparkles a little to the right. It comes from the cells and their order, not
  // from the kind, so gems of the same shape in different colours sparkle at the same places.
  const seed = hash(facets) % 7;
  return (
    path(shape(5), ink) +
    path(shape(11), dark!) +
    path(shape(16), body!) +
    path(facets, light!, { opacity: 0.6 }) +
    line(facets, light!, 4, { opacity: 0.8 }) +
    cells
      .map(([x, y]) => circle(x * CELL + 26 + seed, y * CELL + 26, 5, "#fff", { opacity: 0.9 }))
      .join("")
  );
}

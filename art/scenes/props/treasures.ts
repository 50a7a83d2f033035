/*
 * Draws treasure chests in five ranks, closed and open, along with coins, jars and a stone box, as
 * SVG strings painted from back to front. A chest's rank picks its look from one list and, when
 * open, its contents from a second list in the same order. Both states share the same box and
 * front, and differ in the lid and in what shows above the rim. The two simple jars come from one
 * builder that takes their colours and decoration; the remaining pieces are drawn directly in the
 * closing table.
 */
import { at, circle, ellipse, glow, ink, type Paint, path, rect, vertical } from "../../svg";
import {
  cinnabar,
  dots,
  fine,
  gold,
  inked,
  jade,
  line,
  shadow,
  shine,
  stone,
  wood,
} from "../brush";
import type { PropTable } from "./prop";

/**
 * What sets one rank apart from another. An open chest ignores lidShape and crown, because all
 * ranks share one raised lid.
 */
interface ChestLook {
  body: Paint;
  lid: Paint;
  /**
   * The lower edge has to lie at about -44, so that it overlaps the box's top at -46 and leaves no
   * gap.
   */
  lidShape: string;
  /**
   * Inside of the raised lid, seen only when the chest is open.
   */
  lining: Paint;
  /**
   * Colours both the glow behind an open chest and the faint haze inside its lid.
   */
  light: string;
  /** On the closed lid, on the front, and at the upper corners whether closed or open. */
  crown: string;
  front: string;
  /**
   * Left out by the first three looks; both drawing functions then use an empty string.
   */
  horns?: string;
}

const silver = vertical("#F4FAFA", "#A9BBC0", "#6E878F");
const iron = vertical("#9FB2B8", "#56707A");
/**
 * Rises from -26 to -58 and so crosses the seam at -46, holding lid and box together on a closed
 * chest.
 */
const lock = (metal: Paint): string =>
  rect(-14, -58, 28, 32, 6, metal, fine) + circle(0, -44, 5, ink) + rect(-2, -44, 4, 10, 1, ink);
/**
 * The stone is 34 wide and reaches from y - 9 down to y + 18, so its point sinks into whatever is
 * painted over its lower part.
 */
const gem = (x: number, y: number, colour: Paint): string =>
  path(`M${x - 9} ${y - 9}h18l8 10l-17 17l-17-17Z`, colour, fine) +
  line(`M${x - 5} ${y - 4}h8`, "#fff", 3, { opacity: 0.8 });

/**
 * Ordered by rank, with rank 1 at index 0. A new look needs an entry at the same place in spoils.
 */
const chests: ChestLook[] = [
  {
    body: vertical("#C9925A", "#8A5A30"),
    lid: vertical("#DDA96C", "#B07A44"),
    lidShape: "M-58-44V-62Q-58-70-50-70H50Q58-70 58-62V-44Z",
    lining: "#4A2C16",
    light: "#FFE48A",
    crown: line("M-52-57H52", "#7A4A26", 4),
    front:
      line("M-49-22H49", "#7A4A26", 4) +
      line("M-26-70V0M26-70V0", ink, 15) +
      line("M-26-70V0M26-70V0", "#F0DDB0", 7) +
      line("M-26-44Q0-30 26-44", ink, 14) +
      line("M-26-44Q0-30 26-44", "#F0DDB0", 6),
  },
  {
    body: vertical("#C77A3A", "#7E421B"),
    lid: vertical("#E79A52", "#A85A26"),
    lidShape: "M-56-44V-60C-56-86-40-90-26-90H26C40-90 56-86 56-60V-44Z",
    lining: "#4A2412",
    light: "#FFD96A",
    crown: rect(-40, -89, 14, 46, 0, iron, fine) + rect(26, -89, 14, 46, 0, iron, fine),
    front:
      rect(-40, -44, 14, 44, 0, iron, fine) + rect(26, -44, 14, 44, 0, iron, fine) + lock(iron),
  },
  {
    body: vertical("#5AA0CC", "#1F4F80"),
    lid: vertical("#8ECDF4", "#2F78B0"),
    lidShape: "M-74-50Q-54-56-44-92Q0-102 44-92Q54-56 74-50Q66-36 50-42H-50Q-66-36-74-50Z",
    lining: "#12304E",
    light: "#BFEFFF",
    crown:
      line("M-24-92Q-30-66-34-44M24-92Q30-66 34-44M0-94V-58", "#1F4F80", 5) +
      rect(-34, -104, 68, 13, 6, silver, fine),
    front:
      path("M-52-12V2H-34ZM52-12V2H34Z", silver, fine) +
      line("M-42-26a10 10 0 0 1 20 0M22-26a10 10 0 0 1 20 0", "#BFE6FA", 4) +
      lock(silver),
  },
  {
    body: vertical("#E8543A", "#8E1F12"),
    lid: vertical("#FF8B6B", "#C23A24"),
    lidShape: "M-58-44V-64C-58-98-30-104 0-104S58-98 58-64V-44Z",
    lining: "#4C0D07",
    light: "#FFD24A",
    crown: path(
      "M-58-44V-64Q-58-76-54-84L-34-72V-44ZM58-44V-64Q58-76 54-84L34-72V-44Z",
      gold,
      fine,
    ),
    horns: path(
      "M-48-86C-72-88-78-108-70-122C-64-108-50-106-34-98ZM48-86C72-88 78-108 70-122C64-108 50-106 34-98Z",
      gold,
      inked,
    ),
    front:
      path("M-54-16V4H-30ZM54-16V4H30Z", gold, fine) +
      path("M-26-62H26L30-40Q24-14 0-14T-30-40Z", gold, fine) +
      line("M-20-52L-6-46M20-52L6-46M-12-24H12", "#8A4A08", 5) +
      dots("-12 -40, 12 -40", 4.5, ink),
  },
  {
    body: vertical("#A6E6C8", "#2A8270"),
    lid: vertical("#E4FFF2", "#5CC6A4"),
    lidShape: "M-60-44C-72-76-50-98-28-94C-22-114 22-114 28-94C50-98 72-76 60-44Z",
    lining: "#0F4A48",
    light: "#B6FFE6",
    crown:
      line("M-36-62C-50-74-34-90-24-78M36-62C50-74 34-90 24-78", "#F0A024", 6) +
      gem(0, -98, vertical("#FFD9F2", "#C63A9C")),
    horns: path(
      "M-56-56C-96-60-98-96-74-96C-84-84-74-74-54-78ZM56-56C96-60 98-96 74-96C84-84 74-74 54-78Z",
      gold,
      inked,
    ),
    front:
      path("M-54-18Q-30-20-32 3H-54ZM54-18Q30-20 32 3H54Z", gold, fine) +
      line("M-52-40H52", "#F0A024", 5) +
      lock(gold),
  },
];

/**
 * The flat base at -40 lies below the box's rim at -46 and is covered once the box is painted over
 * it.
 */
const heap =
  path("M-46-40Q-42-62-26-60Q-14-78 6-70Q24-80 32-62Q46-60 46-40Z", gold, fine) +
  [
    [-28, -50],
    [-6, -60],
    [20, -56],
    [8, -48],
  ]
    .map(([x, y]) => circle(x!, y!, 8, "#FFE48A", { stroke: "#B4600C", "stroke-width": 3 }))
    .join("");

/**
 * One entry per rank: ranks 1 and 2 share the plain heap, ranks 3 and 4 add two and three gems,
 * and rank 5 has a shining orb.
 */
const spoils = [
  heap,
  heap,
  heap + gem(-20, -66, jade) + gem(24, -68, vertical("#D9F0FF", "#4C9BDC")),
  heap + gem(-24, -66, cinnabar) + gem(2, -76, jade) + gem(27, -66, vertical("#EBDCFF", "#9A68DE")),
  heap +
    glow(0, -84, 60, 60, "#FFFFFF", 0.9) +
    circle(0, -84, 19, vertical("#FFFFFF", "#FFD9F2", "#8FF0E6"), fine),
];

const box = "M-52-46H52V-6Q52 2 44 2H-44Q-52 2-52-6Z";

/**
 * rank counts from 1 to 5. The exclamation mark only quiets the type checker: with any other rank
 * the lookup gives undefined and taking it apart throws. Horns go behind the box and lid, and the
 * front comes after the lid so that locks and straps can overlap it.
 */
function chest(rank: number): string {
  const { body, lid, lidShape, crown, front, horns = "" } = chests[rank - 1]!;
  return (
    shadow(66) +
    horns +
    path(box, body, inked) +
    path(lidShape, lid, inked) +
    crown +
    front +
    shine(-40, -60)
  );
}

/**
 * Takes the same ranks as chest. The horns are raised by 16 to suit the higher lid. The spoils lie
 * between the lining and the box, so they seem to sit inside; painting the box earlier would put
 * them in front of it.
 */
function openChest(rank: number): string {
  const { body, lid, lining, light, front, horns = "" } = chests[rank - 1]!;
  return (
    shadow(66) +
    glow(0, -76, 112, 94, light, 0.7) +
    at(0, -16, horns) +
    path("M-56-42L-60-100Q-58-116-40-118H40Q58-116 60-100L56-42Z", lid, inked) +
    path("M-46-42L-49-96Q-48-106-38-107H38Q48-106 49-96L46-42Z", lining, fine) +
    ellipse(0, -66, 46, 38, light, { opacity: 0.35 }) +
    spoils[rank - 1]! +
    path(box, body, inked) +
    front
  );
}

/**
 * The decoration in more goes over the body but under the lip and the white highlight. light is
 * also the colour of the lip, which covers the neck's top edge at -74.
 */
const jar = (light: string, dark: string, more: string): string =>
  shadow(36) +
  path("M-16-74H16V-62C38-54 42-20 20 2H-20C-42-20-38-54-16-62Z", vertical(light, dark), inked) +
  more +
  rect(-21, -82, 42, 14, 6, light, inked) +
  line("M-26-46Q-28-32-20-18", "#fff", 5, { opacity: 0.45 });

/**
 * Closed chests have their own room because lids and horns differ: the horns of rank 4 reach -122
 * and need 128. Open ones share one size, as they share the raised lid.
 */
export const treasures = {
  chest1: { room: [134, 80, 20], draw: () => chest(1) },
  chest1Open: { room: [200, 160, 20], draw: () => openChest(1) },
  chest2: { room: [134, 94, 20], draw: () => chest(2) },
  chest2Open: { room: [200, 160, 20], draw: () => openChest(2) },
  chest3: { room: [158, 108, 20], draw: () => chest(3) },
  chest3Open: { room: [200, 160, 20], draw: () => openChest(3) },
  chest4: { room: [156, 128, 20], draw: () => chest(4) },
  chest4Open: { room: [200, 160, 20], draw: () => openChest(4) },
  chest5: { room: [188, 114, 20], draw: () => chest(5) },
  chest5Open: { room: [200, 160, 20], draw: () => openChest(5) },
  coins: {
    room: [100, 46, 14],
    draw: () =>
      shadow(48) +
      path("M-46 0Q-44-24-26-24Q-18-44 4-40Q24-44 28-22Q46-20 46 0Q0 10-46 0Z", gold, inked) +
      [
        [-24, -10],
        [-2, -26],
        [22, -8],
        [0, -6],
      ]
        .map(([x, y]) => circle(x!, y!, 9, "#FFE48A", { stroke: "#B4600C", "stroke-width": 3 }))
        .join(""),
  },
  urn: {
    room: [78, 86, 12],
    draw: () => jar("#7CC4B0", "#2A6E66", line("M-32-42H32M-31-30H31", "#FFE9A0", 4)),
  },
  clayJar: {
    room: [78, 86, 12],
    // The zigzag runs from -31 to 31 across the belly, swinging between -40 and -30.
    draw: () =>
      jar("#E8A86C", "#8A4420", line("M-31-40L-21-30L-10-40L0-30L10-40L21-30L31-40", "#FFE9C4", 4)),
  },
  wineJar: {
    room: [94, 98, 12],
    // Has its own wider body instead of using jar. The red cover comes after the body to hide its
    // mouth, and the cord then follows the cover's curve.
    draw: () =>
      shadow(42) +
      path(
        "M-24-70H24C50-56 48-14 26 2H-26C-48-14-50-56-24-70Z",
        vertical("#6E5A52", "#33241F"),
        inked,
      ) +
      path("M-20-46H20V-12H-20Z", cinnabar, fine) +
      line("M-10-36H10M0-36V-20M-10-22H10", "#FFE9A0", 4) +
      path("M-30-66Q-34-92 0-94T30-66Q0-54-30-66Z", vertical("#FF8B6B", "#C23A24"), inked) +
      line("M-28-70Q0-58 28-70", "#F6D58A", 6),
  },
  brokenJar: {
    room: [118, 54, 14],
    // The dark inside repeats the five points of the jagged rim, from -22 -50 to 22 -42, so a
    // change to the break has to be made in both paths.
    draw: () =>
      shadow(48) +
      path(
        "M-42-8C-46-30-34-46-22-50L-12-34L0-48L10-30L22-42C34-32 36-12 24 2H-26Q-38 2-42-8Z",
        vertical("#7CC4B0", "#2A6E66"),
        inked,
      ) +
      path("M-22-50L-12-34L0-48L10-30L22-42Q8-24-8-24T-22-50Z", "#123E3C") +
      line("M-36-18Q-8-8 26-18", "#FFE9A0", 4) +
      path("M34 0L42-16L54-2Z", "#5FAF9C", fine) +
      path("M-56 6L-46-6L-40 6Z", "#5FAF9C", fine),
  },
  stoneBox: {
    room: [116, 80, 16],
    // The lid reaches down to -46 and overlaps the body's top at -50. The wooden bar goes on last,
    // from -76 to -36, across the seam.
    draw: () =>
      shadow(56) +
      rect(-46, -50, 92, 52, 5, stone, inked) +
      rect(-54, -70, 108, 24, 6, vertical("#A9D0D8", "#5A93A5"), inked) +
      line("M-30-34V-14H-10V-26H-20M30-34V-14H10V-26H20", "#1F4A5E", 5) +
      rect(-8, -76, 16, 40, 3, wood, fine),
  },
} satisfies PropTable;

/*
 * Draws the eight lands, each as a plain view, as a view with firm ground for figures, or as a
 * chapter's map with its road and stops. The table of grounds gives a land its colours and things,
 * while the places of ledges, beds and things are shared by all lands. view puts these together
 * from the horizon to the front; standingView and chapter both build on it. The road is worked out
 * once from legs when the module loads, and chapter lays it over the finished view in the land's
 * colours.
 */
import { at, ellipse, ink, outline, type Paint, path, vertical } from "../../svg";
import { inked, line } from "../brush";
import type { Land } from "../lands";
import { camp } from "../props/camp";
import { nature } from "../props/nature";
import type { Prop } from "../props/prop";
import { tomb } from "../props/tomb";
import { treasures } from "../props/treasures";
import { chapterStops, legs } from "./chapterStops";
import { grains, scatter, type Spot } from "./scenery";
import { isle, vistas } from "./vistas";

/**
 * Holds no places: whatever is chosen here has to fit the spots that all lands share.
 */
interface Ground {
  soil: [far: string, near: string];
  /** Where the ground falls off to the next, lower step. */
  cliff: Paint;
  /**
   * Used twice in view, for the bright line along each ledge and for the grains strewn over the
   * soil.
   */
  rim: string;
  /** What lies under groups of things: a meadow, a drift, an island. */
  bed: string;
  /**
   * The edge colour also outlines the horizon in view, so it shows even where no road is drawn.
   */
  road: [edge: string, face: string, mark: string];
  sight: Prop;
  large: Prop;
  middle: Prop;
  small: Prop;
}

const blob =
  "M-160 6C-176-30-96-46-50-36C0-56 80-50 110-30C170-28 176 20 120 30C60 52-20 36-60 40C-120 44-156 30-160 6Z";
const patch = (colour: string, edge: string): string =>
  path(blob, colour, { stroke: edge, "stroke-width": 9 });

/**
 * The props are kept as objects and drawn only in view. The beds are finished strings, made once
 * when the module loads, as is the lotus beside the river's.
 */
export const grounds: Record<Land, Ground> = {
  tomb: {
    soil: ["#2A5F75", "#14364A"],
    cliff: vertical("#1B4458", "#0C2230"),
    rim: "#5A9BAE",
    bed: patch("#1F4C60", "#3A7488"),
    road: ["#14303F", "#C08A66", "#7A5448"],
    sight: tomb.stele,
    large: tomb.stoneLantern,
    middle: tomb.brokenPillar,
    small: treasures.urn,
  },
  forest: {
    soil: ["#5FA874", "#2A6E5C"],
    cliff: vertical("#8A6A48", "#3E4A38"),
    rim: "#A9DC7A",
    bed: patch("#7CC07A", "#4F9A6A"),
    road: ["#3F5A3A", "#E2C486", "#B4905A"],
    sight: tomb.brokenPillar,
    large: nature.tree,
    middle: nature.mossyRock,
    small: nature.mushrooms,
  },
  desert: {
    soil: ["#F2C27A", "#C9824E"],
    cliff: vertical("#C9824E", "#7E4A3A"),
    rim: "#FFE3A8",
    bed: patch("#FFDC9A", "#E0A465"),
    road: ["#9A603E", "#FFF0CC", "#D9AE74"],
    sight: camp.pavilion,
    large: nature.palm,
    middle: nature.cactus,
    small: treasures.clayJar,
  },
  snow: {
    soil: ["#E4F2F6", "#9CC6DC"],
    cliff: vertical("#7FB4D2", "#3A6E94"),
    rim: "#FFFFFF",
    bed: patch("#F8FDFF", "#BFDDE8"),
    road: ["#6E98B4", "#F2E4D0", "#C9B49E"],
    sight: tomb.stoneLantern,
    large: nature.pine,
    middle: nature.rock,
    small: nature.snowDog,
  },
  river: {
    soil: ["#3FA8A8", "#186078"],
    cliff: vertical("#E4FBF4", "#5FC4C4", "#2A8494"),
    rim: "#FFFFFF",
    bed: patch("#7CC07A", "#F0E2B0") + at(-150, 56, nature.lotus.draw(), { scale: 0.7 }),
    road: ["#4A2A1C", "#D9A062", "#8A5430"],
    sight: tomb.craneStatue,
    large: nature.tree,
    middle: nature.mossyRock,
    small: nature.bush,
  },
  volcano: {
    soil: ["#6C4A52", "#33242E"],
    cliff: vertical("#FFC65A", "#E2441E", "#4A2028"),
    rim: "#2A1E28",
    bed: patch("#4A3440", "#2E2028"),
    road: ["#1A141C", "#B49AA0", "#6E5A64"],
    sight: camp.forge,
    large: nature.deadTree,
    middle: nature.goldVein,
    small: nature.rock,
  },
  bamboo: {
    soil: ["#9CC060", "#4F7F50"],
    cliff: vertical("#B98A50", "#5E4A34"),
    rim: "#D6E88A",
    bed: patch("#B9D474", "#86AC56"),
    road: ["#4A3420", "#EBC888", "#B4864A"],
    sight: nature.well,
    large: nature.bamboo,
    middle: tomb.lanternPost,
    small: nature.fern,
  },
  sky: {
    soil: ["#BFE0F2", "#6FA8DC"],
    cliff: vertical("#FFFFFF", "#DCEFF8", "#A9CDE8"),
    rim: "#FFFFFF",
    bed: isle,
    road: ["#7E92BC", "#FFF6E0", "#F0BC4E"],
    sight: tomb.portal,
    large: nature.blossomTree,
    middle: nature.jadeVein,
    small: nature.fern,
  },
};

/**
 * Each bed carries a group from spots: the one at 130, 800 lies under the large things at 70 and
 * 180 and the small one at 130, 812. To move a group, change both tables.
 */
const beds: Spot[] = [
  [130, 800, 0.95],
  [920, 770, 0.85],
  [820, 1056, 1.1],
  [250, 1376, 1.15],
  [850, 1790, 1.5],
  [90, 1940, 1.2],
  [330, 2170, 1.5],
  [910, 2140, 1.3],
];

/**
 * Painted size by size and not by depth: all the sights first, all the small things last. Within a
 * size, the later spot covers the earlier where they overlap.
 */
const spots: Record<"sight" | "large" | "middle" | "small", Spot[]> = {
  sight: [
    [840, 1040, 0.95],
    [900, 2130, 1.35],
  ],
  large: [
    [70, 790, 0.85],
    [180, 770, 0.75],
    [870, 750, 0.72],
    [970, 1060, 0.9],
    [150, 1370, 1.05],
    [770, 1770, 1.25],
    [920, 1740, 1.1],
    [70, 1930, 1.3],
    [250, 2150, 1.45],
  ],
  middle: [
    [950, 775, 0.7],
    [270, 1384, 0.95],
    [870, 1810, 1.15],
    [420, 2170, 1.4],
  ],
  small: [
    [130, 812, 0.7],
    [740, 1070, 0.8],
    [350, 1392, 0.85],
    [980, 1800, 1.1],
    [140, 1960, 1],
    [340, 2196, 1.3],
  ],
};

/**
 * Runs along the upper brink from left to right, then down at V and back along the foot. view cuts
 * the text at its first V to get the brink alone, so no other V may come before that one.
 */
const ledge =
  "M-20 26C90-14 150 40 260 24S440-20 560 4S760-30 880-26S1030 6 1100-30V44C1010 84 950 44 860 50S700 90 560 78S360 104 260 98S90 66-20 104Z";
/**
 * The middle one is mirrored to look different. Its x of -20 to 1100 becomes 1080 + 20 = 1100 down
 * to -20, so it still spans the whole width.
 */
const ledges: Spot[] = [
  [0, 940],
  [1080, 1256, [-1, 1]],
  [0, 1640],
];

/** The road is drawn in three parts, the far ones narrower. */
const stretches = [
  { from: 8, to: 12, width: 80 },
  { from: 4, to: 8, width: 90 },
  { from: 0, to: 4, width: 100 },
].map(({ from, to, width }) => {
  // A stretch starts where the leg before it ended, or the parts would not join. The first leg has
  // none before it, as legs[-1] is undefined, so the road then enters at 660, 2290, at the lower
  // edge.
  const [, x, y] = legs[from - 1] ?? ["", 660, 2290];
  // The first entry of a leg holds the two control points as text and the rest the stop, which
  // together give the six numbers that C needs.
  const way = legs.slice(from, to).map(([bend, ...stop]) => `C${bend} ${stop.join(" ")}`);
  return { width, way: `M${x} ${y}${way.join("")}` };
});

/**
 * Strokes all three stretches in one colour, wider or narrower by grow: the edge with 15 comes to
 * 95, 105 and 115. One call for each colour keeps the dark end of one stretch from crossing the
 * face of the next.
 */
const road = (colour: string, grow: number, dashes = {}): string =>
  stretches.map(({ width, way }) => line(way, colour, width + grow, dashes)).join("");

/** Who stands before the river's sight stands dry. */
const sandbank = path(
  "M96 1250C70 1130 230 1066 400 1076C560 1040 800 1050 920 1100C1030 1150 1020 1290 960 1370C900 1480 720 1520 540 1500C360 1530 180 1500 130 1420C90 1370 104 1310 96 1250Z",
  vertical("#F0E2B0", "#D2B478"),
  { stroke: "#FFF6DA", "stroke-width": 10 },
);

/** A land as one finds it: the sight for which it is known, and the ground before it. */
export function view(land: Land, footing = ""): string {
  // What is left over in things is just the four props, which are looked up by size below. The
  // road is renamed, as the name belongs to the function above.
  const { soil, cliff, rim, bed, road: way, ...things } = grounds[land];
  // The ledge without its foot, so that the rim is drawn along the upper side only.
  const brink = ledge.slice(0, ledge.indexOf("V"));
  // The footing comes after the ledges, to cover them, and before the beds and things, which then
  // stand on it.
  return (
    vistas[land]() +
    path("M-10 600Q540 572 1090 600V2290H-10Z", vertical(...soil), outline(way[0], 6)) +
    grains(4, 60, [20, 640, 1040, 1600], rim, 10, 0.3) +
    scatter(path(ledge, cliff, inked) + line(brink, rim, 9), ledges) +
    footing +
    scatter(bed, beds) +
    (["sight", "large", "middle", "small"] as const)
      .map((size) => scatter(things[size].draw(), spots[size]))
      .join("")
  );
}

/** The same with firm ground in the middle, for figures. */
export const standingView = (land: Land): string => view(land, land === "river" ? sandbank : "");

/** A chapter's map: the land with its road, which keeps clear of all that stands there. */
export function chapter(land: Land): string {
  const [edge, face, mark] = grounds[land].road;
  // Drawn once around its own middle and then repeated by scatter, smaller towards the horizon: a
  // stop at y 1000 gets a scale of 0.8, one at y 2000 a scale of 1. The plus turns the text from
  // toFixed back into a number.
  const stop =
    ellipse(0, 8, 62, 32, ink) +
    ellipse(0, 0, 58, 29, face, { stroke: edge, "stroke-width": 8 }) +
    ellipse(0, 0, 40, 18, mark, { opacity: 0.45 });
  // The marks are bars across the road, 5 long and at least 58 wide. They need butt ends: round
  // ones would add 29 or more on both sides and close the gaps of 42.
  return (
    view(land) +
    road(ink, 26) +
    road(edge, 15) +
    road(face, 0) +
    road(mark, -22, { "stroke-dasharray": "5 42", "stroke-linecap": "butt", opacity: 0.6 }) +
    scatter(
      stop,
      chapterStops.map(({ x, y }): Spot => [x, y, +(0.6 + y / 5000).toFixed(2)]),
    )
  );
}

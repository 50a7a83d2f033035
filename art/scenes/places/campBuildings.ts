/*
 * Turns the name of a plot in the camp into the drawing of its building, as a string of SVG. The
 * name leads through campBuilding to a drawer in `drawings`, which joins its pieces from back to
 * front, since what comes later is painted over what came before. The helpers for walls, roofs,
 * steps and lanterns share one origin, the middle of the building's foot, with negative y going
 * up. A name that is only known as a string has to pass isCampPlot first.
 */
import { at, type Box, circle, glow, path, rect, vertical } from "../../svg";
import { cinnabar, cream, darkWood, fine, type flame, gold, inked, line } from "../brush";
import { paleStone, rod, roofTiles, shadow, stone, wood } from "../brush";
import { prop, type PropName } from "../props";
import type { CampPlot } from "./campPlots";
import { lantern, roof } from "./scenery";

/** Every building fits in here; 0, 0 is the middle of its foot. */
export const buildingBox: Box = [-190, -350, 380, 410];

/**
 * The optional fire goes on to prop in place of its flames. Of the buildings only the camp fire
 * hands one over, a function that draws nothing.
 */
const put = (name: PropName, x: number, y: number, scale: number, fire?: typeof flame): string =>
  at(x, y, prop(name, fire).drawing, { scale });

const lit = vertical("#FFE08A", "#E08A12");
const violet = vertical("#B79BE8", "#5A3A9A");
const dark = vertical("#16303F", "#08141C");

/** One storey: plaster between two posts, with a lit door. */
const storey = (half: number, height: number): string =>
  rect(-half, -height, 2 * half, height, 0, cream, inked) +
  [-half, half - 18].map((x) => rect(x, -height, 18, height, 0, cinnabar, inked)).join("") +
  path(`M-26 0V${34 - height * 0.8}q26-36 52 0V0Z`, lit, inked);

/**
 * Only the roof is scaled, not y: that is a height on the building itself.
 */
const eaves = (y: number, scale: number, paint = roofTiles): string =>
  at(0, y, roof(190, 96, paint), { scale });

/**
 * Goes first in a building, so that the walls, which stand at 0, cover the upper 8 of the slab;
 * the other 18 stay in sight below them.
 */
const steps = (half: number): string =>
  shadow(half + 24, 0, 12) + rect(-half, -8, 2 * half, 26, 6, paleStone, inked);

/**
 * A pair at equal distance to both sides. Each glow comes before its lantern, or it would veil it.
 */
const lanterns = (x: number, y: number): string =>
  [-x, x]
    .map((side) => glow(side, y, 52, 52, "#FFB25A", 0.7) + at(side, y, lantern, { scale: 0.55 }))
    .join("");

/**
 * The green cap repeats three points of the stone's outline, from -92 -190 to 64 -212, so both
 * paths have to change together.
 */
const cave = (): string =>
  shadow(170) +
  path("M-168 6L-150-96L-92-190L-20-236L64-212L132-130L168 6Z", stone, inked) +
  path("M-92-190L-20-236L64-212L30-186L-40-196L-96-150Z", "#8CCB8A", fine) +
  line("M-140-80l34 14M104-140l-26 30M130-60l-28 8", "#234C60", 5) +
  path("M-66 6V-96Q0-170 66-96V6Z", dark, inked) +
  glow(0, -40, 70, 70, "#FFB25A", 0.7) +
  rod("M-72 4V-122M72 4V-122M-92-124H92", "#C98447", 15) +
  at(0, -92, lantern, { scale: 0.5 });

/**
 * The glow and the bright vein follow the dark opening, so that the light seems to come out of it.
 * The rope runs from -176, just inside the wheel's lower edge (-196 + 22 = -174), down to the
 * bucket's rim at -96.
 */
const crack = (): string =>
  shadow(150) +
  path("M-150-6L-84-44L-40-30L10-62L62-34L148-20L92 22L30 12L-22 36L-80 14Z", dark, inked) +
  glow(0, -20, 130, 70, "#FF9A4A", 0.85) +
  line("M-96-8L-40-12L8-30L54-10L100-10", "#FFD98A", 7) +
  rod("M-96 0L0-216L96 0M-52-112H52", "#C98447", 12) +
  circle(0, -196, 22, gold, inked) +
  line("M0-176V-96", "#F0DDB0", 6) +
  path("M-26-96H26L19-54H-19Z", wood, inked) +
  put("goldVein", 122, 22, 0.62) +
  put("rock", -128, 24, 0.6);

/**
 * The Record type demands a drawer for every key of campPlots, so a new plot does not compile
 * until it has one here. They are functions, so a building is drawn only when it is asked for.
 */
const drawings: Record<CampPlot, () => string> = {
  cave,
  secret: () =>
    put("dragonPillar", -124, -8, 0.85) +
    put("dragonPillar", 124, -8, 0.85) +
    put("portal", 0, 8, 1.25),
  // The lower walls end at -126 and the upper ones begin at -160. The eaves at -140 go into that
  // gap, after both storeys, so they lie over the walls.
  library: () =>
    steps(134) +
    storey(112, 126) +
    at(0, -160, storey(74, 92)) +
    eaves(-140, 0.66) +
    eaves(-256, 0.5) +
    put("bookcase", -72, -6, 0.5) +
    put("curioShelf", 70, -6, 0.5),
  bounties: () => put("noticeBoard", 0, 0, 1.5) + put("smallDrum", 108, 22, 0.8),
  mail: () => put("bush", -70, 4, 0.9) + put("mailPost", 0, 8, 1.55),
  // The square is 22 wide and starts 11 left of and above 0 -196, which centres it on the gold
  // disc.
  auction: () =>
    steps(150) +
    storey(128, 156) +
    eaves(-172, 0.72, cinnabar) +
    circle(0, -196, 34, gold, inked) +
    rect(-11, -207, 22, 22, 2, "#8A4A08", fine) +
    lanterns(150, -112) +
    put("urn", -78, 4, 0.8) +
    put("chest3", 80, 6, 0.55),
  // The storeys stand at 0, -104 and -208 with half widths of 88, 72 and 56; their roofs follow at
  // -92, -192 and -292. The ball on top reaches -345, just inside the box's upper edge at -350.
  pagoda: () =>
    steps(112) +
    [0, 1, 2].map((i) => at(0, -i * 104, storey(88 - i * 16, 90))).join("") +
    [0, 1, 2].map((i) => eaves(-92 - i * 100, 0.56 - i * 0.09)).join("") +
    circle(0, -334, 11, gold, fine),
  ferry: () => put("boat", 0, 0, 1.5),
  crack,
  gems: () =>
    put("forge", 0, -6, 1.3) + put("starVein", -116, 24, 0.7) + put("jadeVein", 116, 26, 0.62),
  drill: () =>
    put("ownFlag", 44, -40, 1.15) + put("tent", -26, -8, 1.3) + put("drum", 112, 22, 0.75),
  // Has to stay a function: ownTent is a const declared further down and cannot be called yet
  // while this table is being built.
  bag: () => ownTent("roundTent"),
  // Its flames are pieces of their own.
  fire: () => put("campFire", 0, 0, 1.5, () => ""),
  kennel: () => put("kennel", 0, -4, 1.4) + put("dogBowl", 106, 24, 0.8),
  altar: () =>
    put("lanternTree", 0, -36, 1.1) + put("altar", 0, 14, 1.05) + put("snowDog", 124, 18, 0.6),
  lamps: () =>
    steps(118) +
    rect(-88, -150, 176, 144, 0, dark, inked) +
    glow(0, -80, 120, 110, "#9FE8FF", 0.9) +
    put("stoneLantern", 0, -6, 0.85) +
    rod("M-94-6V-150M94-6V-150", "#7A5AC0", 16) +
    eaves(-166, 0.62, violet) +
    lanterns(128, -108),
  silentTower: () =>
    put("bamboo", -104, -14, 0.85) + put("bellPavilion", 0, 6, 1.05) + put("stele", 122, 16, 0.6),
  market: () => put("stall", 0, 0, 1.45) + put("wineJar", -144, 20, 0.7),
  kitchen: () =>
    put("stove", -40, 0, 1.05) + put("wineJar", 52, 8, 0.75) + put("urn", 100, 18, 0.6),
  chests: () =>
    put("chest1", -62, -14, 0.95) + put("chest2", 66, -10, 0.9) + put("chest4", 0, 18, 1),
  // The plinth's top is at -38 and the statue's foot at -34, so it stands a little within the
  // surface and not on its far edge.
  beast: () =>
    steps(140) +
    rect(-96, -38, 192, 32, 6, darkWood, inked) +
    glow(0, -140, 150, 150, "#FFD98A", 0.55) +
    put("lionStatue", 0, -34, 1.25) +
    put("brazier", -126, 4, 0.55) +
    put("brazier", 126, 4, 0.55),
};

/** The player's own tent, before which his bags lie. */
export const ownTent = (tent: "tent" | "roundTent" | "dogTent"): string =>
  put(tent, 0, -6, 1.25) + put("chest1", -82, 24, 0.7) + put("clayJar", 96, 20, 0.8);

/**
 * Asks for own keys only, so that inherited names such as "toString" are not taken for plots.
 */
export const isCampPlot = (name: string): name is CampPlot => Object.hasOwn(drawings, name);

export const campBuilding = (plot: CampPlot): string => drawings[plot]();

/** What lies before the cave at each level of its output; the first has nothing. */
export const caveHeap = (level: number): string =>
  [
    put("coins", -96, 22, 0.9),
    put("coins", 100, 24, 1) + put("goldVein", 126, 6, 0.6),
    put("chest3Open", 0, 26, 0.75),
  ]
    .slice(0, level - 1)
    .join("");

/*
 * Draws two maps as strings of SVG: the world with its floating lands, and the ground of the
 * strategy board. For the world, worldLands gives the order, names and positions, and the table of
 * regions gives the looks, joined by name, so a name without a region makes worldIsland throw. The
 * sea is split into a layer below the lands and a mist above them, and worldSea reuses both so
 * that the sides match the middle. The strategy ground is built up from a mosaic of fields, then
 * river, roads, rocks and trees, with a darkening at the top and bottom last.
 */
import { at, circle, ellipse, glow, ink, outline, type Paint, path, vertical } from "../../svg";
import { dots, fine, gold, inked, line, rod, stone } from "../brush";
import { chance } from "../light";
import { nature } from "../props/nature";
import { backdrop, clouds, grains, scatter, type Spot } from "./scenery";
import { worldLands } from "./worldLands";

/**
 * What sets one land apart. The outline of the floating ground is the same for all of them and
 * lives in land.
 */
interface Region {
  top: string;
  /**
   * The upper colour of the rock underneath, which runs into a shared dark blue at the bottom.
   */
  side: string;
  /**
   * Finished SVG that stands on the ground around 0, 0 and rises into negative y. It is enlarged
   * by 1.3 and then by 1.05 with the whole land, so 100 here becomes 136.5 on the map.
   */
  landmark: string;
}

const tree = "M-30-14C-52-16-50-48-30-46C-28-74 20-76 22-50C46-50 46-16 26-14Z";
/**
 * The foot of the trunk is at x, y. The trunk ends at -18 and the crown starts at -14, so the
 * crown, drawn second, covers the joint.
 */
const grove = (x: number, y: number, scale: number, colour: Paint): string =>
  at(x, y, line("M0-18V0", "#6E3A1A", 9) + path(tree, colour, inked), { scale });

const leaves = vertical("#A9DC7A", "#3F8F5A");
/**
 * Lamplight for the doors and windows of several landmarks.
 */
const warm = vertical("#FFF0B8", "#FF9A4A");

/** Thirteen lands in a sea of mist, in the order in which they are reached. */
const regions: Record<string, Region> = {
  bamboo: {
    top: "#9CC060",
    side: "#5E6A3A",
    landmark:
      rod("M-64-4V-96M-42-2V-118M54-2V-106", "#8FBF4A", 9) +
      path(
        "M-42-112Q-22-132 2-124Q-14-104-42-112ZM-64-92Q-88-112-104-100Q-88-82-64-92ZM54-100Q76-122 98-112Q82-92 54-100Z",
        "#A9D86A",
        fine,
      ) +
      path("M-36 4V-40H34V4Z", "#C98A52", inked) +
      path("M-56-34Q-20-50-10-80H8Q20-50 54-34Z", gold, inked) +
      path("M-12 4V-20H10V4Z", warm, fine),
  },
  forest: {
    top: "#5FA874",
    side: "#2C5E4E",
    landmark:
      grove(-58, -6, 1.1, leaves) + grove(52, -10, 1.25, leaves) + grove(-6, 8, 1.45, leaves),
  },
  harbour: {
    top: "#E6D29A",
    side: "#A87A4E",
    landmark:
      path("M-6-112L58-30H-6ZM-14-96L-52-34H-14Z", vertical("#FFF6DC", "#E9C98E"), inked) +
      path("M-66-26H70Q58 8 34 8H-36Q-58 4-66-26Z", "#B4602E", inked),
  },
  marsh: {
    top: "#7A9A6A",
    side: "#3F5248",
    landmark:
      ellipse(46, 8, 44, 14, "#3F8A8A", fine) +
      path("M-34 4V-50H-14V4ZM18-2V-34H32V-2Z", "#FFF0D2", inked) +
      path(
        "M-72-44Q-64-98-24-98T24-44Q-24-30-72-44ZM-4-30Q0-62 25-62T56-30Q25-20-4-30Z",
        vertical("#CFA2FA", "#7A43C6"),
        inked,
      ) +
      dots("-44 -66, -16 -78, 0 -56", 7, "#F3E9FF"),
  },
  river: {
    top: "#5FB8A4",
    side: "#1F6A70",
    landmark:
      path("M-44 6V-44H44V6Z", "#D2543A", inked) +
      path("M-14 6V-28H14V6Z", warm, fine) +
      path(
        "M-78-38Q-44-54-34-78H34Q44-54 78-38ZM-50-76Q-24-88-14-112H14Q24-88 50-76Z",
        vertical("#4FC0AC", "#1B6E70"),
        inked,
      ),
  },
  tomb: {
    top: "#4E8DA0",
    side: "#1F4A5E",
    landmark:
      path("M-82 8L-66-30H-54L-42-62H-30L-20-92H20L30-62H42L54-30H66L82 8Z", stone, inked) +
      line("M-54-30H54M-30-62H30", "#234C60", 5) +
      path("M-18 8V-22Q0-40 18-22V8Z", warm, inked),
  },
  steppe: {
    top: "#C2BE5E",
    side: "#7A6A36",
    landmark:
      path("M-52 4V-34H52V4Z", "#FFF6DC", inked) +
      path("M-62-30Q-40-72 0-78T62-30Q0-18-62-30Z", vertical("#8ECDF4", "#2B6EA8"), inked) +
      path("M-12 4V-22H12V4Z", "#E24A32", fine) +
      line("M-84 8V-14M-100 4V-16M-104-8H-78", "#8E4E24", 7),
  },
  desert: {
    top: "#F0BC74",
    side: "#B4704A",
    landmark:
      path("M-50 6V-44H50V6Z", vertical("#F0C888", "#B4764A"), inked) +
      path("M-34-44Q-28-86 0-94Q28-86 34-44Z", vertical("#8FE0D0", "#2F8F88"), inked) +
      path("M-12 6V-20Q0-32 12-20V6Z", warm, fine) +
      path("M-76 6V-62L-66-78L-56-62V6ZM56 6V-62L66-78L76-62V6Z", "#E0A468", inked),
  },
  bones: {
    top: "#B9AE98",
    side: "#6A6258",
    landmark:
      line("M-74 4C-84-90-20-90-34-16M-30 8C-38-108 30-100 14-12M20 8C16-84 82-80 68 0", ink, 24) +
      line(
        "M-74 4C-84-90-20-90-34-16M-30 8C-38-108 30-100 14-12M20 8C16-84 82-80 68 0",
        "#FFF4DC",
        12,
      ),
  },
  volcano: {
    top: "#7A5058",
    side: "#33242E",
    landmark:
      path("M-92 8L-34-88Q0-104 34-88L92 8Z", vertical("#6C4A52", "#3A2834"), inked) +
      path(
        "M-34-88Q0-104 34-88Q28-72 18-76Q22-40 8-28Q-2-50-10-74Q-26-70-34-88Z",
        vertical("#FFE08A", "#E2441E"),
        fine,
      ),
  },
  snow: {
    top: "#E4F2F6",
    side: "#6FA4C4",
    landmark:
      path("M-92 6L-44-84L-10-34L22-112L90 6Z", vertical("#8FC4DE", "#3A78A4"), inked) +
      path("M-44-84L-64-46L-48-54L-36-42L-26-58ZM22-112L0-60L16-70L30-54L50-62Z", "#FFFFFF", fine),
  },
  stars: {
    top: "#8A7AC0",
    side: "#463A78",
    landmark:
      path("M-34 6L-24-76H24L34 6Z", vertical("#B9A6FF", "#5E4AA8"), inked) +
      path("M-36-74Q-32-112 0-116T36-74Z", vertical("#5E6EB4", "#2B2F6E"), inked) +
      path("M4-104L44-134L52-122L18-92Z", gold, inked) +
      path("M0-50L5-40L16-38L8-30L10-19L0-24L-10-19L-8-30L-16-38L-5-40Z", "#FFE9A0"),
  },
  sky: {
    top: "#A9DC7A",
    side: "#9A8AA0",
    landmark:
      circle(0, -64, 52, "none", outline(ink, 30)) +
      circle(0, -64, 52, "none", outline("#FFF3D6", 19)) +
      path("M-60 8L-48-14H48L60 8Z", "#D9E8F2", inked) +
      grove(-92, 2, 0.9, vertical("#FFD3DE", "#E985A8")) +
      grove(92, 2, 0.9, vertical("#FFD3DE", "#E985A8")),
  },
};

/**
 * The hanging rock comes first, and the ground overlaps its upper edge at y -8. The pale line
 * along the rim and the landmark follow, so the landmark stands on top of both.
 */
const land = ({ top, side, landmark }: Region): string =>
  at(
    0,
    0,
    path(
      "M-150-8C-150 30-116 44-98 38L-78 82L-50 58L-18 108L16 68L42 96L70 48L100 58Q150 34 150-8Z",
      vertical(side, "#1B3A50"),
      inked,
    ) +
      path("M-150-8C-156-48-70-66 0-62S156-48 150-8S70 42 0 40S-146 36-150-8Z", top, inked) +
      path("M-128-14C-120-42-60-50 0-48", "none", {
        stroke: "#fff",
        "stroke-width": 7,
        opacity: 0.4,
      }) +
      at(0, -2, landmark, { scale: 1.3 }),
    { scale: 1.05 },
  );

/** One land by itself, around 0, 0. */
export const worldIsland = (index: number): string => land(regions[worldLands[index]!.name]!);

/**
 * Joins the lands with straight lines in their order in the list: lands at 10, 20 and 30, 40 would
 * give M10 20L30 40. It follows the list by itself when a land moves.
 */
const way = `M${worldLands.map(({ x, y }) => `${x} ${y}`).join("L")}`;

const deep = (): string =>
  backdrop("#0E2E48", "#1B5A78", "#2A7A90", "#164A66") +
  grains(2, 50, [0, -100, 1080, 2360], "#BFE6EE", 6, 0.35) +
  clouds(
    [
      [120, 1010, 1.5],
      [980, 1200, 1.6],
      [420, 700, 1.5],
      [900, 460, 1.3],
      [130, 1640, 1.4],
      [700, 1990, 2],
    ],
    "#7FC0D0",
    0.35,
  );

const mist = (): string =>
  clouds(
    [
      [60, 620, 1.2],
      [1010, 900, 1],
      [330, 1250, 0.8],
      [1000, 1760, 1.1],
      [60, 1950, 1.4],
      [420, 2180, 2],
    ],
    "#E4F4F6",
    0.8,
  );

/** What lies to both sides of the world on a wide screen. */
export const worldSea = (): string => deep() + mist();

/**
 * The route is drawn before the lands, which cover it where it passes under them. Each land is
 * built with its own index before the order is reversed, so it keeps its region, while earlier
 * lands are painted later and lie over the ones after them. The reversal works on the new array
 * from map and leaves worldLands as it was.
 */
export const world = (): string =>
  deep() +
  line(way, "#FFF1CC", 8, { "stroke-dasharray": "2 22", opacity: 0.85 }) +
  worldLands
    .map(({ x, y }, index) => at(x, y, worldIsland(index)))
    .reverse()
    .join("") +
  mist();

/** A mosaic of fields, seen like the tiles of rooms: every field holds one camp, lair or tower. */
function fields(): string {
  // The seed is constant, so the mosaic looks the same each time.
  const next = chance(21);
  // One long path for each shade, which needs four elements for the mosaic instead of 170. The
  // number of strings must agree with the factor in the random pick and with the list of colours
  // below.
  const shades = ["", "", "", ""];
  // Starts above the picture and ends below it, so that the zigzag edges of the first and last
  // rows stay out of sight. The fields cover the height from -234 to 2340 without gaps.
  for (let row = -4; row < 30; row++)
    for (let column = 0; column < 5; column++) {
      // Odd rows move left by half a field so that the diamonds interlock. For negative odd rows
      // the remainder is -1, which also counts as true, so a comparison with 1 would break the
      // pattern there.
      const x = column * 270 - (row % 2 ? 135 : 0);
      // Starts at the top corner and goes round by the right. Row 1, column 2 has its top at 405,
      // 78 and its other corners at 540, 156, at 405, 234 and at 270, 156. Rows are 78 apart but
      // fields 156 high, so neighbouring rows overlap by half.
      shades[Math.floor(next() * 4)] += `M${x} ${row * 78}l135 78l-135 78l-135-78Z`;
    }
  return ["#4F9A78", "#58A37E", "#4A9073", "#62AA80"]
    .map((colour, i) => path(shades[i]!, colour, { stroke: "#3B7F68", "stroke-width": 4 }))
    .join("");
}

const river = "M-20 560C120 600 170 700 300 720S520 640 620 740S700 940 840 960S1000 900 1100 980";
/**
 * The main road turns in the middles of fields: 405, 468 is the middle of row 5, column 2, whose
 * top corner is at 405, 390. Its straight parts follow the slope of the field edges, 78 down for
 * 135 across. A new field size therefore needs new roads.
 */
const roads =
  "M405-156L675 0L540 78L810 234L405 468L675 624L540 702L810 858L405 1092L675 1248L405 1404L810 1638L540 1794L810 1950L405 2184L540 2262M810 234L1080 78M405 468L-20 222M810 858L1090 1020M405 1092L-20 1338M810 1638L1090 1476M405 1404L-20 1650";

/**
 * Kept to x 180 and less or 920 and more, which leaves the middle of the board open. Listed from
 * top to bottom, so keep that order when adding trees.
 */
const woods: Spot[] = [
  [60, 70, 1.1],
  [130, 110, 1],
  [1000, 360, 1.1],
  [930, 410, 1],
  [80, 860, 1.1],
  [170, 900, 0.9],
  [1010, 1230, 1.2],
  [930, 1280, 1],
  [70, 1520, 1],
  [1000, 1790, 1.2],
  [920, 1840, 1],
  [80, 1960, 1.2],
  [180, 2010, 1],
  [960, 2190, 1.2],
];

const crags: Spot[] = [
  [560, 262, 1.2],
  [260, 600, 1.4],
  [960, 700, 1.3],
  [280, 1350, 1.3],
  [650, 1430, 1.1],
  [260, 1870, 1.4],
];

/** The ground of the strategy map, free for what the guilds build on it. */
export const strategy = (): string =>
  fields() +
  line(river, "#2C6E6A", 104) +
  line(river, "#3FA8B4", 84) +
  line(river, "#8FE0E0", 5, { "stroke-dasharray": "46 70", opacity: 0.6 }) +
  line(roads, "#3B6A52", 46) +
  line(roads, "#D9BC84", 33) +
  line(roads, "#B4945E", 17, { "stroke-dasharray": "1 44", opacity: 0.5 }) +
  scatter(nature.rock.draw(), crags) +
  scatter(nature.tree.draw(), woods) +
  path(
    "M0-120H1080V2280H0Z",
    vertical([0, "#0B2430", 0.75], [0.2, "#0B2430", 0], [0.75, "#0B2430", 0], [1, "#0B2430", 0.8]),
  ) +
  glow(540, 1060, 700, 900, "#FFE0A0", 0.22);

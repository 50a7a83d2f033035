/*
 * Paints the floors, walls, emblems and ground sides of the lands as flat SVG strings. A caller
 * picks a function from a table by land and gives it the light and a variant; the function takes
 * its colours from ramps at that light and adds details chosen by the remainder of the variant. A
 * floor has one light for the whole tile, while a wall asks for the light at several x, so that
 * its shades can run on into the next tile. Shapes are joined in painting order, the later over
 * the earlier. Nothing is kept between calls.
 */
import { circle, horizontal, ink, path, rect, vertical } from "../svg";
import { line } from "./brush";
import { type Land, lands } from "./lands";
import { lit, mix, type Ramp, rampOf } from "./light";

/**
 * Flat patterns of each land: plans for floors, elevations for walls and for the sides of the
 * ground.
 */

/** How light the tile is at x, from 0 to 100. */
export type Light = (x: number) => number;

/**
 * The variant has to be a whole number from 0 up: it is used as an index after a remainder, and a
 * negative or broken one would miss the entries of the tables.
 */
type Floor = (light: number, variant: number) => string;
type Wall = (light: Light, variant: number) => string;

/**
 * The bright edge of stones, shared by the floors of several lands so that they catch the same
 * light.
 */
const rim: Ramp = ["#4A8496", "#6E8C92", "#A9A08C", "#EFD09C", "#FFF3CF"];
/**
 * These ramps are separate from the `cover` of the lands, even where the base colour is the same,
 * as with moss and forest. A new cover colour there does not change the moss, snow or sand painted
 * here.
 */
const moss = rampOf("#7CB04A");
const leaf = rampOf("#5FA050");
const snow = rampOf("#F4FBFC");
const sand = rampOf("#F0CC88");
const lacquer = rampOf("#D2543A");
const iron = rampOf("#5A6478");

/** A band across the tile, and a little over: neighbours meet without a crack. */
const band = (y: number, height: number, fill: string): string => rect(-1, y, 102, height, 0, fill);

const each = (count: number, draw: (i: number) => string): string =>
  Array.from({ length: count }, (_, i) => draw(i)).join("");

/**
 * Paints the stone but not the joint around it. The gaps that the floors leave between slabs,
 * mostly 3.5 wide, stay open and show whatever lies beneath the plan.
 */
function slab(land: Land, light: number, [x, y, width, height]: [number, number, number, number]) {
  // Runs up the left side and along the top, a little inside the slab: 3.5, 3.5, 93, 93 gives M5
  // 94.5V5H94.5. Once laid on the tile, these are its two far edges.
  const edge = `M${x + 1.5} ${y + height - 2}V${y + 1.5}H${x + width - 2}`;
  return (
    rect(x, y, width, height, 2, lit(lands[land].stone, light)) +
    line(edge, lit(rim, light), 3, { opacity: 0.5 })
  );
}

const tombFloor: Floor = (light, variant) => {
  const joint = lit(lands.tomb.joint, light);
  // Two entries for a remainder of 5: variants 0 and 1 are cracked or chipped, while 2, 3 and 4
  // find nothing and stay whole. Without the fallback below, the word "undefined" would end up in
  // the drawing.
  const wear = [
    line("M22 34L40 44L37 60L58 70L66 88M40 44L56 36", joint, 3),
    path("M96 96H70L78 84L90 80L96 66Z", joint) + path("M82 96L86 88L96 84V96Z", lit(rim, light)),
  ][variant % 5];
  return slab("tomb", light, [3.5, 3.5, 93, 93]) + (wear ?? "");
};

/**
 * Four slabs of unequal size, each a touch lighter or darker, so that the joint across the tile is
 * broken in the middle. The green comes last because it grows over the joints.
 */
const forestFloor: Floor = (light, variant) => {
  const green = lit(moss, light);
  const tuft = (x: number, y: number) =>
    line(`M${x} ${y}l-9-4M${x} ${y}l-7-9M${x} ${y}l-1-11`, lit(leaf, light + 0.15), 3.5);
  const growth = [
    path("M3 60Q14 58 18 68Q30 68 30 80Q42 86 38 97H3Z", green) + tuft(28, 82),
    path("M97 3V34Q84 36 80 24Q66 24 62 3Z", green),
    path("M44 3Q48 16 54 22Q50 34 56 48H46Q40 30 44 3Z", green) + tuft(76, 84),
    path("M97 58Q82 60 82 72Q66 76 70 97H97Z", green) + tuft(84, 76) + tuft(24, 40),
  ];
  return (
    slab("forest", light, [3.5, 3.5, 43, 56]) +
    slab("forest", light - 0.05, [50, 3.5, 46.5, 40]) +
    slab("forest", light - 0.03, [3.5, 63, 43, 33.5]) +
    slab("forest", light + 0.02, [50, 47, 46.5, 49.5]) +
    (growth[variant % 4] ?? "")
  );
};

const desertFloor: Floor = (light, variant) => {
  // Variants 0, 1 and 2 of every five have a drift; 3 and 4 show the bare slabs.
  const drift = [
    "M3 97V74Q20 60 40 76T97 82V97Z",
    "M97 3V30Q84 44 70 30Q56 26 50 3Z",
    "M30 40Q50 28 74 42Q84 56 60 60Q34 62 30 40Z",
  ][variant % 5];
  return (
    slab("desert", light, [3.5, 3.5, 60, 28]) +
    slab("desert", light + 0.04, [67, 3.5, 29.5, 28]) +
    slab("desert", light - 0.04, [3.5, 35, 29, 29]) +
    slab("desert", light, [36, 35, 60.5, 29]) +
    slab("desert", light + 0.03, [3.5, 67.5, 60, 29]) +
    slab("desert", light - 0.03, [67, 67.5, 29.5, 29]) +
    (drift ? path(drift, lit(sand, light), { opacity: 0.8 }) : "")
  );
};

const snowFloor: Floor = (light, variant) => {
  // The drift is painted twice: first a darker copy moved by 2, 4, which peeps out as its shadow,
  // then the snow itself. Variant 3 of every four has none.
  const drift = [
    "M3 46Q12 30 26 36Q34 14 58 20Q70 4 97 10V3H3Z",
    "M97 52Q80 54 78 70Q56 72 52 97H97Z",
    "M24 44Q34 26 52 36Q76 32 76 52Q74 72 50 66Q22 68 24 44Z",
  ][variant % 4];
  return (
    slab("snow", light, [3.5, 3.5, 93, 93]) +
    (drift
      ? path(drift, lit(snow, light - 0.2), { transform: "translate(2 4)" }) +
        path(drift, lit(snow, light + 0.06))
      : "")
  );
};

/**
 * Takes no variant, so all tiles at one light look the same.
 */
const riverFloor: Floor = (light) =>
  slab("river", light, [3.5, 3.5, 93, 93]) +
  line(
    "M14 36a18 18 0 0 1 36 0a18 18 0 0 1 36 0M32 60a18 18 0 0 1 36 0M14 84a18 18 0 0 1 36 0a18 18 0 0 1 36 0M24 36a8 8 0 0 1 16 0M60 36a8 8 0 0 1 16 0M24 84a8 8 0 0 1 16 0M60 84a8 8 0 0 1 16 0M42 60a8 8 0 0 1 16 0",
    lit(rim, light + 0.1),
    3,
    { opacity: 0.32 },
  );

const volcanoFloor: Floor = (light, variant) => {
  const stones = [
    "M3 3H58L48 44L3 38Z",
    "M64 3H97V62L54 47Z",
    "M3 44L46 50L58 97H3Z",
    "M52 54L97 68V97H65Z",
  ];
  // These lines follow the gaps between the stones and are painted before them, so the stones cut
  // them to shape. In every third variant they glow in fixed colours, which do not dim with the
  // light.
  const cracks = "M61 0L51 46L100 65M0 41L49 48L62 100";
  return (
    (variant % 3 === 0
      ? line(cracks, "#E8541E", 7) + line(cracks, "#FFC65A", 3)
      : line(cracks, lit(lands.volcano.joint, light), 6)) +
    stones.map((d, i) => path(d, lit(lands.volcano.stone, light + (i % 2) * 0.05))).join("") +
    line("M6 34V6H54M68 6H94M6 92V48M56 58L92 70", lit(rim, light), 3, { opacity: 0.35 })
  );
};

const bambooFloor: Floor = (light, variant) =>
  each(4, (i) => {
    const y = i * 25;
    // The joint of each plank moves on with the variant: at 0 the four lie at 30, 78, 52 and 12,
    // at 1 they lie at 78, 52, 12 and 30. As the four places differ, no two planks of a tile break
    // at the same spot.
    const end = [30, 78, 52, 12][(i + variant) % 4]!;
    const tone = lit(lands.bamboo.stone, light + [0.03, -0.03, 0.01, -0.05][i]!);
    return (
      band(y + 1.5, 22, tone) +
      line(`M-1 ${y + 3}H101`, lit(rim, light), 2.5, { opacity: 0.4 }) +
      line(`M${end} ${y + 2}v21`, lit(lands.bamboo.joint, light), 3) +
      circle(end + 7, y + 12, 2.2, lit(lands.bamboo.joint, light)) +
      circle(end - 7, y + 12, 2.2, lit(lands.bamboo.joint, light))
    );
  });

const skyFloor: Floor = (light, variant) => {
  // Quarter circles around the corners of the tile. Where four sky tiles meet, they close into a
  // ring, so radius and distance from the corner must stay the same on all four.
  const inlay =
    "M28 4A24 24 0 0 1 4 28M72 4A24 24 0 0 0 96 28M4 72A24 24 0 0 1 28 96M96 72A24 24 0 0 0 72 96";
  const lawn =
    rect(20, 20, 60, 60, 16, lit(leaf, light), {
      stroke: lit(lands.sky.joint, light),
      "stroke-width": 4,
    }) +
    line("M34 44l4-8M40 62l-4-8M60 40l4-8M62 66l4-8", lit(moss, light + 0.2), 4) +
    circle(48, 50, 4.5, lit(snow, light + 0.3)) +
    circle(68, 54, 4, "#F5A9C8");
  return (
    slab("sky", light, [3.5, 3.5, 93, 93]) +
    line(inlay, mix(lands.sky.trim, lit(lands.sky.stone, light), 0.45), 4) +
    (variant % 4 === 3 ? lawn : "")
  );
};

export const floors: Record<Land, Floor> = {
  tomb: tombFloor,
  forest: forestFloor,
  desert: desertFloor,
  snow: snowFloor,
  river: riverFloor,
  volcano: volcanoFloor,
  bamboo: bambooFloor,
  sky: skyFloor,
};

/** The sign of a land, around 0, 0: inlaid in floors, painted on banners and maps. */
export const emblems: Record<Land, (colour: string) => string> = {
  tomb: (colour) => line("M-26 30V-28H30V28H-8V-8H10V8", colour, 9),
  forest: (colour) =>
    line("M0 34V-4", colour, 8) +
    path("M0-4C-22-2-38-14-36-34C-16-34-2-22 0-4ZM0 12C6-10 20-22 38-20C36 0 22 14 0 12Z", colour),
  desert: (colour) =>
    circle(0, 0, 15, colour) +
    line(
      "M0-26V-34M0 26V34M-26 0H-34M26 0H34M-18-18L-25-25M18-18L25-25M-18 18L-25 25M18 18L25 25",
      colour,
      8,
    ),
  snow: (colour) =>
    line(
      "M0-34V34M-30-17L30 17M-30 17L30-17M-10-30L0-20L10-30M-10 30L0 20L10 30M-32-4L-18-10L-20-25M32 4L18 10L20 25M32-4L18-10L20-25M-32 4L-18 10L-20 25",
      colour,
      6,
    ),
  river: (colour) =>
    path(
      "M0-32C14-18 14 6 0 20C-14 6-14-18 0-32ZM-12 20C-30 18-38 2-34-16C-20-10-12 4-12 20ZM12 20C30 18 38 2 34-16C20-10 12 4 12 20Z",
      colour,
    ) + line("M-24 32H24", colour, 8),
  // The second outline lies inside the first, and the even-odd rule turns it into a hole through
  // which the ground shows.
  volcano: (colour) =>
    path(
      "M4-38C8-20 32-8 28 14C26 30 12 36 0 36S-28 28-28 10C-28-4-16-10-14-22C-6-18-4-12-4-4C6-12 8-24 4-38ZM0 30C10 28 12 16 2 6C-4 12-14 26 0 30Z",
      colour,
      { "fill-rule": "evenodd" },
    ),
  bamboo: (colour) =>
    path(
      "M-4 34C-16 10-14-16 0-38C10-14 8 12-4 34ZM-12 30C-32 18-40-2-36-22C-20-12-12 8-12 30ZM6 32C10 10 20-6 38-14C38 8 26 26 6 32Z",
      colour,
    ),
  sky: (colour) =>
    line(
      "M-30 20H20C36 20 38-2 22-6C20-30-14-32-16-8C-34-12-42 12-26 8M-16-8C-16 2-2 4-2-6",
      colour,
      8,
    ),
};

/**
 * Courses of blocks, 48 high. Blocks that cross to the next tile take their light from the shared
 * end.
 */
function courses(land: Land, light: Light, variant: number): string {
  const { stone, joint } = lands[land];
  // One factor for each of the five rows, from the foot up. At a light of 0.5 the top row gets 0.5
  // x 0.86 = 0.43, and so lies darker than the middle one.
  const byHeight = [-0.08, -0.01, 0.02, -0.04, -0.14];
  // Row 0 reaches from -45 to -3 and row 4 from -237 to -195, which leaves joints 6 high and fills
  // the wall of 240.
  const block = (x: number, width: number, row: number, glow: number, shift = 0) =>
    rect(x, -48 * row - 45, width, 42, 3, lit(stone, glow * (1 + byHeight[row]!) + shift));
  // Odd rows hold two halves, each of which goes on in the neighbour. They get no shift by
  // variant, because the neighbour may have another one and the two halves would then differ in
  // shade. The whole blocks of even rows may differ: at variant 1, rows 0, 2 and 4 are shifted by
  // 0.03, 0.05 and 0.03.
  const blocks = each(5, (row) =>
    row % 2
      ? block(-2, 49.5, row, light(0)) + block(52.5, 49.5, row, light(100))
      : block(2.5, 95, row, light(50), [0, 0.03, -0.03, 0.05][(row + variant) % 4]),
  );
  return band(-240, 240, lit(joint, light(50) * 0.8)) + blocks;
}

/**
 * A gradient between the light at both ends, so that a plain surface meets the next tile in the
 * same shade if both agree on the light at the shared edge.
 */
const smooth = (ramp: Ramp, light: Light, shift = 0): string =>
  horizontal(lit(ramp, light(0) + shift), lit(ramp, light(100) + shift));

/**
 * The butt ends stop the see-through band exactly at 0 and 100. Ends that reached further would
 * overlap those of the next tile and show as spots.
 */
const tombWall: Wall = (light, variant) =>
  courses("tomb", light, variant) +
  line("M0-214H100", lands.tomb.trim, 5, { opacity: 0.55, "stroke-linecap": "butt" });

const forestWall: Wall = (light, variant) => {
  // Hangs from the top of the wall, with a leaf for each full 22 of its length, to the right and
  // left in turn. A length of 130 gives five leaves, from y -226 down to -138, and the stem ends
  // at -110.
  const vine = (x: number, length: number) =>
    line(`M${x}-240q8 ${length / 2}-2 ${length}`, lit(leaf, light(x) - 0.2), 5) +
    each(Math.floor(length / 22), (i) => {
      const [left, y] = [i % 2 ? -1 : 1, -226 + i * 22];
      const leafShape = `M${x + 3} ${y}q${9 * left}-13 ${20 * left}-4q${-4 * left} 15 ${-20 * left} 4Z`;
      return path(leafShape, lit(i % 3 ? moss : leaf, light(x) + 0.1));
    });
  const vines = [
    "",
    vine(28, 130) + vine(72, 66),
    vine(62, 90),
    vine(20, 60) + vine(44, 160) + vine(84, 100),
  ];
  return (
    courses("forest", light, variant) +
    path("M-1 0V-16H0Q12-26 25-14T50-16T75-14T100-16H101V0Z", smooth(moss, light)) +
    vines[variant % 4]
  );
};

const brick = (left: number, top: number, width: number, glow: number) =>
  rect(left, top, width, 20, 2, lit(lands.desert.stone, glow));

const desertWall: Wall = (light, variant) => {
  // Only the start of a path, completed in the next line. Variants 1, 2 and 3 take the first,
  // second and third place; multiples of 4 also get one here, but the wall leaves it undrawn.
  const corner = ["M14-150", "M56-118", "M24-84"][(variant + 2) % 3]!;
  // Closing the first brick brings the pen back to its corner, so the second is counted from
  // there: from 14, -150 it starts at 24, -138.
  const bare = `${corner}h24v12h-24Zm10 12h24v12h-24Z`;
  const joint = lit(lands.desert.joint, light(50));
  return (
    band(-240, 240, smooth(lands.desert.stone, light, 0.04)) +
    (variant % 4 ? line(bare, joint, 3, { opacity: 0.6 }) : "") +
    band(-214, 34, smooth(lacquer, light, -0.1)) +
    path(
      "M0-182L12.5-210L25-182L37.5-210L50-182L62.5-210L75-182L87.5-210L100-182Z",
      smooth(rampOf(lands.desert.trim), light),
    ) +
    band(-50, 50, joint) +
    brick(2, -47, 46, light(25) - 0.06) +
    brick(52, -47, 46, light(75) - 0.1) +
    brick(-1, -24, 25, light(0) - 0.08) +
    brick(27, -24, 46, light(50) - 0.05) +
    brick(76, -24, 25, light(100) - 0.08)
  );
};

const snowWall: Wall = (light, variant) =>
  courses("snow", light, variant) +
  path("M-1 0V-18H0Q14-32 28-18Q44-30 58-16Q80-28 100-18H101V0Z", smooth(snow, light)) +
  path(
    "M-1-240V-212H0Q10-196 20-212L26-178L33-212Q44-204 54-212L59-190L65-213Q74-206 82-212L87-170L93-212H101V-240Z",
    smooth(snow, light, 0.12),
  );

const riverWall: Wall = (light, variant) => {
  // Relative, so that it can be set down anywhere: two arches of 26 each. The rows between have
  // one arch, moved by 13, and lie in the gaps like scales.
  const wave = "a13 13 0 0 1 26 0a13 13 0 0 1 26 0";
  const panel =
    rect(15, -196, 70, 126, 8, smooth(lands.river.stone, light, 0.1)) +
    line(
      `M24-100${wave}M37-122a13 13 0 0 1 26 0M24-144${wave}M37-166a13 13 0 0 1 26 0`,
      lands.river.trim,
      4,
      { opacity: 0.6 },
    );
  // Beam and posts come after the panel and the foot, and so cover their ends. Each post is half
  // of one that the next tile completes; the ink line runs along its inner side alone, as a line
  // on the outer one would split it.
  return (
    band(-240, 240, smooth(lands.river.stone, light, -0.08)) +
    (variant % 4 ? panel : "") +
    band(-48, 48, smooth(lands.river.stone, light, -0.2)) +
    line("M0-48H100M0-24H100M50-24V0", lit(lands.river.joint, light(50)), 4) +
    band(-240, 28, smooth(lacquer, light)) +
    line("M0-212H100", lands.river.trim, 4) +
    rect(-1, -212, 9, 212, 0, lit(lacquer, light(0))) +
    rect(92, -212, 9, 212, 0, lit(lacquer, light(100))) +
    line("M8-210V0M92-210V0", ink, 3)
  );
};

const volcanoWall: Wall = (light, variant) => {
  const vent = "M32-74L42-96L38-112L50-132L62-108L56-92L66-74Z";
  return (
    courses("volcano", light, variant) +
    (variant % 4 === 1
      ? path(vent, vertical("#FFE08A", "#FF7A2E"), { stroke: ink, "stroke-width": 5 })
      : "") +
    band(-194, 30, smooth(iron, light)) +
    line("M0-194H100M0-164H100", ink, 4) +
    each(4, (i) => circle(12.5 + i * 25, -179, 5, lit(rim, light(25 * i)), { opacity: 0.8 }))
  );
};

/**
 * Each stroke goes 16 down from y + 1 and so stays within the bands of 18 that it binds. A change
 * of that height needs one here.
 */
const ties = (y: number) => [14, 34, 54, 74].map((x) => `M${x} ${y + 1}l12 16`).join("");

const bambooWall: Wall = (light, variant) => {
  const canes = rampOf("#C2BE5E");
  return (
    band(-240, 240, lit(canes, light(50) - 0.1)) +
    each(5, (i) => {
      const [x, glow] = [i * 20, light(i * 20 + 10)];
      const shift = [0, 0.05, -0.04, 0.03, -0.02][i]!;
      // Knots are 56 apart on a cane and pushed up by less than 40, differently for each cane. At
      // variant 0 the second cane is moved by 23, to -63, -119, -175 and -231.
      const knots = [-40, -96, -152, -208].map((y) => y - ((i * 23 + variant * 2) % 40));
      return (
        rect(x, -240, 20, 240, 0, lit(canes, glow + shift)) +
        rect(x + 4, -240, 4, 240, 0, lit(canes, glow + shift + 0.22)) +
        line(knots.map((y) => `M${x + 1} ${y}h18`).join(""), lit(leaf, glow - 0.25), 4) +
        line(`M${x} 0V-240`, lit(lands.bamboo.joint, glow), 3.5)
      );
    }) +
    each(2, (i) => {
      const y = [-66, -198][i]!;
      return (
        band(y, 18, smooth(rampOf("#B4602E"), light)) +
        line(`M0 ${y}H100M0 ${y + 18}H100`, ink, 3.5) +
        line(ties(y), "#F6D58A", 3, { opacity: 0.5 })
      );
    })
  );
};

const skyWall: Wall = (light, variant) => {
  const bloom = (x: number, y: number) =>
    circle(x, y, 8, variant % 2 ? "#F5A9C8" : "#FFF6E0") + circle(x, y, 3, "#F0A024");
  // The window keeps its own sky colours in any light. Multiples of 4 leave it out, so that
  // variant gives a plain wall.
  const view =
    path("M24-56V-132Q24-172 50-178Q76-172 76-132V-56Z", vertical("#3F86BE", "#A9DCEB"), {
      stroke: lands.sky.trim,
      "stroke-width": 6,
    }) + path("M28-62Q34-80 46-74Q56-90 64-76Q72-78 72-62Z", "#F4FBFC", { opacity: 0.9 });
  // The leaves are painted after the upper trim line at -204, since they hang down to about there
  // and lower, and the blooms come last to sit on the leaves.
  return (
    band(-240, 240, smooth(lands.sky.stone, light)) +
    (variant % 4 ? view : "") +
    band(-34, 34, smooth(lands.sky.stone, light, -0.14)) +
    line("M0-34H100M0-204H100", lands.sky.trim, 4) +
    path(
      "M-1-240V-214H0Q10-200 22-210Q34-188 48-208Q58-198 70-210Q84-190 92-210L101-214V-240Z",
      smooth(leaf, light),
    ) +
    bloom(34, -212) +
    bloom(80, -216)
  );
};

export const walls: Record<Land, Wall> = {
  tomb: tombWall,
  forest: forestWall,
  desert: desertWall,
  snow: snowWall,
  river: riverWall,
  volcano: volcanoWall,
  bamboo: bambooWall,
  sky: skyWall,
};

/** What the side of the ground shows below its blocks, 100 wide and 84 deep. */
export const roots: Record<Land, string> = {
  tomb: "",
  forest:
    line("M30 34C14 46 30 58 16 84M34 40C46 52 40 62 52 84M82 36C92 50 74 60 84 84", "#4A3624", 7) +
    path("M-1 0V14H0Q12 26 25 12T50 14T75 12T100 14H101V0Z", "#3F7A4A"),
  desert: path("M-1 84V66H0Q25 50 50 66T100 66H101V84Z", "#A8763E", { opacity: 0.7 }),
  snow: path(
    "M-1 0V12L9 38L18 14Q28 20 38 12L46 52L55 12Q66 20 76 12L84 34L92 12H101V0Z",
    "#CFE6EE",
  ),
  river:
    path("M-1 84V52H0Q12 40 25 52T50 52T75 52T100 52H101V84Z", "#2C8C94", { opacity: 0.85 }) +
    line("M0 52Q12 40 25 52T50 52T75 52T100 52", "#A6E6C8", 4),
  volcano: path(
    "M-1 0V12H0Q10 12 12 28Q16 38 20 28Q22 12 32 14Q40 16 42 48Q46 60 51 48Q53 16 64 14Q74 12 76 24Q80 32 84 24Q88 12 101 12V0Z",
    vertical("#FFC65A", "#E2441E"),
  ),
  bamboo: each(4, (i) =>
    rect(6 + i * 25, 20, 13, 64, 0, "#7E8A46", { stroke: ink, "stroke-width": 3 }),
  ),
  sky: path("M-1 84V70Q2 58 16 60Q22 40 42 50Q56 34 70 52Q88 44 94 62Q98 62 101 70V84Z", "#CFE6F2"),
};

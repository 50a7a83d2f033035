/*
 * Draws the eight pieces of equipment in seven ranks. `equip` is the way in: it has `forgeOf`
 * choose the materials for rank and land, then hands them to the drawing of the position. The rank
 * is passed along as well, because it also changes the form: higher ranks add ornaments through
 * `worn` and exchange some parts. Where only a name is known, `rankOf` suggests a rank from its
 * words. Ranks count from 1, while the tables behind them are indexed from 0.
 */
import { at, hash, ink } from "../svg";
import {
  azure,
  both,
  box,
  cinnabar,
  copper,
  disc,
  glint,
  gold,
  ice,
  iron,
  jade,
  leaf,
  leather,
  line,
  material,
  rod,
  shade,
  shape,
  shine,
  silver,
  wood,
  type Material,
} from "./brush";

/** What a rank is made of, chosen to stand out on the ground of its quality. */
export interface Forge {
  plate: Material;
  /**
   * The only part that a land may replace; see `forgeOf`.
   */
  trim: Material;
  gem: Material;
}

const lilac = material("#FBF6FF", "#C9B2F5", "#7E5BC4");
const pearl = material("#FFFFFF", "#E6F3FF", "#A9BDEB");

/**
 * One entry per rank, rank 1 first. `blades`, `qualityWords` and `materialWords` have seven
 * entries in the same order, so a further rank needs one in each of them.
 */
export const forges: Forge[] = [
  { plate: leather, trim: wood, gem: wood },
  { plate: copper, trim: leaf, gem: leaf },
  { plate: silver, trim: azure, gem: azure },
  { plate: lilac, trim: iron, gem: cinnabar },
  { plate: jade, trim: gold, gem: cinnabar },
  { plate: gold, trim: cinnabar, gem: azure },
  { plate: pearl, trim: gold, gem: ice },
];

/**
 * The forge gives the colours and the rank the form. The drawing is centred near 0, 0 and has no
 * shadow yet.
 */
export type Piece = (forge: Forge, rank: number) => string;

/**
 * The highlight moves and grows with the stone: for r = 10 it lies 3 to the left and 3.5 above the
 * middle, with a radius of 2.8.
 */
export const stoneIn = (x: number, y: number, r: number, gem: Material): string =>
  disc(x, y, r, gem.fill, 4) + disc(x - r * 0.3, y - r * 0.35, r * 0.28, "#FFFFFF", 0);

/** Ornaments by the rank from which a piece bears them. */
export const worn = (rank: number, ornaments: [least: number, drawing: string][]): string =>
  ornaments.map(([least, drawing]) => (rank < least ? "" : drawing)).join("");

/**
 * The ornaments before the body lie behind it, those after it in front, so moving an entry from
 * one list to the other changes what covers what. At rank 5 the rod and the side pieces show
 * behind the helmet, the stone and the two studs on it; the entries for 6 and 7 yield empty
 * strings.
 */
const helmet: Piece = ({ plate, trim, gem }, rank) =>
  worn(rank, [
    [2, rod("M0-42V-28", trim.main, 8, 4)],
    [4, both(shape("M22-14C34-16 42-26 42-42C52-24 46 0 30 8Z", trim.fill))],
    [6, shape("M-13-28Q-16-46 0-49Q16-46 13-28Z", gem.fill, 4.5)],
  ]) +
  shape("M-33 18C-38-18-20-32 0-32S38-18 33 18L24 42H10V14H-10V42H-24Z", plate.fill) +
  shine("M-26 6C-27-12-18-24-4-26C-12-16-16-8-16 4Z", 0.55) +
  shape("M-37-2Q0-12 37-2V10Q0 0-37 10Z", trim.fill, 4.5) +
  worn(rank, [
    [3, stoneIn(0, -4, 9, gem)],
    [5, both(disc(24, 1, 3.5, gem.main, 2.5))],
    [7, shape("M0-30L8-16L0-6L-8-16Z", gem.fill, 4)],
  ]);

/**
 * The shade covers the right side only and therefore stays out of `both`, which would darken the
 * left as well.
 */
const armour: Piece = ({ plate, trim, gem }, rank) =>
  worn(rank, [[6, both(shape("M16-30Q30-30 36-46Q44-30 32-16Z", trim.fill, 4.5))]]) +
  shape("M-26 20H26L34 44Q0 38-34 44Z", trim.fill) +
  shape("M-15-40Q0-28 15-40L30-30V24Q0 36-30 24V-30Z", plate.fill) +
  shade("M3-34Q10-36 15-39L28-29V23Q16 29 3 29Z", 0.12) +
  both(shape("M16-39Q40-42 45-16Q46-6 34-6Q22-8 16-22Z", plate.fill)) +
  line("M-27 12Q0 22 27 12", trim.dark, 6) +
  worn(rank, [
    [2, line("M-26-2Q0 8 26-2", trim.dark, 4)],
    [3, stoneIn(0, -12, 10, gem)],
    [4, both(disc(32, -23, 5, trim.main, 3.5))],
    [5, both(line("M12-10Q20-6 24-12", trim.main, 5))],
    [7, both(shape("M38-40L47-48L48-30Z", gem.fill, 4))],
  ]);

/**
 * The buckle is exchanged, not added to: a plain plate up to rank 2, a stone from rank 3.
 */
const belt: Piece = ({ plate, trim, gem }, rank) =>
  worn(rank, [
    [4, both(shape("M14 8H30L26 38L16 34Z", trim.fill, 4.5))],
    [6, shape("M-10 14H10L8 46L0 40L-8 46Z", gem.fill, 4.5)],
  ]) +
  shape("M-46-12Q0 6 46-12V12Q0 30-46 12Z", plate.fill) +
  line("M-43-4Q0 13 43-4", trim.main, 5) +
  worn(rank, [[2, both(disc(32, 5, 4.5, trim.light, 3.5))]]) +
  shape("M-18-12Q0-20 18-12L22 6L14 24Q0 30-14 24L-22 6Z", trim.fill) +
  (rank < 3 ? box(-8, -4, 16, 18, 3, plate.light, 4) : stoneIn(0, 5, 11, gem)) +
  worn(rank, [[5, both(shape("M14-12L26-24L27-4Z", trim.fill, 4))]]);

/**
 * A single boot from the side, so nothing is mirrored. The ornament of rank 4 comes first because
 * the shaft has to cover its inner end.
 */
const boots: Piece = ({ plate, trim, gem }, rank) =>
  worn(rank, [
    [
      4,
      shape(
        "M-8-14C-20-36-36-40-46-34C-45-27-43-23-39-21C-46-16-42-7-36-6C-37 2-26 8-8 6Z",
        gem.light,
        4.5,
      ),
    ],
  ]) +
  shape("M-20-36H14V6C26 8 45 12 46 28V36H-20Z", plate.fill) +
  shade("M-17 18C2 12 16 14 43 26V33H-17Z", 0.13) +
  shine("M-14-26H-7V14H-14Z", 0.35) +
  shape("M-25-43Q-3-36 19-43V-27Q-3-20-25-27Z", trim.fill) +
  box(-24, 31, 72, 13, 5, trim.fill) +
  worn(rank, [
    [2, line("M2-8H13M2 4H15", trim.main, 5)],
    [3, stoneIn(-3, -14, 8, gem)],
    [5, shape("M26 16L44 4L45 22Z", trim.fill, 4)],
    [6, shape("M-25-42L-32-50L-20-47Z", gem.fill, 3.5)],
  ]);

/**
 * One outline per rank, standing upright. All of them end at 14, where the guard drawn later
 * covers the foot of the blade.
 */
const blades = [
  "M-8 14V-38Q0-52 8-38V14Z",
  "M-10 14V-38L0-56L10-38V14Z",
  "M-12 14L-9-36L0-58L9-36L12 14Z",
  "M-11 14L-15-8L-9-16L-12-38L0-60L12-38L9-16L15-8L11 14Z",
  "M-12 14L-10-10L-17-20L-13-42L0-60L13-42L17-20L10-10L12 14Z",
  "M-14 14L-11-4L-21-14L-14-22L-15-42L0-60L15-42L14-22L21-14L11-4L14 14Z",
  "M-15 14L-11-2L-22-14L-14-22L-20-34L-13-44L0-61L13-44L20-34L14-22L22-14L11-2L15 14Z",
];

/**
 * Everything inside `at` is drawn upright and then turned by 42 degrees together; the glints of
 * rank 7 stand outside and keep their places. The wide guard and the stone set in it both begin at
 * rank 4, so the two limits belong together. The rank must lie within 1 to 7, or there is no
 * blade.
 */
const sword: Piece = ({ plate, trim, gem }, rank) =>
  at(
    3,
    -3,
    shape(blades[rank - 1]!, plate.fill) +
      shade("M0-54L10-38L9 14H0Z", 0.14) +
      worn(rank, [
        [3, line("M0-36V6", trim.main, 4.5)],
        [6, disc(0, -20, 6, gem.main, 3.5)],
      ]) +
      box(-6, 20, 12, 26, 3, wood.fill, 4.5) +
      line("M-5 29H5M-5 38H5", trim.light, 3.5) +
      (rank < 4
        ? box(-23, 12, 46, 12, 5, trim.fill)
        : shape("M-34 4Q-16 14 0 8Q16 14 34 4Q30 28 10 25H-10Q-30 28-34 4Z", trim.fill)) +
      worn(rank, [[4, stoneIn(0, 16, 7.5, gem)]]) +
      disc(0, 51, 7, trim.fill, 4.5),
    { rotate: 42 },
  ) + worn(rank, [[7, glint(-28, -24, 13) + glint(30, 24, 10)]]);

/**
 * The upper ends of the fingers. Each is 34 long, so they end between -10 and 0, under the back of
 * the hand, which begins at -16. Four widths of 12.5 make exactly its 50.
 */
const fingers = [-37, -44, -43, -34];

const bracer: Piece = ({ plate, trim, gem }, rank) =>
  worn(rank, [[6, both(shape("M24 18L47 4L40 34Z", trim.fill, 4.5))]]) +
  shape("M20 2Q30-4 30-16T42-22Q46-2 36 10T18 18Z", plate.fill) +
  fingers.map((top, i) => box(-27 + i * 12.5, top, 12.5, 34, 6, plate.fill, 4.5)).join("") +
  box(-27, -16, 50, 34, 7, plate.fill) +
  worn(rank, [[2, line("M-20-9H-19M-8-9H-7M5-9H6M16-9H17", trim.light, 6)]]) +
  shape("M-27 12H23L34 44H-38Z", trim.fill) +
  line("M-31 27H28", plate.main, 6) +
  worn(rank, [
    [3, stoneIn(-2, 4, 9, gem)],
    [4, shape("M-2 18L8 29L-2 40L-12 29Z", plate.fill, 4)],
    [5, line("M-21 37H-19M15 37H17", gem.main, 6)],
    [7, glint(34, -36, 10)],
  ]);

const necklace: Piece = ({ plate, trim, gem }, rank) => {
  // Used for two strokes, 14 wide in ink and 5 wide in the trim, which leaves a dark edge of 4.5
  // on either side.
  const chain = "M-30-40C-44 0-20 16 0 18C20 16 44 0 30-40";
  // The right half only; `both` adds the left, which makes six beads.
  const beads: [number, number][] = [
    [35, -24],
    [35, -6],
    [25, 9],
  ];
  // The pendant changes with the first three ranks and then stays: rank 1 takes the disc, rank 2
  // the rhombus, and rank 5 is cut to 3 and takes index 2, the gem. Beads and side pieces come
  // before it, so that it lies over them.
  return (
    line(chain, ink, 14) +
    line(chain, trim.main, 5) +
    worn(rank, [
      [2, both(beads.map(([x, y]) => disc(x, y, 7, plate.fill, 4)).join(""))],
      [5, both(shape("M14 16L28 20L20 34Z", trim.fill, 4))],
    ]) +
    [
      disc(0, 24, 13, plate.fill),
      shape("M0 8L14 22L0 42L-14 22Z", plate.fill),
      shape("M-11 8H11L19 20L0 45L-19 20Z", gem.fill) + shine("M-8 11H0L-4 20H-14Z", 0.7),
    ][Math.min(rank, 3) - 1] +
    worn(rank, [
      [4, disc(0, 6, 6, trim.fill, 4)],
      [6, shape("M-16 2Q0-12 16 2L10 12H-10Z", plate.fill, 4.5)],
      [7, glint(-8, 20, 8) + glint(30, -36, 9)],
    ])
  );
};

/**
 * The hoop consists of two half circles, since an SVG arc that ends where it starts draws nothing.
 * The setting follows the hoop and covers its top; its stone changes up to rank 3, like the
 * pendant of the necklace.
 */
const ring: Piece = ({ plate, trim, gem }, rank) =>
  line("M0-14A27 27 0 0 1 0 40A27 27 0 0 1 0-14", ink, 20) +
  line("M0-14A27 27 0 0 1 0 40A27 27 0 0 1 0-14", plate.main, 10) +
  line("M-27 8A28 28 0 0 1-14-9", plate.light, 5) +
  worn(rank, [
    [4, both(shape("M10-12Q26-18 30-32Q38-14 24-2Z", trim.fill, 4.5))],
    [5, both(disc(27, 16, 5, gem.main, 3.5))],
  ]) +
  shape("M-16-20H16L11-6H-11Z", trim.fill, 4.5) +
  [
    disc(0, -22, 9, plate.light, 4.5),
    disc(0, -25, 12, gem.fill, 4.5),
    shape("M-12-42H12L20-30L0-10L-20-30Z", gem.fill) + shine("M-9-38H0L-5-30H-15Z", 0.75),
  ][Math.min(rank, 3) - 1] +
  worn(rank, [[7, glint(26, -40, 9) + glint(-28, -38, 7)]]);

/** The eight positions in their order. */
export const equipment = { helmet, armour, belt, boots, sword, bracer, necklace, ring };

/**
 * Taken from the keys of `equipment`, so a new drawing there is a valid position at once.
 */
export type Position = keyof typeof equipment;

/** What the smiths of each land trim their work with, from the first tier to the tenth. */
const trims: Record<string, Material> = {
  竹溪: leaf,
  雾杉: material("#E3C9FF", "#9A68DE", "#553099"),
  听潮: azure,
  萤沼: material("#F6FFB0", "#C6DE3E", "#7C9420"),
  九曲: material("#C8FFF4", "#3FC4B4", "#17756C"),
  沉灯: material("#8FA0B8", "#4A5A78", "#232F48"),
  长风: material("#FFC4B0", "#C8674A", "#742C1C"),
  流金: material("#FFF6C8", "#F2B61E", "#A86608"),
  炉心: cinnabar,
  拾星: material("#C8CCFF", "#6F78D8", "#343A94"),
};

/** How a piece of this quality from this land is made. */
export function forgeOf(rank: number, name: string): Forge {
  // The rank must lie within 1 to 7; the exclamation mark only quiets the compiler.
  const forge = forges[rank - 1]!;
  // The first two characters name the land: rank 4 with a name that begins with 听潮 keeps its lilac
  // plate and cinnabar gem but gets azure trim. Other names keep the trim of the rank. The spread
  // makes a copy, so the shared table stays unchanged.
  return { ...forge, trim: trims[name.slice(0, 2)] ?? forge.trim };
}

/** One piece of equipment; rank 1 to 7 is the quality that it is shown in. */
export const equip = (position: Position, rank: number, name = ""): string =>
  equipment[position](forgeOf(rank, name), rank);

/** What the tables call the qualities. Single characters tell of things that are no equipment. */
const qualityWords = [/粗[布铜]/, /黑铁/, /精钢/, /玄纹/, /金玉/, /赤凤/, /神光/];
/**
 * Each string is a set of single characters, not a word; its place gives the rank.
 */
const materialWords = [
  "布皮木草麻",
  "铁铜石骨",
  "钢银精",
  "玄秘紫幽",
  "金玉翠青",
  "赤龙凤炎",
  "神圣仙天",
];

/** The rank that a name suggests, for pieces shown without their quality. */
export function rankOf(name: string): number {
  // Whole quality words go before single characters: 玄纹 is found at index 3 and gives rank 4,
  // whatever else the name holds.
  const quality = qualityWords.findIndex((word) => word.test(name));
  if (quality >= 0) return quality + 1;
  // The order of the table decides, not that of the name: with both 金 and 铁 in a name, 铁 wins and
  // gives rank 2.
  const rank = materialWords.findIndex((words) => [...name].some((char) => words.includes(char)));
  // Without a telling character the hash picks one of the seven ranks, the same for the same name.
  return rank < 0 ? 1 + (hash(name) % materialWords.length) : rank + 1;
}

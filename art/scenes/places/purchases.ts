/** What is bought with money: heaps of jade, and the small stages of cards, funds and packs. */
import { at, type Box, circle, ellipse, glow, ink, inside, path, rect, vertical } from "../../svg";
import { cinnabar, fine, gold, inked, jade, line, shadow, shine } from "../brush";
import type { Land } from "../lands";
import { prop, type PropName } from "../props";
import { view } from "./chapters";
import { STAGE } from "./idling";
import { storyInn } from "./stories";

/**
 * The heaps are built upwards from about y 0, so most of the height is above it and 30 is left
 * below for the lowest coins and the shadow.
 */
export const HEAP: Box = [-130, -190, 260, 220];

type Placed = readonly [name: PropName, x: number, y: number, scale: number];

/**
 * Keeps the order of the list: what is named later is painted over what is named earlier.
 */
const props = (...list: Placed[]): string =>
  list.map(([name, x, y, scale]) => at(x, y, prop(name).drawing, { scale })).join("");

/** A ring of jade with a square hole; it lies around 0, 0. */
const jadeCoin = (): string =>
  circle(0, 0, 27, jade, fine) +
  circle(0, 0, 18, "none", { stroke: "#D8F7E4", "stroke-width": 3, opacity: 0.7 }) +
  rect(-8, -8, 16, 16, 2, "#17504F") +
  line("M-18-8Q-14-17-5-19", "#FFFFFF", 4, { opacity: 0.8 });

/**
 * Each coin is turned 41 degrees further than the one before, 0, 41, 82 and so on, so that holes
 * and highlights do not all line up. The count starts again at 0 with each call.
 */
const coins = (...places: readonly (readonly [x: number, y: number])[]): string =>
  places.map(([x, y], n) => at(x, y, jadeCoin(), { rotate: n * 41 })).join("");

/**
 * Stands on 0, 0 and reaches up to about y -134. The gold band follows the cloth, since it has to
 * lie across the neck.
 */
const pouch = (): string =>
  path(
    "M-62-8Q-84-70-34-104Q-52-128-30-134Q0-122 30-134Q52-128 34-104Q84-70 62-8Q0 14-62-8Z",
    cinnabar,
    inked,
  ) +
  path("M-38-106Q0-92 38-106L34-96Q0-82-34-96Z", gold, fine) +
  circle(0, -48, 22, gold, fine) +
  shine(-46, -72, 18);

/** A sleeve hangs from the left; `side` -1 hangs it from the right. */
const sleeve = (side: number): string =>
  at(
    0,
    0,
    path("M-118-150L-66-160Q-34-108-12-66L-58-26Q-108-70-118-150Z", cinnabar, inked) +
      path("M-12-66L-58-26L-46-14L2-56Z", "#FBF0D6", fine),
    { scale: [side, 1] },
  );

/**
 * Seven heaps, the smallest first. They are functions, so only the one asked for is drawn. Where
 * coins are added both before and after a pouch or a jar, the first lot lies behind it and the
 * second in front. `jadeHeap` counts from 1 and holds its size within the list: 0 gives the first
 * heap and 9 the seventh. A size that is not whole, such as 2.5, finds no entry and falls back to
 * the first. A longer list raises the upper limit by itself.
 */
const HEAPS: readonly (() => string)[] = [
  () => coins([-34, -24], [34, -24], [0, -62]),
  () => sleeve(1) + sleeve(-1) + coins([-46, -18], [46, -18], [0, -20], [-24, -50], [24, -50]),
  () => coins([-76, -20], [76, -20]) + pouch() + coins([-48, -4], [48, -4], [0, -2]),
  () =>
    coins([-28, -132], [28, -132], [0, -150]) +
    props(["clayJar", 0, 8, 1.35]) +
    coins([-84, -12], [84, -12], [-54, 2], [54, 2]),
  () => props(["chest2Open", 0, 0, 1.15]) + coins([-92, -10], [92, -10], [-58, 4], [58, 4], [0, 6]),
  () =>
    props(["boat", 0, -6, 1.05]) +
    coins([-44, -52], [0, -56], [44, -52], [-22, -82], [22, -82], [0, -106]),
  () =>
    props(["tent", 0, -14, 0.95]) +
    coins([-96, -8], [96, -8], [-62, 2], [62, 2], [-28, 4], [28, 4], [0, -26]),
];

/** The goods of the top-ups, from a handful to a house full. */
export const jadeHeap = (size: number): string =>
  glow(0, -70, 130, 110, "#A6E6C8", 0.75) +
  shadow(96) +
  (HEAPS[Math.min(HEAPS.length, Math.max(1, size)) - 1] ?? HEAPS[0])();

/**
 * Frames, counters and views follow these two, but the goods stand at fixed numbers. If `STAGE`
 * changes, the places of the things have to be looked at again.
 */
const [, , WIDTH, HEIGHT] = STAGE;
/**
 * The height of 270 has to agree with the one that `shelf` passes to `framedStage`, and with its
 * board, which runs from 196 to 196 + 74 = 270.
 */
export const SHELF: Box = [0, 0, WIDTH, 270];

/**
 * `ground` is laid below `things`, and both are held inside one rounded rectangle. It is set in by
 * 4 on each side, which leaves room for its outline at the edge of the picture.
 */
function framedStage(ground: string, things: string, height = HEIGHT): string {
  const shape = rect(4, 4, WIDTH - 8, height - 8, 24, ink);
  // The rectangle is drawn a second time, without a fill and after the contents; otherwise the
  // things would cover the frame line where they reach the edge.
  return inside(shape, ground + things) + rect(4, 4, WIDTH - 8, height - 8, 24, "none", inked);
}

/**
 * The views are 1080 wide, so WIDTH / 1080 fits one exactly into the stage, and the shift of -250
 * lifts its upper part out of sight. The thin dark layer lies over the view only, because the
 * things come later, and so they stand out from it.
 */
const outdoors = (land: Land, ...things: Placed[]): string =>
  framedStage(
    at(0, -250, view(land), { scale: WIDTH / 1080 }) +
      rect(0, 0, WIDTH, HEIGHT, 0, ink, { opacity: 0.18 }) +
      glow(WIDTH / 2, 340, 430, 200, "#FFB25A", 0.8),
    props(...things),
  );

/** The same, as a low band over a list of goods. */
export const shelf = (): string =>
  framedStage(
    at(0, -400, storyInn(), { scale: WIDTH / 1080 }),
    rect(0, 196, WIDTH, 74, 0, vertical("#D9945A", "#6B3B1C"), inked) +
      at(250, 214, jadeHeap(5), { scale: 0.72 }) +
      at(470, 214, jadeHeap(1), { scale: 0.8 }) +
      at(690, 214, jadeHeap(3), { scale: 0.78 }),
    270,
  );

/** 老秦's shop, over whose counter everything goes. */
const counter = (): string =>
  framedStage(
    at(0, -300, storyInn(), { scale: WIDTH / 1080 }),
    rect(0, 330, WIDTH, 110, 0, vertical("#D9945A", "#6B3B1C"), inked) +
      line(`M0 352H${WIDTH}`, "#F2CC90", 5, { opacity: 0.6 }) +
      at(250, 356, jadeHeap(5), { scale: 0.95 }) +
      at(690, 356, jadeHeap(3), { scale: 1.05 }) +
      ellipse(470, 352, 60, 12, ink, { opacity: 0.3 }),
  );

/**
 * Each entry is a function, so a stage is drawn only when it is called. The key may be any string
 * as far as the type goes; a name that is not in this list gives undefined. The outdoor things
 * stand between y 392 and 420, a greater y being nearer to the onlooker.
 */
export const purchaseStages: Readonly<Record<string, () => string>> = {
  counter,
  /** Money that grows. */
  growth: () =>
    outdoors(
      "bamboo",
      ["lanternTree", 170, 396, 1.1],
      ["chest3Open", 690, 404, 1.15],
      ["coins", 560, 420, 0.9],
      ["lanternPost", 860, 396, 1],
    ),
  pet: () =>
    outdoors(
      "forest",
      ["kennel", 170, 392, 1.05],
      ["chest2Open", 740, 404, 1.1],
      ["lanternPost", 60, 404, 0.9],
    ),
  cards: () =>
    outdoors(
      "snow",
      ["tent", 200, 392, 1],
      ["campFire", 470, 420, 0.8],
      ["chest3Open", 740, 404, 1],
    ),
  chain: () =>
    outdoors(
      "river",
      ["stall", 250, 396, 1.05],
      ["cart", 650, 410, 0.9],
      ["lanternPost", 860, 396, 1],
    ),
  // The coins stand 16 lower than the chest and are named after it, so they lie in front wherever
  // the two meet.
  offer: () =>
    outdoors(
      "desert",
      ["tent", 150, 392, 0.9],
      ["chest3Open", 760, 404, 1.1],
      ["coins", 640, 420, 0.8],
    ),
  pass: () =>
    outdoors(
      "tomb",
      ["noticeBoard", 170, 396, 1.05],
      ["chest2Open", 740, 404, 1.1],
      ["brazier", 440, 416, 0.8],
    ),
};

/** The small stages on which things gather by themselves, and the props that move on them. */
import {
  at,
  type Box,
  circle,
  ellipse,
  glow,
  ink,
  inside,
  outline,
  path,
  rect,
  vertical,
} from "../../svg";
import { fine, inked, line } from "../brush";
import type { Land } from "../lands";
import { prop, type PropName } from "../props";
import { view } from "./chapters";

/**
 * stage takes its width and height from here, but the props are placed by fixed numbers, so they
 * do not follow a change of size.
 */
export const STAGE: Box = [0, 0, 924, 440];
/** Where figures stand on a stage. */
export const FLOOR = 396;
/**
 * Origin at the middle of the foot. The box is tight: the upper ingot ends near -325 with the top
 * at -330, the ring handles reach about 289 of 300, and the shadow ends at 26 of 30.
 */
export const BOWL: Box = [-300, -330, 600, 360];
/**
 * Its lower 20 units are for the shadow, which reaches 18 below the origin.
 */
export const STEAMER: Box = [-150, -250, 300, 270];

const GOLD = vertical("#FFEFA8", "#FFC53D", "#E08A12");
const BRONZE = vertical("#7FD3B4", "#3E9C84", "#1F6558");
const BAMBOO = vertical("#F3D594", "#D9A857", "#B37F38");
const LAMP = "#FFB25A";

/**
 * PropName lets the compiler reject a prop that does not exist.
 */
type Placed = [name: PropName, x: number, y: number, scale: number];

/**
 * Paints in the order of the list, so a prop that stands nearer has to come later: in the camp the
 * fire at 426 follows the tent at 360 and burns in front of it.
 */
const props = (...list: Placed[]): string =>
  list.map(([name, x, y, scale]) => at(x, y, prop(name).drawing, { scale })).join("");

/** A land's sight behind bare ground, in a frame. */
function stage(land: Land, things: string): string {
  const [, , width, height] = STAGE;
  // The same rounded rectangle is used twice, as the shape given to inside and as the empty inked
  // frame painted last, over the props. Both have to keep the same numbers, or picture and border
  // no longer meet.
  const shape = rect(4, 4, width - 8, height - 8, 24, ink);
  // A view is drawn for a width of 1080, so 924 / 1080, about 0.86, fits it to the stage, and the
  // shift of -250 brings a lower part of it into sight. The thin layer of ink and the lamplight
  // lie over the view but under the props.
  const ground =
    at(0, -250, view(land), { scale: width / 1080 }) +
    rect(0, 0, width, height, 0, ink, { opacity: 0.2 }) +
    glow(width / 2, FLOOR - 50, 420, 190, LAMP, 0.8);
  return inside(shape, ground + things) + rect(4, 4, width - 8, height - 8, 24, "none", inked);
}

/**
 * Functions rather than finished strings, so a stage is only drawn when it is asked for. The feet
 * stand around FLOOR: a smaller y puts a prop further back, a larger one nearer.
 */
export const stages = {
  kitchen: () =>
    stage(
      "bamboo",
      props(
        ["stall", 130, 408, 0.95],
        ["lanternPost", 860, 380, 1],
        ["wineJar", 790, 416, 0.6],
        ["clayJar", 70, 426, 0.5],
      ),
    ),
  camp: () =>
    stage(
      "forest",
      props(
        ["tower", 830, 350, 0.8],
        ["ownFlag", 300, 340, 0.8],
        ["drum", 110, 400, 0.7],
        ["tent", 462, 360, 1.05],
        ["campFire", 462, 426, 0.6],
      ),
    ),
  watch: () =>
    stage(
      "desert",
      props(
        ["noticeBoard", 170, 396, 1.1],
        ["enemyFlag", 770, 370, 0.9],
        ["brazier", 850, 416, 0.7],
      ),
    ),
  works: () =>
    stage(
      "forest",
      props(["lanternPost", 866, 396, 1], ["ownFlag", 70, 380, 0.8], ["brazier", 250, 330, 0.6]),
    ),
  market: () =>
    stage(
      "river",
      props(["stall", 620, 400, 1.25], ["cart", 110, 400, 0.8], ["lanternPost", 860, 396, 1]),
    ),
};

/** The way home, with the chest that the dog fills. */
export const road = (land: Land): string =>
  stage(
    land,
    props(["lanternPost", 80, 396, 1], ["coins", 760, 416, 0.8], ["chest2Open", 620, 400, 1.1]),
  );

/**
 * The land changes only the view behind; the lair, the veins and the cart are the same everywhere.
 */
export const cave = (land: Land): string =>
  stage(
    land,
    props(
      ["caveLair", 462, 380, 1.5],
      ["goldVein", 200, 400, 0.8],
      ["jadeVein", 90, 424, 0.55],
      ["starVein", 700, 396, 0.7],
      ["cart", 820, 426, 0.65],
    ),
  );

/**
 * The braziers stand 332 to either side of the middle at 462, and the floor between them stays
 * free.
 */
export const lair = (land: Land): string =>
  stage(
    land,
    props(["brazier", 130, 400, 0.9], ["brazier", 794, 400, 0.9], ["bones", 250, 424, 0.5]),
  );

/**
 * Centred on 0, 0, so that bowl can turn and shrink it about its own middle.
 */
export const coin = (): string =>
  circle(0, 0, 30, GOLD, fine) +
  rect(-9, -9, 18, 18, 2, "#8C4F12") +
  line("M-20-8Q-16-19-5-22", "#FFFBE0", 4);

export const ingot = (): string =>
  ellipse(0, -14, 26, 22, GOLD, fine) +
  path("M-56-22Q-30-4 0-4T56-22Q50 26 0 26T-56-22Z", GOLD, fine) +
  line("M-36 0Q-26 12-10 14", "#FFFBE0", 4);

/** The treasure bowl, heaped. */
export function bowl(): string {
  // A stroke of 11 over one of 22 leaves 5.5 of ink on either side of the gold. side is -1 or 1
  // and mirrors the handle; the belly is painted later and covers its inner part.
  const ring = (side: number) =>
    circle(side * 244, -150, 34, "none", outline(ink, 22)) +
    circle(side * 244, -150, 34, "none", outline("#FFC53D", 11));
  // Its top at -50 ends behind the belly, which reaches down to about -43 at this place, so no gap
  // opens between the two.
  const foot = (x: number) =>
    path(`M${x - 34}-50L${x - 44} 0Q${x} 14 ${x + 44} 0L${x + 34}-50Z`, GOLD, inked);
  // Each coin is turned 37 further than the one before, from 0 to 259, so that their square holes
  // and highlights do not line up.
  const heap = [
    [-170, -222],
    [-112, -244],
    [168, -222],
    [116, -246],
    [-50, -268],
    [52, -270],
    [-70, -214],
    [76, -214],
  ]
    .map(([x, y], n) => at(x, y, coin(), { rotate: n * 37 }))
    .join("");
  // side multiplies only the x values, so -1 gives the mirror image. The minus signs of the fixed
  // y values also serve as separators in the path.
  const cloud = (side: number) =>
    line(
      `M${side * 74}-104q${side * 30}-34 ${side * 62}-14q${side * 20} 22 ${side * -6} 30q${side * -18} 0 ${side * -10}-14`,
      "#C9F2DF",
      7,
    );
  // Painted from back to front: the dark mouth and the heap have to come before the belly and the
  // golden band, which hide their lower parts and make the treasure lie in the bowl instead of on
  // it.
  return (
    ellipse(0, 2, 230, 24, ink, { opacity: 0.38 }) +
    ring(-1) +
    ring(1) +
    foot(-120) +
    foot(120) +
    ellipse(0, -204, 246, 42, "#16463F", inked) +
    path("M-210-200Q-120-292 0-292T210-200Z", GOLD, inked) +
    heap +
    at(0, -284, ingot(), { scale: 1.15 }) +
    at(0, -214, ingot()) +
    path("M-232-190Q-226-28 0-28T232-190Z", BRONZE, outline(ink, 8)) +
    path(
      "M-256-208Q0-158 256-208Q266-184 244-170Q0-124-244-170Q-266-184-256-208Z",
      GOLD,
      outline(ink, 8),
    ) +
    cloud(-1) +
    cloud(1) +
    path("M0-132L48-86L0-40L-48-86Z", vertical("#FF8B6B", "#E24A32", "#AE2A1B"), inked) +
    at(0, -86, coin(), { scale: 0.72 }) +
    line("M-190-140Q-176-90-136-66", "#FFFFFF", 8, { opacity: 0.4 })
  );
}

/** Two baskets with three buns on top. */
export function steamer(): string {
  // The upper basket sits 54 higher, so its lower edge, from -64 at the sides to -48 in the
  // middle, meets the lower one's rim, from -62 to -47. Another shape of the side needs another
  // step.
  const basket = (y: number) =>
    path(
      `M-130 ${y - 62}V${y - 10}Q0 ${y + 22} 130 ${y - 10}V${y - 62}Q0 ${y - 32}-130 ${y - 62}Z`,
      BAMBOO,
      inked,
    ) + line(`M-128 ${y - 36}Q0 ${y - 4} 128 ${y - 36}`, "#8C5F24", 4);
  const bun = (x: number, y: number) =>
    at(
      x,
      y,
      path(
        "M-52 0Q-60-52-12-68Q0-84 12-68Q60-52 52 0Q0 18-52 0Z",
        vertical("#FFFFFF", "#FBF0D6"),
        inked,
      ) +
        line("M-8-64Q-20-54-24-42M0-64V-44M8-64Q20-54 24-42", "#D9BE8C", 4) +
        circle(-16, -24, 4, ink) +
        circle(16, -24, 4, ink) +
        line("M-6-16Q0-10 6-16", ink, 3) +
        ellipse(-30, -14, 8, 5, "#FF9C88") +
        ellipse(30, -14, 8, 5, "#FF9C88"),
    );
  // The buns come before the baskets, so that the upper rim hides their undersides, and the bun at
  // the back comes before the two in front.
  return (
    ellipse(0, 0, 146, 18, ink, { opacity: 0.38 }) +
    ellipse(0, -118, 130, 24, "#8C5F24", inked) +
    bun(0, -142) +
    bun(-62, -108) +
    bun(62, -108) +
    basket(0) +
    basket(-54)
  );
}

/**
 * Rises from its origin, so it can be set directly on what steams.
 */
export const steam = (): string => line("M0 0Q-16-18 0-36T0-72", "#FFFFFF", 12, { opacity: 0.75 });

export const spark = (): string => path("M0-30Q4-4 30 0Q4 4 0 30Q-4 4-30 0Q-4-4 0-30Z", "#FFF3B8");

/** The carts that leave the tofu lane, each with a dearer load. They go to the right. */
import { at, circle, ellipse, ink, path, rect, vertical } from "../../svg";
import { cinnabar, cream, dots, fine, gold, inked, line, rod, shadow, shine, wood } from "../brush";
import type { PropTable } from "./prop";

/**
 * Only x is free: the centre is as high as the radius, 34, so the wheel touches the ground at y 0.
 * The slanting spokes use 15, about 22 * 0.7, to end near the inner circle.
 */
const wheel = (x: number): string =>
  circle(x, -34, 34, "#6E3A1A", inked) +
  circle(x, -34, 22, "#E9B27A", fine) +
  line(
    `M${x}-56V-12M${x - 22}-34H${x + 22}M${x - 15}-49L${x + 15}-19M${x + 15}-49L${x - 15}-19`,
    "#6E3A1A",
    5,
  ) +
  circle(x, -34, 7, gold, fine);

/** The load lies behind the rail; its 0, 0 is the middle of the floor. */
const cart = (load: string, cloth: string) => (): string =>
  shadow(136) +
  rod("M104-62L164-40M104-74L168-56", "#A9672F", 9) +
  rod("M-104-70V-208", "#8E5A34", 9) +
  path("M-100-206H-40L-54-182L-40-158H-100Z", cloth, inked) +
  circle(-76, -182, 13, cream, fine) +
  at(4, -88, load) +
  path("M-118-100H114L100-50H-104Z", wood, inked) +
  line("M-112-76H106M-62-98L-56-52M0-98V-52M60-98L54-52", "#6E3A1A", 4) +
  line("M-118-100H114", "#F0BC4E", 6) +
  wheel(-52) +
  wheel(52);

/**
 * Here x is the middle and y the bottom edge.
 */
const block = (x: number, y: number): string =>
  rect(x - 25, y - 40, 50, 40, 7, vertical("#FFFFFF", "#F0E6CC"), fine) +
  shine(x - 16, y - 30, 10, 4);
/**
 * Rows of three, two and one. They rise by 38 while a block is 40 high, so each row overlaps the
 * one below by 2 and no gap shows.
 */
const tofu =
  path("M-90-12Q0-32 88-12V4H-90Z", vertical("#E9C27A", "#A87834"), inked) +
  block(-56, -8) +
  block(0, -8) +
  block(56, -8) +
  block(-28, -46) +
  block(28, -46) +
  block(0, -84);

/**
 * The stripes are fractions of r, so they fit any size: their ends at 0.5 and 0.8 lie 0.94 r from
 * the centre, just inside the edge.
 */
const melon = (x: number, y: number, r: number): string =>
  circle(x, y, r, vertical("#8FD46A", "#3F9440", "#226030"), inked) +
  line(
    `M${x - r * 0.5} ${y - r * 0.8}Q${x - r * 0.8} ${y} ${x - r * 0.5} ${y + r * 0.8}M${x} ${y - r}V${y + r}M${x + r * 0.5} ${y - r * 0.8}Q${x + r * 0.8} ${y} ${x + r * 0.5} ${y + r * 0.8}`,
    "#1E5A2A",
    5,
  );
const melons =
  melon(-58, -28, 36) +
  melon(58, -28, 36) +
  melon(0, -32, 40) +
  melon(-30, -88, 34) +
  melon(34, -86, 34);

/**
 * Inside the callback the name at is the index of the bowl and hides the imported function.
 */
const stack = (x: number, count: number): string =>
  Array.from({ length: count }, (_, at) => {
    // A bowl is 22 high but the step is 19, so each sits 3 deep in the one below. The lowest
    // stands at y 0.
    const y = -at * 19;
    return (
      path(
        `M${x - 32} ${y - 22}H${x + 32}Q${x + 28} ${y} ${x + 12} ${y}H${x - 12}Q${x - 28} ${y} ${x - 32} ${y - 22}Z`,
        vertical("#FFFFFF", "#D3E6F2"),
        fine,
      ) + line(`M${x - 26} ${y - 12}H${x + 26}`, "#2B73C4", 4)
    );
  }).join("");
const bowls = stack(-64, 4) + stack(0, 6) + stack(64, 5);

/**
 * The point is the lamp's centre, and size scales the outlines as well.
 */
const lamp = (x: number, y: number, size: number): string =>
  at(
    x,
    y,
    ellipse(0, 0, 30, 30, vertical("#FFD98A", "#FF9A4A", "#D8482C"), inked) +
      path("M0-26C-14-14-14 14 0 26C14 14 14-14 0-26Z", "#FFF0B0", { opacity: 0.8 }) +
      rect(-13, -36, 26, 9, 2, "#E08A12", fine) +
      rect(-13, 27, 26, 9, 2, "#E08A12", fine),
    { scale: size },
  );
/**
 * The two lower lamps reach about 8 below the floor, where the side of the cart covers them.
 */
const lanterns =
  rod("M-84 0V-118M84 0V-118M-98-118H98", "#A5402E", 9) +
  lamp(-54, -78, 0.95) +
  lamp(0, -74, 1.1) +
  lamp(54, -78, 0.95) +
  lamp(-32, -24, 0.9) +
  lamp(34, -24, 0.9);

const peach = (x: number, y: number, size: number): string =>
  at(
    x,
    y,
    path(
      "M0-42C40-40 48 6 18 26Q0 34-18 26C-48 6-40-40 0-42Z",
      vertical("#FFF1EA", "#FFC2B4", "#F07A7A"),
      inked,
    ) +
      line("M2-38Q-10-6 0 24", "#D2586A", 5) +
      path("M-6 24Q-44 30-46 6Q-20 4-6 24ZM6 24Q44 30 46 6Q20 4 6 24Z", "#5FB06A", fine),
    { scale: size },
  );
/**
 * The highest load: the top peach ends at -130 - 0.85 * 42, about -166, and the cart's floor lifts
 * that by 88 to -254.
 */
const peaches =
  ellipse(0, -4, 96, 20, gold, inked) +
  peach(-56, -34, 0.9) +
  peach(56, -34, 0.9) +
  peach(0, -40, 1.05) +
  peach(-28, -86, 0.85) +
  peach(30, -86, 0.85) +
  peach(0, -130, 0.85) +
  dots("-84 -8, -50 2, 50 2, 84 -8", 6, cinnabar, { stroke: ink, "stroke-width": 3 });

/**
 * Shared by all carts, so its 260 must hold the highest load. The written type keeps this a
 * triple; inferred, it would be a plain number array.
 */
const room: [number, number, number] = [356, 260, 40];

/**
 * Each call to cart runs once, on loading, and gives back the function that draws. The loads are
 * ready strings by then, so they must be defined above this table.
 */
export const carts = {
  cartTofu: { room, draw: cart(tofu, vertical("#A4EA82", "#3F9440")) },
  cartMelon: { room, draw: cart(melons, vertical("#8FD2FF", "#2B73C4")) },
  cartBowls: { room, draw: cart(bowls, vertical("#D9B4FF", "#7A43C6")) },
  cartLanterns: { room, draw: cart(lanterns, vertical("#FFD06A", "#E07C14")) },
  cartPeaches: { room, draw: cart(peaches, vertical("#FF9A80", "#CC2E22")) },
} satisfies PropTable;

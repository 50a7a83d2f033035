/*
 * Draws the chat faces from a small stock of eyes, mouths and extras that are put together as
 * strings when the module loads. `smileys` holds only the features, already finished and not as
 * functions; `smiley` lays them over the yellow disc and wraps both into a complete SVG.
 */
import { circle, ellipse, ink, outline, path, svg, vertical } from "../svg";

const line = (d: string): string => path(d, "none", outline(ink, 4.5));
const mouth = (d: string): string => path(d, "#B8321F", outline(ink, 4));
/**
 * `x` and `y` give the upper tip; the relative curves run 19 down from there and back.
 */
const drop = (x: number, y: number): string =>
  path(`M${x} ${y}q10 15 0 19q-10-4 0-19Z`, "#8FD8FF", outline(ink, 3));
/**
 * Only `x` varies, as both eyes share the same height; the lower tip sits at y 3.
 */
const heart = (x: number): string =>
  path(`M${x} 3c-16-10-8-23 0-14c8-9 16 4 0 14Z`, "#E24A32", outline(ink, 2.5));

const dots = circle(-14, -6, 4.5, ink) + circle(14, -6, 4.5, ink);
/**
 * These curve upwards, whereas `shut` bends down from nearly the same ends.
 */
const arches = line("M-21-4q7-11 14 0M7-4q7-11 14 0");
const shut = line("M-21-6q7 7 14 0M7-6q7 7 14 0");
const smile = line("M-13 12q13 13 26 0");
const frown = line("M-11 21q11-11 22 0");
const blush = [-25, 25].map((x) => ellipse(x, 8, 7, 4.5, "#FF7A5C", { opacity: 0.7 })).join("");

/** The small faces of the chat. */
export const smileys = {
  smile: dots + smile,
  laugh: arches + mouth("M-17 8H17Q15 28 0 28T-17 8Z"),
  wink: circle(-14, -6, 4.5, ink) + line("M21-11L9-6L21-1") + smile,
  shy: shut + blush + line("M-6 15q6 6 12 0"),
  love: heart(-15) + heart(15) + mouth("M-10 13H10Q8 25 0 25T-10 13Z"),
  startled: dots + line("M-22-18q7-6 13-2M22-18q-7-6-13-2") + mouth("M0 9a7 9 0 1 0 .1 0Z"),
  sweat: dots + line("M-12 18q6-5 12 0t12 0") + drop(31, -28),
  sad: dots + line("M-22-13L-9-19M22-13L9-19") + frown,
  cry: shut + drop(-22, 2) + drop(22, 2) + mouth("M-9 25Q-8 11 0 11T9 25Z"),
  angry: dots + line("M-23-20L-7-12M23-20L7-12") + frown,
  asleep: shut + mouth("M0 14a4 5 0 1 0 .1 0Z") + line("M30-38h13l-13 14h13"),
  cool: path("M-29-14H29L25 1H8L0-8L-8 1H-25Z", ink, outline(ink, 3)) + line("M-6 19q12 3 19-6"),
};

export type Smiley = keyof typeof smileys;

/**
 * The disc must come first or it would hide the features. With its outline it reaches 39 + 2.5 =
 * 41.5, inside the 44 of the view; the extra width leaves room for what sticks out at the side,
 * such as the sleeper's letter ending at x 43.
 */
export const smiley = (name: Smiley): string =>
  svg(
    circle(0, 0, 39, vertical("#FFE88C", "#F7A928"), outline(ink, 5)) + smileys[name],
    [-54.5, -44, 109, 88],
  );

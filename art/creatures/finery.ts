/*
 * Draws what is put on a creature after its family has drawn it, in gradients that other drawings
 * can share. `dressed` in `creature.ts` passes places from the creature's `Kind`, and each piece
 * is drawn around 0, 0 and moved there by `at`. The stage decides what is worn: a brow mark before
 * awakening, a trinket only at stage 2, and at stage 3 a collar, halo and crown in place of the
 * mark.
 */
import { at, circle, ellipse, glow, ink, outline, path, vertical } from "../svg";
import { front, tube } from "./coat";
import type { Look } from "./look";

export const gold = vertical("#FFEFA8", "#FFC53D", "#E08A12");
export const jade = vertical("#D4F7E4", "#4DB394", "#2A8270");
export const cinnabar = vertical("#FF8B6B", "#E24A32", "#AE2A1B");

export const fire = vertical("#FFF0B0", "#FFB52E", "#E24A32");

const shine = outline("#fff", 2.5);

const blossom = [0, 72, 144, 216, 288]
  .map((turn) => at(0, 0, ellipse(0, -8, 5.5, 7, "#FF8B6B", outline(ink, 2.5)), { rotate: turn }))
  .join("");

/** What a creature bears on its brow, from birth. */
const marks: ((look: Look) => string)[] = [
  (look) => path("M0-11L8 0L0 11L-8 0Z", look.tone.detail, look.fine),
  () => blossom + circle(0, 0, 3.5, "#FFE08A"),
  (look) =>
    path("M9-14C-10-16-16 8 4 14C14 15 17 8 16 5C2 10-2-6 9-14Z", look.tone.detail, look.fine),
  (look) => path("M2-16C2-6 11-4 9 5C6 13-7 13-9 4C-10-4-2-4 2-16Z", look.tone.detail, look.fine),
  () => "",
  () => "",
];

/**
 * `look.mark` must be an index from 0 to 5, since the `!` only quiets the type checker; two of the
 * entries draw nothing.
 */
export const mark = (look: Look, x: number, y: number): string =>
  look.back || look.enemy ? "" : at(x, y, marks[look.mark]!(look));

export const crown = (look: Look, x: number, y: number): string =>
  at(
    x,
    y,
    path("M-28 2Q0 14 28 2L33-22L15-12L0-36L-15-12L-33-22Z", gold, look.edge) +
      front(look, circle(0, -6, 7, cinnabar, look.fine)) +
      path("M-20-4L-22-10M20-4L22-10", "none", shine),
  );

/**
 * The curve sags to half its control point: with `half` 28 it runs from -28 to 28 and hangs 7.5
 * deep in the middle.
 */
const band = (look: Look, half: number, colour: string): string =>
  tube(look, `M${-half} 0Q0 15 ${half} 0`, 7, colour);

/** What a pet wears around its neck: half the neck's width, to 0, 0 in its middle. */
const trinkets: ((look: Look, half: number) => string)[] = [
  () => "",
  (look, half) =>
    band(look, half, "#E24A32") +
    circle(0, 15, 10, gold, look.edge) +
    path("M0 15V21", "none", look.fine),
  (look, half) =>
    path(
      `M${-half - 4}-5Q0 12 ${half + 4}-5L${half} 7Q${half / 2} 16 4 32Q${-half / 2} 16 ${-half} 7Z`,
      jade,
      look.edge,
    ),
  (look, half) =>
    band(look, half, "#8A5A2E") + circle(0, 17, 11, jade, look.edge) + circle(0, 17, 3, ink),
  () => "",
  (look, half) => band(look, half, "#FFC53D") + path("M-9 8H9V24L0 30L-9 24Z", cinnabar, look.edge),
];

export function neckwear(look: Look, x: number, y: number, half: number): string {
  if (look.back) return "";
  // Tested before `enemy`, so an awakened enemy still gets this collar.
  if (look.stage === 3) {
    return at(
      x,
      y,
      band(look, half, "#FFC53D") +
        circle(0, 13, 11, cinnabar, look.edge) +
        circle(-3, 10, 3, "#fff"),
    );
  }
  return look.stage === 1 || look.enemy ? "" : at(x, y, trinkets[look.trinket]!(look, half));
}

/** The light behind an awakened head. */
export function halo(x: number, y: number): string {
  const flame = path(
    "M-13-72C-19-88 4-92-2-112C18-100 20-84 12-72Z",
    vertical("#FFC53D", "#FFF0B0"),
  );
  // Ten flames, 36 degrees apart, close the circle; their roots at radius 72 end under the ring of
  // radius 74, painted last.
  const flames = Array.from({ length: 10 }, (_, i) => at(0, 0, flame, { rotate: i * 36 }));
  return at(
    x,
    y,
    glow(0, 0, 140, 140, "#FFD25A", 0.8) +
      flames.join("") +
      circle(0, 0, 74, "#FFF3C0", { ...outline("#FFC53D", 6), "fill-opacity": 0.3 }),
  );
}

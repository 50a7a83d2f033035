/*
 * Draws each kind of currency as a string of SVG shapes. Most of the variety lies in the emblems:
 * `struck` takes one and returns a function that later receives the tone and lays the emblem on a
 * common coin. Currencies that are no single coin are drawn by functions of their own. The keys
 * also type `currencyNames`, so a new entry here needs its words there before the program
 * type-checks.
 */
import { at, ink } from "../../svg";
import {
  around,
  both,
  box,
  cinnabar,
  cream,
  disc,
  flame,
  gold,
  jade,
  line,
  oval,
  shape,
  shine,
  silver,
  star,
  violet,
  wood,
  type Material,
} from "../brush";

/**
 * The ring of radius 33 runs just outside the inner disc of radius 32 and hides its edge. The
 * emblem comes last, over the shine, and should stay within that ring to be read.
 */
const coin = (tone: Material, emblem: string): string =>
  disc(0, 0, 44, tone.fill) +
  disc(0, 0, 32, tone.main, 0) +
  line("M0-33A33 33 0 0 1 0 33A33 33 0 0 1 0-33", tone.dark, 3) +
  shine("M-37-4C-35-22-21-35-4-37C-18-30-28-19-29-2Z", 0.75) +
  emblem;

/**
 * The emblem is built once, when the module loads; only the coin around it is made anew at each
 * call, because the tone is not known before.
 */
const struck = (emblem: string) => (tone: Material) => coin(tone, emblem);

/**
 * Stroked twice with the same path, 9 wide in ink and then 3.5 in cream, which leaves a dark edge
 * of 2.75 on either side.
 */
const ANTLER = "M6-15C7-21 10-25 9-31M8-22L17-26";

/** Money, points and merits; each coin bears the sign of what it is earned with. */
export const currencies = {
  coin: struck(box(-12, -12, 24, 24, 2, "#16303A", 4.5)),
  // A cut stone instead of a coin, so it takes the tone but bypasses `coin`.
  jade: (tone: Material) =>
    shape("M-23-38H23L46-9L0 45L-46-9Z", tone.fill) +
    shine("M-21-35L-15-9H-41ZM21-35L15-9H41Z", 0.6) +
    shine("M-14-7H14L0 38Z", 0.35),
  // Always gold on a red string, whatever tone the caller passes. The coins sit 16 apart with a
  // radius of 23, so each later one overlaps the one before, and all cover the string, which shows
  // only at its ends.
  coinString: () =>
    line("M-38-38C-20-44 30 20 38 40", ink, 9) +
    line("M-38-38C-20-44 30 20 38 40", cinnabar.main, 4) +
    [
      [-22, -22],
      [-6, -6],
      [10, 10],
    ]
      .map(([x, y]) => disc(x!, y!, 23, gold.fill) + box(x! - 6, y! - 6, 12, 12, 1, "#16303A", 4))
      .join(""),
  pawCoin: struck(
    both(oval(17, -4, 5, 7, cream, 4) + oval(6.5, -15, 5, 7, cream, 4)) +
      shape("M0-3C10-3 17 8 15 15C12 22 6 18 0 18S-12 22-15 15C-17 8-10-3 0-3Z", cream, 4),
  ),
  starCoin: struck(shape(star(0, 1, 22), cream, 4.5)),
  swordCoin: struck(
    at(
      0,
      0,
      shape("M0-27L7-17V8H-7V-17Z", silver.fill, 4) +
        box(-14, 7, 28, 7, 3, cinnabar.main, 4) +
        box(-4, 14, 8, 12, 2, wood.fill, 4),
      {
        rotate: 40,
      },
    ),
  ),
  flagCoin: struck(
    line("M-13 22V-21", ink, 9) +
      line("M-13 21V-20", cream, 3) +
      shape("M-9-22H19L11-11L19 1H-9Z", jade.fill, 4),
  ),
  soulCoin: struck(
    shape(
      "M3-26C3-16 21-14 20 6C19 18 10 22 1 22C-6 22-10 18-20 22C-16 14-18 10-18 4C-18-10-8-12 3-26Z",
      violet.fill,
      4,
    ) + both(oval(7, 3, 2.6, 4, "#FFFFFF", 0)),
  ),
  smileCoin: struck(
    both(line("M7-9Q13-16 19-9", ink, 5)) + shape("M-17 3H17C14 22-14 22-17 3Z", cinnabar.dark, 4),
  ),
  crownCoin: struck(shape("M-23-12L-11 1L0-19L11 1L23-12L18 15H-18Z", cream, 4.5)),
  compassCoin: struck(shape(star(0, 0, 27, 9, 4), cream, 4) + disc(0, 0, 4.5, cinnabar.main, 3)),
  hornCoin: struck(
    both(shape("M8-10C16-10 22-16 22-25C29-12 24-2 14 0Z", cream, 4)) +
      shape("M-17-2C-17-20 17-20 17-2C19 8 11 10 10 18H-10C-11 10-19 8-17-2Z", cinnabar.fill, 4) +
      both(oval(7, 0, 3, 4, gold.light, 0)),
  ),
  dragonCoin: struck(
    both(
      shape("M12-12L25-15L19-5L27 0L18 4L20 12L8 8Z", cinnabar.fill, 4) +
        line(ANTLER, ink, 9) +
        line(ANTLER, cream, 3.5),
    ) +
      shape(
        "M0-17C13-17 18-9 14-1C12 4 16 8 15 15C13 24-13 24-15 15C-16 8-12 4-14-1C-18-9-13-17 0-17Z",
        gold.fill,
        4,
      ) +
      both(shape("M4-7L12-11L11-2Z", ink, 0) + oval(7, 12, 2.5, 2, ink, 0)),
  ),
  guessCoin: struck(
    [
      [ink, 14],
      [cream, 7],
    ]
      .map(([colour, width]) =>
        line("M-11-11C-11-26 13-25 11-10C10-2 0-2 0 7M0 19V19.1", `${colour}`, Number(width)),
      )
      .join(""),
  ),
  // Three points with equal outer and inner radii turn the star into a hexagon, once at 46 and
  // once at 32 for the lighter field. The arrow stays gold in every tone.
  experience: (tone: Material) =>
    shape(star(0, 0, 46, 46, 3), tone.fill) +
    shape(star(0, 0, 32, 32, 3), tone.light, 4) +
    shape("M0-23L21 0H9V19H-9V0H-21Z", gold.fill, 4.5) +
    shine("M-33-16L-3-34L0-40L-38-18Z", 0.5),
  // The rays start 30 from the centre and are painted before the disc of radius 33, which hides
  // their feet.
  activeness: () =>
    around(10, shape("M-8-30L0-47L8-30Z", gold.main, 4)) +
    disc(0, 0, 33, flame.fill) +
    shape("M8-24L-16 4H-2L-8 24L16-5H2Z", cream, 4),
};

/*
 * Draws containers, from bags and boxes to cookware, as SVG strings on a grid centred on 0,0. The
 * record maps a name to a function, most of them taking the tone for the main body, while
 * trimmings keep fixed colours. Handles and other parts that belong behind are joined first, and
 * rims, bands and clasps last, to cover the seams. The two tied bags share one helper and differ
 * in tone and emblem.
 */
import { at, ink } from "../../svg";
import {
  around,
  both,
  box,
  cinnabar,
  cream,
  disc,
  gold,
  iron,
  line,
  oval,
  paper,
  shape,
  shine,
  star,
  tassel,
  wood,
  type Material,
} from "../brush";

/**
 * The emblem must be drawn around 0,0, as it is moved to the belly's middle at 0,14 here. The
 * gathered neck comes after the belly to hide its open top, and the cord after both, across the
 * join: gold 9 wide with a light 3 on top leaves 3 of gold on either side.
 */
const pouch = (tone: Material, emblem: string): string =>
  shape("M-14-20C-52 0-48 44 0 44C48 44 52 0 14-20Z", tone.fill) +
  shape("M-24-45Q-9-37 0-43Q9-37 24-45L14-18H-14Z", tone.fill) +
  line("M-17-19H17", gold.main, 9) +
  line("M-17-19H17", gold.light, 3) +
  shine("M-31 16C-30 2-22-6-14-10C-20 2-22 14-19 28C-27 28-31 22-31 16Z", 0.45) +
  at(0, 14, emblem);

/** What holds other things. */
export const vessels = {
  // The clasp runs from -14 to 14 and so bridges the seam at -8, where lid and chest meet.
  casket: (tone: Material) =>
    shape("M-42-8L-32-30H32L42-8Z", tone.fill) +
    box(-42, -8, 84, 42, 4, tone.fill) +
    line("M-34 4H34V24H-34Z", gold.main, 4) +
    shine("M-33-12L-27-25H10L4-12Z", 0.4) +
    both(box(26, 34, 12, 9, 3, gold.fill, 4.5)) +
    shape("M-10-14H10V6L0 14L-10 6Z", gold.fill, 4.5),
  // The lid juts out 7 beyond the box on each side. The ribbon starts at the lid's top, -24, and
  // its height of 66 brings it to 42, exactly the bottom of the box. The knot covers the point
  // where the bow's loops meet.
  giftBox: (tone: Material) =>
    box(-37, -8, 74, 50, 6, tone.fill) +
    box(-44, -24, 88, 22, 6, tone.fill) +
    box(-9, -24, 18, 66, 0, gold.fill, 4.5) +
    shape(
      "M0-24C-8-50-40-50-36-32C-33-24-14-22 0-24C14-22 33-24 36-32C40-50 8-50 0-24Z",
      gold.fill,
    ) +
    disc(0, -26, 7, gold.fill, 4.5) +
    shine("M-30-2H-14V34H-30Z", 0.2),
  // A property name makes no variable, so the call inside still reaches the helper above and
  // doesn't call itself.
  pouch: (tone: Material) =>
    pouch(tone, disc(0, 0, 14, gold.fill) + box(-4, -4, 8, 8, 1, gold.dark, 3)),
  luckyBag: () => pouch(cinnabar, shape(star(0, 0, 17), gold.fill, 4.5)),
  sachet: (tone: Material) =>
    line("M0-46V-30", cinnabar.main, 6) +
    shape(
      "M0-32C12-24 26-26 36-12C42 6 24 28 0 30C-24 28-42 6-36-12C-26-26-12-24 0-32Z",
      tone.fill,
    ) +
    at(
      0,
      -2,
      around(5, shape("M0-2C-8-8-6-14 0-14S8-8 0-2Z", cream, 0)) + disc(0, 0, 3.5, gold.main, 0),
    ) +
    tassel(0, 27),
  jar: (tone: Material) =>
    shape("M-22-28C-50-14-44 32-24 44H24C44 32 50-14 22-28Z", tone.fill) +
    line("M-38-2Q0 12 38-2", cream, 6) +
    line("M-37 12Q0 26 37 12", tone.dark, 4) +
    box(-26, -40, 52, 14, 6, tone.fill) +
    shine("M-30 4C-30-10-22-17-16-20C-20-6-21 8-17 28C-26 24-30 14-30 4Z", 0.5),
  vase: (tone: Material) =>
    shape(
      "M-14-40H14C12-28 10-22 16-16C40-2 34 30 16 44H-16C-34 30-40-2-16-16C-10-22-12-28-14-40Z",
      tone.fill,
    ) +
    shape("M-18-45H18V-36H-18Z", tone.fill, 4.5) +
    line("M-29 4Q0 16 29 4M-27 24Q0 34 27 24", cream, 5) +
    shine("M-23 10C-22-2-16-8-10-11C-14 0-15 12-12 26C-19 24-23 18-23 10Z", 0.55),
  // The opening is centred 3 lower than the rim, which makes the rim look seen from above: 9 of it
  // shows at the back, from -27 to -18, and 3 at the front, from -4 to -1.
  bowl: (tone: Material) =>
    shape("M-46-14H46C46 18 28 30 16 34L20 44H-20L-16 34C-28 30-46 18-46-14Z", tone.fill) +
    oval(0, -14, 46, 13, tone.dark) +
    oval(0, -11, 36, 7, "#0C1A24", 0) +
    line("M-30 10Q0 26 30 10", gold.main, 5),
  cup: (tone: Material) =>
    shape("M-30-40H30C30-8 20 4 6 8V26L22 34V44H-22V34L-6 26V8C-20 4-30-8-30-40Z", tone.fill) +
    line("M-28-24H28", gold.main, 6) +
    shine("M-22-36H-12C-12-18-8-6-4 0C-16-6-22-20-22-36Z", 0.5) +
    disc(0, -10, 6, cinnabar.main, 4),
  plate: (tone: Material) =>
    oval(0, 0, 46, 40, tone.fill) +
    oval(0, 0, 31, 26, paper.fill, 4) +
    around(8, shape("M-4-31L0-36L4-31L0-28Z", gold.light, 0)) +
    around(5, shape("M0-3C-9-10-7-17 0-17S9-10 0-3Z", tone.main, 0)) +
    shine("M-38-6C-34-22-20-32-6-34C-20-28-28-18-31-4Z", 0.6),
  basket: () =>
    line("M-30-8C-30-52 30-52 30-8", ink, 14) +
    line("M-30-8C-30-52 30-52 30-8", wood.light, 5) +
    shape("M-42-8H42L32 38Q0 46-32 38Z", "#DDB070") +
    line("M-36 8H36M-33 22H33M-18-4L-14 38M0-4V40M18-4L14 38", "#9A6A30", 4) +
    box(-46, -14, 92, 13, 6, wood.fill),
  // Both hoops are in one path. Their edges widen from 35 to 38 towards the middle to follow the
  // staves, which bulge to 40.
  barrel: () =>
    shape("M-28-42H28C44-18 44 18 28 42H-28C-44 18-44-18-28-42Z", wood.fill) +
    line("M-12-40C-18-14-18 14-12 40M12-40C18-14 18 14 12 40", wood.dark, 4) +
    shape("M-35-26H35L38-15H-38ZM-38 15H38L35 26H-35Z", iron.fill, 4.5),
  // Handles and legs are painted before the pot. The handles end at -22, behind the rim band that
  // spans -27 to -15.
  cauldron: (tone: Material) =>
    both(line("M24-22V-44H38V-22", ink, 13) + line("M24-22V-44H38V-22", tone.main, 4)) +
    both(shape("M12 22H26L24 46H16Z", tone.fill, 4.5)) +
    shape("M-42-22H42L34 22Q0 36-34 22Z", tone.fill) +
    box(-45, -27, 90, 12, 4, tone.fill) +
    both(shape("M6-4H22L16 8H6Z", gold.main, 3.5)) +
    line("M-14 18Q0 22 14 18", gold.main, 4.5),
  // The three holes are strokes one unit long and 7 wide.
  censer: (tone: Material) =>
    line("M0-34C-9-38 7-42 0-46", "#FFFFFF", 5) +
    shape("M-24-8C-24-36 24-36 24-8Z", tone.fill) +
    line("M-10-14H-9M0-20H1M10-14H11", ink, 7) +
    disc(0, -32, 6, gold.fill, 4) +
    shape("M-42-10H42C42 16 24 28 0 28S-42 16-42-10Z", tone.fill) +
    line("M-26 6Q0 18 26 6", gold.main, 5) +
    both(shape("M14 24L28 20L30 44H20Z", tone.fill, 4.5)),
  trunk: (tone: Material) =>
    line("M-12-28V-38H12V-28", ink, 13) +
    line("M-12-28V-38H12V-28", wood.main, 5) +
    box(-44, -28, 88, 66, 9, tone.fill) +
    both(box(18, -28, 12, 66, 0, wood.fill, 4)) +
    box(-9, -4, 18, 16, 4, gold.fill, 4.5) +
    shine("M-39-22H-32V30H-39Z", 0.4),
};

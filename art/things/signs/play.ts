/*
 * Builds pictures as strings of SVG markup, each composed from the small shape helpers of the
 * brush and joined with `+`. SVG paints later pieces over earlier ones, so the order of the terms
 * is the stacking order and moving a term changes what hides what. The entries of `play` take no
 * arguments; `sign` looks one up, calls it and hands the string to `closeSign`. Coordinates centre
 * on 0, 0 with y growing downwards. The record is spread into `signs` after `trade` and before
 * `growth`, so a key repeated in a later record would replace the one here.
 */
import { at, ink } from "../../svg";
import {
  around,
  azure,
  both,
  box,
  cinnabar,
  copper,
  cream,
  disc,
  flame,
  gold,
  iron,
  jade,
  leaf,
  line,
  oval,
  paper,
  rod,
  shape,
  shine,
  silver,
  star,
  stone,
  tan,
  tassel,
  violet,
  wood,
} from "../brush";
import { lock, padlock, shackle } from "./marks";

/**
 * Built once at load and reused as a plain string. The blade ends at y 10 while the crosspiece
 * starts at 8, so the overlap leaves no gap between them.
 */
const sword =
  shape("M0-44L9-32V10H-9V-32Z", silver.fill) +
  line("M0-30V6", "#8FAAB0", 3) +
  box(-18, 8, 36, 9, 4, gold.main, 4.5) +
  box(-5, 17, 10, 20, 4, wood.main, 4.5);

/**
 * The coins come before the cart so that its body hides their feet: both coins reach down to y -5,
 * and the body starts at -10. The wheels come last and overlap its lower edge.
 */
const coinCart =
  disc(-12, -14, 9, gold.main, 4) +
  disc(6, -16, 11, gold.main, 4) +
  shape("M-32-10H28L22 16H-26Z", wood.fill) +
  disc(-14, 24, 10, copper.fill) +
  disc(12, 24, 10, copper.fill);

const pip = (x: number, y: number): string => oval(x, y, 4.2, 4.2, cinnabar.dark, 0);

/** Fights, games and ways to treasure. */
export const play = {
  // One ink pass under rungs and rails gives a common outline, so no ink runs across the joints.
  // The rails are coloured after the rungs and cover their ends. The first path is the other two
  // joined together, so a changed rung or rail must be changed there too. The cloud comes last and
  // hides the rail tops, which end at y -14, above its lower edge at -8.
  ladder: () =>
    line("M-19 39L-11-14M19 39L11-14M-13 1H13M-15 15H15M-17 29H17", ink, 15) +
    line("M-13 1H13M-15 15H15M-17 29H17", gold.light, 5) +
    line("M-19 39L-11-14M19 39L11-14", gold.dark, 6) +
    shape(
      "M-27-8C-44-8-44-28-28-29C-26-44-4-46 2-36C14-46 30-38 28-27C44-28 44-8 28-8Z",
      "#FFFFFF",
    ) +
    line("M-22-16Q-16-22-10-17M8-14Q15-21 22-15", "#BFD9E4", 4),
  // The same path is drawn wide in ink and then narrow in gold, which leaves (13 - 5) / 2 = 4
  // units of border. Both strings must stay equal or the border slips off the bracket.
  tournament: () =>
    line("M-34 34V14H-8V34M8 34V14H34V34M-21 14V-6H21V14M0-6V-20", ink, 13) +
    line("M-34 34V14H-8V34M8 34V14H34V34M-21 14V-6H21V14M0-6V-20", gold.main, 5) +
    shape("M-18-38L-9-28L0-42L9-28L18-38L14-16H-14Z", cinnabar.fill, 4.5),
  trial: () =>
    shape("M0-40L36-26V4C36 24 18 36 0 42C-18 36-36 24-36 4V-26Z", cinnabar.fill) +
    at(0, -2, sword, { scale: 0.78 }),
  // The three discs of the eye go from large to small. The glint sits 3 right and 3 up of the
  // pupil's centre, about 4.2 away, and with its radius of 2.5 just stays inside the pupil's 7.
  worldBoss: () =>
    disc(0, 6, 34, violet.fill) +
    both(shape("M10-24C12-36 22-42 34-42C28-34 30-24 30-14Z", gold.fill)) +
    disc(0, 4, 14, cream) +
    disc(0, 4, 7, ink, 0) +
    disc(3, 1, 2.5, "#FFFFFF", 0) +
    line("M-16 25Q0 34 16 25", ink, 5),
  // The pocket is painted twice on purpose. The straps run over the body and the first pocket,
  // then the second box covers them again, so they seem to pass behind the pocket and come out
  // below it.
  expedition: () =>
    shape("M-28-16Q-28-36 0-36T28-16V36H-28Z", leaf.fill) +
    box(-36, -42, 72, 17, 8, copper.fill) +
    both(box(26, 4, 13, 26, 5, leaf.dark)) +
    box(-17, 4, 34, 24, 5, leaf.fill) +
    line("M-15-22V36M15-22V36", wood.dark, 6) +
    box(-17, 6, 34, 22, 5, leaf.fill, 4.5) +
    box(-5, 2, 10, 11, 2, gold.main, 3.5),
  travel: () =>
    shape(
      "M-44 8C-24 8-22-6-18-16C-12-36 12-36 18-16C22-6 24 8 44 8C36 26-36 26-44 8Z",
      gold.fill,
    ) +
    shape("M-21-6Q0 4 21-6L24 3Q0 14-24 3Z", cinnabar.main, 4) +
    line("M-28 36H-12M0 36H28", tan, 6),
  // The cream hexagon gives the outline and the top face; two flat shapes without outline then
  // tint the right and left faces. The ink line after them draws the inner edges, which meet at 0,
  // -2, and restores the border the tints ran over. The pips must follow the faces: one on top,
  // three on the left, four on the right.
  dice: () =>
    shape("M0-42L37-22V20L0 42L-37 20V-22Z", cream) +
    shape("M0-2L37-22V20L0 42Z", "#E2C893", 0) +
    shape("M0-2L-37-22V20L0 42Z", "#F6E7C4", 0) +
    line("M-37-22L0-2L37-22M0-2V42", ink, 4.5) +
    oval(0, -22, 7, 4.5, cinnabar.main, 0) +
    pip(-26, -3) +
    pip(-11, 24) +
    pip(-18, 11) +
    pip(11, 12) +
    pip(26, 22) +
    pip(26, 3) +
    pip(11, 30),
  cards: () =>
    at(10, 2, box(-21, -32, 42, 62, 6, azure.fill), { rotate: 14 }) +
    at(
      -9,
      0,
      box(-22, -34, 44, 66, 6, paper.fill) + shape("M0-18L13 0L0 18L-13 0Z", cinnabar.main, 4),
      {
        rotate: -8,
      },
    ),
  // The band is a quadratic curve, so its middle lies at (-26 + 2 * 18 - 26) / 4 = -4, which is
  // where the stone is centred. Bending the band means moving the stone as well.
  slingshot: () =>
    line("M-28-26Q0 18 28-26", ink, 9) +
    line("M-28-26Q0 18 28-26", cinnabar.main, 4) +
    rod("M0 38V12C0 0-26-2-28-34M0 12C0 0 26-2 28-34", wood.main, 9, 4.5) +
    disc(0, -4, 10, stone.fill),
  // The highlight is the pipe's own path moved about 6 units up and to the right, which keeps it
  // on the outer side of the bend and inside the half width of 11.5.
  pipes: () =>
    at(
      4,
      4,
      line("M-34-16H-6Q14-16 14 4V32", ink, 33) +
        line("M-34-16H-6Q14-16 14 4V32", azure.main, 23) +
        line("M-32-22H-4Q20-22 20 4V30", azure.light, 5) +
        box(-44, -36, 13, 40, 4, gold.fill) +
        box(-6, 26, 40, 13, 4, gold.fill),
      { scale: 0.9 },
    ),
  // The second box has no fill and only repeats the outline, because the crossed boards have run
  // over the first one.
  boxPushing: () =>
    box(-12, -26, 52, 58, 5, wood.fill) +
    line("M-8-22L36 28M36-22L-8 28", ink, 12) +
    line("M-8-22L36 28M36-22L-8 28", "#DE9857", 5) +
    box(-12, -26, 52, 58, 5, "none") +
    shape("M-44-6H-32V-18L-16 2L-32 22V10H-44Z", gold.fill, 4.5),
  // Both threads share one ink pass beneath them. With a pass for each, the ink of the second
  // thread would cut across the colour of the first where they cross.
  threads: () =>
    line("M-28-26C10-30-10 26 28 26M-28 26C6 30 0-24 28-26", ink, 14) +
    line("M-28-26C10-30-10 26 28 26", cinnabar.main, 6) +
    line("M-28 26C6 30 0-24 28-26", jade.main, 6) +
    disc(-29, -26, 11, cinnabar.fill) +
    disc(29, 26, 11, cinnabar.fill) +
    disc(-29, 26, 11, jade.fill) +
    disc(29, -26, 11, jade.fill),
  puzzle: () =>
    shape(
      "M-36-22H-14C-20-40 8-40 2-22H24V0C42-6 42 22 24 16V38H2C8 22-20 22-14 38H-36V16C-20 22-20-6-36 0Z",
      jade.fill,
    ),
  mineCart: () =>
    shape("M-28-14L-20-30L-4-24L6-36L20-28L30-14Z", gold.fill) +
    shape("M-42-16H42L32 20H-32Z", iron.fill) +
    line("M-36-4H36", "#9FB2BC", 4) +
    both(disc(18, 28, 11, copper.fill) + disc(18, 28, 3, ink, 0)),
  shovel: () =>
    at(
      0,
      0,
      rod("M0-34V10", wood.main, 7, 4.5) +
        rod("M-11-38H11", wood.main, 7, 4.5) +
        shape("M-16 4H16V22C16 34 6 42 0 46C-6 42-16 34-16 22Z", silver.fill) +
        line("M0 12V30", "#8FAAB0", 4),
      { rotate: 40, scale: 0.96 },
    ),
  // The stone is painted in two parts with the saw between them, so the blade looks sunk into it.
  // The teeth come before the disc, which hides their roots: these lie about 25 from the centre,
  // inside the radius of 26.
  jadeSaw: () =>
    shape("M-42 40L-36 8L-14 0L14 2L38 14L42 40Z", jade.fill) +
    at(
      4,
      -8,
      around(10, shape("M-7-24L4-35L8-23Z", silver.main, 4)) + disc(0, 0, 26, silver.fill),
    ) +
    disc(4, -8, 8, cinnabar.fill, 4) +
    shape("M-42 40L-36 20L-18 15H30L42 40Z", jade.fill),
  sandworm: () =>
    line("M-16 12C-28-8-14-20 10-19", ink, 46) +
    line("M-16 12C-28-8-14-20 10-19", copper.main, 36) +
    line("M-40 8Q-28 0-12 10M-35-18Q-24-14-12 0M-10-36Q-6-20-8-4", copper.dark, 5) +
    oval(18, -19, 17, 21, copper.light) +
    oval(20, -19, 11, 15, "#5E130C", 4) +
    shape("M14-33L20-22L27-32ZM14-5L20-16L27-6ZM31-24L23-19L31-14Z", cream, 2.5) +
    disc(-4, -29, 4, ink, 0) +
    shape("M-44 38C-40 26-26 26-15 31C-4 24 10 25 18 31C29 25 41 28 44 38Z", gold.fill),
  caravan: () =>
    shape("M-34 10V-14C-34-46 34-46 34-14V10Z", paper.fill) +
    line("M-12 6V-34M12 6V-34", "#C9A56A", 5) +
    box(-40, 4, 80, 14, 4, wood.fill) +
    both(disc(22, 26, 13, copper.fill) + disc(22, 26, 4, ink, 0)),
  escort: () =>
    at(-8, 2, coinCart) +
    at(24, -14, shape("M0-22L17-15V0C17 10 8 15 0 18C-8 15-17 10-17 0V-15Z", azure.fill, 4.5)),
  lock,
  // The open shackle is the bare path moved 15 right and 4 up, with the padlock painted over its
  // foot.
  unlock: () => at(15, -4, line(shackle, ink, 17) + line(shackle, silver.main, 8)) + padlock,
  key: () =>
    at(
      0,
      0,
      line("M0 0V38M0 22H14M0 36H14", ink, 18) +
        line("M0 0V38M0 22H14M0 36H14", gold.dark, 8) +
        disc(0, -20, 20, gold.fill) +
        disc(0, -20, 8, "#1B4055", 4.5),
      { rotate: 40 },
    ),
  torch: () =>
    shape("M-11 0H11L5 42H-5Z", wood.fill) +
    shape("M0-44C22-26 26-8 0-2C-26-8-20-24-12-30C-10-24-6-24 0-44Z", flame.fill) +
    shape("M0-24C10-14 10-8 0-5C-10-8-8-16 0-24Z", "#FFF0A8", 0) +
    box(-16, -4, 32, 10, 4, gold.main, 4.5),
  // The cap is drawn around the ball's own centre and then turned by 34 degrees, so it stays on
  // the rim of radius 31. That puts it near 13, -18, close to where the fuse starts at 14, -20.
  bomb: () =>
    rod("M14-20Q20-36 32-34", tan, 4, 3.5) +
    disc(-4, 8, 31, iron.fill) +
    at(-4, 8, box(-9, -37, 18, 12, 3, iron.main), { rotate: 34 }) +
    shine("M-24 2C-22-10-12-15-4-15C-12-10-18-4-18 6Z", 0.55) +
    at(
      34,
      -34,
      around(6, shape("M-3-5L0-14L3-5Z", gold.main, 0)) + disc(0, 0, 5, cinnabar.main, 0),
    ),
  // Teeth are 26 wide and 26 apart, so they touch; x = -26 gives `M-39 20L-26-32L-13 20Z`. The
  // minus sign of -32 separates it from x, so a positive height there would need a space. Without
  // `join` the array would put commas into the markup.
  trap: () =>
    [-26, 0, 26].map((x) => shape(`M${x - 13} 20L${x}-32L${x + 13} 20Z`, silver.fill)).join("") +
    box(-44, 16, 88, 20, 5, wood.fill),
  spectate: () =>
    both(shape("M6-24H24L40 22Q42 36 26 36T8 22Z", copper.fill)) +
    both(disc(25, 24, 11, azure.fill, 4.5)) +
    box(-10, -14, 20, 20, 5, gold.fill, 4.5) +
    both(box(8, -34, 17, 13, 3, gold.fill, 4.5)),
  replay: () =>
    box(-42, -20, 84, 56, 7, violet.fill) +
    shape("M-42-20L-38-38L42-30V-14Z", cream) +
    line("M-22-32L-26-20M0-30L-4-18M22-28L18-17", ink, 9) +
    shape("M-9-4L16 10L-9 24Z", gold.main, 4.5),
  hourglass: () =>
    shape("M-24-32H24C24-12 8-8 8 0S24 12 24 32H-24C-24 12-8 8-8 0S-24-12-24-32Z", azure.fill) +
    shape(
      "M-14-16H14C10-8 4-6 0 0C-4-6-10-8-14-16ZM-18 30C-14 18-4 18 0 12C4 18 14 18 18 30Z",
      gold.main,
      0,
    ) +
    box(-32, -42, 64, 11, 4, wood.fill) +
    box(-32, 31, 64, 11, 4, wood.fill),
  // All three steps end at y 38. The gold one comes last because it overlaps each neighbour by 2
  // units.
  podium: () =>
    box(-42, 6, 28, 32, 2, silver.fill) +
    box(14, 14, 28, 24, 2, copper.fill) +
    box(-16, -10, 32, 48, 2, gold.fill) +
    line("M-3 8L3 5V26", "#8A4A08", 6) +
    shape(star(0, -28, 15), gold.light, 4),
  medal: () =>
    shape("M-26-44H-4L8-8L-12-2Z", cinnabar.fill, 4.5) +
    shape("M26-44H4L-8-8L12-2Z", azure.fill, 4.5) +
    disc(0, 16, 25, gold.fill) +
    shape(star(0, 16, 14), "#FFF9DC", 0),
  // Each row holds x, y and the turn of one leaf in degrees. The whole branch goes through `both`,
  // while the star stays outside it and is drawn once.
  season: () =>
    both(
      line("M6 38C34 32 42 2 30-32", ink, 9) +
        line("M6 38C34 32 42 2 30-32", leaf.dark, 3) +
        [
          [18, 30, 60],
          [32, 14, 30],
          [37, -6, 8],
          [33, -26, -12],
        ]
          .map(([x, y, turn]) =>
            at(x!, y!, shape("M0 8C-12 2-10-12 0-18C10-12 12 2 0 8Z", leaf.fill, 4), {
              rotate: turn!,
            }),
          )
          .join(""),
    ) + shape(star(0, -2, 20), gold.fill, 4.5),
  battlePass: () =>
    tassel(0, 27) +
    shape("M-18-42H18V-32H30V22L18 32H-18L-30 22V-32H-18Z", jade.fill) +
    shape("M-18-21H18V12L10 19H-10L-18 12Z", paper.fill, 4) +
    shape(star(0, -1, 13), cinnabar.main, 0),
  victory: () =>
    shape("M-32-40H32V20L0 40L-32 20Z", cinnabar.fill) + shape(star(0, -6, 21), gold.fill, 4.5),
};

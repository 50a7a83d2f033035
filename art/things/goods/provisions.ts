/*
 * Draws food, drink and plants as strings of SVG, on a grid centred on 0,0 that reaches roughly 47
 * units each way, with y growing downwards. Every drawing is a function in one record: those whose
 * colour may vary take a tone, the others fix their own colours. Parts are joined as text, and
 * since SVG paints in text order, the order of the terms decides what lies in front. No state is
 * kept, so the same tone gives the same string.
 */
import { at, ellipse, ink } from "../../svg";
import {
  around,
  both,
  bone,
  box,
  cinnabar,
  copper,
  cream,
  disc,
  flame,
  gold,
  jade,
  leaf,
  line,
  material,
  oval,
  paper,
  rod,
  rose,
  shade,
  shape,
  shine,
  wood,
  type Material,
} from "../brush";

const pastry = material("#FFDFA0", "#E2A04A", "#A8621E");

/**
 * A plain colour string, not a material, so it is passed as it stands and has no fill, light or
 * dark to pick from.
 */
const glassy = "#E8F6F8";

/**
 * The highlight is measured in fractions of r, so it stays at the upper left at any size. For the
 * pill at 0,-14 with r 23, its centre falls at about -7.8,-23.7 and its radii are about 7.8 and
 * 5.1.
 */
const pill = (x: number, y: number, r: number, tone: Material): string =>
  disc(x, y, r, tone.fill) +
  ellipse(x - r * 0.34, y - r * 0.42, r * 0.34, r * 0.22, "#FFFFFF", { opacity: 0.8 });

/**
 * Three wisps 18 units apart, at x -14, 4 and 22, so their middle is 4 and not 0. Tea and bun
 * share this string, and a change here shows in both.
 */
const steam = line(
  "M-14-20Q-20-28-14-34T-14-46M4-20Q-2-28 4-34T4-46M22-20Q16-28 22-34T22-46",
  "#FFFFFF",
  5,
);

/**
 * Stands upright around 0,0, from -12 to 12 in height, so that grain and seeds can turn it about
 * its own middle before moving it into place.
 */
const bean = "M0-12C14-12 16 12 0 12S-14-12 0-12Z";

/** What is eaten, drunk or picked. */
export const provisions = {
  // The lower two leave a gap of 2 between their circles. The top one is painted last because it
  // overlaps them: the centres are about 40.8 apart, while the radii add up to 43.
  pills: (tone: Material) =>
    pill(-21, 21, 20, tone) + pill(21, 21, 20, tone) + pill(0, -14, 23, tone),
  // The glass is drawn twice. The first pass gives the pale body; the liquid then covers part of
  // its outline, and the second pass, filled with "none", puts that outline back without hiding
  // the liquid. The cork goes last and reaches down to -31, past the neck's top edge at -34.
  potion: (tone: Material) => {
    const glass =
      "M-11-34V-18C-34-10-42 8-36 26C-30 42-14 44 0 44S30 42 36 26C42 8 34-10 11-18V-34Z";
    return (
      shape(glass, glassy) +
      shape(
        "M-36 8Q-18-1 0 8T36 8C38 16 37 22 34 28C28 40 14 41.5 0 41.5S-28 40-34 28C-37 22-38 16-36 8Z",
        tone.fill,
        0,
      ) +
      shape(glass, "none") +
      disc(-10, 26, 4, tone.light, 0) +
      disc(8, 18, 5, tone.light, 0) +
      shine("M-28 8C-27-4-18-10-10-13L-8-6C-16-2-20 4-21 14Z", 0.75) +
      box(-13, -46, 26, 15, 5, wood.fill)
    );
  },
  // Unlike the potion, this needs no second pass over the glass: the liquid is inset by 2.5 at the
  // sides and the bottom (14.5 against 17, 42.5 against 45), so it doesn't run along the glass
  // path.
  vial: (tone: Material) =>
    shape("M-17-26H17V28Q17 45 0 45T-17 28Z", glassy) +
    shape("M-14.5-4H14.5V28Q14.5 42.5 0 42.5T-14.5 28Z", tone.fill, 0) +
    shine("M-10-20H-5V30Q-10 28-10 22Z", 0.8) +
    box(-21, -34, 42, 11, 4, gold.fill) +
    box(-11, -47, 22, 14, 4, wood.fill),
  gourd: (tone: Material) =>
    shape("M0-38C18-38 19-20 12-12C38-4 38 44 0 44S-38-4-12-12C-19-20-18-38 0-38Z", tone.fill) +
    shine("M-24 16C-24 2-16-4-10-6C-14 6-14 18-9 30C-18 30-24 24-24 16Z", 0.6) +
    line("M-13-11Q0-4 13-11", cinnabar.main, 8) +
    rod("M14-8Q24 2 20 16", cinnabar.main, 3, 3) +
    box(-7, -46, 14, 12, 4, wood.fill, 4.5),
  oil: (tone: Material) =>
    shape("M-20-24H20C40-12 38 36 24 44H-24C-38 36-40-12-20-24Z", wood.fill) +
    shape(
      "M-20-24H20C28-20 33-10 34 0Q24 12 17 0Q8 18-2 2Q-12 14-20 2Q-28 10-34 0C-33-10-28-20-20-24Z",
      tone.fill,
      4.5,
    ) +
    box(-24, -36, 48, 14, 6, wood.fill) +
    shine("M-26 12V28L-20 34V14Z", 0.35),
  wine: (tone: Material) =>
    shape("M-24-20C-46-6-42 40-24 44H24C42 40 46-6 24-20Z", copper.fill) +
    shape("M-32-18Q-22-44 0-44T32-18Q24-8 16-14Q8-6 0-12Q-8-6-16-14Q-24-8-32-18Z", tone.fill) +
    line("M-24-18H24", gold.main, 7) +
    shape("M0 2L18 20L0 38L-18 20Z", cinnabar.fill, 4.5) +
    shape("M0 8C5 16 8 19 8 23A8 8 0 0 1-8 23C-8 19-5 16 0 8Z", cream, 0),
  // The handle is one curve stroked twice, ink 14 wide and then jade 5 wide, which leaves about
  // 4.5 of ink on either side as its outline. It comes before the cup so that the body covers the
  // places where its ends meet the wall.
  tea: () =>
    steam +
    line("M24 2C44-4 44 22 20 22", ink, 14) +
    line("M24 2C42-3 42 20 20 21", jade.light, 5) +
    shape("M-38-8H28C28 20 16 32-5 32S-38 20-38-8Z", jade.fill) +
    oval(-5, -8, 33, 9, "#B46A2A") +
    shape("M-14-8Q-4-18 6-9Q-2-3-14-8Z", leaf.light, 3) +
    shape("M-44 32H36Q30 44 16 44H-24Q-38 44-44 32Z", jade.fill),
  teapot: (tone: Material) =>
    shape("M-24-2C-38-14-42-20-44-23L-37-29C-30-22-26-14-20-12Z", tone.fill) +
    line("M24-8C44-14 44 22 22 22", ink, 14) +
    line("M24-8C42-13 42 20 22 21", tone.main, 5) +
    shape("M-30 4C-30-24 30-24 30 4C30 30 22 38 0 38S-30 30-30 4Z", tone.fill) +
    shape("M-18-16Q0-30 18-16Q0-8-18-16Z", tone.fill, 4.5) +
    disc(0, -28, 6, gold.fill, 4.5) +
    shine("M-22 6C-22-4-16-9-10-11C-14-2-15 8-12 20C-18 20-22 14-22 6Z"),
  // The comb cell is a regular hexagon of side 11, drawn around 0,0 and moved down to 26: its flat
  // edges lie 9.5 from the middle, which is 11 times 0.866, rounded.
  honey: () =>
    shape("M-26-18C-44-4-42 34-26 44H26C42 34 44-4 26-18Z", gold.fill) +
    shape(
      "M-32-26H32V-8Q26 2 20-6V8Q14 18 8 8V-4Q0 4-6-4Q-14 6-20-4Q-28 2-32-8Z",
      flame.fill,
      4.5,
    ) +
    box(-34, -38, 68, 14, 6, wood.fill) +
    at(0, 26, shape("M-11 0L-5.5-9.5H5.5L11 0L5.5 9.5H-5.5Z", "#FFF0A8", 4)),
  // Back to front: chopsticks, rice, bowl. The rice hides the lower ends of the sticks, and the
  // bowl's rim at -2 covers the flat base of the rice at 0.
  rice: () =>
    line("M6-14L34-42M16-10L42-33", ink, 10) +
    line("M6-14L34-42M16-10L42-33", cinnabar.main, 4) +
    shape("M-34 0C-32-20-20-28-10-26C0-36 16-32 20-22C30-20 34-10 34 0Z", cream) +
    shape("M-42-2H42C42 22 26 36 16 38L14 44H-14L-16 38C-26 36-42 22-42-2Z", cinnabar.fill) +
    line("M-27 12Q0 24 27 12", gold.main, 5),
  bun: () =>
    at(0, -2, steam, { scale: 0.9 }) +
    shape(
      "M-42 18C-42-10-16-18 0-26C16-18 42-10 42 18C42 38 24 40 0 40S-42 38-42 18Z",
      paper.fill,
    ) +
    line("M0-22Q-2-12 2-4M-8-16Q-16-10-18-2M8-16Q16-10 18-2", "#C9AE7C", 4.5) +
    disc(0, 14, 5, rose.main, 0),
  // Ten discs on a ring of radius 33 form the scalloped edge. Neighbours are about 20.4 apart,
  // less than their width of 22, so no gap opens. The disc of radius 34 has no outline and hides
  // their inner halves, leaving scallops that reach out to 44.
  cake: (tone: Material) =>
    around(10, disc(0, -33, 11, pastry.fill)) +
    disc(0, 0, 34, pastry.fill, 0) +
    disc(0, 0, 24, pastry.light, 4) +
    around(4, shape("M0-4L-7-13L0-19L7-13Z", tone.dark, 0)),
  // The balls are 24 apart but 30 wide, so each one laps 6 over the one above. The lowest ends at
  // 37, which leaves the stick showing down to 43.
  candy: () =>
    rod("M0-40V43", wood.light, 3, 3.5) +
    [-26, -2, 22]
      .map(
        (y) =>
          disc(0, y, 15, cinnabar.fill) + ellipse(-5, y - 6, 5, 3, "#FFFFFF", { opacity: 0.85 }),
      )
      .join(""),
  // The closing disc with fill "none" draws the rim again, over the ends of the cream stripes.
  sweets: (tone: Material) =>
    both(shape("M20 0L44-16Q38 0 44 16Z", tone.fill)) +
    disc(0, 0, 25, tone.fill) +
    line("M-14-18Q4 0-6 23M4-23Q18-4 12 20", cream, 6) +
    disc(0, 0, 25, "none"),
  zongzi: () =>
    shape("M0-42L42 26Q44 38 32 38H-32Q-44 38-42 26Z", leaf.fill) +
    line("M0-38L-8 36M0-38L18 36", leaf.dark, 4) +
    line("M-26 2L30 16M28 6L-32 22", cinnabar.main, 5) +
    shape("M0-42L42 26Q44 38 32 38H-32Q-44 38-42 26Z", "none"),
  // The plain cream line after the two knobs retraces the bone and runs one unit further, to
  // 33,35. It paints over the knobs' outlines where they meet the shaft, so that the bone reads as
  // one piece. The meat has to follow, as it hides the bone's inner end.
  meat: () =>
    rod("M16 18L32 34", cream, 9, 4.5) +
    disc(40, 32, 7, cream, 4.5) +
    disc(32, 40, 7, cream, 4.5) +
    line("M16 18L33 35", cream, 9) +
    shape("M-36-34C-20-50 20-34 26-10C32 10 26 24 12 26C-18 30-50-10-36-34Z", cinnabar.fill) +
    shape("M-27-27C-17-36 8-24 14-8C18 6 14 14 6 15C-14 16-37-14-27-27Z", "#FFB59A", 4) +
    disc(-9, -10, 5, cream, 3.5),
  drumstick: () =>
    rod("M-14 14L-32 32", cream, 8, 4.5) +
    disc(-40, 32, 7, cream, 4.5) +
    disc(-32, 40, 7, cream, 4.5) +
    line("M-14 14L-33 33", cream, 8) +
    shape("M-22 4C-18-28 10-48 32-36C48-20 30 16-4 22C-14 23-23 14-22 4Z", copper.fill) +
    shine("M-13 2C-8-18 8-30 22-31C10-22 0-10-4 6Z", 0.5),
  bone: () =>
    at(
      0,
      0,
      shape(
        "M-22-8C-34-32-52-12-40 0C-52 12-34 32-22 8H22C34 32 52 12 40 0C52-12 34-32 22-8Z",
        bone.fill,
      ) + line("M-14-1H10", "#FFFFFF", 4),
      { rotate: -35 },
    ),
  fish: (tone: Material) =>
    shape("M20 0L46-22Q40 0 46 22Z", tone.fill) +
    shape("M-6-22Q8-40 22-20Z", tone.dark) +
    shape("M-45 2C-34-26 8-30 28 0C8 30-34 28-45 2Z", tone.fill) +
    line("M-20-16Q-12 0-20 18", ink, 4) +
    line("M0-8Q5-2 0 4M12-6Q17 0 12 6M-2 12Q4 14 6 9", tone.dark, 4) +
    disc(-30, -4, 5, cream, 4),
  // Each row is x, y and radius. The rows are typed as plain number arrays, so the exclamation
  // marks promise that all three values are there; a shorter row would put undefined into the
  // drawing. Keep new spots well inside the shell, as its outline isn't drawn again after them.
  egg: (tone: Material) =>
    shape("M0-46C24-46 38-10 38 10C38 32 22 44 0 44S-38 32-38 10C-38-10-24-46 0-46Z", paper.fill) +
    [
      [-18, -10, 9],
      [12, -24, 7],
      [18, 8, 11],
      [-12, 24, 10],
      [14, 32, 5],
    ]
      .map(([x, y, r]) => disc(x!, y!, r!, tone.main, 0))
      .join("") +
    shine("M-28 4C-27-14-18-28-8-36C-14-22-20-8-20 8Z", 0.7),
  peach: () =>
    shape("M4-30C14-48 34-46 42-38C34-26 18-24 4-30Z", leaf.fill) +
    shape(
      "M0-26C-14-38-42-28-40 2C-38 26-16 36 0 45C16 36 38 26 40 2C42-28 14-38 0-26Z",
      rose.fill,
    ) +
    line("M0-26C-12-12-12 8-4 22", rose.dark, 4) +
    shine("M-31 0C-32-14-24-22-16-24C-22-14-24-4-22 8Z", 0.6),
  fruit: (tone: Material) =>
    rod("M0-26Q2-38 10-44", wood.main, 4, 3.5) +
    shape("M4-30C14-44 32-42 38-34C30-24 16-24 4-30Z", leaf.fill, 4.5) +
    shape(
      "M0-22C-14-32-42-24-40 8C-38 32-20 46 0 40C20 46 38 32 40 8C42-24 14-32 0-22Z",
      tone.fill,
    ) +
    shine("M-31 6C-32-8-24-16-16-17C-22-8-24 2-22 14Z", 0.6),
  ginseng: () =>
    both(shape("M0-20C-8-42-26-46-36-40C-32-28-18-20 0-20Z", leaf.fill, 4.5)) +
    shape("M0-20C-9-30-8-40 0-46C8-40 9-30 0-20Z", leaf.fill, 4.5) +
    shape(
      "M-14-18Q0-28 14-18C18-10 34-4 42 8C30 8 20 4 14 2C14 16 24 28 26 46C14 38 4 28 0 18C-4 28-14 38-26 46C-24 28-14 16-14 2C-20 4-30 8-42 8C-34-4-18-10-14-22Z",
      "#F0C078",
    ) +
    line("M-6-14H6M-7-4H7", "#B4783A", 4),
  // The cap's lower edge sags from 4 at the sides to 11 in the middle, so it covers the top of the
  // stalk, which starts at 4.
  mushroom: (tone: Material) =>
    shape("M-12 4H12C12 20 18 34 22 42H-22C-18 34-12 20-12 4Z", bone.fill) +
    shape("M-44 4C-44-24-22-42 0-42S44-24 44 4Q0 18-44 4Z", tone.fill) +
    oval(-18, -12, 8, 6, cream, 0) +
    oval(8, -24, 9, 6, cream, 0) +
    oval(24, -4, 7, 5, cream, 0),
  herb: () =>
    rod("M0 42Q-2 10 0-20", leaf.dark, 5, 4) +
    shape("M0-8C-14-20-12-38 0-47C12-38 14-20 0-8Z", leaf.fill) +
    shape("M-2 14C-24 14-40 0-42-20C-20-20-4-8-2 14Z", leaf.fill) +
    shape("M2 22C24 22 38 8 40-10C20-10 4 2 2 22Z", leaf.fill) +
    line("M-4 10L-28-10M4 18L27 0M0-14V-34", leaf.dark, 3.5),
  // Petals and centre are drawn around 0,0, the point the petals are spread about, and only then
  // lifted by 10 as a group. The gold disc of radius 10 hides the petals' inner tips, which begin
  // 6 from the middle.
  flower: (tone: Material) =>
    rod("M0 10Q2 28-3 42", leaf.dark, 5, 4) +
    shape("M0 38C6 24 20 20 32 24C28 38 14 44 0 38Z", leaf.fill, 4.5) +
    at(
      0,
      -10,
      around(5, shape("M0-6C-20-14-16-36 0-35S20-14 0-6Z", tone.fill, 4.5)) +
        disc(0, 0, 10, gold.fill, 4.5),
    ),
  lotus: (tone: Material) =>
    both(shape("M6 30C26 30 44 16 44-8C28-8 12 4 4 24Z", tone.fill)) +
    both(shape("M2 30C22 22 34-2 28-26C12-20 2-4 0 14Z", tone.fill)) +
    shape("M0 30C-20 12-18-20 0-42C18-20 20 12 0 30Z", tone.fill) +
    shape("M-40 30Q0 20 40 30Q22 44 0 44T-40 30Z", leaf.fill),
  leaf: (tone: Material) =>
    shape("M-30 36C-46-10-12-44 42-42C46 14 10 46-30 36Z", tone.fill) +
    line("M-38 44C-22 16 0-6 24-24M-12 12V-10M4-4H24M-22 24H-6", tone.dark, 4.5),
  grain: () =>
    rod("M-13 43Q0 10 8-20", gold.dark, 4, 3.5) +
    [
      [12, -34, 12],
      [-6, -18, -28],
      [24, -14, 52],
      [-10, 2, -32],
      [18, 6, 56],
    ]
      .map(([x, y, turn]) => at(x!, y!, shape(bean, gold.fill, 4.5), { rotate: turn! }))
      .join(""),
  // The outline is divided by the scale because scaling widens strokes too: 5 / 1.5 is about 3.3,
  // and enlarged 1.5 times it is 5 again, so seeds of both sizes get equal outlines. The white
  // mark isn't corrected and grows with its seed.
  seeds: (tone: Material) =>
    [
      [0, -18, 10, 1.5],
      [-21, 16, -30, 1.4],
      [22, 18, 40, 1.4],
    ]
      .map(([x, y, turn, scale]) =>
        at(x!, y!, shape(bean, tone.fill, 5 / scale!) + line("M-4-4Q-5 0-4 4", "#FFFFFF", 3), {
          rotate: turn!,
          scale: scale!,
        }),
      )
      .join(""),
  // The heap comes first, so the bowl, whose rim is at -4, cuts off the lower part of the discs.
  kibble: () =>
    disc(-18, -8, 10, wood.fill, 4.5) +
    disc(16, -8, 10, wood.fill, 4.5) +
    disc(0, -16, 12, wood.fill, 4.5) +
    shape("M-34-4H34L46 36H-46Z", cinnabar.fill) +
    at(
      0,
      17,
      shape("M-9-4C-18-12-22 0-15 2C-22 6-15 14-9 6H9C15 14 22 6 15 2C22 0 18-12 9-4Z", cream, 3.5),
      { scale: 1.1 },
    ),
  salt: (tone: Material) =>
    shape("M-34 4C-26-14-14-32 0-36C14-32 26-14 34 4Z", "#FFFFFF") +
    shade("M6-30C18-22 26-10 30 2H12Q16-14 6-30Z", 0.12) +
    shape("M-44 2H44C42 24 24 38 0 38S-42 24-44 2Z", tone.fill) +
    line("M-30 15Q0 27 30 15", tone.light, 5),
};

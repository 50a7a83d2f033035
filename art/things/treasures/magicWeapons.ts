/*
 * Builds SVG markup for floating weapons. The table holds functions that return a bare drawing,
 * and magicWeapon picks one by its key, calls it and passes the result to onCloud. That adds the
 * white cloud after the drawing, so the cloud covers the weapon's foot instead of lying behind it.
 * Within a drawing, too, later pieces cover earlier ones, and many joints rely on this. Tilted
 * weapons are drawn upright first and then turned as a whole by at.
 */
import { at, ink } from "../../svg";
import {
  around,
  azure,
  both,
  box,
  bronze,
  cinnabar,
  copper,
  cream,
  disc,
  flame,
  gold,
  ice,
  jade,
  leaf,
  line,
  night,
  oval,
  paper,
  rod,
  rose,
  shape,
  shine,
  slate,
  star,
  tassel,
  violet,
  wood,
} from "../brush";

/** Magic weapons float: each one rides on its cloud. */
const onCloud = (drawing: string): string =>
  drawing +
  shape(
    "M-34 46C-46 46-46 34-35 33C-34 24-20 23-16 30C-10 21 6 21 10 30C16 22 32 24 33 33C46 34 46 46 34 46Z",
    "#FFFFFF",
    4.5,
  ) +
  line("M-26 38Q-20 34-16 39M8 39Q14 33 20 38", "#BFD9E4", 4);

/**
 * One storey: a wall w wide under a roof twice as wide, with y at the tips of the eaves. For
 * tier(24, 40) the wall spans x -20 to 20 and y 23 to 37, and the roof runs from -40 to 40, with
 * its ridge at y 13 and its underside at y 30. The roof is painted second and leaves 7 units of
 * wall to be seen. w must be above 6, or the two ends of the underside would cross.
 */
const tier = (y: number, w: number): string =>
  box(-w * 0.5, y - 1, w, 14, 0, cream, 4) +
  shape(
    `M${-w} ${y}Q${-w * 0.6} ${y - 3} ${-w * 0.4} ${y - 11}H${w * 0.4}Q${w * 0.6} ${y - 3} ${w} ${y}L${w - 6} ${y + 6}H${6 - w}Z`,
    gold.fill,
    4,
  );

/**
 * The cloud rises to about y 23 near the middle and reaches down to 46, so whatever a drawing puts
 * there is mostly hidden once magicWeapon has wrapped it.
 */
export const magicWeapons = {
  gourd: () =>
    shape("M0-42C16-42 18-25 11-17C34-9 34 34 0 36S-34-9-11-17C-18-25-16-42 0-42Z", violet.fill) +
    shine("M-20 8C-19-4-13-9-8-11C-11 0-11 12-8 24C-16 22-20 16-20 8Z", 0.6) +
    line("M-12-15Q0-8 12-15", gold.main, 8) +
    rod("M13-13Q30-14 32 2", gold.main, 4, 3.5) +
    at(0, 8, shape(star(0, 0, 11, 5, 4), gold.light, 3.5)) +
    box(-6, -49, 12, 11, 3, gold.fill, 4),
  // The middle panel repeats the canopy's points at the top, at 15,2 and at -15,2, so change both
  // paths together. The join keeps the commas of the array out of the markup.
  umbrella: () =>
    rod("M0-32V34", gold.main, 5, 4) +
    shape("M0-46C26-38 42-20 45 0Q30 8 15 2Q0 10-15 2Q-30 8-45 0C-42-20-26-38 0-46Z", rose.fill) +
    shape("M0-46C8-36 15-18 15 2Q0 10-15 2C-15-18-8-36 0-46Z", cinnabar.fill, 4.5) +
    [-42, -15, 15, 42].map((x) => disc(x, 8, 4, gold.main, 3)).join(""),
  flyingSword: () =>
    both(shape("M6 16C22 20 38 10 46-8C32-10 16-4 8 6Z", ice.fill, 4.5)) +
    shape("M0-48L12-32L9 14H-9L-12-32Z", azure.fill) +
    shine("M-2-42L-9-31L-7 12H-2Z", 0.5) +
    shape(
      "M-22 10C-14 10-8 15 0 12C8 15 14 10 22 10C20 25 10 26 0 24C-10 26-20 25-22 10Z",
      gold.fill,
      4.5,
    ) +
    disc(0, 17, 4.5, cinnabar.main, 3) +
    box(-5, 24, 10, 14, 3, violet.fill, 4.5),
  palmFan: () =>
    rod("M0 14V38", wood.main, 7, 4.5) +
    shape(
      "M0-46C14-46 18-38 26-36C40-28 44-8 34 4C28 14 14 16 0 18C-14 16-28 14-34 4C-44-8-40-28-26-36C-18-38-14-46 0-46Z",
      leaf.fill,
    ) +
    line("M0 14V-36M0 6L-22-22M0 6L22-22M0 12L-28-2M0 12L28-2", leaf.dark, 4) +
    disc(0, 16, 6, gold.fill, 4.5),
  // The handle is stroked twice along one path, 13 wide in ink and then 4 wide in colour, which
  // leaves a border of 4.5 on each side.
  spiritBell: () =>
    line("M-9-34C-9-48 9-48 9-34", ink, 13) +
    line("M-9-34C-9-48 9-48 9-34", cinnabar.main, 4) +
    shape("M0-36C24-36 24-14 28 2L38 22H-38L-28 2C-24-14-24-36 0-36Z", gold.fill) +
    line("M-30 8H30", cinnabar.main, 6) +
    shine("M-17-8C-15-20-11-27-4-29C-8-16-10-8-11 2H-20Z", 0.7) +
    at(0, -13, shape(star(0, 0, 11, 5, 4), cream, 3.5)) +
    disc(0, 28, 8, cinnabar.fill, 4.5),
  // The offset of 22.5 is half of the 45 degrees between eight even steps. The bars lie 31 from
  // the centre, clear of the gold disc, whose radius is 23.
  trigramMirror: () =>
    shape(star(0, -6, 41, 41, 4), cinnabar.fill) +
    at(0, -6, around(8, line("M-6-31H6", gold.light, 5), 22.5)) +
    disc(0, -6, 23, gold.fill, 4.5) +
    disc(0, -6, 16, "#D5F1F4", 4) +
    shine("M-10-8C-9-15-4-18 2-18L-6 0Q-10-3-10-8Z", 0.95),
  mountainSeal: () =>
    shape("M-30-4L-18-28L-8-18L4-46L18-18L24-24L32-4Z", slate.fill) +
    shape("M4-46L-4-26L2-30L8-22L14-27Z", "#FFFFFF", 4) +
    box(-34, -6, 68, 30, 4, gold.fill) +
    line("M-22 3H-8V13H-22M6 3H22M14 3V14M6 13H22", cinnabar.dark, 4.5),
  // The storeys go from the bottom up, because each wall has to cover the ridge below it: the
  // second wall reaches down to y 17, while the first roof begins at y 13.
  pagoda: () =>
    line("M0-47V-36", ink, 7) +
    tier(24, 40) +
    tier(4, 33) +
    tier(-15, 26) +
    shape("M-16-24L0-40L16-24Z", gold.fill, 4) +
    disc(0, -43, 4.5, cinnabar.main, 3.5),
  // The lid peaks at y -26, exactly where the flame has its foot.
  cauldron: () =>
    shape("M0-48C10-36 8-28 0-26C-8-28-8-36-3-40C-2-38 0-42 0-48Z", flame.fill, 4) +
    shape("M-24-14C-22-30 22-30 24-14Z", gold.fill) +
    both(line("M34-10C48-14 48 8 34 8", ink, 12) + line("M34-10C46-12 46 6 34 7", gold.main, 4)) +
    shape("M-38-14H38C42 14 24 30 0 30S-42 14-38-14Z", gold.fill) +
    line("M-32-2H32", cinnabar.main, 6) +
    at(0, 13, shape(star(0, 0, 10, 5, 4), cream, 3.5)),
  lotusLamp: () =>
    shape("M0-48C16-32 14-18 0-16C-14-18-14-28-6-34C-4-32-1-38 0-48Z", flame.fill, 4.5) +
    both(shape("M4 20C26 20 42 6 42-14C26-14 12-4 2 12Z", rose.fill)) +
    both(shape("M0 22C18 14 28-4 22-24C8-16 0-4-2 8Z", rose.fill)) +
    shape("M0 24C-16 10-14-10 0-22C14-10 16 10 0 24Z", rose.fill) +
    shape("M-26 20H26L18 32H-18Z", gold.fill, 4.5),
  // The flames start 24 from the centre and the pearl has a radius of 28, so it must come after
  // them to hide their feet.
  dragonPearl: () =>
    around(7, shape("M-9-24C-10-34-2-38-4-47C8-42 12-32 9-24Z", flame.fill, 4)) +
    disc(0, 0, 28, jade.fill) +
    shine("M-20-3C-20-14-11-21-1-21C-11-16-15-10-14 2Z", 0.8) +
    line("M-4 4C4-10 16 0 8 8S-8 16-12 10", cream, 5),
  // The ring is two half circles of radius 30 about 0,-6, since a single SVG arc that ends where
  // it starts draws nothing. The ornaments at the upper right and lower left face each other
  // across that centre, not across the middle line, and so are written out one by one instead of
  // going through both.
  goldenHoop: () =>
    line("M0-36A30 30 0 0 1 0 24A30 30 0 0 1 0-36", ink, 22) +
    line("M0-36A30 30 0 0 1 0 24A30 30 0 0 1 0-36", gold.main, 12) +
    line("M-28-10A29 29 0 0 1-8-34", gold.light, 5) +
    shape("M20-36Q36-50 44-34Q34-34 38-20Q26-22 20-36Z", cinnabar.fill, 4.5) +
    shape("M-20 24Q-36 36-45 20Q-34 20-38 8Q-26 10-20 24Z", cinnabar.fill, 4.5) +
    both(disc(30, -6, 5, cinnabar.main, 3.5)),
  silkSash: () =>
    line("M-32-36C10-50 40-24 8-10S-44 8-20 20S30 12 36 30", ink, 23) +
    line("M-32-36C10-50 40-24 8-10S-44 8-20 20S30 12 36 30", cinnabar.main, 13) +
    line("M-28-38C8-48 32-28 6-14S-38 2-24 16", "#FF9A7C", 4) +
    disc(-33, -34, 9, gold.fill, 4.5),
  judgeBrush: () =>
    at(
      0,
      -8,
      box(-7, -40, 14, 50, 5, cinnabar.fill) +
        line("M-6-26H6M-6-14H6", gold.main, 5) +
        box(-9, 6, 18, 10, 3, gold.fill, 4.5) +
        shape("M-9 16H9C14 28 4 36 0 46C-4 36-14 28-9 16Z", cream) +
        shape("M-7 30Q0 25 7 30Q4 38 0 44Q-4 38-7 30Z", ink, 0) +
        disc(0, -42, 6, gold.fill, 4.5),
      { rotate: -34 },
    ),
  // The five pairs are the corners of the line above them, so a star that moves needs its line
  // moved as well. The gold rollers come last and cover the side edges of the sheet.
  starChart: () =>
    shape("M-38-30Q0-44 38-30V18Q0 4-38 18Z", "#2B3F8C") +
    line("M-22-14L-6-22L8-10L22-18M8-10L4 4", "#CFE3E4", 3) +
    [
      [-22, -14],
      [-6, -22],
      [8, -10],
      [22, -18],
      [4, 4],
    ]
      .map(([x, y]) => shape(star(x!, y!, 6.5), gold.light, 0))
      .join("") +
    both(box(33, -40, 11, 68, 5, gold.fill)),
  whisk: () =>
    at(
      0,
      0,
      shape(
        "M-6-14C-30-4-38 18-30 36C-22 28-18 34-14 40C-8 30-2 34 0 40C6 28 14 22 8-14Z",
        "#FFFFFF",
      ) +
        line("M-4-6C-16 6-22 20-22 30M2-4C-2 10-6 22-8 32", "#BFD9E4", 3.5) +
        box(-9, -20, 18, 12, 4, gold.fill) +
        box(-5, -46, 10, 28, 4, wood.fill, 4.5),
      { rotate: 38 },
    ),
  // The comma on the skin is one half circle of radius 12 closed by two of radius 6, which bulge
  // to opposite sides.
  rattleDrum: () =>
    rod("M0 4V36", wood.main, 7, 4.5) +
    line("M-28-14L-42 4M28-14L42 4", ink, 5) +
    both(disc(41, 5, 6, gold.fill, 4)) +
    disc(0, -14, 31, cinnabar.fill) +
    disc(0, -14, 21, paper.fill, 4) +
    shape("M0-26A12 12 0 0 1 0-2A6 6 0 0 1 0-14A6 6 0 0 0 0-26Z", cinnabar.main, 0) +
    disc(0, -42, 5, gold.main, 4),
  // The ends of the crescent are about 20.9 apart, more than an arc of radius 10 can span, so SVG
  // widens the inner arc to about 10.4.
  soulBanner: () =>
    rod("M-20 34V-40", gold.main, 6, 4) +
    shape("M-16-38L42-26L22-12L40 4L-16 16Z", night.fill) +
    shape("M10-24A12 12 0 1 0 16-4A10 10 0 0 1 10-24Z", "#8FF0E0", 0) +
    disc(-20, -43, 5, cinnabar.main, 4) +
    tassel(-6, 14, violet.main),
  lute: () =>
    at(
      0,
      0,
      box(-6, -46, 12, 40, 3, wood.fill) +
        line("M-14-38H-6M6-32H14M-14-26H-6", gold.main, 6) +
        shape(
          "M0-14C20-8 26 10 24 22C20 36 10 40 0 40S-20 36-24 22C-26 10-20-8 0-14Z",
          copper.fill,
        ) +
        line("M-4-36V26M4-36V26", cream, 2.5) +
        both(line("M12 8Q17 12 13 18", ink, 3.5)) +
        line("M-10 28H10", ink, 6),
      { rotate: 24 },
    ),
  // The gold oval shares its centre height and half width, -10 and 42, with the top edge of the
  // bowl, so the rim fits its corners.
  almsBowl: () =>
    both(line("M10-22L18-42M26-18L40-34", gold.light, 6)) +
    line("M0-24V-46", gold.light, 6) +
    shape("M-42-10H42C42 18 24 32 0 32S-42 18-42-10Z", violet.fill) +
    oval(0, -10, 42, 12, gold.fill) +
    oval(0, -8, 32, 7, "#FFF9DC", 0) +
    line("M-27 8Q0 22 27 8", gold.main, 5),
  // The head is painted over the upper end of the stem, which would otherwise show as a blunt
  // stroke.
  ruyi: () =>
    at(
      0,
      -4,
      line("M-2-14C-14 4 12 14-2 42", ink, 20) +
        line("M-2-14C-14 4 12 14-2 42", jade.main, 10) +
        shape(
          "M0-6C-10-6-30-4-32-20C-30-34-16-34-12-28C-14-44 14-44 12-28C16-34 30-34 32-20C30-4 10-6 0-6Z",
          jade.fill,
        ) +
        disc(0, -20, 8, cinnabar.fill, 4.5),
      { rotate: 30 },
    ),
  dragonStaff: () =>
    at(
      0,
      0,
      rod("M0-14V36", bronze.main, 8, 4.5) +
        line("M-5 6L5 12M-5 20L5 26", gold.main, 4) +
        both(shape("M6-14C28-14 30-38 14-46C18-34 12-28 4-24Z", gold.fill, 4.5)) +
        disc(0, -30, 12, cinnabar.fill) +
        shine("M-7-31C-6-37-2-39 2-39C-3-35-4-31-3-27Z", 0.8),
      { rotate: 26 },
    ),
};

/**
 * The key type admits only names from the table, so the lookup needs no fallback.
 */
export const magicWeapon = (key: keyof typeof magicWeapons): string => onCloud(magicWeapons[key]());

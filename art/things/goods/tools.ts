/*
 * Draws tools, lights, instruments and playthings as SVG strings, one function for each in a
 * single record. A caller passes a tone where the colour may vary, and gets back parts joined in
 * painting order, the rearmost first. Long things are drawn upright around 0,0, where lengths and
 * overlaps are easy to reckon, and are turned as a whole at the end. Thin parts get their outline
 * from a wide ink stroke under a narrower coloured one along the same path, so the two paths have
 * to be changed together.
 */
import { at, ellipse, ink } from "../../svg";
import {
  around,
  azure,
  both,
  box,
  cinnabar,
  cream,
  disc,
  flame,
  glint,
  gold,
  iron,
  line,
  oval,
  paper,
  rod,
  shade,
  shape,
  shine,
  silver,
  star,
  tan,
  tassel,
  wood,
  type Material,
} from "../brush";

/** Lying from the lower left to the upper right, as most tools do. */
const slanted = (drawing: string): string => at(0, 0, drawing, { rotate: 42 });

/** What explorers carry, light, ring or play. */
export const tools = {
  // Shaft and teeth share one path, so all the ink lies under all the colour and no dark line cuts
  // across the joints. Widths 19 and 9 leave 5 of ink on either side. The bow reaches down to -3
  // and so covers the shaft's top at -4.
  key: (tone: Material) =>
    slanted(
      line("M0-4V40M0 24H15M0 38H15", ink, 19) +
        line("M0-4V40M0 24H15M0 38H15", tone.main, 9) +
        disc(0, -24, 21, tone.fill) +
        disc(0, -24, 8, cream, 4.5) +
        shine("M-15-26C-14-34-8-39 0-40C-6-34-9-30-9-24Z", 0.7),
    ),
  shovel: () =>
    slanted(
      rod("M0-36V10", wood.main, 7, 4.5) +
        rod("M-12-42H12", wood.main, 7, 4.5) +
        shape("M-18 4H18V24C18 38 6 44 0 49C-6 44-18 38-18 24Z", silver.fill) +
        shade("M0 7H15V24C15 35 6 41 0 45Z", 0.15),
    ),
  pickaxe: (tone: Material) =>
    rod("M22-16L-30 38", wood.main, 9, 4.5) +
    shape("M-28-40C4-48 42-28 46 18C32-6 12-20-14-26Z", tone.fill) +
    shine("M-18-38C4-40 28-28 38-6C24-22 8-30-12-32Z", 0.6) +
    box(8, -24, 20, 16, 4, gold.fill, 4.5),
  // The handle starts at -10, just inside the head, which ends at -8 and is painted over it. The
  // gold band repeats the head's top and height, -38 and 30, and has to follow if those change.
  hammer: (tone: Material) =>
    slanted(
      rod("M0-10V46", wood.main, 9, 4.5) +
        box(-30, -38, 60, 30, 6, tone.fill) +
        shine("M-25-34H25V-26H-25Z") +
        box(-8, -38, 16, 30, 0, gold.fill, 4),
    ),
  // The teeth go first: their roots lie 31 to 32 from the middle, so the blade of radius 34 hides
  // them and only the slanting tips, reaching about 45, stand out.
  saw: (tone: Material) =>
    around(12, shape("M-8-30L5-45L9-31Z", tone.main, 4)) +
    disc(0, 0, 34, tone.fill) +
    shine("M-26-4C-24-18-12-27 2-27C-8-20-16-12-17 0Z", 0.7) +
    disc(0, 0, 13, cinnabar.fill) +
    disc(0, 0, 4, ink, 0),
  axe: (tone: Material) =>
    slanted(
      rod("M-6-36V44", wood.main, 8, 4.5) +
        shape("M-10-30H2C10-36 20-38 26-42V10C20 6 10 2 2-4H-10Z", tone.fill) +
        shine("M21-33V1L15-2V-30Z", 0.7),
    ),
  // Rails and rungs get their ink in one pass, then the rungs are coloured and the rails last, to
  // cover the rungs' ends. The rails spread downwards, so each rung is longer than the one above:
  // 30, 34, 38 and 40. A moved rung needs a new length.
  ladder: () =>
    line("M-22 38L-14-38M22 38L14-38M-15-26H15M-17-8H17M-19 10H19M-20 27H20", ink, 15) +
    line("M-15-26H15M-17-8H17M-19 10H19M-20 27H20", wood.light, 6) +
    line("M-22 38L-14-38M22 38L14-38", wood.main, 6),
  lamp: (tone: Material) =>
    line("M-20-22C-20-50 20-50 20-22", ink, 12) +
    line("M-20-22C-20-50 20-50 20-22", gold.main, 4) +
    shape("M-20-20H20L28 26H-28Z", "#FFF3B8") +
    shape("M0-10C14 4 12 20 0 20S-14 6-8-2C-6 2-2 0 0-10Z", flame.fill, 3.5) +
    line("M-22 24L-16-18M22 24L16-18", ink, 5) +
    box(-26, -28, 52, 11, 5, tone.fill) +
    box(-34, 24, 68, 14, 5, tone.fill),
  oilLamp: (tone: Material) =>
    shape("M34-40C46-28 44-14 34-14S22-26 28-30C30-28 32-32 34-40Z", flame.fill, 4.5) +
    line("M-24-4C-52-12-48 24-22 18", ink, 14) +
    line("M-24-4C-50-11-46 22-22 17", tone.main, 5) +
    shape("M-28-6H10Q26-4 32-14L42-8C38 12 22 26 4 26H-10C-24 26-30 10-28-6Z", tone.fill) +
    shape("M-20-6Q-8-20 6-6Z", tone.fill, 4.5) +
    shape("M-16 26H12L20 42H-24Z", tone.fill) +
    shine("M-22 0H4Q-4 6-20 8Z", 0.6),
  candle: (tone: Material) =>
    shape("M0-47C12-34 10-24 0-24S-12-34-6-38C-4-36-2-40 0-47Z", flame.fill, 4.5) +
    line("M0-24V-16", ink, 5) +
    box(-14, -16, 28, 46, 4, tone.fill) +
    shape("M-14-12V-4Q-9 4-5-4Q0-12 5-2V8Q10 12 14 2V-12Q14-16 10-16H-10Q-14-16-14-12Z", cream, 4) +
    shape("M-34 24H34Q30 42 0 42T-34 24Z", gold.fill),
  // The gold collar comes last, as it hides the seam between handle and flame. All parts stand
  // upright here and are tilted together by 14 degrees.
  torch: () =>
    at(
      0,
      0,
      shape("M-12-2H12L6 47H-6Z", wood.fill) +
        shape("M2-48C24-28 28-8 0-2C-28-8-22-26-13-32C-11-26-6-26 2-48Z", flame.fill) +
        shape("M1-26C12-14 10-8 0-5C-10-8-8-16 1-26Z", "#FFF0A8", 0) +
        box(-17, -6, 34, 11, 4, gold.fill),
      { rotate: 14 },
    ),
  mirror: (tone: Material) =>
    rod("M0 20V40", tone.dark, 9, 4.5) +
    disc(0, -10, 35, tone.fill) +
    disc(0, -10, 24, "#D5F1F4") +
    shine("M-16-10C-15-22-6-27 2-28L-8-2Q-15-4-16-10ZM8-26L14-22L0 8L-6 6Z", 0.9) +
    disc(0, -40, 6, cinnabar.main, 4),
  handbell: (tone: Material) =>
    rod("M0-38V-24", wood.main, 9, 4.5) +
    shape("M0-30C22-30 24-8 26 8L36 24H-36L-26 8C-24-8-22-30 0-30Z", tone.fill) +
    line("M-26 8H26", tone.dark, 5) +
    shine("M-14-4C-12-16-8-22-2-24C-6-12-8 0-9 14H-18Z", 0.6) +
    disc(0, 32, 9, gold.fill),
  // Three columns by two rows give six studs. It has to be flatMap: with map, each column would
  // stay an array, and join would turn it into text with a comma between its two studs.
  bell: (tone: Material) =>
    line("M-10-34C-10-46 10-46 10-34", ink, 14) +
    line("M-10-34C-10-46 10-46 10-34", gold.main, 5) +
    shape("M-24-34H24L32 34Q16 28 0 38Q-16 28-32 34Z", tone.fill) +
    line("M-27-8H27M-30 14H30", tone.dark, 4.5) +
    [-14, 0, 14].flatMap((x) => [-20, 2].map((y) => disc(x, y, 3.5, gold.light, 2.5))).join(""),
  // The case and the pendulum come before the dial, which reaches down to 21. Of the rod, drawn
  // from 8 to 28, only the part below that shows, and the bob, whose top is at 24, hangs clear of
  // the dial.
  clock: () =>
    box(-19, 2, 38, 42, 3, wood.fill) +
    line("M0 8V28", gold.light, 4) +
    disc(0, 30, 6, gold.fill, 3.5) +
    disc(0, -12, 33, wood.fill) +
    disc(0, -12, 23, cream, 4) +
    line("M0-27V-12L9-5", cinnabar.dark, 5),
  // The needle is two triangles sharing a base through 0,0, so turning the pair by 28 degrees
  // keeps it centred. The small gold disc is painted last, over the middle of that seam.
  compass: (tone: Material) =>
    disc(0, 0, 45, tone.fill) +
    disc(0, 0, 33, paper.fill, 4) +
    around(8, line("M0-27V-23", "#8A5A22", 5)) +
    at(0, 0, shape("M0-24L9 0H-9Z", cinnabar.main, 3.5) + shape("M0 24L9 0H-9Z", azure.dark, 3.5), {
      rotate: 28,
    }) +
    disc(0, 0, 6, gold.main, 3.5),
  fengshui: (tone: Material) =>
    shape(star(0, 0, 47, 47, 4), wood.fill) +
    disc(0, 0, 34, gold.fill, 4) +
    around(8, line("M-5-28H5M-5-23H5", "#7A3D1A", 3)) +
    disc(0, 0, 18, tone.fill, 4) +
    at(0, 0, shape("M0-15L5 0H-5Z", cinnabar.main, 0) + shape("M0 15L5 0H-5Z", cream, 0), {
      rotate: 35,
    }) +
    disc(0, 0, 3, ink, 0),
  // Zero counts as false, so the middle stick gets its ember at -39 and the outer two at -33, each
  // 3 above the end of its stick. The sticks' feet at 10 vanish behind the pot, whose rim is at 2.
  incense: (tone: Material) =>
    line("M-13 10L-16-30M0 10V-36M13 10L16-30", ink, 11) +
    line("M-13 10L-16-30M0 10V-36M13 10L16-30", cinnabar.main, 4) +
    [-17, 0, 17].map((x) => disc(x, x ? -33 : -39, 4, flame.light, 3)).join("") +
    shape("M-36 2H36L30 32Q0 42-30 32Z", tone.fill) +
    line("M-22 18Q0 26 22 18", tone.light, 5) +
    both(box(14, 32, 10, 12, 3, tone.dark, 4)),
  // The two caps mirror each other, from -46 to -33 and from 33 to 46, and so cover the glass's
  // flat ends at -34 and 34. The sand has no outline and is one path with two parts, the upper
  // running out at the waist and the lower heaped below it.
  hourglass: (tone: Material) =>
    shape("M-26-34H26C26-12 9-8 9 0S26 12 26 34H-26C-26 12-9 8-9 0S-26-12-26-34Z", "#DFF3F7") +
    shape(
      "M-16-16H16C11-7 4-6 0 0C-4-6-11-7-16-16ZM-21 32C-16 18-4 18 0 12C4 18 16 18 21 32Z",
      gold.main,
      0,
    ) +
    shine("M-20-30H-13C-12-18-8-14-5-10C-14-14-19-22-20-30Z", 0.9) +
    box(-35, -46, 70, 13, 5, tone.fill) +
    box(-35, 33, 70, 13, 5, tone.fill),
  // The body closes with a straight edge at -14, from -38 to 38. The skin is an oval centred on
  // that edge and 39 wide to each side, so it hides the line completely.
  drum: (tone: Material) =>
    shape("M-38-14C-46 2-46 18-38 30Q0 48 38 30C46 18 46 2 38-14Z", tone.fill) +
    line("M-30-2L-16 30L0 4L16 30L30-2", gold.main, 4.5) +
    oval(0, -14, 39, 16, paper.fill) +
    oval(0, -14, 25, 9, tan, 0) +
    oval(0, -14, 20, 6, cream, 0),
  flute: (tone: Material) =>
    at(
      0,
      0,
      box(-8, -47, 16, 92, 6, tone.fill) +
        line("M-7-32H7M-7 30H7", gold.main, 5) +
        [-20, -4, 8, 20].map((y) => disc(0, y, 3.6, ink, 0)).join("") +
        tassel(14, 26),
      { rotate: 40 },
    ),
  fan: (tone: Material) =>
    shape("M0 36L-46-8C-34-40 34-40 46-8Z", tone.fill) +
    line("M0 34L-33-22M0 34L-17-31M0 34V-33M0 34L17-31M0 34L33-22", tone.dark, 4) +
    shape("M-10 26L-23 14C-12 0 12 0 23 14L10 26Z", wood.fill, 4) +
    disc(0, 36, 8, gold.fill),
  umbrella: (tone: Material) =>
    rod("M0-40V34Q0 44 10 42", wood.main, 5, 4) +
    shape(
      "M0-40C24-36 44-18 46 6Q36-2 30 6Q22-4 15 6Q8-4 0 6Q-8-4-15 6Q-22-4-30 6Q-36-2-46 6C-44-18-24-36 0-40Z",
      tone.fill,
    ) +
    line("M0-38C-10-20-15-8-15 4M0-38C10-20 15-8 15 4", tone.dark, 4),
  comb: (tone: Material) =>
    shape(
      "M-42 2C-42-36 42-36 42 2V34H34V6H26V34H18V6H10V34H2V6H-6V34H-14V6H-22V34H-30V6H-34V34H-42Z",
      tone.fill,
    ) + shape(star(0, -12, 10, 5, 4), gold.light, 3.5),
  // Turning by 42 degrees carries the foot of an upright drawing to the lower left and its top to
  // the upper right. The tip at 0,48 lands near -32,36, as if writing; a hammer's head, drawn at
  // the top, goes the other way.
  brush: (tone: Material) =>
    slanted(
      box(-7, -54, 14, 65, 5, tone.fill) +
        box(-8, 6, 16, 9, 2, gold.fill, 4) +
        shape("M-8 15H8C12 28 4 38 0 48C-4 38-12 28-8 15Z", cream) +
        shape("M-6 30Q0 26 6 30Q4 40 0 46Q-4 40-6 30Z", ink, 0),
    ),
  inkstone: (tone: Material) =>
    oval(0, 10, 46, 28, iron.fill) +
    oval(0, 6, 34, 18, "#16242E", 4) +
    shine("M-26 6C-24-2-12-7-2-7C-12-2-20 3-22 9Z", 0.35) +
    at(12, -16, box(-8, -26, 16, 40, 3, tone.fill) + line("M0-20V-4", gold.light, 4), {
      rotate: 30,
    }),
  // The short ink stroke is the eye. The thread starts at 30,-29, about the middle of it, so eye
  // and thread must move together.
  needle: (tone: Material) =>
    line("M-30 38L34-34", ink, 12) +
    line("M-30 38L34-34", silver.main, 5) +
    line("M27-26L32-32", ink, 3) +
    line("M30-29C50-20 36 0 20 4S-2 26 12 36S40 30 40 18", ink, 11) +
    line("M30-29C50-20 36 0 20 4S-2 26 12 36S40 30 40 18", tone.main, 5),
  // The cap is placed from the ball's centre, -4,10, so its turn of 34 degrees carries it round
  // the rim. It spans 28 to 41 from that centre and straddles the ball's edge at 34. The spark
  // sits at 36,-36, next to the end of the fuse.
  bomb: () =>
    rod("M16-20Q22-38 34-36", tan, 4, 3.5) +
    disc(-4, 10, 34, iron.fill) +
    at(-4, 10, box(-10, -41, 20, 13, 3, iron.main), { rotate: 34 }) +
    shine("M-27 4C-25-10-14-16-4-16C-13-10-20-4-20 10Z", 0.55) +
    at(36, -36, shape(star(0, 0, 11, 5, 6), flame.light, 0)),
  firework: (tone: Material) =>
    rod("M-12 16L-28 44", wood.main, 4, 3.5) +
    at(
      5,
      -8,
      box(-15, -18, 30, 46, 4, tone.fill) +
        line("M-13 0H13M-13 14H13", gold.main, 5) +
        shape("M-19-16L0-39L19-16Z", gold.fill),
      { rotate: 28 },
    ) +
    glint(-28, -26, 10, gold.main) +
    glint(30, 30, 12, gold.main),
  crackers: () =>
    line("M0-46V44", ink, 6) +
    [-28, -8, 12, 32]
      .map((y) =>
        both(
          at(13, y, box(-9, -8, 22, 15, 3, cinnabar.fill, 4) + line("M8-6V5", gold.main, 4), {
            rotate: 24,
          }),
        ),
      )
      .join("") +
    disc(0, -42, 5, gold.main, 4),
  // The second ring of patches joins the teeth to the body. Each spans 28 to 37 from the centre
  // without an outline, and so wipes out the disc's rim at 33 under a tooth. At 14 wide it is
  // narrower than the tooth, whose side outlines survive.
  gear: (tone: Material) =>
    around(8, shape("M-10-30L-8-46H8L10-30Z", tone.fill)) +
    disc(0, 0, 33, tone.fill) +
    around(8, shape("M-7-28V-37H7V-28Z", tone.main, 0)) +
    shine("M-25-2C-24-16-12-25 0-26C-10-18-16-12-16 0Z", 0.6) +
    disc(0, 0, 13, cream),
  // Each spoke line runs right through the hub and so makes two opposite spokes. All the ink is
  // laid before any wood, or the outline of one spoke would cut across another where they cross.
  wheel: () =>
    disc(0, 0, 44, wood.fill) +
    disc(0, 0, 31, "#123247", 4.5) +
    around(4, line("M0-32V32", ink, 13), 0) +
    around(4, line("M0-31V31", wood.light, 5), 0) +
    disc(0, 0, 12, gold.fill),
  ball: (tone: Material) =>
    disc(0, 0, 42, tone.fill) +
    line("M-38-12Q0 8 38-12M-34 22Q0 0 34 22", cream, 8) +
    shine("M-33-8C-31-24-18-34-4-35C-16-27-24-18-25-4Z", 0.6) +
    disc(0, 0, 42, "none"),
  // The ring is two half ellipses, there and back, because an SVG arc that ends where it starts
  // draws nothing.
  collar: (tone: Material) =>
    line("M-36-12A36 22 0 1 1 36-12A36 22 0 1 1-36-12", ink, 23) +
    line("M-36-12A36 22 0 1 1 36-12A36 22 0 1 1-36-12", tone.main, 13) +
    disc(0, 26, 15, gold.fill) +
    line("M-13 26H13", ink, 4) +
    disc(0, 33, 3, ink, 0),
  cushion: (tone: Material) =>
    shape("M-44 10C-48-14-30-22 0-22S48-14 44 10C48 34 26 38 0 38S-48 34-44 10Z", tone.fill) +
    line("M-40 14Q0 28 40 14", tone.dark, 4) +
    both(disc(42, 14, 5, gold.main, 4)) +
    ellipse(0, -6, 26, 8, "#FFFFFF", { opacity: 0.35 }),
  // The tubes go from narrow to wide, 22, 30 and 40, and each overlaps the one before by 3, so the
  // wider tube hides the narrower one's end.
  spyglass: (tone: Material) =>
    at(
      0,
      0,
      box(-11, 14, 22, 30, 4, tone.fill) +
        box(-15, -16, 30, 33, 4, tone.fill) +
        box(-20, -46, 40, 33, 5, tone.fill) +
        line("M-18-20H18M-13 10H13", gold.main, 6) +
        shine("M-15-41H-8V-20H-15Z", 0.6),
      { rotate: 42 },
    ),
  // The mouth is fitted to the horn's open end, which runs from 12,-40 to 46,-22. Its midpoint is
  // 29,-31, its slope about 28 degrees and half its length about 19, hence the position, the turn
  // and the radius of 20.
  warHorn: (tone: Material) =>
    shape("M12-40L46-22C42 14 10 40-36 38C-46 37-46 25-36 25C-6 22 12-6 12-40Z", cream) +
    line("M8-12L27 9M-10 14L-4 32", tone.main, 8) +
    at(29, -31, oval(0, 0, 20, 9, tone.fill) + oval(0, 0, 10, 3, ink, 0), { rotate: 28 }),
};

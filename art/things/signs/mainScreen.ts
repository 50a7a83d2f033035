/*
 * Draws signs as strings of SVG markup, made by joining brush pieces with +. Later pieces are
 * painted over earlier ones, so the order of the terms is the order of depth and can't be shuffled
 * freely. Coordinates start from an origin in the middle, y grows downwards, and the drawings
 * reach about 45 units out. The entries of mainSigns build their markup when called, while diamond
 * and tentWithFlag are built once on load and reused. The keys feed MainSignKey, so adding or
 * renaming one changes what that type admits.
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
  glint,
  gold,
  iron,
  jade,
  leaf,
  leather,
  line,
  oval,
  paper,
  rod,
  rose,
  shape,
  shine,
  silver,
  skin,
  slate,
  star,
  stone,
  tan,
  violet,
  wood,
} from "../brush";
import { bust, type firstSigns } from "./first";
import { coin, heart, hollow, mark } from "./marks";

/**
 * w is half the width, and y lies near the lower edge, not at the ridge. With y -16 and w 27 the
 * ridge runs at y -33 from x -11.34 to 11.34, the tips of the eaves stand at x -27 and 27 on y
 * -22, and the underside lies at y -13 between -20 and 20. Since a fixed 7 is taken off at either
 * end, w must be greater than 7 or the underside would cross over itself.
 */
export const roof = (y: number, w: number, fill: string): string =>
  shape(
    `M${-w} ${y - 6}Q${-w * 0.6} ${y - 6} ${-w * 0.42} ${y - 17}H${w * 0.42}Q${w * 0.6} ${y - 6} ${w} ${y - 6}L${w - 7} ${y + 3}H${7 - w}Z`,
    fill,
    4.5,
  );

/**
 * Scaling would thin the outline as well, so its width is divided by scale first: at 0.78 it is
 * written as about 6.4 and comes out at 5 again. A scale of zero would make that width infinite.
 */
const cloud = (x: number, y: number, scale: number): string =>
  at(
    x,
    y,
    shape(
      "M-30 12C-46 12-46-8-30-8C-28-24-4-26 2-14C14-22 30-14 28-4C44-6 46 12 30 12Z",
      "#F4FBFB",
      5 / scale,
    ),
    { scale },
  );

/**
 * Also placed by mapCamp in places.ts, so a change here shows in both signs. The pole ends at y
 * -26, two units below the tent's peak at -28, so that the tent hides its foot.
 */
export const tentWithFlag =
  line("M0-42V-26", ink, 7) +
  shape("M0-41L20-34L0-27Z", gold.main, 4) +
  shape("M0-28L44 36H-44Z", cinnabar.fill) +
  shine("M-2-22L-18 33H-39Z", 0.32) +
  shape("M0-4L17 36H-17Z", ink, 4) +
  shape("M0 10L9 36H-9Z", gold.main, 0);

/**
 * Used at full size by jade, at 0.88 by recharge and at 0.42 by treasureBowl, so detail added here
 * must still read at less than half size.
 */
export const diamond =
  shape("M-20-32H20L40-8L0 38L-40-8Z", jade.fill) +
  shine("M-18-29L-13-8H-35ZM18-29L13-8H35Z", 0.6) +
  shine("M-12-6H12L0 32Z", 0.35);

/**
 * The emblem is finished markup drawn round its own origin. It is moved to (1, -11), near the
 * middle of the front cover, which is free above the strip of pages that begins at y 22.
 */
export const book = (cover: string, emblem: string): string =>
  shape("M-34-32Q-34-42-24-42H32V40H-24Q-34 40-34 30Z", cover) +
  shape("M-34 30Q-34 22-24 22H32V40H-24Q-34 40-34 30Z", cream, 4.5) +
  line("M-22 31H30", tan, 3) +
  at(1, -11, emblem);

/** The signs of the main screen. They stand apart so that it fetches no others. */
export const mainSigns = {
  // The flap's tip comes down to y 8.5, halfway between its shoulders at 6 and the control point
  // at 11, so the seal centred on y 8 sits right over it.
  mail: () =>
    box(-40, -28, 80, 58, 8, paper.fill) +
    line("M-38 28L-12 4M38 28L12 4", "#C9A56A", 4) +
    shape("M-38-25L-6 6Q0 11 6 6L38-25Z", paper.fill) +
    disc(0, 8, 11, cinnabar.main),
  // The empty separator matters: a plain join() would put commas between the dots and leave stray
  // text in the markup.
  chat: () =>
    shape(
      "M-28-36H28Q42-36 42-22V4Q42 18 28 18H0L-22 38V18H-28Q-42 18-42 4V-22Q-42-36-28-36Z",
      paper.fill,
    ) + [-19, 0, 19].map((x) => disc(x, -9, 4, azure.dark, 2)).join(""),
  friends: () =>
    disc(17, -14, 15, "#8FC9C0") +
    shape("M-8 34C-8 8 42 8 42 34Z", "#4DA08E") +
    disc(-13, -12, 18, skin) +
    shape("M-44 38C-44 6 18 6 18 38Z", cinnabar.fill),
  guild: () =>
    rod("M-26-41V41", gold.dark, 6, 3.5) +
    shape("M-23-36H38L26-14L38 8H-23Z", jade.fill) +
    shape(star(3, -14, 13, 6), gold.light, 3),
  rally: () =>
    shape("M10-37L42-21C38 12 8 37-34 35C-43 34-43 23-34 23C-6 20 10-6 10-37Z", cream) +
    line("M7-12L24 8M-10 12L-4 29", gold.dark, 7) +
    at(26, -29, oval(0, 0, 18, 8, gold.fill), { rotate: 27 }) +
    at(26, -29, oval(0, 0, 9, 3, ink, 0), { rotate: 27 }),
  // The hair is drawn after the bust because it has to lie over the head, and the bun comes last
  // so that it covers the top of the hair.
  partner: () =>
    at(0, 4, bust(rose.fill), { scale: 0.98 }) +
    shape("M-20-16C-24-42 24-42 20-16C10-28-4-28-20-16Z", "#3A2A22", 4.5) +
    disc(0, -38, 8, "#3A2A22", 4.5),
  map: () =>
    shape("M-42-26L-14-36L14-26L42-36V26L14 36L-14 26L-42 36Z", paper.fill) +
    line("M-14-34V24M14-24V34", "#C9A56A", 4) +
    line("M-30 16Q-16-12 0 4T22-8", "#86694A", 5) +
    line("M17-15L29-3M29-15L17-3", cinnabar.dark, 7),
  compass: () =>
    disc(0, 0, 44, gold.fill) +
    disc(0, 0, 33, paper.fill, 4) +
    line("M-27 0H-22M22 0H27", wood.dark, 5) +
    shape("M0-27L10 0H-10Z", cinnabar.main, 3.5) +
    shape("M0 27L10 0H-10Z", azure.dark, 3.5) +
    disc(0, 0, 5, gold.main, 3.5),
  // The replace moves the end of the arc from x 60 to x 30. The arc then spans 60 units with
  // radius 30, which makes it a half circle about (0, -13), the very point on which the cream disc
  // is centred.
  position: () =>
    oval(0, 35, 22, 8, slate.fill, 4) +
    shape(
      "M0 36C-10 18-30 8-30-13A30 30 0 0 1 60-13C30 8 10 18 0 36Z".replace("60-13", "30-13"),
      cinnabar.fill,
    ) +
    disc(0, -13, 12, cream),
  camp: () => tentWithFlag,
  // Both storeys come before both roofs. The lower roof has its ridge at y -9 and so hides the
  // foot of the upper storey, which reaches down to y 4.
  tower: () =>
    line("M0-44V-34", ink, 7) +
    box(-19, 12, 38, 26, 0, paper.fill, 4.5) +
    box(-15, -12, 30, 16, 0, paper.fill, 4.5) +
    roof(-16, 27, jade.fill) +
    roof(8, 34, jade.fill) +
    box(-38, 34, 76, 8, 3, stone.fill, 4.5) +
    hollow("M-7 34V24Q0 14 7 24V34Z"),
  // The heap of gold is drawn twice, behind the tilted vessel and again in front of it with a
  // slightly lower edge, so that the vessel looks half buried.
  relics: () =>
    shape("M-45 38C-34 20-14 26 0 22C18 16 36 22 45 38Z", gold.fill) +
    at(
      -2,
      -4,
      shape("M-12-36H12L9-24C28-14 28 12 12 30H-12C-28 12-28-14-9-24Z", bronze.fill) +
        line("M-19-6Q0 4 19-6", gold.main, 5) +
        line("M6-22L0-12L8-6", ink, 3.5),
      { rotate: 16 },
    ) +
    shape("M-45 38C-34 24-10 30 6 30C20 26 36 28 45 38Z", gold.fill),
  // The clouds come last so that they hide the foot of the pavilion at y 6 and it seems to float.
  mirage: () =>
    box(-14, -18, 28, 24, 0, paper.fill, 4.5) +
    hollow("M-5 6V-6Q0-13 5-6V6Z") +
    roof(-18, 32, violet.fill) +
    line("M0-44V-36", ink, 7) +
    cloud(-12, 21, 0.78) +
    cloud(18, 25, 0.66),
  stairs: () =>
    shape("M-42 38V18H-21V-1H0V-20H21V-39H42V38Z", stone.fill) +
    line("M-40 20H-20M-19 1H1M2-18H22M23-37H40", "#FFFDF4", 4),
  signpost: () =>
    rod("M0-39V38", wood.main, 8, 4.5) +
    shape("M-30-34H24L38-23L24-12H-30Z", gold.fill) +
    shape("M30-4H-24L-38 7L-24 18H30Z", jade.fill),
  // The timber frame is one path stroked twice, in ink at 16 and then in copper at 7, which leaves
  // an outline of 4.5 on either side. Both strokes need the same path, here and in the other signs
  // drawn this way.
  mine: () =>
    shape("M-43 38C-44 8-36-6-24-18L-5-37L15-34L31-16C41-4 44 12 43 38Z", iron.fill) +
    shape("M-20 38V4H20V38Z", ink, 4) +
    line("M-7 38L-4 20M7 38L4 20M-6 32H6M-5 25H5", "#CFE3E4", 3.5) +
    line("M-22 36V0M22 36V0M-28 0H28", ink, 16) +
    line("M-22 36V0M22 36V0M-28 0H28", copper.main, 7),
  // The inner ring is made of two half circles, because an SVG arc whose start and end coincide
  // draws nothing. The blips come after the grid so that its lines don't cross them.
  radar: () =>
    disc(0, 0, 40, slate.fill) +
    disc(0, 0, 31, "#0F3B3B", 3.5) +
    shape("M0 0L6-29A30 30 0 0 1 28-10Z", "#4FE0A4", 0) +
    line("M0-28V28M-28 0H28", "#2F8A75", 3) +
    line("M-16 0A16 16 0 0 1 16 0A16 16 0 0 1-16 0", "#2F8A75", 3) +
    disc(-12, 12, 5, cinnabar.main, 0) +
    disc(9, -15, 4, "#E9FFF4", 0),
  // This key doesn't shadow the imported coin function, which shop calls for its small coin;
  // object keys make no binding.
  coin: () =>
    disc(0, 0, 38, gold.fill) +
    line("M0-28A28 28 0 0 1 0 28A28 28 0 0 1 0-28", "#C9822A", 3) +
    box(-10, -10, 20, 20, 2, gold.dark, 4),
  jade: () => diamond,
  // The ribbon starts at y -20, the top of the lid, and is 58 high, so it ends at y 38 together
  // with the body. A change to the height of either box has to be carried over to it.
  gift: () =>
    box(-34, -6, 68, 44, 6, cinnabar.fill) +
    box(-41, -20, 82, 20, 6, cinnabar.fill) +
    box(-8, -20, 16, 58, 0, gold.main, 4) +
    shape(
      "M0-20C-8-44-36-46-32-30C-30-22-12-20 0-20C12-20 30-22 32-30C36-46 8-44 0-20Z",
      gold.main,
    ),
  giftPack: () =>
    shape("M-26-18L-34 38H34L26-18Z", rose.fill) +
    line("M-14-16C-14-44 14-44 14-16", ink, 12) +
    line("M-14-16C-14-44 14-44 14-16", gold.main, 4) +
    at(0, 10, heart, { scale: 0.42 }),
  chest: () =>
    shape("M-40 0V-12C-40-32-28-36-16-36H16C28-36 40-32 40-12V0Z", wood.fill) +
    box(-40, -4, 80, 40, 5, wood.fill) +
    both(box(17, -35, 11, 70, 0, gold.main, 4)) +
    box(-11, -14, 22, 26, 5, gold.fill) +
    disc(0, -3, 4.5, ink, 0),
  // With radius 15 the coin gets a square hole of side 7.8, centred on the coin.
  shop: () =>
    shape("M-14-18C-50 6-44 40 0 40C44 40 50 6 14-18Z", leather.fill) +
    shape("M-24-40Q-10-32 0-38Q10-32 24-40L14-16H-14Z", leather.fill) +
    line("M-16-17H16", gold.main, 8) +
    coin(0, 14, 15),
  // The gem is shrunk and moved up and left to make room for the mark, which covers x 10 to 44 and
  // y 8 to 42 and lies on top.
  recharge: () => at(-5, -4, diamond, { scale: 0.88 }) + mark("plus"),
  // The rays begin 22 units from the centre, inside the disc of radius 29 that is drawn after
  // them, so their bases stay hidden.
  firstRecharge: () =>
    around(8, shape("M-7-22L0-45L7-22Z", gold.main, 3.5)) +
    disc(0, 0, 29, cinnabar.fill) +
    line("M-6-11L3-17V17M-7 17H12", cream, 8),
  // Card and moon are turned in separate calls, so both need the same offset and the same -8
  // degrees to stay aligned. The glint stays upright because it is outside both.
  monthlyCard: () =>
    at(-3, 0, box(-36, -27, 72, 56, 8, violet.fill), { rotate: -8 }) +
    at(-3, 0, shape("M6-17A19 19 0 1 0 19 11A15 15 0 0 1 6-17Z", gold.light, 4), { rotate: -8 }) +
    glint(22, -12, 9, "#FFFFFF"),
  redPacket: () =>
    box(-28, -40, 56, 80, 7, cinnabar.fill) +
    shape("M-28-34Q-28-40-21-40H21Q28-40 28-34V-18Q0 2-28-18Z", cinnabar.fill) +
    disc(0, -7, 12, gold.fill) +
    line("M-12 22H12", gold.main, 5),
  // The bowl is drawn last and its rim lies at y -6. The coins reach down to y 0 and the gem to
  // about y -2, so they seem to rest inside it.
  treasureBowl: () =>
    disc(-15, -12, 12, gold.main, 4) +
    disc(15, -12, 12, gold.main, 4) +
    at(0, -18, diamond, { scale: 0.42 }) +
    shape("M-42-6H42C42 18 28 30 16 32L20 40H-20L-16 32C-28 30-42 18-42-6Z", gold.fill) +
    line("M-27 8Q0 18 27 8", cinnabar.main, 6),
  // The rows are typed as plain number arrays, so strict index checks would see x and y as
  // possibly undefined; the ! holds because each row has two numbers.
  moneyTree: () =>
    rod("M0 36V2M0 20L-16 6M0 14L16 2", wood.main, 7, 4) +
    disc(0, -12, 28, leaf.fill) +
    [
      [-13, -20],
      [12, -22],
      [0, -2],
      [-30, 2],
      [30, 0],
    ]
      .map(([x, y]) => disc(x!, y!, 9, gold.main, 4))
      .join("") +
    shape("M-26 38Q0 28 26 38Z", wood.fill, 4.5),
  vip: () =>
    shape("M-42-22L-20 0L0-34L20 0L42-22L34 28H-34Z", gold.fill) +
    box(-34, 24, 68, 12, 4, gold.main) +
    disc(0, 8, 8, cinnabar.main, 3),
  stamina: () => shape("M12-42L-28 8H-5L-13 42L28-10H5Z", gold.fill),
  lantern: () =>
    line("M0-44V-32", ink, 7) +
    oval(0, 2, 36, 30, flame.fill) +
    shape("M0-27C-18-14-18 18 0 31C18 18 18-14 0-27Z", "#FFE38A", 0) +
    box(-16, -36, 32, 10, 3, gold.main) +
    box(-16, 28, 32, 10, 3, gold.main),
  // The pale blades stop at 20, in the middle of the guards, which are drawn over them and hide
  // the ends. The grips follow from 24 outwards.
  arena: () =>
    line("M-30-34L26 26M30-34L-26 26", ink, 18) +
    line("M-30-34L20 20M30-34L-20 20", "#DDEBEC", 9) +
    line("M10 30L30 10M-10 30L-30 10", ink, 14) +
    line("M10 30L30 10M-10 30L-30 10", gold.main, 6) +
    line("M24 24L36 36M-24 24L-36 36", ink, 15) +
    line("M24 24L36 36M-24 24L-36 36", wood.main, 7),
  // The horns come first so that the head covers their roots, and the pupils come after the gold
  // eyes on which they lie.
  boss: () =>
    both(shape("M14-22C30-24 36-32 38-44C48-26 42-8 28-2Z", cream)) +
    shape(
      "M-34-2C-34-42 34-42 34-2C36 14 28 20 22 24L18 38H-18L-22 24C-28 20-36 14-34 2Z",
      cinnabar.fill,
    ) +
    both(shape("M7 2L25-8C28 4 20 12 8 8Z", gold.main, 4)) +
    both(oval(16, 3, 2.6, 4, ink, 0)) +
    shape("M-16 20H16L10 32L5 24L0 32L-5 24L-10 32Z", cream, 4),
  wanted: () =>
    shape("M-32-38H32V32L22 38L12 32L2 38L-8 32L-18 38L-32 32Z", paper.fill) +
    line("M-18-26H18", cinnabar.dark, 7) +
    disc(0, 0, 13, cinnabar.fill, 4) +
    both(shape("M5-9L14-18L13-3Z", cinnabar.dark, 3)) +
    both(oval(4.5, -1, 1.8, 2.6, cream, 0)) +
    line("M-14 22H14", tan, 5) +
    disc(0, -38, 5, iron.main, 3.5),
  // White and pupil are joined before they go to both, so that each eye is complete before the
  // other is drawn.
  monster: () =>
    both(shape("M12-20L34-40L33-10Z", jade.dark)) +
    shape("M-36 38V-4C-36-40 36-40 36-4V38L24 30L12 38L0 30L-12 38L-24 30Z", jade.fill) +
    both(oval(13, -4, 8, 10, cream, 4) + oval(11, -2, 3, 5, ink, 0)) +
    shape("M-12 14H12L8 22L4 15L0 22L-4 15L-8 22Z", cream, 3),
  boots: () =>
    shape("M-22-38H8V4C18 10 36 8 38 24V32H-22Z", leather.fill) +
    box(-26, -40, 38, 13, 5, cream) +
    box(-24, 28, 64, 11, 4, wood.dark) +
    line("M2-6H10M2 4H12", gold.main, 5),
  pickaxe: () =>
    rod("M24-18L-26 36", wood.main, 8, 4.5) +
    shape("M-24-38C4-44 40-28 44 14C32-6 12-20-14-24Z", silver.fill),
  treasureMap: () =>
    shape("M-38-30Q-20-38 0-32T38-32V28Q20 36 0 30T-38 32Z", paper.fill) +
    line("M-26 14L-18 6M-10 0L-2 4M6-2L12-10", "#86694A", 5) +
    line("M14-22L28-8M28-22L14-8", cinnabar.dark, 7) +
    disc(-24, -16, 7, leaf.main, 3),
  stoneGambling: () =>
    shape("M-38 20L-42-8L-24-32L6-38L34-22L42 6L30 30L0 38Z", stone.fill) +
    shape("M-14-18L14-24L30-6L24 16L-2 22L-20 6Z", jade.fill, 4.5) +
    shine("M-10-14L12-19L18-10L-6-2Z", 0.6) +
    line("M-30 4L-26 14M-28-14L-22-20", "#7F7A6D", 4),
  // The first four pieces are the same as in signIn and are written out in both, so a change to
  // the sheet or its rings has to be made twice.
  calendar: () =>
    box(-36, -30, 72, 68, 9, paper.fill) +
    shape("M-36-10V-21Q-36-30-27-30H27Q36-30 36-21V-10Z", cinnabar.main) +
    line("M-18-38V-24M18-38V-24", ink, 9) +
    line("M-18-38V-26M18-38V-26", cream, 4) +
    line("M-20 5H-16M-2 5H2M16 5H20M-20 22H-16M-2 22H2", tan, 9),
  // Differs from calendar in its last piece alone, a tick in place of the day marks.
  signIn: () =>
    box(-36, -30, 72, 68, 9, paper.fill) +
    shape("M-36-10V-21Q-36-30-27-30H27Q36-30 36-21V-10Z", cinnabar.main) +
    line("M-18-38V-24M18-38V-24", ink, 9) +
    line("M-18-38V-26M18-38V-26", cream, 4) +
    line("M-17 14L-4 26L19 0", jade.dark, 10),
  tasks: () =>
    box(-28, -30, 56, 62, 2, paper.fill) +
    box(-38, -40, 76, 15, 7, wood.fill) +
    box(-38, 26, 76, 15, 7, wood.fill) +
    line("M-15-10H15M-15 4H15M-15 16H4", tan, 6),
  checklist: () =>
    box(-32, -34, 64, 74, 7, wood.fill) +
    box(-24, -24, 48, 56, 3, paper.fill, 4) +
    box(-13, -43, 26, 16, 5, silver.fill, 4.5) +
    line("M-16-8L-12-3L-5-12M-16 14L-12 19L-5 10", jade.dark, 5) +
    line("M4-7H15M4 15H15", tan, 5),
  ranking: () =>
    line("M-22-26H-40C-42-4-30 4-18 4M22-26H40C42-4 30 4 18 4", ink, 12) +
    line("M-22-26H-38C-40-6-30 2-18 2M22-26H38C40-6 30 2 18 2", gold.dark, 5) +
    box(-8, 10, 16, 18, 2, gold.dark) +
    box(-24, 26, 48, 13, 5, wood.fill) +
    shape("M-26-36H26V-12C26 8 14 18 0 18S-26 8-26-12Z", gold.fill) +
    shape(star(0, -12, 13, 6), "#FFF9DC", 0),
  // At y 0 the blue half reaches x 4 and the red one begins at x 2, so they overlap. The bolt,
  // which spans x -12 to 14 there, must come last to cover the seam.
  matchUp: () =>
    shape("M-40-30H-6L4 0L-6 30H-40Z", azure.fill) +
    shape("M40-30H12L2 0L12 30H40Z", cinnabar.fill) +
    shape("M10-44L-14 4H0L-8 44L18-8H4Z", gold.fill, 4.5),
  pets: () =>
    both(oval(28, -8, 10, 14, cream) + oval(11, -27, 10, 14, cream)) +
    shape("M0-8C16-8 30 12 26 26C22 40 10 32 0 32S-22 40-26 26C-30 12-16-8 0-8Z", paper.fill),
  diary: () => book(azure.fill, at(0, 0, line("M-12-8H12M-12 6H6", cream, 6))),
  equipment: () =>
    shape("M-16-36Q0-24 16-36L38-26L34-4L26-2V30Q0 44-26 30V-2L-34-4L-38-26Z", silver.fill) +
    line("M-24 6Q0 16 24 6M-24 20Q0 30 24 20M0-26V8", "#8FAAB0", 4) +
    disc(0, -6, 8, gold.fill, 4),
  levelUp: () =>
    shape("M0-42L38-6H18V10H-18V-6H-38Z", gold.fill) +
    box(-18, 16, 36, 10, 3, gold.main, 4.5) +
    box(-18, 32, 36, 8, 3, gold.dark, 4),
  achievement: () =>
    shape(star(0, 2, 43, 43, 3), gold.fill) +
    shape(star(0, 2, 31, 31, 3), azure.fill, 4) +
    line("M-13 3L-3 13L15-8", cream, 9),
  // Zero is falsy, so the test on x picks out the middle stick: its tip goes to y -34 and the
  // outer ones to -26, two units above the sticks' ends at -32 and -24.
  blessing: () =>
    line("M-12 8V-24M0 8V-32M12 8V-24", cinnabar.main, 5) +
    [-12, 0, 12].map((x) => disc(x, x ? -26 : -34, 3.5, flame.light, 2.5)).join("") +
    shape("M-30 4H30L24 34H-24Z", gold.fill) +
    line("M-19 18H19", cinnabar.main, 6) +
    box(-32, 32, 64, 9, 4, wood.fill, 4.5),
  // The studs follow the curved lower edge, so the middle one, where x is 0, sits at y 28 and the
  // outer ones at 24. The skin is drawn over the body to cover its open top.
  drum: () =>
    line("M-34-38L-12-20M34-38L12-20", ink, 11) +
    line("M-34-38L-12-20M34-38L12-20", wood.main, 4) +
    disc(-12, -20, 5, cream, 3.5) +
    disc(12, -20, 5, cream, 3.5) +
    shape("M-34-2C-42 10-42 22-34 34Q0 48 34 34C42 22 42 10 34-2Z", cinnabar.fill) +
    oval(0, -2, 35, 12, paper.fill) +
    [-22, 0, 22].map((x) => disc(x, x ? 24 : 28, 3.5, gold.main, 2)).join(""),
};

/** What the main screen may show as it opens, so that it fetches no other signs. */
export type MainSignKey = keyof typeof mainSigns | keyof typeof firstSigns;

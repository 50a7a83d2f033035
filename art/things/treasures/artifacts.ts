/*
 * Draws antiques as SVG text: every design returns a string of parts joined in painting order, so
 * a later part covers an earlier one. artifact() runs the design for a key, sets it on the shared
 * stand, and passes the result to asNamed with the body material of that key. Recasting there
 * works by searching the text for the colours of that material, so a part changes with the land if
 * it is painted from the same material that bodies names. Designs without an entry in bodies keep
 * their colours, though they can still receive a mark.
 */
import { at, ink } from "../../svg";
import {
  around,
  azure,
  bone,
  both,
  box,
  bronze,
  cinnabar,
  copper,
  cream,
  disc,
  gold,
  jade,
  leaf,
  line,
  type Material,
  material,
  oval,
  shade,
  shape,
  shine,
  stone,
  wood,
} from "../brush";
import { asNamed } from "./artifactMarks";

/**
 * The vase, the pillow and the scroll jar must paint from this same object that bodies names, or
 * recasting would not find their colours.
 */
const porcelain = material("#FFFFFF", "#EAF3F8", "#B4CBD8");
/**
 * Shared by the warrior, the horse and the dog, but bodies lists just the first two, so the dog
 * stays clay in every land.
 */
const clay = material("#F0C9A0", "#C98A5A", "#8A5230");
const lacquer = material("#D8503A", "#96271C", "#4E100C");
/**
 * A bare colour outside the porcelain material, so the painted pattern survives when the glaze is
 * recast.
 */
const blue = "#2F62B0";

/** Antiques are shown on a stand of dark wood. */
const onStand = (drawing: string): string =>
  drawing +
  both(shape("M18 38H34L38 48H24Z", wood.dark, 4)) +
  box(-36, 32, 72, 10, 4, wood.fill, 4.5);

/** What each kind is made of, where its pieces differ in that. */
const bodies: Partial<Record<string, Material>> = {
  squareDing: bronze,
  wineTripod: bronze,
  blueVase: porcelain,
  chimeBell: bronze,
  jadeRing: jade,
  jadeTube: leaf,
  clayWarrior: clay,
  clayHorse: clay,
  bronzeMask: bronze,
  bronzeTree: bronze,
  lacquerBox: lacquer,
  jadeCicada: jade,
  phoenixCrown: gold,
  hairpin: gold,
  oldSword: bronze,
  tigerTally: gold,
  bronzeMirror: bronze,
  palaceLamp: gold,
  knifeCoin: bronze,
  oracleShell: bone,
  mountainCenser: bronze,
  jadeDragon: jade,
  porcelainPillow: porcelain,
  carvedStone: stone,
  inkstone: stone,
  scrollJar: porcelain,
};

/**
 * The gallery numbers these by key order, starting at 1, so a new design in the middle shifts the
 * numbers after it. The stand is painted last and its top edge lies at y 32; designs therefore end
 * near y 34, which lets the stand overlap their feet by about two units instead of leaving a gap.
 */
export const artifacts = {
  // Strokes have no outline of their own, so the handles are drawn twice: ink 13 wide, then bronze
  // 4 wide, which leaves a rim of 4.5 on each side. The body comes after the handles and legs and
  // hides where they join: the legs start at y 12, the body ends at y 16.
  squareDing: () =>
    both(line("M24-24V-43H37V-24", ink, 13) + line("M24-24V-43H37V-24", bronze.main, 4)) +
    both(shape("M12 12H28L26 34H16Z", bronze.fill, 4.5)) +
    shape("M-42-24H42L36 16H-36Z", bronze.fill) +
    both(shape("M6-10H25L20 4H6Z", gold.main, 3.5)) +
    line("M0-18V12M-26 10H-10M10 10H26", bronze.dark, 5),
  // The legs begin at y 8 to 10, above the bottom of the bowl at about 14, so the bowl, painted
  // later, covers their upper ends. The outline and the colour repeat the same path; change both
  // strings together.
  wineTripod: () =>
    line("M-18 8L-26 30M0 10V30M18 8L24 30", ink, 14) +
    line("M-18 8L-26 30M0 10V30M18 8L24 30", bronze.main, 5) +
    line("M-6-22V-42M10-22V-42", ink, 13) +
    line("M-6-22V-42M10-22V-42", bronze.main, 4) +
    shape("M-46-32Q-26-20 0-22Q24-20 44-38C42-16 32 12 4 14C-24 14-30-10-46-32Z", bronze.fill) +
    line("M-24-8Q2 2 30-10", gold.main, 5),
  blueVase: () =>
    shape(
      "M-11-44H11C9-30 9-24 15-18C36-4 30 22 16 34H-16C-30 22-36-4-15-18C-9-24-9-30-11-44Z",
      porcelain.fill,
    ) +
    line("M-26 4C-14-8-8 14 4 2S22 0 27 6M-13-18H13M-20 26H20", blue, 4) +
    at(0, -32, line("M-7 0H7", blue, 4)) +
    shine("M-20 0C-18-8-14-11-9-13L-7-8C-12-4-14 0-15 6Z", 0.9),
  // The loop sets three rows of two studs on the right half and both() supplies the other half,
  // twelve in all.
  chimeBell: () =>
    shape("M-7-47H7L9-30H-9Z", bronze.fill, 4.5) +
    shape("M-22-30H22L30 34Q15 26 0 34Q-15 26-30 34Z", bronze.fill) +
    both(
      [-20, -8, 4]
        .map((y) => disc(8, y, 3.5, gold.main, 2.5) + disc(17, y, 3.5, gold.main, 2.5))
        .join(""),
    ) +
    line("M-25 14H25", bronze.dark, 5) +
    disc(0, 22, 5, gold.main, 3.5),
  // The hole is a dark disc painted on top, not a cut-out, so the ground does not show through.
  // The ticks are laid out around the origin and then moved up by 6 to share the centre of the
  // ring; they run from radius 24 to 29, between the hole at 13 and the edge at 38.
  jadeRing: () =>
    disc(0, -6, 38, jade.fill) +
    at(0, -6, around(14, line("M-2-27Q3-29 2-24", jade.dark, 3.5))) +
    disc(0, -6, 13, "#16303A") +
    shine("M-31-9C-30-26-17-35-3-36C-15-28-23-20-23-7Z", 0.65),
  // The body is entered as leaf, so recasting looks for leaf colours and does not aim at the
  // opening and the dots, which come from jade. The dots sit in the bands between the grooves: y
  // -11 lies halfway between -20 and -2.
  jadeTube: () =>
    shape("M-24-40H24V32H-24Z", leaf.fill) +
    shape("M-24-40L-12-47H12L24-40Q0-32-24-40Z", jade.light, 4.5) +
    line("M-24-20H24M-24-2H24M-24 16H24", ink, 4) +
    both(
      disc(12, -11, 3, jade.dark, 0) + disc(12, 7, 3, jade.dark, 0) + disc(12, 24, 3, jade.dark, 0),
    ) +
    shade("M3-36H21V30H3Z", 0.12),
  clayWarrior: () =>
    shape("M-22 34L-26 4Q-24-8 0-8T26 4L22 34Z", clay.fill) +
    line("M-22 8H22M-21 20H21M-8-4V32M8-4V32", clay.dark, 4) +
    shape("M-16-26Q0-36 16-26V-12Q0 0-16-12Z", clay.fill) +
    shape("M-18-24C-18-36-8-36-2-38Q0-48 8-44C16-40 18-34 18-24Q0-30-18-24Z", "#7A4A2E", 4.5) +
    both(line("M5-18H8", ink, 4)) +
    line("M-4-9H4", ink, 3.5),
  // Tail and legs come before the body, whose lower edge at y 16 hides the leg tops at 10 and 12.
  // Tail and mane use fixed colours and the saddle uses leaf, so recasting the clay leaves them
  // alone.
  clayHorse: () =>
    line("M-18 12V30M-8 12V30M14 12V30M22 10V30", ink, 15) +
    line("M-18 12V30M-8 12V30M14 12V30M22 10V30", clay.main, 6) +
    line("M-30-4C-42 0-42 12-36 18", ink, 12) +
    line("M-30-4C-42 0-42 12-36 18", "#4E8A4A", 4) +
    shape(
      "M-30 12C-36-8-18-12 2-10L12-34Q14-46 24-44L44-28L38-20L28-22C28-4 32 16 18 16H-24Z",
      clay.fill,
    ) +
    shape("M-20-12H6L2 6Q-10 12-20 4Z", leaf.fill, 4.5) +
    shape("M10-30Q2-30 2-14L12-10Z", "#F3D57A", 4) +
    disc(27, -32, 2.6, ink, 0),
  bronzeMask: () =>
    both(shape("M28-26L46-34L44 4L30 4Z", bronze.fill)) +
    shape("M-34-32Q0-46 34-32L30 14Q0 38-30 14Z", bronze.fill) +
    both(shape("M5-14Q16-26 28-14Q16-4 5-14Z", gold.main, 4) + disc(16, -14, 3, ink, 0)) +
    shape("M-5-8H5L8 6H-8Z", bronze.light, 4) +
    line("M-18 15Q0 23 18 15", ink, 5),
  // Trunk and branches are one path, drawn in ink and again in bronze; both copies must stay
  // equal. The fruits are centred two units beyond the branch ends, for instance (30, 4) for the
  // end at (28, 2), and so cap them.
  bronzeTree: () =>
    line("M0 34V-40M0 14L-28 2M0 14L28 2M0-8L-26-22M0-8L26-22", ink, 12) +
    line("M0 34V-40M0 14L-28 2M0 14L28 2M0-8L-26-22M0-8L26-22", bronze.main, 5) +
    both(disc(30, 4, 8, gold.fill, 4) + disc(28, -24, 8, gold.fill, 4)) +
    shape("M-10-34C-10-46 8-48 14-42L22-42L14-34Q4-26-10-34Z", cinnabar.fill, 4),
  // Lid and box meet at y -4, and the clasp is centred on that seam, which is why it is painted
  // last.
  lacquerBox: () =>
    shape("M-40-4L-28-24H28L40-4Z", lacquer.fill) +
    box(-40, -4, 80, 38, 3, lacquer.fill) +
    line("M-28 14C-20 4-12 24-4 14S12 4 28 14", gold.main, 4.5) +
    line("M-24-14H24", gold.main, 4) +
    disc(0, -4, 6, gold.fill, 4),
  // The wings come first so that head and body cover their roots. The body is leaf while bodies
  // names jade, so the wings and the head change with the land and the middle does not.
  jadeCicada: () =>
    both(
      shape("M2-12C22-16 34 4 28 32C14 30 4 12 2-4Z", jade.fill) +
        line("M8 0C16 6 22 14 24 24", jade.dark, 3),
    ) +
    shape("M-16-20Q-16-38 0-38T16-20Q14-6 0-6T-16-20Z", jade.fill) +
    shape("M0-8C9-4 8 20 0 32C-8 20-9-4 0-8Z", leaf.fill, 4.5) +
    both(disc(15, -28, 6, cinnabar.main, 4)) +
    line("M0-32V-22", jade.dark, 4),
  // The beads follow the curve of the band: in the middle it runs from y -3 to 11, so the bead
  // sits at 4, while the outer two, where x is not 0, drop to 8.
  phoenixCrown: () =>
    both(
      line("M34 2V22", ink, 8) +
        line("M34 2V20", gold.main, 3) +
        disc(34, 24, 5, cinnabar.main, 3.5),
    ) +
    both(shape("M8-12C10-34 26-42 40-40C42-24 38-12 34 0Z", azure.fill)) +
    shape("M-38 6C-36-20-16-28 0-46C16-28 36-20 38 6Q0-8-38 6Z", gold.fill) +
    shape("M-40 4Q0-10 40 4V18Q0 4-40 18Z", cinnabar.fill, 4.5) +
    disc(0, -18, 9, cinnabar.fill, 4) +
    [-24, 0, 24].map((x) => disc(x, x ? 8 : 4, 4, gold.light, 2.5)).join("") +
    line("M0 14V32", wood.dark, 8),
  /** A phoenix on two prongs; eight tail feathers, however many its name promises. */
  hairpin: () =>
    line("M-5 4L-7 34M5 4L7 34", ink, 12) +
    line("M-5 4L-7 34M5 4L7 34", gold.main, 4) +
    [-84, -60, -36, -12, 12, 36, 60, 84]
      .map((rotate) =>
        at(
          0,
          -4,
          shape("M0-4Q-10-26 0-42Q10-26 0-4Z", gold.fill, 4) + disc(0, -30, 3, cinnabar.main, 0),
          { rotate },
        ),
      )
      .join("") +
    shape(
      "M-13 0Q-15-16-2-18Q-4-28 5-30Q14-30 13-21L21-17L12-14Q16 12 0 12Q-11 12-13 0Z",
      azure.fill,
      4.5,
    ) +
    disc(6, -22, 2.4, ink, 0),
  // The sword is drawn upright around its own origin, then tilted and lifted as a group, so its
  // parts stay aligned. The two pegs stand outside that group: they must remain vertical, and
  // being painted later they pass in front of the sword.
  oldSword: () =>
    at(
      0,
      -8,
      shape("M-10 10L-8-34L0-48L8-34L10 10Z", bronze.fill) +
        line("M-5-20L5-12M5-20L-5-12M-5-4L5 4M5-4L-5 4", gold.main, 3) +
        box(-18, 8, 36, 9, 4, bronze.fill, 4.5) +
        box(-5, 17, 10, 20, 3, wood.fill, 4.5) +
        disc(0, 39, 7, bronze.fill, 4.5),
      { rotate: 62 },
    ) + both(shape("M22 34V10H30V34Z", wood.fill, 4)),
  tigerTally: () =>
    shape(
      "M-42 22V2C-44-16-28-20-8-18C0-32 28-36 38-18C48-14 46 0 34 2L30 22H16V10H-18L-20 22Z",
      gold.fill,
    ) +
    line("M-37-2C-45-10-43-26-33-27", ink, 13) +
    line("M-37-2C-45-10-43-26-33-27", gold.main, 4) +
    line("M-24-12V0M-10-12V-2M4-14V-2", gold.dark, 5) +
    disc(28, -14, 3, ink, 0) +
    shape("M14-26L16-38L26-30Z", gold.fill, 4.5) +
    line("M-38 30H38", wood.dark, 8),
  // The eight lozenges reach from radius 12 to 25, which keeps them clear of the knob at 7 and
  // inside the polished face at 28.
  bronzeMirror: () =>
    disc(0, -6, 38, bronze.fill) +
    disc(0, -6, 28, bronze.light, 4) +
    at(0, -6, around(8, shape("M0-12L-5-20L0-25L5-20Z", bronze.dark, 0))) +
    disc(0, -6, 7, gold.fill, 4) +
    both(line("M26 32L34 20", wood.dark, 8)),
  // The handle is painted after the neck but before the belly, so the belly hides its lower end.
  // Its ink and gold paths differ slightly, unlike the doubled strokes elsewhere; do not treat one
  // as a copy of the other.
  palaceLamp: () =>
    shape("M0-48C10-38 8-30 0-29C-8-30-7-36-3-40Q-1-42 0-48Z", "#FFD45A", 4) +
    box(-18, -29, 36, 12, 4, gold.fill) +
    shape("M-14-17H14L8 4H-8Z", gold.fill) +
    line("M-14-10C-34-6-30 18-12 20", ink, 14) +
    line("M-14-10C-32-5-29 17-12 19", gold.main, 5) +
    shape("M-14 4H14Q24 16 20 33H-20Q-24 16-14 4Z", gold.fill) +
    line("M-10 18H10", gold.dark, 4.5),
  // Knife and coin are separate: the tilt applies to the knife alone. The square hole starts at
  // (17, 9) and is 10 wide, so its centre is (22, 14), the centre of the coin.
  knifeCoin: () =>
    at(
      -8,
      -8,
      shape("M-10 14C-17-12-11-34 4-45C17-30 19-8 10 14Z", bronze.fill) +
        line("M0-28V4", bronze.dark, 4) +
        box(-5, 12, 10, 16, 0, bronze.fill, 4.5) +
        disc(0, 34, 10, bronze.fill, 4.5) +
        disc(0, 34, 3.5, ink, 0),
      { rotate: 24 },
    ) +
    disc(22, 14, 17, copper.fill) +
    box(17, 9, 10, 10, 1, "#16303A", 3.5),
  // Seams and cracks have fixed colours, so they stay as they are when the bone is recast.
  oracleShell: () =>
    shape("M0-46C30-46 42-20 38 8C36 26 20 34 0 34S-36 26-38 8C-42-20-30-46 0-46Z", bone.fill) +
    line("M0-44V32M-36-12H36M-34 12H34", "#C9AE7C", 4) +
    line(
      "M-24-30L-14-22M-22-20H-12M12-32V-20M8-26H18M-24-2L-14 6M-14-4L-24 6M12-4V6M20-4V6M10 20H22M-20 18L-12 26",
      "#7A3D1A",
      4,
    ),
  mountainCenser: () =>
    shape("M-28-4L-20-24L-12-16L0-44L12-18L20-26L28-4Z", bronze.fill) +
    line("M-14-8V-7M0-20V-19M14-8V-7", ink, 7) +
    shape("M-32-6H32C30 10 14 16 0 16S-30 10-32-6Z", bronze.fill) +
    line("M-20 4Q0 12 20 4", gold.main, 4.5) +
    shape("M-6 15H6L10 26H20V34H-20V26H-10Z", bronze.fill, 4.5),
  // The body is a thick stroke rather than a filled shape: ink 27 under jade 17 leaves an outline
  // of 5. The head goes over the upper end at (26, -18) and hides it.
  jadeDragon: () =>
    line("M26-18C14-46-32-40-32-4S6 36 24 16", ink, 27) +
    line("M26-18C14-46-32-40-32-4S6 36 24 16", jade.main, 17) +
    line("M22-24C8-42-30-34-32-6", jade.light, 5) +
    shape("M14-26Q30-38 42-22L44-10L28-6Q16-10 14-26Z", jade.fill) +
    disc(30, -20, 3, ink, 0) +
    shape("M8-30C-6-46-24-40-30-30C-16-34-4-30 6-20Z", leaf.fill, 4.5),
  porcelainPillow: () =>
    shape("M-44 26C-48-2-42-16-34-14Q0 4 34-14C42-16 48-2 44 26Q0 38-44 26Z", porcelain.fill) +
    line("M-30 10C-22 0-16 18-6 10S10 2 16 12S28 6 32 10", blue, 4.5) +
    both(disc(36, -4, 4, blue, 0)),
  carvedStone: () =>
    shape("M-30 32V-18Q-30-46 0-46T30-18V32Z", stone.fill) +
    disc(0, -20, 11, cinnabar.fill, 4) +
    line("M-18 4Q-9-6 0 4T18 4M-18 16Q-9 6 0 16T18 16", stone.dark, 5) +
    both(line("M18-24L22-32", stone.dark, 4)) +
    shine("M-24-16C-23-30-14-38-4-40C-14-32-18-26-18-14Z", 0.5),
  // The scrolls are drawn first and reach down to about y -6, past the mouth of the jar at -14, so
  // the jar covers their lower ends.
  scrollJar: () =>
    at(-10, -24, box(-6, -22, 12, 40, 4, cream, 4.5), { rotate: -14 }) +
    at(12, -24, box(-6, -22, 12, 40, 4, "#F3D57A", 4.5), { rotate: 12 }) +
    shape("M-26-14H26L20 34H-20Z", porcelain.fill) +
    line("M-14 2L0 14L14 2M-14 16L0 28L14 16", blue, 4.5) +
    oval(0, -14, 26, 6, porcelain.light, 4.5),
  /** Those that there is only one of. */
  thirteenLamps: () => {
    // One constant feeds both the ink and the bronze stroke, so the two cannot drift apart. Each
    // arm ends in a short upright piece that carries a lamp.
    const branches =
      "M0 34V-34M0 20L-30 10V2M0 20L30 10V2M0 4L-38-10V-16M0 4L38-10V-16M0-12L-26-26V-32M0-12L26-26V-32";
    // One lamp on top and six for each side make thirteen. The first three of a side stand 5 or 6
    // units above the arm ends, as (26, -38) over the end at (26, -32); the other three hover 8 or
    // 9 above the middle of the arms. These points are tied to the path by hand, so move both
    // together.
    const lamps: [number, number][] = [
      [0, -42],
      ...[-1, 1].flatMap((side): [number, number][] => [
        [side * 26, -38],
        [side * 38, -21],
        [side * 30, -3],
        [side * 13, -27],
        [side * 20, -12],
        [side * 14, 6],
      ]),
    ];
    return (
      line(branches, ink, 13) +
      line(branches, bronze.main, 5) +
      lamps
        .map(([x, y]) => disc(x, y, 6.5, gold.fill, 3.5) + disc(x, y - 1, 2.2, cream, 0))
        .join("")
    );
  },
  // The bars are painted after the flame, which puts the light behind the lattice.
  keepersLamp: () =>
    line("M-22-32Q0-54 22-32", ink, 12) +
    line("M-22-32Q0-54 22-32", wood.light, 4.5) +
    shape("M-20-32H20L28-22H-28Z", wood.fill, 4.5) +
    shape("M-24-22H24L30 4L22 26H-22L-30 4Z", "#FFE9A0") +
    disc(0, 2, 13, "#FFFBE6", 0) +
    shape("M0-12C8-2 9 6 5 11Q0 14-5 11C-9 4-5 0 0-12Z", cinnabar.main, 3.5) +
    line("M-10-22L-13 26M10-22L13 26", wood.dark, 4) +
    shape("M-22 26H22L16 34H-16Z", wood.fill, 4.5) +
    shape("M18-36L34-32L30-8L22-14L16-4Z", cinnabar.fill, 4),
  // The shape of wineTripod in gold, with a chip in the rim: the outline dips to (-26, -14) and
  // comes back up. The ink crack starts at that same point, so the two have to move together.
  // Having no body entry, the cup stays gold.
  firstCup: () =>
    line("M-18 8L-26 30M0 10V30M18 8L24 30", ink, 14) +
    line("M-18 8L-26 30M0 10V30M18 8L24 30", gold.main, 5) +
    line("M-6-22V-42M14-24V-42", ink, 13) +
    line("M-6-22V-42M14-24V-42", gold.main, 4) +
    shape(
      "M-46-32Q-38-26-30-24L-26-14L-18-22Q-8-20 0-20Q24-20 44-38C42-16 32 12 4 14C-24 14-30-10-46-32Z",
      gold.fill,
    ) +
    line("M-26-14L-20-2L-24 6", ink, 3.5) +
    line("M-8-4Q10 0 30-12", cinnabar.main, 5),
  // The key lies over the lock plate, so it comes later; its round head is last and hides the top
  // of the shaft.
  keptCasket: () =>
    shape("M-42-6Q-40-34 0-34T42-6Z", gold.fill) +
    box(-42, -6, 84, 40, 4, gold.fill) +
    line("M-22-30V32M22-30V32", gold.dark, 5) +
    line("M-40-6H40", ink, 5) +
    disc(0, 6, 12, cinnabar.fill, 4.5) +
    line("M0 4V26M0 26H9M0 18H7", ink, 11) +
    line("M0 4V26M0 26H9M0 18H7", cream, 4) +
    disc(0, 2, 5, cream, 3.5),
  // The head has its own origin, which lets it tilt as one piece with ears, eyes and mouth. The
  // collar is painted last to cover the joint between head and body.
  clayDog: () =>
    line("M26 16Q44 8 36-8", ink, 13) +
    line("M26 16Q44 8 36-8", clay.main, 5) +
    shape("M-16 34Q-22 6-8-6H14Q34 10 28 34Z", clay.fill) +
    line("M-2 34V14M12 34V16", clay.dark, 4) +
    at(
      -6,
      -18,
      shape("M-22 2Q-26-22 0-22T24 0Q22 18 0 18T-22 2Z", clay.fill) +
        shape("M-20-12L-30-28L-8-22Z", clay.dark, 4.5) +
        shape("M14-20L26-26L26-4Z", clay.dark, 4.5) +
        disc(-8, -3, 3, ink, 0) +
        disc(8, -5, 3, ink, 0) +
        oval(0, 5, 5, 3.5, ink, 0) +
        line("M-6 11Q0 15 7 10", ink, 3.5),
      { rotate: -8 },
    ) +
    line("M-20 2Q0 12 16-2", cinnabar.main, 7),
  // The side of the slab is the dark tone of the stone and the top its fill, so recasting changes
  // both alike; the pool and the ink stick have fixed colours and remain dark.
  inkstone: () =>
    shape("M-46 18H46V32H-46Z", stone.dark) +
    shape("M-46 18L-34-20Q-32-26-26-26H26Q32-26 34-20L46 18Z", stone.fill) +
    oval(0, 2, 29, 12, "#2B2733", 4.5) +
    line("M-16 0Q-4-5 10-3", "#6C6680", 4) +
    line("M-22-18H22", stone.dark, 4) +
    at(15, -22, box(-6, -20, 12, 34, 3, "#3A3346", 4.5) + line("M0-14V0", gold.main, 4), {
      rotate: 24,
    }),
};

/** The piece of this name: its kind, in the colour of its land and with its own mark. */
export const artifact = (key: keyof typeof artifacts, name = ""): string =>
  asNamed(onStand(artifacts[key]()), bodies[key], name);

/*
 * Draws raw and worked materials as strings of SVG shapes, centred on 0,0 and kept within about 47
 * units of it. Each entry is independent and joins its pieces from back to front, so moving a line
 * changes what is hidden. Where an entry takes a `tone`, that colours either the whole thing or
 * just the part that tells kinds apart; the others have fixed colours and ignore what the caller
 * passes.
 */
import { at, ellipse, ink } from "../../svg";
import {
  around,
  bone,
  both,
  box,
  cinnabar,
  cream,
  disc,
  glint,
  gold,
  ice,
  iron,
  leaf,
  line,
  oval,
  paper,
  rod,
  shade,
  shape,
  shine,
  star,
  stone,
  tan,
  tassel,
  wood,
  type Material,
} from "../brush";

/**
 * One bar around its own origin, for stacking. The top face ends at y -8, exactly where the front
 * begins, so both must change together.
 */
const bar = (x: number, y: number, tone: Material): string =>
  at(
    x,
    y,
    shape("M-22-8H18L28 12H-32Z", tone.fill) +
      shape("M-22-8H18L12-18H-15Z", tone.light, 4.5) +
      shine("M-24 6L-19-5H-10L-13 6Z"),
  );

/** What is dug, felled, spun or taken from beasts. */
export const materials = {
  // Only the nuggets take the tone. They follow the shade on the rock so that it does not dull
  // them.
  ore: (tone: Material) =>
    shape("M-44 22L-38-8L-20-20L-4-40L22-32L28-12L44 6L40 30L14 42L-24 40Z", stone.fill) +
    shade("M22-30L26-11L42 6L38 29L14 40L8 12Z", 0.15) +
    shape("M-24-4L-10-16L6-8L2 8L-16 10Z", tone.fill, 4) +
    shape("M12 6L26 2L32 16L18 26L8 18Z", tone.fill, 4) +
    shape("M-28 20L-16 18L-10 30L-24 32Z", tone.fill, 4) +
    shine("M-19-4L-9-12L-4-8L-13 0Z", 0.7),
  // The frame is plain stone; the tone fills the field within it.
  rune: (tone: Material) =>
    shape("M-20-42H20L42-18V20L20 42H-20L-42 20V-18Z", stone.fill) +
    shape("M-15-31H15L31-13V15L15 31H-15L-31 15V-13Z", tone.fill, 4) +
    line("M0-18V18M-13-6L0-19L13-6M-11 10H11", cream, 6) +
    shine("M-15-31H8L-24 8V-13Z", 0.25),
  rawStone: (tone: Material) =>
    shape("M-42 18L-44-10L-26-34L6-42L36-24L44 8L30 34L-4 42Z", stone.fill) +
    shape("M-10-20L16-26L32-8L26 16L2 24L-16 8Z", tone.fill) +
    shine("M-6-16L14-21L20-12L0-4Z", 0.6) +
    line("M-32 4L-28 16M-30-14L-24-22M-14 32L-2 34", "#7F7A6D", 4),
  // The tall middle crystal comes third so that it stands in front of the two at the sides.
  crystals: (tone: Material) =>
    shape("M-40 38L-44-2L-32-16L-16 2L-12 38Z", tone.fill) +
    shape("M40 38L44 6L34-8L16 8L12 38Z", tone.fill) +
    shape("M-20 40L-22-18L0-46L22-18L20 40Z", tone.fill) +
    shine("M-17 36L-18-16L-2-37L-4 36Z", 0.45) +
    shade("M20-18L18 38H10L11-8Z", 0.18) +
    line("M-20-18L-3-8L20-18", "#FFFFFF", 3),
  crystal: (tone: Material) =>
    shape("M0-46L26-22V18L0 46L-26 18V-22Z", tone.fill) +
    shine("M-3-38L-22-20V16L-8 30V-14Z", 0.45) +
    shade("M24-21V17L0 43L9 16V-12Z", 0.2) +
    glint(30, -30, 11) +
    glint(-32, 26, 8),
  // Always gold. The oval goes over the body and closes its raised middle with a lighter top.
  ingot: () =>
    shape(
      "M-46-12Q-42 30-24 32H24Q42 30 46-12Q32-4 20-4Q16-28 0-28T-20-4Q-32-4-46-12Z",
      gold.fill,
    ) +
    oval(0, -4, 21, 7, gold.light, 4) +
    shine("M-37 0Q-32 20-24 25Q-30 12-30 2ZM-11-14Q-6-21 2-22Q-5-15-5-9Z", 0.8),
  // The lower two come first and the top one last. Its foot lies at y -10 + 12 = 2, close to the
  // lower tops at 22 - 18 = 4 and 26 - 18 = 8, so the three read as a stack.
  bars: (tone: Material) => bar(-12, 22, tone) + bar(16, 26, tone) + bar(2, -10, tone),
  // The first shape is the whole silhouette. The shade then darkens the right side and the lighter
  // top is laid over both; all three share the corner 12,12.
  brick: (tone: Material) =>
    shape("M-44-4L-12-24L44-8V18L12 38L-44 22Z", tone.fill) +
    shade("M12 12L44-8V18L12 38Z", 0.25) +
    shape("M-44-4L-12-24L44-8L12 12Z", tone.light, 4.5) +
    line("M12 12V38M-20 4L-18 10M-30 8L-10 14", ink, 3.5),
  // The round end covers the left of the long body. Its six dots are laid out around 0,0 and only
  // then moved to the disc's centre at -12,4, since `around` turns things about the origin.
  tile: (tone: Material) =>
    shape("M-14-30L20-44Q46-44 46-18V2L16 34Z", tone.fill) +
    shade("M14 30L44 1V-18Q43-28 36-34Q36-6 14 30Z", 0.2) +
    disc(-12, 4, 33, tone.fill) +
    disc(-12, 4, 22, tone.light, 4) +
    at(-12, 4, around(6, disc(0, -12, 5, tone.dark, 0)) + disc(0, 0, 5, tone.dark, 0)),
  // Each row must hold two numbers: the `!` silences the type checker, and a missing one would end
  // up as NaN or undefined in the markup.
  sand: (tone: Material) =>
    shape("M-46 36C-30 24-18-4-4-24Q2-32 8-24C20-4 32 24 46 36Q0 46-46 36Z", tone.fill) +
    shade("M6-22C18-4 30 22 42 34Q24 40 6 39Q22 12 6-22Z", 0.16) +
    [
      [-14, 16],
      [0, 2],
      [-2, 26],
      [14, 20],
      [-26, 30],
    ]
      .map(([x, y]) => disc(x!, y!, 2.8, tone.dark, 0))
      .join("") +
    glint(24, -22, 10),
  // The heap is drawn down to y 8 and the paper then covers its foot, so it seems to lie inside
  // the fold.
  powder: (tone: Material) =>
    shape("M-22 8C-18-16-8-26 0-28C10-26 20-14 24 8Z", tone.fill) +
    shape("M-46 2L-12 12L0 4L14 12L46 0L28 34Q0 42-28 34Z", paper.fill) +
    line("M-12 12L-20 30M14 12L20 30", tan, 4) +
    glint(26, -26, 11) +
    glint(-24, -20, 8),
  // The lumps are always iron grey; the tone shows only in the small glowing facet, which must
  // come last.
  coal: (tone: Material) =>
    shape("M-42 32L-36 6L-14 0L0 14L-4 38Z", iron.fill) +
    shape("M-2 38L2 12L22 2L42 14L40 36Z", iron.fill) +
    shape("M-22 4L-14-24L10-32L26-12L16 8L-4 12Z", iron.fill) +
    shine("M-12-6L-8-20L6-25L10-18Z", 0.4) +
    shape("M6-12L12-20L18-10L10-4Z", tone.main, 3),
  // `wood.fill` is the imported material, not this entry, because an object's key creates no
  // variable. The same holds for `ice` and `star` below.
  wood: () =>
    shape("M-42 6L26-30Q40-28 42-10L-24 30Q-42 26-42 6Z", wood.fill) +
    oval(-30, 16, 13, 16, wood.light) +
    line("M-34 12Q-26 10-27 18Q-29 24-33 20", wood.dark, 4) +
    line("M-8 6L20-10M-4 14L28-4", wood.dark, 4),
  // The joints are centred on their stalks: -23 to -9 around x -16, and 7 to 21 around x 14.
  // Moving a stalk means moving its marks too.
  bamboo: () =>
    rod("M-16 38V-36M14 38V-26", leaf.main, 13, 4.5) +
    line("M-23 14H-9M-23-12H-9M7 20H21M7-4H21", ink, 4.5) +
    shape("M20-20C24-34 34-40 44-38C42-26 32-18 20-20Z", leaf.fill, 4.5) +
    shape("M-22-4C-28-18-36-22-44-18C-42-8-32-2-22-4Z", leaf.fill, 4.5),
  // The flap hangs from the roll's lower edge at y 14 and is painted over it; the lighter oval is
  // the roll's end, with the spiral on it.
  cloth: (tone: Material) =>
    shape("M-32-24H30Q44-24 44-5T30 14H-32Q-44 14-44-5T-32-24Z", tone.fill) +
    shape("M-32 14L-18 40H42L30 14Z", tone.fill) +
    line("M-16 18L-6 36M2 18L12 36M20 18L28 36", tone.dark, 4) +
    oval(30, -4, 13, 18, tone.light) +
    line("M32-12Q24-12 24-4T32 3Q36-2 32-5", tone.dark, 4) +
    line("M-32-13H8", "#FFFFFF", 5),
  // The middle dot has x 0, which counts as false, and so sits at y 11 instead of 7. That follows
  // the sag of the hem above.
  kerchief: (tone: Material) =>
    both(shape("M34-24L50-36L52-16L38-14Z", tone.fill, 4.5)) +
    shape("M-40-26Q0-38 40-26Q32 16 0 42Q-32 16-40-26Z", tone.fill) +
    line("M-34-14Q0-2 34-14", tone.dark, 4) +
    [-14, 0, 14].map((x) => disc(x, x ? 7 : 11, 3, cream, 0)).join("") +
    disc(0, 25, 3, cream, 0),
  leather: () =>
    shape(
      "M0-40Q14-34 22-44L38-34Q28-22 30-8Q32 8 44 20L32 34Q18 26 12 32L0 44L-12 32Q-18 26-32 34L-44 20Q-32 8-30-8Q-28-22-38-34L-22-44Q-14-34 0-40Z",
      wood.fill,
    ) +
    shape("M0-26Q16-22 16-6Q18 12 0 24Q-18 12-16-6Q-16-22 0-26Z", wood.light, 0) +
    line("M-6-8L0-2L6-8M-6 8L0 14L6 8", wood.dark, 4),
  fur: (tone: Material) =>
    shape(
      "M-8-42C-20-34-36-26-38-8L-46 2L-36 8L-40 22L-26 22L-24 38L-10 32L2 44L10 32L26 36L26 20L42 18L36 4L46-6L34-10C32-28 16-36 8-42L0-34Z",
      tone.fill,
    ) + line("M-20-8Q-14 0-20 8M0-14Q6-4 0 6M18-4Q24 4 18 12M-4 18Q0 24-4 30", tone.dark, 4),
  // The quill is stroked twice along one path, 8 wide in ink and 3 in cream, leaving an edge of
  // 2.5 on either side. Both strokes need the same path to stay aligned.
  feather: (tone: Material) =>
    shape(
      "M-26 32C-40-4-10-42 40-46C44-28 38-16 28-8L34-4C26 8 14 10 8 12L12 18C2 28-12 32-26 32Z",
      tone.fill,
    ) +
    line("M-40 46C-22 18 0-8 26-30", ink, 8) +
    line("M-40 46C-22 18 0-8 26-30", cream, 3),
  // The upper scale comes first so that the two lower ones overlap it.
  scale: (tone: Material) =>
    [
      [0, -16],
      [-20, 12],
      [20, 12],
    ]
      .map(([x, y]) =>
        at(
          x!,
          y!,
          shape("M-20-24Q0-30 20-24C26 4 14 20 0 28C-14 20-26 4-20-24Z", tone.fill) +
            shine("M-13-18Q-4-21 2-20C-8-12-10 0-6 12C-16 4-16-8-13-18Z", 0.5),
        ),
      )
      .join(""),
  fang: () =>
    shape("M-36-34Q-14-46 8-36C10-8 0 24-22 44C-24 20-28-6-36-34Z", bone.fill) +
    shape("M12-30Q26-40 42-32C44-8 36 12 20 30C20 10 16-10 12-30Z", bone.fill) +
    shine("M-28-29L-18-33C-18-12-18 10-19 28C-22 8-24-10-28-29Z", 0.9),
  // The row slopes a little, as y is x * 0.16: about -3.8, 0.3 and 4.5. The claws stay bone; the
  // toned fur comes last and hides their roots.
  claw: (tone: Material) =>
    [-24, 2, 28]
      .map((x) =>
        at(
          x,
          x * 0.16,
          shape("M-12-26C4-28 12-12 10 6C8 22 0 32-12 40C-8 20-4 6-16-8Z", bone.fill),
        ),
      )
      .join("") +
    shape("M-46-10C-40-40 38-46 46-16Q30-6 20-18Q6-4-6-16Q-18-2-26-12Q-38 0-46-10Z", tone.fill),
  // The tone is confined to the cap, which is painted last over the horn's cut end.
  horn: (tone: Material) =>
    shape(
      "M-38 26C-30-8-4-2 6-18C14-30 10-38 8-46C34-38 42-10 30 10C16 34-10 42-26 44Z",
      bone.fill,
    ) +
    line("M-20 6L-6 34M2-4L20 20M12-20L34-4", tan, 5) +
    shape("M-44 22Q-38 12-28 16L-14 38Q-16 48-28 46Z", tone.fill),
  shell: (tone: Material) =>
    shape(
      "M0 34C-46 22-48-14-30-28Q-20-40-10-32Q0-44 10-32Q20-40 30-28C48-14 46 22 0 34Z",
      tone.fill,
    ) +
    line("M0 28V-30M-6 26L-24-22M6 26L24-22M-10 24L-36-4M10 24L36-4", tone.dark, 4) +
    shape("M-14 30H14L20 42H-20Z", tone.fill, 4.5),
  // Only the shell takes the tone. The shade and the highlight may run over the pearl's edge, so
  // its outline is drawn once more without a fill.
  pearl: (tone: Material) =>
    shape(
      "M-46 14C-46 40 46 40 46 14Q34 26 22 18Q10 28 0 20Q-10 28-22 18Q-34 26-46 14Z",
      tone.fill,
    ) +
    disc(0, -6, 28, "#F7F3FF") +
    shade("M24-18C30 0 18 20-2 20C14 14 24 0 24-18Z", 0.14) +
    ellipse(-10, -17, 9, 6, "#FFFFFF") +
    disc(0, -6, 28, "none"),
  // The ball's lowest point, -6 + 36 = 30, rests on the stand's upper edge at y 30. A new radius
  // needs a new centre.
  orb: (tone: Material) =>
    shape("M-26 30H26L34 44H-34Z", gold.fill) +
    disc(0, -6, 36, tone.fill) +
    shine("M-27-8C-27-24-14-34 0-34C-14-26-20-18-19-2Z", 0.7) +
    shape("M4-24C20-8 16 12 0 12S-18 0-8-12C-4-6 2-12 4-24Z", cream, 0),
  // The hole is a dark disc and not a real gap, so what lies behind the drawing does not show
  // through it. The twelve dots lie 30 from the centre, about midway between its edge at 15 and
  // the rim at 43.
  jadeDisc: (tone: Material) =>
    disc(0, 0, 43, tone.fill) +
    around(12, disc(0, -30, 3.4, tone.dark, 0)) +
    disc(0, 0, 15, "#0C1A24", 0) +
    shine("M-36-2C-35-22-20-34-4-36C-18-28-27-16-28 0Z", 0.6),
  // The cord goes behind the stone and the gold cap covers where they join; the tassel is joined
  // last and hangs in front.
  pendant: (tone: Material) =>
    line("M0-46V-30", cinnabar.dark, 6) +
    shape("M0-30C12-26 34-6 34 10C34 26 18 34 0 34S-34 26-34 10C-34-6-12-26 0-30Z", tone.fill) +
    at(0, 9, around(4, shape("M0-2C-7-7-6-14 0-14S7-7 0-2Z", tone.light, 3))) +
    box(-12, -34, 24, 12, 5, gold.fill, 4.5) +
    shine("M-26 8C-25-4-18-12-10-16C-16-6-19 2-19 14Z", 0.6) +
    tassel(0, 28),
  // The thread is wound over the inner edges of both wooden ends, and the loose end is a single
  // stroke in the tone's main colour.
  thread: (tone: Material) =>
    box(-28, -44, 56, 14, 6, wood.fill) +
    box(-28, 30, 56, 14, 6, wood.fill) +
    shape("M-20-30H20Q26 0 20 30H-20Q-26 0-20-30Z", tone.fill) +
    line("M-20-18L21-24M-22-4L22-10M-22 10L22 4M-20 24L21 18", tone.dark, 4) +
    line("M22 14Q40 18 40 36", tone.main, 4),
  // Ink 25 wide under rope 15 wide leaves an edge of 5 on both sides. The nine twist marks are
  // turned about 0,0 and then moved to 0,12, the centre of the coil.
  rope: () =>
    line("M-28 12A28 24 0 1 1 28 12A28 24 0 1 1-28 12", ink, 25) +
    line("M-28 12A28 24 0 1 1 28 12A28 24 0 1 1-28 12", "#DDB070", 15) +
    at(0, 12, around(9, line("M-4-31L5-20", "#9A6A30", 4))) +
    rod("M-10-10C-18-30 0-38 22-38", "#DDB070", 8, 4.5),
  // The rim is joined after the mesh and covers its upper ends.
  net: () =>
    shape("M-40-30H40C40 8 24 44 0 44S-40 8-40-30Z", "#DDEBEC") +
    line(
      "M-38-14L18 40M-26-28L32 20M0-28L38 2M38-14L-18 40M26-28L-32 20M0-28L-38 2",
      "#6D97A8",
      3.5,
    ) +
    line("M-42-30H42", ink, 15) +
    line("M-42-30H42", wood.main, 6),
  ice: () =>
    shape("M-38-18L0-40L38-18V20L0 42L-38 20Z", ice.fill) +
    shape("M-38-18L0-40L38-18L0 4Z", "#FFFFFF", 4) +
    shade("M0 4L38-18V20L0 42Z", 0.14) +
    line("M-24 0V14M-14 8V16", "#FFFFFF", 5),
  // The pale heart of the fire keeps its colour in every tone; only the outer flame changes.
  flame: (tone: Material) =>
    shape(
      "M2-47C8-26 36-16 34 14C32 34 16 45 0 45S-34 34-34 12C-34-4-26-12-20-20C-18-12-14-8-7-10C-13-26-6-38 2-47Z",
      tone.fill,
    ) +
    shape(
      "M0 38C-14 38-19 24-10 12C-8 19-4 19-2 17C-2 8 2 2 6-3C8 8 18 14 17 25C15 34 8 38 0 38Z",
      "#FFF7C8",
      0,
    ),
  // The eyes are mirrored at x 13 and -13, but their glints are placed by hand at 15 and -11. Both
  // then sit 2 to the right, as from one light; mirroring them would put the left one at -15.
  soul: (tone: Material) =>
    shape(
      "M6-46C2-34 34-30 36 4C37 28 20 40 2 40C-8 40-14 34-24 40C-34 46-44 40-44 40C-36 34-36 20-36 6C-36-16-16-22 6-46Z",
      tone.fill,
    ) +
    both(oval(13, 2, 5, 8, ink, 0)) +
    disc(-11, -1, 2, "#FFFFFF", 0) +
    disc(15, -1, 2, "#FFFFFF", 0) +
    shine("M-26 4C-25-10-16-16-6-22C-14-10-18 0-18 12Z", 0.5),
  star: (tone: Material) =>
    shape(star(0, 3, 46, 22), tone.fill) +
    shine("M0-35L-9-9L-34-7L-14 8Z", 0.4) +
    shade("M0 24L25 36L20 8Z", 0.1),
  bolt: (tone: Material) =>
    shape("M14-46L-32 8H-7L-15 46L32-12H6Z", tone.fill) + shine("M8-34L-20 4H-8L2-10Z", 0.5),
  heart: (tone: Material) =>
    shape(
      "M0 42C-26 24-46 6-46-14C-46-42-12-46 0-24C12-46 46-42 46-14C46 6 26 24 0 42Z",
      tone.fill,
    ) + shine("M-36-12C-36-28-24-33-14-28C-26-24-30-18-30-6Z", 0.7),
  // Always gold. Two arcs between the same ends, of radius 44 and 35, leave the crescent, and the
  // glint fills its hollow.
  moon: () =>
    shape("M10-44A44 44 0 1 0 44 14A35 35 0 0 1 10-44Z", gold.fill) + glint(24, -22, 13, "#FFF9DC"),
};

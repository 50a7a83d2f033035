/*
 * Each exported function turns a Look into the list of limbs for one crawling creature, drawn as
 * SVG. Colours and outlines come mostly from the Look, while the shapes are fixed paths in a space
 * where y grows downwards and the ground lies near 0. A limb joins a name and a joint to a
 * drawing, and the lists run from back to front, because later SVG marks cover earlier ones. The
 * firefly reworks the beetle's finished limbs, so a change to the beetle alters both.
 */
import { at, circle, ellipse, glow, ink, path, rect, vertical } from "../../svg";
import { coat, front, line, tube } from "../coat";
import { cheeks, eyes, mouth, wideEyes } from "../face";
import type { Look } from "../look";
import { limb, type Limb } from "../puppet";

export function spider(look: Look): Limb[] {
  const { tone, fine } = look;
  // The white glint sits 1.5 right and 1.5 up, about 2.1 from the centre, so with a radius of 1.6
  // it stays inside the eye's 5. The calls with 10 and 42 centre the pair on 26, the x that
  // cheeks, mouth and eyes also take, so shift them together.
  const smallEye = (x: number) =>
    circle(x, -92, 5, look.enemy ? "#FFD23D" : ink, fine) + circle(x + 1.5, -93.5, 1.6, "#fff");
  // Every leg starts inside the body outline and is listed before it, so the body hides the roots.
  // One path string holds several legs, since each M lifts the pen: two in the first limb, four in
  // the third.
  return [
    limb(
      "feet",
      [12, -60],
      tube(look, "M0-60C-30-122-80-112-100-18M34-60C64-122 104-112 122-18", 8, tone.deep),
    ),
    limb(
      "tail",
      [-4, -66],
      coat(
        look,
        "M-30-146C6-146 28-122 26-92C24-62 0-46-30-46C-60-46-82-64-82-94C-82-124-62-146-30-146Z",
        tone.fur,
        path("M-34-134L-20-116L-34-98L-48-116ZM-34-98L-20-80L-34-62L-48-80Z", tone.detail),
      ),
    ),
    // As wings they draw in and out and never leave the ground.
    limb(
      "wings",
      [20, -44],
      tube(
        look,
        "M-4-46C-28-92-62-86-72-2M4-40C-10-64-32-64-36 0M40-40C56-64 72-62 74 0M46-46C72-92 98-84 104-2",
        10,
        tone.dark,
      ),
    ),
    limb(
      "body",
      [22, -40],
      coat(
        look,
        "M22-102C50-102 66-84 66-62C66-38 48-24 22-24C-4-24-22-38-22-62C-22-84-6-102 22-102Z",
        tone.fur,
      ) +
        front(look, smallEye(10) + smallEye(42)) +
        cheeks(look, 26, -48, 32) +
        mouth(look, 26, -46),
    ),
    eyes(look, 26, -66, 21),
  ];
}

export function beetle(look: Look): Limb[] {
  const { tone, edge } = look;
  // In the head limb the horn is painted before the coat, whose outline covers the horn's flat
  // base at y -84. Swapping the two would lay that base across the face.
  return [
    limb("legFar", [-20, -28], tube(look, "M-20-28C-40-32-44-14-56-6", 8, tone.deep)),
    limb("armFar", [30, -28], tube(look, "M30-28C46-30 52-14 66-6", 8, tone.deep)),
    limb("legNear", [-44, -26], tube(look, "M-44-26C-66-30-74-12-88-4", 9, tone.deep)),
    limb("feet", [0, -22], tube(look, "M-4-22C-12-16-18-8-26-2", 9, tone.deep)),
    limb("armNear", [24, -22], tube(look, "M24-22C30-16 36-8 46-2", 9, tone.deep)),
    limb(
      "body",
      [-8, -24],
      coat(
        look,
        "M-82-36C-88-90-54-130-8-130C34-130 60-98 58-52C56-26 40-16 8-16H-52Q-78-18-82-36Z",
        tone.fur,
        line("M40-128C-10-118-40-80-44-10", tone.deep, 6) +
          circle(-46, -76, 11, tone.detail) +
          circle(2, -66, 12, tone.detail) +
          circle(-18, -104, 8, tone.detail),
      ),
    ),
    limb(
      "head",
      [46, -50],
      path(
        "M44-84C38-124 66-154 116-160C94-142 84-122 82-84Z",
        vertical(tone.light, tone.deep),
        edge,
      ) +
        coat(
          look,
          "M56-98C84-98 100-82 100-58C100-32 82-18 58-18C32-18 16-32 16-58C16-82 32-98 56-98Z",
          vertical(tone.dark, tone.deep),
        ) +
        mouth(look, 63, -38, tone.belly),
    ),
    wideEyes(look, 62, -62, 20, 0.95),
  ];
}

/** With its light behind and the lantern ahead, a firefly is longer than a beetle, so it is drawn smaller. */
const FIREFLY = 0.84;

/** Carries a lantern besides, as if its own light were not enough. */
export function firefly(look: Look): Limb[] {
  // Scaling a drawing also thins its strokes, so the width is divided by the scale first: 4.2
  // becomes 5, and 5 * 0.84 is 4.2 again. The width must be a plain number or numeric string, as a
  // missing one or one with a unit gives NaN.
  const bolder = (edge: Look["edge"]) => ({
    ...edge,
    "stroke-width": Number(edge["stroke-width"]) / FIREFLY,
  });
  const [edge, fine] = [bolder(look.edge), bolder(look.fine)];
  // The beetle gets a copy of the look with the widened strokes, and the caller's look is left
  // alone. The lantern's cord starts at (112, -156), by the tip of the beetle's horn at (116,
  // -160), so moving the horn means moving the lantern.
  const limbs = [
    limb("glow", [-70, -50], glow(-80, -54, 78, 70, "#E8FF7A", 0.8)),
    limb(
      "tail",
      [-64, -50],
      path("M-60-92C-112-94-132-66-124-40C-116-20-86-14-58-22Z", "#F4FF9C", edge) +
        line("M-88-88Q-100-54-86-22", "#9CC23A", 5),
    ),
    ...beetle({ ...look, edge, fine }),
    limb(
      "ears",
      [112, -154],
      line("M112-156V-130", "#7A4A26", 6) +
        ellipse(112, -106, 21, 24, "#FFD35A", edge) +
        ellipse(112, -106, 9, 22, "#FFF6C8") +
        rect(101, -134, 22, 9, 4, "#C9720F", fine) +
        rect(101, -87, 22, 9, 4, "#C9720F", fine),
    ),
  ];
  // Joints shrink by the same factor as the drawings, or limbs would no longer meet their joints:
  // [112, -154] becomes [94.08, -129.36]. Scaling about (0, 0) keeps the ground line in place.
  // Only these three fields are carried over to the new limb.
  return limbs.map(({ name, joint: [x, y], drawing }) =>
    limb(name, [x * FIREFLY, y * FIREFLY], at(0, 0, drawing, { scale: FIREFLY })),
  );
}

export function scorpion(look: Look): Limb[] {
  const { tone, edge } = look;
  // Each entry is x, y and radius, from the body out to the sting. Neighbours barely overlap at
  // the far end, where centres lie about 32.2 apart and the radii add up to 33, so a small shift
  // opens a gap.
  const segments = [
    [-56, -42, 21],
    [-82, -66, 19],
    [-88, -98, 18],
    [-72, -126, 17],
    [-44, -142, 16],
  ] as const;
  // Drawn around its own origin so that one shape can be placed, scaled and turned at the end of
  // either arm.
  const claw = path(
    "M0 8C-10-8-6-34 14-44C12-34 14-28 20-24C26-34 36-40 44-38C52-14 36 12 10 16Z",
    tone.fur,
    edge,
  );
  // The segments are painted from the sting inwards, so each one overlaps the next farther out.
  // The spread makes a copy because reverse works in place and the const tuple is read-only.
  return [
    limb(
      "tail",
      [-44, -40],
      [...segments]
        .reverse()
        .map(([x, y, r]) => circle(x, y, r, tone.fur, edge))
        .join("") +
        path(
          "M-44-160C-20-164 2-146 6-116C-6-128-20-128-34-126C-42-136-46-150-44-160Z",
          vertical(tone.detail, tone.dark),
          edge,
        ),
    ),
    limb("legFar", [-16, -34], tube(look, "M-16-34C-36-50-52-30-60-4", 8, tone.deep)),
    limb("feet", [46, -34], tube(look, "M46-34C60-44 74-28 80-6", 8, tone.deep)),
    limb(
      "legNear",
      [-34, -28],
      tube(look, "M-34-28C-54-36-72-22-80-2M-10-24C-20-20-30-10-38 0", 9, tone.dark),
    ),
    limb(
      "weapon",
      [16, -34],
      tube(look, "M56-50C72-52 82-60 86-68", 10, tone.dark) +
        at(80, -66, claw, { scale: 0.8 }) +
        tube(look, "M20-20C40-8 60-6 74-10", 11, tone.dark) +
        at(72, -10, claw, { scale: 0.86, rotate: 14 }),
    ),
    limb(
      "body",
      [4, -26],
      coat(
        look,
        "M8-94C46-94 66-76 66-54C66-28 44-14 8-14C-32-14-58-28-58-54C-58-76-34-94 8-94Z",
        tone.fur,
        line("M-30-100Q-44-54-30-10M-50-90Q-62-54-50-20", tone.deep, 4, 0.5) +
          front(look, ellipse(22, -14, 40, 14, tone.belly)),
      ) +
        cheeks(look, 24, -40, 34) +
        mouth(look, 24, -36),
    ),
    eyes(look, 24, -58, 23),
  ];
}

export function snail(look: Look): Limb[] {
  const { tone, edge } = look;
  // The stalks are listed before the head, which hides their roots at y -116, below its top at
  // -128.
  return [
    limb(
      "foot",
      [0, -4],
      coat(
        look,
        "M-98-2C-70-30-20-36 20-40C22-60 24-70 28-84H78C84-50 82-22 70-4Q60 2 40 2H-86Q-98 2-98-2Z",
        tone.fur,
        front(look, path("M40-90C50-50 44-20 20 10H90V-90Z", tone.belly)),
      ),
    ),
    limb(
      "body",
      [-20, -24],
      coat(
        look,
        "M-24-142C14-142 40-114 40-80C40-42 12-18-24-18C-62-18-88-44-88-80C-88-116-62-142-24-142Z",
        vertical(tone.detail, tone.dark),
        line(
          "M34-60C20-14-70-20-70-80C-70-132 14-132 14-82C14-44-42-44-42-80C-42-104-10-104-10-82C-10-72-22-72-22-80",
          tone.deep,
          6,
          0.7,
        ),
      ),
    ),
    limb(
      "ears",
      [54, -120],
      tube(look, "M38-116C36-134 30-142 24-150M72-116C74-134 80-142 88-150", 7, tone.dark) +
        circle(22, -154, 9, tone.light, edge) +
        circle(90, -154, 9, tone.light, edge),
    ),
    limb(
      "head",
      [54, -70],
      coat(
        look,
        "M56-128C82-128 96-112 96-92C96-68 80-56 56-56C32-56 16-68 16-92C16-112 30-128 56-128Z",
        tone.fur,
      ) +
        cheeks(look, 60, -77, 30) +
        mouth(look, 61, -74),
    ),
    eyes(look, 60, -94, 20),
  ];
}

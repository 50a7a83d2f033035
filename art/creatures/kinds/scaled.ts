/*
 * Draws seven creatures of water, shore and scale as lists of named limbs made of SVG strings.
 * Look gives the palette and outline styles; its enemy flag changes the mouths of dragon, fish and
 * crab, and its back flag rebuilds the snake's hood and head. Limb names are borrowed freely, so
 * "ears" may hold a fin, a hood or eye stalks. Position in a string or a list decides what covers
 * what, and several paired parts share a mirror line with the eyes, so their numbers have to
 * change together.
 */
import { at, circle, ellipse, ink, path, rect, vertical } from "../../svg";
import { coat, front, leg, line, tube } from "../coat";
import { cheeks, eyes, mouth, wideEyes } from "../face";
import type { Look } from "../look";
import { gold } from "../finery";
import { limb, type Limb } from "../puppet";

/**
 * A domed shell with four short legs and a head reaching out in front. The shell has fixed browns,
 * while the skin follows the look.
 */
export function turtle(look: Look): Limb[] {
  const { tone, edge } = look;
  // All the legs come before the shell, which hides their tops: the near ones start at -30 and the
  // shell's edge is at -20. Inside the shell the pale rim is painted after the plate seams,
  // covering the middle seam where it runs on from -40 to -30. The rim is a rectangle from x -100
  // to 80, wider than the shell, and needs coat to trim it.
  return [
    limb("tail", [-72, -26], path("M-66-36C-84-34-98-22-106-8C-90-6-74-8-60-16Z", tone.fur, edge)),
    limb("legFar", [-22, -20], leg(look, -22, -28, 13, tone.shade)),
    limb("armFar", [46, -20], leg(look, 46, -28, 13, tone.shade)),
    limb("legNear", [-50, -20], leg(look, -50, -30, 15)),
    limb("armNear", [18, -20], leg(look, 18, -30, 15)),
    limb(
      "body",
      [-10, -24],
      coat(
        look,
        "M-88-38C-90-96-56-132-12-132C34-132 64-94 62-40Q58-20 40-20H-70Q-86-22-88-38Z",
        vertical("#D9A05A", "#7A4A22"),
        line(
          "M-40-104L-8-112L22-100L26-68L-6-56L-40-68ZM-40-104L-64-124M-8-112V-140M22-100L48-118M26-68L74-56M-6-56V-30M-40-68L-94-58",
          "#4A2C14",
          6,
        ) +
          rect(-100, -40, 180, 30, 0, tone.belly) +
          line("M-100-40H80M-60-40V-10M-20-40V-10M20-40V-10", "#4A2C14"),
      ),
    ),
    limb(
      "head",
      [54, -64],
      coat(
        look,
        "M64-126C92-126 110-108 110-86C110-60 90-46 64-46C38-46 20-60 20-86C20-108 38-126 64-126Z",
        tone.fur,
        front(look, ellipse(72, -52, 34, 20, tone.belly)),
      ) +
        cheeks(look, 66, -72, 33) +
        mouth(look, 69, -66),
    ),
    eyes(look, 67, -90, 23),
  ];
}

/** Keeps a coin in its mouth, as toads of good luck do. */
export function toad(look: Look): Limb[] {
  const { tone, edge, fine } = look;
  // The bulge behind one eye. Its y of -108 has to match the height given to wideEyes below.
  const lid = (x: number) => circle(x, -108, 25, tone.fur, edge);
  // The bulges stand at -24 and 54, which is 15 minus and plus 39, the same centre and spread that
  // wideEyes receives. They are painted before the coat so that the head covers their lower
  // halves. The red string starts at -52, the lowest point of the mouth's curve, and ends at -40
  // behind the coin, whose top is at -47. The coin's square hole, 12 wide from 8,-36, is centred
  // on the coin at 14,-30. Both front feet come last because they rest in front of the belly.
  return [
    limb(
      "legFar",
      [70, -20],
      ellipse(76, -26, 24, 26, tone.shade, edge) + ellipse(84, -3, 26, 9, tone.dark, edge),
    ),
    limb(
      "legNear",
      [-64, -20],
      ellipse(-66, -26, 26, 26, tone.fur, edge) + ellipse(-72, -3, 28, 9, tone.dark, edge),
    ),
    limb(
      "body",
      [4, -14],
      lid(-24) +
        lid(54) +
        coat(
          look,
          "M-76-34C-78-76-46-112 10-112C66-112 96-76 94-34C92-10 62-4 8-4S-74-10-76-34Z",
          tone.fur,
          front(look, ellipse(14, -14, 62, 32, tone.belly)) +
            [
              [-52, -70, 7],
              [-60, -52, 5],
              [72, -76, 7],
              [80, -56, 5],
              [-38, -88, 5],
            ]
              .map(([x = 0, y = 0, r = 0]) => circle(x, y, r, tone.deep, { opacity: 0.5 }))
              .join(""),
        ) +
        cheeks(look, 14, -74, 62) +
        front(
          look,
          path("M-42-70Q14-34 68-70", "none", edge) +
            line("M14-52V-40", "#E24A32", 6) +
            circle(14, -30, 17, gold, fine) +
            rect(8, -36, 12, 12, 1, ink),
        ),
    ),
    wideEyes(look, 15, -108, 39, 1.05),
    limb(
      "armFar",
      [48, -30],
      path("M38-40C44-24 42-14 36-8Q36 2 46 2H68Q76-2 70-10C64-18 62-30 60-44", tone.legs, edge),
    ),
    limb(
      "armNear",
      [-28, -30],
      path(
        "M-38-44C-36-30-40-18-48-10Q-54 0-44 2H-20Q-12 0-14-8C-18-16-16-28-16-40",
        tone.legs,
        edge,
      ),
    ),
  ];
}

/**
 * A hooded snake rising out of its own coils, stacked from the bottom up: lowest ring, second
 * ring, then the upright neck.
 */
export function snake(look: Look): Limb[] {
  const { tone, edge, fine } = look;
  // Belly stripes, 14 units apart. They shorten towards the top, from 60 wide down to 48, as the
  // neck narrows.
  const bands = "M-10-52H50M-12-66H48M-10-80H46M-6-94H42";
  // From behind, the hood carries two eye-like spots and the head's own coat is left out, so the
  // hood stays uncovered. The head limb is still returned, which keeps the list's names the same
  // in both views. The brackets around that choice are needed: without them the cheeks, tongue and
  // mouth would belong to the second branch alone, since + binds tighter than ?:.
  return [
    limb(
      "tail",
      [-50, -40],
      path(
        "M-40-30C-84-34-104-60-92-96C-80-84-70-64-44-56Z",
        vertical(tone.detail, tone.dark),
        edge,
      ),
    ),
    limb(
      "coil",
      [0, -8],
      coat(
        look,
        "M-56-42H62Q84-40 84-20T62 2H-56Q-78 0-78-20T-56-42Z",
        tone.fur,
        path("M-50-46L-34-18L-18-46ZM2-46L18-18L34-46ZM50-46L66-18L82-46Z", tone.deep, {
          opacity: 0.45,
        }),
      ),
    ),
    limb(
      "body",
      [10, -40],
      coat(
        look,
        "M-38-72H46Q66-70 66-52T46-30H-38Q-58-32-58-52T-38-72Z",
        tone.fur,
        path("M-44-76L-30-50L-16-76Z", tone.deep, { opacity: 0.45 }),
      ) +
        coat(
          look,
          "M-4-120C-16-90-22-70-18-44Q18-30 56-44C58-70 52-90 40-120Z",
          tone.fur,
          front(
            look,
            path("M2-130C-6-90-6-60-4-36H44C46-60 42-90 34-130Z", tone.belly) +
              line(bands, tone.light),
          ),
        ),
    ),
    limb(
      "ears",
      [18, -100],
      coat(
        look,
        "M18-180C52-180 62-158 70-142C84-124 90-104 76-88C62-74 42-70 18-70C-6-70-26-74-40-88C-54-104-48-124-34-142C-26-158-16-180 18-180Z",
        vertical(tone.detail, tone.dark),
        look.back
          ? circle(-12, -112, 13, tone.belly) +
              circle(-12, -112, 6, ink) +
              circle(48, -112, 13, tone.belly) +
              circle(48, -112, 6, ink)
          : "",
      ),
    ),
    limb(
      "head",
      [18, -96],
      (look.back
        ? ""
        : coat(
            look,
            "M18-166C50-166 66-146 64-124C62-98 44-84 22-84C-4-84-26-98-28-124C-30-146-14-166 18-166Z",
            tone.fur,
            ellipse(24, -88, 30, 18, tone.belly),
          )) +
        cheeks(look, 22, -109, 34) +
        front(
          look,
          line("M24-98V-80L16-70M24-80L32-70", "#E24A32", 5) +
            path("M6-104Q24-92 42-104", "none", fine),
        ),
    ),
    eyes(look, 22, -128, 24),
  ];
}

/**
 * An upright dragon with a curled tail, a flaring mane and antlers. The feet are plain ovals
 * tucked behind the body.
 */
export function dragon(look: Look): Limb[] {
  const { tone, edge, fine } = look;
  // Shared by the mane and the tuft on the tail, so the two match.
  const flame = vertical(tone.detail, tone.dark);
  // Two beams with a side branch each, mirrored around x 14: partners add up to 28, as in -8 and
  // 36 or -40 and 68.
  const antlers =
    "M-8-160C-12-180-26-184-28-200M-14-178C-24-178-34-176-40-184M36-160C40-180 54-184 56-200M42-178C52-178 62-176 68-184";
  // The mane comes before the head and frames it, and the antlers are painted over the mane within
  // the same limb. An enemy shows a plain curved mouth with two fangs, any other look a wavy one.
  // For the fangs, stroke-width follows the spread of fine, since in an object the later key wins;
  // the other way round the thinner outline could be lost. The near arm is listed last and so
  // crosses the belly.
  return [
    limb(
      "tail",
      [-28, -24],
      path(
        "M-92-84C-118-84-130-106-118-130C-110-120-104-120-98-132C-78-118-72-96-82-80Z",
        flame,
        edge,
      ) +
        coat(
          look,
          "M-14-8C-60 4-106-16-104-60C-104-74-98-84-90-92L-72-78C-78-62-74-46-34-50Q0-34-14-8Z",
          tone.fur,
        ),
    ),
    limb("legFar", [40, -14], ellipse(44, -6, 24, 13, tone.dark, edge)),
    limb("legNear", [-22, -14], ellipse(-20, -6, 26, 14, tone.fur, edge)),
    limb("armFar", [44, -66], tube(look, "M42-64C62-66 72-58 76-46", 15, tone.dark)),
    limb(
      "body",
      [0, -16],
      coat(
        look,
        "M-16-90C-42-70-52-40-46-20Q-40-6-20-6H38Q58-6 60-22C64-44 54-72 36-90Z",
        tone.fur,
        front(
          look,
          path("M-8-94C-20-60-18-30-4-4H40C52-30 48-64 34-94Z", tone.belly) +
            line("M-20-62H60M-20-46H60M-20-30H60M-20-14H60", tone.light),
        ),
      ),
    ),
    limb(
      "ears",
      [12, -150],
      path(
        "M-30-86C-52-86-66-96-72-110C-62-108-58-110-56-114C-68-122-74-136-70-152C-62-144-56-144-50-148C-54-162-48-176-34-182C-34-170-28-164-18-162H40C50-164 56-170 56-182C70-176 76-162 72-148C78-144 84-144 92-152C96-136 90-122 78-114C80-110 84-108 94-110C88-96 74-86 52-86Z",
        flame,
        edge,
      ) + tube(look, antlers, 8, "#FFE9B0"),
    ),
    limb(
      "head",
      [12, -84],
      coat(
        look,
        "M12-168C46-168 64-148 64-124C74-116 78-104 70-92C58-78 36-76 16-76C-8-76-32-78-42-92C-50-104-46-116-38-124C-38-148-22-168 12-168Z",
        tone.fur,
        front(look, ellipse(18, -86, 48, 20, tone.belly)),
      ) +
        front(
          look,
          tube(look, "M-28-98C-52-90-64-72-84-80M62-98C86-90 96-72 114-80", 5, tone.detail) +
            ellipse(8, -104, 4.5, 3.5, tone.deep) +
            ellipse(28, -104, 4.5, 3.5, tone.deep) +
            (look.enemy
              ? path("M-16-90Q18-78 50-90", "none", fine) +
                path("M-8-88L-4-76L2-86ZM34-86L39-76L43-88Z", "#fff", {
                  ...fine,
                  "stroke-width": 3,
                })
              : path("M-8-90Q4-82 18-88Q32-82 44-90", "none", fine)),
        ),
    ),
    eyes(look, 16, -128, 25),
    limb("armNear", [-22, -66], tube(look, "M-20-64C-36-60-42-50-38-38", 16, tone.dark)),
  ];
}

/** More mouth than anything else. */
export function crocodile(look: Look): Limb[] {
  const { tone, edge, fine } = look;
  // One triangle for each x, 12 wide and 12 deep: 64 gives M64-62L70-50L76-62Z. Starts are 16
  // apart, which leaves gaps of 4. The minus sign also separates the numbers, so a positive y
  // would need a space before it.
  const teeth = [64, 80, 96, 112].map((x) => `M${x}-62L${x + 6}-50L${x + 12}-62Z`).join("");
  // The jaws are layered: lower jaw, then the head with the upper jaw, then the teeth. The teeth
  // begin at -62, slightly above the upper jaw's edge at about -60, so no gap shows at their
  // roots, and their tips at -50 lie over the lower jaw. The ridges on tail and back are painted
  // before their coats, which hide the uneven lower ends.
  return [
    limb(
      "tail",
      [-52, -44],
      path("M-62-62L-72-82L-82-58L-96-72L-102-46L-118-54L-118-30Z", tone.deep, edge) +
        coat(look, "M-40-70C-78-70-108-48-128-12C-100-8-70-10-40-18C-24-30-24-58-40-70Z", tone.fur),
    ),
    limb("legFar", [-22, -22], leg(look, -22, -28, 12, tone.shade)),
    limb("armFar", [46, -22], leg(look, 44, -28, 12, tone.shade)),
    limb(
      "body",
      [-6, -24],
      path("M-56-72L-46-98L-32-80L-20-104L-6-84L8-104L20-82Z", tone.deep, edge) +
        coat(
          look,
          "M-68-46C-66-76-32-88 4-88C42-88 62-66 62-46C62-26 44-18 4-18H-36C-58-18-70-28-68-46Z",
          tone.fur,
          ellipse(0, -18, 62, 20, tone.belly) + line("M-30-36V-10M-6-38V-10M18-38V-10", tone.light),
        ),
    ),
    limb("legNear", [-48, -22], leg(look, -48, -30, 14)),
    limb("armNear", [14, -22], leg(look, 14, -30, 14)),
    limb(
      "head",
      [32, -60],
      front(
        look,
        path("M40-64L124-64C132-56 126-44 112-44L52-40C40-42 34-52 40-64Z", tone.belly, edge),
      ) +
        coat(
          look,
          "M34-120C54-120 64-108 70-94L118-88C138-84 138-62 122-60L44-58C18-56 0-70 0-90C0-108 14-120 34-120Z",
          tone.fur,
        ) +
        front(
          look,
          path(teeth, "#fff", { ...fine, "stroke-width": 3 }) +
            ellipse(112, -80, 4.5, 3.5, tone.deep) +
            ellipse(124, -76, 4, 3.5, tone.deep),
        ) +
        cheeks(look, 34, -74, 24),
    ),
    eyes(look, 34, -94, 18, 0.95),
  ];
}

/**
 * A fish leaping out of a splash. The water takes the place of legs at the foot of the figure.
 */
export function fish(look: Look): Limb[] {
  const { tone, edge, fine } = look;
  // Used for the tail, the back fin and the side fin, so that all three look like the same thin
  // skin.
  const fin = vertical(tone.belly, tone.light);
  const water = vertical("#C8F1FF", "#4C9FC7");
  // The tail and back fin precede the body, which covers their roots; the side fin comes last and
  // lies on the flank. The mouth is one oval whose half-height depends on the look: 9 for an enemy
  // and 6 otherwise, so it opens 18 or 12 units. The barbels are painted after it and start on
  // either side of the mouth.
  return [
    limb(
      "water",
      [0, -4],
      path(
        "M-70-2C-84-10-84-26-70-30C-74-20-64-18-58-22C-50-34-30-36-20-26C-10-40 14-42 24-28C36-38 54-34 58-22C66-18 76-20 74-32C90-26 90-8 76-2C40 10-34 10-70-2Z",
        water,
        edge,
      ) + line("M-44-8Q-34-16-24-8M6-8Q18-18 30-8", "#fff"),
    ),
    limb(
      "tail",
      [-44, -92],
      coat(
        look,
        "M-36-100C-56-128-92-146-124-136C-110-118-112-106-100-94C-116-84-120-66-114-50C-88-46-56-62-34-84Z",
        fin,
        line("M-40-92L-116-120M-40-92L-112-62", tone.dark),
      ),
    ),
    limb(
      "ears",
      [10, -130],
      coat(
        look,
        "M-26-124C-24-158 14-174 52-158C46-148 48-140 54-130Z",
        fin,
        line("M-10-120L6-166M14-124L30-168", tone.dark),
      ),
    ),
    limb(
      "body",
      [10, -50],
      coat(
        look,
        "M-48-92C-36-132 14-150 54-134C90-120 104-94 94-72C80-42 32-34 0-42C-26-50-44-66-48-92Z",
        tone.fur,
        path("M-44-120C-26-96 10-104 24-150H-44ZM-40-40C-26-72 8-66 14-30Z", tone.belly) +
          line("M-22-84Q-12-74-22-64M-6-94Q4-84-6-74M-6-74Q4-64-6-54", tone.deep, 4, 0.5) +
          front(look, ellipse(58, -44, 44, 20, tone.belly)),
      ) +
        cheeks(look, 50, -80, 36) +
        front(
          look,
          ellipse(54, -77, 8, look.enemy ? 9 : 6, tone.deep, fine) +
            path("M40-70Q36-56 26-54M68-70Q72-56 82-54", "none", edge),
        ),
    ),
    eyes(look, 50, -100, 25),
    limb("armNear", [-6, -72], path("M2-82C-20-84-46-66-50-42C-32-38-8-46 4-62Z", fin, edge)),
  ];
}

/**
 * A wide shell with raised claws and eyes on stalks.
 */
export function crab(look: Look): Limb[] {
  const { tone, edge, fine } = look;
  // A left claw drawn around 0,0, its wrist, so that it can be placed and turned there. The right
  // claw reuses it with a negative x scale, which mirrors it, at nine tenths of the size.
  const claw =
    path("M0 0C-30-6-44-34-34-62C-26-78-10-84 4-80L-6-56L18-74C34-60 34-14 0 0Z", tone.fur, edge) +
    line("M-20-24C-28-38-24-54-18-62", "#fff", 4, 0.4);
  // Both arms and claws form the limb "wings". The arms end at x 88 and -80 and the claws sit at
  // 90 and -82, so each joint overlaps. The stalks start at -80, behind the shell, and reach -104
  // at x -16 and 32; the eyes, spread 25 either side of 9, land on -16 and 34 to cap them. An
  // enemy's mouth is a zigzag, any other a smile.
  return [
    limb(
      "legFar",
      [40, -38],
      tube(look, "M44-40C74-48 84-30 88-4M34-34C60-36 64-20 66-2", 9, tone.dark),
    ),
    limb(
      "legNear",
      [-32, -38],
      tube(look, "M-36-40C-66-48-76-30-80-4M-26-34C-52-36-56-20-58-2", 9, tone.dark),
    ),
    limb(
      "wings",
      [4, -56],
      tube(look, "M50-52C72-52 86-62 88-74M-42-52C-64-52-78-62-80-74", 12, tone.dark) +
        at(90, -72, claw, { scale: [-0.9, 0.9], rotate: -14 }) +
        at(-82, -72, claw, { rotate: -14 }),
    ),
    limb("ears", [6, -88], tube(look, "M-16-80V-104M32-80V-104", 8, tone.dark)),
    limb(
      "body",
      [4, -24],
      coat(
        look,
        "M4-96C52-96 78-76 74-50C70-24 42-14 6-14C-32-14-62-24-66-50C-70-76-44-96 4-96Z",
        tone.fur,
        front(look, ellipse(8, -18, 56, 16, tone.belly)) +
          line("M-40-80Q-30-70-40-62M48-80Q38-70 48-62", tone.deep, 4, 0.5),
      ) +
        cheeks(look, 8, -58, 44) +
        front(
          look,
          look.enemy
            ? path("M-14-44L-6-54L2-44L10-54L18-44L26-54L34-44", "none", fine)
            : path("M-6-52Q10-38 26-52", "none", fine),
        ),
    ),
    wideEyes(look, 9, -112, 25),
  ];
}

/*
 * Draws three walking plants as jointed figures made of SVG markup. Each function reads colours
 * and outline styles from a Look and returns a list of limbs, each with a name, an anchor point
 * and a string of shapes. Shapes joined with + paint in that order, so a later one covers an
 * earlier one, and the lists likewise run from far parts to near ones. Y grows downwards: feet
 * stand near 0 and heads have large negative values.
 */
import { at, circle, ellipse, path, vertical } from "../../svg";
import { coat, line, tube } from "../coat";
import { cheeks, eyes, mouth } from "../face";
import type { Look } from "../look";
import { limb, type Limb } from "../puppet";

/** A root that got up and walked. */
export function ginseng(look: Look): Limb[] {
  const { tone, edge, fine } = look;
  const root = vertical(tone.belly, tone.light);
  const leaf =
    "M8-130C-10-142-16-170-2-196C16-178 22-150 12-130ZM4-130C-20-130-56-142-64-176C-34-178-6-160 8-134ZM12-130C36-130 72-142 80-176C50-178 22-160 8-134Z";
  // The map lifts only the middle berry: x 8 gives a centre at -142, while -8 and 24 stay at -134.
  // Leaves come before the body because their lower ends, at -130, have to disappear behind its
  // top at -132.
  return [
    limb("armFar", [48, -72], tube(look, "M46-70C72-70 82-84 96-80M80-82L90-94", 9, tone.light)),
    limb(
      "ears",
      [8, -126],
      path(leaf, tone.fur, edge) +
        line("M6-138L0-180M0-138L-44-166M14-138L60-166", tone.deep) +
        [-8, 8, 24].map((x) => circle(x, -134 - (x === 8 ? 8 : 0), 8, "#F0644A", fine)).join(""),
    ),
    limb(
      "body",
      [8, -20],
      coat(
        look,
        "M8-132C46-132 64-108 62-80C64-60 70-46 66-26C62-2 44 4 36 0C28-6 26-20 10-26C-4-20-6-6-16 0C-26 4-44-2-48-26C-52-46-48-60-46-80C-48-108-30-132 8-132Z",
        root,
        line(
          "M-50-52Q-30-46-24-52M-50-40Q-38-36-32-40M66-56Q48-50 42-56M0-36Q8-32 18-36",
          tone.dark,
        ),
      ) +
        cheeks(look, 16, -70, 38) +
        mouth(look, 16, -66),
    ),
    eyes(look, 16, -88, 25),
    limb(
      "armNear",
      [-34, -72],
      tube(look, "M-38-68C-60-62-66-48-82-50M-68-54L-74-40", 9, tone.light),
    ),
  ];
}

/** A gourd on two roots, with what is left of its vine. */
export function gourd(look: Look): Limb[] {
  const { tone, edge, fine } = look;
  // Fixed greens, so the leaves and vine keep their colour whatever tone the look carries.
  const [leaf, vine] = [vertical("#A5DE76", "#3F9440"), "#5C8C2E"];
  // Drawn around its own 0,0, the wrist, so that it turns there. Each wrist lies 2 units inside
  // the end of its arm: the far arm stops at 94 and its hand starts at 92. The leaf points right,
  // so the near hand needs 176 to point left.
  const hand = (x: number, y: number, turn: number) =>
    at(x, y, path("M0 0C4-16 22-20 32-10C26 4 10 8 0 0Z", leaf, fine), { rotate: turn });
  // The red scarf follows the coat in the body string because it covers the waist, where the two
  // bulges meet at y -91.
  return [
    limb("legFar", [34, -8], ellipse(36, -5, 18, 9, tone.belly, edge)),
    limb("legNear", [-16, -8], ellipse(-18, -5, 18, 9, tone.belly, edge)),
    limb("armFar", [66, -56], tube(look, "M62-54C80-52 84-66 94-68", 6, vine) + hand(92, -68, -34)),
    limb(
      "ears",
      [8, -148],
      tube(look, "M8-144C4-158 14-164 8-178", 7, vine) +
        line("M6-160C-14-172-34-160-26-148C-20-140-10-148-18-154", vine, 6) +
        path("M10-162C20-190 54-192 74-170C58-150 28-146 10-162Z", leaf, edge) +
        line("M18-164Q42-172 62-169", vine),
    ),
    limb(
      "body",
      [8, -14],
      coat(
        look,
        "M8-150C34-150 48-134 46-116C45-104 38-98 40-91C68-82 80-58 74-34C68-10 42-4 8-4C-26-4-52-10-58-34C-64-58-52-82-24-91C-22-98-29-104-30-116C-32-134-18-150 8-150Z",
        tone.fur,
        line("M-14-80Q-38-60-34-28M30-80Q54-60 50-28", tone.deep, 4, 0.25),
      ) +
        path("M-26-98Q8-84 42-98L42-86Q8-72-26-86Z", "#E24A32", fine) +
        cheeks(look, 14, -38, 40) +
        mouth(look, 14, -36),
    ),
    eyes(look, 14, -56, 25),
    limb(
      "armNear",
      [-50, -56],
      tube(look, "M-48-54C-66-50-70-38-82-40", 6, vine) + hand(-80, -40, 176),
    ),
  ];
}

/**
 * A face on a stalk under a wide cap, which goes by the limb name "ears".
 */
export function mushroom(look: Look): Limb[] {
  const { tone, edge } = look;
  // Unlike the other two plants, this one lists "ears" after the body and eyes. The stalk runs up
  // to -104, and the cap, whose underside is near -90 in the middle, has to hide that flat top.
  return [
    limb("legFar", [34, -8], ellipse(36, -4, 20, 9, tone.belly, edge)),
    limb("legNear", [-16, -8], ellipse(-16, -4, 20, 9, tone.belly, edge)),
    limb("armFar", [50, -46], ellipse(60, -42, 13, 9, tone.belly, edge)),
    limb(
      "body",
      [8, -10],
      coat(
        look,
        "M-32-104C-34-60-50-40-46-20Q-42-6 8-6Q62-6 64-20C68-40 52-60 50-104Z",
        vertical(tone.belly, "#E8D8B8"),
      ) +
        cheeks(look, 16, -40, 36) +
        mouth(look, 16, -38),
    ),
    eyes(look, 16, -58, 23),
    limb(
      "ears",
      [8, -84],
      path("M-62-92Q8-64 80-92L60-78Q8-62-42-78Z", tone.deep, edge) +
        coat(
          look,
          "M-86-92C-96-140-48-178 8-178C66-178 112-140 102-92C98-80 84-80 70-84Q8-96-54-84C-68-80-82-80-86-92Z",
          tone.fur,
          ellipse(-34, -120, 20, 16, tone.belly) +
            ellipse(22, -146, 19, 14, tone.belly) +
            ellipse(70, -112, 15, 14, tone.belly) +
            ellipse(-2, -100, 9, 7, tone.belly),
        ),
    ),
    limb("armNear", [-40, -46], ellipse(-44, -40, 14, 10, tone.belly, edge)),
  ];
}

/*
 * Draws six uncanny figures, from a floating ghost to a bare skeleton, as lists of named limbs
 * built from SVG strings. Look supplies the palette and outline styles, and its back and enemy
 * flags swap a few details; the svg, coat and face helpers return markup, which is joined with +
 * and handed to limb. Order carries meaning twice: inside a string later shapes cover earlier
 * ones, and in the list the far parts come before the near ones. Faces are set a few units right
 * of the body's middle, so eyes, mouth and cheeks have to move together.
 */
import { at, circle, ellipse, glow, ink, path, vertical } from "../../svg";
import { coat, front, leg, line, tube } from "../coat";
import { cheeks, eyes, mouth } from "../face";
import type { Look } from "../look";
import { limb, type Limb } from "../puppet";

/**
 * A small flame with a halo. The flame is drawn around 0,0 and shrunk by at, but the halo stands
 * outside that call, so its radius is multiplied by size by hand: size 0.8 gives 27.2 instead of
 * 34. Leave that out and the halo would no longer match a resized flame.
 */
const wisp = (look: Look, x: number, y: number, size: number): string =>
  glow(x, y, 34 * size, 34 * size, "#8FF0E0", 0.7) +
  at(
    x,
    y,
    path(
      "M4-30C4-16 18-10 16 6C14 20-12 22-15 8C-18-4-8-6-8-18C-2-16 4-20 4-30Z",
      vertical("#E9FFF8", "#5FD8C4"),
      look.fine,
    ),
    { scale: size },
  );

/**
 * A trailing sheet with two loose sleeves and no legs. Both sleeves are one path, drawn around its
 * own origin and turned by -40 on the far side and 30 on the near side.
 */
export function ghost(look: Look): Limb[] {
  const { tone, edge } = look;
  const sleeve = "M-6-14C-20-4-22 18-10 30C-4 24 0 24 4 30C16 22 18-2 8-16Z";
  // The brackets around the enemy choice matter: + binds tighter than ?:, so without them the
  // joined coat and cheeks would become the condition. The friendly mouth is an open oval reaching
  // down to -78, with a tongue that ends at -79 and so stays inside it.
  return [
    limb("extra", [0, -100], wisp(look, -84, -118, 1) + wisp(look, 98, -60, 0.8)),
    limb("armFar", [56, -84], at(62, -76, path(sleeve, tone.shade, edge), { rotate: -40 })),
    limb(
      "body",
      [6, -70],
      coat(
        look,
        "M8-176C54-176 76-142 74-102C74-70 72-44 54-28C44-36 36-36 28-24C16-14 2-22-6-12C-26 4-66 4-92-24C-66-22-54-40-54-64C-58-80-58-92-58-106C-58-144-36-176 8-176Z",
        vertical(tone.belly, tone.light, tone.dark),
      ) +
        cheeks(look, 16, -92, 42) +
        (look.enemy
          ? mouth(look, 16, -88)
          : front(
              look,
              ellipse(16, -88, 8, 10, tone.deep, look.fine) + ellipse(16, -83, 5, 4, "#F0644A"),
            )),
    ),
    eyes(look, 16, -114, 27, 1.1),
    limb("armNear", [-28, -84], at(-30, -74, path(sleeve, tone.fur, edge), { rotate: 30 })),
  ];
}

/** A clay warrior that once stood in a row of thousands. */
export function soldier(look: Look): Limb[] {
  const { tone, edge, fine } = look;
  // Seen from behind, the hair falls to about -94 in the middle of a head that ends at -80; from
  // the front it stops at a parted hairline and leaves the face bare. Both shapes run from x -60
  // to 80, wider than the head's -44 to 62, and count on coat to trim them.
  const hair = look.back
    ? "M-60-180H80V-104Q10-84-60-104Z"
    : "M-60-180H80V-132C56-140 50-150 40-156C10-146-30-142-60-128Z";
  // There is no armFar here: the far arm is part of "weapon", so sleeve, spear and fist stay one
  // piece. The fist is painted last to close over the shaft. The shaft leans from x 80 at the
  // ground to 72 at the top, which puts it at about 75.5 at y -86, right under the fist centred on
  // 76.
  return [
    limb("legFar", [26, -26], leg(look, 26, -34, 13, tone.shade)),
    limb("legNear", [-12, -26], leg(look, -12, -34, 13)),
    limb(
      "weapon",
      [44, -76],
      tube(look, "M42-76C58-72 66-74 72-82", 19, tone.dark) +
        tube(look, "M80-2L72-150", 7, "#A9672F") +
        path("M68-200L84-168L80-146H64L56-168Z", vertical("#F1F4EC", "#8FA0A0"), edge) +
        path(
          "M72-148C56-142 54-128 60-116C66-122 74-122 82-118C88-130 86-142 72-148Z",
          "#E24A32",
          fine,
        ) +
        circle(76, -86, 12, tone.light, edge),
    ),
    limb(
      "body",
      [6, -28],
      path("M-34-50L-46-20H58L48-50Z", tone.fur, edge) +
        coat(
          look,
          "M-28-88Q8-96 44-88L50-34Q8-22-36-34Z",
          vertical("#7E8F96", "#3A4852"),
          line(
            "M-60-72H70M-60-54H70M-60-38H70M-20-100V-20M-2-100V-20M16-100V-20M34-100V-20",
            "#22303A",
          ),
        ) +
        path("M-24-90Q8-72 42-90L38-78Q8-62-20-78Z", "#E24A32", fine),
    ),
    limb(
      "head",
      [8, -84],
      circle(26, -178, 14, tone.dark, edge) +
        line("M14-168H38", "#E24A32", 9) +
        coat(
          look,
          "M8-168C46-168 62-148 62-122C62-96 44-80 12-80C-22-80-44-96-44-122C-44-148-28-168 8-168Z",
          tone.fur,
          path(hair, tone.deep),
        ) +
        cheeks(look, 16, -103, 34) +
        front(look, line("M16-102C8-108 0-104-6-98M16-102C24-108 32-104 38-98", tone.deep, 5)) +
        mouth(look, 16, -94),
    ),
    eyes(look, 16, -120, 23),
    limb(
      "armNear",
      [-34, -76],
      tube(look, "M-32-76C-50-70-58-60-56-46", 20, tone.dark) +
        circle(-56, -42, 12, tone.light, edge),
    ),
  ];
}

/** Wrapped in cloth, arms ahead, a charm on the brow to keep it quiet. */
export function mummy(look: Look): Limb[] {
  const { tone, edge, fine } = look;
  const cloth = vertical("#FFF8E4", "#D8C49A");
  // Copies the fine style and replaces only its stroke colour. The spread has to come first, or
  // the colour in fine would win.
  const wraps = { ...fine, stroke: "#A98E5C" };
  // One outstretched arm with its bandage lines, a hanging strip and a fist. Apart from the fixed
  // shoulder end, everything is measured from y and reach, so a longer arm carries its hand and
  // cloth along. For arm(-70, 96) the sleeve runs from 20,-70 to 96,-74, the bandage lines start
  // at x 56, 76 and 92, and the fist is centred on 104,-74.
  const arm = (y: number, reach: number) =>
    tube(look, `M20 ${y}C50 ${y - 8} 70 ${y - 6} ${reach} ${y - 4}`, 20, "#EADBB4") +
    path(
      `M${reach - 40} ${y - 16}L${reach - 34} ${y + 6}M${reach - 20} ${y - 14}L${reach - 26} ${y + 6}M${reach - 4} ${y - 14}L${reach - 2} ${y + 6}`,
      "none",
      wraps,
    ) +
    path(
      `M${reach - 18} ${y + 6}L${reach - 22} ${y + 34}L${reach - 14} ${y + 28}L${reach - 8} ${y + 36}L${reach - 6} ${y + 6}Z`,
      cloth,
      fine,
    ) +
    circle(reach + 8, y - 4, 12, tone.light, edge);
  // Both arms share the "weapon" limb and so stay together, the lower one painted over the upper.
  // In the head, the gap in the cloth spans about -134 to -104 at its sides, which leaves room for
  // the eyes at -118; move one and the other has to follow. The paper charm is added after the
  // coat because it sticks out 6 units above the head.
  return [
    limb("legFar", [30, -18], leg(look, 28, -26, 14, cloth)),
    limb("legNear", [-14, -18], leg(look, -14, -26, 14, cloth)),
    limb(
      "body",
      [6, -20],
      coat(
        look,
        "M-30-88Q8-96 42-88C54-60 54-40 48-20Q8-10-36-20C-42-40-42-60-30-88Z",
        cloth,
        path("M-50-76L60-64M-50-54L60-66M-50-44L60-34M-50-22L60-40", "none", wraps),
      ),
    ),
    limb(
      "tail",
      [-34, -60],
      path("M-30-66C-50-70-62-56-84-62C-78-48-84-42-92-36C-66-34-48-40-32-50Z", cloth, edge),
    ),
    limb("weapon", [0, -66], arm(-70, 96) + arm(-54, 80)),
    limb(
      "head",
      [8, -82],
      coat(
        look,
        "M8-170C48-170 68-148 68-122C68-94 46-78 10-78C-28-78-50-94-50-122C-50-148-30-170 8-170Z",
        cloth,
        path(
          "M-60-152L80-138M-60-130L80-150M-60-86L80-98M-60-104L80-84M-10-180L60-156",
          "none",
          wraps,
        ) +
          front(
            look,
            path("M-60-134C-20-142 40-142 80-132V-104C40-96-20-96-60-108Z", tone.fur, wraps),
          ),
      ) +
        mouth(look, 18, -94) +
        front(
          look,
          path("M2-176H34V-128H2Z", "#FFDE7A", fine) +
            line("M18-170V-134M8-160H28M10-144H26", "#E24A32"),
        ),
    ),
    eyes(look, 18, -118, 27),
  ];
}

/** A guardian hewn from one block. */
export function guardian(look: Look): Limb[] {
  const { tone, edge, fine } = look;
  // Fixed greens, so the moss does not change with the stone's tone.
  const moss = vertical("#B9D86A", "#5C8C2E");
  // The teeth interlock. The upper pair hangs from -58 with tips at x -10 and 38, the lower pair
  // rises from -34 with tips at -2 and 30, and all four tips meet at y -46. They are spaced evenly
  // around x 14, the line the eyes are centred on. The moss is joined on after the coat since it
  // climbs above the block's top edge at -154.
  return [
    limb("legFar", [48, -14], path("M26-26H76V-4Q76 2 68 2H34Q26 2 26-4Z", tone.shade, edge)),
    limb("legNear", [-32, -14], path("M-62-26H-8V-4Q-8 2-16 2H-54Q-62 2-62-4Z", tone.fur, edge)),
    limb(
      "armFar",
      [78, -70],
      path("M72-88H94Q104-88 104-76V-42Q104-32 94-32H72Z", tone.shade, edge),
    ),
    limb(
      "ears",
      [8, -146],
      path(
        "M-54-134C-76-146-78-170-60-182C-58-166-44-160-30-152ZM68-134C90-146 92-170 74-182C72-166 58-160 44-152Z",
        tone.fur,
        edge,
      ),
    ),
    limb(
      "body",
      [8, -18],
      coat(
        look,
        "M-46-154H60Q76-152 78-136L84-34Q84-18 68-18H-54Q-70-18-70-34L-64-136Q-62-152-46-154Z",
        tone.fur,
        line("M-40-28L-28-52L-38-70M62-160L54-138L66-124", tone.deep, 4) +
          front(
            look,
            line(
              "M-50-44C-62-60-40-74-34-58C-32-48-44-48-44-56M76-44C88-60 66-74 60-58C58-48 70-48 70-56",
              tone.deep,
              5,
            ) +
              path("M-22-58H50V-34H-22Z", tone.deep) +
              path(
                "M-18-58L-10-46L-2-58ZM30-58L38-46L46-58ZM-10-34L-2-46L6-34ZM22-34L30-46L38-34Z",
                "#FFF8E4",
              ),
          ),
      ) +
        front(
          look,
          line("M-44-118Q-16-136 8-118L14-122L20-118Q46-136 72-118", tone.deep, 9) +
            path("M2-84Q14-96 26-84L32-70H-4Z", tone.light, fine),
        ) +
        path(
          "M-50-154C-40-168-26-160-20-166C-8-176 8-162 18-166C26-168 32-162 34-154C28-146 24-150 18-144C12-150 2-146-4-138C-10-148-22-144-28-134C-34-146-44-144-50-154Z",
          moss,
          edge,
        ),
    ),
    eyes(look, 14, -98, 31),
    limb(
      "armNear",
      [-66, -70],
      path("M-60-88H-82Q-92-88-92-76V-42Q-92-32-82-32H-60Z", tone.fur, edge),
    ),
  ];
}

/** Rocks that hold together around a spark. */
export function golem(look: Look): Limb[] {
  const { tone, edge } = look;
  const spark = vertical("#FFFBE0", "#FFC53D");
  // Attributes for the crease lines, which are passed with fill "none" so that only the stroke
  // shows. The hyphenated key is quoted because it goes out as an SVG attribute name.
  const facet = { stroke: tone.deep, "stroke-width": 4, opacity: 0.4 };
  // The rocks do not touch: the body's lowest corner is at -42 and the legs start at -38 and -36.
  // The glow comes first in the list so that it lies behind the stones and can show through such
  // gaps. The crystals precede the head's coat, which covers their base.
  return [
    limb("glow", [4, -84], glow(4, -84, 110, 90, "#FFC45A", 0.55)),
    limb("legFar", [34, -20], coat(look, "M18-34L48-38L62-20L60 0H16L12-18Z", tone.shade)),
    limb("legNear", [-24, -20], coat(look, "M-44-36L-10-36L4-16L0 2H-46L-52-18Z", tone.fur)),
    limb("armFar", [72, -100], coat(look, "M70-84L96-92L118-74L116-44L92-30L68-42Z", tone.shade)),
    limb(
      "body",
      [4, -42],
      coat(
        look,
        "M-48-132L0-142L58-134L80-104L62-60L20-42L-34-50L-64-88Z",
        tone.fur,
        path("M-48-132L-20-104L-64-88M-20-104L-34-50M58-134L40-104L80-104", "none", facet),
      ) + path("M2-112L18-94L10-88L24-66L0-82L8-88L-8-104Z", spark, edge),
    ),
    limb(
      "head",
      [16, -132],
      path(
        "M-12-172L-20-202L2-186L14-212L26-186L44-198L38-170Z",
        vertical("#D4F7E4", "#45B592"),
        edge,
      ) + coat(look, "M-26-172L14-184L56-172L64-140L44-120H-8L-32-142Z", tone.fur),
    ),
    eyes(look, 20, -150, 20, 0.9),
    limb(
      "armNear",
      [-66, -100],
      coat(
        look,
        "M-100-96L-70-92L-58-70L-66-38L-96-30L-118-52L-116-80Z",
        tone.fur,
        path("M-100-96L-88-66L-118-52M-88-66L-66-38", "none", facet),
      ),
    ),
  ];
}

/**
 * Bones with a scarf. Only the cloth takes the look's fur tone; the bones keep fixed colours.
 */
export function skeleton(look: Look): Limb[] {
  const { tone, edge, fine } = look;
  const bone = vertical("#FFFDF2", "#D8CDB0");
  const limbBone = "#F2EAD2";
  // Friendly eyes: a coloured disc in each socket with a white glint shifted 3 right and 4 up. The
  // glint's far edge is 8.6 from the disc's centre (an offset of 5 plus its radius of 3.6), so it
  // stays inside the radius of 10.
  const sparks = [-8, 42]
    .map((x) => circle(x, -112, 10, tone.detail) + circle(x + 3, -116, 3.6, "#fff"))
    .join("");
  // An enemy gets the shared eyes, any other look the sparks. That second branch builds its own
  // limb but keeps the name "eyes" and the same point, 16,-112. The scarf, named "load", follows
  // the head because it has to lie over the jaw, which reaches down to -66.
  return [
    limb("legFar", [22, -30], tube(look, "M20-32V-8M18-3H36", 9, limbBone)),
    limb("legNear", [-6, -30], tube(look, "M-6-32V-8M-8-3H10", 9, limbBone)),
    limb(
      "armFar",
      [30, -66],
      tube(look, "M32-66C52-62 58-50 56-34M56-34L48-26M56-34L64-26", 7, limbBone),
    ),
    limb(
      "tail",
      [-20, -74],
      path("M-14-80C-40-84-56-66-84-74C-76-58-84-50-92-42C-62-42-34-48-12-62Z", tone.fur, edge),
    ),
    limb(
      "body",
      [8, -32],
      tube(look, "M8-72V-34M-8-32H24", 9, limbBone) +
        tube(look, "M-16-62Q8-50 32-62M-12-48Q8-38 28-48", 6, limbBone),
    ),
    limb(
      "head",
      [8, -76],
      coat(
        look,
        "M8-172C54-172 76-146 74-116C74-102 68-92 60-88V-76Q58-66 48-66H-26Q-36-66-38-76V-88C-48-92-58-102-58-118C-58-148-38-172 8-172Z",
        bone,
        line("M70-180L50-150L62-138L46-120", "#A69A7C"),
      ) +
        front(
          look,
          ellipse(-10, -114, 21, 22, ink) +
            ellipse(42, -114, 19, 22, ink) +
            path("M10-94L16-106L24-94Z", ink, fine) +
            path("M-6-84V-68M8-84V-68M22-84V-68M36-84V-68M-14-82H46", "none", fine),
        ),
    ),
    look.enemy ? eyes(look, 16, -112, 26, 0.85) : limb("eyes", [16, -112], front(look, sparks)),
    limb("load", [8, -74], path("M-28-76Q8-54 46-76L48-62Q8-38-30-62Z", tone.fur, edge)),
    limb(
      "armNear",
      [-14, -66],
      tube(look, "M-16-66C-36-62-42-50-40-34M-40-34L-48-26M-40-34L-32-26", 7, limbBone),
    ),
  ];
}

/*
 * Draws creatures made from household things, each function turning a `Look` into a list of named
 * limbs with their joints. Bodies are mostly a `coat` whose pattern may run past the outline,
 * since it is clipped there. Faces come from `face.ts`, which leaves them out of the back view and
 * makes them wicked for enemies. `dressed` later looks for limbs by the names `head` and `body`,
 * so these names matter. In `kinds` these creatures are all unmarked and have no neck, so only the
 * halo and crown are ever added to them.
 */
import { circle, ellipse, glow, ink, path, rect, vertical } from "../../svg";
import { coat, front, line, tube } from "../coat";
import { cheeks, eyes, mouth, wideEyes } from "../face";
import type { Look } from "../look";
import { gold } from "../finery";
import { limb, type Limb } from "../puppet";

/** Has lit its own way since the lamp-bearers left. */
export function lantern(look: Look): Limb[] {
  const { tone, edge, fine } = look;
  // The handle goes by the name `ears`, one of the keys in the `proportions` of `creature.ts`. The
  // two gold rims come after the coat because SVG paints later shapes on top: they reach from -156
  // to -140 and from -40 to -24, and so hide the paper's cut ends at -146 and -34.
  return [
    limb("glow", [8, -92], glow(8, -92, 124, 112, "#FFB25A", 0.75)),
    limb("legFar", [26, -24], tube(look, "M26-26V-6M24-3H40", 9, "#7A4A26")),
    limb("legNear", [-8, -24], tube(look, "M-8-26V-6M-10-3H6", 9, "#7A4A26")),
    limb("armFar", [62, -88], tube(look, "M64-84C82-84 88-98 98-108", 8, "#7A4A26")),
    limb(
      "ears",
      [8, -154],
      tube(look, "M8-156V-168C8-188 30-188 30-174", 7, "#7A4A26") +
        circle(8, -158, 7, "#E24A32", fine),
    ),
    limb(
      "body",
      [8, -28],
      coat(
        look,
        "M-28-146H44C84-120 84-54 44-34H-28C-68-54-68-120-28-146Z",
        vertical(tone.light, tone.dark),
        ellipse(10, -80, 52, 46, "#FFF3B8", { opacity: 0.85 }) +
          line(
            "M-14-150C-44-110-44-70-14-30M30-150C60-110 60-70 30-30M8-150V-30",
            tone.dark,
            4,
            0.55,
          ),
      ) +
        rect(-34, -156, 84, 16, 7, gold, edge) +
        rect(-34, -40, 84, 16, 7, gold, edge) +
        cheeks(look, 16, -77, 42) +
        mouth(look, 16, -74),
    ),
    eyes(look, 16, -96, 27),
    limb("extra", [-34, -30], path("M-34-30V-14M-44-16H-24L-26 2H-42Z", "#E24A32", fine)),
    limb("armNear", [-48, -80], tube(look, "M-50-78C-70-74-74-62-82-52", 8, "#7A4A26")),
  ];
}

/** Burns on its own, and mostly with temper. */
export function flame(look: Look): Limb[] {
  const { tone, edge } = look;
  const ember = "#4A2C2A";
  // There is no `head` here, as the face sits on the body. The cream core in the pattern spans
  // about -40 to 56 across, which keeps the eyes, centred at -14 and 38, on a light ground.
  return [
    limb("glow", [8, -92], glow(8, -92, 124, 112, "#FFB25A", 0.75)),
    limb("legFar", [28, -10], ellipse(30, -6, 17, 9, ember, edge)),
    limb("legNear", [-12, -10], ellipse(-12, -6, 17, 9, ember, edge)),
    limb("armFar", [62, -66], path("M56-54C80-56 92-70 90-96C78-86 68-84 56-84Z", tone.fur, edge)),
    limb(
      "armNear",
      [-50, -62],
      path("M-44-50C-68-50-82-66-80-92C-68-82-58-80-46-80Z", tone.fur, edge),
    ),
    limb(
      "body",
      [8, -14],
      coat(
        look,
        "M16-190C18-164 52-152 64-118C70-124 72-132 70-142C92-108 88-14 8-12C-74-14-76-92-46-130C-46-118-42-110-34-106C-36-142 4-150 16-190Z",
        vertical(tone.light, tone.dark),
        path(
          "M14-138C22-116 58-100 56-62C54-28 34-16 8-16C-20-16-38-30-40-62C-40-80-32-92-24-100C-22-90-16-86-8-86C-10-108 10-116 14-138Z",
          "#FFF3B8",
          { opacity: 0.85 },
        ),
      ) +
        cheeks(look, 12, -57, 40) +
        mouth(look, 12, -52),
    ),
    eyes(look, 12, -76, 26),
  ];
}

/** Somebody lives in this jar. */
export function jar(look: Look): Limb[] {
  const { tone, edge } = look;
  // The dark strip behind the rim is the jar's opening; from the back it is filled with a plain
  // tone instead. The coat is painted after it and covers its lower edge, so the eyes at -126 look
  // out between the rim and the lid. `wideEyes` doesn't soften an enemy, because `eyes` tests for
  // that first. The lid is a limb of its own, named `head`, with the crown's place on it.
  return [
    limb("legFar", [36, -10], ellipse(38, -4, 18, 9, "#7A4A26", edge)),
    limb("legNear", [-16, -10], ellipse(-16, -4, 18, 9, "#7A4A26", edge)),
    limb("armFar", [72, -80], tube(look, "M66-96C96-102 100-60 74-56", 11, tone.dark)),
    limb("armNear", [-54, -80], tube(look, "M-50-96C-80-102-84-60-58-56", 11, tone.light)),
    limb(
      "body",
      [8, -10],
      path("M-38-146H54V-104H-38Z", look.back ? tone.shade : ink, edge) +
        coat(
          look,
          "M-44-116Q8-106 60-116C94-92 90-30 58-8Q8-2-42-8C-74-30-78-92-44-116Z",
          tone.fur,
          line("M-90-88Q8-74 106-88M-90-34Q8-20 106-34", tone.deep, 6) +
            line(
              "M-70-60L-54-72L-38-54L-22-68L-6-50L10-66L26-50L42-68L58-54L74-72L90-60",
              tone.detail,
              6,
            ),
        ),
    ),
    wideEyes(look, 12, -126, 22, 0.85),
    limb(
      "head",
      [8, -142],
      coat(look, "M-52-148C-40-170-16-178 8-178C32-178 56-170 68-148Q8-134-52-148Z", tone.fur) +
        circle(8, -182, 11, tone.detail, edge) +
        line("M-34-152Q8-144 50-152", tone.deep, 4, 0.5),
    ),
  ];
}

/** The lid is its head. */
export function chest(look: Look): Limb[] {
  const { tone, edge, fine } = look;
  // The inside of the open mouth, dark in front so that eyes and teeth stand out.
  const lining = look.back ? tone.shade : "#3A1420";
  // Two straps, each 20 wide, at the same x on lid and box. Callers pass heights beyond the shape,
  // such as -200 to -90 for a lid that ends near -182, and let the coat cut them off.
  const bands = (top: number, bottom: number) =>
    path(`M-52 ${top}V${bottom}H-32V${top}ZM48 ${top}V${bottom}H68V${top}Z`, gold, fine);
  // Each tooth is 18 wide and 20 high: -56 gives a base from -56 to -38 with its tip at -47. The
  // pairs leave -20 to 40 free for the tongue. Their bases at -64 lie below the box's top edge at
  // -68, so the box, painted later, hides the roots.
  const teeth = [-56, -38, 40, 58].map((x) => `M${x}-64L${x + 9}-84L${x + 18}-64Z`).join("");
  // The lid turns on a joint at its left end, and the eyes at -98 fit the gap between lid and box.
  return [
    limb("legFar", [56, -8], rect(42, -14, 30, 16, 6, "#7A4A26", edge)),
    limb("legNear", [-42, -8], rect(-58, -14, 30, 16, 6, "#7A4A26", edge)),
    limb(
      "head",
      [-62, -70],
      path("M-58-62L-70-124L84-132L74-62Z", lining, edge) +
        coat(
          look,
          "M-78-118C-90-156-58-178-2-182C56-186 90-168 92-130Q92-120 82-120L-66-108Q-76-108-78-118Z",
          tone.fur,
          bands(-200, -90) + line("M-90-144L100-156", tone.deep, 4, 0.6),
        ) +
        front(
          look,
          path("M-8-120L18-122L20-100Q6-94-6-98Z", gold, edge) + circle(7, -109, 3.5, ink),
        ),
    ),
    wideEyes(look, 10, -98, 28, 1.1),
    limb(
      "body",
      [6, -10],
      front(look, path(teeth, "#FFF8E4", fine)) +
        coat(
          look,
          "M-70-68H82V-20Q82-8 70-8H-58Q-70-8-70-20Z",
          tone.fur,
          bands(-80, 4) + line("M-80-38H100", tone.deep, 4, 0.6),
        ) +
        front(
          look,
          path("M-12-72C-14-46-14-28 6-28C26-28 26-46 26-72Q8-78-12-72Z", "#F0644A", edge) +
            line("M6-66V-46", "#AE2A1B"),
        ),
    ),
  ];
}

/** A sheet of charm paper that folded itself arms and legs. */
export function charm(look: Look): Limb[] {
  const { tone, edge } = look;
  // The paper stays yellow whatever the creature's tone, which shows on the limbs and the folded
  // top instead.
  const sheet = vertical("#FFF0B0", "#F2C04E");
  // Keeps the outline's width and other settings and changes only its colour.
  const red = { ...edge, stroke: "#D83A24" };
  // The red signs leave the sheet free between -142 and -76, where eyes, cheeks and mouth go. They
  // belong to the pattern, so the back view shows them too, without a face.
  return [
    limb("legFar", [26, -24], path("M18-28H40L36-12L46-2H22Z", tone.shade, edge)),
    limb("legNear", [-14, -24], path("M-26-28H-4L-8-12L2-2H-22Z", tone.fur, edge)),
    limb("armFar", [52, -84], path("M48-96L78-112L70-94L96-92L52-68Z", tone.shade, edge)),
    limb(
      "body",
      [6, -28],
      coat(
        look,
        "M-26-176H42Q44-162 58-160V-40Q44-38 42-24H-26Q-28-38-42-40V-160Q-28-162-26-176Z",
        sheet,
        line("M-30-164H46V-36H-30Z", "#D83A24") +
          path("M8-158V-142M-8-150H24M-14-62H30M8-76V-42M-8-46Q8-58 26-46", "none", red),
      ) +
        cheeks(look, 14, -94, 36) +
        mouth(look, 14, -90),
    ),
    eyes(look, 14, -112, 24),
    limb(
      "ears",
      [8, -170],
      path("M-54-186L-18-176L8-206L34-176L70-186L50-156H-34Z", tone.fur, edge) +
        line("M-18-176L8-168L34-176", tone.deep),
    ),
    limb("armNear", [-38, -84], path("M-34-96L-64-112L-56-94L-82-92L-38-68Z", tone.fur, edge)),
  ];
}

/** A jointed doll that has lost its strings and does not miss them. */
export function doll(look: Look): Limb[] {
  const { tone, edge, fine } = look;
  const ball = (x: number, y: number): string => circle(x, y, 9, tone.dark, fine);
  // The toes point right: for x 28 the shin runs from 17 to 39 and the foot reaches towards 52.
  // The far leg passes the darker `shade` as its fill.
  const leg = (x: number, fill = tone.fur): string =>
    path(
      `M${x - 11}-38H${x + 11}L${x + 9}-12H${x + 20}Q${x + 24} 2 ${x + 14} 2H${x - 12}Z`,
      fill,
      edge,
    );
  // Balls are painted after the parts they join, to cover the seams. The hair is part of the
  // head's pattern, so its rough box is trimmed to the skull; from behind it reaches down to -98
  // and leaves a strip of neck. The cheeks are the doll's own and not from `cheeks`, so an enemy
  // keeps them. The mouth at 15 must stay between the jaw lines at -4 and 35, which even the
  // enemy's, 19 to each side, just does.
  return [
    limb("legFar", [28, -38], leg(28, tone.shade) + ball(28, -40)),
    limb("legNear", [-14, -38], leg(-14) + ball(-14, -40)),
    limb(
      "armFar",
      [48, -82],
      path("M44-90L72-74L64-58L40-74ZM64-72L92-92L100-76L74-56Z", tone.shade, edge) +
        ball(69, -66) +
        circle(100, -88, 11, tone.light, edge),
    ),
    limb(
      "body",
      [6, -40],
      coat(
        look,
        "M-30-94H44L50-62L38-34H-24L-36-62Z",
        tone.fur,
        line("M-14-96V-30M14-96V-30", tone.deep, 4, 0.4),
      ) +
        path("M-37-68H51L48-52H-34Z", "#E24A32", fine) +
        path("M-4-62L-18-34H-4L4-52L14-34H26L14-62Z", "#E24A32", fine),
    ),
    limb(
      "head",
      [8, -92],
      circle(2, -192, 14, "#4A2C2A", edge) +
        line("M-10-180H14", "#E24A32", 8) +
        coat(
          look,
          "M8-184C48-184 66-162 66-136C66-108 46-88 10-88C-26-88-48-108-48-136C-48-162-30-184 8-184Z",
          tone.fur,
          // Hair, cheeks and the hinges of the jaw are painted on.
          path(
            look.back
              ? "M-60-190H76V-98H-60Z"
              : "M-60-190H76V-128Q60-160 18-162Q-28-158-42-104L-60-110Z",
            "#4A2C2A",
          ) +
            front(
              look,
              circle(-16, -112, 10, "#E24A32", { opacity: 0.7 }) +
                circle(48, -112, 9, "#E24A32", { opacity: 0.7 }) +
                line("M-4-112V-80M35-112V-80", tone.deep, 5),
            ),
        ) +
        mouth(look, 15, -108),
    ),
    eyes(look, 16, -136, 25),
    limb(
      "armNear",
      [-34, -82],
      path("M-30-92L-58-78L-50-60L-24-74ZM-62-72L-74-42L-58-36L-46-64Z", tone.fur, edge) +
        ball(-55, -68) +
        circle(-68, -34, 11, tone.light, edge),
    ),
  ];
}

/*
 * Draws the hair in two parts: `cap` lies on the head itself, and `locks` holds what hangs from
 * it. Both ask `flows` whether the hair falls freely, so the open outline at the nape and the
 * loose hair below it appear together. Women in one of the `hats` get braids instead, while hoods
 * and pigtails get neither braids nor loose hair from `longHair`.
 */
import { at, circle, ink, outline, path, vertical } from "../svg";
import { hairs, scarves, type Headgear, type Look } from "./look";
import { both, fine, line, stroke, type View } from "./puppet";

export const hairPaint = ({ hair }: Look) => vertical(...hairs[hair]);

const shine = path("M-38-212Q-20-234 10-234Q-12-226-28-206Z", "#fff", { opacity: 0.25 });

const caps: Record<View, Record<Look["sex"], string>> = {
  front: {
    male: "M-58-184C-62-264 62-264 58-184C57-176 54-171 48-169C48-178 45-187 38-193C30-185 22-187 15-199C6-184-14-180-34-190C-40-186-43-178-44-167C-51-169-57-175-58-184Z",
    female:
      "M-58-178C-64-264 64-264 58-178C60-158 58-146 50-136C46-148 48-168 38-190C28-190 20-196 15-206C8-192-16-184-36-186C-46-172-44-150-50-134C-58-144-60-158-58-178Z",
  },
  back: {
    male: "M-58-184C-62-264 62-264 58-184C59-160 48-140 36-132C28-138 20-125 8-128C-2-134-10-123-20-128C-28-136-36-131-44-142C-54-154-57-170-58-184Z",
    female: "M-44-130C-56-148-58-166-58-184C-62-264 62-264 58-184C58-162 54-146 44-130Z",
  },
};

const partings = path("M-26-206Q-38-172-26-140M2-214Q-2-176 4-136M30-204Q40-174 30-144", "none", {
  ...outline(ink, 4),
  opacity: 0.3,
});

/**
 * Being listed here turns a woman's loose hair into braids and closes the outline at her nape.
 * Hoods are kept out of the list because they show no braids.
 */
const hats: Headgear[] = [
  "strawHat",
  "lampHelmet",
  "ironHelmet",
  "furHat",
  "hornedHelmet",
  "kerchief",
];

/** Women's hair falls freely, unless it is braided under a hat or tied up. */
const flows = ({ sex, headgear }: Look): boolean =>
  sex === "female" && ![...hats, "pigtails", "hood", "foxHood"].includes(headgear);

/** The hair on the head itself: a fringe in front, the nape behind. */
export function cap(look: Look, view: View): string {
  // Only the stroke uses the opened path. The fill keeps the closed one, and each cap has a single
  // Z, so one `replace` is enough.
  const shape = caps[view][look.sex];
  // Flowing hair goes on below the head, so the line is left open there.
  const edge = view === "back" && flows(look) ? shape.replace("Z", "") : shape;
  return (
    path(shape, hairPaint(look)) +
    path(edge, "none", line) +
    (view === "front" ? shine : shine + partings)
  );
}

/**
 * Drawn downwards from 0,0, so that `longHair` can hang it anywhere through `at`.
 */
const braid = (look: Look): string =>
  path(
    "M-11 0C-16 12-14 18-9 21C-14 28-12 36-7 39C-10 46-5 52-2 54L-9 72L0 67L9 72L2 54C5 52 10 46 7 39C12 36 14 28 9 21C14 18 16 12 11 0Z",
    hairPaint(look),
    line,
  ) +
  stroke("M-6 20L2 25M6 38L-2 43", hairs[look.hair][1], 4) +
  stroke("M-5 54H5", "#F0644A", 7);

/**
 * Covers the left side only and goes through `both`, unlike `mane`, which spans the whole back.
 */
const strand = "M-34-196C-60-180-62-130-64-96C-54-92-40-98-34-116C-28-130-26-150-28-170Z";
const mane = "M-44-140C-52-122-52-106-48-90Q-28-80-8-90Q16-78 46-92C52-108 52-124 44-140Z";

function longHair(look: Look, view: View): string {
  const [light, dark] = hairs[look.hair];
  if (flows(look)) {
    // From behind, the hair is flat and dark with a few light strokes, so it stays distinct from
    // the gradient of the cap.
    return view === "front"
      ? both(path(strand, hairPaint(look), line))
      : path(mane, dark, line) + stroke("M-26-126L-28-102M4-122V-100M28-126L30-104", light, 4);
  }
  const braided = look.sex === "female" && hats.includes(look.headgear);
  // The braids hang wide of the face in front, at 50 from the middle, and closer together on the
  // back, at 26.
  return braided ? both(at(view === "front" ? -50 : -26, -150, braid(look), { rotate: 6 })) : "";
}

/** Parts of a headdress that swing after the head. */
const swinging: Partial<Record<Headgear, (look: Look) => string>> = {
  pigtails: (look) =>
    both(
      path("M-50-212C-104-226-118-170-94-138C-86-158-66-164-50-184Z", hairPaint(look), line) +
        circle(-56, -202, 9, "#FF7A5C", fine),
    ),
  // The knot sits on one side only, so it is not passed to `both`. The band itself belongs to the
  // headgear.
  headband: ({ scarf }) =>
    path("M-50-206L-104-214L-92-200L-110-184L-54-190Z", vertical(...scarves[scarf]), line),
  gauzeCap: () =>
    both(path("M-44-206C-66-222-104-222-110-208C-106-192-70-192-44-196Z", "#41596A", line)),
};

/** All that hangs from the head and swings after it. */
export const locks = (look: Look, view: View): string =>
  (swinging[look.headgear]?.(look) ?? "") + longHair(look, view);

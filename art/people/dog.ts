/*
 * Builds the front and back drawings of a dog in one of four states. `dog` looks up the condition
 * for the state, and `dogFrom` draws a string for each body part from it, joins each string with
 * its joint and hands the list to `puppet` in the paint order of the view. Fur colours, face, ears
 * and extras come from the condition, while the joints serve both views and all states. Paths and
 * joints share one coordinate space in which up is negative, so a part that is moved needs its
 * path and its joint changed together.
 */
import type { Figure, FigureViews } from "../figure";
import { circle, ellipse, ink, inside, path, vertical } from "../svg";
import { fine, line, puppet, stroke, tube, type Joint, type View } from "./puppet";

export type DogState = "normal" | "dirty" | "ill" | "hungry";

/**
 * The box numbers fit x, y, width and height: the leg drawn at -36 covers x -50 to -18 and y -45
 * to 2, and its box runs from -56 to -12 and from -50 to 8, which leaves room for the outline. A
 * shape that grows may need a larger box.
 */
const joints = {
  tail: { on: "body", at: [-46, -60], box: [-98, -134, 98, 96] },
  legFar: { at: [-36, -36], box: [-56, -50, 44, 58] },
  legNear: { at: [-20, -36], box: [-40, -50, 44, 58] },
  armFar: { on: "body", at: [24, -36], box: [4, -50, 44, 58] },
  armNear: { on: "body", at: [42, -36], box: [22, -50, 44, 58] },
  body: { at: [0, -30], box: [-66, -104, 128, 92] },
  collar: { on: "body", at: [36, -60], box: [-8, -94, 92, 64] },
  head: { on: "body", at: [30, -70], box: [-20, -190, 116, 148] },
  ears: { on: "head", at: [36, -130], box: [-44, -178, 160, 90] },
  eyes: { on: "head", at: [42, -109], box: [4, -136, 78, 48] },
} satisfies Record<string, Joint>;

/**
 * A new joint makes an entry in `drawings` compulsory, but the lists in `order` are not checked
 * for completeness, so a part left out there simply is not shown.
 */
type Part = keyof typeof joints;

/** Drawn from the lowest to the uppermost. */
const order: Record<View, Part[]> = {
  // oxfmt-ignore
  front: ["tail", "legFar", "armFar", "body", "legNear", "armNear", "collar", "ears", "head", "eyes"],
  // oxfmt-ignore
  back: ["armFar", "armNear", "legFar", "body", "legNear", "collar", "ears", "head", "tail"],
};

export const dog = (state: DogState = "normal"): FigureViews => ({
  front: dogFrom("front", conditions[state]),
  back: dogFrom("back", conditions[state]),
});

/**
 * Every part is drawn first, and `order[view]` then picks the pieces. The back list has no eyes,
 * so their empty string never becomes a piece there.
 */
function dogFrom(view: View, condition: Condition): Figure {
  const { light, dark, far, cream } = condition.fur;
  const front = view === "front";
  // From behind, both front legs lie under the body, so `armNear` takes the darker far colour
  // instead of cream.
  const drawings: Record<Part, string> = {
    tail: tube(tails[view], dark, 17),
    legFar: leg(-36, far),
    legNear: leg(-20, light),
    armFar: leg(24, far),
    armNear: leg(42, front ? cream : far),
    body: trunk(view, condition),
    collar: collars[view],
    head: head(view, condition),
    ears: (condition.ears ?? pricked)(dark, front),
    eyes: front ? condition.eyes : "",
  };
  return {
    height: 150,
    points: { hit: [10, -70], mouth: [44, -80] },
    pieces: puppet(order[view].map((name) => ({ name, ...joints[name], drawing: drawings[name] }))),
  };
}

/**
 * Open centre lines without a closing Z, because `tube` gets them together with a width of 17.
 */
const tails: Record<View, string> = {
  front: "M-46-58C-86-58-92-104-62-108C-46-110-42-92-56-88",
  back: "M-28-60C-62-62-68-114-36-116C-12-116-12-88-32-90",
};

const collars: Record<View, string> = {
  front:
    path("M66-66Q36-50 2-66L0-54Q36-36 68-54Z", "#E24A32", fine) +
    circle(38, -46, 9, "#FFC53D", fine),
  back: tube("M8-80Q38-62 72-82", "#E24A32", 8),
};

/**
 * `x` is the middle of the shank. For -36 the shank runs from -47 to -25 and the paw from -50 to
 * -18, reaching further right, where the toes point. `T` mirrors the control point of the `Q`
 * before it, so changing the left shoulder also bends the right one.
 */
const leg = (x: number, colour: string): string =>
  path(
    `M${x - 11}-34Q${x - 11}-45 ${x}-45T${x + 11}-34V-14Q${x + 18}-12 ${x + 18}-5Q${x + 18} 2 ${x + 11} 2H${x - 9}Q${x - 14} 2 ${x - 14}-5Z`,
    colour,
    line,
  );

/**
 * Optional fields get their defaults where they are used: `top` and `spots` become empty strings,
 * and missing `ears` become the pricked ones.
 */
interface Condition {
  fur: Fur;
  eyes: string;
  /** What the face shows besides eyes and nose. */
  face: string;
  /** What lies on the head. */
  top?: string;
  ears?: (colour: string, front: boolean) => string;
  /** Spots on the trunk. */
  spots?: string;
}

/**
 * `light` and `dark` are the two ends of the gradient on trunk and head. `dark` alone also paints
 * tail and ears, and `light` the near hind leg.
 */
interface Fur {
  light: string;
  dark: string;
  /** Legs on the far side. */
  far: string;
  cream: string;
}

/** A shape of fur with its pale parts. */
const coat = (shape: string, { light, dark }: Fur, within: string): string =>
  path(shape, vertical(light, dark)) + inside(path(shape), within) + path(shape, "none", line);

/**
 * `coat` paints the fur, then the patches, and the outline last, so no patch covers the line.
 * Spots come after the cream parts in both views, which keeps mud visible on the belly.
 */
function trunk(view: View, { fur, spots = "" }: Condition): string {
  const { cream } = fur;
  if (view === "back") {
    const rump = ellipse(-34, -34, 22, 20, cream);
    return coat("M54-74C52-98-32-104-54-68C-68-36-44-16-10-18S56-40 54-74Z", fur, rump + spots);
  }
  const chest = path("M54-70C52-36 32-20 12-26C24-44 26-60 20-80Z", cream);
  const belly = ellipse(-10, -16, 40, 12, cream);
  return coat(
    "M48-66C46-92-40-92-54-62C-62-32-40-20-4-20S48-30 48-66Z",
    fur,
    chest + belly + spots,
  );
}

/**
 * `face` and `top` are added after the finished coat, so a bowl or an ice bag may reach beyond the
 * outline of the head. The back view leaves out `face` but keeps `top`.
 */
function head(view: View, { fur, face, top = "" }: Condition): string {
  const { cream } = fur;
  if (view === "back") {
    const cheek = ellipse(88, -92, 18, 22, cream);
    return (
      coat(
        "M84-108C86-144 56-154 38-154C20-154-8-144-6-108C-4-84 18-76 38-76S82-84 84-108Z",
        fur,
        cheek,
      ) + top
    );
  }
  const mask =
    path("M82-92C78-108 60-110 48-102C36-110 14-108 8-92C4-74 24-60 44-60S84-74 82-92Z", cream) +
    circle(24, -127, 5, cream) +
    circle(61, -127, 5, cream);
  const nose = ellipse(44, -96, 9, 6.5, ink) + circle(41, -98, 2.4, "#fff", { opacity: 0.8 });
  return (
    coat(
      "M84-98C88-140 54-148 36-148C18-148-16-140-12-98C-10-72 16-62 36-62S82-72 84-98Z",
      fur,
      mask,
    ) +
    nose +
    face +
    top
  );
}

/**
 * The ears are painted before the head in both views, so the head hides their lower edge. The
 * inner ear shows only from the front.
 */
const pricked = (colour: string, front: boolean): string =>
  path("M-8-116L-4-168L36-140ZM80-116L78-168L40-140Z", colour, line) +
  (front ? path("M2-130L4-152L20-140ZM72-130L71-152L56-140Z", "#8A4A20") : "");

const drooping = (colour: string): string =>
  path("M-4-126C-30-134-38-112-32-96C-16-98 0-106 12-118Z", colour, line) +
  path("M78-126C102-134 110-112 104-96C90-98 72-106 62-118Z", colour, line);

/** Drawn once for each eye; `side` points outwards. */
const pair = (draw: (x: number, side: -1 | 1) => string): string => draw(21, -1) + draw(63, 1);

/**
 * Both highlights shift to the right instead of mirroring, as if lit from one side: the eyes at 21
 * and 63 get theirs at 23 and 65.
 */
const dots = (width: number, height: number): string =>
  pair((x) => ellipse(x, -109, width, height, ink) + circle(x + 2, -113, 3, "#fff"));

const laughing =
  stroke("M34-84Q39-77 44-85Q49-77 54-84", ink, 4.5) + path("M39-80Q44-62 50-80Z", "#F0644A", fine);

/**
 * Shared by the normal and the hungry dog, so a change here recolours both.
 */
const healthy: Fur = { light: "#F9C26C", dark: "#E08F38", far: "#C97F2E", cream: "#FFF4DC" };
const mud = "#6B4A2E";

const leaf =
  path("M44-146C40-164 56-176 74-172C74-158 62-146 44-146Z", "#8FBF4A", fine) +
  stroke("M48-148L64-164", "#4A7A26", 4);

const iceBag =
  path(
    "M10-142C-4-160 20-174 38-170C58-174 76-158 66-142Q38-130 10-142Z",
    vertical("#BFE9FF", "#4C9BDC"),
    line,
  ) +
  path("M30-168L24-184H50L44-168Z", "#FFF8E6", fine) +
  stroke("M22-152Q30-160 40-160", "#fff", 5);

/**
 * The wide ink stroke below the white one leaves a rim of 3.5 on either side, (12 - 5) / 2.
 */
const thermometer =
  stroke("M52-80L86-92", ink, 12) +
  stroke("M52-80L86-92", "#FFFFFF", 5) +
  stroke("M54-81L68-86", "#E24A32", 5);

const bowl =
  path("M16-82H74L66-52Q45-42 24-52Z", vertical("#8ECDF4", "#2B73C4"), line) +
  tube("M14-80H76", "#BFE4FA", 6) +
  stroke("M34-62H56M33-65V-59M57-65V-59", "#FFF8E6", 7);

/**
 * `side` tilts the lines around the eyes. For the ill dog's eye at 21, side -1, the lid runs from
 * y -107 at the outer end to -109 at the inner one, so it droops outwards. The hungry dog's brow
 * there goes from 28,-128 down to 16,-124, which lifts the inner end. The minus before a computed
 * height is part of the path text, so the number after it must stay positive.
 */
const conditions: Record<DogState, Condition> = {
  normal: { fur: healthy, eyes: dots(7, 9), face: laughing },
  dirty: {
    fur: { light: "#DDA860", dark: "#B5773A", far: "#94602C", cream: "#E6D3B0" },
    eyes: dots(7, 9),
    face:
      laughing +
      path("M8-132C14-146 34-142 32-130C40-122 24-114 18-120C8-118 4-126 8-132Z", mud) +
      path("M64-96C74-100 80-90 72-84C66-78 58-88 64-96Z", mud),
    top: leaf,
    spots:
      ellipse(-40, -40, 20, 14, mud) +
      ellipse(-6, -74, 16, 10, mud) +
      ellipse(30, -34, 18, 12, mud) +
      ellipse(-22, -22, 12, 8, mud),
  },
  ill: {
    fur: { light: "#EBD3A2", dark: "#C9A26A", far: "#AC8656", cream: "#F7F3E4" },
    eyes: pair((x, side) =>
      stroke(`M${x - 8}-${108 + side}Q${x}-103 ${x + 8}-${108 - side}`, ink, 5.5),
    ),
    face:
      ellipse(14, -94, 8, 5, "#F0644A", { opacity: 0.5 }) +
      ellipse(72, -94, 7, 5, "#F0644A", { opacity: 0.5 }) +
      stroke("M36-82Q44-88 52-82", ink, 4.5) +
      thermometer,
    top: iceBag,
    ears: drooping,
  },
  hungry: {
    fur: healthy,
    eyes:
      dots(9, 11) +
      pair(
        (x, side) =>
          circle(x - 3, -104, 2.2, "#fff") +
          stroke(`M${x - 7 * side}-128L${x + 5 * side}-124`, ink, 4.5),
      ),
    face: bowl,
  },
};

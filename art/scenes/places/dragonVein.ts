/** The dragon that sleeps under a land: what of it has been found is lit. */
import { type Box, circle, glow, ink, path, vertical } from "../../svg";
import { fine, inked, line, shine } from "../brush";

export const veinBox: Box = [0, 0, 1000, 780];

/** By the points of a page. */
enum Found {
  /**
   * The numbers are compared with the count of open points, so their order is the order in which
   * parts light up, and each includes those before it. 0 is left for nothing found; Awake is 7.
   */
  Tail = 1,
  Claws,
  Scales,
  Spine,
  Whiskers,
  Horns,
  /** It has opened an eye. */
  Awake,
}

type Spot = readonly [x: number, y: number];

/**
 * The body runs on to step 46 beneath the head, which is painted over its end; the rows of scales
 * stop sooner, at NECK.
 */
const STEPS = 46;
/**
 * Up to this step the tail can be lit by itself; scales and fins begin after it.
 */
const TAIL_ENDS = 13;
const NECK = 40;
/** From here on they would stand in each other's way. */
const FINS_END = 33;

/** The middle of the body, from the tip of the tail to the neck. */
const middle = (step: number): Spot => {
  // Runs from 0 to 1 while the wave makes 1.4 turns and flattens from 145 to 100. Step 0 lies at
  // about 92, 558 and step 46 at about 772, 313. The tuft and the head are drawn at fixed places,
  // so they must be moved by hand if this curve changes.
  const part = step / STEPS;
  return [
    92 + 680 * part,
    470 - 155 * part + (145 - 45 * part) * Math.sin(part * Math.PI * 2.8 + 0.65),
  ];
};
/**
 * Half the thickness: 9 at the tip, about 42 at step 15, and 56 from step 30 on, where the minimum
 * stops the growth.
 */
const girth = (step: number): number => 9 + 47 * Math.sin(Math.min(1, step / 30) * (Math.PI / 2));

/** A spot beside the middle: 1 is the back, -1 the belly. */
function beside(step: number, side: number, out = 0): Spot {
  // The direction is taken from half a step before to half a step after. As x grows with each
  // step, the length is never zero.
  const [[x0, y0], [x1, y1]] = [middle(step - 0.5), middle(step + 0.5)];
  const length = Math.hypot(x1 - x0, y1 - y0);
  const [x, y] = middle(step);
  // A side between -1 and 1 lies within the body, while out adds a fixed distance whatever the
  // girth. At step 30, side -1 with out -8 gives -48: 8 inside the belly's edge.
  const far = side * girth(step) + Math.sign(side) * out;
  return [x + ((y1 - y0) / length) * far, y - ((x1 - x0) / length) * far];
}

const text = ([x, y]: Spot): string => `${x.toFixed(1)} ${y.toFixed(1)}`;
const through = (spots: Spot[]): string => spots.map(text).join("L");
/**
 * Both ends count if by divides the distance: from 14 to 40 by 2 gives 14 steps, the last being
 * 40.
 */
const steps = (from: number, to: number, by = 1): number[] =>
  Array.from({ length: Math.floor((to - from) / by) + 1 }, (_, i) => from + i * by);

/**
 * Along the back towards the head, then along the belly in reverse. Without the reversal the
 * outline would cross itself.
 */
const stretch = (from: number, to: number): string =>
  `M${through([
    ...steps(from, to).map((step) => beside(step, 1)),
    ...steps(from, to)
      .reverse()
      .map((step) => beside(step, -1)),
  ])}Z`;

const STONE = vertical("#4A6C7C", "#2C4C5E", "#1C3444");
const SKIN = vertical("#A6E6C8", "#4DB394", "#2A8270");
const GOLD = vertical("#FFEFA8", "#FFC53D", "#E08A12");
const BELLY = "#FFE9B8";
const DULL = "#5F8494";

const claw = (step: number, side: number, isLit: boolean): string => {
  // It starts 8 inside the belly, and the body, painted later, covers the joint.
  const [x, y] = beside(step, side, -8);
  const toes = [-34, 0, 34]
    .map((aside) => `M${x} ${y + 34}q${aside * 0.5} 14 ${aside} 44`)
    .join("");
  const skin = isLit ? SKIN : STONE;
  // The same toes are drawn twice, 24 wide in ink and then 12 in colour, which leaves an outline
  // of 6. Whiskers and horns are made the same way.
  return (
    line(toes, ink, 24) +
    path(`M${x - 30} ${y - 10}q-6 50 30 54q36-4 30-54Z`, skin, inked) +
    line(toes, isLit ? "#FFC53D" : DULL, 12)
  );
};

/**
 * The feet lie 6 inside the back, where the body hides them, and the tip 38 outside, leaning
 * towards the tail.
 */
const fin = (step: number, isLit: boolean): string =>
  path(
    `M${text(beside(step - 1.1, 1, -6))}L${text(beside(step - 0.9, 1, 38))}L${text(beside(step + 1.1, 1, -6))}Z`,
    isLit ? GOLD : STONE,
    fine,
  );

const tuft = (isLit: boolean): string =>
  path(
    "M112 588Q22 590 12 500Q42 532 58 512Q34 472 66 430Q74 482 104 490Q112 458 132 448Q140 540 112 588Z",
    isLit ? GOLD : STONE,
    inked,
  );

/**
 * An arc across 0.52 of the half girth, bulging towards the head.
 */
const scale = (step: number, side: number): string => {
  const [from, to] = [beside(step, side - 0.26), beside(step, side + 0.26)];
  const [x, y] = beside(step + 0.9, side);
  return `M${text(from)}Q${x.toFixed(1)} ${y.toFixed(1)} ${text(to)}`;
};

const whiskers = (isLit: boolean): string => {
  const ways = "M930 318Q985 330 975 250M926 340Q1000 396 950 440M842 372Q846 440 790 452";
  return line(ways, ink, 20) + line(ways, isLit ? "#FFC53D" : DULL, 9);
};

const horns = (isLit: boolean): string => {
  const ways =
    "M800 176Q776 104 706 92M768 128Q736 144 716 138M846 168Q852 92 800 40M838 108Q872 96 876 68";
  return line(ways, ink, 32) + line(ways, isLit ? "#FFE38A" : DULL, 19);
};

function head(found: number): string {
  // The head's skin lights up with the body's, while horns, whiskers and eye each wait for their
  // own point.
  const isLit = found >= Found.Scales;
  const isAwake = found >= Found.Awake;
  return (
    horns(found >= Found.Horns) +
    path(
      "M716 280Q690 220 742 196Q760 148 830 160Q890 164 904 220Q962 226 956 286Q958 330 900 336Q880 388 806 380Q736 372 716 280Z",
      isLit ? SKIN : STONE,
      inked,
    ) +
    path("M804 318Q860 350 944 304Q946 330 900 336Q882 384 812 378Z", isLit ? BELLY : DULL, fine) +
    path(
      "M716 246Q664 262 650 220Q690 224 704 196Q676 182 690 150Q728 160 752 186Z",
      isLit ? GOLD : STONE,
      fine,
    ) +
    circle(930, 254, 8, ink) +
    (isAwake
      ? glow(838, 240, 90, 90, "#FFE38A", 0.9) +
        circle(838, 240, 30, "#FFFBE0", inked) +
        circle(846, 242, 14, ink) +
        circle(851, 236, 5, "#fff")
      : line("M810 246Q838 268 866 244", ink, 9)) +
    whiskers(found >= Found.Whiskers)
  );
}

/** So many of a page's seven points are open. */
export function dragonVein(found: number): string {
  const has = (part: Found) => found >= part;
  const isWhole = has(Found.Awake);
  // The middle row is a step ahead of the two outer ones, so that the scales interlock.
  const scales = steps(TAIL_ENDS + 1, NECK, 2)
    .flatMap((step) => [scale(step, 0.45), scale(step + 1, 0), scale(step, -0.45)])
    .join("");
  // The glow grows from 0.12 with nothing found to 0.54 with all seven. Claws and fins come before
  // the body, which covers their roots. With one or two points, the lit tail is laid over a body
  // of stone; from three on, the whole body is lit and needs no such piece.
  return (
    glow(500, 400, 500, 370, isWhole ? "#FFB25A" : "#4DB394", 0.12 + found * 0.06) +
    [23, 38].map((step) => claw(step, -1, has(Found.Claws))).join("") +
    steps(TAIL_ENDS + 2, FINS_END, 3)
      .map((step) => fin(step, has(Found.Spine)))
      .join("") +
    tuft(has(Found.Tail)) +
    path(stretch(0, STEPS), has(Found.Scales) ? SKIN : STONE, inked) +
    (has(Found.Tail) && !has(Found.Scales) ? path(stretch(0, TAIL_ENDS), SKIN, inked) : "") +
    line(scales, has(Found.Scales) ? "#1F6A5A" : "#23404F", 5, { opacity: 0.8 }) +
    head(found) +
    shine(764, 214)
  );
}

/*
 * Draws ears, skin, cheeks, mouth and beard as one string and the eyes as another, both from a
 * look and a mood. `eyes` and `face` read the same table of expressions, so a caller has to give
 * both the same mood for them to match. Old people are the exception: when calm they get the glad
 * eyes but keep the calm mouth.
 */
import { circle, ellipse, ink, path, vertical } from "../svg";
import type { Look } from "./look";
import { fine, line, stroke } from "./puppet";

export type Mood = "calm" | "glad" | "stern" | "startled";

const skin = vertical("#FFE6C4", "#F6C08E");

/** Drawn once for each eye; `side` points outwards. */
const pair = (draw: (side: -1 | 1, x: number) => string): string => draw(-1, -11) + draw(1, 29);

const dots = (width: number, height: number): string =>
  pair((_, x) => ellipse(x, -168, width, height, ink) + circle(x + 2.5, -172, 3.2, "#fff"));

const smile = stroke("M2-149Q9-142 16-149", ink, 5);

/**
 * The inner ends are lower, which makes the look stern: at the left eye, x -11 and side -1, the
 * brow runs from -2,-177 up to -20,-185.
 */
const frown = pair((side, x) => stroke(`M${x - 9 * side}-177L${x + 9 * side}-185`, ink, 6));

const drop = path("M-44-206C-34-192-34-182-44-182S-54-192-44-206Z", "#A9DDF4", fine);

const expressions: Record<Mood, { eyes: string; mouth: string }> = {
  calm: { eyes: dots(8, 10.5), mouth: smile },
  glad: {
    eyes: pair((_, x) => stroke(`M${x - 9}-164Q${x}-178 ${x + 9}-164`, ink, 6)),
    mouth: path("M-3-152Q9-156 21-152Q19-136 9-136T-3-152Z", "#A62A1A", fine),
  },
  stern: { eyes: dots(8, 9) + frown, mouth: stroke("M2-146Q9-150 16-146", ink, 5) },
  startled: { eyes: dots(9.5, 13) + drop, mouth: ellipse(9, -145, 5, 7, "#A62A1A", fine) },
};

const lashes = pair((side, x) =>
  stroke(`M${x + 15 * side}-171L${x + 8 * side}-169Q${x + 8 * side}-178 ${x}-178`, ink, 4),
);

/** The eyes are a piece of their own, so that figures blink. */
export function eyes({ sex, age }: Look, mood: Mood = "calm"): string {
  const shown = age === "old" && mood === "calm" ? "glad" : mood;
  // Lashes are placed around open eyes and would not fit the glad arcs. `!age` leaves them to
  // grown women who are not old.
  const lashed = sex === "female" && !age && shown !== "glad";
  return expressions[shown].eyes + (lashed ? lashes : "");
}

const cheek = (x: number, width: number): string =>
  ellipse(x, -152, width, 6, "#F58E6C", { opacity: 0.6 });

const snow = vertical("#FFFFFF", "#CFD8DA");

const beard =
  path(
    "M-47-158C-38-146-20-152 9-148C36-152 44-148 51-160C55-126 34-102 12-82C-18-98-50-122-47-158Z",
    snow,
    line,
  ) +
  path(
    "M9-154C-2-162-20-157-28-143C-14-139 2-145 9-150C16-145 32-139 44-143C38-157 20-162 9-154Z",
    snow,
    fine,
  );

/** Long hair covers the ears. */
export const ear = ({ sex }: Look, x: number): string =>
  sex === "male" ? circle(x, -166, 10, "#FBCFA0", line) : "";

/**
 * Order matters: the ear comes first so that the head covers its inner half, the cheeks lie
 * between the skin and its outline, and the beard covers the lower face last.
 */
export const face = (look: Look, mood: Mood = "calm"): string =>
  ear(look, -52) +
  circle(0, -182, 55, skin) +
  cheek(-27, 9) +
  cheek(39, 7) +
  circle(0, -182, 55, "none", line) +
  expressions[mood].mouth +
  (look.age === "old" && look.sex === "male" ? beard : "");

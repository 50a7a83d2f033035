import { at, circle, ellipse, ink, outline, path, vertical } from "../svg";
import { front } from "./coat";
import type { Look } from "./look";
import { limb, type Limb } from "./puppet";

const line = (width: number) => outline(ink, width);

const eyeDrawings = {
  dot: ellipse(0, 0, 9, 12, ink) + circle(2.6, -4.6, 3.8, "#fff") + circle(-3, 5, 1.7, "#fff"),
  big:
    ellipse(0, 0, 14, 16, "#fff", line(4)) +
    ellipse(2, 1, 9, 11, ink) +
    circle(5, -4, 3.8, "#fff") +
    circle(-1, 5, 1.7, "#fff"),
  happy: path("M-10 5Q0-10 10 5", "none", line(6)),
  wicked:
    path("M-16-9L12-1Q12 13-1 13Q-14 12-16-9Z", vertical("#FFB52E", "#FFF07A"), line(4)) +
    ellipse(0, 5, 3.4, 7, ink) +
    path("M-17-12L13-3", "none", line(7)),
};

/** Two eyes, the far one a little narrower, as the face is turned to the right. */
export function eyes(look: Look, x: number, y: number, gap: number, size = 1): Limb {
  const eye = eyeDrawings[look.enemy ? "wicked" : look.eyes];
  const far = look.enemy ? -0.9 : 0.9; // wicked eyes slant towards the nose
  const grown = size * (look.stage === 1 ? 1.15 : 1);
  const pair =
    at(x - gap, y, eye, { scale: grown }) + at(x + gap, y, eye, { scale: [far * grown, grown] });
  return limb("eyes", [x, y], front(look, pair));
}

/** Eyes for dark holes and stalks, where a dot would not be seen. */
export const wideEyes = (look: Look, x: number, y: number, gap: number, size = 1): Limb =>
  eyes({ ...look, eyes: "big" }, x, y, gap, size);

export const cheeks = (look: Look, x: number, y: number, gap: number): string =>
  look.enemy || look.back
    ? ""
    : ellipse(x - gap, y, 9, 6, "#FF6F5A", { opacity: 0.5 }) +
      ellipse(x + gap * 0.86, y, 7, 6, "#FF6F5A", { opacity: 0.5 });

const fangs = path("M-15 2L-10 15L-4 0ZM15 2L10 15L4 0Z", "#fff", line(3));

/** A mouth in a bare face. */
export function mouth(look: Look, x: number, y: number, colour = ink): string {
  if (look.back) return "";
  const lip = { ...line(4.5), stroke: colour };
  return at(
    x,
    y,
    look.enemy
      ? path("M-19 6Q0-6 19 6", "none", lip) + fangs
      : path("M-10 0Q0 10 10 0", "none", lip),
  );
}

/** Nose and mouth of whatever has fur. */
export function snout(look: Look, x: number, y: number): string {
  if (look.back) return "";
  return at(
    x,
    y,
    path("M-9-3Q0-7 9-3Q7 4 0 7Q-7 4-9-3Z", ink) +
      ellipse(-2, -2.4, 3, 1.5, "#fff") +
      (look.enemy
        ? path("M-20 20Q0 8 20 20", "none", line(4.5)) + at(0, 14, fangs)
        : path("M-11 12Q-6 19 0 12Q6 19 11 12M0 6V12", "none", line(4.5))),
  );
}

/** A box that opens when the right antique lies in its front. Its feet stand on 0, 0. */
import {
  type Box,
  circle,
  ellipse,
  glow,
  ink,
  inside,
  outline,
  path,
  rect,
  vertical,
} from "../svg";
import { bronze, cinnabar, disc, gold, line, type Material, material } from "./brush";

/**
 * The feet stand at y 0 and y grows downwards, so 30 units are left below them: the ground shadow,
 * centred at 6 with a half height of 22, ends at 28.
 */
export const bodyBox: Box = [-300, -300, 600, 330];
/**
 * Measured from the lid's own hinge at 0, 0, not from the feet of the body.
 */
export const lidBox: Box = [-310, -130, 620, 140];
export const beamBox: Box = [-420, -640, 840, 660];

/** The middle of the hollow for the antique, above the feet. */
export const HOLLOW = { y: -138, radius: 92 };
/** Where the lid lies. */
export const LID = -268;

const bamboo = material("#EBD58C", "#C29A4B", "#8A6327");
const kinds: Material[] = [bamboo, bronze, cinnabar];
/**
 * Kinds count from 1 and go round: 4 gives 3 % 3 = 0, bamboo again. A kind of 0 would give index
 * -1 and no material.
 */
const kindOf = (kind: number): Material => kinds[(kind - 1) % kinds.length];
const INK = outline(ink, 8);

/**
 * With `turned` at 1 the fitting spreads to the right of x, with -1 to the left: from -266 it ends
 * at -202, from 266 at 202.
 */
const corner = (x: number, turned: number): string =>
  path(`M${x} -18V-84Q${x + turned * 40}-74 ${x + turned * 64}-18Z`, gold.fill, outline(ink, 6));

export function boxBody(kind: number): string {
  const { fill, dark, light } = kindOf(kind);
  const front = rect(-270, -270, 540, 262, 26, fill, INK);
  const grain = [-210, -150, 150, 210].map((x) => line(`M${x}-262V-16`, dark, 5));
  // Eight studs, 45 degrees apart, at radius 108: between the edge of the hollow at 92 and that of
  // the ring at 126. For i = 2 the turn is a quarter circle, which puts the stud at 0, -30.
  const notches = Array.from({ length: 8 }, (_, i) => {
    const turn = (i * Math.PI) / 4;
    const [x, y] = [Math.cos(turn) * 108, HOLLOW.y + Math.sin(turn) * 108];
    return disc(x, y, 9, gold.fill, 4);
  });
  return (
    ellipse(0, 6, 290, 22, ink, { opacity: 0.4 }) +
    rect(-230, -22, 70, 34, 10, dark, outline(ink, 7)) +
    rect(160, -22, 70, 34, 10, dark, outline(ink, 7)) +
    front +
    inside(
      rect(-266, -266, 532, 254, 22, ink),
      grain.join("") + rect(-270, -270, 540, 22, 0, light, { opacity: 0.6 }),
    ) +
    corner(-266, 1) +
    corner(266, -1) +
    circle(0, HOLLOW.y, 126, dark, INK) +
    notches.join("") +
    circle(0, HOLLOW.y, HOLLOW.radius, vertical("#0B1D29", "#1F4860"), outline(ink, 7)) +
    circle(0, HOLLOW.y, HOLLOW.radius - 12, "none", {
      ...outline("#5E9BB2", 4),
      opacity: 0.6,
    })
  );
}

/** Its hinge is its lower edge. */
export function boxLid(kind: number): string {
  // Body and lid look up their material separately, so both need the same kind to match.
  const { fill, light, dark } = kindOf(kind);
  return (
    path("M-292 0Q-300-84-214-112H214Q300-84 292 0Z", fill, INK) +
    path("M-262-30Q-250-78-200-92H120", "none", { ...outline(light, 9), opacity: 0.8 }) +
    rect(-292, -24, 584, 26, 8, gold.fill, outline(ink, 6)) +
    [-180, 180].map((x) => line(`M${x}-104V-26`, dark, 6)).join("") +
    rect(-44, -56, 88, 58, 14, gold.fill, outline(ink, 7)) +
    disc(0, -28, 12, "#7A4410", 5)
  );
}

/** What rises from the open box. */
export const boxBeam = (): string =>
  path("M-210 0L-400-620H400L210 0Z", vertical([0, "#FFE9A8", 0], [1, "#FFD36B", 0.75])) +
  glow(0, 0, 260, 120, "#FFE08A", 0.9);

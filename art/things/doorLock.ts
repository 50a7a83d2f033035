/** A door that is locked with many keys: its leaves, the turning lock, keyholes, shutters and keys. */
import { at, type Box, circle, ink, inside, outline, path, rect, vertical } from "../svg";
import { bronze, copper, disc, gold, iron, line, shape } from "./brush";

export const leafBox: Box = [0, -740, 440, 1480];
export const lockBox: Box = [-270, -270, 540, 540];
export const holeBox: Box = [-70, -70, 140, 140];
export const keyBox: Box = [-70, -100, 140, 200];

const INK = outline(ink, 7);

/** Marks that tell the keys apart without their colours; a keyhole has that of its key. */
const marks = [
  "M0-20A20 20 0 1 1-.1-20Z",
  "M-17-17H17V17H-17Z",
  "M0-22L21 15H-21Z",
  "M0-24L20 0L0 24L-20 0Z",
  "M0 20Q-26 2-20-10Q-12-24 0-10Q12-24 20-10Q26 2 0 20Z",
  "M6-22Q-20-18-20 2Q-18 22 8 22Q-6 14-6 0Q-6-14 6-22Z",
  "M0-24L7-8L24-7L11 5L15 22L0 13L-15 22L-11 5L-24-7L-7-8Z",
  "M-7-22H7V-7H22V7H7V22H-7V7H-22V-7H-7Z",
];
const markOf = (number: number): string => marks[(number - 1) % marks.length];

/** The right leaf; the left one is its mirror. Its hinge is at the far edge. */
export function doorLeaf(): string {
  const planks = [88, 176, 264, 352];
  const band = (y: number): string =>
    rect(0, y - 46, 440, 92, 0, vertical("#8AB4C0", "#4C7C8E", "#27495B"), INK) +
    [50, 150, 250, 350].map((x) => disc(x, y, 16, gold.fill, 5)).join("");
  return (
    rect(3, -736, 434, 1472, 10, vertical("#8B5A35", "#6C4125", "#472816"), INK) +
    planks.map((x) => line(`M${x}-730V730`, "#3A2012", 7)).join("") +
    planks
      .map((x, i) => line(`M${x - 40}${-600 + i * 90}q14 180 0 ${300 - i * 30}`, "#8F6140", 5))
      .join("") +
    band(-560) +
    band(560) +
    rect(3, -736, 434, 1472, 10, "none", INK)
  );
}

/** It turns on by a notch for each key. */
export function lockDisc(): string {
  const teeth = Array.from({ length: 24 }, (_, i) =>
    at(0, 0, rect(-16, -262, 32, 40, 7, bronze.fill, outline(ink, 6)), { rotate: i * 15 }),
  );
  const studs = Array.from({ length: 12 }, (_, i) =>
    at(0, 0, disc(0, -128, 8, gold.fill, 4), { rotate: i * 30 }),
  );
  return (
    teeth.join("") +
    circle(0, 0, 236, bronze.fill, INK) +
    circle(0, 0, 214, "none", { stroke: "#CDEFDF", "stroke-width": 5, opacity: 0.5 }) +
    circle(0, 0, 150, vertical("#3C7468", "#1E4A42"), INK) +
    studs.join("") +
    circle(0, 0, 100, copper.fill, INK) +
    path("M0-76L16-30H-16Z", gold.fill, outline(ink, 5)) +
    circle(0, 0, 30, gold.fill, INK) +
    circle(0, 0, 10, ink)
  );
}

export const keyhole = (number: number, colour: string): string =>
  circle(0, 4, 64, ink, { opacity: 0.35 }) +
  disc(0, 0, 60, colour, 7) +
  circle(0, 0, 46, vertical("#14313F", "#0B1D29"), outline(ink, 5)) +
  path(markOf(number), colour, { ...outline(ink, 4), opacity: 0.85 });

/** Over a keyhole that waits for other keys. */
export const shutter = (): string =>
  disc(0, 0, 60, iron.fill, 7) +
  inside(
    circle(0, 0, 56, ink),
    [-36, -12, 12, 36].map((y) => line(`M-60 ${y}H60`, "#3E5562", 5)).join("") +
      path("M-60-30L-10-60H20L-60 0Z", "#FFFFFF", { opacity: 0.25 }),
  );

export function key(number: number, colour: string): string {
  const wards = number % 2 ? "M9 46H34V60H9ZM9 68H26V82H9Z" : "M9 40H28V52H9ZM9 60H36V82H9Z";
  return (
    shape(`M-9-10H9V90H-9Z`, colour, 12) +
    shape(wards, colour, 7) +
    rect(-9, -12, 18, 100, 5, colour) +
    line("M-3 0V80", "#FFFFFF", 4).replace("/>", ' opacity="0.5"/>') +
    disc(0, -46, 44, colour, 7) +
    circle(0, -46, 34, "#FFFFFF", { opacity: 0.35 }) +
    at(0, -46, path(markOf(number), "#FFF8E6", outline(ink, 4)))
  );
}

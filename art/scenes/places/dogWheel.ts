/** The prize wheel in the dog's home, in pieces: its face turns, its hub stays. */
import { type Quality, qualities } from "../../parts";
import { at, type Box, circle, glow, ink, outline, path, vertical } from "../../svg";
import { cinnabar, fine, gold, inked } from "../brush";
import { pawPrint } from "../props/paw";

export const SLOTS = 10;
const RADIUS = 400;
const ANGLE = (2 * Math.PI) / SLOTS;

export const hubBox: Box = [-150, -210, 300, 360];
export const sectorBox: Box = [-140, -410, 280, 410];
export const rimBox: Box = [-150, -462, 300, 90];
export const collarBox: Box = [-44, -14, 88, 66];
export const foamBox: Box = [-50, -50, 100, 100];

const spot = (angle: number, radius: number): string =>
  `${(Math.sin(angle) * radius).toFixed(1)} ${(-Math.cos(angle) * radius).toFixed(1)}`;

/** A tenth of the rim with its two lamps, above the middle. It stands still. */
export function wheelRim(): string {
  const half = ANGLE / 2 + 0.004;
  const arc = (radius: number, colour: string, width: number) =>
    path(`M${spot(-half, radius)}A${radius} ${radius} 0 0 1 ${spot(half, radius)}`, "none", {
      stroke: colour,
      "stroke-width": width,
    });
  const lamp = (angle: number, colour: string) => {
    const [x, y] = spot(angle, 428).split(" ").map(Number);
    return circle(x, y, 13, colour, fine);
  };
  return (
    arc(428, ink, 66) +
    arc(428, "#CF3D27", 50) +
    arc(407, "#F0BC4E", 5) +
    lamp(-ANGLE / 4, "#FFF3C4") +
    lamp(ANGLE / 4, "#FFC53D")
  );
}

/** One slot's ground, upwards from the middle, in the colour of its prize. */
export function wheelSector(quality: Quality): string {
  const { light, dark } = qualities[quality];
  const half = ANGLE / 2;
  const slice = `M0 0L${spot(-half, RADIUS)}A${RADIUS} ${RADIUS} 0 0 1 ${spot(half, RADIUS)}Z`;
  return (
    path(slice, vertical(light, "#FFF6E0", "#F3E0B8"), outline("#8E4E24", 6)) +
    path(
      `M${spot(-half * 0.9, RADIUS - 10)}A${RADIUS - 10} ${RADIUS - 10} 0 0 1 ${spot(half * 0.9, RADIUS - 10)}`,
      "none",
      { ...outline(dark, 9), opacity: 0.75 },
    )
  );
}

/** The hub with its pointer, which looks upwards. */
export const wheelHub = (): string =>
  path("M-34 -84L0 -196L34 -84Z", gold, inked) +
  circle(0, 8, 112, ink, { opacity: 0.3 }) +
  circle(0, 0, 110, cinnabar, inked) +
  circle(0, 0, 84, gold, fine) +
  at(0, 6, pawPrint("#8E4E24"), { scale: 1.5 });

/** For the dog's neck, around its joint: 1 is the red one with a tag, 2 has bells. */
export function dogCollar(id: number): string {
  const band = path("M30 -6Q0 10 -34 -6L-36 6Q0 24 32 6Z", id === 2 ? "#FFC53D" : "#F0482F", fine);
  if (id !== 2) return band + path("M-8 12H12V34L2 42L-8 34Z", "#FFF3C4", fine);
  return band + [-20, 2, 22].map((x) => circle(x, x === 2 ? 20 : 14, 9, "#FFE88C", fine)).join("");
}

export const foam = (): string =>
  circle(0, 0, 44, "#FFFFFF", { opacity: 0.42 }) +
  circle(0, 0, 44, "none", { ...outline("#FFFFFF", 5), opacity: 0.85 }) +
  glow(-14, -16, 18, 16, "#FFFFFF", 0.95);

/** The lanterns that are joined in pairs, the slabs in which they stand, and the light between them. */
import { at, type Box, circle, ellipse, glow, ink, outline, path, rect, vertical } from "../svg";
import {
  azure,
  bone,
  cinnabar,
  copper,
  gold,
  jade,
  line,
  type Material,
  material,
  rose,
  shape,
} from "./brush";

/** One cell of the board. */
export const slabBox: Box = [-92, -92, 184, 184];

const moon = material("#FFFFFF", "#D9EEF4", "#8FB9C9");
const plum = material("#F3D9FF", "#B07AF0", "#6A3DB0");

/** What the light of each kind is made of, by element type from 1. */
const lights: Material[] = [cinnabar, azure, gold, jade, plum, rose, copper, moon];
const lightOf = (type: number): Material => lights[(type - 1) % lights.length];

/** Cap, hook and tassel, which all of them have. */
const hung = (top: number, bottom: number, body: string): string =>
  line(`M0 ${bottom}V${bottom + 20}`, ink, 12) +
  line(`M0 ${bottom}V${bottom + 20}`, gold.main, 5) +
  body +
  rect(-17, top - 9, 34, 13, 5, gold.fill, outline(ink, 5)) +
  rect(-15, bottom - 5, 30, 12, 5, gold.fill, outline(ink, 5));

const ribs = (...lines: string[]): string =>
  lines.reduce((all, d) => all + path(d, "none", { ...outline(ink, 3), opacity: 0.45 }), "");

/** Each kind has a shape of its own, so that colours need not be told apart. */
const bodies: ((light: Material) => string)[] = [
  ({ fill }) =>
    hung(-42, 40, shape("M-22-40H22Q50-34 50-2Q50 34 22 40H-22Q-50 34-50-2Q-50-34-22-40Z", fill)) +
    ribs("M-18-38Q-32 0-18 38", "M18-38Q32 0 18 38"),
  ({ fill }) =>
    hung(-44, 38, shape("M-38-38H38L50-4L34 38H-34L-50-4Z", fill)) +
    ribs("M-50-4H50", "M-14-38L-18-4L-12 38", "M14-38L18-4L12 38"),
  ({ fill }) =>
    shape("M0-54L15-20L52-17L24 8L33 44L0 25L-33 44L-24 8L-52-17L-15-20Z", fill) +
    circle(0, 0, 11, "#FFFBE6", { opacity: 0.9 }),
  ({ fill, light }) =>
    shape(
      "M-52 10Q-50-22-30-26Q-20-50 0-52Q20-50 30-26Q50-22 52 10Q30 40 0 40Q-30 40-52 10Z",
      fill,
    ) +
    path("M0-50Q22-14 0 38Q-22-14 0-50Z", light, outline(ink, 4)) +
    ribs("M-30-24Q-34 10-8 36", "M30-24Q34 10 8 36"),
  ({ fill }) =>
    hung(
      -46,
      44,
      shape(
        "M0-44Q26-42 25-22Q24-8 17-4Q44 4 42 22Q38 44 0 44Q-38 44-42 22Q-44 4-17-4Q-24-8-25-22Q-26-42 0-44Z",
        fill,
      ),
    ),
  ({ fill, light }) =>
    shape(
      "M-56-22L-30-4Q-10-34 22-30Q52-22 54 4Q50 32 18 34Q-10 36-30 10L-56 30Q-48 4-56-22Z",
      fill,
    ) +
    path("M2-28Q-8 2 6 33", "none", outline(ink, 4)) +
    circle(30, -6, 8, light, outline(ink, 4)),
  ({ fill, light }) =>
    shape("M-40-20H40V24Q40 40 24 40H-24Q-40 40-40 24Z", fill) +
    shape("M-54-18Q-30-26-24-48H24Q30-26 54-18Z", cinnabar.fill) +
    path("M-14 40V12Q0-4 14 12V40Z", light, outline(ink, 4)),
  ({ fill }) =>
    shape("M14-52Q-46-44-46 2Q-44 46 10 50Q34 50 46 32Q6 36-2 2Q-4-32 14-52Z", fill) +
    circle(26, -14, 7, gold.main, outline(ink, 3)),
];

export function lantern(type: number): string {
  const light = lightOf(type);
  return (
    glow(0, 0, 88, 88, light.light, 0.55) +
    at(0, -4, bodies[(type - 1) % bodies.length](light)) +
    ellipse(-16, -22, 9, 13, "#FFFFFF", { opacity: 0.45 })
  );
}

/** Cold stone, worn in the middle. */
export const slab = (): string =>
  rect(-89, -89, 178, 178, 22, "#0B1D29") +
  rect(-86, -88, 172, 166, 20, vertical("#3B7188", "#2A5A71", "#1F4860")) +
  rect(-86, -88, 172, 166, 20, "none", { stroke: "#5E9BB2", "stroke-width": 3, opacity: 0.55 }) +
  circle(0, -4, 46, "#173C50", { opacity: 0.55 }) +
  circle(0, -1, 46, "none", { stroke: "#5E9BB2", "stroke-width": 3, opacity: 0.35 });

const WIDTH = 46;

/** `end` comes from the top into the middle, `corner` joins top and right, `straight` top and bottom. */
const ways = {
  end: "M0-130V0",
  straight: "M0-92V92",
  corner: "M0-92V-26Q0 0 26 0H92",
} as const;
export type Way = keyof typeof ways;

/** A band of light. Its ends are cut off at the cell's edge, where the next one goes on. */
export function lightBand(way: Way, type: number): string {
  const { light, main } = lightOf(type);
  const d = ways[way];
  const band = (colour: string, width: number, opacity = 1) =>
    path(d, "none", {
      stroke: colour,
      "stroke-width": width,
      "stroke-linecap": way === "end" ? "round" : "butt",
      opacity,
    });
  return (
    band(main, WIDTH + 26, 0.25) +
    band(ink, WIDTH + 10) +
    band(main, WIDTH) +
    band(light, WIDTH * 0.5, 0.9) +
    band(bone.light, WIDTH * 0.16)
  );
}

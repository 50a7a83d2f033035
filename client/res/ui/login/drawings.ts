/*
 * Builds the login screen's pictures as SVG text: the temple, the game's name, the age sign and a
 * shadow. Each is a Drawing with a key, a box and a function that draws on demand.
 */
import { colours, font } from "../../../../art/parts";
import { login } from "../../../../art/scenes/places/login";
import { screen } from "../../../../art/scenes/places/scenery";
import {
  at,
  type Box,
  element,
  ellipse,
  ink,
  outline,
  rect,
  svg,
  vertical,
} from "../../../../art/svg";
import type { Drawing } from "../../../../engine";

export const PACKAGE = "login";

/**
 * The name goes into the key, so two drawings here must not share one.
 */
const drawing = (name: string, box: Box, draw: () => string): Drawing => ({
  key: `login ${name}`,
  box,
  // Nothing is drawn until this is called.
  svg: () => svg(draw(), box),
});

/** Not by its address, which would bring every other place of the game along. */
export const temple: Drawing = { ...drawing("temple", screen, login), size: [1080, 2160] };

/** One character of the game's name: its shadow, its dark side, its red rim and its gold face. */
function carved(character: string): string {
  const gold = vertical([0, "#FFFCEA"], [0.45, "#FFE594"], [0.55, "#FFC53D"], [1, "#F0901C"]);
  // The stroke is painted before the fill, so just its outer half shows: a width of 12 gives a rim
  // of 6.
  const layer = (y: number, fill: string, rim: string, width: number, opacity?: number) =>
    element(
      "text",
      {
        y,
        fill,
        opacity,
        "font-family": font,
        "font-size": 350,
        "font-weight": 700,
        "text-anchor": "middle",
        "paint-order": "stroke",
        ...outline(rim, width),
      },
      character,
    );
  // The order is from back to front. The red layer shows 19 around the letter and the gold one
  // covers 6 of it, leaving a red band of 13.
  return (
    layer(144, ink, ink, 60, 0.35) +
    layer(136, "#7A2213", "#4C0F08", 54) +
    layer(128, "#B8301F", "#B8301F", 38) +
    layer(128, gold, "#7A2213", 12)
  );
}

export const logo = drawing(
  "logo",
  [0, 0, 820, 480],
  () => at(236, 220, carved("探"), { rotate: -4 }) + at(586, 246, carved("宝"), { rotate: 3 }),
);

export const ageSign = drawing(
  "age sign",
  [0, 0, 144, 156],
  () =>
    rect(4, 10, 136, 144, 18, ink, { opacity: 0.3 }) +
    rect(4, 4, 136, 144, 18, vertical("#FFFDF4", "#E2F1EA"), outline(ink, 6)) +
    rect(14, 14, 116, 72, 12, vertical(colours.jade[1], colours.jade[2])),
);

/**
 * Where the ellipses overlap their opacities add up to about 0.52, as 1 - 0.77 × 0.62, and fall to
 * 0.23 at the rim.
 */
export const groundShadow = drawing(
  "shadow",
  [0, 0, 160, 44],
  () =>
    ellipse(80, 22, 80, 22, ink, { opacity: 0.23 }) +
    ellipse(80, 22, 58, 15, ink, { opacity: 0.38 }),
);

import { type Box, ellipse, glow, radial, svg } from "../../../../art/svg";
import { type Drawing, packagePictures } from "../../../../engine";
import { signURL } from "../VQCommon";

export const PACKAGE = "VQMain";

const SQUARE: Box = [0, 0, 256, 256];

const softDrawing = (name: string, draw: () => string): Drawing => ({
  key: `${PACKAGE} ${name}`,
  box: SQUARE,
  soft: true,
  svg: () => svg(draw(), SQUARE),
});

/** White, to be tinted. */
export const halo = softDrawing("halo", () => glow(128, 128, 128, 128, "#FFFFFF"));

/** Clear in the middle and dark at the edges, at whatever size. */
export const vignette = softDrawing("vignette", () =>
  ellipse(
    128,
    128,
    182,
    182,
    radial([0.42, "#050D14", 0], [0.74, "#050D14", 0.4], [1, "#050D14", 0.8]),
  ),
);

/** The pictures in the bubbles of the quick stamina spend. */
const hintPictures: Record<string, string | undefined> = {
  equip: signURL("equipment"),
  merchant: signURL("stall"),
  boss: signURL("boss"),
};

packagePictures(PACKAGE, (item) => hintPictures[item]);

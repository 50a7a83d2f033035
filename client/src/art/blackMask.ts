import { type Box, rect, svg, vertical } from "../../../art/svg";
import type { Drawing } from "../../../engine/res/drawing";

const SCREEN: Box = [0, 0, 1080, 2160];

/** Every start asks for it, so it lies apart from the places and brings none of them along. */
export const blackMask = (): Drawing => ({
  key: "night",
  box: SCREEN,
  soft: true,
  svg: () => svg(rect(...SCREEN, 0, vertical("#0B1C28", "#06111A")), SCREEN),
});

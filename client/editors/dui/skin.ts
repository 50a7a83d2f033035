/** The look of the debug UI: the game's paper and gold, plain enough to be drawn every frame. */
import { makeFontName } from "../../src/module/combat/core/font";

const FONT = "Arial";
/**
 * Besides the default font, this sets the base for scaled fonts and the height by which text is
 * centred in boxes of fixed size.
 */
const FONT_SIZE = 28;
const INK = "#3a2c1e";
const LINE = "#8a6a3c";
/**
 * Fills buttons and selects under the pointer, and selects that are chosen, so those two states
 * look the same on a select.
 */
const GOLD = "#ffd168";
const LIGHT = "#fffdf6";

export type DuiSkin = ReturnType<typeof makeSkin>;

/**
 * Builds a new object at each call. It has to stay writable, since `beginCompact` sets the gaps
 * and the group's borders to 0 in it and `endCompact` puts them back.
 */
export function makeSkin() {
  return {
    fontName: FONT,
    fontSize: FONT_SIZE,
    defaultFont: makeFontName(FONT, FONT_SIZE),
    labelColor: INK,
    xGap: 12,
    yGap: 10,
    button: {
      extendX: 16,
      extendY: 8,
      colorNormal: "#f4dca6",
      colorHot: GOLD,
      colorBorder: LINE,
      colorText: "#5c3d12",
    },
    select: {
      extendX: 12,
      extendY: 8,
      colorNormal: LIGHT,
      colorHot: GOLD,
      colorBorder: "#d9c7a0",
      borderSize: 1,
      colorText: INK,
    },
    checker: {
      size: 22,
      extendSize: 11,
      colorBG: LIGHT,
      colorBorder: LINE,
      borderSize: 2,
      colorNormal: "#c8551f",
      colorHot: "#f0801c",
    },
    fold: {
      height: 48,
      iconSize: 18,
      padding: 14,
      colorBG: "#e6d3a8",
      colorBorder: LINE,
      borderSize: 1,
      colorText: INK,
      colorOpen: "#c8551f",
      colorClose: "#9b8a6c",
    },
    group: {
      extendX: 16,
      extendY: 12,
      colorBG: "#f7eedb",
      colorBorder: LINE,
      scrollBarSize: 14,
    },
    tips: { shadowOffset: 6, shadowColor: "#00000055" },
    editor: { width: 420 },
  };
}

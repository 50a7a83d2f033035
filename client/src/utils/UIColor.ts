import { onDark, onPaper } from "../../../art/parts/theme";

/** Text colours by what they say, for text on paper; the `_ON_DARK` ones for scenes and tips. */
export const UIColor = {
  MAIN: onPaper.main,
  GREEN: onPaper.gain,
  RED: onPaper.warning,
  GRAY: onPaper.doneSecond,
  WHITE: onDark.main,
  YELLOW: onDark.value,
  GREEN_ON_DARK: onDark.gain,
  RED_ON_DARK: onDark.lacking,
} as const;

import { at, circle, path, vertical } from "../svg";
import type { Wings } from "./look";
import { both, fine, line, stroke } from "./puppet";

/** The right wing, from the shoulder at 0, 0. */
const single: Record<Wings, string> = {
  feather:
    path(
      "M6-6C30-70 88-104 140-92C136-76 130-68 120-60C128-58 130-54 132-48C124-34 112-28 100-26C106-22 106-16 106-10C94 4 78 6 66 4C68 10 66 16 62 20C40 26 18 18 6 14Z",
      vertical("#FFFFFF", "#9CC3D6"),
      line,
    ) + stroke("M40-30Q70-62 112-74M40-14Q70-36 100-42M38 0Q58-12 76-14", "#7FA9BE", 4),
  paper:
    path(
      "M4-8L58-92Q112-104 158-86Q134-66 136-42Q112-46 100-18Q78-28 62 6Q42-10 22 20Z",
      vertical("#FFF8DC", "#F5B85E"),
      line,
    ) +
    path("M58-92Q112-104 158-86L146-74Q104-90 52-82Z", "#E24A32", fine) +
    stroke("M4-8L128-42M4-8L94-20M4-8L56 4", "#B4600C", 5),
  moth:
    path(
      "M6 2C44-14 98-8 104 20C108 46 82 60 60 50C36 42 16 24 6 12Z",
      vertical("#FFE9A0", "#E08A12"),
      line,
    ) +
    path(
      "M2-6C12-58 62-104 122-106C154-102 150-74 134-58C138-44 120-30 104-30C80-12 40-2 8 4Z",
      vertical("#C8F7DE", "#2F9580"),
      line,
    ) +
    stroke("M14-8Q50-50 92-62M14-4Q50-20 84-28", "#1F6E60", 4) +
    circle(112, -76, 14, "#FFF6D8", fine) +
    circle(112, -76, 6, "#E24A32") +
    circle(78, 22, 8, "#FFF6D8", fine),
};

/** A pair from the shoulders at 0, -108. */
export const wings = (kind: Wings): string => both(at(14, -108, single[kind]));

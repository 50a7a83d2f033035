/** Where a guild's marches gather: a great drum between fires, and three places to stand before it. */
import { at, circle, ellipse, glow, path, rect, vertical } from "../../svg";
import {
  cinnabar,
  cream,
  darkWood,
  dots,
  fine,
  gold,
  inked,
  jade,
  line,
  rod,
  wood,
} from "../brush";
import { finish, lamps, put, yard } from "./guildCorners";
import { rallyPlaces } from "./rallyPlaces";

const skin = vertical("#FFF6DC", "#EBCB98");
/**
 * Twenty studs a tenth of pi apart make one full turn. The radius of 176 keeps them on the red
 * rim, between the skin at 152 and the edge at 206. Rounded to whole numbers, stud 0 is "716 500",
 * stud 1 "707 554" and stud 5 "540 676".
 */
const studs = Array.from({ length: 20 }, (_, i) => {
  const turn = (i * Math.PI) / 10;
  return `${Math.round(540 + Math.cos(turn) * 176)} ${Math.round(500 + Math.sin(turn) * 176)}`;
}).join(", ");

/**
 * Legs and beam come first, so that the round body hides their upper parts. The skin follows the
 * studs, and the golden ears at the sides are laid on last.
 */
const drum =
  path("M330 800L404 560H444L396 800ZM750 800L676 560H636L684 800Z", darkWood, inked) +
  rect(336, 704, 408, 34, 8, wood, inked) +
  circle(540, 500, 206, vertical("#E24A32", "#8E1F12"), inked) +
  dots(studs, 10, gold, fine) +
  circle(540, 500, 152, skin, inked) +
  circle(540, 500, 128, "none", { stroke: "#C98447", "stroke-width": 6 }) +
  ellipse(540, 530, 40, 32, cinnabar) +
  dots("486 484, 520 458, 560 458, 594 484", 17, cinnabar) +
  path(
    "M330 470Q290 430 318 380Q352 400 366 430ZM750 470Q790 430 762 380Q728 400 714 430Z",
    gold,
    inked,
  );

/**
 * `side` mirrors the cloth about its pole; pole and knob look the same either way and stay outside
 * the mirrored part. With -1 the flag at 300 reaches left to 64, with 1 the flag at 780 reaches
 * right to 1016, so both blow away from the drum.
 */
const flag = (x: number, colour: string, side: number): string =>
  rod(`M${x} 806V250`, "#8E5A34", 18) +
  circle(x, 240, 17, gold, inked) +
  at(
    x,
    270,
    path("M6 0Q70 22 128 0T236 14L206 84L236 158Q176 134 124 158T6 146Z", colour, inked) +
      line("M24 22Q74 40 126 20M24 126Q74 150 126 134", "#FFE08A", 7) +
      path("M74 52L112 84L74 112L92 84Z", cream, fine),
    { scale: [side, 1] },
  );

const sticks =
  rod("M424 668L520 610M656 668L560 610", "#E9B64A", 15) +
  circle(520, 610, 20, cinnabar, inked) +
  circle(560, 610, 20, cinnabar, inked);

/**
 * The point is where the feet stand, so the stone spreads around it. For the captain at 540, 846
 * it covers x 434 to 646 and y 820 to 880, which leaves 42 free before the stones beside it.
 */
const stone = ([x, y]: readonly [number, number]): string =>
  ellipse(x, y + 12, 112, 33, "#0C1A24", { opacity: 0.45 }) +
  ellipse(x, y + 4, 106, 30, vertical("#7FB0BD", "#3A6C80"), inked) +
  ellipse(x, y - 3, 84, 21, "none", { stroke: "#FFE08A", "stroke-width": 5 });

/**
 * The tents come before the flags and the drum, and so stand behind them. The sticks have to
 * follow the drum, as they lie across its skin. The stones take their places from `rallyPlaces`,
 * so a change there moves them without a change here.
 */
export const rallyGround = (): string =>
  yard(37, "#FF9A4A") +
  at(196, 770, path("M0-124Q30-60 94 0H-94Q-30-60 0-124Z", jade, inked), { scale: 1.15 }) +
  at(892, 772, path("M0-124Q30-60 94 0H-94Q-30-60 0-124Z", cinnabar, inked), { scale: 1.15 }) +
  flag(300, "#C93824", -1) +
  flag(780, "#2A8270", 1) +
  glow(540, 500, 330, 330, "#FFB25A", 0.45) +
  drum +
  sticks +
  lamps([70, 850, 1], [1010, 850, 1]) +
  put("brazier", 160, 868, 1.05) +
  put("brazier", 920, 868, 1.05) +
  glow(160, 760, 190, 190, "#FFB25A", 0.6) +
  glow(920, 760, 190, 190, "#FFB25A", 0.6) +
  rallyPlaces.map(stone).join("") +
  finish(37);

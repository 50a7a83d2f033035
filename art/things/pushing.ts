/** Boxes that are pushed over a floor of slabs, from above and a little from the front. */
import { type Box, circle, ellipse, glow, ink, path, rect, vertical } from "../svg";
import { dots, fine, gold, inked, line, shine } from "../scenes/brush";

export const cellBox: Box = [0, 0, 132, 132];
/** It stands higher than its cell. */
export const boxBox: Box = [0, -28, 132, 160];

export const floorSlab = (isDark: boolean): string =>
  rect(0, 0, 132, 132, 0, isDark ? "#2B5468" : "#315E73") +
  rect(
    5,
    5,
    122,
    122,
    12,
    isDark ? vertical("#38677C", "#2D586D") : vertical("#417389", "#356479"),
  ) +
  line("M18 11H114", "#8FC0CC", 4, { opacity: 0.35 }) +
  (isDark ? line("M84 96l14 -10l6 12", "#234A5C", 4, { opacity: 0.7 }) : "");

/** Where a box wants to stand: a warm ring with a paw in it. */
export const markSlab = (): string =>
  floorSlab(false) +
  glow(66, 66, 64, 64, "#FFB25A", 0.55) +
  circle(66, 66, 42, "none", { stroke: ink, "stroke-width": 13, opacity: 0.55 }) +
  circle(66, 66, 42, "none", { stroke: "#FFCF63", "stroke-width": 7 }) +
  ellipse(66, 76, 14, 11, "#FFCF63") +
  dots("48 62, 59 52, 73 52, 84 62", 6, "#FFCF63");

export const wallBlock = (hasFront: boolean): string => {
  const top = hasFront ? 84 : 132;
  return (
    rect(0, 0, 132, 132, 0, "#14303F") +
    (hasFront
      ? rect(0, 78, 132, 54, 0, vertical("#2C5468", "#183A4B")) +
        line("M0 108H132M44 84V108M100 84V108M22 108V132M74 108V132", "#0C1A24", 5, {
          opacity: 0.6,
        })
      : "") +
    rect(3, 3, 126, top - 6, 10, vertical("#86AEB9", "#5F8C9B"), fine) +
    line(`M16 14H112`, "#D8EEF0", 5, { opacity: 0.5 }) +
    (hasFront
      ? line("M30 44l16 8l-4 14", "#41697A", 4, { opacity: 0.6 })
      : line("M88 92l14 -12l8 10M30 40l16 8", "#41697A", 4, { opacity: 0.6 }))
  );
};

/** A stone box with an opinion of its own: it sighs, until it sits on its ring. */
export const sighingBox = (isHappy: boolean): string =>
  ellipse(66, 122, 58, 11, ink, { opacity: 0.4 }) +
  path(
    "M12 10Q12 -18 40 -18H92Q120 -18 120 10V100Q120 122 98 122H34Q12 122 12 100Z",
    isHappy ? vertical("#FFE9A6", "#F0B04A", "#C8761E") : vertical("#E4C79A", "#B98A58", "#85572F"),
    inked,
  ) +
  path("M18 30H114V40H18Z", isHappy ? "#B4602A" : "#6E4526", { opacity: 0.75 }) +
  rect(50, 22, 32, 26, 7, gold, fine) +
  shine(30, -4, 22, 7) +
  dots("26 108, 106 108, 26 54, 106 54", 4, "#5E341A") +
  (isHappy
    ? line("M34 78Q44 64 54 78M78 78Q88 64 98 78", ink, 7) +
      path("M54 88H78Q76 106 66 106T54 88Z", "#A62A1A", fine) +
      dots("30 92, 102 92", 8, "#FF8B6B", { opacity: 0.7 })
    : line("M34 66L54 72M98 66L78 72", ink, 6) +
      dots("44 82, 88 82", 7, ink) +
      line("M54 102Q66 92 78 102", ink, 6));

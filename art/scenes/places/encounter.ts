/** By the wayside: a stone table under a lamp, where somebody or something waits. */
import { ellipse, glow, ink, path, rect, vertical } from "../../svg";
import { deepStone, inked, line, paleStone } from "../brush";
import { lamps, put } from "./guildCorners";
import { backdrop, clouds, grains, motes, ridge } from "./scenery";

/**
 * Layers go from far to near, and their order is what makes the picture. The table top is two
 * equal ellipses 32 apart, at 1110 and 1078, and that shift is the slab's thickness; they cover
 * the upper end of the foot, which begins at 1110. The glow is laid over the finished table so
 * that it warms the stone, and lamps and plants come after it and keep their own colours. The dark
 * veil at the top fades out by y 240.
 */
export const encounter = (): string =>
  backdrop("#071522", "#10314A", "#22566A", "#1B4450", "#0B1C28") +
  grains(23, 80, [0, -100, 1080, 560], "#EAF6F2", 5, 0.75) +
  clouds(
    [
      [240, 260, 1.1],
      [840, 340, 0.9],
    ],
    "#8FC4C4",
    0.22,
  ) +
  ridge("90 470L250 380L420 540L640 400L830 560L990 450", 980, "#18465A") +
  put("bamboo", 90, 900, 1.7) +
  put("bamboo", 220, 840, 1.3) +
  put("bamboo", 1000, 880, 1.8) +
  put("bamboo", 880, 820, 1.2) +
  path(
    "M-20 830Q280 770 560 806T1100 820V2300H-20Z",
    vertical("#3E8070", "#255C5C", "#122F3C", "#0A1C26"),
    inked,
  ) +
  path(
    "M380 812Q560 1000 430 1240Q300 1560 520 2300H1000Q640 1600 720 1260Q800 980 640 806Z",
    "#B99A6C",
    {
      opacity: 0.35,
    },
  ) +
  ellipse(540, 1268, 420, 96, ink, { opacity: 0.4 }) +
  path("M430 1110H650L690 1250H390Z", deepStone, inked) +
  ellipse(540, 1110, 400, 104, deepStone, inked) +
  ellipse(540, 1078, 400, 104, paleStone, inked) +
  ellipse(540, 1074, 300, 70, "none", { stroke: "#3A6C80", "stroke-width": 6, opacity: 0.6 }) +
  line("M240 1060Q360 1000 520 994", "#E4F4F4", 8, { opacity: 0.5 }) +
  glow(540, 940, 520, 420, "#FFB25A", 0.42) +
  lamps([170, 1090, 1.5], [930, 1120, 1.4]) +
  put("rock", 120, 1330, 1.3) +
  put("mushrooms", 910, 1350, 1.3) +
  put("fern", 250, 1400, 1.1) +
  rect(0, -120, 1080, 360, 0, vertical([0, "#050D14", 0.9], [1, "#050D14", 0])) +
  motes(23, [120, 420, 840, 700]);

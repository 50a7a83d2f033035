/** The yard in which the trials are sat: rows of low desks before a gate, under paper lanterns. */
import { at, ellipse, glow, ink, path, rect, vertical } from "../../svg";
import { cinnabar, dots, fine, gold, inked, line, paper, wood } from "../brush";
import { lands } from "../lands";
import { lamps } from "./guildCorners";
import { backdrop, column, fret, grains, masonry, motes, roof } from "./scenery";

/**
 * The origin is the front edge of the desk top, not the feet, which end 46 below it. At scale 1.24
 * they stand about 57 under the given point.
 */
const desk = (): string =>
  ellipse(0, 44, 120, 22, ink, { opacity: 0.35 }) +
  rect(-92, -6, 18, 52, 4, wood, fine) +
  rect(74, -6, 18, 52, 4, wood, fine) +
  path("M-110-30H110L124 0H-124Z", wood, inked) +
  path("M-46-24H30L34-6H-50Z", paper, fine) +
  line("M-30-15H16", "#54402D", 4) +
  path("M52-26H78L82-10H50Z", ink) +
  line("M60-20L96-62", "#8E4E24", 7);

/**
 * The yard starts at 780, where the wall ends, and covers the foot of the lit doorway, which runs
 * on to 790. It must therefore come after the gate.
 */
export const examYard = (): string =>
  backdrop("#0A1A2C", "#1F3F5E", "#5A5674", "#3A4A5E", "#0E2230") +
  grains(31, 70, [0, -100, 1080, 460], "#EAF6F2", 5, 0.7) +
  masonry([-20, 420, 1120, 360], [150, 70], lands.tomb.stone, [{ x: 540, y: 620, reach: 560 }]) +
  at(540, 400, roof(460, 150, vertical("#5FB0A0", "#1F6A66"))) +
  column(220, 400, 800, cinnabar, 70) +
  column(860, 400, 800, cinnabar, 70) +
  path("M360 790V560Q360 470 540 470Q720 470 720 560V790Z", vertical("#FFE9B4", "#E8A454"), inked) +
  rect(390, 396, 300, 84, 14, vertical("#2A6079", "#173F54"), inked) +
  line("M420 438H660", "#F0BC4E", 8) +
  dots("410 438, 670 438", 9, gold, fine) +
  glow(540, 640, 420, 360, "#FFB25A", 0.55) +
  path("M-20 780H1100V2300H-20Z", vertical("#6E8C8C", "#3E6470", "#1B3A48", "#0A1C26"), inked) +
  fret(0, 800, 1080, 24, "#3E7F92") +
  path("M440 790H640L820 2300H260Z", vertical("#E24A32", "#7A2418"), { opacity: 0.55 }) +
  [0, 1, 2]
    .map((row) => {
      // Rows run from far to near, so nearer desks are painted over farther ones. Row 0 is at 930
      // with scale 0.8, row 2 at 1270 with 1.24.
      const [y, scale] = [930 + row * 170, 0.8 + row * 0.22];
      // Both desks move outwards by 34 a row, from 230 and 850 to 162 and 918, and stay mirrored
      // about 540. They clear the red path, which widens too.
      return at(230 - row * 34, y, desk(), { scale }) + at(850 + row * 34, y, desk(), { scale });
    })
    .join("") +
  lamps([90, 1060, 1.1], [990, 1060, 1.1]) +
  rect(0, -120, 1080, 380, 0, vertical([0, "#050D14", 0.9], [1, "#050D14", 0])) +
  motes(31, [120, 420, 840, 700]);

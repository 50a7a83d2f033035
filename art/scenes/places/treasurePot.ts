/*
 * Draws the pot as one string of SVG, in an order that makes it look filled: feet and dark opening
 * first, then the heap of treasure, then the basin and its rim, which cover the lower part of the
 * heap. Ornaments and highlights go on last.
 */
import { at, type Box, circle, ellipse, glow, path, rect, vertical } from "../../svg";
import { cinnabar, dots, fine, gold, inked, jade, line, shadow, shine } from "../brush";
import { fret } from "./scenery";

/**
 * Spans -260 to 260 and -400 to 40, so 40 is left below the ground line at 0.
 */
export const potBox: Box = [-260, -400, 520, 440];

/**
 * Drawn around its own middle, since the heap uses it twice: once tilted by 18 degrees, once
 * enlarged to 1.25.
 */
const ingot =
  path("M-56 -26Q-30 -12 0 -12Q30 -12 56 -26Q48 22 0 22Q-48 22 -56 -26Z", gold, fine) +
  path("M-24 -14Q-22 -42 0 -42Q22 -42 24 -14Q0 -8 -24 -14Z", "#FFEFA8", fine);

/** A bronze basin on three feet, heaped with treasure; it stands on 0, 0. */
export const treasurePot = (): string =>
  shadow(190) +
  glow(0, -270, 250, 130, "#FFE08A", 0.8) +
  path("M-140 -70L-160 0H-100L-70 -50ZM140 -70L160 0H100L70 -50Z", gold, inked) +
  ellipse(0, -220, 210, 44, "#6B3406", inked) +
  path("M-190 -214Q-120 -320 0 -330Q120 -320 190 -214Q0 -170 -190 -214Z", gold, inked) +
  dots("-140 -236, -60 -232, 20 -226, 150 -234, -30 -290, 104 -274", 20, "#FFD95E", fine) +
  at(-96, -272, ingot, { rotate: -18 }) +
  at(6, -330, ingot, { scale: 1.25 }) +
  circle(84, -236, 26, jade, fine) +
  path("M70 -300l26 -34l30 30l-24 30Z", cinnabar, fine) +
  path(
    "M-206 -206Q-226 -40 0 -34Q226 -40 206 -206Q0 -160 -206 -206Z",
    vertical("#7FD0C0", "#2A8270", "#17504F"),
    inked,
  ) +
  path(
    "M-224 -226Q0 -168 224 -226Q232 -200 214 -190Q0 -136 -214 -190Q-232 -200 -224 -226Z",
    gold,
    inked,
  ) +
  fret(-170, -136, 340, 30, "#F0BC4E") +
  path("M-30 -40L-34 14H34L30 -40Z", gold, inked) +
  circle(0, -108, 50, cinnabar, inked) +
  circle(0, -108, 32, gold, fine) +
  rect(-10, -118, 20, 20, 2, "#8A1E12") +
  line("M-170 -96Q-140 -62 -96 -56", "#A6E6C8", 6, { opacity: 0.6 }) +
  shine(-190, -204, 36, 6);

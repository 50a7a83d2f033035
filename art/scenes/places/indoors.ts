/*
 * Draws two rooms as strings of SVG, each 1080 units wide and built around a middle at 540. Both
 * rooms are sums painted from back to front: wall, furnishing and floor first, then lamplight and
 * motes, and last a strip that darkens the lower part. They share the floor lines, 15 strokes that
 * stand 90 apart at the wall and 270 apart at the bottom and so give the depth, as well as the paw
 * print that marks the dog's door, the banners and the seat. In the hall the columns follow the
 * throne, so they stand nearer to the eye.
 */
import { at, circle, glow, ink, path, rect, vertical } from "../../svg";
import {
  cinnabar,
  darkWood,
  dots,
  fine,
  gold,
  inked,
  jade,
  lacquer,
  line,
  rod,
  wood,
} from "../brush";
import { lands } from "../lands";
import type { Ramp } from "../light";
import { pawPrint } from "../props/paw";
import { tomb } from "../props/tomb";
import { backdrop, column, fret, lantern, masonry, motes, scatter } from "./scenery";

/**
 * Five tones from dark to light, handed to masonry where the guild's hall hands over the stone of
 * the tomb; that alone turns the wall to timber.
 */
const logs: Ramp = ["#3E3038", "#5E4440", "#8E6044", "#C98E58", "#F2CC90"];

/** Boards or slabs that run towards the eye, from y at the wall down to the lower edge. */
const runs = (y: number, colour: string, width: number): string =>
  line(
    Array.from(
      { length: 15 },
      (_, i) => `M${540 + (i - 7) * 90} ${y}L${540 + (i - 7) * 270} 2290`,
    ).join(""),
    colour,
    width,
  );

/** The window looks out over the valley, and a little like its owner. */
const roundWindow = (): string =>
  path("M388 440L356 306L492 352ZM692 440L724 306L588 352Z", darkWood, inked) +
  path("M402 404L386 340L450 362ZM678 404L694 340L630 362Z", "#E9B27A") +
  circle(540, 520, 188, darkWood, inked) +
  circle(540, 520, 152, vertical("#143A52", "#2F7A84", "#8FBFA0"), inked) +
  circle(604, 452, 42, "#FFF1CC") +
  path("M390 556Q440 500 500 560T620 540T690 556Q660 668 540 671Q420 668 390 556Z", "#1D5468") +
  dots("450 440, 500 404, 530 470, 660 530", 4, "#EAF6F2") +
  line("M540 372V668M392 520H688", ink, 22) +
  line("M540 372V668M392 520H688", "#A9672F", 10) +
  path("M352 690H728V724H352Z", wood, inked) +
  path("M430 688L436 640H486L492 688Z", cinnabar, fine) +
  path("M460 644Q420 610 430 580Q458 590 462 620Q470 570 500 566Q506 610 466 644Z", jade, fine);

const bunting = (): string => {
  // Eleven flags of 56, 80 apart, which leaves 24 of bare string between two.
  const flags = [110, 190, 270, 350, 430, 510, 590, 670, 750, 830, 910].map((x, i) => {
    // Hangs each flag on the sagging string, which is 960 wide from 60 and drops 60 in its middle.
    // A sine comes close enough to that curve: the flag at 510 gets half of the way, a full drop
    // and y 256, exactly the string's lowest point; the first one gets 212, about two units off.
    // If the string changes, these numbers must change with it.
    const y = 196 + Math.round(60 * Math.sin(((x + 30 - 60) / 960) * Math.PI));
    // The three colours take turns, so the first flag is jade and the eleventh gold.
    return path(`M${x} ${y}h56l-28 54Z`, [jade, gold, cinnabar][i % 3]!, fine);
  });
  return line("M60 196Q540 316 1020 196", "#F0DDB0", 6) + flags.join("");
};

/**
 * Frame, flap and paw share the middle at 180. The foot at 944 reaches below the upper edge of the
 * skirting at 936, which dogHome paints afterwards, so the door seems to stand behind it.
 */
const dogFlap = (): string =>
  path("M96 944V840Q96 744 180 744T264 840V944Z", darkWood, inked) +
  path("M120 944V846Q120 770 180 770T240 846V944Z", vertical("#E9B27A", "#B4703C"), inked) +
  at(180, 868, pawPrint("#7A4420"), { scale: 1.1 });

/** The dog's home: room on the wall at both sides, and on the floor from 960 down. */
export const dogHome = (): string =>
  backdrop("#3A2A30", "#2A2028") +
  masonry([-10, -120, 1100, 1060], [92, 1060], logs, [
    { x: 250, y: 410, reach: 420 },
    { x: 830, y: 410, reach: 420 },
  ]) +
  rect(-10, 776, 1100, 26, 0, wood, inked) +
  rect(-10, -120, 1100, 360, 0, vertical([0, "#0B141E", 0.9], [1, "#0B141E", 0])) +
  roundWindow() +
  bunting() +
  path("M-10 -20H34V950H-10ZM1046 -20H1090V950H1046Z", darkWood, inked) +
  dogFlap() +
  rect(-10, 936, 1100, 34, 0, vertical("#C98E58", "#7A4A2C"), inked) +
  rect(-10, 968, 1100, 1320, 0, vertical("#C98E58", "#9A603C", "#4A3034"), inked) +
  runs(971, "#6E4430", 6) +
  line(
    "M250 1120h74M610 1060h60M800 1270h110M120 1420h170M480 1330h120M700 1560h180M260 1700h200M560 1830h220M60 1900h210M840 1990h240",
    "#6E4430",
    6,
  ) +
  glow(540, 1300, 640, 330, "#FFDD9C", 0.45) +
  line("M250-120V330M830-120V330", ink, 6) +
  glow(250, 390, 240, 240, "#FFB25A", 0.75) +
  glow(830, 390, 240, 240, "#FFB25A", 0.75) +
  scatter(lantern, [
    [250, 386, 1.4],
    [830, 386, 1.4],
  ]) +
  motes(8, [100, 420, 880, 1000]) +
  rect(0, 1700, 1080, 580, 0, vertical([0, "#0B141E", 0], [1, "#0B141E", 0.8]));

/**
 * Hangs from 0, 0, the middle of its rod, and the rod comes last so that it covers the upper edge
 * of the cloth. The lower edge is cut up to 256 in the middle and leaves two points at 300.
 */
const banner =
  path("M-62 0H62V300L0 256L-62 300Z", jade, inked) +
  path("M-48 0V264L0 230L48 264V0", "none", { stroke: "#FFE08A", "stroke-width": 6 }) +
  at(0, 120, pawPrint("#FFF6E0"), { scale: 1.2 }) +
  rod("M-76 0H76", "#E9B64A", 10);

/**
 * Drawn in the room's own coordinates, not around an origin, so it cannot be moved without at.
 * Each pair of sides adds up to 1080, which keeps it centred: 376 and 704, 410 and 670. Steps,
 * back, cushion and arms follow each other from the rear to the front.
 */
const throne = (): string =>
  path("M376 900L410 846H670L704 900Z", vertical("#5A9BAE", "#2A6078"), inked) +
  path("M410 846L436 800H644L670 846Z", vertical("#7FB0BD", "#3A6C80"), inked) +
  path("M460 806V600Q470 540 540 524Q610 540 620 600V806Z", gold, inked) +
  path("M482 744V612Q494 566 540 554Q586 566 598 612V744Z", cinnabar, inked) +
  at(540, 640, pawPrint("#FFE08A"), { scale: 1.2 }) +
  path("M470 742H610L624 790H456Z", vertical("#FF8B6B", "#AE2A1B"), inked) +
  path("M436 724H478V806H436ZM602 724H644V806H602Z", gold, inked) +
  dots("457 716, 623 716", 15, jade, inked) +
  path("M518 524L504 482L540 500L576 482L562 524Z", gold, inked);

/** The guild's hall: a carpet leads to the seat of whoever leads. */
export const guildHall = (): string =>
  backdrop("#0B1C28", "#17394A", "#0E2533") +
  masonry([150, 60, 780, 760], [130, 66], lands.tomb.stone, [
    { x: 330, y: 640, reach: 420 },
    { x: 750, y: 640, reach: 420 },
  ]) +
  rect(0, -120, 1080, 460, 0, vertical([0, "#050D14", 0.95], [1, "#050D14", 0])) +
  path("M150 812H930L1090 960V2290H-10V960Z", vertical("#3E7A8E", "#1F4C62", "#0E2533"), inked) +
  runs(812, "#14364A", 6) +
  line(
    "M110 860H970M40 930H1040M0 1030H1080M0 1170H1080M0 1360H1080M0 1620H1080M0 1960H1080",
    "#14364A",
    6,
  ) +
  path("M450 812H630L900 2290H180Z", cinnabar, inked) +
  path("M472 812H608L850 2290H230Z", "none", { stroke: "#FFD978", "stroke-width": 9 }) +
  glow(540, 640, 420, 400, "#FFB25A", 0.5) +
  throne() +
  scatter(banner, [
    [300, 250, 0.95],
    [780, 250, 0.95],
  ]) +
  scatter(tomb.brazier.draw(), [
    [330, 880, 1.5],
    [750, 880, 1.5],
  ]) +
  column(190, 160, 900, vertical("#C4533A", "#6E2417"), 84) +
  column(890, 160, 900, vertical("#C4533A", "#6E2417"), 84) +
  column(46, -130, 1210, lacquer, 130) +
  column(1034, -130, 1210, lacquer, 130) +
  path("M-10 150H1090V214Q540 276-10 214Z", wood, inked) +
  fret(20, 166, 1040, 30, "#FFD978") +
  motes(3, [200, 300, 680, 900]) +
  rect(0, 1640, 1080, 640, 0, vertical([0, "#081A25", 0], [1, "#081A25", 0.85]));

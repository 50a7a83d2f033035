/*
 * Paints the title scene as one string of SVG, from the sky forward to the ferns on the near
 * banks, and ends with a fade into plain dark. The scene is largely mirrored around x 540: doors,
 * lions and banks are drawn once and placed again with a negative horizontal scale. The temple's
 * foot, its door leaves and the top stair all meet at y 1330, so these must move together.
 */
import { at, circle, glow, path, rect, vertical } from "../../svg";
import { dots, fine, gold, inked, line } from "../brush";
import { lands } from "../lands";
import { lit } from "../light";
import { fern, lionStatue } from "../props/gate";
import { pawPrint } from "../props/paw";
import { backdrop, grains, lantern, masonry, motes, ridge, roof, scatter, pines } from "./scenery";

const tiles = vertical("#3F8FA0", "#1D5268");

/**
 * The ridges come after the moon, whose disc reaches down to 666, so that peaks at 640 stand in
 * front of it.
 */
const nightSky = (): string =>
  backdrop("#0B2034", "#134058", "#2F7A84", "#8FBFA0", "#2F6A70") +
  grains(5, 44, [0, -110, 1080, 760], "#EAF6F2", 5, 0.7) +
  glow(540, 430, 640, 600, "#FFE9B4", 0.5) +
  circle(540, 420, 292, "#FFF1CC", { opacity: 0.14 }) +
  circle(540, 420, 246, vertical("#FFF9E4", "#FFDF98")) +
  dots("420 330, 690 310", 34, "#EFD295", { opacity: 0.45 }) +
  circle(650, 540, 58, "#EFD295", { opacity: 0.4 }) +
  ridge(
    "-20 820L70 740L130 790L230 640L300 730L360 690L450 800L560 760L660 820L760 660L830 730L930 610L1000 700L1100 640",
    1400,
    vertical("#3F8490", "#2B6677"),
  ) +
  ridge(
    "-20 960L60 880L150 960L230 900L330 1010L540 960L760 1010L850 890L930 950L1020 850L1100 920",
    1400,
    vertical("#27647A", "#194C61"),
  );

const doorway = "M372 1330V1116Q372 1008 540 1008Q708 1008 708 1116V1330Z";

/**
 * Drawn for the left side, with 0, 0 at the middle of the threshold so that mirroring gives the
 * right leaf. Placed at 540 it spans 377 to 458, and the gap up to 622 shows the light inside.
 */
const doorLeaf = (): string =>
  path("M-163-4V-212Q-158-282-82-306V16Z", vertical("#DD6040", "#8F2616"), inked) +
  dots(
    "-106 -248, -106 -178, -106 -108, -106 -38, -140 -226, -140 -160, -140 -94, -140 -28",
    10,
    "#FFC53D",
    fine,
  );

/**
 * The wall is outlined a second time after the masonry, which is laid over the first shape. The
 * door's glow comes before its leaves, so they stand dark against it.
 */
const temple = (): string =>
  path("M240 1330V930H840V1330Z", "#1D4A5E", inked) +
  masonry([252, 934, 576, 390], [96, 65], lands.tomb.stone, [{ x: 540, y: 1180, reach: 420 }]) +
  path("M240 1330V930H840V1330Z", "none", inked) +
  path("M330 810H750V890H330Z", "#8A2C1C", inked) +
  at(540, 790, roof(262, 86, tiles)) +
  at(540, 922, roof(350, 92, tiles)) +
  path("M514 690Q506 660 540 626Q574 660 566 690Z", gold, inked) +
  path(doorway, vertical("#FFF0B8", "#FFC75E", "#F4902E"), inked) +
  glow(540, 1220, 160, 200, "#FFFCE8", 0.95) +
  scatter(doorLeaf(), [
    [540, 1330],
    [540, 1330, [-1, 1]],
  ]) +
  circle(540, 1000, 74, gold, inked) +
  circle(540, 1000, 54, "#8A2C1C", fine) +
  at(540, 1002, pawPrint("#FFF6E0"), { scale: 1.5 }) +
  glow(278, 1060, 150, 150, "#FF9A4A", 0.8) +
  glow(802, 1060, 150, 150, "#FF9A4A", 0.8) +
  scatter(lantern, [
    [278, 1044, 1.2],
    [802, 1044, 1.2],
  ]);

const stairs = (): string =>
  Array.from({ length: 8 }, (_, i) => {
    // The squared term makes the steps drop faster towards the viewer: y is 1330, 1359.6 and
    // 1396.4 for the first three, and 1688.4 for the last.
    const [half, y, height] = [190 + i * 39, 1330 + i * 26 + i * i * 3.6, 32 + i * 8];
    const tread = `M${540 - half} ${y}H${540 + half}l32 ${height}H${508 - half}Z`;
    // Ends at 1.05 of the height, slightly below where the next tread starts (1363.6 against
    // 1359.6 for the first), so no gap shows between steps.
    const riser = `M${508 - half} ${y + height * 0.55}H${572 + half}v${height * 0.5}H${508 - half}Z`;
    // The light falls off with each step. The lower bounds take effect on the last one, where the
    // sums give 0.04 and -0.08.
    return (
      path(tread, lit(lands.tomb.stone, Math.max(0.05, 0.95 - i * 0.13)), fine) +
      path(riser, lit(lands.tomb.joint, Math.max(0, 0.9 - i * 0.14)))
    );
  }).join("") +
  path("M430 1330H650L850 1800H230Z", vertical([0, "#FFD08A", 0.6], [1, "#FF9E5A", 0]));

/**
 * The left bank, in picture coordinates. Its twin is placed at 1080 and flipped, so x becomes 1080
 * - x.
 */
const bank =
  path(
    "M-20 1470Q110 1452 206 1530Q300 1640 330 1880H-20Z",
    vertical("#17475A", "#0B2330"),
    inked,
  ) + line("M-20 1479Q108 1460 202 1538Q292 1644 322 1790", "#4F9199", 6, { opacity: 0.7 });

/** The temple of the title: night outside, light behind the door. */
export const login = (): string =>
  nightSky() +
  path(
    "M0 1700V1240Q160 1150 330 1180H750Q920 1150 1080 1240V1700Z",
    vertical("#1D5065", "#0D2838"),
  ) +
  pines([
    [150, 1330, 1.05],
    [30, 1370, 1.4],
    [930, 1330, 1.05],
    [1050, 1370, 1.4],
  ]) +
  glow(540, 1160, 540, 500, "#FFB84E", 0.7) +
  temple() +
  stairs() +
  scatter(lionStatue(), [
    [134, 1480, 1.5],
    [946, 1480, [-1.5, 1.5]],
  ]) +
  scatter(bank, [
    [0, 0],
    [1080, 0, [-1, 1]],
  ]) +
  scatter(fern(), [
    [46, 1480, 1.1],
    [246, 1600, 1],
    [940, 1510, 0.9],
    [1040, 1478, 1.1],
    [838, 1594, 1],
  ]) +
  rect(0, 1640, 1080, 200, 0, vertical([0, "#081A25", 0], [1, "#081A25", 1])) +
  rect(0, 1838, 1080, 442, 0, "#081A25") +
  motes(9, [120, 760, 840, 880]);

/** Behind the curtain of the camp's largest tent: a mirror like a moon, and all that hangs there. */
import { at, circle, ellipse, glow, ink, path, rect, vertical } from "../../svg";
import { cream, darkWood, fine, gold, inked, line, rod, wood } from "../brush";
import { backdrop, fret, lantern, motes, scatter } from "./scenery";

/**
 * The cloth is drawn from x 0 inwards, 250 wide at the top and pinched to 96 at y 640 where the
 * sash ties it. The side goes into the horizontal scale, so 1 hangs it from a left edge and -1
 * mirrors it for a right one: dressingRoom puts them at 0 and 1080. Folds, sash and tassel are
 * part of the same string, so they turn with the cloth.
 */
const drape = (x: number, side: 1 | -1): string =>
  at(
    x,
    0,
    path(
      "M0-130H250Q210 330 96 640Q60 760 70 1010Q40 1060 0 1040Z",
      vertical("#C4473A", "#7E2230", "#4A1528"),
      inked,
    ) +
      line("M60-130Q60 380 30 700M130-130Q118 360 62 660M196-130Q170 330 84 640", "#5A1626", 6, {
        opacity: 0.55,
      }) +
      path("M-4 628Q60 600 108 616L100 672Q50 660-4 690Z", gold, fine) +
      line("M84 664Q96 720 84 770", "#FFC53D", 8),
    { scale: [side, 1] },
  );

/** Clothes on a rail, seen from the side. */
const garment = (light: string, dark: string, long: number): string =>
  line("M0-34Q14-44 10-54", "#E8C070", 5) +
  path(
    `M-46-14Q0-46 46-14L62 ${long * 0.4}L44 ${long * 0.42}L50 ${long}Q0 ${long + 16}-50 ${long}L-44 ${long * 0.42}L-62 ${long * 0.4}Z`,
    vertical(light, dark),
    inked,
  ) +
  line(`M0-26V${long}`, ink, 4, { opacity: 0.35 });

/**
 * Each garment hangs at y 566 because its hook ends 54 above its own origin, and 566 - 54 = 512 is
 * the height of the bar. Clothes are 88 apart, starting 88 left of the middle: for x 196 they land
 * at 108, 196 and 284. Three fill the rail; a fourth would fall at x + 176, past the posts at 130.
 * Sleeves reach 62 to each side, so neighbours overlap and the later one lies in front.
 */
const rail = (x: number, clothes: [string, string, number][]): string =>
  rod(`M${x - 130} 500V960M${x + 130} 500V960`, "#8E5A30", 12) +
  rod(`M${x - 156} 512H${x + 156}`, "#C98447", 12) +
  clothes
    .map(([light, dark, long], i) => at(x - 88 + i * 88, 566, garment(light, dark, long)))
    .join("");

/**
 * Built once and placed twice, the second time with a negative horizontal scale so that the pair
 * face each other. The box starts at -4 and covers the lower edge of the lid, which ends at 10.
 * The cream cloth comes last because it has to lie over the lid.
 */
const chest =
  path("M-110-66Q0-100 110-66V10H-110Z", wood, inked) +
  rect(-118, -4, 236, 86, 8, darkWood, inked) +
  rect(-18, -14, 36, 42, 6, gold, fine) +
  path("M-70-78Q-40-120-4-92Q30-128 70-82Z", cream, fine);

/** The hero's feet are at 540, 1060. */
export const dressingRoom = (): string =>
  backdrop("#241426", "#4A2438", "#5E3040", "#2A1A2C") +
  rect(-20, -120, 1120, 1120, 0, vertical("#3A1E34", "#7A4148")) +
  line(
    "M90-120V1000M250-120V1000M410-120V1000M670-120V1000M830-120V1000M990-120V1000",
    "#2A1428",
    8,
    { opacity: 0.45 },
  ) +
  fret(0, 250, 1080, 26, "#E8A860") +
  glow(540, 600, 560, 560, "#FFB25A", 0.5) +
  rail(196, [
    ["#7DB4E2", "#2A5C94", 250],
    ["#FFF3DC", "#CDAF82", 210],
    ["#8FE0C6", "#2F9580", 270],
  ]) +
  rail(884, [
    ["#CFA2FA", "#653A9E", 280],
    ["#F0B464", "#9A5420", 220],
    ["#FF9A80", "#A62A1A", 260],
  ]) +
  circle(540, 620, 322, gold, inked) +
  circle(540, 620, 292, vertical("#DFF3F6", "#7FB0C4", "#3A6880"), inked) +
  path("M330 560Q400 380 600 350Q470 440 420 620Z", "#FFFFFF", { opacity: 0.35 }) +
  path("M690 800Q760 720 770 620L800 640Q790 750 716 826Z", "#FFFFFF", { opacity: 0.22 }) +
  scatter(path("M-44 0Q-22-40 0 0Q22-40 44 0Q22 26 0 10Q-22 26-44 0Z", "#E24A32", fine), [
    [540, 300],
    [540, 940],
  ]) +
  drape(0, 1) +
  drape(1080, -1) +
  scatter(lantern, [
    [330, 190, 1.2],
    [750, 190, 1.2],
  ]) +
  line("M-20 118Q330 190 540 120T1100 118", "#E8C070", 7) +
  rect(-20, 1000, 1120, 1300, 0, vertical("#8A5236", "#4A2A22", "#1E1418"), inked) +
  line(
    "M-20 1086H1100M-20 1200H1100M180 1000L60 1300M400 1000L350 1300M680 1000L730 1300M900 1000L1020 1300",
    "#3A1E18",
    5,
    { opacity: 0.5 },
  ) +
  ellipse(540, 1076, 390, 96, vertical("#C4473A", "#7E2230"), inked) +
  ellipse(540, 1076, 340, 78, "none", { stroke: "#FFD873", "stroke-width": 8 }) +
  ellipse(540, 1076, 250, 54, "none", {
    stroke: "#FFB08A",
    "stroke-width": 6,
    "stroke-dasharray": "16 20",
  }) +
  at(92, 1130, chest, { scale: 1.05 }) +
  at(990, 1130, chest, { scale: [-1.05, 1.05] }) +
  motes(21, [160, 260, 760, 860]);

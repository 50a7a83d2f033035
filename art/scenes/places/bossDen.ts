/** Where a guild goes to see its boss: his ring of stone under the hill, with the drums they brought. */
import { at, circle, ellipse, glow, ink, outline, path, rect, vertical } from "../../svg";
import {
  cinnabar,
  darkWood,
  deepStone,
  dots,
  fine,
  flame,
  gold,
  inked,
  line,
  paleStone,
  rod,
} from "../brush";
import { lands } from "../lands";
import { backdrop, fret, masonry, motes, scatter } from "./scenery";

/**
 * The legs come first so that the body hides their upper ends. The skin's ellipse is 168 wide at
 * -66, exactly the width of the body there, so the two edges meet. Scaled by 0.9 at 1396, the feet
 * stand at about 1482.
 */
const drum =
  ellipse(0, 104, 96, 18, ink, { opacity: 0.4 }) +
  rod("M-62 96L-40 30M62 96L40 30", "#7A4A1E", 18) +
  path("M-84 -66Q-104 0 -84 58Q0 96 84 58Q104 0 84 -66Z", cinnabar, inked) +
  dots("-70 -32, -26 -20, 26 -20, 70 -32, -70 48, -26 62, 26 62, 70 48", 7, "#FFD978") +
  ellipse(0, -66, 84, 30, vertical("#FFF3D2", "#E5C68C"), inked) +
  circle(0, -66, 12, "#E24A32", { opacity: 0.8 });

/**
 * The foot of the pole is at 0. Both standards are set at 1120 and the ground is painted after
 * them, so their lower part is hidden. They are not mirrored: both cloths fly to the right, the
 * second from 884 to 1014. The gold band ends at 126 to follow the slant of the cloth.
 */
const standard = (colour: string): string =>
  rod("M0 0V-430", "#8E5A34", 14) +
  path("M6 -420H130L104 -330L130 -240H6Z", colour, inked) +
  path("M6 -420H130L126 -404H6Z", gold, fine) +
  circle(0, -440, 16, gold, fine);

/**
 * The legs meet at the origin, and the bowl from -34 to 12 covers that joint. The feet are 70
 * lower, so a brazier placed at 1206 stands at 1276.
 */
const brazier =
  rod("M-34 70L0 0L34 70", "#5E341A", 14) +
  path("M-54 -34H54L34 12H-34Z", darkWood, inked) +
  flame(0, -44, 1.5);

/** Where the three of a team stand. */
const mark = (x: number): string =>
  ellipse(x, 1574, 152, 50, ink, { opacity: 0.45 }) +
  ellipse(x, 1560, 148, 46, vertical("#A6E6C8", "#2A8270"), inked) +
  ellipse(x, 1555, 112, 31, "none", { stroke: "#E9FFF4", "stroke-width": 5, opacity: 0.5 });

/**
 * The layers run from the back wall to the front. The dark doorway comes before its stone frame,
 * and the ground, whose edge is at 980 in the middle, covers the open lower ends of both at 1080.
 * The two side lights of the masonry match the braziers at 92 and 988, so they should be moved
 * together. The ring's top is centred 34 above its base, which gives it a visible side. The three
 * marks are 340 apart and 296 wide, and the darkening starts at 1620, below their discs.
 */
export const bossDen = (): string =>
  backdrop("#08131E", "#152838", "#243644", "#16242E", "#0A141C") +
  masonry([-20, -120, 1120, 1240], [188, 96], lands.tomb.stone, [
    { x: 540, y: 760, reach: 720 },
    { x: 96, y: 900, reach: 360 },
    { x: 984, y: 900, reach: 360 },
  ]) +
  // The way that he came in by.
  path("M250 1080V560Q250 250 540 230Q830 250 830 560V1080Z", "#07101A", outline(ink, 10)) +
  path(
    "M250 1080V560Q250 250 540 230Q830 250 830 560V1080H782V570Q782 296 540 280Q298 296 298 570V1080Z",
    paleStone,
    inked,
  ) +
  fret(330, 1000, 420, 24, "#2F4E5E") +
  glow(540, 800, 480, 460, "#FF8A3C", 0.5) +
  rect(0, -120, 1080, 440, 0, vertical([0, "#050D14", 0.94], [1, "#050D14", 0])) +
  at(86, 1120, standard("#2F8F7A")) +
  at(884, 1120, standard("#C4402E")) +
  path(
    "M-20 1030Q540 930 1100 1030V2300H-20Z",
    vertical("#42505A", "#2A3A46", "#14222E", "#0A141C"),
    inked,
  ) +
  // His ring.
  ellipse(540, 1214, 452, 140, ink, { opacity: 0.5 }) +
  ellipse(540, 1196, 444, 136, deepStone, inked) +
  ellipse(540, 1162, 430, 126, paleStone, inked) +
  ellipse(540, 1156, 356, 96, "none", {
    stroke: "#2C5566",
    "stroke-width": 9,
    "stroke-dasharray": "52 20",
  }) +
  ellipse(540, 1150, 270, 68, vertical("#7A5A48", "#4A3A3A"), fine) +
  glow(540, 1140, 380, 140, "#FFB25A", 0.35) +
  // What earlier visits have left.
  line("M250 1290L330 1330L300 1370M790 1300L742 1342L786 1384", "#0C1A24", 6, { opacity: 0.5 }) +
  scatter(brazier, [
    [92, 1206, 1],
    [988, 1206, 1],
  ]) +
  glow(92, 1130, 210, 210, "#FFB25A", 0.5) +
  glow(988, 1130, 210, 210, "#FFB25A", 0.5) +
  scatter(drum, [
    [126, 1396, 0.9],
    [954, 1396, 0.9],
  ]) +
  mark(200) +
  mark(540) +
  mark(880) +
  rect(
    0,
    1620,
    1080,
    660,
    0,
    vertical([0, "#06111A", 0], [0.25, "#06111A", 0.62], [1, "#06111A", 0.88]),
  ) +
  motes(23, [80, 380, 920, 900]);

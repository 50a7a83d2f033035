/** The guild's store of boxes: three on the shelf, and two large ones on stands of their own. */
import { at, ellipse, glow, ink, path, rect, vertical } from "../../svg";
import { deepStone, inked, lacquer, line, paleStone, wood } from "../brush";
import { lands } from "../lands";
import { backdrop, column, fret, masonry, motes } from "./scenery";

/**
 * Drawn around the middle of the top, so x and y say where a thing on the stand has its foot. The
 * side of the block widens from 200 to 230 on each half, and the pale top comes after it to hide
 * its straight upper edge.
 */
const stand = (x: number, y: number): string =>
  at(
    x,
    y,
    ellipse(0, 66, 250, 54, ink, { opacity: 0.45 }) +
      path("M-200 0H200L230 60H-230Z", deepStone, inked) +
      ellipse(0, 0, 214, 48, paleStone, inked) +
      ellipse(0, -4, 160, 32, "none", { stroke: "#F0BC4E", "stroke-width": 6 }),
  );

/**
 * Painted from back to front, as later pieces cover earlier ones. The uprights run from 364 to
 * 562, exactly from the underside of the upper board (330 + 34) to the top of the lower. Each
 * stand has its glow at the same x, 150 higher, so the two must move together.
 */
export const boxVault = (): string =>
  backdrop("#081420", "#132A3A", "#24485A", "#173242", "#0A1822") +
  masonry([-20, -120, 1120, 1420], [168, 86], lands.tomb.stone, [
    { x: 540, y: 600, reach: 640 },
    { x: 270, y: 1180, reach: 460 },
    { x: 810, y: 1180, reach: 460 },
  ]) +
  column(50, -120, 1300, lacquer, 84) +
  column(1030, -120, 1300, lacquer, 84) +
  rect(120, 330, 840, 34, 8, wood, inked) +
  rect(120, 562, 840, 40, 10, wood, inked) +
  line("M160 364V562M920 364V562", "#5E341A", 22) +
  line("M150 582H930", "#F0BC4E", 5, { opacity: 0.6 }) +
  glow(540, 560, 520, 300, "#FFB25A", 0.4) +
  fret(100, 800, 880, 24, "#3E7F92") +
  path(
    "M-20 1270Q540 1210 1100 1270V2300H-20Z",
    vertical("#4A6C7A", "#284A5A", "#13303E", "#0A1822"),
    inked,
  ) +
  stand(285, 1300) +
  stand(795, 1300) +
  glow(285, 1150, 300, 260, "#FFD98A", 0.45) +
  glow(795, 1150, 300, 260, "#A6E6C8", 0.4) +
  rect(0, -120, 1080, 360, 0, vertical([0, "#050D14", 0.9], [1, "#050D14", 0])) +
  motes(17, [120, 420, 840, 800]);

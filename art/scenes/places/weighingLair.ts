/** The lair of the boss who weighs every blow: a vault with a beam scale, on whose pan he sits. */
import { at, circle, ellipse, glow, ink, path, rect, vertical } from "../../svg";
import { darkWood, deepStone, fine, gold, inked, line, paleStone, rod } from "../brush";
import { lands } from "../lands";
import { backdrop, fret, lantern, masonry, motes, scatter } from "./scenery";

/**
 * Size is half the width of the foot, which rests at y 0; everything else scales from it. With 72
 * the ring's outer edge is 72 * 1.91, about 137.5, above the foot, so at 700 it meets the chain
 * that ends at 560.
 */
const weight = (size: number): string =>
  path(`M${-size} 0L${-size * 0.74} ${-size * 1.3}H${size * 0.74}L${size} 0Z`, deepStone, inked) +
  circle(0, -size * 1.5, size * 0.3, "none", { stroke: ink, "stroke-width": size * 0.22 }) +
  circle(0, -size * 1.5, size * 0.3, "none", { stroke: "#E9B64A", "stroke-width": size * 0.1 });

/**
 * Lean shifts only the lower end: from 330 with -110 the chain ends at 220, and 0 lets it hang
 * straight.
 */
const chain = (x: number, from: number, to: number, lean: number): string => {
  // One path serves all three strokes, so outline, links and core cannot drift apart.
  const d = `M${x} ${from}L${x + lean} ${to}`;
  return (
    line(d, ink, 20) + line(d, "#C9A058", 9, { "stroke-dasharray": "4 22" }) + line(d, "#7A5A2A", 4)
  );
};

/**
 * Uses scene coordinates and is therefore added without at. The beam is curved and tilted, and the
 * chains must start on it: at x 330 the curve is at y 300, just where the left pan chain begins.
 */
const beam =
  rod("M60 330Q540 250 1020 360", "#8E5A34", 40) +
  line("M110 330Q540 262 980 356", "#F0BC4E", 6, { "stroke-dasharray": "6 34" }) +
  path("M500 140H580L604 330H476Z", darkWood, inked) +
  circle(540, 292, 46, gold, inked) +
  circle(540, 292, 16, "#8A2F1E", fine);

/**
 * The pan follows the chains so that its surface hides their lower ends at 1070. The floor comes
 * later still, with the loose weights on top. The last shade grows from nothing at 1400 to 0.6 at
 * 1576 and 0.85 at the bottom, and the motes are added after it to stay bright.
 */
export const weighingLair = (): string =>
  backdrop("#0B1420", "#1C2E3E", "#2E3A40", "#14202A", "#0A141C") +
  masonry([-20, -120, 1120, 1500], [172, 84], lands.tomb.stone, [
    { x: 540, y: 820, reach: 760 },
    { x: 90, y: 620, reach: 330 },
    { x: 990, y: 620, reach: 330 },
  ]) +
  rect(0, -120, 1080, 420, 0, vertical([0, "#050D14", 0.92], [1, "#050D14", 0])) +
  glow(540, 820, 620, 470, "#FF9C4A", 0.45) +
  beam +
  chain(330, 300, 1070, -110) +
  chain(750, 310, 1070, 110) +
  chain(84, 340, 560, 0) +
  at(84, 700, weight(72)) +
  chain(996, 366, 640, 0) +
  at(996, 770, weight(62)) +
  // The pan.
  ellipse(540, 1120, 430, 92, ink, { opacity: 0.5 }) +
  path("M130 1070Q180 1230 540 1240Q900 1230 950 1070Z", vertical("#D9A24A", "#7A4A18"), inked) +
  fret(290, 1150, 500, 26, "#FFE9A0") +
  ellipse(540, 1070, 412, 74, vertical("#F3D08A", "#B07A30"), inked) +
  ellipse(540, 1066, 350, 52, "#8A5A22", { opacity: 0.45 }) +
  scatter(lantern, [
    [180, 520, 1],
    [900, 520, 1],
  ]) +
  glow(180, 520, 180, 180, "#FFB25A", 0.5) +
  glow(900, 520, 180, 180, "#FFB25A", 0.5) +
  path("M-20 1330Q540 1270 1100 1330V2290H-20Z", deepStone, inked) +
  path("M-20 1340Q540 1282 1100 1340V1400Q540 1346-20 1400Z", paleStone, {
    ...fine,
    opacity: 0.7,
  }) +
  scatter(weight(40), [
    [150, 1390, 1],
    [232, 1400, 0.7],
    [900, 1394, 1.1],
    [820, 1404, 0.7],
  ]) +
  rect(
    0,
    1400,
    1080,
    880,
    0,
    vertical([0, "#06111A", 0], [0.2, "#06111A", 0.6], [1, "#06111A", 0.85]),
  ) +
  motes(11, [80, 380, 920, 880]);

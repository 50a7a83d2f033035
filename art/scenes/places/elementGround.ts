/** Where the talents grow: a tree of light for each element, and the bare tree before one is chosen. */
import { circle, ellipse, glow, path, rect, vertical } from "../../svg";
import { fine, inked, line } from "../brush";
import { backdrop, grains, motes, ridge } from "./scenery";

/**
 * The index is the element, so the order must not change. The const assertion keeps each sky a
 * tuple of three, which lets it be spread into backdrop and its last colour be taken for the
 * ground.
 */
const moods = [
  { sky: ["#0E1A2E", "#24405A", "#12283A"], bark: "#4A6478", glow: "#A9C4E0", leaf: "#8FB0C8" },
  { sky: ["#2A0E14", "#6E2418", "#2A1016"], bark: "#6E2E1C", glow: "#FF9A4A", leaf: "#FFB860" },
  { sky: ["#0A1C34", "#1F5C86", "#0C2438"], bark: "#3A6E90", glow: "#9AE4FF", leaf: "#D4F6FF" },
  { sky: ["#0C2420", "#2A7060", "#0E2A26"], bark: "#3E7A60", glow: "#A6F0C4", leaf: "#D2FFDC" },
] as const;

/**
 * The trunk comes first, then three pairs of boughs leaving it at 1220, 880 and 560. The lowest
 * pair ends at 190 and 890, where elementGround sets its two circles.
 */
const branches =
  "M540 1560C520 1300 560 1180 540 980S520 620 540 240M540 1220C420 1120 300 1120 190 980M540 1220C660 1120 780 1120 890 980M540 880C430 800 330 800 250 660M540 880C650 800 750 800 830 660M540 560C470 500 400 480 350 380M540 560C610 500 680 480 730 380";

/** 0 is the bare tree; 1 fire, 2 ice, 3 wind. */
export function elementGround(element: number): string {
  const mood = moods[element] ?? moods[0];
  // The branches are stroked at 46, 32 and 8, so 7 of shadow shows on each side of the bark and
  // light runs down its core. Ridge and mound come later to bury the trunk's foot at 1560.
  return (
    backdrop(...mood.sky) +
    grains(51 + element, 90, [0, -110, 1080, 1400], mood.leaf, 5, 0.5) +
    glow(540, 760, 720, 760, mood.glow, 0.42) +
    line(branches, "#0C1A24", 46, { opacity: 0.75 }) +
    line(branches, mood.bark, 32) +
    line(branches, mood.glow, 8, { opacity: 0.75 }) +
    [190, 890].map((x) => circle(x, 980, 36, mood.leaf, { opacity: 0.25 })).join("") +
    grains(61 + element, 46, [170, 240, 740, 760], mood.leaf, 17, 0.5) +
    grains(71 + element, 46, [140, 300, 800, 760], mood.glow, 11, 0.7) +
    ridge("-20 1500L180 1460L400 1520L540 1490L700 1520L900 1450L1100 1500", 2290, mood.sky[2]) +
    path("M360 1580Q440 1480 540 1500T720 1580Z", vertical(mood.bark, mood.sky[2]), inked) +
    ellipse(540, 1584, 300, 40, mood.glow, { opacity: 0.25 }) +
    rect(-20, 1590, 1120, 690, 0, mood.sky[2], fine) +
    motes(81 + element, [120, 240, 840, 1000])
  );
}

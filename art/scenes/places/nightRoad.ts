/** The road on which one sets out in threes: lamps along its stones, up to where the gates of the lands stand. */
import { circle, ellipse, glow, ink, path, rect, vertical } from "../../svg";
import { fine, inked, line } from "../brush";
import { put } from "./guildCorners";
import { backdrop, clouds, grains, motes, pines, ridge, type Spot, scatter } from "./scenery";

/**
 * Fifteen stones listed from far to near. That order matters, because a nearer stone is painted
 * over the one behind it.
 */
const slabs: Spot[] = Array.from({ length: 15 }, (_, at): Spot => {
  const y = 640 + at * 104;
  // The sway and the size both grow toward the viewer, which makes the road seem to approach. For
  // stone 2 the sway is 74, giving x 614, y 848 and a scale of 0.69.
  return [540 + Math.round(Math.sin(at * 0.62) * (60 + at * 9)), y, 0.55 + at * 0.07];
});

/**
 * The three amber lights belong to the three posts. Each lies above the foot of its post by
 * roughly 175 times the post's scale, 140 for the first, so a post and its light must be moved
 * together.
 */
export const nightRoad = (): string =>
  backdrop("#071522", "#0F2C42", "#1C4E62", "#163A48", "#0B1C28") +
  grains(61, 90, [0, -100, 1080, 620], "#EAF6F2", 5, 0.75) +
  circle(820, 250, 84, "#FFF2C4", { opacity: 0.92 }) +
  glow(820, 250, 260, 260, "#FFE3A8", 0.32) +
  clouds(
    [
      [220, 300, 1],
      [760, 380, 1.1],
    ],
    "#8FC4C4",
    0.24,
  ) +
  ridge("90 430L260 330L400 520L620 380L800 540L980 420", 900, "#173F54") +
  ridge("60 640L220 560L460 640L700 540L900 630L1040 580", 1100, "#12394A") +
  pines([
    [60, 800, 1.3],
    [180, 770, 0.9],
    [940, 790, 1.1],
    [1040, 830, 1.5],
  ]) +
  path(
    "M-20 760Q540 640 1100 760V2300H-20Z",
    vertical("#2F6A66", "#1C4A50", "#102E3A", "#0A1C26"),
    inked,
  ) +
  scatter(
    ellipse(0, 10, 150, 44, ink, { opacity: 0.4 }) +
      ellipse(0, 0, 146, 40, vertical("#8FB8BC", "#4A7A86"), fine) +
      line("M-70-6Q0-18 60-4", "#CFE3E4", 6, { opacity: 0.4 }),
    slabs,
  ) +
  put("lanternPost", 120, 980, 0.8) +
  put("lanternPost", 960, 1240, 0.95) +
  put("lanternPost", 110, 1560, 1.1) +
  glow(120, 840, 240, 240, "#FFB25A", 0.4) +
  glow(960, 1080, 280, 280, "#FFB25A", 0.4) +
  glow(110, 1370, 320, 320, "#FFB25A", 0.4) +
  rect(0, -120, 1080, 380, 0, vertical([0, "#050D14", 0.9], [1, "#050D14", 0])) +
  motes(41, [60, 420, 960, 1200]);

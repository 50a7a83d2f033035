/** The props at the temple's gate. They stand apart so that the login fetches no others. */
import { circle, ink, path, rect } from "../../svg";
import { deepStone, dots, fine, gold, inked, line, paleStone, shadow, stone } from "../brush";

/**
 * The block runs from 20 above the ground line to 4 below it. The pale line stays 12 short of each
 * end, so a width of 124 gives a line from -50 to 50; a width under 24 would turn it round.
 */
export const plinth = (width: number): string =>
  rect(-width / 2, -20, width, 24, 4, deepStone, inked) +
  line(`M${12 - width / 2}-10H${width / 2 - 12}`, "#8FC0C4", 4, { opacity: 0.5 });

export const lionStatue = (): string => {
  // Nine curls go round the head from 0.82π to 2.18π, evenly on both sides of 1.5π. As y grows
  // downwards, the fifth one, at 1.5π, sits on top at (0, -148).
  const curls = Array.from({ length: 9 }, (_, i) => {
    const turn = Math.PI * (0.82 + i * 0.17);
    return circle(50 * Math.cos(turn), -102 + 46 * Math.sin(turn), 17, deepStone, inked);
  });
  // The curls come before the face, which covers their inner halves.
  return (
    shadow(70) +
    plinth(124) +
    path("M44-30C70-34 72-70 54-84C64-60 44-56 34-46Z", paleStone, inked) +
    path("M-40-20C-48-60-34-84 0-84S48-60 40-20Z", stone, inked) +
    curls.join("") +
    circle(0, -102, 46, paleStone, inked) +
    dots("-17 -108, 17 -108", 6.5, ink) +
    dots("-15 -111, 19 -111", 2.4, "#fff") +
    path("M-26-92Q0-100 26-92Q26-72 0-72T-26-92Z", "#C9E4E8", fine) +
    path("M-8-95H8L0-86Z", ink) +
    line("M-10-80Q-4-76 0-82Q4-76 10-80", ink, 4) +
    rect(-32, -52, 22, 34, 9, paleStone, inked) +
    rect(10, -52, 22, 34, 9, paleStone, inked) +
    circle(0, -60, 9, gold, fine)
  );
};

export const fern = (): string =>
  shadow(34) +
  path(
    "M0 4C-10-16-34-30-50-28C-34-18-20-4-14 6ZM0 4C-6-30-6-50 2-68C14-46 14-18 8 6ZM2 4C14-14 32-28 52-30C36-16 26-2 18 6Z",
    "#4FA878",
    inked,
  ) +
  line("M-6 0Q-20-14-34-20M2-2Q2-28 3-48M10 0Q22-14 36-22", "#A6E6C8", 4);

import { at, circle, ellipse, glow, ink, path, vertical } from "../../svg";
import { cinnabar, dots, fine, gold, inked, line, rod, shadow, wood } from "../brush";
import type { PropTable } from "./prop";

const earth = vertical("#D9A066", "#8A5430");
const sand = vertical("#FFE7AE", "#DDB067");

/** A square of cloth, tied over somebody's things. */
const bundle = (): string =>
  shadow(56) +
  path("M-50-4C-60-40-32-62 0-62S60-40 50-4Q0 14-50-4Z", vertical("#8ECDF4", "#2F6EA8"), inked) +
  line("M-34-8Q-34-40-8-58M34-8Q34-40 8-58", "#1F4F80", 4) +
  dots("-22 -14, 22 -14, 0 -28, 0 -2, -40 -26, 40 -26", 4.5, "#FFF6E0") +
  path("M-6-58C-34-94-58-84-46-66Q-30-52-6-54Z", "#5FA8DC", inked) +
  path("M6-58C34-94 58-84 46-66Q30-52 6-54Z", "#5FA8DC", inked) +
  ellipse(0, -60, 14, 11, "#8ECDF4", inked);

/** Something pushes the ground up from below. */
const mound = (): string =>
  shadow(84) +
  path("M-80 2C-66-12-58-50-28-62Q4-76 32-58C56-42 62-14 80 2Q0 20-80 2Z", earth, inked) +
  line("M2-70L-8-50L6-38L-4-20M6-38L24-28M-8-50L-26-42", "#5E3418", 5) +
  dots("-62 -6, 58 -4", 9, "#C98A50", fine) +
  dots("-46 4, 70 6, 40 6", 6, "#A96A38", fine) +
  line("M-44-74l-12-14M0-86V-102M46-72l12-14", "#FFF6E0", 5, { opacity: 0.8 });

const cross = (x: number, y: number): string =>
  at(x, y, line("M-15-9L15 9M15-9L-15 9", "#E24A32", 9));

/** Three crosses in the sand, and no word which is the right one. */
const crossedSand = (): string =>
  ellipse(0, 0, 92, 34, sand, inked) +
  line("M-66-12Q-40-24-14-20M18 24Q46 22 68 8M-6 8q10 6 20 2", "#B98A46", 4) +
  cross(-48, 4) +
  cross(4, -12) +
  cross(48, 6);

/** A crack with light in it. */
const lightCrack = (): string =>
  ellipse(0, 2, 92, 32, earth, inked) +
  glow(0, -34, 92, 74, "#FFD24A", 0.8) +
  path(
    "M-70 2L-44-8L-24-3L-4-13L20-5L44-11L70 1L48 10L24 7L2 17L-22 9L-46 12Z",
    vertical("#FFF9DC", "#FFC53D"),
    fine,
  ) +
  line("M-38-18L-50-70M0-24V-92M38-18L50-70", "#FFF0B0", 9, { opacity: 0.6 });

const basket = (x: number, content: string): string =>
  at(
    x,
    0,
    line("M-28-34L0-100L28-34", "#8E4E24", 5) +
      content +
      path("M-34-38H34L26 0Q0 8-26 0Z", vertical("#E9B27A", "#A9672F"), inked) +
      line("M-30-24H30M-28-10H28", "#7A4420", 4),
  );

/** A pedlar's load at rest: his goods on one side, his brother on the other. */
const yoke = (): string =>
  shadow(100) +
  rod("M0 0V-92", "#A9672F", 7) +
  basket(-66, dots("-16 -42, 14 -42, 0 -54", 13, gold, fine)) +
  basket(
    66,
    circle(0, -56, 21, "#FFDDB4", inked) +
      path("M-21-60Q-18-79 0-79T21-60Q0-70-21-60Z", ink) +
      circle(0, -82, 6, cinnabar, fine) +
      dots("-8 -54, 8 -54", 3.5, ink) +
      line("M-4-46q4 4 8 0", "#A8322A", 3),
  ) +
  rod("M-84-96Q0-112 84-96", "#D9945A", 8);

/** A small cloud has it, and does not come all the way down. */
const cloudBasket = (): string =>
  shadow(48) +
  at(
    0,
    -16,
    basket(
      0,
      dots("-16 -42, 14 -42, 0 -54", 13, gold, fine) + circle(-4, -42, 11, "#5FD6B4", fine),
    ),
    { scale: 1.3 },
  ) +
  path(
    "M-58-134C-86-134-86-166-60-166C-56-190-24-194-12-178C2-200 40-194 42-170C72-176 84-136 54-134Z",
    vertical("#FFFFFF", "#CFE4F2"),
    inked,
  ) +
  line("M-36-148Q-24-156-12-148M14-152Q26-160 38-152", "#9CC0D6", 4);

const bridgeEnd = (): string =>
  path("M-126 0C-104-28-70-40-34-42L-40-30L-28-24L-36-20C-62-18-80-12-96 0Z", wood, inked) +
  line("M-84-20V-8M-60-30V-18", "#4A2410", 4) +
  rod("M-112-12V-56M-58-36V-82", "#D2543A", 7) +
  rod("M-118-54C-100-72-80-82-52-87", "#E8654A", 8) +
  dots("-112 -62", 8, gold, fine);

/** Both ends are mended, and the middle is missing. */
const halfBridge = (): string =>
  shadow(120) + bridgeEnd() + at(0, 0, bridgeEnd(), { scale: [-1, 1] });

/** What lies about on the guild's map. */
export const finds = {
  bundle: { room: [122, 92, 16], draw: bundle },
  mound: { room: [170, 106, 24], draw: mound },
  crossedSand: { room: [192, 40, 40], draw: crossedSand },
  lightCrack: { room: [188, 112, 36], draw: lightCrack },
  yoke: { room: [210, 116, 28], draw: yoke },
  cloudBasket: { room: [178, 198, 20], draw: cloudBasket },
  halfBridge: { room: [262, 100, 34], draw: halfBridge },
} satisfies PropTable;

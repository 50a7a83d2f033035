/** The cliff in whose niches the idols of the lands sit. */
import { at, type Box, circle, ellipse, glow, ink, path, rect, vertical } from "../../svg";
import { cinnabar, cream, dots, fine, flame, gold, inked, line, stone } from "../brush";
import { backdrop, clouds, masonry, motes, ridge } from "./scenery";

/**
 * x is the middle and y the foot. The flame starts 2 above the wax: a candle of 70 on the table at
 * -118 ends at -188 and burns from -190.
 */
const candle = (x: number, y: number, height: number): string =>
  rect(x - 11, y - height, 22, height, 5, cream, fine) + flame(x, y - height - 2, 0.6);

/** What people have brought, on its table. */
const offering =
  glow(0, -118, 420, 180, "#FFB25A", 0.6) +
  rect(-290, -118, 580, 40, 10, "#B5683A", inked) +
  path("M-250-78h60l-14 78h-60ZM190-78h60l14 78h-60Z", "#7A4424", inked) +
  path("M-260-116h520l-30 60H-230Z", cinnabar, fine) +
  candle(-220, -118, 70) +
  candle(-178, -118, 46) +
  candle(180, -118, 46) +
  candle(222, -118, 70) +
  path("M-70-118q-10-50 70-50t70 50Z", gold, inked) +
  dots("-34 -172, 0 -188, 34 -172", 22, "#FF8B6B", fine) +
  line("M0-212q6-20 0-34", "#F4FAFA", 6, { opacity: 0.6 });

/** At the foot of the cliff; the table has room between the names of the lower niches. */
const steps = (): string =>
  path("M60 2290L150 1760H930L1020 2290Z", vertical("#6E7E90", "#3A4A5E", "#1E2C3A"), inked) +
  [1820, 1890, 1970, 2060]
    .map((y) =>
      line(`M${150 - (y - 1760) * 0.17} ${y}H${930 + (y - 1760) * 0.17}`, ink, 7, { opacity: 0.5 }),
    )
    .join("") +
  at(540, 1964, offering, { scale: 0.52 });

/**
 * The stones start in a straight line at 660, while the cliff has a jagged top. The strip from 620
 * to 920, in one of the cliff's own colours, fades from 0.9 to nothing and hides that line, so it
 * must come after masonry. The steps follow it, and the warm glow and the motes lie over
 * everything. Sky, cliff and strip are wider than the 1080 of the picture or end at its edge, so
 * no side stays bare.
 */
export const idolCliff = (): string =>
  backdrop("#16304A", "#3A5A78", "#8A6A7A", "#D99A70", "#2A3448") +
  circle(890, 112, 60, "#FFE9B8", { opacity: 0.85 }) +
  ridge("-20 520L120 380L260 470L420 330L600 460L760 360L930 470L1100 400", 900, "#3A4E6A") +
  clouds(
    [
      [200, 470, 1.1],
      [880, 520, 0.9],
    ],
    "#F4E4DC",
    0.6,
  ) +
  path(
    "M-20 640L60 560L190 600L330 530L520 580L700 520L860 590L1000 540L1100 590V2290H-20Z",
    vertical("#5A5468", "#3A3A50", "#1E2638", "#101826"),
    inked,
  ) +
  masonry(
    [0, 660, 1080, 1620],
    [216, 108],
    ["#1A2434", "#28344A", "#3A3E56", "#5A4E5C", "#8A6A5E"],
    [{ x: 540, y: 1000, reach: 760 }],
  ) +
  rect(-20, 620, 1120, 300, 0, vertical([0, "#3A3A50", 0.9], [1, "#3A3A50", 0])) +
  steps() +
  glow(540, 1200, 560, 640, "#FFB25A", 0.25) +
  motes(41, [60, 700, 960, 1300]);

/**
 * niche fills this almost fully: its ledge runs from 8 to 312 and down to 396. The flames at 49
 * and 271 are the middles of the candles, 40 + 9 and 262 + 9, and have to move with them.
 */
export const nicheBox: Box = [0, 0, 320, 400];

/** A hollow in the rock with a ledge; candles burn before one that is awake. */
export const niche = (isLit: boolean): string =>
  path("M20 380V170Q20 20 160 20Q300 20 300 170V380Z", stone, inked) +
  path(
    "M46 372V176Q46 48 160 48Q274 48 274 176V372Z",
    isLit ? vertical("#5A2A2A", "#B5683A", "#FFC870") : vertical("#0E1824", "#1E2C3A", "#2C3A48"),
    inked,
  ) +
  (isLit ? glow(160, 200, 120, 140, "#FFE0A0", 0.7) : "") +
  rect(8, 360, 304, 36, 8, vertical("#A9D0D8", "#4A7488"), inked) +
  (isLit ? rect(40, 334, 18, 30, 4, cream, fine) + rect(262, 334, 18, 30, 4, cream, fine) : "") +
  (isLit ? flame(49, 330, 0.55) + flame(271, 330, 0.55) : "");

/**
 * The shadow of idol ends at 286, four above the lower edge.
 */
export const idolBox: Box = [0, 0, 240, 290];

/**
 * The colours in which one idol is drawn. The robe may be a gradient as well as a plain colour,
 * since both are strings; the trim is shared by the collar, parts of the headwear and the thing
 * held.
 */
interface Robe {
  skin: string;
  robe: string;
  trim: string;
}

/**
 * Figure 1 takes the first entry, figure 2 the second and so on. heads and held are read by the
 * same number, so the three lists must keep one order, and a fifth figure needs an entry in each.
 */
const AWAKE: Robe[] = [
  { skin: "#FFE0B0", robe: vertical("#7CCBF6", "#2B73C4"), trim: "#FFE38A" },
  { skin: "#FFD8C0", robe: vertical("#A6E6C8", "#2A8270"), trim: "#FFF6DC" },
  { skin: "#FFE6C4", robe: cinnabar, trim: "#FFC53D" },
  { skin: "#F8D8B0", robe: vertical("#CFA2FA", "#7A43C6"), trim: "#FFE38A" },
];
/**
 * One set for the whole row: asleep, the figures are told apart by their headwear or beard and by
 * what they hold.
 */
const ASLEEP: Robe = {
  skin: "#9FB0B4",
  robe: vertical("#8AA0A8", "#52686E"),
  trim: "#B9C8CA",
};

/** By the figure: a child with a tuft, one with a bun, an old man with a beard, one with a hat. */
const heads = (figure: number, trim: string, isAwake: boolean): string =>
  [
    () => path("M104 58Q120 16 136 58Z", ink) + circle(120, 36, 9, trim, fine),
    () => circle(120, 42, 20, isAwake ? "#54402D" : "#5F7278", inked) + line("M92 42h56", trim, 7),
    () => path("M88 128Q120 214 152 128Q120 146 88 128Z", isAwake ? "#FFFDF6" : "#B9C8CA", fine),
    () =>
      path(
        "M58 74Q120 10 182 74Q120 92 58 74Z",
        isAwake ? gold : vertical("#A8B6B4", "#6A7C80"),
        inked,
      ) + circle(120, 34, 8, trim, fine),
  ][figure - 1]!();

/**
 * The entries are functions, so only the chosen one is drawn. The exclamation mark merely silences
 * the compiler: figure has to be a whole number from 1 to 4, as any other finds no entry and the
 * call throws.
 */
const held = (figure: number, trim: string): string =>
  [
    () =>
      rect(110, 188, 20, 44, 6, trim, fine) +
      path("M120 188q-30-30-4-52q30 20 4 52Z", "#4DB394", fine),
    () => circle(120, 206, 22, trim, inked) + circle(120, 206, 8, ink),
    () =>
      path("M92 200h56l-8 34h-40Z", trim, inked) +
      line("M102 192q6-14 0-26M120 192q6-14 0-26M138 192q6-14 0-26", "#FFF6DC", 4),
    () => rect(98, 186, 44, 40, 8, trim, inked) + line("M98 206h44M120 186v40", ink, 5),
  ][figure - 1]!();

/** Sits cross-legged. Asleep it is all stone; awake it has its colours, and looks. */
export function idol(figure: number, isAwake: boolean): string {
  // Counts from 1, so figure 3 reads AWAKE[2]. Asleep the number is not needed for the colours,
  // but heads and held still use it.
  const { skin, robe, trim } = isAwake ? AWAKE[figure - 1]! : ASLEEP;
  // The white dots sit 3 to the right and 3 above the middle of the dark ones, as a gleam in the
  // eye; closed lids are two curves that sag.
  const eyes = isAwake
    ? dots("100 100, 140 100", 8, ink) + dots("103 97, 143 97", 3, "#fff")
    : line("M90 102q10 8 20 0M130 102q10 8 20 0", ink, 6);
  // The order matters: the head covers the upper end of the robe, and the face comes after the
  // headwear and the beard, so neither can hide eyes or mouth. The thing held is painted before
  // the two hands, which then lie over it. Cheeks are added only when awake, cracks only when
  // asleep.
  return (
    ellipse(120, 272, 104, 14, ink, { opacity: 0.35 }) +
    path(
      "M14 268Q8 226 62 216Q66 146 120 142Q174 146 178 216Q232 226 226 268Q120 288 14 268Z",
      robe,
      inked,
    ) +
    line("M62 216Q120 258 178 216M120 150V182", trim, 8) +
    circle(120, 98, 56, skin, inked) +
    heads(figure, trim, isAwake) +
    eyes +
    line(isAwake ? "M108 122q12 12 24 0" : "M112 124h16", ink, 6) +
    (isAwake ? dots("82 116, 158 116", 9, "#FF9A80", { opacity: 0.6 }) : "") +
    at(0, 8, held(figure, trim)) +
    dots("84 216, 156 216", 16, skin, inked) +
    (isAwake ? "" : line("M60 240l20-14l10 20M176 60l-14 16l14 10", "#3A4C52", 4, { opacity: 0.7 }))
  );
}

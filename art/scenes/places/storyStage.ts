/** The opera stage of the team chapters: whoever is on tonight stands in its light, and three places are free in front. */
import { at, ellipse, glow, ink, inside, path, rect, vertical } from "../../svg";
import { cinnabar, darkWood, dots, fine, gold, inked, line, paleStone, wood } from "../brush";
import type { Land } from "../lands";
import { backdrop, clouds, grains, lantern, motes, pines, roof, scatter } from "./scenery";
import { vistas } from "./vistas";

/** Where the three stand; the screen puts them there. */
export const stagePlaces = [
  [210, 1520],
  [540, 1560],
  [870, 1520],
] as const;

/**
 * One drawing serves both curtains. The shape lies at x -400 to -250, left of its own zero, and
 * that zero is set on the stage's middle at 540, so side 1 hangs it at 140 to 290 and side -1
 * mirrors it to 790 to 940. Even at the gold tie, its narrowest point, it reaches 222, which still
 * hides the edge of the painted cloth at 200. Its top at 440 and its outer edge at 140 are raw and
 * rely on the valance and the red posts, which are painted after it, to cover them.
 */
const drape = (side: 1 | -1): string =>
  at(
    540,
    0,
    path(
      "M-400 440H-250Q-262 620-318 720Q-262 800-300 986H-400Z",
      vertical("#E8543A", "#A8281A", "#6E130C"),
      inked,
    ) +
      line(
        "M-372 452V970M-340 452Q-344 620-352 700M-300 452Q-306 600-332 690M-348 780V970",
        "#6E130C",
        7,
        {
          opacity: 0.6,
        },
      ) +
      path("M-402 706H-304L-314 742H-402Z", gold, fine),
    { scale: [side, 1] },
  );

/**
 * The place handed in is the middle of the mat's golden rim, so whoever is set on the same point
 * of `stagePlaces` stands on the mat, and moving a place there moves both. The ellipses go from
 * the back to the front: a shadow 16 lower, the rim, then the red cloth and its ring 5 and 6
 * higher, which makes the mat look slightly raised. With a half width of 146, the rims span 64 to
 * 356, 394 to 686 and 724 to 1016, so 38 stays free between neighbours; places set closer would
 * soon overlap.
 */
const mat = ([x, y]: readonly [number, number]): string =>
  ellipse(x, y + 16, 150, 48, ink, { opacity: 0.45 }) +
  ellipse(x, y, 146, 46, vertical("#FFD978", "#B5781F"), inked) +
  ellipse(x, y - 5, 116, 32, vertical("#E8543A", "#9C2416"), fine) +
  ellipse(x, y - 6, 74, 18, "none", { stroke: "#FFD978", "stroke-width": 5, opacity: 0.7 });

/** `land` is painted on the cloth behind the actor. */
export const storyStage = (land: Land): string =>
  backdrop("#0A1626", "#15304A", "#24506A", "#1C3E50", "#0C1E2A") +
  grains(67, 80, [0, -100, 1080, 420], "#EAF6F2", 5, 0.8) +
  clouds(
    [
      [150, 300, 0.9],
      [940, 260, 1],
    ],
    "#A9D0D8",
    0.24,
  ) +
  pines([
    [40, 1040, 1.8],
    [1044, 1040, 1.9],
  ]) +
  // The room of the stage, in which the scenery hangs.
  rect(130, 420, 820, 580, 0, vertical("#2A1A22", "#4A2A28"), inked) +
  inside(rect(200, 440, 680, 546, 0, ink), at(204, 540, vistas[land](), { scale: 0.622 })) +
  rect(200, 900, 680, 86, 0, darkWood, fine) +
  drape(1) +
  drape(-1) +
  path(
    "M120 420H960V500Q890 548 820 500Q750 548 680 500Q610 548 540 500Q470 548 400 500Q330 548 260 500Q190 548 120 500Z",
    cinnabar,
    inked,
  ) +
  line(
    "M128 486Q190 532 260 486Q330 532 400 486Q470 532 540 486Q610 532 680 486Q750 532 820 486Q890 532 952 486",
    "#FFD978",
    7,
  ) +
  [110, 970]
    .map(
      (x) =>
        rect(x - 34, 400, 68, 700, 8, vertical("#C9482E", "#7E2214"), inked) +
        line(`M${x - 14} 430V1040`, "#FF9C7E", 7, { opacity: 0.4 }) +
        rect(x - 42, 470, 84, 20, 6, gold, fine),
    )
    .join("") +
  at(540, 410, roof(470, 130, vertical("#3C7A86", "#1A4250"))) +
  // The boards.
  path("M150 980H930L1050 1150H30Z", vertical("#C98A52", "#8E5426"), inked) +
  line(
    "M290 984L230 1146M420 984L390 1146M540 984V1146M660 984L690 1146M790 984L850 1146",
    "#5E341A",
    5,
    {
      opacity: 0.6,
    },
  ) +
  rect(30, 1150, 1020, 96, 6, wood, inked) +
  line("M60 1198H1020", "#5E341A", 5, { opacity: 0.5 }) +
  dots("90 1198, 270 1198, 450 1198, 630 1198, 810 1198, 990 1198", 12, gold) +
  ellipse(540, 1070, 330, 62, "#FFE3A8", { opacity: 0.28 }) +
  glow(540, 900, 460, 420, "#FFB25A", 0.3) +
  scatter(lantern, [
    [40, 560, 1.5],
    [1040, 560, 1.5],
  ]) +
  glow(40, 560, 220, 220, "#FFB25A", 0.5) +
  glow(1040, 560, 220, 220, "#FFB25A", 0.5) +
  path("M-20 1246H1100V2300H-20Z", vertical("#4A6A6E", "#2A4A54", "#122631", "#0A161F"), inked) +
  line("M-20 1330H1100M-20 1430H1100M-20 1550H1100", ink, 5, { opacity: 0.35 }) +
  rect(430, 1246, 220, 34, 4, paleStone, fine) +
  rect(404, 1280, 272, 34, 4, paleStone, fine) +
  stagePlaces.map(mat).join("") +
  rect(0, -120, 1080, 380, 0, vertical([0, "#050D14", 0.92], [1, "#050D14", 0])) +
  rect(
    0,
    1600,
    1080,
    680,
    0,
    vertical([0, "#06111A", 0], [0.25, "#06111A", 0.6], [1, "#06111A", 0.88]),
  ) +
  motes(43, [80, 460, 920, 820]);

/** The board on which people in need pin their papers, at dusk, and the papers themselves. */
import { at, type Box, circle, element, glow, ink, outline, path, rect, vertical } from "../../svg";
import { cinnabar, darkWood, fine, gold, inked, line, paper, rod, wood } from "../brush";
import { prop } from "../props";
import { backdrop, clouds, grains, lantern, masonry, motes, ridge, roof, scatter } from "./scenery";

/**
 * The edges of the board, with 540 as its middle. Posts, frame and plank lines are reckoned from
 * them, but the scraps and the grain have fixed places and would have to be moved along.
 */
const [LEFT, RIGHT, TOP, FOOT] = [56, 1024, 300, 1350];

/**
 * The sky and hills go further down than is seen; the wall, drawn next, covers them from 404.
 */
const dusk = (): string =>
  backdrop("#1A2A4E", "#51406A", "#C26A56", "#5A3C40", "#14202C") +
  grains(21, 40, [0, -110, 1080, 330], "#FFEBD0", 5, 0.7) +
  clouds(
    [
      [220, 120, 1],
      [860, 190, 1.3],
    ],
    "#F2A07C",
    0.4,
  ) +
  ridge("-20 420L140 330L300 400L520 300L760 390L930 320L1100 400", 900, "#3A2F52");

/**
 * The two lights lie near the lanterns at 86 and 994, so the stones look lit by them. The capping
 * follows the masonry and hides its top edge at 420.
 */
const wall = (): string =>
  masonry(
    [-10, 420, 1100, 1060],
    [130, 74],
    ["#2A2430", "#4A3A40", "#7A5444", "#B07850", "#E8B478"],
    [
      { x: 40, y: 560, reach: 520 },
      { x: 1040, y: 560, reach: 520 },
    ],
  ) + rect(-10, 404, 1100, 26, 0, vertical("#8A6A58", "#4A3438"), inked);

/** Corners of what was torn off, and the nails that stayed. */
const scraps = (): string =>
  [
    [120, 470, -9],
    [196, 640, 6],
    [880, 500, 8],
    [940, 700, -6],
    [130, 800, 12],
    [900, 850, -12],
  ]
    .map(([x, y, turn]) =>
      at(
        x!,
        y!,
        path("M0 0H92L84 40L60 34L48 58L22 48L6 66Z", "#E2CDA0", { ...fine, opacity: 0.62 }) +
          line("M16 16H70M14 30H48", "#8E7350", 5, { opacity: 0.6 }) +
          circle(44, 4, 7, "#E24A32", fine),
        { rotate: turn },
      ),
    )
    .join("");

/**
 * The posts come first, so the panel covers them and only their ends show. They reach 1420, which
 * is 30 below the upper edge of the ground at 1390, so the board looks set into it. The plank
 * lines stop 4 short of the inner panel's sides, and the little roof is last, over the upper
 * frame.
 */
const board = (): string =>
  rod(`M${LEFT + 20} ${TOP}V${FOOT + 70}M${RIGHT - 20} ${TOP}V${FOOT + 70}`, "#7A4420", 34) +
  rect(LEFT, TOP + 20, RIGHT - LEFT, FOOT - TOP - 20, 18, darkWood, inked) +
  rect(LEFT + 30, TOP + 50, RIGHT - LEFT - 60, FOOT - TOP - 80, 8, wood, fine) +
  line(
    [470, 610, 750, 890, 1030, 1170].map((y) => `M${LEFT + 34} ${y}H${RIGHT - 34}`).join(""),
    "#6B3A1C",
    6,
    { opacity: 0.6 },
  ) +
  line("M150 540q60 14 130 0M800 980q70-16 140 0M170 1100q50 14 120 2", "#6B3A1C", 5, {
    opacity: 0.45,
  }) +
  scraps() +
  at(540, TOP + 14, roof(470, 96, vertical("#5FB0A0", "#1F6A66")));

/**
 * The ground is laid before the board, whose posts stand in front of it. The wide pale glow comes
 * after the board in order to light the wood and the scraps, and the lanterns follow so that they
 * are not tinted by it.
 */
export const bountyWall = (): string =>
  dusk() +
  wall() +
  rect(-10, 1390, 1100, 900, 0, vertical("#5A4640", "#1A2430"), inked) +
  glow(100, 470, 300, 300, "#FFB25A", 0.5) +
  glow(980, 470, 300, 300, "#FFB25A", 0.5) +
  board() +
  glow(540, 660, 460, 360, "#FFD99A", 0.35) +
  scatter(lantern, [
    [86, 420, 1.5],
    [994, 420, 1.5],
  ]) +
  at(60, 1410, prop("wineJar").drawing, { scale: 0.9 }) +
  motes(8, [100, 420, 880, 820]);

/**
 * The shadow fills this box almost exactly: the paper reaches 292 and 390, and the shadow's shift
 * of 6 and 10 brings it to 298 and 400.
 */
export const posterBox: Box = [0, 0, 300, 400];

/** From what is sure to be won to what is out of reach; the last is the boss's. */
const SEALS = [
  ["#A6E6C8", "#2A8270"],
  ["#FFE88C", "#E0A012"],
  ["#FFC27A", "#D8701A"],
  ["#FF9C7E", "#C93824"],
  ["#FFCF66", "#A62A1A"],
] as const;

/**
 * The x given is the middle of the text, not its start. Painting the stroke first puts the fill on
 * top, so only the outer 3 of the 6 wide outline shows and the thin strokes of the characters are
 * not eaten away.
 */
const lettering = (text: string, x: number, y: number, size: number, fill: string): string =>
  element(
    "text",
    {
      x,
      y,
      fill,
      "font-family": "Noto Sans CJK SC, sans-serif",
      "font-size": size,
      "font-weight": 700,
      "text-anchor": "middle",
      "paint-order": "stroke",
      ...outline(ink, 6),
    },
    text,
  );

/** A paper with its nail. `grade` 0 to 3, 4 for the boss. */
export function poster(grade: number): string {
  // A grade without an entry, such as 5, -1 or 1.5, takes the green seal of grade 0 instead of
  // failing. The wording and the nail test for exactly 4, so such a grade looks like an ordinary
  // easy paper.
  const [light, dark] = SEALS[grade] ?? SEALS[0];
  // The slightly uneven points make the sheet look hand-torn. It is kept in one place because both
  // the shadow and the paper are drawn from it.
  const edge =
    "M12 20L96 12L180 18L288 10L292 140L286 262L292 388L190 382L98 390L10 384L14 250L8 130Z";
  // The shadow must be first and the nail last. The framed field, from 62 to 238 across and 96 to
  // 246 down, is left empty here, as is the paper between it and the line at 370.
  return (
    path(edge, ink, { opacity: 0.3, transform: "translate(6 10)" }) +
    path(edge, paper, inked) +
    path("M26 34L274 26L274 80L26 84Z", vertical(light, dark), fine) +
    lettering(grade === 4 ? "通缉首恶" : "悬赏", 150, 70, 36, "#FFFBE0") +
    rect(62, 96, 176, 150, 12, vertical("#D9C08C", "#B8945C"), fine) +
    line("M40 370H260", "#C9AE78", 4) +
    circle(150, 18, 13, grade === 4 ? gold : cinnabar, fine) +
    circle(146, 14, 4, "#FFFFFF", { opacity: 0.7 })
  );
}

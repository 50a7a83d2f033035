/** A box that opens for an antique, and the figure that it holds. */
import {
  component,
  controller,
  group,
  holder,
  loader,
  type Members,
  shape,
  stack,
  transition,
  type UI,
  UIProgressBar,
} from "../../../engine";
import { colours } from "../../../art/parts";
import { chip, dim, pageTitle, part, screen } from "./VQCommon";

const PACKAGE = "VQMiniGame2";
/** A thumb hits a point without looking. */
const POINT = 124;
/**
 * The height of a groove. The light in it is inset by 7, which leaves 40 - 14 = 26 with a radius
 * of 13. Its least width is 26 as well, so a line that has barely begun shows a round dot and not
 * a squeezed sliver.
 */
const LINE = 40;
/** The square in which a figure stands. */
const FIGURE = 640;
/** The wrong start, and by theme what a traced figure shines with. */
const WRONG = "#E24A32";
/**
 * The index is the page of `m_theme`. Another colour also needs a further page in `states`, where
 * the controller has 3.
 */
const LIGHTS = ["#FFC53D", "#4DD9A6", "#6FC4F6"];

/**
 * Gives `{ 0: { color: "#FFC53D" }, 1: ... }`, the form in which `on` takes a look for each page;
 * points and lines share it, so a figure shines in one colour.
 */
const byTheme = Object.fromEntries(LIGHTS.map((color, theme) => [theme, { color }]));
/**
 * Half the diameter as radius makes the square a disc. In a point of 124 the discs lie on one
 * centre: an edge of 110, a light of 94 that leaves a ring of 8 around it, and a middle of 44.
 */
const round = (diameter: number, color: string, lineWidth = 0) =>
  shape(color, {
    ...{ centerX: 0, centerY: 0, width: diameter, height: diameter, radius: diameter / 2 },
    ...{ lineWidth, lineColor: colours.ink, touchable: false },
  });

/**
 * Called anew for points and for lines, so the two don't share controllers. The names must match
 * those given to `on` and `shownOn`.
 */
const states = () => ({ m_c1: controller("normal", "ok", "wrong"), m_theme: controller(3) });

/** A point of a figure. */
export const RoundItem = component(
  PACKAGE,
  "RoundItem",
  group(
    { width: POINT, height: POINT, touchable: false },
    {
      m_highlight: part("light", { inset: -50, pivot: 0.5, visible: false, touchable: false }),
      edge: round(POINT - 14, "#3B7188", 8),
      lit: round(POINT - 30, LIGHTS[0])
        .on("m_theme", byTheme)
        .shownOn("m_c1", "ok"),
      wrong: round(POINT - 30, WRONG).shownOn("m_c1", "wrong"),
      middle: round(44, colours.night, 6).on("m_c1", { ok: { color: "#FFFBE6" } }),
      ...states(),
      m_pulse: transition([
        { target: "m_highlight", duration: 0.5, from: { scale: 0.8 }, to: { scale: 1.15 } },
        { target: "m_highlight", at: 0.5, duration: 0.5, to: { scale: 0.8 } },
      ]),
      m_pop: transition([
        { duration: 0.12, from: { scale: 1 }, to: { scale: 1.25 }, ease: "cubicOut" },
        { at: 0.12, duration: 0.22, to: { scale: 1 }, ease: "backOut" },
      ]),
    },
  ).with({ pivot: 0.5 }),
);
export type RoundItem = UI<typeof RoundItem>;

/** The groove between two points, which fills with light. */
export const LineItem = component(
  PACKAGE,
  "LineItem",
  group(
    { height: LINE, pivot: 0.5, touchable: false },
    {
      groove: shape("#0B1D29", {
        ...{ inset: 0, radius: LINE / 2, lineWidth: 5, lineColor: "#5E9BB2" },
      }),
      m_bar: shape(LIGHTS[0], { inset: 7, radius: LINE / 2 - 7, minWidth: LINE - 14 }).on(
        "m_theme",
        byTheme,
      ),
      ...states(),
    },
  ),
  UIProgressBar,
);
export type LineItem = UI<typeof LineItem>;

/** Points in the order in which they are traced, and the lines that join them. */
function figure(name: string, ...points: [x: number, y: number][]) {
  // `slice(1)` shifts the index by one: `at` is 0 for the second point, so `points[at]` is the
  // point before it. Thus `line_1` joins `point_1` and `point_2`, and n points give n - 1 lines.
  const lines = points.slice(1).map(([x, y], at) => {
    const [fromX, fromY] = points[at];
    const width = Math.hypot(x - fromX, y - fromY);
    // The full direction from the earlier point to the later, not just the slope, so the bar's
    // left end lies on the earlier point. From 450, 70 to 190, 190 this is about 155 degrees; a
    // slope of -25 would look the same but start the bar at the wrong end.
    const rotation = (Math.atan2(y - fromY, x - fromX) * 180) / Math.PI;
    // The corner of the unturned bar, chosen so that its centre is the midpoint, as it turns about
    // its centre. For the same two points the width is about 286, the corner is 177, 110 and the
    // centre 320, 130.
    const place = { x: (x + fromX - width) / 2, y: (y + fromY - LINE) / 2 };
    // With `max` 1 the bar's value is the share of the way already traced, from 0 to 1.
    return [`line_${at + 1}`, LineItem.with({ ...place, width, rotation, max: 1 })];
  });
  // Half the size is taken off to bring the centre onto the point: 450, 70 gives 388, 8. A
  // coordinate of 60 gives -2, so a point may overhang the figure's square slightly.
  const rounds = points.map(([x, y], at) => [
    `point_${at + 1}`,
    RoundItem.with({ x: x - POINT / 2, y: y - POINT / 2 }),
  ]);
  // Lines go first so that the points cover their ends. The names are made at run time, so the
  // cast is needed and the compiler can't check a `point_` or `line_` name.
  const members = Object.fromEntries([...lines, ...rounds]) as Members;
  return component(PACKAGE, name, group({ width: FIGURE, height: FIGURE }, members));
}

/** By `VQMiniGameconnect.picGroup`. */
export const figures = {
  game2_1: figure("game2_1", [450, 70], [190, 190], [190, 450], [450, 570]),
  game2_2: figure("game2_2", [390, 80], [520, 560], [80, 270], [560, 270], [120, 560], [250, 80]),
  game2_3: figure("game2_3", [80, 540], [170, 90], [320, 330], [470, 90], [560, 540]),
  game2_4: figure("game2_4", [80, 90], [140, 390], [320, 530], [500, 390], [560, 90]),
  game2_5: figure("game2_5", [330, 60], [470, 190], [250, 310], [430, 440], [300, 580]),
  game2_7: figure("game2_7", [100, 120], [540, 420], [540, 120], [100, 420], [320, 580]),
  game2_8: figure("game2_8", [80, 80], [340, 80], [110, 330], [370, 330], [190, 570], [560, 570]),
  game2_10: figure(
    "game2_10",
    [330, 330],
    [460, 230],
    [330, 90],
    [120, 230],
    [190, 490],
    [520, 550],
  ),
  game2_11: figure("game2_11", [110, 560], [240, 110], [420, 420], [560, 170]),
  game2_13: figure("game2_13", [330, 580], [330, 80], [570, 330], [90, 330]),
  game2_15: figure("game2_15", [130, 580], [130, 80], [490, 160], [490, 580]),
  game2_16: figure("game2_16", [80, 570], [330, 540], [540, 390], [500, 150], [260, 80]),
};

/** The hand that shows the way. The tip of its finger is at 28, 25. */
export const Finger = component(
  PACKAGE,
  "Finger",
  group(
    { width: 190, height: 220, touchable: false },
    { hand: part("guideHand", { x: 11, y: 8, width: 160, height: 192 }) },
  ),
);
export type Finger = UI<typeof Finger>;

/**
 * `m_mask` lies on top and receives the touches, while points and lines are untouchable; a trace
 * therefore has to be matched to points by its position. `m_open` unfolds the panel from a slit of
 * 0.04 × 860, about 34 high and 420 lower down.
 */
export const GamePanel = component(
  PACKAGE,
  "GamePanel",
  stack(
    { width: 860, height: 860, pivot: 0.5 },
    {
      m_bg: part("window", { inset: 0 }),
      ground: shape(colours.deep, {
        ...{ inset: 44, radius: 30, lineWidth: 6, lineColor: colours.ink },
      }),
      m_figure: holder({ width: FIGURE, height: FIGURE }),
      m_title: chip("", "red", { centerX: 0, top: -30, height: 72, fontSize: 42 }),
      /** It takes the finger, also beside the figure. */
      m_mask: shape("", { inset: 0 }),
      m_open: transition([
        {
          ...{ duration: 0.5, ease: "backOut" },
          ...{ from: { scaleY: 0.04, offsetY: 420, alpha: 0 }, to: { scaleY: 1, offsetY: 0 } },
        },
      ]),
    },
  ),
);

/**
 * `m_state` swaps `m_box`, where the antique is put, for the panel. `m_hint` isn't tied to it, so
 * code must hide the hint, whose movement repeats without end from the start. Antique and hint
 * share a centre 228 above the foot: 153 + 75 and 138 + 90. `m_sand` has the panel's place and
 * size and lies beneath it, so a change to one belongs in the other.
 */
export const MiniGameContent = component(
  PACKAGE,
  "MiniGameContent",
  group(
    { width: 1080, height: 1560 },
    {
      m_sk: holder({ centerX: 0, bottom: 90, width: 600, height: 300, touchable: false }),
      m_antique: loader("", {
        ...{ centerX: 0, bottom: 153, width: 150, height: 150, pivot: 0.5, touchable: false },
      }),
      m_effect: holder({ centerX: 0, bottom: 180, width: 100, height: 100, touchable: false }),
      m_box: shape("", { centerX: 0, bottom: 70, width: 640, height: 420 }).shownOn(
        "m_state",
        "put",
      ),
      m_hint: group(
        { centerX: 0, bottom: 138, width: 180, height: 180, touchable: false },
        {
          ring: part("guideRing", { inset: 0, pivot: 0.5 }),
          hand: part("guideHand", { x: 82, y: 90, width: 160, height: 192 }),
        },
      ),
      m_sand: holder({ centerX: 0, top: 60, width: 860, height: 860, touchable: false }),
      m_panel: GamePanel.with({ centerX: 0, top: 60 }).shownOn("m_state", "linking"),
      m_state: controller("put", "linking"),
      m_press: transition(
        [
          { target: "m_hint", duration: 0.5, to: { offsetY: 16 } },
          { target: "m_hint", at: 0.5, duration: 0.5, to: { offsetY: 0 } },
        ],
        { autoPlay: true, repeat: -1 },
      ),
    },
  ),
);

/**
 * The content comes after `m_mask`, so the background is dimmed but the box and the panel are not.
 */
export const UI_VQMiniGameConnectView = component(
  PACKAGE,
  "VQMiniGame2View",
  screen({
    m_bg: loader("", { inset: 0, fill: "cover" }),
    m_mask: dim(0.5),
    m_content: MiniGameContent.with({ centerX: 0, centerY: 60 }),
    m_tips: pageTitle("", { centerX: 0, top: 130 }),
  }),
);
export type UI_VQMiniGameConnectView = UI<typeof UI_VQMiniGameConnectView>;

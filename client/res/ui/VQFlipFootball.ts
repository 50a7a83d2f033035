/*
 * Lays out the yard where a dog is shot from a slingshot, the pieces that stand or fly in it, and
 * a window with the rates. The yard is a pile of layers of one measure, SCENE, and the line, the
 * dog and the bones are components of their own whose origin is the point the game moves. On the
 * main view m_c1 divides rest from shot: 0 shows the buttons and the hint, 1 the news. The prizes
 * land in a cover that lies over everything else and starts hidden.
 */
import {
  component,
  controller,
  group,
  holder,
  list,
  loader,
  row,
  stack,
  transition,
  type UI,
} from "../../../engine";
import {
  body,
  caption,
  dim,
  entrance,
  heading,
  itemCell,
  labelled,
  listRow,
  note,
  part,
  roundButton,
  windowFrame,
} from "./VQCommon";
import { steadyPicture } from "./VQCommon/steadyPicture";
import { drawButtons, guaranteeLabel } from "./VQGacha";

const PACKAGE = "VQFlipFootball";
/**
 * Joined straight to the names of the pictures, so the slash at its end must stay.
 */
const ART = "dynamic/slingshot/";
export const YARD_URL = "dynamic/ui/uibg/bone-yard.jpg";
/** The scene's own measure. Whatever stands or falls meets the ground there. */
export const SCENE = { width: 1080, height: 2160 };
/**
 * Measured in SCENE, from the top. The slingshot and the soil both hang on it: the slingshot
 * stands at 1670 - 440 = 1230, and as its fork ends at 30 + 410 = 440, its foot comes out at 1670
 * exactly.
 */
const GROUND_Y = 1670;

/** One dash of the way that a shot will take. */
export const VQFlipLine = component(
  PACKAGE,
  "VQFlipLine",
  group(
    { width: 1, height: 1, touchable: false },
    { m_line: loader(`${ART}dash.png`, { x: -28, y: -10, width: 56, height: 20 }) },
  ),
);

/** A line without height turns about its anchor, however wide it is drawn. */
const rope = (x: number, y: number, rotation: number) =>
  group(
    { x, y, width: 116, height: 0, rotation, touchable: false },
    { band: loader(`${ART}band.png`, { left: 0, right: 0, y: -11, height: 22, fill: "stretch" }) },
  );

/**
 * A function, so that m_dot0 and m_dot1 are two separate parts. Neither gets a position here; both
 * lie at the origin until they are placed.
 */
const dot = () => part("redDot", { width: 20, height: 20, touchable: false });

/** The fork, its two ropes, and the pad on which the dog sits. */
export const VqBungeeView = component(
  PACKAGE,
  "VqBungeeView",
  group(
    { width: 480, height: 440 },
    {
      fork: loader(`${ART}fork.png`, { x: 20, y: 30, width: 440, height: 410 }),
      m_touch: group({ x: 110, y: 0, width: 260, height: 260, opaque: true }, {}),
      m_rope0: rope(88, 92, 30),
      m_rope1: rope(392, 92, 150),
      m_pad: group(
        { x: 240, y: 150, width: 1, height: 1 },
        {
          m_dog: group(
            { x: -130, y: -190, width: 260, height: 250, opaque: true },
            { m_sk: holder({ x: 122, y: 222 }) },
          ),
          m_padImg: loader(`${ART}pad.png`, {
            x: -74,
            y: -6,
            width: 148,
            height: 68,
            touchable: false,
          }),
        },
      ),
      m_target: holder({ x: 240, y: 70 }),
      m_dot0: dot(),
      m_dot1: dot(),
    },
  ),
);
/**
 * The ropes mirror each other about x 240. At rest each is 116 long and slopes by 30 degrees: the
 * left one ends at 88 + 100 = 188 across and 92 + 58 = 150 down, the height of the pad's origin,
 * and so lies behind the pad's edge. When the pad is pulled, the width and rotation of both ropes
 * have to be reckoned anew from their anchors. The dog's group is larger than the pad and opaque,
 * so that he is easy to take hold of.
 */
export type VqBungeeView = UI<typeof VqBungeeView>;

/** The dog in the air. Its 0, 0 is his middle, about which he tumbles. */
export const VQFlipDog = component(
  PACKAGE,
  "VQFlipDog",
  group(
    { width: 1, height: 1, touchable: false },
    {
      m_hit: loader(`${ART}dust.png`, { x: -130, y: 0, width: 260, height: 70, visible: false }),
      m_ball: group({ width: 1, height: 1 }, { m_sk: holder({ x: -8, y: 62 }) }),
      m_land: transition([
        { target: "m_hit", duration: 0.06, to: { alpha: 1 } },
        { target: "m_hit", at: 0.06, duration: 0.3, from: { alpha: 1 }, to: { alpha: 0 } },
      ]),
    },
  ),
);
/**
 * The dust is a neighbour of m_ball and not a child, so it stays level when the ball's group
 * turns. m_land changes nothing but alpha: m_hit starts invisible and has to be made visible
 * before it is played. The cloud is there after 0.06 seconds and gone at 0.36.
 */
export type VQFlipDog = UI<typeof VQFlipDog>;

/** Something in his way. Its 0, 0 is its middle. */
export const VQFlipBone = component(
  PACKAGE,
  "VQFlipBone",
  group(
    { width: 1, height: 1, touchable: false },
    {
      m_effect: part("light", {
        x: -110,
        y: -110,
        width: 220,
        height: 220,
        pivot: 0.5,
        alpha: 0.5,
      }),
      m_icon: loader("", { x: -60, y: -60, width: 120, height: 120, pivot: 0.5 }),
      m_desc: caption("", { fontSize: 52, x: -100, y: -40, width: 200, pivot: 0.5, alpha: 0 }),
      m_t0: transition([
        { target: "m_icon", duration: 0.22, to: { scale: 1.7, alpha: 0 }, ease: "cubicOut" },
        { target: "m_effect", duration: 0.3, from: { alpha: 1 }, to: { alpha: 0 } },
        { target: "m_desc", duration: 0.16, from: { scale: 0.5 }, to: { scale: 1.15, alpha: 1 } },
        { target: "m_desc", at: 0.16, duration: 0.6, to: { offsetY: -110 }, ease: "cubicOut" },
        { target: "m_desc", at: 0.5, duration: 0.26, to: { alpha: 0 } },
      ]),
    },
  ),
);
/**
 * m_t0 is the catch: the icon swells and fades, the light goes out, and the words spring up, rise
 * by 110 and vanish at 0.76 seconds. It leaves the icon at alpha 0 and scale 1.7 and the words
 * moved, so a bone that is used again must first have these put back.
 */
export type VQFlipBone = UI<typeof VQFlipBone>;

/** What he has to say. `m_c1`: the tail is at 0 the left, 1 the right. */
export const VQFlipTips = component(
  PACKAGE,
  "VQFlipTips",
  stack(
    { padding: [24, 34, 42, 34], pivot: 0.5, touchable: false },
    {
      bg: part("speechBubble", { inset: 0, pivot: 0.5 }).on("m_c1", { 1: { scaleX: -1 } }),
      m_title: body("", { maxWidth: 330, wrap: true, fontSize: 32 }),
      m_c1: controller(2),
      m_t0: transition([{ duration: 0.24, from: { scale: 0.4, alpha: 0 }, ease: "backOut" }]),
    },
  ),
);

/**
 * Points as x and y in SCENE. The place in the array is the number in the member's name, so the
 * third pair belongs to m_light2. The first is in the middle and the others spread out to the
 * sides and to the back, so that a few prizes stand together in front and ten fill the yard.
 */
const LIGHTS = [
  [540, 1600],
  [330, 1630],
  [750, 1630],
  [140, 1590],
  [940, 1590],
  [435, 1500],
  [645, 1500],
  [235, 1490],
  [845, 1490],
  [540, 1420],
] as const;

/**
 * The index must be from 0 to 9; past the end there is no pair to read, and it would fail as soon
 * as the module loads.
 */
const light = (at: number) => holder({ x: LIGHTS[at][0], y: LIGHTS[at][1], width: 1, height: 1 });

/** Where the prizes land that he digs out; those behind come first. */
export const VQFlipGachaEffect = component(
  PACKAGE,
  "VQFlipGachaEffect",
  group(
    { inset: 0 },
    {
      veil: dim(0.6),
      places: group(
        { centerX: 0, centerY: 0, ...SCENE },
        {
          m_light9: light(9),
          m_light7: light(7),
          m_light8: light(8),
          m_light5: light(5),
          m_light6: light(6),
          m_light3: light(3),
          m_light4: light(4),
          m_light0: light(0),
          m_light1: light(1),
          m_light2: light(2),
        },
      ),
      m_open: transition([{ target: "veil", duration: 0.3, from: { alpha: 0 } }]),
    },
  ),
);
/**
 * The members are ordered by y, from 1420 for m_light9 to 1630 for m_light1 and m_light2, because
 * a later one is drawn over an earlier one. Their numbers say nothing about that order. If a point
 * in LIGHTS moves to another depth, its line has to move too.
 */
export type VQFlipGachaEffect = UI<typeof VQFlipGachaEffect>;

/**
 * A strip as wide as the scene, which begins 24 above the ground. With the pivot in the middle a
 * scaleX of -1 mirrors it in place, so a mirrored strip meets its neighbour with the same edge of
 * the picture and the seam doesn't show.
 */
const soil = (x: number, scaleX = 1) =>
  loader(`${ART}soil.png`, {
    x,
    y: GROUND_Y - 24,
    width: SCENE.width,
    height: 130,
    pivot: 0.5,
    scaleX,
    touchable: false,
  });

/**
 * The layers all start at 0, 0 of the scene, so a point found in one holds in the others. Their
 * order is that of drawing: aim, slingshot, flight, effects, then the soil, which covers the feet
 * of whatever meets the ground, and last what he says. The slingshot at 300 has its middle at 300
 * + 240 = 540, half the scene. m_tip and m_news share the place at top 236, and m_c1 keeps them
 * from showing together.
 */
export const UI_VQFlipFootballView = component(
  PACKAGE,
  "VQFlipFootballView",
  group(
    { inset: 0 },
    {
      m_bg: steadyPicture(YARD_URL, { bleed: true }),
      scene: group(
        { centerX: 0, centerY: 0, ...SCENE },
        {
          m_scene: group({ x: 0, y: 0, ...SCENE, opaque: true }, {}),
          m_aim: group({ x: 0, y: 0, ...SCENE, touchable: false }, {}),
          m_bungee: VqBungeeView.with({ x: 300, y: GROUND_Y - 440 }),
          m_air: group({ x: 0, y: 0, ...SCENE, touchable: false }, {}),
          m_effect: group({ x: 0, y: 0, ...SCENE, touchable: false }, {}),
          m_soil: soil(0),
          // On a wide screen the edge of the grass goes on to both sides.
          soilLeft: soil(-SCENE.width, -1),
          soilRight: soil(SCENE.width, -1),
          m_say: VQFlipTips.with({ x: 0, y: 0, visible: false }),
        },
      ),
      furniture: group(
        { inset: 0 },
        {
          m_btn_rate: entrance("概率", "question", undefined, { right: 26, top: 210 }),
          m_tip: guaranteeLabel().with({ centerX: 0, top: 236 }),
          draws: drawButtons(),
          /** Where no window stands around the yard. */
          m_btn_back: roundButton("back", undefined, { left: 30, bottom: 40, visible: false }),
        },
      ).shownOn("m_c1", 0),
      m_news: labelled("strip", "", {
        centerX: 0,
        top: 236,
        height: 64,
        maxWidth: 900,
        touchable: false,
      }).shownOn("m_c1", 1),
      m_hint: caption("拉住小黄往后拽，松手就飞", {
        centerX: 0,
        bottom: 436,
        touchable: false,
      }).shownOn("m_c1", 0),
      m_effect2: VQFlipGachaEffect.with({ visible: false }),
      /** At rest, and from a shot to its prizes. */
      m_c1: controller(2),
    },
  ),
);
/**
 * m_btn_back, m_say and m_effect2 start invisible and no controller brings them in; the code that
 * holds the view has to show them.
 */
export type UI_VQFlipFootballView = UI<typeof UI_VQFlipFootballView>;

/**
 * The name grows and so pushes the rate to the right edge. Rows of this kind stand in a virtual
 * list and are used again, so icon, name and rate must be set on every fill.
 */
const RateRow = component(
  PACKAGE,
  "RateRow",
  listRow(
    { height: 150 },
    {
      m_icon: itemCell(112),
      m_name: heading("", { grow: 1 }),
      m_rate: heading(""),
    },
  ),
);

/** What he can dig out in a land, and what he can catch on the way. */
export const UI_VQFlipFootballRateView = component(
  PACKAGE,
  "VQFlipFootballRateView",
  windowFrame(
    { title: "概率", titleKey: "m_title", height: 1760, gap: 20 },
    {
      lands: row(
        { gap: 20 },
        {
          m_btn_left: roundButton("back"),
          sight: stack(
            { width: 660, height: 210 },
            {
              frame: part("inset", { inset: -10 }),
              m_cur: loader("", { inset: 0, fill: "cover" }),
              m_land: labelled("plaque", "", { bottom: 8, centerX: 0, height: 76 }),
            },
          ),
          m_btn_right: roundButton("next"),
        },
      ),
      m_tip: note("", { maxWidth: 900 }),
      m_list: list(RateRow, { width: 936, grow: 1, padding: 6, gap: 14, virtual: true }),
      foot: note("写多少就是多少；保底来时，只会更好"),
    },
  ),
);
/**
 * The window's height is fixed, and the list takes what the land, the tip and the foot leave over.
 * A longer tip makes the list shorter, not the window taller.
 */
export type UI_VQFlipFootballRateView = UI<typeof UI_VQFlipFootballRateView>;

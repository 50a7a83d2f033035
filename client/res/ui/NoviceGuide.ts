/*
 * Lays out what leads a new player through the game: a view with shades, ring and pointing hand,
 * an empty mask, a skip button, a dialog with a speaker, and a hand that shows a drag. The moving
 * parts start as points without size, so the code that runs the guide has to place and size them
 * round its target. Transitions find their targets by member name, so a renamed member must be
 * renamed in them too.
 */
import { veils } from "../../../art/parts";
import {
  component,
  controller,
  group,
  loader,
  row,
  shape,
  transition,
  type UI,
  UIButton,
} from "../../../engine";
import { caption, labelled, part, screen, sign, styled, traitsOf } from "./VQCommon";

const PACKAGE = "NoviceGuide";
const SHADE_ALPHA = 0.6;
/**
 * Plate and words are both measured from this height. At 190 the plate starts 150 above the foot,
 * lapping 40 over the paper, and the words, 122 high from 24 up, end at 146, just below the plate.
 */
const PAPER_HEIGHT = 190;
/**
 * One object shared by several groups, so a change here reaches them all. Without a size, a child
 * with `centerX: 0` and `centerY: 0` sits exactly on the point, and moving the group moves what it
 * marks.
 */
const point = { x: 0, y: 0, width: 0, height: 0, touchable: false };

/**
 * A call per side, for the view needs four separate strips, which leave a hole between them for
 * the target. Each covers nothing until it is given a size.
 */
const shade = () =>
  shape(veils.dim.colour, { x: 0, y: 0, width: 0, height: 0, alpha: SHADE_ALPHA });
/** The tip of its finger is at 0, 0. */
const hand = () => part("guideHand", { x: -17, y: -17, width: 160, height: 192 });

/** `m_c1`: 1 once the player has tapped beside the target. `m_c2`: 1 while the row can be skipped. */
export const UI_GuideView = component(
  PACKAGE,
  "GuideView",
  screen({
    m_mask: group(
      { inset: 0, opaque: false },
      { m_above: shade(), m_below: shade(), m_left: shade(), m_right: shade() },
    ),
    m_window: group(point, { ring: part("guideRing", { inset: 2, pivot: 0.5 }) }),
    m_pointer: group(point, {
      m_quan: part("guideCircle", {
        centerX: 0,
        centerY: 0,
        width: 240,
        height: 240,
        pivot: 0.5,
        alpha: 0,
      }).shownOn("m_c1", 1),
      m_gesture: loader("", { centerX: 0, centerY: 0, width: 180, height: 180 }),
      m_hand: group(point, { m_finger: hand() }),
    }),
    m_c1: controller(2),
    m_c2: controller(2),
    m_t0: transition([
      {
        target: "m_quan",
        duration: 0.45,
        from: { scale: 4.5, alpha: 0.2 },
        to: { scale: 1, alpha: 1 },
        ease: "cubicOut",
      },
      { target: "m_quan", at: 0.45, duration: 0.15, from: { alpha: 1 }, to: { alpha: 0 } },
    ]),
    m_t1: transition([
      { target: "m_finger", duration: 0.35, from: { offsetX: 26, offsetY: 38 }, ease: "quadIn" },
      { target: "m_finger", at: 0.5, duration: 0.5, to: { offsetX: 26, offsetY: 38 } },
      { target: "ring", at: 0.35, duration: 0.15, to: { scale: 1.04 } },
      { target: "ring", at: 0.5, duration: 0.3, from: { scale: 1.04 }, to: { scale: 1 } },
    ]),
    fade: transition([{ duration: 0.16, from: { alpha: 0 } }], { autoPlay: true }),
  }),
);
/**
 * In `m_t0` the circle shrinks onto the point until 0.45 and is gone at 0.6. In `m_t1` the finger
 * lands at 0.35, the ring swells until 0.5 as if pressed, and then the finger draws back while the
 * ring settles.
 */
export type UI_GuideView = UI<typeof UI_GuideView>;

/**
 * Draws nothing and has no size of its own; unlike the mask inside the view above it is `opaque`.
 */
export const UI_GuideMask = component(PACKAGE, "GuideMask", group({ opaque: true }, {}));

export const UI_SkipBtn = component(
  PACKAGE,
  "SkipBtn",
  row(
    { height: 96, gap: 10, padding: [0, 36] },
    {
      bg: part("strip", { inset: 0 }),
      m_title: caption("跳过引导", { fontSize: 38 }),
      m_icon: sign("skip", 44),
    },
  ),
  UIButton,
);

/** The speaker looks over the edge of his paper. */
export const UI_GuideDialog = component(
  PACKAGE,
  "GuideDialog",
  group(
    { width: 900, height: 420, touchable: false },
    {
      body: group(
        { inset: 0, pivotX: 0.5, pivotY: 1 },
        {
          m_role: loader("", { x: -10, y: -10, width: 368, height: 264 }),
          paper: part("storyBox", { left: 0, right: 0, bottom: 0, height: PAPER_HEIGHT }),
          m_name: labelled("namePlate", "", {
            left: 330,
            bottom: PAPER_HEIGHT - 40,
            minWidth: 200,
            maxWidth: 420,
          }),
          m_content: styled(traitsOf("storyBox").style)("", {
            left: 56,
            right: 56,
            bottom: 24,
            height: PAPER_HEIGHT - 68,
            fontSize: 38,
            wrap: true,
            markup: true,
            valign: "middle",
          }),
        },
      ),
      m_t0: transition([
        { target: "body", duration: 0.24, from: { scale: 0.8, alpha: 0 }, ease: "backOut" },
      ]),
    },
  ),
);
/**
 * The speaker's picture ends at 254 and the paper begins at 420 - 190 = 230, so the paper, which
 * comes later in the tree, hides the lowest 24. The body's pivot is the middle of its lower edge,
 * so `m_t0` makes it grow upwards from there.
 */
export type UI_GuideDialog = UI<typeof UI_GuideDialog>;

/** Presses at its point. Where it then draws what lies there is for the hooks to say. */
export const UI_DragHand = component(
  PACKAGE,
  "DragHand",
  group(point, {
    ring: part("guideCircle", { centerX: 0, centerY: 0, width: 150, height: 150 }),
    m_finger: hand(),
    m_drag: transition(
      [
        { label: "press" },
        { target: "m_finger", duration: 0.3, from: { alpha: 0 } },
        { at: 0.4, label: "draw" },
        { target: "m_finger", at: 1.5, duration: 0.3, to: { alpha: 0 } },
      ],
      { autoPlay: true, repeat: -1 },
    ),
  }),
);

/** What the maps' scripts put into the scene. Each has its point at 0, 0 and no size of its own. */
import { colours } from "../../../art/parts";
import { component, group, shape, stack, transition, type UI } from "../../../engine";
import { icon, labelled, part } from "./VQCommon";

const PACKAGE = "VQExploreScene";
const point = { width: 0, height: 0, touchable: false };

/** The tip of the finger taps the point. */
export const UI_Hand = component(
  PACKAGE,
  "Hand",
  group(point, {
    ring: part("guideCircle", { centerX: 0, centerY: 0, width: 150, height: 150, pivot: 0.5 }),
    hand: part("guideHand", { x: -12, y: -12, width: 115, height: 138 }),
    m_t0: transition([
      { target: "hand", duration: 0.35, from: { offsetX: 24, offsetY: 34 }, ease: "quadIn" },
      { target: "hand", at: 0.45, duration: 0.4, to: { offsetX: 24, offsetY: 34 } },
      {
        target: "ring",
        duration: 0.35,
        from: { scale: 0.4, alpha: 0 },
        to: { scale: 0.4, alpha: 0 },
      },
      {
        target: "ring",
        at: 0.35,
        duration: 0.5,
        from: { scale: 0.4, alpha: 1 },
        to: { scale: 1.2, alpha: 0 },
      },
    ]),
  }),
);

/** Its tail ends at the point. */
export const UI_SceneBubble = component(
  PACKAGE,
  "SceneBubble",
  group(point, {
    body: stack(
      { left: -50, bottom: 24, pivotX: 0.2, pivotY: 1 },
      // As wide as leaves it free of the main screen's icons when the speaker is in the middle.
      {
        m_title: labelled("speechBubble", "", {
          height: 96,
          minWidth: 150,
          maxWidth: 430,
          wrap: true,
        }),
      },
    ),
    pop: transition([{ target: "body", duration: 0.2, from: { scale: 0.3 }, ease: "backOut" }], {
      autoPlay: true,
    }),
  }),
);

export const UI_MonsterTitle = component(
  PACKAGE,
  "MonsterTitle",
  group(point, { m_title: labelled("nameStrip", "", { centerX: 0, bottom: 0 }) }),
);
export type UI_MonsterTitle = UI<typeof UI_MonsterTitle>;

/** Its width is the line's length. */
export const UI_ClawLine = component(
  PACKAGE,
  "ClawLine",
  group(point, {
    line: shape(colours.ink, { left: 0, right: 0, centerY: 0, height: 6 }),
    head: icon("dynamic/weapon/飞爪.png", 72, { right: -36, centerY: 0, pivot: 0.5, rotation: 90 }),
  }),
);
export type UI_ClawLine = UI<typeof UI_ClawLine>;

/*
 * Builds an on-screen stick from vector art: a 320 square dial, a knob resting at its middle, and
 * an unseen touch shape that reaches 60 past each side. The ring and the arrow are drawn in the
 * same square box centred on the origin, so they stack without offsets.
 */
import { circle, path, svg } from "../../../art/svg";
import { colours } from "../../../art/parts";
import { component, type Drawing, group, image, shape, type UI, UIButton } from "../../../engine";
import { part } from "./VQCommon";

const PACKAGE = "VQJoystick";
const SIDE = 320;
/**
 * Placed at (320 - 128) / 2 = 96 on both axes, the knob spans 96 to 224 around the dial's centre
 * at 160.
 */
const KNOB = 128;

const drawing = (name: string, draw: () => string): Drawing => {
  const box = [-SIDE / 2, -SIDE / 2, SIDE, SIDE] as const;
  return { key: `${PACKAGE} ${name}`, box: [...box], svg: () => svg(draw(), [...box]) };
};

const dial = drawing(
  "dial",
  () =>
    circle(0, 0, 126, colours.ink, { opacity: 0.45 }) +
    circle(0, 0, 126, "none", { stroke: colours.gold[1], "stroke-width": 6 }) +
    path("M-14-96 0-110 14-96M-14 96 0 110 14 96M-96-14-110 0-96 14M96-14 110 0 96 14", "none", {
      stroke: colours.gold[0],
      "stroke-width": 6,
    }),
);

/**
 * Points straight down at rest. The tip at y 156 stays within the box, which ends at 160, and lies
 * outside the ring of radius 126.
 */
const arrow = drawing("arrow", () =>
  path("M-30 126Q0 134 30 126L0 156Z", colours.gold[0], { stroke: colours.ink, "stroke-width": 4 }),
);

/** Mirrored, as the arrow's angle runs from below towards the right. It shows while `selected`. */
const Dial = component(
  PACKAGE,
  "Dial",
  group(
    { width: SIDE, height: SIDE, pivot: 0.5, scaleX: -1, touchable: false },
    {
      dial: image(dial, { inset: 0 }),
      m_thumb: image(arrow, { inset: 0, pivot: 0.5, visible: false }),
    },
  ),
  UIButton,
);

/** For `FakeJoyStickMgr.init`. */
export const UI_Joystick = component(
  PACKAGE,
  "Joystick",
  group(
    { width: SIDE, height: SIDE },
    {
      m_joystick: Dial.with({ x: 0, y: 0 }),
      m_joystick_center: part("medal", {
        x: (SIDE - KNOB) / 2,
        y: (SIDE - KNOB) / 2,
        width: KNOB,
        height: KNOB,
      }),
      m_joystick_touch: shape("#00000000", { inset: -60 }),
    },
  ),
);
export type UI_Joystick = UI<typeof UI_Joystick>;

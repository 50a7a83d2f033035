import {
  type Common,
  group,
  type ProgressTitle,
  UIProgressBar,
  UISlider,
} from "../../../../engine";
import { part, traitsOf, widget } from "./parts";
import { numberText } from "./texts";

/** Gold for progress, jade for own life, cinnabar for an enemy's, violet for experience. */
export type BarColour = "gold" | "jade" | "cinnabar" | "violet" | "azure" | "shield";

export interface BarOptions extends Common {
  titleType?: ProgressTitle;
  /** Cuts the bar into so many steps. */
  steps?: number;
}

/** A lower bar has no room for a number. */
const NUMBERED_HEIGHT = 36;
const KNOB = 66;

/** Shows `value` of `max`: with the numbers at its usual height of 40, without them when it is lower. */
export function progressBar(
  colour: BarColour = "gold",
  { steps = 0, ...options }: BarOptions = {},
) {
  const {
    height = 40,
    titleType = height < NUMBERED_HEIGHT ? "none" : "valueAndMax",
    ...place
  } = options;
  const [edge] = traitsOf("bar", { height }).content;
  return widget(
    "ProgressBar",
    group(
      { width: 400, ...place, height },
      {
        m_bg: part("bar", { inset: 0 }),
        m_bar: part(`${colour}Fill`, { inset: edge, minWidth: height }),
        m_steps: part("barSteps", { inset: edge, count: steps, visible: steps > 1 }),
        m_title: numberText("", { inset: 0 }),
      },
    ),
    UIProgressBar,
  ).with({ titleType });
}

/** A goal on its bar, drawn over it: with a tick on page 1 of that controller, once it is reached. */
export const goalKnot = (reached: string, place?: Common) =>
  part("steps", { width: 44, height: 44, count: 1, value: 0, ...place }).on(reached, {
    1: { value: 1 },
  });

/** Done, at the corner of a sign or on a road: a bare tick would vanish on what is light. */
export const doneMark = (side: number, place?: Common) =>
  part("steps", { width: side, height: side, count: 1, value: 1, ...place });

/** `min`, `max` and `value`; the finger raises `CHANGED`. The knob stays inside its width. */
export const slider = (options?: Common) =>
  widget(
    "Slider",
    group(
      { width: 596, height: 96, ...options },
      {
        track: group(
          { left: KNOB / 2, right: KNOB / 2, centerY: 0, height: 26 },
          {
            m_bg: part("slider", { inset: 0 }),
            m_bar: part("goldFill", { inset: 4, minWidth: 22 }),
          },
        ),
        m_grip: part("sliderKnob", { centerY: 0 }),
      },
    ),
    UISlider,
  );

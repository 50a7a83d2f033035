/** What crosses the battle screen before a great cast, over the wall behind the board. */
import {
  column,
  component,
  controller,
  group,
  holder,
  loader,
  type Step,
  transition,
} from "../../../engine";
import { bannerText, caption, part } from "./VQCommon";

const PACKAGE = "VQSkillBanner";
/**
 * Centred on -RISE, the band covers from 752 to 488 above the middle of the screen.
 */
const BAND_HEIGHT = 264;
/** From the middle of the screen: the band, and the caster on it. */
const RISE = 620;
const ASIDE = 300;

/**
 * Touch is off for the whole overlay, so it does not block presses on what lies beneath while a
 * banner plays.
 */
const overAll = { inset: 0, touchable: false } as const;
/**
 * Gives only the override for "red"; on "blue" the position declared on the member stands. With
 * ASIDE at 300 the caster is at -300 on blue and mirrored(-300) puts it at 300 on red, while the
 * words go from 150 to -150.
 */
const mirrored = (centerX: number) => ({ red: { centerX: -centerX } });

/** It shoots in from the caster's side, drifts, and leaves by the other. */
const slide = (way: number): Step[] => [
  { target: "m_band", duration: 0.14, from: { scaleY: 0, alpha: 0 }, ease: "cubicOut" },
  { target: "m_caster", duration: 0.2, from: { offsetX: -600 * way }, ease: "cubicOut" },
  { target: "m_words", duration: 0.24, from: { offsetX: 900 * way }, ease: "backOut" },
  { at: 0.16, label: "mark" },
  { target: "m_caster", at: 0.2, duration: 0.66, to: { offsetX: 24 * way } },
  { target: "m_words", at: 0.24, duration: 0.62, to: { offsetX: -24 * way } },
  {
    target: "m_caster",
    at: 0.86,
    duration: 0.14,
    to: { offsetX: 400 * way, alpha: 0 },
    ease: "quadIn",
  },
  {
    target: "m_words",
    at: 0.86,
    duration: 0.14,
    to: { offsetX: 400 * way, alpha: 0 },
    ease: "quadIn",
  },
  { target: "m_band", at: 0.88, duration: 0.12, to: { scaleY: 0, alpha: 0 }, ease: "quadIn" },
];

/**
 * m_side only places the caster and words; the direction of movement is in the transitions. Play
 * m_t0 with "blue" and m_t1 with "red", or the caster enters from the wrong side. In both, the
 * drifts start exactly where the entrances end, at 0.2 for the caster and 0.24 for the words, and
 * both run to 0.86, where the exits take over. Everything ends at 1.0. The label "mark" at 0.16
 * falls before the caster has settled. Changing one duration means moving the steps after it, or
 * two tweens would overlap on the same member.
 */
export const SkillBanner = component(
  PACKAGE,
  "SkillBanner",
  group(overAll, {
    strip: group(
      { left: 0, right: 0, centerY: -RISE, height: BAND_HEIGHT },
      {
        m_band: loader("", { inset: 0, fill: "stretch", pivot: 0.5 }),
        m_caster: group(
          { centerX: -ASIDE, centerY: 0, width: 240, height: 240 },
          {
            m_burst: holder({ x: 120, y: 120, width: 0, height: 0, scale: 1.8 }),
            m_figure: holder({ x: 120, y: 232, width: 0, height: 0 }),
            m_icon: loader("", { inset: 0 }),
          },
        ).on("m_side", mirrored(-ASIDE)),
        m_words: column(
          { centerX: 150, centerY: 0, gap: -6 },
          { m_note: caption("", { fontSize: 38 }), m_title: bannerText("", { maxWidth: 660 }) },
        ).on("m_side", mirrored(150)),
      },
    ),
    m_side: controller("blue", "red"),
    m_t0: transition(slide(1)),
    m_t1: transition(slide(-1)),
  }),
);

/**
 * Times of the "turn" labels, each a cue to show another skill. The gaps widen from 0.07 to 0.14,
 * and the "stop" at 0.74 comes 0.18 after the last, so the wheel seems to slow down. Keep them
 * rising and below 0.74. The drawn skill must be in place at "stop", since the wheel and words
 * then pop from a larger scale and hold until the fade at 1.3; the band is gone at 1.44.
 */
const TURNS = [0, 0.07, 0.14, 0.22, 0.31, 0.42, 0.56];

/** A lot is drawn: skills flicker by on a band of their own, and the drawn one stays. */
export const RandomSkill = component(
  PACKAGE,
  "RandomSkill",
  group(overAll, {
    strip: group(
      { left: 0, right: 0, centerY: -RISE, height: BAND_HEIGHT },
      {
        m_band: loader("", { inset: 0, fill: "stretch", pivot: 0.5 }),
        m_wheel: group(
          { centerX: -ASIDE, centerY: 0, width: 224, height: 224, pivot: 0.5 },
          {
            glow: part("light", { inset: -70, color: "#FFB25A", alpha: 0.7 }),
            ring: part("skillButton", { inset: 0 }),
            m_icon: loader("", { inset: 38 }),
          },
        ).on("m_side", mirrored(-ASIDE)),
        m_words: column(
          { centerX: 150, centerY: 0, gap: -6, pivot: 0.5 },
          {
            note: caption("摇到哪签使哪签", { fontSize: 38 }),
            m_title: bannerText("", { maxWidth: 660 }),
          },
        ).on("m_side", mirrored(150)),
      },
    ),
    m_side: controller("blue", "red"),
    m_t0: transition([
      { target: "m_band", duration: 0.14, from: { scaleY: 0, alpha: 0 }, ease: "cubicOut" },
      { target: "m_wheel", duration: 0.16, from: { scale: 0.3, alpha: 0 }, ease: "backOut" },
      { target: "m_words", duration: 0.16, from: { alpha: 0 } },
      ...TURNS.map((at) => ({ at, label: "turn" })),
      { at: 0.74, label: "stop" },
      { target: "m_wheel", at: 0.74, duration: 0.24, from: { scale: 1.35 }, ease: "backOut" },
      { target: "m_words", at: 0.74, duration: 0.24, from: { scale: 1.25 }, ease: "backOut" },
      { target: "m_wheel", at: 1.3, duration: 0.12, to: { alpha: 0 } },
      { target: "m_words", at: 1.3, duration: 0.12, to: { alpha: 0 } },
      { target: "m_band", at: 1.32, duration: 0.12, to: { scaleY: 0, alpha: 0 }, ease: "quadIn" },
    ]),
  }),
);

/** What rises over figures. Each has no size, and lies around its own 0, 0. */
import {
  type Box,
  column,
  component,
  controller,
  group,
  loader,
  row,
  stack,
  type Step,
  text,
  type TextStyle,
  transition,
} from "../../../engine";
import { part, texts } from "./VQCommon";

const PACKAGE = "VQDamageNumber";
const INK = "#0C1A24";

/** By `DamageOrHealType`: none, fire, ice, wind. */
const TINTS = ["#FFFFFF", "#FFC9A0", "#C4ECFF", "#D2FFE4"];
/**
 * Read by the same page as `TINTS` and `CRIT_STROKES`: page 2 joins the white to blue fill with
 * the stroke "#0E2F5A". The three tables and the four titles in `Crit` must grow together, or a
 * page is left without its critical number.
 */
const CRIT_FILLS = [
  texts.critical.fill,
  ["#FFE9A0", "#FF6A2E", "#D8241C"],
  ["#FFFFFF", "#8FD8FF", "#3C8FDC"],
  ["#FBFFD8", "#8FEBB4", "#2F9580"],
];
const CRIT_STROKES = ["#5E130C", "#5E130C", "#0E2F5A", "#0B3A38"];

/**
 * The stroke grows with the letters, so small and large words look alike: size 36 gets a stroke of
 * 8, size 80 one of about 17.8.
 */
const word = (size: number, fill: TextStyle["fill"], colour = INK): TextStyle => ({
  size,
  weight: 700,
  fill,
  stroke: { colour, width: size / 4.5 },
});

/**
 * Makes a new controller on each call, since every piece needs one of its own; its page count
 * follows `TINTS`.
 */
const elements = () => controller(TINTS.length);
/**
 * Turns the list into overrides keyed by page, so page 1 becomes `{ color: "#FFC9A0" }`, ready for
 * `.on`.
 */
const tinted = Object.fromEntries(TINTS.map((color, page) => [page, { color }]));

/**
 * Swell, settle, rest, then rise while fading. With a hold of 0 the body settles at 0.16 s, rises
 * until 0.86 and fades from 0.66 to 0.86; a hold of 0.2 moves the last two steps alike, so both
 * end at 1.06. `rise` is negated because y grows downwards. The target is fixed, so a piece that
 * uses these steps must call its moving part `m_body`.
 */
const pop = (overshoot: number, hold: number, rise: number): Step[] => [
  { target: "m_body", duration: 0.09, from: { scale: 0.6 }, to: { scale: overshoot } },
  { target: "m_body", at: 0.09, duration: 0.07, to: { scale: 1 } },
  { target: "m_body", at: 0.16 + hold, duration: 0.7, to: { offsetY: -rise }, ease: "quadOut" },
  { target: "m_body", at: 0.66 + hold, duration: 0.2, to: { alpha: 0 } },
];

/**
 * With no size of its own, a piece can be put right on a point, and `middle` then centres the body
 * there whatever its text measures.
 */
const around = { width: 0, height: 0, touchable: false } as const;
const middle = { centerX: 0, centerY: 0, pivot: 0.5 } as const;
const piece = <F>(name: string, body: Box<F>) => component(PACKAGE, name, body);

const Kezhi = piece(
  "DamageNumber_kezhi",
  stack({
    m_title: text("克制", { style: word(36, TINTS[0]) }).on("m_damageType", tinted),
    m_damageType: elements(),
  }),
);

const Normal = piece(
  "DamageNumber_normal",
  row({
    m_prefix: text("", { style: texts.damage }).on("m_damageType", tinted),
    m_title: text("", { style: texts.damage }).on("m_damageType", tinted),
    m_damageType: elements(),
  }),
);

/**
 * Fill and stroke are part of the style, so each element has a text of its own instead of a tint.
 * The number must be written to the title of the page in force, such as `m_title2_crit` on page 2.
 */
const critical = (page: number) =>
  text("", { style: word(80, CRIT_FILLS[page], CRIT_STROKES[page]) }).shownOn("m_damageType", page);

const Crit = piece(
  "DamageNumber_crit",
  column(
    { gap: -22 },
    {
      m_icon: text("暴击", { style: word(48, ["#FFFBE0", "#FFD060"], "#5E130C") }),
      m_title_crit: critical(0),
      m_title1_crit: critical(1),
      m_title2_crit: critical(2),
      m_title3_crit: critical(3),
      m_damageType: elements(),
    },
  ),
);

/**
 * `m_ifCrit` swaps the normal number for the critical one, and `m_ifRestrain` adds the word above
 * either. The three children each hold their own `m_damageType`, so the element has to be set on
 * every child that is shown. `m_t1` swells further than `m_t0` and rests 0.2 s longer.
 */
export const DamageNumber_damage = piece(
  "DamageNumber_damage",
  group(around, {
    m_body: column(
      { ...middle, gap: -14 },
      {
        m_kezhi: Kezhi.shownOn("m_ifRestrain", 1),
        m_normal: Normal.shownOn("m_ifCrit", 0),
        m_crit: Crit.with({ pivot: 0.5, rotation: -6 }).shownOn("m_ifCrit", 1),
      },
    ),
    m_ifRestrain: controller(2),
    m_ifCrit: controller(2),
    m_t0: transition(pop(1.15, 0, 120)),
    m_t1: transition(pop(1.45, 0.2, 120)),
  }),
);

/**
 * "plain" has no entry, so on that page the text keeps its own style of size 44.
 */
const kinds = {
  heal: { style: texts.healing },
  good: { style: word(40, "#FFE08A") },
  bad: { style: word(40, "#E2BCFF") },
};

export const DamageNumber_text = piece(
  "DamageNumber_text",
  group(around, {
    m_body: row(middle, {
      m_prefix: text("", { style: word(44, "#FFF8E6") }).on("m_type", kinds),
      m_title: text("", { style: word(44, "#FFF8E6") }).on("m_type", kinds),
    }),
    m_type: controller("plain", "heal", "good", "bad"),
    m_t0: transition(pop(1.15, 0, 100)),
  }),
);

/** The name of a skill, over its caster. */
export const DamageNumber_icon = piece(
  "DamageNumber_icon",
  group(around, {
    m_body: row(
      { ...middle, height: 64, gap: 6, padding: [0, 26, 0, 6] },
      {
        bg: part("strip", { inset: 0 }),
        m_icon: loader("", { width: 64, height: 64 }),
        m_title: text("", { style: word(36, TINTS[0]) }).on("m_type", tinted),
      },
    ),
    m_type: elements(),
    m_t0: transition(pop(1.1, 0.3, 24)),
  }),
);

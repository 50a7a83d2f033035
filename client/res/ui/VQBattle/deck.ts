/** Below the field: energy, the big skills, and the buttons. */
import {
  component,
  controller,
  group,
  list,
  loader,
  row,
  stack,
  transition,
  type UI,
  UIButton,
} from "../../../../engine";
import {
  caption,
  chip,
  deckButton,
  labelled,
  noteOnDark,
  part,
  qualities,
  sign,
  styled,
  traitsOf,
} from "../VQCommon";
import { PACKAGE } from "./header";

/**
 * Side of a skill's button. The title hangs below that square, from 192 + 6 = 198, so it lies
 * outside the button's own height and whatever holds the button must leave room for it.
 */
const SKILL = 192;
/**
 * Side of one energy bead. Its glow reaches 28 further on each side, 108 across in all, and so
 * overlaps the neighbours, which stand only 12 apart.
 */
const BEAD = 52;
/**
 * The place of a grade in this array is its page in `m_quality`. `Object.values` follows the order
 * of the keys in `qualities`, so moving a grade there also changes which page gives which colour.
 */
const GRADES = Object.values(qualities);

/**
 * Page 1 of `m_c1` is a full bead: the glow appears and the value goes from 0 to 1. The pop from
 * 1.7 times the size is a separate transition that the page does not start, so a bead can also be
 * filled without it.
 */
const Bead = component(
  PACKAGE,
  "EnergyBead",
  stack(
    { width: BEAD, height: BEAD },
    {
      m_icon: part("light", { inset: -28, color: "#6FF0CF", alpha: 0.55 }).shownOn("m_c1", 1),
      m_bead: part("beads", { width: BEAD, height: BEAD, count: 1, value: 0, pivot: 0.5 }).on(
        "m_c1",
        { 1: { value: 1 } },
      ),
      m_c1: controller(2),
      m_t0: transition([
        { target: "m_bead", duration: 0.25, from: { scale: 1.7 }, ease: "backOut" },
      ]),
    },
  ),
);
export type EnergyBead = UI<typeof Bead>;

/** Over the button of a skill that has been tapped and is not cast yet. */
const ReadyBar = component(
  PACKAGE,
  "SkillReadyBar",
  group(
    { width: 176, height: 52, touchable: false, visible: false },
    {
      tag: chip("就绪", "gold", { left: 30, right: 0, centerY: 0 }),
      halo: part("light", { left: -26, centerY: 0, width: 110, height: 110 }).on(
        "m_quality",
        Object.fromEntries(GRADES.map(({ light }, page) => [page, { color: light }])),
      ),
      m_icon_fb: loader("", { left: 0, centerY: 0, width: 60, height: 60 }),
      m_quality: controller(GRADES.length),
    },
  ),
);

/**
 * One step of the refusal shake. Each lasts 0.05 s, so the four calls at 0, 0.05, 0.1 and 0.15
 * follow without a gap: to -12, to 12, to -8 and back to 0. The last step must end on 0, or the
 * disc would stay beside its place.
 */
const shake = (at: number, offsetX: number) =>
  ({ target: "disc", at, duration: 0.05, to: { offsetX } }) as const;

/**
 * `m_state` decides the look. "empty" shows the lock and no cost; "ready" lights the glow, the
 * icon and the title; "waiting" is dim but keeps the cost; "resting" adds the shade and the rounds
 * left. Being pressed is kept apart in `m_button`, so a button can shrink in whichever state it
 * is. `m_ready` and `m_guide` follow neither controller and are switched through their own
 * `visible`.
 */
export const SkillButton = component(
  PACKAGE,
  "SkillButton",
  group(
    { width: SKILL, height: SKILL },
    {
      glow: part("light", { inset: -64, color: "#FFB25A", alpha: 0.6 }).shownOn("m_state", "ready"),
      disc: group(
        { inset: 0, pivot: 0.5 },
        {
          m_bg: part("skillButton", { inset: 0, state: "disabled" }).on("m_state", {
            ready: { state: "normal" },
          }),
          m_icon: loader("", { inset: 34, alpha: 0.5 }).on("m_state", { ready: { alpha: 1 } }),
          lock: sign("lock", 72, { centerX: 0, centerY: 0, alpha: 0.45 }).shownOn(
            "m_state",
            "empty",
          ),
          m_shade: part("coolDown", { inset: 12, value: 1 }).shownOn("m_state", "resting"),
          m_rounds: styled(traitsOf("coolDown").style)("", { inset: 0 }).shownOn(
            "m_state",
            "resting",
          ),
          m_cost: labelled("costGem", "", { right: 2, top: 0, width: 60, height: 60 }).shownOn(
            "m_state",
            "ready",
            "waiting",
            "resting",
          ),
        },
      ).on("m_button", { down: { scale: 0.95 } }),
      m_title: caption("", { centerX: 0, top: SKILL + 6, fontSize: 36, maxWidth: 290 })
        .with({ color: "#9DB6BE" })
        .on("m_state", { ready: { color: "#FFF3CE" } }),
      m_guide: part("guideCircle", { inset: -14, visible: false, touchable: false }),
      m_ready: ReadyBar.with({ centerX: 0, top: -44 }),
      m_state: controller("empty", "ready", "waiting", "resting"),
      m_button: controller("up", "down"),
      m_t0: transition([shake(0, -12), shake(0.05, 12), shake(0.1, -8), shake(0.15, 0)]),
    },
  ),
  UIButton,
);
export type SkillButton = UI<typeof SkillButton>;

/**
 * Three buttons of 192 with gaps of 124 take 824 of the 1000. Their middles are 316 apart, so
 * titles of at most 290 cannot touch. Page 1 of `m_isBare` fades the whole row and shows one line
 * at 304, in the strip where the titles begin (100 + 198 = 298); it does not empty those titles
 * itself.
 */
export const SkillButtons = component(
  PACKAGE,
  "SkillButtons",
  group(
    { width: 1000, height: 350 },
    {
      energy: row(
        { left: 20, top: 0, height: 64, gap: 16 },
        {
          word: noteOnDark("灵力", { fontSize: 34 }),
          m_list_dou: list(Bead, { layout: "row", gap: 12, scroll: false, touchable: false }),
        },
      ),
      skills: row(
        { centerX: 0, top: 100, gap: 124 },
        { m_skill0: SkillButton, m_skill1: SkillButton, m_skill2: SkillButton },
      ).on("m_isBare", { 1: { alpha: 0.45 } }),
      /** Once, in place of three times. */
      m_bare: noteOnDark("", { centerX: 0, top: 304, fontSize: 36 }).shownOn("m_isBare", 1),
      m_isBare: controller(2),
    },
  ),
);

/**
 * Page 1 selects the face and shows the glow. The pulse rises from 0.25 to 0.7 and falls back
 * within 1.8 s, ending where it began, so it can be repeated without a jump.
 */
export const AutoButton = component(
  PACKAGE,
  "AutoButton",
  stack({
    glow: part("light", {
      inset: -56,
      color: "#FFB25A",
      alpha: 0.25,
      touchable: false,
    }).shownOn("m_state", 1),
    face: deckButton("自动", "auto").on("m_state", { 1: { selected: true } }),
    m_state: controller(2),
    m_t0: transition([
      { target: "glow", duration: 0.9, to: { alpha: 0.7 } },
      { target: "glow", at: 0.9, duration: 0.9, to: { alpha: 0.25 } },
    ]),
  }),
);

/**
 * The label is a text of its own and does not follow `m_speed`, so a change of speed has to set
 * both.
 */
export const SpeedButton = component(
  PACKAGE,
  "SpeedButton",
  stack({ m_title: deckButton("1倍", "fast"), m_speed: controller(3) }),
);

/** Its fingertip is its origin. */
export const Hand = component(
  PACKAGE,
  "Hand",
  group(
    { width: 0, height: 0, touchable: false },
    {
      hand: part("guideHand", { x: -20, y: -20 }),
      m_t0: transition([
        { target: "hand", duration: 0.4, to: { offsetX: 22, offsetY: 30 }, ease: "quadOut" },
        { target: "hand", at: 0.4, duration: 0.25, to: { offsetX: 0, offsetY: 0 }, ease: "quadIn" },
      ]),
    },
  ),
);
export type Hand = UI<typeof Hand>;

/*
 * Lays out two full-screen reveals, both in the VQPetTalentActive package. One centres on a single
 * figure with its skill button and property list, the other brings a hero and a pet together above
 * a description. The m_ children are the slots that calling code reaches, while plain names such
 * as paper and band serve the layout and its transitions. Transitions find their targets by name,
 * even inside nested groups, so renaming a child means changing its target string too.
 */
import {
  column,
  component,
  group,
  holder,
  list,
  loader,
  row,
  stack,
  transition,
  type UI,
  UIButton,
} from "../../../engine";
import {
  banner,
  entrance,
  dim,
  ground,
  icon,
  nameText,
  note,
  paragraph,
  part,
  screen,
  valueLine,
  widget,
} from "./VQCommon";
import { closingHint, turning } from "./VQCommon/showcase";
import { tagList } from "./VQPet";

/**
 * UIButton makes the whole column one button. The m_eff_a holder is untouchable, so an effect
 * placed over the medal does not take the press from it.
 */
const TalentSkill = widget(
  "TalentSkill",
  column(
    { gap: 8, opaque: true },
    {
      face: stack(
        { width: 190, height: 190 },
        { ground: part("medal", { inset: 0 }), m_eff_a: holder({ inset: 0, touchable: false }) },
      ),
      m_title: nameText("", { fontSize: 50 }),
    },
  ),
  UIButton,
);

/**
 * The reveal is staggered: the band unfolds from 0.1 to 0.32, while the paper waits until 0.4 and
 * settles at 0.66. Pivots decide how things grow: m_spine scales up from its bottom centre, at 480
 * + 526 = 1006 in the stage, so the figure rises from its feet, and the band opens from its middle
 * line.
 */
export const UI_VQPetTalentActiveView = component(
  "VQPetTalentActive",
  "VQPetTalentActiveView",
  screen({
    m_mask: dim(1),
    m_img_stone: loader("", { inset: 0, fill: "cover", alpha: 0.4, touchable: false }),
    stage: group(
      { width: 1080, height: 2160, centerX: 0, centerY: 0 },
      {
        lights: group(
          { centerX: 0, top: 340, width: 800, height: 800, touchable: false },
          {
            rays: part("rays", { centerX: 0, centerY: 0, pivot: 0.5 }),
            m_qualityLight: part("light", { inset: 0, alpha: 0.7 }),
          },
        ),
        m_spine: holder({
          centerX: 0,
          top: 480,
          width: 480,
          height: 526,
          pivotX: 0.5,
          pivotY: 1,
          touchable: false,
        }),
        name: row(
          { centerX: 0, top: 260, gap: 16, touchable: false },
          { m_qSign: icon("", 72), m_name: nameText("", { fontSize: 60 }) },
        ),
        m_btn_show: entrance("演练", "attack", undefined, { right: 40, top: 820 }),
        below: column(
          { centerX: 0, top: 1250, width: 860, gap: 20 },
          {
            m_skillComp: TalentSkill,
            paper: ground(
              "storyBox",
              { fillX: true, gap: 8, padding: [32, 56], touchable: false },
              {
                m_list_prop: list(valueLine(), { fillX: true, scroll: false }),
                m_desc: paragraph("", { fontSize: 34, align: "center" }),
                m_hint: note("点击图标查看技能"),
              },
            ),
          },
        ),
      },
    ),
    band: banner("天赋觉醒", "reward", { left: 0, right: 0, centerY: 50 }).with({
      pivot: 0.5,
      touchable: false,
    }),
    hint: closingHint().with({ bottom: 90 }),
    turn: turning("rays"),
    m_t0: transition([
      { target: "m_spine", duration: 0.36, from: { scale: 0.3, alpha: 0 }, ease: "backOut" },
      { target: "band", at: 0.1, duration: 0.22, from: { scaleY: 0, alpha: 0 }, ease: "backOut" },
      { at: 0.1, label: "go" },
      {
        target: "paper",
        at: 0.4,
        duration: 0.26,
        from: { offsetY: 80, alpha: 0 },
        ease: "cubicOut",
      },
    ]),
  }),
);
export type UI_VQPetTalentActiveView = UI<typeof UI_VQPetTalentActiveView>;

/**
 * The whole stage is untouchable here, so presses on the figures or the paper pass through to what
 * lies behind. m_effect and m_pet share one box, which keeps an effect aligned with the pet. The
 * pet enters from 440 - 500 = -60 and the hero from 90 - 300 = -210, so both slide in from the
 * left, the pet 0.1 later.
 */
export const UI_VQPetTalentActiveEffectView = component(
  "VQPetTalentActive",
  "VQPetTalentActiveEffectView",
  screen({
    m_mask: dim(1),
    m_bg: loader("", { inset: 0, fill: "cover", touchable: false }),
    stage: group(
      { width: 1080, height: 2160, centerX: 0, centerY: 0, touchable: false },
      {
        title: column(
          { centerX: 0, top: 240, gap: 16 },
          { m_name: nameText("", { fontSize: 60 }), m_list_tag: tagList() },
        ),
        m_hero: holder({ left: 90, top: 760, width: 300, height: 440 }),
        m_effect: holder({ left: 440, top: 760, width: 480, height: 440 }),
        m_pet: holder({ left: 440, top: 760, width: 480, height: 440 }),
        paper: ground(
          "storyBox",
          { centerX: 0, top: 1420, width: 860, gap: 8, padding: [32, 56] },
          { m_desc: paragraph("", { fontSize: 34, align: "center" }) },
        ),
      },
    ),
    hint: closingHint().with({ bottom: 90 }),
    m_t0: transition([
      { target: "m_hero", duration: 0.3, from: { offsetX: -300, alpha: 0 }, ease: "cubicOut" },
      {
        target: "m_pet",
        at: 0.1,
        duration: 0.36,
        from: { offsetX: -500, alpha: 0 },
        ease: "backOut",
      },
      {
        target: "paper",
        at: 0.3,
        duration: 0.26,
        from: { offsetY: 80, alpha: 0 },
        ease: "cubicOut",
      },
    ]),
  }),
);
export type UI_VQPetTalentActiveEffectView = UI<typeof UI_VQPetTalentActiveEffectView>;

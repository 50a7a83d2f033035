/*
 * Shows a skill tip over a dimmed screen in one of two styles, with a hint to tap outside. The
 * view's m_skillType picks IconStyle, which has an icon, stars, cost and a list of levels, or the
 * shorter PlainStyle. Each style carries its own m_tag, so the page has to be set on the style
 * being shown, not on the view.
 */
import { column, component, controller, list, row, type UI } from "../../../engine";
import {
  bodyOnDark,
  caption,
  chip,
  dim,
  medal,
  lines,
  nameText,
  noteOnDark,
  onDark,
  paragraphOnDark,
  part,
  screen,
  skillStars,
  tipFrame,
} from "./VQCommon";

const PACKAGE = "VQTipsSkill";

/**
 * The row starts at 76 high and can grow, since the title wraps. Page "locked" dims the stars to
 * 0.45 and greys the title, while "unlocked" changes only the ground.
 */
export const SkillLevelItem = component(
  PACKAGE,
  "SkillLevelItem",
  row(
    { fillX: true, minHeight: 76, gap: 16, padding: [6, 24] },
    {
      ground: part("tipLine", { inset: 0 }).on("m_state", { unlocked: { state: "selected" } }),
      stars: skillStars({ width: 200, justify: "start" }).on("m_state", {
        locked: { alpha: 0.45 },
      }),
      m_title: bodyOnDark("", {
        grow: 1,
        wrap: true,
        markup: true,
        fontSize: 32,
        color: onDark.gain,
      }).on("m_state", { locked: { color: onDark.note } }),
      m_state: controller("locked", "unlocked"),
    },
  ),
);
export type SkillLevelItem = UI<typeof SkillLevelItem>;

/** Page 0 of `m_tag` is an active skill, page 1 a passive one. */
const tag = () => chip("主动", "gold").on("m_tag", { 1: { title: "被动" } });
/**
 * A function, so that each style makes its own tip. The same goes for tag(), whose binding needs a
 * controller named m_tag in the component that uses it.
 */
const smallTip = () => paragraphOnDark("", { color: onDark.value, margin: [8, 0, 0, 0] });

/**
 * The stars show on page 1 of m_hasStars; page 0 leaves the name and cost. The level list stops
 * growing at 700.
 */
const IconStyle = component(
  PACKAGE,
  "IconStyle",
  tipFrame(
    { tall: true },
    {
      m_icon: medal(undefined, 156),
      words: lines(
        {
          name: row(
            { gap: 16 },
            { m_name: nameText("", { align: "left", maxWidth: 460 }), tag: tag() },
          ),
          stars: skillStars({ height: 52, justify: "start" }).shownOn("m_hasStars", 1),
          m_cost: noteOnDark("", { color: onDark.main }),
        },
        { gap: 4 },
      ),
    },
    {
      m_desc: paragraphOnDark(),
      m_lvs: list(SkillLevelItem, { fillX: true, gap: 8, maxHeight: 700, margin: [12, 0, 0, 0] }),
      m_tip: smallTip(),
      m_tag: controller(2),
      m_hasStars: controller(2),
    },
  ),
);

/**
 * The title is a template filled through {name}, unlike the plain m_name text of IconStyle.
 */
const PlainStyle = component(
  PACKAGE,
  "PlainStyle",
  tipFrame(
    { width: 780 },
    { m_title: nameText("{name}", { align: "left", fontSize: 46, maxWidth: 560 }), tag: tag() },
    { m_desc: paragraphOnDark(), m_tip: smallTip(), m_tag: controller(2) },
  ),
);

export const UI_VQTipsSkillView = component(
  PACKAGE,
  "VQTipsSkillView",
  screen({
    m_mask: dim(0.45),
    middle: column(
      { centerX: 0, centerY: 0, gap: 28 },
      {
        m_skill1: IconStyle.shownOn("m_skillType", "icon"),
        m_skill2: PlainStyle.shownOn("m_skillType", "plain"),
        m_back: caption("点击空白处返回", { touchable: false }),
      },
    ),
    m_skillType: controller("icon", "plain"),
  }),
);
export type UI_VQTipsSkillView = UI<typeof UI_VQTipsSkillView>;

/** The practice ground: three schools of eight skills each. */
import {
  column,
  component,
  controller,
  list,
  row,
  type UI,
  UIButton,
  transition,
} from "../../../../engine";
import {
  body,
  button,
  chip,
  cost,
  dialogFrame,
  dim,
  doneMark,
  growthLine,
  heading,
  headingOnDark,
  icon,
  inset,
  lines,
  note,
  noteOnDark,
  paragraph,
  paragraphOnDark,
  part,
  reddot,
  screen,
  sign,
  TabMiddle,
  tipFrame,
  tipLine,
} from "../VQCommon";
import { propList } from "../VQEquip/frames";
import { corner, PACKAGE } from "./frames";

/** `m_c1`: closed, learning, learned to the end. */
const SkillCell = component(
  PACKAGE,
  "SkillCell",
  column(
    { width: 212, height: 214, gap: 4 },
    {
      face: column(
        { width: 124, height: 124 },
        {
          ground: part("medal", { inset: 0 }).on("m_c1", { 0: { state: "disabled" } }),
          m_select: part("medalRing", { inset: 0, visible: false }),
          m_icon: icon("", 84, { centerX: 0, centerY: 0 }).on("m_c1", { 0: { alpha: 0.45 } }),
          lock: sign("lock", 44, { right: 0, bottom: 0 }).shownOn("m_c1", 0),
          done: doneMark(44, { right: 0, bottom: 0 }).shownOn("m_c1", 2),
        },
      ),
      m_name: note("", { maxWidth: 208 }),
      m_lv: chip("", "azure", { height: 40 }),
      m_c1: controller(3),
    },
  ),
  UIButton,
);
/**
 * At 0 the medal is disabled, the icon fades to 0.45 and the lock shows; at 1 none of this
 * applies; at 2 the done mark takes the lock's corner. m_select stands apart from m_c1, so any
 * cell can be marked, and the code must clear the old mark when it sets a new one.
 */
export type SkillCell = UI<typeof SkillCell>;

/**
 * The three tabs are separate buttons and not made by tabs, so nothing here links them to m_type:
 * set both together. The tabs count from 1 and the controller from 0. Eight cells in four columns
 * make two rows, 2 × 214 + 12 = 440 high, and the list does not scroll, so more rows would take
 * room from the panel below. m_bg in m_switch is not declared here and has to come from the frame
 * that corner builds.
 */
export const UI_VQGuildMasterView = component(
  PACKAGE,
  "VQGuildMasterView",
  corner(
    "练功坪",
    "master_bg1.png",
    {},
    {
      tabs: row(
        { fillX: true, gap: 8, padding: [0, 6, 10, 6] },
        {
          m_btn_tab1: TabMiddle.with({ title: "力道", width: 288 }),
          m_btn_tab2: TabMiddle.with({ title: "底子", width: 288 }),
          m_btn_tab3: TabMiddle.with({ title: "照应", width: 288 }),
          line: part("tabLine", { left: 0, right: 0, bottom: 0 }),
        },
      ),
      m_skills: list(SkillCell, {
        layout: "flow",
        columns: 4,
        gap: 16,
        lineGap: 12,
        scroll: false,
      }),
      skill: inset(
        { fillX: true, grow: 1, gap: 10, padding: [16, 30] },
        {
          m_name: heading(""),
          m_growth: growthLine(""),
          foot: row({ gap: 20 }, { m_cost: cost(), m_note: note("") }),
          m_desc: paragraph("{text}"),
        },
      ),
      /** The school that is shown. */
      m_type: controller(3),
      m_switch: transition([
        { target: "m_skills", duration: 0.2, from: { alpha: 0, offsetY: 40 }, ease: "cubicOut" },
        { target: "m_bg", duration: 0.2, from: { alpha: 0.4 } },
      ]),
    },
    {
      m_btn_prop: button("总共学到", { size: "middle", kind: "secondary" }),
      m_btn_lvup: button("学一招", { size: "middle" }, { m_red: reddot() }),
    },
  ),
);
export type UI_VQGuildMasterView = UI<typeof UI_VQGuildMasterView>;

/**
 * The tip ends 1120 above the foot while the paper reaches 1270, so it covers only the top 150 of
 * the paper, where the tabs are. None of the lines is bound to a controller. Hide those that do
 * not fit the skill, such as m_next for one that is learned to the end.
 */
export const UI_VQTipsMasterSkillView = component(
  PACKAGE,
  "VQTipsMasterSkillView",
  screen({
    m_mask: dim(0.35),
    /** Above the skills, so that the tapped one stays in sight. */
    m_tip: tipFrame(
      { centerX: 0, bottom: 1120, width: 720 },
      {
        m_icon: icon("", 84),
        words: lines({ m_name: headingOnDark(""), m_lv: noteOnDark("") }),
      },
      {
        m_now: tipLine("现在", ""),
        m_next: tipLine("下一级", ""),
        m_open: tipLine("几级可学", ""),
        m_before: tipLine("先学满", ""),
        m_desc: paragraphOnDark("{text}"),
      },
    ),
  }),
);
export type UI_VQTipsMasterSkillView = UI<typeof UI_VQTipsMasterSkillView>;

/**
 * m_list and m_empty stand one under the other with no controller between them. Show the message
 * only when nothing has been learned; the hint below remains in both cases.
 */
export const UI_VQGuildMasterPropView = component(
  PACKAGE,
  "VQGuildMasterPropView",
  dialogFrame(
    { title: "总共学到" },
    {
      m_list: propList({ width: 780, gap: 10 }),
      m_empty: body("还没学，先去坪上站一站"),
      hint: note("学会了就是自己的，离开探宝团也带得走"),
    },
  ),
);
export type UI_VQGuildMasterPropView = UI<typeof UI_VQGuildMasterPropView>;

/*
 * Lays out the daily level window: tabs, a stage with up to three foes, the rewards of a first win
 * and of a sweep, and the buttons to sweep or fight. `m_state` alone decides which texts, stamp
 * and buttons show, while names, pictures and rewards start blank and are filled for the level
 * picked with the tabs and arrows.
 */
import { column, component, controller, group, loader, row, stack, type UI } from "../../../engine";
import {
  bodyOnDark,
  button,
  buttonRow,
  caption,
  ground,
  heading,
  inset,
  lines,
  note,
  paragraph,
  reddot,
  rewardList,
  roundButton,
  stamp,
  strip,
  tabs,
  windowFrame,
} from "./VQCommon";

const PACKAGE = "VQDailyLevel";

/**
 * An empty box that only reserves room for a figure. Three of them take 3 × 210 + 2 × 20 = 670 of
 * the 924 stage, which leaves 127 on either side; an arrow reaches 96 − 14 = 82 inwards, so it
 * stays clear of the foes.
 */
const Foe = component(PACKAGE, "Foe", group({ width: 210, height: 230 }, {}));

/** `m_state`: locked; to be fought; to be fought, and the level before it swept; to be swept. */
export const UI_VQDailyLevelChallengeView = component(
  PACKAGE,
  "VQDailyLevelChallengeView",
  windowFrame(
    { title: "每日关卡", height: 1450, gap: 16 },
    {
      tabs: tabs("m_c1", { m_tab0: "", m_tab1: "", m_tab2: "" }),
      stage: stack(
        { width: 924, height: 440 },
        {
          m_bg: loader("", { inset: 0 }),
          m_titleImg: loader("", { centerX: 0, top: 12, width: 360, height: 84 }),
          foes: row(
            { centerX: 0, bottom: 30, gap: 20, touchable: false },
            { m_foe0: Foe, m_foe1: Foe, m_foe2: Foe },
          ),
          m_btn_prev: roundButton("back", 96, { left: -14, centerY: 30 }),
          m_btn_next: roundButton("next", 96, { right: -14, centerY: 30 }),
          m_level: strip("", { left: 20, top: 20 }),
        },
      ),
      m_name: heading("", { fontSize: 44 }),
      m_power: note("推荐战力 {power}"),
      rewards: inset(
        { padding: [20, 32], gap: 16 },
        {
          first: row(
            { fillX: true, gap: 20 },
            {
              words: lines({ m_lab_first: heading("头一回打过") }),
              m_list_reward: rewardList(),
              m_beaten: stamp("已领取").shownOn("m_state", 3),
            },
          ),
          again: row(
            { fillX: true, gap: 20 },
            {
              words: lines({ title: heading("每回扫荡") }),
              m_list_sweep: rewardList({ side: 96 }),
            },
          ),
        },
      ),
      lock: column(
        { grow: 1, justify: "center", gap: 12 },
        {
          m_lab_lock: paragraph("", { align: "center" }).shownOn("m_state", 0),
          m_lab_sweep: note("").shownOn("m_state", 2),
        },
      ),
      count: ground(
        "strip",
        { width: 420, height: 68, justify: "center" },
        { m_lab_count: bodyOnDark("", { markup: true }) },
      ),
      foot: buttonRow({
        m_sweepBtn: button(
          "扫荡",
          { kind: "secondary", size: "pair" },
          { m_red: reddot() },
        ).shownOn("m_state", 2, 3),
        m_challengeBtn: button("挑战", { size: "pair" }, { m_red: reddot() }).shownOn(
          "m_state",
          0,
          1,
          2,
        ),
      }),
      m_state: controller(4),
    },
    { m_blankBtn: caption("点击空白处关闭", { centerX: 0, centerY: 785 }) },
  ),
);
/**
 * On page 2 both buttons show, together with `m_lab_sweep`; page 3 drops the fight and stamps the
 * first reward as taken. On page 0 the challenge button is still there beside the lock text, so
 * the layout does not keep a locked level from being pressed. A new page must be added to each
 * `shownOn` list that it concerns.
 */
export type UI_VQDailyLevelChallengeView = UI<typeof UI_VQDailyLevelChallengeView>;

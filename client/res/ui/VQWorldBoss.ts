/** The world boss on his scale, the rankings of the damage, and what an attempt has brought. */
import {
  column,
  component,
  controller,
  group,
  holder,
  list,
  row,
  stack,
  transition,
  type UI,
  UIButton,
} from "../../../engine";
import {
  banner,
  bannerText,
  bodyOnDark,
  button,
  buttonRow,
  caption,
  chosen,
  chosenName,
  dim,
  entrance,
  fixedRow,
  goalKnot,
  heading,
  headingOnDark,
  icon,
  labelled,
  lines,
  listRow,
  note,
  onDark,
  part,
  playerHead,
  progressBar,
  rankPlace,
  reddot,
  rewardList,
  roundButton,
  screen,
  tabs,
  windowFrame,
} from "./VQCommon";
import { placeRow } from "./VQCommon/rewardRows";
import { turning } from "./VQCommon/showcase";
import { deck, standScreen } from "./VQEquip/frames";

const PACKAGE = "VQWorldBoss";

/**
 * Made as a UIButton so that a skill in the list can be pressed. The icon has no picture until one
 * is set; at 92 it leaves 24 of the plaque's 116 free in each direction.
 */
const SkillItem = component(
  PACKAGE,
  "SkillItem",
  stack(
    { width: 116, height: 116, opaque: true },
    { ground: part("plaque", { inset: 0 }), m_icon: icon("", 92) },
  ),
  UIButton,
);
export type SkillItem = UI<typeof SkillItem>;

/** A damage that pays: the bar before it, its reward, and for a drawn one what it may be. */
const StageItem = component(
  PACKAGE,
  "StageItem",
  group(
    { width: 214, height: 246 },
    {
      m_pro1: progressBar("gold", { left: 0, top: 170, width: 107, height: 26 }),
      m_pro2: progressBar("gold", { left: 107, top: 170, width: 107, height: 26 }),
      m_reward: rewardList({ side: 112 }).with({ x: 51, y: 34 }).shownOn("m_isDrawn", 0),
      m_box: icon("dynamic/prop/chest2.png", 128, { x: 43, y: 24 }).shownOn("m_isDrawn", 1),
      knot: goalKnot("m_state", { x: 85, y: 161 }),
      m_score: caption("", { centerX: 0, y: 204 }),
      m_rewardG: stack(
        { x: -60, y: -120, width: 334, height: 136, visible: false },
        { m_bg: part("tip", { inset: 0 }), m_list: rewardList({ side: 70, gap: 8 }) },
      ),
      m_state: controller(2),
      /** 1 where the reward is drawn. */
      m_isDrawn: controller(2),
    },
  ),
);
export type StageItem = UI<typeof StageItem>;

/**
 * The gap of 0 matters: each cell carries its bar in two halves of 107, so the second half of one
 * meets the first half of the next and they read as one line. The 130 above the cells is room for
 * m_rewardG, which rises 120 over its cell and would otherwise be cut at the list's edge. Below it
 * 250 remain for cells of 246. Four cells take 856 of the 980 between the side paddings; five
 * would need 1070.
 */
const Stages = component(
  PACKAGE,
  "Stages",
  group(
    { width: 1080, height: 380 },
    {
      // Up to the screen's edges, where what goes on is cut.
      m_rewards: list(StageItem, {
        layout: "row",
        justify: "center",
        inset: 0,
        gap: 0,
        padding: [130, 50, 0, 50],
      }),
    },
  ),
);

/**
 * The figures and buttons sit in a fixed frame of 1080 by 2160, so their x and y count from its
 * corner. Stages stays outside it, because its left and right of 0 have to mean the screen's
 * edges. It starts at 1318, over the lower part of `best`, but its cells begin 130 further down at
 * 1448; the overlap is the room for the reward tips. It ends at 1698, just above the attempts at
 * 1724. m_stage is an empty holder for the boss's figure.
 */
export const UI_VQWorldBossView = component(
  PACKAGE,
  "VQWorldBossView",
  standScreen("世界首领", "dynamic/ui/uibg/weighing-lair.jpg", {
    place: group(
      { centerX: 0, top: 0, width: 1080, height: 2160 },
      {
        name: row(
          { centerX: 0, y: 170, gap: 4 },
          {
            face: stack({
              ground: part("medal", { width: 124, height: 124 }),
              m_boss: icon("", 84),
            }),
            m_bossName: labelled("plaque", "", { minWidth: 340, height: 84, fontSize: 44 }),
          },
        ),
        /** He sits in the pan. */
        m_stage: holder({ x: 540, y: 1090 }),
        m_skills: list(SkillItem, { x: 34, y: 300, gap: 18, scroll: false }),
        m_rank: entrance("过秤榜", "ranking", 118, { x: 928, y: 310 }),
        best: column(
          { centerX: 0, y: 1262, gap: 2 },
          {
            words: caption("今日最重的一下"),
            m_bestScore: bannerText("{score}", { fontSize: 68 }),
          },
        ),
        attempts: row(
          { centerX: 0, y: 1724, gap: 18 },
          {
            m_times: headingOnDark("还能过秤 {count}/{total} 次", { color: onDark.value }),
            m_addTimes: roundButton("add", 84),
          },
        ),
        buttons: row(
          { centerX: 0, y: 1826, gap: 30 },
          {
            m_quick: button("快速过秤", { kind: "blue", size: "pair" }).shownOn("m_btnStyle", 1),
            m_fight: button("上秤", { size: "pair" }, { m_red: reddot() }),
          },
        ),
        /** 1 once an attempt has been used today. */
        m_btnStyle: controller(2),
      },
    ),
    m_rewards: Stages.with({ left: 0, right: 0, top: 1318 }),
    deck: deck({}),
  }),
);
export type UI_VQWorldBossView = UI<typeof UI_VQWorldBossView>;

/**
 * One line of the ranking. No child here names m_rankStyle or m_style in its arguments, so look
 * into rankPlace, chosenName and listRow before renaming either or changing its number of pages.
 */
const HarmRow = component(
  PACKAGE,
  "HarmRow",
  listRow(
    { height: 150, gap: 20 },
    {
      place: rankPlace(),
      m_head: playerHead(104).with({ margin: [0, 0, 0, 8] }),
      words: lines({ m_name: heading("", chosenName) }),
      m_score: heading("", { fontSize: 42 }),
      m_rankStyle: controller(5),
      m_style: controller(2),
    },
  ),
);
export type HarmRow = UI<typeof HarmRow>;

/**
 * The layout comes whole from placeRow, so its members are found there, and a change to them
 * reaches its other users too.
 */
const PrizeRow = component(PACKAGE, "PrizeRow", placeRow());
export type PrizeRow = UI<typeof PrizeRow>;

/**
 * The player's own line under the ranking. It starts hidden but keeps its room, so the list above,
 * which grows into what is left, does not change height when the line appears. Its members have
 * the same names as those of HarmRow, which lets one piece of code fill both; keep the two in
 * step.
 */
const OwnHarm = component(
  PACKAGE,
  "OwnHarm",
  fixedRow(
    { height: 164, state: "selected", visible: false, keepRoom: true },
    {
      place: rankPlace(),
      m_head: playerHead(104).with({ margin: [20, 0, 0, 8] }),
      words: lines({ m_name: heading("") }),
      m_score: heading("", { fontSize: 42 }),
      m_rankStyle: controller(5),
      m_style: controller(2),
    },
  ),
);

/**
 * The negative inset and the padding cancel out: the list's box reaches 6 beyond its place on each
 * side and the rows are pushed back by 6, to 0. The rows stay in line with the rest of the window,
 * and what sticks out of them by up to 6 is not cut off.
 */
const rows = { inset: -6, padding: 6, gap: 14 } as const;

/**
 * Two controllers work side by side. m_style comes from the tabs and chooses between ranking and
 * prizes, which share one place in `middle`; m_days marks the day or the week by laying `lit` over
 * the button. Nothing here links m_day0 and m_day1 to m_days, so view code has to turn the page
 * after a click. The end time belongs to the prizes page and the player's own line to the ranking.
 */
export const UI_VQWorldBossRankView = component(
  PACKAGE,
  "VQWorldBossRankView",
  windowFrame(
    { title: "过秤榜" },
    {
      kinds: tabs("m_style", { m_tab0: "榜单", m_tab1: "奖励" }),
      days: row(
        { gap: 24 },
        {
          today: stack({
            m_day0: button("今日", { kind: "plain", size: "row" }),
            lit: chosen("今日").shownOn("m_days", 0),
          }),
          week: stack({
            m_day1: button("本周", { kind: "plain", size: "row" }),
            lit: chosen("本周").shownOn("m_days", 1),
          }),
          m_endTime: note("", { fontSize: 36 }).shownOn("m_style", 1),
        },
      ),
      middle: stack(
        { fillX: true, grow: 1 },
        {
          m_rankList: list(HarmRow, { ...rows, virtual: true }).shownOn("m_style", 0),
          m_rewardList: list(PrizeRow, rows).shownOn("m_style", 1),
        },
      ),
      m_myRank: OwnHarm.shownOn("m_style", 0),
      m_days: controller(2),
    },
  ),
);
export type UI_VQWorldBossRankView = UI<typeof UI_VQWorldBossRankView>;

/**
 * The entrance plays by itself, and since its steps give just a `from`, each part ends where the
 * layout puts it. The prize starts at 0.25 and is in place at 0.5, overlapping the end of the
 * harm's 0.3. Targets are found by their keys, so renaming m_banner, harm, prize or rays means
 * changing the strings as well. The pivot of 0.5 lets the banner unfold from its middle line and
 * the rays turn about their centre. The exit button is not animated and can be seen from the
 * start.
 */
export const UI_VQWorldBossSettlementView = component(
  PACKAGE,
  "VQWorldBossSettlementView",
  screen({
    m_mask: dim(0.92),
    rays: part("rays", { centerX: 0, centerY: -300, pivot: 0.5, touchable: false }),
    m_banner: banner("过秤", "reward", {
      left: 0,
      right: 0,
      height: 160,
      pivot: 0.5,
      centerY: -600,
      touchable: false,
    }),
    harm: column(
      { centerX: 0, centerY: -260, gap: 14 },
      {
        words: headingOnDark("这一次的伤害"),
        m_harm: bannerText("", { fontSize: 120 }),
        m_record: labelled("plaque", "今日新高", { minWidth: 260, height: 72 }),
        m_best: bodyOnDark("今日最高 {best}"),
      },
    ),
    prize: column(
      { centerX: 0, centerY: 200, gap: 18 },
      { m_hint: bodyOnDark(""), m_rewards: rewardList({ side: 144, gap: 16, maxWidth: 940 }) },
    ),
    foot: buttonRow(
      { m_btn_exit: button("下秤", { size: "main" }) },
      { centerX: 0, centerY: 560, fillX: false },
    ),
    turn: turning("rays"),
    m_t0: transition(
      [
        { target: "m_banner", duration: 0.22, from: { scaleY: 0, alpha: 0 }, ease: "backOut" },
        { target: "harm", duration: 0.3, from: { scale: 1.8, alpha: 0 }, ease: "backOut" },
        { target: "prize", at: 0.25, duration: 0.25, from: { alpha: 0, offsetY: 40 } },
      ],
      { autoPlay: true },
    ),
  }),
);
export type UI_VQWorldBossSettlementView = UI<typeof UI_VQWorldBossSettlementView>;

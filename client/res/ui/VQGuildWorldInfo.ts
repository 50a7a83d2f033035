/** What has come of the marches on the guild's map. */
import { component, controller, list, row, stack, type UI, UIButton } from "../../../engine";
import {
  body,
  button,
  buttonRow,
  chip,
  chosenName,
  countedRows,
  dialogFrame,
  emptyList,
  heading,
  icon,
  inset,
  itemCell,
  lines,
  linkButton,
  listRow,
  note,
  paragraph,
  playerHead,
  progressBar,
  rewardList,
  sectionTitle,
  stamp,
  tabs,
  windowFrame,
} from "./VQCommon";

const PACKAGE = "VQGuildWorldInfo";

/**
 * The pages of `m_state` have names, and the keys in `follows` must match them: "fresh" gives the
 * row its new look, "read" its done look. Four rewards of 86 take 344 of the 400 allowed, which
 * leaves 56 for the gaps between them.
 */
export const ReportRow = component(
  PACKAGE,
  "ReportRow",
  listRow(
    { height: 190, follows: { m_state: { fresh: "new", read: "done" } } },
    {
      m_icon: icon("", 96),
      words: lines({
        m_title: heading("", { maxHeight: 52 }),
        m_place: note(""),
        m_time: note(""),
      }),
      // The four that a monster mostly leaves.
      m_rewards: rewardList({ side: 86, maxWidth: 400 }),
      m_state: controller("fresh", "read"),
    },
  ),
  UIButton,
);
export type ReportRow = UI<typeof ReportRow>;

/**
 * `m_c1` at 0 lays the empty notice over the list, which is not bound to it. The list does not set
 * the page either, so the code that fills it has to choose 1 when there are rows and 0 again once
 * the last one is deleted.
 */
export const UI_VQGuildWorldInfoView = component(
  PACKAGE,
  "VQGuildWorldInfoView",
  windowFrame(
    { title: "战报", minHeight: 900 },
    {
      middle: stack(
        { fillX: true, grow: 1 },
        {
          m_list: list(ReportRow, { ...countedRows, virtual: true }),
          m_empty: emptyList("还没有战报", "去打团里的怪，回来就有了").shownOn("m_c1", 0),
        },
      ),
      foot: buttonRow({
        m_btn_del: button("删除已读", { kind: "secondary", size: "pair" }),
        m_btn_get: button("一键领取", { size: "pair" }),
      }),
      m_c1: controller(2),
    },
  ),
);
/**
 * The report list is virtual, so row objects are reused while scrolling. Each fill of a row has to
 * set everything, `m_state` too, or a read report can show the look of the fresh one before it.
 */
export type UI_VQGuildWorldInfoView = UI<typeof UI_VQGuildWorldInfoView>;

/** One of those who were there, and his share of the damage. */
export const FighterRow = component(
  PACKAGE,
  "FighterRow",
  row(
    { width: 820, height: 72, gap: 16 },
    {
      m_name: body("", { width: 364, maxHeight: 48 }),
      m_damage: progressBar("gold", { grow: 1, height: 40, titleType: "value" }),
    },
  ),
);
/**
 * The name keeps a fixed 364, so the bars of all rows start at the same x and can be compared: 820
 * less 364 and the gap of 16 leaves each bar 440.
 */
export type FighterRow = UI<typeof FighterRow>;

/** `m_c1`: 0 a head, 1 a cell. `m_c2`: 1 while its life is shown. */
const UnitIcon = component(
  PACKAGE,
  "UnitIcon",
  stack(
    { width: 116, height: 140 },
    {
      m_head: playerHead(92).with({ centerX: 0, top: 6 }).shownOn("m_c1", 0),
      m_cell: itemCell(112).with({ top: 0 }).shownOn("m_c1", 1),
      m_type: icon("", 40, { left: 0, top: 0 }),
      m_hp: progressBar("jade", { width: 112, height: 24, bottom: 0 }).shownOn("m_c2", 1),
      // Over the empty bar: his face stays free.
      m_dead: chip("倒下", "red", { centerX: 0, bottom: -6, height: 40 }),
      m_c1: controller(2),
      m_c2: controller(2),
    },
  ),
);
/**
 * `m_c1` and `m_c2` are independent, so a head or a cell can be shown with or without life.
 * `m_dead` hangs on neither and has to be shown or hidden by code. The chip reaches 6 below the
 * icon, which stays within the line gap of 8 in `FightCard`.
 */
export type UnitIcon = UI<typeof UnitIcon>;

/**
 * The colour is part of the component's name, as in "SumBar-gold", but the title is not. A second
 * call with the same colour and another title would give two different components one name, so
 * each bar needs its own colour.
 */
const sumBar = (title: string, colour: "gold" | "jade" | "cinnabar") =>
  component(
    PACKAGE,
    `SumBar-${colour}`,
    row(
      { fillX: true, height: 38, gap: 12 },
      {
        title: note(title, { width: 70 }),
        m_bar: progressBar(colour, { grow: 1, height: 24 }),
        m_value: note("", { width: 130, align: "right" }),
      },
    ),
  );

/**
 * The three bars share one layout, with 70 for the title and 130 for the value, so they line up
 * and their lengths can be compared within a row.
 */
const UnitRow = component(
  PACKAGE,
  "UnitRow",
  listRow(
    { height: 214 },
    {
      m_unit: UnitIcon.with({ margin: [0, 12, 0, 0] }),
      words: lines({
        m_name: heading("", chosenName),
        m_damage: sumBar("伤害", "gold"),
        m_heal: sumBar("治疗", "jade"),
        m_taken: sumBar("承伤", "cinnabar"),
      }),
    },
  ),
);
/**
 * Rows of this type sit in a virtual list and are reused, so all three bars and the unit's icon
 * have to be set on each fill, zero values included.
 */
export type UnitRow = UI<typeof UnitRow>;

/** `m_c1`: 0 the own side, 1 the other. */
export const UI_VQGuildWorldInfoContentView1 = component(
  PACKAGE,
  "VQGuildWorldInfoContentView1",
  windowFrame(
    { title: "战况" },
    {
      tabs: tabs("m_c1", { m_tab0: "我方", m_tab1: "敌方" }),
      m_restrain: note(""),
      middle: stack(
        { fillX: true, grow: 1 },
        {
          m_list: list(UnitRow, { inset: -6, padding: 6, gap: 14, virtual: true }),
          m_empty: emptyList("这场没人记账"),
        },
      ),
    },
  ),
);
/**
 * Both tabs share one list, so a change of `m_c1` has to be followed by filling `m_list` with the
 * other side's units. `m_empty` is bound to no page; code shows it when that side has no rows. The
 * inset of -6 and the padding of 6 cancel out: rows keep the width of the stack, with 6 to spare
 * around them before the list's edge.
 */
export type UI_VQGuildWorldInfoContentView1 = UI<typeof UI_VQGuildWorldInfoContentView1>;

/** A fight, side against side. */
export const FightCard = component(
  PACKAGE,
  "FightCard",
  inset(
    { width: 820, gap: 10, padding: [18, 20] },
    {
      m_title: heading("", { fontSize: 36 }),
      sides: row(
        { fillX: true, gap: 14, justify: "between", align: "start" },
        {
          m_own: list(UnitIcon, { columns: 3, gap: 8, lineGap: 8, width: 364, scroll: false }),
          m_enemy: list(UnitIcon, { columns: 3, gap: 8, lineGap: 8, width: 364, scroll: false }),
        },
      ),
    },
  ),
);
/**
 * Each side is exactly three icons wide: 3 × 116 plus 2 gaps of 8 is 364. Both sides take 728 of
 * the 780 inside the padding, so 52 stays between them. A wider `UnitIcon` needs both widths
 * changed as well. Neither side scrolls; a fourth unit starts a new line and the card grows.
 */
export type FightCard = UI<typeof FightCard>;

/**
 * A plain layout, not a component of its own, used by the fight report below. The two letters
 * after it spell out their own heads, so a change here does not reach them.
 */
const letterHead = row(
  { fillX: true, gap: 20 },
  {
    m_icon: icon("", 112),
    words: lines({ m_title: heading(""), m_place: note(""), m_time: note("") }),
    m_result: chip("", "gold"),
  },
);

/**
 * The outer list scrolls once its cards pass 1000 in height, while the lists inside a card do not,
 * so a drag moves the whole run of fights. There is no claim button and no controller: this letter
 * carries no rewards.
 */
export const UI_VQGuildWorldInfoContentView2 = component(
  PACKAGE,
  "VQGuildWorldInfoContentView2",
  dialogFrame(
    { title: "战报" },
    {
      head: letterHead,
      m_desc: paragraph(""),
      m_list: list(FightCard, { gap: 12, maxHeight: 1000 }),
      m_btn_more: linkButton("看看谁出的力"),
      foot: buttonRow({
        m_btn_del: button("删除", { kind: "secondary", size: "row" }),
        m_btn_replay: button("回放", { kind: "blue", size: "row" }),
      }),
    },
  ),
);
export type UI_VQGuildWorldInfoContentView2 = UI<typeof UI_VQGuildWorldInfoContentView2>;

/**
 * Four rewards of 96 take 384 of the 440 allowed; the rest of the row's width is left to the title
 * and what the stage needs.
 */
const PigStage = component(
  PACKAGE,
  "PigStage",
  listRow(
    { width: 820, height: 132 },
    {
      words: lines({ m_title: heading("", { fontSize: 38 }), m_need: note("") }),
      m_rewards: rewardList({ side: 96, maxWidth: 440 }),
    },
  ),
);

/** `m_c1`: 1 once the spoils are fetched. */
export const UI_VQGuildWorldInfoContentView3 = component(
  PACKAGE,
  "VQGuildWorldInfoContentView3",
  dialogFrame(
    { title: "金猪" },
    {
      head: row(
        { fillX: true, gap: 20 },
        {
          m_icon: icon("", 112),
          words: lines({ m_title: heading(""), m_place: note(""), m_time: note("") }),
        },
      ),
      m_lab_damage: heading("拍了它 {damage} 下的力气，合 {points} 分"),
      m_list: list(PigStage, { gap: 10, maxHeight: 860 }),
      got: stamp("已领取").shownOn("m_c1", 1),
      foot: buttonRow({
        m_btn_del: button("删除", { kind: "secondary", size: "row" }),
        m_btn_get: button("领取", { size: "row" }),
      }),
      m_c1: controller(2),
    },
  ),
);
/**
 * Six stages fit without scrolling: 6 × 132 plus 5 gaps of 10 is 842 of 860. `m_c1` drives just
 * the stamp, so `m_btn_get` has to be hidden or disabled by code once the spoils are fetched.
 */
export type UI_VQGuildWorldInfoContentView3 = UI<typeof UI_VQGuildWorldInfoContentView3>;

/** `m_c1`: 1 once its rewards are fetched. */
export const UI_VQGuildWorldInfoContentView4 = component(
  PACKAGE,
  "VQGuildWorldInfoContentView4",
  dialogFrame(
    { title: "战报" },
    {
      head: row(
        { fillX: true, gap: 20 },
        {
          m_icon: icon("", 112),
          words: lines({ m_title: heading(""), m_place: note(""), m_time: note("") }),
          m_result: chip("", "gold"),
        },
      ),
      m_desc: paragraph(""),
      m_fightersTitle: sectionTitle("出了力的"),
      m_list: list(FighterRow, { gap: 6 }),
      m_btn_more: linkButton("看看谁出的力"),
      m_rewardTitle: sectionTitle("带回来的"),
      m_list_reward: rewardList({ maxWidth: 800 }),
      m_helpTitle: sectionTitle("帮忙的谢礼"),
      m_list_help: rewardList({ maxWidth: 800 }),
      got: stamp("已领取").shownOn("m_c1", 1),
      foot: buttonRow({
        m_btn_del: button("删除", { kind: "secondary", size: "row" }),
        m_btn_replay: button("回放", { kind: "blue", size: "row" }),
        m_btn_get: button("领取", { size: "row" }),
      }),
      m_c1: controller(2),
    },
  ),
);
/**
 * The fighters, the rewards and the thanks for helping each have a title and a list as separate
 * members, none bound to a page. When a part is empty, code has to hide both, or a title stands
 * over nothing. As in the pig's letter, `m_c1` shows the stamp but leaves `m_btn_get` as it is.
 */
export type UI_VQGuildWorldInfoContentView4 = UI<typeof UI_VQGuildWorldInfoContentView4>;

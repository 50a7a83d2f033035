/** The windows from which one challenges, looks back and claims. */
import {
  column,
  component,
  controller,
  list,
  type Members,
  row,
  stack,
  type UI,
  UIButton,
} from "../../../../engine";
import {
  body,
  button,
  buttonRow,
  chip,
  chosenName,
  emptyList,
  heading,
  icon,
  inset,
  lines,
  listRow,
  note,
  onPaper,
  playerHead,
  roundButton,
  tabs,
  windowFrame,
  countedRows,
} from "../VQCommon";
import { claimRow } from "../VQCommon/rewardRows";
import { BandRow } from "../VQRanking";
import { PACKAGE } from "./names";

/**
 * The two sixes cancel out: the inset of -6 widens the list by 6 on a side and the padding of 6
 * takes that back. Rows keep the width of their surroundings, with 6 units of room around them
 * inside the list's edge. Change both numbers together, or the rows shift.
 */
const ROW_LIST = { inset: -6, padding: 6, gap: 14 } as const;

/**
 * `m_state` decides what stands at the end of the row: 0 shows the fight button, 1 shows the
 * resting note with its remaining time. Both lie in one stack of fixed size, so switching between
 * them does not move the head or the words. `{power}` and `{score}` are placeholders to be filled
 * with the rival's values.
 */
const RivalRow = component(
  PACKAGE,
  "RivalRow",
  listRow(
    {},
    {
      m_head: playerHead(124).with({ margin: [0, 10, 0, 0] }),
      words: lines({
        m_name: heading("", chosenName),
        m_power: note("战力 {power}"),
        m_score: note("积分 {score}"),
      }),
      action: stack(
        { width: 240, height: 130 },
        {
          m_btn_fight: button("切磋", { size: "row" }).shownOn("m_state", 0),
          shelter: column(
            { gap: 2 },
            { title: note("歇口气"), m_time: heading("", { color: onPaper.second }) },
          ).shownOn("m_state", 1),
        },
      ),
      /** Normal, protected. */
      m_state: controller(2),
    },
  ),
);
/**
 * Value and type share one name, so an import of `RivalRow` serves both as the component to build
 * and as the type of its instances. Members renamed in the layout change in this type too.
 */
export type RivalRow = UI<typeof RivalRow>;

const CostLabel = component(
  PACKAGE,
  "CostLabel",
  row({ gap: 4 }, { m_icon: icon("", 56), m_title: body() }),
);
export type CostLabel = UI<typeof CostLabel>;

/** Shared by both lists of opponents. */
const rivals = {
  middle: stack(
    { fillX: true, grow: 1 },
    {
      m_list: list(RivalRow, { ...ROW_LIST, virtual: true }),
      m_noRivals: emptyList("擂台边没人", "等一等，换一批对手").with({ visible: false }),
    },
  ),
  prize: row(
    { fillX: true, justify: "end", gap: 16 },
    {
      m_desc: note("输赢都有"),
      m_costs: list(CostLabel, { layout: "row", gap: 18, scroll: false }),
    },
  ),
};

/**
 * Kept as an object of members so that both opponent windows get the button under the same name,
 * `m_btn_refresh`.
 */
const refresh = {
  m_btn_refresh: button("换一批", { kind: "secondary", size: "pair" }),
};

/**
 * The type parameter keeps the names of the extra members, so a button passed in `more` stays
 * typed on the finished window. `more` is spread last: a key called `m_ticketIcon` or `words`
 * would replace the member built here. The first challenge window adds two buttons, the log adds
 * one, and the second opponents window passes an empty object.
 */
const ticketBox = <D extends Members>(more: D) =>
  inset(
    { layout: "row", padding: [12, 28], gap: 16 },
    {
      m_ticketIcon: icon("", 72),
      words: lines({ m_ticket: heading(""), m_ticketNote: note("先用今天的免费次数，再用挑战书") }),
      ...more,
    },
  );

/**
 * The members run from top to bottom: tickets, opponents, costs, then the refresh button. Within
 * the fixed height of 1730 the `middle` part of `rivals` grows, so the list takes the height that
 * the other parts leave.
 */
export const UI_VQArenaChallengeListViewNew = component(
  PACKAGE,
  "VQArenaChallengeListViewNew",
  windowFrame(
    { title: "找人切磋", height: 1730 },
    {
      tickets: ticketBox({
        m_btn_info: roundButton("info", 84),
        m_btn_buy: roundButton("add", 84),
      }),
      ...rivals,
      foot: buttonRow(refresh),
    },
  ),
);
export type UI_VQArenaChallengeListViewNew = UI<typeof UI_VQArenaChallengeListViewNew>;

/**
 * Uses the same `rivals` and `refresh` as the window above, so a change to either object alters
 * both. It differs in its title and in a ticket box without the info and buy buttons.
 */
export const UI_VQArenaChallengListView = component(
  PACKAGE,
  "VQArenaChallengListView",
  windowFrame(
    { title: "对手", height: 1730 },
    { tickets: ticketBox({}), ...rivals, foot: buttonRow(refresh) },
  ),
);
export type UI_VQArenaChallengListView = UI<typeof UI_VQArenaChallengListView>;

/**
 * `m_result` is declared with page names but read by index, so "won" must stay first (0) and
 * "lost" second (1). `m_state` needs six pages for index 5 to exist; on 0, 1, 2 and 4 the whole
 * action slot is hidden, on 3 it offers the return fight and on 5 the resting note.
 */
const LogRow = component(
  PACKAGE,
  "LogRow",
  listRow(
    { gap: 16 },
    {
      mark: stack(
        { width: 76, height: 84 },
        {
          won: chip("胜", "jade", { height: 60, fontSize: 38 }).shownOn("m_result", 0),
          lost: chip("负", "red", { height: 60, fontSize: 38 }).shownOn("m_result", 1),
        },
      ),
      m_head: playerHead(112).with({ margin: [0, 10, 0, 0] }),
      words: lines({
        m_name: heading("", chosenName),
        m_what: note(),
        m_when: note(),
      }),
      m_btn_replay: roundButton({ sign: "replay" }, 88),
      action: stack(
        { width: 200, height: 120 },
        {
          m_btn_fight: button("回敬", { size: "row", width: 196 }).shownOn("m_state", 3),
          shelter: column(
            { gap: 2 },
            { title: note("歇口气"), m_time: heading("", { color: onPaper.second }) },
          ).shownOn("m_state", 5),
        },
      ).shownOn("m_state", 3, 5),
      m_result: controller("won", "lost"),
      /** 0 an attack of one's own, 3 one that can be returned, 5 of one who is protected. */
      m_state: controller(6),
    },
  ),
);
export type LogRow = UI<typeof LogRow>;

/**
 * The list and the empty notice share one stack, and the notice starts hidden. It is not tied to
 * the number of rows, so the code that fills `m_list` also has to switch `m_noLogs`.
 */
export const UI_VQArenaDialogView = component(
  PACKAGE,
  "VQArenaDialogView",
  windowFrame(
    { title: "战报", minHeight: 900 },
    {
      tickets: ticketBox({ m_btn_buy: roundButton("add", 84) }),
      middle: stack(
        { fillX: true, grow: 1 },
        {
          m_list: list(LogRow, { ...countedRows, virtual: true }),
          m_noLogs: emptyList("还没有战报", "打一场，这里就热闹了").with({ visible: false }),
        },
      ),
      hint: note("录像留三天"),
    },
  ),
);
export type UI_VQArenaDialogView = UI<typeof UI_VQArenaDialogView>;

/**
 * `follows` translates the row's own state for `claimRow`: page 1 becomes "new" and page 2 "done",
 * while page 0 has no entry and keeps the plain look. Both the first-visit window and the
 * fight-target window build their lists from this row, so its pages must mean the same in both.
 */
const TierRow = component(
  PACKAGE,
  "TierRow",
  claimRow(
    { follows: { m_state: { 1: "new", 2: "done" } } },
    { m_title: heading(), m_need: note() },
    { m_icon: icon("", 84), m_state: controller(3) },
  ),
);
export type TierRow = UI<typeof TierRow>;

export const UI_VQArenaFirstRewardView = component(
  PACKAGE,
  "VQArenaFirstRewardView",
  windowFrame(
    { title: "初到礼", minHeight: 900 },
    {
      words: note("每一组，头一回到都有礼"),
      m_list: list(TierRow, { fillX: true, grow: 1, gap: 14, padding: 6 }),
    },
  ),
);
export type UI_VQArenaFirstRewardView = UI<typeof UI_VQArenaFirstRewardView>;

/** What a number of fights brings, of the day or of the season. */
export const UI_VQArenaTargetRewardView = component(
  PACKAGE,
  "VQArenaTargetRewardView",
  windowFrame(
    { title: "切磋目标", height: 1320 },
    {
      tabs: tabs("m_c1", { m_tab0: "今日", m_tab1: "本季" }),
      m_words: note(),
      m_list: list(TierRow, { fillX: true, grow: 1, gap: 14, padding: 6 }),
    },
  ),
);
export type UI_VQArenaTargetRewardView = UI<typeof UI_VQArenaTargetRewardView>;

/**
 * The tabs work on `m_c1`, where page 0 is the daily table and page 1 the season's. One list and
 * one line of words serve both pages, so both must be refilled when the tab changes.
 */
export const UI_VQArenaRankRewardView = component(
  PACKAGE,
  "VQArenaRankRewardView",
  windowFrame(
    { title: "名次奖励", minHeight: 900 },
    {
      tabs: tabs("m_c1", { m_tab0: "每日", m_tab1: "赛季" }),
      m_words: note(),
      m_list: list(BandRow, { fillX: true, grow: 1, gap: 14, padding: 6 }),
    },
  ),
);
export type UI_VQArenaRankRewardView = UI<typeof UI_VQArenaRankRewardView>;

/**
 * Used for both players of a row; the parent tells them apart as `m_left` and `m_right`, since the
 * members inside carry the same names.
 */
const PeakSide = component(
  PACKAGE,
  "PeakSide",
  column(
    { width: 270, gap: 18 },
    {
      m_head: playerHead(100),
      m_name: note("", { ...chosenName, maxWidth: 260, align: "center" }),
    },
  ),
);

/**
 * The contents need 270 + 150 + 270 + 92 = 782 units, plus three gaps of 8, so 806; `justify`
 * spreads whatever width is left. Being a `UIButton`, the row can be pressed as a whole besides
 * its replay button.
 */
const PeakRow = component(
  PACKAGE,
  "PeakRow",
  listRow(
    { height: 222, gap: 8, justify: "between" },
    {
      m_left: PeakSide,
      middle: column(
        { width: 150, gap: 6 },
        { m_mark: chip("", "gold", { height: 52 }), m_when: note("", { fontSize: 30 }) },
      ),
      m_right: PeakSide,
      m_btn_replay: roundButton({ sign: "replay" }, 92),
    },
  ),
  UIButton,
);
export type PeakRow = UI<typeof PeakRow>;

export const UI_VQArenaTopReplayView = component(
  PACKAGE,
  "VQArenaTopReplayView",
  windowFrame(
    { title: "巅峰观战", minHeight: 900 },
    {
      words: note("榜上前几名，茶余饭后打的"),
      middle: stack(
        { fillX: true, grow: 1 },
        {
          m_list: list(PeakRow, countedRows),
          m_none: emptyList("高手都在喝茶", "晚点再来看").with({ visible: false }),
        },
      ),
    },
  ),
);
export type UI_VQArenaTopReplayView = UI<typeof UI_VQArenaTopReplayView>;

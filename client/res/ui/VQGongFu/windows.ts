/** The windows over the tournament's ground: what has been fought, and the guesses. */
import { measures } from "../../../../art/parts";
import {
  column,
  component,
  controller,
  list,
  row,
  shape,
  spacer,
  stack,
  type UI,
} from "../../../../engine";
import {
  body,
  button,
  caption,
  chip,
  chosen,
  chosenName,
  countdown,
  countedRows,
  emptyList,
  heading,
  inset,
  lines,
  listRow,
  note,
  onPaper,
  part,
  progressBar,
  reddot,
  roundButton,
  tabs,
  windowFrame,
} from "../VQCommon";
import { claimable } from "../VQCommon/rewardRows";
import { currencyList } from "../VQMain/currency";
import { DuelHead, EntrantLine, PACKAGE, ROW_GROUND, towns } from "./parts";

/**
 * The two sides' colours for text on the paper of a window. RecordTitle lies on a plaque and takes
 * its colours from towns instead, as the pages on the ground do.
 */
const [BLUE_ON_PAPER, RED_ON_PAPER] = ["#2A6AA8", "#A8321E"];

/**
 * Heads the duels of one match in the list of records. Both names are 330 wide, so the number
 * stays in the middle: 330 + 16 + 180 + 16 + 330 is 872 of the 924.
 */
export const RecordTitle = component(
  PACKAGE,
  "RecordTitle",
  row(
    { width: 924, height: 84, gap: 16, justify: "center" },
    {
      ground: part("plaque", { inset: 0 }),
      m_txt_gname0: caption("", { width: 330, color: towns.blue, fontSize: 34 }),
      number: row(
        { width: 180, justify: "center", gap: 4 },
        { a: caption("第"), m_txt_num: caption("", { fontSize: 42 }), b: caption("场") },
      ),
      m_txt_gname1: caption("", { width: 330, color: towns.red, fontSize: 34 }),
    },
  ),
);
export type RecordTitle = UI<typeof RecordTitle>;

/**
 * One duel, mirrored around the replay's button. The two columns grow equally and the heads are of
 * one kind, so the button stays in the middle whatever the names are. Members ending in 0 are on
 * the left, those ending in 1 on the right.
 */
export const RecordItem = component(
  PACKAGE,
  "RecordItem",
  row(
    { width: 924, height: 156, gap: 20, padding: [0, 18] },
    {
      ground: shape(ROW_GROUND, { inset: 0, radius: 36 }),
      m_head0: DuelHead,
      left: column(
        { grow: 1, align: "start", gap: 0 },
        {
          m_name0: caption("", { ...chosenName, maxWidth: 220, align: "left" }),
          m_power0: caption("", { fontSize: 30 }),
        },
      ),
      m_playback: roundButton({ sign: "replay" }, 88, { keepRoom: true }),
      right: column(
        { grow: 1, align: "end", gap: 0 },
        {
          m_name1: caption("", { ...chosenName, maxWidth: 220, align: "right" }),
          m_power1: caption("", { fontSize: 30 }),
        },
      ),
      m_head1: DuelHead,
    },
  ),
);
export type RecordItem = UI<typeof RecordItem>;

/**
 * Each side has a large figure with a smaller note under it, and the title's fixed 150 keeps the
 * figures of all rows in line.
 */
const ScoreRow = component(
  PACKAGE,
  "ScoreRow",
  listRow(
    { height: 190, gap: 10 },
    {
      m_title: heading("", { width: 150 }),
      blue: lines({ m_blue: heading("", { color: BLUE_ON_PAPER }), m_blueMore: note("") }),
      red: lines({ m_red: heading("", { color: RED_ON_PAPER }), m_redMore: note("") }),
    },
  ),
);
export type ScoreRow = UI<typeof ScoreRow>;

/**
 * m_tab chooses what the middle shows: records, users or scores. The divisions apply to the first
 * two, so they vanish on the third, while m_qu keeps its value. Each division is a button with its
 * lit look stacked over it, so the two texts must be changed together. m_records has two kinds of
 * row, and code must say which one an entry takes. m_empty starts hidden and follows no tab, so it
 * has to be set again when the tab or the division changes. The users' lists take 456 + 12 + 456,
 * the same 924 as a record.
 */
export const UI_VQGongFuDetailView = component(
  PACKAGE,
  "VQGongFuDetailView",
  windowFrame(
    { title: "两岸战报" },
    {
      tabs: tabs("m_tab", { m_tab0: "对局", m_tab1: "名录", m_tab2: "分数" }),
      divisions: row(
        { gap: 16 },
        {
          low: stack({
            m_btn_qu0: button("街灯区", { kind: "plain", size: "row" }),
            lit: chosen("街灯区").shownOn("m_qu", 0),
          }),
          middle: stack({
            m_btn_qu1: button("楼灯区", { kind: "plain", size: "row" }),
            lit: chosen("楼灯区").shownOn("m_qu", 1),
          }),
          high: stack({
            m_btn_qu2: button("云灯区", { kind: "plain", size: "row" }),
            lit: chosen("云灯区").shownOn("m_qu", 2),
          }),
        },
      ).shownOn("m_tab", 0, 1),
      m_towns: row(
        { gap: 24 },
        {
          m_blueName: heading("", { color: BLUE_ON_PAPER }),
          against: note("对"),
          m_redName: heading("", { color: RED_ON_PAPER }),
        },
      ),
      middle: stack(
        { fillX: true, grow: 1 },
        {
          m_records: list([RecordTitle, RecordItem], {
            inset: -4,
            padding: 4,
            gap: 10,
            virtual: true,
          }).shownOn("m_tab", 0),
          users: row(
            { inset: 0, gap: 12 },
            {
              m_blue: list(EntrantLine, { width: 456, gap: 10, virtual: true, fillY: true }),
              m_red: list(EntrantLine, { width: 456, gap: 10, virtual: true, fillY: true }),
            },
          ).shownOn("m_tab", 1),
          m_scores: list(ScoreRow, { inset: -6, padding: 6, gap: 14 }).shownOn("m_tab", 2),
          m_empty: emptyList("这里还没开打", "到了日子再来看").with({ visible: false }),
        },
      ),
      /** The lowest division first. */
      m_qu: controller(3),
    },
  ),
);
export type UI_VQGongFuDetailView = UI<typeof UI_VQGongFuDetailView>;

/**
 * The button and the chip for the right answer share one place of 190, so the odds do not move
 * when one gives way to the other. No controller links them: showing m_right does not hide
 * m_btn_bet. The words get 860 - 130 - 190 - 28 = 512, enough for the bar of 450.
 */
const GuessOption = component(
  PACKAGE,
  "GuessOption",
  row(
    { width: 860, height: 104, gap: 14 },
    {
      words: column(
        { grow: 1, align: "start", gap: 4 },
        {
          m_name: heading("", { maxWidth: 460, fontSize: 36 }),
          m_bar: progressBar("gold", { width: 450, height: 22 }),
        },
      ),
      m_odds: body("", { width: 130, color: onPaper.second }),
      bet: stack(
        { width: 190 },
        {
          m_btn_bet: button("猜", { size: "row", width: 190 }),
          m_right: chip("就是它", "jade").with({ visible: false }),
        },
      ),
    },
  ),
);
export type GuessOption = UI<typeof GuessOption>;

/**
 * One match to guess on. Its options do not scroll, so the item grows with their number and the
 * window has to find the room. The padding of 28 leaves 868 of the 924, and the rows inside are
 * 860.
 */
const GuessItem = component(
  PACKAGE,
  "GuessItem",
  inset(
    { width: 924, gap: 8, padding: [18, 28] },
    {
      head: row(
        // The free coins are taken, and the options stay where they are.
        { width: 860, height: measures.buttons.row[1], gap: 14 },
        {
          m_title: heading("", { grow: 1, fontSize: 40 }),
          m_btn_free: button(
            "领竞猜币",
            { kind: "blue", size: "row", width: 220 },
            { m_red: reddot() },
          ),
        },
      ),
      m_options: list(GuessOption, { width: 860, gap: 2, scroll: false }),
      m_total: note(""),
    },
  ),
);
export type GuessItem = UI<typeof GuessItem>;

/**
 * The chip for an open bet shows while m_c1 is 0. The members after the spread win over those from
 * claimable that bear the same name, so the order of these lines matters.
 */
const BetRow = component(
  PACKAGE,
  "BetRow",
  listRow(
    { height: measures.rows.middle, gap: 16 },
    {
      ...claimable({ m_name: heading("", { fontSize: 36 }), m_state: note("") }),
      open: chip("等灯亮", "azure").shownOn("m_c1", 0),
      m_c1: controller(2),
    },
  ),
);
export type BetRow = UI<typeof BetRow>;

/**
 * Room for two matches, m_item0 and m_item1, with m_none hidden at first for days without one.
 * m_stake holds an index and not an amount: 0, 1 and 2 stand for 10, 50 and 200 coins, so the code
 * that places a bet must keep the same order as these labels. The spacer and the list share a
 * stack, which is therefore at least three rows high even with no bets. m_top is passed apart from
 * the content, as the last argument of the frame.
 */
export const UI_VQGongFuGuessView = component(
  PACKAGE,
  "VQGongFuGuessView",
  windowFrame(
    { title: "灯亮哪边", minHeight: 900 },
    {
      m_time: countdown("{time}后点灯截止"),
      m_item0: GuessItem,
      m_item1: GuessItem,
      m_none: emptyList("今天没有可猜的", "周四、周五、周六，每天两场").with({ visible: false }),
      m_stakes: row(
        { gap: 14 },
        {
          words: note("每次放"),
          few: stack({
            m_stake0: button("10枚", { kind: "plain", size: "row" }),
            lit: chosen("10枚").shownOn("m_stake", 0),
          }),
          more: stack({
            m_stake1: button("50枚", { kind: "plain", size: "row" }),
            lit: chosen("50枚").shownOn("m_stake", 1),
          }),
          most: stack({
            m_stake2: button("200枚", { kind: "plain", size: "row" }),
            lit: chosen("200枚").shownOn("m_stake", 2),
          }),
        },
      ),
      m_stake: controller(3),
      bets: stack(
        { fillX: true, grow: 1 },
        {
          /** For the bets to come, which move no button then. */
          m_room: spacer(3 * measures.rows.middle),
          m_bets: list(BetRow, countedRows),
          m_noBets: emptyList("还没猜过", "猜中了有彩头，没猜中有兽粮"),
        },
      ),
    },
    { m_top: currencyList() },
  ),
);
export type UI_VQGongFuGuessView = UI<typeof UI_VQGongFuGuessView>;

/*
 * Lays out a title trial's main screen and the window that sells its extras, with the rows their
 * lists repeat. Nearly all of what changes arrives from outside: names, scores and times start as
 * empty texts or as templates with slots, and the lists start without rows. On the main screen
 * controllers then pick between ready-made parts, such as the three wordings of the time left.
 */
import {
  column,
  component,
  controller,
  group,
  list,
  row,
  spacer,
  stack,
  type UI,
} from "../../../engine";
import {
  button,
  chip,
  claimButton,
  entrance,
  ground,
  heading,
  inset,
  lines,
  listRow,
  note,
  onPaper,
  paragraph,
  progressBar,
  purchaseButton,
  reddot,
  rewardList,
  tabs,
  windowFrame,
} from "./VQCommon";
import { claimRow, rowRewards } from "./VQCommon/rewardRows";
import { deck, rulesButton, sheetOverDeck, standScreen } from "./VQEquip/frames";

const PACKAGE = "VQLevelTrial";

/**
 * One kind of row serves all three tabs of tasks, since the sheet has a single list for them.
 */
const TaskRow = component(
  PACKAGE,
  "TaskRow",
  claimRow({}, { m_title: heading(), m_progress: note() }),
);

/**
 * `m_time` shows exactly one of three texts: 0 the days left, 1 the chip for a finished trial, 2
 * the highlighted countdown of the last day. The task list is bound to no page of `m_c1`, so a
 * change of tab has to refill it. It is also virtual: rows are reused, and a refill must set the
 * title, progress and claim state of each. The side entrances end at 510 + 112 = 622, which leaves
 * 78 above the sheet at 700.
 */
export const UI_VQLevelTrialCurrentView = component(
  PACKAGE,
  "VQLevelTrialCurrentView",
  standScreen("头衔试炼", "dynamic/ui/uibg/exam-yard.png", {
    m_btn_rules: rulesButton("头衔试炼"),
    head: ground(
      "storyBox",
      { centerX: 0, top: 200, width: 820, padding: [26, 40], gap: 10 },
      {
        m_name: heading("", { fontSize: 46 }),
        m_desc: paragraph("", { align: "center" }),
        /** More than a day is left; over; the last day runs. */
        time: row(
          { gap: 16 },
          {
            m_lab_days: note("").shownOn("m_time", 0),
            m_lab_over: chip("已经交卷", "red").shownOn("m_time", 1),
            m_lab_time: heading("", { color: onPaper.warning }).shownOn("m_time", 2),
          },
        ),
      },
    ),
    sides: group(
      { left: 16, right: 16, top: 510, height: 112 },
      {
        m_btn_gift: entrance("小灶", "giftPack", undefined, { left: 0 }),
        m_btn_rank: entrance("榜", "ranking", undefined, { right: 0 }),
      },
    ),
    sheet: sheetOverDeck(
      { top: 700, height: undefined },
      {
        score: inset(
          { padding: [20, 30], gap: 14 },
          {
            line: row(
              { fillX: true, gap: 20 },
              {
                words: lines({
                  m_level: heading(""),
                  m_rank: note("名次 {rank}", { keepRoom: true }),
                }),
                m_list_level: rewardList({ side: 96 }),
                m_btn_level: button("领取", { size: "row" }, { m_red: reddot() }),
              },
            ),
            m_score: progressBar("gold", { fillX: true, height: 40 }),
          },
        ),
        final: row(
          { fillX: true, gap: 20 },
          {
            words: lines({ title: heading("放榜那天"), hint: note("按到手的等级给") }),
            m_list_final: rowRewards(),
            /** Not yet, due, taken. */
            m_btn_final: claimButton(),
          },
        ),
        tasks: tabs("m_c1", { m_tab0: "走动", m_tab1: "手艺", m_tab2: "人情" }),
        rows: stack(
          { fillX: true, grow: 1 },
          { m_list: list(TaskRow, { inset: -6, padding: 6, gap: 14, virtual: true }) },
        ),
      },
    ),
    deck: deck({
      space: spacer(),
      m_btn_past: button("上一场", { kind: "blue", width: 290, height: 110 }, { m_red: reddot() }),
    }),
    m_time: controller(3),
    /** The trial that runs, or one that is over. */
    m_mode: controller(2),
    m_final: controller(3),
  }),
);
export type UI_VQLevelTrialCurrentView = UI<typeof UI_VQLevelTrialCurrentView>;

/**
 * Names the day and says when it can be claimed; the rest of the row is what `claimRow` brings.
 */
const DayRow = component(PACKAGE, "DayRow", claimRow({}, { m_title: heading(), m_when: note() }));

export type TrialDayRow = UI<typeof DayRow>;

/**
 * The height of 150 is relied on by the gift window, which reserves 314 for these rows: two of
 * them and the gap, 150 + 14 + 150. `left` and `off` are slots in one text, so both have to be
 * filled together.
 */
const PackRow = component(
  PACKAGE,
  "PackRow",
  listRow(
    { height: 150, gap: 16 },
    {
      words: lines({ m_name: heading(), m_left: note("剩{left}份·超值{off}%") }),
      m_rewards: rowRewards(),
      m_btn_buy: purchaseButton({ size: "row" }),
    },
  ),
);

/**
 * The window's height is fixed, and the day list grows into what the other parts leave, so a
 * taller part below shortens the list. The packs do not scroll: their box fits two rows, and a
 * third would need a greater height. In `buy` the 420 wide button is centred in 600 and runs from
 * 90 to 510; the note on its right is set 110 past the group's edge, which keeps the button in the
 * middle of the window instead of sharing a row with the note.
 */
export const UI_VQLevelTrialGiftView = component(
  PACKAGE,
  "VQLevelTrialGiftView",
  windowFrame(
    { title: "考前小灶", height: 1610, gap: 20 },
    {
      m_time: heading(""),
      rows: stack(
        { fillX: true, grow: 1 },
        { m_list: list(DayRow, { inset: -6, padding: 6, gap: 14 }) },
      ),
      free: inset(
        { layout: "row", padding: [20, 30], gap: 16 },
        {
          words: lines({ title: heading("白送的小抄"), hint: note("一场一份，抄了也得自己写") }),
          m_list_free: rowRewards(),
          m_btn_free: claimButton(),
        },
      ),
      packs: stack(
        { fillX: true, height: 314 },
        { m_list_packs: list(PackRow, { inset: -6, padding: 6, gap: 14, scroll: false }) },
      ),
      buy: group(
        { width: 600, height: 160 },
        {
          m_btn_buy: purchaseButton({ centerX: 0, centerY: 0, width: 420, height: 144 }),
          earned: column(
            { right: -110, centerY: 0, gap: 0 },
            { words: note("计入充值", { fontSize: 30 }), m_lab_price: note("") },
          ),
          m_off: chip("", "red", { right: 30, top: -16 }),
        },
      ),
    },
  ),
);
export type UI_VQLevelTrialGiftView = UI<typeof UI_VQLevelTrialGiftView>;

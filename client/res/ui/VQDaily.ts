/*
 * Lays out the seven-day check-in window and the bare screen that takes loaded content in
 * `m_loadPos`. Each day is a cell whose look hangs on one controller, `m_state`, so whoever fills
 * the window sets a page by name and gives the day's title and rewards. The buttons below the days
 * have no such link and are set by themselves.
 */
import {
  component,
  controller,
  grid,
  holder,
  loader,
  row,
  transition,
  type UI,
} from "../../../engine";
import {
  button,
  buttonRow,
  card,
  chip,
  countdown,
  dim,
  heading,
  inset,
  lines,
  note,
  priceButton,
  reddot,
  rewardList,
  roundButton,
  screen,
  stamp,
  windowFrame,
} from "./VQCommon";

const PACKAGE = "VQDaily";

/**
 * A function, because the seventh day differs from the others in width alone. Frame, mark and
 * stamp all follow `m_state`: on "claimed" the three marks are hidden and the stamp appears, while
 * the mark row keeps its height of 52 so that nothing above it moves. `m_t0` brings the stamp down
 * from 2.4 times its size.
 */
const dayCell = (name: string, width: number) =>
  component(
    PACKAGE,
    name,
    card(
      {
        width,
        height: 310,
        gap: 4,
        padding: [16, 16, 22, 16],
        follows: { m_state: { due: "selected", claimed: "done" } },
      },
      {
        m_day: heading(),
        m_rewards: rewardList({ side: 124, gap: 10, padding: 4 }),
        mark: row(
          { height: 52 },
          {
            ahead: note("未到").shownOn("m_state", "ahead"),
            due: chip("今天", "gold", { height: 48 }).shownOn("m_state", "due"),
            missed: chip("可补签", "red", { height: 48 }).shownOn("m_state", "missed"),
          },
        ),
        m_stamp: stamp("已签到")
          .with({ centerX: 0, bottom: 8, pivot: 0.5, zoom: 0.8, touchable: false })
          .shownOn("m_state", "claimed"),
        m_state: controller("ahead", "due", "missed", "claimed"),
        m_t0: transition([
          { target: "m_stamp", duration: 0.25, from: { scale: 2.4, alpha: 0 }, ease: "backOut" },
        ]),
      },
    ),
  );

/**
 * Three of these and two gaps make 3 × 296 + 2 × 18 = 924, the width given to the last day, so
 * both edges line up.
 */
const Day = dayCell("Day", 296);
/**
 * Taken from `Day`, but it fits the last day too, as `dayCell` gives both the same members.
 */
export type DayCell = UI<typeof Day>;

/**
 * The frame's own close button is turned off; `m_btn_back` stands in for it and shows on page 1 of
 * `m_ctr_hasback`.
 */
export const UI_VQDailyCheckinView = component(
  PACKAGE,
  "VQDailyCheckinView",
  windowFrame(
    { title: "七日签到", height: 1510, close: false, gap: 18 },
    {
      head: inset(
        { layout: "row", height: 190, padding: [0, 36], gap: 28 },
        {
          dog: loader("dynamic/figure/dog.png", { width: 160, height: 160 }),
          words: lines({
            m_count: heading("本轮已签到 {count=0}/7 天", { fontSize: 44 }),
            left: row({ m_time: countdown("本轮还剩 {time}") }),
          }),
        },
      ),
      days: grid(
        { columns: 3, gap: 18, lineGap: 18 },
        { m_day1: Day, m_day2: Day, m_day3: Day, m_day4: Day, m_day5: Day, m_day6: Day },
      ),
      m_day7: dayCell("LastDay", 924),
      foot: buttonRow({
        m_btn_repair: priceButton("补签", { kind: "secondary", size: "pair" }, { m_red: reddot() }),
        m_btn_get: button("签到", { size: "pair" }, { m_red: reddot() }),
      }),
      m_btn_back: roundButton("close", 100, { right: 4, top: -42 }).shownOn("m_ctr_hasback", 1),
      m_ctr_hasback: controller(2),
    },
  ),
);
export type UI_VQDailyCheckinView = UI<typeof UI_VQDailyCheckinView>;

export const UI_VQDailyMainView = component(
  PACKAGE,
  "VQDailyMainView",
  screen({ m_mask: dim(0), m_loadPos: holder({ inset: 0 }) }),
);
export type UI_VQDailyMainView = UI<typeof UI_VQDailyMainView>;

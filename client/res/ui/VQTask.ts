/*
 * Lays out a tabbed task window and the pages shown with it. The window and its pages are separate
 * components: the window offers tabs and an empty `m_loadPos`, while a page covers the whole
 * screen and works out from the same window measures where the paper lies, so the two must agree
 * on those numbers. Goals appear in one kind of row on all the pages here, and `m_c1` chooses how
 * a row or a point box looks. The helpers that build heads and lists run while the module loads,
 * so the components they use have to be defined above the first call.
 */
import { measures } from "../../../art/parts";
import {
  column,
  component,
  controller,
  group,
  holder,
  list,
  loader,
  type Members,
  row,
  stack,
  type UI,
} from "../../../engine";
import {
  button,
  chip,
  claimButton,
  countdown,
  emptyList,
  heading,
  inset,
  itemCell,
  lines,
  listRow,
  medal,
  note,
  numberText,
  part,
  progressBar,
  screen,
  sectionTitle,
  sign,
  tabs,
  twoLines,
  windowFrame,
} from "./VQCommon";
import { rowRewards } from "./VQCommon/rewardRows";
import { currencyList } from "./VQMain/currency";

const PACKAGE = "VQTask";
/**
 * The boxes in `milestones` stand 120 + 20 = 140 apart. The first begins at x 210, so its middle
 * is at 270, which is 90 from the start of the bar at 180; the next middles lie at 230 and 370.
 * Changing this width or the gap shifts the boxes against the bar's filling.
 */
export const BOX_WIDTH = 120;

/** From the frame's edges to the room below its tabs. */
const PAGE = { top: 208, bottom: 68 };

/** A window with tabs, whose pages are `tabPage`s. */
export const tabbedWindow = <K extends string>(title: string, titles: Record<K, string>) =>
  windowFrame({ title }, { tabs: tabs("m_tab", titles) }, { m_loadPos: holder({ inset: 0 }) });

/** A page covers the screen and has no ground: its members lie in a column on the window's paper. */
export function tabPage<D extends Members>(members: D) {
  // The page takes the frame's own measures, since it is no child of the window and would not move
  // along with it.
  const { y, height, left, right } = measures.window;
  // The strip of screen under the window. With a screen 2000 high and a window at 100 that is 1700
  // high, it is 200; the column then runs from 100 + 208 = 308 down to 200 + 68 = 268 above the
  // screen's bottom.
  const below = measures.screen.height - y - height;
  // The column is held at top and bottom, so a member with `grow: 1` has a definite rest to fill.
  // `members` is spread after `paper`, so a member of that name would replace the hidden ground.
  return screen({
    m_top: currencyList(),
    body: column(
      { centerX: 0, width: right - left, top: y + PAGE.top, bottom: below + PAGE.bottom, gap: 16 },
      // Unseen, it tells a list which colour to fade into.
      { paper: part("window", { inset: 0, visible: false }), ...members },
    ),
  });
}

/** `m_c1` is a `GoalState`. */
export const GoalRow = component(
  PACKAGE,
  "GoalRow",
  listRow(
    { gap: 14, follows: { m_c1: { 1: "new", 2: "done" } } },
    {
      m_medal: medal("tasks", 104),
      words: lines(
        {
          m_title: heading(),
          m_desc: note("", twoLines),
          progress: stack(
            // Two rewards fit beside it.
            { width: 260, height: 36, margin: [6, 0, 0, 0] },
            {
              m_bar: progressBar("gold", { width: 260, height: 36, titleType: "none" }),
              m_count: numberText("", { inset: 0 }),
            },
          ),
        },
        { gap: 2 },
      ),
      m_list_reward: rowRewards(2),
      m_btn: claimButton(),
      m_c1: controller(3),
    },
  ),
);
export type GoalRow = UI<typeof GoalRow>;

/**
 * A function, so that each page gets a list of its own. It grows into whatever height the page's
 * other members leave.
 */
export const goalList = () =>
  list(GoalRow, { width: 936, grow: 1, padding: 6, gap: 14, virtual: true });

/** `m_c1` is a `GoalState`. */
const PointBox = component(
  PACKAGE,
  "PointBox",
  group(
    { width: BOX_WIDTH, height: 216 },
    {
      m_effect: loader("", { x: -50, y: -38, width: 220, height: 220, touchable: false }).shownOn(
        "m_c1",
        1,
      ),
      m_item: itemCell(112).with({ centerX: 0, top: 16 }),
      m_title: chip("", "azure", { centerX: 0, top: 150, height: 48, minWidth: 84 }),
      m_c1: controller(3),
    },
  ),
);
/**
 * The glow's middle, (-50 + 110, -38 + 110) = (60, 72), is also the middle of the item cell. It
 * reaches 50 past the box on both sides, over the neighbours, and so must not take their taps. In
 * `milestones` the chip and the bar share the middle line y 178.
 */
export type PointBox = UI<typeof PointBox>;

/** Points, and boxes along a bar that fills with them. */
const milestones = (icon: "sun" | "boots", points: string) =>
  inset(
    { layout: "free", height: 232, padding: 0 },
    {
      score: column(
        { x: 16, y: 20, width: 164, gap: 0 },
        {
          m_icon: sign(icon, 88),
          m_points: heading("", { fontSize: 52 }),
          word: note(points),
        },
      ),
      m_progress: progressBar("gold", { x: 180, y: 163, height: 30 }),
      m_list_reward: list(PointBox, { layout: "row", x: 210, y: 4, gap: 20, scroll: false }),
    },
  );

/** The day's explorations. */
const ExploreLog = component(PACKAGE, "ExploreLog", milestones("boots", "今日探宝"));
/**
 * Being a component, it keeps its `m_points`, `m_progress` and `m_list_reward` apart from those of
 * the page's head, which have the same names.
 */
export type ExploreLog = UI<typeof ExploreLog>;

/** The page of the day or of the week. `more` stands over its tasks. */
export const activityPage = <D extends Members>(points: string, timeLeft: string, more: D) =>
  tabPage({
    head: milestones("sun", points),
    ...more,
    m_list_task: goalList(),
    m_time: countdown(timeLeft),
  });

export const UI_VQTaskMainView = component(
  PACKAGE,
  "VQTaskMainView",
  tabbedWindow("任务", {
    m_tab_main: "主线",
    m_tab_daily: "每日",
    m_tab_weekly: "每周",
    m_tab_achievement: "成就",
  }),
);
export type UI_VQTaskMainView = UI<typeof UI_VQTaskMainView>;

/**
 * The log takes 232 and one more gap of 16, so the task list here is 248 shorter than it would be
 * with nothing passed as `more`.
 */
export const UI_VQDailyTaskView = component(
  PACKAGE,
  "VQDailyTaskView",
  activityPage("今日活跃", "{time} 后换新清单", { m_log: ExploreLog }),
);
export type UI_VQDailyTaskView = UI<typeof UI_VQDailyTaskView>;

/**
 * `m_main` is the same component as the rows of the side list, so one way of filling serves both.
 * The list's inset of -6 and its padding of 6 cancel out: rows keep the stack's edges, with 6 to
 * spare around them. `m_empty` shares the list's place and is tied to no controller.
 */
export const UI_VQMainTaskView = component(
  PACKAGE,
  "VQMainTaskView",
  tabPage({
    head: inset(
      { layout: "row", padding: [24, 36], gap: 28 },
      {
        sign: sign("map", 132),
        words: lines(
          {
            m_chapter: heading("", { fontSize: 48 }),
            progress: row(
              { gap: 20 },
              { word: note("本幕主线"), m_chapterBar: progressBar("jade", { width: 520 }) },
            ),
          },
          { gap: 12 },
        ),
      },
    ),
    m_main: GoalRow,
    title: sectionTitle("支线"),
    middle: stack(
      { fillX: true, grow: 1 },
      {
        m_list_task: list(GoalRow, { inset: -6, padding: 6, gap: 14, virtual: true }),
        m_empty: emptyList("支线都做完了", "往前走，还会有人找你帮忙"),
      },
    ),
  }),
);
export type UI_VQMainTaskView = UI<typeof UI_VQMainTaskView>;

/**
 * Has no countdown and no log, so the list gets all the height below the head.
 */
export const UI_VQAchievementView = component(
  PACKAGE,
  "VQAchievementView",
  tabPage({
    head: inset(
      { layout: "row", padding: [24, 22, 24, 36], gap: 28 },
      {
        sign: sign("achievement", 132),
        words: lines(
          { word: heading("已记下的成就"), m_total: progressBar("jade", { width: 420 }) },
          { gap: 12 },
        ),
        m_btn_all: button("一键领取", { size: "row" }),
      },
    ),
    m_list_task: goalList(),
  }),
);
export type UI_VQAchievementView = UI<typeof UI_VQAchievementView>;

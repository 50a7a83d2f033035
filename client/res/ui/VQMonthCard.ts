/** Month cards and week cards, and the privileges that they bring. */
import {
  column,
  component,
  controller,
  group,
  list,
  loader,
  row,
  stack,
  type UI,
} from "../../../engine";
import {
  card,
  chip,
  dialogFrame,
  emptyList,
  heading,
  icon,
  inset,
  lines,
  listRow,
  note,
  onPaper,
  part,
  purchaseButton,
  question,
  rewardList,
  sign,
  tabs,
  windowFrame,
} from "./VQCommon";
import { purchaseURL } from "./VQRecharge";

/**
 * Declares the windows that sell month and week cards, the rows and cards inside them, and a
 * dialog that offers the month card. Benefits are listed in the same Strip everywhere, and rewards
 * are split into those given at purchase and those given daily. A card's m_state drives its "new"
 * look, and on a week card it also chooses between buying and claiming. Names, prices, rewards and
 * pages are left to the code that fills the instances.
 */
const PACKAGE = "VQMonthCard";

/**
 * One ticked line of a card's benefits. The lists that hold it do not scroll, so their heights
 * limit how many fit: 196 takes four, as 4 * 46 + 3 * 2 = 190, while the week card's 100 takes
 * two, as 2 * 46 + 2 = 94. A further line needs a taller list.
 */
export const Strip = component(
  PACKAGE,
  "Strip",
  row(
    { fillX: true, height: 46, gap: 10 },
    { dot: sign("tick", 34, { color: onPaper.gain }), m_title: note("", { maxWidth: 420 }) },
  ),
);

/** `m_state` is a `CardState`, and its page 3 any other day of a running card. */
export const MonthCardRow = component(
  PACKAGE,
  "MonthCardRow",
  listRow(
    { height: 572, gap: 20, padding: [20, 26, 20, 36], follows: { m_state: { 1: "new" } } },
    {
      left: column(
        { grow: 1, align: "start", gap: 8 },
        {
          head: row(
            { gap: 14 },
            { m_name: heading("", { fontSize: 48 }), m_off: chip("", "red", { height: 50 }) },
          ),
          m_desc: list(Strip, { width: 480, height: 196, gap: 2, scroll: false }),
          now: note("买下当场给"),
          m_now: rewardList({ side: 104 }),
        },
      ),
      right: column(
        { width: 330, gap: 12 },
        {
          daily: note("每天来领"),
          m_daily: rewardList({ side: 124 }),
          m_left: chip("", "azure", { height: 50 }),
          m_btn_get: purchaseButton({ size: "middle" }),
          m_btn_buy: purchaseButton({ size: "middle" }),
        },
      ),
      m_state: controller(3),
    },
  ),
);
/**
 * Both buttons lie in the right column and neither is bound to m_state, unlike those of WeekCard.
 * Whoever fills the row has to show the one that applies as well as set the page.
 */
export type MonthCardRow = UI<typeof MonthCardRow>;

/** A privilege that runs. */
export const PrivilegeRow = component(
  PACKAGE,
  "PrivilegeRow",
  listRow(
    { height: 230, gap: 20 },
    {
      words: lines({ m_name: heading(), m_desc: note("", { wrap: true }), m_time: note("") }),
      m_list1: rewardList({ side: 104 }),
      m_list2: rewardList({ side: 104 }),
    },
  ),
);
/**
 * The two reward lists carry no captions of their own, so what tells them apart has to come from
 * m_desc or from what is put in them.
 */
export type PrivilegeRow = UI<typeof PrivilegeRow>;

/**
 * The tabs and the pages meet through m_c1: m_tab_cards stands first and goes with page 0,
 * m_tab_privileges second with page 1, so a new tab changes the numbers in shownOn too. An inset
 * of -6 and a padding of 6 cancel out, which leaves the rows flush with the area but gives them 6
 * of room at the edge of the list. m_empty is not tied to the length of m_list_privilege and has
 * to be shown or hidden by hand.
 */
export const UI_VQMonthCardView = component(
  PACKAGE,
  "VQMonthCardView",
  windowFrame(
    { title: "特权卡" },
    {
      stage: loader(purchaseURL("cards"), { width: 924, height: 440 }),
      tabs: tabs("m_c1", { m_tab_cards: "买卡", m_tab_privileges: "我的特权" }),
      middle: stack(
        { fillX: true, grow: 1 },
        {
          m_list: list(MonthCardRow, { inset: -6, padding: 6, gap: 16 }).shownOn("m_c1", 0),
          privileges: stack(
            { inset: 0 },
            {
              m_list_privilege: list(PrivilegeRow, { inset: -6, padding: 6, gap: 14 }),
              m_empty: emptyList("还没有特权", "办张卡，立刻就有"),
            },
          ).shownOn("m_c1", 1),
        },
      ),
    },
  ),
);
export type UI_VQMonthCardView = UI<typeof UI_VQMonthCardView>;

/** `m_state` is a `CardState`. */
export const WeekCard = component(
  PACKAGE,
  "WeekCard",
  card(
    {
      width: 450,
      height: 1080,
      gap: 16,
      padding: [26, 20, 30, 20],
      follows: { m_state: { 1: "new" } },
    },
    {
      m_name: heading("", { fontSize: 46 }),
      show: stack(
        { width: 300, height: 250 },
        {
          light: part("light", { inset: -40 }),
          m_icon: icon("", 210),
          m_off: chip("", "red", { right: -50, top: 0, height: 60 }),
        },
      ),
      m_desc: list(Strip, { width: 400, height: 100, gap: 2, scroll: false }),
      now: note("买下当场给"),
      m_now: rewardList({ side: 112 }),
      daily: note("连领七天"),
      goods: inset(
        { height: 164, padding: 10 },
        { m_list: rewardList({ side: 128, virtual: true, maxWidth: 390 }) },
      ),
      m_left: chip("", "azure", { height: 50 }),
      m_btn_buy: purchaseButton({ size: "middle" }).shownOn("m_state", 0),
      m_btn_get: purchaseButton({ size: "middle" }).shownOn("m_state", 1, 2),
      m_state: controller(3),
    },
  ),
);
/**
 * Page 0 of m_state shows the buy button and pages 1 and 2 the claim button, so the two never
 * share the card. The reward list's limit of 390 is what remains of the width: 450 less 2 * 20 of
 * card padding and 2 * 10 of inset padding. Change one of these and the limit has to follow.
 */
export type WeekCard = UI<typeof WeekCard>;

/**
 * Holds exactly two cards as named children instead of a list, so a third kind of week card needs
 * a change of layout. Two cards of 450 and the gap of 20 make 920, just inside the 924 of the
 * picture above them.
 */
export const UI_VQWeekCardView = component(
  PACKAGE,
  "VQWeekCardView",
  windowFrame(
    { title: "周卡" },
    {
      stage: group(
        { width: 924, height: 440 },
        {
          ground: loader(purchaseURL("cards"), { inset: 0 }),
          m_says: chip("头一周半价，老秦请客", "dark", { left: 24, top: 24 }),
        },
      ),
      cards: row({ gap: 20, margin: [20, 0, 0, 0] }, { m_card0: WeekCard, m_card1: WeekCard }),
    },
  ),
);
export type UI_VQWeekCardView = UI<typeof UI_VQWeekCardView>;

/** The month card, offered to whoever has used up a count of the day. */
export const UI_VQMonthCardPopView = component(
  PACKAGE,
  "VQMonthCardPopView",
  dialogFrame(
    { title: "月卡" },
    {
      m_hint: question("今天的次数用完了，明天再来"),
      offer: note("临走看一眼月卡？它管这些"),
      m_desc: list(Strip, { width: 480, height: 196, gap: 2, scroll: false }),
      goods: inset(
        { layout: "row", height: 290, padding: [20, 40], justify: "between" },
        {
          once: column({ gap: 8 }, { word: note("买下当场给"), m_now: rewardList({ side: 144 }) }),
          daily: column({ gap: 8 }, { word: note("每天来领"), m_daily: rewardList({ side: 144 }) }),
        },
      ),
      m_btn_buy: purchaseButton({ size: "main" }),
    },
  ),
);
/**
 * There is no m_state and no claim button here: the dialog can only lead to a purchase. It repeats
 * the benefits and both reward groups of a MonthCardRow, so what fills that row must be filled
 * here as well. The words of m_hint are a default that the opener may replace.
 */
export type UI_VQMonthCardPopView = UI<typeof UI_VQMonthCardPopView>;

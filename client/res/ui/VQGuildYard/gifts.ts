/** The tree with the guild's gifts. */
import {
  column,
  component,
  controller,
  list,
  row,
  stack,
  transition,
  type UI,
  UIButton,
} from "../../../../engine";
import {
  body,
  button,
  chip,
  chosenName,
  claimButton,
  dialogFrame,
  emptyList,
  entrance,
  heading,
  itemCell,
  lines,
  listRow,
  note,
  progressBar,
  reddot,
  roundButton,
  tabs,
  tick,
  windowFrame,
} from "../VQCommon";
import { cornerPage, OVER_SHEET, PACKAGE, tabbedCorner } from "./frames";

/**
 * Declares the gift tree: a tabbed screen, its two pages of bags to open, a dialog of chances, and
 * the window with the player's own bags. tabbedCorner gives the main screen m_tab and the holder
 * m_loadPos, and the pages are built with cornerPage to fit the paper below the tabs. Both pages
 * get their middle from bags, so they share GuildGiftItem and its animations. The gap of 14 set
 * here is also part of the distance those animations move.
 */
const LIST = { inset: -6, padding: 6, gap: 14 } as const;

/**
 * The level row stands on OVER_SHEET, 1270 + 22 = 1292 from the foot, which keeps it 22 above the
 * paper's edge. It stays there when the page below changes.
 */
export const UI_VQGuildGiftMainView = component(
  PACKAGE,
  "VQGuildGiftMainView",
  tabbedCorner(
    "礼物树",
    "guild-gifts.jpg",
    { m_tab_souvenirs: "伴手礼", m_tab_spoils: "战利品" },
    {
      level: row(
        { centerX: 0, bottom: OVER_SHEET, gap: 18 },
        {
          m_level: chip("", "azure", { height: 52 }),
          m_chips: progressBar("jade", { width: 420 }),
          m_red: reddot(),
        },
      ),
      right: column({ right: 22, top: 300, gap: 64 }, { m_btn_bag: entrance("福袋", "luckyBag") }),
    },
  ),
);
export type UI_VQGuildGiftMainView = UI<typeof UI_VQGuildGiftMainView>;

/**
 * The outer stack keeps the row's place in the list while only m_content moves. The shift of -164
 * is the row height 150 plus the list gap 14, exactly one row up; change either number and this
 * one must follow.
 */
export const GuildGiftItem = component(
  PACKAGE,
  "GuildGiftItem",
  stack(
    { width: 924, height: 150 },
    {
      m_content: listRow(
        { height: 150, gap: 14, follows: { m_c1: { 0: "new", 1: "done" } } },
        {
          m_item: itemCell(112),
          words: lines({
            m_name: heading("", { maxHeight: 52 }),
            m_giver: note("", chosenName),
          }),
          m_time: note("", { width: 128, align: "center" }),
          m_btn_check: roundButton("info", 72),
          m_btn_get: claimButton({ width: 200 }),
          /** 1 once he has opened it. */
          m_c1: controller(2),
        },
      ),
      /** Opened: the bag leaves the list. */
      m_t0: transition([
        { target: "m_content", duration: 0.22, to: { offsetX: 120, alpha: 0 }, ease: "cubicIn" },
      ]),
      /** The next ones move up. */
      m_t1: transition([
        { target: "m_content", duration: 0.16, to: { offsetY: -164 }, ease: "cubicOut" },
      ]),
    },
  ),
);
/**
 * Both transitions name only where they end: m_t0 leaves m_content transparent and 120 aside, m_t1
 * leaves it 164 higher. Since the list is virtual, put m_content back before the row shows another
 * bag.
 */
export type GuildGiftItem = UI<typeof GuildGiftItem>;

/**
 * The middle of both pages. List and message share one stack and no controller chooses between
 * them, so the page's code must show m_empty only when the list has no rows.
 */
const bags = (empty: string, hint: string) =>
  stack(
    { fillX: true, grow: 1 },
    {
      m_list: list(GuildGiftItem, { ...LIST, virtual: true }),
      m_empty: emptyList(empty, hint),
    },
  );

/**
 * m_limit takes two values: with now 3 and most 20 it reads "今天拆了 3/20". Only this page has the
 * tick for giving without a name.
 */
export const UI_VQGuildSouvenirView = component(
  PACKAGE,
  "VQGuildSouvenirView",
  cornerPage(
    {
      head: row(
        { fillX: true, justify: "between", height: 64 },
        { m_limit: body("今天拆了 {now}/{most}"), m_btn_anonymous: tick("送礼不留名") },
      ),
      middle: bags("树上还空着", "福袋挂上去，大家都能拆"),
    },
    {
      m_btn_go: button("去送礼", { size: "middle", kind: "secondary" }),
      m_btn_all: button("一键领取", { size: "middle" }, { m_red: reddot() }),
    },
  ),
);
export type UI_VQGuildSouvenirView = UI<typeof UI_VQGuildSouvenirView>;

/**
 * Keeps the member names of the souvenir page for the limit, the list and both buttons, so the
 * same code can fill either; m_btn_anonymous is the one it lacks.
 */
export const UI_VQGuildSpoilView = component(
  PACKAGE,
  "VQGuildSpoilView",
  cornerPage(
    {
      head: row({ fillX: true, height: 64 }, { m_limit: body("今天拆了 {now}/{most}") }),
      middle: bags("还没人带东西回来", "团友在外头打赢了，这儿就有"),
    },
    {
      m_btn_go: button("出门看看", { size: "middle", kind: "secondary" }),
      m_btn_all: button("一键领取", { size: "middle" }, { m_red: reddot() }),
    },
  ),
);
export type UI_VQGuildSpoilView = UI<typeof UI_VQGuildSpoilView>;

const ProbRow = component(
  PACKAGE,
  "ProbRow",
  listRow(
    { height: 132, width: 820, gap: 22 },
    {
      m_item: itemCell(104),
      m_name: heading("", { grow: 1, maxHeight: 52 }),
      m_chance: heading(""),
    },
  ),
);
export type ProbRow = UI<typeof ProbRow>;

/**
 * Seven rows need 7 × 132 + 6 × 12 = 996, just under the 1000 allowed; from the eighth on the list
 * has to scroll.
 */
export const UI_VQGuildGiftProbView = component(
  PACKAGE,
  "VQGuildGiftProbView",
  dialogFrame(
    { title: "里面有什么" },
    {
      m_level: note("礼物树{level}级时，拆开得到其中一样"),
      m_list: list(ProbRow, { gap: 12, maxHeight: 1000 }),
    },
  ),
);
export type UI_VQGuildGiftProbView = UI<typeof UI_VQGuildGiftProbView>;

/**
 * The last argument makes the whole cell a button, so a tap on the name counts as well as one on
 * the item.
 */
const BagCell = component(
  PACKAGE,
  "BagCell",
  column(
    { width: 210, gap: 6 },
    { m_item: itemCell(156), m_name: note("", { maxWidth: 206, wrap: true, align: "center" }) },
  ),
  UIButton,
);
export type BagCell = UI<typeof BagCell>;

/**
 * A function, so that each of the three tabs gets a list of its own. Four cells take 4 × 210 + 3 ×
 * 14 = 882 across, plus the padding.
 */
const bagGrid = () =>
  list(BagCell, { inset: 0, padding: 12, layout: "flow", columns: 4, lineGap: 22, gap: 14 });

/**
 * m_c1 comes from the tabs and shows one grid at a time, but the single m_empty serves all three
 * and is not bound to it. Work it out again for the visible grid on every change of tab. m_hint
 * and m_btn_shop are unbound too and stay on each tab unless they are hidden.
 */
export const UI_VQMyLuckyBagView = component(
  PACKAGE,
  "VQMyLuckyBagView",
  windowFrame(
    { title: "福袋", height: 1040 },
    {
      tabs: tabs("m_c1", { m_tab_mine: "我的福袋", m_tab_got: "拆过的", m_tab_sent: "送出的" }),
      middle: stack(
        { fillX: true, grow: 1 },
        {
          m_list_mine: bagGrid().shownOn("m_c1", 0),
          m_list_got: bagGrid().shownOn("m_c1", 1),
          m_list_sent: bagGrid().shownOn("m_c1", 2),
          m_empty: emptyList("一个也没有", "探宝团的商店里有得卖"),
        },
      ),
      m_hint: note("点一只福袋，就挂到礼物树上"),
      m_btn_shop: button("去商店", { size: "middle" }),
    },
  ),
);
export type UI_VQMyLuckyBagView = UI<typeof UI_VQMyLuckyBagView>;

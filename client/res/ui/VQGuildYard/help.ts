/** The bell pavilion, where help is asked for, and the stall where prices fall. */
import { column, component, controller, list, row, stack, type UI } from "../../../../engine";
import {
  body,
  button,
  card,
  chosenName,
  emptyList,
  entrance,
  heading,
  icon,
  inset,
  lines,
  listRow,
  note,
  onPaper,
  playerHead,
  priceButton,
  progressBar,
  reddot,
  rewardList,
  sectionTitle,
} from "../VQCommon";
import { corner, cornerPage, PACKAGE, tabbedCorner } from "./frames";

/**
 * Declares the help pavilion with its two pages, requests and log, and the bargain screen that its
 * side entrance is for. The pages are cornerPages for the tabbed main screen, while the bargain
 * screen is a plain corner that switches between goods and a running bargain by m_c1. Controllers
 * change what a row or screen shows; names, prices and progress start empty and are filled at run
 * time. LIST is shared by the two page lists, and as they are virtual, a row must be filled
 * completely each time.
 */
const LIST = { inset: -6, padding: 6, gap: 14, virtual: true } as const;
/**
 * One margin for the large heads in both kinds of row, at 108 and 88. The small helpers' heads in
 * the log do without it, as their list has its own gap.
 */
const head = (side: number) => playerHead(side).with({ margin: [0, 18, 0, 8] });

/**
 * tabbedCorner adds m_tab and the holder m_loadPos, so only the titles and the side entrance are
 * given here. The order of the titles sets the tab numbers: help is 0, the log 1.
 */
export const UI_VQGuildHelpMainView = component(
  PACKAGE,
  "VQGuildHelpMainView",
  tabbedCorner(
    "互助亭",
    "guild-help.jpg",
    { m_tab_help: "搭把手", m_tab_log: "谁帮了谁" },
    {
      right: column(
        { right: 22, top: 300, gap: 64 },
        { m_btn_shop: entrance("砍一刀", "bargain") },
      ),
    },
  ),
);
export type UI_VQGuildHelpMainView = UI<typeof UI_VQGuildHelpMainView>;

/**
 * follows names a look for 0 only, so at 1 the row goes without the "new" look. The action stack
 * has a fixed size of 232 by 96; the button and the m_done note trade places in it without moving
 * the words beside them.
 */
const HelpRow = component(
  PACKAGE,
  "HelpRow",
  listRow(
    { height: 180, gap: 12, follows: { m_c1: { 0: "new" } } },
    {
      m_head: head(108),
      words: lines(
        {
          m_name: heading("", chosenName),
          m_what: note("", { maxHeight: 42 }),
          m_progress: progressBar("jade", { width: 300, height: 36 }),
        },
        { gap: 6 },
      ),
      action: stack(
        { width: 232, height: 96 },
        {
          m_btn_help: button("帮一把", { size: "row" }).shownOn("m_c1", 0),
          m_done: note("", { color: onPaper.gain }).shownOn("m_c1", 1),
        },
      ),
      /** 0 while he can help. */
      m_c1: controller(2),
    },
  ),
);
export type HelpRow = UI<typeof HelpRow>;

/**
 * The strip on top sets today's progress beside what a single help brings, with its icon and
 * amount. m_empty shares the stack with the list and has no controller, so show it by hand when
 * there are no requests.
 */
export const UI_VQGuildHelpView = component(
  PACKAGE,
  "VQGuildHelpView",
  cornerPage(
    {
      today: inset(
        { layout: "row", fillX: true, gap: 18, padding: [18, 30] },
        {
          word: body("今天的谢礼"),
          m_progress: progressBar("gold", { grow: 1 }),
          each: note("每次"),
          m_icon: icon("", 60),
          m_amount: body(""),
        },
      ),
      middle: stack(
        { fillX: true, grow: 1 },
        { m_list: list(HelpRow, LIST), m_empty: emptyList("大家都挺好", "有人敲钟，就会写在这儿") },
      ),
    },
    { m_btn_allHelp: button("全部帮忙", { size: "middle" }, { m_red: reddot() }) },
  ),
);
export type UI_VQGuildHelpView = UI<typeof UI_VQGuildHelpView>;

/**
 * m_helpers is a list within a row of a virtual list: refill it on every fill, even with nobody in
 * it, or the helpers of another entry can remain. It does not scroll, so the heads have to fit the
 * width of the words.
 */
const HelpLogRow = component(
  PACKAGE,
  "HelpLogRow",
  listRow(
    { height: 226, gap: 12 },
    {
      m_head: head(88),
      words: lines({
        m_name: heading("", chosenName),
        m_desc: note("", { maxHeight: 42 }),
        m_helpers: list(playerHead(60), {
          layout: "row",
          gap: 16,
          margin: [14, 0, 0, 8],
          scroll: false,
        }),
      }),
      times: column({ gap: 4, width: 130 }, { m_day: note(""), m_hour: note("") }),
    },
  ),
);
export type HelpLogRow = UI<typeof HelpLogRow>;

/**
 * The empty object leaves the foot without buttons, since there is nothing to press for a log.
 * m_empty again needs its visibility set by code.
 */
export const UI_VQGuildHelpLogView = component(
  PACKAGE,
  "VQGuildHelpLogView",
  cornerPage(
    {
      middle: stack(
        { fillX: true, grow: 1 },
        {
          m_list: list(HelpLogRow, LIST),
          m_empty: emptyList("还没有谁帮过谁", "第一回总是最难开口"),
        },
      ),
    },
    {},
  ),
);
export type UI_VQGuildHelpLogView = UI<typeof UI_VQGuildHelpLogView>;

/**
 * The price is a plain row and m_btn_cut carries no amount, so the two are filled apart.
 * chosenName is spread first, and the width, size and alignment after it win over any it may
 * bring.
 */
export const VQGuildHelpShopItem = component(
  PACKAGE,
  "VQGuildHelpShopItem",
  card(
    { height: 420 },
    {
      m_name: heading("", { ...chosenName, maxWidth: 264, fontSize: 36, align: "center" }),
      m_list: rewardList({ side: 130 }),
      /** Of the goods: the bargain itself costs nothing, so it stands on no button. */
      price: row(
        { gap: 8 },
        { word: note("原价"), m_icon: icon("", 44), m_price: heading("", { fontSize: 36 }) },
      ),
      m_btn_cut: button("砍一刀", { size: "row", width: 256 }),
    },
  ),
);
export type VQGuildHelpShopItem = UI<typeof VQGuildHelpShopItem>;

/**
 * m_name grows and takes the free width, which pushes the word, the icon and the amount to the far
 * end. The amounts thus line up at the right whatever the length of the names.
 */
const CutRow = component(
  PACKAGE,
  "CutRow",
  row(
    { width: 860, height: 112, gap: 14, padding: [0, 12] },
    {
      m_head: playerHead(76).with({ margin: [0, 12, 0, 6] }),
      m_name: body("", { grow: 1, maxHeight: 46 }),
      word: note("砍掉"),
      m_icon: icon("", 48),
      m_price: heading("", { color: onPaper.gain }),
    },
  ),
);
export type CutRow = UI<typeof CutRow>;

/**
 * m_c1 switches paper and foot together: at 0 the goods show and neither foot button does; at 1
 * the player's own bargain shows with m_btn_giveUp and m_btn_buy. The goods list is 968 wide, and
 * less 12 of padding and two gaps of 16 that leaves 308 for each of the three columns.
 */
export const UI_VQGuildHelpShopMainView = component(
  PACKAGE,
  "VQGuildHelpShopMainView",
  corner(
    "砍一刀",
    "guild-bargain.jpg",
    {},
    {
      goods: column(
        { fillX: true, grow: 1, gap: 16 },
        {
          m_today: note(""),
          m_list: list(VQGuildHelpShopItem, {
            grow: 1,
            width: 968,
            padding: 6,
            layout: "flow",
            columns: 3,
            gap: 16,
            lineGap: 16,
          }),
        },
      ).shownOn("m_c1", 0),
      own: column(
        { fillX: true, grow: 1, gap: 16 },
        {
          item: inset(
            { layout: "row", fillX: true, gap: 26, padding: [22, 30] },
            {
              m_rewards: rewardList({ side: 150 }),
              words: lines(
                {
                  m_name: heading("", chosenName),
                  price: row(
                    { gap: 12 },
                    {
                      m_icon: icon("", 60),
                      m_price: heading("", { fontSize: 56 }),
                      m_before: note("原价 {price}"),
                    },
                  ),
                  m_time: body("", { markup: true }),
                },
                { gap: 10 },
              ),
            },
          ),
          title: sectionTitle("谁动了刀"),
          m_limit: note("{now}/{most} 位"),
          middle: stack(
            { fillX: true, grow: 1 },
            {
              m_hlist: list(CutRow, { inset: 0, virtual: true }),
              m_empty: emptyList("刀都递出去了", "团友看见了就会来"),
            },
          ),
        },
      ).shownOn("m_c1", 1),
      /** 1 while a bargain of his own goes on. */
      m_c1: controller(2),
    },
    {
      m_btn_giveUp: button("不要了", { size: "middle", kind: "secondary" }).shownOn("m_c1", 1),
      m_btn_buy: priceButton("买下", { size: "middle" }).shownOn("m_c1", 1),
    },
  ),
);
/**
 * m_price is the price now and m_before the one it started from, so both need a value. m_time
 * reads markup, which means that tags in its text act as formatting. m_empty is not bound to m_c1
 * or to the list and is switched by code.
 */
export type UI_VQGuildHelpShopMainView = UI<typeof UI_VQGuildHelpShopMainView>;

/** The auction house: the hall, what is under the hammer, the player's own goods, and the ledger. */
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
} from "../../../../engine";
import {
  body,
  button,
  buttonRow,
  chip,
  countdown,
  dialogFrame,
  emptyList,
  entrance,
  ground,
  heading,
  icon,
  inset,
  itemCell,
  lines,
  listRow,
  note,
  paragraph,
  question,
  reddot,
  rewardList,
  roundButton,
  valueLine,
  windowFrame,
} from "../VQCommon";
import { deck, deckTabs, rulesButton, sheetOverDeck, standScreen } from "../VQEquip/frames";
import {
  goodsBox,
  HALL_URL,
  PACKAGE,
  priceStepper,
  searchRow,
  stallOverBag,
  suggestions,
} from "./frame";

/**
 * The two doors lead on to the auction and to the exchange. Both side columns start at top 230 and
 * stand 40 from their own edge, so the four entrances line up in pairs; move one column and the
 * other has to follow. The speech bubble is not touchable, so it takes no taps of its own. With no
 * tabs on this screen, the deck holds just a spacer.
 */
export const UI_VQAuctionCompanyView = component(
  PACKAGE,
  "VQAuctionCompanyView",
  standScreen("拍卖行", HALL_URL, {
    m_btn_rules: rulesButton("拍卖行"),
    left: column(
      { left: 40, top: 230, gap: 78 },
      { m_btn_privilege: entrance("特权", "vip"), m_btn_fortune: entrance("手气", "luck") },
    ),
    right: column(
      { right: 40, top: 230, gap: 78 },
      { m_btn_ledger: entrance("账本", "book"), m_btn_score: entrance("抽成", "discount") },
    ),
    says: ground(
      "speechBubble",
      { centerX: 0, top: 168, padding: [18, 34, 38, 34], touchable: false },
      { m_says: body("举手的、挠头的，都算出价") },
    ),
    doors: row(
      { centerX: 0, bottom: 230, gap: 40 },
      {
        m_btn_auction: button("拍卖", { size: "main", sign: "auction" }),
        m_btn_exchange: button("交换行", { kind: "blue", size: "main", sign: "exchange" }),
      },
    ),
    deck: deck({ gap: spacer() }),
  }),
);
/**
 * The type takes the name of the constant and is derived from it, which TypeScript allows because
 * values and types live in separate namespaces. A member added to or renamed in the layout
 * therefore changes the type with no second edit, and code that uses the old name stops compiling.
 */
export type UI_VQAuctionCompanyView = UI<typeof UI_VQAuctionCompanyView>;

/**
 * Both marks of a lot share this place, which works because they hang on different pages of
 * m_state and so never show together. The mark rises 10 above the row; the lists of lots have 12
 * of padding above the first row and gaps of 14 or 16, so it stays clear of the list's edge and of
 * the row before. Keep those paddings above 10 if you change either.
 */
const MARK = { left: 14, top: -10, height: 44, fontSize: 30 };

/** A lot, as anybody sees it. */
export const LotRow = component(
  PACKAGE,
  "LotRow",
  listRow(
    { height: 184, gap: 20, follows: { m_state: { leading: "new" } } },
    {
      m_item: itemCell(132),
      words: lines({
        m_name: heading("", { maxWidth: 360 }),
        m_time: countdown("还有 {time}", { justify: "start" }),
        m_bidder: note("", { maxWidth: 380 }),
      }),
      price: column(
        { gap: 8 },
        {
          cost: row({ gap: 8 }, { m_icon: icon("", 48), m_price: heading("") }),
          m_btn: button("竞价", { size: "row", width: 200 }),
        },
      ),
      leading: chip("领先", "jade", MARK).shownOn("m_state", "leading"),
      beaten: chip("被超过", "red", MARK).shownOn("m_state", "bid"),
      m_state: controller("open", "bid", "leading"),
    },
  ),
);
/**
 * The same row serves the hall, the player's own goods and the lots he follows. On page "open" it
 * carries no mark, on "bid" the red one, and on "leading" the jade one together with the row's
 * "new" look. The button is not tied to m_state, so its caption and visibility are up to whoever
 * fills the row.
 */
export type LotRow = UI<typeof LotRow>;

/**
 * The two backgrounds swap with m_on, while m_title stands outside both pages: the caption is set
 * once and stays when the chip is toggled. That is why the gold chip gets an empty text of its
 * own.
 */
const FilterChip = component(
  PACKAGE,
  "FilterChip",
  stack(
    { width: 250, height: 96, opaque: true },
    {
      m_off: ground("inset", { inset: 0 }, {}).shownOn("m_on", 0),
      m_lit: chip("", "gold", { inset: 0, height: 96 }).shownOn("m_on", 1),
      m_title: heading("", { maxWidth: 230 }),
      m_on: controller(2),
    },
  ),
);

/**
 * The chips flow three to a line: 3 × 250 plus two gaps of 14 makes 778, within the width of 860;
 * a fourth would need 1042. Seven chips thus take three lines, 3 × 96 + 2 × 12 = 312 high. The
 * inner list does not scroll, because the groups themselves sit in m_list_filter, which has a
 * fixed height.
 */
export const FilterGroup = component(
  PACKAGE,
  "FilterGroup",
  column(
    { width: 860, gap: 12, align: "start" },
    {
      m_title: heading(""),
      m_list: list(FilterChip, { layout: "flow", columns: 3, gap: 14, lineGap: 12, scroll: false }),
    },
  ),
);

export type FilterGroup = UI<typeof FilterGroup>;

/**
 * Four independent switches drive this page. m_c1 opens the name suggestions, m_c2 the filter
 * panel, m_c3 shows the lots on 1 and the empty notice on 0, and m_c4 shows the whole pager or
 * hides it. After filling m_list, set m_c3 too, or the notice can stay in place of the rows. The
 * suggestions and the filter panel lie outside the sheet, so opening them covers the list instead
 * of pushing it down. Both start at top 384, and the layout itself does not make one close the
 * other.
 */
export const UI_VQAuctionCompanyContent1 = component(
  PACKAGE,
  "VQAuctionCompanyContent1",
  group(
    { inset: 0 },
    {
      sheet: sheetOverDeck(
        { top: 200, height: undefined },
        {
          search: row(
            { width: 924, gap: 14 },
            {
              ...searchRow(),
              m_btn_filter: button("筛选", { kind: "plain", size: "row", width: 150 }),
            },
          ),
          lots: stack(
            { fillX: true, grow: 1 },
            {
              m_list: list(LotRow, { width: 936, fillY: true, gap: 16, padding: [12, 6] }).shownOn(
                "m_c3",
                1,
              ),
              m_empty: emptyList("台上空着", "换个名字，或者自己上架一件").shownOn("m_c3", 0),
            },
          ),
          paging: row(
            { gap: 40, height: 110 },
            {
              m_btn_prev: roundButton("back", 96),
              m_page: heading(""),
              m_btn_next: roundButton("next", 96),
            },
          ).shownOn("m_c4", 1),
        },
      ),
      m_drop: suggestions({ left: 70, top: 384 }).shownOn("m_c1", 1),
      m_filter: ground(
        "storyBox",
        { centerX: 0, top: 384, width: 960, padding: [36, 46], gap: 24, opaque: true },
        {
          m_list_filter: list(FilterGroup, { width: 870, height: 980, gap: 24 }),
          foot: buttonRow({
            m_btn_clear: button("清空", { kind: "secondary", size: "middle" }),
            m_btn_confirm: button("就这些", { size: "middle" }),
          }),
        },
      ).shownOn("m_c2", 1),
      m_c1: controller(2),
      m_c2: controller(2),
      m_c3: controller(2),
      m_c4: controller(2),
    },
  ),
);
export type UI_VQAuctionCompanyContent1 = UI<typeof UI_VQAuctionCompanyContent1>;

/**
 * The member names (m_list_sale, m_noSale, m_list_bag, m_noBag, m_count) come from stallOverBag,
 * only the row and the words from here. The count is a template: 2 lots of 5 places read "2/5件".
 * Three lots fit without scrolling, since 3 × 184 + 2 × 14 plus 24 of padding is 604 in a list 620
 * high.
 */
export const UI_VQAuctionCompanyContent2 = component(
  PACKAGE,
  "VQAuctionCompanyContent2",
  stallOverBag(LotRow, {
    title: "在台上的",
    count: "{count}/{most}件",
    noSale: ["还没有上架", "点下面的东西，拿一件去拍"],
    bag: "可以拍的",
    noBag: ["包里没有能拍的", "藏品、稀罕的匣子和锦盒都行"],
  }),
);
export type UI_VQAuctionCompanyContent2 = UI<typeof UI_VQAuctionCompanyContent2>;

/**
 * Unlike the hall's page, this one has no controller that picks between m_list and m_empty. Both
 * lie in the same stack, so whoever fills the list must also set which of the two is visible.
 * There is no search and no pager either: the list is expected to take all its rows at once.
 */
export const UI_VQAuctionCompanyContent3 = component(
  PACKAGE,
  "VQAuctionCompanyContent3",
  group(
    { inset: 0 },
    {
      sheet: sheetOverDeck(
        { top: 200, height: undefined },
        {
          lots: stack(
            { fillX: true, grow: 1 },
            {
              m_list: list(LotRow, { width: 936, fillY: true, gap: 16, padding: [12, 6] }),
              m_empty: emptyList("还没有惦记的", "出过价、记过价的都在这儿"),
            },
          ),
        },
      ),
    },
  ),
);
export type UI_VQAuctionCompanyContent3 = UI<typeof UI_VQAuctionCompanyContent3>;

/**
 * Tab n shows page n + 1: m_tab0 goes with m_content1 on page 0 of m_tab, m_tab2 with m_content3
 * on page 2. The name "m_tab" is handed to deckTabs and repeated in each shownOn, so it has to
 * change in all four places together, and a new tab needs both a caption and a page.
 */
export const UI_VQAuctionCompanyContentView = component(
  PACKAGE,
  "VQAuctionCompanyContentView",
  standScreen("拍卖", HALL_URL, {
    m_content1: UI_VQAuctionCompanyContent1.shownOn("m_tab", 0),
    m_content2: UI_VQAuctionCompanyContent2.shownOn("m_tab", 1),
    m_content3: UI_VQAuctionCompanyContent3.shownOn("m_tab", 2),
    deck: deck({
      tabs: deckTabs("m_tab", { m_tab0: "台上", m_tab1: "我的", m_tab2: "惦记" }),
    }),
  }),
);
export type UI_VQAuctionCompanyContentView = UI<typeof UI_VQAuctionCompanyContentView>;

/**
 * One dialog both puts goods up and takes them down. m_mode swaps the right-hand button, launch on
 * 0 and withdraw on 1, so set it before showing the dialog. Cancel stays on both pages, which
 * keeps the foot at two buttons. The stepper does not follow m_mode, and its field takes at most 7
 * characters, so the highest price that can be typed is 9999999.
 */
export const UI_VQAuctionCompanyLaunchView = component(
  PACKAGE,
  "VQAuctionCompanyLaunchView",
  dialogFrame(
    { title: "上架", gap: 26 },
    {
      goods: goodsBox(),
      m_stepper: priceStepper(),
      m_hint: note("", { wrap: true, maxWidth: 760 }),
      foot: buttonRow({
        m_btn_cancel: button("再想想", { kind: "secondary", size: "pair" }),
        m_btn_launch: button("上架", { size: "pair" }).shownOn("m_mode", 0),
        m_btn_withdraw: button("下架", { kind: "danger", size: "pair" }).shownOn("m_mode", 1),
      }),
      m_mode: controller(2),
    },
  ),
);
export type UI_VQAuctionCompanyLaunchView = UI<typeof UI_VQAuctionCompanyLaunchView>;

/**
 * The coin appears three times, in m_startIcon, in m_leastIcon and inside the stepper; a lot
 * priced in another currency needs all three set. m_least is plain text: the stepper's field
 * limits only the keyboard and the length and does not compare the number with it. The current
 * price stands above the stepper and the least bid below it, so both can be read while the player
 * changes his own. m_btn_heart records a price without bidding, and m_heart is the line for
 * showing it.
 */
export const UI_VQAuctionCompanyBidView = component(
  PACKAGE,
  "VQAuctionCompanyBidView",
  dialogFrame(
    { title: "竞价", gap: 22 },
    {
      goods: goodsBox(),
      start: row(
        { gap: 10 },
        { word: note("现价"), m_startIcon: icon("", 48), m_start: heading("") },
      ),
      m_stepper: priceStepper(),
      least: row(
        { gap: 10 },
        { word: note("最少出"), m_leastIcon: icon("", 48), m_least: heading("") },
      ),
      m_heart: note(""),
      foot: buttonRow(
        {
          m_btn_cancel: roundButton("back", 110),
          m_btn_heart: button("记心理价", { kind: "secondary", size: "middle" }),
          m_btn_bid: button("出价", { size: "middle" }),
        },
        { gap: 30 },
      ),
    },
  ),
);
export type UI_VQAuctionCompanyBidView = UI<typeof UI_VQAuctionCompanyBidView>;

/**
 * A general confirmation about a sum: the question, the icon and the amount all start empty and
 * must be filled by whoever opens it. Texts left from an earlier use would otherwise describe the
 * wrong deal. Only the title and the two button captions are fixed.
 */
export const UI_VQAuctionCompanyDialogView = component(
  PACKAGE,
  "VQAuctionCompanyDialogView",
  dialogFrame(
    { title: "敲定" },
    {
      m_question: question(""),
      value: inset(
        { layout: "row", gap: 14, padding: [30, 40], justify: "center" },
        { m_icon: icon("", 72), m_value: heading("", { fontSize: 52 }) },
      ),
      foot: buttonRow({
        m_btn_cancel: button("取消", { kind: "secondary", size: "pair" }),
        m_btn_ok: button("确定", { size: "pair" }),
      }),
      m_mode: controller(2),
    },
  ),
);
export type UI_VQAuctionCompanyDialogView = UI<typeof UI_VQAuctionCompanyDialogView>;

/**
 * "due" gives the row its "new" look and "read" the "done" look; "fresh" is missing from the map,
 * so that state keeps the plain look. The red dot and the rewards do not follow m_state. As the
 * ledger's list is virtual and rows can be reused for other records, set all of them each time a
 * row is filled, also when there is nothing to show.
 */
const RecordRow = component(
  PACKAGE,
  "RecordRow",
  listRow(
    { height: 176, gap: 18, follows: { m_state: { due: "new", read: "done" } } },
    {
      words: lines({
        m_title: heading(""),
        m_text: note("", { maxWidth: 520 }),
        m_time: note(""),
      }),
      m_rewards: rewardList({ side: 104, maxWidth: 300 }),
      m_red: reddot(),
      m_state: controller("fresh", "due", "read"),
    },
  ),
);

/**
 * The list is virtual because a ledger can grow long. m_c1 must be 1 for the records to show and 0
 * for the empty notice. m_box_top is an empty group over the full area that takes no touches, so
 * whatever is put into it leaves the taps to the screen. The spacer in the deck takes up the free
 * width before the two buttons, which act on the ledger as a whole and not on one row.
 */
export const UI_VQAuctionCompanyHistoryView2 = component(
  PACKAGE,
  "VQAuctionCompanyHistoryView2",
  standScreen("账本", HALL_URL, {
    m_box_top: group({ inset: 0, touchable: false }, {}),
    sheet: sheetOverDeck(
      { top: 200, height: undefined },
      {
        records: stack(
          { fillX: true, grow: 1 },
          {
            m_list: list(RecordRow, {
              width: 936,
              fillY: true,
              gap: 14,
              padding: [12, 6],
              virtual: true,
            }).shownOn("m_c1", 1),
            m_empty: emptyList("账本还是白的", "买过卖过的都会记在这儿").shownOn("m_c1", 0),
          },
        ),
        m_c1: controller(2),
      },
    ),
    deck: deck({
      gap: spacer(),
      m_btn_del: button("删除已读", { kind: "secondary", size: "middle" }),
      m_btn_get: button("一键领取", { size: "middle" }),
    }),
  }),
);
export type UI_VQAuctionCompanyHistoryView2 = UI<typeof UI_VQAuctionCompanyHistoryView2>;

/**
 * titleKey makes the title reachable as m_title, since each letter brings its own. Page 1 of
 * m_state shows the rewards and the claim button together, page 0 hides both, so a letter without
 * gains, or one already claimed, keeps just its text, time and close button.
 */
export const UI_VQAuctionCompanyMailContentView = component(
  PACKAGE,
  "VQAuctionCompanyMailContentView",
  dialogFrame(
    { title: "", titleKey: "m_title" },
    {
      m_content: paragraph("", { width: 780 }),
      m_time: note(""),
      gains: inset({ padding: [26, 30] }, { m_rewards: rewardList() }).shownOn("m_state", 1),
      foot: buttonRow({
        m_btn_back: button("合上", { kind: "secondary", size: "pair" }),
        m_btn_get: button("领取", { size: "pair" }).shownOn("m_state", 1),
      }),
      m_state: controller(2),
    },
  ),
);
export type UI_VQAuctionCompanyMailContentView = UI<typeof UI_VQAuctionCompanyMailContentView>;

/**
 * The controller has no page names, so the look is keyed by number: page 1 marks the row as
 * selected. m_range grows and thereby pushes the two notes to the right end of the row.
 */
const FeeRow = component(
  PACKAGE,
  "FeeRow",
  listRow(
    { height: 110, follows: { m_state: { 1: "selected" } } },
    {
      m_range: heading("", { grow: 1 }),
      m_fee: note(""),
      m_card: note(""),
      m_state: controller(2),
    },
  ),
);

/**
 * The list takes the height left between the income line and the hint. Five rows need 5 × 110 + 4
 * × 12 + 12 = 610. The hint is fixed text that states the rules of the cut, so it must be edited
 * by hand when those rules change, while the rows are filled from outside.
 */
export const UI_VQAuctionCompanyScoreView = component(
  PACKAGE,
  "VQAuctionCompanyScoreView",
  windowFrame(
    { title: "抽成", minHeight: 800, gap: 16 },
    {
      m_income: question(""),
      m_list: list(FeeRow, { width: 936, padding: 6, gap: 12, grow: 1 }),
      hint: note("卖得越多抽得越多。月初从头算，月卡少抽。"),
    },
  ),
);
export type UI_VQAuctionCompanyScoreView = UI<typeof UI_VQAuctionCompanyScoreView>;

/**
 * The values start empty and need filling on each opening. Neither the countdown nor the activate
 * button hangs on a controller, so the opener decides which of them suits a player with or without
 * a running card.
 */
export const UI_VQAuctionCompanyPrivilegeView = component(
  PACKAGE,
  "VQAuctionCompanyPrivilegeView",
  dialogFrame(
    { title: "月卡特权" },
    {
      values: inset(
        { padding: [24, 40] },
        {
          m_slots: valueLine("拍卖台位", ""),
          m_stalls: valueLine("交换摊位", ""),
          m_fee: valueLine("抽成", ""),
        },
      ),
      m_time: countdown("特权还有 {time}"),
      m_btn_activate: button("去开月卡", { size: "main" }),
    },
  ),
);
export type UI_VQAuctionCompanyPrivilegeView = UI<typeof UI_VQAuctionCompanyPrivilegeView>;

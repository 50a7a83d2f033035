/** The exchange house: the list of goods, one item's market, and the player's orders. */
import {
  column,
  component,
  controller,
  group,
  list,
  row,
  stack,
  type UI,
} from "../../../../engine";
import {
  button,
  chip,
  countdown,
  dialogFrame,
  emptyList,
  heading,
  icon,
  inputField,
  inset,
  itemCell,
  lines,
  listRow,
  note,
  part,
  roundButton,
  tabs,
  valueLine,
  widget,
  windowFrame,
} from "../VQCommon";
import { deck, deckTabs, rulesButton, sheetOverDeck, standScreen } from "../VQEquip/frames";
import { HALL_URL, PACKAGE, priceStepper, searchRow, stallOverBag, suggestions } from "./frame";

/**
 * Only "sold" changes the look of the row; "open" leaves it plain. The wanted mark has no page of
 * its own, so it must be switched on or off for each row, above all as the list is virtual and a
 * reused row keeps what was set before. The fixed cost width of 200 keeps prices in one column
 * whatever their length.
 */
const ExchangeRow = component(
  PACKAGE,
  "ExchangeRow",
  listRow(
    { height: 164, gap: 20, follows: { m_state: { sold: "done" } } },
    {
      m_item: itemCell(124),
      words: lines({ m_name: heading(""), m_count: note("") }),
      cost: row({ gap: 8, width: 200 }, { m_icon: icon("", 48), m_price: heading("") }),
      m_mark: chip("求购", "jade", { height: 46, fontSize: 30 }),
      m_state: controller("open", "sold"),
    },
  ),
);

/**
 * This row stands for a group on the stall as well as for a posted request, and its button reads
 * the same in both. A click handler has to tell the two apart by the list the row belongs to, not
 * by the row itself.
 */
const OrderRow = component(
  PACKAGE,
  "OrderRow",
  listRow(
    { height: 164, gap: 20 },
    {
      m_item: itemCell(124),
      words: lines({ m_name: heading(""), m_count: note(""), m_time: countdown() }),
      cost: row({ gap: 8, width: 190 }, { m_icon: icon("", 48), m_price: heading("") }),
      m_btn: button("撤下", { kind: "secondary", size: "row", width: 180 }),
    },
  ),
);

/**
 * m_type chooses the category of goods; its name is handed to tabs, and no page here hangs on it,
 * so a change of tab has to refill the one m_list. m_c1 opens the suggestions and nothing else:
 * m_list and m_empty have no switch, and their visibility is set when the list is filled. The
 * suggestions use the same 70 and 384 as in the auction hall, because both sheets start at top 200
 * with the same search row. Move the sheet or the row, and this offset must move along.
 */
export const UI_VQExchangeCompanyContent1 = component(
  PACKAGE,
  "VQExchangeCompanyContent1",
  group(
    { inset: 0 },
    {
      sheet: sheetOverDeck(
        { top: 200, height: undefined },
        {
          search: row({ width: 924, gap: 14 }, searchRow()),
          tabs: tabs("m_type", { m_type0: "材料", m_type1: "残片", m_type2: "杂货" }),
          goods: stack(
            { fillX: true, grow: 1 },
            {
              m_list: list(ExchangeRow, {
                width: 936,
                fillY: true,
                gap: 12,
                padding: [12, 6],
                virtual: true,
              }),
              m_empty: emptyList("这一栏没有这样东西", "换一栏，或者换个名字找找"),
            },
          ),
        },
      ),
      m_drop: suggestions({ left: 70, top: 384 }).shownOn("m_c1", 1),
      m_c1: controller(2),
    },
  ),
);
export type UI_VQExchangeCompanyContent1 = UI<typeof UI_VQExchangeCompanyContent1>;

/**
 * The page has the same members as the player's page in the auction and differs in its row and its
 * words. Each pair for an empty list is a title followed by a hint, in that order. Rows of 164 let
 * three groups fit in the upper list: 3 × 164 + 2 × 14 + 24 = 544 of 620.
 */
export const UI_VQExchangeCompanyContent2 = component(
  PACKAGE,
  "VQExchangeCompanyContent2",
  stallOverBag(OrderRow, {
    title: "我的摊位",
    count: "{count}/{most}个",
    noSale: ["摊位空着", "点下面的东西，摆一组出来"],
    bag: "可以摆的",
    noBag: ["包里没有能卖的", "材料、残片和杂货，凑满一组就能摆"],
  }),
);
export type UI_VQExchangeCompanyContent2 = UI<typeof UI_VQExchangeCompanyContent2>;

/**
 * {count} in m_count is filled at run time and the rest of the line is fixed, including its rule
 * of one request for each kind of goods. The list and the empty notice share a stack without a
 * controller, so set the visibility of both.
 */
export const UI_VQExchangeCompanyContent3 = component(
  PACKAGE,
  "VQExchangeCompanyContent3",
  group(
    { inset: 0 },
    {
      sheet: sheetOverDeck(
        { top: 200, height: undefined },
        {
          m_count: note("贴出的求购{count}张，每样一张"),
          asks: stack(
            { fillX: true, grow: 1 },
            {
              m_list: list(OrderRow, { width: 936, fillY: true, gap: 12, padding: [12, 6] }),
              m_empty: emptyList("没有求购", "在东西的行情里贴一张条子"),
            },
          ),
        },
      ),
    },
  ),
);
export type UI_VQExchangeCompanyContent3 = UI<typeof UI_VQExchangeCompanyContent3>;

/**
 * The pages follow the tab index from 0, so m_tab1 opens m_content2. All three pages are members
 * of one view, and switching tabs changes only which one is visible; code can fill a page before
 * it is shown.
 */
export const UI_VQExchangeCompanyView = component(
  PACKAGE,
  "VQExchangeCompanyView",
  standScreen("交换行", HALL_URL, {
    m_btn_rules: rulesButton("交换行"),
    m_content1: UI_VQExchangeCompanyContent1.shownOn("m_tab", 0),
    m_content2: UI_VQExchangeCompanyContent2.shownOn("m_tab", 1),
    m_content3: UI_VQExchangeCompanyContent3.shownOn("m_tab", 2),
    deck: deck({
      tabs: deckTabs("m_tab", { m_tab0: "行情", m_tab1: "摆摊", m_tab2: "求购" }),
    }),
  }),
);
export type UI_VQExchangeCompanyView = UI<typeof UI_VQExchangeCompanyView>;

/** How many groups; the field tells the pieces while it is not typed in. */
export const groupStepper = () =>
  widget(
    "GroupStepper",
    row(
      { gap: 12 },
      {
        m_btn_min: button("最小", { kind: "plain", size: "row", width: 140 }),
        m_btn_sub: roundButton("less", 96),
        m_input: inputField({ width: 270, keyboard: "numeric", maxLength: 10 }),
        m_btn_add: roundButton("more", 96),
        m_btn_max: button("最大", { kind: "plain", size: "row", width: 140 }),
      },
    ),
  );

/**
 * The width is that of the list less its padding: 840 − 2 × 10 = 820. m_left grows, so the coin
 * and m_right keep to the right end. The neutral names fit because one list serves all three tabs
 * of the market window.
 */
const PriceRow = component(
  PACKAGE,
  "PriceRow",
  row(
    { width: 820, height: 72, padding: [0, 36], gap: 8 },
    {
      ground: part("inset", { inset: 0 }),
      m_left: heading("", { grow: 1 }),
      m_icon: icon("", 44),
      m_right: heading(""),
    },
  ),
);

/**
 * Two switches work side by side. m_sub picks what the price list is about; m_mode picks the panel
 * below: 0 offers goods from the bag, 1 shows an order of the player's own, 2 buys. The request
 * button appears only in mode 2. The window's height is fixed at 1440 and the prices grow, so the
 * list takes whatever the current panel leaves. Selling sets a price, while buying shows only an
 * average and a total. For an own order, 3 groups left at 10 pieces each mean 30 pieces still on
 * offer.
 */
export const UI_VQExchangeCompanyInfo = component(
  PACKAGE,
  "VQExchangeCompanyInfo",
  windowFrame(
    { title: "行情", height: 1440, gap: 16 },
    {
      goods: inset(
        { layout: "row", gap: 30, padding: [22, 36] },
        {
          m_item: itemCell(150),
          words: lines({
            m_name: heading("", { fontSize: 44 }),
            m_onSale: note("在卖{count}个"),
            m_owned: note("已有{count}个"),
          }),
          m_btn_ask: button("求购", { kind: "blue", size: "row" }).shownOn("m_mode", 2),
        },
      ),
      tabs: tabs("m_sub", { m_sub0: "在卖", m_sub1: "求购", m_sub2: "近来成交" }),
      prices: stack(
        { fillX: true, grow: 1 },
        {
          m_list: list(PriceRow, { width: 840, fillY: true, gap: 10, padding: 10 }),
          m_empty: emptyList("还没有价", "头一个开口的人说了算"),
        },
      ),
      sell: column(
        { gap: 18, fillX: true },
        {
          m_sellCount: groupStepper(),
          m_sellPrice: priceStepper(),
          m_sellHint: note(""),
          m_btn_sell: button("摆上去", { size: "main" }),
        },
      ).shownOn("m_mode", 0),
      own: column(
        { gap: 12, fillX: true },
        {
          m_time: countdown("还有 {time}", { clock: true }),
          m_ownPrice: valueLine("单价"),
          m_ownTotal: valueLine("总价"),
          m_ownNum: note("还剩{value}组"),
          m_ownAll: note("摆出{value}组"),
          m_ownEach: note("每组{value}个"),
          m_btn_withdraw: button("收摊", { kind: "danger", size: "main" }),
        },
      ).shownOn("m_mode", 1),
      buy: column(
        { gap: 18, fillX: true },
        {
          m_buyCount: groupStepper(),
          m_average: valueLine("均价"),
          m_total: valueLine("合计"),
          m_btn_buy: button("买下", { size: "main" }),
        },
      ).shownOn("m_mode", 2),
      m_mode: controller(3),
    },
  ),
);
/**
 * The members of all three panels belong to the type whatever m_mode says, so the compiler does
 * not notice a write to a hidden panel. m_sellCount and m_buyCount are separate steppers; a number
 * set in one does not reach the other.
 */
export type UI_VQExchangeCompanyInfo = UI<typeof UI_VQExchangeCompanyInfo>;

/**
 * m_total shows the money held back for the request. It is plain text that depends on both
 * steppers, so refresh it after a change to either the price or the count. The goods box repeats
 * the one in the market window but leaves out the request button, since this dialog is where that
 * button's job gets done.
 */
export const UI_VQExchangeCompanyPurchase = component(
  PACKAGE,
  "VQExchangeCompanyPurchase",
  dialogFrame(
    { title: "贴求购", gap: 22 },
    {
      goods: inset(
        { layout: "row", gap: 30, padding: [22, 36] },
        {
          m_item: itemCell(150),
          words: lines({
            m_name: heading("", { fontSize: 44 }),
            m_onSale: note("在卖{count}个"),
            m_owned: note("已有{count}个"),
          }),
        },
      ),
      m_price: priceStepper(),
      m_count: groupStepper(),
      m_total: valueLine("先押下"),
      hint: note("有人肯卖就成交，没等到的钱原样退回"),
      m_btn_ok: button("贴上去", { size: "main" }),
    },
  ),
);
export type UI_VQExchangeCompanyPurchase = UI<typeof UI_VQExchangeCompanyPurchase>;

/** Topping up, vouchers, and a quick refill of stamina. */
import { column, component, group, grid, list, loader, row, type UI } from "../../../engine";
import {
  body,
  button,
  buttonRow,
  card,
  chip,
  dialogFrame,
  entrance,
  heading,
  inset,
  itemCell,
  lines,
  listRow,
  note,
  purchaseButton,
  question,
  windowFrame,
} from "./VQCommon";
import { claimRow } from "./VQCommon/rewardRows";
import { currencyList } from "./VQMain/currency";

const PACKAGE = "VQRecharge";

/**
 * The name goes in as it is, without folder or extension: "shelf" gives
 * dynamic/ui/purchase/shelf.png.
 */
export const purchaseURL = (name: string): string => `dynamic/ui/purchase/${name}.png`;

/** `m_double` is there while the first purchase still pays twice, `m_dragon` where 龙币 lie on top. */
const heap = (width: number, height: number) =>
  group(
    { width, height },
    {
      m_heap: loader("", { inset: 0 }),
      m_double: chip("双倍", "red", { right: -26, top: -2, height: 48, fontSize: 30 }),
      m_dragon: chip("", "azure", { centerX: 0, bottom: -14, height: 44, fontSize: 28 }),
    },
  );
/**
 * Markup is on, so the text is parsed and may mix styles; a literal markup sign in it would be
 * read as markup too.
 */
const amount = (fontSize: number) => heading("", { fontSize, markup: true });

/**
 * Three of these fill a row of the shop's list: 3 × 296 + 2 × 16 gap + 12 padding = 932 of 936, so
 * a card even 2 wider no longer fits. Neither chip of the heap is hidden here; whoever fills the
 * card has to hide those that don't apply, or an empty one may be left lying on the heap.
 */
export const JadeCard = component(
  PACKAGE,
  "JadeCard",
  card(
    { width: 296, height: 446, gap: 8, padding: [22, 14, 26, 14] },
    {
      m_name: note("", { fontSize: 34 }),
      heap: heap(236, 146),
      m_jade: amount(44),
      m_btn_buy: purchaseButton({ size: "row", width: 250 }),
    },
  ),
);
export type JadeCard = UI<typeof JadeCard>;

/** The greatest heap has the width of the counter. */
const GreatJadeCard = component(
  PACKAGE,
  "GreatJadeCard",
  listRow(
    { width: 924, height: 236, gap: 44, padding: [0, 36, 0, 40], state: "selected" },
    {
      heap: heap(250, 155),
      words: column(
        { grow: 1, gap: 8, align: "start" },
        { m_name: note("", { fontSize: 36 }), m_jade: amount(48) },
      ),
      m_btn_buy: purchaseButton({ size: "middle", width: 250 }),
    },
  ),
);

/**
 * The widths hang together. The list is 936 wide with 6 of padding, which puts its cards within
 * the same 924 as the counter and the great card. The seven entrances take 7 × 106 + 6 × 26 = 898
 * of that, so an eighth needs a second line. The great card is a single child, not a list row, and
 * has to be filled apart from m_list, though its children bear the same names as those of
 * JadeCard. The rate in m_note is plain text and doesn't follow a change of prices.
 */
export const UI_VQRechargeView = component(
  PACKAGE,
  "VQRechargeView",
  windowFrame(
    { title: "充值" },
    {
      shop: group(
        { width: 924, height: 270 },
        {
          counter: loader(purchaseURL("shelf"), { inset: 0 }),
          says: chip("玉币按斤称，童叟同价", "dark", { left: 24, top: 24 }),
          m_btn_adv: button("看广告", {
            kind: "blue",
            size: "row",
            sign: "video",
            right: 24,
            bottom: 20,
          }),
        },
      ),
      ways: grid(
        { columns: 7, gap: 26, lineGap: 64, margin: [4, 0, 52, 0] },
        {
          m_btn_first: entrance("首充", "firstRecharge", 106),
          m_btn_card: entrance("特权卡", "monthlyCard", 106),
          m_btn_fund: entrance("成长基金", "moneyTree", 106),
          m_btn_week: entrance("周卡", "calendar", 106),
          m_btn_pet: entrance("灵兽基金", "pets", 106),
          m_btn_endless: entrance("连环礼", "giftPack", 106),
          m_btn_pass: entrance("探索令", "compass", 106),
        },
      ),
      m_great: GreatJadeCard,
      m_list: list(JadeCard, {
        layout: "flow",
        columns: 3,
        gap: 16,
        lineGap: 16,
        width: 936,
        grow: 1,
        padding: 6,
      }),
      m_note: note("10玉币=1元。没成年的朋友，先问问家里大人"),
    },
    { m_top: currencyList() },
  ),
);
export type UI_VQRechargeView = UI<typeof UI_VQRechargeView>;

/**
 * The question, the item's name, the number left and the label of m_btn_other all start empty, so
 * they must be set before the dialog is shown. Only 用券 has its words from the start.
 */
export const UI_VQVoucherView = component(
  PACKAGE,
  "VQVoucherView",
  dialogFrame(
    { title: "抵用券" },
    {
      m_question: question(""),
      held: inset(
        { layout: "row", gap: 32, padding: [30, 44] },
        { m_item: itemCell(160), words: lines({ m_name: heading(), m_left: note("") }) },
      ),
      foot: buttonRow({
        m_btn_other: button("", { kind: "secondary", size: "pair" }),
        m_btn_use: button("用券", { size: "pair" }),
      }),
    },
  ),
);
export type UI_VQVoucherView = UI<typeof UI_VQVoucherView>;

/**
 * Its width is that of the list around it less the padding: 820 - 2 × 6 = 808.
 */
const PowerWay = component(
  PACKAGE,
  "PowerWay",
  listRow(
    { width: 808, height: 150, gap: 20 },
    {
      m_item: itemCell(112),
      words: lines({ m_title: heading(), m_note: note() }),
      m_btn: purchaseButton({ size: "row" }),
    },
  ),
);
export type PowerWay = UI<typeof PowerWay>;

/**
 * The list grows with its rows up to 664. Four ways need 4 × 150 + 3 × 14 + 12 = 654 and are seen
 * whole; a fifth would make it 818, so the rest has to be scrolled to. The two chips for stamina
 * and time lie over the kitchen picture because they come after it in the group.
 */
export const UI_VQTipsBuyPowerView = component(
  PACKAGE,
  "VQTipsBuyPowerView",
  dialogFrame(
    { title: "补充体力", gap: 20 },
    {
      kitchen: group(
        { width: 820, height: 390 },
        {
          stage: loader("dynamic/ui/idle/kitchen.png", { inset: 0 }),
          m_btn_kitchen: button("去厨房", { kind: "blue", size: "row", right: 90, bottom: 20 }),
          now: row(
            { left: 24, top: 24, gap: 12 },
            { m_power: chip("", "dark"), m_time: chip("", "azure") },
          ),
        },
      ),
      m_list: list(PowerWay, { width: 820, maxHeight: 664, padding: 6, gap: 14 }),
      m_note: body(""),
    },
  ),
);
export type UI_VQTipsBuyPowerView = UI<typeof UI_VQTipsBuyPowerView>;

/**
 * As wide as PowerWay, for a list of the same width and padding. This list has a fixed height of
 * 680, so the dialog keeps its size however few rows there are.
 */
const AdvertRow = component(
  PACKAGE,
  "AdvertRow",
  claimRow({ width: 808 }, { m_title: heading(), m_note: note() }),
);

/** The day's adverts, and what so many of them pay. */
export const UI_VQAdvertView = component(
  PACKAGE,
  "VQAdvertView",
  dialogFrame(
    { title: "一起看完" },
    {
      m_watched: question(""),
      m_list: list(AdvertRow, { width: 820, height: 680, padding: 6, gap: 14 }),
      m_pack: question(""),
      m_btn_watch: button("看一段", { size: "main", sign: "video" }),
    },
  ),
);
export type UI_VQAdvertView = UI<typeof UI_VQAdvertView>;

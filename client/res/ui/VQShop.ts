/** 老秦's shop with its pages, and the stalls of the lands. */
import {
  column,
  component,
  controller,
  group,
  list,
  loader,
  row,
  spacer,
  type UI,
} from "../../../engine";
import type { CycleShopItem } from "../../src/module/VQShop/CycleShopItem";
import {
  button,
  card,
  chip,
  countdown,
  entrance,
  ground,
  heading,
  itemCell,
  lines,
  listRow,
  note,
  priceButton,
  purchaseButton,
  rewardList,
  stamp,
  TabLeft2,
  TabMiddle,
  TabMiddle2,
  TabRight2,
  tabLine,
} from "./VQCommon";
import { body } from "./VQCommon/texts";
import { deck, deckTabs, rulesButton, sheetOverDeck, standScreen } from "./VQEquip/frames";

const PACKAGE = "VQShop";
/**
 * Top edge of the paper for every layout made through page. The stall at the end does not use it
 * and sets 560 itself.
 */
const PAPER_TOP = 650;

/**
 * The name goes in unchanged, without prefix or extension: "counter" gives
 * dynamic/ui/uibg/shop_counter.jpg.
 */
export const shopURL = (name: string): string => `dynamic/ui/uibg/shop_${name}.jpg`;

/** Goods of any shop. `VQShopItem` fills it. */
export const GoodsCard = component(
  PACKAGE,
  "GoodsCard",
  card(
    { height: 430, gap: 8, follows: { m_state: { sold: "done" } } },
    {
      m_title: heading("", { fontSize: 36, maxWidth: 268 }),
      m_item: itemCell(150),
      m_limit: note("", { maxWidth: 268 }),
      m_btn_buy: priceButton("", { width: 250, height: 100 }).shownOn("m_state", "open", "locked"),
      sold: stamp("已售完", { margin: [10, 0] }).shownOn("m_state", "sold"),
      m_cut: chip("", "red", { left: -6, top: 70, height: 48, fontSize: 30 }),
      m_state: controller("open", "locked", "sold"),
    },
  ),
);
/**
 * The price button stays on both "open" and "locked", so a locked card still shows its price;
 * "sold" swaps it for the stamp and also puts the card itself into its "done" look.
 */
export type GoodsCard = UI<typeof GoodsCard>;

/**
 * Padding takes 12 of the 940 and the two gaps 24, leaving 904, or about 301 for each of the three
 * columns. The card's texts are capped at 268 and its button is 250 wide to fit that, so a fourth
 * column would need narrower cards.
 */
export const goodsList = () =>
  list(GoodsCard, {
    width: 940,
    grow: 1,
    columns: 3,
    gap: 12,
    lineGap: 14,
    padding: 6,
    virtual: true,
  });

/** What the keeper says, beside him. */
const saying = (words: string) =>
  ground(
    "speechBubble",
    { left: 50, top: 330, width: 400, padding: [26, 34, 44, 34], touchable: false },
    { m_says: body(words, { wrap: true, fillX: true }) },
  );

/**
 * m_loadPos is an empty group over the full area. The groups made by page also have inset 0, so a
 * page placed in it measures PAPER_TOP from the same top edge as this screen. The keeper's bubble
 * starts without words and is filled through m_says.
 */
export const UI_VQBlackMarketView = component(
  PACKAGE,
  "VQBlackMarketView",
  standScreen("商店", shopURL("counter"), {
    saying: saying(""),
    m_btn_redeem: entrance("兑换", "swap", undefined, { right: 26, top: 210 }),
    m_btn_tea: entrance("进门茶", "gift", undefined, { right: 26, top: 400 }),
    m_loadPos: group({ inset: 0 }, {}),
    m_btn_rules: rulesButton("商店"),
    deck: deck({
      tabs: deckTabs("m_tab", { m_tab0: "黑市", m_tab1: "每日", m_tab2: "特惠", m_tab3: "宝库" }),
    }),
  }),
);
export type UI_VQBlackMarketView = UI<typeof UI_VQBlackMarketView>;

/**
 * The type parameter D keeps the exact members passed in, so a view's UI type still knows its
 * m_list or m_time after passing through this wrapper. Annotating members with the plain parameter
 * type would lose those names.
 */
const page = <D extends Parameters<typeof sheetOverDeck>[1]>(members: D) =>
  group({ inset: 0 }, { sheet: sheetOverDeck({ top: PAPER_TOP, height: undefined }, members) });

/** Goods that come with the day. */
const dayPage = (comes: string, hint: string) =>
  page({
    head: row(
      { width: 924, height: 72 },
      { m_time: countdown(`${comes}还有 {time}`), gap: spacer(), hint: note(hint) },
    ),
    m_list: goodsList(),
  });

/**
 * The first word is put in front of the countdown text, so this page reads "补货还有 {time}", where
 * {time} is left for the countdown to fill.
 */
export const UI_VQHeiShiShopView = component(
  PACKAGE,
  "VQHeiShiShopView",
  dayPage("补货", "买东西别出声"),
);
export type UI_VQHeiShiShopView = UI<typeof UI_VQHeiShiShopView>;

/**
 * Has the same members as the page above and differs only in its words, so a change to dayPage
 * reaches both.
 */
export const UI_VQShopbaokuView = component(
  PACKAGE,
  "VQShopbaokuView",
  dayPage("换货", "今天这几样打折"),
);
export type UI_VQShopbaokuView = UI<typeof UI_VQShopbaokuView>;

/**
 * Shared by the two daily pages so their refresh buttons keep one size; the height of 104 matches
 * the buy-all button beside it in the first of them.
 */
const refreshButton = () => priceButton("换一批", { kind: "blue", width: 270, height: 104 });

/**
 * The two buttons and two gaps use 220 + 270 + 36 of the 924, leaving 398 for the lines with the
 * time and the refreshes left. Longer wording there has to fit in that.
 */
export const UI_VQDailyShopView = component(
  PACKAGE,
  "VQDailyShopView",
  page({
    head: row(
      { width: 924, gap: 18 },
      {
        words: lines({
          m_time: countdown("上新还有 {time}"),
          m_times: note("今天还能换{count}批"),
        }),
        m_btn_all: button("全买了", { kind: "secondary", width: 220, height: 104 }),
        m_btn_refresh: refreshButton(),
      },
    ),
    m_list: goodsList(),
  }),
);
export type UI_VQDailyShopView = UI<typeof UI_VQDailyShopView>;

/**
 * Same member names as the daily page above except that m_btn_all is absent, so code serving both
 * layouts cannot count on that button. Without it the words have 636 of width.
 */
export const UI_VQDailyShopNewView = component(
  PACKAGE,
  "VQDailyShopNewView",
  page({
    head: row(
      { width: 924, gap: 18 },
      {
        words: lines({
          m_time: countdown("上新还有 {time}"),
          m_times: note("今天还能换{count}批"),
        }),
        m_btn_refresh: refreshButton(),
      },
    ),
    m_list: goodsList(),
  }),
);
export type UI_VQDailyShopNewView = UI<typeof UI_VQDailyShopNewView>;

/**
 * Unlike GoodsCard, the purchase button has no shownOn and so is not hidden when m_state is
 * "sold"; only the row's look changes. The worth chip sticks out 12 above the row, which the list
 * below allows for with a gap of 18 and a padding of 14.
 */
export const UI_CycleShopItem = component(
  PACKAGE,
  "CycleShopItem",
  listRow(
    { height: 190, gap: 16, follows: { m_state: { due: "new", sold: "done" } } },
    {
      words: lines({ m_title: heading(), m_limit: note() }),
      m_rewards: rewardList({ side: 112, maxWidth: 370 }),
      m_btn_buy: purchaseButton({ size: "row", width: 236, height: 100 }),
      m_worth: chip("", "red", { right: 16, top: -12, height: 46, fontSize: 30 }),
      m_state: controller("open", "due", "sold"),
    },
  ),
);

/**
 * The three tabs set m_c1 directly, but there is one m_list and it is bound to no page, so its
 * rows have to be replaced when m_c1 changes. CycleShopItem comes in through a type-only import,
 * which is erased at run time: it types the rows without making this layout load that class.
 */
export const UI_VQCycleShopView = component(
  PACKAGE,
  "VQCycleShopView",
  page({
    tabs: row(
      { width: 924, gap: 8, padding: [0, 6, 10, 6] },
      {
        m_tab_day: TabLeft2.with({ title: "每日", width: 220 }).selects("m_c1", 0),
        m_tab_week: TabMiddle2.with({ title: "每周", width: 220 }).selects("m_c1", 1),
        m_tab_month: TabRight2.with({ title: "每月", width: 220 }).selects("m_c1", 2),
        gap: spacer(),
        m_time: note(""),
        line: tabLine({ left: 0, right: 0, bottom: 0 }),
      },
    ),
    m_list: list(UI_CycleShopItem.as<CycleShopItem>(), {
      width: 936,
      grow: 1,
      gap: 18,
      padding: [14, 6],
    }),
    m_c1: controller(3),
  }),
);
export type UI_VQCycleShopView = UI<typeof UI_VQCycleShopView>;

/**
 * The stall picture ends at 200 + 350 = 550, just above the sheet's top of 560, so move the two
 * together. Tabs here are a list of one repeated kind, which leaves their number open. m_score
 * accepts markup, so text put there is read as markup and not literally.
 */
export const UI_VQExploreSideEventShopView = component(
  PACKAGE,
  "VQExploreSideEventShopView",
  standScreen("", "dynamic/ui/uibg/view-bamboo.png", {
    stall: loader("dynamic/prop/stall.png", { centerX: 0, top: 200, width: 400, height: 350 }),
    m_btn_rules: rulesButton("雾杉林小摊"),
    sheet: sheetOverDeck(
      { top: 560, height: undefined },
      {
        tabs: column(
          { width: 924 },
          {
            m_list_tab: list(TabMiddle, {
              layout: "row",
              width: 924,
              height: 108,
              gap: 8,
              padding: [0, 6, 10, 6],
              selection: "single",
            }),
            line: tabLine({ left: 0, right: 0, bottom: 0 }),
          },
        ),
        m_score: note("", { markup: true }),
        m_list: goodsList(),
      },
    ),
    deck: deck({ gap: spacer() }),
  }),
);
export type UI_VQExploreSideEventShopView = UI<typeof UI_VQExploreSideEventShopView>;

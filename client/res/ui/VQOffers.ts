/** The pages of activities that sell: offers, exchanges and the daily basket. */
import {
  column,
  component,
  controller,
  holder,
  itemURL,
  list,
  type ListOptions,
  loader,
  row,
  shape,
  spacer,
  stack,
  transition,
  tree,
  type UI,
  UIButton,
} from "../../../engine";
import {
  button,
  card,
  chip,
  claimButton,
  cost,
  dialogFrame,
  ground,
  heading,
  headingOnDark,
  icon,
  inset,
  itemCell,
  lines,
  listRow,
  note,
  noteOnDark,
  onDark,
  onPaper,
  pageSheet,
  paragraph,
  part,
  progressBar,
  purchaseButton,
  reddot,
  rewardList,
  roundButton,
  sectionTitle,
  sign,
  stamp,
  TabMiddle,
  tabReddot,
  tick,
} from "./VQCommon";
import { claimRow } from "./VQCommon/rewardRows";
import { activityScreen, activityStage, DECK, entryList } from "./VQActivity";

export const PACKAGE = "VQOffers";

/** Goods on a stall. */
export const OfferCard = component(
  PACKAGE,
  "OfferCard",
  card(
    { height: 424, gap: 8, padding: [46, 14, 26, 14], follows: { m_c1: { 1: "done", 2: "done" } } },
    {
      m_title: heading("", { maxWidth: 264, fontSize: 36 }),
      m_rewards: rewardList({ side: 116, gap: 8, padding: 4, maxWidth: 272 }),
      m_limit: note("", { fontSize: 30 }),
      m_btn: purchaseButton({ size: "row" }),
      m_new: chip("新", "red", { left: 10, top: -12, height: 44, visible: false }),
      m_discount: chip("", "gold", { right: 10, top: -12, height: 44, visible: false }),
      /** On sale, sold out, not yet on sale. */
      m_c1: controller(3),
    },
  ),
);
/**
 * Sold out and not yet on sale share the "done" look, so the limit and the button have to say
 * which it is. Both chips start hidden and are shown per offer.
 */
export type OfferCard = UI<typeof OfferCard>;

/**
 * Three cards fit exactly: 940 less 16 of padding and 24 of gaps is 900, so 300 each, which is the
 * 272 of the rewards plus 14 of padding on either side. The chips stick out 12 above a card; the
 * upper padding of 18 and the line gap of 24 keep them clear of the edge and of the card above.
 */
const stall = (options?: ListOptions) =>
  list(OfferCard, {
    width: 940,
    grow: 1,
    columns: 3,
    gap: 12,
    lineGap: 24,
    padding: [18, 8, 20, 8],
    virtual: true,
    ...options,
  });

/**
 * The goods are the whole page here; heading and surroundings are left to `activityScreen`.
 */
export const UI_VQXinFuTeHuiView = component(
  PACKAGE,
  "VQXinFuTeHuiView",
  activityScreen({ m_list: stall() }),
);
export type UI_VQXinFuTeHuiView = UI<typeof UI_VQXinFuTeHuiView>;

/** A piece that is sold from a level on. */
const LevelOffer = component(
  PACKAGE,
  "LevelOffer",
  listRow(
    { height: 226, gap: 18, follows: { m_c1: { 1: "done", 2: "done" } } },
    {
      words: lines({
        m_title: heading(),
        m_level: note(),
        m_limit: note(),
      }),
      m_rewards: rewardList({ side: 82, gap: 10, maxWidth: 374 }),
      m_btn: purchaseButton({ size: "row" }),
      m_discount: chip("", "gold", { right: -4, top: -12, height: 48 }),
      m_new: chip("新", "red", { left: -4, top: -12, height: 48, visible: false }),
      /** On sale, sold out, level too low. */
      m_c1: controller(3),
    },
  ),
);
/**
 * `m_new` starts hidden but `m_discount` does not, so an offer without a discount has to hide its
 * chip. Four rewards take 4 * 82 + 3 * 10 = 358 of the 374 allowed; a fifth no longer fits beside
 * them.
 */
export type LevelOffer = UI<typeof LevelOffer>;

/**
 * The gap of 22 is wider than the 12 by which a row's chips rise above it, so they don't touch the
 * row before.
 */
export const UI_VQXinFuTeHui2View = component(
  PACKAGE,
  "VQXinFuTeHui2View",
  activityScreen({
    m_title2: note("等级到了就能买，每样一件"),
    m_list: list(LevelOffer, { width: 940, grow: 1, gap: 22, padding: [16, 8], virtual: true }),
  }),
);
export type UI_VQXinFuTeHui2View = UI<typeof UI_VQXinFuTeHui2View>;

/**
 * The same stall as on the first page, under a strip of days. The strip isn't bound to the stall;
 * choosing a day has to refill `m_list`.
 */
export const UI_VQXinFuTeHui3View = component(
  PACKAGE,
  "VQXinFuTeHui3View",
  activityScreen({
    m_dayList: list(TabMiddle, { layout: "row", width: 936, height: 110, gap: 8, padding: [0, 6] }),
    m_list: stall(),
  }),
);
export type UI_VQXinFuTeHui3View = UI<typeof UI_VQXinFuTeHui3View>;

/** What is given on the left, what comes back on the right. */
const ExchangeRow = component(
  PACKAGE,
  "ExchangeRow",
  listRow(
    { height: 268, gap: 10, padding: [20, 20], follows: { m_c1: { 1: "done" } } },
    {
      m_cost: cost({ cells: 118, gap: 8 }),
      arrow: sign("arrowRight", 56, { color: onPaper.second }),
      m_rewards: rewardList({ side: 128 }),
      room: spacer(),
      deal: column(
        { gap: 6 },
        {
          m_limit: note(),
          m_btn: button("兑换", { size: "row" }, { m_red: reddot() }),
          m_btn_tip: tick("提醒我"),
        },
      ),
      m_lock: chip("未解锁", "dark", { left: -4, top: -10, height: 48 }).shownOn("m_c2", 1),
      /** For exchange, used up. */
      m_c1: controller(2),
      /** Open, locked. */
      m_c2: controller(2),
    },
  ),
);
/**
 * The two switches are independent: `m_c1` changes the look of the whole row, `m_c2` only adds the
 * lock chip. Neither touches the button, so a press on a locked or used-up row has to be dealt
 * with by its handler.
 */
export type ExchangeRow = UI<typeof ExchangeRow>;

/**
 * A function and not a constant, so each of the two exchange pages gets a row of its own. Both
 * reach the tick under the same name, `m_btn_day`.
 */
const reminder = () =>
  row(
    { fillX: true, justify: "between" },
    { hint: note("凑得齐就提醒勾上的，最后一天全提醒"), m_btn_day: tick("今天不提醒") },
  );

export const UI_VQActivityDuiHuanView = component(
  PACKAGE,
  "VQActivityDuiHuanView",
  activityScreen({
    reminder: reminder(),
    m_list: list(ExchangeRow, { width: 940, grow: 1, gap: 14, padding: [10, 8], virtual: true }),
  }),
);
export type UI_VQActivityDuiHuanView = UI<typeof UI_VQActivityDuiHuanView>;

/**
 * The name takes the spare width, which keeps the lock text and the info button at the right end.
 * With its pivot at 0.5 the arrow turns about its own middle and stays in place.
 */
const ExchangeTitle = component(
  PACKAGE,
  "ExchangeTitle",
  ground(
    "deck",
    { layout: "row", width: 924, height: 104, gap: 20, padding: [0, 24], opaque: true },
    {
      m_arrow: sign("arrowRight", 44, { pivot: 0.5, color: onDark.value }),
      m_name: headingOnDark("", { grow: 1 }),
      m_lockText: noteOnDark(),
      m_btn_explain: roundButton("info", 76),
      /** Open, locked. */
      m_c1: controller(2),
    },
  ),
);
export type ExchangeTitle = UI<typeof ExchangeTitle>;

/**
 * Exchanges under headings, with the same `ExchangeRow` as the flat page, so a change to that row
 * shows on both. The tree's 940 less 8 on either side is the 924 of a heading.
 */
export const UI_VQActivityDuiHuan2View = component(
  PACKAGE,
  "VQActivityDuiHuan2View",
  activityScreen({
    reminder: reminder(),
    m_tree: tree([ExchangeTitle, ExchangeRow], { width: 940, grow: 1, gap: 14, padding: [10, 8] }),
  }),
);
export type UI_VQActivityDuiHuan2View = UI<typeof UI_VQActivityDuiHuan2View>;

/** What lies in a basket, and its price. */
const basket = (
  name: string,
  title: string,
  height: number,
  side: number,
  size: "middle" | "row",
) =>
  component(
    PACKAGE,
    name,
    listRow(
      { height, gap: 24, padding: [24, 30] },
      {
        words: lines(
          {
            m_title: heading(title),
            m_rewards: rewardList({ side }),
            m_old: note("原价 {price}"),
          },
          { gap: 12 },
        ),
        m_btn: purchaseButton({ size }),
      },
    ),
  );
/**
 * Larger in all measures than the weekly one: 24 of padding above and below leaves 332 for the
 * title, cells of 168 and the old price.
 */
const TodayBasket = basket("TodayBasket", "今日一篮", 380, 168, "middle");
const WeekBasket = basket("WeekBasket", "一周包圆", 310, 132, "row");
/**
 * Named after one basket but good for both: they come from the same function and so have the same
 * members.
 */
export type Basket = UI<typeof TodayBasket>;

/**
 * The cast only quiets the type check; what reaches `pageSheet` is a `height` without a value,
 * beside a `top` of 800. The last spacer is reckoned from `DECK`, so the sheet's contents move
 * along if the deck changes height, and `room` before it parts them from the bottom. The speech
 * bubble begins at 470, 20 inside the figure's box, which ends at 130 + 360 = 490.
 */
export const UI_VQActivityDailyOptimizationView2 = component(
  PACKAGE,
  "VQActivityDailyOptimizationView2",
  activityStage({
    m_npc: holder({ left: 130, top: 380, width: 360, height: 400, touchable: false }),
    bubble: ground(
      "speechBubble",
      { left: 470, top: 340, width: 430, padding: [24, 32, 44, 32] },
      { m_words: paragraph("") },
    ),
    paper: pageSheet(
      { top: 800, height: undefined as never, gap: 30 },
      {
        m_today: TodayBasket,
        m_week: WeekBasket,
        hint: note("包圆以后，每天的篮子就不用再买了"),
        room: spacer(),
        overDeck: spacer(DECK - 40),
      },
    ),
  }),
);
export type UI_VQActivityDailyOptimizationView2 = UI<typeof UI_VQActivityDailyOptimizationView2>;

/** One treasure of a tier; there is one of each. */
const TreasureCard = component(
  PACKAGE,
  "TreasureCard",
  card(
    { height: 424, gap: 8, padding: [26, 14, 26, 14], follows: { m_c1: { 1: "done" } } },
    {
      m_title: heading("", { maxWidth: 268, fontSize: 36 }),
      m_item: itemCell(150),
      m_limit: note("只有一件", { fontSize: 30 }),
      m_btn: purchaseButton({ size: "row" }),
      m_sold: stamp("已售出", { centerX: 0, top: 130, touchable: false }).shownOn("m_c1", 1),
      /** For sale, sold. */
      m_c1: controller(2),
      /** Too dear, affordable. */
      m_c2: controller(2),
      /** Open, locked. */
      m_c3: controller(2),
    },
  ),
);
/**
 * Page 1 of `m_c1` brings the "done" look and the stamp together. Price and lock have switches of
 * their own, so a treasure can be locked and affordable at once, and setting one leaves the others
 * as they were.
 */
export type TreasureCard = UI<typeof TreasureCard>;

/**
 * Cards get 300 each, as in the stall: 940 less 16 and 24, divided by 3. No chips stick out of
 * these, so a line gap of 16 is enough. The tabs aren't bound to the list, which must be refilled
 * when another tier is chosen.
 */
export const UI_VQRareTreasureLevelView = component(
  PACKAGE,
  "VQRareTreasureLevelView",
  activityScreen({
    level: inset(
      { width: 924, height: 148, gap: 10, padding: [14, 40] },
      {
        m_level: heading(""),
        m_progress: progressBar("gold", { width: 760, height: 44 }),
      },
    ),
    m_tabList: list(TabMiddle, {
      layout: "row",
      width: 936,
      height: 116,
      gap: 8,
      padding: [10, 6, 0, 6],
    }),
    m_list: list(TreasureCard, {
      width: 940,
      grow: 1,
      columns: 3,
      gap: 12,
      lineGap: 16,
      padding: [12, 8],
      virtual: true,
    }),
  }),
);
export type UI_VQRareTreasureLevelView = UI<typeof UI_VQRareTreasureLevelView>;

/** A layer of the old box. */
const LayerCell = component(
  PACKAGE,
  "LayerCell",
  claimRow(
    { follows: { m_state: { fresh: "new", done: "done" } } },
    { m_title: heading(), m_note: note() },
    { m_state: controller("open", "fresh", "done") },
  ),
);
/**
 * The pages have names here, so code sets "open", "fresh" or "done" and no number. "open" has no
 * entry in `follows` and keeps the plain look.
 */
export type LayerCell = UI<typeof LayerCell>;

/**
 * The offer for the whole box stands above the list and does not scroll away with the layers.
 * `m_dayList` holds one `LayerCell` for each layer.
 */
export const UI_VQActivityMiBaoView = component(
  PACKAGE,
  "VQActivityMiBaoView",
  activityScreen({
    whole: ground(
      "inset",
      { layout: "row", width: 924, height: 190, gap: 24, padding: [16, 30] },
      {
        words: lines({ title: heading("整只箱子"), m_whole: note("买下就得") }),
        m_awards: rewardList({ side: 124 }),
        m_btn_price: purchaseButton({ size: "row" }),
      },
    ),
    m_dayList: list(LayerCell, { width: 940, grow: 1, gap: 12, padding: [8, 8], virtual: true }),
  }),
);
export type UI_VQActivityMiBaoView = UI<typeof UI_VQActivityMiBaoView>;

/**
 * Six cells to a line take 6 * 124 + 5 * 11 = 799 of the 820; a seventh reward begins a second
 * line.
 */
const BoxPart = component(
  PACKAGE,
  "BoxPart",
  column(
    { width: 820, gap: 14, align: "start" },
    {
      m_title: heading(),
      m_rewards: rewardList({ side: 124, gap: 11, columns: 6, justify: "start" }),
    },
  ),
);

/**
 * The list doesn't scroll, so the dialog has to hold all its parts at full height. `{count}` is a
 * blank to be filled with the number of things.
 */
export const UI_VQActivityMiBaoBuyView = component(
  PACKAGE,
  "VQActivityMiBaoBuyView",
  dialogFrame(
    { title: "何翁的旧箱" },
    {
      m_list: list(BoxPart, { width: 820, gap: 28, scroll: false }),
      m_amount: note("一共 {count} 样"),
      m_btn_price: purchaseButton({ size: "main" }),
    },
  ),
);
export type UI_VQActivityMiBaoBuyView = UI<typeof UI_VQActivityMiBaoBuyView>;

/**
 * Each page shows one of the two circles, each with a radius of half its side. The box stays at 34
 * whichever is shown, so the row of dots doesn't shift when the page changes.
 */
const PageDot = component(
  PACKAGE,
  "PageDot",
  stack(
    { width: 34, height: 34 },
    {
      far: shape("#CDBB97", { centerX: 0, centerY: 0, width: 18, height: 18, radius: 9 }).shownOn(
        "m_c1",
        0,
      ),
      here: shape("#E08A12", { centerX: 0, centerY: 0, width: 30, height: 30, radius: 15 }).shownOn(
        "m_c1",
        1,
      ),
      m_c1: controller(2),
    },
  ),
);

/** The offer that is looked at; another slides in from its side. */
const OfferPanel = component(
  PACKAGE,
  "OfferPanel",
  listRow(
    {
      layout: "column",
      width: 700,
      height: 620,
      gap: 36,
      padding: [60, 30],
      follows: { m_c1: { 1: "done" } },
    },
    {
      m_title: heading("", { fontSize: 56 }),
      m_rewards: rewardList({ side: 200 }),
      m_limit: note(),
      m_old: note(),
      m_c1: controller(2),
    },
  ),
);

/**
 * The panel of 620 leaves 10 above and 20 below in the stack of 650.
 */
const PANEL_PLACE = { centerX: 0, top: 10 };
/**
 * Only the start is given, so the panel comes to rest at its own place: from -260 it enters from
 * the left, from 260 from the right. It moves by `offsetX` and leaves the layout in `PANEL_PLACE`
 * alone.
 */
const slide = (from: number) =>
  transition([
    { target: "m_panel", duration: 0.24, from: { offsetX: from, alpha: 0 }, ease: "cubicOut" },
  ]);

/**
 * A page of `m_arrows` is the sum of 1 for the left arrow and 2 for the right. Of three offers the
 * first gets 2, the second 3, the last 1; a single offer gets 0. There is just one panel, so the
 * new offer has to be written into it before a slide is played, or the old one slides in again.
 * Dots and buy button lie outside the panel and must be brought up to date with it.
 */
export const UI_VQActivityHuanLeTeHuiView = component(
  PACKAGE,
  "VQActivityHuanLeTeHuiView",
  activityScreen({
    above: spacer(),
    middle: stack(
      { width: 924, height: 650 },
      {
        m_panel: OfferPanel.with(PANEL_PLACE),
        m_btn_left: roundButton("back", 100, { left: -6, centerY: 0 }).shownOn("m_arrows", 1, 3),
        m_btn_right: roundButton("next", 100, { right: -6, centerY: 0 }).shownOn("m_arrows", 2, 3),
      },
    ),
    m_pageList: list(PageDot, { layout: "row", gap: 16, scroll: false }),
    m_btn_buy: purchaseButton({ size: "main" }),
    room: spacer(),
    /** None, left, right, both. */
    m_arrows: controller(4),
    m_fromLeft: slide(-260),
    m_fromRight: slide(260),
  }),
);
export type UI_VQActivityHuanLeTeHuiView = UI<typeof UI_VQActivityHuanLeTeHuiView>;

/**
 * Works by named pages like `LayerCell`, but stands on the page by itself and not in a list.
 */
const DayPanel = component(
  PACKAGE,
  "DayPanel",
  claimRow(
    { follows: { m_state: { fresh: "new", done: "done" } } },
    { m_title: heading(), m_day: note() },
    { m_state: controller("open", "fresh", "done") },
  ),
);
export type DayPanel = UI<typeof DayPanel>;

/**
 * Three days fill the strip exactly: 3 * 292 + 2 * 14 = 904, which is 936 less 16 on either side.
 * `m_button` drives the ground and both pictures, so day and look can't fall apart. `void` drops
 * what `Object.assign` returns, and the callback gives nothing back.
 */
const GiftDay = component(
  PACKAGE,
  "GiftDay",
  stack(
    { width: 292, height: 124 },
    {
      m_bg: part("tab", { inset: 0 }).on("m_button", { selected: { state: "selected" } }),
      words: row(
        { gap: 12 },
        {
          m_icon: icon("", 84),
          m_up: loader("", { width: 150, height: 60 }).shownOn("m_button", "up"),
          m_down: loader("", { width: 150, height: 60 }).shownOn("m_button", "selected"),
        },
      ),
      m_red: tabReddot(),
      m_button: controller("up", "selected"),
    },
  ).setup((tab) => void Object.assign(tab, { mode: "radio", pressScale: 1 })),
  UIButton,
);

/**
 * Day 2 chosen gives the item "day2_1", not chosen "day2_0". The day goes into the name unchecked,
 * so it must be one for which a picture exists. The pictures are looked up under a name of their
 * own and not under `PACKAGE`.
 */
export const dayPicture = (day: number, chosen: 0 | 1): string =>
  itemURL("VQActivitySanRiLianChongView", `day${day}_${chosen}`);

/**
 * The bar's 844 is the ground's 924 less 40 on either side, so it reaches from edge to edge of the
 * words above it.
 */
export const UI_VQActivityDailyRechargeView = component(
  PACKAGE,
  "VQActivityDailyRechargeView",
  activityScreen({
    today: ground(
      "inset",
      { layout: "column", width: 924, height: 176, gap: 12, padding: [20, 40] },
      {
        words: row(
          { fillX: true, justify: "between" },
          { m_sum: heading("今天已充 {count} 元"), m_hint: note() },
        ),
        m_bar: progressBar("gold", { width: 844, height: 40 }),
      },
    ),
    m_list: entryList(),
  }),
);
export type UI_VQActivityDailyRechargeView = UI<typeof UI_VQActivityDailyRechargeView>;

/**
 * `m_login` and `m_recharge` are two copies of one panel, each with its own state, and both have
 * to be filled again when another day is chosen. The great prize has its own progress and claim
 * button and doesn't hang on the chosen day.
 */
export const UI_VQActivitySanRiLianChongView = component(
  PACKAGE,
  "VQActivitySanRiLianChongView",
  activityScreen({
    m_dayList: list(GiftDay, {
      layout: "row",
      width: 936,
      height: 144,
      gap: 14,
      padding: [10, 16],
    }),
    m_login: DayPanel,
    m_recharge: DayPanel,
    m_sum: note("今天已充 {count} 元"),
    title: sectionTitle("连充三天"),
    great: ground(
      "inset",
      { layout: "row", width: 924, height: 210, gap: 24, padding: [16, 30] },
      {
        words: lines({ name: heading("大礼"), m_progress: note() }),
        m_rewardList: rewardList({ side: 132 }),
        m_claim: claimButton(),
      },
    ),
    room: spacer(),
  }),
);
export type UI_VQActivitySanRiLianChongView = UI<typeof UI_VQActivitySanRiLianChongView>;

/** The sacrifice: the altar below the moon, what has answered, its levels and its exchange. */
import {
  column,
  component,
  controller,
  group,
  holder,
  list,
  loader,
  row,
  stack,
  transition,
  type UI,
  UIButton,
} from "../../../engine";
import {
  banner,
  bodyOnDark,
  caption,
  chip,
  dim,
  emptyList,
  entrance,
  heading,
  icon,
  inset,
  itemCell,
  labelled,
  note,
  part,
  plaque,
  priceButton,
  progressBar,
  reddot,
  roundButton,
  screen,
  smallNote,
  tabReddot,
  tabs,
  widget,
  windowFrame,
} from "./VQCommon";
import { claimRow } from "./VQCommon/rewardRows";
import { turning } from "./VQCommon/showcase";
import { deck, deckTabs, goodsGrid, placeScreen, sheetOverDeck } from "./VQEquip/frames";

const PACKAGE = "VQSacrifice";
/**
 * Used by the main view alone; the pages shown in it do not refer to the picture.
 */
const ALTAR_URL = "dynamic/ui/uibg/sacrifice-altar.png";

/**
 * The tabs count from 0 and m_c1 from 1, so a page is its tab plus one: the gifts are m_tab2 and
 * page 3. They are two controllers, and whoever answers a tab must turn m_c1 as well. Nothing here
 * is bound to page 0. m_loadPos is an empty place of full size for the page's view. m_t0 has only
 * `to` values: at its end the deck stays 240 lower and the top and title 260 higher, until
 * something sets them back. Its targets m_top and m_pageTitle are not declared here and must be
 * names that placeScreen gives.
 */
export const UI_VQSacrificeMainView = component(
  PACKAGE,
  "VQSacrificeMainView",
  placeScreen("祭祀", ALTAR_URL, {
    /** The gifts are read from paper; the other pages bring their own ground. */
    m_giftSheet: sheetOverDeck({ top: 340, height: undefined }, {}).shownOn("m_c1", 3),
    m_loadPos: group({ inset: 0 }, {}),
    m_deck: deck({
      tabs: deckTabs("m_tab", { m_tab0: "祭祀", m_tab1: "兑换", m_tab2: "礼包" }),
    }),
    /** 1 the altar, 2 the exchange, 3 the gifts. */
    m_c1: controller(4),
    /** Clears the stage for what comes. */
    m_t0: transition([
      { target: "m_deck", duration: 0.3, to: { offsetY: 240 }, ease: "cubicOut" },
      { target: "m_top", duration: 0.3, to: { offsetY: -260 }, ease: "cubicOut" },
      { target: "m_pageTitle", duration: 0.3, to: { offsetY: -260 }, ease: "cubicOut" },
    ]),
  }),
);
export type UI_VQSacrificeMainView = UI<typeof UI_VQSacrificeMainView>;

/**
 * Every button starts with the title for one draw, whatever its place in the row, so the code that
 * fills the view must set the titles of the second and third. Three of them take 3 * 316 + 2 * 18
 * = 984 and still fit a width of 1080. m_c3 belongs to each button by itself: the stock may reach
 * for one draw and fall short for a hundred.
 */
const lotteryButton = (kind: "blue" | "primary") =>
  priceButton(
    "祭祀1次",
    { kind, width: 316, height: 150 },
    {
      /** The stock falls short, or reaches. */
      m_c3: controller(2),
    },
  );

/** One draw, several, and with a full purse a hundred (`m_c1` 2). */
const lotteryButtons = () => ({
  m_lotteryBtn0: lotteryButton("blue"),
  m_lotteryBtn1: lotteryButton("primary"),
  m_lotteryBtn2: lotteryButton("primary").shownOn("m_c1", 2),
});

/**
 * The parts are stacked by number: the item ends at 140, the bar runs from 146 to 170, and the
 * label from 172 to 214, the full height. A change to one height moves the others. The item takes
 * no touch, so that a press on it counts for the whole button and not for the item. The label's
 * {count} and {total} both have to be supplied.
 */
const ScoreButton = widget(
  "ScoreButton",
  stack(
    { width: 150, height: 214, opaque: true },
    {
      m_item: itemCell(140).with({ centerX: 0, top: 0, touchable: false }),
      m_bar: progressBar("gold", { width: 150, height: 24, centerX: 0, top: 146 }),
      m_title: labelled("darkChip", "{count}/{total}", { centerX: 0, top: 172, height: 42 }),
      m_red: reddot().with({ right: -4, top: -8 }),
    },
  ),
);

/** A kind of sacrifice, to be chosen. */
const selector = (title: string, page: number) =>
  widget(
    "Selector",
    stack(
      { width: 210, height: 196, opaque: true },
      {
        m_light: part("light", { centerX: 0, centerY: -20, width: 250, height: 250 }).shownOn(
          "m_button",
          "down",
          "selected",
        ),
        m_bg: part("medal", { centerX: 0, top: 0, width: 140, height: 140 }),
        m_icon: icon("", 108, { centerX: 0, top: 16 }).on("m_button", { up: { alpha: 0.45 } }),
        m_title: labelled("darkChip", title, { centerX: 0, bottom: 0, height: 50 }),
        m_lock: icon("dynamic/sign/lock.png", 64, { right: 18, top: 0 }).shownOn("m_c1", 1),
        m_red: tabReddot({ right: 24, top: -4 }),
        m_button: controller("up", "down", "selected", "disabled"),
        /** Open or locked. */
        m_c1: controller(2),
      },
    ),
    UIButton,
  ).selects("m_c2", page);

/** Without the quality's name, since the lingbao of the odds have other ones for it. */
const qualityStar = () => part("star", { width: 48, height: 48 });

/**
 * The members read as one sentence, "再 N 必得 ★ …", so their order is the order of the words and
 * must not be changed for the layout's sake. The ground has an inset and lies behind the words
 * instead of taking a place in the row. The star comes without a picture for its quality; the code
 * that fills the row sets it.
 */
const Guarantee = component(
  PACKAGE,
  "Guarantee",
  row(
    { height: 68, padding: [0, 28], gap: 10 },
    {
      ground: part("strip", { inset: 0 }),
      words: bodyOnDark("再"),
      m_count: bodyOnDark("", { color: "#FFE08A" }),
      must: bodyOnDark("必得"),
      m_quality: qualityStar(),
      m_what: bodyOnDark(""),
    },
  ),
);

/**
 * Scene and furniture are two groups so that m_t0 can fade the buttons and titles and leave
 * m_spine standing. The transition ends at alpha 0 and has no way back, so the furniture must be
 * restored before the next draw. m_c1 decides on the third lottery button and m_c2 on the chosen
 * selector, 0 or 1; the m_c1 inside a selector is a different one and means its lock. The two
 * selectors take 210 + 420 + 210 = 840, which leaves the middle free for the scene.
 */
export const UI_VQChaosSacrificeView = component(
  PACKAGE,
  "VQChaosSacrificeView",
  group(
    { inset: 0 },
    {
      scene: group(
        { centerX: 0, centerY: 0, width: 1080, height: 2160 },
        { m_spine: holder({ x: 540, y: 1300 }) },
      ),
      furniture: group(
        { inset: 0 },
        {
          m_title: plaque("", { centerX: 0, top: 210 }),
          m_score: ScoreButton.with({ left: 26, top: 220 }),
          m_btn_lv: entrance("等级与概率", "altar", undefined, { right: 46, top: 220 }),
          m_lv: chip("", "gold", { right: 56, top: 390 }),
          m_new: chip("新灵宝", "red", { right: 38, top: 196 }),
          foot: column(
            { left: 0, right: 0, bottom: 206, gap: 16 },
            {
              m_types: row(
                { gap: 420 },
                {
                  m_prop0: selector("混沌祭祀", 0),
                  m_prop1: selector("奇迹祭祀", 1),
                },
              ),
              m_desc: bodyOnDark("", { maxWidth: 960 }),
              m_list_desc: list(Guarantee, { layout: "row", gap: 16, scroll: false }),
              buttons: row({ gap: 18 }, lotteryButtons()),
            },
          ),
        },
      ),
      /** 1 two buttons, 2 three. */
      m_c1: controller(3),
      /** The kind of sacrifice, from 0. */
      m_c2: controller(2),
      m_t0: transition([
        { target: "furniture", duration: 0.3, to: { alpha: 0, offsetY: 60 }, ease: "cubicOut" },
      ]),
    },
  ),
);
export type UI_VQChaosSacrificeView = UI<typeof UI_VQChaosSacrificeView>;

/**
 * SacrificeSlot, slot() and ResultRow all reckon with this size. When it grows, the rows of the
 * list grow with it, but PLACES does not: its points would have to be moved apart by hand.
 */
const SLOT = { width: 236, height: 250 };

/** One result. `m_c1`: as it is, in fragments, with a number. */
export const SacrificeSlot = component(
  PACKAGE,
  "SacrificeSlot",
  stack(
    { ...SLOT, pivot: 0.5, opaque: true },
    {
      m_light: part("light", { centerX: 0, top: -60, width: 300, height: 300 }),
      body: stack(
        { inset: 0, pivot: 0.5 },
        {
          frame: stack(
            { centerX: 0, top: 0, width: 168, height: 168 },
            {
              m_frame: loader("", { inset: 0 }),
              m_icon: icon("", 128),
            },
          ),
          m_badge: labelled("darkChip", "", { right: 22, top: 128, height: 44 }).shownOn("m_c1", 2),
          m_chip: row(
            { centerX: 0, top: 122, gap: 4, pivot: 0.5 },
            {
              m_chipIcon: icon("", 62),
              m_num: caption("", { fontSize: 36 }),
            },
          ).shownOn("m_c1", 1),
          m_name: caption("", { centerX: 0, top: 186, maxWidth: SLOT.width - 6 }),
        },
      ),
      m_c1: controller(3),
      m_t0: transition([
        { target: "body", duration: 0.28, from: { scale: 0.3, alpha: 0 }, ease: "backOut" },
        { target: "m_light", duration: 0.5, from: { scale: 1.6 }, ease: "cubicOut" },
      ]),
      /** It falls to fragments. */
      m_t1: transition([
        { target: "frame", duration: 0.12, to: { scale: 0.86 }, ease: "cubicOut" },
        { at: 0.12, target: "frame", duration: 0.2, to: { scale: 1 }, ease: "backOut" },
        { at: 0.12, target: "m_chip", duration: 0.24, from: { scale: 0.2 }, ease: "backOut" },
      ]),
    },
  ),
);
export type SacrificeSlot = UI<typeof SacrificeSlot>;

/** The axis of the pattern, and its pairs: any number of results up to ten lies evenly. */
const PLACES = [
  [540, 570],
  [264, 710],
  [816, 710],
  [540, 850],
  [264, 990],
  [816, 990],
  [540, 1130],
  [264, 1270],
  [816, 1270],
  [540, 1410],
] as const;

/**
 * PLACES holds centres and the layout wants the upper left corner, so half a slot is taken off:
 * place 0 at (540, 570) gives x 540 - 118 = 422 and y 570 - 125 = 445. `at` must be 0 to 9.
 * Neighbours on the axis are 280 apart, which leaves 30 between slots 250 high. A slot starts
 * hidden, and the code that plays the draw shows as many as there are results.
 */
const slot = (at: number) =>
  SacrificeSlot.with({
    x: PLACES[at][0] - SLOT.width / 2,
    y: PLACES[at][1] - SLOT.height / 2,
    visible: false,
  });

/**
 * Three slots take 3 * 236 + 2 * 60 = 828 of the 960, and the 16 added to the height keep the rows
 * apart. A row has three slots even if fewer results are left: a hundred results make 33 full rows
 * and one with a single result, whose other two slots the filling code must hide.
 */
const ResultRow = component(
  PACKAGE,
  "ResultRow",
  row(
    { width: 960, height: SLOT.height + 16, gap: 60, justify: "center" },
    {
      m_item0: SacrificeSlot,
      m_item1: SacrificeSlot,
      m_item2: SacrificeSlot,
    },
  ),
);
export type ResultRow = UI<typeof ResultRow>;

/**
 * m_rays and m_light share the centre (540, 990), from -210 + 750 and 240 + 750, and 240 + 300 and
 * 690 + 300. This is also the middle of the pattern, halfway between 570 and 1410, so the three
 * must be moved together. m_c3 chooses between the ten slots and the list, and only the chosen one
 * needs filling. In m_t0 the second step begins at 0.2, when the first ends, and carries on from
 * scale 2.6 down to 2. m_foot hangs on the screen's bottom edge, while the middle is centred and
 * keeps its height of 2160.
 */
export const UI_VQSacrificeLotteryView = component(
  PACKAGE,
  "VQSacrificeLotteryView",
  screen({
    m_bg: dim(0.9),
    middle: group(
      { width: 1080, height: 2160, centerX: 0, centerY: 0 },
      {
        m_rays: part("rays", { x: -210, y: 240, width: 1500, height: 1500, pivot: 0.5 }),
        m_light: part("light", { x: 240, y: 690, width: 600, height: 600, pivot: 0.5 }),
        slots: group(
          { inset: 0 },
          {
            m_item0: slot(0),
            m_item1: slot(1),
            m_item2: slot(2),
            m_item3: slot(3),
            m_item4: slot(4),
            m_item5: slot(5),
            m_item6: slot(6),
            m_item7: slot(7),
            m_item8: slot(8),
            m_item9: slot(9),
          },
        ).shownOn("m_c3", 0),
        m_list: list(ResultRow, {
          x: 40,
          y: 420,
          width: 1000,
          height: 1120,
          padding: [20, 20],
          gap: 10,
          virtual: true,
        }).shownOn("m_c3", 1),
      },
    ),
    band: banner("灵宝应声", "reward", { left: 0, right: 0, centerY: -790 }).with({
      pivot: 0.5,
      touchable: false,
    }),
    m_foot: column(
      { left: 0, right: 0, bottom: 70, gap: 24 },
      {
        m_btns: row({ gap: 18 }, lotteryButtons()),
        m_btn_back: roundButton("back"),
      },
    ),
    m_c1: controller(3),
    /** The light stands behind what has come. */
    m_c2: controller(2),
    /** In the pattern, or in the list. */
    m_c3: controller(2),
    turn: turning("m_rays"),
    m_t0: transition([
      {
        target: "m_light",
        duration: 0.2,
        from: { scale: 0.3, alpha: 0 },
        to: { scale: 2.6, alpha: 1 },
        ease: "cubicOut",
      },
      { at: 0.2, target: "m_light", duration: 0.3, to: { scale: 2, alpha: 0.45 } },
    ]),
    /** For each draw. It is dark from the first on. */
    m_t1: transition([
      { target: "band", duration: 0.26, from: { scaleY: 0, alpha: 0 }, ease: "backOut" },
    ]),
  }),
);
export type UI_VQSacrificeLotteryView = UI<typeof UI_VQSacrificeLotteryView>;

/**
 * The state "open" has no entry for m_rowBg, so it keeps the plain look of the part. "chosen" is
 * the level being looked at; the one in force is marked by m_here, which is not bound to m_state,
 * since a level can be both or only one of them. The three conditions start empty and are filled
 * from outside.
 */
const LevelRow = component(
  PACKAGE,
  "LevelRow",
  stack(
    { width: 270, height: 220, opaque: true },
    {
      m_rowBg: part("row", { inset: 0 }).on("m_state", {
        chosen: { state: "selected" },
        locked: { state: "done" },
      }),
      words: column(
        { inset: 16, gap: 2, justify: "center" },
        {
          m_title: heading(""),
          m_cond0: note(),
          m_cond1: note(),
          m_cond2: note(),
        },
      ),
      m_here: chip("当前", "gold", { right: -6, top: -10 }),
      m_state: controller("open", "chosen", "locked"),
    },
  ),
);

/**
 * The chip lies in a stack with the item and not in the column, so it stays at the item's corner
 * however many lines the name below takes. Four cells of 140 fill exactly the 560 that YieldRow
 * has inside its padding; a wider cell would break its line of four.
 */
const YieldCell = component(
  PACKAGE,
  "YieldCell",
  column(
    { width: 140, gap: 6 },
    {
      cell: stack(
        { width: 120, height: 120 },
        { m_item: itemCell(120), m_new: chip("新", "red", { right: -12, top: -14, height: 40 }) },
      ),
      m_name: smallNote("", { maxWidth: 138, wrap: true, align: "center" }),
    },
  ),
);
export type YieldCell = UI<typeof YieldCell>;

/**
 * The inner list does not scroll, because the rows already lie in a scrolling list: a row is as
 * high as its cells need. With four columns, ten cells make three lines, and the last holds two,
 * placed from the left because of justify "start".
 */
const YieldRow = component(
  PACKAGE,
  "YieldRow",
  column(
    { width: 600, gap: 14, padding: [18, 20] },
    {
      ground: part("inset", { inset: 0 }),
      head: row(
        { fillX: true, gap: 12 },
        {
          m_quality: qualityStar(),
          m_title: heading("", { grow: 1 }),
          m_odds: heading(""),
        },
      ),
      m_list: list(YieldCell, {
        layout: "flow",
        columns: 4,
        justify: "start",
        fillX: true,
        lineGap: 12,
        scroll: false,
      }),
    },
  ),
);

/**
 * The levels on the left choose what the right column shows. m_locked and m_news are bound to no
 * controller, so the code that follows the choice must show or hide them for each level; m_list
 * grows and takes the room they leave. There is no button for raising the level, and the hint at
 * the bottom tells the player why. YieldCell appears twice, in m_list_new and within each
 * YieldRow, so both can be filled the same way.
 */
export const UI_VQSacrificeInfoView = component(
  PACKAGE,
  "VQSacrificeInfoView",
  windowFrame(
    { title: "祭祀等级" },
    {
      body: row(
        { fillX: true, grow: 1, gap: 24, align: "stretch" },
        {
          m_list_lv: list(LevelRow, { width: 296, padding: [14, 12], gap: 14, virtual: true }),
          right: column(
            { grow: 1, gap: 14 },
            {
              m_locked: inset(
                { fillX: true, padding: [18, 24], gap: 4 },
                { lockedTitle: heading("还差一点"), m_lack: note("", { maxWidth: 560 }) },
              ),
              m_news: inset(
                { fillX: true, padding: [18, 24], gap: 12 },
                {
                  newsTitle: heading("这一级新到的灵宝"),
                  m_list_new: list(YieldCell, { layout: "row", gap: 10, scroll: false }),
                },
              ),
              m_list: list(YieldRow, {
                fillX: true,
                grow: 1,
                gap: 14,
                padding: 4,
                virtual: true,
              }),
            },
          ),
        },
      ),
      hint: note("灵宝图鉴、等级和开服天数都够了，祭祀自己会升级"),
    },
  ),
);
export type UI_VQSacrificeInfoView = UI<typeof UI_VQSacrificeInfoView>;

/**
 * It brings its own sheet, where the gifts use the one in the main view. The purse has a single
 * icon and count, so it can show one currency for the whole grid.
 */
export const UI_VQSacrificeExchangeView = component(
  PACKAGE,
  "VQSacrificeExchangeView",
  group(
    { inset: 0 },
    {
      sheet: sheetOverDeck(
        { top: 300, height: undefined },
        {
          purse: row({ gap: 10 }, { m_icon: icon("", 60), m_count: heading("") }),
          m_list: goodsGrid({ virtual: true }),
        },
      ),
    },
  ),
);
export type UI_VQSacrificeExchangeView = UI<typeof UI_VQSacrificeExchangeView>;

/**
 * claimRow knows its own looks, and `follows` ties them to m_state: "next" takes "new", "claimed"
 * takes "done", and "later" has no entry and keeps the plain row. The names in `follows` must be
 * those of the controller in the last argument, so a state renamed in one place has to be renamed
 * in the other.
 */
const RewardRow = component(
  PACKAGE,
  "RewardRow",
  claimRow(
    { follows: { m_state: { next: "new", claimed: "done" } } },
    {
      m_title: heading(""),
      m_bar: progressBar("gold", { width: 200, height: 26, margin: [8, 0, 0, 0] }),
    },
    { m_state: controller("later", "next", "claimed") },
  ),
);
export type RewardRow = UI<typeof RewardRow>;

/**
 * Both tabs share one list, count and hint. Nothing but the tabs is tied to m_c1 here, so a change
 * of tab has to refill all three. m_empty starts hidden and must be shown when the list has no
 * rows. The list's inset of -6 and its padding of 6 cancel out: the rows keep their width, and
 * what sticks out of them by up to 6 is still inside the list.
 */
export const UI_VQSacrificeRewardView = component(
  PACKAGE,
  "VQSacrificeRewardView",
  windowFrame(
    { title: "祭祀奖励", height: 1400, gap: 20 },
    {
      tabs: tabs("m_c1", { m_tab0: "积分", m_tab1: "等级" }),
      m_count: heading(""),
      middle: stack(
        { fillX: true, grow: 1 },
        {
          m_list: list(RewardRow, { inset: -6, padding: 6, gap: 14, virtual: true }),
          m_empty: emptyList("都领完了").with({ visible: false }),
        },
      ),
      m_hint: note(""),
    },
  ),
);
export type UI_VQSacrificeRewardView = UI<typeof UI_VQSacrificeRewardView>;

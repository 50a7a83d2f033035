/** The dog's daily trip: setting out, the board, the fights on the way, and coming home. */
import {
  column,
  type Common,
  component,
  controller,
  group,
  holder,
  itemURL,
  list,
  loader,
  row,
  shape,
  stack,
  transition,
  type UI,
  UIButton,
} from "../../../engine";
import {
  banner,
  bodyOnDark,
  button,
  buttonRow,
  caption,
  chip,
  cost,
  dialogFrame,
  emptyList,
  entrance,
  ground,
  heading,
  headingOnDark,
  icon,
  lines,
  listRow,
  nameText,
  note,
  numberText,
  onDark,
  onPaper,
  paragraph,
  part,
  plaque,
  playerHead,
  priceButton,
  progressBar,
  rankList,
  rankPlace,
  reddot,
  rewardList,
  roundButton,
  screen,
  sign,
  stars,
  strip,
  tabs,
  titleText,
} from "./VQCommon";
import { claimRow } from "./VQCommon/rewardRows";
import { steadyPicture } from "./VQCommon/steadyPicture";
import { deck, deckTabs, goodsGrid, placeScreen, sheetOverDeck } from "./VQEquip/frames";

/**
 * Used both as the first argument of each component below and by travelArt for picture URLs, so
 * changing it affects both.
 */
const PACKAGE = "VQTravel";
/**
 * A direct path, not an item of the package. The folder is spelled with a small t, so it cannot be
 * built from PACKAGE where paths are case-sensitive.
 */
const ROAD = "dynamic/ui/VQtravel/road.png";

/**
 * Turns an item name into its URL in this package; the map cells use it for "tile" and "ring".
 */
export const travelArt = (name: string): string => itemURL(PACKAGE, name);

// Setting out.

const RouteItem = component(
  PACKAGE,
  "RouteItem",
  group(
    { width: 560, height: 800, opaque: true },
    {
      m_bg: loader("", { inset: 0 }),
      m_title: loader("", { centerX: 0, top: 44, width: 440, height: 110 }),
      m_desc: loader("", { centerX: 0, bottom: 36, width: 500, height: 100 }),
      lock: group(
        { inset: 0, touchable: false },
        {
          shade: shape("#06111A8C", { inset: 0, radius: 30 }),
          sign: sign("lock", 120, { centerX: 0, centerY: -20 }),
          m_need: caption("", { centerX: 0, centerY: 70 }),
        },
      ).shownOn("m_lock", 1),
      m_lock: controller(2),
    },
  ),
);
/**
 * Covers both uses of the card in TravelMainView: a row of the list and the single m_current. The
 * three pictures start with empty URLs, and page 1 of m_lock lays a shade, a lock and the m_need
 * text over them. That layer is not touchable, so it does not take taps meant for the card.
 */
export type RouteItem = UI<typeof RouteItem>;

/**
 * Measures 916 by 104, the same as the m_rank0 to m_rank2 holders in TravelMainView, so a row fits
 * one without scaling. The name takes the width left between the head and the score.
 */
export const RankRow = component(
  PACKAGE,
  "RankRow",
  row(
    { width: 916, height: 104, gap: 24, padding: [0, 30] },
    {
      ground: part("row", { inset: 0 }),
      place: rankPlace(),
      m_head: playerHead(84),
      m_name: heading("", { grow: 1 }),
      m_score: heading("", { color: onPaper.warning }),
    },
  ),
);
export type RankRow = UI<typeof RankRow>;

/**
 * m_c1 switches between the looping list of routes and the single m_current card. The list is 820
 * high from 250 and a card is 800, so a centred card would start at 250 + 10 = 260, which is where
 * m_current stands. The arrows, cost, start button and ranks are not bound to m_c1. In the ranks
 * panel the side padding leaves 1036 - 120 = 916, the width of a RankRow. Each place stacks a note
 * and a holder with no controller between them, so the code filling it decides which shows.
 */
export const UI_TravelMainView = component(
  PACKAGE,
  "TravelMainView",
  group(
    { inset: 0 },
    {
      m_list: list(RouteItem, {
        layout: "row",
        left: 0,
        right: 0,
        top: 250,
        height: 820,
        gap: 0,
        loop: true,
      }).shownOn("m_c1", 0),
      m_current: RouteItem.with({ centerX: 0, top: 260 }).shownOn("m_c1", 1),
      m_btn_left: roundButton("back", 104, { left: 24, top: 600 }),
      m_btn_right: roundButton("next", 104, { right: 24, top: 600 }),
      m_btn_help: roundButton("info", 84, { right: 30, top: 170 }),
      m_btn_week: entrance("本周见闻", "giftPack", undefined, { centerX: -350, top: 1090 }),
      m_btn_record: entrance("回忆", "book", undefined, { centerX: 350, top: 1090 }),
      actions: column(
        { centerX: 0, top: 1080, gap: 12 },
        {
          m_cost: cost({ dark: true }),
          m_btn_start: button("开始旅行", { size: "main" }),
        },
      ),
      ranks: column(
        { centerX: 0, bottom: 190, gap: 12, width: 1036, padding: [48, 60, 56, 60] },
        {
          ground: part("window", { inset: 0 }),
          m_btn_rank: heading("今天谁家的狗走得远"),
          rank0: stack(
            { width: 916, height: 104 },
            { m_none0: note(), m_rank0: holder({ width: 916, height: 104 }) },
          ),
          rank1: stack(
            { width: 916, height: 104 },
            { m_none1: note(), m_rank1: holder({ width: 916, height: 104 }) },
          ),
          rank2: stack(
            { width: 916, height: 104 },
            { m_none2: note(), m_rank2: holder({ width: 916, height: 104 }) },
          ),
        },
      ),
      /** Choosing a route, on the way. */
      m_c1: controller(2),
    },
  ),
);
export type UI_TravelMainView = UI<typeof UI_TravelMainView>;

/**
 * The name m_c1 is handed to tabs, which joins the two kinds of ranking to one page number. The
 * height is an explicit undefined: where options are merged by object spread, that replaces an
 * earlier value, while a missing key would keep it.
 */
export const UI_TravelRankView = component(
  PACKAGE,
  "TravelRankView",
  group(
    { inset: 0 },
    {
      sheet: sheetOverDeck(
        { top: 250, height: undefined },
        {
          head: stack(
            { fillX: true },
            {
              kinds: tabs("m_c1", { m_tab_day: "今日", m_tab_week: "本周" }),
              m_btn_reward: button("榜单奖励", {
                ...{ kind: "secondary", size: "row", right: 6, top: -8 },
              }),
            },
          ),
          m_ranks: rankList({ scoreTitle: "见闻" }),
        },
      ),
    },
  ),
);
export type UI_TravelRankView = UI<typeof UI_TravelRankView>;

/**
 * Takes the same top of 250 and undefined height as the rank page, so the sheet keeps its place
 * when the tab changes.
 */
export const UI_TravelShopView = component(
  PACKAGE,
  "TravelShopView",
  group(
    { inset: 0 },
    {
      sheet: sheetOverDeck({ top: 250, height: undefined }, { m_list: goodsGrid() }),
    },
  ),
);
export type UI_TravelShopView = UI<typeof UI_TravelShopView>;

// The board.

const CELL = 100;

/**
 * The tile is inset by 3, so it is 94 wide in a cell of 100 and neighbours stand 6 apart. The ring
 * has an inset of -3, making it 106 wide and reaching 3 into the cells around it. The icon box is
 * 80 by 80, moved up to leave room for the stars. m_selected and m_c1 are separate, so an empty
 * cell can be selected too.
 */
const TravelMapCell = component(
  PACKAGE,
  "TravelMapCell",
  group(
    { width: CELL, height: CELL, opaque: true },
    {
      tile: loader(travelArt("tile"), { inset: 3 }),
      ring: loader(travelArt("ring"), { inset: -3 }).shownOn("m_selected", 1),
      m_icon: loader("", { left: 10, right: 10, top: 2, bottom: 18 }),
      m_stars: stars(3, { side: 28, centerX: 0, bottom: -4 }).shownOn("m_c1", 1),
      /** Empty, an event. */
      m_c1: controller(2),
      m_selected: controller(2),
    },
  ),
);
export type TravelMapCell = UI<typeof TravelMapCell>;

/**
 * With cells of 100 and no gaps, the declared 600 by 500 board holds 6 columns and 5 rows. m_list
 * and m_effect share the origin 0, 0, so the cell in column 2, row 1, counted from 0, starts at
 * (200, 100) for both. Effects must go inside m_board to scale with the cells, and m_effect is not
 * touchable so that the cells below still get taps. The pivot of 0.5 makes the board scale about
 * its centre.
 */
export const UI_TravelMap = component(
  PACKAGE,
  "TravelMap",
  group(
    { width: 1040, height: 800 },
    {
      m_ground: loader("", { inset: 0, fill: "stretch" }),
      /** In the cells' own measure; the view scales it to fit. */
      m_board: group(
        { x: 0, y: 0, width: 600, height: 500, pivot: 0.5 },
        {
          m_list: list(TravelMapCell, {
            layout: "flow",
            scroll: false,
            gap: 0,
            lineGap: 0,
            x: 0,
            y: 0,
          }),
          m_effect: holder({ x: 0, y: 0, touchable: false }),
        },
      ),
      m_btn_left: roundButton("back", 84, { left: -6, bottom: -30 }),
      m_btn_right: roundButton("next", 84, { right: -6, bottom: -30 }),
      m_count: strip("", { centerX: 0, bottom: -18 }),
    },
  ),
);
export type UI_TravelMap = UI<typeof UI_TravelMap>;

/**
 * The fill is inset by 4, giving 34 by 28 inside the 42 by 36 groove. The two are separate shapes,
 * so hiding m_fill leaves an empty groove and the bar keeps its length.
 */
const PowerCell = component(
  PACKAGE,
  "PowerCell",
  stack(
    { width: 42, height: 36 },
    {
      groove: shape("#0A1620", { inset: 0, radius: 8 }),
      m_fill: shape("#FFC53D", { inset: 4, radius: 5 }),
    },
  ),
);

/**
 * The number of cells is not fixed here. Ten of them take 10 × 42 + 9 × 4 = 456, the width of m_hp
 * in TravelProp, which stands one row above; other counts make the bar longer or shorter and push
 * m_num along.
 */
export const UI_TravelPowerBar = component(
  PACKAGE,
  "TravelPowerBar",
  row(
    { gap: 10 },
    {
      title: bodyOnDark("脚力"),
      m_list: list(PowerCell, { layout: "row", gap: 4, scroll: false, touchable: false }),
      m_num: bodyOnDark("", { width: 64, color: onDark.value }),
      m_btn_add: roundButton("add", 64),
    },
  ),
);
export type UI_TravelPowerBar = UI<typeof UI_TravelPowerBar>;

/**
 * m_att and m_speed are templates: set their value, not the whole text, or the label in front is
 * lost. Their fixed width of 140 keeps the row still as the numbers change.
 */
export const UI_TravelProp = component(
  PACKAGE,
  "TravelProp",
  row(
    { gap: 16 },
    {
      title: bodyOnDark("体力"),
      m_hp: progressBar("jade", { width: 456, height: 42 }),
      m_btn_add: roundButton("add", 64),
      m_att: bodyOnDark("力气 {value}", { color: onDark.value, width: 140 }),
      m_speed: bodyOnDark("速度 {value}", { color: onDark.value, width: 140 }),
    },
  ),
);
export type UI_TravelProp = UI<typeof UI_TravelProp>;

/**
 * Built on UIButton, so the bar and the box act as one button. m_red is a child of the box and can
 * be switched without touching the bar.
 */
export const UI_TravelProgress = component(
  PACKAGE,
  "TravelProgress",
  row(
    { gap: 12, opaque: true },
    {
      m_bar: progressBar("gold", { width: 240, height: 40 }),
      box: stack(
        { width: 96, height: 96 },
        { m_box: sign("giftPack", 84), m_red: reddot("dot", 28) },
      ),
    },
  ),
  UIButton,
);
export type UI_TravelProgress = UI<typeof UI_TravelProgress>;

/**
 * Fixes the size argument of entrance at 100 so that the foot's icons match. The type of name is
 * taken from sign's first parameter, so a key that sign does not accept fails to compile.
 */
const footButton = (title: string, name: Parameters<typeof sign>[0], options?: Common) =>
  entrance(title, name, 100, options);

/**
 * Positions are fixed and depend on each other. The head needs 36 of padding, rows of 84 + 68 + 68
 * and two gaps of 6, exactly its 268, and ends at 428. The map runs from 440 to 1240 and its
 * arrows hang 30 lower, to 1270, above the event box at 1290. That box stops 270 from the bottom,
 * 20 above the foot of 250. m_glow and m_btn_stroll share the centre 606: 426 + 180 and 446 + 160.
 * A taller row or map means moving what lies below it.
 */
export const UI_TravelGameView = component(
  PACKAGE,
  "TravelGameView",
  group(
    { inset: 0 },
    {
      m_place: loader("", { inset: 0, fill: "cover", bleed: true }),
      head: ground(
        "deck",
        { left: 22, right: 22, top: 160, height: 268, padding: [18, 28], gap: 6 },
        {
          first: row(
            { fillX: true, height: 84, gap: 12 },
            {
              title: bodyOnDark("今日见闻"),
              m_score: headingOnDark("0", { fontSize: 52, color: onDark.value, minWidth: 90 }),
              m_scoreChange: headingOnDark("", { color: onDark.gain, minWidth: 80, grow: 1 }),
              m_progress: UI_TravelProgress,
            },
          ),
          second: row({ fillX: true, height: 68 }, { m_prop: UI_TravelProp }),
          third: row({ fillX: true, height: 68 }, { m_power: UI_TravelPowerBar }),
        },
      ),
      m_map: UI_TravelMap.with({ centerX: 0, top: 440 }),
      event: ground(
        "storyBox",
        { left: 22, right: 22, top: 1290, bottom: 270, padding: 0 },
        {
          m_event: holder({ fillX: true, grow: 1 }),
          m_none: stack(
            { inset: 0, touchable: false },
            { words: paragraph("小黄东闻闻，西看看。\n放他去溜达一圈吧。", { align: "center" }) },
          ),
        },
      ),
      m_mustDo: chip("拦路的事，先把它办了", "red", { centerX: 0, top: 1262, alpha: 0 }),
      foot: group(
        { left: 0, right: 0, bottom: 0, height: 250 },
        {
          ground: part("deck", { inset: 0, bleed: "bottom" }),
          m_btn_back: roundButton("back", 104, { left: 24, top: 62 }),
          m_btn_bag: footButton("行囊", "bag", { left: 152, top: 40 }),
          cancel: group(
            { left: 272, top: 32, width: 150, height: 180, touchable: true },
            {
              m_btn_cancel: footButton("绕开", "swap", { centerX: 0, top: 8 }),
              m_delIcon: icon("", 44, { left: 8, top: 0 }),
              m_delNum: numberText("", { right: 10, top: 4, fontSize: 38 }),
              m_delUp: numberText("", {
                centerX: 0,
                top: -40,
                fontSize: 40,
                color: onDark.gain,
              }).shownOn("m_del", 1),
              m_delDown: numberText("", {
                centerX: 0,
                top: -40,
                fontSize: 40,
                color: onDark.lacking,
              }).shownOn("m_del", 2),
            },
          ),
          m_glow: part("light", {
            left: 426,
            top: -20,
            width: 360,
            height: 260,
            alpha: 0.5,
            touchable: false,
          }),
          m_btn_stroll: button("溜达", { left: 446, top: 52, width: 320, height: 124 }),
          m_btn_auto: footButton("自动", "auto", { right: 146, top: 40 }),
          m_btn_home: footButton("回家", "home", { right: 24, top: 40 }),
        },
      ),
      /** The points for walking around: as before, more, fewer. */
      m_del: controller(3),
      m_t_score: transition([
        {
          target: "m_scoreChange",
          duration: 0.2,
          from: { alpha: 0, offsetY: 20 },
          ease: "backOut",
        },
        { target: "m_scoreChange", at: 0.9, duration: 0.2, to: { alpha: 0, offsetY: -20 } },
      ]),
      m_t_switch: transition([
        {
          target: "m_event",
          duration: 0.22,
          from: { alpha: 0, offsetY: 40 },
          to: { alpha: 1, offsetY: 0 },
          ease: "cubicOut",
        },
      ]),
      m_t_mustDo: transition([
        {
          target: "m_mustDo",
          duration: 0.2,
          from: { alpha: 0, scale: 0.7 },
          to: { alpha: 1, scale: 1 },
          ease: "backOut",
        },
        { target: "m_mustDo", at: 1.8, duration: 0.3, to: { alpha: 0 } },
      ]),
    },
  ),
);
/**
 * m_del page 0 shows neither change number, page 1 shows m_delUp and page 2 m_delDown; both stand
 * in the same spot. m_mustDo starts at alpha 0 and is seen only through m_t_mustDo, which brings
 * it in over 0.2, starts fading at 1.8 and ends invisible at 2.1. m_t_score likewise ends with
 * m_scoreChange at alpha 0, after 1.1. m_t_switch gives both start and end values, so playing it
 * again after a new event is put into m_event always finishes fully shown and in place.
 */
export type UI_TravelGameView = UI<typeof UI_TravelGameView>;

// What is met: shown in the box under the board.

const eventFrame = { left: 0, right: 0, top: 0, bottom: 0 };

/**
 * The fixed width of 250 sets the columns, as the list in TravelBattle adds no gap: the second
 * property starts at 250 and the third at 500.
 */
const PropLine = component(
  PACKAGE,
  "PropLine",
  row({ width: 250, gap: 12 }, { m_name: note(), m_value: heading() }),
);

/**
 * eventFrame pins all four sides to 0, so the layout takes the size of the box it is put in. The
 * figure keeps 300 and the words take the rest. m_hint, m_props and m_rewards have no controller,
 * so unused ones have to be emptied or hidden by the code that fills them.
 */
export const UI_TravelBattle = component(
  PACKAGE,
  "TravelBattle",
  row(
    { ...eventFrame, padding: [20, 40], gap: 36 },
    {
      who: stack(
        { width: 300, height: 400 },
        {
          light: part("light", { inset: -30, alpha: 0.35 }),
          m_icon: holder({ centerX: 0, bottom: 60, width: 260, height: 270 }),
        },
      ),
      words: column(
        { grow: 1, gap: 14, align: "start" },
        {
          m_title: heading("", { fontSize: 46 }),
          m_props: list(PropLine, { layout: "row", gap: 0, scroll: false }),
          m_hint: paragraph("", { fontSize: 34 }),
          m_rewards: rewardList({ side: 112 }),
          m_btn: button("上前", { size: "middle" }),
        },
      ),
    },
  ),
);
export type UI_TravelBattle = UI<typeof UI_TravelBattle>;

/**
 * Button and requirement form one column, so the note stays under its own button. Two options with
 * the list's gap of 12 take 2 × 216 + 12 = 444, three take 672.
 */
const Option = component(
  PACKAGE,
  "Option",
  column(
    { gap: 4 },
    {
      m_btn: button("", { kind: "secondary", width: 216, height: 110 }),
      m_need: note("", { fontSize: 30 }),
    },
  ),
);

/**
 * Serves events with several answers through m_list and those with a single step through m_btn. No
 * controller picks between them, nor between m_rewards and the m_gain text, so what an earlier
 * event left showing must be reset when the same instance is filled again.
 */
export const UI_TravelInvestigation = component(
  PACKAGE,
  "TravelInvestigation",
  row(
    { ...eventFrame, padding: [24, 40], gap: 32 },
    {
      m_icon: loader("", { width: 230, height: 230 }),
      words: column(
        { grow: 1, gap: 20, align: "start" },
        {
          m_title: heading("", { fontSize: 46 }),
          m_story: paragraph("", { fontSize: 38 }),
          gains: row(
            { gap: 20 },
            {
              m_rewards: rewardList({ side: 112 }),
              m_gain: heading("", { color: onPaper.gain }),
            },
          ),
          m_list: list(Option, { layout: "row", gap: 12, scroll: false }),
          m_btn: button("看看去", { size: "middle" }),
        },
      ),
    },
  ),
);
export type UI_TravelInvestigation = UI<typeof UI_TravelInvestigation>;

/**
 * m_bg starts with a picture already set, so only the title must be given.
 */
export const UI_TravelNone = component(
  PACKAGE,
  "TravelNone",
  column(
    { ...eventFrame, justify: "center", gap: 20 },
    {
      m_bg: loader(travelArt("xjmh_icon3"), { width: 190, height: 190 }),
      m_title: heading("", { fontSize: 44 }),
    },
  ),
);
export type UI_TravelNone = UI<typeof UI_TravelNone>;

// The window.

export const UI_TravelView = component(
  PACKAGE,
  "TravelView",
  placeScreen("旅行", ROAD, {
    m_main: UI_TravelMainView.shownOn("m_page", 0),
    m_rank: UI_TravelRankView.shownOn("m_page", 1).late(),
    m_shop: UI_TravelShopView.shownOn("m_page", 2).late(),
    m_game: UI_TravelGameView.shownOn("m_page", 3).late(),
    foot: group(
      { left: 0, right: 0, bottom: 0, height: 170 },
      {
        deck: deck({
          tabs: deckTabs("m_c1", { m_tab0: "出门", m_tab1: "排行", m_tab2: "商店" }),
        }),
      },
    ).shownOn("m_page", 0, 1, 2),
    /** The pages of the tabs, and the board. */
    m_page: controller(4),
  }),
);
/**
 * m_page holds 0 for the main page, 1 for ranks, 2 for the shop and 3 for the board. The foot is
 * bound to 0, 1 and 2, which leaves the bottom free for the board's own buttons on page 3. The
 * tabs work on m_c1, a different controller, and nothing in this layout ties the two together: a
 * tab change has to be carried over to m_page in code. Pages 1 to 3 are marked late, while m_main
 * is not.
 */
export type UI_TravelView = UI<typeof UI_TravelView>;

// Talents.

const TalentRow = component(
  PACKAGE,
  "TalentRow",
  listRow(
    { width: 808, height: 150 },
    {
      words: lines({ m_name: heading(), m_desc: note() }),
      m_value: heading("", { width: 150, align: "right" }),
      m_btn_less: roundButton("less", 84),
      m_points: heading("0", { width: 50, align: "center" }),
      m_btn_more: roundButton("more", 84),
    },
  ),
);
/**
 * The points sit between the two round buttons in a fixed width of 50, so the buttons do not shift
 * when the number gains a digit.
 */
export type TalentRow = UI<typeof TalentRow>;

/**
 * The list pads its rows by 6 on each side, so the 808 of a TalentRow becomes 820, the width of
 * the stage above. In the stage the dog's holder starts at 380 - 44 - 240 = 96, below the top edge
 * of the route plaque at 16. m_left is a template that takes left.
 */
export const UI_TravelPropAddView = component(
  PACKAGE,
  "TravelPropAddView",
  dialogFrame(
    { title: "教他几样本事" },
    {
      stage: stack(
        { width: 820, height: 380 },
        {
          m_view: loader("", { inset: 0 }),
          m_dog: holder({ centerX: 0, bottom: 44, width: 240, height: 240 }),
          m_route: plaque("", { centerX: 0, top: 16 }),
        },
      ),
      m_left: heading("还能教 {left} 样"),
      m_list: list(TalentRow, { gap: 12, scroll: false, padding: 6 }),
      m_cost: cost(),
      foot: buttonRow({
        m_btn_auto: button("他自己挑", { kind: "secondary", size: "pair" }),
        m_btn_go: button("出发", { size: "pair" }),
      }),
    },
  ),
);
export type UI_TravelPropAddView = UI<typeof UI_TravelPropAddView>;

// Coming home.

export const UI_TravelEndView = component(
  PACKAGE,
  "TravelEndView",
  screen({
    m_bg: steadyPicture("dynamic/ui/VQtravel/home.png", { fromTop: true }),
    banner: banner("到家门口了", "reward", { left: 0, right: 0, top: 150, touchable: false }),
    m_dog: holder({ centerX: 0, top: 650, width: 320, height: 320 }),
    words: column(
      { centerX: 0, top: 1060, width: 960, height: 640, gap: 28, padding: [70, 40, 40, 40] },
      {
        ground: part("window", { inset: 0 }),
        m_score: heading("今天的见闻 {score}", { fontSize: 46 }),
        m_grown: note(),
        m_rewards: rewardList({ side: 144, maxWidth: 860 }),
        m_empty: note("两手空空，心情挺好。"),
        m_hint: note("进了家门，今天就不再出去了", { color: onPaper.main }),
      },
    ),
    foot: buttonRow(
      {
        m_btn_on: button("再走走", { kind: "secondary", width: 380, height: 144 }),
        m_btn_meal: priceButton("吃饱再走", { kind: "secondary", width: 380, height: 144 }),
        m_btn_home: button("回家", { width: 380, height: 144 }),
      },
      { centerX: 0, top: 1750, fillX: false, width: 960 },
    ),
  }),
);
/**
 * The panel runs from 1060 to 1700, and the buttons start 50 below it. Its side padding leaves 960
 * - 80 = 880, enough for rewards limited to 860. m_rewards and m_empty are not bound to a
 * controller, so the code that fills the view has to show one and hide the other.
 */
export type UI_TravelEndView = UI<typeof UI_TravelEndView>;

/**
 * The title's 150 and up to 580 of rewards come to 730, leaving 78 of the 808 for the row's own
 * spacing.
 */
const RecordRow = component(
  PACKAGE,
  "RecordRow",
  listRow(
    { width: 808, height: 190 },
    { m_title: heading("", { width: 150 }), m_rewards: rewardList({ maxWidth: 580, side: 112 }) },
  ),
);

/**
 * Page 0 of m_c1 shows the list and page 1 the empty message, so the page must be set along with
 * the number of rows. A row and its gap take 204, so four fit whole in the 988 inside the padding
 * and a fifth is cut off, as 5 × 190 + 4 × 14 = 1006.
 */
export const UI_TravelRecordView = component(
  PACKAGE,
  "TravelRecordView",
  dialogFrame(
    { title: "回忆", titleKey: "m_title" },
    {
      m_list: list(RecordRow, {
        width: 820,
        height: 1000,
        padding: 6,
        gap: 14,
        virtual: true,
      }).shownOn("m_c1", 0),
      m_empty: emptyList("行囊还是空的", "走着走着就有了").shownOn("m_c1", 1),
      m_c1: controller(2),
    },
  ),
);
export type UI_TravelRecordView = UI<typeof UI_TravelRecordView>;

/**
 * The width of 808 plus the list's padding of 6 on both sides gives the 820 of m_list in
 * TravelWeekView.
 */
const WeekRow = component(PACKAGE, "WeekRow", claimRow({ width: 808 }, { m_title: heading() }));

/**
 * There is no empty state here, unlike the record view: with no rows the list area just stays
 * blank under the score.
 */
export const UI_TravelWeekView = component(
  PACKAGE,
  "TravelWeekView",
  dialogFrame(
    { title: "本周见闻" },
    {
      m_score: heading("这条路上已有 {score}"),
      m_list: list(WeekRow, { width: 820, height: 1160, padding: 6, gap: 14, virtual: true }),
    },
  ),
);
export type UI_TravelWeekView = UI<typeof UI_TravelWeekView>;

// A fight on the way.

const Fighter = component(
  PACKAGE,
  "Fighter",
  column(
    { width: 460, gap: 16 },
    {
      m_name: nameText(),
      m_hp: progressBar("jade", { width: 400, height: 48 }),
      shadow: part("light", { centerX: 0, bottom: -45, width: 300, height: 90, color: "#0C1A24" }),
      m_pos: holder({ width: 420, height: 480 }),
      m_hit: titleText("", { centerX: 0, top: 160, alpha: 0, fontSize: 88 }),
      m_t0: transition([
        {
          target: "m_hit",
          duration: 0.16,
          from: { alpha: 0, scale: 0.6, offsetY: 0 },
          to: { alpha: 1, scale: 1 },
          ease: "backOut",
        },
        { target: "m_hit", at: 0.3, duration: 0.4, to: { alpha: 0, offsetY: -90 } },
      ]),
    },
  ),
);
/**
 * m_hit is invisible at rest and appears through m_t0: it pops in over 0.16, holds until 0.3, then
 * rises 90 and fades by 0.7. The first step sets offsetY back to 0 because the last one leaves it
 * at -90; without that, the next hit would start too high. Set the text before playing.
 */
export type Fighter = UI<typeof Fighter>;

/**
 * The fighters are 460 wide with centres at -250 and 250, so 500 - 460 = 40 stays free between
 * them. m_result starts at alpha 0 and m_t_result leaves it at 1, so the banner stays once played,
 * and its text must be set first because it starts empty. Each Fighter holds its own m_t0, so hits
 * on both sides can play at the same time.
 */
export const UI_VQTravelCombatView = component(
  PACKAGE,
  "VQTravelCombatView",
  screen({
    m_bg: loader("", { inset: 0, fill: "cover" }),
    m_round: plaque("", { centerX: 0, top: 250 }),
    m_dog: Fighter.with({ centerX: -250, centerY: 40 }),
    m_foe: Fighter.with({ centerX: 250, centerY: 40 }),
    m_result: banner("", "win", { left: 0, right: 0, centerY: -430, alpha: 0, touchable: false }),
    m_say: nameText("", { centerX: 0, centerY: 400 }),
    m_btn_skip: button("跳过", { kind: "blue", centerX: 0, bottom: 170 }),
    tail: strip("赢一场，他的力气就长一点", { centerX: 0, bottom: 80 }),
    m_t_result: transition([
      {
        target: "m_result",
        duration: 0.25,
        from: { alpha: 0, scale: 0.6 },
        to: { alpha: 1, scale: 1 },
        ease: "backOut",
      },
    ]),
  }),
);
export type UI_VQTravelCombatView = UI<typeof UI_VQTravelCombatView>;

/*
 * Lays out the draw activities: card board, wheel, tower, chests, five-day road and square rings,
 * with the dialogs that belong to them. Most pages put their own board on `drawStage` and the draw
 * buttons in its foot. Boards with many places compute them from an index and spread the result
 * into the tree as numbered members, so code can reach a place by its number. Because
 * `Object.fromEntries` forgets exact keys, a key type beside each such table restores them by a
 * cast, and type and count must be changed together. Pages and transitions describe the states;
 * running them in the right order is left to the code behind the pages.
 */
import {
  column,
  component,
  controller,
  group,
  holder,
  list,
  loader,
  row,
  shape,
  spacer,
  stack,
  transition,
  type UI,
  UIButton,
} from "../../../../engine";
import { DECK } from "../VQActivity";
import {
  button,
  buttonRow,
  caption,
  chip,
  colours,
  dialogFrame,
  emptyList,
  entrance,
  heading,
  headingOnDark,
  icon,
  itemCell,
  lines,
  listRow,
  nameText,
  note,
  noteOnDark,
  pageSheet,
  paragraph,
  part,
  progressBar,
  purchaseButton,
  reddot,
  rewardList,
  sectionTitle,
  separator,
  tabReddot,
} from "../VQCommon";
import {
  ART,
  DrawAlone,
  DrawMany,
  DrawOnce,
  drawFoot,
  drawStage,
  LightCell,
  MilestoneCell,
  PACKAGE,
  skipTick,
} from "./stage";

export type { DrawButton, DrawStage, LightCell, MilestoneCell } from "./stage";

/**
 * Counts from 0, so `range(3)` is 0, 1, 2 and `range(0)` is empty.
 */
const range = (count: number) => Array.from({ length: count }, (_, at) => at);

// The carnival: a board of twelve cards, and the last prize above them.

/** `m_c1`: a great prize; `m_c2`: the light is on it; `m_c3`: closed, opened. */
const Item = component(
  PACKAGE,
  "Item",
  group(
    { width: 204, height: 224, pivot: 0.5 },
    {
      light: part("light", { inset: -60 }).shownOn("m_c2", 1),
      m_face: group(
        { inset: 0, pivot: 0.5 },
        {
          closed: loader(`${ART}/cardClosed.png`, { inset: 0 }).shownOn("m_c3", 0),
          opened: loader(`${ART}/cardOpen.png`, { inset: 0 }).shownOn("m_c3", 1),
          m_item: itemCell(144).with({ centerX: 0, centerY: -4 }),
          m_mark: chip("大奖", "gold", { centerX: 0, bottom: 6, height: 42 }).shownOn("m_c1", 1),
        },
      ),
      ring: part("cellRing", { inset: -6, touchable: false }).shownOn("m_c2", 1),
      m_effect: loader("", { centerX: 0, centerY: 0, width: 10, height: 10, touchable: false }),
      m_red: reddot(),
      m_c1: controller(2),
      m_c2: controller(2),
      m_c3: controller(2),
      m_t0: transition([
        { target: "m_face", duration: 0.16, to: { scaleX: 0 }, ease: "cubicIn" },
        { target: "m_face", at: 0.16, label: "turned" },
        { target: "m_face", at: 0.16, duration: 0.28, from: { scaleX: 0 }, ease: "backOut" },
      ]),
      /** Dealt anew. */
      m_t1: transition([
        { target: "m_face", duration: 0.3, from: { scale: 0.2, alpha: 0 }, ease: "backOut" },
      ]),
    },
  ),
);
/**
 * Exported under another name than the constant it comes from. In `m_t0` the face narrows to
 * nothing at 0.16, where the label `turned` fires, and opens again until 0.44. That label is the
 * moment to switch `m_c3`: earlier or later the change from closed to open card would be seen.
 */
export type CardCell = UI<typeof Item>;

/**
 * Must list the same twelve numbers that the table below produces; the cast there hides any
 * difference from the compiler.
 */
type CardKeys = `m_${101 | 102 | 103 | 104 | 105 | 106 | 107 | 108 | 109 | 110 | 111 | 112}`;
/**
 * Four cards a row, 212 apart across and 230 down, which leaves 8 and 6 between cards of 204 by
 * 224. Index 5 becomes `m_106` in column 1 and row 1, at x = 80 + 212 = 292 and y = 328 + 230 =
 * 558. The last card ends at 920 and 1012, inside the board of 1000 by 1080.
 */
const cards = Object.fromEntries(
  range(12).map((at) => [
    `m_${101 + at}`,
    Item.with({ x: 80 + (at % 4) * 212, y: 328 + Math.floor(at / 4) * 230 }),
  ]),
) as Record<CardKeys, typeof Item>;

/**
 * A function, so both views below get a tree of their own. The last prize is the same card cell at
 * a zoom of 0.82, so it has the same pages and turning motion as the twelve. Goal and bar start at
 * 262, to the right of it.
 */
const carnival = () =>
  drawStage({
    board: group(
      { centerX: 0, centerY: 150, width: 1000, height: 1080 },
      {
        ground: loader(`${ART}/board.png`, { inset: 0 }),
        m_big: Item.with({ x: 66, y: 124, zoom: 0.82 }),
        m_goal: headingOnDark("", { x: 262, y: 162, width: 400 }),
        m_alsoWon: rewardList({ side: 84, padding: 0, right: 98, y: 132 }),
        m_bar: progressBar("gold", {
          x: 262,
          y: 226,
          width: 640,
          height: 44,
          titleType: "valueAndMax",
        }),
        ...cards,
      },
    ),
    foot: drawFoot({ m_one: DrawOnce, m_all: DrawMany }),
  });

export const UI_VQActivityHuanLeShiKeView = component(
  PACKAGE,
  "VQActivityHuanLeShiKeView",
  carnival(),
);
export type UI_VQActivityHuanLeShiKeView = UI<typeof UI_VQActivityHuanLeShiKeView>;
/**
 * Same members as the view above under a second component name, so code written for one fits the
 * other.
 */
export const UI_VQActivityHuanLeShiKe2View = component(
  PACKAGE,
  "VQActivityHuanLeShiKe2View",
  carnival(),
);

/**
 * Six rewards a row at 112 take 672 before gaps, within the width of 820; further ones wrap to a
 * new row.
 */
const GiftPoint = component(
  PACKAGE,
  "GiftPoint",
  column(
    { width: 820, gap: 10, align: "start" },
    { m_title: heading(), m_rewards: rewardList({ side: 112, columns: 6, justify: "start" }) },
  ),
);
/**
 * The list grows with its entries up to 900 and scrolls from there, so the button below stays
 * within reach.
 */
export const UI_VQActivityHuanLeShiKe2TipsView = component(
  PACKAGE,
  "VQActivityHuanLeShiKe2TipsView",
  dialogFrame(
    { title: "翻牌说明" },
    {
      m_text: paragraph("", { fillX: true }),
      m_list: list(GiftPoint, { width: 830, maxHeight: 900, gap: 24 }),
      m_btn_chances: button("下一张的概率", { kind: "secondary", size: "pair" }),
    },
  ),
);
export type UI_VQActivityHuanLeShiKe2TipsView = UI<typeof UI_VQActivityHuanLeShiKe2TipsView>;

// The wheel: sixteen prizes round a disc.

const WHEEL = { side: 1000, radius: 393, cell: 136 };
type WheelKeys = `m_cell${0 | 1 | 2 | 3 | 4 | 5 | 6 | 7 | 8 | 9 | 10 | 11 | 12 | 13 | 14 | 15}`;
/**
 * Cells are numbered clockwise from the top, so a light that runs through rising numbers runs
 * clockwise.
 */
const wheelCells = Object.fromEntries(
  range(16).map((at) => {
    // A sixteenth of a full circle for each cell: 22.5 degrees, so cell 4 is a quarter turn on.
    const turn = (at * Math.PI) / 8;
    // A cell is placed by its upper left corner, so half its size is taken off here: (1000 - 136)
    // / 2 = 432 puts a cell in the very middle.
    const middle = (WHEEL.side - WHEEL.cell) / 2;
    // Sine goes with x and the negative cosine with y because y grows downwards and the count
    // starts at the top. Cell 0 lies at 432, 39, cell 4 at 825, 432 and cell 8 at 432, 825. The
    // farthest edge is 825 + 136 = 961, still inside the 1000.
    const place = {
      x: middle + Math.sin(turn) * WHEEL.radius,
      y: middle - Math.cos(turn) * WHEEL.radius,
    };
    return [`m_cell${at}`, LightCell.with(place)];
  }),
) as Record<WheelKeys, typeof LightCell>;

/**
 * As large as the list that shows it, 400 by 88, so one entry fills the window at a time. Icon,
 * gap, name and paddings add up to 384.
 */
const ShowcaseCell = component(
  PACKAGE,
  "ShowcaseCell",
  row(
    { width: 400, height: 88, gap: 14, padding: [0, 20] },
    {
      ground: part("strip", { inset: 0 }),
      m_icon: icon("", 80),
      m_name: loader("", { width: 250, height: 70 }),
    },
  ),
);

/**
 * The disc is a group of 2 by 2 in the middle of the wheel, so turning it turns the picture about
 * that point. The picture is offset by -259 and -329, which puts the axis 260 from its left edge
 * and 330 from its top, not in the middle of its 590 height. `m_mask` is almost transparent and
 * starts hidden; once shown it takes touches in place of the members listed before it.
 */
export const UI_VQActivityZhuanPanView = component(
  PACKAGE,
  "VQActivityZhuanPanView",
  drawStage({
    wheel: group(
      { centerX: 0, centerY: 130, width: WHEEL.side, height: WHEEL.side },
      {
        track: loader(`${ART}/track.png`, { inset: 0 }),
        m_disc: group(
          { centerX: 0, centerY: 0, width: 2, height: 2, pivot: 0.5, touchable: false },
          { face: loader(`${ART}/disc.png`, { x: -259, y: -329, width: 520, height: 590 }) },
        ),
        ...wheelCells,
      },
    ),
    m_list_show: list(ShowcaseCell, {
      layout: "row",
      left: 36,
      top: 302,
      width: 400,
      height: 88,
      virtual: true,
      loop: true,
    }),
    m_skip: skipTick({ right: 36, top: 350 }),
    foot: drawFoot({ m_one: DrawOnce, m_ten: DrawMany }),
    m_mask: shape("#06111A01", { inset: 0, visible: false, touchable: true }),
  }),
);
export type UI_VQActivityZhuanPanView = UI<typeof UI_VQActivityZhuanPanView>;

// The tower: four floors, the great prize at the top.

/** As in the drawing: where the rooms of the floors begin, from the top one down. */
const FLOORS = [190, 450, 710, 970];
/** From the ground up, as the light goes. */
const CELLS_A_FLOOR = [4, 3, 2, 1];
/**
 * Ten keys for the 4 + 3 + 2 + 1 cells; a change to `CELLS_A_FLOOR` has to be matched here.
 */
type TowerKeys = `m_item${0 | 1 | 2 | 3 | 4 | 5 | 6 | 7 | 8 | 9}`;
/**
 * `up` counts from the ground while `FLOORS` is listed from the top, hence `3 - up`. A floor's
 * cells are spread evenly round x = 432, the place of a centred cell 136 wide. On the ground floor
 * the first lies at 432 - 1.5 * 186 = 153 and y = 970 + 52 = 1022. The second `map` runs over the
 * flattened list, so numbers go on from floor to floor: 0 to 3 on the ground, then 4 to 6, 7 and
 * 8, and 9 alone at the top, at 432, 242.
 */
const towerCells = Object.fromEntries(
  CELLS_A_FLOOR.flatMap((cells, up) =>
    range(cells).map((at) => ({
      x: 500 - 68 + (at - (cells - 1) / 2) * 186,
      y: FLOORS[3 - up] + 52,
    })),
  ).map((place, at) => [`m_item${at}`, LightCell.with(place)]),
) as Record<TowerKeys, typeof LightCell>;

/**
 * Floors are numbered from the top here, the other way round from the cells: floor 1 starts at 190
 * and holds `m_item9`, floor 4 starts at 970 and holds `m_item0` to `m_item3`. The light starts at
 * alpha 0, so it has to be faded in to be seen.
 */
const floorLight = (floor: 1 | 2 | 3 | 4) =>
  loader(`${ART}/floor${floor}.png`, {
    x: 0,
    y: FLOORS[floor - 1],
    width: 1000,
    height: 240,
    alpha: 0,
    touchable: false,
  });

/**
 * Shared by the tower and the chests. It reaches from 306 to 476, and both pages put the round or
 * layer name at 500, right below it.
 */
const milestones = () =>
  list(MilestoneCell, {
    layout: "row",
    centerX: 0,
    top: 306,
    width: 1040,
    height: 170,
    gap: 30,
    padding: [8, 10],
    justify: "center",
  });

/**
 * The floor lights come before the cells in the tree, so a lit floor shines behind its prizes and
 * does not cover them.
 */
export const UI_VQActivityLotteryPage = component(
  PACKAGE,
  "VQActivityLotteryPage",
  drawStage({
    tower: group(
      { centerX: 0, centerY: 88, width: 1000, height: 1240 },
      {
        ground: loader(`${ART}/tower.png`, { inset: 0 }),
        m_floor1: floorLight(1),
        m_floor2: floorLight(2),
        m_floor3: floorLight(3),
        m_floor4: floorLight(4),
        ...towerCells,
      },
    ),
    m_list: milestones(),
    m_round: nameText("", { left: 40, top: 500 }),
    m_btn_log: entrance("记录", "book", undefined, { right: 30, top: 520 }),
    m_skip: skipTick({ left: 40, top: 576 }),
    foot: drawFoot({ m_one: DrawOnce, m_ten: DrawMany }),
  }),
);
export type UI_VQActivityLotteryPage = UI<typeof UI_VQActivityLotteryPage>;

/**
 * `height: undefined` lets a line be as high as its text. List and empty notice lie in the same
 * stack, so one has to be hidden while the other is shown. The stack keeps at least 420 for the
 * notice and stops at 860, after which the list scrolls. A line of 808 and two paddings of 6 make
 * up the 820.
 */
export const UI_VQActivityDrawLogView = component(
  PACKAGE,
  "VQActivityDrawLogView",
  dialogFrame(
    { title: "记录" },
    {
      middle: stack(
        { width: 820, minHeight: 420, maxHeight: 860 },
        {
          m_list: list(
            component(
              PACKAGE,
              "LogLine",
              listRow(
                {
                  layout: "column",
                  width: 808,
                  height: undefined,
                  gap: 4,
                  padding: [18, 30],
                  align: "start",
                },
                { m_time: note(), m_text: paragraph("", { fillX: true }) },
              ),
            ),
            { fillX: true, fillY: true, gap: 10, padding: 6, virtual: true },
          ),
          m_empty: emptyList("还没有记录"),
        },
      ),
    },
  ),
);
export type UI_VQActivityDrawLogView = UI<typeof UI_VQActivityDrawLogView>;

// The cellar: two shelves of chests.

const ChestCell = component(
  PACKAGE,
  "ChestCell",
  group(
    { width: 240, height: 300, pivotX: 0.5, pivotY: 1 },
    {
      m_light: part("light", { left: -40, right: -40, top: 20, height: 320 }).shownOn("m_c1", 1),
      m_spine: holder({ centerX: 0, bottom: 0, width: 10, height: 10, touchable: false }),
      m_item: itemCell(116).with({ centerX: 0, top: 6 }).shownOn("m_c1", 1),
      m_effect: loader("", { centerX: 0, centerY: 30, width: 10, height: 10, touchable: false }),
      m_ring: part("light", { left: -30, right: -30, top: 60, height: 280, alpha: 0 }),
      /** Closed, opened. */
      m_c1: controller(2),
      m_select: transition([
        { target: "m_ring", duration: 0.1, from: { alpha: 0 }, to: { alpha: 1 } },
        { target: "m_ring", at: 0.1, duration: 0.25, from: { alpha: 1 }, to: { alpha: 0 } },
        { duration: 0.1, to: { offsetY: -18 }, ease: "cubicOut" },
        { at: 0.1, duration: 0.22, from: { offsetY: -18 }, ease: "backOut" },
      ]),
      m_open: transition([
        { duration: 0.12, to: { scaleX: 1.12, scaleY: 0.9 } },
        { at: 0.12, duration: 0.36, from: { scaleX: 1.12, scaleY: 0.9 }, ease: "backOut" },
        {
          target: "m_item",
          at: 0.2,
          duration: 0.4,
          from: { scale: 0.2, offsetY: 120 },
          ease: "backOut",
        },
      ]),
      m_show: transition([{ duration: 0.34, from: { offsetY: -160, alpha: 0 }, ease: "backOut" }]),
    },
  ),
);
/**
 * The pivot is the middle of the lower edge, so the squash in `m_open`, wider by 1.12 and lower by
 * 0.9, leaves the chest standing on its shelf. Steps without a target move the chest itself. The
 * prize rises from 120 below between 0.2 and 0.6 but belongs to page 1 of `m_c1`, so that page
 * must be set by then or nothing is seen to come out. `m_show` lets the chest fall in from 160
 * above.
 */
export type ChestCell = UI<typeof ChestCell>;

type ChestKeys = `m_box${0 | 1 | 2 | 3 | 4 | 5 | 6 | 7}`;
/**
 * All eight start hidden at 0, 0. The page's code shows as many as a layer needs and gives them
 * their places, with `SHELVES` for the heights.
 */
const chests = Object.fromEntries(
  range(8).map((at) => [`m_box${at}`, ChestCell.with({ x: 0, y: 0, visible: false })]),
) as Record<ChestKeys, typeof ChestCell>;

/** The middle of the screen is its 0, 0: the shelves stand at 40 and 420 below it. */
export const SHELVES = [40, 420];

/**
 * `m_group` has no size and sits in the middle of the screen, so the chests' coordinates count
 * from there. `m_change` sinks the whole group by 220 and fades it out until 0.3, then brings it
 * back to its place by 0.35. The moment at 0.3, when nothing can be seen, is the one in which to
 * exchange the chests of one layer for those of the next.
 */
export const UI_VQActivityBaoXiangView = component(
  PACKAGE,
  "VQActivityBaoXiangView",
  drawStage({
    m_group: group(
      { centerX: 0, centerY: 0, width: 0, height: 0 },
      {
        ...chests,
      },
    ),
    m_change: transition([
      {
        target: "m_group",
        duration: 0.3,
        from: { offsetY: 0, alpha: 1 },
        to: { offsetY: 220, alpha: 0 },
        ease: "cubicIn",
      },
      { target: "m_group", at: 0.3, duration: 0.05, to: { offsetY: 0, alpha: 1 } },
    ]),
    m_list: milestones(),
    m_layer: nameText("", { left: 40, top: 500 }),
    m_btn_record: entrance("记录", "book", undefined, { right: 30, top: 470 }),
    m_skip: skipTick({ left: 40, top: 576 }),
    foot: drawFoot({ m_one: DrawOnce, m_rest: DrawMany }),
  }),
);
export type UI_VQActivityBaoXiangView = UI<typeof UI_VQActivityBaoXiangView>;

// The road of five days.

const STOPS = [
  [110, 270],
  [305, 140],
  [500, 262],
  [695, 130],
  [890, 240],
];
/**
 * The two controllers are independent: `m_button` says whether the day is being looked at, `m_c1`
 * how far it has come. So a locked day can be selected too, with its icon still darkened. `setup`
 * makes the button a radio button.
 */
const DayTab = component(
  PACKAGE,
  "DayTab",
  group(
    { width: 180, height: 190, pivot: 0.5 },
    {
      m_chosen: part("row", { left: 8, right: 8, top: -6, bottom: 10, state: "selected" }).shownOn(
        "m_button",
        "selected",
      ),
      m_icon: icon("", 112, { centerX: 0, top: 6 }).on("m_c1", {
        0: { tint: colours.inTheDark },
      }),
      m_title: chip("", "dark", { centerX: 0, bottom: 20, height: 46 }),
      m_red: tabReddot({ right: 30, top: 0 }),
      /** Locked, on sale, bought. */
      m_c1: controller(3),
      m_button: controller("up", "selected"),
    },
  ).setup((tab) => void Object.assign(tab, { mode: "radio" })),
  UIButton,
);
type DayKeys = `m_day${0 | 1 | 2 | 3 | 4}`;
/**
 * A stop names a point on the road and the tab is laid round it, so 90 and 92 are taken off: stop
 * 0 at 110, 270 gives a tab at 20, 178. `selects` ties each tab to the page of `m_day` with its
 * own index, which is why that controller needs as many pages as there are stops.
 */
const days = Object.fromEntries(
  STOPS.map(([x, y], at) => [
    `m_day${at}`,
    DayTab.with({ x: x - 90, y: y - 92 }).selects("m_day", at),
  ]),
) as Record<DayKeys, typeof DayTab>;
type LineKeys = `m_line${0 | 1 | 2 | 3 | 4}`;
/** By a day that is bought. */
const DayTick = component(
  PACKAGE,
  "DayTick",
  stack(
    { width: 56, height: 56, visible: false, touchable: false },
    {
      rim: shape("#0C1A24", { inset: 0, radius: 28 }),
      face: shape("#2F9580", { inset: 5, radius: 23 }),
      sign: icon("dynamic/sign/tick.png", 40),
    },
  ),
);
/**
 * Sits in the upper right corner of its tab: for stop 0 it runs from 144 to 200, and the tab of
 * 180 that starts at 20 ends at 200 as well. It starts hidden and is not touchable, so a press on
 * it does not stop the tab below from being chosen.
 */
const ticks = Object.fromEntries(
  STOPS.map(([x, y], at) => [`m_line${at}`, DayTick.with({ x: x + 34, y: y - 92 })]),
) as Record<LineKeys, typeof DayTick>;

/**
 * The road comes after the paper in the tree and reaches down to 790 + 400 = 1190, lapping 80 over
 * the paper at 1110. The paper's upper padding of 120 starts the heading at 1230, clear of the
 * road. On page 0 of `m_c1` a plus button stands in the gift's place; page 1 shows the chosen gift
 * and lets the player change it; page 2 keeps the gift but drops the change button and the
 * choices.
 */
export const UI_VQActivityBaoZangView = component(
  PACKAGE,
  "VQActivityBaoZangView",
  drawStage({
    paper: pageSheet(
      { top: 1110, height: undefined as never, gap: 24, padding: [120, 50, 0, 50] } as never,
      {
        m_station: heading("", { fontSize: 46 }),
        pack: row(
          { fillX: true, gap: 24, justify: "between" },
          {
            m_list: rewardList({ side: 136, maxWidth: 560 }),
            sale: column(
              { gap: 6 },
              {
                m_price: purchaseButton({ size: "row", width: 300 }),
                m_worth: row({ gap: 4 }, { counted: note("计入充值"), m_amount: note() }),
              },
            ),
          },
        ),
        line: separator(),
        big: row(
          { fillX: true, gap: 28 },
          {
            m_big: stack(
              { width: 168, height: 168 },
              {
                m_item: itemCell(160).shownOn("m_c1", 1, 2),
                m_btn_add: button(
                  "+",
                  { kind: "plain", width: 150, height: 150 },
                  { m_red: reddot() },
                ).shownOn("m_c1", 0),
              },
            ),
            words: lines(
              {
                m_bigTitle: heading("压轴大礼"),
                m_progress: note(),
                m_btn_change: button("换一份", { kind: "plain", size: "row" }).shownOn("m_c1", 1),
              },
              { align: "start", gap: 8 },
            ),
            m_btn_claim: button("领取大礼", { size: "middle" }, { m_red: reddot() }),
          },
        ),
        choices: sectionTitle("可挑的大礼").shownOn("m_c1", 0, 1),
        m_choices: rewardList({ side: 136 }).shownOn("m_c1", 0, 1),
        room: spacer(DECK - 40),
      },
    ),
    road: group(
      { centerX: 0, top: 790, width: 1000, height: 400 },
      { ground: loader(`${ART}/road.png`, { inset: 0 }), ...days, ...ticks, m_day: controller(5) },
    ),
    /** The great gift: none chosen, chosen, claimed. */
    m_c1: controller(3),
  }),
);
export type UI_VQActivityBaoZangView = UI<typeof UI_VQActivityBaoZangView>;

/**
 * The list allows a single selection, and a row's look follows its `m_button`, so choosing another
 * gift moves the mark without further code. Nothing is settled by the selection itself;
 * `m_btn_sure` is there to confirm it. The hint tells the player that the choice stays open until
 * the gift is claimed.
 */
export const UI_VQActivityBaoZangSelectView = component(
  PACKAGE,
  "VQActivityBaoZangSelectView",
  dialogFrame(
    { title: "选一份大礼" },
    {
      m_list: list(
        component(
          PACKAGE,
          "GiftChoice",
          listRow(
            { width: 808, height: 190, gap: 30, follows: { m_button: { selected: "selected" } } },
            {
              m_item: itemCell(140),
              words: lines({ m_title: heading(), m_note: note() }),
              m_button: controller("up", "selected"),
            },
          ),
          UIButton,
        ),
        { width: 820, gap: 14, padding: 6, selection: "single" },
      ),
      m_hint: note("五站都走到才能领，领之前都能换"),
      foot: buttonRow({ m_btn_sure: button("就它了", { size: "pair" }) }),
    },
  ),
);
export type UI_VQActivityBaoZangSelectView = UI<typeof UI_VQActivityBaoZangSelectView>;

// The ruins: three square rings of slabs.

const SLAB = 160;
/** Clockwise from the upper left corner: so many cells a side, the corner belonging to the next. */
const ringPlaces = (ring: number): [x: number, y: number][] => {
  // Steps from one corner to the next: 5, 3 and 1 for rings 0, 1 and 2. A side therefore shows one
  // cell more than this, six for the outer ring. A ring of 3 or above would give a negative count.
  const a = 5 - ring * 2;
  // Four sides of `a` cells each, with no corner counted twice: 20, 12 and 4 cells, together the
  // 36 of a full square of six by six.
  return range(4 * a).map((at) => {
    // Sides are 0 top, 1 right, 2 bottom and 3 left. Place 7 of the outer ring is side 1, step 2.
    const [side, step] = [Math.floor(at / a), at % a];
    // The walk goes right along the top, down the right, left along the bottom and up the left.
    // Place 7 gives 5, 2. Place 5 is step 0 of side 1 and gives 5, 0, the upper right corner,
    // which the top side stops short of.
    const [x, y] = [
      [step, 0],
      [a, step],
      [a - step, a],
      [0, a - step],
    ][side];
    // Adding `ring` moves a smaller square inwards, so ring 1 starts at 160, 160 and ring 2 fills
    // the four cells in the middle. Place 7 of the outer ring ends up at 800, 320.
    return [(x + ring) * SLAB, (y + ring) * SLAB];
  });
};

/** `m_c1`: leads inwards; `m_c2`: received; `m_c3`: left out; `m_c4`: selected. */
const RelicCell = component(
  PACKAGE,
  "RelicCell",
  stack(
    { width: SLAB, height: SLAB, pivot: 0.5 },
    {
      m_glow: part("light", { inset: -30, alpha: 0.8 }).shownOn("m_c1", 1),
      m_item: itemCell(134),
      m_kuang: part("cellRing", { inset: 8, alpha: 0 }),
      m_effect: holder({ centerX: 0, centerY: 0, width: 2, height: 2, touchable: false }),
      m_c1: controller(2),
      m_c2: controller(2),
      m_c3: controller(2),
      m_c4: controller(2),
      m_t0: transition([
        { target: "m_kuang", duration: 0.5, from: { alpha: 1 }, to: { alpha: 0 } },
        { target: "m_item", duration: 0.3, from: { scale: 1.12 }, ease: "cubicOut" },
      ]),
      m_t1: transition([
        { target: "m_item", duration: 0.4, to: { scale: 1.1 } },
        { target: "m_item", at: 0.4, duration: 0.4, from: { scale: 1.1 } },
      ]),
    },
  ),
);
/**
 * `m_t0` is a flash on arrival: the frame fades out over 0.5 while the item shrinks back from
 * 1.12. `m_t1` is one slow swell to 1.1 and back, ending at 0.8.
 */
export type RelicCell = UI<typeof RelicCell>;
/**
 * Unlike the tables above, this creates finished cells, 36 new ones per call, which the caller has
 * to add to `m_rings` itself. The result is read as ring first, then place clockwise from the
 * upper left corner. Cells of one ring share the name `item0`, `item1` or `item2`, so the name
 * tells the ring but not the place; keep the index for that.
 */
export const ringCells = () =>
  range(3).map((ring) =>
    ringPlaces(ring).map(([x, y]) => RelicCell.with({ x, y, name: `item${ring}` }).create()),
  );

/** It points downwards; `m_c1` is the side of the ring on which it stands. */
export const RelicArrow = component(
  PACKAGE,
  "RelicArrow",
  stack(
    { width: 70, height: 70, pivot: 0.5, touchable: false },
    {
      rim: shape("#0C1A24", { inset: 0, radius: 35 }),
      face: shape("#E24A32", { inset: 6, radius: 29 }),
      m_icon: icon("dynamic/sign/down.png", 52, { pivot: 0.5 }).on("m_c1", {
        1: { rotation: 90 },
        2: { rotation: 180 },
        3: { rotation: 270 },
      }),
      m_c1: controller(4),
    },
  ),
);
/**
 * The pages are numbered like the sides in `ringPlaces`, and a quarter turn per side keeps the
 * arrow pointing inwards: down on the top side, left on the right, up on the bottom and right on
 * the left.
 */
export type RelicArrow = UI<typeof RelicArrow>;

/**
 * The whole strip is the button, with the item to be had on the left and its price, icon over
 * count, on the right.
 */
const ExchangeCell = component(
  PACKAGE,
  "ExchangeCell",
  row(
    { width: 330, height: 116, gap: 10, padding: [0, 16] },
    {
      ground: part("strip", { inset: 0 }),
      m_item: itemCell(92),
      words: column(
        { align: "start", gap: 0 },
        { m_title: noteOnDark("换一份"), m_left: noteOnDark("", { fontSize: 30 }) },
      ),
      m_price: column({ gap: 0 }, { m_icon: icon("", 52), m_count: caption("") }),
    },
  ),
  UIButton,
);

/**
 * `m_rings` starts empty and is 960 square, exactly six slabs of 160, with a rim of 20 left on the
 * board. At the foot, two exchanges and their gap make 676 and are shifted 180 to the left; on a
 * width of 1080 they end at 698, while the draw button's group begins at 726. Making either wider
 * would bring them together.
 */
export const UI_VQYiJiDuoBaoView = component(
  PACKAGE,
  "VQYiJiDuoBaoView",
  drawStage({
    board: group(
      { centerX: 0, centerY: 50, width: 1000, height: 1000 },
      {
        ground: loader(`${ART}/relics.png`, { inset: 0 }),
        m_rings: group({ x: 20, y: 20, width: 960, height: 960 }, {}),
      },
    ),
    m_circle: nameText("", { left: 40, top: 310 }),
    m_cdTime: chip("", "red", { left: 40, top: 384, height: 50 }),
    prize: column(
      { left: 34, top: 446, gap: 2 },
      { m_showItem: itemCell(112), m_label: chip("清台礼", "gold", { height: 44 }) },
    ),
    m_btn_rank: entrance("拓印榜", "ranking", undefined, { right: 30, top: 300 }),
    m_skip: skipTick({ right: 30, top: 520 }),
    exchanges: row(
      { centerX: -180, bottom: DECK + 46, gap: 16 },
      { m_exchange0: ExchangeCell, m_exchange1: ExchangeCell },
    ),
    foot: group(
      { right: 24, bottom: DECK + 14, width: 330, height: 196 },
      { m_explore: DrawAlone.with({ zoom: 0.86, x: 0, y: 0 }) },
    ),
    /** The ring, or 3: on to the next cycle. */
    m_c1: controller(4),
  }),
);
export type UI_VQYiJiDuoBaoView = UI<typeof UI_VQYiJiDuoBaoView>;

/**
 * Offers two ways on from the middle of the rings, staying or moving to the next cycle, below the
 * text and rewards that the opener fills in.
 */
export const UI_VQYiJiDuoBaoEnterView = component(
  PACKAGE,
  "VQYiJiDuoBaoEnterView",
  dialogFrame(
    { title: "圈心到了" },
    {
      m_text: paragraph("", { fillX: true }),
      m_rewards: rewardList({ side: 144 }),
      foot: buttonRow({
        m_btn_continue: button("留下接着拓", { kind: "secondary", size: "pair" }),
        m_btn_enter: button("进下一环", { size: "pair" }),
      }),
    },
  ),
);
export type UI_VQYiJiDuoBaoEnterView = UI<typeof UI_VQYiJiDuoBaoEnterView>;

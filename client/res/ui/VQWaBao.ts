/** The treasure dig: its map, the ways to other maps, what lies in the ground, and its shop. */
import {
  column,
  component,
  controller,
  group,
  holder,
  list,
  loader,
  panel,
  row,
  shape,
  spacer,
  stack,
  transition,
  type UI,
  UIButton,
} from "../../../engine";
import {
  body,
  button,
  chip,
  cost,
  dialogFrame,
  entrance,
  ground,
  heading,
  headingOnDark,
  icon,
  inset,
  lines,
  listRow,
  note,
  noteOnDark,
  pageTitle,
  paragraph,
  part,
  plaque,
  progressBar,
  reddot,
  rewardList,
  roundButton,
  screen,
  stamp,
  titleText,
  windowFrame,
} from "./VQCommon";
import { Currency_1 } from "./VQMain/currency";
import { goodsList } from "./VQShop";

const PACKAGE = "VQWaBao";

/**
 * Takes the bare name, without folder or ending: digArt("a") gives "dynamic/dig/a.png". Nothing
 * here checks that the picture exists.
 */
export const digArt = (name: string): string => `dynamic/dig/${name}.png`;
export const propArt = (name: string): string => `dynamic/prop/${name}.png`;

/** The land around the map, and where the map's own 0, 0 lies in it. */
export const GROUND = { width: 2496, height: 2500 } as const;
/**
 * As wide as the ground but lower: it ends at 560 + 1368 = 1928 and leaves 572 of land beneath it.
 * To turn a point of the map into one of the ground, add x and y.
 */
export const MAP = { x: 0, y: 560, width: 2496, height: 1368 } as const;
/**
 * The foot of the view lies over the map panel, which reaches down to the screen's edge, so this
 * much of what is in the panel is covered at the bottom.
 */
export const DECK_HEIGHT = 210;

/** Bobs, so that it is seen from afar. */
const bob = (target: string) =>
  transition(
    [
      { target, duration: 0.8, to: { offsetY: -10 }, ease: "sineInOut" },
      { target, at: 0.8, duration: 0.8, to: { offsetY: 0 }, ease: "sineInOut" },
    ],
    { autoPlay: true, repeat: -1 },
  );

/** A little cell, as the editor shows it. Its origin is the diamond's upper corner. */
export const LittleGrid = component(
  PACKAGE,
  "LittleGrid",
  group({ width: 96, height: 48, touchable: false }, { m_face: loader("", { inset: -8 }) }),
);
/**
 * The face goes 8 beyond the cell on each side, 112 by 64 in all, so neighbouring cells overlap at
 * their edges and show no seam. The cell takes no touches itself.
 */
export type LittleGrid = UI<typeof LittleGrid>;

/**
 * The group and its two ground pictures have no size here, since plots differ; it has to be given
 * with the picture. m_ground and m_light both start at -12, -12 and must get the same size, or the
 * flash will not cover the plot. The places at 0, 0 are likewise only starting values.
 */
export const BigGrid = component(
  PACKAGE,
  "BigGrid",
  group(
    { opaque: false },
    {
      m_ground: loader("", { x: -12, y: -12, touchable: false }),
      m_holes: holder({ inset: 0, opaque: false, touchable: false }),
      m_light: loader("", { x: -12, y: -12, alpha: 0, touchable: false }),
      /** What stands in the middle of the plot: a box, a board, a well. */
      m_thing: loader("", { x: 0, y: 0, width: 190, height: 170, touchable: false }),
      m_sign: row(
        { x: 0, y: 0, gap: 8, pivot: 0.5, pivotAsAnchor: true },
        {
          m_id: chip("", "azure", { height: 46 }),
          m_bar: progressBar("gold", {
            width: 168,
            height: 36,
            titleType: "valueAndMax",
            touchable: false,
          }),
          m_btn_info: roundButton("info", 56),
        },
      ),
      m_bubble: stack(
        {
          x: 0,
          y: 0,
          width: 104,
          height: 104,
          pivotX: 0.5,
          pivotY: 1,
          pivotAsAnchor: true,
          touchable: false,
        },
        { bg: part("markBubble", { inset: 0 }), m_what: icon("", 64, { centerX: 0, top: 10 }) },
      ),
      bob: bob("m_bubble"),
      m_t0: transition([
        { target: "m_light", duration: 0.5, from: { alpha: 0 }, to: { alpha: 0.5 } },
        { target: "m_light", at: 0.5, duration: 0.5, to: { alpha: 0 } },
      ]),
    },
  ),
);
/**
 * Its x and y are read in different ways: m_sign is placed by its middle and m_bubble by the
 * middle of its lower edge, because their pivots serve as anchors, while m_thing goes by its upper
 * left corner. The bob moves offsetY and not y, so a bubble can be placed while it plays. m_t0 is
 * one flash, up to half strength and back to nothing within a second.
 */
export type BigGrid = UI<typeof BigGrid>;

/** The map's own treasure box: the well, and over it the price of the next wish. */
export const BoxGrid = component(
  PACKAGE,
  "BoxGrid",
  group(
    { width: 210, height: 330, pivotX: 0.5, pivotY: 1, pivotAsAnchor: true, opaque: false },
    {
      m_box: loader(propArt("well"), { centerX: 0, bottom: 0, width: 200, height: 230 }),
      m_bubble: component(
        PACKAGE,
        "WishBubble",
        stack(
          { centerX: 0, top: 0, width: 150, height: 128 },
          {
            bg: part("markBubble", { inset: 0 }),
            price: row(
              { centerX: 0, top: 22, gap: 2 },
              { m_icon: icon("", 66), m_need: heading("", { fontSize: 38 }) },
            ),
            m_red: reddot(),
          },
        ),
        UIButton,
      ),
      bob: bob("m_bubble"),
    },
  ),
);
/**
 * Placed by the middle of its foot, so x and y name the spot on which the well stands. The well
 * takes the lower 230 of 330 and the bubble the upper 128, so they overlap by 28. The bubble is a
 * button of its own, apart from the well's picture.
 */
export type BoxGrid = UI<typeof BoxGrid>;

/** The map itself, in its own measure. */
export const DigMap = component(
  PACKAGE,
  "DigMap",
  group(
    { width: MAP.width, height: MAP.height, opaque: true },
    {
      m_cells: holder({ inset: 0, opaque: false }),
      m_grids: holder({ inset: 0, opaque: false }),
      m_box: BoxGrid.with({ x: 0, y: 0 }),
      m_actors: holder({ inset: 0, opaque: false, touchable: false }),
      /** Where the upper corner of the first little cell lies. */
      m_start: holder({ x: 1488, y: 60, width: 0, height: 0 }),
    },
  ),
);
/**
 * The layers are in drawing order: cells, plots, the well, then the actors, who take no touches
 * and so do not block a tap on what is under them. m_start has no size and is read only for its
 * place. At 1488, 60 in the map it lies at 1488, 620 in the ground, once MAP.y is added.
 */
export type DigMap = UI<typeof DigMap>;

/** What a map has to give, shown on the way there. */
const TurnCard = component(
  PACKAGE,
  "TurnCard",
  group(
    { inset: 0, opaque: true },
    {
      m_bg: loader("", { inset: 0, bleed: true, fill: "cover" }),
      veil: shape("#06111A", { inset: 0, bleed: true, alpha: 0.45 }),
      words: column(
        { centerX: 0, centerY: 120, width: 900, gap: 34 },
        {
          m_title: titleText(""),
          m_words: headingOnDark("", { maxWidth: 860 }),
          m_list: rewardList({ side: 150 }),
          hint: noteOnDark("点一下就到"),
        },
      ),
      come: transition(
        [{ target: "words", duration: 0.36, from: { offsetY: 90, alpha: 0 }, ease: "cubicOut" }],
        { autoPlay: true },
      ),
    },
  ),
  UIButton,
);

/**
 * The panel with the map comes first and fills the screen, and the bars and signs are laid over
 * it, so they stay put while the map is dragged. An elasticDistance of 0 lets it be pulled no
 * further than its edge. The roof is the bottom bar turned by 180 degrees around its middle, which
 * leaves its place unchanged; at 166 it hangs 16 below the notch. m_turn comes last and hidden,
 * and covers even the deck when it is shown.
 */
export const UI_VQWaBaoView = component(
  PACKAGE,
  "VQWaBaoView",
  screen({
    night: shape("#0B1D2A", { inset: 0, bleed: true }),
    m_map: panel(
      group(GROUND, {
        m_ground: loader("", { x: 0, y: 0, ...GROUND, touchable: false }),
        m_field: DigMap.with({ x: MAP.x, y: MAP.y }),
      }),
      { inset: 0, direction: "both", bleed: true, elasticDistance: 0 },
    ),
    // It moves up behind a notch; the bar, being turned round, stays below.
    notch: shape("#0B2433", { left: 0, right: 0, top: 0, height: 150, bleed: "top" }),
    roof: part("bottomBar", {
      left: 0,
      right: 0,
      top: 0,
      height: 166,
      pivot: 0.5,
      rotation: 180,
    }),
    title: pageTitle("挖宝", { left: 32, top: 78, touchable: false }),
    costs: row(
      { right: 20, top: 82, gap: 28 },
      {
        m_cost0: Currency_1.with({ width: 240 }),
        m_cost1: Currency_1.with({ width: 240 }),
        m_cost2: Currency_1.with({ width: 240 }),
      },
    ),
    place: column(
      { centerX: 0, top: 186, gap: 6, touchable: false },
      {
        m_name: plaque(""),
        m_bar: progressBar("jade", { width: 420, height: 38, titleType: "percent" }),
      },
    ),
    foot: ground(
      "deck",
      {
        left: 0,
        right: 0,
        bottom: 0,
        height: DECK_HEIGHT,
        layout: "row",
        gap: 30,
        padding: [8, 40, 30, 30],
      },
      {
        m_btn_back: roundButton("back"),
        m_hint: headingOnDark("", { grow: 1, maxHeight: 110, wrap: true, fontSize: 36 }),
        m_btn_map: entrance("藏宝图", "map", 100, {}),
        m_btn_shop: entrance("挖宝铺", "shop", 100, {}),
      },
    ),
    m_turn: TurnCard.with({ visible: false }).late(),
  }),
);
export type UI_VQWaBaoView = UI<typeof UI_VQWaBaoView>;

/**
 * m_state picks what stands at the end of the row: the button on "open", a chip on "here", a stamp
 * on "done". On "locked" none of the three is seen, and follows has no entry for it or for "open".
 * The row is a button in itself, so a tap can land on it as well as on m_btn_go.
 */
const AreaRow = component(
  PACKAGE,
  "AreaRow",
  listRow(
    { height: 190, follows: { m_state: { here: "selected", done: "done" } } },
    {
      face: stack(
        { width: 250, height: 150 },
        {
          ground: part("plaque", { inset: -6 }),
          m_icon: loader("", { inset: 8, fill: "cover" }),
          m_red: reddot(),
        },
      ),
      words: lines(
        {
          m_title: heading(),
          m_bar: progressBar("gold", { width: 300, height: 36, titleType: "percent" }),
          m_note: note(""),
        },
        { gap: 6 },
      ),
      m_btn_go: button("前往", { kind: "secondary", size: "row" }).shownOn("m_state", "open"),
      here: chip("正在这里", "jade").shownOn("m_state", "here"),
      done: stamp("已挖完").shownOn("m_state", "done"),
      m_state: controller("open", "here", "done", "locked"),
    },
  ),
  UIButton,
);

/**
 * The list takes the height that is left in the window, at least 1000 high, and scrolls beyond
 * that. Its padding of 6 leaves 924 of the 936 for a row.
 */
export const UI_VQWaBaoAreaView = component(
  PACKAGE,
  "VQWaBaoAreaView",
  windowFrame(
    { title: "藏宝图", minHeight: 1000 },
    { m_list: list(AreaRow, { width: 936, grow: 1, padding: 6, gap: 14 }) },
  ),
);
export type UI_VQWaBaoAreaView = UI<typeof UI_VQWaBaoAreaView>;

/** A find that has a story. */
export const UI_VQWaBaoFindView = component(
  PACKAGE,
  "VQWaBaoFindView",
  dialogFrame(
    { title: "挖到了" },
    {
      stage: stack(
        { width: 820, height: 360 },
        {
          ground: part("plaque", { inset: 0 }),
          rays: part("rays", { width: 560, height: 560, centerX: 0, centerY: 0, pivot: 0.5 }),
          m_picture: loader("", { width: 270, height: 270, pivot: 0.5 }),
        },
      ),
      m_name: heading("", { fontSize: 46 }),
      m_word: paragraph("", { align: "center" }),
      m_list: rewardList({ side: 150 }),
      m_cost: cost(),
      m_btn_ok: button("", { size: "main" }),
      come: transition(
        [
          { target: "m_picture", duration: 0.45, from: { scale: 0.3 }, ease: "backOut" },
          { target: "rays", duration: 14, to: { rotation: 360 } },
        ],
        { autoPlay: true },
      ),
    },
  ),
);
/**
 * come starts by itself: the picture springs up from 0.3 of its size in 0.45 seconds while the
 * rays make one round in 14. It has no repeat, unlike bob, and a full turn ends where it began, so
 * the rays come to rest without a jump.
 */
export type UI_VQWaBaoFindView = UI<typeof UI_VQWaBaoFindView>;

/**
 * Six rewards fit on a line: the padding leaves 820 - 2 * 24 = 772, and six cells of 112 take 672,
 * so the five gaps between them have 100 to share. Larger cells need fewer columns.
 */
const LootRow = component(
  PACKAGE,
  "LootRow",
  inset(
    { width: 820, gap: 10, padding: [18, 24] },
    { m_title: heading("", { fontSize: 36 }), m_list: rewardList({ side: 112, columns: 6 }) },
  ),
);

/** What a plot may give. */
export const UI_VQWaBaoLootView = component(
  PACKAGE,
  "VQWaBaoLootView",
  dialogFrame(
    { title: "地里有什么" },
    { m_list: list(LootRow, { gap: 14, width: 820, scroll: false }), m_words: paragraph("") },
  ),
);
/**
 * m_list does not scroll, so it is as high as its rows and pushes m_words down. It suits a short
 * list of groups, since a long one makes the dialog taller.
 */
export type UI_VQWaBaoLootView = UI<typeof UI_VQWaBaoLootView>;

/**
 * The spacer takes the room between the words and the purse and so holds m_coins at the right
 * edge, however long the text is. The words promise new goods each week and must be changed along
 * with that rule.
 */
export const UI_VQWaBaoShopView = component(
  PACKAGE,
  "VQWaBaoShopView",
  windowFrame(
    { title: "挖宝铺" },
    {
      head: row(
        { width: 924, height: 76 },
        { words: body("龙收鳞，铺子收钱，每周换货。"), gap: spacer(), m_coins: Currency_1 },
      ),
      m_list: goodsList(),
    },
  ),
);
export type UI_VQWaBaoShopView = UI<typeof UI_VQWaBaoShopView>;

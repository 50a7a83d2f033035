/** The cabinet: the deck of the preset, and the bag that it is filled from. */
import {
  component,
  controller,
  group,
  holder,
  list,
  loader,
  row,
  shape,
  stack,
  transition,
  type UI,
} from "../../../../engine";
import {
  amountPicker,
  button,
  buttonRow,
  countdown,
  dialogFrame,
  emptyList,
  heading,
  inputField,
  itemCell,
  linkButton,
  measures,
  note,
  part,
  plaque,
  roundButton,
  strip,
  onPaper,
} from "../VQCommon";
import { deck, deckTabs, placeScreen, sheetOverDeck } from "../VQEquip/frames";
import { BagEntry, DeckCell, GRID, PACKAGE, piece } from "./parts";

/**
 * `m_loadPos` is an empty holder over the whole screen. It comes before `m_deck` and `m_warning`,
 * so whatever is put into it lies beneath both. The warning rests at 156, and only page 0 of
 * `m_tab` moves it to 1300: there the bag view has its row with the preset's name from 156 to 260,
 * which the strip would cover. It takes no touches, so a press on it reaches the cabinet. Page 0
 * of `m_full` hides it.
 */
export const UI_VQCollectionMainView = component(
  PACKAGE,
  "VQCollectionMainView",
  placeScreen("藏品", "dynamic/ui/uibg/curio-room.jpg", {
    m_loadPos: holder({ inset: 0 }),
    m_deck: deck({
      tabs: deckTabs("m_tab", { m_tab0: "展架", m_tab1: "天赋", m_tab2: "图鉴", m_tab3: "分解" }),
    }),
    /** At the foot of the cabinet, whose head has the preset's name. */
    m_warning: strip("", { centerX: 0, top: 156 })
      .with({ touchable: false })
      .on("m_tab", { 0: { top: 1300 } })
      .shownOn("m_full", 1, 2),
    /** 1: the bag is nearly full; 2: it is full. */
    m_full: controller(3),
  }),
);
export type UI_VQCollectionMainView = UI<typeof UI_VQCollectionMainView>;

/** The deck, in units of its cells. The view scales it to the cabinet. */
const Board = component(
  PACKAGE,
  "Board",
  group(
    { width: GRID, height: GRID, pivot: 0.5 },
    {
      m_cells: list(DeckCell, { layout: "flow", columns: 1, x: 0, y: 0, scroll: false }),
      m_items: holder({ inset: 0 }),
      m_lines: holder({ inset: 0 }),
      m_preview: group(
        { x: 0, y: 0, width: GRID, height: GRID, visible: false, touchable: false },
        {
          fill: shape("#A6E6C8", { inset: 4, radius: 18, alpha: 0.55 }).on("m_can", {
            no: { color: onPaper.warning },
            swap: { color: "#FFC53D" },
          }),
          m_can: controller("yes", "no", "swap"),
        },
      ),
    },
  ),
);

/**
 * `m_area` starts as a centred square of 20 within a box of 60, so a figure that is resized stays
 * in the middle and may grow to 60 either way before it leaves the box. `ground` comes first to
 * lie behind the figure and the name.
 */
const ShapeEntry = component(
  PACKAGE,
  "ShapeEntry",
  row(
    { width: 210, height: 96, gap: 18, padding: [0, 20], opaque: true },
    {
      ground: part("row", { inset: 0 }),
      m_shape: group(
        { width: 60, height: 60 },
        { m_area: shape("#54402D", { centerX: 0, centerY: 0, width: 20, height: 20, radius: 4 }) },
      ),
      m_name: heading("", { fontSize: 34 }),
    },
  ),
);
export type ShapeEntry = UI<typeof ShapeEntry>;

/**
 * Two places depend on this height: the sheet itself, and the list of shapes, whose lower edge
 * stands at 800 - 118 = 682 from the bottom. A taller sheet thus carries the list up by the same
 * amount.
 */
const SHEET = 800;

/**
 * The order of the children is the order of drawing: `m_shapePop` must follow `m_sheet` to open
 * over it, and `m_follow` stays last. `m_board` is one cell of 116 units until it is sized, and
 * has to be scaled into a place of 920: eight columns are 928 units, so the scale is about 0.99.
 * `back` covers the bag while `m_operate` is 1, yet takes no touches, so a piece let go there
 * still meets what lies below. `m_in` moves the sheet alone; the cabinet stands still.
 */
export const UI_VQCollectionBagView = component(
  PACKAGE,
  "VQCollectionBagView",
  group(
    { inset: 0 },
    {
      m_deckGroup: group(
        { width: 1080, height: 1220, centerX: 0, top: 156 },
        {
          preset: row(
            { centerX: 0, y: 0, height: 104, gap: 18 },
            {
              m_btn_left: roundButton("back", 88),
              m_btn_name: plaque("展架一", { minWidth: 400, height: 100 }).with({ opaque: true }),
              m_btn_right: roundButton("next", 88),
            },
          ),
          cabinet: group(
            { x: 20, y: 112, width: 1040, height: 1080 },
            {
              frame: loader("dynamic/ui/collection/cabinet.png", { inset: 0 }),
              place: group(
                { x: 60, y: 82, width: 920, height: 920 },
                { m_board: Board.with({ centerX: 0, centerY: 0 }) },
              ),
            },
          ),
        },
      ),
      m_sheet: sheetOverDeck(
        { height: SHEET, gap: 8 },
        {
          head: row(
            { fillX: true, height: 96, gap: 20, justify: "between" },
            {
              m_btn_shape: button("全部", { kind: "plain", size: "row" }),
              m_count: note(""),
              m_price: note(""),
              m_power: note(""),
              m_btn_prop: linkButton("属性"),
            },
          ),
          middle: stack(
            { fillX: true, grow: 1 },
            {
              m_bag: list(BagEntry, {
                layout: "row",
                gap: 12,
                virtual: true,
                inset: 0,
                padding: [14, 4],
                align: "start",
              }),
              m_empty: emptyList("箱子里还空着", "探宝、捉魂匣和神像会送来").shownOn(
                "m_isEmpty",
                1,
              ),
              back: stack(
                { inset: 0, touchable: false },
                { ground: part("inset", { inset: 0 }), words: heading("放到这里，收回箱子") },
              ).shownOn("m_operate", 1),
            },
          ),
          foot: row(
            { fillX: true, height: 100, gap: 20, justify: "between" },
            {
              m_hint: note("按住藏品往上拖"),
              m_btn_clear: button("全部收回", { kind: "secondary", size: "row" }),
              m_btn_fill: button("一键摆放", { size: "row" }),
            },
          ),
        },
      ),
      m_shapePop: group(
        { left: 60, bottom: SHEET - 118, width: 690, height: 480 },
        {
          ground: part("dropList", { inset: 0 }),
          m_shapes: list(ShapeEntry, {
            layout: "flow",
            columns: 3,
            inset: 20,
            gap: 12,
            lineGap: 12,
            scroll: false,
          }),
        },
      ).shownOn("m_pop", 1),
      /** Follows the finger, above all else. */
      m_follow: piece.with({ x: 0, y: 0, visible: false }),
      /** 1 while a placed piece is in the player's hand. */
      m_operate: controller(2),
      m_pop: controller(2),
      m_isEmpty: controller(2),
      m_in: transition([
        {
          target: "m_sheet",
          duration: 0.26,
          from: { offsetY: 80, alpha: 0 },
          ease: "cubicOut",
        },
      ]),
    },
  ),
);
export type UI_VQCollectionBagView = UI<typeof UI_VQCollectionBagView>;

/**
 * `m_amount` begins with a range of 1 to 99, so its `max` has to be set from the stock. Setting it
 * raises no event, because the picker reports only what the player changes; `m_have` and `m_saved`
 * need filling once by hand after that. With a `max` of 0 the value is clamped between 1 and 1,
 * and stays 1 with both round buttons grey, so a value of 1 is no proof that the player owns one.
 */
export const UI_VQCollectionSpeedUpView = component(
  PACKAGE,
  "VQCollectionSpeedUpView",
  dialogFrame(
    { title: "催一催" },
    {
      words: heading("这一格还在收拾"),
      m_time: countdown("还要 {time}"),
      m_item: itemCell(measures.cells.grid),
      m_have: note(""),
      m_amount: amountPicker(),
      m_saved: note(""),
      foot: buttonRow({ m_btn_use: button("使用", { size: "main" }) }),
    },
  ),
);
export type UI_VQCollectionSpeedUpView = UI<typeof UI_VQCollectionSpeedUpView>;

/**
 * The hint tells the player the limit that `maxLength` enforces, six in both; change them
 * together.
 */
export const UI_VQCollectionNameView = component(
  PACKAGE,
  "VQCollectionNameView",
  dialogFrame(
    { title: "展架改名" },
    {
      m_input: inputField({ hint: "最多六个字", maxLength: 6, fillX: true }),
      foot: buttonRow({ m_btn_ok: button("确定", { size: "pair" }) }),
    },
  ),
);
export type UI_VQCollectionNameView = UI<typeof UI_VQCollectionNameView>;

/*
 * Lays out the plate on which stones are arranged, the tip about a stone and the screen that shows
 * the plates in their order. Everything on the plate follows one grid: CELL and PITCH place the 49
 * cells of Pan, and cellsLong sizes the stones so that they match those cells once scaled by LAID.
 * The plate screen and the plate order both use Pan, so a change to the grid reaches both. Stones
 * are components of their own and not members of the plate screen, which offers the pan, a preview
 * holder and a drag area for them.
 */
import {
  column,
  component,
  controller,
  group,
  holder,
  list,
  loader,
  type Make,
  row,
  spacer,
  stack,
  transition,
  type UI,
  UIButton,
  type UILoader,
} from "../../../../engine";
import {
  button,
  colours,
  entrance,
  heading,
  headingOnDark,
  icon,
  note,
  onPaper,
  pageSheet,
  part,
  plaque,
  progressBar,
  reddot,
  sign,
  tabs,
  tipFrame,
  tipLine,
} from "../VQCommon";
import { deck, placeScreen } from "../VQEquip/frames";
import { DECK, middleTip, PACKAGE, placeOf, soulURL } from "./parts";

/**
 * Side of one cell as a laid stone covers it; the cell picture itself is drawn larger.
 */
const CELL = 76;
/**
 * Distance from the start of one cell to the start of the next, which leaves 99 - 76 = 23 between
 * neighbours. Turning a position on the pan into a column or row means dividing by this and not by
 * CELL.
 */
const PITCH = 99;
/** Cells of the drawing area along either side. */
const SIDE = 7;
/**
 * Side of the square plate picture. Half of it is taken from the centre to get the corner, so the
 * picture starts at x = 540 - 472 = 68 and y = 740 - 472 = 268.
 */
const PLATE = 944;
const PLATE_Y = 740;

/** Stones lie on the plate at this scale, and fill their cells exactly. */
const LAID = 0.9;
/**
 * Length of a stone before it is scaled down. Two cells cover 99 + 76 = 175 on the plate, so the
 * stone is made 175 / 0.9, about 194.4 long, and comes back to 175 when laid. The gap between the
 * cells is part of the stone, but none is added after its last cell.
 */
const cellsLong = (cells: number) => ((cells - 1) * PITCH + CELL) / LAID;

/** A stone of one shape: `m_c1` is its colour, `m_t0` its arrival. */
const stoneView = (shape: number, columns: number, rows: number) =>
  component(
    PACKAGE,
    `VQHQStone${shape + 1}`,
    group(
      { width: cellsLong(columns), height: cellsLong(rows), opaque: true },
      {
        m_icon: loader(soulURL(`stone/${shape}_1`), { inset: -8 / LAID, pivot: 0.5 }).on("m_c1", {
          1: { url: soulURL(`stone/${shape}_2`) },
          2: { url: soulURL(`stone/${shape}_3`) },
        }),
        flash: part("light", { inset: -60, quality: 5, alpha: 0, touchable: false }),
        m_c1: controller(3),
        m_t0: transition([
          { target: "m_icon", duration: 0.3, from: { scale: 1.35 }, ease: "backOut" },
          { target: "flash", duration: 0.5, from: { alpha: 0.9 } },
        ]),
      },
    ),
  );

/**
 * The arguments are the shape index, then columns and rows. The index counts from 0 and names the
 * pictures, while the component name counts from 1, so shape 0 is VQHQStone1 with the pictures
 * stone/0_1 to stone/0_3.
 */
export const VQHQStone1 = stoneView(0, 1, 1);
export const VQHQStone2 = stoneView(1, 2, 1);
export const VQHQStone3 = stoneView(2, 1, 2);
export const VQHQStone4 = stoneView(3, 2, 2);
export const VQHQStone5 = stoneView(4, 3, 1);
export const VQHQStone6 = stoneView(5, 1, 3);
/**
 * One type serves all six stones: they come from the same stoneView and so have the same members,
 * differing in size and pictures.
 */
export type StoneView = UI<typeof VQHQStone1>;

/**
 * Cells are numbered row by row from the upper left, so the cell at a column and row is m_bg
 * followed by row * 7 + column. As the keys are computed, the type knows them just as strings and
 * cannot catch a wrong number.
 */
const cells: Record<string, Make<UILoader>> = Object.fromEntries(
  Array.from({ length: SIDE * SIDE }, (_, at) => {
    // The picture is 84 wide for a cell of 76, hence the 4 taken off on either side. Cell 9 is
    // column 2 of row 1: its corner is (198, 99) and its picture starts at (194, 95).
    const [x, y] = [(at % SIDE) * PITCH, Math.floor(at / SIDE) * PITCH];
    return [`m_bg${at}`, loader(soulURL("cell"), { x: x - 4, y: y - 4, width: 84, height: 84 })];
  }),
);

/** The drawing area of the cells `m_bg0` to `m_bg48`; stones are laid over them. */
export const Pan = component(
  PACKAGE,
  "Pan",
  group(
    { x: 0, y: 0, width: SIDE * PITCH - PITCH + CELL, height: SIDE * PITCH - PITCH + CELL },
    { ...cells, m_preview: holder({ x: 0, y: 0, touchable: false }) },
  ),
);
/**
 * The pan is 7 * 99 - 99 + 76 = 670 along either side, since the last cell has no gap after it.
 * Its origin is the corner of cell 0, so stones placed in pan coordinates start at multiples of
 * PITCH.
 */
export type Pan = UI<typeof Pan>;

/** All stones of one shape in the bag: the picture, and how many. */
export const BagStone = component(
  PACKAGE,
  "BagStone",
  stack(
    { width: 144, height: 176, opaque: true },
    {
      bg: part("inset", { inset: 0 }),
      m_icon: icon("", 116, { centerX: 0, centerY: -14 }),
      m_count: heading("", { centerX: 0, bottom: 6, fontSize: 32 }),
    },
  ),
  UIButton,
);
export type BagStone = UI<typeof BagStone>;

/**
 * The three tabs pick the plate by colour, and the bag below holds one BagStone for a shape. While
 * m_drag is 1, m_drop covers the bag in the same stack and shows where to let go; it takes no
 * touches itself, and neither does m_dragArea, so they do not get in the way of the finger. PLATE
 * and PLATE_Y place the picture and its flash, while m_pan starts at the 0, 0 declared in Pan.
 * m_rise scales the picture but not the pan with its stones.
 */
export const UI_VQHQHunHuanView = component(
  PACKAGE,
  "VQHQHunHuanView",
  group(
    { inset: 0 },
    {
      m_bg: placeOf("soul-table"),
      table: group(
        { width: 1080, height: 2160, centerX: 0, centerY: 0 },
        {
          m_icon: loader("", {
            x: 540 - PLATE / 2,
            y: PLATE_Y - PLATE / 2,
            width: PLATE,
            height: PLATE,
          }),
          m_pan: Pan,
          flash: part("light", {
            x: 540 - PLATE / 2,
            y: PLATE_Y - PLATE / 2,
            width: PLATE,
            height: PLATE,
            quality: 5,
            alpha: 0,
            touchable: false,
          }),
          /** The plate has gained a level. */
          m_rise: transition([
            { target: "m_icon", duration: 0.4, from: { scale: 1.08 }, ease: "backOut" },
            { target: "flash", duration: 0.7, from: { alpha: 1 } },
          ]),
          title: column({ centerX: 0, y: 196, touchable: false }, { m_name: plaque("") }),
        },
      ),
      left: column({ left: 22, top: 190, gap: 64 }, { m_btn_attr: entrance("属性", "info", 96) }),
      right: column(
        { right: 22, top: 190, gap: 64 },
        { m_btn_form: entrance("盘谱", "atlas", 96) },
      ),
      m_sheet: pageSheet(
        { height: 930, gap: 12 },
        {
          tabs: tabs("m_c1", { m_tab0: "蓝盘", m_tab1: "红盘", m_tab2: "绿盘" }),
          progress: row(
            { fillX: true, height: 84, gap: 20 },
            {
              m_pro: progressBar("gold", { grow: 1 }),
              m_btn_up: button("升盘", { size: "row" }, { m_red: reddot() }),
            },
          ),
          bag: stack(
            { fillX: true, height: 200 },
            {
              m_list_bag: list(BagStone, {
                layout: "row",
                gap: 10,
                padding: 6,
                inset: 0,
                justify: "center",
                scroll: false,
              }),
              m_drop: stack(
                { inset: 0, touchable: false },
                { ground: part("inset", { inset: 0 }), words: heading("放到这里，收回袋子") },
              ).shownOn("m_drag", 1),
            },
          ),
          m_hint: note(),
          foot: row(
            { fillX: true, justify: "between", gap: 24, height: 130 },
            {
              m_btn_down: button("全部收回", { kind: "secondary", size: "pair" }),
              m_btn_quick: button("一键摆放", { size: "pair" }),
            },
          ),
          overDeck: spacer(DECK - 40),
        },
      ),
      /** Dragged stones lie over everything. */
      m_dragArea: holder({ inset: 0, touchable: false }),
      m_hand: part("guideHand", { x: 0, y: 0, visible: false, touchable: false }),
      /** 1 while a stone of the plate is in the player's hand. */
      m_drag: controller(2),
    },
  ),
);
export type UI_VQHQHunHuanView = UI<typeof UI_VQHQHunHuanView>;

const StoneProp = component(
  PACKAGE,
  "StoneProp",
  row({ fillX: true }, { m_line: tipLine("", "", { dark: true }) }),
);

/**
 * The rows of m_list vary in number and the list does not scroll, so the tip grows with them.
 * m_cells and m_bag have fixed labels and an empty value to be filled in.
 */
const StoneTip = component(
  PACKAGE,
  "StoneTip",
  tipFrame(
    { width: 640 },
    { m_icon: icon("", 92), m_name: headingOnDark("", { grow: 1, fontSize: 44 }) },
    {
      m_cells: tipLine("占格", "", { dark: true }),
      m_list: list(StoneProp, { fillX: true, gap: 4, scroll: false }),
      m_bag: tipLine("袋中还有", "", { dark: true }),
    },
  ),
);

export const UI_VQHQStoneTip = component(PACKAGE, "VQHQStoneTip", middleTip({ m_tip: StoneTip }));
export type UI_VQHQStoneTip = UI<typeof UI_VQHQStoneTip>;

/** The head of a plate in the list: `m_c1` reached, `m_c2` selected. */
const FormHead = component(
  PACKAGE,
  "FormHead",
  group(
    { width: 190, height: 236, opaque: true },
    {
      ring: part("medalRing", { x: 10, y: 4, width: 170, height: 170 }).shownOn("m_c2", 1),
      m_icon: loader("", { x: 10, y: 4, width: 170, height: 170, pivot: 0.5 }).on("m_c1", {
        0: { tint: colours.inTheDark },
      }),
      lock: sign("lock", 64, { x: 63, y: 56 }).shownOn("m_c1", 0),
      m_name: heading("", { centerX: 0, bottom: 0, fontSize: 34 }),
      m_c1: controller(2),
      m_c2: controller(2),
      m_t0: transition([
        {
          target: "m_icon",
          duration: 0.5,
          from: { scale: 1.5, alpha: 0.2 },
          to: { alpha: 1 },
          ease: "backOut",
        },
      ]),
    },
  ),
  UIButton,
);

/** A plate in their order; `m_c1` 1 has a next one. */
export const VQHQFormLvItem = component(
  PACKAGE,
  "VQHQFormLvItem",
  group(
    { width: 250, height: 250 },
    {
      m_pro: progressBar("gold", { width: 90, height: 24, x: 186, y: 84 }).shownOn("m_c1", 1),
      m_head: FormHead.with({ x: 0, y: 4 }),
      m_c1: controller(2),
    },
  ),
);
/**
 * The item and its m_head each have an m_c1: on the item it shows the bar towards the next plate,
 * on the head it lifts the lock and the dark tint. The bar runs from 186 to 276, past the item's
 * width of 250, to reach the next medal at 260. That bridge depends on a list gap of 0.
 */
export type VQHQFormLvItem = UI<typeof VQHQFormLvItem>;

const FormProp = component(
  PACKAGE,
  "FormProp",
  row({ fillX: true }, { m_title: note("", { grow: 1, fontSize: 36 }), m_value: heading("") }),
);

/**
 * Picture and pan sit together in m_plate, whose pivot is its middle, so m_switch scales and fades
 * both as one when another plate is shown. The list of plates has a fixed height of 262 for items
 * of 250 plus 4 of padding above and below. The rest spacer takes up the spare height, so the
 * conditions stay close under the attributes.
 */
export const UI_VQHQPanFormView = component(
  PACKAGE,
  "VQHQPanFormView",
  placeScreen("盘谱", "dynamic/ui/uibg/soul-table.jpg", {
    m_plate: group(
      { centerX: 0, centerY: -340, width: 860, height: 860, pivot: 0.5, touchable: false },
      { m_icon: loader("", { x: 0, y: 0, width: 860, height: 860 }), m_pan: Pan },
    ),
    title: column({ centerX: 0, top: 196, touchable: false }, { m_name: plaque("") }),
    sheet: pageSheet(
      { height: 850, gap: 18 },
      {
        m_list: list(VQHQFormLvItem, {
          layout: "row",
          fillX: true,
          height: 262,
          gap: 0,
          padding: [4, 10],
        }),
        m_list_prop: list(FormProp, { fillX: true, gap: 6, scroll: false, padding: [0, 20] }),
        m_txt_condition: note("", { fontSize: 36, wrap: true, fillX: true, align: "center" }),
        m_txt_condition_pro: heading("", { color: onPaper.gain }),
        rest: spacer(),
        overDeck: spacer(DECK - 40),
      },
    ),
    m_deck: deck({}),
    m_switch: transition([
      { target: "m_plate", duration: 0.4, from: { scale: 0.7, alpha: 0 }, ease: "backOut" },
    ]),
  }),
);
export type UI_VQHQPanFormView = UI<typeof UI_VQHQPanFormView>;

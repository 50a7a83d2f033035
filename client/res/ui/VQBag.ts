/*
 * Lays out the bag window with its three tabs and the window for breaking equipment down. One
 * builder gives the three bag pages the same frame: lists over an empty notice, then a line and a
 * foot. Items and equipment can be shown as a flat grid or in titled sections made of rows of
 * five, and m_ctr_state chooses between them. The decompose window uses the same grid with a cell
 * that can be marked as chosen, above quality filters and the expected gains. Nothing here fills
 * the lists or reacts to clicks.
 */
import {
  column,
  component,
  controller,
  grid,
  group,
  list,
  type Make,
  type Members,
  row,
  stack,
  type UI,
  type UIObject,
} from "../../../engine";
import {
  button,
  chip,
  emptyList,
  inset,
  itemCell,
  note,
  part,
  reddot,
  rewardList,
  sectionTitle,
  separator,
  sign,
  tabs,
  tick,
  windowFrame,
  onPaper,
} from "./VQCommon";

const PACKAGE = "VQBag";
/**
 * The rows made by five spell out their five members, so a change here has to be made there as
 * well, or the sections would no longer match the flat grid.
 */
export const COLUMNS = 5;
const GAP = 26;
/** A list reaches beyond its column and is padded by as much, so that rings and dots are not clipped. */
const FILLING = { inset: -10, padding: 10, virtual: true, linesAFrame: 4 } as const;

const cells = <T extends UIObject>(cell: Make<T>) =>
  list(cell, { ...FILLING, columns: COLUMNS, gap: GAP, lineGap: 22 });

/**
 * Each row holds five cells however few are needed: 12 items take three rows, and the last 3 cells
 * must be hidden or blanked by whoever fills it. Here the gap is 26 + 5 = 31.
 */
const five = <T extends UIObject>(cell: Make<T>) =>
  row(
    { fillX: true, gap: GAP + 5 },
    { m_item0: cell, m_item1: cell, m_item2: cell, m_item3: cell, m_item4: cell },
  );

/**
 * The arrow looks up m_showArrow in the component it is placed in, so each user of it must declare
 * that controller.
 */
const betterArrow = () =>
  chip("更好", "jade", { right: -6, bottom: -6, touchable: false })
    .shownOn("m_showArrow", 1)
    .late();

export const ItemBagItemTitle = component(
  PACKAGE,
  "ItemBagItemTitle",
  stack({ fillX: true, height: 64 }, { m_txt_name: sectionTitle("") }),
);
export const ItemBagItemGroup = component(PACKAGE, "ItemBagItemGroup", five(itemCell()));

const EquipBagItem = component(
  PACKAGE,
  "EquipBagItem",
  stack({ m_equipIcon: itemCell(), arrow: betterArrow(), m_showArrow: controller(2) }),
);
export type EquipBagItem = UI<typeof EquipBagItem>;
export const ItemBagEquipGroup = component(PACKAGE, "ItemBagEquipGroup", five(EquipBagItem));

/**
 * The generic parameters keep the exact members of each page, so the derived types know m_list2 or
 * m_btn_decompose only where they exist. m_empty has no page of m_ctr_state and is shown or hidden
 * separately. The lists are spread before it, the foot after m_count.
 */
const page = <D extends Members, F extends Members>(name: string, lists: D, foot: F) =>
  component(
    PACKAGE,
    name,
    column(
      { inset: 0, gap: 16, padding: [16, 0, 0, 0] },
      {
        middle: stack(
          { fillX: true, grow: 1 },
          { ...lists, m_empty: emptyList("这里还是空的", "去墓里找找看") },
        ),
        line: separator(),
        foot: row({ fillX: true, height: 120, justify: "between" }, { m_count: note(), ...foot }),
        m_ctr_state: controller("flat", "sections"),
      },
    ),
  );

/**
 * m_list2 mixes two kinds of row, a title and a group of five, so its filler has to say which kind
 * each index is. Two sections of 7 and 3 items make 1 + 2 and 1 + 1, five rows in all.
 */
const ItemPage = page(
  "VQItemBagView",
  {
    m_list: cells(itemCell()).shownOn("m_ctr_state", "flat"),
    m_list2: list([ItemBagItemTitle, ItemBagItemGroup], { ...FILLING, gap: 22 }).shownOn(
      "m_ctr_state",
      "sections",
    ),
  },
  {},
);
export type UI_VQItemBagView = UI<typeof ItemPage>;

const EquipPage = page(
  "VQEquipBagView",
  {
    m_list: cells(EquipBagItem).shownOn("m_ctr_state", "flat"),
    m_list2: list([ItemBagItemTitle, ItemBagEquipGroup], { ...FILLING, gap: 22 }).shownOn(
      "m_ctr_state",
      "sections",
    ),
  },
  { m_btn_decompose: button("分解", {}, { m_red: reddot() }) },
);
export type UI_VQEquipBagView = UI<typeof EquipPage>;

/**
 * There is no list for sections here, so m_ctr_state must not be used to hide the grid: m_list
 * does not follow it.
 */
const GemPage = page(
  "VQGemBagView",
  { m_list: cells(itemCell()) },
  { m_btn_house: button("宝石屋") },
);
export type UI_VQGemBagView = UI<typeof GemPage>;

/**
 * The order of the tabs fixes the page numbers: item 0, equipment 1, gem 2.
 */
export const UI_VQBagMainView = component(
  PACKAGE,
  "VQBagMainView",
  windowFrame(
    { title: "背包" },
    {
      tabs: tabs("m_c1", { m_tab_item: "道具", m_tab_equip: "装备", m_tab_gem: "宝石" }),
      pages: group(
        { fillX: true, grow: 1 },
        {
          m_item: ItemPage.shownOn("m_c1", 0),
          m_equip: EquipPage.shownOn("m_c1", 1),
          m_gem: GemPage.shownOn("m_c1", 2),
        },
      ),
    },
  ),
);
export type UI_VQBagMainView = UI<typeof UI_VQBagMainView>;

/**
 * Choice and arrow have separate controllers, so a chosen piece can still show that it is better.
 * The cover takes no touches, which leaves a second tap to the cell beneath.
 */
const DecomposeItem = component(
  PACKAGE,
  "DecomposeItem",
  stack({
    m_equipIcon: itemCell(),
    chosen: part("cellCover", { inset: 0, state: "done", touchable: false }).shownOn(
      "m_isSelect",
      1,
    ),
    arrow: betterArrow(),
    m_isSelect: controller(2),
    m_showArrow: controller(2),
  }),
);

/** `m_state`: none, some or all of its quality are selected. Page n of `m_quality` is quality n + 1. */
const BtnFilter = component(
  PACKAGE,
  "BtnFilter",
  row(
    { width: 216, height: 96, gap: 8, opaque: true },
    {
      box: stack(
        { touchable: false },
        {
          m_tick: tick().on("m_state", { 2: { selected: true } }),
          some: sign("minus", 36, { color: onPaper.gain }).shownOn("m_state", 1),
        },
      ),
      m_title: chip("", undefined, { width: 120 }),
      m_state: controller(3),
      m_quality: controller(8),
    },
  ),
);

/**
 * Eight filters match the eight pages of m_quality: m_filter3 needs page 2 for quality 3. The
 * layout sets none of these pages, so the filler must. Four to a line take 4 × 216 + 3 × 20 = 924.
 */
const DecomposeBottom = component(
  PACKAGE,
  "DecomposeBottom",
  column(
    { fillX: true, gap: 12 },
    {
      filters: grid(
        { fillX: true, columns: 4, gap: 20, lineGap: 0 },
        {
          m_filter1: BtnFilter,
          m_filter2: BtnFilter,
          m_filter3: BtnFilter,
          m_filter4: BtnFilter,
          m_filter5: BtnFilter,
          m_filter6: BtnFilter,
          m_filter7: BtnFilter,
          m_filter8: BtnFilter,
        },
      ),
      gains: inset(
        { layout: "row", height: 152, padding: [0, 32], gap: 24 },
        {
          title: note("分解可得"),
          m_list_get: rewardList({ maxWidth: 700 }),
        },
      ),
      foot: row(
        { fillX: true, justify: "between" },
        {
          m_exclude: tick("留下更好的装备"),
          m_btn_decompose: button("分解", { kind: "danger", size: "pair" }),
        },
      ),
    },
  ),
);

/**
 * The grid grows into the height that the count and the bottom block leave. Update m_count and the
 * gains after each change of the selection, whether it came from a cell or a filter.
 */
export const UI_VQEquipDecomposeView = component(
  PACKAGE,
  "VQEquipDecomposeView",
  windowFrame(
    { title: "分解装备" },
    {
      middle: stack(
        { fillX: true, grow: 1 },
        { m_list: cells(DecomposeItem), m_empty: emptyList("没有可以分解的装备", "去墓里找找看") },
      ),
      m_count: note("已选 {chosen}/{count} 件"),
      line: separator(),
      m_bottomView: DecomposeBottom,
    },
  ),
);
export type UI_VQEquipDecomposeView = UI<typeof UI_VQEquipDecomposeView>;

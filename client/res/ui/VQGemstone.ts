/*
 * Lays out the gem house: the list of pets, the screen that sets gems into a pet, the screen that
 * joins gems, and the tip of a single gem. Setting and joining share one bag, which each screen
 * holds as `m_bag` with controllers of its own. What is seen hangs on controllers: their pages
 * choose between holes and warning, or between choosing and outcome, so code switches a page and
 * does not hide the parts singly. The joining screen also carries its animations, which find their
 * targets by child name.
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
  spacer,
  stack,
  transition,
  type UI,
} from "../../../engine";
import {
  bannerText,
  button,
  buttonRow,
  caption,
  dim,
  emptyList,
  entrance,
  heading,
  headingOnDark,
  itemCell,
  lines,
  listRow,
  nameText,
  note,
  onDark,
  onPaper,
  paragraphOnDark,
  part,
  plaque,
  reddot,
  roundButton,
  screen,
  separator,
  sign,
  strip,
  TabMiddle,
  tick,
  tipFrame,
  windowFrame,
} from "./VQCommon";
import { deck, placeScreen, sheetOverDeck } from "./VQEquip/frames";

const PACKAGE = "VQGemstone";
/**
 * Both the inlay and the synthesis screen stand on this picture, so the ground stays the same from
 * one to the other.
 */
const STAGE = "dynamic/ui/uibg/growth.jpg";

/**
 * The title may be 184 wide in a cell of 172. Centred, a long one reaches 6 over each side, and of
 * the bag's gap of 14 between two such neighbours 2 remain.
 */
const GemCell = component(
  PACKAGE,
  "GemCell",
  column(
    { width: 172, gap: 4 },
    { m_item: itemCell(144), m_title: note("", { fontSize: 30, maxWidth: 184 }) },
  ),
);
/**
 * Derived from the component, so a child renamed above shows up as a type error wherever the old
 * name is still used.
 */
export type GemCell = UI<typeof GemCell>;

/**
 * Tabs and title share one place in the head: `m_filterMode` shows the tabs on "manual" and the
 * title on "auto". `m_order` changes only the button's words; the gems must be sorted by whoever
 * switches it. `m_isEmpty` is likewise set by hand, 1 for an empty list, and does not follow the
 * list's length. Five cells and four gaps need 5 * 172 + 4 * 14 = 916 of the width. The negative
 * inset and the equal padding cancel out, so the cells stay in line with the head while the list
 * reaches 10 further on each side.
 */
const GemstoneBag = component(
  PACKAGE,
  "GemstoneBag",
  column(
    { fillX: true, grow: 1, gap: 16 },
    {
      head: row(
        { fillX: true, height: 96, gap: 16 },
        {
          m_tabs: list(TabMiddle.with({ width: 180 }), {
            layout: "row",
            gap: 8,
            selection: "single",
            scroll: false,
          }).shownOn("m_filterMode", "manual"),
          title: heading("背包里的宝石").shownOn("m_filterMode", "auto"),
          gap: spacer(),
          m_btn_order: button("从高", { kind: "plain", size: "row", width: 170 }).on("m_order", {
            ascending: { title: "从低" },
          }),
        },
      ),
      middle: stack(
        { fillX: true, grow: 1 },
        {
          m_list: list(GemCell, {
            inset: -10,
            padding: 10,
            columns: 5,
            gap: 14,
            lineGap: 14,
            justify: "between",
            virtual: true,
          }),
          empty: emptyList("没有这样的宝石", "宝石粉和宝石油能开出来").shownOn("m_isEmpty", 1),
        },
      ),
      m_order: controller("descending", "ascending"),
      m_filterMode: controller("manual", "auto"),
      m_isEmpty: controller(2),
    },
  ),
);
export type UI_GemstoneBag = UI<typeof GemstoneBag>;

/**
 * The holes are a list inside a row of another list. With `scroll: false` they are merely laid out
 * side by side, and scrolling is left to the outer list.
 */
const PetRow = component(
  PACKAGE,
  "PetRow",
  listRow(
    { height: 230, padding: [0, 24] },
    {
      m_pet: itemCell(160),
      words: lines(
        {
          m_title: heading(),
          m_holes: list(itemCell(100), { layout: "row", gap: 8, scroll: false }),
        },
        { gap: 12 },
      ),
      arrow: sign("right", 40, { color: onPaper.second }),
    },
  ),
);

/**
 * `m_list` and `m_empty` lie in one stack, and no controller here chooses between them as
 * `m_isEmpty` does in the bag. Code that fills the list has to set the visibility of `m_empty` as
 * well.
 */
export const UI_VQGemstoneMainView = component(
  PACKAGE,
  "VQGemstoneMainView",
  windowFrame(
    { title: "宝石屋", height: 1640 },
    {
      middle: stack(
        { fillX: true, grow: 1 },
        {
          m_list: list(PetRow, { inset: -6, padding: 6, gap: 14 }),
          m_empty: emptyList("还没有上阵的灵兽", "宝石镶在上阵的灵兽身上"),
        },
      ),
      line: separator(),
      rule: note("点一只灵兽，给它镶宝石"),
      m_btn_synt: button("合成宝石", { size: "pair" }, { m_red: reddot() }),
    },
  ),
);
export type UI_VQGemstoneMainView = UI<typeof UI_VQGemstoneMainView>;

const Hole = component(
  PACKAGE,
  "Hole",
  column({ gap: 4 }, { m_item: itemCell(136), m_title: note() }),
);

/**
 * `m_c1` swaps the row of holes for the warning, while the bag below stays on both pages.
 * `m_props` is placed 1030 from the bottom and the sheet is 1010 high, which leaves 20 between
 * them where both count from the same edge; change the two numbers together.
 */
export const UI_VQGemstoneInlayView = component(
  PACKAGE,
  "VQGemstoneInlayView",
  placeScreen("镶嵌", STAGE, {
    m_name: plaque("", { centerX: 0, top: 230 }),
    m_figure: holder({ centerX: 0, centerY: -300, width: 400, height: 500 }),
    m_left: roundButton("back", 100, { left: 40, centerY: -260 }),
    m_right: roundButton("next", 100, { right: 40, centerY: -260 }),
    m_props: strip("", { centerX: 0, bottom: 1030, minWidth: 400, maxWidth: 1000 }),
    sheet: sheetOverDeck(
      { height: 1010 },
      {
        m_holes: list(Hole, { layout: "row", gap: 22, scroll: false }).shownOn("m_c1", "inLineup"),
        outside: heading("上阵的灵兽才能镶宝石", { color: onPaper.warning }).shownOn(
          "m_c1",
          "outside",
        ),
        line: separator(),
        m_bag: GemstoneBag,
      },
    ),
    foot: deck({
      gap: spacer(),
      m_btn_off: button("全部卸下", { kind: "blue" }),
      m_btn_synt: button("去合成"),
    }),
    m_c1: controller("inLineup", "outside"),
  }),
);
export type UI_VQGemstoneInlayView = UI<typeof UI_VQGemstoneInlayView>;

/** From the main gem, in the middle of the circle. */
const STONES = [
  [-230, -130],
  [230, -130],
  [-230, 130],
  [230, 130],
] as const;
/**
 * Counts from 0 while the slots count from 1: `m_slot1` is `stone(0)`, at 230 left of and 130
 * above the main gem. An index past 3 throws as soon as the module loads, for `STONES[at]` is
 * undefined then.
 */
const stone = (at: number) =>
  itemCell(144).with({ centerX: STONES[at][0], centerY: STONES[at][1] });

/**
 * `m_synthesis` shifts each stone by the negative of its place: slot 1 at (-230, -130) moves by
 * (230, 130), onto the main gem, and fades. It leaves the slots shifted and unseen and the glow at
 * 1.8, so `m_return` has to play before they serve again. Both build their targets from the order
 * of `STONES`, which must match the slots. `m_result` marks two moments by label, "sound" at once
 * and "return" after 1.4 seconds. `m_btn_synt` keeps its room when hidden, so `m_btn_fill` does
 * not move. `m_flying` starts hidden at the upper left corner, to be placed by code.
 */
export const UI_VQGemstoneSyntView = component(
  PACKAGE,
  "VQGemstoneSyntView",
  placeScreen("合成", STAGE, {
    m_lock: caption("", { left: 36, top: 210, fontSize: 30, align: "left", leading: -10 }),
    m_smelt: entrance("熔炼", "brazier", undefined, { right: 26, top: 230 }),
    m_circle: group(
      { centerX: 0, centerY: -370, width: 640, height: 640 },
      {
        m_glow: part("light", { inset: 0, color: "#FFB25A", pivot: 0.5 }),
        m_slot1: stone(0),
        m_slot2: stone(1),
        m_slot3: stone(2),
        m_slot4: stone(3),
        m_main: itemCell(200).with({ centerX: 0, centerY: 0 }),
      },
    ).shownOn("m_state", "choosing"),
    m_rate: strip("", { centerX: 0, centerY: -60, minWidth: 480 }).shownOn("m_state", "choosing"),
    outcome: column(
      { centerX: 0, centerY: -370, gap: 24 },
      {
        title: bannerText("合成成功").on("m_state", { failure: { text: "差了一点" } }),
        gem: stack({
          m_outcome: itemCell(240),
          m_effect: loader("", { inset: -200, touchable: false }),
        }),
        m_words: strip("", { markup: true, minWidth: 400 }),
      },
    ).shownOn("m_state", "success", "failure"),
    sheet: sheetOverDeck(
      { height: 1010 },
      {
        m_bag: GemstoneBag,
        ticks: row(
          { fillX: true, justify: "between" },
          { m_simple: tick("只提示必成的"), m_skip: tick("跳过动画") },
        ),
      },
    ),
    foot: deck({
      gap: spacer(),
      m_btn_fill: button("一键添满", { kind: "blue" }),
      m_btn_synt: button("合成").with({ keepRoom: true }).shownOn("m_state", "choosing"),
    }),
    m_flying: itemCell(144).with({ x: 0, y: 0, visible: false, touchable: false }),
    m_state: controller("choosing", "success", "failure"),
    m_inlay: transition([{ target: "m_glow", duration: 0.3, from: { scale: 1.3 } }]),
    m_synthesis: transition([
      ...STONES.map(([x, y], at) => ({
        target: `m_slot${at + 1}`,
        duration: 0.6,
        to: { offsetX: -x, offsetY: -y, alpha: 0 },
        ease: "backIn" as const,
      })),
      { target: "m_glow", duration: 0.8, to: { scale: 1.8 } },
    ]),
    m_result: transition([
      { at: 0, label: "sound" },
      { target: "m_outcome", duration: 0.3, from: { scale: 0.3 }, ease: "backOut" },
      { at: 1.4, label: "return" },
    ]),
    m_return: transition([
      ...STONES.map(([x, y], at) => ({
        target: `m_slot${at + 1}`,
        duration: 0.25,
        from: { offsetX: -x, offsetY: -y, alpha: 0 },
        to: { offsetX: 0, offsetY: 0, alpha: 1 },
      })),
      { target: "m_glow", duration: 0.25, to: { scale: 1 } },
    ]),
  }),
);
export type UI_VQGemstoneSyntView = UI<typeof UI_VQGemstoneSyntView>;

/**
 * Both buttons have set sizes, so the foot takes 370 + 24 + 370 = 764 across; if one is hidden,
 * the other does not grow into its room by these numbers.
 */
export const UI_VQGemstoneTip = component(
  PACKAGE,
  "VQGemstoneTip",
  screen({
    m_mask: dim(),
    tip: tipFrame(
      { tall: true, centerX: 0, centerY: -100 },
      {
        m_item: itemCell(156),
        words: lines({
          m_name: nameText("", { align: "left" }),
          m_props: headingOnDark("", { color: onDark.main }),
        }),
      },
      {
        m_desc: paragraphOnDark(),
        foot: buttonRow(
          {
            m_btn_synt: button("合成", { kind: "blue", width: 370, height: 110 }),
            m_btn_put: button("镶嵌", { width: 370, height: 110 }),
          },
          { gap: 24, margin: [16, 0, 0, 0] },
        ),
      },
    ),
  }),
);
export type UI_VQGemstoneTip = UI<typeof UI_VQGemstoneTip>;

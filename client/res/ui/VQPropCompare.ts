/*
 * Lays out a window that sets two players side by side: their heads at the top, then three tabs,
 * each with a list of rows that unfold into compared lines. Heads of rows and lines put one
 * player's value left and the other's right, over a bar filled from both ends. `m_c1` has two
 * meanings here: in the window it is the page chosen by the tabs, in a row it is folded or open.
 */
import { column, component, controller, group, list, row, stack, type UI } from "../../../engine";
import {
  body,
  fixedRow,
  heading,
  inset,
  medal,
  note,
  onPaper,
  part,
  playerHead,
  roundButton,
  sign,
  tabs,
  windowFrame,
} from "./VQCommon";

const PACKAGE = "VQPropCompare";
const BAR_WIDTH = 820;
const BAR_HEIGHT = 28;
/**
 * Gap between the groove and the fills, at the ends as well as above and below. It leaves 28 - 2 *
 * 4 = 20 of height for a fill and 820 - 2 * 4 = 812 for `BAR_ROOM`, so two equal sides get 406
 * each. Widths adding up to more than 812 would overlap.
 */
const BAR_EDGE = 4;
/** The width that the two sides of a bar share. */
export const BAR_ROOM = BAR_WIDTH - 2 * BAR_EDGE;

/** A groove that both sides share: the player from the left in jade, the other from the right in cinnabar. */
const twoSidedBar = () =>
  group(
    { width: BAR_WIDTH, height: BAR_HEIGHT },
    {
      groove: part("bar", { inset: 0 }),
      m_ownBar: part("jadeFill", { left: BAR_EDGE, top: BAR_EDGE, bottom: BAR_EDGE }),
      m_otherBar: part("cinnabarFill", { right: BAR_EDGE, top: BAR_EDGE, bottom: BAR_EDGE }),
    },
  );

const value = (align: "left" | "right", fontSize: number) =>
  heading("", { grow: 1, align, fontSize, minFontSize: 0 });

export const UI_VQCompareLine = component(
  PACKAGE,
  "VQCompareLine",
  column(
    { width: BAR_WIDTH, height: 100, gap: 4, justify: "center" },
    {
      words: row(
        { fillX: true, padding: [0, 6] },
        {
          m_own: value("left", 36),
          m_title: body("", { color: onPaper.second }),
          m_other: value("right", 36),
        },
      ),
      bar: twoSidedBar(),
    },
  ),
);
export type UI_VQCompareLine = UI<typeof UI_VQCompareLine>;

/**
 * With `m_bar` on hidden the values and the bar go while title and arrow stay, hence a minimum
 * height in place of a fixed one. The side padding suits the 924 wide row: 924 - 2 * 52 = 820,
 * which is `BAR_WIDTH`.
 */
const Head = component(
  PACKAGE,
  "VQCompareHead",
  fixedRow(
    {
      layout: "column",
      height: undefined,
      minHeight: 110,
      gap: 8,
      padding: [20, 52, 26, 52],
      justify: "center",
    },
    {
      words: row(
        { fillX: true, padding: [0, 6], gap: 12, justify: "center" },
        {
          m_own: value("left", 40).shownOn("m_bar", "shown"),
          m_title: heading(),
          m_arrow: sign("down", 40, { color: onPaper.second }),
          m_other: value("right", 40).shownOn("m_bar", "shown"),
        },
      ),
      bar: twoSidedBar().shownOn("m_bar", "shown"),
      m_bar: controller("shown", "hidden"),
    },
  ),
);

export const UI_VQCompareRow = component(
  PACKAGE,
  "VQCompareRow",
  column(
    { width: 924, gap: 8 },
    {
      m_head: Head,
      m_list: list(UI_VQCompareLine, { scroll: false }).shownOn("m_c1", "open"),
      m_c1: controller("folded", "open"),
    },
  ),
);
export type UI_VQCompareRow = UI<typeof UI_VQCompareRow>;

const Side = component(
  PACKAGE,
  "VQCompareSide",
  column(
    { width: 370, gap: 4 },
    {
      m_head: playerHead().with({ margin: [0, 0, 22, 0] }),
      m_name: heading("", { maxWidth: 370 }),
      m_power: note("", { color: onPaper.warning, bold: true }),
    },
  ),
);

/**
 * The inset of -6 and the padding of 6 cancel out, so rows stand where they would at inset 0 while
 * the list's box is 6 larger on each side.
 */
const rows = (page: number) =>
  list(UI_VQCompareRow, { inset: -6, padding: 6, gap: 14 }).shownOn("m_c1", page);

export const UI_VQPropCompareView = component(
  PACKAGE,
  "VQPropCompareView",
  windowFrame(
    { title: "实力对比", close: false },
    {
      sides: inset(
        { layout: "row", justify: "between", gap: 0, padding: [32, 28, 20, 28] },
        { m_me: Side, between: medal("attack", 104), m_other: Side },
      ),
      tabs: tabs("m_c1", { m_tab0: "养成", m_tab1: "属性", m_tab2: "阵容" }),
      lists: stack(
        { fillX: true, grow: 1 },
        { m_list0: rows(0), m_list1: rows(1), m_list2: rows(2) },
      ),
      foot: row({ fillX: true, padding: [8, 40, 4, 40] }, { m_btn_back: roundButton("back") }),
    },
  ),
);
export type UI_VQPropCompareView = UI<typeof UI_VQPropCompareView>;

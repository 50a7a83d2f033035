/*
 * Lays out a window of attributes with two tabs. Page 0 shows a power line, the basic attributes
 * in two columns and a list of the others; page 1 shows groups that fold. One cell component
 * serves both the list of others and the inside of a group, so a change to it shows in both
 * places. A separate popup holds the title and text for a single attribute.
 */
import {
  column,
  component,
  controller,
  list,
  row,
  shape,
  stack,
  type UI,
  UIButton,
} from "../../../engine";
import {
  body,
  emptyList,
  fixedRow,
  heading,
  headingOnDark,
  inset,
  note,
  onPaper,
  paragraphOnDark,
  sectionTitle,
  sign,
  tabs,
  tipFrame,
  windowFrame,
} from "./VQCommon";

const PACKAGE = "VQPropDetail";

/** An attribute whose name can be tapped. `m_c1` is its place in the list, even or odd. */
export const UI_VQPropCell = component(
  PACKAGE,
  "VQPropCell",
  row(
    { fillX: true, height: 96, gap: 12, padding: [0, 32] },
    {
      stripe: shape(onPaper.second, { inset: 0, radius: 22, alpha: 0.12 }).shownOn("m_c1", "even"),
      m_title: body("", { maxWidth: 480 }),
      m_value: heading("", { grow: 1, align: "right", minFontSize: 0 }).on("m_state", {
        none: { color: onPaper.second },
      }),
      m_c1: controller("even", "odd"),
      m_state: controller("some", "none"),
    },
  ),
);
export type UI_VQPropCell = UI<typeof UI_VQPropCell>;

/** A basic attribute in the overview, two in a line. */
const MainProp = component(
  PACKAGE,
  "VQPropMain",
  fixedRow(
    { width: 455, height: 110, gap: 14, padding: [0, 32, 0, 26] },
    {
      m_icon: sign("life", 64),
      m_title: body("", { color: onPaper.second }),
      m_value: heading("", { grow: 1, align: "right", minFontSize: 0 }),
    },
  ),
);

/**
 * Passing `UIButton` makes the whole head one button, so a tap beside the words counts as well.
 */
const GroupHead = component(
  PACKAGE,
  "VQPropGroupHead",
  fixedRow(
    { height: 110, padding: [0, 36, 0, 38] },
    {
      m_title: heading("", { grow: 1 }),
      m_arrow: sign("down", 44, { color: onPaper.second }),
    },
  ),
  UIButton,
);

/**
 * The inner list doesn't scroll, which leaves scrolling to the list of groups around it. Its width
 * of 900 is 24 less than the group's 924.
 */
export const UI_VQPropGroup = component(
  PACKAGE,
  "VQPropGroup",
  column(
    { width: 924, gap: 12 },
    {
      m_head: GroupHead,
      m_list: list(UI_VQPropCell, { width: 900, scroll: false }).shownOn("m_c1", "open"),
      m_c1: controller("folded", "open"),
    },
  ),
);
export type UI_VQPropGroup = UI<typeof UI_VQPropGroup>;

/** Explains one attribute. */
export const UI_VQPropPopup = component(
  PACKAGE,
  "VQPropPopup",
  tipFrame(
    { width: 620 },
    { m_title: headingOnDark("", { grow: 1 }) },
    { m_desc: paragraphOnDark() },
  ),
);
export type UI_VQPropPopup = UI<typeof UI_VQPropPopup>;

/**
 * The page numbers follow the order of the tabs, `m_tab_overview` being 0 and `m_tab_detail` 1, so
 * reordering the tabs means renumbering the pages. Two basic attributes fill a line exactly: 455 +
 * 14 + 455 = 924. `m_empty` shares a slot with the list of others and isn't bound to a controller,
 * so showing or hiding it takes a separate step.
 */
export const UI_VQPropDetail2View = component(
  PACKAGE,
  "VQPropDetail2View",
  windowFrame(
    { title: "属性详情", height: 1560 },
    {
      tabs: tabs("m_c1", { m_tab_overview: "总览", m_tab_detail: "详情" }),
      overview: column(
        { fillX: true, grow: 1, gap: 20 },
        {
          power: inset(
            { layout: "row", height: 110, justify: "center" },
            {
              m_module: body("{name}战力", { color: onPaper.second }),
              m_power: heading("", { fontSize: 48, color: onPaper.warning }),
            },
          ),
          m_list_main: list(MainProp, { fillX: true, columns: 2, gap: 14, scroll: false }),
          m_otherTitle: sectionTitle("其他属性"),
          rest: stack(
            { fillX: true, grow: 1 },
            {
              m_list_other: list(UI_VQPropCell, { inset: 0 }),
              m_empty: emptyList("还没有别的加成", "再养一养就有了"),
            },
          ),
        },
      ).shownOn("m_c1", 0),
      detail: stack(
        { fillX: true, grow: 1 },
        { m_list: list(UI_VQPropGroup, { inset: -6, padding: 6, gap: 14 }) },
      ).shownOn("m_c1", 1),
      hint: note("点击属性，查看说明"),
    },
  ),
);
export type UI_VQPropDetail2View = UI<typeof UI_VQPropDetail2View>;

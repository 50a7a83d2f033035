/*
 * Lays out two tips, one for a lingbao and one for its fragments, and the window that recommends
 * sets. The tips are assembled from shared frames, with lists of attribute lines and buttons
 * inside. The window has a row of tabs above and a list of recommendations below, each with its
 * active and passive icons. Texts, icons and list contents start out empty and are filled by other
 * code, which also turns controllers such as `m_c1` and `m_has`.
 */
import {
  column,
  component,
  controller,
  group,
  list,
  loader,
  row,
  stack,
  type UI,
  UIButton,
} from "../../../../engine";
import {
  button,
  buttonRow,
  chip,
  dim,
  heading,
  headingOnDark,
  inset,
  itemCell,
  lines,
  note,
  noteOnDark,
  onDark,
  paragraph,
  paragraphOnDark,
  part,
  reddot,
  roundButton,
  screen,
  stars,
  tabLine,
  TabMiddle,
  tipFrame,
  windowFrame,
} from "../VQCommon";
import { closers } from "../VQCommon/closers";
import { description, thingTip, tipButton, ways } from "../VQTips/box";
import { PACKAGE } from "./parts";

/** `m_c1`: 1 with a ground of its own. */
const TipLine = component(
  PACKAGE,
  "TipLine",
  row(
    { width: 800, height: 58, gap: 16, padding: [0, 20] },
    {
      bg: part("tipLine", { inset: 0 }).shownOn("m_c1", 1),
      m_name: noteOnDark("", { grow: 1, fontSize: 34 }),
      m_value: headingOnDark("", { fontSize: 36, color: onDark.value }),
      m_c1: controller(2),
    },
  ),
);
export type TipLine = UI<typeof TipLine>;
/**
 * A function, since the tip of a lingbao needs two such lists, the main attributes and the
 * detailed ones.
 */
const tipLines = () => list(TipLine, { gap: 2, scroll: false });

/**
 * Cell of `m_list_tag`; its text is set for each tag.
 */
const Tag = chip("", "azure", { height: 48 });

/**
 * `m_mask` comes first, so the tip lies over it. The setup enters that mask in `closers` under the
 * owning view; it is looked up by its name, so renaming the child means changing the string too.
 * The three buttons take 3 × 240 + 2 × 18 = 756, which fits the width of 880.
 */
export const UI_VQTipsLingBaoView = component(
  PACKAGE,
  "VQTipsLingBaoView",
  screen({
    m_mask: dim(0.4),
    m_tip: tipFrame(
      { centerX: 0, centerY: 0, width: 880, tall: true },
      {
        m_item: itemCell(156),
        words: lines(
          {
            m_name: headingOnDark("", { fontSize: 46 }),
            m_list_star: stars(6, { side: 44, dark: true }),
            m_list_tag: list(Tag, { layout: "row", gap: 12, scroll: false }),
          },
          { gap: 8 },
        ),
        m_btn_share: roundButton({ sign: "share" }, 84),
      },
      {
        m_list_main: tipLines(),
        m_skill: paragraphOnDark("", { fontSize: 34 }),
        m_list_detail: tipLines(),
        m_desc: paragraphOnDark("", { color: onDark.note }),
        m_btns: buttonRow(
          {
            m_btn_off: button("取下", { kind: "danger", size: "row", width: 240 }),
            m_btn_on: button("放上去", { kind: "blue", size: "row", width: 240 }),
            m_btn_develop: button(
              "培养",
              { size: "row", width: 240 },
              {
                m_red: reddot(),
                m_redState: controller(2),
              },
            ),
          },
          { gap: 18, margin: [12, 0, 0, 0] },
        ),
      },
    ),
  }).setup((_, { owner }) => closers.set(owner, { mask: owner.getChild("m_mask") })),
);
export type UI_VQTipsLingBaoView = UI<typeof UI_VQTipsLingBaoView>;

/**
 * Children stand in the order in which they are read: what it is, how many are needed, where to
 * get more, and last the button that makes the lingbao.
 */
export const UI_VQTipsLingBaoFragmentView = component(
  PACKAGE,
  "VQTipsLingBaoFragmentView",
  thingTip({
    m_desc: description(),
    m_need: noteOnDark("", { fillX: true, align: "center", color: onDark.value }),
    ways: ways(),
    foot: buttonRow({ m_btn_use: tipButton("合成") }, { margin: [8, 0, 0, 0] }),
  }),
);
export type UI_VQTipsLingBaoFragmentView = UI<typeof UI_VQTipsLingBaoFragmentView>;

/** `m_has` 1: the player owns it. */
const RecIcon = component(
  PACKAGE,
  "RecIcon",
  group(
    { width: 124, height: 124, opaque: true },
    {
      m_frame: loader("", { inset: 0 }),
      m_bg: loader("", { inset: 4 }),
      m_icon: loader("", { inset: 14 }).on("m_has", { 0: { alpha: 0.35 } }),
      m_has: controller(2),
    },
  ),
  UIButton,
);
/**
 * On page 0 of `m_has` just the icon fades to 0.35; frame and ground keep their strength, so the
 * quality can still be read on one that is not owned.
 */
export type RecIcon = UI<typeof RecIcon>;
const recIcons = () => list(RecIcon, { layout: "row", gap: 12, scroll: false });

/**
 * Has a width but no height, so the row takes its height from what it holds. The two icon lists
 * have different names, `m_list1` for active and `m_list2` for passive, and are filled separately.
 */
const RecRow = component(
  PACKAGE,
  "RecRow",
  column(
    { width: 924, gap: 12, padding: [24, 34] },
    {
      bg: part("row", { inset: 0 }),
      head: row(
        { fillX: true, gap: 16 },
        {
          words: lines({ m_title: heading(""), m_desc: note("") }, { gap: 2, align: "start" }),
          m_btn_use: button("照着摆", { size: "row" }),
        },
      ),
      sets: row(
        { fillX: true, justify: "between" },
        {
          active: column({ gap: 4 }, { word: note("主动"), m_list1: recIcons() }),
          passive: column({ gap: 4 }, { word: note("被动"), m_list2: recIcons() }),
        },
      ),
    },
  ),
);
export type RecRow = UI<typeof RecRow>;

/**
 * The middle part grows, so the list gets whatever height the tabs and the hint leave. Its inset
 * of -6 and padding of 6 cancel out: the rows keep to the 924 of the window's content, with a
 * margin of 6 around them inside the list.
 */
export const UI_VQLingBaoRecView = component(
  PACKAGE,
  "VQLingBaoRecView",
  windowFrame(
    { title: "搭配推荐" },
    {
      tabs: column(
        { fillX: true },
        {
          m_list_tab: list(TabMiddle, {
            layout: "row",
            width: 924,
            height: 108,
            gap: 8,
            padding: [0, 6],
            selection: "single",
          }),
          line: tabLine(),
        },
      ),
      middle: stack(
        { fillX: true, grow: 1 },
        { m_list: list(RecRow, { inset: -6, padding: 6, gap: 16, virtual: true }) },
      ),
      tip: inset(
        { padding: [12, 30] },
        {
          words: paragraph("照着摆，会把你有的都放上去；还没有的，位置先空着。", { fontSize: 32 }),
        },
      ),
    },
  ),
);
export type UI_VQLingBaoRecView = UI<typeof UI_VQLingBaoRecView>;

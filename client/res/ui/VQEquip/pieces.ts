/** The windows about single pieces: tips, comparison, the choice for a slot, the offer of a drop. */
import {
  column,
  component,
  controller,
  list,
  type Members,
  row,
  stack,
  type UI,
} from "../../../../engine";
import {
  bodyOnDark,
  button,
  buttonRow,
  caption,
  chip,
  dialogFrame,
  dim,
  emptyList,
  ground,
  heading,
  headingOnDark,
  inset,
  itemCell,
  lines,
  listRow,
  nameText,
  note,
  noteOnDark,
  onDark,
  onPaper,
  progressBar,
  reddot,
  roundButton,
  screen,
  sign,
  tipFrame,
  windowFrame,
  countedRows,
} from "../VQCommon";
import { UI_AttrGenericInfo, UI_AttrSpecialInfo } from "../VQCommon/attributeLines";

/**
 * Components here are built while the module loads, so each must stand above the first one that
 * embeds it. `Tag`, `MarkLine` and `PropBubble`, for instance, must exist before `pieceTip` is
 * first called for `UI_EquipTips`.
 */
const PACKAGE = "VQEquip";
/**
 * Width of a tag's chip, whatever its word. With the gap of 12 in `pieceTip`, n tags take 172n -
 * 12, so five take 848, besides the padding of 24 at either end.
 */
export const TAG_WIDTH = 160;

const Tag = component(
  PACKAGE,
  "Tag",
  stack({ height: 80 }, { m_title: chip("", "azure", { width: TAG_WIDTH }) }),
);

/**
 * The name grows and so pushes the value to the right edge. `pieceTip` caps the list of these at
 * 210: four rows of 52 make 208 and fit while they stand without a gap, and a fifth has to be
 * scrolled to.
 */
const MarkLine = component(
  PACKAGE,
  "MarkLine",
  row(
    { fillX: true, height: 52, gap: 12, padding: [0, 24] },
    {
      mark: sign("mark", 40),
      m_propName: bodyOnDark("", { grow: 1 }),
      m_propValue: headingOnDark("", { fontSize: 38, color: onDark.main }),
    },
  ),
);

/** Its origin is the middle of its lower edge. */
const PropBubble = component(
  PACKAGE,
  "PropBubble",
  stack(
    { width: 0, height: 0, touchable: false },
    {
      bubble: ground(
        "tip",
        { layout: "row", centerX: 0, bottom: 0, padding: [18, 32] },
        {
          m_name: bodyOnDark(),
          m_value: headingOnDark("", { color: onDark.gain }),
        },
      ),
    },
  ),
);

/**
 * The body shared by all tips of a piece. `foot` is spread after the four lists and before
 * `m_propTips`, so the bubble is drawn over whatever a caller adds. A foot member named like an
 * earlier one would replace it, so its names must be new. The generic `D` carries the foot's
 * members into the resulting type. The entry and mark lists have a `maxHeight`, so a piece rich in
 * either scrolls there instead of stretching the tip.
 */
const pieceTip = <D extends Members>(foot: D) =>
  tipFrame(
    { tall: true },
    {
      m_item: itemCell(156),
      words: lines(
        {
          m_name: nameText("", { align: "left" }),
          chips: row(
            { gap: 12 },
            { m_grade: chip("", "dark"), m_part: chip("", "dark"), m_worn: chip("已穿戴", "jade") },
          ),
          m_score: noteOnDark("评分 {score}", { color: onDark.main }),
        },
        { gap: 4 },
      ),
      m_share: roundButton({ sign: "share" }, 80),
    },
    {
      m_list_prop: list(UI_AttrGenericInfo, { fillX: true }),
      m_list_entry: list(UI_AttrSpecialInfo, { fillX: true, maxHeight: 300 }),
      m_list_keyin: list(MarkLine, { fillX: true, maxHeight: 210 }),
      m_list_tag: list(Tag, { layout: "row", gap: 12, fillX: true, padding: [0, 24] }),
      ...foot,
      m_propTips: PropBubble.with({ x: 0, y: 0, visible: false }),
    },
  );

/**
 * Has no foot, so it only informs. The comparison uses it for the old piece, where a button to
 * replace would make no sense.
 */
export const UI_EquipTips = component(PACKAGE, "EquipTips", pieceTip({}));
export type UI_EquipTips = UI<typeof UI_EquipTips>;

/** Page 0 of `m_hasRed` has no dot. */
const markedButton = (title: string, kind: "primary" | "blue") =>
  button(
    title,
    { kind, width: 370, height: 110 },
    {
      dot: reddot("arrow").with({ visible: true }).shownOn("m_hasRed", 1, 2),
      m_hasRed: controller(3),
    },
  );

/**
 * `markedButton` runs once for each button, so each has its own `m_hasRed` and their dots are
 * switched separately. Together they take 2 * 370 + 24 = 764.
 */
const TipButtons = component(
  PACKAGE,
  "TipButtons",
  buttonRow(
    { m_btn_replace: markedButton("替换", "blue"), m_btn_develop: markedButton("精炼", "primary") },
    { gap: 24, margin: [16, 0, 0, 0] },
  ),
);

/**
 * The tip stands 200 above the middle on page 0 of `m_showTop` and 200 below it on page 1. The
 * mask comes first and so lies under the tip. Code reaches the buttons through `tip.m_btnsComp`.
 */
export const UI_VQEquipTips = component(
  PACKAGE,
  "VQEquipTips",
  screen({
    m_mask: dim(),
    tip: pieceTip({ m_btnsComp: TipButtons })
      .with({ centerX: 0, centerY: -200 })
      .on("m_showTop", { 1: { centerY: 200 } }),
    m_showTop: controller(2),
  }),
);
export type UI_VQEquipTips = UI<typeof UI_VQEquipTips>;

/**
 * Takes the place of `TipButtons` under the same member name, `m_btnsComp`. `m_btn_replace` is
 * found in both, `m_btn_develop` only in the other, so code that serves both kinds of tip must not
 * count on it.
 */
const ReplaceButton = component(
  PACKAGE,
  "ReplaceButton",
  buttonRow({ m_btn_replace: button("替换", { width: 380, height: 110 }) }),
);

/**
 * "stronger" has no entry in `on` because the base colour, gain, already serves it; "same" and
 * "weaker" override it. The filling code must set `m_c1` along with the text of `m_change`, since
 * the colour follows the page and not the words.
 */
export const UI_NewEquipTips = component(
  PACKAGE,
  "NewEquipTips",
  pieceTip({
    m_change: headingOnDark("", { color: onDark.gain }).on("m_c1", {
      same: { color: onDark.second },
      weaker: { color: onDark.lacking },
    }),
    m_btnsComp: ReplaceButton,
    m_c1: controller("same", "stronger", "weaker"),
  }),
);
export type UI_NewEquipTips = UI<typeof UI_NewEquipTips>;

/**
 * The column is centred as a whole, old piece above new. When one tip grows, both move, and the
 * gap of 24 between them stays.
 */
export const UI_VQEquipCompareView = component(
  PACKAGE,
  "VQEquipCompareView",
  screen({
    m_mask: dim(),
    both: column(
      { centerX: 0, centerY: 0, gap: 24 },
      { m_old: UI_EquipTips, m_new: UI_NewEquipTips },
    ),
  }),
);
export type UI_VQEquipCompareView = UI<typeof UI_VQEquipCompareView>;

/**
 * Serves as the worn piece and as each row of the choice, so one filling routine fits both.
 * `m_score` takes markup, which lets a part of the line have its own colour.
 */
const Candidate = component(
  PACKAGE,
  "Candidate",
  listRow(
    {},
    {
      m_item: itemCell(144),
      words: lines({ m_title: heading(), m_props: note(), m_score: note("", { markup: true }) }),
      m_btn_puton: button("穿戴", { size: "row" }, { m_red: reddot() }),
    },
  ),
);
export type Candidate = UI<typeof Candidate>;

/**
 * `m_worn` stands outside the list and so stays in view while the candidates scroll. The list and
 * the words for an empty one share the same growing room, and `minHeight` keeps the window from
 * shrinking when there is little to show.
 */
export const UI_VQEquipExchangeView = component(
  PACKAGE,
  "VQEquipExchangeView",
  windowFrame(
    { title: "更换装备", minHeight: 900 },
    {
      m_worn: Candidate,
      middle: stack(
        { fillX: true, grow: 1 },
        {
          m_list: list(Candidate, { ...countedRows, virtual: true }),
          m_empty: emptyList("没有这个部位的装备", "去墓里找找看"),
        },
      ),
    },
  ),
);
export type UI_VQEquipExchangeView = UI<typeof UI_VQEquipExchangeView>;

/** A card at the hero's feet: the game goes on around it. */
export const UI_VQTipsNewEquipView = component(
  PACKAGE,
  "VQTipsNewEquipView",
  screen({
    card: tipFrame(
      { width: 640, right: 160, bottom: 806 },
      {
        m_name: nameText("", { grow: 1, fontSize: 40 }),
        closing: stack({
          m_close: progressBar("azure", { width: 190, height: 48, titleType: "none" }),
          closeWord: caption("关闭", { centerX: 0, centerY: 0, touchable: false }),
        }),
      },
      {
        piece: row(
          { gap: 16, fillX: true },
          {
            m_item: itemCell(120),
            words: lines({
              score: row(
                { gap: 8 },
                { title: noteOnDark("评分"), m_score: headingOnDark("", { fontSize: 36 }) },
              ),
              m_gain: headingOnDark("", { fontSize: 36, color: onDark.gain }),
            }),
            m_btn_puton: button("穿上", { size: "row" }),
          },
        ),
      },
    ),
    m_c1: controller("running", "paused"),
  }),
);
/**
 * `closeWord` lies over the bar `m_close` but takes no touches, so a press on the word reaches the
 * bar. No member of the tree depends on `m_c1`: its pages only record whether the card is running
 * or paused.
 */
export type UI_VQTipsNewEquipView = UI<typeof UI_VQTipsNewEquipView>;

/**
 * A function, because the two rows of `VQEquipReplace` each need a list of their own. Three cells
 * take 3 * 144 + 2 * 20 + 12 = 484 with the padding; four would take 648, which is over the limit
 * of 640.
 */
const pieceRow = () => list(itemCell(144), { layout: "row", gap: 20, maxWidth: 640, padding: 6 });

/**
 * Mind the list names: `m_list_equip2`, in the upper row, holds what was taken off, and
 * `m_list_equip` what was put on. `m_before` and `m_arrow` are members of their own, so code can
 * hide the upper half and leave the lower one standing.
 */
export const UI_VQEquipReplace = component(
  PACKAGE,
  "VQEquipReplace",
  dialogFrame(
    { title: "换装完成", gap: 20 },
    {
      pairs: inset(
        { gap: 8, padding: 24 },
        {
          m_before: row({ gap: 24 }, { title: note("换下"), m_list_equip2: pieceRow() }),
          m_arrow: sign("arrowDown", 56, { color: onPaper.gain }),
          after: row({ gap: 24 }, { title: note("穿上"), m_list_equip: pieceRow() }),
        },
      ),
      m_box: heading("", { color: onPaper.gain }),
      m_btn_ok: button("确定", { size: "pair" }),
    },
  ),
);
export type UI_VQEquipReplace = UI<typeof UI_VQEquipReplace>;

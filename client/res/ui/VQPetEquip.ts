/** A pet's equipment: its page, the comparison of two pieces, and breaking pieces up. */
import {
  column,
  component,
  controller,
  group,
  list,
  loader,
  row,
  spacer,
  stack,
  type UI,
} from "../../../engine";
import {
  button,
  buttonRow,
  chip,
  comboBox,
  dialogFrame,
  emptyList,
  entrance,
  heading,
  inset,
  note,
  onPaper,
  pageSheet,
  part,
  reddot,
  rewardList,
  roundButton,
  screen,
  sectionTitle,
  separator,
  TabButton,
  UI_VQPetEquipIcon,
  valueLine,
  widget,
  windowFrame,
} from "./VQCommon";
import { petIcon } from "./VQPet";

const PACKAGE = "VQPetEquip";

/**
 * The piece icon with its built-in tips switched off, for places where the page decides what a tap
 * means. It is drawn at 140 in the bag, 150 in the worn slots and 160 on the comparison cards.
 */
const pieceIcon = (side: number) => UI_VQPetEquipIcon.with({ side, showTips: false });

/**
 * The dot for a better piece starts hidden and has no controller. Set its visibility both ways
 * whenever a cell is filled, because a virtual list may hand the same cell to another piece.
 */
const BagPiece = component(
  PACKAGE,
  "BagPiece",
  stack({
    m_piece: pieceIcon(140),
    m_better: part("upDot", { right: -7, top: -7, touchable: false, visible: false }),
  }),
);
export type BagPiece = UI<typeof BagPiece>;

/**
 * Six pieces of 140 with five gaps of 18 take 930, and the padding of 12 on both sides makes 954.
 * That padding also leaves room for the upgrade dot, which sticks out 7 beyond its cell. The
 * negative inset lets the list reach 8 past its parent, so the pieces start just 4 inside it.
 */
const GRID = { inset: -8, padding: 12, columns: 6, gap: 18, lineGap: 20, virtual: true };

/**
 * Four calls build the worn row, so the slots share one shape and differ just in the label under
 * the icon.
 */
const wornSlot = (title: string) =>
  widget("WornPiece", column({ gap: 2 }, { m_piece: pieceIcon(150), m_title: note(title) }));

/**
 * The two pages of m_c1 exclude each other in the footer: on 0 the buttons for taking off and
 * putting on are shown, on 1 a note explains that the pet must join the lineup first. The back
 * button is bound to neither and stays. m_list and m_empty overlap in one stack without a
 * controller, so the layout alone doesn't choose between them.
 */
export const UI_VQPetDescEquipView = component(
  PACKAGE,
  "VQPetDescEquipView",
  screen({
    stage: group(
      { width: 1080, height: 2160, centerX: 0, centerY: 0 },
      {
        m_qualityBg: loader("", {
          centerX: 0,
          top: 300,
          width: 900,
          height: 900,
          touchable: false,
        }),
        side: column(
          { left: 26, top: 240, gap: 64 },
          {
            m_btn_weapon: entrance("超武", "magicWeapon"),
            m_btn_decompose: entrance("分解", "decompose"),
          },
        ),
      },
    ),
    sheet: pageSheet(
      { gap: 16 },
      {
        worn: inset(
          { layout: "row", justify: "around", padding: [20, 24, 8, 24] },
          {
            m_pos1: wornSlot("项圈"),
            m_pos2: wornSlot("爪套"),
            m_pos3: wornSlot("披风"),
            m_pos4: wornSlot("铃坠"),
          },
        ),
        middle: stack(
          { fillX: true, grow: 1 },
          {
            m_list: list(BagPiece, GRID),
            m_empty: emptyList("背包里没有它能穿的", "古墓的大箱和遗迹里常有"),
          },
        ),
        foot: buttonRow(
          {
            m_back: roundButton("back"),
            away: note("上阵后才能穿装备").shownOn("m_c1", 1),
            m_btn_down: button("一键卸下", { kind: "secondary", size: "pair" }).shownOn("m_c1", 0),
            m_btn_up: button("一键穿戴", { size: "pair" }, { m_red: reddot() }).shownOn("m_c1", 0),
          },
          { justify: "between", gap: 0 },
        ),
      },
    ),
    /** 1 for a pet outside the lineup. */
    m_c1: controller(2),
  }),
);
export type UI_VQPetDescEquipView = UI<typeof UI_VQPetDescEquipView>;

/**
 * The mark hangs 22 above the card's top edge, and the top padding of 40 keeps the icon clear of
 * it. minHeight lets a card with a long value list grow instead of cutting it off.
 */
const PieceCard = widget(
  "PieceCard",
  inset(
    { width: 400, minHeight: 560, gap: 6, padding: [40, 28, 24, 28] },
    {
      m_mark: chip("", "azure", { centerX: 0, top: -22 }),
      m_piece: pieceIcon(160),
      m_title: heading("", { fontSize: 36, maxWidth: 350 }),
      m_score: note("", { markup: true }),
      line: separator(),
      m_list: list(valueLine("", "", { height: 52 }), { fillX: true, scroll: false }),
    },
  ),
);
export type PieceCard = UI<typeof PieceCard>;

/**
 * Both cards are the same widget, so one routine can fill the old and the new piece. Stretching
 * the row gives them equal height even when one has more values. Just the break-up button follows
 * m_c1 and it shows on "offer"; "worn" and "none" look alike as declared, so the replace button's
 * wording and the visibility of m_bar are left to the view's code.
 */
export const UI_VQPetEquipCompareView = component(
  PACKAGE,
  "VQPetEquipCompareView",
  dialogFrame(
    { title: "灵兽装备", gap: 28 },
    {
      wearer: row(
        { gap: 20, margin: [0, 0, 12, 0] },
        { m_pet: petIcon(112), m_petName: heading() },
      ),
      cards: row({ gap: 20, align: "stretch" }, { m_old: PieceCard, m_new: PieceCard }),
      m_msg: note("", { color: onPaper.warning }),
      m_bar: buttonRow({
        m_btn_sell: button("分解", { kind: "danger", size: "pair" }).shownOn("m_c1", "offer"),
        m_btn_replace: button("替换", { size: "pair" }),
      }),
      /** What the buttons do. */
      m_c1: controller("offer", "worn", "none"),
    },
  ),
);
export type UI_VQPetEquipCompareView = UI<typeof UI_VQPetEquipCompareView>;

/**
 * The plain and the gold chip lie on top of each other with the same height and minimum width, so
 * selecting one doesn't move its neighbours. A label has to be written to both chips, or the text
 * would change with the selection. TabButton is the base class that gives the cell its tab
 * behaviour.
 */
const FilterChip = component(
  PACKAGE,
  "FilterChip",
  stack(
    { height: 80 },
    {
      m_off: chip("", "azure", { height: 64, minWidth: 132 }),
      m_on: chip("", "gold", { height: 64, minWidth: 132 }),
    },
  ),
  TabButton,
);
export type FilterChip = UI<typeof FilterChip>;

/**
 * Called once for grades and once for elements, which gives two separate lists whose selections
 * don't touch each other.
 */
const filterLine = () => list(FilterChip, { layout: "row", fillX: true, gap: 12, height: 80 });

/**
 * The spread of GRID comes before gap, so 14 replaces 18 and the six columns take 840 + 70 + 24 =
 * 934 instead of 954; swapped around, the override would be lost. The quality box starts without
 * options and needs them before use. m_rewards and m_none share one inset of fixed height, so the
 * window doesn't jump when the first piece is picked.
 */
export const UI_VQPetEquipDecomposeView = component(
  PACKAGE,
  "VQPetEquipDecomposeView",
  windowFrame(
    { title: "装备分解", gap: 12 },
    {
      m_list_grade: filterLine(),
      m_list_element: filterLine(),
      tools: row(
        { fillX: true, gap: 16 },
        {
          m_quality: comboBox([], { width: 360 }),
          gap: spacer(),
          m_btn_all: button("全选", { kind: "plain", size: "row" }),
        },
      ),
      middle: stack(
        { fillX: true, grow: 1, margin: [8, 0] },
        {
          m_list: list(BagPiece, { ...GRID, gap: 14 }),
          m_empty: emptyList("没有这样的装备", "穿着的装备不会列在这里"),
        },
      ),
      title: sectionTitle("分解可得"),
      returns: inset(
        { height: 170, justify: "center", padding: [0, 24] },
        { m_rewards: rewardList({ side: 128, maxWidth: 860 }), m_none: note("选中不要的装备") },
      ),
      foot: buttonRow({ m_btn_opera: button("分解", { kind: "danger", size: "pair" }) }),
    },
  ),
);
export type UI_VQPetEquipDecomposeView = UI<typeof UI_VQPetEquipDecomposeView>;

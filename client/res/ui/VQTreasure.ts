/*
 * Builds the treasure room as a tree of named parts that is filled through its m_ names at run
 * time. Two controllers steer it: m_tab belongs to the tabs in the deck, and m_c1 opens the story
 * box over the upper part of the room. Kinds stand in a fixed row of three, while pieces are rows
 * of a list, so their number is free. An empty list has m_empty to show in the same group as
 * m_list.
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
} from "../../../engine";
import {
  chip,
  emptyList,
  entrance,
  ground,
  heading,
  icon,
  itemCell,
  note,
  reddot,
  strip,
} from "./VQCommon";
import { deck, deckTabs, standScreen, sheetOverDeck } from "./VQEquip/frames";

const PACKAGE = "VQTreasure";

/** One kind on its pedestal, in a light of its own. */
const Kind = component(
  PACKAGE,
  "Kind",
  column(
    { width: 300, gap: 12, opaque: true },
    {
      stage: stack(
        { width: 230, height: 230 },
        {
          m_effect: loader("", { width: 230, height: 230, touchable: false }),
          m_icon: icon("", 180),
        },
      ),
      m_title: strip(""),
    },
  ),
);

/**
 * Five of these make a line of m_list: 5 * 178 and four gaps of 8 come to 922, and the list has
 * 968 - 2 * 22 = 924 to give. A wider piece would no longer fit five to a line. m_tag starts
 * hidden and has to be switched on.
 */
const Piece = component(
  PACKAGE,
  "Piece",
  column(
    { width: 178, height: 226, gap: 6, opaque: true },
    {
      m_cell: itemCell(160),
      m_name: note("", { fontSize: 30, maxWidth: 184 }),
      m_tag: chip("可合成", "red", { right: 0, top: 0, height: 44, visible: false }),
      m_red: reddot(),
    },
  ),
);
export type TreasurePiece = UI<typeof Piece>;

const DescLine = component(
  PACKAGE,
  "DescLine",
  row({ fillX: true, justify: "between" }, { m_title: note(""), m_value: note("") }),
);

/** `m_tab`: the kind. `m_c1`: whether the skill is being told. */
export const UI_VQTreasureView = component(
  PACKAGE,
  "VQTreasureView",
  standScreen("宝鉴", "dynamic/ui/uibg/treasure-room.jpg", {
    kinds: row({ centerX: 0, top: 498, gap: 24 }, { m_kind0: Kind, m_kind1: Kind, m_kind2: Kind }),
    m_btn_skill: entrance("满屋宝贝", "collectibles", undefined, { right: 30, top: 176 }),
    m_btn_idle: entrance("挂机洞", "cave", undefined, { left: 30, top: 176 }),
    sheet: sheetOverDeck(
      { top: 830, height: undefined },
      {
        m_lab_count: note(""),
        pieces: group(
          { width: 968, grow: 1 },
          {
            m_list: list(Piece, {
              inset: 0,
              columns: 5,
              gap: 8,
              lineGap: 14,
              padding: [6, 22],
              virtual: true,
            }),
            m_empty: emptyList("这一格还空着", "好东西会自己找上门", { centerX: 0, centerY: -40 }),
          },
        ),
      },
    ),
    deck: deck({
      tabs: deckTabs("m_tab", { m_tab0: "故事", m_tab1: "古董", m_tab2: "灵宝" }),
    }),
    m_desc: ground(
      "storyBox",
      { right: 30, top: 350, width: 640, gap: 14, padding: [30, 36], opaque: true },
      {
        m_desc_title: heading(""),
        m_desc_lines: list(DescLine, { fillX: true, gap: 10, scroll: false }),
        m_desc_total: heading("", { fontSize: 36 }),
      },
    ).shownOn("m_c1", 1),
    m_c1: controller(2),
  }),
);
/**
 * The type bears the name of the value above; TypeScript keeps the two apart, so one import brings
 * both.
 */
export type UI_VQTreasureView = UI<typeof UI_VQTreasureView>;

/** The gate of the forbidden land, and the windows of its teams and rankings. */
import { gatePlaces } from "../../../art/scenes/places/forbiddenGate";
import {
  column,
  component,
  controller,
  group,
  holder,
  row,
  stack,
  type UI,
  UIButton,
} from "../../../engine";
import {
  button,
  caption,
  chosenName,
  countdown,
  entrance,
  heading,
  labelled,
  lines,
  listRow,
  note,
  onDark,
  part,
  playerHead,
  progressBar,
  rankList,
  rewardList,
  tabs,
  windowFrame,
} from "./VQCommon";
import { emptyPlace, mateList } from "./VQCommon/mates";
import { deck, standScreen } from "./VQEquip/frames";

/**
 * Lays out the gate with its three places and the two windows behind it, choosing a companion and
 * the rankings. m_isOpen decides between the sleeping and the waking gate, while the m_state of a
 * GateSlot or MateRow concerns that one place or row. Places on the picture come from
 * forbiddenGate through slotAt. Names, numbers and figures are left for other code to fill in.
 */
const PACKAGE = "VQGuildForbiddenLand";
/**
 * The size is shared by GateSlot and slotAt, so that the middle of a slot, 150, is reckoned from
 * the same width in both.
 */
const SLOT = { width: 300, height: 400 } as const;

/** A place before the gate. `m_state`: 1 with somebody on it. */
const GateSlot = component(
  PACKAGE,
  "GateSlot",
  group(
    { ...SLOT, opaque: true },
    {
      m_hero: holder({ x: SLOT.width / 2, y: 300, touchable: false }),
      empty: emptyPlace(150).shownOn("m_state", 0),
      m_name: caption("", { ...chosenName, centerX: 0, top: 330, fontSize: 34, maxWidth: 280 }),
      m_state: controller(2),
    },
  ),
  UIButton,
);
/**
 * m_name is bound to no page, so it has to be cleared when a place falls free, or it would stand
 * under the empty sign. m_hero takes no taps, which leaves them to the slot itself.
 */
export type GateSlot = UI<typeof GateSlot>;

/**
 * Puts m_hero, at (150, 300) in its slot, on the painted place. A place at (540, 1500) gives a
 * slot at (390, 1200). The 300 repeats the y of m_hero and must change with it.
 */
const slotAt = (at: 0 | 1 | 2) =>
  GateSlot.with({ x: gatePlaces[at][0] - SLOT.width / 2, y: gatePlaces[at][1] - 300 });

/**
 * At m_isOpen 0 there is the plaque with the countdown in m_opens; at 1 the name with its life,
 * the team button and the gifts take over. The stage, the three slots and the foot with
 * m_btn_fight are bound to neither page, so they are there while the gate is shut as well.
 */
export const UI_VQGuildForbiddenLandView = component(
  PACKAGE,
  "VQGuildForbiddenLandView",
  standScreen("禁地首领", "dynamic/ui/uibg/forbidden-gate.jpg", {
    place: group(
      { centerX: 0, top: 0, width: 1080, height: 2160 },
      {
        m_stage: holder({ x: 540, y: 1140 }),
        name: column(
          { centerX: 0, y: 176, gap: 10 },
          {
            m_name: labelled("plaque", "", { minWidth: 420, height: 84, fontSize: 44 }),
            life: row(
              { gap: 14, height: 64, padding: [0, 24] },
              {
                ground: part("strip", { inset: 0 }),
                m_hp: progressBar("cinnabar", { width: 460, height: 36, titleType: "percent" }),
                m_bars: caption("x{count}", { fontSize: 40, color: onDark.value }),
              },
            ),
          },
        ).shownOn("m_isOpen", 1),
        asleep: column(
          { centerX: 0, y: 760, gap: 14 },
          {
            words: labelled("plaque", "牌子翻过来了：睡了", {
              minWidth: 460,
              height: 84,
              fontSize: 40,
            }),
            m_opens: countdown("还有{time}开门", { on: "scene", fontSize: 38 }),
          },
        ).shownOn("m_isOpen", 0),
        icons: column(
          { x: 34, y: 330, gap: 70 },
          {
            m_btn_rank: entrance("排行", "ranking", 112),
            m_btn_info: entrance("规矩", "book", 112),
            m_btn_team: entrance("组队", "team", 112).shownOn("m_isOpen", 1),
          },
        ),
        gifts: column(
          { x: 826, y: 350, width: 230, gap: 10 },
          {
            words: caption("劝动他，人人有份", { fontSize: 30 }),
            m_rewards: rewardList({ side: 104, columns: 2 }),
          },
        ).shownOn("m_isOpen", 1),
        m_slot0: slotAt(0),
        m_slot1: slotAt(1),
        m_slot2: slotAt(2),
        foot: column(
          { centerX: 0, y: 1690, gap: 16 },
          {
            m_week: caption("这周我劝了 {own}", { fontSize: 36 }),
            m_left: caption("今天还能去 {left}/{total} 回", { fontSize: 36, color: onDark.value }),
            m_btn_fight: button("敲门", { size: "main" }),
          },
        ),
        m_isOpen: controller(2),
      },
    ),
    deck: deck({}),
  }),
);
/**
 * m_left needs both {left} and {total}, and m_week needs {own}; m_bars counts the bars of life
 * while m_hp shows its part as a percentage.
 */
export type UI_VQGuildForbiddenLandView = UI<typeof UI_VQGuildForbiddenLandView>;

/**
 * The two buttons lie on one another in a stack, and m_state shows one: 0 to ask the member along,
 * 1 to swap him out. The state must be set for each member, since it also decides which tap can be
 * made.
 */
const MateRow = component(
  PACKAGE,
  "MateRow",
  listRow(
    { height: 150, gap: 18 },
    {
      m_head: playerHead(108).with({ margin: [0, 10, 0, 0] }),
      words: lines({ m_name: heading("", chosenName), m_power: note("战力 {power}") }),
      button: stack({
        m_btn_add: button("同去", { size: "row" }).shownOn("m_state", 0),
        m_btn_remove: button("换人", { kind: "secondary", size: "row" }).shownOn("m_state", 1),
      }),
      m_state: controller(2),
    },
  ),
);

/**
 * The parts that mateList returns are spread in after m_note, so they come below it and are
 * reached as parts of this window. The two texts passed along are for the case of nobody to
 * choose.
 */
export const UI_VQGuildForbiddenLandMateView = component(
  PACKAGE,
  "VQGuildForbiddenLandMateView",
  windowFrame(
    { title: "找谁同去", height: 1500 },
    {
      m_note: note("三个人一起敲门，一个接一个地劝"),
      ...mateList(MateRow, "没有别的团友了", "去大厅看看入团申请"),
    },
  ),
);
/**
 * The height is fixed at 1500, so the window does not shrink with a short list of members.
 */
export type UI_VQGuildForbiddenLandMateView = UI<typeof UI_VQGuildForbiddenLandMateView>;

/**
 * Page 0 of m_c1 is the guilds and page 1 the players, the other way round than in the ranking of
 * the escort. Code shared between the two must not take the page number for the kind of list.
 */
export const UI_VQGuildForbiddenLandRankView = component(
  PACKAGE,
  "VQGuildForbiddenLandRankView",
  windowFrame(
    { title: "敲门榜" },
    {
      tabs: tabs("m_c1", { m_tab0: "探宝团", m_tab1: "个人" }),
      m_guilds: rankList({ scoreTitle: "本周伤害", nameTitle: "探宝团" }).shownOn("m_c1", 0),
      m_players: rankList({ scoreTitle: "本周伤害" }).shownOn("m_c1", 1),
      m_note: note("周一早上按名次寄信"),
    },
  ),
);
/**
 * Each ranking is filled on its own; m_c1 merely changes which of them is seen.
 */
export type UI_VQGuildForbiddenLandRankView = UI<typeof UI_VQGuildForbiddenLandRankView>;

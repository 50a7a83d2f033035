/** The vault of the six-harmony boxes. */
import { column, component, controller, holder, list, row, stack, type UI } from "../../../engine";
import {
  button,
  caption,
  cost,
  heading,
  icon,
  lines,
  listRow,
  note,
  onDark,
  part,
  plaque,
  reddot,
  rewardList,
  roundButton,
  sign,
} from "./VQCommon";
import { deck, standScreen, sheetOverDeck } from "./VQEquip/frames";

/**
 * Lays out two screens over the same picture: one shows the box shut, with what may be in it and
 * the price, and the other shows it being opened keyhole by keyhole. The layouts hold no rules of
 * the game. Empty texts, lists and holders are filled from outside, and parts tied to a controller
 * show or change as its state is set. Words in braces, such as {count}, are plain text here and
 * wait for their values.
 */
const PACKAGE = "VQGuildLiuHe";
const PLACE = "dynamic/ui/uibg/trap-vault.jpg";
/** So far up the place moves above the paper. */
export const LIFTED = 190;

/** What may be in a box. */
const TrapRewardRow = component(
  PACKAGE,
  "TrapRewardRow",
  listRow(
    { height: 150 },
    {
      words: lines({ m_desc: note("", { wrap: true }) }),
      m_rewards: rewardList({ side: 104, maxWidth: 460 }),
    },
  ),
);

/**
 * The m_spine holder has no size, so it marks a single point, 1320 - 190 = 1130 from the top.
 * Because it is reckoned from LIFTED, the box moves with the place when the lift is changed.
 */
export const UI_VQGuildLiuHeView = component(
  PACKAGE,
  "VQGuildLiuHeView",
  standScreen("六合匣", PLACE, {
    /** The foot of the box. */
    m_spine: holder({ centerX: 0, top: 1320 - LIFTED, width: 0, height: 0 }),
    sheet: sheetOverDeck(
      { height: 880 },
      {
        head: row(
          { fillX: true, gap: 20 },
          { words: heading("匣子里可能是", { grow: 1 }), m_cost: cost() },
        ),
        m_list: list(TrapRewardRow, { fillX: true, gap: 12, scroll: false }),
        why: note("六个锁孔，一孔一把钥匙。开到底，里头的全归你。"),
      },
    ),
    deck: deck({
      m_btn_start: button("请一只出来", { size: "pair", grow: 1 }, { m_red: reddot() }),
    }),
  }),
);
export type UI_VQGuildLiuHeView = UI<typeof UI_VQGuildLiuHeView>;

/** `c1`: 0 shut, 1 the next one, 2 opened. */
export const LiuHeKeyhole = component(
  PACKAGE,
  "LiuHeKeyhole",
  stack(
    { width: 136, height: 136 },
    {
      ground: part("medal", { inset: 0 }).on("m_c1", { 0: { state: "disabled" } }),
      m_lock: sign("lock", 64)
        .on("m_c1", { 0: { alpha: 0.45 } })
        .shownOn("m_c1", 0, 1),
      m_icon: icon("", 92).shownOn("m_c1", 2),
      m_c1: controller(3),
    },
  ),
);
/**
 * The lock is drawn in states 0 and 1, faint at 0 and full at 1. In state 2 it gives way to
 * m_icon, which starts without a picture and needs one by then.
 */
export type LiuHeKeyhole = UI<typeof LiuHeKeyhole>;

/**
 * m_mask comes first and m_btn_back last, so that the button lies above the mask and not under it.
 * Six keyholes take 6 × 136 + 5 × 16 = 896 of the list's 916, so a seventh would not fit in the
 * row.
 */
export const UI_VQGuildLiuHeOpenView = component(
  PACKAGE,
  "VQGuildLiuHeOpenView",
  standScreen("六合匣", PLACE, {
    m_mask: holder({ inset: 0, opaque: true }),
    m_name: plaque("", { centerX: 0, top: 236, maxWidth: 920, touchable: false }),
    m_spine: holder({ centerX: 0, top: 1120, width: 200, height: 200, touchable: false }),
    foot: column(
      { centerX: 0, top: 1500, gap: 26 },
      {
        m_list: list(LiuHeKeyhole, { layout: "row", gap: 16, width: 916, virtual: true }),
        m_lab_count: caption("开了 {count}/{total} 个锁孔", { fontSize: 40, color: onDark.value }),
        m_cost: cost({ dark: true }),
        m_lab_tip: caption("", { fontSize: 36 }),
      },
    ),
    m_btn_back: roundButton("back", 110, { left: 40, bottom: 50 }),
  }),
);
export type UI_VQGuildLiuHeOpenView = UI<typeof UI_VQGuildLiuHeOpenView>;

/*
 * Builds the page for drawing prizes from a chosen land, and the window that lists the chances.
 * Tabs, entrances, rewards and draw buttons sit in one group that `m_c1` shows on page 0 only, so
 * moving to page 1 clears them all at once while a result plays. The deck and the effect stand
 * outside that group and don't follow the controller. The chances window mixes two kinds of row, a
 * heading and a line of cells, in one virtual list.
 */
import {
  column,
  component,
  controller,
  group,
  holder,
  list,
  stack,
  type UI,
  UIButton,
} from "../../../engine";
import {
  caption,
  entrance,
  heading,
  itemCell,
  note,
  paragraph,
  part,
  rewardList,
  tabBox,
  tabTitle,
  windowFrame,
} from "./VQCommon";
import { deck, placeScreen } from "./VQEquip/frames";
import { drawButtons, GachaEffect, guaranteeLabel } from "./VQGacha";

const PACKAGE = "VQGachaAntique";

/**
 * One controller sets the whole look, so a tab can't be locked and chosen at once. Locked puts
 * background and title in the disabled state and adds the padlock; chosen puts both in the
 * selected state.
 */
const LandTab = component(
  PACKAGE,
  "LandTab",
  stack(tabBox(190), {
    m_bg: part("tab", { inset: 0 }).on("m_c1", {
      locked: { state: "disabled" },
      chosen: { state: "selected" },
    }),
    m_title: tabTitle("", { fontSize: 36 }, { m_c1: { locked: "disabled", chosen: "selected" } }),
    lock: part("padlock", { left: -4, top: -4 }).shownOn("m_c1", "locked"),
    m_c1: controller("open", "locked", "chosen"),
  }),
  UIButton,
);
export type LandTab = UI<typeof LandTab>;

/**
 * The effect starts hidden by its own `visible` flag, so changing `m_c1` alone won't bring it up.
 */
export const UI_VQGachaAntiqueView = component(
  PACKAGE,
  "VQGachaAntiqueView",
  placeScreen("寻宝", "", {
    scene: group(
      { centerX: 0, centerY: 0, width: 1080, height: 2160 },
      { m_pos: holder({ x: 540, y: 1290 }) },
    ),
    furniture: group(
      { inset: 0 },
      {
        m_tab_lands: list(LandTab, {
          layout: "row",
          left: 0,
          right: 0,
          top: 190,
          gap: 12,
          padding: [8, 30],
        }),
        m_btn_info: entrance("概率", "question", undefined, { right: 26, top: 330 }),
        m_btn_month: entrance("月卡", "monthlyCard", undefined, { left: 26, top: 330 }),
        m_btn_pet: entrance("招灵", "pets", undefined, { left: 26, top: 506 }),
        m_btn_sling: entrance("弹弓", "slingshot", undefined, { left: 26, top: 682 }),
        m_tip: guaranteeLabel().with({ centerX: 0, bottom: 604 }),
        m_list_reward: rewardList({ side: 96, centerX: 0, bottom: 466, maxWidth: 1010 }),
        draws: drawButtons(),
      },
    ).shownOn("m_c1", 0),
    m_deck: deck({ hint: caption("签在瓶里，宝在缘里", { grow: 1, fontSize: 34 }) }),
    m_effect: GachaEffect.with({ visible: false }),
    /** At rest, and while a result is played. */
    m_c1: controller(2),
  }),
);
export type UI_VQGachaAntiqueView = UI<typeof UI_VQGachaAntiqueView>;

export const ChanceHead = component(
  PACKAGE,
  "ChanceHead",
  stack(
    { width: 912, height: 68 },
    {
      m_bg: part("chip", { inset: 0 }),
      m_title: caption("", { left: 28, centerY: 0, fontSize: 38 }),
      m_rate: caption("", { right: 28, centerY: 0, fontSize: 38 }),
    },
  ),
);

const ChanceCell = component(
  PACKAGE,
  "ChanceCell",
  column(
    // Names have one line or two.
    { width: 176, height: 254, gap: 4, justify: "start" },
    {
      m_item: itemCell(132),
      m_rate: heading("", { fontSize: 32 }),
      m_name: note("", { maxWidth: 182, maxHeight: 80, fontSize: 30, wrap: true, align: "center" }),
    },
  ),
);

/**
 * Five cells fill a line exactly: 5 * 176 + 4 * 8 = 912. The list doesn't scroll, so longer sets
 * must be split into several lines before they are handed to the window's list.
 */
export const ChanceLine = component(
  PACKAGE,
  "ChanceLine",
  group(
    { width: 912, height: 264 },
    { m_list: list(ChanceCell, { layout: "row", gap: 8, scroll: false, left: 0, top: 10 }) },
  ),
);

export const UI_VQGachaAntiqueProbabilityView = component(
  PACKAGE,
  "VQGachaAntiqueProbabilityView",
  windowFrame(
    { title: "概率", height: 1860, gap: 20 },
    {
      m_desc: paragraph(""),
      m_list: list([ChanceHead, ChanceLine], { width: 912, grow: 1, gap: 10, virtual: true }),
      m_foot: note(""),
    },
  ),
);
export type UI_VQGachaAntiqueProbabilityView = UI<typeof UI_VQGachaAntiqueProbabilityView>;

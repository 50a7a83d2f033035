/*
 * Lays out two screens of bosses, a wanted list and a tower, with the items of their lists and a
 * tip. An item's `m_state` picks between the lock text, the fight button and the sweep button;
 * nothing here sets it, so the code that fills an item must. Both items are built from the same
 * `challenge` and `helpers`, so a change to either reaches both screens. The lists cast their
 * items to classes that are imported as types only, so loading this layout does not load those
 * modules.
 */
import {
  component,
  controller,
  group,
  holder,
  itemURL,
  list,
  loader,
  row,
  type UI,
} from "../../../engine";
import type { BossTowerListItem } from "../../src/module/VQBossTower/BossTowerListItem";
import type { BossWantedListItem } from "../../src/module/VQBossWanted/BossWantedListItem";
import {
  button,
  caption,
  chip,
  entrance,
  tipFrame,
  heading,
  headingOnDark,
  note,
  noteOnDark,
  paragraphOnDark,
  part,
  priceButton,
  reddot,
  rewardList,
  roundButton,
  strip,
  onDark,
  onPaper,
} from "./VQCommon";
import { deck, placeScreen } from "./VQEquip/frames";
import { towerArt } from "./VQExploreSideFB";

const PACKAGE = "VQBossWanted";
/**
 * Bottom inset of both lists, which keeps their last items clear of the foot of the screen.
 */
const DECK = 170;
/**
 * The paper is 396 high, so it reaches 4 below its item; with the list's gap of 16, 12 remain
 * between two notices.
 */
const NOTICE_HEIGHT = 392;
const STOREY_HEIGHT = 380;

export const noticeArt = (name: string): string => itemURL(PACKAGE, name);

/** Challenge or sweep; beside the name, information and formation. */
const challenge = {
  m_btn_fight: button("挑战", { size: "row" }, { m_red: reddot() }).shownOn("m_state", "open"),
  m_btn_sweep: button("扫荡", { kind: "secondary", size: "row" }, { m_red: reddot() }).shownOn(
    "m_state",
    "beaten",
  ),
};
/**
 * Not bound to `m_state`: a locked boss shows these two buttons as well.
 */
const helpers = {
  m_btn_info: roundButton("info", 84),
  m_btn_formation: roundButton({ sign: "formation" }, 84),
};

/** A notice that is still to come is of darker paper. */
const inTheDark = { locked: { color: onPaper.main } };

/**
 * The name may reach 344 + 330 = 674. The helpers take 84 + 14 + 84 = 182 and end 138 from the
 * right, so they begin at 696. Widen either and the 22 between them is soon gone.
 */
export const UI_BossWantedListItem = component(
  PACKAGE,
  "BossWantedListItem",
  group(
    { width: 1016, height: NOTICE_HEIGHT },
    {
      m_bg: loader(noticeArt("notice"), { x: 0, y: 0, width: 1016, height: 396 }),
      m_boss: holder({ x: 92, y: 76, width: 200, height: 206, touchable: false }),
      m_level: chip("", "red", { x: 134, y: 284, height: 44 }),
      m_name: heading("", { x: 344, y: 60, maxWidth: 330 }),
      m_power: note("战力 {power}", { x: 344, y: 112 }).on("m_state", inTheDark),
      m_des: note("", { x: 344, y: 158, maxWidth: 604 }).on("m_state", inTheDark),
      m_rewards: rewardList({ side: 100, x: 344, y: 210, maxWidth: 334 }),
      helpers: row({ right: 138, top: 50, gap: 14 }, helpers),
      challenge: row({ right: 62, top: 212 }, challenge),
      m_lock: heading("", { x: 344, y: 236, maxWidth: 580 }).shownOn("m_state", "locked"),
      m_state: controller("locked", "open", "beaten"),
    },
  ),
);
export type UI_BossWantedListItem = UI<typeof UI_BossWantedListItem>;

/**
 * Has the member names and states of the wanted item, but its own measures: the name ends by 366 +
 * 360 = 726 and the helpers begin at 1080 - 108 - 180 = 792.
 */
export const UI_BossTowerListItem = component(
  PACKAGE,
  "BossTowerListItem",
  group(
    { width: 1080, height: STOREY_HEIGHT },
    {
      m_bg: loader(towerArt("storey_lit"), { inset: 0 }),
      m_boss: holder({ x: 114, y: 160, width: 200, height: 196, touchable: false }),
      m_name: caption("", { x: 366, y: 148, maxWidth: 360, fontSize: 42 }),
      m_power: caption("战力 {power}", { x: 366, y: 204, color: onDark.second }),
      m_rewards: rewardList({ side: 96, x: 366, y: 252, maxWidth: 330 }),
      helpers: row({ right: 108, top: 140, gap: 12 }, helpers),
      challenge: row({ right: 104, top: 250 }, challenge),
      m_lock: caption("", { x: 366, y: 270, maxWidth: 560 }).shownOn("m_state", "locked"),
      m_state: controller("locked", "open", "beaten"),
    },
  ),
);
export type UI_BossTowerListItem = UI<typeof UI_BossTowerListItem>;

const ChanceLine = component(
  PACKAGE,
  "ChanceLine",
  row({ width: 520, height: 64, justify: "between" }, { m_name: noteOnDark(), m_title: caption() }),
);

/**
 * `m_list` is as wide as a ChanceLine, 520, which leaves 100 of the tip's 620 for both sides
 * together. It does not scroll, so the tip has to have room for all its lines.
 */
const Tips = component(
  PACKAGE,
  "BossTips",
  tipFrame(
    { width: 620, touchable: false, pivot: 0 },
    { m_title: headingOnDark() },
    {
      m_list: list(ChanceLine, { width: 520, scroll: false }),
      m_text: paragraphOnDark(""),
    },
  ),
);
export type BossTips = UI<typeof Tips>;
export const UI_BossTips = Tips;

/** What both lists have at their foot. */
const chances = {
  m_left: caption("今日还能会 {count} 位", { fontSize: 36, margin: [0, 0, 0, 20] }),
  m_btn_buy: priceButton("加一次", { width: 260, height: 120 }),
};

/**
 * The list starts at 330 to stay below the hint at 214 and the entrance at 176. `m_tipLayer` is
 * declared empty; a tip has to be put into it at run time.
 */
export const UI_VQBossWantedView = component(
  PACKAGE,
  "VQBossWantedView",
  placeScreen("通缉首领", "dynamic/ui/uibg/wanted-lane.png", {
    m_list: list(UI_BossWantedListItem.as<BossWantedListItem>(), {
      centerX: 0,
      width: 1016,
      top: 330,
      bottom: DECK,
      gap: 16,
      padding: [10, 0, 30, 0],
      virtual: true,
    }),
    m_btn_hangUp: entrance("通缉挂机", "wanted", 96, { right: 34, top: 176 }),
    m_hint: strip("会过的，下回能直接扫荡", { left: 36, top: 214 }),
    m_tipLayer: group({ inset: 0, touchable: false }, {}),
    deck: deck(chances),
  }),
);
export type UI_VQBossWantedView = UI<typeof UI_VQBossWantedView>;

/**
 * The beam runs from -40 to -40 + 210 = 170, exactly where the list begins, so `top` of the list
 * and the beam's measures must change together. There is no gap between items: the storeys join
 * into one tower.
 */
export const UI_VQBossTowerView = component(
  PACKAGE,
  "VQBossTowerView",
  placeScreen("首领塔", "dynamic/ui/uibg/tower-sky.png", {
    m_list: list(UI_BossTowerListItem.as<BossTowerListItem>(), {
      centerX: 0,
      width: 1080,
      top: 170,
      bottom: DECK,
      virtual: true,
    }),
    beam: part("deck", { left: 0, right: 0, top: -40, height: 210, bleed: "top" }),
    m_tipLayer: group({ inset: 0, touchable: false }, {}),
    deck: deck(chances),
  }),
);
export type UI_VQBossTowerView = UI<typeof UI_VQBossTowerView>;

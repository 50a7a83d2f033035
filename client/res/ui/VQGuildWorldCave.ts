/** The guild's cave: the earth with its gems, the rewards of its layers, and its shop. */
import {
  column,
  component,
  controller,
  group,
  holder,
  list,
  loader,
  row,
  stack,
  transition,
  type UI,
  UIButton,
} from "../../../engine";
import type { CaveFinderRewardItem } from "../../src/module/VQGuildWorldCave/CaveFinderRewardItem";
import type { CaveGoldEff } from "../../src/module/VQGuildWorldCave/CaveGoldEff";
import {
  banner,
  bodyOnDark,
  button,
  caption,
  chip,
  countdown,
  ground,
  heading,
  icon,
  note,
  onDark,
  paragraphOnDark,
  part,
  plaque,
  playerHead,
  reddot,
  sign,
} from "./VQCommon";
import { claimRow } from "./VQCommon/rewardRows";
import { deck, deckTabs, placeScreen, rulesButton, sheetOverDeck } from "./VQEquip/frames";
import { goodsList } from "./VQShop";

/**
 * First argument of each component() call here; the second is the component's own name, such as
 * "CaveCell", which has to differ from the others in this package.
 */
const PACKAGE = "VQGuildWorldCave";

/** Of the timber frame in the picture of the cave. */
export const FIELD = { x: 100, y: 610, side: 880 } as const;
/**
 * Spread into the clipped `finders` group at x 40, so 40 is left on both sides of the 1080 wide
 * scene. Five gems fit: 5 × 190 plus 4 gaps of 6 is 974; a sixth makes 1170 and is cut at both
 * edges, since the row is centred. Of the height, 20 goes to padding, 104 to the medal, 48 to the
 * claim chip and 12 to gaps, which leaves 36 for a one-line name.
 */
const FINDERS = { width: 1000, height: 220 } as const;
/**
 * Height of both the reward sheet and the shop sheet, so the frame keeps its size when the player
 * switches between those tabs. In the reward sheet the list grows into what the heading leaves of
 * it.
 */
const SHEET = 1560;

/** `m_c1`: 1 once it has been dug. `m_look`: the two shades of earth. */
export const CaveCell = component(
  PACKAGE,
  "CaveCell",
  group(
    { width: 100, height: 100, opaque: true },
    {
      m_earth: loader("", { inset: 0, pivot: 0.5 }).shownOn("m_c1", 0),
      m_pick: sign("pickaxe", 76, { centerX: 6, centerY: -6, pivot: 0.5, visible: false }),
      m_c1: controller(2),
      /** Three strokes, and the earth gives way. */
      m_dig: transition([
        { target: "m_pick", visible: true },
        { target: "m_pick", duration: 0.14, from: { rotation: 40 }, to: { rotation: -50 } },
        { target: "m_pick", at: 0.14, duration: 0.14, to: { rotation: 40 } },
        { target: "m_earth", at: 0.14, duration: 0.08, to: { scale: 0.94 } },
        { target: "m_pick", at: 0.28, duration: 0.14, to: { rotation: -50 } },
        { target: "m_pick", at: 0.42, duration: 0.14, to: { rotation: 40 } },
        { target: "m_earth", at: 0.42, duration: 0.08, to: { scale: 0.88 } },
        { target: "m_pick", at: 0.56, duration: 0.14, to: { rotation: -50 } },
        { target: "m_pick", at: 0.7, visible: false },
        { target: "m_earth", at: 0.7, duration: 0.2, to: { scale: 0.3, alpha: 0 }, ease: "quadIn" },
      ]),
    },
  ),
);
/**
 * Type of the built cell, under the same name as the value. In `m_dig` the pick strikes down at 0,
 * 0.28 and 0.56, each time for 0.14; the earth shrinks to 0.94 and 0.88 as the pick lifts again,
 * then to 0.3 with alpha 0 between 0.7 and 0.9. The steps share one clock, so a change to one
 * stroke means moving every later `at`. The transition leaves `m_c1` alone: page 1, which hides
 * the earth for good, has to be set by the code that plays it.
 */
export type CaveCell = UI<typeof CaveCell>;

/** A layer of earth, from the ground up. */
const CaveBlock = component(
  PACKAGE,
  "CaveBlock",
  group(
    { width: FIELD.side, height: FIELD.side },
    {
      m_gems: holder({ inset: 0, touchable: false }),
      m_cells: holder({ inset: 0 }),
      m_heads: holder({ inset: 0, touchable: false }),
    },
  ),
);
/**
 * The three holders cover the same 880 square, and their order is their depth: gems lie under the
 * cells, and the earth covers them until it is dug away, while the heads lie on top. Gems and
 * heads are not touchable, so a tap on either still reaches the cell at that spot.
 */
export type CaveBlock = UI<typeof CaveBlock>;

/** Who has dug there first. */
export const CaveHead = component(
  PACKAGE,
  "CaveHead",
  stack({ width: 76, height: 76 }, { m_head: playerHead(72) }),
);

/** A gem of the layer. `m_c1`: hidden, reward waits, taken, found by others. */
export const UI_CaveFinderRewardItem = component(
  PACKAGE,
  "CaveFinderRewardItem",
  column(
    { width: 190, gap: 6 },
    {
      box: stack(
        { width: 104, height: 104 },
        {
          ground: part("medal", { inset: 0 }),
          m_icon: icon("", 66).on("m_c1", { 0: { alpha: 0.35 } }),
          m_head: playerHead(52).with({ right: -14, bottom: -6 }).shownOn("m_c1", 1, 2, 3),
          tick: sign("tick", 52, { left: -8, bottom: -2 }).shownOn("m_c1", 2),
          m_red: reddot(),
        },
      ),
      m_name: caption("", { fontSize: 30, maxWidth: 186 }),
      m_btn_get: chip("领取", "gold", { height: 48 }).shownOn("m_c1", 1),
      m_c1: controller(4),
    },
  ),
  UIButton,
);

/** Coins that lie on a cell until they are picked up. */
export const UI_CaveGoldEff = component(
  PACKAGE,
  "CaveGoldEff",
  stack(
    { width: 110, height: 110, opaque: true },
    {
      m_icon: icon("", 90, { pivot: 0.5 }),
      m_t0: transition([
        { target: "m_icon", duration: 0.3, from: { scale: 0.2, alpha: 0 }, ease: "backOut" },
      ]),
    },
  ),
  UIButton,
);

/**
 * The same component as `UI_CaveGoldEff`, typed as the class that drives it. That class comes in
 * through `import type`, which is erased, so this line loads no module at run time. Touch covers
 * the full 110 square, not just the 90 wide icon.
 */
export const CaveCoins = UI_CaveGoldEff.as<CaveGoldEff>();

/**
 * It has neither a transition nor a controller, so its entry, its stay and its removal are up to
 * the code that creates it.
 */
export const img_lucky = component(
  PACKAGE,
  "img_lucky",
  stack({ width: 700, height: 220 }, { banner: banner("天降好运", "reward", { inset: 0 }) }),
);

/** Earth that crumbles down. */
export const Eff_Fall = component(
  PACKAGE,
  "Eff_Fall",
  group(
    { width: 120, height: 120 },
    {
      a: loader("dynamic/guildCave/earth1.png", { x: 8, y: 10, width: 34, height: 34, pivot: 0.5 }),
      b: loader("dynamic/guildCave/earth2.png", { x: 46, y: 0, width: 42, height: 42, pivot: 0.5 }),
      c: loader("dynamic/guildCave/earth3.png", {
        x: 84,
        y: 16,
        width: 28,
        height: 28,
        pivot: 0.5,
      }),
      m_t0: transition([
        {
          target: "a",
          duration: 0.6,
          to: { offsetX: -46, offsetY: 150, rotation: -160 },
          ease: "quadIn",
        },
        {
          target: "b",
          duration: 0.7,
          to: { offsetX: 10, offsetY: 180, rotation: 120 },
          ease: "quadIn",
        },
        {
          target: "c",
          duration: 0.55,
          to: { offsetX: 52, offsetY: 140, rotation: 200 },
          ease: "quadIn",
        },
        { target: "a", at: 0.4, duration: 0.2, to: { alpha: 0 } },
        { target: "b", at: 0.5, duration: 0.2, to: { alpha: 0 } },
        { target: "c", at: 0.35, duration: 0.2, to: { alpha: 0 } },
      ]),
    },
  ),
);

/**
 * The log starts at y 252 and does not scroll. Two lines of 42 end at 336, still above the medals,
 * which start at 344 (334 plus 10 of padding). A third line would reach 378 and lie over the gems,
 * so the list should be fed two at most.
 */
const CaveLogLine = component(
  PACKAGE,
  "CaveLogLine",
  row({ width: 900, height: 42, justify: "center" }, { m_title: caption("", { maxWidth: 880 }) }),
);

/** The reward of a layer. `m_c1`: not reached, reached, claimed. */
const CaveLevelItem = component(
  PACKAGE,
  "CaveLevelItem",
  claimRow(
    { follows: { m_c1: { 1: "new", 2: "done" } } },
    { m_title: heading() },
    { m_icon: icon("", 84), m_c1: controller(3) },
  ),
);

/**
 * The page numbers of `m_tab` follow the order of the entries given to `deckTabs`: 0 digs, 1 shows
 * the layer rewards, 2 the shop. A tab put in front of these would shift each `shownOn("m_tab",
 * …)`. `m_effects` is bound to page 0 like the digging scene, so coins or crumbling earth still in
 * it vanish from view with the scene.
 */
export const UI_VQGuildWorldCaveView = component(
  PACKAGE,
  "VQGuildWorldCaveView",
  placeScreen("漏风洞", "dynamic/ui/uibg/guild-cave.jpg", {
    m_btn_rules: rulesButton("漏风洞"),
    dig: group(
      { centerX: 0, centerY: 0, width: 1080, height: 2160 },
      {
        m_lab_level: plaque("", { centerX: 0, y: 152, minWidth: 320 }),
        m_list_log: list(CaveLogLine, { x: 90, y: 252, width: 900, gap: 0, scroll: false }),
        finders: group(
          { x: 40, y: 334, ...FINDERS, clipped: true },
          {
            m_gemBg: list(UI_CaveFinderRewardItem.as<CaveFinderRewardItem>(), {
              inset: 0,
              layout: "row",
              justify: "center",
              align: "start",
              gap: 6,
              padding: [10, 0],
            }),
          },
        ),
        field: group(
          { x: FIELD.x, y: FIELD.y, width: FIELD.side, height: FIELD.side, clipped: true },
          { m_block: CaveBlock.with({ x: 0, y: 0 }), m_nextBlock: CaveBlock.with({ x: 0, y: 0 }) },
        ),
        state: row(
          { x: 140, y: 1590, gap: 24, height: 96 },
          {
            ground: part("strip", { left: -30, right: -30, top: -8, bottom: -8 }),
            m_luck: icon("", 84),
            words: column(
              { gap: 0 },
              {
                m_lab_count: bodyOnDark("铲子 {count}/{max}", {
                  color: onDark.value,
                  fontSize: 40,
                }),
                m_time: countdown("下一把 {time}", { on: "scene", fontSize: 30 }),
              },
            ),
          },
        ),
        m_lab_hint: caption("点一块土，挖下去", { x: 112, y: 1706, fontSize: 36 }),
      },
    ).shownOn("m_tab", 0),
    rewards: sheetOverDeck(
      { height: SHEET },
      {
        title: heading("挖到一层，领一层"),
        m_list_reward: list(CaveLevelItem, {
          width: 940,
          grow: 1,
          gap: 12,
          padding: 6,
          virtual: true,
        }),
      },
    ).shownOn("m_tab", 1),
    shop: sheetOverDeck(
      { height: SHEET },
      {
        head: row(
          { width: 924, height: 110, justify: "between" },
          {
            m_lab_sale: heading("今天 {sale} 折，已买 {count} 回").shownOn("m_saleState", 1),
            ask: note("老板今天心情不错").shownOn("m_saleState", 0),
            m_btn_sale: button("讨个折扣", { kind: "secondary", size: "row" }).shownOn(
              "m_saleState",
              0,
            ),
            m_saleState: controller(2),
          },
        ),
        m_list_shop: goodsList(),
      },
    ).shownOn("m_tab", 2),
    tip: ground(
      "tip",
      { centerX: 0, bottom: 210, width: 700, padding: [28, 40], touchable: false },
      {
        m_lab_locked: paragraphOnDark("再往下挖几层，老板才肯拿出来。").shownOn("m_tip", 1),
        m_lab_owned: paragraphOnDark("手里还有 {count} 枚洞府币。").shownOn("m_tip", 2),
      },
    ).shownOn("m_tip", 1, 2),
    m_effects: holder({ inset: 0 }).shownOn("m_tab", 0),
    deck: deck({
      tabs: deckTabs("m_tab", { m_tab_dig: "挖洞", m_tab_reward: "层奖", m_tab_shop: "摊子" }),
    }),
    m_tip: controller(3),
  }),
);
/**
 * Both blocks start at 0, 0 inside the clipped field, so the code that goes down a layer has to
 * place `m_nextBlock` itself; at y 880 it lies just outside the clip. `m_saleState` swaps the
 * offer to ask for a discount (0) for the discount obtained (1). `m_tip` at 0 hides the tip, at 1
 * it speaks of locked goods, at 2 of the coins in hand. The tip takes no touches, so the goods
 * beneath it can still be tapped.
 */
export type UI_VQGuildWorldCaveView = UI<typeof UI_VQGuildWorldCaveView>;

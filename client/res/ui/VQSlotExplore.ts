/*
 * Lays out the pot's main window, its rate dialog, the award celebration and the short burst of
 * coins. The main window is driven by one controller that swaps the parts for gathering material,
 * waiting on an upgrade and having reached the top level. Movement is declared next to the members
 * it moves and finds them by name, so renaming a member means renaming its targets as well.
 * Values, list rows and the moment each transition plays are left to the code that uses these
 * layouts.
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
  transition,
  type UI,
} from "../../../engine";
import {
  bannerText,
  body,
  button,
  buttonRow,
  countdown,
  dialogFrame,
  entrance,
  heading,
  icon,
  inset,
  itemCell,
  labelled,
  note,
  part,
  progressBar,
  reddot,
  rewardList,
  roundButton,
  screen,
  sectionTitle,
  tabs,
  windowFrame,
} from "./VQCommon";
import { claimRow } from "./VQCommon/rewardRows";
import { celebration, turning } from "./VQCommon/showcase";

const PACKAGE = "VQSlotExplore";
/**
 * Drawn at 480 by 406 in the main window and 572 by 484 in the celebration, both about 1.18 wide
 * to 1 high; keep that ratio when resizing or the pot looks squashed.
 */
const POT_URL = "dynamic/ui/VQSlotExplore/pot.png";
/**
 * The indices 0 to 13, used once to create the coins and once to animate them, so the members and
 * their targets cannot differ in number.
 */
const COINS = Array.from({ length: 14 }, (_, i) => i);

/**
 * The current and the next rate have separate transitions, so either can play without the other.
 * The columns and gaps add up to 868 of the 880, which leaves almost nothing for a wider one.
 */
const RateItem = component(
  PACKAGE,
  "RateItem",
  row(
    { width: 880, height: 66, gap: 16, pivot: 0.5 },
    {
      m_title: heading("", { width: 110, fontSize: 34 }),
      m_bar: progressBar("gold", { width: 380, height: 26 }),
      m_now: body("", { width: 150, align: "right" }),
      m_next: body("", { width: 180, align: "right" }),
      m_t0: transition([
        { target: "m_now", duration: 0.3, from: { offsetX: 120, alpha: 0 }, ease: "backOut" },
      ]),
      m_t1: transition([{ target: "m_next", duration: 0.3, from: { alpha: 0 } }]),
    },
  ),
);

/**
 * The effect is 140 square over a cell of 124, so a top of -8 lets it stand out evenly above and
 * below. It shows while m_c1 is 0, the other page leaving the cell plain. The centred pivot makes
 * the cell shrink in place from 1.5.
 */
const ExtraItem = component(
  PACKAGE,
  "ExtraItem",
  column(
    { width: 150, gap: 4 },
    {
      m_item: itemCell(124).with({ pivot: 0.5 }),
      m_title: note(),
      m_eff: loader("", { centerX: 0, top: -8, width: 140, height: 140, touchable: false }).shownOn(
        "m_c1",
        0,
      ),
      m_c1: controller(2),
      m_t0: transition([
        { target: "m_item", duration: 0.4, from: { scale: 1.5 }, ease: "backOut" },
      ]),
    },
  ),
);
export type ExtraItem = UI<typeof ExtraItem>;

/**
 * On "idle" the box shows material and progress, on "upgrading" the countdown and the speed-up
 * cost, and on "top" just the heading, with no button left in the foot. m_btn_up is on both of the
 * first two pages, so its handler must tell them apart. While upgrading, the three buttons and
 * gaps take 270 + 290 + 270 + 48 = 878, within the 924 used above. The pot's pivot is at its
 * bottom edge, so m_t0 squashes it without lifting it off the ground.
 */
export const UI_VQSlotExploreView = component(
  PACKAGE,
  "VQSlotExploreView",
  windowFrame(
    { title: "聚宝盆", gap: 12 },
    {
      m_btn_rules: roundButton("info", 88, { left: 10, top: -36 }),
      stage: group(
        { width: 924, height: 520 },
        {
          ground: part("plaque", { inset: 0 }),
          rays: part("rays", { centerX: 0, centerY: -10, width: 480, height: 480, pivot: 0.5 }),
          pot: loader(POT_URL, {
            centerX: 0,
            top: 30,
            width: 480,
            height: 406,
            pivotX: 0.5,
            pivotY: 1,
          }),
          m_level: labelled("namePlate", "", { centerX: 0, bottom: 14, minWidth: 260 }),
          m_btn_rate: entrance("品质礼", "gift", undefined, { left: 40, top: 40 }),
          m_btn_award: entrance("升级大奖", "chest", undefined, { right: 40, top: 40 }),
        },
      ),
      rates: sectionTitle("装备品质"),
      meaning: note("探到的装备，它再抽一次品质，哪个好算哪个"),
      m_list: list(RateItem, { width: 880, grow: 1 }),
      title: sectionTitle("大爆时另得其中一样"),
      m_list_show: list(ExtraItem, { layout: "row", width: 924, height: 190, padding: [10, 0] }),
      burst: column(
        { gap: 4 },
        { m_txt_pro: note(), m_pro: progressBar("cinnabar", { width: 760, height: 26 }) },
      ),
      upgrade: inset(
        { layout: "row", justify: "center", height: 110, padding: [8, 32], gap: 20 },
        {
          m_material: icon("", 84).shownOn("m_state", "idle"),
          m_progress: progressBar("jade", {
            width: 620,
            height: 40,
            titleType: "valueAndMax",
          }).shownOn("m_state", "idle"),
          m_time: countdown("升级还需 {time}").shownOn("m_state", "upgrading"),
          m_speedIcon: icon("", 72).shownOn("m_state", "upgrading"),
          m_speedCount: body().shownOn("m_state", "upgrading"),
          top: heading("已经是最高等级").shownOn("m_state", "top"),
        },
      ),
      foot: buttonRow(
        {
          help: stack(
            {},
            {
              m_btn_help: button("求助", { kind: "secondary", width: 270 }),
              m_btn_help_red: reddot(),
            },
          ).shownOn("m_state", "upgrading"),
          m_btn_up: button("升级", { width: 290 }, { m_red: reddot() }).shownOn(
            "m_state",
            "idle",
            "upgrading",
          ),
          m_btn_speed: button("加速", { width: 270 }).shownOn("m_state", "upgrading"),
        },
        { gap: 24 },
      ),
      m_state: controller("idle", "upgrading", "top"),
      turn: turning("rays"),
      m_t0: transition([
        { target: "pot", duration: 0.5, from: { scaleX: 1.25, scaleY: 0.7 }, ease: "backOut" },
      ]),
    },
  ),
);
export type UI_VQSlotExploreView = UI<typeof UI_VQSlotExploreView>;

/**
 * The width of 808 is the list's 820 less its padding of 6 on both sides.
 */
const QualityRow = component(
  PACKAGE,
  "QualityRow",
  claimRow({ width: 808 }, { m_title: heading(), m_rate: note() }),
);

/**
 * Both tabs share the one m_list, so switching m_c1 calls for new rows and not for another list.
 */
export const UI_VQSlotExploreRateView = component(
  PACKAGE,
  "VQSlotExploreRateView",
  dialogFrame(
    { title: "品质礼" },
    {
      tabs: tabs("m_c1", { m_tab0: "装备", m_tab1: "灵兽" }),
      m_list: list(QualityRow, { width: 820, height: 660, padding: 6, gap: 14 }),
    },
  ),
);
export type UI_VQSlotExploreRateView = UI<typeof UI_VQSlotExploreRateView>;

export const UI_VQSlotExploreAwardShowView = component(
  PACKAGE,
  "VQSlotExploreAwardShowView",
  celebration(
    "聚宝盆大爆",
    { pot: loader(POT_URL, { width: 572, height: 484 }) },
    { m_rewards: rewardList({ side: 160, columns: 4 }) },
  ),
);
export type UI_VQSlotExploreAwardShowView = UI<typeof UI_VQSlotExploreAwardShowView>;

/**
 * The burst group has no size and serves as a point 400 above the middle. Each coin is 130 wide
 * and placed at -65, so all of them start centred on that point. Indices divisible by 3 are
 * ingots, which makes 5 ingots and 9 coins.
 */
export const UI_VQBigBangView = component(
  PACKAGE,
  "VQBigBangView",
  screen({
    burst: group(
      { centerX: 0, centerY: -400, width: 0, height: 0, touchable: false },
      {
        ...Object.fromEntries(
          COINS.map((i) => [
            `coin${i}`,
            icon(`dynamic/sign/${i % 3 ? "coin" : "ingot"}.png`, 130, {
              x: -65,
              y: -65,
              pivot: 0.5,
            }),
          ]),
        ),
        word: bannerText("大爆！", { centerX: 0, y: -420, pivot: 0.5 }),
      },
    ),
    m_t0: transition([
      { target: "word", duration: 0.3, from: { scale: 3, alpha: 0 }, ease: "backOut" },
      ...COINS.flatMap((i) => {
        // Coins are spread evenly round the circle, and the odd ones fly shorter to form an inner
        // ring. Coin 0 goes to (620, 0) and coin 7, at half a turn, to (-420, 0).
        const [angle, reach] = [(i / COINS.length) * 2 * Math.PI, i % 2 ? 420 : 620];
        const to = {
          offsetX: Math.cos(angle) * reach,
          offsetY: Math.sin(angle) * reach,
          rotation: 200,
        };
        // The fade starts at 0.7, before the flight ends at 0.9, so a coin is already thinning out
        // when it stops and is gone at 1.0. The const assertion keeps the ease a literal type; as
        // a plain string it could fail to match the allowed names.
        return [
          { target: `coin${i}`, duration: 0.9, to, ease: "cubicOut" as const },
          { target: `coin${i}`, at: 0.7, duration: 0.3, to: { alpha: 0 } },
        ];
      }),
    ]),
  }),
);
export type UI_VQBigBangView = UI<typeof UI_VQBigBangView>;

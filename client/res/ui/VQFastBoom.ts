/** The three screens of quick exploration. */
import {
  component,
  controller,
  group,
  holder,
  list,
  loader,
  type Members,
  row,
  shape,
  stack,
  transition,
  type UI,
} from "../../../engine";
import type { TabView } from "../../src/module/VQMain/view/TabView";
import {
  button,
  caption,
  chip,
  claimButton,
  colours,
  dim,
  entrance,
  heading,
  icon,
  inset,
  itemCell,
  listRow,
  note,
  pageSheet,
  pageTitle,
  part,
  plaque,
  priceButton,
  progressBar,
  rewardList,
  roundButton,
  screen,
  sectionTitle,
  sign,
  bodyOnDark,
  lines,
  windowFrame,
} from "./VQCommon";
import { rowRewards } from "./VQCommon/rewardRows";
import { turning } from "./VQCommon/showcase";
import { currencyList } from "./VQMain/currency";
import { shadow, stage, standing, UI_Tab_0 } from "./VQMain/idleWindows";

/**
 * Every component here is registered under this package name, next to its own name, so both
 * strings have to stay as they are for code that looks them up. Three of the screens are built by
 * `boomScreen`, which lays a scene, the list of events and a paper sheet over each other; only the
 * daily rewards window has its own frame. The list holds `VQFastBoomTypeCommon` entries, five to a
 * line: 5 × 184 plus 4 gaps of 12 is 968, which fits its width of 1060.
 */
const PACKAGE = "VQFastBoom";
/**
 * Height of the paper at the foot, from which the rest of the screen is measured. The events end
 * at 816 from the bottom, 116 above the paper, while the tabs start at 690 and so overlap its edge
 * by 10. Change it here only, or the tabs and the close button come loose from the paper.
 */
const SHEET = 700;
/**
 * Side of the square that takes an event's face. At x 14 in a width of 184 it leaves 14 on both
 * sides, and from y 8 it ends at 164, which leaves 48 for the title. The lights are centred on the
 * same point, 92 and 86, so a new size means new offsets for them too.
 */
const FACE = 156;

/** An event. Its face, of the package VQFastBoomEventType, goes into `m_comp_show`. */
export const VQFastBoomTypeCommon = component(
  PACKAGE,
  "VQFastBoomTypeCommon",
  group(
    { width: 184, height: 212, pivot: 0.5 },
    {
      m_effect_b: part("light", { x: -38, y: -44, width: 260, height: 260, touchable: false }),
      m_effect_sp: part("rays", {
        x: -48,
        y: -54,
        width: 280,
        height: 280,
        pivot: 0.5,
        touchable: false,
      }),
      m_comp_show: stack({ x: 14, y: 8, width: FACE, height: FACE, pivot: 0.5 }, {}),
      m_effect: part("light", {
        x: -38,
        y: -44,
        width: 260,
        height: 260,
        alpha: 0,
        touchable: false,
      }),
      m_g_baoji: chip("稀有", "red", { right: -4, top: -12, touchable: false }),
      m_g_baoji2: sign("tick", 72, { centerX: 0, centerY: -20, touchable: false }),
      m_title: caption("", { centerX: 0, bottom: 0, height: 40, fontSize: 30, maxWidth: 190 }),
      m_ani_def: transition([{ duration: 0.24, from: { scale: 0.4, alpha: 0 }, ease: "backOut" }]),
      m_ani_sp: transition([
        { duration: 0.36, from: { scale: 1.9, alpha: 0 }, ease: "backOut" },
        { target: "m_effect", at: 0.2, duration: 0.5, from: { alpha: 1 } },
      ]),
      /** The rays of a rare one. */
      m_t3: turning("m_effect_sp"),
      /** Dealt with. */
      m_t4: transition([{ target: "m_g_baoji2", duration: 0.2, from: { alpha: 0, offsetY: -30 } }]),
    },
  ),
);
/**
 * Derived from the component, so a renamed member shows up as a type error where it is used.
 * `m_effect` rests at alpha 0 and is seen only while `m_ani_sp` plays: it flashes at 0.2 s and has
 * faded by 0.7 s, after the entry proper has ended at 0.36 s.
 */
export type VQFastBoomTypeCommon = UI<typeof VQFastBoomTypeCommon>;

/**
 * Both chips sit in the same corner, so showing the two together would lay one over the other;
 * `m_img_rate` therefore starts hidden. Despite its name, `m_img_new` reads 稀有, "rare", and it is
 * visible until code hides it.
 */
export const VQFastBoomItem = component(
  PACKAGE,
  "VQFastBoomItem",
  stack({
    m_item: itemCell(128),
    /** The heading says it for them all. */
    m_img_rate: chip("概率", "azure", { left: -8, top: -14, touchable: false, visible: false }),
    m_img_new: chip("稀有", "red", { left: -8, top: -14, touchable: false }),
  }),
);

/**
 * Returns members to be merged into a button, not a bare transition. The scale goes from 1 to 1.05
 * in the first half second and back to 1 in the second, so the end meets the start and the pulse
 * can be repeated without a jump.
 */
const beckoning = () => ({
  m_t0: transition([
    { duration: 0.5, to: { scale: 1.05 }, ease: "quadInOut" },
    { at: 0.5, duration: 0.5, to: { scale: 1 }, ease: "quadInOut" },
  ]),
});

/**
 * Becomes the first member of the sheet in each `boomScreen`, so the three screens share the names
 * `m_txt_cur`, `m_pro` and `m_txt_tip`. `{count}` and `{limit}` are filled by name and must
 * survive any rewording. The bar grows into whatever width the two texts leave.
 */
const dayLine = () =>
  row(
    { fillX: true, gap: 20 },
    {
      m_txt_cur: heading("今日 {count}/{limit}", { fontSize: 36 }),
      m_pro: progressBar("gold", { grow: 1, height: 28 }),
      m_txt_tip: note(),
    },
  );

/** `scene` lies behind the events; `sheet` is the paper at the foot, with the day's count on top. */
const boomScreen = <S extends Members, D extends Members>(veil: number, scene: S, sheet: D) =>
  screen({
    m_mask: dim(veil),
    ...scene,
    head: shape(colours.night, { left: 0, right: 0, top: 0, height: 176, bleed: "top" }),
    m_pageTitle: pageTitle("快速探宝", { left: 36, top: 78 }),
    m_top: currencyList(),
    m_list_event: list(VQFastBoomTypeCommon, {
      layout: "flow",
      columns: 5,
      gap: 12,
      justify: "center",
      centerX: 0,
      width: 1060,
      padding: [44, 0, 0, 0], // for their lights, and the lids of chests
      bottom: SHEET + 116,
      // A hundred finds are scrolled through.
      maxHeight: 980,
    }),
    m_list_tab: list(UI_Tab_0.as<TabView>(), {
      layout: "row",
      gap: 8,
      left: 56,
      bottom: SHEET - 10,
      scroll: false,
    }),
    sheet: pageSheet({ height: SHEET, gap: 16, justify: "between" }, { day: dayLine(), ...sheet }),
    m_btn_close: roundButton("close", 100, { right: 26, bottom: SHEET - 6 }),
    m_btn_daily: entrance("今日犒赏", "gift", undefined, { right: 36, top: 200 }),
  });

/**
 * `m_touch` spans the gap between the head, 176 high, and the paper, and exists for the player
 * only on page 1 of `m_ctr_state`. As part of the scene it lies behind the events. `turn` finds
 * its target by the name "rays", so the two are renamed together. The price strip hangs 46 below
 * the main button, and the button's bottom margin of 40 keeps room for it.
 */
export const UI_VQFastBoomView = component(
  PACKAGE,
  "VQFastBoomView",
  boomScreen(
    0.8,
    {
      m_effect: group(
        { centerX: 0, centerY: -440, width: 900, height: 700, touchable: false },
        {
          rays: part("rays", { centerX: 0, centerY: 60, pivot: 0.5, alpha: 0.6 }),
          m_spine: holder({ inset: 0 }),
        },
      ),
      turn: turning("rays"),
      m_touch: stack({ left: 0, right: 0, top: 176, bottom: SHEET, opaque: true }, {}).shownOn(
        "m_ctr_state",
        1,
      ),
      m_ctr_state: controller(2),
    },
    {
      finds: sectionTitle("可能找到"),
      m_list_item: list(VQFastBoomItem, {
        layout: "row",
        gap: 22,
        padding: [16, 10, 6, 10],
        maxWidth: 940,
      }),
      m_btn_opera: button(
        "探宝",
        { size: "main", margin: [0, 0, 40, 0] },
        {
          price: row(
            { centerX: 0, bottom: -46, height: 60, gap: 8, padding: [0, 26, 0, 18] },
            {
              ground: part("strip", { inset: 0 }),
              m_cost: icon("", 48),
              m_sub_title: caption("", { fontSize: 34, markup: true }),
            },
          ),
        },
      ),
    },
  ),
);
export type UI_VQFastBoomView = UI<typeof UI_VQFastBoomView>;

/**
 * Builds fresh members on each call, since two screens each need their own set. The fixed height
 * keeps the sheet from shifting as rewards come in. `m_ani_award` makes the list jump to 1.08 and
 * settle in 0.2 s; its pivot of 0.5 lets it swell about its middle. The note and the list are
 * separate members, and no controller here switches between them.
 */
const total = () =>
  inset(
    { height: 176, justify: "center" },
    {
      m_list_total: rewardList({ maxWidth: 880, pivot: 0.5 }),
      m_txt_collect: note("收下的东西会摆在这里"),
      m_comp_hand: part("guideHand", { right: 0, top: 0, visible: false }),
      m_ani_award: transition([{ target: "m_list_total", duration: 0.2, from: { scale: 1.08 } }]),
    },
  );

/**
 * The pivot of 0.5 is needed by the pulse from `beckoning`, which would otherwise scale the button
 * from a corner. Both screens that use it mount it as `m_btn_opera`, with the pulse as `m_t0`.
 */
const opera = () => button("收取", { size: "pair", pivot: 0.5 }, beckoning());

/**
 * Each figure shares its horizontal offset with its shadow, -130 for the dog and 70 for the hero,
 * so move them in pairs. The hero's holder is 300 high around -400 and ends at -250; his shadow is
 * centred at -262, 12 higher, and the dog's keeps the same distance. Backdrop and shade come first
 * so that they lie under the figures.
 */
export const UI_VQFastBoomNewView = component(
  PACKAGE,
  "VQFastBoomNewView",
  boomScreen(
    1,
    {
      m_bg: loader("", { inset: 0, fill: "cover" }),
      shade: shape(colours.ink, { inset: 0, alpha: 0.25 }),
      dogShadow: shadow(-130, { centerY: -252 }),
      heroShadow: shadow(70, { centerY: -262 }),
      m_hero: holder({ centerX: 70, centerY: -400, width: 200, height: 300, touchable: false }),
      m_dog: holder({ centerX: -130, centerY: -390, width: 200, height: 300, touchable: false }),
    },
    {
      gains: sectionTitle("这一趟的收获"),
      total: total(),
      foot: row(
        { gap: 32 },
        {
          m_btn_fast: priceButton("找线索", { kind: "secondary", size: "pair" }),
          m_btn_opera: opera(),
        },
      ),
    },
  ),
);
export type UI_VQFastBoomNewView = UI<typeof UI_VQFastBoomNewView>;

/**
 * One line of the list in `UI_ShowGetItemView`. `bg` is pinned to the edges and listed first, so
 * it lies behind the icon and the text.
 */
const GotLine = component(
  PACKAGE,
  "GotLine",
  row(
    { height: 56, gap: 8, padding: [0, 24, 0, 10] },
    {
      bg: part("strip", { inset: 0 }),
      m_icon: icon("", 48),
      m_title: bodyOnDark("", { fontSize: 30 }),
    },
  ),
);

/**
 * Six lines of 56 with five gaps of 6 take 366 of the 372 in height, so a seventh is out of view
 * until the list is scrolled. Touch is off for the whole group, which means that scrolling has to
 * be done by code.
 */
export const UI_ShowGetItemView = component(
  PACKAGE,
  "ShowGetItemView",
  group(
    { width: 480, height: 372, touchable: false },
    { m_list: list(GotLine, { inset: 0, gap: 6, align: "start", virtual: true }) },
  ),
);
export type UI_ShowGetItemView = UI<typeof UI_ShowGetItemView>;

/**
 * Mounted as `m_comp_panel` between the total and the great button. The holder, the two buttons
 * and three gaps of 16 take 718 of the width, and `m_info` has to fit in the rest.
 */
const BulkPanel = component(
  PACKAGE,
  "BulkPanel",
  row(
    { fillX: true, gap: 16 },
    {
      m_spine_box: holder({ width: 150, height: 110 }),
      m_info: lines({
        price: row(
          { gap: 4 },
          { m_img_cost: icon("", 48), m_txt_cost: heading("{count}一次", { fontSize: 34 }) },
        ),
        m_txt_equip_tip: note("装备背包 {used}/{room}"),
      }),
      m_btn_10: priceButton("十连", { kind: "secondary", width: 260, height: 120 }),
      m_btn_100: priceButton("百连", { kind: "secondary", width: 260, height: 120 }),
    },
  ),
);

/** `m_ctr_opera`: on 0 the great button spends once, on 1 it works the events. */
export const UI_VQFastBoomNewView2 = component(
  PACKAGE,
  "VQFastBoomNewView2",
  boomScreen(
    0.2,
    {
      m_box_spine: holder({ x: 540, y: 700, width: 0, height: 0, touchable: false }),
      m_got: UI_ShowGetItemView.with({ left: 170, top: 372 }),
      m_ctr_opera: controller(2),
    },
    { total: total(), m_comp_panel: BulkPanel, m_btn_opera: opera() },
  ),
);
/**
 * `m_box_spine` is a holder without size, a mere point at 540, 700 in the scene; the similarly
 * named `m_spine_box` is a different holder, inside `m_comp_panel`.
 */
export type UI_VQFastBoomNewView2 = UI<typeof UI_VQFastBoomNewView2>;

/** `m_ctr_state`: not yet, claimable, taken. */
const DailyRow = component(
  PACKAGE,
  "DailyRow",
  listRow(
    { height: 150, follows: { m_ctr_state: { 1: "new", 2: "done" } } },
    {
      words: lines({
        m_title: heading("探宝{count}次", { fontSize: 38 }),
        m_txt_pro: note("{count}/{limit}"),
      }),
      m_list_reward: rowRewards(),
      m_btn_award: claimButton(),
      m_ctr_state: controller(3),
    },
  ),
);

/**
 * The list does not scroll, so all its rows must fit under the stage: five of them, at 150 each
 * with gaps of 14, already take 806 of the window's 1520.
 */
export const UI_VQFastBoomRewardView = component(
  PACKAGE,
  "VQFastBoomRewardView",
  windowFrame(
    { title: "今日犒赏", height: 1520, justify: "between" },
    {
      hoard: stage("cave-tomb", {
        m_spine: standing(0),
        m_txt_cur: plaque("", { centerX: 0, top: 16 }),
      }),
      m_list: list(DailyRow, { gap: 14, scroll: false }),
      hint: note("没领的犒赏，过了今天会寄到信箱"),
    },
  ),
);
export type UI_VQFastBoomRewardView = UI<typeof UI_VQFastBoomRewardView>;

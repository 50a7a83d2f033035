/** The passes of thirty days, and the pass of the lands. */
import {
  column,
  component,
  controller,
  group,
  list,
  loader,
  row,
  shape,
  stack,
  type UI,
  UIButton,
} from "../../../engine";
import { DECK } from "./VQActivity";
import {
  chip,
  claimButton,
  colours,
  heading,
  nameText,
  note,
  numberText,
  pageTitle,
  part,
  purchaseButton,
  roundButton,
  screen,
  TabButton,
  tabReddot,
} from "./VQCommon";
import { trackPurchase, TrackRow } from "./VQPassTrack";

const PACKAGE = "VQBattlePassBaseView";
/** With a row's 182 it makes 197. */
const GAP = 15;
/**
 * The strip between the deck and the end of both reward lists. On the lands' view the foot begins
 * 20 above the deck and is 150 high, so it ends at 170 and leaves 20 free under the list. A taller
 * foot needs a larger value here.
 */
const FOOT = 190;

/** The chest beside the head picture: a tap on it leads to the purchase too. */
const Box = component(
  PACKAGE,
  "Box",
  stack({ width: 230, height: 200 }, { m_icon: loader("", { inset: 0 }) }),
  UIButton,
);

/**
 * The titles have to stand over the columns of TrackRow: the list's 948 less its side padding of 6
 * gives their 936, split into 170, 290 and the remaining 476. They end at 692 and the list begins
 * at 700. The sheet starts at 590 while the head picture reaches down to 820, so it has to come
 * later in the tree to cover the picture's lower 230. In the same way m_discount, from 510,
 * overlaps the last 20 of the box, which ends at 530.
 */
export const UI_VQBattlePassBaseView = component(
  PACKAGE,
  "VQBattlePassBaseView",
  screen({
    ground: shape(colours.night, { inset: 0 }),
    m_top: loader("", { left: 0, right: 0, top: 0, height: 820, fill: "cover", bleed: "top" }),
    m_title: loader("", { left: 24, top: 146, width: 420, height: 100 }),
    m_title2: loader("", { left: 24, top: 246, width: 420, height: 72 }),
    m_timeBar: chip("", "dark", { left: 36, top: 334, height: 52 }),
    m_total: chip("", "gold", { left: 36, top: 400, height: 56 }),
    m_btn_rules: roundButton("info", 84, { right: 36, top: 150 }),
    m_box: Box.with({ right: 30, top: 330 }),
    m_discount: chip("", "red", { right: 60, top: 510, height: 50 }),
    sheet: part("sheet", { left: 0, right: 0, top: 590, bottom: 0, bleed: "bottom" }),
    heads: row(
      { centerX: 0, top: 622, width: 936, height: 70 },
      {
        at: note("等级", { width: 170, align: "center" }),
        free: heading("免费", { width: 290, align: "center" }),
        paid: heading("进阶", { grow: 1, align: "center" }),
      },
    ),
    m_list: list(TrackRow, {
      centerX: 0,
      width: 948,
      top: 700,
      bottom: DECK + FOOT,
      gap: GAP,
      padding: [4, 6],
      virtual: true,
    }),
    m_btn_buy: purchaseButton({ size: "main", centerX: 0, bottom: DECK + 24 }),
    deck: row(
      { left: 0, right: 0, bottom: 0, height: DECK, padding: [16, 30, 0, 30] },
      {
        deckGround: part("bottomBar", { inset: 0, bleed: "bottom" }),
        m_btn_back: roundButton("back"),
      },
    ),
  }),
);
export type UI_VQBattlePassBaseView = UI<typeof UI_VQBattlePassBaseView>;

/**
 * The word handed over is the same as the title of the paid column in the base view; keep the two
 * alike.
 */
export const UI_VQBattlePassBuyView = component(
  PACKAGE,
  "VQBattlePassBuyView",
  trackPurchase("进阶"),
);

// The lands.

const LandTab = component(
  PACKAGE,
  "LandTab",
  group(
    { width: 236, height: 250, opaque: true },
    {
      paper: part("plaque", { inset: 0 }),
      ring: shape("#FFE08A", { left: 8, right: 8, bottom: 8, height: 10, radius: 5 }).shownOn(
        "m_button",
        "selected",
      ),
      m_icon: loader("", { centerX: 0, top: 12, width: 190, height: 140 }),
      m_title: nameText("", { centerX: 0, top: 148, maxWidth: 220, fontSize: 38 }),
      m_progress: numberText("0%", { centerX: 0, top: 200 }),
      m_red: tabReddot({ right: 4, top: 4 }),
      m_button: controller("up", "selected"),
    },
  ),
  TabButton,
);
/**
 * The bar at the tab's foot appears on the "selected" page of m_button. A tab is 250 high, and
 * with the list's padding of 8 above and below it takes 266 of the list's 276, so a taller tab
 * soon outgrows the row.
 */
export type LandTab = UI<typeof LandTab>;

/**
 * Choosing a land in m_list_land changes nothing else by itself: the code that opens the view has
 * to refill the rewards, the names and m_c1 for the chosen land. m_c1 only swaps the padlock for
 * the opened chip beside m_high; the award column and m_btn_price do not follow it and are set
 * apart. The titles end at 678, 8 above the list. Rows lie 8 apart here, not GAP, so a row of 182
 * repeats every 190.
 */
export const UI_VQMainPassView = component(
  PACKAGE,
  "VQMainPassView",
  screen({
    m_bg: loader("dynamic/ui/uibg/view-bamboo.jpg", { inset: 0, fill: "cover" }),
    dusk: shape("#0B1B2C90", { inset: 0 }),
    m_name: pageTitle("大陆路引", { left: 36, top: 156 }),
    m_list_land: list(LandTab, {
      layout: "row",
      left: 0,
      right: 0,
      top: 260,
      height: 276,
      gap: 14,
      padding: [8, 30],
      virtual: true,
      selection: "single",
    }),
    sheet: part("sheet", { left: 0, right: 0, top: 560, bottom: 0, bleed: "bottom" }),
    heads: row(
      { centerX: 0, top: 594, width: 936, height: 84 },
      {
        at: note("星星", { width: 170, align: "center" }),
        m_base: heading("免费", { width: 290, align: "center" }),
        high: row(
          { grow: 1, justify: "center", gap: 16 },
          {
            m_high: heading("路引"),
            lock: part("padlock").shownOn("m_c1", 0),
            open: chip("已开", "jade", { height: 44 }).shownOn("m_c1", 1),
          },
        ),
      },
    ),
    m_list: list(TrackRow, {
      centerX: 0,
      width: 948,
      top: 686,
      bottom: DECK + FOOT,
      gap: 8,
      padding: [4, 6],
      virtual: true,
    }),
    foot: row(
      { centerX: 0, bottom: DECK + 20, height: 150, gap: 40 },
      {
        m_award: column(
          { width: 300, gap: 6 },
          { m_award_note: note("够星就能领"), m_btn_all: claimButton({ size: "middle" }) },
        ),
        m_btn_price: purchaseButton({ size: "main" }),
      },
    ),
    deck: row(
      { left: 0, right: 0, bottom: 0, height: DECK, padding: [16, 30, 0, 30] },
      {
        deckGround: part("bottomBar", { inset: 0, bleed: "bottom" }),
        m_btn_back: roundButton("back"),
      },
    ),
    /** 1 once the land's pass is bought. */
    m_c1: controller(2),
  }),
);
/**
 * Names nested in rows, such as m_high or m_btn_all, are part of this type too, so renaming a
 * child breaks the code that uses it at compile time.
 */
export type UI_VQMainPassView = UI<typeof UI_VQMainPassView>;

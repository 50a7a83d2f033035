/** The passes that activities bring. */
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
  UIButton,
} from "../../../engine";
import { activityStage, ActivityRow, DECK } from "./VQActivity";
import {
  caption,
  chip,
  colours,
  heading,
  icon,
  labelled,
  part,
  purchaseButton,
  roundButton,
  screen,
  tabReddot,
  tabs,
} from "./VQCommon";
import { currencyList } from "./VQMain/currency";
import { levelPurchase, passTrack, trackPurchase } from "./VQPassTrack";

const PACKAGE = "VQActivityPass";
/**
 * Where the pages begin under the head picture. The picture is 820 high, so its lowest 260 run on
 * behind the pages' area; raising this above 820 would open a gap between them. `festivalPass`
 * writes its own 560 for its sheet and doesn't follow this value.
 */
const HEAD = 560;

/**
 * A tab of the hall's deck. `lit` starts at alpha 0 and no member here is tied to `m_button`, so
 * in this layout the lit ground and the lift of 8 come from `m_t0`: play it forwards on choosing,
 * backwards on leaving. Its targets are the keys `lit` and `words`, so renaming either means
 * renaming it there too. At 130 high, with the list's padding of 4 above and below, it needs 138
 * of the list's 140.
 */
const HallTab = component(
  PACKAGE,
  "HallTab",
  stack(
    { width: 260, height: 130 },
    {
      lit: part("bottomPage", { inset: 0, state: "selected", alpha: 0 }),
      words: row({ gap: 12 }, { m_icon: icon("", 76), m_title: caption("", { fontSize: 36 }) }),
      m_red: tabReddot({ right: 16, top: 6 }),
      m_button: controller("up", "selected"),
      /** It is chosen; backwards, it is left. */
      m_t0: transition([
        { target: "lit", duration: 0.16, from: { alpha: 0 }, to: { alpha: 1 } },
        { target: "words", duration: 0.16, from: { offsetY: 0 }, to: { offsetY: -8 } },
      ]),
    },
  ),
  UIButton,
);
/**
 * `HallTab` itself stays private; code that fills the rows of `m_tabList` gets their shape from
 * this type.
 */
export type PassHallTab = UI<typeof HallTab>;

/** The pass and its tasks, under one head picture. */
export const UI_VQExplorationBattlePassHallView = component(
  PACKAGE,
  "VQExplorationBattlePassHallView",
  screen({
    ground: shape(colours.night, { inset: 0 }),
    m_bg: loader("", { left: 0, right: 0, top: 0, height: 820, fill: "cover", bleed: "top" }),
    m_title: loader("", { left: 24, top: 156, width: 420, height: 100 }),
    m_time: chip("{time}", "dark", { left: 36, top: 270, height: 52 }),
    m_btn_info: roundButton("info", 84, { right: 30, top: 156 }),
    m_btn_buy: purchaseButton({ size: "row", right: 30, top: 440 }),
    m_container: holder({ left: 0, right: 0, top: HEAD, bottom: 0 }),
    m_top: currencyList(),
    deck: row(
      { left: 0, right: 0, bottom: 0, height: DECK, gap: 18, padding: [16, 0, 0, 30] },
      {
        deckGround: part("bottomBar", { inset: 0, bleed: "bottom" }),
        m_btn_back: roundButton("back"),
        m_tabList: list(HallTab, {
          layout: "row",
          grow: 1,
          height: 140,
          gap: 12,
          virtual: true,
          padding: 4,
        }),
      },
    ),
    m_page: controller(1),
  }),
);
export type UI_VQExplorationBattlePassHallView = UI<typeof UI_VQExplorationBattlePassHallView>;

/**
 * The page with the reward track. The sheet runs to the bottom edge and beyond, but the track
 * stops `DECK` above it, so that its last rows don't end up under the hall's deck. The head row
 * ends at 34 + 90 = 124 and the track starts at 136; a taller head has to push the track down by
 * hand, since both stand at fixed places.
 */
export const UI_VQExplorationBattlePassView = component(
  PACKAGE,
  "VQExplorationBattlePassView",
  group(
    { inset: 0 },
    {
      sheet: part("sheet", { inset: 0, bleed: "bottom" }),
      head: row(
        { centerX: 0, top: 34, height: 90, gap: 24 },
        {
          m_title: loader("", { width: 340, height: 80 }),
          m_level: labelled("levelTag", "", { height: 60, fontSize: 36 }),
          m_btn_level: roundButton("add", 84),
        },
      ),
      track: passTrack({ top: 136, bottom: DECK }),
    },
  ),
);
export type UI_VQExplorationBattlePassView = UI<typeof UI_VQExplorationBattlePassView>;

/**
 * The page with the tasks. One list serves all three tabs: nothing ties `m_list` to `m_c1`, so its
 * rows have to be filled anew when the tab changes. The list is 936 wide with a padding of 6 on
 * either side, which leaves rows of 924, flush with the tabs above. The tabs end at 150 and the
 * list starts at 166.
 */
export const UI_VQExplorationTaskView = component(
  PACKAGE,
  "VQExplorationTaskView",
  group(
    { inset: 0 },
    {
      sheet: part("sheet", { inset: 0, bleed: "bottom" }),
      tabs: group(
        { centerX: 0, top: 40, width: 924, height: 110 },
        { pages: tabs("m_c1", { m_tab0: "今夜", m_tab1: "本周", m_tab2: "整程" }) },
      ),
      m_list: list(ActivityRow, {
        centerX: 0,
        width: 936,
        top: 166,
        bottom: DECK,
        padding: 6,
        gap: 14,
        virtual: true,
      }),
    },
  ),
);
export type UI_VQExplorationTaskView = UI<typeof UI_VQExplorationTaskView>;

/**
 * The whole dialog comes from `trackPurchase`; only the wording passed in belongs to this pass.
 */
export const UI_VQExplorationBattlePassPurchaseView = component(
  PACKAGE,
  "VQExplorationBattlePassPurchaseView",
  trackPurchase("夜行令"),
);

export const UI_VQExplorationBattlePassLevelPurchaseView = component(
  PACKAGE,
  "VQExplorationBattlePassLevelPurchaseView",
  levelPurchase(),
);

/** A pass beside other pages of a festival: what counts for it stands over its rows, as do `members`. */
export const festivalPass = <D extends Members = Record<never, never>>(members = {} as D) =>
  activityStage({
    ...members,
    score: row(
      { right: 36, top: 470, height: 76, gap: 12, padding: [0, 20] },
      {
        ground: part("strip", { inset: 0 }),
        m_prop: icon("", 64),
        m_score: heading("0", { color: "#FFE08A" }),
      },
    ),
    sheet: part("sheet", { left: 0, right: 0, top: 560, bottom: 0, bleed: "bottom" }),
    // Behind the button, which has its words on it.
    m_effect: loader("", {
      centerX: 0,
      bottom: DECK - 70,
      width: 960,
      height: 350,
      fill: "stretch",
      touchable: false,
      visible: false,
    }),
    track: passTrack({ top: 596, bottom: DECK }),
  });

/**
 * Called without members, so the default empty object applies and the page holds just the score,
 * the sheet, the effect and the track. The sheet starts at 560 and the track at 596, 36 further
 * down. `m_effect` starts hidden and takes no touches, so it can lie across the button's place
 * without catching its taps.
 */
export const UI_VQActivityXinChunZhanLingView = component(
  PACKAGE,
  "VQActivityXinChunZhanLingView",
  festivalPass(),
);
/**
 * Taken from the view above, yet it fits the one below as well, because both call `festivalPass()`
 * without members. Members added to just one of the two calls would end that match.
 */
export type FestivalPass = UI<typeof UI_VQActivityXinChunZhanLingView>;

export const UI_VQActivityTanSuoBaoDianView = component(
  PACKAGE,
  "VQActivityTanSuoBaoDianView",
  festivalPass(),
);

export const UI_VQActivityTanSuoBaoDianBuyView = component(
  PACKAGE,
  "VQActivityTanSuoBaoDianBuyView",
  trackPurchase("另一份"),
);

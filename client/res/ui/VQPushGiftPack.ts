/*
 * Lays out a window of limited offers: tabs, a stage with a figure and a countdown, and a row of
 * offer cards. `m_state` ties the parts together: page 0 shows the tabs and their line, page 1 the
 * empty notice instead. The stage and the card list stay on both pages, so the list has to be
 * emptied along with the switch to page 1.
 */
import { component, controller, group, list, loader, stack, type UI } from "../../../engine";
import {
  card,
  chip,
  countdown,
  emptyList,
  heading,
  icon,
  note,
  purchaseButton,
  rewardList,
  TabMiddle,
  tabLine,
  windowFrame,
} from "./VQCommon";
import { purchaseURL } from "./VQRecharge";

const PACKAGE = "VQPushGiftPack";

export const OfferCard = component(
  PACKAGE,
  "OfferCard",
  card(
    { width: 296, height: 724, gap: 14, padding: [22, 12, 26, 12] },
    {
      m_name: heading("", { fontSize: 42 }),
      show: stack(
        { width: 240, height: 170 },
        {
          m_icon: icon("", 160),
          m_worth: chip("", "red", { right: -20, top: -10, height: 52 }),
        },
      ),
      m_rewards: rewardList({ side: 112, columns: 2 }),
      m_limit: note("", { maxWidth: 268 }),
      m_btn_buy: purchaseButton({ size: "row" }),
    },
  ),
);
export type OfferCard = UI<typeof OfferCard>;

/**
 * The `maxWidth` of the cards' list holds exactly three of them: 3 * 296 + 2 * 18 + 2 * 6 = 936.
 * The backdrop's address is worked out once, when the module loads, while the figure's is empty
 * until set.
 */
export const UI_VQPushGiftPackView = component(
  PACKAGE,
  "VQPushGiftPackView",
  windowFrame(
    { title: "限时礼", height: 1600 },
    {
      m_list_tab: list(TabMiddle, {
        layout: "row",
        width: 924,
        height: 104,
        gap: 8,
        padding: [0, 6],
        scroll: false,
      }).shownOn("m_state", 0),
      line: tabLine().shownOn("m_state", 0),
      show: group(
        { width: 924, height: 440 },
        {
          stage: loader(purchaseURL("offer"), { inset: 0 }),
          m_npc: loader("", { x: 60, bottom: 10, width: 300, height: 400 }),
          m_says: chip("", "dark", { right: 30, top: 60, maxWidth: 560, height: 76, fontSize: 32 }),
          m_time: countdown("还剩 {time}", { on: "scene", right: 36, top: 160 }),
        },
      ),
      goods: stack(
        { fillX: true, grow: 1 },
        {
          m_list: list(OfferCard, { layout: "row", gap: 18, padding: 6, maxWidth: 936 }),
          m_empty: emptyList("礼都送完了", "碰上喜事再来").shownOn("m_state", 1),
        },
      ),
      m_state: controller(2),
    },
  ),
);
export type UI_VQPushGiftPackView = UI<typeof UI_VQPushGiftPackView>;

/** A lot for the day, drawn at the auction house. */
import { column, component, controller, group, transition, type UI } from "../../../engine";
import {
  banner,
  bodyOnDark,
  button,
  dim,
  note,
  part,
  plaque,
  priceButton,
  rewardList,
  roundButton,
  screen,
} from "./VQCommon";
import { turning } from "./VQCommon/showcase";

/**
 * This differs from the package name that the auction and exchange views share, so these two views
 * are registered apart from them.
 */
const PACKAGE = "VQAuctionCompanyFu";

/**
 * The draw and look buttons stand on exactly the same spot, and no controller separates them. Show
 * one and hide the other according to whether today's lot is drawn. m_pos is an empty 10 by 10
 * group that marks a point just below the centre.
 */
export const UI_VQAuctionCompanyFuView = component(
  PACKAGE,
  "VQAuctionCompanyFuView",
  screen({
    m_mask: dim(0.9),
    light: part("light", { centerX: 0, centerY: -160, width: 1000, height: 1000 }),
    m_pos: group({ centerX: 0, centerY: 120, width: 10, height: 10 }, {}),
    title: plaque("今日手气", { centerX: 0, top: 330 }),
    m_hint: note("一天一签，落签无悔", { centerX: 0, top: 460, color: "#CFE3E4" }),
    m_btn_draw: priceButton("抽一签", { size: "main", centerX: 0, bottom: 420 }),
    m_btn_look: button("看看我的签", { kind: "blue", size: "main", centerX: 0, bottom: 420 }),
    m_btn_back: roundButton("back", 110, { centerX: 0, bottom: 240 }),
  }),
);
export type UI_VQAuctionCompanyFuView = UI<typeof UI_VQAuctionCompanyFuView>;

/**
 * The name lies on the band, both centred at -420, so shift them together. The band takes no
 * touches. turning refers to "rays" by its name, so a rename must reach both; the pivot of 0.5
 * makes the rays spin about their middle. m_in brings the name from 0.4 of its size and full
 * transparency to its normal state in 0.3 seconds.
 */
export const UI_VQAuctionCompanyFuResultView = component(
  PACKAGE,
  "VQAuctionCompanyFuResultView",
  screen({
    m_mask: dim(0.92),
    rays: part("rays", { centerX: 0, centerY: -120, width: 1500, height: 1500, pivot: 0.5 }),
    band: banner("", "reward", { left: 0, right: 0, centerY: -420 }).with({ touchable: false }),
    m_name: plaque("", { centerX: 0, centerY: -420 }),
    words: column(
      { centerX: 0, centerY: -230, width: 860 },
      { m_desc: bodyOnDark("", { wrap: true, maxWidth: 860, align: "center" }) },
    ),
    m_rewards: rewardList({ side: 168, centerX: 0, centerY: 0 }),
    m_btn_share: button("说给大家听", { kind: "blue", size: "main", centerX: 0, bottom: 420 }),
    hint: note("点击空白处收好", { centerX: 0, bottom: 330, color: "#A9C4C9" }),
    turn: turning("rays"),
    m_kind: controller("great", "small"),
    m_in: transition([
      { target: "m_name", duration: 0.3, from: { scale: 0.4, alpha: 0 }, ease: "backOut" },
    ]),
  }),
);
export type UI_VQAuctionCompanyFuResultView = UI<typeof UI_VQAuctionCompanyFuResultView>;

/** The faces of the events of quick exploration, and the windows in which they are worked. */
import { component, controller, holder, list, stack, type UI, UIButton } from "../../../engine";
import {
  button,
  buttonRow,
  card,
  chip,
  countdown,
  heading,
  icon,
  inset,
  itemCell,
  nameText,
  note,
  paragraph,
  part,
  plaque,
  priceButton,
  rewardList,
  sectionTitle,
  signURL,
  stamp,
  widget,
  windowFrame,
} from "./VQCommon";
import { celebration } from "./VQCommon/showcase";
import { currencyList } from "./VQMain/currency";
import { shadow, stage, standing } from "./VQMain/idleWindows";

/**
 * Package for the small faces that stand in the event list and for the larger windows that open
 * from them. Faces and windows are separate components, and some share member names such as
 * `m_spine`, `m_item` and `m_btn`.
 */
const PACKAGE = "VQFastBoomEventType";
/**
 * Must equal `FACE` of the event entry, into whose `m_comp_show` these faces go; the two constants
 * are not linked.
 */
const SIDE = 156;

/**
 * `name` is what the component is registered under, so it must differ for each face. The icon of
 * 118 leaves 19 of the ring on each side of 156.
 */
const medalFace = (name: string, url: string) =>
  component(
    PACKAGE,
    name,
    stack(
      { width: SIDE, height: SIDE },
      { ring: part("medal", { inset: 0 }), m_img_icon: icon(url, 118) },
    ),
  );

/**
 * Touch is off so that the item cell does not take the press meant for the event.
 */
export const VQFastBoomEventDefaultType = component(
  PACKAGE,
  "VQFastBoomEventDefaultType",
  stack({ m_item: itemCell(144).with({ touchable: false }) }),
);
/**
 * No icon is given here, so code has to set `m_img_icon`; the fight and roulette faces bring a
 * fixed sign.
 */
export const VQFastBoomEventHintType = medalFace("VQFastBoomEventHintType", "");
export const VQFastBoomEventFightType = medalFace("VQFastBoomEventFightType", signURL("arena"));
export const VQFastBoomEventRouletteType = medalFace(
  "VQFastBoomEventRouletteType",
  signURL("turntable"),
);
/**
 * `m_btn` is a button without looks, stretched over the whole face and listed after the spine so
 * that it lies on top and gets the tap.
 */
export const VQFastBoomEventBoxType = component(
  PACKAGE,
  "VQFastBoomEventBoxType",
  stack({
    m_spine: holder({ width: SIDE, height: SIDE - 24 }),
    m_btn: widget("BoxTap", stack({ inset: 0 }, {}), UIButton),
  }),
);

/**
 * Here `m_btn` is a visible button that accepts the find, unlike the bare tap area of the same
 * name on the box's face.
 */
export const UI_VQFastBoomEventBoxView = component(
  PACKAGE,
  "VQFastBoomEventBoxView",
  celebration(
    "挖到宝贝",
    { m_spine: holder({ width: 400, height: 340 }) },
    { m_name: nameText(), m_item: itemCell(160), m_btn: button("收下", { size: "main" }) },
  ),
);
export type UI_VQFastBoomEventBoxView = UI<typeof UI_VQFastBoomEventBoxView>;

/**
 * Shadow and monster both take offset 0 and have to move together. `{power}` and `{time}` are
 * filled by name, so keep them when the wording changes.
 */
export const UI_VQFastBoomEventHintView = component(
  PACKAGE,
  "VQFastBoomEventHintView",
  windowFrame(
    { title: "风声", height: 1380, justify: "between" },
    {
      lair: stage("", {
        shadow: shadow(0),
        m_monster: standing(0),
        m_txt_name: plaque("", { centerX: 0, top: 16 }),
      }),
      m_txt_desc: paragraph("", { align: "center" }),
      gains: sectionTitle("打赢可得"),
      award: inset({}, { m_list_reward: rewardList({ side: 144 }) }),
      m_txt_power: heading("推荐战力 {power}", { fontSize: 36 }),
      m_time: countdown("它会在大世界等 {time}"),
      foot: buttonRow({
        m_btn_later: button("回头再说", { kind: "secondary", size: "pair" }),
        m_btn_fight: button("挑战", { size: "pair" }),
      }),
    },
  ),
);
export type UI_VQFastBoomEventHintView = UI<typeof UI_VQFastBoomEventHintView>;

/**
 * `m_isBuy` drives the whole card: page 0 shows the buy button, page 1 swaps it for the stamp and
 * gives the card its "done" look. Set the page rather than the single members, or they fall out of
 * step.
 */
const Goods = component(
  PACKAGE,
  "Goods",
  card(
    { height: 400, follows: { m_isBuy: { 1: "done" } } },
    {
      m_lab_name: heading("", { fontSize: 34, maxWidth: 264 }),
      m_item: itemCell(144),
      m_lab_sell: chip("", "red", { right: 6, top: 78 }),
      m_btn_buy: priceButton("购买", { width: 252, height: 120 }).shownOn("m_isBuy", 0),
      sold: stamp("已售完").shownOn("m_isBuy", 1),
      m_isBuy: controller(2),
    },
  ),
);

/**
 * The goods stand in one row that does not scroll, so their number is bound by the window's width.
 * The currencies are passed apart from the content, as the frame's third argument.
 */
export const UI_VQBigWorldShopTip = component(
  PACKAGE,
  "VQBigWorldShopTip",
  windowFrame(
    { title: "过路货郎", height: 1240, justify: "between" },
    {
      market: stage("market", {
        shadow: shadow(-110),
        m_merchant: standing(-110),
        m_lab_name: plaque("", { centerX: 0, top: 16 }),
      }),
      m_lab_desc: note(),
      m_list_goods: list(Goods, { layout: "row", gap: 12, scroll: false }),
      m_lab_cd: countdown("{time}后收摊"),
    },
    { m_top: currencyList() },
  ),
);
export type UI_VQBigWorldShopTip = UI<typeof UI_VQBigWorldShopTip>;

/** The mine carts: six rows of five on their rails. */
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
} from "../../../engine";
import { drawStage, MilestoneCell } from "./VQActivityDraws/stage";
import {
  caption,
  chip,
  colours,
  entrance,
  icon,
  numberText,
  part,
  plaque,
  priceButton,
  reddot,
  styled,
  texts,
} from "./VQCommon";
import { currencyList } from "./VQMain/currency";

/**
 * Lays out the mine screen as nested components: a cart carries one load, a floor holds a row of
 * carts with a lamp, and the view puts the stack of floors between the milestones and the buttons.
 * State sits in controllers: m_style marks a cart, m_lit a floor and m_goStyle the whole view.
 * Movement is declared as transitions on the piece that moves, so wheels can turn while their
 * floor slides. Nothing here fills a list, picks a page or plays a transition; the code that holds
 * the instances has to do that.
 */
const PACKAGE = "VQMiracleMine";
const ART = "dynamic/mine";
const FLOOR = { width: 1080, height: 184 } as const;
/**
 * As wide as a floor is high. Five carts take 5 * 184 = 920, so a list that starts at 80 ends at
 * 1000 and leaves 80 on either side of the 1080 floor. Change this and the list's left has to
 * follow, as do the parts of a cart, which are placed by hand around its middle at 92.
 */
const CART = 184;

/**
 * The pivot in the middle lets m_roll spin a wheel in place. With left at 34 and 104 the hubs lie
 * at 57 and 127, each 35 from the cart's middle.
 */
const wheelAt = (left: number) =>
  loader(`${ART}/wheel.png`, { left, bottom: 14, width: 46, height: 46, pivot: 0.5 });

/** `m_style`: plain, 2 doubled, 3 upgraded. */
export const MineCart = component(
  PACKAGE,
  "MineCart",
  group(
    { width: CART, height: FLOOR.height, pivot: 0.5 },
    {
      m_light: part("light", { left: -20, right: -20, top: -34, height: 200, visible: false }),
      m_bg: loader("", { left: 44, top: -14, width: 96, height: 96 }),
      m_icon: icon("", 82, { left: 51, top: -7 }),
      m_tub: loader(`${ART}/tub.png`, { left: 12, bottom: 22, width: 160, height: 84 }),
      m_count: numberText("", { centerX: 0, bottom: 42, fontSize: 34 }),
      m_w1: wheelAt(34),
      m_w2: wheelAt(104),
      m_effect: loader("", { left: -8, top: -30, width: 200, height: 200, touchable: false }),
      m_double: chip("翻倍", "gold", { centerX: 0, top: -22, height: 44 }).shownOn("m_style", 2),
      m_upgrade: chip("升级", "jade", { centerX: 0, top: -22, height: 44 }).shownOn("m_style", 3),
      m_style: controller(4),
      /** The wheels of a cart that rolls along. */
      m_roll: transition([
        { target: "m_w1", duration: 0.5, from: { rotation: 0 }, to: { rotation: 360 } },
        { target: "m_w2", duration: 0.5, from: { rotation: 0 }, to: { rotation: 360 } },
      ]),
      /** Its load leaps: it is one of a run. */
      m_bingo: transition([
        { target: "m_light", visible: true },
        { target: "m_icon", duration: 0.16, to: { offsetY: -34, scale: 1.2 }, ease: "quadOut" },
        { target: "m_bg", duration: 0.16, to: { offsetY: -34, scale: 1.2 }, ease: "quadOut" },
        {
          target: "m_icon",
          at: 0.16,
          duration: 0.26,
          to: { offsetY: 0, scale: 1 },
          ease: "backOut",
        },
        { target: "m_bg", at: 0.16, duration: 0.26, to: { offsetY: 0, scale: 1 }, ease: "backOut" },
      ]),
      m_t0: transition([
        { target: "m_light", visible: true },
        { target: "m_light", duration: 0.2, from: { alpha: 0.3 }, to: { alpha: 1 } },
      ]),
    },
  ),
);
/**
 * The load and its backing share one centre, 92 across and 34 down, so m_bingo can give both the
 * same moves: up 34 within 0.16, then back in place at 0.42. Neither m_bingo nor m_t0 hides
 * m_light at its end; it stays lit until something else hides it.
 */
export type MineCart = UI<typeof MineCart>;

/**
 * Slides the carts alone, while rail and lamp stay put. The distance is the full floor width: at
 * offset 1080 the row starts at 80 + 1080 = 1160, past the right edge, and at -1080 it ends at
 * 1000 - 1080 = -80, past the left one. Playing m_out and then m_in therefore takes the old row
 * off to the right and brings the next in from the left.
 */
const along = (from: number, to: number, duration: number, ease: "quadIn" | "cubicOut") =>
  transition([{ target: "m_list", duration, from: { offsetX: from }, to: { offsetX: to }, ease }]);

/** A row of carts. `m_lit`: whether it has been sent. */
export const MineFloor = component(
  PACKAGE,
  "MineFloor",
  group(FLOOR, {
    rail: loader(`${ART}/rail.png`, { left: 40, bottom: -6, width: 1000, height: 60 }),
    m_list: list(MineCart, {
      left: 80,
      top: 0,
      width: 5 * CART,
      height: FLOOR.height,
      layout: "row",
      gap: 0,
      scroll: false,
    }).on("m_lit", { 0: { tint: colours.inTheDark } }),
    lampOn: loader(`${ART}/lampOn.png`, { left: -4, top: 44, width: 96, height: 96 }).shownOn(
      "m_lit",
      1,
    ),
    lampOff: loader(`${ART}/lampOff.png`, { left: -4, top: 44, width: 96, height: 96 }).shownOn(
      "m_lit",
      0,
    ),
    m_lit: controller(2),
    m_out: along(0, 1080, 0.55, "quadIn"),
    m_in: along(-1080, 0, 0.65, "cubicOut"),
  }),
);
export type MineFloor = UI<typeof MineFloor>;

/** An event on its way from its cart to the load of the run. */
export const MineEvent = component(
  PACKAGE,
  "MineEvent",
  stack(
    { width: 130, height: 130, pivot: 0.5, touchable: false },
    {
      light: part("light", { inset: -30 }),
      m_title: styled(texts.critical)("", {}),
    },
  ),
);

/**
 * The heights are fixed by hand: six floors of 184 fill 520 to 1624, and the foot begins at 1668.
 * The empty balance group is as wide as the shop entrance, 124, which keeps the main button in the
 * middle of its row. The hint keeps its own words on page 0 of m_goStyle and changes them on pages
 * 1 and 2; the button's label does not follow that controller.
 */
export const UI_VQMiracleMineView = component(
  PACKAGE,
  "VQMiracleMineView",
  drawStage({
    middle: group(
      { centerX: 0, centerY: 0, width: 1080, height: 2160 },
      {
        m_target: list(MilestoneCell, {
          left: 30,
          // Five, whole, beside the gift.
          width: 782,
          top: 312,
          height: 176,
          layout: "row",
          gap: 8,
        }),
        m_floors: list(MineFloor, { centerX: 0, top: 520, width: 1080, gap: 0, scroll: false }),
        m_floor: plaque("第 {floor} 层", { centerX: 0, top: 212, height: 84, minWidth: 260 }),
        foot: column(
          { left: 0, right: 0, top: 1668, gap: 10 },
          {
            hint: caption("一排里挨着三辆装得一样，常有好事", { height: 44 }).on("m_goStyle", {
              1: { text: "这一层的车都上来了，底下还有" },
              2: { text: "到底了，这一层的车可以一直放" },
            }),
            buttons: row(
              { gap: 70, align: "center" },
              {
                m_btn_shop: entrance("车夫的筐", "shop", 124),
                m_btn_go: priceButton("放车", { size: "main" }, { m_red: reddot() }),
                balance: group({ width: 124, height: 124 }, {}),
              },
            ),
          },
        ),
      },
    ),
    /** Send, refresh, refresh the last layer. */
    m_goStyle: controller(3),
    m_effects: holder({ inset: 0, touchable: false }),
    m_top: currencyList(),
  }),
);
export type UI_VQMiracleMineView = UI<typeof UI_VQMiracleMineView>;

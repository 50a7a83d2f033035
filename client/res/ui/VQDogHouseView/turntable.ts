/*
 * Lays out the prize wheel, the screen that shows what was won and the table of odds. The wheel's
 * parts are placed once by angle around a common centre, and afterwards `Wheel` is turned as one
 * piece inside a rim that stands still. The result screen has ten fixed places, hidden until their
 * prizes are shown. Both screens carry the same names for the single and the tenfold button and
 * their prices, so the same code can serve a first draw and a repeated one.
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
  UIButton,
} from "../../../../engine";
import {
  body,
  button,
  caption,
  dialogFrame,
  dim,
  entrance,
  heading,
  icon,
  itemCell,
  note,
  numberText,
  part,
  progressBar,
  ribbon,
  roundButton,
  screen,
  tick,
} from "../VQCommon";
import type { VQDogTurntableItem1 } from "../../../src/module/VQDogHouse/VQDogTurntableRateView";
import { currencyList } from "../VQMain/currency";
import { PACKAGE } from "./house";

/**
 * Ends with a slash because file names are appended to it directly.
 */
const ART = "dynamic/dogHouse/";
/**
 * Each slot gets 360 / 10 = 36 degrees. Sectors, slots and rim pieces are all counted from this,
 * but the result screen's ten places are a table of their own.
 */
const SLOTS = 10;
/**
 * Measured from the wheel's centre to the middle of a slot, not to its edge.
 */
const SLOT_RADIUS = 286;
/**
 * The centre is at 480, 480, and the turning pieces have their pivots there. The hub's box starts
 * at 270 and its pivot lies 210 down, which makes 480. A rim piece starts at 18 and its pivot lies
 * 462 down, far below its own height of 90, which makes 480 again. Those distances are fixed, so
 * another size would move the centre without scaling the pieces.
 */
const WHEEL = 960;

/** One slot stands upright, whatever the wheel's angle. `m_look`: the quality of its prize less one. */
const WheelSlot = component(
  PACKAGE,
  "WheelSlot",
  stack(
    { width: 130, height: 150, pivot: 0.5 },
    {
      m_qualityBg: icon("", 118, { centerX: 0, top: 0 }),
      m_icon: icon("", 96, { centerX: 0, top: 11 }),
      m_title: numberText("", { left: -10, right: -10, bottom: 0, height: 42, fontSize: 34 }),
    },
  ),
  UIButton,
);
/**
 * A slot is a `UIButton`, so it can be tapped as well as filled.
 */
export type WheelSlot = UI<typeof WheelSlot>;

/**
 * Gives the top left corner of a slot. Index 0 is at the top and the count runs clockwise, since y
 * grows downwards and the cosine is subtracted. The 65 and 75 are half of the slot's 130 by 150
 * and must change with it. For 0 this gives x = 480 + 0 - 65 = 415 and y = 480 - 286 - 75 = 119;
 * for 5, straight below, y = 480 + 286 - 75 = 691.
 */
const placeOf = (at: number) => {
  const angle = (at / SLOTS) * 2 * Math.PI;
  return {
    x: WHEEL / 2 + Math.sin(angle) * SLOT_RADIUS - 65,
    y: WHEEL / 2 - Math.cos(angle) * SLOT_RADIUS - 75,
  };
};

/**
 * Slots are moved round the ring but not rotated, unlike the sectors. To stay upright on a turning
 * wheel, each has to be turned back by the wheel's angle, about the pivot in its own middle.
 */
const slot = (at: number) => WheelSlot.with(placeOf(at));
/**
 * The box stands upright with its bottom edge on the centre: it starts at 480 - 410 = 70 and is
 * 410 high. With the pivot in the middle of that edge, the rotation swings it round the hub, so
 * sector 3 lies at 108 degrees, behind slot 3.
 */
const sector = (at: number) =>
  loader("", {
    x: WHEEL / 2 - 140,
    y: WHEEL / 2 - 410,
    width: 280,
    height: 410,
    pivotX: 0.5,
    pivotY: 1,
    rotation: at * (360 / SLOTS),
  });

/** Ten times the same piece: a whole ring would not fit into memory beside the home. */
const rim = () =>
  Object.fromEntries(
    Array.from({ length: SLOTS }, (_, at) => [
      `rim${at}`,
      loader(`${ART}rim.png`, {
        x: WHEEL / 2 - 150,
        y: WHEEL / 2 - 462,
        width: 300,
        height: 90,
        pivotX: 0.5,
        pivotY: 462 / 90,
        rotation: at * (360 / SLOTS),
      }),
    ]),
  );

/**
 * Sectors come before slots so that the prizes lie on top of them. The rim and the pointer are
 * siblings of the wheel in the stage, not members, so turning the wheel leaves them where they
 * are.
 */
const Wheel = component(
  PACKAGE,
  "Wheel",
  group(
    { width: WHEEL, height: WHEEL, pivot: 0.5 },
    {
      ...Object.fromEntries(Array.from({ length: SLOTS }, (_, at) => [`sector${at}`, sector(at)])),
      ...Object.fromEntries(Array.from({ length: SLOTS }, (_, at) => [`slot${at}`, slot(at)])),
    },
  ),
);
/**
 * The keys `sector0` to `sector9` and `slot0` to `slot9` are built at run time, so the compiler
 * does not know them one by one and cannot catch a wrong index.
 */
export type Wheel = UI<typeof Wheel>;

/** `m_display`: 0 single turn or none, 1 ten, which shine. `m_t0` plays while it rests, `m_t1` while it turns. */
export const UI_VQDogTurntableView = component(
  PACKAGE,
  "VQDogTurntableView",
  screen({
    m_mask: dim(0.86),
    m_ribbon: ribbon("小黄的转盘", { centerX: 0, top: 190 }),
    m_top: currencyList(),
    m_btn_rate: roundButton("info", 100, { left: 40, top: 180 }),
    m_btn_close: roundButton("close", 100, { right: 40, top: 180 }),
    stage: group(
      { width: WHEEL, height: WHEEL, centerX: 0, centerY: -190 },
      {
        rays: part("rays", { inset: -110 }).shownOn("m_display", 1),
        glow: part("light", { inset: -60 }),
        rim: group({ inset: 0 }, rim()),
        m_wheel: Wheel,
        m_pointer: loader(`${ART}hub.png`, {
          x: WHEEL / 2 - 150,
          y: WHEEL / 2 - 210,
          width: 300,
          height: 360,
          pivotX: 0.5,
          pivotY: 210 / 360,
        }),
      },
    ),
    foot: column(
      { centerX: 0, bottom: 70, width: 980, gap: 24 },
      {
        milestone: row(
          { gap: 24 },
          {
            m_count: caption("", { fontSize: 34 }),
            m_progress: progressBar("gold", { width: 520 }),
            m_box: entrance("累计礼", "chest", 112),
          },
        ),
        buttons: row(
          { gap: 50, margin: [36, 0, 0, 0] },
          {
            one: column(
              { gap: 8 },
              {
                m_btn_one: button("转一次", { kind: "blue", size: "pair" }),
                price1: row(
                  { gap: 8 },
                  { m_icon1: icon("", 56), m_cost1: caption("", { markup: true, fontSize: 36 }) },
                ),
              },
            ),
            ten: column(
              { gap: 8 },
              {
                m_btn_ten: button("转十次", { size: "pair" }),
                price10: row(
                  { gap: 8 },
                  { m_icon10: icon("", 56), m_cost10: caption("", { markup: true, fontSize: 36 }) },
                ),
              },
            ),
          },
        ),
        m_skip: tick("跳过转动", { dark: true }),
      },
    ),
    m_display: controller(2),
    m_t0: transition([
      { target: "glow", duration: 1.4, to: { alpha: 0.6 }, ease: "sineInOut" },
      { target: "glow", at: 1.4, duration: 1.4, to: { alpha: 1 }, ease: "sineInOut" },
    ]),
    m_t1: transition([
      { target: "glow", duration: 0.2, to: { alpha: 0.3 } },
      { target: "glow", at: 0.2, duration: 0.2, to: { alpha: 1 } },
    ]),
  }),
);
export type UI_VQDogTurntableView = UI<typeof UI_VQDogTurntableView>;

/**
 * Starts invisible, so a place without a prize stays empty, and a filled one must be made visible
 * for its `m_t0` to be seen. The steps give just a `from`, so they end in the normal look: the
 * picture is done at 0.28 and the title at 0.32.
 */
const PrizeSlot = component(
  PACKAGE,
  "PrizeSlot",
  column(
    { width: 250, height: 270, gap: 8, pivot: 0.5, visible: false },
    {
      m_item: itemCell(184),
      m_title: caption("", { maxWidth: 250, fontSize: 34 }),
      m_num: controller(2),
      m_t0: transition([
        { target: "m_item", duration: 0.28, from: { scale: 0.2, alpha: 0 }, ease: "backOut" },
        { target: "m_title", at: 0.12, duration: 0.2, from: { alpha: 0 } },
      ]),
    },
  ),
);
export type PrizeSlot = UI<typeof PrizeSlot>;

/**
 * A slot is 250 wide, which leaves 60 between columns. Three of them take 2 * 310 + 250 = 870,
 * exactly the width of the prizes' group.
 */
const COLUMN = 310;
/**
 * A slot is 270 high, which leaves 30 between lines. Four lines take 3 * 300 + 270 = 1170 of the
 * group's 1200.
 */
const LINE = 300;
/** Column and line of each slot: whichever of them a draw fills lie alike on both sides. */
const PLACES = [
  [1, 3],
  [0, 2],
  [2, 2],
  [1, 1],
  [0, 1],
  [2, 1],
  [1, 0],
  [0, 0],
  [2, 0],
  [1, 2],
] as const;
/**
 * Slot 0 is at 1 * 310, 3 * 300, the bottom line, and slot 3 at 310, 300, with its middle at 435,
 * 435, almost on that of the light at 435, 430. An index without an entry in the table would
 * throw.
 */
const prize = (at: number) =>
  PrizeSlot.with({ x: PLACES[at][0] * COLUMN, y: PLACES[at][1] * LINE });

/** `m_quality` of the light: the best prize's. */
export const UI_VQDogTurntableLotteryView = component(
  PACKAGE,
  "VQDogTurntableLotteryView",
  screen({
    m_bg: dim(0.94),
    rays: part("rays", { centerX: 0, centerY: -250, width: 1100, height: 1100, pivot: 0.5 }),
    m_ribbon: ribbon("转到了", { centerX: 0, top: 150 }),
    prizes: group(
      { width: 870, height: 1200, centerX: 0, top: 330 },
      {
        m_light: part("light", { x: 65, y: 60, width: 740, height: 740 }),
        m_slot0: prize(0),
        m_slot1: prize(1),
        m_slot2: prize(2),
        m_slot3: prize(3),
        m_slot4: prize(4),
        m_slot5: prize(5),
        m_slot6: prize(6),
        m_slot7: prize(7),
        m_slot8: prize(8),
        m_slot9: prize(9),
      },
    ),
    foot: column(
      { centerX: 0, bottom: 90, gap: 30 },
      {
        buttons: row(
          { gap: 50 },
          {
            one: column(
              { gap: 8 },
              {
                m_btn_one: button("再转一次", { kind: "blue", size: "pair" }),
                price1: row(
                  { gap: 8 },
                  { m_icon1: icon("", 56), m_cost1: caption("", { markup: true, fontSize: 36 }) },
                ),
              },
            ),
            ten: column(
              { gap: 8 },
              {
                m_btn_ten: button("再转十次", { size: "pair" }),
                price10: row(
                  { gap: 8 },
                  { m_icon10: icon("", 56), m_cost10: caption("", { markup: true, fontSize: 36 }) },
                ),
              },
            ),
          },
        ),
        m_btn_close: button("收好", { kind: "blue", size: "middle" }),
      },
    ),
    m_t0: transition([
      { target: "m_ribbon", duration: 0.25, from: { scaleX: 0.2, alpha: 0 }, ease: "backOut" },
      { target: "rays", duration: 0.5, from: { alpha: 0, scale: 0.6 } },
    ]),
    m_t1: transition([
      { target: "m_light", duration: 0.4, to: { scale: 1.15 }, ease: "sineInOut" },
      { target: "m_light", at: 0.4, duration: 0.5, to: { scale: 1 }, ease: "sineInOut" },
    ]),
  }),
);
/**
 * The ten slots are written out by name, so this type knows each of them. A new entry in the table
 * of places needs a member here as well.
 */
export type UI_VQDogTurntableLotteryView = UI<typeof UI_VQDogTurntableLotteryView>;

/** A slot's odds. Its height follows its words. */
export const Item1 = component(
  PACKAGE,
  "Item1",
  row(
    { width: 808, minHeight: 84, gap: 20, padding: [12, 28], justify: "between" },
    {
      bg: part("inset", { inset: 0 }),
      m_title: heading("", { grow: 1, wrap: true }),
      m_desc: body(""),
    },
  ),
);

/**
 * The list's 820 less 6 of padding on both sides is the 808 of an `Item1`, so the two widths
 * change together. The row's class is imported as a type alone, which adds no import at run time.
 */
export const UI_VQDogTurntableRateView = component(
  PACKAGE,
  "VQDogTurntableRateView",
  dialogFrame(
    { title: "转盘概率" },
    {
      m_list: list(Item1.as<VQDogTurntableItem1>(), {
        width: 820,
        height: 1060,
        padding: 6,
        gap: 12,
      }),
      m_note: note("久转不到的一类，会越来越容易转到"),
    },
  ),
);
export type UI_VQDogTurntableRateView = UI<typeof UI_VQDogTurntableRateView>;

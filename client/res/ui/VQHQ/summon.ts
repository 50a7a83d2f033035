/*
 * Lays out the summoning screens: the pool with its ripening prizes, the reveal of what has come,
 * and the window that tells the chances. Nothing here fetches or decides; each component sets out
 * named members, controllers and transitions, and the UI types let other code fill them. The pool
 * and the reveal share one builder for the price and button pairs, so a summon can be repeated
 * from either screen under the same member names. On the reveal, a big light swells and settles
 * while a prize's own transition pops its cell in and dims the light behind it.
 */
import {
  column,
  component,
  controller,
  group,
  holder,
  list,
  row,
  shape,
  stack,
  transition,
  type UI,
  UIButton,
} from "../../../../engine";
import {
  button,
  caption,
  chip,
  headingOnDark,
  icon,
  itemCell,
  lines,
  listRow,
  heading,
  note,
  onDark,
  paragraph,
  part,
  rewardList,
  roundButton,
  screen,
  tick,
  windowFrame,
} from "../VQCommon";
import { DECK, PACKAGE, placeOf } from "./parts";

/** A price: its sign, the stock, and the price after a stroke. `m_c1` is 1 while the stock falls short. */
const Price = component(
  PACKAGE,
  "Price",
  row(
    { height: 64, gap: 8, padding: [0, 22], touchable: false },
    {
      bg: part("strip", { inset: 0 }),
      m_img: icon("", 56),
      m_have: headingOnDark("", { color: onDark.gain, fontSize: 36 }).on("m_c1", {
        1: { color: onDark.lacking },
      }),
      m_cost: headingOnDark("", { fontSize: 36 }),
      m_c1: controller(2),
    },
  ),
);
/**
 * Only the type is exported. The component of the same name stays private, so other code can hold
 * and fill a price but has to get it from one of the views here.
 */
export type Price = UI<typeof Price>;

/**
 * A function, so that the pool and the reveal each build their own row. The single summon uses
 * m_cost and m_btn_zhao, the ten uses m_cost2 and m_btn_zhao2; a renamed member changes both views
 * at once.
 */
const summonButtons = () =>
  row(
    { gap: 50 },
    {
      one: column(
        { gap: 10 },
        { m_cost: Price, m_btn_zhao: button("招一位", { kind: "secondary", size: "pair" }) },
      ),
      ten: column({ gap: 10 }, { m_cost2: Price, m_btn_zhao2: button("招十位", { size: "pair" }) }),
    },
  );

/** A prize that ripens over the pool. `m_c1`: 0 waiting, 1 ripe. */
const Bubble = component(
  PACKAGE,
  "Bubble",
  group(
    { width: 150, height: 190, opaque: true, visible: false, pivot: 0.5 },
    {
      ring: part("light", { x: -24, y: -24, width: 198, height: 198, quality: 5 }).shownOn(
        "m_c1",
        1,
      ),
      ball: shape("#9FE6F2", { x: 7, y: 7, width: 136, height: 136, radius: 68, alpha: 0.35 }),
      rim: shape("#FFFFFF", { x: 34, y: 22, width: 34, height: 16, radius: 8, alpha: 0.7 }),
      m_item: icon("", 92, { x: 29, y: 29 }),
      m_time: caption("", { centerX: 0, bottom: 0 }).shownOn("m_c1", 0),
      take: chip("收下", "gold", { centerX: 0, bottom: 0 }).shownOn("m_c1", 1),
      m_c1: controller(2),
    },
  ),
  UIButton,
);
export type Bubble = UI<typeof Bubble>;

/**
 * The five bubbles form an arch that mirrors about the middle of the 1080 wide scene. A bubble is
 * 150 wide, so m_pao0 at x 100 has its centre at 175 and m_pao4 at 830 has its centre at 905,
 * which add up to 1080; m_pao2 at 465 is centred on 540. Bubbles start invisible, so one without a
 * prize needs no hiding, but one with a prize must be shown as well as filled. The foot is
 * measured from DECK, and so rises with it.
 */
export const UI_VQHQZhaoHunView = component(
  PACKAGE,
  "VQHQZhaoHunView",
  group(
    { inset: 0 },
    {
      m_bg: placeOf("soul-pool"),
      scene: group(
        { width: 1080, height: 2160, centerX: 0, centerY: 0 },
        {
          m_spine: holder({ x: 540, y: 1170, zoom: 1.35, touchable: false }),
          m_pao0: Bubble.with({ x: 100, y: 690 }),
          m_pao1: Bubble.with({ x: 250, y: 480 }),
          m_pao2: Bubble.with({ x: 465, y: 390 }),
          m_pao3: Bubble.with({ x: 680, y: 480 }),
          m_pao4: Bubble.with({ x: 830, y: 690 }),
        },
      ),
      head: column(
        { left: 30, top: 200, gap: 12, align: "start" },
        { m_txt_big: chip("", "red"), m_txt_small: chip("", "azure") },
      ),
      m_btn_tip: roundButton("info", 96, { right: 30, top: 196 }),
      foot: column(
        { left: 0, right: 0, bottom: DECK + 130, gap: 30 },
        { m_btn_skip: tick("跳过招魂的样子", { dark: true }), buttons: summonButtons() },
      ),
      /** 1 offers ten at once. */
      m_c1: controller(2),
    },
  ),
);
export type UI_VQHQZhaoHunView = UI<typeof UI_VQHQZhaoHunView>;

/** What has come, with its light. */
export const VQHQLotteryItem = component(
  PACKAGE,
  "VQHQLotteryItem",
  column(
    { width: 190, height: 236, gap: 8, pivot: 0.5 },
    {
      m_item: component(
        PACKAGE,
        "LotteryCell",
        stack(
          { width: 160, height: 160 },
          {
            light: part("light", { inset: -50, quality: 5 }).shownOn("m_light", 1),
            m_slot: itemCell(160).with({ pivot: 0.5 }),
            m_light: controller(2),
            m_t0: transition([
              { target: "m_slot", duration: 0.3, from: { scale: 0.2, alpha: 0 }, ease: "backOut" },
              { target: "light", duration: 0.7, from: { alpha: 1 }, to: { alpha: 0.4 } },
            ]),
          },
        ),
      ),
      m_name: caption("", { maxWidth: 200 }),
    },
  ),
);
export type LotteryItem = UI<typeof VQHQLotteryItem>;

/** Slot 3 stands nearest to the light; the others lie around it. */
const SLOTS = [
  [540, 330],
  [240, 460],
  [840, 460],
  [540, 640],
  [240, 760],
  [840, 760],
  [240, 1060],
  [840, 1060],
  [540, 950],
  [540, 1250],
];
/**
 * SLOTS holds centres while x and y place the top left corner, so half of the 190 by 236 item is
 * taken off: slot 3 at [540, 640] becomes x 445, y 522. If the item's size changes, 95 and 118
 * must follow. The place in the array gives the name, from m_item0 to m_item9, so reordering the
 * pairs moves prizes to other places. The names are computed, and the compiler therefore can't
 * tell a wrong number from a right one.
 */
const slots = Object.fromEntries(
  SLOTS.map(([x, y], at) => [`m_item${at}`, VQHQLotteryItem.with({ x: x - 95, y: y - 118 })]),
);

/**
 * The blank button fills the screen to catch a tap anywhere outside the other controls, and the
 * hint is untouchable so that its words don't take that tap. The light's centre is at 540, 780 in
 * the scene; its pivot of 0.5 keeps it there while m_lightAni grows it from 0.4 to 1.5 in 0.35
 * seconds and then brings it back to 1 by 0.85 seconds.
 */
export const UI_VQHQLotteryView = component(
  PACKAGE,
  "VQHQLotteryView",
  screen({
    m_bg: placeOf("soul-pool"),
    veil: shape("#06111A", { inset: 0, alpha: 0.72 }),
    m_blankBtn: component(
      PACKAGE,
      "Blank",
      group({ width: 100, height: 100, opaque: true }, {}),
      UIButton,
    ).with({
      inset: 0,
    }),
    scene: group(
      { width: 1080, height: 1560, centerX: 0, centerY: -180 },
      {
        m_light: part("light", { x: 240, y: 480, width: 600, height: 600, pivot: 0.5 }),
        ...slots,
        m_lightAni: transition([
          {
            target: "m_light",
            duration: 0.35,
            from: { scale: 0.4 },
            to: { scale: 1.5 },
            ease: "cubicOut",
          },
          { target: "m_light", at: 0.35, duration: 0.5, to: { scale: 1 } },
        ]),
      },
    ),
    /** The buttons, once everything has been shown. */
    m_comp: column(
      { left: 0, right: 0, bottom: 150, gap: 36 },
      {
        buttons: summonButtons(),
        hint: caption("点击空白处返回", { touchable: false }),
      },
    ),
    m_c2: controller(2),
    m_t1: transition([{ target: "m_bg", duration: 0.3, from: { alpha: 0 }, to: { alpha: 1 } }]),
  }),
);
export type UI_VQHQLotteryView = UI<typeof UI_VQHQLotteryView>;

/**
 * The rewards stop at 705 wide, which keeps them within the row beside the title and the chance.
 */
const ChanceRow = component(
  PACKAGE,
  "ChanceRow",
  listRow(
    { height: 170 },
    {
      words: lines({ m_title: heading(), m_chance: note() }),
      m_rewards: rewardList({ side: 104, maxWidth: 705 }),
    },
  ),
);

/**
 * The description is filled at run time and may have any length; the list has grow 1, so it takes
 * the height that is left below it.
 */
export const UI_VQHQZhaoHunTip = component(
  PACKAGE,
  "VQHQZhaoHunTip",
  windowFrame(
    { title: "招魂说明", minHeight: 700 },
    {
      m_desc: paragraph(""),
      m_list: list(ChanceRow, { fillX: true, grow: 1, gap: 12, padding: 6 }),
    },
  ),
);
export type UI_VQHQZhaoHunTip = UI<typeof UI_VQHQZhaoHunTip>;

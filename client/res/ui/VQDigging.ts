/** The crystal mine: its face of cells, its shop, and the box that is opened. */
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
  UIButton,
} from "../../../engine";
import type { DiggingItem } from "../../src/module/digging/DiggingItem";
import { DECK } from "./VQActivity";
import { drawStage } from "./VQActivityDraws/stage";
import {
  bodyOnDark,
  button,
  caption,
  chip,
  heading,
  icon,
  itemCell,
  lines,
  listRow,
  note,
  numberText,
  part,
  plaque,
  priceButton,
  purchaseButton,
  reddot,
  rewardList,
  windowFrame,
} from "./VQCommon";
import { celebration } from "./VQCommon/showcase";
import { currencyList } from "./VQMain/currency";

/**
 * Given with a name to each component here, the two shops included.
 */
const PACKAGE = "VQDigging";
/**
 * Has no slash at the end, since the path built from it adds one: `dynamic/mine/face.png`.
 */
const ART = "dynamic/mine";

/** Side of a cell, and the face that the cells make up. */
export const MINE_CELL = 176;
/**
 * Five cells across and six down give 880 by 1056. The list in the view repeats the 5 as
 * `columns`, has no gaps and doesn't scroll, so 30 cells fill the face exactly. A change of the 5
 * here needs the same change there.
 */
const FACE = { width: 5 * MINE_CELL, height: 6 * MINE_CELL } as const;
/**
 * How far the frame reaches past the face on each side, used as a negative inset. With the face at
 * 474 the frame runs from 430 to 1574, which leaves 16 below the layer's plaque and 18 above the
 * foot. A wider frame soon touches both.
 */
const FRAME = 44;

/** One cell. What lies under several of them lies in `m_finds`. */
export const UI_DiggingItem = component(
  PACKAGE,
  "DiggingItem",
  group(
    { width: MINE_CELL, height: MINE_CELL, opaque: true },
    {
      m_keg: loader("", { inset: 0, visible: false }),
      m_tizi: loader("", { inset: 0, visible: false }),
      m_icon: icon("", 104, { centerX: 0, centerY: -8, visible: false }),
      m_count: numberText("", { right: 22, bottom: 18 }),
      m_cover: group(
        { inset: 0, pivot: 0.5 },
        { m_block: loader("", { inset: 0 }), m_vein: loader("", { inset: 0 }) },
      ),
      /** The stroke lands, and the stone gives way. */
      m_break: transition([
        { target: "m_cover", at: 0.12, duration: 0.04, to: { scale: 0.9, rotation: -3 } },
        { target: "m_cover", at: 0.16, duration: 0.05, to: { scale: 1.05, rotation: 3, alpha: 1 } },
        { target: "m_cover", at: 0.21, duration: 0.07, to: { scale: 0.7, alpha: 0 } },
      ]),
    },
  ),
);
/**
 * The bare layout of a cell. The list in the view uses `as` to type its cells as `DiggingItem`
 * instead.
 */
export type UI_DiggingItem = UI<typeof UI_DiggingItem>;

/** The burst of a keg, which reaches over the cells around. */
export const KegBlast = component(
  PACKAGE,
  "KegBlast",
  group(
    { width: MINE_CELL, height: MINE_CELL, touchable: false },
    {
      m_boom: loader("", { centerX: 0, centerY: 0, width: 380, height: 380, pivot: 0.5 }),
      m_t0: transition([
        {
          target: "m_boom",
          duration: 0.16,
          from: { scale: 0.2 },
          to: { scale: 1 },
          ease: "cubicOut",
        },
        { target: "m_boom", at: 0.18, duration: 0.2, to: { scale: 1.15, alpha: 0 } },
      ]),
    },
  ),
);

/** What lies under several cells. `m_c1`: in part or whole, waiting to be opened, empty. */
export const DiggingFind = component(
  PACKAGE,
  "DiggingFind",
  stack(
    { pivot: 0.5, touchable: false },
    {
      m_light: part("light", { inset: -60 }).shownOn("m_c1", 1),
      m_icon: loader("", { inset: 0 }).on("m_c1", { 2: { alpha: 0.28 } }),
      m_c1: controller(3),
      m_wait: transition([
        { target: "m_light", duration: 0.7, to: { alpha: 0.45 }, ease: "quadInOut" },
        { target: "m_light", at: 0.7, duration: 0.7, to: { alpha: 1 }, ease: "quadInOut" },
      ]),
    },
  ),
);
/**
 * The root sets a pivot but no width or height, while its light and icon are placed by insets from
 * its edges, so the size has to come from the code that places a find. `m_wait` dims the light for
 * 0.7 seconds and brings it back to full alpha by 1.4, so it can be repeated without a jump.
 */
export type DiggingFind = UI<typeof DiggingFind>;

/**
 * A greater look gives a larger piece: 1 is 60 wide, 2 is 64 and 3 is 68. The pivot in the middle
 * lets a piece spin in place while it flies.
 */
const shardOf = (look: number) => icon("", 56 + look * 4, { centerX: 0, centerY: 0, pivot: 0.5 });
/**
 * Throws one piece: up with slowing speed for 0.16 seconds, then down with growing speed until
 * 0.46, fading from 0.3 so that it vanishes as the fall ends. For -104, 66, -90 the piece first
 * reaches -62.4 across, 66 up and -90 degrees, then -104 across, 130 below its start and -234
 * degrees. `up` is given as a positive number and negated here. The `as const` keeps each ease a
 * literal, which would otherwise widen to string in an array built outside the `transition` call.
 */
const falling = (target: string, x: number, up: number, turn: number) => [
  {
    target,
    duration: 0.16,
    to: { offsetX: x * 0.6, offsetY: -up, rotation: turn },
    ease: "quadOut" as const,
  },
  {
    target,
    at: 0.16,
    duration: 0.3,
    to: { offsetX: x, offsetY: 130, rotation: turn * 2.6 },
    ease: "quadIn" as const,
  },
  { target, at: 0.3, duration: 0.16, to: { alpha: 0 } },
];

/** The pieces of a cover. */
export const StoneBurst = component(
  PACKAGE,
  "StoneBurst",
  group(
    { width: MINE_CELL, height: MINE_CELL, touchable: false },
    {
      m_s1: shardOf(1),
      m_s2: shardOf(2),
      m_s3: shardOf(3),
      m_s4: shardOf(1),
      m_t0: transition([
        ...falling("m_s1", -104, 66, -90),
        ...falling("m_s2", 92, 84, 110),
        ...falling("m_s3", -38, 104, -60),
        ...falling("m_s4", 46, 50, 70),
      ]),
    },
  ),
);

/** What a cell has given: it springs out before it flies. */
export const DiggingAward = component(
  PACKAGE,
  "DiggingAward",
  stack(
    { width: 120, height: 120, pivot: 0.5, touchable: false },
    {
      light: part("light", { inset: -40 }),
      m_icon: icon("", 112, { pivot: 0.5 }),
      m_count: numberText("", { right: 0, bottom: 30 }),
      m_t0: transition([
        {
          target: "m_icon",
          duration: 0.28,
          from: { scale: 0.3, offsetY: 30 },
          to: { scale: 1.1, offsetY: -46 },
          ease: "backOut",
        },
        { target: "m_icon", at: 0.28, duration: 0.16, to: { scale: 1, offsetY: -40 } },
      ]),
    },
  ),
);

/**
 * The medal and the icon share a middle at x 100, half the width of the button: 28 + 72 and 52 +
 * 48. Only the lower caption changes, and it may carry markup.
 */
const ShopEntrance = component(
  PACKAGE,
  "ShopEntrance",
  group(
    { width: 200, height: 200 },
    {
      ground: part("medal", { left: 28, top: 0, width: 144, height: 144 }),
      m_icon: icon("", 96, { left: 52, top: 22 }),
      m_name: chip("矿里小铺", "red", { centerX: 0, top: 112, height: 42 }),
      m_title: caption("", { centerX: 0, top: 158, maxWidth: 200, markup: true }),
      m_red: reddot().with({ right: 30, top: 0 }),
    },
  ),
  UIButton,
);

/**
 * The finds, the cells and the effects share one face, so one set of cell coordinates serves all
 * three; the two holders take no touches, which leaves those to the cells. `m_awards` lies outside
 * the face, so a place on the face must be converted before an award is put there. `m_down` moves
 * only `face` and `m_layer`, which both settle at 0.5 seconds, and it finds them by name although
 * they are nested in `middle`.
 */
export const UI_DiggingView = component(
  PACKAGE,
  "DiggingView",
  drawStage({
    middle: group(
      { centerX: 0, centerY: 0, width: 1080, height: 2160 },
      {
        m_layer: plaque("", {
          centerX: 0,
          top: 330,
          height: 84,
          minWidth: 300,
          markup: true,
          pivot: 0.5,
        }),
        face: group(
          { centerX: 0, top: 474, ...FACE },
          {
            frame: loader(`${ART}/face.png`, {
              left: -FRAME,
              top: -FRAME,
              right: -FRAME,
              bottom: -FRAME,
            }),
            m_finds: holder({ inset: 0, touchable: false }),
            m_box: list(UI_DiggingItem.as<DiggingItem>(), {
              inset: 0,
              columns: 5,
              gap: 0,
              lineGap: 0,
              scroll: false,
            }),
            m_effects: holder({ inset: 0, touchable: false }),
          },
        ),
        foot: column(
          { left: 0, right: 0, top: 1592, gap: 14 },
          {
            cost: row(
              { gap: 10, height: 72 },
              {
                ground: part("strip", { left: -36, right: -36, top: 2, bottom: 2 }),
                m_costIcon: icon("", 64),
                m_costCount: bodyOnDark("", { fontSize: 40 }),
              },
            ),
            buttons: row(
              { gap: 26, align: "center" },
              {
                m_btn_gift2: ShopEntrance,
                m_btn_all: priceButton("全部敲开", { kind: "secondary", size: "pair" }),
                m_btn_enter: button("往下走", { size: "pair" }, { m_red: reddot() }),
              },
            ),
            m_hint: caption("", { height: 44 }),
          },
        ),
      },
    ),
    /** The next layer comes up from below. */
    m_down: transition([
      { target: "face", duration: 0.5, from: { offsetY: 420, alpha: 0 }, ease: "cubicOut" },
      { target: "m_layer", at: 0.2, duration: 0.3, from: { scale: 1.5 }, ease: "backOut" },
    ]),
    m_top: currencyList(),
    m_awards: holder({ inset: 0, touchable: false }),
  }),
);
export type UI_DiggingView = UI<typeof UI_DiggingView>;
/**
 * Passed on from the activity module, so code that imports this view can take it from the same
 * place.
 */
export { DECK };

/** One of the things that a find may hold. `m_c1`: not yet turned, had, missed. */
const BoxPrize = component(
  PACKAGE,
  "BoxPrize",
  column(
    { width: 190, gap: 10 },
    {
      m_item: itemCell(156).on("m_c1", { 2: { alpha: 0.35 } }),
      m_won: chip("到手", "jade", { height: 46 }).shownOn("m_c1", 1),
      m_lost: chip("碎了", "dark", { height: 46 }).shownOn("m_c1", 2),
      m_wait: chip("?", "azure", { height: 46 }).shownOn("m_c1", 0),
      m_c1: controller(3),
      m_t0: transition([
        { target: "m_item", duration: 0.12, to: { scaleX: 0.1 } },
        { target: "m_item", at: 0.12, duration: 0.22, to: { scaleX: 1 }, ease: "backOut" },
      ]),
    },
  ),
);

/**
 * The prizes stand in one row that doesn't scroll: five take 5 × 190 + 4 × 20 = 1030, and a sixth
 * makes it 1240. The turn of a prize squeezes the item to a tenth of its width at 0.12 seconds and
 * opens it again by 0.34. It doesn't touch `m_c1`, so the code that plays it must also switch the
 * state, and the narrow moment hides that change best.
 */
export const UI_DiggingBoxView = component(
  PACKAGE,
  "DiggingBoxView",
  celebration(
    "打开了",
    { m_find: loader("", { width: 420, height: 420, fill: "inside" }) },
    { m_list: list(BoxPrize, { layout: "row", gap: 20, scroll: false }) },
  ),
);
export type UI_DiggingBoxView = UI<typeof UI_DiggingBoxView>;

/** Goods of a layer. `m_state`: locked, open, bought. */
const LayerGoods = component(
  PACKAGE,
  "LayerGoods",
  listRow(
    { height: 190, gap: 20, follows: { m_state: { open: "new", bought: "done" } } },
    {
      words: lines({ m_title: heading("", { maxHeight: 52 }), m_note: note() }, { gap: 8 }),
      m_rewards: rewardList({ side: 112, maxWidth: 250 }),
      m_btn: purchaseButton({ size: "row" }),
      m_state: controller("locked", "open", "bought"),
    },
  ),
);

/**
 * Builds a shop window from a name and a title, so both shops have the same children and one piece
 * of code can fill either. The list is virtual, which means that a row may be used again for other
 * goods: set its title, rewards, price and `m_state` each time, or it keeps those of the last
 * goods. In a row, `open` maps to the look `new` and `bought` to `done`, while `locked` has no
 * entry.
 */
const layerShop = (name: string, title: string) =>
  component(
    PACKAGE,
    name,
    windowFrame(
      { title, minHeight: 900 },
      {
        m_reached: chip("", "azure", { height: 60, fontSize: 34 }),
        m_list: list(LayerGoods, { width: 936, grow: 1, padding: 6, gap: 14, virtual: true }),
        m_hint: note("一件只卖一回，换一座矿再进新货"),
      },
      { m_top: currencyList() },
    ),
  );

export const UI_VQActivityScoreView = layerShop("VQActivityScoreView", "矿里小铺");
export type UI_VQActivityScoreView = UI<typeof UI_VQActivityScoreView>;
/**
 * Comes from the same function as the shop above, so the type `UI_VQActivityScoreView` describes
 * this window as well.
 */
export const UI_VQMiracleMineShopView = layerShop("VQMiracleMineShopView", "车夫的筐");

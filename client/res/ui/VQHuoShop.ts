/** The tower whose floors are shops, what earns its coins, and a pack for each land. */
import {
  clip,
  component,
  controller,
  group,
  list,
  loader,
  row,
  stack,
  transition,
  type UI,
} from "../../../engine";
import {
  button,
  chip,
  claimButton,
  comboBox,
  emptyList,
  heading,
  icon,
  labelled,
  lines,
  listRow,
  note,
  part,
  progressBar,
  purchaseButton,
  reddot,
  rewardList,
  sign,
  signURL,
  stamp,
  tabs,
} from "./VQCommon";
import { deck, deckTabs, rulesButton, sheetOverDeck, standScreen } from "./VQEquip/frames";
import { GoodsCard, shopURL } from "./VQShop";

const PACKAGE = "VQHuoShop";

/**
 * Takes the bare name, without folder or ending: "cloud" gives dynamic/ui/huoshop/cloud.png.
 * Whether such a picture exists isn't checked.
 */
export const towerURL = (name: string): string => `dynamic/ui/huoshop/${name}.png`;

/**
 * The frame around the three pages, which are components of their own further down. m_loadPos
 * covers the screen and has no content of its own. The red dot shares a stack with the combo box,
 * so it moves with it.
 */
export const UI_VQHuoShopMainView = component(
  PACKAGE,
  "VQHuoShopMainView",
  standScreen("分层商店", shopURL("tower"), {
    m_loadPos: group({ inset: 0 }, {}),
    m_btn_rules: rulesButton("分层商店"),
    choice: stack(
      { left: 30, top: 180 },
      { m_combo: comboBox([], { width: 330 }), m_switchRed: reddot() },
    ),
    deck: deck({
      tabs: deckTabs("m_tab", { m_tab0: "逛楼", m_tab1: "跑腿", m_tab2: "包裹" }),
    }),
  }),
);
export type UI_VQHuoShopMainView = UI<typeof UI_VQHuoShopMainView>;

/**
 * The size of a floor's panel. The height is also the step between floors in floorTop, where 264
 * is written out, so the two have to change together or the floors will overlap or gape.
 */
const [FLOOR_WIDTH, FLOOR_HEIGHT] = [720, 264];
/** Where a locked floor's cloud lies in its panel. */
export const CLOUD_AT = { x: -118, y: -75 };

/**
 * The chosen and the sold out state are separate controllers, so a floor can have its lamps lit
 * and its stamp on at once. The cloud of 956 by 414 is centred on the panel: (720 - 956) / 2 =
 * -118 and (264 - 414) / 2 = -75, which is CLOUD_AT. m_unlock ends with the cloud faded out and
 * 420 to the right, and has no step that brings it back. The effect starts hidden.
 */
const Floor = component(
  PACKAGE,
  "Floor",
  group(
    { width: FLOOR_WIDTH, height: FLOOR_HEIGHT, opaque: true },
    {
      m_pic: loader("", { inset: 0 }),
      // Lamps hang in the one that is chosen.
      lamps: group(
        { inset: 0, touchable: false },
        {
          glow: part("light", { left: 20, right: 20, top: 20, bottom: -20 }),
          left: sign("lantern", 84, { left: 92, top: 50 }),
          right: sign("lantern", 84, { right: 92, top: 50 }),
        },
      ).shownOn("m_select", 1),
      // Beside the longest name.
      sold: stamp("搬空了", { right: -26, centerY: 20 }).shownOn("m_sold", 1),
      m_effect: clip("ui://VQEffectHuoShop/Effect", {
        centerX: 0,
        centerY: 0,
        width: 420,
        height: 420,
      }).with({ visible: false, touchable: false }),
      m_cloud: loader(towerURL("cloud"), { ...CLOUD_AT, width: 956, height: 414 }).with({
        touchable: false,
      }),
      m_name: labelled("plaque", "", { centerX: 0, centerY: 20, height: 80, minWidth: 320 }),
      m_select: controller(2),
      m_sold: controller(2),
      m_unlock: transition([
        { target: "m_cloud", duration: 0.8, to: { alpha: 0, offsetX: 420 }, ease: "cubicOut" },
      ]),
    },
  ),
);
export type Floor = UI<typeof Floor>;

/**
 * Floors count from 1 at the bottom and y grows downwards, so a higher floor has a smaller top:
 * floor 1 is at 1092, floor 2 at 828 and floor 4 at 300.
 */
const floorTop = (layer: number): number => 1092 - (layer - 1) * 264;
/**
 * A step's number gives its print a name, a place and a moment. For floor 2 the prints lie at y
 * 1182, 1120, 1058 and 996, so they start beside floor 1 and end beside floor 2.
 */
const PRINTS = [0, 1, 2, 3];
/**
 * The time between two prints. The four begin at 0, 0.24, 0.48 and 0.72 seconds, and the last is
 * fully there at 0.88.
 */
const WALK_SECONDS = 0.24;

/** The prints that lead up to a floor, at the right and at the left by turns. */
const footprints = (layer: number) =>
  group(
    { inset: 0, touchable: false },
    Object.fromEntries(
      PRINTS.map((step) => [
        `print${layer}_${step}`,
        icon(signURL("pets"), 62, {
          x: (layer % 2 ? 76 : 930) + (step % 2) * 34,
          y: floorTop(layer - 1) + 90 - step * 62,
          rotation: layer % 2 ? 12 : -12,
        }),
      ]),
    ),
  );

/**
 * Fades in the prints that footprints(layer) made, and finds them by name, so the pattern of the
 * name must be the same in both. The labels only mark moments, one near the start and one with the
 * third print at 0.48 seconds; the sounds are up to the code that listens for them.
 */
const walk = (layer: number) =>
  transition([
    ...PRINTS.map((step) => ({
      target: `print${layer}_${step}`,
      at: step * WALK_SECONDS,
      duration: 0.16,
      from: { alpha: 0 },
    })),
    { at: 0.01, label: "footSound" },
    { at: 2 * WALK_SECONDS, label: "footSound2" },
  ]);

/**
 * Centred in the 1080 wide tower, which puts x at 180 and leaves the margins on both sides for the
 * footprints.
 */
const floor = (layer: number) => Floor.with({ x: (1080 - FLOOR_WIDTH) / 2, y: floorTop(layer) });

/**
 * Footprints and walks begin at floor 2, because each set starts from the floor below and floor 1
 * has none. The tower is 1366 high and the sheet begins there; its height is left undefined so
 * that its top edge decides how far it reaches. m_name at 1336 lies across that seam, and
 * m_scrollPos marks it with a group of no size. m_open moves only the sheet, so the tower stands
 * still while the goods change.
 */
export const UI_VQHuoShopView = component(
  PACKAGE,
  "VQHuoShopView",
  group(
    { inset: 0 },
    {
      tower: group(
        { centerX: 0, top: 0, width: 1080, height: 1366 },
        {
          m_floor1: floor(1),
          m_floor2: floor(2),
          m_floor3: floor(3),
          m_floor4: floor(4),
          m_foot2: footprints(2),
          m_foot3: footprints(3),
          m_foot4: footprints(4),
        },
      ),
      sheet: sheetOverDeck(
        { top: 1366, height: undefined, gap: 10 },
        {
          m_hint: note("", { margin: [24, 0, 0, 0] }),
          m_list: list(GoodsCard, { layout: "row", gap: 12, scroll: false, padding: 6 }),
        },
      ),
      m_scrollPos: group({ centerX: 0, y: 1366, width: 0, height: 0 }, {}),
      m_name: heading("", { centerX: 0, top: 1336, fontSize: 44 }),
      m_walk2: walk(2),
      m_walk3: walk(3),
      m_walk4: walk(4),
      m_open: transition([
        { target: "sheet", duration: 0.26, from: { offsetY: 80, alpha: 0 }, ease: "cubicOut" },
      ]),
    },
  ),
);
export type UI_VQHuoShopView = UI<typeof UI_VQHuoShopView>;

/**
 * State 2 gets the "new" look, 0 the "done" look, and the bar shows only on 1. Both transitions
 * move the words alone, while icon, count and button stay in place. m_claimed ends with the words
 * faded and 300 to the right; m_shift lets words rise from 24 below and names neither alpha nor
 * the sideways offset.
 */
const TaskRow = component(
  PACKAGE,
  "TaskRow",
  listRow(
    { height: 176, gap: 18, follows: { m_state: { 2: "new", 0: "done" } } },
    {
      m_icon: icon("", 84),
      m_count: heading("", { width: 70 }),
      words: lines(
        {
          head: row(
            { gap: 14 },
            {
              m_label: chip("", "jade", { height: 46, fontSize: 30 }),
              m_title: heading("", { maxWidth: 330 }),
            },
          ),
          m_bar: progressBar("gold", { width: 380, height: 40 }).shownOn("m_state", 1),
        },
        { gap: 12 },
      ),
      m_btn: claimButton(),
      m_state: controller(3),
      m_claimed: transition([
        { target: "words", duration: 0.25, to: { offsetX: 300, alpha: 0 }, ease: "cubicOut" },
      ]),
      m_shift: transition([{ target: "words", duration: 0.25, from: { offsetY: 24 } }]),
    },
  ),
);
export type TaskRow = UI<typeof TaskRow>;

/**
 * One list serves the three tabs, so its rows have to be filled again whenever the tab changes. It
 * grows to take the height between the tabs and the button that claims everything.
 */
export const UI_VQHuoShopTaskView = component(
  PACKAGE,
  "VQHuoShopTaskView",
  group(
    { inset: 0 },
    {
      sheet: sheetOverDeck(
        { top: 310, height: undefined },
        {
          tabs: tabs("m_c1", { m_tab0: "办事", m_tab1: "听说", m_tab2: "出力" }),
          m_list: list(TaskRow, { width: 936, grow: 1, gap: 14, padding: 6 }),
          m_btn_all: button("一键领取", { size: "main" }),
        },
      ),
    },
  ),
);
export type UI_VQHuoShopTaskView = UI<typeof UI_VQHuoShopTaskView>;

/**
 * The chip with the worth hangs 12 above the row's upper edge. A sold parcel only gets the "done"
 * look from m_state; the buy button isn't bound to it.
 */
const GiftRow = component(
  PACKAGE,
  "HuoGiftRow",
  listRow(
    { height: 190, gap: 18, follows: { m_state: { sold: "done" } } },
    {
      words: lines({ m_title: heading(), m_note: note() }),
      m_rewards: rewardList({ side: 112, maxWidth: 380 }),
      m_btn_buy: purchaseButton({ size: "row", width: 230 }),
      m_worth: chip("", "red", { right: 16, top: -12, height: 46, fontSize: 30 }),
      m_state: controller("open", "sold"),
    },
  ),
);

/**
 * The list's upper padding of 14 and its gap of 20 are both more than the 12 by which a row's chip
 * sticks out, so the chip is neither cut off at the top nor laid over the row before. The large
 * parcel and the notice for a land without one are separate members, to be shown or hidden by the
 * code that fills the list.
 */
export const UI_VQHuoShopGiftView = component(
  PACKAGE,
  "VQHuoShopGiftView",
  group(
    { inset: 0 },
    {
      sheet: sheetOverDeck(
        { top: 310, height: undefined },
        {
          m_parcel: stack(
            { fillX: true, height: 520 },
            {
              light: part("light", { width: 760, height: 520, quality: 5 }),
              box: sign("gift", 360),
            },
          ),
          hint: note("每片大陆托人捎来一个包裹，只有一个"),
          m_list: list(GiftRow, { width: 936, grow: 1, gap: 20, padding: [14, 6] }),
          m_empty: emptyList("没有包裹", "换一片大陆看看"),
        },
      ),
    },
  ),
);
export type UI_VQHuoShopGiftView = UI<typeof UI_VQHuoShopGiftView>;

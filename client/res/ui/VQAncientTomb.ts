/*
 * Lays out the tomb: picking a floor and a rate, walking a board of slabs, looking through the
 * chests, buying torches, and a passage down past larger floors. Rows and cells are small
 * components with their own controllers, and the views place them in lists or, on the board, in a
 * group that starts out empty. The same art, hall picture and door are shared between the views.
 * Which floor is open, who has fallen and how a run ends is decided by the driving code, which
 * sets the controllers, texts and visibility.
 */
import {
  column,
  component,
  controller,
  group,
  holder,
  itemURL,
  list,
  loader,
  panel,
  row,
  shape,
  spacer,
  stack,
  transition,
  type UI,
} from "../../../engine";
import {
  amountPicker,
  banner,
  button,
  buttonRow,
  caption,
  chip,
  dialogFrame,
  entrance,
  heading,
  icon,
  inset,
  itemCell,
  labelled,
  lines,
  listRow,
  note,
  paragraph,
  part,
  playerHead,
  priceButton,
  progressBar,
  rewardList,
  roundButton,
  screen,
  sign,
  strip,
  windowFrame,
} from "./VQCommon";
import { deck, placeScreen, sheetOverDeck } from "./VQEquip/frames";
import { petIcon } from "./VQPet";

const PACKAGE = "VQAncientTomb";
const HALL = "dynamic/ui/uibg/tomb-hall.jpg";
const DECK_HEIGHT = 170;
/**
 * Height of a row in the list of floors. HALL_HEIGHT is twice this, so a floor picture made for
 * 1080 by 360 does not have the same proportions as the 1080 by 720 one used on the way down.
 */
const FLOOR_HEIGHT = 360;
/** Beside the drawn floors, on a wide screen. */
const EARTH = "#0D1B26";

export const tombArt = (name: string): string => itemURL(PACKAGE, name);

/** A floor on the way down is seen from nearer. */
const HALL_HEIGHT = 720;

/**
 * A closed door, scaled by `size` but standing 36 above the floor's lower edge at any size. At 1
 * it is 198 by 220, at 1.9 about 376 by 418. The open picture is not chosen here, because the two
 * callers switch it with different controllers. The middle pivot lets the door swell evenly when
 * it is animated.
 */
const door = (size: number) =>
  loader(tombArt("door_closed"), {
    centerX: 0,
    bottom: 36,
    width: 198 * size,
    height: 220 * size,
    pivot: 0.5,
  });

/**
 * The three controllers are independent: `m_c1` at 1 shows the lock and what is needed, `m_c2` at
 * 1 lights the floor and opens the door, `m_c3` at 1 shows the two round buttons. Nothing here
 * stops a locked floor from also being lit, so the caller keeps them consistent. The list is
 * virtual and may use a row again for another floor, so set all three, the picture and the texts
 * on each fill.
 */
const LayerItem = component(
  PACKAGE,
  "LayerItem",
  group(
    { width: 1080, height: FLOOR_HEIGHT },
    {
      m_bg: loader("", { inset: 0 }),
      light: part("light", { centerX: 0, bottom: 0, width: 560, height: 330 }).shownOn("m_c2", 1),
      m_door: door(1).on("m_c2", { 1: { url: tombArt("door_open") } }),
      m_title: labelled("plaque", "", {
        left: 84,
        top: 64,
        minWidth: 240,
        height: 76,
        fontSize: 36,
      }),
      closed: column(
        { centerX: 0, bottom: 54, gap: 8 },
        { lock: sign("lock", 76), m_need: strip("") },
      ).shownOn("m_c1", 1),
      images: row(
        { right: 84, top: 56, gap: 18 },
        {
          m_img_help: roundButton("info", 84),
          m_img_reward: roundButton({ sign: "chest" }, 84),
        },
      ).shownOn("m_c3", 1),
      /** Locked, chosen, with its two images. */
      m_c1: controller(2),
      m_c2: controller(2),
      m_c3: controller(2),
    },
  ),
);
/**
 * Only the type is exported; the rows themselves are made by `m_list`, and this is how its filling
 * code names their members.
 */
export type LayerItem = UI<typeof LayerItem>;

/**
 * The list keeps a width of 1080 in the middle while the earth behind it runs from edge to edge,
 * so a wider screen shows earth beside the floors. Their top and bottom must stay equal, or the
 * colour would stick out or fall short. The rate label has a fixed width of 340, which keeps the
 * minus and plus buttons still while the number changes.
 */
export const UI_VQAncientTombView = component(
  PACKAGE,
  "VQAncientTombView",
  placeScreen("古墓", HALL, {
    earth: shape(EARTH, { left: 0, right: 0, top: 170, bottom: 790 }),
    m_list: list(LayerItem, { centerX: 0, width: 1080, top: 170, bottom: 790, virtual: true }),
    sheet: sheetOverDeck(
      { height: 800, justify: "between" },
      {
        gains: row(
          { fillX: true, gap: 20 },
          { m_chosen: heading("", { grow: 1 }), m_rewards: rewardList({ maxWidth: 620 }) },
        ),
        rate: inset(
          { layout: "row", justify: "center", gap: 40, padding: [16, 30] },
          {
            m_btn_minus: roundButton("less"),
            m_lab_rate: heading("", { width: 340, align: "center" }),
            m_btn_add: roundButton("more"),
          },
        ),
        foot: buttonRow({
          m_btn_buy: button("买火把", { kind: "secondary", size: "pair" }),
          m_btn_start: priceButton("进墓", { size: "pair", keepRoom: true }),
        }),
        m_lab_desc: paragraph("", { fontSize: 30, align: "center", fillX: false, width: 620 }),
      },
    ),
    foot: deck({
      room: spacer(),
      m_btn_gem: button("去镶宝石", { kind: "blue", size: "row", width: 300 }),
    }),
  }),
);
export type UI_VQAncientTombView = UI<typeof UI_VQAncientTombView>;

/** One step of the board, from slab to slab. */
export const BLOCK_SIZE = 186;

/**
 * The slab is larger than its cell: from -1 to 187 across it covers the seams to its neighbours,
 * and from -1 to 203 down it hangs 17 below the cell of 186. Blocks must therefore be set
 * BLOCK_SIZE apart, not the width of the picture. `dark` has no entry of its own because it is the
 * picture the loader starts with. The chip stays hidden until code makes it visible.
 */
export const TombBlock = component(
  PACKAGE,
  "TombBlock",
  group(
    { width: BLOCK_SIZE, height: BLOCK_SIZE, opaque: true },
    {
      slab: loader(tombArt("slab_dark"), { x: -1, y: -1, width: 188, height: 204 }).on("m_c1", {
        near: { url: tombArt("slab_near") },
        done: { url: tombArt("slab_done") },
      }),
      m_spine: holder({ x: 13, y: 10, width: 160, height: 140 }),
      m_title: chip("", "red", {
        centerX: 0,
        bottom: 4,
        height: 54,
        fontSize: 38,
        visible: false,
      }),
      m_c1: controller("dark", "near", "done"),
      m_t0: transition([
        { target: "m_spine", duration: 0.3, from: { alpha: 0, offsetY: 30 }, ease: "backOut" },
      ]),
    },
  ),
);
export type TombBlock = UI<typeof TombBlock>;

const Tally = component(
  PACKAGE,
  "Tally",
  row(
    { gap: 8, height: 72, padding: [0, 22, 0, 10] },
    { ground: part("strip", { inset: 0 }), m_icon: icon("", 60), m_title: caption("") },
  ),
);

/**
 * The item's name is also its file name, so "墓道钥匙" loads dynamic/icon/墓道钥匙.png. A renamed item
 * needs its icon renamed with it. The count beside it is left blank for the caller.
 */
const tally = (item: string) =>
  Tally.setup((cell) => (cell.m_icon.icon = `dynamic/icon/${item}.png`));

/**
 * Pet, hero and empty place share one 130 square, and `m_c1` shows one of them. The fallen chip
 * does not follow that controller, so the caller must show or hide it along with the fighter's
 * health. The bar keeps its room when hidden, so faces in the row stay level.
 */
const Fighter = component(
  PACKAGE,
  "Fighter",
  column(
    { width: 160, height: 176, gap: 8 },
    {
      face: stack(
        { width: 130, height: 130 },
        {
          m_pet: petIcon(130).shownOn("m_c1", "pet"),
          m_head: playerHead(120).shownOn("m_c1", "hero"),
          nobody: sign("pets", 72, { alpha: 0.3 }).shownOn("m_c1", "none"),
          m_fallen: chip("累倒", "red", { centerX: 0, bottom: 4, height: 44 }),
        },
      ),
      m_bar: progressBar("jade", { width: 130, height: 24, keepRoom: true }),
      m_c1: controller("none", "pet", "hero"),
    },
  ),
);
export type Fighter = UI<typeof Fighter>;

/**
 * The hero is declared after the blocks, so it stands over them, and it is not touchable, so taps
 * reach the slab beneath. It is as wide as one block, which centres it when it is given a block's
 * x. The board can be dragged both ways between the head and the foot; its bottom of 520 leaves 20
 * above the foot's 500. The win and lose banners share one place and both start hidden, so show
 * only one.
 */
export const UI_VQAncientTombSceneView = component(
  PACKAGE,
  "VQAncientTombSceneView",
  placeScreen("古墓", HALL, {
    head: column(
      { centerX: 0, top: 186, gap: 14 },
      {
        m_name: labelled("plaque", "", { minWidth: 420, height: 88, fontSize: 42 }),
        tallies: row(
          { gap: 18 },
          { m_keys: tally("墓道钥匙"), m_mirrors: tally("双面铜镜"), m_cloths: tally("擦箱绸布") },
        ),
      },
    ),
    m_board: panel(
      group(
        { width: 1080, height: 1100 },
        {
          m_blocks: group({ x: 0, y: 0 }, {}),
          m_hero: holder({ width: BLOCK_SIZE, height: 150, x: 0, y: 0, touchable: false }),
        },
      ),
      {
        direction: "both",
        left: 0,
        right: 0,
        top: 400,
        bottom: 520,
      },
    ),
    m_btn_tip: entrance("玩法", "rules", 96, { left: 20, top: 200 }),
    m_btn_check: entrance("宝箱", "chest", 96, { right: 20, top: 200 }),
    foot: group(
      { left: 0, right: 0, bottom: 0, height: 500 },
      {
        ground: part("deck", { inset: 0, bleed: "bottom" }),
        m_party: list(Fighter, { layout: "row", centerX: 0, top: 28, gap: 8, scroll: false }),
        m_lab_hint: caption("", { centerX: 0, top: 226, maxWidth: 980 }),
        actions: buttonRow(
          {
            m_btn_back: roundButton("back"),
            m_btn_leave: button("见好就收", { kind: "secondary", size: "pair" }),
          },
          { left: 30, right: 30, top: 316, justify: "between" },
        ),
      },
    ),
    m_img_win: banner("满载而归", "win", { left: 0, right: 0, centerY: -160, visible: false }),
    m_img_lose: banner("先回去歇歇", "lose", { left: 0, right: 0, centerY: -160, visible: false }),
  }),
);
export type UI_VQAncientTombSceneView = UI<typeof UI_VQAncientTombSceneView>;

/**
 * `follows` ties the row's own look to `m_state`: at "current" it is drawn as selected. Setting
 * that one controller is enough.
 */
const ChestRow = component(
  PACKAGE,
  "ChestRow",
  listRow(
    { height: 150, follows: { m_state: { current: "selected" } } },
    {
      m_chest: icon("", 116),
      words: lines({ m_title: heading(), m_note: note() }),
      m_rewards: rewardList(),
      m_state: controller("normal", "current"),
    },
  ),
);

/**
 * The list grows into whatever height the title and hint leave in the window, so a longer set of
 * chests scrolls and the hint stays in sight.
 */
export const UI_VQAncientTombRewardView = component(
  PACKAGE,
  "VQAncientTombRewardView",
  windowFrame(
    { title: "墓里有什么", height: 1400 },
    {
      m_list: list(ChestRow, { width: 936, grow: 1, gap: 14, padding: 6 }),
      hint: note("擦箱绸布让大箱更体面，双面铜镜让里头的东西更多"),
    },
  ),
);
export type UI_VQAncientTombRewardView = UI<typeof UI_VQAncientTombRewardView>;

/**
 * The amount picker and the buy button keep their room when hidden, so the dialog does not change
 * height when there is nothing to buy.
 */
export const UI_VQAncientTombBuyView = component(
  PACKAGE,
  "VQAncientTombBuyView",
  dialogFrame(
    { title: "买火把" },
    {
      goods: inset(
        { layout: "row", gap: 30 },
        { m_item: itemCell(160), words: lines({ m_title: heading(), m_left: note() }) },
      ),
      m_amount: amountPicker({ keepRoom: true }),
      m_btn_buy: priceButton("购买", { size: "pair", keepRoom: true }),
      m_desc: paragraph("", { align: "center" }),
    },
  ),
);
export type UI_VQAncientTombBuyView = UI<typeof UI_VQAncientTombBuyView>;

/**
 * The cloud has two switches: `m_cloudShown` puts the whole layer there, and `m_cloudLook` at
 * "cleared" makes it transparent without playing anything. `m_t_cloud` starts from alpha 1 and
 * normal width, so it can be played again. `m_t_door` shakes the door until 0.48 seconds, passes
 * the label "open" at 0.5 and then swells it; it does not change the picture, so the label is the
 * moment to set `m_doorState`. The cloud is 800 high on a floor of 720 and reaches 80 past its
 * lower edge.
 */
const FloorItem = component(
  PACKAGE,
  "FloorItem",
  group(
    { fillX: true, height: HALL_HEIGHT },
    {
      earth: shape(EARTH, { inset: 0 }),
      m_bg: loader("", { centerX: 0, width: 1080, height: HALL_HEIGHT }),
      m_door: door(1.9).on("m_doorState", { open: { url: tombArt("door_open") } }),
      m_hero: holder({ centerX: 0, bottom: 46, width: 200, height: 240 }),
      cloud: group(
        { inset: 0 },
        {
          m_cloud: loader(tombArt("cloud_0"), {
            left: -80,
            right: -80,
            top: 0,
            height: 800,
            fill: "stretch",
          }).on("m_cloudLook", { cleared: { alpha: 0 } }),
        },
      ).shownOn("m_cloudShown", 1),
      m_title: labelled("plaque", "", {
        centerX: -336,
        top: 64,
        minWidth: 240,
        height: 76,
        fontSize: 36,
      }),
      m_doorState: controller("open", "closed"),
      m_cloudShown: controller(2),
      m_cloudLook: controller("clouded", "cleared"),
      m_t_cloud: transition([
        {
          target: "m_cloud",
          duration: 0.8,
          from: { alpha: 1, scaleX: 1 },
          to: { alpha: 0, scaleX: 1.6 },
          ease: "cubicOut",
        },
      ]),
      m_t_door: transition([
        { target: "m_door", duration: 0.16, to: { offsetX: -6 } },
        { target: "m_door", at: 0.16, duration: 0.16, to: { offsetX: 6 } },
        { target: "m_door", at: 0.32, duration: 0.16, to: { offsetX: 0 } },
        { at: 0.5, label: "open" },
        { target: "m_door", at: 0.5, duration: 0.1, to: { scale: 1.08 } },
        { target: "m_door", at: 0.6, duration: 0.3, to: { scale: 1 } },
      ]),
    },
  ),
);
export type FloorItem = UI<typeof FloorItem>;

/**
 * The list ignores touch, so the descent is moved by code and the player can only skip it. The
 * button's bottom edge is at 170 / 2 = 85.
 */
export const UI_VQRoyalCemeteryView = component(
  PACKAGE,
  "VQRoyalCemeteryView",
  screen({
    m_list: list(FloorItem, { inset: 0, touchable: false }),
    m_notice: labelled("plaque", "", { right: 84, top: 120, minWidth: 620, height: 100 }),
    m_btn_skip: button("跳过", { kind: "blue", size: "row", right: 30, bottom: DECK_HEIGHT / 2 }),
  }),
);
export type UI_VQRoyalCemeteryView = UI<typeof UI_VQRoyalCemeteryView>;

/** The road on which the dog gathers, the counter where boxes are opened, the shelf of slow boxes. */
import {
  clip,
  column,
  component,
  controller,
  type Declared,
  group,
  holder,
  list,
  loader,
  row,
  spacer,
  stack,
  transition,
  type UI,
  UIButton,
} from "../../../engine";
import type { HookGetRewardView } from "../../src/module/VQPartner/HookGetRewardView";
import {
  body,
  bodyOnDark,
  button,
  buttonRow,
  caption,
  chip,
  dialogFrame,
  emptyList,
  entrance,
  heading,
  icon,
  inset,
  itemCell,
  labelled,
  nameText,
  note,
  pageSheet,
  paragraph,
  paragraphOnDark,
  part,
  plaque,
  priceButton,
  progressBar,
  reddot,
  roundButton,
  sign,
  onPaper,
} from "./VQCommon";
import { deck, deckTabs, placeScreen, PointGoods } from "./VQEquip/frames";

const PACKAGE = "VQPartner";
/**
 * Height kept for the deck at the foot of the screen. Sheets end in a spacer a little smaller than
 * this, and the map, the treasure box and the row of boxes measure their bottom from it, so a
 * taller deck moves them all.
 */
const DECK = 170;

/**
 * `m_loadPos` is an empty group that fills the place and comes before the deck among the children.
 * The full-size views below leave room at their foot for that deck.
 */
export const UI_PartnerMainView = component(
  PACKAGE,
  "PartnerMainView",
  placeScreen("", "", {
    m_loadPos: group({ inset: 0 }, {}),
    m_deck: deck({
      tabs: deckTabs("m_tab", { m_tab0: "小黄的路", m_tab1: "开宝箱", m_tab2: "慢匣子" }),
    }),
  }),
);
export type UI_PartnerMainView = UI<typeof UI_PartnerMainView>;

// The road

/** Units a second, and how far until the whole scene is as it was. */
const PACE = 280;
/**
 * Must stay twice `TILE`, because `m_run` shifts the road by one tile twice while each thing makes
 * one full round. At `PACE` that is 1680 / 280 = 6 seconds for both.
 */
const ROUND = 1680;
/**
 * One tile passes in 840 / 280 = 3 seconds, after which the road jumps back by a tile. The jump
 * goes unseen only if neighbouring tiles look alike. Four tiles from x = -420 reach 2940, and
 * still 2100 when fully shifted, so the 1080 wide map stays covered.
 */
const TILE = 840;
/**
 * Also sets the map's height: with `ROAD_TOP` it comes to 1520.
 */
const TILE_HEIGHT = 1180;
/** The road's tiles begin so far below the map's upper edge. */
const ROAD_TOP = 340;
/** Where feet are on the road, by lane. */
export const LANES = [560, 640, 724];
/**
 * Where the dog is taken to stand on the map. He does not advance along it: the road, things and
 * items move left instead, and items and the monster are placed relative to this x.
 */
const DOG_X = 330;
/**
 * Starting x of each thing, all 340 wide. `passing` needs x + 340 to stay below `ROUND`, or its
 * second leg would have no time left: the last one gives 1630 of 1680.
 */
const THINGS = [60, 430, 790, 1130, 1290];
/**
 * Drives both the icons created in `UI_HookMap` and the tracks in `dropping`, so the names
 * `m_item0` to `m_item4` agree in both places.
 */
const ITEMS = [0, 1, 2, 3, 4];
/**
 * Taken off whole to stand an item on its lane, and by half in the distance it travels to the dog.
 */
const ITEM_SIDE = 92;
/**
 * Seconds one item takes to fall. Items start 0.08 apart, so the last lands at 0.32 + 0.45 = 0.77.
 */
const FALL = 0.45;

/**
 * Carries one thing out past the left edge, then brings it in from the right to where it began, so
 * that `m_run` can repeat without a jump. For x = 60 the way is 400, which takes 1.43 s; the thing
 * then jumps to offset 1280 and covers that in the remaining 4.57 s, again 280 a second. Whatever
 * its start, a thing re-enters at x = 1340, beyond the map's right edge. `at` is zero-based but
 * the names count from `m_thing1`.
 */
const passing = (x: number, at: number) => {
  const way = x + 340;
  const seconds = way / PACE;
  const target = `m_thing${at + 1}`;
  return [
    { target, duration: seconds, from: { offsetX: 0 }, to: { offsetX: -way } },
    {
      target,
      at: seconds,
      duration: ROUND / PACE - seconds,
      from: { offsetX: ROUND - way },
      to: { offsetX: 0 },
    },
  ];
};

/** Five things fall onto the lane, and he picks each up as he comes to it. */
const dropping = (lane: number) =>
  transition([
    { label: "moveDog" },
    ...ITEMS.flatMap((at) => {
      // Must match the icon names built in `UI_HookMap`, since the tracks find their targets by
      // name.
      const target = `m_item${at}`;
      // The moment this item has landed. From then on it travels with the road.
      const lies = at * 0.08 + FALL;
      // Item `at` starts at `DOG_X` + 330 + 120 * `at`, so after this distance every item has its
      // left edge at `DOG_X` + 46. Item 0 goes 284 in about 1.01 s, and item 4 goes 764 in about
      // 2.73 s.
      const way = 330 + at * 120 - ITEM_SIDE / 2;
      // The icons sit at y = 0, so the offset is the lane's height on the map less the icon's
      // side, which puts the lower edge at the feet. Lane 0 gives 560 - 92 = 468, and the fall
      // starts 520 higher, at -52, above the map.
      const offsetY = LANES[lane]! - ITEM_SIDE;
      // Fall, ride, label, fade. The label and the fade share one moment, so a listener for `get0`
      // hears it at about 1.46 s, just as the item vanishes. The item is left displaced and
      // invisible, and the `from` of the fall resets it on the next play.
      return [
        {
          target,
          at: at * 0.08,
          duration: FALL,
          from: { offsetX: 0, offsetY: offsetY - 520, alpha: 1 },
          to: { offsetX: 0, offsetY, alpha: 1 },
          ease: "quadIn" as const,
        },
        { target, at: lies, duration: way / PACE, to: { offsetX: -way, offsetY, alpha: 1 } },
        { at: lies + way / PACE, label: `get${at}` },
        {
          target,
          at: lies + way / PACE,
          duration: 0.05,
          to: { offsetX: -way, offsetY, alpha: 0 },
        },
      ];
    }),
  ]);

/** Something comes along the lane, meets him in the middle, and flies off. */
const meeting = (lane: number) => {
  // A holder of no size at `DOG_X` + 300, so offset 0 means x = 630 on the map.
  const target = "m_monster";
  // The lane is used as it is, unlike in `dropping`: the holder has no height to subtract, so its
  // own point is set on the line of the feet.
  const offsetY = LANES[lane]!;
  // The pose at the moment of meeting. The recoil spreads it and changes only `offsetX`, so lane,
  // alpha and rotation hold still while the target is pushed back by 26.
  const met = { offsetX: 0, offsetY, alpha: 1, rotation: 0 };
  // It enters at 630 + 700 = 1330, outside the map, and arrives at 2.4 s, when "attack" is
  // reached. The recoil lasts until 2.9 s and the flight up and to the right until 3.5 s. Moving
  // these times means moving the label with them, or the blow no longer falls on the meeting.
  return transition([
    { label: "moveDog" },
    {
      target,
      duration: 2.4,
      from: { offsetX: 700, offsetY, alpha: 1, rotation: 0 },
      to: met,
    },
    { at: 2.4, label: "attack" },
    { target, at: 2.4, duration: 0.5, to: { ...met, offsetX: 26 }, ease: "backOut" },
    {
      target,
      at: 2.9,
      duration: 0.6,
      to: { offsetX: 620, offsetY: offsetY - 560, alpha: 0, rotation: 300 },
      ease: "quadOut",
    },
  ]);
};

/**
 * The scene that scrolls, with one transition for walking and one per lane for drops and meetings.
 * The last digit of `m_drop` and `m_event` is an index into `LANES`, so a new lane needs a new
 * pair. Children built through `Object.fromEntries` lose their literal keys, hence the casts.
 * Tiles are one unit wider than their spacing so that no gap shows between them. Item icons stay
 * at alpha 0 until a drop plays.
 */
export const UI_HookMap = component(
  PACKAGE,
  "HookMap",
  group(
    { width: 1080, height: ROAD_TOP + TILE_HEIGHT, touchable: false },
    {
      m_road: group(
        { x: -420, y: ROAD_TOP, width: 4 * TILE, height: TILE_HEIGHT },
        Object.fromEntries(
          [0, 1, 2, 3].map((at) => [
            `m_tile${at}`,
            loader("", { x: at * TILE, y: 0, width: TILE + 1, height: TILE_HEIGHT }),
          ]),
        ),
      ),
      ...(Object.fromEntries(
        THINGS.map((x, at) => [
          `m_thing${at + 1}`,
          loader("", { x, y: ROAD_TOP - 214 + (at % 2) * 26, width: 340, height: 300 }),
        ]),
      ) as Record<string, Declared>),
      ...(Object.fromEntries(
        ITEMS.map((at) => [
          `m_item${at}`,
          icon("", ITEM_SIDE, { x: DOG_X + 330 + at * 120, y: 0, alpha: 0 }),
        ]),
      ) as Record<string, Declared>),
      m_monster: holder({ x: DOG_X + 300, y: 0, width: 0, height: 0 }),
      m_run: transition([
        { target: "m_road", duration: TILE / PACE, from: { offsetX: 0 }, to: { offsetX: -TILE } },
        {
          target: "m_road",
          at: TILE / PACE,
          duration: TILE / PACE,
          from: { offsetX: 0 },
          to: { offsetX: -TILE },
        },
        ...THINGS.flatMap(passing),
      ]),
      m_drop0: dropping(0),
      m_drop1: dropping(1),
      m_drop2: dropping(2),
      m_event0: meeting(0),
      m_event1: meeting(1),
      m_event2: meeting(2),
    },
  ),
);
export type UI_HookMap = UI<typeof UI_HookMap>;

/**
 * Starts hidden, so the owner must show it after setting the text. The text wraps at 430, just
 * within the 440 that the side padding leaves of 520.
 */
export const ChatPop = component(
  PACKAGE,
  "ChatPop",
  stack(
    { padding: [26, 40, 40, 40], maxWidth: 520, visible: false, touchable: false },
    {
      bg: part("speechBubble", { inset: 0 }),
      m_title: body("", { maxWidth: 430, wrap: true, fontSize: 34 }),
    },
  ),
);

/**
 * `m_dog` is a point at the middle of the lower edge, so a figure put there is scaled from its
 * feet, and those feet lie 220 below this component's top. The slash sits to the right, the side
 * from which `meeting` brings its target. The bubble's lower edge is at 262, clear of the 220 high
 * body. Both clips start hidden and have to be made visible to be seen.
 */
export const UI_IdleDog = component(
  PACKAGE,
  "IdleDog",
  group(
    { width: 240, height: 220, touchable: false },
    {
      shadow: loader("dynamic/figure/shadow.png", {
        centerX: 0,
        bottom: -16,
        width: 220,
        height: 58,
      }),
      m_dog: holder({ centerX: 0, bottom: 0, width: 0, height: 0 }).with({ scale: 1.35 }),
      m_effect: clip("ui://VQEffectPartner/burst", {
        centerX: 60,
        centerY: 40,
        width: 300,
        height: 300,
        visible: false,
      }),
      m_attack: clip("ui://VQEffectPartner/slash", {
        centerX: 230,
        centerY: -20,
        width: 460,
        height: 460,
        visible: false,
      }),
      m_chat: ChatPop.with({ left: 60, bottom: 262 }),
    },
  ),
);
export type UI_IdleDog = UI<typeof UI_IdleDog>;

/**
 * The speed text may use the full 176 of the column, wider than the 148 cell above it, before it
 * reaches its limit.
 */
const IdleRewardItem = component(
  PACKAGE,
  "IdleRewardItem",
  column(
    { width: 176, gap: 4 },
    { m_item: itemCell(148), m_speed: note("", { maxWidth: 176, fontSize: 30 }) },
  ),
);
/**
 * Only the type is exported. Other modules can name the cell in order to fill it, but the
 * component itself is used by the list below.
 */
export type IdleRewardItem = UI<typeof IdleRewardItem>;

/** What he has gathered. */
export const UI_HookGetReward = component(
  PACKAGE,
  "HookGetReward",
  pageSheet(
    { height: 810, gap: 16 },
    {
      head: row(
        { fillX: true, gap: 20, justify: "between" },
        { m_place: heading(""), m_time: heading("") },
      ),
      m_bar: progressBar("gold", { fillX: true, titleType: "none", height: 30 }),
      pile: inset(
        { height: 224, justify: "center", padding: [10, 20] },
        {
          m_list_reward: list(IdleRewardItem, {
            layout: "row",
            gap: 8,
            height: 204,
            maxWidth: 860,
          }),
          m_empty: note("小黄刚出门，等他一会儿"),
        },
      ),
      foot: buttonRow({
        m_btn_fast: button("快速挂机", { kind: "secondary", size: "pair" }, { m_red: reddot() }),
        m_btn_get: button("领取", { size: "pair" }),
      }),
      overDeck: spacer(DECK - 20),
    },
  ),
);

/**
 * Both ends are given, so the slide starts from a fixed place wherever the panel was left. It
 * works only inside a component with a child named `m_panel`, and it moves that child without
 * touching `visible`: the owner has to show the panel before opening and hide it after closing.
 */
const panelIsAt = (from: object, to: object) =>
  transition([{ target: "m_panel", duration: 0.26, from, to, ease: "cubicOut" }]);

/**
 * The offset of 830 exceeds the 810 of the reward sheet, so a closed panel is wholly below the
 * edge. The box picture takes no touches; `m_boxArea` is the larger, empty target around it,
 * reaching 50 below and 90 above. The hand's middle is 211 + 55 = 266 from the right, the same as
 * the box's 96 + 170, and it bobs without end. Move these together if the box moves.
 * `HookGetRewardView` is imported as a type only, which leaves no import at run time.
 */
export const UI_VQHookView = component(
  PACKAGE,
  "VQHookView",
  group(
    { inset: 0 },
    {
      m_sky: loader("", { inset: 0, bleed: true, fill: "cover" }),
      m_map: UI_HookMap.with({ centerX: 0, bottom: DECK - 20 }),
      m_place: plaque("", { centerX: 0, top: 190 }),
      m_max: chip("装满啦，快来领", "gold", { centerX: 0, top: 310, height: 60 }).shownOn(
        "m_isMax",
        1,
      ),
      m_dog: UI_IdleDog.with({ x: 0, y: 0 }),
      m_box: group(
        { right: 96, bottom: DECK + 150, width: 340, height: 260, touchable: false },
        {
          glow: part("light", { inset: -90, alpha: 0.7 }),
          m_boxPos: group({ inset: 0 }, {}),
          m_got: clip("ui://VQEffectPartner/coins_burst", {
            inset: -70,
            visible: false,
          }),
        },
      ),
      m_boxArea: group(
        { right: 60, bottom: DECK + 100, width: 420, height: 400, opaque: true },
        {},
      ),
      m_hand: sign("arrowDown", 110, { right: 211, bottom: DECK + 470, touchable: false }),
      m_panel: UI_HookGetReward.as<HookGetRewardView>().with({
        left: 0,
        right: 0,
        bottom: 0,
        visible: false,
      }),
      m_isMax: controller(2),
      m_open: panelIsAt({ offsetY: 830 }, { offsetY: 0 }),
      m_close: panelIsAt({ offsetY: 0 }, { offsetY: 830 }),
      m_t0: transition(
        [
          { target: "m_hand", duration: 0.5, to: { offsetY: 26 }, ease: "quadInOut" },
          { target: "m_hand", at: 0.5, duration: 0.5, to: { offsetY: 0 }, ease: "quadInOut" },
        ],
        { autoPlay: true, repeat: -1 },
      ),
    },
  ),
);
export type UI_VQHookView = UI<typeof UI_VQHookView>;

// Opening boxes

const BoxItem = component(
  PACKAGE,
  "BoxItem",
  stack(
    { width: 184, height: 216 },
    {
      light: part("light", { inset: -20, alpha: 0.8 }).shownOn("m_button", "selected"),
      m_icon: icon("", 146, { centerX: 0, top: 8 }),
      m_title: caption("", { centerX: 0, bottom: 8, fontSize: 36 }),
      m_effect: clip("ui://VQEffectPartner/burst", { inset: -30, visible: false }),
      m_red: reddot().with({ right: 18, top: 10 }),
      m_button: controller("up", "selected"),
    },
  ).setup((cell) => Object.assign(cell, { mode: "radio" })),
  UIButton,
);
/**
 * A radio button: its `m_button` page "selected" lights the glow behind the icon. `m_red` and
 * `m_effect` are not tied to that page, so they are set apart from the selection.
 */
export type BoxItem = UI<typeof BoxItem>;

/**
 * Box n of the row is bound to page n of `m_select`, so another box needs an entry in the row and
 * a further page in the controller. Five boxes take 5 * 184 + 4 * 10 = 960 of the width. The large
 * icon has its pivot in the middle so that the shake in `m_t0` turns it in place, from -7 to 7 and
 * back to rest at 0.54 s. `m_descWin` starts hidden and is opaque, so when shown it takes the taps
 * that fall on it.
 */
export const UI_VQOpenBoxView = component(
  PACKAGE,
  "VQOpenBoxView",
  group(
    { inset: 0 },
    {
      m_bg: loader("dynamic/ui/uibg/story-inn.jpg", { inset: 0, bleed: true, fill: "cover" }),
      shade: part("light", {
        centerX: 0,
        centerY: 160,
        width: 1500,
        height: 1700,
        color: "#0C1A24",
        alpha: 0.5,
      }),
      m_btn_desc: roundButton("info", 96, { left: 40, top: 196 }),
      m_btn_rate: entrance("概率", "question", 112, { left: 160, top: 190 }),
      m_btn_shop: entrance("兑换", "swap", 112, { left: 290, top: 190 }),
      score: row(
        { right: 36, top: 190, gap: 16 },
        {
          words: column(
            { align: "end", gap: 4, padding: [12, 24, 16, 24] },
            {
              bg: part("strip", { inset: 0 }),
              m_scoreText: caption("", { fontSize: 34 }),
              m_scoreBar: progressBar("gold", { width: 300, height: 28, titleType: "none" }),
            },
          ),
          m_btn_score: entrance("积分礼", "giftPack", 112),
        },
      ),
      m_name: plaque("", { centerX: 0, top: 470 }),
      rays: part("light", { centerX: 0, centerY: -80, width: 860, height: 760, alpha: 0.85 }),
      shadow: loader("dynamic/figure/shadow.png", {
        centerX: 0,
        centerY: 130,
        width: 470,
        height: 120,
      }),
      m_boxIcon: icon("", 420, { centerX: 0, centerY: -60 }).with({ pivot: 0.5 }),
      m_count: nameText("", { centerX: 0, centerY: 190, fontSize: 60 }),
      m_btn_left: roundButton("back", 108, { left: 60, centerY: -60 }),
      m_btn_right: roundButton("next", 108, { right: 60, centerY: -60 }),
      text: column(
        { centerX: 0, centerY: 320, width: 860, padding: [20, 30] },
        { bg: part("strip", { inset: 0 }), m_desc: paragraphOnDark("", { align: "center" }) },
      ),
      m_btn_open: button("打开", { width: 560, height: 144, centerX: 0, centerY: 484 }),
      boxes: row(
        { centerX: 0, bottom: DECK + 24, gap: 10 },
        {
          m_box0: BoxItem.selects("m_select", 0),
          m_box1: BoxItem.selects("m_select", 1),
          m_box2: BoxItem.selects("m_select", 2),
          m_box3: BoxItem.selects("m_select", 3),
          m_box4: BoxItem.selects("m_select", 4),
        },
      ),
      m_descWin: column(
        { left: 40, top: 310, width: 860, padding: [40, 46], visible: false, opaque: true },
        { bg: part("tip", { inset: 0 }), m_descText: paragraphOnDark("", { fontSize: 34 }) },
      ),
      m_select: controller(5),
      m_t0: transition([
        { target: "m_boxIcon", duration: 0.12, to: { rotation: -7 } },
        { target: "m_boxIcon", at: 0.12, duration: 0.12, to: { rotation: 7 } },
        { target: "m_boxIcon", at: 0.24, duration: 0.3, to: { rotation: 0 }, ease: "backOut" },
      ]),
    },
  ),
);
export type UI_VQOpenBoxView = UI<typeof UI_VQOpenBoxView>;

// Slow boxes

/** `m_look`: 0 free, 1 waiting, 2 can be opened, 3 locked. */
const SlotItem = component(
  PACKAGE,
  "SlotItem",
  group(
    { width: 244, height: 340, opaque: true },
    {
      light: part("light", { centerX: 0, top: -10, width: 260, height: 260 }).shownOn("m_look", 2),
      shadow: loader("dynamic/figure/shadow.png", { centerX: 0, top: 172, width: 200, height: 52 }),
      m_icon: icon("", 190, { centerX: 0, top: 10 }).shownOn("m_look", 1, 2),
      free: sign("plus", 84, { centerX: 0, top: 74, alpha: 0.7 }).shownOn("m_look", 0),
      shut: sign("lock", 84, { centerX: 0, top: 74 }).shownOn("m_look", 3),
      m_time: labelled("darkChip", "", { centerX: 0, top: 206, height: 50 }),
      m_btn: button("", { width: 216, height: 80 }, { m_red: reddot() })
        .with({ centerX: 0, top: 262 })
        .shownOn("m_look", 1, 2),
      help: sign("help", 64, { right: 6, top: 0 }).shownOn("m_canHelp", 1),
      m_canHelp: controller(2),
      m_look: controller(4),
    },
  ),
);
/**
 * Exported under another name than the component. Icon and button appear only on pages 1 and 2 of
 * `m_look`. `m_time` follows no controller, so its text has to be set or cleared for each state,
 * and `m_canHelp` is independent, so it must be put back to 0 when help no longer applies.
 */
export type BoxSlot = UI<typeof SlotItem>;

/**
 * Four slots take 4 * 244 + 3 * 10 = 1006 of the width, so a fifth would not fit in one row. The
 * list is virtual, which means cells are reused as it scrolls: whoever fills a cell must set
 * everything in it each time. `m_empty` lies in the same stack as the list and starts hidden, with
 * no controller to show it, so the owner switches it when the bag is empty.
 */
export const UI_PartnerBagView = component(
  PACKAGE,
  "PartnerBagView",
  group(
    { inset: 0 },
    {
      m_bg: loader("dynamic/ui/uibg/partner-fire.jpg", { inset: 0, bleed: true, fill: "cover" }),
      slots: row(
        { centerX: 0, top: 650, gap: 10 },
        { m_slot0: SlotItem, m_slot1: SlotItem, m_slot2: SlotItem, m_slot3: SlotItem },
      ),
      m_hint: bodyOnDark("等得越久的匣子，越舍不得让人白等", { centerX: 0, top: 1020 }),
      sheet: pageSheet(
        { height: 1010, gap: 16 },
        {
          m_words: heading("背篓"),
          middle: stack(
            { fillX: true, grow: 1 },
            {
              m_list: list(itemCell(160), {
                layout: "flow",
                columns: 5,
                gap: 24,
                lineGap: 22,
                inset: 0,
                padding: 8,
                virtual: true,
              }),
              m_empty: emptyList("背篓是空的", "夺宝战赢了，能带回匣子").with({
                visible: false,
              }),
            },
          ),
          overDeck: spacer(DECK - 60),
        },
      ),
    },
  ),
);
export type UI_PartnerBagView = UI<typeof UI_PartnerBagView>;

/** What the points of opened boxes buy. */
export const UI_VQBoxShopView = component(
  PACKAGE,
  "VQBoxShopView",
  dialogFrame(
    { title: "积分兑换", width: 1020 },
    {
      m_points: heading(""),
      m_list: list(PointGoods, { width: 940, height: 1000, columns: 3, gap: 12, padding: 6 }),
    },
  ),
);
export type UI_VQBoxShopView = UI<typeof UI_VQBoxShopView>;

/** One waiting box: a partner may help, or jade. */
export const UI_VQTimeBoxTipView = component(
  PACKAGE,
  "VQTimeBoxTipView",
  dialogFrame(
    { title: "慢匣子" },
    {
      m_icon: icon("", 260),
      m_name: heading(""),
      m_desc: paragraph("", { align: "center" }),
      m_time: heading(""),
      m_help: note(""),
      foot: buttonRow({
        m_btn_help: button("请伙伴搭手", { kind: "secondary", size: "pair" }),
        m_btn_now: priceButton("打开", { size: "pair" }),
      }),
    },
  ),
);
export type UI_VQTimeBoxTipView = UI<typeof UI_VQTimeBoxTipView>;

/**
 * One line of what has improved. On page 0 of `m_isBox` an arrow stands between the old and new
 * values, and on page 1 a chip marks something new instead. The two values are not bound to the
 * controller, so an old value has to be cleared for a box. The title grows to fill the row, which
 * keeps the values at the right.
 */
const RiseItem = component(
  PACKAGE,
  "RiseItem",
  row(
    { width: 780, height: 108, gap: 18, padding: [0, 30] },
    {
      bg: part("inset", { inset: 0 }),
      m_icon: icon("", 84),
      m_title: body("", { grow: 1 }),
      m_old: heading(""),
      arrow: sign("right", 40, { color: onPaper.gain }).shownOn("m_isBox", 0),
      m_new: heading("", { color: onPaper.gain }),
      m_up: chip("新", "jade").shownOn("m_isBox", 1),
      m_isBox: controller(2),
    },
  ),
);
export type RiseItem = UI<typeof RiseItem>;

/**
 * The list does not scroll, so its rows have to fit in the dialog: n rows take 120 * n - 12 in
 * height, which makes 588 for five.
 */
export const UI_VQHookRewardUpView = component(
  PACKAGE,
  "VQHookRewardUpView",
  dialogFrame(
    { title: "路更远了" },
    {
      m_place: heading(""),
      m_words: paragraph("小黄又认得一条新路，从今往后带回来的更多。", { align: "center" }),
      m_list: list(RiseItem, { layout: "column", gap: 12, scroll: false }),
      foot: buttonRow({ m_btn_ok: button("好样的", { size: "main" }) }),
    },
  ),
);
export type UI_VQHookRewardUpView = UI<typeof UI_VQHookRewardUpView>;

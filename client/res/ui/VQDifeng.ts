/*
 * Lays out everything about the cracks in the ground: a main screen with three tabs, the pages for
 * digging, for underground finds and for the list of cracks, and the dialogs for filters, the
 * chest and the events met below. The event dialogs are all built by `eventFrame`, so they share
 * the names of their picture, depth, title and story, and each adds its own members to the scene
 * or under it. Pages are screens of their own, without the deck, and leave `OVER_DECK` free at the
 * foot for it.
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
  type Members,
  row,
  stack,
  transition,
  type UI,
  UIButton,
} from "../../../engine";
import type { Item0, Item1 } from "../../src/module/VQDifeng/view/ItemProxy";
import {
  bannerText,
  button,
  buttonRow,
  caption,
  chip,
  claimButton,
  cost,
  countdown,
  dialogFrame,
  dim,
  emptyList,
  entrance,
  ground,
  heading,
  icon,
  inset,
  itemCell,
  labelled,
  lines,
  listRow,
  mainAction,
  nameText,
  note,
  numberText,
  paragraph,
  part,
  priceButton,
  progressBar,
  rewardList,
  screen,
  sign,
  strip,
  toast,
  valueLine,
} from "./VQCommon";
import { deck, deckTabs, placeScreen, rulesButton } from "./VQEquip/frames";

const PACKAGE = "VQDifeng";
/**
 * Height of one list row: a grotto of 520 with 10 above and 10 below. It is exported, so code that
 * works out scroll positions by row can use the same number.
 */
export const _ITEM_H = 540;
/**
 * Counted from the bottom edge. The lists and the digging controls all add to it, so a change in
 * the deck's height is answered here once.
 */
const OVER_DECK = 170;

/**
 * Takes the bare name of a picture: "open" gives `dynamic/difeng/bg/open.png`.
 */
export const crackArt = (name: string): string => `dynamic/difeng/bg/${name}.png`;
/**
 * The first index is the filter and the second the choice within it; choice 0 of either filter
 * means everything. The order carries meaning, so a new choice belongs at the end.
 */
export const FILTER_TITLES = [
  ["全部见闻", "未了结", "已了结"],
  ["全部种类", "战斗", "奇遇"],
];
/**
 * Type 1 with key 2 asks for the item `btn_1_2`, so an icon of that name has to be in the package
 * for each pair that is used.
 */
export const filterIcon = (type: number, key: number): string =>
  itemURL(PACKAGE, `btn_${type}_${key}`);

/**
 * `m_c1` belongs to the deck's tabs and also steers the picture: page 0 takes `bg_cave2.jpg`,
 * pages 1 and 2 fall back to the shaft. The order of the tabs is therefore part of the contract.
 */
export const UI_VQBigWorldCaveMainView = component(
  PACKAGE,
  "VQBigWorldCaveMainView",
  placeScreen("地裂", crackArt("shaft"), {
    /** The page of the digging has the same ground, so the shaft is painted only when it is seen. */
    m_bg: loader(crackArt("shaft"), { inset: 0, fill: "cover" }).on("m_c1", {
      0: { url: "dynamic/ui/uibg/bg_cave2.jpg" },
    }),
    m_loadPos: group({ inset: 0 }, {}),
    m_btn_rules: rulesButton("地裂"),
    deck: deck({
      tabs: deckTabs("m_c1", { m_tab0: "挖掘", m_tab1: "地下见闻", m_tab2: "各地裂缝" }),
    }),
  }),
);
export type UI_VQBigWorldCaveMainView = UI<typeof UI_VQBigWorldCaveMainView>;

/**
 * Page 1 of `m_max` greys the figure and the dig button and shows the strip that says the bottom
 * is reached; greying is the look, and the layout sets nothing else on the button. `m_t0` marks a
 * new floor: the flash rests at alpha 0 and fades back to it from 1, while the floor number
 * shrinks from 1.7. `m_t1` pops the reward up in 0.16 s, lets it stand until 0.6, then lifts it
 * 120 and fades it out by 1.0.
 */
export const UI_VQBigWorldCaveView = component(
  PACKAGE,
  "VQBigWorldCaveView",
  screen({
    m_img_bg: loader("", { inset: 0, fill: "cover" }),
    scene: group(
      { width: 1080, height: 2160, centerX: 0, centerY: 0 },
      {
        flash: part("light", {
          centerX: 0,
          top: 500,
          width: 1000,
          height: 1000,
          alpha: 0,
          touchable: false,
        }),
        m_container_sk: group({ x: 540, y: 1250, width: 0, height: 0 }, {}).on("m_max", {
          1: { grayed: true },
        }),
        m_hero: holder({ x: 170, y: 1230, width: 200, height: 280 }),
        m_name: labelled("plaque", "", {
          centerX: 0,
          top: 250,
          minWidth: 480,
          height: 96,
          fontSize: 44,
        }),
        depth: row(
          { centerX: 0, top: 360, gap: 10, pivot: 0.5 },
          {
            before: caption("已挖"),
            m_lab_floor: nameText("", { fontSize: 72 }),
            after: caption("层"),
          },
        ),
        m_progress_hp: progressBar("cinnabar", {
          centerX: 0,
          top: 486,
          width: 460,
          height: 44,
          titleType: "valueAndMax",
        }),
        m_floatEff_reward: column(
          { centerX: 0, top: 760, gap: 8, pivot: 0.5, touchable: false },
          {
            m_critical: bannerText("暴击"),
            m_found: rewardList({ side: 132 }),
          },
        ),
        bottom: strip("已经挖到底了", { centerX: 0, top: 940 }).shownOn("m_max", 1),
      },
    ),
    m_chest: entrance("", "chest", undefined, { right: 26, top: 300 }),
    m_btn_dig: mainAction("挖掘", "pickaxe")
      .with({ centerX: 0, bottom: OVER_DECK + 110 })
      .on("m_max", { 1: { grayed: true } }),
    stock: ground(
      "strip",
      { layout: "row", centerX: 0, bottom: OVER_DECK + 24, padding: [4, 36], gap: 10 },
      {
        m_costIcon: icon("", 60),
        m_lab_costItemNum: numberText("", { fontSize: 38 }),
      },
    ),
    m_max: controller(2),
    m_t0: transition([
      { target: "flash", duration: 0.7, from: { alpha: 1 } },
      { target: "depth", duration: 0.4, from: { scale: 1.7 }, ease: "backOut" },
    ]),
    m_t1: transition([
      { target: "m_floatEff_reward", duration: 0.16, from: { scale: 0.5 }, ease: "backOut" },
      { target: "m_floatEff_reward", at: 0.6, duration: 0.4, to: { offsetY: -120, alpha: 0 } },
    ]),
  }),
);
export type UI_VQBigWorldCaveView = UI<typeof UI_VQBigWorldCaveView>;

/** Whatever waits in a grotto stands on its ground. */
const eventIcon = (side: number) =>
  loader("", { centerX: 0, top: 130, width: side, height: side, pivot: 0.5, stands: true });

/**
 * The three controllers are independent, so a grotto can be found and completed at once: with
 * `m_c2` and `m_c1` both on 1 the icon shows at alpha 0.35 under the tick. While `m_c2` is 0 a
 * question mark takes the icon's place. The wobble of `m_t0` has four steps of 0.08 s and must end
 * on 0, or the icon would stay tilted after 0.32 s.
 */
const hollow = () =>
  group(
    { width: 500, height: 520, opaque: true },
    {
      m_bg: loader("", { inset: 0 }),
      m_eventIcon: eventIcon(240)
        .shownOn("m_c2", 1)
        .on("m_c1", { 1: { alpha: 0.35 } }),
      m_wenIcon: sign("question", 150, { centerX: 0, top: 180, alpha: 0.5 }).shownOn("m_c2", 0),
      m_deep: chip("", "dark", { centerX: 0, top: 10, height: 52 }),
      m_name: caption("", { centerX: 0, top: 402, maxWidth: 430, fontSize: 38 }),
      hint: row(
        { centerX: 0, top: 452, gap: 6 },
        { m_costIcon: icon("", 44), m_text1: numberText() },
      ),
      tick: sign("tick", 130, { centerX: 0, top: 200, pivot: 0.5 }).shownOn("m_c1", 1),
      call: chip("可探查", "red", { right: 40, top: 84, height: 50, pivot: 0.5 }).shownOn(
        "m_c3",
        1,
      ),
      /** Completed; found; waiting for the player. */
      m_c1: controller(2),
      m_c2: controller(2),
      m_c3: controller(2),
      m_t0: transition(
        [-14, 12, -8, 0].map((rotation, i) => ({
          target: "m_eventIcon",
          at: i * 0.08,
          duration: 0.08,
          to: { rotation },
        })),
      ),
      m_t1: transition([{ target: "m_bg", duration: 0.6, from: { alpha: 0.3 } }]),
      m_t2: transition([
        { target: "m_eventIcon", duration: 0.5, from: { scale: 0.3 }, ease: "backOut" },
      ]),
    },
  );

/**
 * Same layout under two names, as each side of a row is tied to a class of its own, `Item0` or
 * `Item1`; `hollow` is called twice so that each has its own members.
 */
export const UI_Item0 = component(PACKAGE, "Item0", hollow());
export const UI_Item1 = component(PACKAGE, "Item1", hollow());
/**
 * One type serves both sides, because both come from `hollow`.
 */
export type UI_Item = UI<typeof UI_Item0>;

/**
 * Two grottoes side by side, at 10 to 510 and 570 to 1070, which leaves 10 at each edge. Page 1 of
 * `m_c1` hides the right one for a row with a single grotto: five of them need three rows, the
 * last on page 1. `m_t0` slides the two in from opposite sides.
 */
const Item = component(
  PACKAGE,
  "Item",
  group(
    { width: 1080, height: _ITEM_H },
    {
      m_item0: UI_Item0.as<Item0>().with({ x: 10, y: 10 }),
      m_item1: UI_Item1.as<Item1>().with({ x: 570, y: 10 }).shownOn("m_c1", 0),
      m_c1: controller(2),
      m_t0: transition([
        { target: "m_item0", duration: 0.26, from: { offsetX: -80, alpha: 0 }, ease: "cubicOut" },
        { target: "m_item1", duration: 0.26, from: { offsetX: 80, alpha: 0 }, ease: "cubicOut" },
      ]),
    },
  ),
);
export type EventRow = UI<typeof Item>;

/**
 * The filter buttons end at 196 + 104 = 300, 20 above the list. They start without text or icon,
 * and `m_empty` has no controller, so the code that fills the list must also show or hide it. The
 * floating text starts hidden; once played, it stands for 1.4 s, then rises 80 and is gone at 1.8.
 */
export const UI_VQDifengView = component(
  PACKAGE,
  "VQDifengView",
  screen({
    m_list: list(Item, { centerX: 0, width: 1080, top: 320, bottom: OVER_DECK }),
    m_empty: strip("没有这样的见闻", { centerX: 0, centerY: 0 }),
    filters: row(
      { centerX: 0, top: 196, gap: 32 },
      {
        m_filter0: button("", { kind: "blue", height: 104, width: 380, icon: "" }),
        m_filter1: button("", { kind: "blue", height: 104, width: 380, icon: "" }),
      },
    ),
    m_floatText: component(
      PACKAGE,
      "FloatText",
      stack(
        { touchable: false },
        {
          m_content: toast(""),
          m_t0: transition([
            { target: "m_content", at: 1.4, duration: 0.4, to: { offsetY: -80, alpha: 0 } },
          ]),
        },
      ),
    ).with({ centerX: 0, centerY: -100, visible: false }),
  }),
);
export type UI_VQDifengView = UI<typeof UI_VQDifengView>;

/**
 * One dialog serves both filters: the buttons are blank and take the titles of whichever filter
 * was pressed. The list does not scroll, so it suits a few choices, such as the three of each
 * filter.
 */
export const UI_VQDiFengFilterView = component(
  PACKAGE,
  "VQDiFengFilterView",
  dialogFrame(
    { title: "筛选" },
    {
      m_list: list(
        component(
          PACKAGE,
          "Choice",
          stack({}, { m_btn: button("", { kind: "plain", width: 560, icon: "" }) }),
        ),
        { gap: 24, scroll: false },
      ),
    },
  ),
);
export type UI_VQDiFengFilterView = UI<typeof UI_VQDiFengFilterView>;

/**
 * The progress line has four named values, `layer`, `layers`, `done` and `all`; the names in the
 * text must match those given by the code that fills it.
 */
const CaveRow = component(
  PACKAGE,
  "CaveRow",
  listRow(
    { width: 1000 },
    {
      m_icon: icon("dynamic/prop/caveLair.png", 150),
      words: lines({
        m_title: heading(),
        m_desc: note(),
        m_progress: note("已挖 {layer}/{layers} 层 · 见闻 {done}/{all}"),
      }),
      m_btn_enter: button("进入", { size: "row" }),
    },
  ),
);

/**
 * The width of 1012 is a row of 1000 with the padding of 6 on either side. `m_empty` has no
 * controller and is to be shown or hidden along with the list's data.
 */
export const UI_VQBigWorldCaveListView = component(
  PACKAGE,
  "VQBigWorldCaveListView",
  screen({
    m_list: list(CaveRow, {
      centerX: 0,
      width: 1012,
      top: 210,
      bottom: OVER_DECK + 10,
      padding: 6,
      gap: 14,
    }),
    m_empty: ground(
      "storyBox",
      { centerX: 0, centerY: 0, width: 800, padding: 60 },
      { empty: emptyList("还没发现裂缝", "去大世界找找看") },
    ),
  }),
);
export type UI_VQBigWorldCaveListView = UI<typeof UI_VQBigWorldCaveListView>;

/**
 * The text names two ways to earn the chest, while the bar can show one count; it fits the number
 * of digs given as `times`.
 */
export const UI_VQDiFengChestView = component(
  PACKAGE,
  "VQDiFengChestView",
  dialogFrame(
    { title: "挖掘宝箱" },
    {
      m_desc: paragraph("在各地累计挖掘 {times} 次，或把这里挖到底", { align: "center" }),
      m_bar: progressBar("gold", { width: 700, height: 40, titleType: "valueAndMax" }),
      m_rewards: rewardList({ side: 144 }),
      m_claim: claimButton({ size: "pair" }),
    },
  ),
);
export type UI_VQDiFengChestView = UI<typeof UI_VQDiFengChestView>;

/** What every screen of an event begins with: its grotto, name and story. */
const eventFrame = <S extends Members, D extends Members>(title: string, inScene: S, members: D) =>
  dialogFrame(
    { title },
    {
      scene: group(
        { width: 820, height: 480 },
        {
          m_bg: loader(crackArt("open"), { inset: 0 }),
          m_icon: eventIcon(280),
          m_deep: chip("", "dark", { left: 24, top: 24, height: 52 }),
          ...inScene,
        },
      ),
      m_name: heading("", { fontSize: 48 }),
      m_desc: paragraph("", { align: "center" }),
      ...members,
    },
  );

/**
 * Built for the sake of its type. The `Pick` keeps just the five members that `eventFrame` gives
 * to every event, so one function can fill the picture, depth, name and story of any of these
 * dialogs.
 */
const EventScene = component(PACKAGE, "EventScene", eventFrame("", {}, {}));
export type EventScene = Pick<
  UI<typeof EventScene>,
  "m_bg" | "m_icon" | "m_deep" | "m_name" | "m_desc"
>;

export const UI_VQDiFengDiscoveryEventsView = component(
  PACKAGE,
  "VQDiFengDiscoveryEventsView",
  eventFrame("新的发现", {}, { m_btn: button("去看看", { size: "pair" }) }),
);
export type UI_VQDiFengDiscoveryEventsView = UI<typeof UI_VQDiFengDiscoveryEventsView>;

/**
 * The countdown's text is written for use after a time, "{time}后解封"; the pivot in the middle lets
 * the seal be scaled or turned about its own centre.
 */
const Seal = component(
  PACKAGE,
  "Seal",
  column(
    { gap: 8, pivot: 0.5 },
    { m_lock: sign("lock", 120), m_time: countdown("{time}后解封", { on: "scene" }) },
  ),
);

/**
 * The seal starts hidden over the icon. The speaker is placed by its edges, outside the flow of
 * the row, so the left padding of 176 keeps the words clear: the picture ends at 12 + 158 = 170.
 * `m_t0` moves `m_icon`, which comes from `eventFrame`, so renaming it there would break this
 * transition.
 */
export const UI_VQDiFengEventView = component(
  PACKAGE,
  "VQDiFengEventView",
  eventFrame(
    "地下见闻",
    { m_seal: Seal.with({ centerX: 0, top: 200, visible: false }) },
    {
      talk: inset(
        { layout: "row", padding: [16, 20, 16, 176], minHeight: 136 },
        {
          m_speaker: loader("", { left: 12, bottom: 4, width: 158, height: 113 }),
          m_words: paragraph("", { grow: 1, fillX: false }),
        },
      ),
      m_rewards: rewardList({ side: 132 }),
      m_cost: cost(),
      foot: buttonRow({
        m_btn_leave: button("", { kind: "secondary", size: "pair" }),
        m_btn: button("", { size: "pair" }),
      }),
      m_t0: transition([
        { target: "m_icon", duration: 0.4, from: { scale: 1.3 }, ease: "backOut" },
      ]),
    },
  ),
);
export type UI_VQDiFengEventView = UI<typeof UI_VQDiFengEventView>;

/**
 * `m_spine` holds a figure in the scene, centred like the icon of the frame. The countdown and the
 * fight button are both laid out with nothing to switch between them, so code has to choose which
 * one is seen.
 */
export const UI_VQDiFengFightView = component(
  PACKAGE,
  "VQDiFengFightView",
  eventFrame(
    "有人拦路",
    { m_spine: holder({ centerX: 0, top: 110, width: 300, height: 300 }) },
    {
      facts: inset(
        { padding: [12, 32], gap: 0 },
        {
          m_attr0: valueLine("对手"),
          m_attr1: valueLine("战况"),
          m_attr2: valueLine("我的战力"),
          m_power: valueLine("推荐战力"),
        },
      ),
      m_rewards: rewardList({ side: 132 }),
      m_time: countdown("{time}后可再战"),
      m_btn_fight: button("挑战", { size: "pair" }),
    },
  ),
);
export type UI_VQDiFengFightView = UI<typeof UI_VQDiFengFightView>;

/**
 * In the package this is "Artifact"; the name "Choice" there already belongs to the row of the
 * filter dialog, so the two must not be mixed up. Titles are held to 290 so that they stay within
 * the 300 column.
 */
const Choice = component(
  PACKAGE,
  "Artifact",
  column(
    { width: 300, gap: 12 },
    {
      m_item: itemCell(170),
      m_title: heading("", { maxWidth: 290 }),
      m_btn: button("就要它", { size: "row" }),
    },
  ),
);

/**
 * The row does not scroll, so the whole offer has to fit: two choices take 2 × 300 + 40 = 640 of
 * the 820 that the scene is wide.
 */
export const UI_VQDiFengSelectArtifactView = component(
  PACKAGE,
  "VQDiFengSelectArtifactView",
  eventFrame(
    "只能带走一样",
    {},
    { m_list: list(Choice, { layout: "row", gap: 40, scroll: false }) },
  ),
);
export type UI_VQDiFengSelectArtifactView = UI<typeof UI_VQDiFengSelectArtifactView>;

/**
 * What is given stands left of "换" and what is received on the right, both with cells of 132 so
 * that they look like equals. The buttons carry no text until it is set.
 */
export const UI_VQDiFengGhostMarketView = component(
  PACKAGE,
  "VQDiFengGhostMarketView",
  eventFrame(
    "鬼市",
    {},
    {
      offer: inset(
        { layout: "row", justify: "center", gap: 32, padding: 20 },
        {
          m_cost: cost({ cells: 132 }),
          arrow: heading("换"),
          m_item: rewardList({ side: 132 }),
        },
      ),
      foot: buttonRow({
        m_btn_cancel: button("", { kind: "secondary", size: "pair" }),
        m_btn_confirm: button("", { size: "pair" }),
      }),
    },
  ),
);
export type UI_VQDiFengGhostMarketView = UI<typeof UI_VQDiFengGhostMarketView>;

/**
 * The stall is added after the frame's own members and so lies above the icon: it covers 500 to
 * 800 of the 820 scene, the icon 270 to 550.
 */
export const UI_VQDiFengGhostMarketShopView = component(
  PACKAGE,
  "VQDiFengGhostMarketShopView",
  eventFrame(
    "鬼市小摊",
    { stall: icon("dynamic/prop/stall.png", 300, { right: 20, top: 120 }) },
    {
      m_item: rewardList({ side: 170 }),
      once: note("整包出售，只此一份"),
      m_btn_buy: priceButton("购买", { width: 380, height: 136 }),
    },
  ),
);
export type UI_VQDiFengGhostMarketShopView = UI<typeof UI_VQDiFengGhostMarketShopView>;

/**
 * The light is 260 wide in a box of 150, so the glow spills over the edge while the box sets the
 * button's size. `UIButton` as the class is what makes the mark something to press.
 */
const Marker = component(
  PACKAGE,
  "Marker",
  stack(
    { width: 150, height: 150 },
    { light: part("light", { width: 260, height: 260 }), mark: sign("pickaxe", 110) },
  ),
  UIButton,
);

/**
 * The dog runs three times before the marker appears, at 0, 0.5 and 1.0 s for 0.45 each. Offsets
 * count from x 20, so he stops at 280, 140 and 380. `scaleX` is the same in `from` and `to`, which
 * turns him at once instead of squeezing him through zero, and `pivotX` of 0.5 turns him on the
 * spot. The last run ends at 1.45, so the marker's start at 1.5 has to move if a run is added.
 */
export const UI_VQDiFengDiscoverGouTouJinView = component(
  PACKAGE,
  "VQDiFengDiscoverGouTouJinView",
  eventFrame(
    "小黄闻到了",
    {
      m_spine: holder({ x: 20, y: 230, width: 200, height: 200, pivotX: 0.5 }),
      m_pos: Marker.with({ x: 560, y: 300, pivot: 0.5 }),
    },
    {
      m_dots: heading(),
      m_t0: transition([
        // He looks where he runs.
        ...[
          [260, 1],
          [120, -1],
          [360, 1],
        ].map(([offsetX, scaleX], i) => ({
          target: "m_spine",
          at: i * 0.5,
          duration: 0.45,
          from: { scaleX },
          to: { offsetX, scaleX },
        })),
        {
          target: "m_pos",
          at: 1.5,
          duration: 0.25,
          from: { scale: 0, alpha: 0 },
          ease: "backOut" as const,
        },
      ]),
    },
  ),
);
export type UI_VQDiFengDiscoverGouTouJinView = UI<typeof UI_VQDiFengDiscoverGouTouJinView>;

/**
 * The speaker ends at 30 + 262 = 292, outside the flow of the row, and the left padding of 316
 * leaves 24 before the words. The box takes no touches, so a press on the text reaches `m_cover`
 * as it does anywhere else on the screen.
 */
export const UI_VQDialog2View = component(
  PACKAGE,
  "VQDialog2View",
  screen({
    m_cover: dim(0.4),
    box: ground(
      "storyBox",
      {
        layout: "row",
        centerX: 0,
        bottom: 260,
        width: 1020,
        minHeight: 250,
        padding: [36, 36, 36, 316],
        touchable: false,
      },
      {
        m_speaker: loader("", { left: 30, bottom: 12, width: 262, height: 188 }),
        words: column(
          { grow: 1, align: "start", gap: 12 },
          { m_name: heading(), m_words: paragraph() },
        ),
      },
    ),
  }),
);
export type UI_VQDialog2View = UI<typeof UI_VQDialog2View>;

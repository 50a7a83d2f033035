/*
 * Lays out the side tower with its ranking and rewards, the maze and the maze's editor. Both tower
 * screens end in the same strip of lands, built by landDeck, and fill the space above it with
 * floors or ranks. A maze cell is split into three components, for ground, links and contents,
 * which go into three layers of one group, so that planks can lie over every ground and contents
 * over every plank. What a floor or cell shows hangs on controllers set from outside; apart from
 * the pictures given in tally, nothing here sets a value at run time.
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
  row,
  shape,
  stack,
  transition,
  type UI,
  UIButton,
} from "../../../engine";
import {
  body,
  button,
  buttonRow,
  caption,
  chip,
  colours,
  comboBox,
  dialogFrame,
  entrance,
  ground,
  heading,
  icon,
  inputField,
  labelled,
  lines,
  listRow,
  nameText,
  note,
  noteOnDark,
  numberText,
  part,
  playerHead,
  priceButton,
  progressBar,
  rankList,
  reddot,
  rewardList,
  sign,
  strip,
  windowFrame,
} from "./VQCommon";
import { deck, placeScreen, rulesButton, sheetOverDeck, standScreen } from "./VQEquip/frames";

const PACKAGE = "VQExploreSideFB";
/**
 * Room kept free at the bottom for the deck. The floors end at it, and the maze's tallies and tips
 * stand 30 and 270 above it. deck() is not given this number, so the two have to be kept in step
 * by hand.
 */
const DECK = 170;

/**
 * Address of a picture in this file's own package. Despite the name, what it fetches here is the
 * maze's art: hall, chambers and planks.
 */
export const towerArt = (name: string): string => itemURL(PACKAGE, name);

/**
 * `m_red`: 0 no dot, 1 the red one, 2 the green one, so the two can't show together. The red dot
 * is made visible up front to leave the decision to m_red alone. A land that isn't chosen has its
 * plate dimmed to 0.55.
 */
const LandItem = component(
  PACKAGE,
  "LandItem",
  group(
    { width: 250, height: 136 },
    {
      chosen: part("light", { inset: -30, touchable: false }).shownOn("m_chosen", 1),
      plate: part("plaque", { inset: 0 }).on("m_chosen", { 0: { alpha: 0.55 } }),
      frame: shape(colours.ink, { left: 22, centerY: 0, width: 84, height: 84, radius: 10 }),
      m_icon: loader("", { left: 26, centerY: 0, width: 76, height: 76, fill: "cover" }),
      m_lab_name: caption("", { left: 112, top: 22, maxWidth: 130 }),
      m_lab_prog: numberText("", { left: 112, top: 70 }),
      dot: reddot().with({ visible: true }).shownOn("m_red", 1),
      m_img_new: part("greenDot", { right: 0, top: -8 }).shownOn("m_red", 2),
      m_red: controller(3),
      m_chosen: controller(2),
    },
  ),
  UIButton,
);
export type LandItem = UI<typeof LandItem>;

/**
 * A function, so that each of the two tower screens gets a list of its own, under the same name
 * m_list_maps.
 */
const landDeck = () =>
  deck({
    m_list_maps: list(LandItem, {
      layout: "row",
      grow: 1,
      height: 156,
      gap: 14,
      padding: [10, 6],
      virtual: true,
    }),
  });

/**
 * "open" shows the guard and the player's head, "locked" the lock, "cleared" the tick; m_power is
 * hidden once a floor is cleared. The two buttons don't follow m_state: they share one place of
 * 232 by 120, and the code that fills the floor has to pick between them. When there are no
 * limited rewards, hide m_list2Bg rather than m_list2, or the word 限时 stays behind.
 */
const FloorItem = component(
  PACKAGE,
  "FloorItem",
  group(
    { width: 1080, height: 380 },
    {
      m_bg: loader("", { inset: 0 }),
      m_guard: icon("", 170, { x: 151, y: 180 }).shownOn("m_state", "open"),
      lock: sign("lock", 96, { x: 188, y: 200 }).shownOn("m_state", "locked"),
      tick: sign("tick", 110, { x: 181, y: 196 }).shownOn("m_state", "cleared"),
      m_head: playerHead(96).with({ x: 84, y: 262, touchable: false }).shownOn("m_state", "open"),
      m_floorNum: labelled("plaque", "", {
        centerX: 0,
        top: 14,
        minWidth: 400,
        height: 76,
        fontSize: 36,
      }),
      m_list1: rewardList({ side: 104, x: 360, y: 106 }),
      m_list2Bg: ground(
        "strip",
        { layout: "row", x: 360, y: 236, padding: [6, 28], gap: 12 },
        { word: noteOnDark("限时"), m_list2: rewardList({ side: 96 }) },
      ),
      m_power: caption("", { right: 112, top: 150 }).shownOn("m_state", "open", "locked"),
      actions: stack(
        { right: 112, top: 214, width: 232, height: 120 },
        {
          m_btn_pay: priceButton("进入", { width: 232, height: 120 }),
          m_btn: button("", { size: "row" }, { m_red: reddot() }),
        },
      ),
      m_state: controller("locked", "open", "cleared"),
    },
  ),
);
export type FloorItem = UI<typeof FloorItem>;

/**
 * The beam starts at -40 and is 384 high, so it ends at 344 and covers the first 4 units of the
 * list, which starts at 340. Floors thus scroll away under it without a gap; move both edges
 * together. m_empty is tied to no controller and has to be shown or hidden by code.
 */
export const UI_VQExploreSideYTView = component(
  PACKAGE,
  "VQExploreSideYTView",
  placeScreen("支线塔", "dynamic/ui/uibg/view-bamboo.png", {
    m_floors: list(FloorItem, { centerX: 0, width: 1080, top: 340, bottom: DECK, virtual: true }),
    m_empty: strip("还没发现塔，去大世界找找看", { centerX: 0, centerY: 0 }),
    beam: part("deck", { left: 0, right: 0, top: -40, height: 384, bleed: "top" }),
    head: column(
      { left: 36, top: 190, align: "start", gap: 10 },
      {
        m_timeLeft: row({ gap: 10 }, { m_timeWord: caption("还剩"), m_time: strip("") }),
        m_leader: caption("", { maxWidth: 700, maxHeight: 48 }),
      },
    ),
    m_rank: entrance("排行", "ranking", undefined, { right: 30, top: 176 }),
    deck: landDeck(),
  }),
);
export type UI_VQExploreSideYTView = UI<typeof UI_VQExploreSideYTView>;

/**
 * Here the strip with the time is m_time_left itself; in the tower view it is m_time, and
 * m_timeLeft is the row around it.
 */
export const UI_VQYTRankView = component(
  PACKAGE,
  "VQYTRankView",
  standScreen("塔榜", "dynamic/ui/uibg/view-bamboo.png", {
    m_icon: icon("dynamic/prop/tower.png", 330, { left: 50, top: 190 }),
    m_timeG: column(
      { left: 400, top: 345, align: "start", gap: 8 },
      { m_rankName: nameText(), m_time_left: strip("") },
    ),
    m_reward_preview: entrance("奖励", "giftPack", undefined, { right: 30, top: 280 }),
    sheet: sheetOverDeck(
      { top: 520, height: undefined },
      { m_list: rankList({ scoreTitle: "塔分" }) },
    ),
    deck: landDeck(),
  }),
);
export type UI_VQYTRankView = UI<typeof UI_VQYTRankView>;

/**
 * 808 wide to fit its list: 820 less the padding of 6 on both sides.
 */
const TierRow = component(
  PACKAGE,
  "TierRow",
  listRow(
    { width: 808, height: 150 },
    { words: lines({ m_title: heading() }), m_rewards: rewardList() },
  ),
);

/**
 * The list doesn't scroll and has no height of its own, so the number of tiers decides how tall it
 * gets.
 */
export const UI_VQYTRankRewardView = component(
  PACKAGE,
  "VQYTRankRewardView",
  dialogFrame(
    { title: "排名奖励" },
    {
      m_list: list(TierRow, { width: 820, padding: 6, gap: 14, scroll: false }),
      hint: note("封榜时，按名次发放"),
    },
  ),
);
export type UI_VQYTRankRewardView = UI<typeof UI_VQYTRankRewardView>;

/**
 * The picture is chosen by x: 46, about half of 165 - 72, means a link up or down and gets the
 * upright planks; other values get the flat ones. A sideways link must therefore never be placed
 * at 46. Top planks run from y -50 to 22, so they start in the neighbour's direction and end on
 * this cell.
 */
const bridge = (side: string, x: number, y: number) =>
  loader(towerArt(x === 46 ? "planks_upright" : "planks_flat"), {
    x,
    y,
    width: 72,
    height: 72,
  }).shownOn(side, 1);

/** A cell's links; each reaches to the neighbour. */
export const ExploreSideCell1 = component(
  PACKAGE,
  "ExploreSideCell1",
  group(
    { width: 165, height: 165, touchable: false },
    {
      m_img_top: bridge("m_top", 46, -50),
      m_img_bottom: bridge("m_down", 46, 146),
      m_img_left: bridge("m_left", -56, 46),
      m_img_right: bridge("m_right", 148, 46),
      m_top: controller(2),
      m_down: controller(2),
      m_left: controller(2),
      m_right: controller(2),
    },
  ),
);

/** Its ground. */
export const ExploreSideCell = component(
  PACKAGE,
  "ExploreSideCell",
  group(
    { width: 165, height: 165, touchable: false },
    {
      stone: loader(towerArt("chamber_dark"), { x: -8, y: -8, width: 181, height: 197 }).on(
        "m_c1",
        { open: { url: towerArt("chamber_open") }, done: { url: towerArt("chamber_done") } },
      ),
      m_c1: controller("dark", "open", "done"),
    },
  ),
);
/**
 * The stone is larger than the cell of 165: it sticks out 8 above and at the sides and 197 - 8 -
 * 165 = 24 below.
 */
export type ExploreSideCell = UI<typeof ExploreSideCell>;

/** What stands on it. */
export const ExploreSideCell2 = component(
  PACKAGE,
  "ExploreSideCell2",
  group(
    { width: 165, height: 165, opaque: true },
    {
      fog: sign("question", 76, { centerX: 0, centerY: 0, alpha: 0.35 }).shownOn("m_c1", "dark"),
      thing: group(
        { inset: 0, pivot: 0.5, touchable: false },
        {
          m_pic: icon("", 140, { centerX: 0, top: 0 })
            .shownOn("m_c1", "open", "done")
            .on("m_c1", { done: { alpha: 0.5 } }),
          m_spine: holder({ x: 0, y: 0, width: 165, height: 130 }).shownOn("m_c1", "open"),
          m_power: numberText("", { centerX: 0, top: 130 }).shownOn("m_c1", "open"),
        },
      ),
      m_c1: controller("dark", "open", "done"),
      m_t0: transition([
        { target: "thing", duration: 0.3, from: { scale: 0.3, alpha: 0 }, ease: "backOut" },
      ]),
    },
  ),
);
/**
 * Has the same pages in m_c1 as ExploreSideCell but a controller of its own, so a change of state
 * has to be set on both. Of a cell's three pieces this one is opaque and takes the touches. Page
 * "done" keeps the picture at half strength and drops m_spine and m_power; m_t0 pops in the
 * contents and leaves the fog alone.
 */
export type ExploreSideCell2 = UI<typeof ExploreSideCell2>;

/**
 * A picture with its number. m_t0 and m_t1 can run apart, one shrinking the picture from 1.6, the
 * other the number from 1.7; the pivots of 0.5 keep both in place meanwhile.
 */
const FBRewardCell = component(
  PACKAGE,
  "FBRewardCell",
  column(
    { width: 170, gap: 0 },
    {
      m_pic: icon("", 130, { pivot: 0.5 }),
      m_title: numberText("", { fontSize: 36, pivot: 0.5 }),
      tick: sign("tick", 56, { right: 6, top: 70 }).shownOn("m_state", 1),
      m_eff: loader("", { centerX: 0, top: -30, width: 200, height: 200, touchable: false }),
      m_state: controller(2),
      m_t0: transition([{ target: "m_pic", duration: 0.4, from: { scale: 1.6 }, ease: "backOut" }]),
      m_t1: transition([
        { target: "m_title", duration: 0.3, from: { scale: 1.7 }, ease: "backOut" },
      ]),
    },
  ),
);
export type FBRewardCell = UI<typeof FBRewardCell>;

/**
 * A cell with its picture set from the start: "chest2" gives dynamic/prop/chest2.png. The number
 * is left to m_title.
 */
const tally = (prop: string) =>
  FBRewardCell.setup((cell) => (cell.m_pic.icon = `dynamic/prop/${prop}.png`));

/**
 * The three layers start at the same point, so a cell's ground, links and contents take the same x
 * and y. m_hero comes after them, to stand over the cells, and is as wide as one, 165. m_tips and
 * m_key start hidden; m_key has no real place yet and must be given one before it is shown. The
 * tallies stand at 170 + 30 = 200 from the bottom, the tips at 440.
 */
export const UI_VQExploreSideFBView = component(
  PACKAGE,
  "VQExploreSideFBView",
  placeScreen("迷宫", towerArt("hall"), {
    m_btn_rules: rulesButton("迷宫"),
    head: column(
      { centerX: 0, top: 230, gap: 14 },
      {
        m_name: labelled("plaque", "", { minWidth: 520, height: 96, fontSize: 44 }),
        m_fbPro: progressBar("gold", { width: 560, height: 40, titleType: "valueAndMax" }),
        m_desc: noteOnDark("", { maxWidth: 860 }),
      },
    ),
    m_box_con: group(
      { centerX: 0, centerY: 10, pivot: 0.5 },
      {
        m_grounds: group({ x: 0, y: 0 }, {}),
        m_links: group({ x: 0, y: 0 }, {}),
        m_things: group({ x: 0, y: 0 }, {}),
        m_hero: holder({ x: 0, y: 0, width: 165, height: 120, touchable: false }),
      },
    ),
    tallies: row(
      { centerX: 0, bottom: DECK + 30, gap: 50 },
      {
        m_rewardComp1: component(
          PACKAGE,
          "RewardComp1",
          row(
            { gap: 20 },
            { m_box1: tally("chest2"), m_box2: tally("clayJar"), m_stone: tally("lionStatue") },
          ),
        ),
        m_rewardComp2: component(
          PACKAGE,
          "RewardComp2",
          column(
            { width: 240, gap: 30, opaque: true },
            {
              m_spine: holder({ width: 240, height: 170 }),
              m_num: chip("", "gold", { height: 46 }),
              m_red: reddot().with({ right: 12, top: 28 }),
            },
          ),
        ),
      },
    ),
    m_tips: strip("点亮着的格子往前走，走遍每一格就过关", {
      centerX: 0,
      bottom: DECK + 270,
      visible: false,
    }),
    m_key: sign("key", 110, { x: 0, y: 0, visible: false, touchable: false }),
    deck: deck({ word: caption("通关奖励", { margin: [0, 0, 0, 40] }), m_rewards: rewardList() }),
  }),
);
export type UI_VQExploreSideFBView = UI<typeof UI_VQExploreSideFBView>;

/**
 * `m_style`: 0 done, 1 normal, 2 selected. m_chosen is a separate mark that starts hidden and
 * doesn't follow m_style, so the two have to be set each for itself.
 */
const FBEditCell = component(
  PACKAGE,
  "FBEditCell",
  listRow(
    {
      width: 176,
      height: 150,
      gap: 0,
      padding: [0, 14],
      follows: { m_style: { 0: "done", 1: "normal", 2: "selected" } },
    },
    {
      words: lines({ m_xy: note("{xy}"), m_type: body("{type}"), m_child: note("{child}") }),
      m_chosen: sign("position", 44, { right: 4, top: 4, visible: false }),
      m_style: controller(3),
    },
  ),
);
export type FBEditCell = UI<typeof FBEditCell>;

/**
 * Order counts. The editor's box puts "--" in front, so an entry's place there is one higher than
 * here: 真战斗 is 1 in this list and 2 in the box. Inserting a name in the middle moves those after
 * it.
 */
export const NODE_NAMES = ["起点", "真战斗", "假战斗", "宝箱", "罐子", "神像", "钥匙"];

/**
 * The window's close button is called m_back here. m_childInput takes plain text; its hint shows
 * the expected form, nodes parted by commas and the two numbers of a node by an underscore. The
 * list has no `virtual` flag, unlike those of floors and lands.
 */
export const UI_VQExploreSideFBEditView = component(
  PACKAGE,
  "VQExploreSideFBEditView",
  windowFrame(
    { title: "迷宫编辑", close: "m_back" },
    {
      choice: row(
        { gap: 24 },
        {
          m_tblId: inputField({ hint: "迷宫编号", width: 440 }),
          m_typeSelect: comboBox(["--", ...NODE_NAMES]),
        },
      ),
      m_tmpStrInput: inputField({ hint: "参数", width: 900 }),
      m_childInput: inputField({ hint: "子节点，如 1_2,2_3", width: 900 }),
      m_list: list(FBEditCell, { grow: 1, columns: 4, gap: 6, padding: 6 }),
      foot: buttonRow({
        m_reset: button("重置", { kind: "secondary", size: "pair" }),
        m_out: button("导出", { size: "pair" }),
      }),
    },
  ),
);
export type UI_VQExploreSideFBEditView = UI<typeof UI_VQExploreSideFBEditView>;

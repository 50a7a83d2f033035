/** The escort: the yard with the player's carts, the road with those of others, and their windows. */
import { roadSpots, yardStalls } from "../../../art/scenes/places/tofuPlaces";
import {
  column,
  component,
  controller,
  group,
  holder,
  list,
  row,
  stack,
  transition,
  type UI,
  UIButton,
} from "../../../engine";
import {
  body,
  bodyOnDark,
  button,
  buttonRow,
  caption,
  chip,
  chosenName,
  cost,
  countedRows,
  dialogFrame,
  emptyList,
  entrance,
  heading,
  inset,
  labelled,
  lines,
  listRow,
  note,
  onDark,
  paragraph,
  part,
  playerHead,
  progressBar,
  rankList,
  rewardList,
  roundButton,
  stamp,
  tabs,
  windowFrame,
  onPaper,
} from "./VQCommon";
import { steadyPicture } from "./VQCommon/steadyPicture";
import { deck, placeScreen } from "./VQEquip/frames";

/**
 * Lays out the escort screen and its windows as nested descriptions; texts that change are left
 * empty or hold a placeholder such as {time}, to be filled from outside. Controllers carry the
 * state: shownOn ties a part to a page, so setting m_c1, m_state or m_hasEvent swaps what is seen
 * without touching the parts one by one. Carts and rows are made as components before the screens
 * and lists that take them as values. The two carts of the yard and the ten of the road get their
 * places from tofuPlaces, through ownAt and otherAt.
 */
const PACKAGE = "VQGuildEscort";
/**
 * The picture for page 0 of m_c1; the road's path for page 1 stands in the view itself. Both are
 * given fromTop, and the group that holds the carts starts at top 0 too, so pictures and carts are
 * measured from the same edge.
 */
const YARD = "dynamic/ui/uibg/tofu-yard.jpg";
/** From the middle of a car's picture to where it comes in sight, still within its frame. */
const ROAD = 260;

/** A cart of the player's. `m_state`: 0 waits, 1 on the way, 2 home, 3 fetched, 4 there is none. */
const OwnCar = component(
  PACKAGE,
  "EscortOwnCar",
  group(
    { width: 560, height: 420, opaque: true },
    {
      m_car: holder({ x: 280, y: 300, width: 0, height: 0 }),
      m_name: labelled("plaque", "", {
        centerX: 0,
        y: 318,
        height: 72,
        fontSize: 38,
        minWidth: 300,
      }),
      waits: chip("等着出发", "gold", { centerX: 0, y: 396, height: 50 }).shownOn("m_state", 0),
      m_time: chip("", "dark", { centerX: 0, y: 396, height: 50 }).shownOn("m_state", 1),
      home: chip("到家了，领东西", "red", { centerX: 0, y: 396, height: 50 }).shownOn("m_state", 2),
      fetched: chip("领过了", "dark", { centerX: 0, y: 396, height: 50 }).shownOn("m_state", 3),
      m_state: controller(5),
    },
  ),
  UIButton,
);
/**
 * The four chips share one place, each on its own page of m_state, so at most one is seen. Page 4
 * has no chip, but m_car and m_name are bound to no page and have to be emptied or hidden
 * separately when there is no cart.
 */
export type EscortOwnCar = UI<typeof OwnCar>;

/** A cart on the road, with whoever has sent it. */
const OtherCar = component(
  PACKAGE,
  "EscortOtherCar",
  group(
    // Tapped where something is drawn: beside its goods may stand the name of one farther off.
    { width: 270, height: 230, opaque: false },
    {
      m_car: holder({ x: 135, y: 146, width: 0, height: 0 }),
      // A puppet by itself takes no taps.
      cart: holder({ x: 55, y: 20, width: 160, height: 130, opaque: true }),
      words: column(
        { centerX: 0, bottom: -5 },
        {
          m_name: caption("", { ...chosenName, maxWidth: 260 }),
          m_power: caption("", { fontSize: 30, color: onDark.value }),
        },
      ),
    },
  ),
  UIButton,
);
/**
 * `cart` is the opaque patch that takes the taps, from x 55 to 215 and y 20 to 150, and m_car at
 * (135, 146) is the point where the puppet is put. Move them together, or the patch no longer lies
 * over the cart that is seen. `words` hangs from the bottom edge, so more text makes it grow
 * upwards.
 */
export type EscortOtherCar = UI<typeof OtherCar>;

/**
 * Takes off the offset of m_car inside OwnCar, so that the cart's point and not the corner of its
 * box lands on the stall. A stall at (600, 1200) puts the box at (320, 900), and m_car at 320 +
 * 280 and 900 + 300 is back on the stall. The numbers must follow m_car if that is moved.
 */
const ownAt = ([x, y]: readonly [number, number]) => OwnCar.with({ x: x - 280, y: y - 300 });
/**
 * Does for OtherCar what ownAt does for the yard, with m_car at (135, 146); the third number of a
 * spot is not read here. The cap of 806 keeps the box of 270 within the width of 1080: a spot at x
 * 1000 would give 865, gets 806, and the box ends at 1076 with the cart at 941. The carts start
 * hidden, so a spot without a cart stays empty until one is shown.
 */
const otherAt = ([x, y]: readonly [number, number, number]) =>
  OtherCar.with({ x: Math.min(x - 135, 806), y: y - 146, visible: false });

/** `m_c1`: the own carts, those of others. */
export const UI_VQGuildEscortView = component(
  PACKAGE,
  "VQGuildEscortView",
  placeScreen("护送", "", {
    m_yard: steadyPicture(YARD, { fromTop: true }).shownOn("m_c1", 0),
    m_road: steadyPicture("dynamic/ui/uibg/tofu-road.jpg", { fromTop: true }).shownOn("m_c1", 1),
    place: group(
      { centerX: 0, top: 0, width: 1080, height: 2160 },
      {
        top: row(
          { centerX: 0, y: 172, height: 96, gap: 20, padding: [0, 34] },
          {
            ground: part("strip", { inset: 0 }),
            m_level: bodyOnDark("路面 {level}级", { color: onDark.value }),
            m_exp: progressBar("gold", { width: 300 }),
            m_left: bodyOnDark(""),
          },
        ),
        m_rest: labelled("plaque", "", { centerX: 0, y: 290, height: 84, minWidth: 560 }),
        own: group(
          { inset: 0, opaque: false },
          { m_own0: ownAt(yardStalls[0]), m_own1: ownAt(yardStalls[1]) },
        ).shownOn("m_c1", 0),
        m_others: group(
          { inset: 0, opaque: false },
          {
            m_other0: otherAt(roadSpots[0]),
            m_other1: otherAt(roadSpots[1]),
            m_other2: otherAt(roadSpots[2]),
            m_other3: otherAt(roadSpots[3]),
            m_other4: otherAt(roadSpots[4]),
            m_other5: otherAt(roadSpots[5]),
            m_other6: otherAt(roadSpots[6]),
            m_other7: otherAt(roadSpots[7]),
            m_other8: otherAt(roadSpots[8]),
            m_other9: otherAt(roadSpots[9]),
          },
        ).shownOn("m_c1", 1),
        icons: column(
          { x: 34, y: 400, gap: 66 },
          {
            m_btn_rank: entrance("排行", "ranking", 108),
            m_btn_log: entrance("战报", "replay", 108),
          },
        ),
        m_btn_help: entrance("说明", "rules", 108, { x: 938, y: 400 }),
        m_btn_change: button("换一批", {
          kind: "blue",
          size: "middle",
          width: 260,
          x: 790,
          y: 1800,
        }).shownOn("m_c1", 1),
      },
    ),
    deck: deck({
      tabs: tabs("m_c1", { m_tab0: "我的车", m_tab1: "路上的车" }),
    }),
    /** The road is looked over anew. */
    m_t_change: transition([
      {
        target: "m_others",
        duration: 0.35,
        from: { alpha: 0, offsetX: 120 },
        ease: "cubicOut",
      },
    ]),
  }),
);
/**
 * Page 0 of m_c1 shows the yard picture and `own`, page 1 the road picture, m_others and the
 * button for another batch; the level, m_rest and the icons stay on both. The ten carts lie in one
 * group so that m_t_change can slide and fade them as a whole, starting 120 to the right and
 * transparent.
 */
export type UI_VQGuildEscortView = UI<typeof UI_VQGuildEscortView>;

/** `m_state`: 0 waits, 1 on the way, 2 home. */
export const UI_VQGuildEscortCarInfoView = component(
  PACKAGE,
  "VQGuildEscortCarInfoView",
  dialogFrame(
    { title: "我的车" },
    {
      m_name: heading("", { fontSize: 46 }),
      yard: stack(
        { fillX: true, height: 430 },
        {
          ground: part("inset", { inset: 0 }),
          shine: part("light", { inset: 20, color: "#FFD98A", alpha: 0.7, touchable: false }),
          m_cart: group(
            { width: 10, height: 10, pivot: 0.5, centerX: 0, bottom: 50 },
            { m_car: holder({ x: 5, y: 5, width: 0, height: 0 }) },
          ),
          m_best: stamp("最好的货", { right: 30, top: 24, visible: false }),
        },
      ),
      m_lab_time: body("路上要走 {time}"),
      m_rewards: rewardList({ side: 112, maxWidth: 820 }),
      waits: buttonRow(
        {
          other: column(
            { gap: 14 },
            {
              m_cost: cost(),
              m_btn_change: button("换一车货", { kind: "secondary", size: "pair" }),
            },
          ),
          m_btn_start: button("出发", { size: "pair" }),
        },
        { align: "end" },
      ).shownOn("m_state", 0),
      m_btn_check: button("看看一路上", { kind: "secondary", size: "pair" }).shownOn("m_state", 1),
      m_btn_get: button("领东西", { size: "pair" }).shownOn("m_state", 2),
      m_state: controller(3),
      m_t_leave: transition([
        { target: "m_cart", duration: 0.3, to: { offsetX: ROAD, alpha: 0 }, ease: "cubicIn" },
      ]),
      m_t_enter: transition([
        {
          target: "m_cart",
          duration: 0.35,
          from: { offsetX: -ROAD, alpha: 0 },
          to: { offsetX: 0, alpha: 1 },
          ease: "cubicOut",
        },
      ]),
      m_t_top: transition([
        { target: "m_best", duration: 0.35, from: { scale: 2, alpha: 0 }, ease: "backOut" },
      ]),
    },
  ),
);
/**
 * m_t_leave ends with m_cart 260 to the right and transparent, so m_t_enter names both its ends:
 * it starts 260 to the left and brings the cart back to offset 0 and alpha 1. Play them in that
 * order, changing the picture in m_car between them while nothing is seen. m_best starts hidden
 * and has to be made visible for m_t_top to show anything. m_car sits at (5, 5), the middle of its
 * 10 by 10 group, which is also the pivot.
 */
export type UI_VQGuildEscortCarInfoView = UI<typeof UI_VQGuildEscortCarInfoView>;

/**
 * One who has tried to take from the cart. The row is no button, so a tap on it as a whole does
 * nothing by itself; its width is fixed at 820 for the dialog it stands in.
 */
const RobberRow = component(
  PACKAGE,
  "EscortRobberRow",
  listRow(
    { width: 820, height: 150, gap: 16, padding: [0, 20] },
    {
      m_head: playerHead(100).with({ margin: [0, 10, 0, 0] }),
      words: lines({
        m_name: heading("", chosenName),
        m_power: note("战力 {power}"),
        m_time: note("", { fontSize: 30 }),
      }),
      m_reward: rewardList({ side: 104 }),
    },
  ),
);
/**
 * m_power holds a template and wants a value for {power}, while m_name and m_time are empty and
 * take a whole text.
 */
export type EscortRobberRow = UI<typeof RobberRow>;

/**
 * m_list and m_empty are not tied to a controller: whoever fills the list also has to show m_empty
 * when there are no rows, as it starts hidden. The list grows with its rows up to 640. Four rows
 * take 4 × 150 + 3 × 12 = 636 and still fit; a fifth makes 798, and the list scrolls.
 */
export const UI_VQGuildEscortInfoTip = component(
  PACKAGE,
  "VQGuildEscortInfoTip",
  dialogFrame(
    { title: "一路上" },
    {
      owner: row(
        { fillX: true, gap: 20 },
        {
          m_head: playerHead(120).with({ margin: [0, 10, 0, 0] }),
          words: lines({ m_owner: heading(""), m_name: body(""), m_time: note("") }),
          m_car: holder({ width: 230, height: 190 }),
        },
      ),
      m_list: list(RobberRow, { gap: 12, fillX: true, maxHeight: 640 }),
      m_empty: emptyList("一路平安", "牛还哼了两句").with({ visible: false }),
    },
  ),
);
/**
 * m_car has a real size here, 230 by 190, because it takes a place in the row beside the owner; on
 * the road it is a mere point.
 */
export type UI_VQGuildEscortInfoTip = UI<typeof UI_VQGuildEscortInfoTip>;

/**
 * The window for a cart of somebody else, opened to take a little from it. m_count wants a value
 * for {count}, and m_btn_buy stands beside it to add to that number. m_btn_back is passed apart
 * from the content, with its own left and bottom, so it does not take part in the dialog's column.
 */
export const UI_VQGuildEscortGetTip = component(
  PACKAGE,
  "VQGuildEscortGetTip",
  dialogFrame(
    { title: "路上的车" },
    {
      owner: row(
        { fillX: true, gap: 20 },
        {
          m_head: playerHead(120).with({ margin: [0, 10, 0, 0] }),
          words: lines({
            m_owner: heading("", chosenName),
            m_power: note("战力 {power}"),
            m_time: note(""),
          }),
          m_car: holder({ width: 260, height: 200 }),
        },
      ),
      m_name: body(""),
      m_rewards: rewardList({ side: 112, maxWidth: 820 }),
      counts: row(
        { gap: 16 },
        { m_count: body("今天还能借 {count} 回"), m_btn_buy: roundButton("add", 84) },
      ),
      foot: buttonRow({
        m_btn_share: button("喊人来看", { kind: "secondary", size: "pair" }),
        m_btn_rob: button("借一点", { size: "pair" }),
      }),
    },
    { m_btn_back: roundButton("back", 100, { left: 34, bottom: 30 }) },
  ),
);
/**
 * Nothing here greys m_btn_rob or hides m_btn_buy when no tries are left; the state of both is
 * left to the code that opens the window.
 */
export type UI_VQGuildEscortGetTip = UI<typeof UI_VQGuildEscortGetTip>;

/**
 * Both rankings lie in stacks that grow to fill the window, and m_c1 shows one of them at a time:
 * page 0 the players, page 1 the guilds. The guild ranking has its own title for the name column.
 */
export const UI_VQGuildEscortRankTip = component(
  PACKAGE,
  "VQGuildEscortRankTip",
  windowFrame(
    { title: "护送排行" },
    {
      tabs: tabs("m_c1", { m_tab0: "个人", m_tab1: "探宝团" }),
      players: stack(
        { fillX: true, grow: 1 },
        {
          m_players: rankList({
            scoreTitle: "积分",
            empty: ["还没有车到家", "第一辆会是谁的"],
            inset: 0,
          }),
        },
      ).shownOn("m_c1", 0),
      guilds: stack(
        { fillX: true, grow: 1 },
        {
          m_guilds: rankList({
            ...{ scoreTitle: "积分", nameTitle: "探宝团", inset: 0 },
            empty: ["还没有车到家", "第一辆会是谁的"],
          }),
        },
      ).shownOn("m_c1", 1),
      m_note: note("这周过完，按名次寄奖励"),
    },
  ),
);
/**
 * m_players and m_guilds are separate lists and are filled separately; changing the tab merely
 * swaps which one is seen.
 */
export type UI_VQGuildEscortRankTip = UI<typeof UI_VQGuildEscortRankTip>;

/**
 * The rules are fixed text, with \n between the paragraphs. They repeat what is settled elsewhere,
 * such as the two carts a day that match m_own0 and m_own1, so a change to the rules has to be
 * made in these words too.
 */
export const UI_VQGuildEscortInvTip = component(
  PACKAGE,
  "VQGuildEscortInvTip",
  dialogFrame(
    { title: "怎么送" },
    {
      m_desc: paragraph(
        "隔一周，豆腐巷出一次车。每天有两辆，五点开门。\n车上的货不满意，就插一面镖旗换一车，只会越换越好。\n车越好，走得越久，拿得越多。路上还会碰见怪事，多半是好事。\n别人会来借一点，你也能去借别人的。打赢了拿走一样，打输了说声打扰。\n车到家要自己来领。忘了领的，第二天一早寄到信箱。\n一个团的车都往家拉，路面越压越平，第二天的货就越好。",
      ),
      m_btn_pictures: button("看图", { kind: "secondary", size: "middle" }),
    },
  ),
);
/**
 * m_desc can be reached by name like any other part, though it comes with its text already in
 * place.
 */
export type UI_VQGuildEscortInvTip = UI<typeof UI_VQGuildEscortInvTip>;

/** `m_state`: 0 he has defended his cart, 1 he has lost something, 2 he has taken something, 3 nothing. */
const LogRow = component(
  PACKAGE,
  "EscortLogRow",
  listRow(
    { height: 150, gap: 16, padding: [0, 20] },
    {
      m_head: playerHead(100).with({ margin: [0, 10, 0, 0] }),
      words: lines({ m_words: heading("", { fontSize: 36, maxHeight: 48 }), m_time: note("") }),
      m_reward: rewardList({ side: 104 }),
    },
  ),
);
/**
 * The words are held to a height of 48 at size 36, which leaves room for one line, so that m_time
 * keeps its place under them.
 */
export type EscortLogRow = UI<typeof LogRow>;

/**
 * A cart that has come home. Unlike LogRow it is built on UIButton, so the whole row can be
 * tapped.
 */
const HistoryRow = component(
  PACKAGE,
  "EscortHistoryRow",
  listRow(
    { height: 150, gap: 16, padding: [0, 20] },
    {
      m_car: holder({ width: 170, height: 130 }),
      words: lines({ m_name: heading(""), m_robbed: note(""), m_time: note("") }),
    },
  ),
  UIButton,
);
/**
 * These rows stand in a virtual list, where a row is used again for other entries while scrolling.
 * Set each part on every fill, also to an empty text, or the words of an earlier cart stay behind.
 */
export type EscortHistoryRow = UI<typeof HistoryRow>;

/**
 * The two lists lie in the same place and m_c1 picks one. m_empty is shared by both and bound to
 * neither page, so it has to be set again after a change of tab, by the length of the list now
 * open.
 */
export const UI_VQGuildEscortLogView = component(
  PACKAGE,
  "VQGuildEscortLogView",
  windowFrame(
    { title: "护送战报", minHeight: 1100 },
    {
      tabs: tabs("m_c1", { m_tab0: "路上的事", m_tab1: "到家的车" }),
      middle: stack(
        { fillX: true, grow: 1 },
        {
          m_fights: list(LogRow, { ...countedRows, virtual: true }).shownOn("m_c1", 0),
          m_history: list(HistoryRow, { ...countedRows, virtual: true }).shownOn("m_c1", 1),
          m_empty: emptyList("什么也没发生", "豆腐很满意").with({ visible: false }),
        },
      ),
    },
  ),
);
export type UI_VQGuildEscortLogView = UI<typeof UI_VQGuildEscortLogView>;

/** `m_hasEvent`: something has happened on the way. */
export const UI_VQGuildEscortNiceEvtTip = component(
  PACKAGE,
  "VQGuildEscortNiceEvtTip",
  dialogFrame(
    { title: "车到家了" },
    {
      m_car: holder({ width: 420, height: 290 }),
      m_name: body(""),
      event: inset(
        { fillX: true, gap: 8, padding: [20, 28] },
        {
          m_event: heading("", { color: onPaper.warning }),
          m_desc: paragraph("", { align: "center" }),
        },
      ).shownOn("m_hasEvent", 1),
      m_rewards: rewardList({ side: 128, columns: 5 }),
      foot: buttonRow({ m_btn_ok: button("收下", { size: "pair" }) }),
      m_hasEvent: controller(2),
    },
  ),
);
/**
 * With m_hasEvent at 0 the box with m_event and m_desc goes away and the name is followed by the
 * rewards; at 1 both texts need to be filled. The rewards run in lines of five, so a seventh one
 * is the second of the second line.
 */
export type UI_VQGuildEscortNiceEvtTip = UI<typeof UI_VQGuildEscortNiceEvtTip>;

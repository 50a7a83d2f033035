/** The silent towers and the abyss of the name book. */
import {
  column,
  component,
  controller,
  group,
  holder,
  list,
  loader,
  row,
  shape,
  spacer,
  stack,
  transition,
  type UI,
} from "../../../engine";
import {
  button,
  buttonRow,
  entrance,
  heading,
  inset,
  itemCell,
  note,
  paragraph,
  part,
  plaque,
  priceButton,
  progressBar,
  reddot,
  rewardList,
  screen,
  strip,
  TabMiddle,
  tick,
  windowFrame,
} from "./VQCommon";
import { claimRow } from "./VQCommon/rewardRows";
import { deck, placeScreen, sheetOverDeck } from "./VQEquip/frames";
import { UI_VQRelicsExploreView } from "./VQRelicsExplore";
import { bookTabs } from "./VQYaoMingLu";

/**
 * Builds the screens of the silent valley: a main screen with three pages, the entry screen of a
 * single tower, and the list of its first-clear rewards. The main screen embeds the tower list,
 * the relics view and the abyss, and its m_tab shows one of them at a time. Tower list, tower
 * entry and tower screen each keep an m_state with named pages, set from outside. The abyss and
 * the tower screen share one way of showing a figure, and both put their actions on a sheet above
 * the deck.
 */
const PACKAGE = "VQMuteTower";
/**
 * Ends in a slash, since file names are joined to it directly.
 */
const PICTURES = "dynamic/ui/VQYaoMingLuBg/";

/**
 * One tower, in two looks. On "open" it has a warm light behind it and its figure beside it; on
 * "closed" both are gone and the tower is tinted a dull blue. The name, floor, days and rewards do
 * not follow m_state and show in either look unless they are hidden by hand. The red dot belongs
 * to the name plaque, so it moves with the plaque when a long name widens it.
 */
const TowerEntry = component(
  PACKAGE,
  "TowerEntry",
  column(
    { width: 480, gap: 8 },
    {
      m_icon: stack(
        { width: 440, height: 540, opaque: true },
        {
          light: part("light", { inset: -20, color: "#FFB25A" }).shownOn("m_state", "open"),
          tower: loader(`${PICTURES}pagoda.png`, { width: 345, height: 490, bottom: 0 }).on(
            "m_state",
            {
              closed: { color: "#7F93A3" },
            },
          ),
          m_figure: holder({ right: 0, bottom: 24, width: 200, height: 200 }).shownOn(
            "m_state",
            "open",
          ),
          m_days: strip("", { centerX: 0, top: -16 }),
        },
      ),
      m_name: stack({ m_title: plaque("", { minWidth: 300, height: 84 }), m_red: reddot() }),
      m_floor: strip(),
      m_rewards: rewardList({ side: 100 }),
      m_state: controller("open", "closed"),
    },
  ),
);

/**
 * Two columns of 480 with no gap make 960, which the list centres on the screen. It does not
 * scroll, so the towers have to fit the height. The component itself stays inside this module, and
 * other code gets only its type, because it is shown as a page of the main screen.
 */
const Towers = component(
  PACKAGE,
  "VQMuteTowerView",
  screen({
    m_list: list(TowerEntry, {
      centerX: 0,
      centerY: 0,
      columns: 2,
      gap: 0,
      lineGap: 24,
      scroll: false,
    }),
    m_btn_info: entrance("规则", "rules", 96, { left: 16, top: 220 }),
    m_btn_secret: entrance("秘境", "portal", 96, { right: 16, top: 220 }),
  }),
);
export type UI_VQMuteTowerView = UI<typeof Towers>;

/** Where a fairy stands, in a pool of light. */
const lair = () =>
  group(
    { centerX: 0, centerY: -260, width: 700, height: 700, touchable: false },
    {
      light: part("light", { inset: 0, color: "#FFB25A" }),
      shadow: part("light", { centerX: 0, bottom: 40, width: 480, height: 120, color: "#0C1A24" }),
      m_figure: holder({ centerX: 0, bottom: 100, width: 400, height: 500 }),
    },
  );

/**
 * m_t0 reaches m_figure inside the lair by its name, so renaming the holder there breaks the
 * entrance. The transition gives only a start, 40 lower and transparent, and ends at the figure's
 * normal place. m_held sits at 830, the sheet's height of 800 plus 30; the tower screen keeps the
 * same margin with 930 over 900, so a change to a sheet's height should move its strip as well.
 */
const Abyss = component(
  PACKAGE,
  "VQMuteAbyssView",
  screen({
    lair: lair(),
    m_name: plaque("", { centerX: 0, top: 240 }),
    m_held: strip("", { centerX: 0, bottom: 830 }),
    sheet: sheetOverDeck(
      { height: 800, justify: "between" },
      {
        title: heading("缚住它，名牌就归你"),
        gains: inset({}, { m_rewards: rewardList({ side: 144 }) }),
        foot: buttonRow({
          refresh: column(
            { gap: 8 },
            {
              m_refreshes: note("今日还能换 {count} 次"),
              m_btn_refresh: priceButton("换一只", { kind: "secondary", size: "pair" }),
            },
          ),
          bind: column(
            { gap: 8 },
            {
              m_bindings: note("今日还能缚 {count} 次"),
              m_btn_bind: priceButton("缚灵", { size: "pair" }),
            },
          ),
        }),
      },
    ),
    m_t0: transition([
      { target: "m_figure", duration: 0.3, from: { alpha: 0, offsetY: 40 }, ease: "cubicOut" },
    ]),
  }),
);
export type UI_VQMuteAbyssView = UI<typeof Abyss>;

/**
 * The order of the children matters: dusk darkens the snow picture, and cave is laid over both on
 * pages 1 and 2, so only the tower page looks dimmed. Each page number stands in two places, in
 * the shownOn of a page and in the selects of its tab, and the two have to agree. Page 0 is the
 * towers, 1 the relics and 2 the abyss; a fourth page would also need controller(4).
 */
export const UI_VQYaoMingLuPlayMainView = component(
  PACKAGE,
  "VQYaoMingLuPlayMainView",
  placeScreen("寂静之谷", "dynamic/ui/uibg/view-snow.jpg", {
    dusk: shape("#122A38", { inset: 0, alpha: 0.45 }),
    cave: loader("dynamic/ui/uibg/view-tomb.jpg", { inset: 0, fill: "cover" }).shownOn(
      "m_tab",
      1,
      2,
    ),
    m_towers: Towers.shownOn("m_tab", 0),
    m_relics: UI_VQRelicsExploreView.shownOn("m_tab", 1),
    m_abyss: Abyss.shownOn("m_tab", 2),
    foot: deck({
      gap: spacer(),
      m_tab_towers: TabMiddle.with({ title: "静塔" }).selects("m_tab", 0),
      m_tab_relics: TabMiddle.with({ title: "遗迹" }).selects("m_tab", 1),
      m_tab_abyss: TabMiddle.with({ title: "秘境" }).selects("m_tab", 2),
    }),
    m_tab: controller(3),
  }),
);
export type UI_VQYaoMingLuPlayMainView = UI<typeof UI_VQYaoMingLuPlayMainView>;

/**
 * One stop on the reward track, with half of the bar on each side. The left half covers -6 to 103
 * and the right half 103 to 212, so they meet under the item, and neighbouring nodes overlap by 12
 * to leave no break in the line. A stretch between two stops is thus drawn by m_barOut of one node
 * and m_barIn of the next, and both have to be set. The bars' middle, 46 + 12, matches the item's,
 * 2 + 56.
 */
const TrackNode = component(
  PACKAGE,
  "TrackNode",
  group(
    { width: 206, height: 170 }, // four and a part of the fifth
    {
      m_barIn: progressBar("gold", { left: -6, top: 46, width: 109, height: 24 }),
      m_barOut: progressBar("gold", { right: -6, top: 46, width: 109, height: 24 }),
      m_item: itemCell(112).with({ centerX: 0, top: 2 }),
      m_title: note("", { centerX: 0, bottom: 0, maxWidth: 202 }),
    },
  ),
);

/**
 * m_state swaps what the action area holds: "open" gives the automatic challenge tick and the two
 * buttons, while "closed" and "cleared" share m_notice, whose words have to be set to suit the
 * page. The area keeps a fixed height of 230, so the track and the rewards above it do not jump
 * when the page changes.
 */
export const UI_VQMuteTowerEnterView = component(
  PACKAGE,
  "VQMuteTowerEnterView",
  placeScreen("静塔", `${PICTURES}jijingzhigubg2.png`, {
    lair: lair(),
    m_name: plaque("", { centerX: 0, top: 240 }),
    m_btn_formation: entrance("布阵", "formation", undefined, { left: 26, top: 420 }),
    m_btn_first: entrance("首通", "chest", undefined, { right: 26, top: 420 }),
    m_power: strip("", { centerX: 0, bottom: 930 }),
    sheet: sheetOverDeck(
      { height: 900, justify: "between" },
      {
        track: inset(
          { padding: [16, 24] },
          { m_nodes: list(TrackNode, { layout: "row", fillX: true, virtual: true, height: 174 }) },
        ),
        gains: row(
          { fillX: true, gap: 20 },
          {
            title: heading("本层奖励"),
            m_rewards: rewardList(),
          },
        ),
        action: stack(
          { fillX: true, height: 230 },
          {
            open: column(
              { fillX: true, gap: 20 },
              {
                m_btn_auto: tick("开启自动挑战"),
                foot: buttonRow({
                  m_btn_mopUp: button("扫荡", { kind: "secondary", size: "pair" }),
                  m_btn_bind: button("缚灵", { size: "pair" }),
                }),
              },
            ).shownOn("m_state", "open"),
            m_notice: paragraph("", { align: "center" }).shownOn("m_state", "closed", "cleared"),
          },
        ),
      },
    ),
    foot: deck({ tabs: bookTabs("大人物") }),
    m_state: controller("open", "closed", "cleared"),
  }),
);
export type UI_VQMuteTowerEnterView = UI<typeof UI_VQMuteTowerEnterView>;

/**
 * A claim row with a title and nothing else added; its reward and button parts come from claimRow.
 */
const NodeRow = component(
  PACKAGE,
  "NodeRow",
  claimRow({}, { m_title: heading("", { fontSize: 36 }) }),
);

/**
 * The list grows to fill what the 1500 high window leaves under its title, and it is virtual
 * because a tower can have many floors to reward.
 */
export const UI_VQMuteTowerRewardView = component(
  PACKAGE,
  "VQMuteTowerRewardView",
  windowFrame(
    { title: "首通奖励", height: 1500 },
    { m_list: list(NodeRow, { width: 936, grow: 1, gap: 14, padding: 6, virtual: true }) },
  ),
);
export type UI_VQMuteTowerRewardView = UI<typeof UI_VQMuteTowerRewardView>;

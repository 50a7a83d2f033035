/*
 * Lays out the hall of rankings, the list of one ranking with its podium, and the window of its
 * rewards. Rows and tabs are components of their own, which the views take into lists; their texts
 * and icons start empty and are filled at run time. What a row or window shows is switched by
 * controllers, whose page names and numbers must match the shownOn and on calls beside them. The
 * podium's measures come from the art module, so figures and steps move together when the picture
 * changes.
 */
import { podium, podiumBox } from "../../../art/scenes/places/rankingHall";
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
  stack,
  transition,
  type UI,
  UIButton,
} from "../../../engine";
import {
  button,
  caption,
  card,
  chosenName,
  countedRows,
  emptyList,
  heading,
  icon,
  inset,
  labelled,
  lines,
  note,
  pageTitle,
  part,
  playerHead,
  rankList,
  reddot,
  screen,
  tabReddot,
  windowFrame,
} from "./VQCommon";
import { claimRow, placeRow } from "./VQCommon/rewardRows";
import { deck, placeScreen, sheetOverDeck } from "./VQEquip/frames";
import { logo } from "./VQGuild/parts";
import { currencyList } from "./VQMain/currency";

const PACKAGE = "VQRanking";
/** It keeps to the upper edge, where the list ends. */
const STAGE = { centerX: 0, top: 0, width: 1080, height: 940 };
/**
 * The shorthand properties in steps() read these names, so renaming one here breaks the picture's
 * placing there.
 */
const [x, y, width, height] = podiumBox;

/**
 * Two columns fit the list of the main view closely: 2 × 464 + 22 gap + 24 padding = 974 of its
 * 980. The logo starts hidden and no controller swaps it with the head, so a guild ranking has to
 * show the one and hide the other. The red dot is a sibling of the card, not its child; that is
 * why m_t0 names both, or the dot would stay put while the card rises.
 */
const RankEntry = component(
  PACKAGE,
  "RankEntry",
  stack(
    { width: 464, height: 300 },
    {
      m_card: card(
        { width: 464, height: 300, padding: [22, 26] },
        {
          head: row(
            { fillX: true, gap: 14 },
            { m_icon: icon("", 72), m_title: heading("", { grow: 1, fontSize: 44 }) },
          ),
          first: inset(
            { layout: "row", fillX: true, height: 130, gap: 30, padding: [10, 12, 10, 24] },
            {
              // A frame may reach far beyond its head.
              m_head: playerHead(92),
              /** In place of the head, where guilds are ranked. */
              m_logo: logo(92).with({ visible: false, touchable: false }),
              words: lines({
                m_name: heading("", chosenName),
                m_value: note("", { minFontSize: 0 }),
              }),
            },
          ),
          m_own: note(),
        },
      ),
      m_red: reddot(),
      m_t0: transition(
        ["m_card", "m_red"].map((target) => ({
          ...{ target, duration: 0.24, from: { offsetY: 60, alpha: 0 }, ease: "backOut" },
        })),
      ),
    },
  ),
  UIButton,
);
export type RankEntry = UI<typeof RankEntry>;

export const UI_VQRankMainView = component(
  PACKAGE,
  "VQRankingMainView",
  placeScreen("排行榜", "dynamic/ui/VQRank/bg.png", {
    m_list: list(RankEntry, {
      layout: "flow",
      columns: 2,
      centerX: 0,
      top: 632,
      bottom: 190,
      width: 980,
      gap: 22,
      lineGap: 22,
      padding: 12,
    }),
    deck: deck({
      words: caption("榜上第一名，今天也没下来", { grow: 1 }),
      m_btn_world: button("世界榜", { kind: "blue", size: "row" }),
    }),
  }),
);
export type UI_VQRankMainView = UI<typeof UI_VQRankMainView>;

/**
 * The setup call makes the tab a radio button, so m_button goes between up and selected, and a
 * pressScale of 1 keeps it from shrinking under the finger. Its height of 150 is what the tab list
 * has left: 160 less 5 of padding above and below.
 */
const RankTab = component(
  PACKAGE,
  "RankTab",
  stack(
    { minWidth: 138, height: 150, padding: [6, 14] },
    {
      m_bg: part("row", { inset: 0, state: "normal" }).on("m_button", {
        selected: { state: "selected" },
      }),
      body: column(
        { gap: 2 },
        {
          m_icon: icon("", 84).on("m_button", { up: { alpha: 0.75, scale: 0.9 } }),
          m_title: note("", { maxWidth: 164 }),
        },
      ),
      m_red: tabReddot(),
      m_button: controller("up", "selected"),
    },
  ).setup((tab) => Object.assign(tab, { mode: "radio", pressScale: 1 })),
  UIButton,
);
export type RankTab = UI<typeof RankTab>;

/** A figure on its step, with name and value below. */
export const hero = (place: number) => {
  // Where the figure stands, across and down, in the stage's coordinates. A place that podium
  // lacks throws here, since undefined can't be destructured.
  const [middle, foot] = podium[place];
  // The first place is wider than the others. With a middle of 540 it starts at x = 540 - 150 =
  // 390, while a width of 266 would start at 407.
  const wide = place === 0 ? 300 : 266;
  // The group starts 330 above the foot and the holder is 334 high with its pivot at the bottom
  // centre, so the figure's origin lies 4 below the foot and scaling keeps it standing there. The
  // name ends at 620 - 130 = 490, just above the value at 496.
  return component(
    PACKAGE,
    `Podium${place}`,
    group(
      { x: middle - wide / 2, y: foot - 330, width: wide, height: 620 },
      {
        m_pos: holder({ x: 0, y: 0, width: wide, height: 334, pivotX: 0.5, pivotY: 1 }),
        // Between the medal and the value: a second line goes up.
        m_name: labelled("nameStrip", "", {
          ...{ centerX: 0, bottom: 130, maxWidth: wide + 10 },
          wrap: true,
        }),
        m_value: caption("", { centerX: 0, top: 496, maxWidth: wide }),
      },
    ),
    UIButton,
  );
};

/**
 * The podium picture, shifted sideways by the given distance. The wall sets one copy a full width
 * to either side and flips it about its own centre, so it keeps its place and like edges meet. For
 * a box 1080 wide at x 0, the left copy covers -1080 to 0.
 */
const steps = (by: number) =>
  loader("dynamic/ui/VQRank/podium.png", { x: x + by, y, width, height });

/** On a broad screen the wall goes on, mirrored. */
export const podiumWall = {
  wallLeft: steps(-width).with({ pivot: 0.5, scaleX: -1 }),
  wallRight: steps(width).with({ pivot: 0.5, scaleX: -1 }),
  steps: steps(0),
};

/**
 * Later children lie over earlier ones, so night must stay first and the winner, listed after the
 * other two, comes out in front. The sheet begins at 880 while the stage reaches 940, which hides
 * the stage's last 60. The empty room group grows and pushes the reward button to the far end of
 * the deck.
 */
export const UI_VQRankListView = component(
  PACKAGE,
  "VQRankListView",
  screen({
    night: shape("#122A38", { inset: 0 }),
    stage: group(STAGE, {
      ...podiumWall,
      m_role1: hero(1),
      m_role2: hero(2),
      m_role0: hero(0),
    }),
    m_pageTitle: pageTitle("排行", { left: 36, top: 78 }),
    m_top: currencyList(),
    sheet: sheetOverDeck(
      { top: 880 },
      {
        m_tabs: list(RankTab, { layout: "row", fillX: true, height: 160, gap: 6, padding: 5 }),
        m_ranks: rankList({}, { m_medal: icon("", 84, { visible: false }) }),
      },
    ),
    deck: deck({
      room: group({ grow: 1 }, {}),
      m_btn_reward: button("榜单奖励", { size: "row" }, { m_red: reddot() }),
    }),
  }),
);
export type UI_VQRankListView = UI<typeof UI_VQRankListView>;

/**
 * The row's look follows m_state: waiting is drawn as normal, due as new and claimed as done. A
 * state added to the controller needs an entry in follows as well.
 */
const TargetRow = component(
  PACKAGE,
  "TargetRow",
  claimRow(
    { follows: { m_state: { waiting: "normal", due: "new", claimed: "done" } } },
    { m_title: heading(), m_name: note("", chosenName) },
    {
      m_head: playerHead(108).with({ margin: [0, 4, 8, 0] }),
      m_state: controller("waiting", "due", "claimed"),
    },
  ),
);
export type TargetRow = UI<typeof TargetRow>;

/** What the places of a band get. */
export const BandRow = component(PACKAGE, "BandRow", placeRow());
export type BandRow = UI<typeof BandRow>;

/**
 * The three pages of m_c1 share one stack, so only one is seen at a time: 0 the targets to claim,
 * 1 the bands of places, 2 the words for a ranking without rewards.
 */
export const UI_VQRankRewardView = component(
  PACKAGE,
  "VQRankRewardView",
  windowFrame(
    { title: "榜单奖励", minHeight: 1000 },
    {
      m_words: note(),
      middle: stack(
        { fillX: true, grow: 1 },
        {
          m_list: list(TargetRow, { ...countedRows, virtual: true }).shownOn("m_c1", 0),
          m_bands: list(BandRow, countedRows).shownOn("m_c1", 1),
          m_empty: emptyList("这张榜只比名气", "没有奖励").shownOn("m_c1", 2),
        },
      ),
      m_c1: controller(3),
    },
  ),
);
export type UI_VQRankRewardView = UI<typeof UI_VQRankRewardView>;

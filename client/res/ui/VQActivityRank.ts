/*
 * Builds the ranking pages of the activities, with their rows and dialogs. The pages that rank
 * share one body, made by `ranks2()`, which holds a rank table and a reward list in the same place
 * and shows one of them by its own controller. Around it each page puts its tabs, scores or
 * buttons, while the dialogs list reward or donation rows by themselves. The view classes are
 * imported as types only, so loading these layouts doesn't load them.
 */
import { column, component, controller, list, row, shape, stack, type UI } from "../../../engine";
import type { VQActivityRankList } from "../../src/module/VQActivity/view/rank/VQActivityRankList";
import type { VQActivityRankList2 } from "../../src/module/VQActivity/view/rank/VQActivityRankList2";
import { activityScreen, entryList } from "./VQActivity";
import {
  button,
  caption,
  chip,
  dialogFrame,
  fixedRow,
  heading,
  icon,
  inset,
  lines,
  listRow,
  note,
  paragraph,
  playerHead,
  purchaseButton,
  rankList,
  rankPlace,
  rewardList,
  smallNote,
  tabs,
} from "./VQCommon";

const PACKAGE = "VQActivityRank";

/** A guild's flag with its sign. */
const flag = (side: number) =>
  stack({ width: side, height: side }, { m_flag: icon("", side), m_logo: icon("", side * 0.5) });

/**
 * A player or a guild on one of the first places. `m_head` and `m_guild` share one picture box and
 * the flag starts hidden, so whoever fills the cell for a guild has to show the flag and hide the
 * head, and set both back when the cell goes to a player. The strip below is 1000 wide: five cells
 * take 5 × 190 + 4 × 8 = 982 and fit, a sixth doesn't.
 */
const TopPlace = component(
  PACKAGE,
  "TopPlace",
  column(
    { width: 190, height: 218, gap: 2 },
    {
      picture: stack(
        { width: 132, height: 136 },
        {
          m_head: playerHead(116),
          m_guild: flag(116).with({ visible: false }),
          m_crown: chip("", "gold", { right: -8, top: -4, height: 44, minWidth: 44 }),
        },
      ),
      m_name: caption("", { maxWidth: 184, maxHeight: 40 }),
      m_score: caption("", { maxWidth: 184, maxHeight: 40, color: "#FFE08A" }),
    },
  ),
);

/** The first places in a row, for the scene above a page. */
export const UI_VQActivityRankList = component(
  PACKAGE,
  "VQActivityRankList",
  stack(
    { width: 1000, height: 224 },
    {
      veil: shape("#06111AB0", { left: 0, right: 0, bottom: 0, height: 90, radius: 24 }),
      m_list: list(TopPlace, { layout: "row", inset: 0, gap: 8, justify: "center" }),
    },
  ),
);
export type UI_VQActivityRankList = UI<typeof UI_VQActivityRankList>;

/** `m_c2`: a player, the own row, a reward. */
const RewardRow = component(
  PACKAGE,
  "VQActivityRankItem2",
  listRow(
    { gap: 24, height: 150, fillX: true, width: undefined },
    {
      place: rankPlace({ width: 170 }),
      m_note: note("", { grow: 1 }),
      m_rewards: rewardList({ side: 108, maxWidth: 560 }),
      m_c2: controller("player", "own", "reward"),
    },
  ),
);
export type RewardRow = UI<typeof RewardRow>;

/**
 * The body shared by the ranking pages. Page 0 of `m_c1` shows the rank table, page 1 the reward
 * rows. It fills the width and takes the height its neighbours leave, so it needs a parent that
 * lays out its children. The reward list reaches 6 past the box on each side and pads by 6 again:
 * in a box 924 wide the list is 936 and the rows are 924, flush with the rest of the page.
 */
export const UI_VQActivityRankList2 = component(
  PACKAGE,
  "VQActivityRankList2",
  stack(
    { fillX: true, grow: 1 },
    {
      ranks: column({ inset: 0 }, { m_ranks: rankList({ scoreTitle: "积分" }) }).shownOn("m_c1", 0),
      m_list: list(RewardRow, { inset: -6, padding: 6, gap: 14, virtual: true }).shownOn("m_c1", 1),
      m_c1: controller(2),
    },
  ),
);
export type UI_VQActivityRankList2 = UI<typeof UI_VQActivityRankList2>;

/**
 * Types the shared body as its view class, so that pages can call that class's methods on
 * `m_list`. The type argument is gone at run time and can't by itself attach the class.
 */
const ranks2 = () => UI_VQActivityRankList2.as<VQActivityRankList2>();
/**
 * Empty until the page's code sets it; it wraps, so a longer text takes height from the list
 * below.
 */
const whatCounts = () => smallNote("", { fillX: true, wrap: true });

/**
 * `m_tab` belongs to the page and `m_c1` to the body inside `m_list`. Nothing in this layout joins
 * them, so the page's code has to carry a chosen tab over to the body.
 */
export const UI_VQActivityReLiRankView = component(
  PACKAGE,
  "VQActivityReLiRankView",
  activityScreen({
    tabs: tabs("m_tab", { m_tab_rank: "个人排名", m_tab_reward: "排名奖励" }),
    m_words: whatCounts(),
    m_list: ranks2(),
  }),
);
export type UI_VQActivityReLiRankView = UI<typeof UI_VQActivityReLiRankView>;

/**
 * Here the tabs choose whose heat is ranked, not ranks or rewards. Tab 1 is the guilds' table,
 * while page 1 of the body's `m_c1` is the reward list, so the tab's index must not be copied into
 * it.
 */
export const UI_VQActivityReLiMainView = component(
  PACKAGE,
  "VQActivityReLiMainView",
  activityScreen({
    tabs: tabs("m_tab", { m_tab_own: "个人热力", m_tab_guild: "探宝团热力" }),
    heat: inset(
      { layout: "row", padding: [20, 30], gap: 24 },
      {
        words: lines({
          m_heat: heading("", { fontSize: 48 }),
          m_note: note("每添一朵，火就旺一截"),
        }),
        m_btn_view: button("奖励", { kind: "secondary", size: "row" }),
        m_btn_operate: button("添柴", { size: "row" }),
      },
    ),
    m_list: ranks2(),
  }),
);
export type UI_VQActivityReLiMainView = UI<typeof UI_VQActivityReLiMainView>;

/**
 * The row fills its list instead of keeping a width of its own. Rewards get at most 240: two cells
 * of 104 take 208 and leave 32 for the gap, three would need 312.
 */
const Donation = component(
  PACKAGE,
  "Donation",
  listRow(
    { gap: 20, fillX: true, width: undefined },
    {
      words: lines({ m_title: heading(), m_note: note() }),
      m_rewards: rewardList({ side: 104, maxWidth: 240 }),
      m_btn: purchaseButton({ size: "row" }),
    },
  ),
);

export const UI_VQActivityReLiDonateView = component(
  PACKAGE,
  "VQActivityReLiDonateView",
  dialogFrame(
    { title: "添柴" },
    {
      m_heat: heading(),
      m_list: list(Donation, { width: 820, height: 420, gap: 14 }),
    },
  ),
);
export type UI_VQActivityReLiDonateView = UI<typeof UI_VQActivityReLiDonateView>;

/**
 * One place of the podium. The flag's sign is half the flag's side, so 60 on a flag of 120.
 */
const Podium = component(
  PACKAGE,
  "Podium",
  column(
    { width: 290, height: 330, gap: 2 },
    {
      crown: stack({ width: 110, height: 112 }, { place: rankPlace() }),
      guild: flag(120),
      m_name: heading("", { maxWidth: 280, fontSize: 36 }),
      m_score: note("", { maxWidth: 280 }),
      /** A guild holds the place, or nobody. */
      m_c1: controller(2),
    },
  ),
);
export type Podium = UI<typeof Podium>;

/**
 * The podium doesn't scroll, so it must hold no more than three places: 3 × 290 + 2 × 24 = 918 of
 * the 924 there are.
 */
export const UI_VQActivityCompeteRankView = component(
  PACKAGE,
  "VQActivityCompeteRankView",
  activityScreen({
    m_podium: list(Podium, { layout: "row", width: 924, height: 340, gap: 24, scroll: false }),
    scores: inset(
      { layout: "row", justify: "between", padding: [18, 30] },
      { m_guildScore: heading("", { fontSize: 36 }), m_ownScore: heading("", { fontSize: 36 }) },
    ),
    m_list: ranks2(),
    foot: row({ gap: 30 }, { m_btn_desc: button("奖励说明", { kind: "secondary", size: "row" }) }),
  }),
);
export type UI_VQActivityCompeteRankView = UI<typeof UI_VQActivityCompeteRankView>;

/**
 * Uses the same `RewardRow` as the pages; the row fills whatever width it is given, here 830.
 */
export const UI_VQActivityCompeteRankDescView = component(
  PACKAGE,
  "VQActivityCompeteRankDescView",
  dialogFrame(
    { title: "冲榜说明" },
    {
      m_text: paragraph("", { fillX: true }),
      m_list: list(RewardRow, { width: 830, height: 700, gap: 14, virtual: true }),
    },
  ),
);
export type UI_VQActivityCompeteRankDescView = UI<typeof UI_VQActivityCompeteRankDescView>;

/**
 * The own row stands outside `m_list`, so it stays in sight however far the ranks are scrolled,
 * and has to be filled separately from them.
 */
export const UI_VQCompeteRank2View = component(
  PACKAGE,
  "VQCompeteRank2View",
  activityScreen({
    tabs: tabs("m_tab", { m_tab_rank: "排名", m_tab_reward: "奖励" }),
    m_words: whatCounts(),
    m_list: ranks2(),
    own: fixedRow(
      { fillX: true, width: undefined, height: 150, gap: 20 },
      {
        place: rankPlace(),
        m_ownScore: note("", { grow: 1 }),
        m_ownRewards: rewardList({ side: 100, maxWidth: 460 }),
      },
    ),
    foot: row({}, { m_btn_view: button("奖励一览", { kind: "secondary", size: "row" }) }),
  }),
);
export type UI_VQCompeteRank2View = UI<typeof UI_VQCompeteRank2View>;

/**
 * With `maxHeight` in place of a fixed height, a short list can leave the dialog smaller than 900;
 * longer ones scroll.
 */
export const UI_VQCompeteRank2RewardView = component(
  PACKAGE,
  "VQCompeteRank2RewardView",
  dialogFrame(
    { title: "排名奖励" },
    { m_list: list(RewardRow, { width: 830, maxHeight: 900, gap: 14, virtual: true }) },
  ),
);
export type UI_VQCompeteRank2RewardView = UI<typeof UI_VQCompeteRank2RewardView>;

export const UI_VQCompeteTaskView = component(
  PACKAGE,
  "VQCompeteTaskView",
  activityScreen({ m_list: entryList() }),
);
export type UI_VQCompeteTaskView = UI<typeof UI_VQCompeteTaskView>;

/** For the hall of the competitions: its first places stand over the pages. */
export const topStrip = () => UI_VQActivityRankList.as<VQActivityRankList>();

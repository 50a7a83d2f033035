/** The team chapters: the opera stage with tonight's boss, the three mats before it, and its windows. */
import { stagePlaces } from "../../../art/scenes/places/storyStage";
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
  type UI,
  UIButton,
} from "../../../engine";
import {
  banner,
  button,
  caption,
  chip,
  chosenName,
  countdown,
  dim,
  emptyList,
  entrance,
  heading,
  itemCell,
  labelled,
  lines,
  listRow,
  note,
  onDark,
  pageTitle,
  paragraph,
  part,
  playerHead,
  rewardList,
  roundButton,
  screen,
  sign,
  tabs,
  windowFrame,
} from "./VQCommon";
import { claimRow } from "./VQCommon/rewardRows";
import { emptyPlace, leaderCard, mateActions, mateList, mateName } from "./VQCommon/mates";
import { steadyPicture } from "./VQCommon/steadyPicture";
import { deck } from "./VQEquip/frames";
import { currencyList } from "./VQMain/currency";
import { goodsList } from "./VQShop";

/**
 * First argument of every component below, so all of them are registered under the same package.
 */
const PACKAGE = "VQTeamChapter";
/**
 * Shared by the slot and by `slotAt`, which both need half of the width to find the spot where the
 * hero stands.
 */
const SLOT = { width: 320, height: 460 } as const;

/** A mat before the stage. Its hero stands on the page, below the names. */
const ChapterSlot = component(
  PACKAGE,
  "ChapterSlot",
  group(
    { ...SLOT, opaque: true },
    {
      m_anchor: holder({ x: SLOT.width / 2, y: 330, touchable: false }),
      empty: emptyPlace(160).shownOn("m_state", 0),
      seated: column(
        { centerX: 0, top: 344, touchable: false },
        {
          name: mateName(),
          m_power: caption("", { fontSize: 30, color: onDark.value }),
          // Over his head they would lie on the stage's edge.
          m_antiques: list(itemCell(54), { layout: "row", gap: 6, scroll: false }),
        },
      ).shownOn("m_state", 1),
      m_state: controller(2),
    },
  ),
  UIButton,
);
/**
 * The two pages of `m_state` are an empty place (0) and a seated member (1). `m_anchor` belongs to
 * neither, so it is there on both pages.
 */
export type ChapterSlot = UI<typeof ChapterSlot>;

/**
 * Built by the shared helper for mates; this page gives just the wording for swapping somebody.
 */
export const MateActions = mateActions("换一位");

/**
 * Puts a slot so that its `m_anchor` falls exactly on the place painted in the scene. The anchor
 * lies at 160, 330 inside the slot, and the same amounts are taken off here: a place at x 540
 * gives a slot at x 380, and 380 + 160 is 540 again. The 330 is written in both spots and has to
 * be changed in both, or the names and the touch area drift away from the mats.
 */
const slotAt = (at: 0 | 1 | 2) =>
  ChapterSlot.with({ x: stagePlaces[at][0] - SLOT.width / 2, y: stagePlaces[at][1] - 330 });

/**
 * `m_ui` swaps two sets of members: browsing (0) shows the prize and `m_btn_team`, forming a team
 * (1) shows the slots and the pair of buttons. Both sets of buttons start at y 1846, so they rely
 * on not being shown together. `m_heroes` comes before `slots`, which keeps names above the
 * figures, and neither full-size layer is meant to catch taps for the buttons beneath. `m_opens`
 * and `m_power` lie almost on one line, 1744 and 1752, and hang on no controller, so the class
 * decides which of them is seen.
 */
export const UI_VQTeamChapterMainView = component(
  PACKAGE,
  "VQTeamChapterMainView",
  screen({
    m_bg: steadyPicture("", { fromTop: true }),
    place: group(
      { centerX: 0, top: 0, width: 1080, height: 2160 },
      {
        m_stage: holder({ x: 540, y: 1090 }),
        m_name: labelled("plaque", "", {
          centerX: 0,
          y: 178,
          minWidth: 460,
          height: 84,
          fontSize: 44,
        }),
        m_btn_prev: roundButton("back", 100, { x: 24, y: 820 }),
        m_btn_next: roundButton("next", 100, { x: 956, y: 820 }),
        m_talk: column(
          { centerX: 0, y: 470, padding: [18, 30], maxWidth: 560, touchable: false },
          {
            ground: part("speechBubble", { inset: 0 }),
            m_words: paragraph("", { width: 500, align: "center" }),
          },
        ),
        m_btn_reward: entrance("谢幕礼", "gift", 104, { x: 40, y: 186 }),
        m_btn_log: entrance("影子", "help", 104, { x: 936, y: 186 }),
        m_btn_shop: entrance("铺子", "shop", 104, { x: 40, y: 1270 }),
        m_heroes: holder({ inset: 0, touchable: false }),
        slots: group(
          { inset: 0, opaque: false },
          { m_slot0: slotAt(0), m_slot1: slotAt(1), m_slot2: slotAt(2) },
        ).shownOn("m_ui", 1),
        prize: column(
          // Between the stage and the seats.
          { centerX: 0, y: 1310, gap: 2 },
          {
            title: caption("劝动他可得", { fontSize: 34 }),
            m_rewards: rewardList({ side: 104 }),
          },
        ).shownOn("m_ui", 0),
        m_opens: countdown("他还在描脸，{time}后开演", {
          on: "scene",
          fontSize: 34,
          centerX: 0,
          y: 1744,
        }),
        m_power: caption("三个人各有{power}战力，就稳了", { centerX: 0, y: 1752, fontSize: 34 }),
        m_left: caption("今天还能看 {left}/{total} 场", {
          centerX: 0,
          y: 1796,
          fontSize: 36,
          color: onDark.value,
        }),
        m_btn_team: button("组队", { size: "main", centerX: 0, y: 1846 }).shownOn("m_ui", 0),
        buttons: row(
          { centerX: 0, y: 1846, gap: 30 },
          {
            m_btn_invite: button("一键找齐", { kind: "secondary", size: "pair", height: 136 }),
            m_btn_fight: button("开演", { size: "pair", height: 136 }),
          },
        ).shownOn("m_ui", 1),
      },
    ),
    m_pageTitle: pageTitle("组队篇章", { left: 36, top: 78 }),
    m_top: currencyList(),
    deck: deck({}),
    /** `UIState`: browsing, or forming a team. */
    m_ui: controller(2),
  }),
);
/**
 * The class also fills the placeholders in the texts: `{time}`, `{power}`, `{left}` and `{total}`.
 */
export type UI_VQTeamChapterMainView = UI<typeof UI_VQTeamChapterMainView>;

/**
 * The invite button and the "asked" chip share one stack, so moving `m_state` from 0 to 1 swaps
 * them in place and the rest of the row stays where it is. `m_online` is pinned to the upper right
 * corner and is independent of that state.
 */
const InviteRow = component(
  PACKAGE,
  "InviteRow",
  listRow(
    { height: 190, gap: 18 },
    {
      m_head: playerHead(112).with({ margin: [0, 10, 0, 0] }),
      words: lines({
        m_name: heading("", chosenName),
        m_power: note("战力 {power}"),
        m_guild: note("", { maxHeight: 44 }),
      }),
      m_antiques: list(itemCell(60), { layout: "row", gap: 6, scroll: false }),
      button: stack({
        m_btn_invite: button("邀请", { size: "row" }).shownOn("m_state", 0),
        asked: chip("已邀请", "jade", { height: 60 }).shownOn("m_state", 1),
      }),
      m_online: chip("在线", "jade", { right: 20, top: 12, height: 40 }),
      m_state: controller(2),
    },
  ),
);
export type InviteRow = UI<typeof InviteRow>;

/**
 * The members stand in the order of their keys: the player's own card, what `mateList` brings for
 * the rows and the empty case, the note, the button. Because the spread comes before the last two
 * keys, a key of the same name in it would be replaced by the one written here.
 */
export const UI_VQTeamChapterInvitationListView = component(
  PACKAGE,
  "VQTeamChapterInvitationListView",
  windowFrame(
    { title: "请谁来", height: 1700 },
    {
      m_self: leaderCard(),
      ...mateList(InviteRow, "这会儿没人有空", "换一批看看"),
      m_note: note("来的是影子，本人该睡睡，谢礼照样寄到"),
      m_btn_refresh: button("换一批", { kind: "secondary", size: "pair" }),
    },
  ),
);
export type UI_VQTeamChapterInvitationListView = UI<typeof UI_VQTeamChapterInvitationListView>;

/**
 * `m_mvp` is bound to no controller, so the code that fills a row has to show or hide the chip
 * itself.
 */
const MemberRow = component(
  PACKAGE,
  "MemberRow",
  listRow(
    { height: 170, gap: 20 },
    {
      m_head: playerHead(112).with({ margin: [0, 10, 0, 0] }),
      words: lines({ m_name: heading("", chosenName), m_power: note("战力 {power}") }),
      harm: column(
        { gap: 4, align: "end" },
        { m_damage: heading("", { fontSize: 42 }), words: note("伤害") },
      ),
      m_mvp: chip("头牌", "red", { height: 52 }),
    },
  ),
);

/**
 * `m_isWin` picks between the two banners, which lie on each other in one stack. A win adds the
 * rays, a defeat adds the hint; members and rewards are there either way. The list does not
 * scroll, so it takes the height of its rows: three members need 3 × 170 + 2 × 14 + 2 × 6 = 550,
 * which moves the rewards and the hint down accordingly.
 */
export const UI_VQTeamChapterSettlementView = component(
  PACKAGE,
  "VQTeamChapterSettlementView",
  screen({
    m_mask: dim(0.8),
    rays: part("rays", { centerX: 0, y: 40, width: 1080, height: 900, touchable: false }).shownOn(
      "m_isWin",
      1,
    ),
    title: stack(
      { centerX: 0, y: 380, width: 1080, height: 200, touchable: false },
      {
        win: banner("满堂彩", "win", { width: 1080 }).shownOn("m_isWin", 1),
        lose: banner("再排一场", "lose", { width: 1080 }).shownOn("m_isWin", 0),
      },
    ),
    body: column(
      { centerX: 0, y: 640, width: 936, gap: 26 },
      {
        m_list: list(MemberRow, { padding: 6, gap: 14, scroll: false }),
        m_rewards: rewardList({ side: 150, maxWidth: 936 }),
        m_hint: caption("台词没对上，他不服气。换个人，或者练练再来。", { fontSize: 34 }).shownOn(
          "m_isWin",
          0,
        ),
      },
    ),
    m_btn_ok: button("散场", { size: "main", centerX: 0, bottom: 260 }),
    m_isWin: controller(2),
  }),
);
export type UI_VQTeamChapterSettlementView = UI<typeof UI_VQTeamChapterSettlementView>;

/**
 * The heights fit together: the boss picture starts at 560 and is 760 high, so it ends at 1320,
 * just where the box with his words begins. The light ends there too (420 + 900) and comes first,
 * so it lies behind him. Moving one of them means moving the others.
 */
export const UI_VQTeamChapterYellingView = component(
  PACKAGE,
  "VQTeamChapterYellingView",
  screen({
    m_mask: dim(0.78),
    light: part("light", { centerX: 0, y: 420, width: 980, height: 900, color: "#FFB25A" }),
    m_boss: loader("", { centerX: 0, y: 560, width: 760, height: 760, touchable: false }),
    head: banner("还不服气", "lose", { centerX: 0, y: 330, width: 1080 }),
    talk: column(
      { centerX: 0, y: 1320, padding: [30, 44], gap: 14 },
      {
        ground: part("storyBox", { inset: 0 }),
        m_name: heading(""),
        m_words: paragraph("", { width: 780, align: "center" }),
      },
    ),
    foot: row(
      { centerX: 0, y: 1680, gap: 32 },
      {
        m_btn_later: button("改天再说", { kind: "secondary", size: "pair" }),
        m_btn_team: button("叫上两个人", { size: "pair" }),
      },
    ),
    m_time: caption("", { centerX: 0, y: 1850, color: onDark.second }),
  }),
);
export type UI_VQTeamChapterYellingView = UI<typeof UI_VQTeamChapterYellingView>;

/**
 * The frame of the row comes from `claimRow`; the two members given here are what this window adds
 * to it.
 */
const RewardRow = component(
  PACKAGE,
  "RewardRow",
  claimRow({}, { m_title: heading("", { maxHeight: 52 }), m_note: note("") }),
);
export type RewardRow = UI<typeof RewardRow>;

/**
 * Both tabs share one list and one note, so a change of `m_tab` has to refill both. The list is
 * virtual and its rows are reused, so what a row shows must be written anew for the entry it now
 * stands for.
 */
export const UI_VQTeamChapterRewardView = component(
  PACKAGE,
  "VQTeamChapterRewardView",
  windowFrame(
    { title: "谢幕礼" },
    {
      tabs: tabs("m_tab", { m_tab0: "头一回", m_tab1: "常来往" }),
      m_list: list(RewardRow, { width: 936, padding: 6, gap: 14, grow: 1, virtual: true }),
      m_note: note(""),
    },
  ),
);
export type UI_VQTeamChapterRewardView = UI<typeof UI_VQTeamChapterRewardView>;

/**
 * The lantern is the same in all rows; just the title and the time differ.
 */
const LogRow = component(
  PACKAGE,
  "LogRow",
  listRow(
    { height: 130, gap: 18 },
    {
      lamp: sign("lantern", 72),
      words: lines({ m_title: heading("", { maxHeight: 52, fontSize: 36 }), m_time: note("") }),
    },
  ),
);

/**
 * `m_isEmpty` counts the other way round from `m_hasList` in the window for finding mates: here
 * page 1 brings up the notice. `{count}` stands in two texts with two meanings, the visits made
 * today in `m_count` and the number of visits that are rewarded in `m_rule`.
 */
export const UI_VQTeamChapterLogView = component(
  PACKAGE,
  "VQTeamChapterLogView",
  windowFrame(
    { title: "影子去哪儿了", height: 1500 },
    {
      today: row(
        { gap: 20, height: 130 },
        {
          m_count: heading("今天帮了 {count} 回"),
          m_rewards: rewardList({ side: 104 }),
        },
      ),
      m_rule: note("每天前{count}回有谢礼，寄到信箱"),
      middle: stack(
        { fillX: true, grow: 1 },
        {
          m_list: list(LogRow, { inset: -6, padding: 6, gap: 12, virtual: true }),
          m_empty: emptyList("影子还没出过门", "别人组队时会来请它").shownOn("m_isEmpty", 1),
        },
      ),
      m_isEmpty: controller(2),
    },
  ),
);
export type UI_VQTeamChapterLogView = UI<typeof UI_VQTeamChapterLogView>;

/**
 * The goods list is the one from `VQShop`, so a change there reaches this shop as well. `m_top`
 * goes in as a separate argument, apart from the content of the window.
 */
export const UI_VQTeamChapterShopView = component(
  PACKAGE,
  "VQTeamChapterShopView",
  windowFrame(
    { title: "戏班铺子" },
    { m_list: goodsList(), m_note: note("组队功绩和友情币，这儿都收") },
    { m_top: currencyList() },
  ),
);
export type UI_VQTeamChapterShopView = UI<typeof UI_VQTeamChapterShopView>;

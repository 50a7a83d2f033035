/** The court of the ruins, what the map tells of one, and what comes of it. */
import {
  column,
  component,
  controller,
  group,
  holder,
  list,
  type Members,
  row,
  stack,
  type UI,
} from "../../../engine";
import {
  bodyOnDark,
  button,
  chip,
  claimButton,
  countdown,
  emptyList,
  entrance,
  heading,
  headingOnDark,
  lines,
  listRow,
  note,
  noteOnDark,
  part,
  playerHead,
  rewardList,
  screen,
  stars,
  tabs,
} from "./VQCommon";
import { rowRewards } from "./VQCommon/rewardRows";
import { deck, sheetOverDeck, standScreen } from "./VQEquip/frames";
import { logo } from "./VQGuild/parts";
import { spoils } from "./VQGuildWorld/spoils";
import { tipMembers } from "./VQGuildWorld/tips";

/**
 * Lays out the search for ruins: a court with three tabs of lists, the tips that open for a single
 * ruin on the map, and the view of what was gathered. The tips share one builder, which puts the
 * rewards first and adds what each case needs. Controllers choose the tab, the empty notice and
 * the actions open to the player; their numbers are set from outside or by the tabs. Lists get
 * their rows the same way, so the layouts decide only what is seen in which state.
 */
const PACKAGE = "VQGuildRuinHunt";
const PLACE = "dynamic/ui/uibg/ruin-court.jpg";
/** So far up the court moves above the paper. */
export const LIFTED = 150;
/**
 * Fixed words, not reckoned from any timetable, so they must be changed along with the hours
 * themselves.
 */
export const RUIN_TIMES = "早上五点、中午、傍晚，各有新的冒出来";
/**
 * Shared by the three tabs' lists. The inset of -6 and the padding of 6 cancel out, so rows stay
 * in line with the sheet while the list's edge lies 6 outside them. Being virtual, a list reuses
 * its rows: whatever fills one must set all of it, or traces of the former ruin stay.
 */
const ROWS = { inset: -6, padding: 6, gap: 14, virtual: true } as const;

/** `m_c1`: 0 waits, 1 somebody is on his way or at work, 2 done. */
export const OwnRuinRow = component(
  PACKAGE,
  "OwnRuinRow",
  listRow(
    { height: 190, gap: 16 },
    {
      figure: stack({ width: 130, height: 150 }, { m_spine: holder({ x: 65, y: 142 }) }),
      words: lines(
        { m_title: heading(""), m_stars: stars(5, { side: 34 }), m_time: countdown() },
        { gap: 4 },
      ),
      m_rewards: rowRewards(2),
      m_btn: claimButton(),
      m_c1: controller(3),
    },
  ),
);
/**
 * The spine's point is the middle of the figure's 130 and 8 above the foot of its 150, so a figure
 * drawn upward from its feet stands inside the box.
 */
export type OwnRuinRow = UI<typeof OwnRuinRow>;

/** `m_c1`: 1 once somebody minds it. */
export const MateRuinRow = component(
  PACKAGE,
  "MateRuinRow",
  listRow(
    { height: 180 },
    {
      m_head: playerHead(112).with({ margin: [0, 10, 0, 0] }),
      words: lines(
        {
          // His name and the ruin's may take two lines.
          m_name: heading("", { wrap: true, maxHeight: 80 }),
          m_stars: stars(5, { side: 34 }),
          m_time: countdown(),
        },
        { gap: 4 },
      ),
      m_rewards: rewardList({ side: 88, maxWidth: 210 }),
      m_btn_help: button("搭把手", { size: "row" }).shownOn("m_c1", 0),
      helped: chip("有人看着", "jade").shownOn("m_c1", 1),
      m_c1: controller(2),
    },
  ),
);
/**
 * The button and the chip exclude each other: help can be offered only at 0, and at 1 the chip
 * says that somebody is there already.
 */
export type MateRuinRow = UI<typeof MateRuinRow>;

export const RuinGuildRow = component(
  PACKAGE,
  "RuinGuildRow",
  listRow(
    { height: 170 },
    {
      m_logo: logo(120),
      words: lines({ m_name: heading("", { maxHeight: 56 }), m_people: note("") }),
      m_count: note("能拿 {count} 处"),
      m_btn_go: button("去看看", { size: "row" }),
    },
  ),
);
export type RuinGuildRow = UI<typeof RuinGuildRow>;

/**
 * Three controllers work side by side. m_c1 belongs to the tabs and reaches beyond the sheet: the
 * refresh button in the deck shows only on the third tab. m_c2 picks between the guilds and their
 * empty notice, while the notices of the other two tabs have no switch and are shown or hidden by
 * code. m_c3 opens the box about the stars, which comes last so as to lie over the sheet. It
 * starts at 340, below the star strip that ends at 230 + 96 = 326, and its text is 640 - 2 × 32 =
 * 576 wide.
 */
export const UI_VQGuildRuinHuntView = component(
  PACKAGE,
  "VQGuildRuinHuntView",
  standScreen("寻遗迹", PLACE, {
    m_btn_liuhe: entrance("六合匣", "openChest", 120, { right: 34, top: 330 }),
    m_img_star: group(
      { left: 36, top: 230, width: 430, height: 96, opaque: true },
      {
        ground: part("strip", { inset: 0 }),
        content: row(
          { inset: 0, gap: 14, padding: [0, 24], justify: "center" },
          { words: noteOnDark("现在找到的"), m_stars: stars(5, { side: 44, dark: true }) },
        ),
      },
    ),
    sheet: sheetOverDeck(
      { height: 1240 },
      {
        tabs: tabs("m_c1", { m_tab0: "我的遗迹", m_tab1: "帮人一把", m_tab2: "去别家看看" }),
        m_lab_left: note(""),
        own: stack(
          { fillX: true, grow: 1 },
          {
            m_list_own: list(OwnRuinRow, ROWS),
            m_emptyOwn: emptyList("还没找到遗迹", RUIN_TIMES),
          },
        ).shownOn("m_c1", 0),
        mates: stack(
          { fillX: true, grow: 1 },
          {
            m_list_mates: list(MateRuinRow, ROWS),
            m_emptyMates: emptyList("没有人要帮手", "大家都扶稳了"),
          },
        ).shownOn("m_c1", 1),
        guilds: stack(
          { fillX: true, grow: 1 },
          {
            m_list_guild: list(RuinGuildRow, ROWS).shownOn("m_c2", 0),
            empty: emptyList("附近没有别的团", "过一会儿再看").shownOn("m_c2", 1),
          },
        ).shownOn("m_c1", 2),
        /** 1 while there is no guild to go to. */
        m_c2: controller(2),
      },
    ),
    deck: deck({
      m_btn_refresh: button("刷新", { kind: "secondary", size: "pair", grow: 1 }).shownOn(
        "m_c1",
        2,
      ),
      m_btn_map: button("去图上看", { size: "pair", grow: 1 }),
    }),
    m_box_star: stack(
      { left: 36, top: 340, width: 640, opaque: true },
      {
        ground: part("tip", { inset: 0 }),
        content: column(
          { fillX: true, gap: 12, padding: [26, 32], align: "start" },
          {
            m_lab_now: headingOnDark(""),
            m_lab_next: noteOnDark(""),
            m_lab_star: noteOnDark("", { wrap: true, width: 576 }),
          },
        ),
      },
    ).shownOn("m_c3", 1),
    m_c3: controller(2),
  }),
);
export type UI_VQGuildRuinHuntView = UI<typeof UI_VQGuildRuinHuntView>;

/**
 * How far the tips stand above the screen's lower edge; one number for all four, so they open at
 * the same height.
 */
const BOTTOM = 400;
/**
 * Spread into a button that needs more, as with a secondary kind; it carries no kind itself.
 */
const PAIR = { size: "middle", grow: 1 } as const;

/**
 * Makes a tip as a screen of its own under the given name. The members come after the rewards and
 * so stand below them, and one named m_list_reward would replace the list. D keeps the exact
 * members of each tip, so that its UI type knows them.
 */
const ruinTip = <D extends Members>(name: string, members: D) =>
  component(
    PACKAGE,
    name,
    screen(
      tipMembers(
        { centerX: 0, bottom: BOTTOM },
        { m_list_reward: rewardList({ side: 112, maxWidth: 760 }), ...members },
      ),
    ),
  );

/** His own, before he gathers there. */
export const UI_VQGuildRuinHuntTip1 = ruinTip("VQGuildRuinHuntTip1", {
  m_lab_journey: noteOnDark(""),
  foot: row(
    { fillX: true, gap: 24 },
    {
      m_btn_share: button("告诉大家", { ...PAIR, kind: "secondary" }),
      m_btn_gather: button("派人去搬", PAIR),
    },
  ),
});
export type UI_VQGuildRuinHuntTip1 = UI<typeof UI_VQGuildRuinHuntTip1>;

/** His own, ready to be fetched. */
export const UI_VQGuildRuinHuntTip2 = ruinTip("VQGuildRuinHuntTip2", {
  m_lab_looters: bodyOnDark(""),
  foot: row({ fillX: true }, { m_btn_get: button("收工", PAIR) }),
});
export type UI_VQGuildRuinHuntTip2 = UI<typeof UI_VQGuildRuinHuntTip2>;

/** His own, while somebody gathers there. */
export const UI_VQGuildRuinHuntTip3 = ruinTip("VQGuildRuinHuntTip3", {
  m_time: countdown("还要 {time}", { on: "dark" }),
  foot: row({ fillX: true }, { m_btn_share: button("叫人帮着看", PAIR) }),
});
/**
 * The same m_btn_share as in the first tip, but with other words: here it asks for somebody to
 * keep watch.
 */
export type UI_VQGuildRuinHuntTip3 = UI<typeof UI_VQGuildRuinHuntTip3>;

/** Somebody else's. `m_c1`: 0 a mate's, 1 another guild's, 2 minded already, 3 visited already. */
export const UI_VQGuildRuinHuntTip4 = ruinTip("VQGuildRuinHuntTip4", {
  m_lab_count: bodyOnDark("来过 {count} 位").shownOn("m_c1", 1, 3),
  minded: bodyOnDark("有人替他看着了").shownOn("m_c1", 2),
  foot: row(
    { fillX: true, gap: 24 },
    {
      m_btn_share: button("分享", { ...PAIR, kind: "secondary" }).shownOn("m_c3", 1),
      m_btn_help: button("搭把手", PAIR).shownOn("m_c1", 0),
      m_btn_take: button("拿一块", PAIR).shownOn("m_c1", 1),
      taken: chip("拿过了", "jade").shownOn("m_c1", 3),
    },
  ),
  m_c1: controller(4),
  m_c3: controller(2),
});
/**
 * At 0 the player can help, at 1 take a piece, at 2 he reads that it is minded, at 3 that he has
 * had his share. The count of visitors shows at 1 and 3 only. m_c3 is free of all this: at 1 it
 * adds the share button to whichever state is on, so at 2 that button may stand alone in the foot.
 */
export type UI_VQGuildRuinHuntTip4 = UI<typeof UI_VQGuildRuinHuntTip4>;

/** Somebody who has been at the ruin. */
export const RuinGuestRow = component(
  PACKAGE,
  "RuinGuestRow",
  listRow(
    { height: 150, width: 940 },
    {
      m_head: playerHead(96).with({ margin: [0, 6, 0, 0] }),
      words: lines({ m_name: heading("", { maxHeight: 56 }), m_desc: note("") }),
      m_rewards: rewardList({ side: 92, maxWidth: 200 }),
      m_lab_more: note(""),
    },
  ),
);
export type RuinGuestRow = UI<typeof RuinGuestRow>;

/**
 * The guests' list grows to 480 at most and scrolls beyond that. With rows of 150 and gaps of 12,
 * three take 3 × 150 + 2 × 12 = 474 and still fit whole; a fourth does not.
 */
export const UI_VQGuildRuinHuntGetRewardView = component(
  PACKAGE,
  "VQGuildRuinHuntGetRewardView",
  spoils("遗迹收工", {
    m_list_info: list(RuinGuestRow, { gap: 12, width: 940, maxHeight: 480 }),
  }),
);
export type UI_VQGuildRuinHuntGetRewardView = UI<typeof UI_VQGuildRuinHuntGetRewardView>;

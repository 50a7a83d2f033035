/** The ring between the peaks, and its pages: one for each part of the season, and the bracket. */
import {
  column,
  component,
  controller,
  group,
  holder,
  list,
  loader,
  panel,
  row,
  shape,
  stack,
  type UI,
} from "../../../../engine";
import type { VQCSTeamCMatchupTree } from "../../../src/module/VQTeamChallenge/view/comps/VQCSTeamCMatchupTree";
import {
  button,
  caption,
  chip,
  chosen,
  chosenName,
  emptyList,
  entrance,
  headingOnDark,
  icon,
  labelled,
  nameText,
  noteOnDark,
  onDark,
  pageTitle,
  part,
  reddot,
  rewardList,
  roundButton,
  screen,
  sign,
  tabs,
} from "../VQCommon";
import { rewardStrip } from "../VQCommon/rewardRows";
import { steadyPicture } from "../VQCommon/steadyPicture";
import { deck, DECK_HEIGHT, deckTabs } from "../VQEquip/frames";
import { UI_ChatLine } from "../VQMain/bottomBar";
import { currencyList } from "../VQMain/currency";
import { HeadItem, HeroItem, MatchupTree, PACKAGE, sides, stageLine, StandItem } from "./parts";

/**
 * The pages place their parts by fixed x and y in this box, which is centred and hangs from the
 * top. On a screen of another width or height the parts keep their distances to each other, and
 * the difference falls to the sides and the bottom.
 */
const PLACE = { centerX: 0, top: 0, width: 1080, height: 2160 } as const;
/** Above the deck. */
const PAGE_FOOT = 1940;

/**
 * The frame around the pages: it holds the background, the title, the currencies and the deck, and
 * `m_loadPos` is where a page goes. The sign-up, guess, stop and match pages have no background of
 * their own, so the peaks show through them. The deck is drawn after the page, and those pages end
 * their boards at `PAGE_FOOT` or higher to stay clear of it.
 */
export const UI_VQCSTeamCMainView = component(
  PACKAGE,
  "VQCSTeamCMainView",
  screen({
    m_bg: steadyPicture("dynamic/ui/uibg/three-peaks.jpg", { fromTop: true }),
    m_loadPos: holder({ inset: 0 }),
    m_pageTitle: pageTitle("跨服组队挑战", { left: 36, top: 78 }),
    m_top: currencyList(),
    deck: deck({
      tabs: deckTabs("m_tab", { m_tab0: "赛场", m_tab1: "对阵", m_tab2: "名次" }),
    }),
  }),
);
export type UI_VQCSTeamCMainView = UI<typeof UI_VQCSTeamCMainView>;

/** The captain in the middle and a little nearer. */
const threeHeroes = (y: number) => ({
  m_hero1: HeroItem.with({ x: 60, y: y - 60 }),
  m_hero2: HeroItem.with({ x: 720, y: y - 60 }),
  m_hero0: HeroItem.with({ x: 390, y }),
});

/**
 * Gives back an object to be spread, so that `m_btn_rule` becomes a direct member of the page. The
 * y differs by page: 400 under the stage line, 450 on the stop page, which has a strip with the
 * season there instead.
 */
const rules = (y: number) => ({ m_btn_rule: entrance("玩法", "book", 108, { x: 26, y }) });

/**
 * The shared strip is wrapped as a component of this package because the sign-up page's list needs
 * a component to make its rows from.
 */
const BandRow = component(PACKAGE, "BandRow", rewardStrip());
export type BandRow = UI<typeof BandRow>;

/**
 * `m_state` decides which buttons stand in the row. On 0 there is just the sign-up button; on 1
 * quit, form and find; on 2 the names are fixed and only form is left; on 3 the chip says it is
 * too late. `threeHeroes(810)` puts the mates at 750 and the captain at 810, and lists the captain
 * last so that he is drawn in front. The board's height follows from where it must end: 1940 -
 * 1462 = 478.
 */
export const UI_VQCSTeamCSignUpPage = component(
  PACKAGE,
  "VQCSTeamCSignUpPage",
  screen({
    place: group(PLACE, {
      ...stageLine,
      ...rules(400),
      ...threeHeroes(810),
      m_txt_sign_num: caption("", { centerX: 0, y: 1236, fontSize: 34, color: onDark.second }),
      buttons: row(
        { centerX: 0, y: 1300, gap: 28 },
        {
          m_btn_quit: button("退出队伍", { kind: "danger", size: "middle" }).shownOn("m_state", 1),
          m_btn_form: button("布阵", { kind: "blue", size: "middle" }, { m_red: reddot() }).shownOn(
            "m_state",
            1,
            2,
          ),
          m_btn_sign: button("报名", { size: "main" }).shownOn("m_state", 0),
          m_btn_find: button("找队友", { size: "middle" }).shownOn("m_state", 1),
          shut: chip("报名已截止，下一期早点来", "dark").shownOn("m_state", 3),
        },
      ),
      board: column(
        {
          x: 30,
          y: 1462,
          width: 1020,
          height: PAGE_FOOT - 1462,
          gap: 12,
          padding: [20, 20, 34, 20],
        },
        {
          ground: part("plaque", { inset: 0 }),
          title: headingOnDark("走到哪里，就领哪里的"),
          m_list: list(BandRow, { width: 960, grow: 1, gap: 10, virtual: true }),
        },
      ),
      /** No team, a team, a team whose names are fixed, too late. */
      m_state: controller(4),
    }),
  }),
);
export type UI_VQCSTeamCSignUpPage = UI<typeof UI_VQCSTeamCSignUpPage>;

/**
 * Shared by the plain button and the lit mark that covers it, so that the two have the same width
 * and nothing of the button shows at the sides.
 */
const stake = { width: 200 } as const;
/**
 * `as const` keeps "plain" and "row" as literal types; as ordinary strings they would be too wide
 * for an option that takes a fixed set of words.
 */
const choice = { kind: "plain", size: "row", ...stake } as const;

/**
 * The digit at the end of a name gives the side: 0 for the left team, 1 for the right, in names,
 * powers, odds, pools and bet buttons alike. In the stands the digit is the place within a team,
 * and the right team is the left one moved by 550. `m_stake` is the index of the stake and not its
 * amount: 2 lights the mark reading 200. The amounts appear here as words only, so code that
 * places a bet has to keep the same order. The board ends at 1850, which leaves 90 above
 * `PAGE_FOOT` for the chat line.
 */
export const UI_VQCSTeamCGuessPage = component(
  PACKAGE,
  "VQCSTeamCGuessPage",
  screen({
    place: group(PLACE, {
      ...stageLine,
      ...rules(400),
      m_btn_look: entrance("对阵", "arena", 108, { x: 946, y: 400 }),
      names: row(
        { centerX: 0, y: 470, gap: 20 },
        {
          left: column(
            { width: 320, gap: 2 },
            {
              m_txt_name0: nameText("", {
                color: sides.left,
                ...chosenName,
                maxWidth: 316,
                fontSize: 40,
              }),
              m_txt_power0: caption("", { fontSize: 34, color: onDark.value }),
            },
          ),
          against: sign("arena", 100),
          right: column(
            { width: 320, gap: 2 },
            {
              m_txt_name1: nameText("", {
                color: sides.right,
                ...chosenName,
                maxWidth: 316,
                fontSize: 40,
              }),
              m_txt_power1: caption("", { fontSize: 34, color: onDark.value }),
            },
          ),
        },
      ),
      // The leaders stand in front but are drawn first: their mates' names lie over their lamps.
      m_left0: StandItem.with({ x: 180, y: 930 }),
      m_left1: StandItem.with({ x: 30, y: 800 }),
      m_left2: StandItem.with({ x: 330, y: 800 }),
      m_right0: StandItem.with({ x: 730, y: 930 }),
      m_right1: StandItem.with({ x: 580, y: 800 }),
      m_right2: StandItem.with({ x: 880, y: 800 }),
      m_btn_playback: button("看录像", { kind: "blue", size: "row" }, {}).with({ x: 424, y: 1236 }),
      board: column(
        { x: 30, y: 1350, width: 1020, height: PAGE_FOOT - 90 - 1350, gap: 14, padding: [22, 24] },
        {
          ground: part("plaque", { inset: 0 }),
          head: row(
            { fillX: true, gap: 12 },
            {
              m_txt_state: headingOnDark("", { grow: 1 }),
              m_icon_coin0: icon("", 52),
              m_txt_coin: caption("", { fontSize: 38, color: onDark.value }),
            },
          ),
          pools: row(
            { fillX: true, gap: 24, justify: "between" },
            {
              left: column(
                { width: 460, gap: 10 },
                {
                  m_txt_odds0: nameText("", { color: sides.left, fontSize: 56 }),
                  pool: row(
                    { gap: 8 },
                    { m_icon_coin1: icon("", 44), m_txt_pool0: noteOnDark("") },
                  ),
                  m_btn_bet0: button("猜左边", { kind: "secondary", size: "middle" }),
                },
              ),
              right: column(
                { width: 460, gap: 10 },
                {
                  m_txt_odds1: nameText("", { color: sides.right, fontSize: 56 }),
                  pool: row(
                    { gap: 8 },
                    { m_icon_coin2: icon("", 44), m_txt_pool1: noteOnDark("") },
                  ),
                  m_btn_bet1: button("猜右边", { size: "middle" }),
                },
              ),
            },
          ),
          stakes: row(
            { gap: 14 },
            {
              words: noteOnDark("每次放"),
              few: stack({
                m_stake0: button("10枚", choice),
                lit: chosen("10枚", stake).shownOn("m_stake", 0),
              }),
              more: stack({
                m_stake1: button("50枚", choice),
                lit: chosen("50枚", stake).shownOn("m_stake", 1),
              }),
              most: stack({
                m_stake2: button("200枚", choice),
                lit: chosen("200枚", stake).shownOn("m_stake", 2),
              }),
            },
          ),
        },
      ),
      m_stake: controller(3),
    }),
    m_chatLine: UI_ChatLine.with({ left: 0, right: 0, bottom: DECK_HEIGHT }),
  }),
);
/**
 * The chat line is anchored to the screen's bottom by `DECK_HEIGHT`, outside the fixed box, so its
 * distance to the board changes with the screen's height.
 */
export type UI_VQCSTeamCGuessPage = UI<typeof UI_VQCSTeamCGuessPage>;

/**
 * `m_rankReward` and `m_guessReward` are separate because a player may have either reward, both or
 * neither: one who did not fight but guessed gets 0 and 1. `m_none`, `m_btn_get` and `m_got` are
 * bound to no controller, so they have to be shown and hidden one by one to match the two. The
 * heroes use the same 810 as on the sign-up page and stand in the same places.
 */
export const UI_VQCSTeamCStopPage = component(
  PACKAGE,
  "VQCSTeamCStopPage",
  screen({
    place: group(PLACE, {
      ended: column(
        { centerX: 0, y: 290, gap: 8, padding: [16, 40] },
        {
          ground: part("strip", { inset: 0 }),
          m_txt_season: caption("", { fontSize: 38, color: onDark.value }),
          next: row(
            { gap: 8 },
            {
              m_txt_next: caption("", { fontSize: 34 }),
              m_txt_time: caption("", { fontSize: 34, color: onDark.value }),
            },
          ),
        },
      ),
      ...rules(450),
      m_btn_look: entrance("对阵", "arena", 108, { x: 946, y: 450 }),
      champion: row(
        { centerX: 0, y: 500, gap: 12 },
        {
          crown: sign("crown1", 84),
          m_txt_name: nameText("", { maxWidth: 560, maxHeight: 70, fontSize: 54 }),
        },
      ),
      ...threeHeroes(810),
      board: column(
        { x: 30, y: 1300, width: 1020, height: PAGE_FOOT - 1300, gap: 16, padding: [24, 30] },
        {
          ground: part("plaque", { inset: 0 }),
          rank: column(
            { fillX: true, gap: 10 },
            {
              m_txt_rank: headingOnDark(""),
              m_list_rank: rewardList({ side: 112 }),
            },
          ).shownOn("m_rankReward", 1),
          guess: column(
            { fillX: true, gap: 10 },
            {
              title: headingOnDark("竞猜币换成的功绩"),
              m_list_guess: rewardList({ side: 112 }),
            },
          ).shownOn("m_guessReward", 1),
          m_none: noteOnDark("这一期没有上场，也没有竞猜", {}),
          m_btn_get: button("领取", { size: "main" }, { m_red: reddot() }),
          m_got: chip("已领取", "jade"),
        },
      ),
      m_rankReward: controller(2),
      m_guessReward: controller(2),
    }),
  }),
);
export type UI_VQCSTeamCStopPage = UI<typeof UI_VQCSTeamCStopPage>;

/**
 * `m_stage` holds the round, while the two round buttons beside `m_txt_area` are for the areas
 * within it. The tree may be larger than the board, so its panel moves in both directions.
 * `m_empty` starts hidden in the same place as the tree; with no controller between them, showing
 * one does not hide the other. The class in `as` is imported as a type and so vanishes at run
 * time, which keeps this layout from loading the view code.
 */
export const UI_VQCSTeamCMatchPage = component(
  PACKAGE,
  "VQCSTeamCMatchPage",
  screen({
    place: group(PLACE, {
      ...stageLine,
      board: column(
        { x: 20, y: 400, width: 1040, height: PAGE_FOOT - 400, gap: 14, padding: [20, 20, 34, 20] },
        {
          ground: part("plaque", { inset: 0 }),
          tabs: tabs("m_stage", { m_stage0: "初赛", m_stage1: "复赛", m_stage2: "决赛" }),
          areas: row(
            { gap: 24 },
            {
              m_btn_prev: roundButton("back", 88),
              m_txt_area: headingOnDark("", { width: 360, align: "center" }),
              m_btn_next: roundButton("next", 88),
              m_btn_own: button("我的队伍", { kind: "blue", size: "row" }),
            },
          ),
          middle: stack(
            { fillX: true, grow: 1 },
            {
              m_panel: panel(MatchupTree.as<VQCSTeamCMatchupTree>(), {
                inset: 0,
                direction: "both",
                padding: 16,
              }),
              m_empty: emptyList("名单还没排出来", "报名结束就抽签").with({ visible: false }),
            },
          ),
        },
      ),
    }),
  }),
);
export type UI_VQCSTeamCMatchPage = UI<typeof UI_VQCSTeamCMatchPage>;

/**
 * `m_rank` counts from 0 and stops at 3: places 1, 2 and 3 get pages 0, 1 and 2 with a crown, and
 * place 7, like others beyond the third, gets page 3, where `m_txt_rank` has to be filled. Its
 * width of 980 is the board's 1020 less 20 of padding on both sides.
 */
const RankRow = component(
  PACKAGE,
  "RankRow",
  row(
    { width: 980, height: 244, gap: 16, padding: [0, 24], opaque: true },
    {
      ground: part("strip", { inset: 0 }),
      place: stack(
        { width: 150, height: 130 },
        {
          first: sign("crown1", 100).shownOn("m_rank", 0),
          second: sign("crown2", 100).shownOn("m_rank", 1),
          third: sign("crown3", 100).shownOn("m_rank", 2),
          m_txt_rank: caption("", { maxWidth: 148, fontSize: 36, color: onDark.value }).shownOn(
            "m_rank",
            3,
          ),
        },
      ),
      team: column(
        { grow: 1, align: "start", gap: 6 },
        {
          m_txt_team: caption("", { maxWidth: 520, maxHeight: 46, fontSize: 34, align: "left" }),
          heads: row(
            { gap: 10, align: "start" },
            { m_head0: HeadItem, m_head1: HeadItem, m_head2: HeadItem },
          ),
        },
      ),
      /** The medals, then words. */
      m_rank: controller(4),
    },
  ),
);
export type RankRow = UI<typeof RankRow>;

/**
 * Brings its own background, title and deck, unlike the pages that are put into the main view. The
 * picture starts 400 above the screen and is 2400 high, so it ends at 2000, and the plain ground
 * shows below that. `m_state` swaps the waiting plaque for the whole ranking; `m_hasOwn` matters
 * only within the ranking. The board has 960 - 54 = 906 inside its padding; with the own row of
 * 244 and a gap of 14 the list keeps 648, about two and a half rows. The heroes are placed by
 * hand, since the captain stands 40 lower here and not 60.
 */
export const UI_VQCSTeamCRankView = component(
  PACKAGE,
  "VQCSTeamCRankView",
  screen({
    ground: shape("#08151E", { inset: 0 }),
    // The ring lies just over the list.
    m_bg: loader("dynamic/ui/uibg/three-peaks.jpg", {
      left: 0,
      right: 0,
      top: -400,
      height: 2400,
      fill: "cover",
    }),
    m_pageTitle: pageTitle("挑战名次", { left: 36, top: 78 }),
    place: group(PLACE, {
      m_btn_rule: entrance("玩法", "book", 108, { x: 946, y: 300 }),
      season: stack(
        { centerX: 0, y: 210, padding: [8, 34] },
        {
          ground: part("strip", { inset: 0 }),
          m_txt_season: caption("", { fontSize: 38, color: onDark.value }),
        },
      ),
      waiting: column(
        { centerX: 0, y: 900, gap: 20, padding: [40, 60] },
        {
          ground: part("plaque", { inset: 0 }),
          picture: sign("ranking", 160),
          title: headingOnDark("名次还在路上"),
          hint: noteOnDark("这一期收灯，这里就贴榜"),
        },
      ).shownOn("m_state", 0),
      ranking: group(
        { inset: 0 },
        {
          m_txt_name: nameText("", {
            centerX: 0,
            y: 300,
            maxWidth: 760,
            maxHeight: 70,
            fontSize: 52,
          }),
          m_hero1: HeroItem.with({ x: 60, y: 480 }),
          m_hero2: HeroItem.with({ x: 720, y: 480 }),
          m_hero0: HeroItem.with({ x: 390, y: 520 }),
          board: column(
            {
              x: 30,
              y: 980,
              width: 1020,
              height: PAGE_FOOT - 980,
              gap: 14,
              padding: [20, 20, 34, 20],
            },
            {
              ground: part("plaque", { inset: 0 }),
              m_list: list(RankRow, { width: 980, grow: 1, gap: 10, virtual: true }),
              own: stack({
                m_own: RankRow,
                mine: chip("我的队伍", "gold", { right: 24, top: 12 }),
              }).shownOn("m_hasOwn", 1),
            },
          ),
        },
      ).shownOn("m_state", 1),
    }),
    deck: deck({
      words: labelled("plaque", "榜贴到下一期报名", { grow: 1, height: 84 }),
    }),
    /** Waiting, or the ranking. */
    m_state: controller(2),
    m_hasOwn: controller(2),
  }),
);
/**
 * `m_own` has the same type as a row of `m_list`, so one function can fill both; its chip lies
 * outside the row, in the stack around it.
 */
export type UI_VQCSTeamCRankView = UI<typeof UI_VQCSTeamCRankView>;

/** The ladder: its foot, where opponents are found, its rewards, its ranking and what follows a match. */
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
} from "../../../engine";
import {
  banner,
  bodyOnDark,
  button,
  buttonRow,
  caption,
  chip,
  countdown,
  dim,
  entrance,
  footShadow,
  fixedRow,
  heading,
  headingOnDark,
  icon,
  labelled,
  lines,
  listRow,
  nameText,
  note,
  onDark,
  part,
  rankList,
  rankPlace,
  reddot,
  rewardList,
  roundButton,
  screen,
  sign,
  tabs,
  windowFrame,
} from "./VQCommon";
import { claimRow, placeRow } from "./VQCommon/rewardRows";
import { turning } from "./VQCommon/showcase";
import { deck, standScreen } from "./VQEquip/frames";

const PACKAGE = "VQLadderBattle";

/**
 * The unlit star stays underneath and `lit` covers it only at `m_light` 1, so a change of state
 * moves nothing in the row. `m_t_light` only animates `lit` and does not set `m_light`: the page
 * must already be 1 for the drop from 2.6 times the size to be seen. The label `go` at 0.2 is a
 * point in that run for code to act on.
 */
const LadderStar = component(
  PACKAGE,
  "LadderStar",
  stack(
    { width: 76, height: 76 },
    {
      empty: sign("starEmpty", 70),
      lit: sign("star", 70, { pivot: 0.5 }).shownOn("m_light", 1),
      m_light: controller(2),
      m_t_light: transition([
        { target: "lit", duration: 0.34, from: { scale: 2.6, alpha: 0 }, ease: "backOut" },
        { at: 0.2, label: "go" },
      ]),
    },
  ),
);
export type LadderStar = UI<typeof LadderStar>;

/**
 * Stands on both sides of the versus overlay, as `m_own` and `m_rival`. The name, grade, icon and
 * detail start empty, so both copies must be filled before the overlay shows. The figure's holder
 * has a fixed 300 by 340 box, which keeps the name below it in place whatever is put in.
 */
const Climber = component(
  PACKAGE,
  "Climber",
  column(
    { width: 420, gap: 10 },
    {
      m_pos: holder({ width: 300, height: 340 }),
      m_name: nameText("", { maxWidth: 400, maxHeight: 64, fontSize: 44 }),
      grade: row({ gap: 10 }, { m_icon: icon("", 64), m_grade: headingOnDark("") }),
      m_detail: bodyOnDark("", { maxWidth: 400 }),
    },
  ),
);
export type Climber = UI<typeof Climber>;

/**
 * `m_state` decides between two layers. At `idle` the ladder's foot and the deck are in view; at
 * `searching` and `found` the full-size `m_versus` comes over them. `m_t_found` pops `sides` in
 * but does not change the page, so code has to set `found` and play it. Positions in `place` are
 * fixed numbers that depend on one another: the hero and its shadow share the point 540, 1310, and
 * the plaque ends at 1360 + 286 = 1646, 30 above the row at 1676. Moving one means moving its
 * neighbours.
 */
export const UI_VQLadderMatchView = component(
  PACKAGE,
  "VQLadderMatchView",
  standScreen("天梯", "dynamic/ui/uibg/ladder-tower.jpg", {
    place: group(
      { centerX: 0, top: 0, width: 1080, height: 2160 },
      {
        season: row(
          { x: 36, y: 190, gap: 16 },
          { m_time: countdown("本季还剩 {time}", { on: "scene" }) },
        ),
        m_btn_reward: entrance("奖励", "gift", 118, { x: 34, y: 300 }),
        m_btn_rank: entrance("排行", "ranking", 118, { x: 34, y: 490 }),
        m_btn_shop: entrance("商店", "shop", 118, { x: 928, y: 490 }),
        m_btn_formation: entrance("布阵", "team", 118, { x: 928, y: 680 }),
        shadow: footShadow(540, 1310, 250),
        m_hero: holder({ x: 540, y: 1310 }),
        standing: group(
          { x: 50, y: 1360, width: 980, height: 286 },
          {
            ground: part("plaque", { inset: 0 }),
            m_icon: icon("", 230, { x: 22, y: 26 }),
            words: column(
              { x: 266, y: 40, align: "start", gap: 6 },
              {
                title: row(
                  { gap: 18 },
                  { m_name: nameText("", { fontSize: 52 }), m_exp: chip("", "dark") },
                ),
                m_stars: list(LadderStar, { layout: "row", gap: 4, scroll: false }),
                m_rank: caption("", { color: onDark.value, fontSize: 34 }),
              },
            ),
            first: column(
              { right: 36, centerY: 0, gap: 8 },
              {
                m_firstName: caption("", { fontSize: 30 }),
                m_firstRewards: rewardList({ side: 80, gap: 8 }),
                m_btn_first: button("领取", { size: "row", width: 190 }, { m_red: reddot() }),
              },
            ),
          },
        ),
        free: row(
          { centerX: 0, y: 1676, gap: 18 },
          {
            m_free: headingOnDark("", { color: onDark.value }),
            m_recover: bodyOnDark(""),
            m_btn_buy: roundButton("add", 84),
          },
        ),
        m_btn_match: button("找个对手", { size: "main", centerX: 0, y: 1782 }),
      },
    ),
    deck: deck({}),
    m_versus: group(
      { inset: 0, opaque: true },
      {
        shade: dim(0.86),
        sides: row(
          { centerX: 0, centerY: -120, gap: 20 },
          { m_own: Climber, against: sign("arena", 150), m_rival: Climber },
        ),
        m_words: headingOnDark("", { centerX: 0, centerY: 330 }),
      },
    ).shownOn("m_state", "searching", "found"),
    m_state: controller("idle", "searching", "found"),
    m_t_found: transition([
      { target: "sides", duration: 0.3, from: { scale: 0.7, alpha: 0 }, ease: "backOut" },
    ]),
  }),
);
export type UI_VQLadderMatchView = UI<typeof UI_VQLadderMatchView>;

/**
 * The row's look follows `m_state`: 1 gives `new`, 2 gives `done`, and 0 has no entry, so it keeps
 * the plain look. The words in braces are slots to fill; with `now` 3 and `total` 10 the progress
 * reads 3/10.
 */
const WeekRow = component(
  PACKAGE,
  "WeekRow",
  claimRow(
    { follows: { m_state: { 1: "new", 2: "done" } } },
    { m_title: heading("本周打满{target}场"), m_progress: note("{now}/{total}") },
    { m_state: controller(3) },
  ),
);
export type WeekRow = UI<typeof WeekRow>;

/**
 * The grade has a fixed width of 130, so the rewards start at the same place in each row however
 * long the grade's name is. The rewards may take up to 560.
 */
const GradeRow = component(
  PACKAGE,
  "GradeRow",
  listRow(
    { height: 150, gap: 20 },
    {
      m_icon: icon("", 116),
      m_grade: heading("", { width: 130 }),
      m_rewards: rewardList({ side: 104, maxWidth: 560 }),
      /** The first three, then all others. */
      m_style: controller(4),
    },
  ),
);
export type GradeRow = UI<typeof GradeRow>;

const PlaceRow = component(PACKAGE, "PlaceRow", placeRow());
export type PlaceRow = UI<typeof PlaceRow>;

/**
 * Shared by the three lists of the reward window so that their rows line up when the tab changes.
 * The inset of -6 and the padding of 6 cancel out: rows keep the full width, while the list's edge
 * lies 6 further out and leaves room for what overhangs a row.
 */
const rows = { inset: -6, padding: 6, gap: 14 } as const;

/**
 * The page of `m_c1` picks the list and the player's own row together: 0 shows the weeks alone, 1
 * the grades with `m_ownIcon`, 2 the places with `ownPlace`. The own row is left out at 0, and the
 * middle stack grows into what remains. The badge keeps its 150 by 130 box on both pages, so the
 * words beside it do not shift. `m_rankStyle` counts from 0: a second place is 1, a tenth is 3,
 * and no place at all is 4.
 */
export const UI_VQLadderBattleRewardView = component(
  PACKAGE,
  "VQLadderBattleRewardView",
  windowFrame(
    { title: "天梯奖励" },
    {
      tabs: tabs("m_c1", { m_tab0: "每周参与", m_tab1: "段位", m_tab2: "名次" }),
      m_words: note(""),
      middle: stack(
        { fillX: true, grow: 1 },
        {
          m_weeks: list(WeekRow, rows).shownOn("m_c1", 0),
          m_grades: list(GradeRow, rows).shownOn("m_c1", 1),
          m_places: list(PlaceRow, rows).shownOn("m_c1", 2),
        },
      ),
      m_own: fixedRow(
        { height: 164, state: "selected" },
        {
          badge: stack(
            { width: 150, height: 130 },
            {
              m_ownIcon: icon("", 120).shownOn("m_c1", 1),
              ownPlace: rankPlace({ width: 150 }).shownOn("m_c1", 2),
            },
          ),
          words: lines({ m_ownName: heading(""), m_ownDetail: note("按现在的位置") }),
          m_ownRewards: rewardList({ side: 104 }),
          /** Of the place: the first three, others, none. */
          m_rankStyle: controller(5),
        },
      ).shownOn("m_c1", 1, 2),
    },
  ),
);
export type UI_VQLadderBattleRewardView = UI<typeof UI_VQLadderBattleRewardView>;

/**
 * The whole body is `rankList`; this window supplies just the title of the score column and the
 * two lines for an empty ranking.
 */
export const UI_VQLadderRankView = component(
  PACKAGE,
  "VQLadderRankView",
  windowFrame(
    { title: "天梯榜" },
    { m_ranks: rankList({ scoreTitle: "积分", empty: ["梯子上还没人", "第一级留给你"] }) },
  ),
);
export type UI_VQLadderRankView = UI<typeof UI_VQLadderRankView>;

/**
 * `m_result` picks the banner, and the rays show for `won` alone. `m_up` is tied to no controller,
 * so code must show or hide it for each match. The opening plays by itself, so the result and
 * texts should be in place by the time the view appears. It animates `band`, the parent of both
 * banners, so one tween serves either result; with the pivot at 0.5 the band opens from its middle
 * line. Transitions and `turning` find their targets by key, so renaming `band`, `grade`, `prize`
 * or `rays` means changing those strings too.
 */
export const UI_VQLadderSettlementView = component(
  PACKAGE,
  "VQLadderSettlementView",
  screen({
    m_mask: dim(0.92),
    rays: part("rays", { centerX: 0, centerY: -330, pivot: 0.5, touchable: false }).shownOn(
      "m_result",
      "won",
    ),
    band: stack(
      { left: 0, right: 0, height: 160, pivot: 0.5, touchable: false, centerY: -640 },
      {
        won: banner("胜利", "win").shownOn("m_result", "won"),
        lost: banner("惜败", "lose").shownOn("m_result", "lost"),
      },
    ),
    grade: column(
      { centerX: 0, centerY: -260, gap: 14 },
      {
        m_icon: icon("", 320),
        m_name: nameText("", { fontSize: 64 }),
        m_stars: list(LadderStar, { layout: "row", gap: 8, scroll: false }),
        points: row({ gap: 18 }, { m_exp: headingOnDark(""), m_change: headingOnDark("") }),
      },
    ),
    m_up: labelled("plaque", "升段了", { centerX: 0, centerY: 90, minWidth: 260, height: 76 }),
    m_rival: bodyOnDark("", { centerX: 0, centerY: 170 }),
    prize: column(
      { centerX: 0, centerY: 330, gap: 12 },
      { m_rewards: rewardList({ side: 144, gap: 16 }) },
    ),
    foot: buttonRow(
      {
        m_btn_exit: button("回到梯下", { kind: "blue", size: "pair" }),
        m_btn_again: button("再来一场", { size: "pair" }),
      },
      { centerX: 0, centerY: 600, fillX: false },
    ),
    m_result: controller("won", "lost"),
    turn: turning("rays"),
    m_t0: transition(
      [
        { target: "band", duration: 0.22, from: { scaleY: 0, alpha: 0 }, ease: "backOut" },
        { target: "grade", duration: 0.3, from: { scale: 0.6, alpha: 0 }, ease: "backOut" },
        { target: "prize", at: 0.2, duration: 0.25, from: { alpha: 0, offsetY: 40 } },
      ],
      { autoPlay: true },
    ),
  }),
);
export type UI_VQLadderSettlementView = UI<typeof UI_VQLadderSettlementView>;

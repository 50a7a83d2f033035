/*
 * Lays out the season's windows and pages: a yard of seven places, the pass, packs and login
 * gifts, the score with its branches and shelf, medals, trial tasks, rules, fund and book. The
 * layouts hold places, sizes and fixed words; most values start empty and are written from outside
 * through the member names. Pages that look alike are built by shared helpers for the paper, the
 * task list and the score's foot, so a change in a helper reaches several of them. Controllers are
 * tied to parts by name, and a name counts within its own component: m_c1 means something
 * different in nearly every one.
 */
import { seasonTerraces } from "../../../../art/scenes/places/seasonYard";
import {
  type BoxOptions,
  column,
  type Common,
  component,
  controller,
  grid,
  group,
  holder,
  list,
  loader,
  type Members,
  row,
  shape,
  spacer,
  stack,
  type UI,
  UIButton,
} from "../../../../engine";
import { activityStage, ActivityRow, DECK } from "../VQActivity";
import {
  body,
  button,
  caption,
  chip,
  claimButton,
  colours,
  cost,
  countedRows,
  dialogFrame,
  emptyList,
  goalKnot,
  heading,
  icon,
  inset,
  itemCell,
  labelled,
  lines,
  listRow,
  note,
  pageSheet,
  pageTitle,
  paragraph,
  part,
  progressBar,
  purchaseButton,
  reddot,
  rewardList,
  roundButton,
  screen,
  sectionTitle,
  separator,
  sign,
  tabs,
  windowFrame,
} from "../VQCommon";
import { steadyPicture } from "../VQCommon/steadyPicture";
import { levelPurchase, passTrack, trackPurchase } from "../VQPassTrack";

const PACKAGE = "VQSeason";

/** The season's picture with its name, and `members` on paper below. */
const seasonPage = <D extends Members>(members: D, top = 640, box: BoxOptions = {}) =>
  activityStage({
    paper: pageSheet({ top, height: undefined as never, gap: 16, ...box } as BoxOptions, {
      ...members,
      overDeck: spacer(DECK - 40),
    }),
  });

/**
 * `options` is spread last, so a caller can undo the width. Both callers do: they give an inset
 * and `width: undefined`, since a width of 936 beside an inset would fix the same measure twice.
 */
const taskList = (options: Common = {}) =>
  list(ActivityRow, { width: 936, padding: 6, gap: 14, virtual: true, ...options });

// The yard, from which everything of the season is reached.

const [SPOT_WIDTH, SPOT_HEIGHT] = [400, 260];

/**
 * There is no ground: the pressed area is a piece of the yard's picture, and only the plaque is
 * drawn over it. `opaque` lets the whole 400 by 260 take the touch. The dot is placed for the
 * shortest plaque: 210 wide and centred, it ends 95 from the right edge, and the dot begins at 86.
 * A long title makes the plaque wider and does not move the dot.
 */
const Spot = component(
  PACKAGE,
  "Spot",
  group(
    { width: SPOT_WIDTH, height: SPOT_HEIGHT, opaque: true },
    {
      m_title: labelled("plaque", "", { centerX: 0, bottom: 0, minWidth: 210, height: 70 }),
      m_red: reddot().with({ right: 86, top: 180 }),
    },
  ),
  UIButton,
);

/**
 * The places of the buttons come from the same terraces as the scene, so a terrace that is moved
 * takes its button with it. The index is the order in seasonTerraces, and the titles are matched
 * to it by hand in the yard.
 */
const spot = (index: number, title: string) => {
  // The yard asks for 0 to 6. With fewer than seven terraces this line would throw while the
  // module loads, since undefined cannot be taken apart.
  const { x, y } = seasonTerraces[index];
  // x is the middle of the terrace, and the button reaches 120 below its y. A terrace at (540,
  // 900) gives x 340 and y 760, and the lower edge lies at 1020. This holds as long as the yard
  // keeps the scene's own measure and is not scaled.
  return Spot.with({ title, x: x - SPOT_WIDTH / 2, y: y - SPOT_HEIGHT + 120 });
};

/**
 * Three of them with two gaps of 18 take 3 * 296 + 36 = 924, the width of the score block above.
 * The title is given where the button is placed; the points start empty. The ground has an inset
 * and so takes no place in the column.
 */
const KindButton = component(
  PACKAGE,
  "KindButton",
  column(
    { width: 296, height: 132, gap: 4, padding: [12, 10] },
    {
      ground: part("plainButton", { inset: 0 }),
      m_title: heading(""),
      m_points: note(""),
      m_red: reddot(),
    },
  ),
  UIButton,
);

/** `m_c1` of the score block: on its way, a goal is reached, all are claimed. */
export const UI_VQSeasonScoreOverviewView = component(
  PACKAGE,
  "VQSeasonScoreOverviewView",
  screen({
    m_bg: steadyPicture("dynamic/ui/uibg/season-1.jpg", { fromTop: true }),
    m_name: pageTitle("", { left: 36, top: 156 }),
    m_timeBar: chip("", "dark", { left: 36, top: 240, height: 52 }),
    m_btn_info: roundButton("info", 84, { right: 30, top: 156 }),
    m_yard: group(
      { centerX: 0, top: 0, width: 1080, height: 2160 },
      {
        m_btn_pass: spot(0, "通行证"),
        m_btn_trial: spot(1, "试炼"),
        m_btn_medal: spot(2, "勋章"),
        m_btn_book: spot(3, "岚墟诀"),
        m_btn_gift: spot(4, "赛季礼"),
        m_btn_days: spot(5, "登录礼"),
        m_btn_fund: spot(6, "基金"),
      },
    ),
    sheet: pageSheet(
      { height: 586, gap: 14 },
      {
        m_score: row(
          { width: 924, height: 150, gap: 20, opaque: true },
          {
            points: column(
              { grow: 1, align: "start", gap: 10 },
              {
                head: row(
                  { gap: 14 },
                  {
                    m_total: heading("总分 0"),
                    m_rank: chip("未上榜", "azure", { height: 50 }),
                    m_btn_rewards: roundButton("info", 64),
                  },
                ),
                m_bar: progressBar("gold", { width: 600, height: 40 }),
              },
            ),
            m_reward: itemCell(128),
            m_state: chip("", "gold", { height: 56, width: 130 }).on("m_c1", {
              1: { title: "领取" },
              2: { title: "领完了" },
            }),
          },
        ),
        kinds: row(
          { gap: 18 },
          {
            m_btn_play: KindButton.with({ title: "玩法分" }),
            m_btn_growth: KindButton.with({ title: "成长分" }),
            m_btn_shelf: KindButton.with({ title: "藏品分" }),
          },
        ),
        overDeck: spacer(DECK - 40),
      },
    ),
    deck: row(
      { left: 0, right: 0, bottom: 0, height: DECK, padding: [16, 30, 0, 30] },
      {
        deckGround: part("bottomBar", { inset: 0, bleed: "bottom" }),
        m_btn_back: roundButton("back"),
      },
    ),
    m_c1: controller(3),
  }),
);
export type UI_VQSeasonScoreOverviewView = UI<typeof UI_VQSeasonScoreOverviewView>;

// The pass.

export const UI_VQSeasonBattlePassView = component(
  PACKAGE,
  "VQSeasonBattlePassView",
  activityStage({
    // The paper begins higher than the picture expects: what it leaves of the people is dimmed.
    veil: shape("#08151ECC", { left: 0, right: 0, top: 310, height: 180 }),
    level: row(
      { left: 36, top: 330, gap: 14 },
      {
        m_level: labelled("levelTag", "0级", { height: 60, fontSize: 38 }),
        m_exp: progressBar("gold", { width: 420, height: 40 }),
        m_btn_level: button("买等级", { kind: "blue", size: "row" }),
      },
    ),
    sheet: part("sheet", { left: 0, right: 0, top: 470, bottom: 0, bleed: "bottom" }),
    tabs: group(
      { centerX: 0, top: 500, width: 924, height: 110 },
      { pages: tabs("m_tab", { m_tab_levels: "等级", m_tab_tasks: "任务" }) },
    ),
    levels: passTrack({ top: 630, bottom: DECK }).shownOn("m_tab", 0),
    tasks: stack(
      { centerX: 0, top: 630, bottom: DECK, width: 936 },
      { m_tasks: taskList({ inset: 0, width: undefined }) },
    ).shownOn("m_tab", 1),
  }),
);
export type UI_VQSeasonBattlePassView = UI<typeof UI_VQSeasonBattlePassView>;

/**
 * The whole dialog comes from trackPurchase and only the title is the season's own, so a change to
 * its look belongs there and touches whatever else is built with it.
 */
export const UI_VQSeasonBattlePassPurchaseView = component(
  PACKAGE,
  "VQSeasonBattlePassPurchaseView",
  trackPurchase("赛季通行证"),
);

/**
 * Built with no arguments, so nothing in it is particular to the season until it is filled.
 */
export const UI_VQSeasonBattlePassLevelPurchaseView = component(
  PACKAGE,
  "VQSeasonBattlePassLevelPurchaseView",
  levelPurchase(),
);

// The packs.

const PackCell = component(
  PACKAGE,
  "PackCell",
  column(
    { width: 216, height: 258, gap: 6, padding: [12, 8] },
    {
      paper: part("row", { inset: 0 }).on("m_c1", {
        1: { state: "selected" },
        2: { state: "done" },
      }),
      m_title: note(""),
      m_item: itemCell(124),
      m_extra: note(""),
      m_red: reddot(),
      /** Still closed, to be opened, opened. */
      m_c1: controller(3),
    },
  ),
  UIButton,
);
/**
 * The same cell serves the season's gift packs and the login days, and in both m_c1 runs from
 * closed over ready to opened.
 */
export type PackCell = UI<typeof PackCell>;

/**
 * Two rows of packs lie one above the other, each with its own list, so the data has to be divided
 * before it is handed over. `rest` takes the spare height and keeps the purchase button at the
 * foot of the paper, whatever the lists need. The discount chip, the free gift and the purchase
 * button hang on no controller: once the packs are bought, the filling code has to hide or change
 * them itself.
 */
export const UI_VQSeasonGiftView = component(
  PACKAGE,
  "VQSeasonGiftView",
  seasonPage({
    head: row(
      { width: 924, height: 130, gap: 20 },
      {
        words: lines({ title: heading("赛季礼包"), m_count: note("买下后一天拆一份") }),
        m_discount: chip("", "red", { height: 56 }),
        m_btn_free: button("见面礼", { kind: "secondary", size: "row" }, { m_red: reddot() }),
      },
    ),
    line: separator(),
    m_list1: list(PackCell, { layout: "row", gap: 14, padding: 6 }),
    m_list2: list(PackCell, { layout: "row", gap: 14, padding: 6 }),
    rest: spacer(),
    m_btn_buy: purchaseButton({ size: "main" }),
  }),
);
export type UI_VQSeasonGiftView = UI<typeof UI_VQSeasonGiftView>;

// The score's pages.

/** One branch: its sign and name, what comes next, and its points. */
const BranchCard = component(
  PACKAGE,
  "BranchCard",
  row(
    { width: 452, height: 170, gap: 16, padding: [0, 18] },
    {
      paper: part("row", { inset: 0 }),
      m_icon: icon("", 96),
      words: column(
        { grow: 1, align: "start", gap: 4 },
        {
          m_art: heading("", { maxWidth: 300 }),
          m_title: note("", { maxWidth: 300 }),
          m_value: body("", { color: "#B85A04" }),
        },
      ),
    },
  ),
);
export type BranchCard = UI<typeof BranchCard>;

/**
 * A function and not a constant, so each page that spreads it gets members of its own. The play,
 * growth and collection pages all end with it, and code that fills the foot can use the same names
 * for all three. A page must not use one of these names for something else: the foot is spread
 * last and would replace it. m_btn_info has a left and a negative top, so it is set beside the
 * column's flow and rises above it.
 */
const scoreFoot = () => ({
  m_level: heading("", { margin: [10, 0, 0, 0] }),
  m_bar: progressBar("gold", { width: 860, height: 40 }),
  m_effect: note(""),
  m_list: rewardList({ side: 128, maxWidth: 900 }),
  m_btn_get: claimButton({ size: "middle" }),
  m_btn_info: roundButton("info", 88, { left: 10, top: -36 }),
});

/** An item for each branch, by its number. */
const branchPage = (title: string) =>
  windowFrame(
    { title, height: 1320 },
    {
      items: grid(
        { columns: 2, gap: 20, lineGap: 16 },
        {
          m_item1: BranchCard,
          m_item2: BranchCard,
          m_item3: BranchCard,
          m_item4: BranchCard,
          m_item5: BranchCard,
          m_item6: BranchCard,
        },
      ),
      rest: spacer(),
      line: separator(),
      ...scoreFoot(),
    },
  );

/**
 * Two cards and their gap take 2 * 452 + 20 = 924. The six cards are numbered from 1, not from 0
 * as the medals are, and all six are laid out whether or not there is a branch for each; a spare
 * one must be hidden.
 */
export const UI_VQSeasonGamePlayScoreView = component(
  PACKAGE,
  "VQSeasonGamePlayScoreView",
  branchPage("玩法分"),
);
export type UI_VQSeasonGamePlayScoreView = UI<typeof UI_VQSeasonGamePlayScoreView>;

/**
 * Only the title and the component's name differ from the play score: both come from branchPage
 * and have the same members, so one routine can fill either.
 */
export const UI_VQSeasonGrowthScoreView = component(
  PACKAGE,
  "VQSeasonGrowthScoreView",
  branchPage("成长分"),
);

/**
 * The side of one place on the shelf, and the measure for everything laid on it. The drawn part is
 * inset by 3, so a cell shows 110 and neighbours stand 6 apart without a gap in the list.
 */
const GRID = 116;

/** A place of the shelf: 0 locked, 3 open. */
const DeckCell = component(
  PACKAGE,
  "DeckCell",
  group(
    { width: GRID, height: GRID },
    {
      open: part("emptyCell", { inset: 3 }).shownOn("m_c1", 3),
      locked: part("emptyCell", { inset: 3, state: "disabled" }).shownOn("m_c1", 0),
      m_c1: controller(4),
    },
  ),
);
/**
 * Pages 1 and 2 of m_c1 have no part bound to them, so a cell on one of these shows nothing.
 */
export type DeckCell = UI<typeof DeckCell>;

/**
 * m_grid starts as a single cell with one column. The filling code must set the columns and the
 * group's size to those of the shelf. m_cells and m_things share the origin, so a thing in column
 * 2 and row 1, counted from 0, belongs at x 232 and y 116. Six rows take 696 and fit the shelf's
 * 700, while seven take 812 and need a smaller scale; the pivot of 0.5 makes the grid shrink round
 * its middle. m_empty is bound to nothing and has to be hidden when things are present.
 */
export const UI_VQSeasonCollectionScoreView = component(
  PACKAGE,
  "VQSeasonCollectionScoreView",
  windowFrame(
    { title: "藏品分", height: 1500 },
    {
      m_preset: heading("展架"),
      shelf: inset(
        { layout: "stack", height: 700 },
        {
          m_grid: group(
            { width: GRID, height: GRID, pivot: 0.5 },
            {
              m_cells: list(DeckCell, { layout: "flow", columns: 1, x: 0, y: 0, scroll: false }),
              m_things: holder({ inset: 0 }),
            },
          ),
          m_empty: emptyList("展架上还空着", "摆上藏品，这里就有分"),
        },
      ),
      rest: spacer(),
      ...scoreFoot(),
    },
  ),
);
export type UI_VQSeasonCollectionScoreView = UI<typeof UI_VQSeasonCollectionScoreView>;

/**
 * Both texts are fixed when the layout is built, and neither member is meant to be filled later.
 * The paragraph takes the full width, so it wraps with the dialog.
 */
const explained = (title: string, text: string) =>
  column(
    { fillX: true, align: "start", gap: 8 },
    { title: heading(title), text: paragraph(text, { fillX: true }) },
  );

/**
 * The words state rules of the game, such as five levels for each kind of score and a reset at the
 * season's end. They are written out here and not read from any data, so a change of those rules
 * has to be made in the text too. The dialog asks for no close button, which is why the hint tells
 * the player to tap outside it.
 */
export const UI_VQSeasonScoreRewardInfoView = component(
  PACKAGE,
  "VQSeasonScoreRewardInfoView",
  dialogFrame(
    { title: "积分有什么用", close: false },
    {
      list: column(
        { fillX: true, gap: 24 },
        {
          goals: explained(
            "总分过线",
            "三种分加在一起是总分。过一条线，领一份奖，前面没领的一并给。",
          ),
          levels: explained("分级加成", "每种分各有五级。升一级领一份奖，属性加到这一季结束。"),
          places: explained("季末座次", "最后一天早上按总分排座，奖励随信送到。"),
          next: explained("下一季", "分数清零，重新来过。岚墟诀翻过的页一直算数。"),
        },
      ),
      hint: note("点击空白处关闭"),
    },
  ),
);

// Medals.

const Badge = component(
  PACKAGE,
  "Badge",
  column(
    { width: 300, height: 256, gap: 8, padding: [10, 6], opaque: true },
    {
      medal: stack(
        { width: 178, height: 178 },
        {
          light: part("light", { inset: -40 }).shownOn("m_c1", 1),
          ring: shape("#FFE08A", { inset: -10, radius: 99 }).shownOn("m_button", "selected"),
          plate: part("medal", { inset: 0 }),
          m_icon: loader("", { width: 146, height: 146 }),
          m_red: reddot(),
        },
      ),
      m_title: caption("", { maxWidth: 290, fontSize: 34 }),
      /** 1 once it is reached. */
      m_c1: controller(2),
      m_button: controller("up", "selected"),
    },
  ),
  UIButton,
);
export type Badge = UI<typeof Badge>;

/**
 * The index is both the page of m_tab and the number in m_item0 to m_item5. A seventh badge needs
 * a further page in the view's controller as well. Being selected and being reached are separate:
 * the ring follows m_button, the light follows m_c1.
 */
const badge = (index: number) => Badge.selects("m_tab", index);

/**
 * The wall is drawn from plain shapes and fitted to the grid by number. The first row of medals
 * runs from 678 to 934, and the shelf under it begins at 652 + 296 = 948; the second row runs from
 * 964 to 1220, with its shade at 1230. A new badge height or line gap means moving these shapes
 * too. The single paper below serves all six: nothing on it is bound to m_tab, so each change of
 * badge has to write title, text, bar, rewards and button anew.
 */
export const UI_VQSeasonBadgeView = component(
  PACKAGE,
  "VQSeasonBadgeView",
  activityStage({
    wall: group(
      { left: 22, right: 22, top: 652, height: 612 },
      {
        edge: shape(colours.ink, { inset: -7, radius: 41 }),
        frame: shape("#A8693C", { inset: 0, radius: 34 }),
        board: shape("#6B4630", { inset: 16, radius: 22 }),
        shade1: shape("#00000030", { left: 16, right: 16, top: 290, height: 10 }),
        shelf1: shape("#A8693C", { left: 16, right: 16, top: 296, height: 18 }),
        shade2: shape("#00000030", { left: 16, right: 16, top: 578, height: 10 }),
      },
    ),
    medals: grid(
      { centerX: 0, top: 678, columns: 3, gap: 24, lineGap: 30 },
      {
        m_item0: badge(0),
        m_item1: badge(1),
        m_item2: badge(2),
        m_item3: badge(3),
        m_item4: badge(4),
        m_item5: badge(5),
      },
    ),
    paper: pageSheet({ top: 1300, height: undefined as never, gap: 18 } as BoxOptions, {
      m_title: heading("", { fontSize: 48 }),
      m_desc: body("", { fillX: true, wrap: true, align: "center" }),
      m_bar: progressBar("gold", { width: 780, height: 44 }),
      m_list: rewardList({ side: 128, maxWidth: 900 }),
      m_btn: purchaseButton({ size: "main" }),
    }),
    m_tab: controller(6),
  }),
);
export type UI_VQSeasonBadgeView = UI<typeof UI_VQSeasonBadgeView>;

// Trial tasks.

const STEP = 118;
/**
 * Used to start a step's bar at the edge of the knot before. The previous centre lies at 59 - 118
 * = -59, half a knot further is -41, and that is what KNOT / 2 - STEP / 2 gives. The bar is 94
 * wide and ends at 53, just short of this step's centre at 59, where the knot covers it. This
 * works only while the steps stand side by side without a gap.
 */
const KNOT = 36;

/** A step of the score: its state, whether it is reached, whether it is a great one. */
const ScoreStep = component(
  PACKAGE,
  "ScoreStep",
  group(
    { width: STEP, height: 232 },
    {
      special: part("light", { centerX: 0, top: -10, width: 150, height: 150 }).shownOn("m_c3", 1),
      m_item: itemCell(108).with({ centerX: 0, top: 12 }),
      /** From the knot before to this one, which lies over its end. */
      m_bar: progressBar("gold", { x: KNOT / 2 - STEP / 2, y: 145, width: STEP - 24, height: 26 }),
      knot: goalKnot("m_c2", { centerX: 0, top: 136 }),
      m_score: note("", { centerX: 0, top: 182 }),
      m_red: reddot().with({ right: 0, top: 0 }),
      m_c1: controller(3),
      m_c2: controller(2),
      m_c3: controller(2),
    },
  ),
);
export type ScoreStep = UI<typeof ScoreStep>;

/**
 * The paper starts at 560, 80 higher than seasonPage's usual 640. Beside the total, 924 - 150 - 14
 * = 760 are left for the steps, so six of 118 are seen whole and a seventh in part, which shows
 * that the row can be moved. The four tabs share one task list, and it has to be refilled when
 * m_c1 turns. Its inset of -6 is made good by the padding of 6 from taskList.
 */
export const UI_VQSeasonTaskView = component(
  PACKAGE,
  "VQSeasonTaskView",
  seasonPage(
    {
      head: row(
        { width: 924, height: 240, gap: 14 },
        {
          total: column(
            { width: 150, gap: 4 },
            { cap: sign("achievement", 84), m_score: heading("0"), words: note("试炼分") },
          ),
          m_scoreList: list(ScoreStep, { layout: "row", grow: 1, height: 240, virtual: true }),
        },
      ),
      tabs: tabs("m_c1", {
        m_tab0: "探宝",
        m_tab1: "日常",
        m_tab2: "挑战",
        m_tab3: "往来",
      }),
      tasks: stack({ fillX: true, grow: 1 }, { m_list: taskList({ inset: -6, width: undefined }) }),
    },
    560,
  ),
);
export type UI_VQSeasonTaskView = UI<typeof UI_VQSeasonTaskView>;

// Rules.

const RuleText = component(
  PACKAGE,
  "RuleText",
  column(
    { width: 900, align: "start", gap: 10, padding: [10, 0] },
    { m_title: sectionTitle(""), m_text: paragraph("", { width: 900 }) },
  ),
);
/**
 * Heads a table of three columns: 260 and 340 are fixed and the middle one grows into the
 * remaining 300. The last is set to the right, where RuleLine and RuleReward have their closing
 * column.
 */
const RuleHead = component(
  PACKAGE,
  "RuleHead",
  column(
    { width: 900, gap: 10, padding: [10, 0, 0, 0] },
    {
      m_title: sectionTitle(""),
      heads: row(
        { width: 900 },
        {
          m_head1: heading("", { width: 260 }),
          m_head2: heading("", { grow: 1 }),
          m_head3: heading("", { width: 340, align: "right" }),
        },
      ),
    },
  ),
);
/**
 * The second text has a fixed 200 at the right, so the values of successive lines stand in one
 * column, and the first gets the other 700. The height is a minimum, which lets a line grow with
 * its text.
 */
const RuleLine = component(
  PACKAGE,
  "RuleLine",
  row(
    { width: 900, minHeight: 60 },
    { m_text1: body("", { grow: 1 }), m_text2: body("", { width: 200, align: "right" }) },
  ),
);
/**
 * Of the 860 inside the padding, the first text takes 230 and the rewards at most 400, so about
 * 230 remain for the note even when the rewards are many.
 */
const RuleReward = component(
  PACKAGE,
  "RuleReward",
  listRow(
    { width: 900, height: 130, padding: [0, 20] },
    {
      m_text1: heading("", { width: 230 }),
      m_text2: note("", { grow: 1 }),
      m_list: rewardList({ side: 96, maxWidth: 400 }),
    },
  ),
);
/**
 * The four kinds of row under their names, for code outside that has to say which kind an entry
 * uses. A new kind must be added in three places: here, in RuleCell, and in the array of m_list in
 * UI_VQSeasonRuleAllView.
 */
export const ruleRows = { RuleText, RuleHead, RuleLine, RuleReward };
/**
 * No member is common to all four: m_title is in the text and the head, m_text1 in the line and
 * the reward. Code that is handed a RuleCell must therefore find out the kind before it writes.
 */
export type RuleCell = UI<typeof RuleText | typeof RuleHead | typeof RuleLine | typeof RuleReward>;

/**
 * All rules, headings, lines and rewards run in one list, in the order of the data, so a table is
 * simply a RuleHead followed by its rows. countedRows is spread first, and the padding, gap and
 * virtual given after it win where both set the same option.
 */
export const UI_VQSeasonRuleAllView = component(
  PACKAGE,
  "VQSeasonRuleAllView",
  windowFrame(
    { title: "赛季说明", minHeight: 480 },
    {
      rules: stack(
        { fillX: true, grow: 1 },
        {
          m_list: list([RuleText, RuleHead, RuleLine, RuleReward], {
            ...countedRows,
            padding: [6, 18],
            gap: 10,
            virtual: true,
          }),
        },
      ),
    },
  ),
);
export type UI_VQSeasonRuleAllView = UI<typeof UI_VQSeasonRuleAllView>;

// The fund, the days' gifts and the skill book.

export const UI_VQSeasonFundView = component(
  PACKAGE,
  "VQSeasonFundView",
  activityStage({
    sheet: part("sheet", { left: 0, right: 0, top: 640, bottom: 0, bleed: "bottom" }),
    m_days: labelled("levelTag", "", { left: 36, top: 330, height: 60, fontSize: 38 }),
    track: passTrack({ top: 680, bottom: DECK }),
  }),
);
export type UI_VQSeasonFundView = UI<typeof UI_VQSeasonFundView>;

/**
 * Four cells with their gaps and padding take 4 * 216 + 3 * 14 + 12 = 918 of the 936, so a fifth
 * column would not fit. The list grows to fill the paper below the heading.
 */
export const UI_VQSeasonLoginDayView = component(
  PACKAGE,
  "VQSeasonLoginDayView",
  seasonPage({
    m_days: heading("来了0天", { margin: [0, 0, 10, 0] }),
    m_list: list(PackCell, {
      layout: "flow",
      columns: 4,
      gap: 14,
      lineGap: 12,
      padding: 6,
      width: 936,
      grow: 1,
    }),
  }),
);
export type UI_VQSeasonLoginDayView = UI<typeof UI_VQSeasonLoginDayView>;

/**
 * The book is built round its fold, which covers 476 to 484: the picture ends at 16 + 452 = 468
 * and the right column begins at 960 - 16 - 440 = 504. The book starts 140 above the desk, and the
 * paper, from 1440 on, covers the desk's last 36. BookLine is made in place, since no other list
 * uses it; m_next stands apart from m_value so that the gain can have its own colour. m_cost,
 * m_btn_up and m_full are bound to no controller: when the last page is turned, the filling code
 * must swap the first two for the note.
 */
export const UI_VQSeasonBookView = component(
  PACKAGE,
  "VQSeasonBookView",
  activityStage({
    desk: shape("#5C3A28", { left: 0, right: 0, top: 816, height: 660 }),
    deskEdge: shape(colours.ink, { left: 0, right: 0, top: 810, height: 7 }),
    book: group(
      { centerX: 0, top: 676, width: 960, height: 700 },
      {
        edge: shape(colours.ink, { inset: -25, radius: 37 }),
        cover: shape("#A8693C", { inset: -18, radius: 30 }),
        leaf: shape("#FFF6DC", { inset: 0, radius: 18 }),
        m_pic: loader("", { left: 16, top: 16, width: 452, height: 668, fill: "cover" }),
        fold: shape("#D9B98A", { centerX: 0, top: 0, width: 8, height: 700 }),
        m_page: labelled("plaque", "", { left: 92, bottom: 40, width: 300, height: 84 }),
        right: column(
          { right: 16, top: 30, width: 440, height: 640, gap: 18, align: "stretch" },
          {
            title: sectionTitle("翻到这页"),
            m_props: list(
              component(
                PACKAGE,
                "BookLine",
                row(
                  { width: 430, height: 62 },
                  {
                    m_title: body("", { grow: 1 }),
                    m_value: body("", { color: "#8A5A2A" }),
                    m_next: body("", { color: "#2F7D2C", margin: [0, 0, 0, 14] }),
                  },
                ),
              ),
              { width: 440, gap: 6, scroll: false },
            ),
            m_privilege: paragraph("", { width: 430 }),
          },
        ),
      },
    ),
    paper: pageSheet({ top: 1440, height: undefined as never, gap: 30 } as BoxOptions, {
      m_cost: cost({ cells: 144 }),
      m_btn_up: button("翻一页", { size: "main" }, { m_red: reddot() }),
      m_full: note("书翻完了，往后的点数去招灵那儿换"),
    }),
  }),
);
export type UI_VQSeasonBookView = UI<typeof UI_VQSeasonBookView>;

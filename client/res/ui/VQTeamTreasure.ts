/** The dungeons that are played in threes: the road to their gates, each land's lamp, and what it pays. */
import {
  column,
  component,
  controller,
  group,
  holder,
  list,
  loader,
  row,
  spacer,
  stack,
  transition,
  type UI,
  UIButton,
} from "../../../engine";
import {
  banner,
  button,
  buttonRow,
  caption,
  chip,
  chosenName,
  dialogFrame,
  emptyList,
  entrance,
  heading,
  inset,
  itemCell,
  labelled,
  lines,
  listRow,
  note,
  onDark,
  onPaper,
  paragraph,
  part,
  playerHead,
  rankPlace,
  reddot,
  rewardList,
  roundButton,
  screen,
  sign,
  tabs,
  windowFrame,
} from "./VQCommon";
import { claimRow } from "./VQCommon/rewardRows";
import { steadyPicture } from "./VQCommon/steadyPicture";
import { deck, sheetOverDeck } from "./VQEquip/frames";
import { currencyList } from "./VQMain/currency";

/**
 * Every component of this module is declared under this package name, together with a component
 * name that occurs only once here.
 */
const PACKAGE = "VQTeamTreasure";
/**
 * The lower edge of the scene and the upper edge of the sheet. The main view uses it as the height
 * of `place` and as the top of `sheet`, so the two meet without a gap. The lamp ends at 738 + 450
 * = 1188, which leaves 62 above the sheet; a smaller value soon brings the sheet over the lamp.
 */
const SHEET_TOP = 1250;

/** A grade by its page, the lowest first: the names of all are those of `VQTeamData.scoreName`. */
const gradeBadge = (height = 56) =>
  component(
    PACKAGE,
    "GradeBadge",
    stack(
      { height, minWidth: 96 },
      {
        grade0: chip("丁等", "dark", { height }).shownOn("m_c1", 0),
        grade1: chip("丙等", "azure", { height }).shownOn("m_c1", 1),
        grade2: chip("乙等", "jade", { height }).shownOn("m_c1", 2),
        grade3: chip("甲等", "gold", { height }).shownOn("m_c1", 3),
        m_c1: controller(4),
      },
    ),
  );

/** A land behind its gate. */
const LandGate = component(
  PACKAGE,
  "LandGate",
  group(
    { width: 980, height: 330, opaque: true },
    {
      window: group(
        { x: 62, y: 84, width: 856, height: 212, clipped: true },
        {
          m_icon: loader("", { inset: 0, fill: "cover" }),
          shade: part("light", { inset: 0, visible: false }),
          dark: part("strip", { inset: -20 }).shownOn("m_isOpen", 0),
        },
      ),
      frame: loader("dynamic/ui/team/gate.png", { inset: 0, touchable: false }),
      name: row(
        { x: 96, y: 212, gap: 14 },
        {
          m_name: labelled("plaque", "", { minWidth: 210, height: 72, fontSize: 38 }),
          m_grade: gradeBadge(52).shownOn("m_hasGrade", 1),
        },
      ),
      closed: column(
        { right: 100, y: 128, gap: 8, align: "end", touchable: false },
        {
          lock: sign("lock", 64),
          m_time: caption("", { fontSize: 34, color: onDark.value }).shownOn("m_dayGate", 0),
          m_gate: caption("先过{name}").shownOn("m_levelGate", 0),
        },
      ).shownOn("m_isOpen", 0),
      corner: stack(
        { right: 36, top: 62, width: 70, height: 70, touchable: false },
        { m_red: reddot() },
      ),
      /** 1: its day has come. */
      m_dayGate: controller(2),
      /** 1: the main level before it has been passed. */
      m_levelGate: controller(2),
      m_isOpen: controller(2),
      m_hasGrade: controller(2),
    },
  ),
  UIButton,
);
/**
 * Only this type leaves the module; the component of the same name is reached through the rows of
 * `m_list` in the menu. Whoever fills a gate sets `m_isOpen` first of all: the lock and both
 * reasons sit in one column that is seen on page 0 alone. Within it `m_dayGate` 0 shows the time
 * and `m_levelGate` 0 shows the level, so a gate that waits for both shows two lines under its
 * lock.
 */
export type LandGate = UI<typeof LandGate>;

/**
 * The menu of lands, a scrolling column of gates over one line of tickets. The distances at the
 * bottom belong together: the line stands 190 up and is 84 high, so it ends at 274, 16 below the
 * list that stops at 290. A gate is 980 wide, which is what the side margins of 50 leave of a
 * width of 1080. `m_times` swaps only the wording of the line; `m_btn_buy` is bound to no page, so
 * it stays when the count has run out.
 */
export const UI_VQTeamPlayMenuView = component(
  PACKAGE,
  "VQTeamPlayMenuView",
  group(
    { inset: 0 },
    {
      m_list: list(LandGate, {
        left: 50,
        right: 50,
        top: 176,
        bottom: 290,
        gap: 12,
        padding: [6, 0, 30, 0],
      }),
      tickets: row(
        { centerX: 0, bottom: 190, height: 84, gap: 20, padding: [0, 30] },
        {
          ground: part("strip", { inset: 0 }),
          sign: sign("tickets", 56),
          m_txt_ticket: caption("还能领奖 {have}/{max}", {
            fontSize: 38,
            color: onDark.value,
          }).shownOn("m_times", 1),
          none: caption("今天的领奖次数用完了", { fontSize: 36 }).shownOn("m_times", 0),
          m_btn_buy: roundButton("add", 68),
        },
      ),
      /** 0: nothing is left for today. */
      m_times: controller(2),
    },
  ),
);
export type UI_VQTeamPlayMenuView = UI<typeof UI_VQTeamPlayMenuView>;

/**
 * One line of what must be fulfilled before a lamp is lit, a row of `m_conditions` in the main
 * view. Both signs share a box of 44, though the open one is drawn at 36, so the text doesn't move
 * sideways when `m_met` turns from 0 to 1. Box, gap and the longest text take 44 + 14 + 780 = 838,
 * which fits the 860 of that list.
 */
const Condition = component(
  PACKAGE,
  "Condition",
  row(
    { height: 50, gap: 14 },
    {
      state: stack(
        { width: 44, height: 44 },
        {
          open: sign("minus", 36, { color: onPaper.second }).shownOn("m_met", 0),
          met: sign("tick", 44, { color: onPaper.gain }).shownOn("m_met", 1),
        },
      ),
      m_text: heading("", { fontSize: 36, maxWidth: 780 }),
      m_met: controller(2),
    },
  ),
);

/**
 * An entrance for the left column, at 92 instead of the 104 used on the right. The type of
 * `picture` is taken from `entrance` itself, so a picture name which that function doesn't accept
 * fails to compile here too. Inside, `caption` is the text passed in and hides the imported
 * function of that name.
 */
const ball = (caption: string, picture: Parameters<typeof entrance>[1]) =>
  entrance(caption, picture, 92);

/**
 * The scene of one land above a sheet that changes with `m_page`. Page 0 shows grade, rewards and
 * tickets, page 1 the search and its clock, page 2 the conditions and `m_btn_unlock`. The create
 * and match buttons are bound to pages 0 and 1, so they stay in place during a matching. `m_day`
 * matters on page 2 alone, because its text sits in the locked column. `m_doubleState` shows a
 * glow on 1, the taken chip on 2 and neither on 0. `m_panel_unlock` and `m_tip` start hidden and
 * have to be made visible by whoever uses them.
 */
export const UI_VQTeamMainView = component(
  PACKAGE,
  "VQTeamMainView",
  screen({
    m_bg: steadyPicture("", { fromTop: true }),
    place: group(
      { centerX: 0, top: 0, width: 1080, height: SHEET_TOP },
      {
        foes: group(
          { inset: 0, touchable: false },
          {
            // Farther off, so that his feet show above the lamp.
            m_foe1: loader("", { x: 450, y: 590, width: 180, height: 230, stands: true }),
            m_foe0: loader("", { x: 204, y: 780, width: 240, height: 300, stands: true }),
            m_foe2: loader("", { x: 636, y: 780, width: 240, height: 300, stands: true }),
          },
        ),
        m_lamp: loader("", { x: 370, y: 738, width: 340, height: 450, touchable: false }),
        m_name: labelled("plaque", "", {
          centerX: 0,
          y: 176,
          minWidth: 420,
          height: 84,
          fontSize: 44,
        }),
        balls: column(
          { x: 26, y: 470, gap: 60 },
          {
            m_ball0: ball("罗盘", "compass"),
            m_ball1: ball("幸运星", "luck"),
            m_ball2: ball("助战", "help"),
            m_ball3: ball("团友", "guild"),
          },
        ),
        ways: column(
          { right: 26, y: 470, gap: 60 },
          {
            m_btn_reward: entrance("首通礼", "gift", 104),
            m_btn_rank: entrance("首通榜", "ranking", 104),
            /** The day's compass. */
            m_double: stack(
              { width: 124, height: 124, opaque: true },
              {
                m_glow: part("light", { inset: -44, color: "#FFB25A", touchable: false }).shownOn(
                  "m_doubleState",
                  1,
                ),
                m_doubleItem: itemCell(120),
                m_doubleRed: reddot(),
                taken: chip("已领", "jade", { centerX: 0, bottom: -12, height: 44 }).shownOn(
                  "m_doubleState",
                  2,
                ),
              },
            ),
          },
        ),
      },
    ),
    sheet: sheetOverDeck(
      { top: SHEET_TOP, height: undefined },
      {
        tabs: tabs("m_c1", { m_tab0: "半盏", m_tab1: "一盏", m_tab2: "满盏", m_tab3: "长明" }),
        middle: stack(
          { fillX: true, grow: 1 },
          {
            open: column(
              { inset: 0, gap: 12, justify: "center" },
              {
                best: row(
                  { gap: 16, height: 58 },
                  {
                    m_best: heading("我的成绩"),
                    m_grade: gradeBadge(52).shownOn("m_hasGrade", 1),
                    none: note("还没走过").shownOn("m_hasGrade", 0),
                    gap: spacer(30),
                    m_aim: note("走到{grade}可得"),
                  },
                ),
                m_rewards: rewardList({ side: 112 }),
                tickets: row(
                  { gap: 14, height: 70 },
                  {
                    m_txt_ticket: heading("还能领奖 {have}/{max}", { fontSize: 38 }),
                    m_btn_ticket: roundButton("add", 64),
                  },
                ),
                m_txt_help: note("次数用完了也能来，帮别人走一趟"),
              },
            ).shownOn("m_page", 0),
            matching: column(
              { inset: 0, gap: 10, justify: "center" },
              {
                sign: sign("search", 96, { color: "#B98F52" }),
                m_txt_total: note("", { fontSize: 36 }),
                m_txt_time: heading("", { fontSize: 60 }),
              },
            ).shownOn("m_page", 1),
            locked: column(
              { inset: 0, gap: 8, justify: "center" },
              {
                title: heading("点亮这一盏"),
                m_conditions: list(Condition, { gap: 4, scroll: false, fillX: false, width: 860 }),
                m_txt_day: heading("", { fontSize: 38, color: onPaper.warning }).shownOn(
                  "m_day",
                  0,
                ),
              },
            ).shownOn("m_page", 2),
          },
        ),
        foot: stack(
          { fillX: true, height: 146 },
          {
            go: buttonRow({
              m_btn_create: button("创建队伍", { kind: "secondary", size: "pair" }),
              m_btn_match: button("匹配队伍", { size: "pair" }),
            }).shownOn("m_page", 0, 1),
            m_btn_unlock: button("点亮", { size: "main", centerX: 0, centerY: 0 }).shownOn(
              "m_page",
              2,
            ),
          },
        ),
      },
    ),
    m_top: currencyList(),
    deck: deck({}),
    m_panel_unlock: group(
      { inset: 0, visible: false, touchable: false },
      {
        light: part("light", { centerX: 0, y: 430, width: 1100, height: 1100, color: "#FFB25A" }),
        words: banner("点亮了", "reward", { width: 1080, centerX: 0, y: 560 }),
        m_ani_panel: transition([
          { target: "light", duration: 0.5, from: { scale: 0.3, alpha: 0 }, ease: "backOut" },
          { target: "words", duration: 0.3, from: { scale: 0.4, alpha: 0 }, ease: "backOut" },
        ]),
      },
    ),
    m_tip: column(
      { x: 0, y: 0, width: 460, gap: 14, padding: [24, 28], visible: false },
      {
        ground: part("tip", { inset: 0 }),
        m_tipWords: caption("", { fontSize: 34, wrap: true, width: 400 }),
        m_tipRewards: rewardList({ side: 96 }),
      },
    ),
    /** What the sheet shows: the dungeon, a matching, or its lock. */
    m_page: controller(3),
    /** 1: its day has come. */
    m_day: controller(2),
    m_hasGrade: controller(2),
    /** `DoubleTakeState` */
    m_doubleState: controller(3),
    m_ani_tab: transition([
      { target: "m_lamp", duration: 0.3, from: { scale: 0.86, alpha: 0.2 }, ease: "backOut" },
    ]),
    m_ani_unlock: transition([
      { target: "m_lamp", duration: 0.5, from: { scale: 0.4, alpha: 0 }, ease: "backOut" },
      { target: "m_lamp", at: 0.5, duration: 0.9, to: { alpha: 1 } },
    ]),
  }),
);
/**
 * Members whose names start with `m_` are reached directly on the view however deep they are
 * nested: `m_lamp` lies inside `place`, yet the view's own transitions target it by name. A nested
 * component keeps its members to itself, so the page of a grade badge is set on the `m_c1` of
 * `m_grade`, apart from the `m_c1` that the tabs of the view use. `m_ani_unlock` lasts 1.4
 * seconds: the lamp grows for 0.5, and the second step, which ends at full alpha, runs for another
 * 0.9.
 */
export type UI_VQTeamMainView = UI<typeof UI_VQTeamMainView>;

/**
 * A claimable row for one grade. The badge goes in as the third argument of `claimRow`, apart from
 * the two texts, and at 60 it is the tallest badge of this module. The title is held to a height
 * of 52, so a long one can't push the note down.
 */
const GradeRow = component(
  PACKAGE,
  "GradeRow",
  claimRow(
    {},
    { m_title: heading("", { maxHeight: 52 }), m_note: note("") },
    { m_grade: gradeBadge(60) },
  ),
);
export type GradeRow = UI<typeof GradeRow>;

/**
 * The rewards for a first clear, one row for each grade. `m_list` grows into whatever height the
 * heading and the note leave, so the window keeps its minimum of 700 even with few rows. The note
 * tells the player that the grade reached is claimed together with those before it, so one claim
 * may change several rows.
 */
export const UI_VQTeamPassRewardView = component(
  PACKAGE,
  "VQTeamPassRewardView",
  windowFrame(
    { title: "首通礼", minHeight: 700 },
    {
      m_name: heading(""),
      m_list: list(GradeRow, { width: 936, padding: 6, gap: 14, grow: 1 }),
      m_note: note("走到哪一等，哪一等和它前面的一起领"),
    },
  ),
);
export type UI_VQTeamPassRewardView = UI<typeof UI_VQTeamPassRewardView>;

/**
 * One team in the ranking. The three heads fill their row exactly, 3 × 84 + 2 × 6 = 264, and the
 * fixed width keeps the words of all rows on one line even if a head is hidden. Change the size of
 * a head and that width together. The title may wrap up to a height of 100 within the 190 of the
 * row.
 */
const TeamRow = component(
  PACKAGE,
  "TeamRow",
  listRow(
    { height: 190, gap: 18 },
    {
      place: rankPlace(),
      heads: row(
        { gap: 6, width: 264, justify: "start" },
        { m_head0: playerHead(84), m_head1: playerHead(84), m_head2: playerHead(84) },
      ),
      words: lines({
        m_title: heading("", { fontSize: 34, wrap: true, maxHeight: 100 }),
        m_time: note("开服{time}"),
      }),
      m_grade: gradeBadge(56),
    },
  ),
);
/**
 * The row type goes out under a different name than its component, so a search for `TeamRow`
 * doesn't find the code that fills these rows.
 */
export type ClearRow = UI<typeof TeamRow>;

/**
 * The same claimable row as `GradeRow` but without the third argument, so it has a title and a
 * note and no grade badge. It serves `m_town` only.
 */
const TownRow = component(
  PACKAGE,
  "TownRow",
  claimRow({}, { m_title: heading("", { maxHeight: 52 }), m_note: note("") }),
);

/**
 * The size shared by the three figures of the first team. It is spread before `x` and `y`, so each
 * holder adds nothing but its place.
 */
const HERO = { width: 180, height: 230, opaque: true } as const;
/**
 * The team that was first, as three figures above their names. `m_hero0` is the middle one: 372 +
 * 180 / 2 = 462, half of the width of 924. The other two have their centres at 232 and 692, 230 to
 * either side, and stand 12 lower. They end at 46 + 230 = 276, and the chip below starts at 360 -
 * 20 - 48 = 292. For the names, `fontSize` and `maxWidth` follow the spread of `chosenName` and so
 * override it.
 */
const FirstTeam = component(
  PACKAGE,
  "FirstTeam",
  group(
    { width: 924, height: 360 },
    {
      ground: part("storyBox", { inset: 0 }),
      light: part("light", { centerX: 0, y: -20, width: 760, height: 380, color: "#FFB25A" }),
      m_hero0: holder({ ...HERO, x: 372, y: 34 }),
      m_hero1: holder({ ...HERO, x: 142, y: 46 }),
      m_hero2: holder({ ...HERO, x: 602, y: 46 }),
      words: row(
        { centerX: 0, bottom: 20, gap: 14 },
        {
          first: chip("头一队", "red", { height: 48 }),
          m_names: caption("", { ...chosenName, fontSize: 34, maxWidth: 560 }),
        },
      ),
    },
  ),
);

/**
 * Two tabs over one area, the ranking on `m_tab` 0 and the gifts for the town on 1. `m_isEmpty`
 * must be set along with the ranking: on 1 the first team gives way to the empty text, while
 * `m_list` isn't bound to it and has to be emptied separately. The empty text lies inside the
 * ranking, so it doesn't appear over the gifts. `m_own` is outside the switched area and is seen
 * on both tabs. An inset of -6 and a padding of 6 cancel out, so the rows keep the width of the
 * area.
 */
export const UI_VQTeamLingJingRankView = component(
  PACKAGE,
  "VQTeamLingJingRankView",
  windowFrame(
    { title: "首通榜" },
    {
      tabs: tabs("m_tab", { m_tab0: "排行", m_tab1: "全城有礼" }),
      middle: stack(
        { fillX: true, grow: 1 },
        {
          ranks: column(
            { inset: 0, gap: 16 },
            {
              m_first: FirstTeam.shownOn("m_isEmpty", 0),
              middle: stack(
                { fillX: true, grow: 1 },
                {
                  m_list: list(TeamRow, { inset: -6, padding: 6, gap: 14, virtual: true }),
                  m_empty: emptyList("还没有哪一队走到底", "头一队会写在最上面").shownOn(
                    "m_isEmpty",
                    1,
                  ),
                },
              ),
            },
          ).shownOn("m_tab", 0),
          m_town: list(TownRow, { inset: -6, padding: 6, gap: 14 }).shownOn("m_tab", 1),
        },
      ),
      m_own: note(""),
      m_isEmpty: controller(2),
    },
  ),
);
export type UI_VQTeamLingJingRankView = UI<typeof UI_VQTeamLingJingRankView>;

/** Something about the dungeon that is told once. */
const firstTip = (title: string, picture: Parameters<typeof sign>[0]) =>
  dialogFrame(
    { title },
    {
      box: inset(
        { padding: 36, gap: 22 },
        {
          m_picture: sign(picture, 150),
          m_words: paragraph(""),
          m_rewards: rewardList({ side: 120 }),
        },
      ),
      foot: buttonRow({ m_btn_ok: button("知道了", { size: "pair" }) }),
    },
  );

/**
 * One of three dialogs built by `firstTip`, differing only in component name, title and picture.
 * Words and rewards start empty and are filled when it is shown. It uses the same picture name as
 * `m_ball0` of the main view, so the player can find the thing again there.
 */
export const UI_VQTeamFirstDoubleTips = component(
  PACKAGE,
  "VQTeamFirstDoubleTips",
  firstTip("风水罗盘", "compass"),
);
/**
 * The three tips have the same members, so code written for `m_words`, `m_rewards` and `m_btn_ok`
 * of one fits the others.
 */
export type UI_VQTeamFirstDoubleTips = UI<typeof UI_VQTeamFirstDoubleTips>;

/**
 * Shares its picture name with `m_ball3` of the main view; change both together.
 */
export const UI_VQTeamBuffAppearTips = component(
  PACKAGE,
  "VQTeamBuffAppearTips",
  firstTip("同行有福", "guild"),
);
export type UI_VQTeamBuffAppearTips = UI<typeof UI_VQTeamBuffAppearTips>;

/**
 * Shares its picture name with `m_ball1` of the main view.
 */
export const UI_VQTeamMyLuckyStarTips = component(
  PACKAGE,
  "VQTeamMyLuckyStarTips",
  firstTip("今天你是幸运星", "luck"),
);
export type UI_VQTeamMyLuckyStarTips = UI<typeof UI_VQTeamMyLuckyStarTips>;

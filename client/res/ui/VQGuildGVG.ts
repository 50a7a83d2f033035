/** The guilds' competition: the river over which they shout, the line-ups, and the records of the fights. */
import { shoutingPlaces } from "../../../art/scenes/places/shoutingPlaces";
import {
  column,
  component,
  controller,
  group,
  holder,
  list,
  row,
  stack,
  type UI,
  UIButton,
} from "../../../engine";
import {
  body,
  button,
  buttonRow,
  caption,
  chip,
  chosenName,
  countdown,
  dialogFrame,
  emptyList,
  fixedRow,
  heading,
  inset,
  itemCell,
  labelled,
  lines,
  listRow,
  note,
  paragraph,
  part,
  playerHead,
  question,
  rankList,
  reddot,
  roundButton,
  sectionTitle,
  separator,
  sign,
  stamp,
  tabs,
  windowFrame,
  countedRows,
  onPaper,
} from "./VQCommon";
import { deck, sheetOverDeck, standScreen } from "./VQEquip/frames";
import { GuildLogo } from "./VQGuild/parts";

/**
 * Lays out the guild competition: the river with its two line-ups, the records of the match days,
 * the rounds of a single pairing, and the windows for swapping places, ranks, rules and rewards.
 * Tier, Side and the record rows are built once and used in several of these. recordList makes the
 * same kind of list for the main view and for the match days, so a pairing looks alike in both.
 * Tabs set m_c1, other controllers such as m_action and m_c2 are set by the code that knows how
 * far the week has come, and lists get their rows from outside.
 */
const PACKAGE = "VQGuildGVG";
/**
 * The inset of -6 makes a list 6 larger on each side than its place, and the padding of 6 puts the
 * rows back: in a place 900 wide the list is 912 and its rows again 900. That leaves a margin
 * around the rows inside the list's own frame. Change both numbers together.
 */
const rows = { inset: -6, padding: 6, gap: 12 } as const;

/** The badge of a division; its pages are the rows of `VQGuildGVGRank`. */
const Tier = component(
  PACKAGE,
  "GVGTier",
  row(
    { height: 92, gap: 12, padding: [0, 34], opaque: true },
    {
      ground: part("plaque", { inset: 0 }),
      lamp: sign("lantern", 60, { color: "#FFD24A" }),
      m_title: caption("", { fontSize: 42 }),
      m_duanwei: controller(5),
    },
  ),
);
/**
 * `ground` has an inset of 0 and so fills the badge behind the lamp and the title, whose length
 * sets the width. The badge is opaque, so it can be tapped between its parts as well.
 */
export type GVGTier = UI<typeof Tier>;

/**
 * A holder without a size: the given point itself is where the figure is put, and nothing has to
 * be taken off for a width or height. It is used for all six figures over the river.
 */
const figureAt = ([x, y]: readonly [number, number]) => holder({ x, y, width: 0, height: 0 });

/** `m_state`: 0 a free place, 1 taken. The line is where he stands. */
const MemberRow = component(
  PACKAGE,
  "GVGMemberRow",
  listRow(
    { height: 124, gap: 14, padding: [0, 22] },
    {
      place: column(
        { width: 104, gap: 2 },
        { m_place: heading(""), m_line: note("", { fontSize: 30 }) },
      ),
      free: lines({ free: body("空位", { color: onPaper.second }) }).shownOn("m_state", 0),
      who: row(
        { grow: 1, gap: 14 },
        {
          m_head: playerHead(92).with({ margin: [0, 10, 0, 0] }),
          words: lines({
            m_name: heading("", { ...chosenName, fontSize: 36 }),
            m_power: note("战力 {power}", { fontSize: 30 }),
          }),
          own: column(
            { width: 150, gap: 2, align: "end" },
            {
              m_score: heading("{score}分", { fontSize: 36 }),
              m_count: note("体力 {count}", { fontSize: 30 }),
            },
          ),
        },
      ).shownOn("m_state", 1),
      m_swap: roundButton({ sign: "swap" }, 84),
      m_state: controller(2),
    },
  ),
  UIButton,
);
/**
 * m_place, m_line and m_swap are bound to no page and stay for a free place too, so a gap in the
 * line-up keeps its number. Whether m_swap may be used has to be set separately. The part that
 * grows is `who`, which pushes the score and the strength left to the right edge.
 */
export type GVGMemberRow = UI<typeof MemberRow>;

/**
 * One side of a pairing, used in the three kinds of record row and above the rounds. The width is
 * fixed at 300 and the texts are held to 290, so a long name cannot push the result out of the
 * middle.
 */
const Side = component(
  PACKAGE,
  "GVGSide",
  column(
    { width: 300, gap: 0 },
    {
      m_head: playerHead(88),
      m_name: heading("", {
        ...chosenName,
        maxWidth: 290,
        fontSize: 34,
        align: "center",
        margin: [16, 0, 0, 0],
      }),
      m_guild: note("", { maxWidth: 290, fontSize: 30 }),
    },
  ),
);
/**
 * m_head, m_name and m_guild are filled alike wherever a Side stands, so one routine can serve
 * both sides of a pairing.
 */
export type GVGSide = UI<typeof Side>;

/**
 * Shared by the three record rows, so they have the same height and edges within one list. With
 * two sides of 300, a middle of 230, two gaps of 8 and 16 of padding at either end, a row needs
 * 878.
 */
const recordRow = {
  height: 230,
  gap: 8,
  padding: [0, 16],
  justify: "between",
} as const;

/** A pairing that has been fought: how often each has won. A tap opens its fights. */
export const UI_VQGuildGVGPlayerRecordItem1 = component(
  PACKAGE,
  "VQGuildGVGPlayerRecordItem1",
  listRow(recordRow, {
    m_left: Side,
    middle: column(
      { width: 230, gap: 4 },
      {
        m_number: note("", { fontSize: 30 }),
        m_result: heading("{left} : {right}", { fontSize: 52 }),
        replay: row(
          { gap: 6 },
          {
            eye: sign("replay", 36, { color: onPaper.gain }),
            words: note("看回放", { fontSize: 30, color: onPaper.gain }),
          },
        ).shownOn("m_hasFight", 1),
        walkover: note("对面没人", { fontSize: 30 }).shownOn("m_hasFight", 0),
      },
    ),
    m_right: Side,
    m_hasFight: controller(2),
  }),
  UIButton,
);

/** One that is still to come. `m_c1` and `m_c2`: 1 where a side has nobody. */
export const UI_VQGuildGVGPlayerRecordItem2 = component(
  PACKAGE,
  "VQGuildGVGPlayerRecordItem2",
  listRow(recordRow, {
    m_left: Side,
    middle: column(
      { width: 230, gap: 6 },
      { m_number: heading("", { fontSize: 36 }), words: note("等着开喊", { fontSize: 30 }) },
    ),
    m_right: Side,
    m_c1: controller(2),
    m_c2: controller(2),
  }),
  UIButton,
);

/** One without a fight, won by who was there. */
export const UI_VQGuildGVGPlayerRecordItem4 = component(
  PACKAGE,
  "VQGuildGVGPlayerRecordItem4",
  listRow(recordRow, {
    m_left: Side,
    m_winLeft: stamp("胜"),
    middle: column({ grow: 1 }, { m_number: note("", { fontSize: 30 }) }),
    m_winRight: stamp("胜"),
    m_right: Side,
  }),
  UIButton,
);

/**
 * Makes a new list at each call, because the main view and the window of match days need one each.
 * It may hold three kinds of row, so whoever fills it has to name the kind for each entry: fought,
 * still to come, or won without a fight. The list is virtual, so rows are used again, and each
 * part and controller has to be set on every fill.
 */
const recordList = () =>
  list(
    [
      UI_VQGuildGVGPlayerRecordItem1,
      UI_VQGuildGVGPlayerRecordItem2,
      UI_VQGuildGVGPlayerRecordItem4,
    ],
    { ...rows, virtual: true },
  );

/** `m_c1`: the own line-up, the other one, the fights. */
export const UI_VQGuildGVGView = component(
  PACKAGE,
  "VQGuildGVGView",
  standScreen("排位赛", "dynamic/ui/uibg/shouting-river.jpg", {
    place: group(
      { centerX: 0, top: 0, width: 1080, height: 2160 },
      {
        top: column(
          { centerX: 0, y: 168, gap: 8 },
          {
            m_tier: Tier,
            m_stage: caption("", { fontSize: 36 }),
            m_time: countdown("{time}", { on: "scene", fontSize: 36 }),
          },
        ),
        m_logo: GuildLogo.with({ x: 62, y: 352, width: 110, height: 110 }),
        m_logoOther: GuildLogo.with({ x: 908, y: 352, width: 110, height: 110 }),
        m_figures: group(
          { inset: 0, touchable: false },
          {
            m_left2: figureAt(shoutingPlaces.left[2]),
            m_right2: figureAt(shoutingPlaces.right[2]),
            m_left1: figureAt(shoutingPlaces.left[1]),
            m_right1: figureAt(shoutingPlaces.right[1]),
            m_left0: figureAt(shoutingPlaces.left[0]),
            m_right0: figureAt(shoutingPlaces.right[0]),
          },
        ),
        m_lab_own: labelled("namePlate", "", {
          x: 22,
          y: 902,
          height: 60,
          maxWidth: 440,
          fontSize: 38,
        }),
        m_lab_other: labelled("namePlate", "", {
          right: 22,
          y: 902,
          height: 60,
          maxWidth: 440,
          fontSize: 38,
        }),
        standing: row(
          { centerX: 0, y: 456, gap: 20 },
          {
            m_btn_record: button("0分", { kind: "blue", size: "row", height: 88 }),
            m_btn_rank: button("???名", { kind: "blue", size: "row", height: 88 }),
          },
        ),
      },
    ),
    sheet: sheetOverDeck(
      { height: 1180, gap: 14 },
      {
        tabs: tabs("m_c1", { m_tab0: "本团", m_tab1: "对手", m_tab2: "战报" }),
        m_lab_other2: note("", { fillX: true }).shownOn("m_c1", 1),
        middle: stack(
          { fillX: true, grow: 1 },
          {
            m_list: list(MemberRow, { ...rows, virtual: true }).shownOn("m_c1", 0, 1),
            m_records: recordList().shownOn("m_c1", 2),
            m_empty: emptyList("还没有人", "").with({ visible: false }),
          },
        ),
        m_own: fixedRow(
          { height: 150, state: "selected", gap: 16 },
          {
            m_head: playerHead(100).with({ margin: [0, 10, 0, 0] }),
            words: lines({ m_mine: heading("", { fontSize: 36 }), m_tili: note("") }),
            /** 0 the guild may sign up, 1 wait, 2 the player may join, 3 he has. */
            action: stack(
              { width: 320, height: 120 },
              {
                m_btn_sign: button("探宝团报名", { size: "middle" }, { m_red: reddot() }).shownOn(
                  "m_action",
                  0,
                ),
                m_btn_wait: button("等待匹配", { size: "middle" })
                  .with({ grayed: true })
                  .shownOn("m_action", 1),
                m_btn_join: button("我也上场", { size: "middle" }, { m_red: reddot() }).shownOn(
                  "m_action",
                  2,
                ),
                joined: stamp("已上场").shownOn("m_action", 3),
              },
            ),
          },
        ),
        m_action: controller(4),
      },
    ),
    deck: deck({
      m_hint: note("", { color: "#CFE3E4", grow: 1 }),
      m_btn_reward: roundButton({ sign: "gift" }),
      m_btn_desc: roundButton("info"),
    }),
  }),
);
/**
 * m_list serves pages 0 and 1 of m_c1, so it has to be filled anew when the tab changes between
 * the own guild and the other; m_records belongs to page 2. m_empty is bound to no page and needs
 * setting after each change. m_action is apart from the tabs: the row m_own stays on all three,
 * and its stack of 320 by 120 shows one of four parts. The figures are listed from place 2 to
 * place 0; keep that order, as it decides which lies over which. They take no taps.
 */
export type UI_VQGuildGVGView = UI<typeof UI_VQGuildGVGView>;

/** Two guilds on a day. `m_win`: 0 nobody yet, 1 the left one, 2 the right one. */
const MatchRow = component(
  PACKAGE,
  "GVGMatchRow",
  listRow(
    { height: 110, gap: 12, padding: [0, 18], justify: "between" },
    {
      m_logo1: GuildLogo.with({ width: 76, height: 76 }),
      m_name1: heading("", { width: 230, fontSize: 34, maxHeight: 46 }),
      m_score: heading("", { width: 170, align: "center", fontSize: 42 }),
      m_name2: heading("", { width: 230, fontSize: 34, align: "right", maxHeight: 46 }),
      m_logo2: GuildLogo.with({ width: 76, height: 76 }),
    },
  ),
  UIButton,
);
/**
 * Both names have a fixed width of 230 and the score one of 170, so the score stays in the same
 * column from row to row whatever the names are. With logos of 76, gaps of 12 and padding of 18
 * that makes 866. The right name is set flush right, next to its logo.
 */
export type GVGMatchRow = UI<typeof MatchRow>;

/** `m_c1`: the match days; `m_c2`: 1 once the guild is in a group. */
export const UI_VQGuildGVGFightRecordView = component(
  PACKAGE,
  "VQGuildGVGFightRecordView",
  windowFrame(
    { title: "比赛记录" },
    {
      tabs: tabs("m_c1", { m_day0: "周三", m_day1: "周四", m_day2: "周五" }),
      groups: column(
        { fillX: true, grow: 1, gap: 14 },
        {
          m_matches: list(MatchRow, { gap: 12, padding: 6, fillX: true, maxHeight: 480 }),
          line: separator(),
          middle: stack(
            { fillX: true, grow: 1 },
            {
              m_list: recordList(),
              m_empty: emptyList("这一场还没开喊").with({ visible: false }),
            },
          ),
        },
      ).shownOn("m_c2", 1),
      none: stack({ fillX: true, grow: 1 }, { m_none: emptyList("", "") }).shownOn("m_c2", 0),
      m_c2: controller(2),
    },
  ),
);
/**
 * No part is tied to the days in m_c1: m_matches and m_list are the same for the three tabs and
 * have to be filled again when the day changes. m_c2 is the wider switch, and at 0 m_none takes
 * the place of both lists. m_matches stops growing at 480 and scrolls from there, so that many
 * matches leave room for the fights below.
 */
export type UI_VQGuildGVGFightRecordView = UI<typeof UI_VQGuildGVGFightRecordView>;

/** `m_state`: 0 was not needed, 1 fought, 2 fought without a record. */
const RoundRow = component(
  PACKAGE,
  "GVGRoundRow",
  listRow(
    { width: 820, height: 124, gap: 16, padding: [0, 22] },
    {
      words: lines({ m_round: heading(""), m_winner: note("", { maxHeight: 42 }) }),
      m_btn_replay: button("回放", { size: "row" }).shownOn("m_state", 1),
      m_state: controller(3),
    },
  ),
);
/**
 * m_btn_replay is there on page 1 alone. Pages 0 and 2 look the same apart from the words, so
 * m_winner has to tell a round that was not needed from one without a record.
 */
export type GVGRoundRow = UI<typeof RoundRow>;

/**
 * The list does not scroll and takes the height of its rows. That suits a best of three: at most 3
 * × 124 + 2 × 12 = 396. A longer series would stretch the dialog instead of scrolling.
 */
export const UI_VQGuildGVGFightRecordOneView = component(
  PACKAGE,
  "VQGuildGVGFightRecordOneView",
  dialogFrame(
    { title: "三局两胜" },
    {
      sides: row(
        { fillX: true, justify: "between" },
        {
          m_left: Side,
          m_result: heading("{left} : {right}", { fontSize: 68 }),
          m_right: Side,
        },
      ),
      m_list: list(RoundRow, { gap: 12, fillX: true, scroll: false }),
    },
  ),
);
/**
 * m_result needs both {left} and {right}, the rounds won on either side; it stands between the two
 * sides because the row spreads its parts over the full width.
 */
export type UI_VQGuildGVGFightRecordOneView = UI<typeof UI_VQGuildGVGFightRecordOneView>;

/**
 * Offers the members who can be moved to a place already chosen; m_question is to name that place.
 * The row is defined inside the list, as nothing else uses it, and it has no exported type of its
 * own. It is no button as a whole, so the move is made through m_btn_move.
 */
export const UI_VQGuildGVGReplaceView = component(
  PACKAGE,
  "VQGuildGVGReplaceView",
  windowFrame(
    { title: "排座次", minHeight: 900 },
    {
      m_question: question(""),
      middle: stack(
        { fillX: true, grow: 1 },
        {
          m_list: list(
            component(
              PACKAGE,
              "GVGReplaceRow",
              listRow(
                { height: 130, gap: 14, padding: [0, 22] },
                {
                  m_head: playerHead(92).with({ margin: [0, 10, 0, 0] }),
                  words: lines({
                    m_name: heading("", chosenName),
                    m_place: note("", { fontSize: 30 }),
                  }),
                  m_btn_move: button("换到这里", { kind: "secondary", size: "row" }),
                },
              ),
            ),
            countedRows,
          ),
          m_empty: emptyList("没有能换的人", "").with({ visible: false }),
        },
      ),
      m_note: note("开喊以后，座次就定了"),
    },
  ),
);
/**
 * m_empty starts hidden and lies over the list in one stack, so it has to be shown when there is
 * nobody to swap with and hidden again once there is.
 */
export type UI_VQGuildGVGReplaceView = UI<typeof UI_VQGuildGVGReplaceView>;

/**
 * The ranking within the own group, one list without tabs. The height is fixed at 1180, so the
 * window keeps its size however few guilds there are.
 */
export const UI_VQGuildGVGRankView = component(
  PACKAGE,
  "VQGuildGVGRankView",
  windowFrame(
    { title: "本组排名", height: 1180 },
    {
      m_tierLine: note("", { fillX: true }),
      m_ranks: rankList({
        scoreTitle: "积分",
        nameTitle: "探宝团",
      }),
    },
  ),
);
/**
 * m_tierLine fills the width above the ranking and starts empty, like the names and scores below
 * it.
 */
export type UI_VQGuildGVGRankView = UI<typeof UI_VQGuildGVGRankView>;

/**
 * Unlike the rules of the escort, m_desc comes empty here, so the text has to be set before the
 * dialog is of any use.
 */
export const UI_VQGuildGVGDescView = component(
  PACKAGE,
  "VQGuildGVGDescView",
  dialogFrame(
    { title: "怎么喊" },
    {
      m_desc: paragraph(""),
      m_btn_pictures: button("看图", { kind: "secondary", size: "middle" }),
    },
  ),
);
/**
 * Both parts are reached through this type: m_desc to set the rules, m_btn_pictures to listen for
 * the tap.
 */
export type UI_VQGuildGVGDescView = UI<typeof UI_VQGuildGVGDescView>;

/** `m_c1`: 1 for what only the winners get. */
const RewardCell = component(
  PACKAGE,
  "GVGRewardCell",
  column(
    { width: 144, gap: 8 },
    { m_item: itemCell(136), win: chip("胜方", "red").shownOn("m_c1", 1), m_c1: controller(2) },
  ),
);
/**
 * At m_c1 0 the chip is gone and the cell ends with the item, so cells differ in height. The cell
 * is 144 wide for an item of 136, which leaves 4 on either side.
 */
export type GVGRewardCell = UI<typeof RewardCell>;

/**
 * Cells run from left to right and break into further lines, with each line centred. Five of them
 * take 5 × 144 + 4 × 14 = 776. They are aligned at the start, so that items stand level although
 * those for the winners are taller by a chip.
 */
export const UI_VQGuildGVGPreView = component(
  PACKAGE,
  "VQGuildGVGPreView",
  dialogFrame(
    { title: "隔河喊话" },
    {
      head: column(
        { fillX: true, gap: 10 },
        { m_tier: Tier, words: body("一个团的嗓门，对另一个团的。") },
      ),
      times: inset(
        { fillX: true, gap: 8, padding: [18, 24] },
        { m_signTime: body("报名　{time}"), m_fightTime: body("开喊　{time}") },
      ),
      title: sectionTitle("每周的奖励"),
      m_list: list(RewardCell, {
        layout: "flow",
        justify: "center",
        align: "start",
        gap: 14,
        lineGap: 14,
        fillX: true,
      }),
      foot: buttonRow({ m_btn_go: button("去看看", { size: "pair" }) }),
    },
  ),
);
/**
 * m_signTime and m_fightTime both want a value for {time}; m_tier is the same badge as over the
 * river and is filled in the same way.
 */
export type UI_VQGuildGVGPreView = UI<typeof UI_VQGuildGVGPreView>;

/** The guild's window with its three pages, and the day's list of names. */
import {
  column,
  component,
  controller,
  list,
  row,
  stack,
  type UI,
  UIButton,
} from "../../../../engine";
import {
  body,
  button,
  chip,
  chosenName,
  emptyList,
  entrance,
  heading,
  inset,
  lines,
  listRow,
  medal,
  note,
  paragraph,
  part,
  priceButton,
  progressBar,
  reddot,
  rewardList,
  sectionTitle,
  sign,
  stamp,
  windowFrame,
  onPaper,
} from "../VQCommon";
import { tabbedWindow, tabPage } from "../VQTask";
import { head, LIST, logo, PACKAGE } from "./parts";

/**
 * Only the frame and the three tabs are here. What they show is laid out in separate components
 * made with tabPage: the info, member and setting views further down.
 */
export const UI_VQGuildNewMainView = component(
  PACKAGE,
  "VQGuildNewMainView",
  tabbedWindow("探宝团", { m_tab_info: "团里", m_tab_members: "成员", m_tab_settings: "设置" }),
);
export type UI_VQGuildNewMainView = UI<typeof UI_VQGuildNewMainView>;

/**
 * The width is part of a sum: the list of gates puts six in a line with 7 between them, which
 * takes 6 x 148 + 5 x 7 = 923. A wider gate needs fewer columns. The entrance is 120 in size and
 * hangs 6 below the top edge.
 */
const Gate = component(
  PACKAGE,
  "Gate",
  stack({ width: 148, height: 184 }, { m_btn: entrance("", "guild", 120, { centerX: 0, top: 6 }) }),
);
export type Gate = UI<typeof Gate>;

/**
 * The text grows into whatever the time leaves over, so the times end at the same edge in every
 * row. Its height stops at 46, within the 62 of the row, so long news can't push into the next
 * line.
 */
const NewsRow = component(
  PACKAGE,
  "NewsRow",
  row(
    { width: 900, height: 62, gap: 16, padding: [0, 12] },
    { m_text: body("", { grow: 1, maxHeight: 46 }), m_time: note("") },
  ),
);
export type NewsRow = UI<typeof NewsRow>;

/**
 * The news is the one part of the page that grows, so it pays for all the others: a long notice,
 * which may reach 300, or another line of gates leaves it less height. The gates don't scroll by
 * themselves and take the room of all their lines. m_noNews lies over the news list and starts
 * hidden, so nothing is said of an empty list until code shows it.
 */
export const UI_VQGuildNewInfoView = component(
  PACKAGE,
  "VQGuildNewInfoView",
  tabPage({
    head: inset(
      { layout: "row", fillX: true, gap: 28, padding: [20, 30] },
      {
        m_logo: logo(200),
        words: lines(
          {
            m_name: heading("", { fontSize: 52, maxHeight: 66 }),
            m_leader: body("团长 {name}", { maxHeight: 46 }),
            m_members: body("成员 {count}"),
            exp: row(
              { gap: 16, fillX: true },
              {
                m_level: chip("", "azure", { height: 44 }),
                m_exp: progressBar("gold", { grow: 1 }),
              },
            ),
          },
          { gap: 8 },
        ),
      },
    ),
    notice: inset(
      { fillX: true, padding: [18, 28], minHeight: 130 },
      { m_notice: paragraph("{text}", { maxHeight: 300 }) },
    ),
    title: sectionTitle("团里的事"),
    m_list_gates: list(Gate, {
      layout: "flow",
      columns: 6,
      gap: 7,
      lineGap: 12,
      justify: "center",
      scroll: false,
    }),
    latest: sectionTitle("刚刚发生"),
    news: stack(
      { fillX: true, grow: 1 },
      {
        m_list_news: list(NewsRow, { inset: 0, virtual: true }),
        m_noNews: emptyList("牌子刚挂上", "来了人，这儿就有事说了", { visible: false }),
      },
    ),
  }),
);
export type UI_VQGuildNewInfoView = UI<typeof UI_VQGuildNewInfoView>;

/**
 * Three controllers work apart from each other. m_online changes the look of the whole row through
 * follows: here gives normal, away gives done. m_ranked shows the chip of the office on 1 only.
 * m_own on 1 makes the arrow transparent and doesn't take it away, so it keeps its width and the
 * time stands in the same place in the player's own row as in the others. The name stops at 345 to
 * leave room for the chip beside it.
 */
const MemberRow = component(
  PACKAGE,
  "MemberRow",
  listRow(
    { height: 170, gap: 12, follows: { m_online: { here: "normal", away: "done" } } },
    {
      m_head: head(116),
      words: lines({
        name: row(
          { gap: 14 },
          {
            m_name: heading("", { ...chosenName, maxWidth: 345 }),
            m_position: chip("", "red", { height: 44 }).shownOn("m_ranked", 1),
          },
        ),
        m_power: note("战力 {power}"),
        m_contribution: note("本周贡献 {value}"),
      }),
      m_time: body(""),
      more: sign("arrowRight", 44, { color: onPaper.second }).on("m_own", { 1: { alpha: 0 } }),
      m_online: controller("here", "away"),
      /** 1 for who holds an office. */
      m_ranked: controller(2),
      m_own: controller(2),
    },
  ),
  UIButton,
);
export type MemberRow = UI<typeof MemberRow>;

/**
 * The stack is there to give the list a box to be set into: LIST has an inset of -6 and a padding
 * of 6. The list thus reaches 6 beyond the stack on each side while its rows still start at the
 * edge of the stack, and what a row draws just outside itself has room. The stack grows, so the
 * list gets all the height under the count.
 */
export const UI_VQGuildMemberView = component(
  PACKAGE,
  "VQGuildMemberView",
  tabPage({
    m_count: body("{online} 人在线，共 {count}/{most} 人"),
    middle: stack({ fillX: true, grow: 1 }, { m_list: list(MemberRow, LIST) }),
  }),
);
export type UI_VQGuildMemberView = UI<typeof UI_VQGuildMemberView>;

/** What can be done with a member, beside his row. */
export const MemberActions = component(
  PACKAGE,
  "MemberActions",
  column(
    { width: 330, gap: 14, padding: 26 },
    {
      ground: part("tip", { inset: 0 }),
      m_btn_look: button("查看", { size: "row", kind: "blue", width: 270 }),
      m_btn_remove: button("请离", { size: "row", kind: "danger", width: 270 }),
      m_btn_position: button("变更职位", { size: "row", kind: "blue", width: 270 }),
      m_btn_leader: button("转让团长", { size: "row", kind: "blue", width: 270 }),
      m_btn_mute: button("禁言", { size: "row", kind: "danger", width: 270 }),
    },
  ),
);
/**
 * The ground comes first, so it is drawn beneath the buttons, and its inset of 0 makes it fill the
 * column whatever its height. Inside the padding 330 - 2 x 26 = 278 is left, enough for buttons of
 * 270. There is no controller for rank or rights here: which of the five buttons a player gets to
 * see is up to the code that opens the column.
 */
export type MemberActions = UI<typeof MemberActions>;

/**
 * One row for settings of different kinds: title and note start empty, and the picture, the red
 * dot and both texts have names by which code can set them for each entry.
 */
const SettingRow = component(
  PACKAGE,
  "SettingRow",
  listRow(
    { height: 150, gap: 24 },
    {
      m_medal: medal("settings", 100),
      words: lines({ m_title: heading(), m_note: note("", { maxHeight: 42 }) }),
      more: sign("arrowRight", 44, { color: onPaper.second }),
      m_red: reddot(),
    },
  ),
  UIButton,
);
export type SettingRow = UI<typeof SettingRow>;

/**
 * The same nesting as on the member page, for the same reason: the negative inset of LIST needs a
 * growing stack around it.
 */
export const UI_VQGuildSettingView = component(
  PACKAGE,
  "VQGuildSettingView",
  tabPage({
    middle: stack({ fillX: true, grow: 1 }, { m_list: list(SettingRow, LIST) }),
  }),
);
export type UI_VQGuildSettingView = UI<typeof UI_VQGuildSettingView>;

/**
 * Here the middle text grows, not the name: the name takes the width it needs, what was done
 * follows it directly, and the time is pushed to the far end.
 */
const SignRow = component(
  PACKAGE,
  "SignRow",
  row(
    { width: 860, height: 62, gap: 16, padding: [0, 12] },
    { m_name: body("", { maxHeight: 46 }), m_what: note("", { grow: 1 }), m_time: note("") },
  ),
);
export type SignRow = UI<typeof SignRow>;

/**
 * Both choices hang on m_signs, which tells a number and not which of the two was taken. On 0 the
 * free button and the priced one are both there; on 1 the free side shows its stamp and the priced
 * button stays; on 2 both sides show stamps. Button and stamp share a stack of fixed size, 260 by
 * 110, so nothing moves when one replaces the other. The two sides grow alike, and the log below
 * takes the height that remains.
 */
export const UI_VQGuildSignInView = component(
  PACKAGE,
  "VQGuildSignInView",
  windowFrame(
    { title: "签到", height: 1560 },
    {
      state: inset(
        { fillX: true, gap: 12, padding: [20, 30] },
        {
          title: row(
            { fillX: true, gap: 16 },
            { m_level: heading("探宝团 {level}级"), m_today: note("今日经验 {now}/{most}") },
          ),
          m_progress: progressBar("gold", { fillX: true }),
        },
      ),
      choices: row(
        { fillX: true, gap: 20 },
        {
          free: inset(
            { grow: 1, gap: 14, padding: [20, 16] },
            {
              m_title_free: heading(""),
              m_rewards_free: rewardList(),
              m_exp_free: note("探宝团经验 {gain}"),
              action: stack(
                { width: 260, height: 110 },
                {
                  m_btn_free: button("签到", { size: "row" }, { m_red: reddot() }).shownOn(
                    "m_signs",
                    0,
                  ),
                  m_done_free: stamp("已签到").shownOn("m_signs", 1, 2),
                },
              ),
            },
          ),
          paid: inset(
            { grow: 1, gap: 14, padding: [20, 16] },
            {
              m_title_sign: heading(""),
              m_rewards_sign: rewardList(),
              m_exp_sign: note("探宝团经验 {gain}"),
              action: stack(
                { width: 260, height: 110 },
                {
                  m_btn_sign: priceButton("签到", { size: "row" }).shownOn("m_signs", 0, 1),
                  m_done_sign: stamp("已签到").shownOn("m_signs", 2),
                },
              ),
            },
          ),
        },
      ),
      title: sectionTitle("名册"),
      log: stack(
        { fillX: true, grow: 1 },
        {
          m_list: list(SignRow, { inset: 0, virtual: true }),
          m_empty: emptyList("今天的第一行还空着"),
        },
      ),
      /** How often the player has signed today. */
      m_signs: controller(3),
    },
  ),
);
export type UI_VQGuildSignInView = UI<typeof UI_VQGuildSignInView>;

/** The hall where the leader sits, and the windows from which a guild is run. */
import {
  column,
  component,
  controller,
  grid,
  group,
  holder,
  list,
  row,
  spacer,
  stack,
  type UI,
  UIButton,
} from "../../../../engine";
import {
  body,
  button,
  buttonRow,
  chip,
  dialogFrame,
  emptyList,
  entrance,
  heading,
  inputField,
  inset,
  labelled,
  lines,
  listRow,
  note,
  onPaper,
  part,
  playerHead,
  progressBar,
  question,
  reddot,
  rewardList,
  sectionTitle,
  separator,
  sign,
  stamp,
  styled,
  tabs,
  texts,
  windowFrame,
  countedRows,
} from "../VQCommon";
import { deck, standScreen } from "../VQEquip/frames";
import { head, LIST, logo, PACKAGE, who } from "./parts";

/**
 * Two buttons of 290 with a gap of 20 make 600, the panel's 680 less its padding of 40 on either
 * side. Each button gets a red dot of its own, named m_red, so every task can be marked
 * separately.
 */
const manage = (title: string, kind: "blue" | "danger" = "blue") =>
  button(title, { size: "row", kind, width: 290 }, { m_red: reddot() });

/** What is needed every day comes first, and what cannot be undone stands apart. */
const ManagePanel = component(
  PACKAGE,
  "ManagePanel",
  column(
    { width: 680, gap: 26, padding: [38, 40, 34, 40] },
    {
      ground: part("plaque", { inset: 0 }),
      ways: grid(
        { columns: 2, gap: 20, lineGap: 20, fillX: true },
        {
          m_btn_apply: manage("申请列表").shownOn("m_c1", 1, 2),
          m_btn_notice: manage("公告和宣言").shownOn("m_c1", 1, 2),
          m_btn_condition: manage("加入条件").shownOn("m_c1", 1, 2),
          m_btn_power: manage("职位权限"),
          m_btn_search: manage("看看别的团"),
          m_btn_impeach: manage("申请代理团长").shownOn("m_c1", 0, 2),
        },
      ),
      line: separator(),
      ends: row(
        { fillX: true, gap: 20 },
        {
          m_btn_quit: manage("退出探宝团", "danger"),
          m_btn_dissolve: manage("解散探宝团", "danger").shownOn("m_c1", 1),
        },
      ),
      /** What the player may do: a member, the leader, a deputy. */
      m_c1: controller(3),
    },
  ),
);

/**
 * The panel of tasks starts hidden, and its own m_c1 decides what it offers: with 0 the member
 * sees rights, search, the request to stand in and leaving, while dissolving appears only with 1.
 * The facts are anchored at the bottom, so a longer notice grows upwards, to 460 at most. Markup
 * is off there, so tags in a notice appear as plain text. m_time also starts hidden and has two
 * places to fill, the name and the time. The spacer in the deck pushes the button to the far end.
 */
export const UI_VQGuildHallView = component(
  PACKAGE,
  "VQGuildHallView",
  standScreen("大厅", "dynamic/ui/uibg/guild-hall.jpg", {
    m_leaderBody: holder({ centerX: 0, top: 490, width: 300, height: 330, opaque: true }),
    banner: stack(
      { centerX: 0, top: 900, width: 620, height: 150 },
      {
        m_leader: labelled("namePlate", "", { centerX: 0, top: 0, minWidth: 360 }),
        m_name: styled(texts.caption)("", { centerX: 0, top: 92, maxHeight: 50 }),
      },
    ),
    m_time: labelled("timeTag", "{name}将代理团长 {time}", {
      centerX: 0,
      top: 290,
      visible: false,
    }),
    m_logo: logo(170).with({ left: 40, top: 250 }),
    facts: column(
      { left: 30, right: 30, bottom: 200, gap: 14, align: "start" },
      {
        ground: part("deck", { inset: -30 }), // to the screen's edges, and down to the deck
        m_members: styled(texts.caption)("成员 {count}"),
        m_notice: styled(texts.caption)("", {
          ...{ fillX: true, wrap: true, markup: false, maxHeight: 460 },
        }),
      },
    ),
    right: column(
      { right: 22, top: 446, gap: 64 },
      {
        m_btn_members: entrance("成员", "friends"),
        m_btn_sign: entrance("签到", "signIn"),
        m_btn_log: entrance("团志", "diary"),
      },
    ),
    left: column(
      { left: 22, top: 546, gap: 64 },
      {
        m_btn_rank: entrance("排行", "ranking"),
        m_btn_name: entrance("冠名", "badge"),
        active: stack(
          { width: 112, height: 112 },
          { m_btn_active: entrance("活跃", "tasks") },
        ).shownOn("m_active", 1),
      },
    ),
    m_panel: ManagePanel.with({ right: 30, bottom: 400, visible: false }),
    deck: deck({
      space: spacer(),
      m_btn_manage: button("管理", { size: "middle" }, { m_red: reddot() }),
    }),
    /** 1 while something waits among the day's activities. */
    m_active: controller(2),
  }),
);
export type UI_VQGuildHallView = UI<typeof UI_VQGuildHallView>;

/**
 * The name, the days and the hours are places in the texts, filled from code, so the rule's
 * numbers are not fixed here. The rule breaks after its first sentence and wraps besides, which
 * leaves room for larger numbers.
 */
export const UI_VQGuildMasterImpeachView = component(
  PACKAGE,
  "VQGuildMasterImpeachView",
  dialogFrame(
    { title: "代理团长" },
    {
      sign: sign("leader", 150),
      m_text: question("要从{name}手里，接过团长的灯吗？"),
      m_rule: note(
        "团长{days}天没露面才能申请，再过{hours}小时由你代理。\n他一回来，申请就作废。",
        {
          wrap: true,
          align: "center",
        },
      ),
      foot: buttonRow({
        m_btn_cancel: button("再等等", { kind: "secondary", size: "pair" }),
        m_btn_apply: button("申请", { size: "pair" }),
      }),
    },
  ),
);
export type UI_VQGuildMasterImpeachView = UI<typeof UI_VQGuildMasterImpeachView>;

/**
 * The name is that of a controller, and the row that uses the cell must declare it. With 1 the
 * tick shows and with 0 a dot, so a missing right still marks its column.
 */
const tickCell = (name: string) =>
  stack(
    { width: 104, height: 60 },
    {
      tick: sign("tick", 48, { color: onPaper.gain }).shownOn(name, 1),
      none: body("·").shownOn(name, 0),
    },
  );

/**
 * One right and who has it. The four controllers run from the highest position to the lowest, m_p1
 * for the leader and m_p4 for a member, and must follow the order of the headings. Of the 900,
 * padding takes 32, the gaps 32 and the four cells 416, which leaves 420 for the title.
 */
const RightRow = component(
  PACKAGE,
  "RightRow",
  row(
    { width: 900, height: 92, padding: [0, 16], gap: 8 },
    {
      ground: part("inset", { left: 0, right: 0, top: 4, bottom: 4 }),
      m_title: body("", { grow: 1, fontSize: 32 }),
      president: tickCell("m_p1"),
      deputy: tickCell("m_p2"),
      elder: tickCell("m_p3"),
      member: tickCell("m_p4"),
      m_p1: controller(2),
      m_p2: controller(2),
      m_p3: controller(2),
      m_p4: controller(2),
    },
  ),
);
export type RightRow = UI<typeof RightRow>;

/**
 * A heading over a column of ticks. Its width of 104 must equal that of tickCell, or the headings
 * drift away from their columns.
 */
const column4 = (title: string) => note(title, { width: 104, align: "center" });

/**
 * The headings repeat the width, padding and gap of RightRow, and the spacer takes the place of
 * the row's title. That alone keeps them over the ticks, so a change to the row's measures has to
 * be made here as well.
 */
export const UI_VQGuildPermissionListView = component(
  PACKAGE,
  "VQGuildPermissionListView",
  windowFrame(
    { title: "职位权限", minHeight: 900 },
    {
      heads: row(
        { width: 900, padding: [0, 16], gap: 8 },
        {
          space: spacer(),
          president: column4("团长"),
          deputy: column4("副团长"),
          elder: column4("精英"),
          member: column4("成员"),
        },
      ),
      m_list: list(RightRow, { grow: 1, gap: 4 }),
      m_counts: note(""),
    },
  ),
);
export type UI_VQGuildPermissionListView = UI<typeof UI_VQGuildPermissionListView>;

/**
 * The two buttons have the same names as those at the foot of the window, but these answer a
 * single request. Their fixed width of 190 leaves the rest of the row to the applicant's words.
 */
const ApplyRow = component(
  PACKAGE,
  "ApplyRow",
  listRow(
    { height: 170, state: "new", gap: 12 },
    {
      m_head: head(112),
      words: who(),
      m_btn_refuse: button("拒绝", { kind: "secondary", size: "row", width: 190 }),
      m_btn_agree: button("同意", { size: "row", width: 190 }),
    },
  ),
);
export type ApplyRow = UI<typeof ApplyRow>;

/**
 * The list is virtual: its rows are used again for other requests as it scrolls, so filling a row
 * must set everything in it. The buttons at the foot answer all requests at once. The list and the
 * empty note share one stack, so the foot stays in place when the last request is gone.
 */
export const UI_VQGuildApplyListView = component(
  PACKAGE,
  "VQGuildApplyListView",
  windowFrame(
    { title: "申请列表", minHeight: 900 },
    {
      middle: stack(
        { fillX: true, grow: 1 },
        {
          m_list: list(ApplyRow, { ...countedRows, virtual: true }),
          m_empty: emptyList("还没有人来敲门", "把宣言写得热闹些"),
        },
      ),
      hint: note("申请只留一天"),
      foot: buttonRow({
        m_btn_refuse: button("全部拒绝", { kind: "secondary", size: "pair" }),
        m_btn_agree: button("全部同意", { size: "pair" }),
      }),
    },
  ),
);
export type UI_VQGuildApplyListView = UI<typeof UI_VQGuildApplyListView>;

/**
 * Two texts for two readers, the notice for the guild and the declaration for those outside, saved
 * by one button. Both fields wrap and have a fixed height, so long texts do not stretch the
 * dialog.
 */
export const UI_VQGuildNoticeView = component(
  PACKAGE,
  "VQGuildNoticeView",
  dialogFrame(
    { title: "公告和宣言" },
    {
      notice: sectionTitle("公告，给自己人看"),
      m_input_notice: inputField({
        wrap: true,
        width: 820,
        height: 300,
        hint: "今晚吃什么，也可以写",
      }),
      declaration: sectionTitle("宣言，给路过的人看"),
      m_input_declaration: inputField({ wrap: true, width: 820, height: 220, hint: "让他停一停" }),
      foot: buttonRow({
        m_btn_cancel: button("取消", { kind: "secondary", size: "pair" }),
        m_btn_ok: button("贴出去", { size: "pair" }),
      }),
    },
  ),
);
export type UI_VQGuildNoticeView = UI<typeof UI_VQGuildNoticeView>;

/**
 * m_c1 is 0 when anyone may join and 1 when a request is needed, after the order of the tabs. The
 * power has at most nine digits, so the largest value is 999999999, which still fits a signed
 * 32-bit integer. The 0 in the field is a hint and not a value: a field left alone gives an empty
 * text.
 */
export const UI_VQGuildConditionView = component(
  PACKAGE,
  "VQGuildConditionView",
  dialogFrame(
    { title: "加入条件" },
    {
      how: tabs("m_c1", { m_tab_free: "推门就进", m_tab_review: "先申请" }),
      m_rule: note(""),
      power: row(
        { fillX: true, gap: 24 },
        {
          title: body("战力至少"),
          m_input: inputField({ hint: "0", keyboard: "numeric", maxLength: 9, width: 480 }),
        },
      ),
      foot: buttonRow({
        m_btn_cancel: button("取消", { kind: "secondary", size: "pair" }),
        m_btn_ok: button("确定", { size: "pair" }),
      }),
    },
  ),
);
export type UI_VQGuildConditionView = UI<typeof UI_VQGuildConditionView>;

/**
 * m_flag holds both the logo and the hint under it, so a tap handled there covers the two. The
 * fields grow to fill their rows beside the labels.
 */
export const UI_VQGuildIdentityView = component(
  PACKAGE,
  "VQGuildIdentityView",
  dialogFrame(
    { title: "团名和团旗" },
    {
      m_flag: column({ gap: 32 }, { m_logo: logo(230), hint: note("点一下换团旗") }),
      name: row(
        { fillX: true, gap: 24 },
        { title: body("团名"), m_input_name: inputField({ hint: "最多六个字", grow: 1 }) },
      ),
      prefix: row(
        { fillX: true, gap: 24 },
        { title: body("冠名"), m_input_prefix: inputField({ hint: "最多三个字", grow: 1 }) },
      ),
      rule: note("名字以冠名开头的团员越多，大家的奖励越好"),
      foot: buttonRow({
        m_btn_cancel: button("取消", { kind: "secondary", size: "pair" }),
        m_btn_ok: button("确定", { size: "pair" }),
      }),
    },
  ),
);
export type UI_VQGuildIdentityView = UI<typeof UI_VQGuildIdentityView>;

/**
 * m_current drives two things at once: with 1 the row takes the selected look through follows, and
 * the chip appears. The class at the end makes the whole row a button, so a tap anywhere on it
 * chooses the position.
 */
const PositionRow = component(
  PACKAGE,
  "PositionRow",
  listRow(
    { height: 130, width: 820, gap: 20, follows: { m_current: { 1: "selected" } } },
    {
      m_medal: sign("profile", 84),
      m_title: heading("", { grow: 1 }),
      m_count: note("{count}/{most}"),
      current: chip("现在", "jade", { height: 44 }).shownOn("m_current", 1),
      m_current: controller(2),
    },
  ),
  UIButton,
);
export type PositionRow = UI<typeof PositionRow>;

/**
 * The list does not scroll, so the dialog grows with the number of positions. The name at the top
 * is that of the member whose position changes.
 */
export const UI_VQGuildPositionView = component(
  PACKAGE,
  "VQGuildPositionView",
  dialogFrame(
    { title: "变更职位" },
    {
      m_name: heading("", { maxHeight: 52 }),
      m_list: list(PositionRow, { gap: 12, scroll: false }),
    },
  ),
);
export type UI_VQGuildPositionView = UI<typeof UI_VQGuildPositionView>;

/**
 * The margins run top, right, bottom, left and keep room around the head for what hangs over it:
 * the head of 88 takes 50 + 88 + 72 = 210 in width and 58 + 88 + 8 = 154 in height.
 */
const LogRow = component(
  PACKAGE,
  "LogRow",
  listRow(
    { gap: 12 },
    {
      /** His title hangs over it, within the row. */
      m_head: playerHead(88).with({ margin: [58, 72, 8, 50] }),
      words: lines({
        m_name: heading(""),
        m_text: body("", { fillX: true, wrap: true, maxHeight: 84, fontSize: 32 }),
      }),
      times: column({ gap: 4, width: 130 }, { m_day: note(""), m_hour: note("") }),
    },
  ),
);
export type LogRow = UI<typeof LogRow>;

/**
 * The heads overlap: they start at 66, 33 and 0, and the last one ends at 66 + 84 = 150, the
 * group's width. m_head2 is declared first because later children lie in front. The text may be
 * 124 high, just within the row's 132.
 */
const DayRow = component(
  PACKAGE,
  "DayRow",
  listRow(
    { height: 132, gap: 24 },
    {
      /** Up to three who did the same, the newest in front. */
      heads: group(
        { width: 150, height: 84 },
        {
          m_head2: playerHead(84).with({ x: 66 }),
          m_head1: playerHead(84).with({ x: 33 }),
          m_head0: playerHead(84),
        },
      ),
      m_text: body("", { grow: 1, wrap: true, maxHeight: 124, fontSize: 34 }),
      times: column({ gap: 4, width: 130 }, { m_day: note(""), m_hour: note("") }),
    },
  ),
);

export type DayRow = UI<typeof DayRow>;

/**
 * The list and its empty note in one stack, with the words for the empty case given by the caller.
 * Both end up inside the member that holds the result, so code reaches them through it, as
 * middle.m_list.
 */
const logPage = (empty: string) =>
  stack({ fillX: true, grow: 1 }, { m_list: list(LogRow, LIST), m_empty: emptyList(empty) });

/**
 * Unlike the list of those who changed their names, this one shows DayRow and is virtual. Reused
 * rows may still carry the heads of another entry, so all three must be set or hidden each time a
 * row is filled.
 */
export const UI_VQGuildLogView = component(
  PACKAGE,
  "VQGuildLogView",
  windowFrame(
    { title: "团志", minHeight: 600 },
    {
      middle: stack(
        { fillX: true, grow: 1 },
        {
          m_list: list(DayRow, { ...countedRows, virtual: true }),
          m_empty: emptyList("还什么都没发生"),
        },
      ),
    },
  ),
);
export type UI_VQGuildLogView = UI<typeof UI_VQGuildLogView>;

/**
 * Three controllers act independently. m_leads 1 shows the button to edit the prefix and m_bears 0
 * the one to take it, so a leader who does not bear it yet sees both. m_claim keeps the reward's
 * button for 0 and 1 and puts the stamp in its place for 2; with 0 the button is visible although
 * nothing can be claimed, so code must handle a tap then. The places for need and buff are filled
 * from code.
 */
export const UI_VQGuildSameNameView = component(
  PACKAGE,
  "VQGuildSameNameView",
  windowFrame(
    { title: "冠名" },
    {
      state: inset(
        { fillX: true, gap: 14, padding: [22, 30] },
        {
          name: row(
            { fillX: true, gap: 20 },
            {
              m_prefix: heading("", { fontSize: 52, grow: 1, maxHeight: 70 }),
              m_btn_edit: button("改冠名", { kind: "plain", size: "row" }).shownOn("m_leads", 1),
              m_btn_bear: button("冠上团名", { kind: "secondary", size: "row" }).shownOn(
                "m_bears",
                0,
              ),
            },
          ),
          bar: row(
            { fillX: true, gap: 20 },
            { m_count: note("{count}人冠了名"), m_progress: progressBar("jade", { grow: 1 }) },
          ),
          m_buff: body("满{need}人冠名：{buff}", { fillX: true }),
        },
      ),
      reward: inset(
        { layout: "row", fillX: true, gap: 20, padding: [20, 30] },
        {
          words: lines({
            m_tier: heading("满{need}人冠名"),
            m_rewards: rewardList({ maxWidth: 560 }),
          }),
          m_btn_get: button("领取", { size: "row" }, { m_red: reddot() }).shownOn("m_claim", 0, 1),
          m_all: stamp("已领完").shownOn("m_claim", 2),
        },
      ),
      title: sectionTitle("谁改了名"),
      middle: logPage("还没有人冠名"),
      /** Waits, can be claimed, all claimed. */
      m_claim: controller(3),
      m_bears: controller(2),
      m_leads: controller(2),
    },
  ),
);
export type UI_VQGuildSameNameView = UI<typeof UI_VQGuildSameNameView>;

/**
 * The prefix stands before the field and is not part of it, so the player types only the rest of
 * the name. The limit of 12 counts that rest alone: with a prefix of three characters the whole
 * name can reach 15. Code that sends the name has to join the two parts itself or send them
 * separately.
 */
export const UI_VQGuildBearNameView = component(
  PACKAGE,
  "VQGuildBearNameView",
  dialogFrame(
    { title: "冠上团名" },
    {
      m_text: question("以后别人喊你，先喊团名。"),
      name: row(
        { fillX: true, gap: 16 },
        {
          m_prefix: heading("", { fontSize: 48 }),
          m_input: inputField({ hint: "你的名字", maxLength: 12, grow: 1 }),
        },
      ),
      m_rule: note("冠团名不用改名帖"),
      foot: buttonRow({
        m_btn_cancel: button("取消", { kind: "secondary", size: "pair" }),
        m_btn_ok: button("改名", { size: "pair" }),
      }),
    },
  ),
);
export type UI_VQGuildBearNameView = UI<typeof UI_VQGuildBearNameView>;

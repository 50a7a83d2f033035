/** Rallies on the guild's map: calling one, joining one, and who is in it. */
import { rallyPlaces } from "../../../art/scenes/places/rallyPlaces";
import {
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
  body,
  button,
  buttonRow,
  caption,
  chip,
  chosenName,
  claimButton,
  countdown,
  countedRows,
  emptyList,
  heading,
  icon,
  inputField,
  inset,
  lines,
  listRow,
  note,
  plaque,
  playerHead,
  reddot,
  rewardList,
  roundButton,
  sectionTitle,
  tabs,
  tick,
  twoLines,
  windowFrame,
} from "./VQCommon";
import { corner } from "./VQGuildYard/frames";

/**
 * Declares the windows and rows for guild rallies: the hall with its three figures, the drum
 * window, the form to start one, the member window, and the lists for recruiting and answering
 * requests. It is layout only. Empty strings and braces such as {time} wait for values at run
 * time, and numbered controllers decide which block shows. RallyRow serves both the hall and the
 * drum window, while MemberSlot, GuestRow and AskRow each belong to one window.
 */
const PACKAGE = "VQGuildWorldTeam";
/**
 * The negative inset widens the list by 6 on its sides and the padding takes the same 6 back, so
 * rows keep their place while their edges get room to draw. With virtual on, treat a row as
 * reusable: set every field and controller on each fill, or a value from an earlier entry can
 * stay.
 */
const LIST = { inset: -6, padding: 6, gap: 14, virtual: true } as const;

/**
 * The frame of the row follows m_state: open looks normal, own selected, gone done. Only the look
 * is tied to it; m_btn_join has no binding, so the code that fills the row must decide whether the
 * button shows.
 */
const RallyRow = component(
  PACKAGE,
  "RallyRow",
  listRow(
    { height: 190, follows: { m_state: { open: "normal", own: "selected", gone: "done" } } },
    {
      m_head: playerHead(120).with({ margin: [0, 16, 0, 8] }),
      words: lines({
        m_title: heading("", { maxHeight: 52 }),
        m_captain: note("", { maxHeight: 42 }),
        m_time: countdown("{time}后出发", { justify: "start" }),
      }),
      m_count: chip("", "azure"),
      m_btn_join: button("加入", { size: "row", width: 190 }),
      m_state: controller("open", "own", "gone"),
    },
  ),
);
export type RallyRow = UI<typeof RallyRow>;

/** Somebody on the rally ground. His feet stand on `m_body`. */
const RallyFigure = component(
  PACKAGE,
  "RallyFigure",
  group(
    { width: 240, height: 330, opaque: true },
    {
      m_body: holder({ x: 120, y: 300 }),
      // Over the head: a second line goes up.
      m_name: caption("", {
        ...chosenName,
        centerX: 0,
        bottom: 288,
        maxWidth: 240,
        touchable: false,
      }),
      m_btn_add: roundButton("add", 92, { centerX: 0, top: 190 }).shownOn("m_c1", 1),
      /** There, wanted, or nobody. */
      m_c1: controller(3),
    },
  ),
);
/**
 * m_c1 brings up m_btn_add at 1 only, for a wanted place. The name and the body holder are not
 * bound to it, so both must be emptied when somebody leaves.
 */
export type RallyFigure = UI<typeof RallyFigure>;

/**
 * Turns a ground point into the figure's corner by taking away the position of m_body, 120 and
 * 300. A place at [540, 600] puts the figure at 420, 300, and its feet land on 540, 600 again.
 * Change these two numbers together with the holder in RallyFigure.
 */
const figureAt = ([x, y]: readonly [number, number]) =>
  RallyFigure.with({ x: x - 120, y: y - 300 });

/** `m_c1`: 1 while the player may call a rally. */
export const UI_VQGuildWorldTeamView2 = component(
  PACKAGE,
  "VQGuildWorldTeamView2",
  corner(
    "集结大厅",
    "img_guildworldTeamBg.jpg",
    {
      ground: group(
        { centerX: 0, top: 0, width: 1080, height: 900 },
        {
          m_goal: plaque("", { centerX: 0, top: 196 }),
          m_place1: figureAt(rallyPlaces[1]),
          m_place2: figureAt(rallyPlaces[2]),
          m_place0: figureAt(rallyPlaces[0]),
        },
      ),
    },
    {
      middle: stack(
        { fillX: true, grow: 1 },
        {
          m_list: list(RallyRow, LIST),
          m_empty: emptyList("现在没人集结", "挑个大家伙，喊一声").shownOn("m_c2", 1),
        },
      ),
      called: row(
        { fillX: true, gap: 20, height: 96 },
        {
          m_time: countdown("{time}后自己击鼓").with({ grow: 1 }),
          m_btn_all: button("鼓点", { kind: "secondary", size: "row", width: 190 }),
        },
      ),
      earned: row(
        { fillX: true, gap: 20, height: 130 },
        {
          m_reward: note("", { grow: 1 }),
          m_list_reward: rewardList({ maxWidth: 400 }),
          m_btn_reward: claimButton(),
        },
      ),
      m_c1: controller(2),
      m_c2: controller(2),
    },
    {
      m_btn_invite: button(
        "邀请和申请",
        { kind: "secondary", size: "middle" },
        { m_red: reddot() },
      ),
      m_btn_create: button("找个大家伙", { size: "middle" }),
    },
  ),
);
/**
 * m_c2 brings up m_empty but does not hide m_list, which shares the same stack. Set it from the
 * row count after every refill, so that the message never lies over rows.
 */
export type UI_VQGuildWorldTeamView2 = UI<typeof UI_VQGuildWorldTeamView2>;

/** `m_c1`: 0 nobody gathers, and a monster can be looked for; 1 the list. `m_c2`: 1 while the list is empty. */
export const UI_VQGuildWorldTeamView = component(
  PACKAGE,
  "VQGuildWorldTeamView",
  windowFrame(
    { title: "鼓点", height: 1100 },
    {
      when: inset(
        { fillX: true, layout: "column", align: "center", gap: 14, padding: [22, 26] },
        {
          m_time: countdown("{time}后自己击鼓"),
          m_times: list(tick("00:00"), { layout: "row", gap: 60, width: 660, scroll: false }),
          m_rule: note("", { maxHeight: 42 }),
        },
      ),
      title: sectionTitle("正在等人的"),
      rallies: stack(
        { fillX: true, grow: 1 },
        { m_list: list(RallyRow, LIST), m_empty: emptyList("刚散", "").shownOn("m_c2", 1) },
      ).shownOn("m_c1", 1),
      quiet: stack(
        { fillX: true, grow: 1 },
        {
          words: emptyList("鼓还没响", "先去找一只，喊上大家", { centerX: 0, centerY: -90 }),
          m_btn_search: button("找一只", { size: "main", centerX: 0, centerY: 110 }),
        },
      ).shownOn("m_c1", 0),
      m_c1: controller(2),
      m_c2: controller(2),
    },
  ),
);
/**
 * m_empty sits inside the block shown at m_c1 1, so m_c2 has no visible effect while m_c1 is 0.
 * With m_c1 0 and m_c2 1 only the quiet block with m_btn_search appears; with both at 1 the empty
 * message does.
 */
export type UI_VQGuildWorldTeamView = UI<typeof UI_VQGuildWorldTeamView>;

/**
 * tabs brings its own controller m_c1, so none is declared here; it counts the three waiting times
 * from 0 in key order. Their titles are empty and need text before the window is seen, as does
 * {power}.
 */
export const UI_VQGuildWorldTeamCreate = component(
  PACKAGE,
  "VQGuildWorldTeamCreate",
  windowFrame(
    { title: "发起集结", height: 940 },
    {
      m_name: heading(""),
      m_power: note("守在那儿的战力 {power}"),
      title: sectionTitle("等多久"),
      times: tabs("m_c1", { m_tab0: "", m_tab1: "", m_tab2: "" }),
      m_free: tick("谁来都行，不用申请"),
      rewards: sectionTitle("赢了有"),
      m_list_reward: rewardList({ maxWidth: 800 }),
      foot: buttonRow({ m_btn_mass: button("喊人", { size: "main" }) }),
    },
  ),
);
export type UI_VQGuildWorldTeamCreate = UI<typeof UI_VQGuildWorldTeamCreate>;

/** A place in the rally. `m_c1`: 1 while nobody has taken it. */
const MemberSlot = component(
  PACKAGE,
  "MemberSlot",
  listRow(
    { height: 150 },
    {
      m_head: playerHead(104)
        .with({ margin: [0, 16, 0, 8] })
        .shownOn("m_c1", 0),
      words: lines({ m_name: heading("", chosenName), m_power: note("") }),
      m_btn_del: button("请离", { kind: "secondary", size: "row", width: 190 }),
      m_btn_invite: button("邀请", { size: "row", width: 190 }).shownOn("m_c1", 1),
      m_c1: controller(2),
    },
  ),
);
/**
 * At m_c1 1 the head gives way to m_btn_invite. The name, the power and m_btn_del are not bound to
 * it, so clear or hide them by hand when a place falls empty.
 */
export type MemberSlot = UI<typeof MemberSlot>;

/** `m_c1`: 0 a stranger's rally, 1 the player is in it, 2 he leads it. */
export const UI_VQGuildWorldTeamInfo = component(
  PACKAGE,
  "VQGuildWorldTeamInfo",
  windowFrame(
    { title: "集结", height: 1060 },
    {
      head: row(
        { fillX: true, gap: 20 },
        {
          m_icon: icon("", 104),
          words: lines({ m_name: heading(""), m_power: note("战力 {power}") }),
          m_lab_time: body("00:00:00"),
        },
      ),
      m_list: list(MemberSlot, { grow: 1, gap: 10 }),
      lineup: note("开打时谁在阵上，谁就出力"),
      m_free: tick("谁来都行，不用申请").shownOn("m_c1", 2),
      foot: buttonRow({
        m_btn_del: button("退出", { kind: "danger", size: "pair" }).shownOn("m_c1", 1, 2),
        m_btn_apply: button("看看申请", { size: "pair" }, { m_red: reddot() }).shownOn("m_c1", 2),
        m_btn_add: button("加入", { size: "main" }).shownOn("m_c1", 0),
      }),
      m_c1: controller(3),
    },
  ),
);
/**
 * For a stranger the foot holds m_btn_add alone; a member gets m_btn_del; the leader gets
 * m_btn_del, m_btn_apply and the m_free tick. m_lab_time is plain text and not a countdown, so it
 * moves only when its text is written again.
 */
export type UI_VQGuildWorldTeamInfo = UI<typeof UI_VQGuildWorldTeamInfo>;

/** `m_c1`: 1 once he has been invited, 2 once he is in the rally. `m_c2`: 1 while he is online. */
const GuestRow = component(
  PACKAGE,
  "GuestRow",
  listRow(
    { height: 150 },
    {
      m_head: playerHead(104).with({ margin: [0, 16, 0, 8] }),
      words: lines({ m_name: heading("", chosenName), m_power: note("") }),
      online: chip("在线", "jade").shownOn("m_c2", 1),
      m_btn_invite: button("邀请", { size: "row", width: 190 }).shownOn("m_c1", 0),
      invited: note("已邀请").shownOn("m_c1", 1),
      joined: note("已加入").shownOn("m_c1", 2),
      m_c1: controller(3),
      m_c2: controller(2),
    },
  ),
);
/**
 * The invite button and the two notes share one spot in turn through m_c1, so exactly one of them
 * shows. m_c2 is independent: a guest who has joined can still carry the online chip.
 */
export type GuestRow = UI<typeof GuestRow>;

/**
 * m_c1 comes from the tabs. At 0 the guests show and there is no foot; at 1 the input of at most
 * 40 characters shows together with the foot. The m_btn_invite down there posts the message,
 * unlike the button of the same name in GuestRow, which belongs to one guest.
 */
export const UI_VQGuildWorldTeamList = component(
  PACKAGE,
  "VQGuildWorldTeamList",
  windowFrame(
    { title: "招募" },
    {
      tabs: tabs("m_c1", { m_tab0: "团友", m_tab1: "团聊" }),
      guests: stack({ fillX: true, grow: 1 }, { m_list: list(GuestRow, LIST) }).shownOn("m_c1", 0),
      post: stack(
        { fillX: true, grow: 1 },
        { m_input: inputField({ hint: "喊什么好呢", maxLength: 40, fillX: true }) },
      ).shownOn("m_c1", 1),
      foot: buttonRow({ m_btn_invite: button("发布招募", { size: "main" }) }).shownOn("m_c1", 1),
    },
  ),
);
export type UI_VQGuildWorldTeamList = UI<typeof UI_VQGuildWorldTeamList>;

/**
 * One row serves invitations and applications alike, with the same two buttons. The handler
 * therefore has to know which tab was filled before it answers. The "new" look is fixed here and
 * follows no controller.
 */
const AskRow = component(
  PACKAGE,
  "AskRow",
  listRow(
    { height: 170, state: "new" },
    {
      m_head: playerHead(112).with({ margin: [0, 16, 0, 8] }),
      words: lines({
        m_name: heading("", chosenName),
        m_note: note("", twoLines),
      }),
      m_btn_refuse: button("拒绝", { kind: "secondary", size: "row", width: 190 }),
      m_btn_agree: button("同意", { size: "row", width: 190 }),
    },
  ),
);
export type AskRow = UI<typeof AskRow>;

/**
 * Shared by both slides, so that coming and going take the same 0.26 seconds. The show starts at
 * OUT and ends at rest; the hide starts at rest and ends at OUT.
 */
const SLIDE = { target: "m_window", duration: 0.26 } as const;
/** From here a window is below the screen. */
const OUT = { offsetY: 1900 };

/** It slides in from below. `m_c1`: 0 the invitations, 1 the applications to the player's rally. */
export const UI_VQGuildWorldMassInviteListView = component(
  PACKAGE,
  "VQGuildWorldMassInviteListView",
  windowFrame(
    { title: "集结", minHeight: 640, close: "m_btn_hide" },
    {
      tabs: tabs("m_c1", { m_tab0: "邀请", m_tab1: "申请" }),
      middle: stack(
        { fillX: true, grow: 1 },
        {
          m_list: list(AskRow, { ...countedRows, virtual: true }),
          m_empty: emptyList("还没有人敲门"),
        },
      ),
    },
    {
      m_t_show: transition([{ ...SLIDE, from: OUT, ease: "cubicOut" }]),
      m_t_hide: transition([{ ...SLIDE, to: OUT, ease: "cubicIn" }]),
    },
  ),
);
/**
 * The close button is named m_btn_hide here. Let m_t_hide run out before the window is removed, or
 * the slide is cut short. m_empty is bound to no controller, so its visibility must be set after
 * each fill and each change of tab.
 */
export type UI_VQGuildWorldMassInviteListView = UI<typeof UI_VQGuildWorldMassInviteListView>;

/** Windows over the ring: forming a team, its letters, and the coins. */
import {
  component,
  controller,
  group,
  list,
  row,
  stack,
  transition,
  type UI,
} from "../../../../engine";
import {
  bannerText,
  body,
  button,
  buttonRow,
  caption,
  chip,
  chosenName,
  dialogFrame,
  dim,
  emptyList,
  heading,
  icon,
  inputField,
  inset,
  lines,
  listRow,
  nameText,
  note,
  part,
  playerHead,
  question,
  rewardList,
  roundButton,
  screen,
  tabs,
  windowFrame,
} from "../VQCommon";
import { HeadItem, PACKAGE } from "./parts";

/**
 * Page 1 of `m_c1` adds the framed team name and its three heads between the question and the
 * buttons; page 0 leaves just the question, since a team about to be created has nobody to show.
 * `m_txt_words` and the title of `m_btn_ok` start empty in both cases, so whoever opens the dialog
 * has to write them along with the page.
 */
export const UI_VQCSTeamCIntoTeamConfirmView = component(
  PACKAGE,
  "VQCSTeamCIntoTeamConfirmView",
  dialogFrame(
    { title: "三人一队" },
    {
      m_txt_words: question(""),
      team: inset(
        { gap: 14 },
        {
          m_txt_team: heading("", { maxWidth: 700, maxHeight: 52 }),
          heads: row(
            { gap: 30, align: "start" },
            { m_head0: HeadItem, m_head1: HeadItem, m_head2: HeadItem },
          ),
        },
      ).shownOn("m_c1", 1),
      foot: buttonRow({
        m_btn_cancel: button("再想想", { kind: "secondary", size: "pair" }),
        m_btn_ok: button("", { size: "pair" }),
      }),
      /** 0 to create a team, 1 to join one. */
      m_c1: controller(2),
    },
  ),
);
/**
 * Derived from the value above, so renaming a member there makes the code that still uses the old
 * name stop compiling.
 */
export type UI_VQCSTeamCIntoTeamConfirmView = UI<typeof UI_VQCSTeamCIntoTeamConfirmView>;

/**
 * Coins on the left, what they turn into on the right, with the word between them held in the
 * middle of the row. The question is fixed text that promises a timetable: guessing goes on until
 * ten on Sunday evening, and coins not claimed by then are exchanged on Monday and come by mail. A
 * change of that timetable has to be made in this sentence too.
 */
export const UI_VQCSTeamCExchangeCoinView = component(
  PACKAGE,
  "VQCSTeamCExchangeCoinView",
  dialogFrame(
    { title: "竞猜币不过夜" },
    {
      words: question(
        "这一期收灯了。领奖的时候，剩下的竞猜币会一起换成组队功绩。周日的国宝猜到晚上十点，还想猜就先别领，周一换好寄来。",
      ),
      exchange: inset(
        { layout: "row", gap: 40, justify: "center" },
        {
          m_from: rewardList({ side: 144 }),
          into: heading("换成"),
          m_to: rewardList({ side: 144 }),
        },
      ),
      foot: buttonRow({
        m_btn_later: button("知道了", { kind: "secondary", size: "pair" }),
        m_btn_get: button("现在就领", { size: "pair" }),
      }),
    },
  ),
);
export type UI_VQCSTeamCExchangeCoinView = UI<typeof UI_VQCSTeamCExchangeCoinView>;

/**
 * The gift stack is centred 120 above the middle of the screen. Negative insets let two members
 * reach past its 760 by 860 box: the light by 60 on every side, so 880 by 980, and the button by
 * 40 below the lower edge. The picture and the amount start empty and are filled by the class.
 */
export const UI_VQCSTeamCFreeCoinGetView = component(
  PACKAGE,
  "VQCSTeamCFreeCoinGetView",
  screen({
    m_mask: dim(),
    gift: stack(
      { centerX: 0, centerY: -120, width: 760, height: 860 },
      {
        light: part("light", { inset: -60, touchable: false }),
        title: bannerText("见面礼", { centerX: 0, top: 60 }),
        m_icon: icon("", 260, { centerX: 0, centerY: 0 }),
        m_txt_num: nameText("", { centerX: 0, bottom: 210, fontSize: 72 }),
        words: caption("看决赛不能空着手，先拿着猜一猜", { centerX: 0, bottom: 140, fontSize: 34 }),
        m_btn_get: button("收下", { size: "main" }, {}).with({ centerX: 0, bottom: -40 }),
      },
    ),
  }),
);
export type UI_VQCSTeamCFreeCoinGetView = UI<typeof UI_VQCSTeamCFreeCoinGetView>;

/**
 * `follows` ties the look of the whole row to `m_online`: page 0 takes the "done" look, page 1 the
 * normal one. The invite button is not bound to that controller, so the page alone changes nothing
 * about whether it is shown.
 */
const CandidateRow = component(
  PACKAGE,
  "CandidateRow",
  listRow(
    { height: 150, gap: 18, follows: { m_online: { 0: "done", 1: "normal" } } },
    {
      m_head: playerHead(108).with({ margin: [0, 10, 0, 0] }),
      words: lines({
        m_name: heading("", chosenName),
        m_power: note(""),
      }),
      m_tie: chip("", "azure"),
      m_btn_invite: button("邀请", { size: "row", width: 190 }),
      m_online: controller(2),
    },
  ),
);
export type CandidateRow = UI<typeof CandidateRow>;

/** Who can be asked along, and a line for the chat. */
export const mateFinder = () =>
  windowFrame(
    { title: "找队友" },
    {
      middle: stack(
        { fillX: true, grow: 1 },
        {
          m_list: list(CandidateRow, { inset: -6, padding: 6, gap: 14, virtual: true }),
          m_empty: emptyList("附近没有闲着的人", "发一条招募试试").shownOn("m_hasList", 0),
        },
      ),
      box: inset(
        { gap: 14 },
        {
          tabs: tabs("m_channel", {
            m_channel0: "世界",
            m_channel1: "探宝团",
            m_channel2: "跨服",
          }),
          m_input: inputField({ hint: "说两句，好让人来", maxLength: 40, fillX: true }),
          foot: row(
            { gap: 24 },
            {
              m_btn_other: button("换一句", { kind: "plain", size: "pair" }),
              m_btn_recruit: button("发布招募", { size: "pair" }),
            },
          ),
        },
      ),
      m_hasList: controller(2),
    },
  );

/**
 * `m_empty` is shown on page 0 of `m_hasList`, so the page has to be set again whenever the list
 * is refilled. The list takes the height that is left, and the box with channels and input stays
 * below it. The list is virtual: rows are reused while scrolling, so filling a row must write all
 * of its fields, `m_online` included.
 */
export const UI_VQCSTeamFindMateView = component(PACKAGE, "VQCSTeamFindMateView", mateFinder());
export type UI_VQCSTeamFindMateView = UI<typeof UI_VQCSTeamFindMateView>;

/**
 * One row serves both tabs of the drawer, invitations and applications. Its 800 must stay within
 * the list: the content is 808 wide, the list reaches 4 further on both sides, which makes 816,
 * and its padding of 4 takes that back to 808.
 */
const LetterRow = component(
  PACKAGE,
  "LetterRow",
  listRow(
    { height: 190, gap: 14, width: 800 },
    {
      m_head: playerHead(116).with({ margin: [0, 10, 0, 0], wearsTitle: false }),
      words: lines({
        m_name: heading("", chosenName),
        m_power: note(""),
        m_time: note(""),
      }),
      m_btn_look: roundButton("info", 72),
      m_btn_refuse: roundButton("close", 84),
      m_btn_agree: button("同意", { size: "row", width: 160 }),
    },
  ),
);
export type LetterRow = UI<typeof LetterRow>;

/** How far up from the top the tongue hangs that pulls the letters in again. */
export const LETTERS = { width: 920, tongue: 1059 } as const;

/** Letters that come in from the left edge. */
export const letterDrawer = () =>
  screen({
    m_mask: dim(0.4),
    m_container: group(
      { left: 0, top: 560, width: LETTERS.width, height: 1120 },
      {
        ground: part("window", { inset: 0 }),
        m_btn_hide: roundButton("back", 96, { right: -60, top: LETTERS.tongue - 560 }),
        content: stack(
          { x: 56, y: 70, width: 808, height: 980 },
          {
            tabs: row(
              { left: 0, right: 0, top: 0 },
              { tabs: tabs("m_tab", { m_tab0: "邀请", m_tab1: "申请" }, { grow: 1 }) },
            ),
            m_list: list(LetterRow, {
              left: -4,
              right: -4,
              top: 130,
              bottom: 0,
              padding: 4,
              gap: 14,
            }),
            m_none: body("信都回完了", { centerX: 0, centerY: 0 }).with({ visible: false }),
          },
        ),
      },
    ),
    m_ani_show: transition([
      {
        target: "m_container",
        duration: 0.26,
        from: { x: -LETTERS.width },
        to: { x: 0 },
        ease: "cubicOut",
      },
    ]),
    m_ani_hide: transition([
      { target: "m_container", duration: 0.2, from: { x: 0 }, to: { x: -LETTERS.width } },
    ]),
  });

/**
 * The container starts 920 to the left, its own width, and slides in within 0.26 seconds; the way
 * back takes 0.2. Neither transition touches `m_mask`. `m_btn_hide` is a child of the container
 * and moves with it; its place is given from the top of the page, so 1059 - 560 = 499 inside the
 * container. `m_none` starts invisible and hangs on no controller, so the class has to switch it
 * when the chosen tab has no letters.
 */
export const UI_VQCSTeamCInviteListView = component(
  PACKAGE,
  "VQCSTeamCInviteListView",
  letterDrawer(),
);
export type UI_VQCSTeamCInviteListView = UI<typeof UI_VQCSTeamCInviteListView>;

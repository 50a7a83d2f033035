/** Finding a team: the room while it has free seats, its letters, and who is asked along. */
import {
  column,
  component,
  controller,
  group,
  holder,
  loader,
  row,
  spacer,
  stack,
  type UI,
  UIButton,
} from "../../../engine";
import {
  button,
  buttonRow,
  caption,
  chosenName,
  countdown,
  dialogFrame,
  footShadow,
  heading,
  inset,
  itemCell,
  labelled,
  nameText,
  note,
  pageTitle,
  onDark,
  part,
  playerHead,
  priceButton,
  question,
  roundButton,
  screen,
  sign,
  toggle,
} from "./VQCommon";
import { steadyPicture } from "./VQCommon/steadyPicture";
import { deck, deckTabs, giftPaper } from "./VQEquip/frames";
import { UI_ChatLine } from "./VQMain/bottomBar";
import { currencyList } from "./VQMain/currency";
import { letterDrawer, mateFinder } from "./VQTeamChallenge/windows";

const PACKAGE = "VQTeam";
/**
 * Height of the dark foot of the room, measured from the screen's bottom, while the seats and the
 * fire are measured from its top. The buttons fill 150 to 300 of it, and the chat line has the
 * rest below them.
 */
const FOOT = 430;

/** A member in his place; a free one can be tapped to fill it. */
const RoomSeat = component(
  PACKAGE,
  "RoomSeat",
  group(
    { width: 336, height: 620 },
    {
      light: part("light", { x: 18, y: 150, width: 300, height: 300, touchable: false }),
      m_title: loader("", { centerX: 0, y: -30, width: 240, height: 80 }),
      shadow: footShadow(168, 390, 250).shownOn("m_state", 1),
      m_spine: holder({ centerX: 0, y: 90, width: 200, height: 300, touchable: false }),
      free: roundButton("add", 120, { centerX: 0, y: 230 })
        .with({ touchable: false })
        .shownOn("m_state", 0),
      words: column(
        { centerX: 0, y: 410, width: 330, gap: 4 },
        {
          who: row(
            { gap: 6 },
            {
              m_leader: sign("leader", 40),
              m_name: nameText("", { ...chosenName, maxWidth: 270, fontSize: 38 }),
            },
          ),
          m_power: caption("", { color: onDark.value }),
        },
      ).shownOn("m_state", 1),
      waiting: caption("等人来", {
        centerX: 0,
        y: 420,
        fontSize: 34,
        color: onDark.second,
      }).shownOn("m_state", 0),
      // Below the lantern that he holds.
      m_btn_kick: roundButton("close", 64, { right: -8, y: 230 }),
      /** Whether somebody stands there. */
      m_state: controller(2),
    },
  ),
  UIButton,
);
/**
 * `m_state` switches the shadow, the plus, the words and the waiting line. `m_title`, `m_spine`,
 * `m_leader` and `m_btn_kick` are not bound to it, so whoever empties a seat has to deal with
 * those as well. The whole seat is the button: the plus takes no touches, so a tap on it counts as
 * a tap on the seat.
 */
export type RoomSeat = UI<typeof RoomSeat>;

/**
 * The order of the members is the order of drawing: the seat at the back comes first, then the
 * glow and the fire over its lower part, then the two seats in front. Seat 0 stands in the middle,
 * (1080 - 336) / 2 = 372, and the outer seats keep 14 from either edge. `m_c1` and `m_leads` are
 * independent, so a member who does not lead still sees the matching strip, but neither the match
 * button nor the switch for invitations. `m_txt_noInvite` hangs on neither controller and is shown
 * or hidden by itself.
 */
export const UI_VQTeamCreateView = component(
  PACKAGE,
  "VQTeamCreateView",
  screen({
    m_bg: steadyPicture("", { fromTop: true }),
    place: group(
      { centerX: 0, top: 0, width: 1080, height: 1660 },
      {
        head: column(
          { centerX: 0, y: 80, gap: 10, touchable: false },
          {
            m_name: labelled("plaque", "", { minWidth: 420, height: 84, fontSize: 42 }),
            m_hint: caption("凑齐三个人就出发", { fontSize: 34, color: onDark.value }),
          },
        ),
        m_seat0: RoomSeat.with({ x: 372, y: 700 }),
        glow: part("light", { centerX: 0, y: 1180, width: 560, height: 420, touchable: false }),
        fire: loader("dynamic/prop/campFire.png", {
          centerX: 0,
          y: 1270,
          width: 260,
          height: 230,
          touchable: false,
        }),
        m_seat1: RoomSeat.with({ x: 14, y: 860 }),
        m_seat2: RoomSeat.with({ x: 730, y: 860 }),
        matching: row(
          { centerX: 0, y: 1560, gap: 20, padding: [12, 40], touchable: false },
          {
            ground: part("strip", { inset: 0 }),
            sign: sign("team", 56),
            m_txt_time_total: caption("", { fontSize: 36 }),
            m_txt_time: caption("", { fontSize: 36, color: onDark.value }),
          },
        ).shownOn("m_c1", 1),
      },
    ),
    foot: group(
      { left: 0, right: 0, bottom: 0, height: FOOT },
      {
        ground: part("deck", { inset: 0, bleed: "bottom" }),
        allow: row(
          { centerX: 0, top: 44, gap: 20 },
          { words: caption("队员也可以邀请", { fontSize: 36 }), m_btn_allow: toggle() },
        ).shownOn("m_leads", 1),
        m_txt_noInvite: caption("只有队长可以邀请", {
          centerX: 0,
          top: 56,
          fontSize: 36,
          color: onDark.second,
        }),
        buttons: row(
          { left: 30, right: 30, top: 150, height: 150, gap: 24, justify: "between" },
          {
            m_btn_leave: roundButton("back"),
            between: spacer(),
            m_btn_invite: button("找队友", { kind: "blue", size: "middle" }),
            m_btn_match: button("匹配", { size: "pair" }).shownOn("m_leads", 1),
          },
        ),
        m_chatLine: UI_ChatLine.with({ left: 0, right: 0, bottom: 12 }),
      },
    ),
    /** 1 while the room looks for players. */
    m_c1: controller(2),
    /** 1 for the leader. */
    m_leads: controller(2),
  }),
);
export type UI_VQTeamCreateView = UI<typeof UI_VQTeamCreateView>;

/**
 * The layout comes whole from `mateFinder`, which belongs to the team challenge's windows; only
 * package and name are given here. A change to it shows in this window too.
 */
export const UI_VQTeamFindTeammateView = component(PACKAGE, "VQTeamFindTeammateView", mateFinder());
export type UI_VQTeamFindTeammateView = UI<typeof UI_VQTeamFindTeammateView>;

/**
 * Shares `letterDrawer` in the same manner, so its members are to be changed there and not here.
 */
export const UI_VQTeamInviteListView = component(PACKAGE, "VQTeamInviteListView", letterDrawer());
export type UI_VQTeamInviteListView = UI<typeof UI_VQTeamInviteListView>;

/**
 * Built without the frame's close button, which leaves `m_btn_cancel` as the one button in the
 * window. `{time}` in the countdown's text marks where the remaining time goes.
 */
export const UI_VQTeamApplyingView = component(
  PACKAGE,
  "VQTeamApplyingView",
  dialogFrame(
    { title: "等队长点头", close: false },
    {
      box: inset(
        { padding: 36, gap: 20 },
        {
          picture: sign("team", 140),
          m_txt_words: heading("申请递过去了"),
          m_txt_time: countdown("{time}后没有回音，就算了"),
        },
      ),
      foot: buttonRow({ m_btn_cancel: button("不等了", { kind: "secondary", size: "pair" }) }),
    },
  ),
);
export type UI_VQTeamApplyingView = UI<typeof UI_VQTeamApplyingView>;

/**
 * One player of the match. Its own `m_agreed` lights the thumb at the corner of the head, and so
 * differs from one player to the next. The name may take 244 of the column's 250, so a long one
 * does not push its neighbours aside.
 */
const Found = component(
  PACKAGE,
  "Found",
  column(
    { width: 250, gap: 10 },
    {
      face: stack(
        { width: 160, height: 160 },
        {
          m_head: playerHead(150),
          agreed: sign("like", 64, { right: -14, bottom: -6 }).shownOn("m_agreed", 1),
        },
      ),
      m_name: heading("", { ...chosenName, maxWidth: 244, fontSize: 36, align: "center" }),
      m_power: note(""),
      m_agreed: controller(2),
    },
  ),
);
/**
 * Exported under another name than the component, which itself stays private to this module.
 */
export type FoundUser = UI<typeof Found>;

/**
 * The window has an `m_agreed` besides those of the three players: on page 0 it shows the two
 * answers, on page 1 the waiting line in their place. Setting a player's thumb therefore does not
 * change the foot, and both have to be set when one's own answer is in. The three columns need 3 *
 * 250 + 2 * 14 = 778 in width, before the box's padding.
 */
export const UI_VQTeamMatchView = component(
  PACKAGE,
  "VQTeamMatchView",
  dialogFrame(
    { title: "人找齐了", close: false },
    {
      m_txt_name: question(""),
      box: inset(
        { padding: [30, 10], gap: 24 },
        {
          users: row({ gap: 14 }, { m_user0: Found, m_user1: Found, m_user2: Found }),
          m_txt_time: countdown("{time}内答应"),
        },
      ),
      foot: buttonRow({
        m_btn_refuse: button("这次不去", { kind: "secondary", size: "pair" }),
        m_btn_agree: button("一起去", { size: "pair" }),
      }).shownOn("m_agreed", 0),
      // As high as the buttons, so that the window stays as it is.
      waiting: note("等大家点头……", { height: 136, valign: "middle" }).shownOn("m_agreed", 1),
      m_agreed: controller(2),
    },
  ),
);
export type UI_VQTeamMatchView = UI<typeof UI_VQTeamMatchView>;

/**
 * The texts are patterns and hold no numbers of their own: with 3 for `{have}` and 5 for `{max}`
 * the heading reads 现有 3/5. The names in braces must stay as they are, or the values find no
 * place. The same holds for `{left}` in the note.
 */
export const UI_VQTeamTicketBuyView = component(
  PACKAGE,
  "VQTeamTicketBuyView",
  dialogFrame(
    { title: "领奖次数" },
    {
      m_txt_words: question("再买一次领奖次数？"),
      box: inset(
        { padding: 30, gap: 14 },
        {
          m_item: itemCell(160),
          m_txt_have: heading("现有 {have}/{max}"),
          m_txt_left: note("今天还能买 {left} 次"),
        },
      ),
      foot: buttonRow({
        m_btn_cancel: button("先不买", { kind: "secondary", size: "pair" }),
        m_btn_buy: priceButton("购买", { size: "pair" }),
      }),
    },
  ),
);
export type UI_VQTeamTicketBuyView = UI<typeof UI_VQTeamTicketBuyView>;

/**
 * `m_tab` drives three things at once: the chosen tab, the background picture and the gift paper.
 * Page 0 keeps the night road without paper, page 1 has the bamboo hall with it. The paper comes
 * before `m_loadPos`, so a page put there lies over it, while title, currencies and deck come
 * later and stay on top of the page. Moving `m_loadPos` down the list would let a page cover the
 * tabs.
 */
export const UI_VQTeamPlayMainView = component(
  PACKAGE,
  "VQTeamPlayMainView",
  screen({
    m_bg: steadyPicture("dynamic/ui/uibg/night-road.jpg").on("m_tab", {
      1: { url: "dynamic/ui/uibg/hall-bamboo.jpg" },
    }),
    paper: giftPaper().shownOn("m_tab", 1),
    m_loadPos: holder({ inset: 0 }),
    m_pageTitle: pageTitle("组队", { left: 36, top: 78 }),
    m_top: currencyList(),
    deck: deck({
      tabs: deckTabs("m_tab", { m_tab0: "组队秘境", m_tab1: "礼包" }),
    }),
  }),
);
export type UI_VQTeamPlayMainView = UI<typeof UI_VQTeamPlayMainView>;

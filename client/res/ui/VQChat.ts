/** The chat: its channels, its lines, and the bubble of a private one. */
import {
  type BoxOptions,
  column,
  component,
  controller,
  holder,
  image,
  list,
  loader,
  type Members,
  row,
  stack,
  text,
  type UI,
} from "../../../engine";
import { HELD_LINE, UI_VQChatInputView } from "./VQChatInput";
import { BindApply, UI_VQFriendListView } from "./VQFriend";
import {
  body,
  button,
  chip,
  chosenName,
  emptyList,
  heading,
  icon,
  inset,
  lines,
  listRow,
  note,
  noteOnDark,
  onPaper,
  part,
  playerHead,
  qualities,
  reddot,
  roundButton,
  screen,
  stars,
  TabMiddle,
  tabLine,
  texts,
  widget,
  windowFrame,
} from "./VQCommon";

const PACKAGE = "VQChat";
/**
 * Width of each kind of line. In a dialog the head takes 112 and the gap 20, which leaves 912 -
 * 112 - 20 = 780 for what is said; the paper of a card is set to that same 780.
 */
const WIDTH = 912;
const HEAD = 100;
/** A bubble leaves room for the other side's heads. */
const BUBBLE = 620;
/** Whatever a line holds, it is no higher than this. */
const HIGHEST_WORDS = 560;

/**
 * `options` is spread last, so it overrides any default, but a `style` passed in replaces the
 * whole style and is not merged with it. Text is cut with an ellipsis at HIGHEST_WORDS.
 * `maxFontSize` is far above the size of 34 because markup may ask for larger pieces.
 */
const words = (options: object = {}) =>
  text("", {
    style: { ...texts.body, size: 34, fill: onPaper.main },
    markup: true,
    wrap: true,
    maxWidth: BUBBLE,
    maxHeight: HIGHEST_WORDS,
    maxFontSize: 256,
    overflow: "ellipsis",
    leading: 6,
    ...options,
  });

/**
 * The box is 112 for a head of 100, so that lines reserve a little room around it. The width sums
 * of the dialogs and cards count on 112.
 */
export const UI_VQChatHeadView = component(
  PACKAGE,
  "VQChatHeadView",
  stack({ width: HEAD + 12, height: HEAD + 12 }, { m_head: playerHead(HEAD) }),
);

/**
 * The height is fixed at 44 although the icon is 57 high, so a line with a title takes no more
 * room than one without.
 */
export const UI_VQChatNameView = component(
  PACKAGE,
  "VQChatNameView",
  row(
    { height: 44, gap: 12 },
    {
      m_name: note("", { maxWidth: 380, maxHeight: 42, bold: true }),
      m_titleIcon: loader("", { width: 190, height: 57 }),
    },
  ),
);

/**
 * A function, so that each line gets a label of its own. It starts hidden: code that wants a time
 * above a line must set the text and also make it visible.
 */
const timeLabel = () => note("", { color: onPaper.second, align: "center", visible: false });

/**
 * Builds both sides of a conversation from one description, so that their members have the same
 * names and the same code can fill either. `isOwn` changes four things: the side on which name,
 * quote and bubble align, the paper of the bubble, the flip of its frame, and whether the head
 * comes before or after the words. The quote starts hidden. The widest bubble is 620 + 30 + 30 =
 * 680 of the 780 available, which leaves 100 free on the far side.
 */
function dialog(name: string, isOwn: boolean) {
  const side = isOwn ? "end" : "start";
  const head = { m_head: UI_VQChatHeadView };
  const said = {
    said: column(
      // The frame of a bubble stands out above it.
      { grow: 1, gap: 10, align: side },
      {
        m_name: UI_VQChatNameView,
        m_quote: widget(
          "Quote",
          stack(
            { padding: [4, 18] },
            {
              bg: part("chatNotice", { inset: 0 }),
              m_title: note("", {
                markup: true,
                maxWidth: BUBBLE - 60,
                maxHeight: 84,
                maxFontSize: 60,
              }),
            },
          ),
        ).with({ visible: false }),
        m_bubble: widget(
          "Bubble",
          stack(
            { padding: [16, 30, 20, 30], minHeight: 88, minWidth: 110 },
            {
              m_bg: part(isOwn ? "chatOwn" : "chatOther", { inset: 0 }),
              // Its tail is drawn at the left.
              m_frame: image("", { inset: -12, visible: false, flipX: isOwn }),
              m_content: words(),
            },
          ),
        ),
      },
    ),
  } as const;
  // The order of the spread is the order in the row: head first for others, last for the player.
  // The cast gives both orders a single type, so callers need not tell them apart.
  return component(
    PACKAGE,
    name,
    column(
      { width: WIDTH, gap: 10, padding: [6, 0] },
      {
        m_time: timeLabel(),
        line: row(
          { fillX: true, gap: 20, align: "start" },
          (isOwn ? { ...said, ...head } : { ...head, ...said }) as typeof said & typeof head,
        ),
      },
    ),
  );
}

export const ChatDialogLeft = dialog("ChatDialogLeft", false);
export const ChatDialogRight = dialog("ChatDialogRight", true);
/**
 * Taken from the left one but good for the right one too, since both come from `dialog`. A member
 * added to one side only would break that.
 */
export type ChatDialogUI = UI<typeof ChatDialogLeft>;

/** The game speaks: in the middle, on a strip of darker paper. */
const notice = (name: string, extra: Members = {}) =>
  component(
    PACKAGE,
    name,
    column(
      { width: WIDTH, gap: 8, padding: [6, 0] },
      {
        m_time: timeLabel(),
        strip: row(
          { gap: 12, padding: [8, 26] },
          {
            m_bg: part("chatNotice", { inset: 0 }),
            ...extra,
            m_text: note("", {
              markup: true,
              wrap: true,
              maxWidth: 780,
              maxHeight: 300,
              maxFontSize: 90,
            }),
          },
        ),
      },
    ),
  );

export const ChatSystemItem = notice("ChatSystemItem");
export type ChatSystemItem = UI<typeof ChatSystemItem>;
/**
 * `notice` spreads its extra between the paper and the text, so the chip stands before the words.
 * It adds to the width of the strip, as the text may still take its full 780.
 */
export const ChatGMSay = notice("ChatGMSay", { sign: chip("掌灯人", "red", { height: 44 }) });
export const ChatFriendPrompt = notice("ChatFriendPrompt");

/**
 * Two separators of 260 and two gaps of 16 take 552 of the 912, which leaves 360 for the words in
 * the middle.
 */
export const ChatHistoryLine = component(
  PACKAGE,
  "ChatHistoryLine",
  row(
    { width: WIDTH, height: 60, gap: 16, justify: "center" },
    {
      left: part("separator", { width: 260 }),
      m_title: note("以上是先前说的"),
      right: part("separator", { width: 260 }),
    },
  ),
);

/** Something that a feature tells, with what can be done about it. */
const card = <D extends Members>(name: string, extra: D, options: BoxOptions = {}) =>
  component(
    PACKAGE,
    name,
    column(
      { width: WIDTH, gap: 10, padding: [6, 0] },
      {
        m_time: timeLabel(),
        m_line: row(
          { fillX: true, gap: 20, align: "start" },
          {
            m_head: UI_VQChatHeadView,
            m_told: column(
              { grow: 1, gap: 6, align: "start" },
              {
                m_name: UI_VQChatNameView,
                paper: row(
                  { width: 780, gap: 18, padding: [20, 24], minHeight: 150, ...options },
                  {
                    bg: part("row", { inset: 0, state: "new" }),
                    m_icon: icon("", 104),
                    words: lines(
                      {
                        m_title: heading("", { fontSize: 38, maxHeight: 50 }),
                        m_text: note("", {
                          markup: true,
                          wrap: true,
                          maxHeight: 130,
                          maxFontSize: 60,
                        }),
                        ...extra,
                      },
                      { gap: 6 },
                    ),
                    m_btn: button("去看看", { size: "row", width: 190 }),
                  },
                ),
              },
            ),
          },
        ),
      },
    ),
  );

/**
 * Called once for each card that needs it, so that no two cards share one description.
 */
const figures = () => ({ m_figures: note("", { markup: true, maxFontSize: 60 }) });

/**
 * The plainest card, without extras; ChatCardUI takes the members common to all cards from it.
 */
export const ChatTeamRecruit = card("ChatTeamRecruit", {});
/**
 * One type for code that fills any card. `m_figures` is optional because only the cards built with
 * `figures()` have it; check for it before writing to it. The cards with a list of heads or with
 * stars have types of their own.
 */
export type ChatCardUI = UI<typeof ChatTeamRecruit> & {
  m_figures?: UI<ReturnType<typeof note>>;
};
export const ChatQinLing = card("ChatQinLing", {});
export const ChatTeamChallengeRecruit = card("ChatTeamChallengeRecruit", {});
export const ChatGuildMassInvite = card("ChatGuildMassInvite", figures());
/**
 * The words get what the paper leaves: 780, less 48 of padding, the icon's 104, the button's 190
 * and two gaps of 18, is 402. Five heads take 5 × 60 + 4 × 14 = 356, and 362 with the left margin;
 * a sixth would no longer fit, and the list does not scroll.
 */
export const ChatGuildBoss = card("ChatGuildBoss", {
  m_list: list(playerHead(60), { layout: "row", gap: 14, margin: [10, 0, 0, 6], scroll: false }),
});
export type ChatGuildBoss = UI<typeof ChatGuildBoss>;
export const ChatGuildEscort = card("ChatGuildEscort", figures());
export const ChatGuildExtraEvent = card("ChatGuildExtraEvent", figures());
/**
 * The stars are passed through `card`, which is generic over its extras, so `m_stars` keeps its
 * own type in ChatGuildRuinHuntShare.
 */
export const ChatGuildRuinHuntShare = card("ChatGuildRuinHuntShare", {
  m_stars: stars(5, { side: 40 }),
});
export type ChatGuildRuinHuntShare = UI<typeof ChatGuildRuinHuntShare>;
export const ChatPartnerShare = card("ChatPartnerShare", figures());
export const ChatFriendGift = card("ChatFriendGift", {});
export const ChatRestrictShare = card("ChatRestrictShare", {});
export const ChatRestrictRequest = card("ChatRestrictRequest", {});
export const ChatRestrictFeedItem = card("ChatRestrictFeedItem", {});
export const ChatAuctionCompanyFu = card("ChatAuctionCompanyFu", figures());
export const ChatGambleItem = card("ChatGambleItem", figures());

/** Every kind of line that a list of the chat may show. */
const LINES = [
  ChatDialogLeft,
  ChatDialogRight,
  ChatSystemItem,
  ChatGMSay,
  ChatFriendPrompt,
  ChatHistoryLine,
  ChatTeamRecruit,
  ChatQinLing,
  ChatTeamChallengeRecruit,
  ChatGuildMassInvite,
  ChatGuildBoss,
  ChatGuildEscort,
  ChatGuildExtraEvent,
  ChatGuildRuinHuntShare,
  ChatPartnerShare,
  ChatFriendGift,
  ChatRestrictShare,
  ChatRestrictRequest,
  ChatRestrictFeedItem,
  ChatAuctionCompanyFu,
  ChatGambleItem,
] as const;

const lineList = () =>
  list([...LINES] as unknown as [(typeof LINES)[0]], {
    // A head's frame reaches beyond the line.
    top: 0,
    right: -6,
    bottom: 0,
    left: -6,
    gap: 12,
    // At its end, one line of what the input bar holds up lies over the list.
    padding: [8, 12, HELD_LINE + 16, 12],
    virtual: true,
  });

/**
 * Setting `m_new` to 1 gives the row its "new" look through `follows`; the red dot in the head is
 * separate and has to be set with it. `m_exp` starts hidden, and the last words then have the line
 * to themselves. Name, relation and degree share one row, hence the narrow limit of 212 on the
 * name.
 */
const ChatPersonalItem2 = component(
  PACKAGE,
  "ChatPersonalItem2",
  listRow(
    { height: 150, width: WIDTH, follows: { m_new: { 1: "new" } } },
    {
      m_head: stack(
        { width: 116, height: 116 },
        { m_face: playerHead(104), m_red: reddot("count", 10) },
      ),
      words: lines({
        who: row(
          { gap: 8 },
          {
            m_name: heading("", { ...chosenName, maxWidth: 212 }),
            m_titleIcon: loader("", { width: 150, height: 45 }),
            m_relation: chip("好友", "jade", { height: 42 }),
            m_degree: note("", { color: qualities[6].onPaper }),
          },
        ),
        last: row(
          { height: 44, gap: 10 },
          {
            m_exp: holder({ width: 92, height: 44, visible: false }),
            m_last: note("", { markup: true, maxWidth: 420, maxHeight: 44, maxFontSize: 40 }),
          },
        ),
      }),
      m_btn_add: button("加好友", { kind: "secondary", size: "row", width: 190 }),
      when: column(
        { gap: 6, align: "end" },
        { m_time: note(), m_state: note("在线", { color: onPaper.gain }) },
      ),
      m_new: controller(2),
    },
  ),
);
export type ChatPersonalItem2 = UI<typeof ChatPersonalItem2>;

/** `m_c1`: the conversations, or one of them. */
export const UI_VQChatPersonalView = component(
  PACKAGE,
  "VQChatPersonalView",
  column(
    { inset: 0, gap: 12 },
    {
      all: stack(
        { fillX: true, grow: 1 },
        {
          m_list: list(ChatPersonalItem2, { inset: 0, padding: 6, gap: 14, virtual: true }),
          m_none: emptyList("还没有谁来信", "点开别人的头像就能聊"),
        },
      ).shownOn("m_c1", 0),
      head: row(
        { fillX: true, height: 96, gap: 18, padding: [0, 6] },
        { m_btn_back: roundButton("back", 88), m_peer: heading("", { grow: 1, maxHeight: 52 }) },
      ).shownOn("m_c1", 1),
      m_apply: BindApply.with({ visible: false }),
      talk: stack({ fillX: true, grow: 1 }, { m_lines: lineList() }).shownOn("m_c1", 1),
      m_c1: controller(2),
    },
  ),
);
/**
 * `m_c1` at 0 shows the list of people, at 1 the back button, the peer's name and the lines.
 * `m_none` is on page 0 together with `m_list`, so the page alone does not say whether the list is
 * empty. `m_apply` follows no page and starts hidden: whoever opens or leaves a conversation must
 * set it.
 */
export type UI_VQChatPersonalView = UI<typeof UI_VQChatPersonalView>;

/** The newest word of the guild's leader, until it is put away. */
const ChatNotice = component(
  PACKAGE,
  "ChatNotice",
  inset(
    { fillX: true, gap: 6, padding: [16, 24], align: "start" },
    {
      head: row(
        { fillX: true, gap: 14 },
        {
          m_title: heading("团里的告示", { grow: 1, fontSize: 38 }),
          m_btn_del: roundButton("close", 64),
        },
      ),
      m_text: body("", {
        markup: true,
        wrap: true,
        fillX: true,
        maxHeight: 150,
        maxFontSize: 60,
        color: onPaper.main,
      }),
      foot: row(
        { gap: 20 },
        { m_name: note("", { maxWidth: 400, maxHeight: 42 }), m_time: note() },
      ),
    },
  ),
).with({ visible: false });
/**
 * Only the type is exported. The component itself is placed once, in the chat view, and is hidden
 * until code shows it.
 */
export type ChatNotice = UI<typeof ChatNotice>;

/** The storyteller asks, and four answers wait. */
const Question = component(
  PACKAGE,
  "GJJQuestion",
  inset(
    { fillX: true, gap: 12, padding: [18, 22] },
    {
      asked: row(
        { fillX: true, gap: 18, align: "start" },
        {
          npc: stack(
            { width: 120, height: 120 },
            { m_npcFrame: part("medal", { inset: 0 }), m_npcIcon: icon("", 100) },
          ),
          words: lines({
            who: row(
              { fillX: true },
              { m_npcName: heading("", { grow: 1, fontSize: 38 }), m_time: note("还剩 {time} 秒") },
            ),
            m_question: body("", { wrap: true, fillX: true, color: onPaper.main, maxHeight: 150 }),
          }),
          m_btn_close: roundButton("close", 64),
        },
      ),
      m_list: list(button("", { kind: "plain", size: "row", width: 424 }), {
        columns: 2,
        gap: 16,
        lineGap: 12,
        scroll: false,
      }),
    },
  ),
).with({ visible: false });

/** Of five in the first row, and of four in the second. */
const [NARROW, WIDE] = [176, 222];
/**
 * `page` is an index into the names of `m_c1` in UI_VQChatView, not the position of the tab: the
 * fourth tab, Friend, is page 4, while Personal, the third, is page 5. Reordering those names
 * means renumbering the tabs. Both rows fill the width of a line exactly: 5 × 176 + 4 × 8 = 912
 * and 4 × 222 + 3 × 8 = 912, so one more tab in a row needs new widths.
 */
const tab = (title: string, page: number, width = NARROW) =>
  TabMiddle.with({ title, width }).selects("m_c1", page);

/** One that also counts the lines that the player has not read. */
const counted = <K extends string>(key: K, title: string, page: number, width = NARROW) =>
  stack({ width, height: 96 }, {
    [`m_btn_${key}`]: tab(title, page, width),
    [`m_unread_${key}`]: reddot("count"),
  } as Record<`m_btn_${K}`, ReturnType<typeof tab>> &
    Record<`m_unread_${K}`, ReturnType<typeof reddot>>);

/**
 * Two controllers work side by side. The tabs set `m_c1`, the channel; `m_page` decides what the
 * middle shows, and nothing here derives it from `m_c1`, so a change of channel must set both. For
 * example, Friend needs "friends", Personal needs "personal", and Guild needs "lines" or, without
 * a guild, "guildless". `m_list` and `m_empty` share the page "lines", so showing the empty text
 * only when there are no lines is left to code. `m_btn_new` follows no page and starts hidden. The
 * question and the notice stand above the middle, which grows into whatever height they leave.
 */
export const UI_VQChatView = component(
  PACKAGE,
  "VQChatView",
  windowFrame(
    { title: "聊天" },
    {
      tabs: column(
        { fillX: true, gap: 6, align: "start" },
        {
          first: row(
            { gap: 8 },
            {
              m_btn_World: tab("世界", 0),
              guild: counted("Guild", "探宝团", 3),
              m_btn_Personal: tab("私聊", 5),
              m_btn_Friend: tab("好友", 4),
              m_btn_Team: tab("队伍", 8),
            },
          ),
          second: row(
            { gap: 8 },
            {
              m_btn_AllWorld: tab("全服", 1, WIDE),
              notices: counted("GuildNotice", "团告示", 7, WIDE),
              m_btn_System: tab("系统", 6, WIDE),
              m_btn_GambleStone: tab("赌石", 2, WIDE),
            },
          ),
          line: tabLine(),
        },
      ),
      m_GJJQuestion: Question,
      m_notice: ChatNotice,
      m_middle: stack(
        { fillX: true, grow: 1 },
        {
          m_list: lineList().shownOn("m_page", "lines"),
          m_empty: emptyList("这里静悄悄的", "先开个口？").shownOn("m_page", "lines"),
          m_friends: UI_VQFriendListView.with({ inset: 0 }).shownOn("m_page", "friends"),
          m_personal: UI_VQChatPersonalView.shownOn("m_page", "personal"),
          guildless: column(
            { inset: 0, gap: 30, justify: "center" },
            {
              m_guildless: emptyList("你还没有探宝团", "有了团，这里就热闹了"),
              ways: row(
                { gap: 30 },
                {
                  m_btn_found: button("创建一个", { kind: "secondary", size: "middle" }),
                  m_btn_find: button("找个团", { size: "middle" }),
                },
              ),
            },
          ).shownOn("m_page", "guildless"),
          m_btn_new: button("有新消息", {
            kind: "blue",
            size: "row",
            centerX: 0,
            bottom: 10,
            visible: false,
          }),
        },
      ),
      m_page: controller("lines", "friends", "personal", "guildless"),
      m_c1: controller(
        "World",
        "AllWorld",
        "GambleStone",
        "Guild",
        "Friend",
        "Personal",
        "System",
        "GuildNotice",
        "Team",
      ),
    },
    { m_inputView: UI_VQChatInputView },
  ),
);
export type UI_VQChatView = UI<typeof UI_VQChatView>;

/** What can be done with a line that has been held. */
export const ChatMenu = component(
  PACKAGE,
  "ChatMenu",
  row(
    { gap: 12, padding: [22, 26] },
    {
      bg: part("tip", { inset: 0 }),
      m_btn_quote: button("引用", { kind: "blue", size: "row", width: 150 }),
      m_btn_call: button("叫他", { kind: "blue", size: "row", width: 150 }),
      m_btn_copy: button("复制", { kind: "blue", size: "row", width: 150 }),
      m_btn_del: button("删除", { kind: "danger", size: "row", width: 150 }),
    },
  ),
);

/**
 * Hangs from the top of the screen and grows downwards: `minHeight` is 160, and a text at its full
 * 170 with the name and the padding makes it higher. Whatever is laid below it should not count on
 * 160.
 */
export const UI_VQPrivatePopView = component(
  PACKAGE,
  "VQPrivatePopView",
  screen({
    m_bubble: row(
      { centerX: 0, top: 76, width: 1000, minHeight: 160, gap: 20, padding: [20, 34] },
      {
        m_bg: part("plaque", { inset: 0 }),
        m_head: playerHead(108).with({ margin: [0, 8, 0, 0] }),
        words: lines({
          who: row(
            { gap: 14 },
            {
              m_name: heading("", { maxWidth: 420, maxHeight: 50, color: "#FFE08A" }),
              m_titleIcon: loader("", { width: 190, height: 57 }),
            },
          ),
          m_text: noteOnDark("", { markup: true, wrap: true, maxHeight: 170, maxFontSize: 160 }),
        }),
        m_btn_close: roundButton("close", 72),
      },
    ),
  }),
);
export type UI_VQPrivatePopView = UI<typeof UI_VQPrivatePopView>;

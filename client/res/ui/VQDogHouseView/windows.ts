/*
 * Lays out the windows, dialogs and tips that open from the dog's home, from visits and sharing to
 * ornaments, shop and compendium. Rows and cards are components of their own that the lists
 * repeat, and they are exported as types for the code that fills them. What depends on a state is
 * tied to a controller page, so that code sets one number instead of showing and hiding parts
 * singly. The texts written out here are fixed, and the empty ones wait for their owner.
 */
import {
  column,
  component,
  controller,
  group,
  list,
  row,
  stack,
  type UI,
} from "../../../../engine";
import {
  bodyOnDark,
  button,
  buttonRow,
  card,
  chosenName,
  claimButton,
  dialogFrame,
  emptyList,
  heading,
  headingOnDark,
  icon,
  inset,
  lines,
  listRow,
  medal,
  note,
  noteOnDark,
  paragraph,
  paragraphOnDark,
  playerHead,
  progressBar,
  reddot,
  rewardList,
  screen,
  sectionTitle,
  tabs,
  tipFrame,
  tipLine,
  windowFrame,
  countedRows,
  onPaper,
  twoLines,
} from "../VQCommon";
import { goodsList } from "../VQShop";
import { PACKAGE } from "./house";

/** `m_state`: 0 the home can be visited, 1 it is still closed. */
const VisitItem = component(
  PACKAGE,
  "VisitItem",
  listRow(
    {},
    {
      m_head: playerHead(132).with({ margin: [0, 10, 0, 0] }),
      words: lines({
        m_name: heading("", { maxWidth: 420 }),
        m_level: note(""),
        m_likes: note("小黄获赞 {count}"),
      }),
      m_btn_visit: button("去串门", { size: "row" }).shownOn("m_state", 0),
      closed: note("狗窝没开").shownOn("m_state", 1),
      m_state: controller(2),
    },
  ),
);
/**
 * `m_state` has to be set each time a row is filled, for open homes too, or a row used again could
 * keep the page of the home it showed before.
 */
export type VisitItem = UI<typeof VisitItem>;

/**
 * The list and the words for an empty one share a stack and lie in the same place. `m_empty`
 * starts hidden and does not follow the list by itself, so it must be switched whenever the tab or
 * the rows change. The inset of -6 and the padding of 6 cancel out: the rows keep the full width
 * and still have some room around them.
 */
export const UI_VQDogVisitListView = component(
  PACKAGE,
  "VQDogVisitListView",
  windowFrame(
    { title: "去串门", height: 1500 },
    {
      tabs: tabs("m_tab", { m_box_friend: "好友", m_box_guild: "团友" }),
      middle: stack(
        { fillX: true, grow: 1 },
        {
          m_empty: emptyList("还没有可以串的门", "先去交几个朋友").with({ visible: false }),
          m_list: list(VisitItem, {
            inset: -6,
            padding: 6,
            gap: 14,
            virtual: true,

            fillX: true,
          }),
        },
      ),
    },
  ),
);
export type UI_VQDogVisitListView = UI<typeof UI_VQDogVisitListView>;

/**
 * Unlike `VisitItem`, this has no `m_state`, so a row offers the return visit whether or not that
 * home is open.
 */
const VisitorItem = component(
  PACKAGE,
  "VisitorItem",
  listRow(
    { height: 150 },
    {
      m_medal: medal("like"),
      words: lines({ m_title: heading("", chosenName), m_time: note("") }),
      m_btn_visit: button("回访", { size: "row", kind: "secondary" }),
    },
  ),
);
export type VisitorItem = UI<typeof VisitorItem>;

/**
 * The height is a minimum, not a fixed one as in the visit list. `m_total` has a `{count}` to be
 * filled in, and `m_empty` must be shown by hand when there are no rows.
 */
export const UI_VQDogVisitorsView = component(
  PACKAGE,
  "VQDogVisitorsView",
  windowFrame(
    { title: "谁来过", minHeight: 900 },
    {
      m_total: heading("一共被夸了 {count} 次"),
      middle: stack(
        { fillX: true, grow: 1 },
        {
          m_empty: emptyList("今天还没人来", "小黄已经在门口等了一上午").with({ visible: false }),
          m_list: list(VisitorItem, countedRows),
        },
      ),
    },
  ),
);
export type UI_VQDogVisitorsView = UI<typeof UI_VQDogVisitorsView>;

/**
 * The line break in the words is set by hand. Both buttons have the `pair` size, so that they
 * stand side by side in one row.
 */
export const UI_VQDogShareView = component(
  PACKAGE,
  "VQDogShareView",
  dialogFrame(
    { title: "叫人来看狗" },
    {
      m_dog: icon("dynamic/figure/dog.png", 300),
      words: paragraph("把小黄的窝发到频道里。\n点开的人，都能进来摸一下。", { align: "center" }),
      m_reward: rewardList(),
      foot: buttonRow({
        m_btn_guild: button("发给团友", { kind: "secondary", size: "pair" }),
        m_btn_world: button("发到世界", { size: "pair" }),
      }),
    },
  ),
);
export type UI_VQDogShareView = UI<typeof UI_VQDogShareView>;

/**
 * Paints nothing, but being opaque to touches it catches the taps that land beside a tip, so they
 * do not reach the screen below. It has to come before the tip, or it would cover it. Each call
 * makes a new group, one for each screen.
 */
const clearMask = () => group({ inset: 0, opaque: true }, {});

/**
 * A list repeats components, so the single tip line is wrapped in one. The list does not scroll,
 * which means that the tip must have room for as many lines as it is given.
 */
const BandLine = component(PACKAGE, "BandLine", column({ m_line: tipLine() }));

/** What satiety or mood does, beside its bar. */
export const UI_VQDogFeedTipView = component(
  PACKAGE,
  "VQDogFeedTipView",
  screen({
    m_mask: clearMask(),
    m_tip: tipFrame(
      { width: 720, x: 0, y: 0 },
      { m_icon: medal("feed", 84), m_title: headingOnDark("") },
      {
        m_desc: paragraphOnDark("", { fontSize: 34 }),
        m_list: list(BandLine, { fillX: true, scroll: false, gap: 0 }),
        m_note: noteOnDark(""),
      },
    ),
  }),
);
export type UI_VQDogFeedTipView = UI<typeof UI_VQDogFeedTipView>;

/**
 * `m_words` is the fixed label of `m_rewards` and is not tied to it. If the rewards are hidden
 * because no level follows, the label has to be hidden along with them.
 */
export const UI_VQDogFriendshipTipView = component(
  PACKAGE,
  "VQDogFriendshipTipView",
  screen({
    m_mask: clearMask(),
    m_tip: tipFrame(
      { width: 720, x: 0, y: 0 },
      { m_icon: medal("affinity", 84), m_title: headingOnDark("") },
      {
        m_now: bodyOnDark("", { fontSize: 34 }),
        m_next: bodyOnDark("", { fontSize: 34 }),
        m_words: noteOnDark("下一级奖励"),
        m_rewards: rewardList({ side: 112 }),
        m_desc: paragraphOnDark("喂食、抚摸、陪他玩，都会让他离你更近。心情越好，进步越快。"),
      },
    ),
  }),
);
export type UI_VQDogFriendshipTipView = UI<typeof UI_VQDogFriendshipTipView>;

/** A page of the diary. `m_state`: 0 its adventure waits, 1 it is only read. */
export const UI_VQDogDiaryTipView = component(
  PACKAGE,
  "VQDogDiaryTipView",
  dialogFrame(
    { title: "小黄日记" },
    {
      m_picture: icon("", 420),
      m_title: heading(""),
      m_desc: paragraph("", { align: "center" }),
      line: sectionTitle("后来呢"),
      m_game: paragraph("", { align: "center" }),
      m_rewards: rewardList(),
      m_left: note(""),
      foot: buttonRow({ m_btn_go: button("陪他去看看", { size: "main" }) }).shownOn("m_state", 0),
      m_state: controller(2),
    },
  ),
);
/**
 * `m_state` governs just the foot with its button. The rewards and `m_left` stay on both pages, so
 * they need fitting contents for a page that is only read, too.
 */
export type UI_VQDogDiaryTipView = UI<typeof UI_VQDogDiaryTipView>;

/**
 * There is no controller for a piece that is worn already: the button says the same on each row
 * until the filling code changes it.
 */
const OrnamentItem = component(
  PACKAGE,
  "OrnamentItem",
  listRow(
    { height: 210 },
    {
      m_icon: icon("", 140),
      words: lines({
        m_title: heading(""),
        m_desc: note("", twoLines),
        m_attr: note("", { color: onPaper.gain }),
      }),
      m_btn_wear: button("戴上", { size: "row" }),
    },
  ),
);
export type OrnamentItem = UI<typeof OrnamentItem>;

/**
 * The hint states a rule that this layout does not enforce. After a change, the row of the piece
 * taken off needs refreshing as well as that of the one put on.
 */
export const UI_VQDogOrnamentView = component(
  PACKAGE,
  "VQDogOrnamentView",
  windowFrame(
    { title: "小黄的饰品", minHeight: 700 },
    {
      middle: stack({ fillX: true, grow: 1 }, { m_list: list(OrnamentItem, countedRows) }),
      hint: note("同一类只能戴一件，换下来的还留在背包里"),
    },
  ),
);
export type UI_VQDogOrnamentView = UI<typeof UI_VQDogOrnamentView>;

/**
 * The goods come from the general shop's list, so a change to that list shows here too. The purse
 * above is separate and must be refreshed after a purchase.
 */
export const UI_VQDogShopView = component(
  PACKAGE,
  "VQDogShopView",
  windowFrame(
    { title: "汪汪铺", height: 1660 },
    {
      purse: row({ gap: 10 }, { m_coin: icon("", 60), m_purse: heading("") }),
      m_list: goodsList(),
      hint: note("小黄看店，骨头概不赊账"),
    },
  ),
);
export type UI_VQDogShopView = UI<typeof UI_VQDogShopView>;

/**
 * Three cards and two gaps of 16 take 3 * 290 + 2 * 16 = 902 across in the compendium. The claim
 * button and the note sit on different pages of `m_state`, so they are not seen together.
 */
const PageItem = component(
  PACKAGE,
  "PageItem",
  card(
    { width: 290, height: 380, gap: 8, padding: [18, 14, 26, 14] },
    {
      m_icon: icon("", 190),
      m_title: heading("", { maxWidth: 250, fontSize: 36 }),
      m_claim: claimButton().shownOn("m_state", 0),
      m_note: note("", { maxWidth: 250 }).shownOn("m_state", 1),
      m_state: controller(2),
    },
  ),
);
export type PageItem = UI<typeof PageItem>;

/** `m_tab`: the diary's pages, or the furniture with its splendour. */
export const UI_VQDogCompendiumView = component(
  PACKAGE,
  "VQDogCompendiumView",
  windowFrame(
    { title: "小黄图鉴" },
    {
      tabs: tabs("m_tab", { m_tab_diary: "日记", m_tab_furniture: "家具" }),
      splendour: inset(
        { layout: "row", height: 190, gap: 20, padding: [14, 28] },
        {
          words: lines(
            {
              m_level: heading(""),
              m_progress: progressBar("gold", { width: 520 }),
              m_attr: note("", { maxWidth: 560 }),
            },
            { gap: 10, align: "start" },
          ),
          m_btn_up: button("提升", { size: "row" }, { m_red: reddot() }),
        },
      ).shownOn("m_tab", 1),
      m_count: heading(""),
      middle: stack(
        { fillX: true, grow: 1 },
        {
          m_list: list(PageItem, {
            columns: 3,
            gap: 16,
            lineGap: 16,
            inset: -6,
            padding: 6,

            fillX: true,
            virtual: true,
          }),
        },
      ),
    },
  ),
);
/**
 * Both tabs share `m_count` and `m_list`, and just the splendour box is tied to `m_tab`. Turning
 * the tab therefore does not change the cards: the list and the count must be filled anew. Page 1
 * is the furniture, the second key given to `tabs`.
 */
export type UI_VQDogCompendiumView = UI<typeof UI_VQDogCompendiumView>;

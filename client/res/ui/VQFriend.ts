/*
 * Describes the screens for friends and their gifts: the friend list, the window that finds and
 * accepts friends, feeding a friend's dog, deletion and gift giving. Everything here is
 * declarative: `component` takes a tree of named parts, and the code that opens a screen fills the
 * blank texts and `{…}` slots. Which parts are seen is set mostly through controllers, since a
 * part with `shownOn(name, value)` appears only while that controller holds that value. Row
 * components come before the views whose lists use them, and `UI_VQFriendListView` comes before
 * the manager window that embeds it, because a `const` cannot be read before its declaration has
 * run.
 */
import {
  column,
  component,
  controller,
  group,
  holder,
  list,
  loader,
  row,
  stack,
  type UI,
} from "../../../engine";
import {
  amountPicker,
  body,
  button,
  buttonRow,
  chip,
  chosenName,
  dialogFrame,
  countedRows,
  emptyList,
  heading,
  icon,
  inputField,
  inset,
  itemCell,
  labelled,
  lines,
  listRow,
  note,
  part,
  playerHead,
  progressBar,
  question,
  reddot,
  rewardList,
  roundButton,
  sectionTitle,
  sign,
  stamp,
  TabMiddle,
  tabLine,
  tabs,
  twoLines,
  windowFrame,
} from "./VQCommon";

const PACKAGE = "VQFriend";
/**
 * The negative inset and the padding cancel out: the list reaches 6 units past its place on each
 * side, then pushes its rows in by 6. Rows so stay flush with their neighbours, with a margin for
 * whatever is drawn just outside them. The friends, add and apply lists share this object, so a
 * change here moves all three.
 */
const LIST = { inset: -6, padding: 6, gap: 14, virtual: true } as const;

/** Its frame may reach beyond it. */
const head = (side: number) => playerHead(side).with({ margin: [0, 20, 0, 8] });

/** A row with it needs room for four lines: a long name takes two. */
const who = () =>
  lines({
    m_name: heading("", chosenName),
    m_power: note("战力 {power}"),
    m_note: note("", { maxHeight: 42 }),
  });

/**
 * The button and the stamp take turns in the same row. `m_c1` at 0 offers the request, and at 1
 * the stamp replaces it, so once a request has gone out the code only has to set the controller to
 * 1. Lists recycle rows, so set it for each row as it is filled, not only when it becomes 1.
 */
const AddRow = component(
  PACKAGE,
  "AddRow",
  listRow(
    { height: 176 },
    {
      m_head: head(108),
      words: who(),
      m_btn_apply: button("加好友", { size: "row" }).shownOn("m_c1", 0),
      m_applied: stamp("已申请").shownOn("m_c1", 1),
      m_c1: controller(2),
    },
  ),
);
/**
 * The type is derived from the description, so renaming a part above changes it too, and code
 * using the old name stops compiling. The row's `const` stays private, and other modules get just
 * the type.
 */
export type AddRow = UI<typeof AddRow>;

/**
 * Unlike `AddRow` this has no controller: both answers stay on show and the row keeps its "new"
 * look, so an answered application has to leave the list's data. The buttons are 190 wide so that
 * two fit beside the head and the words.
 */
const ApplyRow = component(
  PACKAGE,
  "ApplyRow",
  listRow(
    { height: 176, state: "new" },
    {
      m_head: head(108),
      words: who(),
      m_btn_refuse: button("拒绝", { kind: "secondary", size: "row", width: 190 }),
      m_btn_agree: button("同意", { size: "row", width: 190 }),
    },
  ),
);
export type ApplyRow = UI<typeof ApplyRow>;

/** `m_c1`: the friend asks for a bond, asks to end it, or an ended one can be had again. */
export const BindApply = component(
  PACKAGE,
  "BindApply",
  inset(
    { layout: "row", fillX: true, height: 130, gap: 16, padding: [12, 20] },
    {
      heart: sign("affinity", 72),
      words: lines({
        m_title: heading("", { ...chosenName, fontSize: 38 }),
        m_time: note("{time}"),
      }),
      m_btn_cancel: button("拒绝", { kind: "secondary", size: "row", width: 180 }),
      m_btn_ok: button("同意", { size: "row", width: 180 }),
      m_c1: controller(3),
    },
  ),
);
export type BindApply = UI<typeof BindApply>;

/**
 * `m_online` sets the look of the whole row through `follows`: "here" gives the normal row, "away"
 * the "done" one. Its pages have names, unlike the numbered controllers of the rows above. The dog
 * button has a 96 by 96 stack of its own so that `m_red`, listed after it, lies on top of it and
 * does not take a place in the row of buttons. `m_state` starts blank.
 */
const FriendRow = component(
  PACKAGE,
  "FriendRow",
  listRow(
    { height: 190, follows: { m_online: { here: "normal", away: "done" } } },
    {
      m_head: head(124),
      words: lines({
        m_name: heading("", chosenName),
        figures: row(
          { gap: 12 },
          {
            m_power: note("战力 {power}"),
            m_intimacy: note("亲密 {intimacy}"),
            m_degree: note("友情 {degree}"),
          },
        ),
        tags: row({ gap: 12 }, { m_state: note(), m_bond: chip("已结缔", "red", { height: 44 }) }),
      }),
      buttons: row(
        { gap: 8 },
        {
          m_btn_gift: roundButton({ sign: "gift" }, 96),
          dog: stack(
            { width: 96, height: 96 },
            { m_btn_dog: roundButton({ sign: "kennel" }, 96), m_red: reddot() },
          ),
          m_btn_chat: roundButton({ sign: "chat" }, 96),
        },
      ),
      m_online: controller("here", "away"),
    },
  ),
);
export type FriendRow = UI<typeof FriendRow>;

/** Up to four buttons stand side by side. */
const FOUR = { size: "row", width: 208 } as const;

/** The friends, as a page of any window. */
export const UI_VQFriendListView = component(
  PACKAGE,
  "VQFriendListView",
  column(
    { fillX: true, grow: 1, gap: 14, width: 924 },
    {
      m_apply: BindApply,
      middle: stack(
        { fillX: true, grow: 1 },
        {
          m_list: list(FriendRow, LIST),
          m_empty: emptyList("还没有好友", "去“添加”里认识几位"),
        },
      ),
      foot: buttonRow(
        {
          m_btn_manage: button("添加好友", FOUR, { m_red: reddot() }),
          m_btn_friendship: button("营地伙伴", { kind: "secondary", ...FOUR }),
          m_btn_gifts: button("拆礼物", FOUR, { m_red: reddot() }),
          m_btn_coins: button("收友情币", FOUR, { m_red: reddot() }),
        },
        { gap: 24 },
      ),
    },
  ),
);
export type UI_VQFriendListView = UI<typeof UI_VQFriendListView>;

/**
 * Tab order and controller values differ: the friends tab stands first but selects 2, while add is
 * 0 and apply is 1. With `m_c1` at 2, `m_friends` shows and the search row and both other lists
 * are hidden. `m_back` and `m_c3` are not tied to the tab, so code that switches tabs must set
 * them too: `m_c3` left at 1 keeps `m_empty` over whichever page comes next. The embedded friend
 * list has an `m_empty` of its own, separate from this one.
 */
export const UI_VQFriendManagerView = component(
  PACKAGE,
  "VQFriendManagerView",
  windowFrame(
    { title: "好友" },
    {
      tabs: stack(
        { fillX: true, height: 100 },
        {
          line: tabLine({ left: 0, right: 0, bottom: 0 }),
          row: row(
            { left: 0, bottom: 4, gap: 8 },
            {
              m_tab_friends: TabMiddle.with({ title: "我的好友", width: 250 }).selects("m_c1", 2),
              m_tab_add: TabMiddle.with({ title: "添加", width: 250 }).selects("m_c1", 0),
              m_tab_apply: TabMiddle.with({ title: "申请", width: 250 }).selects("m_c1", 1),
            },
          ),
        },
      ),
      search: row(
        { fillX: true, gap: 16 },
        {
          m_input: inputField({ hint: "名字或编号", maxLength: 20, width: 420 }),
          m_btn_search: button("查找", { size: "row", width: 210 }),
          m_btn_refresh: button("换一批", { kind: "secondary", size: "row" }),
        },
      ).shownOn("m_c1", 0),
      m_btn_recommend: button("回到推荐", { kind: "plain", size: "row" }).shownOn("m_back", 1),
      middle: stack(
        { fillX: true, grow: 1 },
        {
          m_friends: UI_VQFriendListView.with({ inset: 0 }).shownOn("m_c1", 2),
          m_list_add: list(AddRow, LIST).shownOn("m_c1", 0),
          m_list_apply: list(ApplyRow, LIST).shownOn("m_c1", 1),
          m_empty: emptyList("", "").shownOn("m_c3", 1),
        },
      ),
      m_count: note("好友 {cur}/{max}"),
      /** The tab: add, applications, friends. */
      m_c1: controller(3),
      /** What the first tab lists: recommendations or search results. */
      m_c2: controller(2),
      m_back: controller(2),
      /** 1 while the list on show is empty. */
      m_c3: controller(2),
    },
  ),
);
export type UI_VQFriendManagerView = UI<typeof UI_VQFriendManagerView>;

/**
 * The padding of 4 leaves 142 of the 150 width, enough for the 134 cell and for a count of at most
 * 140. In the feeding window's list, 192 plus 4 above and below makes 200, within its height of
 * 204. Of its 916 width 908 remain, so six cells of 150 fit side by side.
 */
const FoodRow = component(
  PACKAGE,
  "FoodRow",
  stack(
    { width: 150, height: 192, padding: 4 },
    {
      words: column(
        { gap: 6 },
        { m_item: itemCell(134), m_count: note("{count}", { maxWidth: 140 }) },
      ),
      m_c1: controller("held", "lacking"),
    },
  ),
);
export type FoodRow = UI<typeof FoodRow>;

/**
 * The stage is layered in the order listed: backdrop, shadow, then the dog. `m_spine` has no size
 * and sits at x 462, half of 924, so what it holds is placed from that single point. Its y of 480
 * falls inside the shadow, which runs from 430 to 520; move the two together. The daily limit of 1
 * is part of the text of `m_count`, so a new limit needs a new text here.
 */
export const UI_VQFeedDogView = component(
  PACKAGE,
  "VQFeedDogView",
  windowFrame(
    { title: "喂好友的狗", height: 1400 },
    {
      stage: group(
        { width: 924, height: 560 },
        {
          place: loader("dynamic/ui/uibg/dog-home.jpg", { inset: 0, fill: "cover" }),
          shadow: loader("dynamic/figure/shadow.png", {
            centerX: 0,
            top: 430,
            width: 320,
            height: 90,
          }),
          m_spine: holder({ x: 462, y: 480, width: 0, height: 0, touchable: false }),
          m_name: labelled("namePlate", "", { centerX: 0, top: 16, minWidth: 320 }),
          m_mood: chip("", "azure", { left: 24, bottom: 20 }),
        },
      ),
      state: inset(
        { fillX: true, gap: 12, padding: [18, 30] },
        {
          satiety: row(
            { fillX: true, gap: 20 },
            {
              title: body("饱食"),
              m_satiety: progressBar("gold", { grow: 1, height: 40, keepRoom: true }),
            },
          ),
          closeness: row(
            { fillX: true, gap: 20 },
            {
              m_level: body("亲密 {level} 级"),
              m_intimacy: progressBar("violet", { grow: 1, height: 40 }),
            },
          ),
        },
      ),
      foods: sectionTitle("带来的吃食"),
      m_list: list(FoodRow, { layout: "row", width: 916, height: 204, gap: 0, padding: 4 }),
      m_count: note("今天喂过 {count}/1 次"),
      foot: buttonRow({
        m_btn_break: button("解除结缔", { kind: "secondary", size: "pair" }),
        m_btn_feed: button("喂一口", { size: "pair" }),
      }),
    },
  ),
);
export type UI_VQFeedDogView = UI<typeof UI_VQFeedDogView>;

/**
 * The rays are 460 high on a stage of 320, so they reach 70 past it above and below without
 * pushing the words down. They come before the dog in order to lie behind it. The 100 in
 * `m_satiety` is fixed text; only `{value}` is filled in.
 */
export const UI_VQFeedSuccessView = component(
  PACKAGE,
  "VQFeedSuccessView",
  dialogFrame(
    { title: "吃得真香" },
    {
      stage: stack(
        { width: 820, height: 320 },
        {
          rays: part("rays", { centerX: 0, centerY: 0, width: 460, height: 460 }),
          dog: icon("dynamic/figure/dog.png", 280),
        },
      ),
      m_words: heading("", { maxWidth: 800 }),
      figures: inset(
        { fillX: true, gap: 10, padding: [18, 36] },
        {
          m_satiety: body("饱食 {value}/100"),
          m_intimacy: body("亲密 +{gain}"),
        },
      ),
      m_rewards: rewardList({ side: 144, maxWidth: 800 }),
      m_btn_ok: button("拍拍他的头"),
    },
  ),
);
export type UI_VQFeedSuccessView = UI<typeof UI_VQFeedSuccessView>;

/**
 * The name and the question start blank and must be filled before the dialog is shown, or the
 * player would be asked to confirm a deletion without seeing whose.
 */
export const UI_VQFriendDelView = component(
  PACKAGE,
  "VQFriendDelView",
  dialogFrame(
    { title: "删除好友" },
    {
      m_head: playerHead(160),
      m_name: heading("", { maxWidth: 800 }),
      m_question: question(""),
      foot: buttonRow({
        m_btn_cancel: button("再想想", { kind: "secondary", size: "pair" }),
        m_btn_ok: button("删除", { kind: "danger", size: "pair" }),
      }),
    },
  ),
);
export type UI_VQFriendDelView = UI<typeof UI_VQFriendDelView>;

/**
 * This `m_c1` belongs to the row and is separate from the window's controller of the same name. At
 * 1 it shows the stamp on the picked gift; at 0 nothing takes the stamp's place. When the pick
 * moves, the old row has to go back to 0.
 */
const GiftRow = component(
  PACKAGE,
  "GiftRow",
  listRow(
    { height: 190 },
    {
      m_item: itemCell(132),
      words: lines({
        m_name: heading(),
        m_friendly: note("友情 +{friendly}"),
        m_left: note("今天还能送 {left} 份"),
      }),
      m_picked: stamp("选好了").shownOn("m_c1", 1),
      m_c1: controller(2),
    },
  ),
);
export type GiftRow = UI<typeof GiftRow>;

/**
 * Rewards are held to 260 wide so that a long list of them cannot squeeze out the words or the
 * button.
 */
const GotRow = component(
  PACKAGE,
  "GotRow",
  listRow(
    { height: 190, state: "new" },
    {
      words: lines({
        m_title: heading(),
        m_text: note("", twoLines),
      }),
      m_rewards: rewardList({ maxWidth: 260 }),
      m_btn_get: button("收下", { size: "row", width: 190 }),
    },
  ),
);
export type GotRow = UI<typeof GotRow>;

/**
 * `m_c1` is not declared among the parts: its name is handed to `tabs`, and the pages below refer
 * to it by that same string. At 0 the friend, the gifts, the amount and the send button show; at 1
 * only `m_got` remains of these. `m_empty` is bound to neither tab, so code must show or hide it
 * for the list in view whenever the tab or its data changes.
 */
export const UI_VQFriendGiftView = component(
  PACKAGE,
  "VQFriendGiftView",
  windowFrame(
    { title: "礼物", minHeight: 900 },
    {
      tabs: tabs("m_c1", { m_tab_give: "送礼", m_tab_got: "收到的" }),
      friend: row(
        { fillX: true, gap: 20, padding: [0, 12, 16, 12] },
        {
          m_head: head(108),
          words: lines({
            m_name: heading("", chosenName),
            m_degree: note(""),
          }),
          m_btn_bond: button("结缔", { size: "row" }),
        },
      ).shownOn("m_c1", 0),
      middle: stack(
        { fillX: true, grow: 1 },
        {
          m_list: list(GiftRow, countedRows).shownOn("m_c1", 0),
          m_got: list(GotRow, { ...countedRows, virtual: true }).shownOn("m_c1", 1),
          m_empty: emptyList("这会儿没有礼物", "先送一份试试"),
        },
      ),
      m_amount: amountPicker().shownOn("m_c1", 0),
      m_btn_send: button("送出").shownOn("m_c1", 0),
    },
  ),
);
export type UI_VQFriendGiftView = UI<typeof UI_VQFriendGiftView>;

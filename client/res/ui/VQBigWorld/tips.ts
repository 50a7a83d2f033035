/*
 * Builds the windows that open from the map: the tip of an event, the invitation of helpers, the
 * list of side events and the notice of an awakened idol. Small cells for costs, supporters, team
 * members and conditions come first and are put together in the windows below. Which parts show is
 * decided by controllers that the calling code sets when it fills a cell. Cells in virtual lists
 * are used again for other data, so each filling has to set every controller and every hidden mark
 * anew.
 */
import {
  column,
  component,
  controller,
  list,
  loader,
  row,
  stack,
  type UI,
  UIButton,
} from "../../../../engine";
import {
  body,
  bodyOnDark,
  button,
  buttonRow,
  chip,
  chosenName,
  cost,
  countedRows,
  dialogFrame,
  emptyList,
  ground,
  heading,
  inset,
  itemCell,
  lines,
  listRow,
  note,
  numberText,
  onPaper,
  paragraph,
  part,
  playerHead,
  reddot,
  rewardList,
  sign,
  tabs,
  tick,
  windowFrame,
} from "../VQCommon";
import { landList } from "./map";
import { mapPicture, PACKAGE, popIn } from "./marks";

/**
 * The price strip shows only on page 1 of m_showCost. On page 0 the cell is just the item, and the
 * text in m_lab_cost stays unseen.
 */
const CostCell = component(
  PACKAGE,
  "CostCell",
  column(
    { gap: 4 },
    {
      m_item: itemCell(112),
      // Its colours are made for dark grounds.
      price: ground(
        "strip",
        { padding: [0, 16] },
        { m_lab_cost: bodyOnDark("", { markup: true, fontSize: 32 }) },
      ).shownOn("m_showCost", 1),
      m_showCost: controller(2),
    },
  ),
);
export type CostCell = UI<typeof CostCell>;

/**
 * A row of its own, so the title and the cells can be hidden together through m_comp_cost when an
 * event costs nothing.
 */
const CostPart = component(
  PACKAGE,
  "CostPart",
  row(
    { fillX: true, gap: 24 },
    { m_title: heading("需要"), m_list_cost: list(CostCell, { layout: "row", gap: 20 }) },
  ),
);

/**
 * Its list is called m_list_cost as in CostPart, though it holds rewards. Code reaches it through
 * m_comp_reward, so the two do not clash.
 */
const RewardPart = component(
  PACKAGE,
  "RewardPart",
  row(
    { fillX: true, gap: 24 },
    { m_title: heading(""), m_list_cost: rewardList({ maxWidth: 620 }) },
  ),
);

/**
 * Makes a new seat on each call, one for the supporter's cell and one for the team's. Its 132
 * equals the size of m_npc, so the picture does not change size when a helper takes the seat.
 */
const emptySeat = () =>
  stack({ width: 132, height: 132 }, { ring: part("medal", { inset: 0 }), plus: sign("plus", 64) });

/**
 * m_isDataEmpty decides first: on 1 the seat and the hint show and the whole of who is gone, so
 * m_isNPC counts only on 0. There it picks between the player's head and the picture of a
 * character. The padding of 54 leaves 230 of the 284 for the content, the full height of a
 * TeamSlot.
 */
const SupporterCell = component(
  PACKAGE,
  "SupporterCell",
  column(
    // Room for his title, which hangs over his head.
    { width: 230, height: 284, padding: [54, 0, 0, 0], gap: 4 },
    {
      seat: emptySeat().shownOn("m_isDataEmpty", 1),
      who: column(
        { gap: 4 },
        {
          m_head: playerHead().shownOn("m_isNPC", 0),
          m_npc: loader("", { width: 132, height: 132 }).shownOn("m_isNPC", 1),
          m_lab_name: note("", { maxWidth: 230, maxHeight: 44 }),
          m_lab_value: body("", { color: onPaper.gain }),
        },
      ).shownOn("m_isDataEmpty", 0),
      hint: note("请人帮忙").shownOn("m_isDataEmpty", 1),
      m_isDataEmpty: controller(2),
      m_isNPC: controller(2),
    },
  ),
  UIButton,
);
export type SupporterCell = UI<typeof SupporterCell>;

/** `m_stpd` 1 is the captain. */
const TeamSlot = component(
  PACKAGE,
  "TeamSlot",
  column(
    { width: 230, height: 230, gap: 4 },
    {
      seat: emptySeat().shownOn("m_isEmpty", 1),
      who: column(
        { gap: 4 },
        {
          m_head: playerHead(),
          m_lab_name: note("", { maxWidth: 230, maxHeight: 44 }),
          m_lab_power: body(),
        },
      ).shownOn("m_isEmpty", 0),
      hint: note("虚位以待").shownOn("m_isEmpty", 1),
      captain: chip("队长", "red", { left: 0, top: 0 }).shownOn("m_stpd", 1),
      m_isEmpty: controller(2),
      m_stpd: controller(2),
    },
  ),
);
/**
 * The captain's chip follows m_stpd alone and not m_isEmpty. Set m_stpd back to 0 when a slot
 * falls empty, or the chip stays over the empty seat.
 */
export type TeamSlot = UI<typeof TeamSlot>;

/**
 * m_unlock changes only the sign, from lock to tick. The colour of the condition does not follow
 * it and has to come from the markup in the text.
 */
const LockText = component(
  PACKAGE,
  "LockText",
  row(
    { gap: 12, padding: [10, 30] },
    {
      bg: part("strip", { inset: 0 }),
      locked: sign("lock", 48).shownOn("m_unlock", 0),
      open: sign("tick", 48).shownOn("m_unlock", 1),
      m_lab_condition: numberText("", { markup: true, fontSize: 32 }),
      m_unlock: controller(2),
    },
  ),
);

/**
 * Holds one line of marked-up text in m_title, so the recommendation can be shown or hidden as a
 * whole through m_comp_recomm.
 */
const Recommend = component(PACKAGE, "Recommend", row({ m_title: body("", { markup: true }) }));

/** `m_showState`: 0 the condition is not met, 1 there is none, 2 it is met. */
const GoButtons = component(
  PACKAGE,
  "GoButtons",
  row(
    { gap: 32 },
    {
      m_btn_match: button("自动匹配", { kind: "secondary", size: "pair" }),
      m_btn_gogogo: button("前往", { size: "pair" }).on("m_showState", { 0: { grayed: true } }),
      m_showState: controller(3),
    },
  ),
);

/** `m_c1` is 1 while a team is being matched. */
const eventTip = (name: string) =>
  component(
    PACKAGE,
    name,
    dialogFrame(
      { title: "见闻", titleKey: "m_title" },
      {
        head: row(
          { fillX: true, gap: 28 },
          {
            picture: stack(
              { width: 230, height: 230 },
              { bg: part("medal", { inset: 0 }), m_icon: loader("", { width: 180, height: 180 }) },
            ),
            words: column(
              { grow: 1, gap: 10, align: "start" },
              { m_lab_name: heading("", { fontSize: 48, maxWidth: 560 }), m_lab_desc: paragraph() },
            ),
          },
        ),
        m_page: stack(
          { fillX: true },
          { sheet: inset({ fillX: true }, { m_lab_note: paragraph() }) },
        ),
        m_list_friends: list(SupporterCell, {
          layout: "row",
          justify: "center",
          fillX: true,
          gap: 20,
        }),
        m_list_team: list(TeamSlot, { layout: "row", justify: "center", fillX: true, gap: 20 }),
        m_comp_cost: CostPart,
        m_comp_reward: RewardPart,
        m_lab_gain: paragraph("", { color: onPaper.gain }),
        m_comp_lock: LockText,
        m_comp_recomm: Recommend,
        m_lab_cd: body("", { color: onPaper.warning }),
        matching: row(
          { gap: 24 },
          { m_txt_match_time: heading(), m_txt_match_time_total: note() },
        ).shownOn("m_c1", 1),
        m_comp_btn: GoButtons,
        m_c1: controller(2),
      },
    ),
  );

/**
 * Carries the blocks for every sort of event at once: supporters, team, cost, reward, lock and
 * countdown. Only the matching row follows m_c1, so the code that opens the tip has to hide the
 * blocks its event does not use. In m_comp_btn, m_showState 0 merely greys the button for going;
 * the condition still has to be checked when it is tapped.
 */
export const UI_VQBigWorldNormalTip = eventTip("VQBigWorldNormalTip");
/**
 * Fits the sacrifice tip as well: both come from eventTip, whose result has the same type whatever
 * name is passed.
 */
export type UI_VQBigWorldNormalTip = UI<typeof UI_VQBigWorldNormalTip>;
/**
 * Differs from the normal tip in its registered name alone, so a change in eventTip reaches both
 * windows.
 */
export const UI_VQBigWorldSacrificeTip = eventTip("VQBigWorldSacrificeTip");

/**
 * The tick takes no touches, so a tap on it counts for the whole row, and code sets m_select from
 * its own list of chosen helpers. The head and the character's picture are both 112 and share one
 * place, switched by m_isNPC.
 */
const InviteRow = component(
  PACKAGE,
  "InviteRow",
  listRow(
    { height: 150 },
    {
      m_head: playerHead(112)
        .with({ margin: [0, 10, 0, 0], wearsTitle: false })
        .shownOn("m_isNPC", 0),
      m_npc: loader("", { width: 112, height: 112 }).shownOn("m_isNPC", 1),
      words: lines({ m_lab_name: heading("", chosenName), m_lab_power: note() }),
      m_img_element: loader("", { width: 64, height: 64 }),
      m_lab_value: heading("", { color: onPaper.gain }),
      m_select: tick("", { touchable: false }),
      m_isNPC: controller(2),
    },
  ),
  UIButton,
);

/**
 * m_isShowList 0 brings up the empty notice, and m_isInGuild then chooses its words: 0 for no
 * guild, 1 for a guild without others. With m_isShowList on 1, m_isInGuild has no visible effect.
 * The list itself is not tied to either controller, so it must be emptied when the notice shows.
 * m_lab_chosen takes count and most: 1 and 3 read 1/3.
 */
export const UI_VQBigWorldFriendTip = component(
  PACKAGE,
  "VQBigWorldFriendTip",
  windowFrame(
    { title: "请人帮忙", minHeight: 900 },
    {
      tabs: tabs("m_c1", { m_tab0: "同伴", m_tab1: "探宝团" }),
      middle: stack(
        { fillX: true, grow: 1 },
        {
          m_list_invite: list(InviteRow, { ...countedRows, virtual: true }),
          nobody: stack({
            alone: emptyList("还没有加入探宝团").shownOn("m_isInGuild", 0),
            empty: emptyList("团里还没有别人").shownOn("m_isInGuild", 1),
          }).shownOn("m_isShowList", 0),
        },
      ),
      m_lab_chosen: note("已请 {count}/{most} 位"),
      foot: buttonRow({ m_btn_invite: button("邀请", { size: "pair" }) }),
      m_isShowList: controller(2),
      m_isInGuild: controller(2),
    },
  ),
);
export type UI_VQBigWorldFriendTip = UI<typeof UI_VQBigWorldFriendTip>;

/**
 * Used twice in a side event's row, for the power and for the lock's condition; each copy has its
 * own m_title.
 */
const PowerNote = component(PACKAGE, "PowerNote", row({ m_title: note("", { markup: true }) }));

/**
 * Registered under a name other than the constant's, so a search by component name has to use the
 * string. The three pages carry the same names as those of EvtPoint: locked greys the icon and
 * shows the condition and the lock, active shows the button, finish shows the chip and puts the
 * row on its "done" look. m_img_new and the button's m_red follow no page and are set by hand.
 */
const SideEventRow = component(
  PACKAGE,
  "VQExploreSideEventListItem2",
  listRow(
    { height: 150, follows: { m_ctr_state: { finish: "done" } } },
    {
      m_img_icon: loader("", { width: 116, height: 116 }).on("m_ctr_state", {
        locked: { grayed: true },
      }),
      words: column(
        { grow: 1, align: "start", gap: 4 },
        {
          m_txt_name: heading("", { maxWidth: 470 }),
          m_comp_power: PowerNote,
          m_comp_cost: cost(),
          m_comp_lock: PowerNote.shownOn("m_ctr_state", "locked"),
        },
      ),
      m_btn_opera: button(
        "前往",
        { kind: "secondary", size: "row" },
        { m_red: reddot().with({ visible: false }) },
      ).shownOn("m_ctr_state", "active"),
      lock: sign("lock", 64).shownOn("m_ctr_state", "locked"),
      done: chip("已完成", "jade").shownOn("m_ctr_state", "finish"),
      m_img_new: chip("新", "red", { left: 0, top: 0 }),
      m_ctr_state: controller("locked", "active", "finish"),
    },
  ),
);
export type SideEventRow = UI<typeof SideEventRow>;

/**
 * The list's inset of -6 and its padding of 6 cancel out: the rows stay flush with the stack,
 * while the list reaches 6 further on each side. Change one and the rows shift unless the other
 * follows. The progress line takes done and total.
 */
export const UI_VQExploreSideEventListView = component(
  PACKAGE,
  "VQExploreSideEventListView",
  windowFrame(
    { title: "见闻录" },
    {
      lands: row(
        { fillX: true, padding: [8, 12] },
        { bg: part("taskLine", { inset: 0 }), m_list_maps: landList() },
      ),
      m_txt_pro: heading("探索进度 {done}/{total}"),
      middle: stack(
        { fillX: true, grow: 1 },
        { m_list_task: list(SideEventRow, { inset: -6, padding: 6, gap: 14, virtual: true }) },
      ),
    },
  ),
);
export type UI_VQExploreSideEventListView = UI<typeof UI_VQExploreSideEventListView>;

/**
 * The light and the figure share m_idol, so popIn scales both together about the middle. The
 * light's inset of -60 makes it 540 by 500 around the 420 by 380 stack. The figure has the same
 * 312 by 377 as in the idols' cliff, so one picture fits both places.
 */
export const UI_VQGodIdolSmallView = component(
  PACKAGE,
  "VQGodIdolSmallView",
  dialogFrame(
    { title: "神像醒了" },
    {
      m_idol: stack(
        { width: 420, height: 380, pivot: 0.5 },
        {
          light: loader(mapPicture("light"), { inset: -60 }),
          m_figure: loader("", { width: 312, height: 377 }),
        },
      ),
      m_lab_name: heading("", { fontSize: 52 }),
      words: inset({ fillX: true }, { m_lab_desc: paragraph() }),
      m_btn_ok: button("拜一拜", { size: "pair" }),
      m_t0: popIn("m_idol", 0.6),
    },
  ),
);
export type UI_VQGodIdolSmallView = UI<typeof UI_VQGodIdolSmallView>;

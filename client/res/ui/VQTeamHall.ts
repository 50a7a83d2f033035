/** Where a team gathers before its fight, and where it chooses its road on the way. */
import {
  column,
  component,
  controller,
  group,
  holder,
  list,
  loader,
  type Members,
  row,
  shape,
  spacer,
  stack,
  transition,
  type UI,
  UIButton,
} from "../../../engine";
import {
  banner,
  body,
  button,
  caption,
  chip,
  chosenName,
  dialogFrame,
  dim,
  entrance,
  ground,
  inset,
  itemCell,
  labelled,
  note,
  noteOnDark,
  onDark,
  pageTitle,
  part,
  playerHead,
  question,
  roundButton,
  screen,
  sign,
  strip,
  styled,
  texts,
} from "./VQCommon";
import { steadyPicture } from "./VQCommon/steadyPicture";
import { UI_ChatLine } from "./VQMain/bottomBar";
import { TeamFormation } from "./VQTeamForm";

/**
 * Lays out the screens of a three-seat team: two waiting halls, a formation page, a choice between
 * two roads and a question about using an item. The halls and the formation page get their terrace
 * and seats from `gathering`, and `hall` adds the shared head, foot, phrases and ready button, so
 * a change there reaches several screens at once. These components hold layout and states but no
 * game logic. Whoever opens a view fills its `m_` members and sets its controllers, which then
 * switch texts, colours and visibility.
 */
const PACKAGE = "VQTeamHall";
/**
 * Height of the halls' foot, from which other places are reckoned. The phrase box sits at 500 -
 * 210 = 290 from the bottom, 26 above the button row, whose top is at 500 - 236 = 264. The
 * formation page has one row fewer and takes 500 - 180 = 320.
 */
export const HALL_FOOT = 500;

/** Above prizes that he has had today. */
const paidToday = { 1: { text: "今天领过了" } };

/** One seat of the team, below its column. */
const Seat = component(
  PACKAGE,
  "Seat",
  row(
    { width: 336, height: 112, gap: 18, padding: [0, 6, 0, 14] },
    {
      ground: part("strip", { inset: 0 }),
      m_head: playerHead(84),
      words: column(
        { grow: 1, align: "start", gap: 2 },
        {
          m_name: caption("", { ...chosenName, fillX: true, align: "left" }),
          m_power: caption("", { fontSize: 30, color: onDark.value, maxWidth: 200 }),
        },
      ).shownOn("m_state", 1),
      // On the head's corner: beside a name it would cost two of its letters.
      m_leader: sign("leader", 44, { left: 4, top: -10, visible: false }),
      free: caption("空位", { grow: 1, color: onDark.note }).shownOn("m_state", 0),
      m_chatting: sign("chat", 48, { right: 2, top: -18, visible: false }),
      m_state: controller(2),
    },
  ),
  UIButton,
);
/**
 * `m_state` 1 shows name and power, 0 the words for an empty seat. `m_leader` and `m_chatting`
 * start hidden and are not bound to it, so code that empties a seat must hide them itself. From
 * left to right the seats stand 1, 0, 2: seat 0 is the middle one.
 */
export type HallSeat = UI<typeof Seat>;

/**
 * The chip is wrapped in a component of its own because `m_buffs` needs an item to build its
 * entries from.
 */
const BuffChip = component(PACKAGE, "BuffChip", stack({ m_title: chip("", "gold") }));
export type BuffChip = UI<typeof BuffChip>;

/**
 * The width follows from the phrase box: 528 less a padding of 24 on both sides leaves 480. The
 * text may take 430 of the 432 that remain inside the item's own padding. Change these numbers
 * together.
 */
const PhraseItem = component(
  PACKAGE,
  "PhraseItem",
  stack(
    { width: 480, height: 96, padding: [0, 24], justify: "start" },
    { ground: part("inset", { inset: 4 }), m_title: body("", { maxWidth: 430 }) },
  ),
  UIButton,
);
export type PhraseItem = UI<typeof PhraseItem>;

/** The terrace with the team's seats below it. */
const gathering = <D extends Members>(members: D) =>
  group(
    { centerX: 0, top: 0, width: 1080, height: 1660 },
    {
      m_form: TeamFormation.with({ x: 0, y: 590 }),
      m_seat1: Seat.with({ x: 14, y: 1540 }),
      m_seat0: Seat.with({ x: 372, y: 1540 }),
      m_seat2: Seat.with({ x: 730, y: 1540 }),
      ...members,
    },
  );

/** Both halls are one place with another foot. */
const hall = <D extends Members>(foot: D) =>
  screen({
    m_bg: steadyPicture("", { fromTop: true }),
    place: gathering({
      m_barrage: holder({ x: 0, y: 250, width: 1080, height: 300, touchable: false }),
      head: column(
        { centerX: 0, y: 80, gap: 8, touchable: false },
        {
          m_name: labelled("plaque", "", { minWidth: 420, height: 84, fontSize: 42 }),
          m_autoTime: caption("", { fontSize: 34, color: onDark.value, keepRoom: true }),
        },
      ),
      m_buffs: list(BuffChip, {
        left: 20,
        y: 250,
        gap: 10,
        align: "start",
        scroll: false,
        touchable: false,
      }),
      m_fightCD: styled(texts.banner)("", {
        centerX: 0,
        y: 900,
        fontSize: 240,
        visible: false,
        touchable: false,
      }),
    }),
    foot: group(
      { left: 0, right: 0, bottom: 0, height: HALL_FOOT },
      {
        ground: part("deck", { inset: 0, bleed: "bottom" }),
        ...foot,
        m_tips: noteOnDark("", { centerX: 0, top: 190, fontSize: 30, maxWidth: 1000 }),
        buttons: row(
          { left: 30, right: 30, top: 236, height: 150, gap: 20, justify: "between" },
          {
            m_btn_leave: roundButton("back"),
            m_btn_speech: entrance("说一句", "chat", 100, { margin: [0, 0, 36, 0] }),
            between: spacer(),
            m_btn_ready: button("准备", { size: "main" }).on("m_ready", {
              1: { title: "取消准备" },
            }),
          },
        ),
        m_chatLine: UI_ChatLine.with({ left: 0, right: 0, bottom: 12 }),
      },
    ),
    m_speech: column(
      {
        left: 30,
        bottom: HALL_FOOT - 210,
        width: 528,
        padding: 24,
        gap: 6,
        visible: false,
        opaque: true,
      },
      {
        ground: part("inset", { inset: 0 }),
        m_phrases: list(PhraseItem, { scroll: false, gap: 4 }),
      },
    ),
    /** 1: the player is ready. */
    m_ready: controller(2),
  });

/**
 * What is passed to `hall` is spread into the foot between its ground and its tips, so it is drawn
 * over the ground. It has little room: the prize row ends at 28 + 160 = 188 and `m_tips` begins at
 * 190. `m_hasTimes` recolours the ticket count but leaves `m_btn_buy` as it is, and `m_isPaid` 1
 * replaces the title above the prizes.
 */
export const UI_VQTeamHallView = component(
  PACKAGE,
  "VQTeamHallView",
  hall({
    prize: row(
      { left: 34, right: 34, top: 28, height: 160, gap: 18 },
      {
        words: column(
          { gap: 6, align: "start" },
          {
            title: caption("通关可得", { fontSize: 34 }).on("m_isPaid", paidToday),
            m_tickets: row(
              { gap: 12 },
              {
                m_cost: caption("还能领奖 {have}/{max}", {
                  color: onDark.value,
                }).on("m_hasTimes", { 0: { color: onDark.lacking } }),
                m_btn_buy: roundButton("add", 56),
              },
            ),
          },
        ),
        m_list_kill: list(itemCell(112), {
          layout: "row",
          gap: 14,
          padding: [14, 10],
          grow: 1,
          height: 150,
        }),
        m_btn_double: entrance("罗盘", "compass", 100, { margin: [0, 0, 36, 0] }),
      },
    ),
    /** 0: neither tickets nor purchases are left. */
    m_hasTimes: controller(2),
    m_isPaid: controller(2),
  }),
);
export type UI_VQTeamHallView = UI<typeof UI_VQTeamHallView>;
/**
 * Taken from one hall, but it fits both, since `hall` builds `m_tips` for either. Renaming that
 * member breaks this type.
 */
export type HallCaption = UI_VQTeamHallView["m_tips"];

/**
 * The same hall without tickets, purchase or compass. The prize row keeps the height of 160, so
 * tips and buttons stand where they do in the other hall, and the list has more width for its
 * prizes.
 */
export const UI_VQTeamMapBossHallView = component(
  PACKAGE,
  "VQTeamMapBossHallView",
  hall({
    prize: row(
      { left: 34, right: 34, top: 28, height: 160, gap: 18 },
      {
        title: caption("打赢可得", { fontSize: 34 }).on("m_isPaid", paidToday),
        m_list_kill: list(itemCell(112), {
          layout: "row",
          gap: 14,
          padding: [14, 10],
          grow: 1,
          height: 150,
        }),
      },
    ),
    m_isPaid: controller(2),
  }),
);
/**
 * Code that serves both halls can rely on what `hall` and `gathering` provide and on `m_list_kill`
 * and `m_isPaid`. `m_cost`, `m_btn_buy`, `m_btn_double` and `m_hasTimes` do not exist here.
 */
export type UI_VQTeamMapBossHallView = UI<typeof UI_VQTeamMapBossHallView>;

/** The formation of a challenge team. */
export const UI_VQCSTeamCFormEditView = component(
  PACKAGE,
  "VQCSTeamCFormEditView",
  screen({
    m_bg: steadyPicture("dynamic/ui/uibg/hall-sky.jpg", { fromTop: true }),
    place: gathering({
      m_name: labelled("plaque", "", { centerX: 0, y: 240, minWidth: 420, height: 92 }),
      hint: ground("strip", { centerX: 0, y: 344, padding: [10, 32] }, { m_hint: caption("") }),
    }),
    foot: group(
      { left: 0, right: 0, bottom: 0, height: HALL_FOOT - 180 },
      {
        ground: part("deck", { inset: 0, bleed: "bottom" }),
        buttons: row(
          { left: 30, right: 30, top: 50, height: 150, justify: "between" },
          {
            m_btn_back: roundButton("back"),
            m_btn_ok: button("就这么站", { size: "main" }),
          },
        ),
        m_chatLine: UI_ChatLine.with({ left: 0, right: 0, bottom: 12 }),
      },
    ),
    m_pageTitle: pageTitle("布阵", { left: 36, top: 78 }),
  }),
);
/**
 * Built on `gathering` directly, so it has `m_form` and the three seats under the same names as
 * the halls, but no `m_ready`, `m_speech`, `m_buffs` or `m_fightCD`.
 */
export type UI_VQCSTeamCFormEditView = UI<typeof UI_VQCSTeamCFormEditView>;

/** One of two roads: its picture, what lives there, and who recommends it. */
const Area = component(
  PACKAGE,
  "Area",
  group(
    { width: 500, height: 1060, pivot: 0.5 },
    {
      ring: shape("#FFC53D", { inset: -12, radius: 32 }).shownOn("m_selected", 1),
      frame: part("inset", { inset: 0 }),
      /** A whole place is twice as high as what counts of it. */
      window: group(
        { inset: 16, clipped: true },
        { m_picture: loader("", { centerX: 0, top: -60, width: 760, height: 1689 }) },
      ),
      m_foes: strip("", { centerX: 0, top: 44 }),
      who: column(
        { left: 30, bottom: 40, gap: 16, align: "start", touchable: false },
        {
          one: row(
            { gap: 20 },
            {
              m_head0: playerHead(84),
              m_name0: caption("", { ...chosenName, maxWidth: 300, align: "left" }),
            },
          ),
          other: row(
            { gap: 20 },
            {
              m_head1: playerHead(84),
              m_name1: caption("", { ...chosenName, maxWidth: 300, align: "left" }),
            },
          ),
        },
      ),
      m_selected: controller(2),
      m_ani_leave: transition([
        { duration: 0.18, to: { scale: 1.06 }, ease: "cubicOut" },
        { at: 0.18, duration: 0.42, to: { scale: 1.5, alpha: 0 }, ease: "cubicIn" },
      ]),
    },
  ),
  UIButton,
);
/**
 * The picture is larger than its window on purpose: 760 by 1689 behind 468 by 1028, so 146 are cut
 * off at either side, 60 at the top and 601 at the bottom. The ring comes first in the group and
 * therefore lies behind the frame, reaching 12 beyond it. `m_ani_leave` lasts 0.6 seconds and ends
 * at scale 1.5 and alpha 0; nothing in it brings the card back.
 */
export type RoadArea = UI<typeof Area>;

/**
 * The cards are 500 wide and stand 264 from the middle, which leaves 28 between them and still 4
 * when both rings show. A wider card or ring would make them touch. `m_ani_in` starts 560 further
 * out: the left card's right edge is then at -264 + 250 - 560 = -574, beyond the edge of a screen
 * 1080 wide.
 */
export const UI_VQTeamSelectLineView = component(
  PACKAGE,
  "VQTeamSelectLineView",
  screen({
    m_mask: dim(0.96),
    head: column(
      { centerX: 0, centerY: -800, gap: 16, touchable: false },
      {
        title: banner("选一条路", "reward", { width: 1080 }),
        m_prompt: caption("", { fontSize: 38, color: onDark.main }),
      },
    ),
    m_left: Area.with({ centerX: -264, centerY: -80, pivot: 0.5 }),
    m_right: Area.with({ centerX: 264, centerY: -80, pivot: 0.5 }),
    m_time: caption("", { centerX: 0, centerY: 540, fontSize: 38, color: onDark.value }).shownOn(
      "m_c_time",
      1,
    ),
    m_btn_enter: button("推荐这条", { size: "main", centerX: 0, centerY: 690 }).on("m_c_choose", {
      1: { title: "走这条" },
    }),
    /** 1: the player leads, and chooses. */
    m_c_choose: controller(2),
    /** 1: the time for the choice is running. */
    m_c_time: controller(2),
    m_ani_in: transition([
      { target: "m_left", duration: 0.36, from: { offsetX: -560 }, ease: "cubicOut" },
      { target: "m_right", duration: 0.36, from: { offsetX: 560 }, ease: "cubicOut" },
    ]),
  }),
);
/**
 * Both roads have their own `m_selected`, and nothing here clears one when the other is set, so
 * the code must set both. `m_c_choose` changes the button's words but does not hide it from those
 * who can merely recommend.
 */
export type UI_VQTeamSelectLineView = UI<typeof UI_VQTeamSelectLineView>;

/** Whether an item of the bag is used for the team. */
export const UI_VQTeamConfirmView = component(
  PACKAGE,
  "VQTeamConfirmView",
  dialogFrame(
    { title: "提示" },
    {
      m_title: question(""),
      box: inset(
        { padding: 28, gap: 16 },
        { m_context: note(""), m_item: itemCell(150), m_have: note("背包里有 {count} 个") },
      ),
      foot: row(
        { fillX: true, gap: 32, justify: "center" },
        {
          m_btn_cancel: button("取消", { kind: "secondary", size: "pair" }),
          m_btn_sure: button("使用", { size: "pair" }),
        },
      ),
    },
  ),
);
/**
 * `m_have` holds a template: with a count of 3 it reads "背包里有 3 个".
 */
export type UI_VQTeamConfirmView = UI<typeof UI_VQTeamConfirmView>;

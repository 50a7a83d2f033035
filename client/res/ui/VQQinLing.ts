/** The guild trial: the court, the examiner's hall, the vault with its rooms, and their windows. */
import { roomPlaces, vaultRing } from "../../../art/scenes/places/trialGrounds";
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
  transition,
  type UI,
  UIButton,
} from "../../../engine";
import {
  button,
  buttonRow,
  caption,
  chip,
  chosenName,
  dialogFrame,
  dim,
  emptyList,
  entrance,
  heading,
  icon,
  inset,
  itemCell,
  labelled,
  lines,
  listRow,
  medal,
  note,
  onPaper,
  onDark,
  paragraph,
  part,
  playerHead,
  priceButton,
  progressBar,
  purchaseButton,
  question,
  rankList,
  reddot,
  rewardList,
  roundButton,
  screen,
  sign,
  stamp,
  tabs,
  valueLine,
  windowFrame,
} from "./VQCommon";
import { deck, standScreen } from "./VQEquip/frames";
import { mateFinder } from "./VQTeamChallenge/windows";

const PACKAGE = "VQQinLing";
/**
 * The common field of the four full-screen places, centred sideways and tied to the top edge.
 * Positions inside it are plain numbers in this space, so x 540 is the middle, and the points
 * taken from `trialGrounds` are used unscaled. They have to be measured in the same 1080 by 2160
 * space.
 */
const place = { centerX: 0, top: 0, width: 1080, height: 2160 } as const;
/**
 * Shared by the lists of levels, log entries and gifts. Inset and padding cancel out, so rows line
 * up with their surroundings while the list's box reaches 6 further on each side.
 */
const rows = { inset: -6, padding: 6, gap: 14 } as const;
/**
 * Makes a plaque with no text yet. `options` is spread last, so a caller can add a place or a
 * width and can also override the height and the font size.
 */
const plate = (options = {}) => labelled("plaque", "", { height: 84, fontSize: 42, ...options });

/**
 * The gate draws nothing but its words, from y 560 down, so `opaque` is what lets the full 480 by
 * 720 area catch taps. The words aren't touchable, which leaves a tap on them to the button too.
 */
const Gate = component(
  PACKAGE,
  "TrialGate",
  group(
    { width: 480, height: 720, opaque: true },
    {
      words: column(
        { centerX: 0, y: 560, gap: 8, touchable: false },
        {
          name: stack({ m_title: plate({ minWidth: 300 }), m_red: reddot() }),
          m_state: caption("", { fontSize: 34, maxWidth: 460 }),
        },
      ),
    },
  ),
  UIButton,
);

/**
 * The two gates stand side by side without overlapping: the first covers x 40 to 520, the second
 * 566 to 1046. In the sheet, `ground` has inset 0, so it spreads behind the texts instead of
 * taking a turn in the column, and it comes first to be drawn below them. `damage`, `level` and
 * `help` share one text, so they are filled in together.
 */
export const UI_VQQinLingMainView = component(
  PACKAGE,
  "VQQinLingMainView",
  standScreen("团试炼", "dynamic/ui/uibg/trial-court.jpg", {
    place: group(place, {
      m_week: plate({ centerX: 0, y: 250, minWidth: 420 }),
      m_exam: Gate.with({ x: 40, y: 560 }),
      m_vault: Gate.with({ x: 566, y: 560 }),
      sheet: column(
        { centerX: 0, y: 1400, width: 980, gap: 10, padding: [30, 40] },
        {
          ground: part("hintBox", { inset: 0 }),
          m_examiner: caption("这一轮的考官：{name}", { fontSize: 42, color: onDark.value }),
          m_desc: caption("", { fontSize: 34, maxWidth: 880 }),
          m_score: caption("总分 {damage}　宝库 第{level}层　助战 {help}分", {
            fontSize: 36,
            keepRoom: true,
          }),
        },
      ),
      icons: row(
        { centerX: 0, y: 1700, gap: 100 },
        {
          m_btn_rank: entrance("排行", "ranking", 124),
          m_btn_log: entrance("助战录", "diary", 124),
          m_btn_gift: entrance("礼包", "giftPack", 124),
          m_btn_info: entrance("规矩", "book", 124),
        },
      ),
    }),
    deck: deck({}),
  }),
);
export type UI_VQQinLingMainView = UI<typeof UI_VQQinLingMainView>;

/** A damage that pays. `m_state`: 0 to come, 1 due, 2 paid. */
const StageItem = component(
  PACKAGE,
  "TrialStage",
  column(
    { width: 190, height: 220, gap: 8, justify: "center" },
    {
      cell: stack({
        glow: part("light", { inset: -34, touchable: false }).shownOn("m_state", 1),
        m_rewards: rewardList({ side: 120 }),
      }),
      m_score: caption("", { fontSize: 34, color: onDark.value }),
      m_state: controller(3),
    },
  ),
);

/**
 * `m_t0` finds its target by name, so `m_content` can't be renamed alone. In 0.26 seconds the
 * content fades in and rises by 60, while the deck, outside that group, stays still. The strip of
 * stages leaves 1020 - 2 * 12 = 996 for items 190 wide, so five fit (950) and a sixth doesn't.
 */
export const UI_VQQinLingPreBossView = component(
  PACKAGE,
  "VQQinLingPreBossView",
  standScreen("考场", "dynamic/ui/uibg/trial-hall.jpg", {
    m_content: group(place, {
      m_name: plate({ centerX: 0, y: 180, minWidth: 420 }),
      m_boss: holder({ x: 540, y: 1070 }),
      icons: column(
        { right: 40, y: 420, gap: 74 },
        {
          m_btn_rank: entrance("排行", "ranking", 112),
          m_btn_info: entrance("考官", "boss", 112),
          m_btn_help: entrance("规矩", "book", 112),
        },
      ),
      m_desc: caption("", { centerX: 0, y: 1170, fontSize: 36, maxWidth: 900 }),
      m_damage: caption("这一轮的总分 {damage}", {
        ...{ centerX: 0, y: 1236, fontSize: 42, color: onDark.value },
      }),
      stages: group(
        { x: 30, y: 1300, width: 1020, height: 250 },
        {
          ground: part("deck", { inset: 0 }),
          m_stages: list(StageItem, { layout: "row", inset: 12, gap: 0 }),
        },
      ),
      foot: column(
        { centerX: 0, y: 1580, gap: 14 },
        {
          m_left: caption("今天还能考 {left}/{total} 回", { fontSize: 36 }),
          m_time: caption("", { fontSize: 34, color: onDark.second }),
          buttons: row(
            { gap: 36 },
            {
              m_btn_claim: button("领奖", { kind: "blue", size: "pair" }, { m_red: reddot() }),
              m_btn_fight: button("开考", { size: "pair" }),
            },
          ),
        },
      ),
    }),
    m_t0: transition([
      { target: "m_content", duration: 0.26, from: { alpha: 0, offsetY: 60 }, ease: "cubicOut" },
    ]),
    deck: deck({}),
  }),
);
export type UI_VQQinLingPreBossView = UI<typeof UI_VQQinLingPreBossView>;

/** Whoever bars the way: one in front, two behind him. */
const Crew = component(
  PACKAGE,
  "TrialCrew",
  group(
    { width: 0, height: 0, touchable: false },
    {
      m_left: holder({ x: -196, y: -64 }),
      m_right: holder({ x: 196, y: -64 }),
      m_front: holder({ x: 0, y: 0 }),
    },
  ),
);
/**
 * Type of a built crew. The holders hang on a point without size, so the crew's x and y are the
 * place of `m_front`: at 540, 1050 the left one stands at 344, 986 and the right one at 736, 986.
 * `m_front` comes last to be drawn over the other two.
 */
export type Crew = UI<typeof Crew>;

/** A level of the strip. `m_state` is a `RoomDotType`. */
const RoomDot = component(
  PACKAGE,
  "RoomDot",
  stack(
    { width: 88, height: 88 },
    {
      bossDone: sign("tick", 60).shownOn("m_state", 0),
      boss: medal("boss", 78).shownOn("m_state", 1),
      doorDone: sign("openChest", 70).shownOn("m_state", 2),
      door: medal("chest", 78).shownOn("m_state", 3),
      m_state: controller(4),
    },
  ),
);
/**
 * The even states are the finished ones: 0 and 1 are a boss done and not yet done, 2 and 3 the
 * same for a door. The values of `RoomDotType` have to keep to these numbers, or a dot shows the
 * wrong sign.
 */
export type RoomDot = UI<typeof RoomDot>;

/**
 * Six dots of 88 with gaps of 20 start at x 30, so dot n is at 30 + 108 * n. The cursor, 92 wide,
 * starts at 28, which puts its middle over that of dot 0 (28 + 46 = 30 + 44). To stand over dot 3
 * it needs x = 28 + 3 * 108 = 352. The last dot ends at 658, and the preview button begins at 860
 * - 20 - 96 = 744.
 */
const LevelStrip = component(
  PACKAGE,
  "LevelStrip",
  group(
    { width: 860, height: 130 },
    {
      ground: part("strip", { left: 0, right: 0, top: 20, height: 96 }),
      dots: row(
        { x: 30, y: 24, gap: 20 },
        {
          m_dot0: RoomDot,
          m_dot1: RoomDot,
          m_dot2: RoomDot,
          m_dot3: RoomDot,
          m_dot4: RoomDot,
          m_dot5: RoomDot,
        },
      ),
      m_cursor: group(
        { x: 28, y: -34, width: 92, height: 60, touchable: false },
        { m_value: chip("{value}", "gold", { centerX: 0, top: 0, height: 52 }) },
      ),
      m_btn_preview: roundButton({ sign: "map" }, 96, { right: 20, top: 20 }),
    },
  ),
);
export type LevelStrip = UI<typeof LevelStrip>;

/** What is done at a closed door. */
const DoorPage = component(
  PACKAGE,
  "DoorPage",
  column(
    { width: 1000, gap: 18 },
    {
      m_hp: progressBar("cinnabar", { width: 760, height: 44 }),
      counters: row(
        { gap: 28 },
        {
          normal: row(
            { gap: 14 },
            {
              m_normal: caption("平常敲 {count}", { fontSize: 38, color: onDark.value }),
              m_btn_addNormal: roundButton("add", 72),
            },
          ),
          power: row(
            { gap: 14 },
            {
              m_power: caption("使劲敲 {count}", { fontSize: 38, color: onDark.value }),
              m_btn_addPower: roundButton("add", 72),
            },
          ),
        },
      ),
      buttons: row(
        { gap: 30 },
        {
          m_btn_normal: button("敲一下 -{value}", { kind: "blue", size: "pair" }),
          m_btn_power: button("使劲敲 -{value}", { size: "pair" }),
          m_btn_help: roundButton("info", 96),
        },
      ),
    },
  ),
);
/**
 * Type of a built door page. The two kinds of knock have separate counts and buttons but share the
 * one bar `m_hp`.
 */
export type DoorPage = UI<typeof DoorPage>;

/**
 * `pages` is one slot for four contents, and `m_page` picks among them: on 3, for example, the
 * door page shows alone. Door, crew, name and strip lie outside the slot and aren't bound to
 * `m_page`, so they have to be updated along with it. `m_door` takes its point from `vaultRing`
 * and so follows a change of the scene.
 */
export const UI_VQQinLingBaoKuMainView = component(
  PACKAGE,
  "VQQinLingBaoKuMainView",
  standScreen("宝库", "dynamic/ui/uibg/trial-vault.jpg", {
    place: group(place, {
      m_door: holder({ x: vaultRing.x, y: vaultRing.y, width: 0, height: 0 }),
      m_crew: Crew.with({ x: 540, y: 1050 }),
      m_name: plate({ centerX: 0, y: 186, minWidth: 380 }),
      right: column(
        { x: 944, y: 340, gap: 70 },
        {
          m_btn_chat: entrance("聊天", "chat", 104),
          m_btn_rank: entrance("排行", "ranking", 104),
          m_btn_log: entrance("助战录", "diary", 104),
        },
      ),
      m_entrance: column(
        { x: 32, y: 340, gap: 70 },
        { m_btn_gift: entrance("礼包", "giftPack", 104) },
      ),
      m_strip: LevelStrip.with({ centerX: 0, y: 1320 }),
      pages: stack(
        { centerX: 0, y: 1500, width: 1000, height: 420 },
        {
          rewards: column(
            { gap: 20 },
            {
              words: caption("门敲开了，里头亮堂堂的", { fontSize: 40 }),
              m_btn_rewards: button("进去挑", { size: "main" }),
            },
          ).shownOn("m_page", 1),
          boss: column(
            { gap: 20 },
            {
              m_bossName: caption("{name}堵着路，说两个人才让过", { fontSize: 40, maxWidth: 900 }),
              buttons: row(
                { gap: 30 },
                {
                  m_btn_look: button("看看他", { kind: "blue", size: "pair" }),
                  m_btn_team: button("找个伴", { size: "pair" }),
                },
              ),
            },
          ).shownOn("m_page", 2),
          m_doorPage: DoorPage.shownOn("m_page", 3),
          finished: column(
            { gap: 12 },
            {
              m_finished: labelled("plaque", "宝库走到头了", {
                minWidth: 560,
                height: 84,
                fontSize: 42,
              }),
              words: caption("最里头挂着块牌子：下回请早", { fontSize: 38 }),
            },
          ).shownOn("m_page", 4),
        },
      ),
      /** 0 while the door comes near; rewards, boss, door, the end. */
      m_page: controller(5),
    }),
    deck: deck({}),
  }),
);
export type UI_VQQinLingBaoKuMainView = UI<typeof UI_VQQinLingBaoKuMainView>;

/**
 * Size of a seat, shared by the panel and `seatAt`. Half the width, 215, is where the hero stands,
 * so both follow a change made here.
 */
const SEAT = { width: 430, height: 760 } as const;

/** A place in the room. `m_state`: 1 with somebody on it. */
const PlayerPanel = component(
  PACKAGE,
  "TrialPlayerPanel",
  group(
    { ...SEAT, opaque: false },
    {
      m_hero: holder({ x: SEAT.width / 2, y: 400, touchable: false }),
      m_free: column(
        { centerX: 0, top: 180, gap: 14 },
        { m_btn_invite: roundButton("add", 130), words: caption("找人帮忙", { fontSize: 36 }) },
      ).shownOn("m_state", 0),
      who: column(
        { centerX: 0, top: 452, gap: 14 },
        {
          name: row(
            { gap: 20 },
            {
              m_head: playerHead(84),
              words: column(
                { align: "start", gap: 2 },
                {
                  m_name: caption("", {
                    ...chosenName,
                    fontSize: 38,
                    maxWidth: 280,
                    align: "left",
                  }),
                  m_server: caption("", { fontSize: 30, color: onDark.second }),
                },
              ),
            },
          ),
          m_power: caption("战力 {power}", { fontSize: 34, color: onDark.value }),
          m_ready: chip("准备好了", "jade", { height: 50 }),
        },
      ).shownOn("m_state", 1),
      m_btn_remove: roundButton("close", 72, { right: 30, top: 120 }),
      m_state: controller(2),
    },
  ),
);
/**
 * Type of a built seat. `m_state` swaps the invitation for the name block, but `m_btn_remove`
 * isn't bound to it, and `m_ready` just appears with its block, so both need setting for each
 * player.
 */
export type PlayerPanel = UI<typeof PlayerPanel>;

/**
 * Places a panel so that its hero, not its corner, lands on the given point. For [300, 1000] the
 * panel goes to 85, 600, and the hero at 215, 400 inside it stands on 300, 1000 again. The 400 is
 * also written in `PlayerPanel`, and the two must stay equal or the hero misses the point.
 */
const seatAt = ([x, y]: readonly [number, number]) =>
  PlayerPanel.with({ x: x - SEAT.width / 2, y: y - 400 });

/**
 * `m_role` decides what the foot offers: on 0 the two buttons, on 1 a line of waiting text and no
 * button to start with. The counts in `charges` are plain texts here, without the buttons for more
 * that the door page has.
 */
export const UI_VQQinLingBaoKuBossView = component(
  PACKAGE,
  "VQQinLingBaoKuBossView",
  standScreen("宝库试炼", "dynamic/ui/uibg/trial-room.jpg", {
    m_content: group(place, {
      m_name: plate({ centerX: 0, y: 180, minWidth: 380 }),
      m_crew: Crew.with({ x: 540, y: 1076 }),
      charges: row(
        { centerX: 0, y: 290, height: 72, gap: 24, padding: [0, 34] },
        {
          ground: part("strip", { inset: 0 }),
          m_normal: caption("平常敲 {count}", { fontSize: 34 }),
          m_power: caption("使劲敲 {count}", { fontSize: 34, color: onDark.value }),
        },
      ),
      m_p1: seatAt(roomPlaces[0]),
      m_p2: seatAt(roomPlaces[1]),
      host: row(
        { centerX: 0, y: 1750, gap: 26 },
        {
          m_btn_flag: priceButton("插旗叫人", { kind: "blue", size: "pair" }),
          m_btn_fight: button("一起上", { size: "pair" }),
        },
      ).shownOn("m_role", 0),
      waits: caption("等他喊一二三", { centerX: 0, y: 1800, fontSize: 42 }).shownOn("m_role", 1),
      /** A `QinLingPlayerType`. */
      m_role: controller(2),
    }),
    deck: deck({}),
  }),
);
export type UI_VQQinLingBaoKuBossView = UI<typeof UI_VQQinLingBaoKuBossView>;

/**
 * The layout is whatever `mateFinder` builds for the team challenge, under a package and name of
 * its own. A change there shows here as well, and code for this window depends on the part names
 * given there.
 */
export const UI_VQQinLingInviteView = component(PACKAGE, "VQQinLingInviteView", mateFinder());
export type UI_VQQinLingInviteView = UI<typeof UI_VQQinLingInviteView>;

const ICON = 150;
const COLUMNS = 5;
const iconAt = (at: number) =>
  ({ x: 62 + (at % COLUMNS) * 171, y: 170 + Math.floor(at / COLUMNS) * 214 }) as const;

/** A thing behind the door; its blink holder lies over it. */
const RewardIcon = component(
  PACKAGE,
  "TrialRewardIcon",
  group(
    { width: ICON, height: ICON, pivot: 0.5, opaque: true },
    {
      m_item: itemCell(ICON).with({ touchable: false }),
      m_blink: loader("", { inset: 0, touchable: false }),
    },
  ),
  UIButton,
);
/**
 * Type of a built reward. `pivot: 0.5` makes it scale about its middle, and neither the cell nor
 * the blink holder is touchable, so the button around them gets the tap.
 */
export type RewardIcon = UI<typeof RewardIcon>;

/**
 * State 0 shows a plus and state 1 the item. The item isn't touchable, so a tap on it goes to the
 * slot, which is the button.
 */
const RewardSlot = component(
  PACKAGE,
  "TrialRewardSlot",
  stack(
    { width: 172, height: 172, opaque: true },
    {
      ground: part("hintBox", { inset: 0 }),
      free: sign("plus", 80, { color: "#CFE3E4" }).shownOn("m_state", 0),
      m_item: itemCell(ICON).with({ touchable: false }).shownOn("m_state", 1),
      m_state: controller(2),
    },
  ),
  UIButton,
);
export type RewardSlot = UI<typeof RewardSlot>;

/**
 * The index sets the place, so it has to agree with the number in the `m_icon` name, or the names
 * no longer run in reading order.
 */
const rewardIcon = (at: number) => RewardIcon.with(iconAt(at));

/**
 * The title's count is filled in, but the window has ten icons and three slots whatever it says.
 * `m_pen` comes after `m_content` and outside it, so it is drawn over the sheet and doesn't move
 * with it. It starts at about 156, 858 on the sheet (480 - 324 and 580 + 278), near the hint.
 */
export const UI_VQQinLingBaoKuRewardsView = component(
  PACKAGE,
  "VQQinLingBaoKuRewardsView",
  screen({
    m_mask: dim(),
    m_content: group(
      { centerX: 0, centerY: 0, width: 960, height: 1160 },
      {
        paper: part("window", { inset: 0 }),
        m_title: heading("挑{count}样带走", { centerX: 0, y: 84, fontSize: 48 }),
        m_icon0: rewardIcon(0),
        m_icon1: rewardIcon(1),
        m_icon2: rewardIcon(2),
        m_icon3: rewardIcon(3),
        m_icon4: rewardIcon(4),
        m_icon5: rewardIcon(5),
        m_icon6: rewardIcon(6),
        m_icon7: rewardIcon(7),
        m_icon8: rewardIcon(8),
        m_icon9: rewardIcon(9),
        slots: row(
          { centerX: 0, y: 640, gap: 40 },
          { m_slot0: RewardSlot, m_slot1: RewardSlot, m_slot2: RewardSlot },
        ),
        m_hint: note("点一下放进格子，再点格子放回去", { centerX: 0, y: 836 }),
        m_btn_ok: button("就这几样", { size: "main", centerX: 0, y: 916 }),
      },
    ),
    /** Ticks off what is taken. */
    m_pen: sign("edit", 60, {
      color: onPaper.second,
      centerX: -324,
      centerY: 278,
      touchable: false,
    }),
  }),
);
export type UI_VQQinLingBaoKuRewardsView = UI<typeof UI_VQQinLingBaoKuRewardsView>;

/**
 * The question is fixed text without placeholders, so it doesn't name what was picked.
 */
export const UI_VQQinLingConfirmView = component(
  PACKAGE,
  "VQQinLingConfirmView",
  dialogFrame(
    { title: "想好了" },
    {
      words: question("就拿这几样吗？\n门一合上，别的就留给看门的了。"),
      foot: buttonRow({
        m_btn_cancel: button("再看看", { kind: "secondary", size: "pair" }),
        m_btn_ok: button("就这些", { size: "pair" }),
      }),
    },
  ),
);
export type UI_VQQinLingConfirmView = UI<typeof UI_VQQinLingConfirmView>;

/**
 * Turns pairs of heading and text into a dialog with one box for each pair. The index goes into
 * the key, so boxes keep the order of `points` and two equal headings can't overwrite each other:
 * three pairs give `point0`, `point1` and `point2`.
 */
const rules = (title: string, points: [string, string][]) =>
  dialogFrame(
    { title },
    Object.fromEntries(
      points.map(([head, text], at) => [
        `point${at}`,
        inset(
          { gap: 8, align: "start" },
          { head: heading(head), text: paragraph(text, { fillX: true }) },
        ),
      ]),
    ),
  );

/**
 * The numbers in this text are fixed words. The hall fills its tries into `{left}/{total}`, so if
 * the two tries a day change, this text has to be edited by hand to agree.
 */
export const UI_VQQinLingRewardPreview = component(
  PACKAGE,
  "VQQinLingRewardPreview",
  rules("考场的规矩", [
    ["一轮一位考官", "隔一周考一轮，周一早上换考官。考官不会倒下，打出多少伤害就得多少分。"],
    ["每天两回", "每天能考两回，分数一直往上加。"],
    ["到分就领奖", "分数每过一道线，就能领一份奖品。忘了领的，考完会寄给你。"],
  ]),
);
export type UI_VQQinLingRewardPreview = UI<typeof UI_VQQinLingRewardPreview>;

/**
 * Ten things and three picks match the ten icons and three slots of the rewards window. The three
 * rewarded helps a round are plain words here, while the log fills them into `{total}`, so both
 * must tell the same number.
 */
export const UI_VQQinLingBaoKuHelpView = component(
  PACKAGE,
  "VQQinLingBaoKuHelpView",
  rules("宝库的规矩", [
    ["周五开门", "宝库从周五早上开到周日夜里。一层一层往里走，有人堵路，也有门。"],
    ["两个人才让过", "堵路的要两个人一起会会。请团友、请好友，或者插面旗子，街坊就来。"],
    [
      "门要敲",
      "每天有几下平常敲的力气。过一关、帮一回忙，各得一下使劲敲，一轮里头三回帮忙有谢礼。",
    ],
    ["十样挑三样", "门开了，十样东西挑三样带走，再去下一层。"],
  ]),
);
export type UI_VQQinLingBaoKuHelpView = UI<typeof UI_VQQinLingBaoKuHelpView>;

/** `m_state`: 0 to come, 1 here, 2 done. */
const LevelRow = component(
  PACKAGE,
  "TrialLevelRow",
  listRow(
    { height: 150, gap: 22, follows: { m_state: { 0: "normal", 1: "new", 2: "done" } } },
    {
      m_icon: medal("boss", 104),
      words: lines({ m_name: heading("", { maxHeight: 52 }), m_note: note("") }),
      m_rewards: rewardList({ side: 100, maxWidth: 360 }),
      m_done: stamp("过了").shownOn("m_state", 2),
      m_state: controller(3),
    },
  ),
);

/**
 * A virtual list reuses its rows while scrolling, so each render has to set a row in full,
 * `m_state` above all: a row left on 2 would carry its stamp over to another level.
 */
export const UI_VQQinLingLevelMapView = component(
  PACKAGE,
  "VQQinLingLevelMapView",
  windowFrame(
    { title: "宝库有几层" },
    {
      middle: stack(
        { fillX: true, grow: 1 },
        { m_list: list(LevelRow, { ...rows, virtual: true }) },
      ),
    },
  ),
);
export type UI_VQQinLingLevelMapView = UI<typeof UI_VQQinLingLevelMapView>;

/** `m_c1`: players by their level in the vault, guilds, players by what the examiner has noted. */
export const UI_VQQinLingRankView = component(
  PACKAGE,
  "VQQinLingRankView",
  windowFrame(
    { title: "试炼榜" },
    {
      tabs: tabs("m_c1", { m_tab0: "宝库", m_tab1: "探宝团", m_tab2: "考场" }),
      m_players: rankList({ scoreTitle: "走过" }).shownOn("m_c1", 0),
      m_guilds: rankList({ scoreTitle: "总分", nameTitle: "探宝团" }).shownOn("m_c1", 1),
      m_damage: rankList({ scoreTitle: "伤害" }).shownOn("m_c1", 2),
      foot: row(
        { fillX: true, gap: 20 },
        {
          m_note: note("宝库和探宝团的名次，考完这一轮寄奖励", { grow: 1 }),
          m_btn_reward: button("榜单奖励", { kind: "secondary", size: "row" }).shownOn(
            "m_c1",
            0,
            1,
          ),
        },
      ),
    },
  ),
);
/**
 * Type of the built window. The reward button is bound to pages 0 and 1, so it goes away on page
 * 2, while `m_note` stays on all three pages.
 */
export type UI_VQQinLingRankView = UI<typeof UI_VQQinLingRankView>;

const LogRow = component(
  PACKAGE,
  "TrialLogRow",
  listRow(
    { height: 150, gap: 22 },
    {
      m_icon: medal("help", 104),
      words: lines({ m_text: heading("", { maxHeight: 52 }), m_time: note("") }),
      m_score: chip("", "gold", { height: 54 }),
    },
  ),
);

/**
 * `m_isEmpty` on 1 shows the notice but doesn't hide the list, so the list has to be emptied as
 * well. Its rows are reused while scrolling, so text, time and score need setting on each render.
 */
export const UI_VQQinLingLogView = component(
  PACKAGE,
  "VQQinLingLogView",
  windowFrame(
    { title: "助战录", height: 940 },
    {
      m_left: note("帮忙有谢礼，这一轮还剩 {left}/{total} 回"),
      middle: stack(
        { fillX: true, grow: 1 },
        {
          m_list: list(LogRow, { ...rows, virtual: true }),
          m_empty: emptyList("还没帮过谁", "团里有人喊的时候，去搭把手").shownOn("m_isEmpty", 1),
        },
      ),
      m_isEmpty: controller(2),
    },
  ),
);
export type UI_VQQinLingLogView = UI<typeof UI_VQQinLingLogView>;

/**
 * The row has no height of its own: the description wraps in the width beside the icon, and a
 * longer one makes the row taller.
 */
const SkillRow = component(
  PACKAGE,
  "TrialSkillRow",
  row(
    { fillX: true, gap: 20 },
    {
      m_icon: icon("", 96),
      words: column(
        { grow: 1, align: "start", gap: 4 },
        { m_name: heading(""), m_desc: paragraph("", { fillX: true }) },
      ),
    },
  ),
);

/**
 * In the picture the order of parts is the order of layers: paper, light, figure. The list of
 * skills doesn't scroll, so the dialog has to have room for its full height.
 */
export const UI_VQQinLingBossInfoView = component(
  PACKAGE,
  "VQQinLingBossInfoView",
  dialogFrame(
    { title: "认识一下" },
    {
      who: row(
        { fillX: true, gap: 30 },
        {
          picture: stack(
            { width: 320, height: 340 },
            {
              paper: part("inset", { inset: 0 }),
              light: part("light", { inset: 10, color: "#FFB25A" }),
              m_figure: icon("", 280, { centerX: 0, centerY: 0 }),
            },
          ),
          about: column(
            { grow: 1, align: "stretch", gap: 10 },
            {
              m_name: heading("", { fontSize: 48 }),
              m_power: valueLine("战力"),
              m_attack: valueLine("攻击"),
              m_life: valueLine("生命"),
              m_defence: valueLine("防御"),
            },
          ),
        },
      ),
      m_skills: list(SkillRow, { fillX: true, gap: 18, scroll: false }),
    },
  ),
);
export type UI_VQQinLingBossInfoView = UI<typeof UI_VQQinLingBossInfoView>;

/**
 * Each kind of knock has its own price button and a note that takes both `value` and `count`. The
 * count changes with a purchase, so the note has to be filled in again afterwards.
 */
export const UI_VQQinLingBuyView = component(
  PACKAGE,
  "VQQinLingBuyView",
  dialogFrame(
    { title: "补点力气" },
    {
      normal: inset(
        { layout: "row", gap: 24 },
        {
          icon: medal("help", 104),
          words: lines({
            name: heading("平常敲"),
            m_normal: note("一下 {value} 点，手上还有 {count}"),
          }),
          m_btn_normal: priceButton("买一下", { size: "row" }),
        },
      ),
      power: inset(
        { layout: "row", gap: 24 },
        {
          icon: medal("power", 104),
          words: lines({
            name: heading("使劲敲"),
            m_power: note("一下 {value} 点，手上还有 {count}"),
          }),
          m_btn_power: priceButton("买一下", { size: "row" }),
        },
      ),
      hint: paragraph("过一关、帮一回忙，也能攒下使劲敲。\n周一早上收摊，没敲完的不留。", {
        align: "center",
      }),
    },
  ),
);
export type UI_VQQinLingBuyView = UI<typeof UI_VQQinLingBuyView>;

/**
 * The words grow into the room beside the buy button, with the rewards held to a width of 560.
 */
const GiftRow = component(
  PACKAGE,
  "TrialGiftRow",
  listRow(
    { height: 190, gap: 20 },
    {
      words: column(
        { grow: 1, align: "start", gap: 8 },
        { m_rewards: rewardList({ side: 96, maxWidth: 560 }), m_left: note("还能买 {left} 份") },
      ),
      m_btn_buy: purchaseButton({ size: "row" }),
    },
  ),
);

/**
 * Unlike the log and the level map, this list isn't declared virtual. `m_isEmpty` on 1 adds the
 * notice without hiding the list.
 */
export const UI_VQQinLingGiftView = component(
  PACKAGE,
  "VQQinLingGiftView",
  windowFrame(
    { title: "考生礼包", height: 810 },
    {
      middle: stack(
        { fillX: true, grow: 1 },
        {
          m_list: list(GiftRow, rows),
          m_empty: emptyList("铺子这周歇业", "考试那周再来").shownOn("m_isEmpty", 1),
        },
      ),
      m_isEmpty: controller(2),
    },
  ),
);
export type UI_VQQinLingGiftView = UI<typeof UI_VQQinLingGiftView>;

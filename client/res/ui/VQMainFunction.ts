/** The function area that the main screen and the camp site share. */
import type { MainSignKey } from "../../../art/things";
import {
  column,
  type Common,
  component,
  controller,
  grid,
  group,
  loader,
  type Members,
  row,
  stack,
  transition,
  type UI,
  UIButton,
} from "../../../engine";
import {
  bodyOnDark,
  caption,
  chip,
  entranceBox,
  headingOnDark,
  icon,
  labelled,
  measures,
  onDark,
  part,
  playerHead,
  reddot,
  sign,
  signURL,
  styled,
  traitsOf,
  widget,
} from "./VQCommon";

const PACKAGE = "VQMainFunction";
/**
 * The side of an entrance's medal, from which the columns, the locks and the red dot below take
 * their measure.
 */
const { entrance: SIDE } = measures.medals;
/**
 * `COLUMN_X` is the middle of the column and `STEP` the distance from one entrance to the next.
 * Hence `EDGE` takes off half a medal, and gaps are `STEP - SIDE`: with a step of 150 and a side
 * of 110, say, the gap would be 40.
 */
const { left: COLUMN_X, step: STEP } = measures.scene.entrances;

/** From the screen's side to an entrance. */
export const EDGE = COLUMN_X - SIDE / 2;
/** Up to five entrances beside the scene, which stays in the middle of a longer screen. */
export const sideColumn = { centerY: -250, height: 5 * STEP, width: SIDE, gap: STEP - SIDE };
/** Up to three beside the explore button, from below. */
export const cornerColumn = { bottom: 372, width: SIDE, gap: STEP - SIDE };

/** On the main screen beside the left column: in line with its last entrance, or so many above. */
export const besideColumn = (above: number) => ({ left: 166, centerY: 122 - above * STEP });

/** `m_ctr_lock`: 0 locked, 1 open. */
export const lock = (place: Common) => ({
  m_lock: part("padlock", place).shownOn("m_ctr_lock", 0),
  m_ctr_lock: controller(2),
});

/**
 * `lock` brings the padlock together with its own `m_ctr_lock`, so each entrance opens by itself.
 * The gate group fills the box, which lets the padlock hang 6 and 2 over its corner. `extra` goes
 * into a group of its own, apart from the members of `entranceBox`.
 */
const gatedBox = <D extends Members>(
  title: string,
  name: MainSignKey | "",
  side: number,
  extra: D,
) =>
  entranceBox(title, name, side, undefined, {
    gate: group({ inset: 0 }, lock({ right: -6, bottom: -2 })),
    more: group({ inset: 0 }, extra),
  });

/** An entrance whose function may still be closed. */
export const gatedEntrance = (title: string, name: MainSignKey | "", side: number = SIDE) =>
  widget("GatedEntrance", gatedBox(title, name, side, {}), UIButton);
/**
 * Title, sign and side are plain arguments that leave the members alone, so this one type fits
 * every entrance made by `gatedEntrance`.
 */
export type GatedEntrance = UI<ReturnType<typeof gatedEntrance>>;

/**
 * The same box as `gatedEntrance` makes, but registered under this package with a name of its own;
 * title and sign are left blank.
 */
export const ActivityBtn = component(PACKAGE, "ActivityBtn", gatedBox("", "", SIDE, {}), UIButton);

/**
 * `ButtonGambleStone` names its bubble as target, `VQFirstRechargeBubble` passes none. `m_appear`
 * states alpha 1 as its end because the gamble stone's bubble rests at 0 and `m_disappear` leaves
 * it there. `m_circle` goes up 8 and back in 1.2 seconds, ending where it began, so it can repeat
 * without a jump.
 */
const bubbleMoves = (target?: string) => ({
  m_appear: transition([
    { target, duration: 0.24, from: { scale: 0.4, alpha: 0 }, to: { alpha: 1 }, ease: "backOut" },
  ]),
  m_circle: transition([
    { target, duration: 0.6, to: { offsetY: -8 }, ease: "quadInOut" },
    { target, at: 0.6, duration: 0.6, to: { offsetY: 0 }, ease: "quadInOut" },
  ]),
  m_disappear: transition([{ target, duration: 0.16, from: { alpha: 1 }, to: { alpha: 0 } }]),
});

/** Below its icon: above it stands the player's power. */
export const VQFirstRechargeBubble = component(
  PACKAGE,
  "VQFirstRechargeBubble",
  stack(
    { width: 120, height: 108, pivot: 0.5, touchable: false },
    {
      bg: part("markBubble", { inset: 0, pivot: 0.5, rotation: 180 }),
      m_bubbleIcon: sign("giftPack", 76),
      moves: group(bubbleMoves()),
    },
  ),
);

/** `m_c1`: 1 while a bout runs. `m_c2`: 1 shows the time of the next opening in `m_time`. */
export const ButtonGambleStone = component(
  PACKAGE,
  "ButtonGambleStone",
  stack(
    { width: SIDE, height: SIDE },
    {
      m_bg: part("medal", { inset: 0 }),
      m_icon: icon(signURL("stoneGambling"), SIDE * 0.75),
      m_title1: caption("赌石", { centerX: 0, top: SIDE, height: 44 }),
      m_time: loader("", { centerX: 0, bottom: -4, width: SIDE, height: 40 }).shownOn("m_c2", 1),
      running: labelled("timeTag", "开市", { centerX: -18, top: -10 }).shownOn("m_c1", 1),
      m_bubble: chip("开石啦", "gold", { centerX: 0, top: -56, pivot: 0.5, alpha: 0 }),
      m_red: reddot("dot", SIDE * 0.14),
      gate: group({ inset: 0 }, lock({ right: -6, bottom: -2 })),
      m_c1: controller(2),
      m_c2: controller(2),
      moves: group(bubbleMoves("m_bubble")),
    },
  ),
  UIButton,
);
export type ButtonGambleStone = UI<typeof ButtonGambleStone>;

/**
 * Groups entrances by place, and the screens that use it decide which of them show.
 * `m_bonusVoucher` starts where the side column ends: half the column's height plus half a medal
 * below the column's middle. As the column's height counts five full steps, one normal gap remains
 * under its fifth entrance. The grid of stalls starts hidden and declares only its ground; the
 * stalls are added by the caller.
 */
export const UI_Entrance = component(
  PACKAGE,
  "Entrance",
  group(
    { inset: 0 },
    {
      m_corner: column(
        { left: EDGE, ...cornerColumn },
        {
          m_bossTower: gatedEntrance("首领塔", "wanted"),
          m_relicsExplore: gatedEntrance("遗迹", "relics"),
        },
      ),
      /** Below the five of the main screen's right side, which the corner there has no room for. */
      m_bonusVoucher: gatedEntrance("福利", "gift").with({
        right: EDGE,
        centerY: sideColumn.centerY + (sideColumn.height + SIDE) / 2,
      }),
      /** What only the camp site shows: one row in its sky. */
      offers: row(
        { centerX: 0, top: 244, gap: 36, align: "start" },
        {
          m_firstRecharge: gatedEntrance("首充", "firstRecharge"),
          m_recharge: gatedEntrance("充值", "recharge"),
          m_pushGift: gatedEntrance("限时礼", "giftPack"),
          m_gambleStone: ButtonGambleStone,
          m_btn_market: gatedEntrance("集市", ""),
        },
      ),
      /** The stalls of the market: passes and festivals. */
      m_activitiesGroup: grid(
        {
          centerX: 0,
          top: 436,
          columns: 4,
          gap: 56,
          lineGap: STEP - SIDE,
          padding: [66, 74, 124, 74],
          visible: false,
        },
        { ground: part("window", { inset: 0 }) },
      ),
    },
  ),
);
export type UI_Entrance = UI<typeof UI_Entrance>;

/**
 * Takes its text style from the same "taskLine" part that `UI_TaskView` uses as background, so
 * changing that part's look changes the words with it.
 */
const taskWords = styled(traitsOf("taskLine").style);

/**
 * `m_state` swaps the chip and, once claimable, gives the line its "done" look; `m_red` is not
 * bound to it and is set apart. The title grows into the free width, which holds count and chip at
 * the right end. The count reads markup, so text put there must be valid as such. `m_t0` lets the
 * icon fall back from 1.5 around its middle.
 */
export const UI_TaskView = component(
  PACKAGE,
  "TaskView",
  row(
    { width: 740, height: 92, gap: 16, padding: [0, 28, 0, 24] },
    {
      m_bg: part("taskLine", { inset: 0 }).on("m_state", { claimable: { state: "done" } }),
      m_icon: sign("tasks", 68, { pivot: 0.5 }),
      m_title: taskWords("", { grow: 1 }),
      m_count: headingOnDark("", { fontSize: 36, markup: true }),
      go: chip("前往", "azure", { height: 52 }).shownOn("m_state", "running"),
      claim: chip("领取", "gold", { height: 52 }).shownOn("m_state", "claimable"),
      m_red: reddot(),
      m_state: controller("running", "claimable"),
      m_t0: transition([
        { target: "m_icon", duration: 0.3, from: { scale: 1.5 }, ease: "backOut" },
      ]),
    },
  ),
  UIButton,
);
export type UI_TaskView = UI<typeof UI_TaskView>;

/**
 * The plate rests at alpha 0, so nothing shows until `m_t0` plays. It pops in within 0.24 seconds,
 * stands until 2.4 and is gone at 2.7, back at its resting alpha and ready for the next one. As
 * the toast takes no touches, it never blocks the buttons beneath it.
 */
const AchievementToast = component(
  PACKAGE,
  "AchievementToast",
  stack(
    { touchable: false },
    {
      m_effect: loader("", { centerX: 0, centerY: 0, width: 420, height: 420 }),
      m_plate: row(
        { height: 128, minWidth: 520, gap: 20, padding: [0, 48], pivot: 0.5, alpha: 0 },
        {
          bg: part("plaque", { inset: 0 }),
          medal: sign("achievement", 88),
          words: column(
            { align: "start" },
            {
              heading: headingOnDark("成就达成", { fontSize: 34, color: onDark.value }),
              m_desc: bodyOnDark("", { fontSize: 32, maxWidth: 520 }),
            },
          ),
        },
      ),
      m_t0: transition([
        {
          target: "m_plate",
          duration: 0.24,
          from: { scale: 0.6 },
          to: { alpha: 1 },
          ease: "backOut",
        },
        { target: "m_plate", at: 2.4, duration: 0.3, to: { alpha: 0 } },
      ]),
    },
  ),
);

/**
 * The red dot of the head sits in a separate group over the same corner, 30 and 80, which takes no
 * touches, so taps still reach the head. The power strip starts at 196, which is 34 to the right
 * of that 132 wide square. `side` and `m_task` are moved by the camp site after creation; their
 * places here are the defaults, and the name `side` is looked up there as a string.
 */
export const UI_VQMainFunction = component(
  PACKAGE,
  "VQMainFunction",
  group(
    { inset: 0 },
    {
      m_head: playerHead().with({ left: 30, top: 80 }),
      headCorner: group(
        { left: 30, top: 80, width: 132, height: 132, touchable: false },
        { m_headRed: reddot("dot", 18) },
      ),
      m_btn_power: row(
        {
          left: 196,
          top: 162,
          height: 54,
          minWidth: 280,
          gap: 8,
          padding: [0, 28, 0, 6],
        },
        {
          bg: part("strip", { inset: 0 }),
          swords: sign("arena", 50),
          m_power: headingOnDark("战力 {power}", { fontSize: 32, color: onDark.value }),
          m_powerRed: reddot("dot", 12),
        },
      ),
      /** The player's place in a ranking. */
      m_desc: caption("", { left: 540, top: 170 }),
      side: column(
        { left: EDGE, ...sideColumn },
        {
          m_daily: gatedEntrance("任务", "checklist"),
          m_playerLv: gatedEntrance("头衔", "vip"),
          m_partner: gatedEntrance("伙伴", "partner"),
          m_freePower: gatedEntrance("领体力", "stamina"),
          m_mojin: gatedEntrance("笔记", "diary"),
          m_chapterBox: gatedEntrance("捉魂匣", "chest"),
        },
      ),
      m_entrance: UI_Entrance,
      m_task: UI_TaskView.with({ centerX: 0, bottom: 720 }),
      m_achievement: AchievementToast.with({ centerX: 0, top: 380 }),
    },
  ),
);
export type UI_VQMainFunction = UI<typeof UI_VQMainFunction>;

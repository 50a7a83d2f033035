/** The chapter bosses with their stars, and the popups before a boss's fight. */
import {
  column,
  component,
  controller,
  group,
  holder,
  list,
  row,
  shape,
  stack,
  transition,
  type UI,
  UIButton,
} from "../../../engine";
import {
  bodyOnDark,
  button,
  buttonRow,
  caption,
  chip,
  colours,
  entrance,
  heading,
  icon,
  labelled,
  lines,
  listRow,
  nameText,
  note,
  noteOnDark,
  onDark,
  part,
  progressBar,
  reddot,
  rewardList,
  sectionTitle,
  sign,
  strip,
  tick,
  windowFrame,
} from "./VQCommon";
import { encounter } from "./VQCommon/showcase";
import { deck, placeScreen } from "./VQEquip/frames";
import { bossFacts } from "./VQExplore";
import { RewardBox } from "./VQLevelLayerView";

const PACKAGE = "VQMainBoss";
/**
 * Sizes both `m_land` of a cell and `m_c1` of the whole view, so each has pages 0 to 12 and a page
 * above 12 does not exist.
 */
const LANDS = 13;

/**
 * The lit star lies over the empty one and shows from its own position upwards. `star(2)` slices
 * [1, 2, 3] to [2, 3], so with `m_starNum` at 2 the first and second are lit and the third stays
 * empty; at 0 none is lit. The controller it names must belong to the component that holds the
 * star.
 */
const star = (position: number) =>
  stack({
    empty: sign("starEmpty", 64),
    lit: sign("star", 64).shownOn("m_starNum", ...[1, 2, 3].slice(position - 1)),
  });

/** He stands on the middle of its lower edge. */
const BossNode = component(
  PACKAGE,
  "BossNode",
  group(
    { width: 300, height: 300, opaque: true },
    {
      body: group(
        { inset: 0, pivotX: 0.5, pivotY: 1 },
        {
          glow: part("light", {
            centerX: 0,
            centerY: 0,
            width: 520,
            height: 520,
            touchable: false,
          }).shownOn("m_killed", 1),
          m_icon: holder({ x: 0, y: 0, width: 300, height: 290 }),
          m_title: labelled("plaque", "", {
            centerX: 0,
            top: 280,
            minWidth: 260,
            height: 68,
            fontSize: 34,
          }),
          starRow: row(
            { centerX: 0, top: 346 },
            {
              first: star(1),
              second: star(2),
              third: star(3),
              crown: sign("crown1", 64).shownOn("m_killed", 1),
            },
          ),
          m_new: chip("刚满星", "red", { left: -20, top: 236, height: 46 }),
        },
      ),
      m_starNum: controller(4),
      /** 1 when he is beaten at every difficulty. */
      m_killed: controller(2),
      m_appear: transition([
        { target: "body", duration: 0.3, from: { scale: 0.3, alpha: 0 }, ease: "backOut" },
      ]),
    },
  ),
);
export type BossNode = UI<typeof BossNode>;

/**
 * `m_lock` at 1 fades icon and title to half and puts the lock sign where the percentage stood.
 * The title grows to fill the row, which keeps either of the two at the right end. `m_land` drives
 * no part declared here.
 */
const LandCell = component(
  PACKAGE,
  "LandCell",
  row(
    { width: 400, height: 104, gap: 10, padding: [0, 28, 0, 18], opaque: true },
    {
      bg: part("strip", { inset: 0 }),
      m_icon: icon("", 92).on("m_lock", { 1: { alpha: 0.5 } }),
      m_title: caption("", { fontSize: 36, grow: 1, align: "left" }).on("m_lock", {
        1: { alpha: 0.5 },
      }),
      m_pec: caption("", { color: onDark.value }).shownOn("m_lock", 0),
      lock: sign("lock", 48).shownOn("m_lock", 1),
      m_red: reddot(),
      m_land: controller(LANDS),
      m_lock: controller(2),
    },
  ),
);
export type LandCell = UI<typeof LandCell>;

/**
 * `m_canTake` at 1 adds the glow and the red dot; at 2 the box fades to 0.6, and at 0 it has
 * neither. Glow and price share a middle: 130 + 110 and 170 + 70 both give 240. `m_rewardG` starts
 * hidden and comes last, so that it covers the bar and the box once the caller shows it.
 */
const BoxCell = component(
  PACKAGE,
  "BoxCell",
  group(
    { width: 320, height: 210 },
    {
      m_pro: progressBar("gold", { left: 0, top: 80, width: 190, height: 28 }),
      glow: part("light", { x: 130, y: -30, width: 220, height: 220, touchable: false }).shownOn(
        "m_canTake",
        1,
      ),
      prize: stack(
        { x: 170, y: 10 },
        {
          m_box: RewardBox.on("m_canTake", { 2: { alpha: 0.6 } }),
          dot: reddot().with({ visible: true }).shownOn("m_canTake", 1),
        },
      ),
      need: row(
        { x: 170, y: 152, width: 140, gap: 4, justify: "center" },
        { star: sign("star", 44), m_value: caption("", { fontSize: 36 }) },
      ),
      m_rewardG: stack(
        { x: 0, y: 10, width: 320, height: 140, visible: false },
        {
          m_bg: part("tip", { inset: 0 }),
          m_list: rewardList({ side: 92, gap: 6 }),
        },
      ),
      /** Not reached, to be claimed, claimed. */
      m_canTake: controller(3),
    },
  ),
);
export type BoxCell = UI<typeof BoxCell>;

/**
 * The three nodes have fixed places on a road 1080 by 2160 that stays centred on any screen; index
 * 0 is the lowest and 2 the highest. In the foot, three boxes of 320 with two gaps of 8 take 976
 * of the 1020 allowed. The list of lands does not scroll, so its width must hold both columns: 2 ×
 * 400 + 16 + 2 × 10 = 836. It lies over the rest while `m_c2` is 1 and is opaque, so taps on its
 * ground do not reach the road.
 */
export const UI_VQMainBossSelectView = component(
  PACKAGE,
  "VQMainBossSelectView",
  placeScreen("首领", "", {
    /** The road of the picture behind it. */
    road: group(
      { centerX: 0, centerY: 0, width: 1080, height: 2160 },
      {
        m_boss2: BossNode.with({ x: 250, y: 560 }),
        m_boss1: BossNode.with({ x: 630, y: 890 }),
        m_boss0: BossNode.with({ x: 200, y: 1220 }),
      },
    ),
    m_empty: strip("击败这里的首领后，可以回来再战", { centerX: 0, centerY: -60 }),
    m_btn_list: entrance("首领录", "book", undefined, { right: 30, top: 220 }),
    m_worldBossBtn: entrance("世界首领", "worldBoss", undefined, { right: 30, top: 400 }),
    m_btn_pass: entrance("大陆路引", "signpost", undefined, { left: 30, top: 220 }),
    foot: group(
      { left: 0, right: 0, bottom: 0, height: 430 },
      {
        ground: part("deck", { inset: 0, bleed: "bottom" }),
        m_boxList: list(BoxCell, { layout: "row", centerX: 0, top: 44, maxWidth: 1020, gap: 8 }),
      },
    ),
    deck: deck({
      total: row(
        { grow: 1, gap: 8, justify: "center" },
        { star: sign("star", 72), m_star: nameText("") },
      ),
      m_switchBtn: button("", { kind: "blue", sign: "swap", width: 360 }, { m_red: reddot() }),
    }),
    m_landListBg: stack(
      { centerX: 0, bottom: 180, padding: 44, opaque: true },
      {
        ground: part("plaque", { inset: 0 }),
        m_landList: list(LandCell, { columns: 2, gap: 16, width: 836, padding: 10, scroll: false }),
      },
    ).shownOn("m_c2", 1),
    m_c1: controller(LANDS),
    /** 1 while the lands are listed. */
    m_c2: controller(2),
  }),
);
export type UI_VQMainBossSelectView = UI<typeof UI_VQMainBossSelectView>;

/**
 * Its width of 924 is what the list of `UI_VQExploreBoss2View` leaves inside its padding: 936 − 2
 * × 6.
 */
export const BossHeader = component(
  PACKAGE,
  "BossHeader",
  row({ width: 924, height: 80 }, { m_txt_title: sectionTitle("") }),
);

/**
 * `m_state` is set by name. While locked, the row takes its "done" look, the face fades to 0.45
 * and a note replaces the fight button. Open and cleared both keep the button, so a beaten boss
 * can be fought again, and the card itself draws no difference between the two.
 */
export const BossCard = component(
  PACKAGE,
  "BossCard",
  listRow(
    { height: 270, follows: { m_state: { locked: "done" } } },
    {
      face: stack({
        ground: part("inset", { width: 192, height: 192 }),
        m_img_boss: icon("", 174).on("m_state", { locked: { alpha: 0.45 } }),
      }),
      words: lines({
        title: row(
          { gap: 12 },
          { m_txt_name: heading(), m_label: chip("", "red", { height: 44 }) },
        ),
        m_group_power: row(
          { gap: 16 },
          { m_txt_power: note("推荐战力 {power}"), m_txt_level: note("{stars}/3星") },
        ),
        m_list_award: rewardList({ side: 96, maxWidth: 430 }),
      }),
      m_btn_fight: button("挑战", { size: "row", width: 190 }).shownOn(
        "m_state",
        "open",
        "cleared",
      ),
      m_txt_lock: note("尚未击败").shownOn("m_state", "locked"),
      m_state: controller("locked", "open", "cleared"),
    },
  ),
);
export type BossCard = UI<typeof BossCard>;

/**
 * One list mixes two kinds of row, headers and cards, so the caller has to tell it which kind each
 * entry needs. It is virtual: rows are reused while scrolling, so every fill must set `m_state`
 * and all texts anew.
 */
export const UI_VQExploreBoss2View = component(
  PACKAGE,
  "VQExploreBoss2View",
  windowFrame(
    { title: "首领录" },
    {
      m_list: list([BossHeader, BossCard], {
        width: 936,
        grow: 1,
        padding: 6,
        gap: 14,
        virtual: true,
      }),
    },
  ),
);
export type UI_VQExploreBoss2View = UI<typeof UI_VQExploreBoss2View>;

/**
 * The first group of members is the stage with the boss's figure, the second the facts and buttons
 * below it. `bossFacts()` is spread first, so a member of the same name added after it would
 * replace the shared one. The countdown is only a text with a `{seconds}` slot; the caller runs
 * the timer.
 */
export const UI_VQExploreTriggeredBossView = component(
  PACKAGE,
  "VQExploreTriggeredBossView",
  encounter(
    "广场首领",
    { m_spine: holder({ width: 520, height: 520 }) },
    {
      ...bossFacts(),
      m_list_reward: rewardList({ side: 132, maxWidth: 860 }),
      foot: buttonRow({
        m_close: button("再准备一下", { kind: "secondary", size: "pair" }),
        m_btn_start: button("挑战", { size: "pair" }),
      }),
      m_btn_autoStart: tick("自动挑战", { dark: true }),
      m_lab_count: bodyOnDark("{seconds}秒后自动开战", { color: onDark.value }),
    },
  ),
);
export type UI_VQExploreTriggeredBossView = UI<typeof UI_VQExploreTriggeredBossView>;

/**
 * `m_state` picks one of three signs, while `m_chosen` is independent and only adds the ring. The
 * ring reaches 7 beyond the row on each side and comes before the plaque, so that just its rim is
 * seen. The component itself is a `UIButton`, so the whole cell takes the tap.
 */
const Difficulty = component(
  PACKAGE,
  "Difficulty",
  row(
    { width: 268, height: 104, gap: 8, justify: "center" },
    {
      ring: shape(colours.gold[0], { inset: -7, radius: 34 }).shownOn("m_chosen", 1),
      bg: part("plaque", { inset: 0 }),
      won: sign("star", 56).shownOn("m_state", "won"),
      open: sign("starEmpty", 56).shownOn("m_state", "open"),
      locked: sign("lock", 52).shownOn("m_state", "locked"),
      m_title: caption("", { fontSize: 40 }).on("m_state", { locked: { alpha: 0.5 } }),
      m_state: controller("locked", "open", "won"),
      m_chosen: controller(2),
    },
  ),
  UIButton,
);

/**
 * Differs from `UI_VQExploreTriggeredBossView` in its row of difficulties and the extra reward
 * beside the figure, and it has no tick for automatic fights. The row does not scroll: three cells
 * of 268 with gaps of 24 need 852.
 */
export const UI_VQExploreTriggeredBossLeaderView = component(
  PACKAGE,
  "VQExploreTriggeredBossLeaderView",
  encounter(
    "首领挑战",
    {
      m_spine: holder({ width: 520, height: 520 }),
      m_showcase: column(
        { right: 50, bottom: 10, gap: 4 },
        { m_img_reward: icon("", 140), words: noteOnDark("本幕法宝") },
      ),
    },
    {
      ...bossFacts(),
      m_list_diff: list(Difficulty, { layout: "row", gap: 24, scroll: false }),
      m_list_reward: rewardList({ side: 132, maxWidth: 860 }),
      foot: buttonRow({
        m_close: button("再准备一下", { kind: "secondary", size: "pair" }),
        m_btn_start: button("挑战", { size: "pair" }),
      }),
      m_lab_count: bodyOnDark("{seconds}秒后自动开战"),
    },
  ),
);
export type UI_VQExploreTriggeredBossLeaderView = UI<typeof UI_VQExploreTriggeredBossLeaderView>;

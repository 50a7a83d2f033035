/** The main levels and the lands' towers. */
import {
  column,
  component,
  controller,
  group,
  holder,
  list,
  loader,
  row,
  shape,
  stack,
  transition,
  type UI,
  UIButton,
} from "../../../engine";
import {
  button,
  caption,
  chip,
  colours,
  dialogFrame,
  entrance,
  ground,
  heading,
  icon,
  labelled,
  nameText,
  note,
  noteOnDark,
  bodyOnDark,
  onDark,
  paragraph,
  part,
  progressBar,
  reddot,
  rewardList,
  screen,
  sign,
  tick,
} from "./VQCommon";
import { deck, deckTabs, placeScreen } from "./VQEquip/frames";

const PACKAGE = "VQLevelLayerView";
/** The controls, and the window's tabs below them. */
const FOOT_HEIGHT = 540;

/** A box to tap, with what stands under it. */
export const RewardBox = component(
  PACKAGE,
  "RewardBox",
  stack(
    { width: 140, height: 140 },
    {
      m_icon: icon("", 140),
      m_title: caption("", { centerX: 0, top: 132 }),
    },
  ),
  UIButton,
);

/**
 * Fills its rung, with the box low on the right and the panel above it. The panel has no `shownOn`
 * here, because the controller that opens it, `m_c1`, belongs to the rung and not to this
 * component; the rung's setup sets its visibility instead. The box is 140 wide and high, so it
 * spans 760 to 900 across and 250 to 390 down, inside the 1080 by 440 rung.
 */
const RungReward = component(
  PACKAGE,
  "RungReward",
  group(
    { inset: 0 },
    {
      m_btn_box: RewardBox.with({ x: 760, y: 250 }),
      m_bg: ground(
        "storyBox",
        { right: 60, top: 20, minWidth: 400, padding: [20, 32], gap: 8, opaque: true },
        {
          title: heading("额外奖励", { fontSize: 34 }),
          m_list: rewardList(),
        },
      ),
    },
  ),
);

/**
 * `m_state` chooses the chip: `ahead` and `current` show `m_need`, `cleared` shows `passed`, so
 * the two are never seen together. `m_c1` is separate from it, so the reward panel can be open in
 * each of the three states. The two figures stand side by side, 165 to 395 and 425 to 655, which
 * leaves 30 between them and keeps both clear of the reward box at 760.
 */
const Rung = component(
  PACKAGE,
  "Rung",
  group(
    { width: 1080, height: 440 },
    {
      m_ground: loader("", { inset: 0, fill: "stretch" }),
      m_title: labelled("plaque", "", {
        centerX: 0,
        top: 14,
        minWidth: 320,
        height: 76,
        fontSize: 36,
      }),
      m_hero: holder({ x: 165, y: 135, width: 230, height: 250 }),
      m_foe: holder({ x: 425, y: 135, width: 230, height: 250 }),
      passed: chip("已通关", "jade", { centerX: 0, top: 260, height: 56 }).shownOn(
        "m_state",
        "cleared",
      ),
      m_need: chip("", "dark", { centerX: 0, top: 388, height: 48 }).shownOn(
        "m_state",
        "ahead",
        "current",
      ),
      m_reward: RungReward,
      m_state: controller("ahead", "current", "cleared"),
      /** 1 while its reward panel is open. */
      m_c1: controller(2),
    },
  ),
).setup(({ m_c1, m_reward }) => {
  // Carries the page over to a child of another component. Page 1 alone shows the panel; page 0
  // hides it.
  const show = () => (m_reward.m_bg.visible = m_c1.selectedIndex === 1);
  // Registers `show` for later changes of the page. The direct call after it is needed as well: it
  // applies the starting page, without which the panel would stay visible until the first change.
  m_c1.addLook(show);
  show();
});
export type Rung = UI<typeof Rung>;

/**
 * Makes one full screen per call; name and title are all that differ. `FOOT_HEIGHT` is both the
 * foot's height and the list's distance from the bottom, so the lowest rung ends exactly where the
 * foot begins. On a screen 2160 high the list gets 2160 - 170 - 540 = 1450, a little over three
 * rungs of 440. The red dots lie beside their buttons in a stack, so code reaches them as fields
 * of the screen. The shade appends an alpha of 66 to the colour, about 40 percent, which needs
 * `colours.ink` to be six hex digits.
 */
const ladder = (name: string, title: string) =>
  component(
    PACKAGE,
    name,
    placeScreen(title, "", {
      shade: shape(`${colours.ink}66`, { inset: 0, touchable: false }),
      // The last storeys fill no screen, and stand on the ground.
      m_list: list(Rung, {
        centerX: 0,
        width: 1080,
        top: 170,
        bottom: FOOT_HEIGHT,
        justify: "end",
      }),
      foot: group(
        { left: 0, right: 0, bottom: 0, height: FOOT_HEIGHT },
        {
          ground: part("deck", { inset: 0, bleed: "bottom" }),
          powers: row(
            { centerX: 0, top: 44, gap: 48 },
            {
              m_need: bodyOnDark("推荐战力 {power}"),
              m_own: bodyOnDark("我的战力 {power}"),
              m_left: noteOnDark("今日剩{count}次"),
            },
          ),
          reward: stack(
            { centerX: -390, top: 120 },
            { m_btn_reward: RewardBox, m_rewardRed: reddot() },
          ),
          fight: stack(
            { centerX: 0, top: 116 },
            {
              m_btn_challenge: button("挑战", { size: "main" }),
              m_fightRed: reddot(),
            },
          ),
          m_btn_auto: tick("开启自动挑战", { dark: true, centerX: 0, top: 284 }),
          m_btn_hangUp: entrance("通缉挂机", "hourglass", 124, { centerX: 390, top: 128 }),
        },
      ),
    }),
  );

export const UI_VQLevelView = ladder("VQLevelView", "主线关");
export const UI_VQLevelNewView = ladder("VQLevelNewView", "主线塔");
/**
 * Taken from the first screen but right for both, since `ladder` gives them the same children. A
 * child added to one of them alone would break that.
 */
export type UI_Ladder = UI<typeof UI_VQLevelView>;

/**
 * `m_loadPos` is an empty, full-size group for the chosen page. It comes before the deck, so the
 * tabs stay on top of whatever is put into it.
 */
export const UI_VQLevelMainView = component(
  PACKAGE,
  "VQLevelMainView",
  screen({
    m_loadPos: group({ inset: 0 }, {}),
    deck: deck({
      tabs: deckTabs("m_tab", { m_tab_tower: "主线塔", m_tab_level: "主线关" }),
    }),
  }),
);
export type UI_VQLevelMainView = UI<typeof UI_VQLevelMainView>;

/**
 * The goal and the steps hold slots for code to fill; with `count` 3 the last line reads 还差3关.
 */
export const UI_LevelRewardPreview = component(
  PACKAGE,
  "LevelRewardPreview",
  dialogFrame(
    { title: "奖励预览" },
    {
      m_box: icon("", 200),
      m_goal: paragraph("通关 {name} 后可领取", { align: "center" }),
      m_list: rewardList({ side: 144, maxWidth: 820 }),
      m_steps: note("还差{count}关"),
    },
  ),
);
export type UI_LevelRewardPreview = UI<typeof UI_LevelRewardPreview>;

/**
 * Both numbers are slots: `layer` 12 and `all` 30 give 12/30层. As a component of its own it is
 * reached as `m_pro`, with the text inside it as `m_txt_pro`.
 */
const LandProgress = component(
  PACKAGE,
  "LandProgress",
  row({ gap: 8 }, { m_txt_pro: caption("{layer}/{all}层", { fontSize: 36 }) }),
);

/** `m_ctr_state` is the tower's state. */
const LandItem = component(
  PACKAGE,
  "LandItem",
  group(
    { width: 980, height: 340, opaque: true },
    {
      card: group(
        { inset: 0 },
        {
          frame: part("plaque", { inset: 0 }),
          view: group(
            { inset: 22, clipped: true },
            {
              m_img_bg: loader("", { inset: 0, fill: "stretch" }),
              shade: shape(`${colours.ink}80`, { inset: 0 }),
            },
          ),
          m_img_bg_min: loader("dynamic/ui/pagoda.png", {
            left: 56,
            bottom: 26,
            width: 200,
            height: 284,
          }).on("m_ctr_state", { 2: { alpha: 0.5 } }),
          dusk: shape(`${colours.ink}99`, { inset: 22 }).shownOn("m_ctr_state", 2, 3),
          words: column(
            { left: 300, centerY: 0, gap: 14, align: "start" },
            {
              m_txt_titel1: nameText("", { fontSize: 60 }),
              m_txt_title2: caption("", { fontSize: 34, color: onDark.value, maxWidth: 600 }),
              way: row(
                { gap: 16 },
                { m_pro_jd: progressBar("gold", { width: 380, height: 28 }), m_pro: LandProgress },
              ).shownOn("m_ctr_state", 0, 1, 4),
            },
          ),
          lock: sign("lock", 96, { right: 64, top: 56 }).shownOn("m_ctr_state", 2, 3),
          now: chip("挑战中", "red", { right: 44, top: 44, height: 52 }).shownOn(
            "m_ctr_state",
            0,
            1,
          ),
          done: chip("已通关", "jade", { right: 44, top: 44, height: 52 }).shownOn(
            "m_ctr_state",
            4,
          ),
          m_red: reddot(),
        },
      ),
      m_ctr_state: controller(5),
      m_t0: transition([
        { target: "card", duration: 0.26, from: { alpha: 0, offsetX: 90 }, ease: "cubicOut" },
      ]),
    },
  ),
);
/**
 * What each page of `m_ctr_state` does to the card: 0 and 1 show the red chip and the progress; 2
 * and 3 darken the card, show the lock and hide the progress; 2 also fades the tower's picture to
 * half; 4 shows the jade chip and keeps the progress. `m_red` depends on none of them and has to
 * be set apart. `m_t0` slides `card` and not the item itself, so the item's place in the list
 * stays as the list set it.
 */
export type LandItem = UI<typeof LandItem>;

/**
 * The panel is 1020 wide, which is the item's 980 plus the list's padding of 20 on both sides. The
 * list is virtual and reuses its items while scrolling, so the code that fills one must set all
 * that can differ, the state page and the red dot included, or the values of another land stay on
 * it.
 */
export const UI_VQLevelLayerView = component(
  PACKAGE,
  "VQLevelLayerView",
  placeScreen("主线塔", "dynamic/ui/uibg/pagoda-sky.png", {
    m_panel: stack(
      { centerX: 0, width: 1020, top: 180, bottom: 170 },
      {
        m_list: list(LandItem, { inset: 0, padding: 20, gap: 22, virtual: true }),
      },
    ),
    deck: deck({ hint: bodyOnDark("每片大陆一座塔，一层一层来", { grow: 1 }) }),
  }),
);
export type UI_VQLevelLayerView = UI<typeof UI_VQLevelLayerView>;

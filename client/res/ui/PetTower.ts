/*
 * Lays out the pet tower: the main view with its three tabbed pages, and the screens for deploying
 * pets, fighting, picking a treasure and claiming first-clear rewards. Small cells come first and
 * are then repeated by lists or placed by hand in the screens. What a cell looks like in each
 * state hangs on its controller `m_c1`, so the code that fills a cell sets a page number instead
 * of showing and hiding parts one by one. Two row helpers and one description box are shared
 * between screens to keep them alike.
 */
import {
  column,
  type Common,
  component,
  controller,
  group,
  holder,
  itemURL,
  list,
  loader,
  row,
  stack,
  transition,
  type UI,
  UIButton,
} from "../../../engine";
import {
  banner,
  body,
  button,
  buttonRow,
  caption,
  chip,
  chosenName,
  dim,
  entrance,
  ground,
  heading,
  headingOnDark,
  icon,
  inset,
  labelled,
  lines,
  nameText,
  note,
  noteOnDark,
  numberText,
  onDark,
  pageSheet,
  pageTitle,
  paragraphOnDark,
  part,
  progressBar,
  rankList,
  reddot,
  rewardList,
  roundButton,
  screen,
  sign,
  strip,
  windowFrame,
  onPaper,
} from "./VQCommon";
import { claimRow } from "./VQCommon/rewardRows";
import { deck, deckTabs, goodsGrid, placeScreen, sheetOverDeck } from "./VQEquip/frames";
import { petIcon } from "./VQPet";

const PACKAGE = "PetTower";
export const SKY_URL = "dynamic/ui/uibg/bg_petTower3.png";
/**
 * Height of a storey in the climbing list and of the gate picture on the shop page, so both are
 * drawn to the same measure.
 */
export const STOREY_HEIGHT = 440;
/** Lineup, treasures and tabs. */
const FOOT_HEIGHT = 640;

/**
 * Address of a picture in the tower's own art package: `towerArt("gate")` asks `itemURL` for
 * `gate` in `PetTowerRes`.
 */
export const towerArt = (name: string): string => itemURL("PetTowerRes", name);

/**
 * The button begins at 226 and so laps over the lowest 24 of the 250 high holder, in front of the
 * figure's feet. `m_t0` is a hop: 36 up in 0.12 and down again by 0.24; it moves the holder alone,
 * so kind and button stay still.
 */
const WayCell = component(
  PACKAGE,
  "WayCell",
  group(
    { width: 230, height: 300, opaque: true },
    {
      /** The monster, or the hero who has come this way. */
      m_pos: holder({ x: 0, y: 0, width: 230, height: 250 }),
      m_kind: chip("", "dark", { centerX: 0, top: 2, height: 44, touchable: false }),
      m_btn_fight: button("挑战", { size: "row", width: 200, height: 84, centerX: 0, top: 226 }),
      m_t0: transition([
        { target: "m_pos", duration: 0.12, to: { offsetY: -36 }, ease: "cubicOut" },
        { target: "m_pos", at: 0.12, duration: 0.12, to: { offsetY: 0 } },
      ]),
    },
  ),
);
export type WayCell = UI<typeof WayCell>;

/**
 * Built on `UIButton`, so the whole 124 square is pressed, with the red dot laid over the icon.
 */
const Chest = component(
  PACKAGE,
  "Chest",
  stack({ width: 124, height: 124 }, { m_icon: icon("", 124), m_red: reddot("dot", 24) }),
  UIButton,
);

/**
 * The three ways are 230 wide and 260 apart, which leaves 30 between them; they run from 165 to
 * 915 and so stand in the middle of the 1080. The label ends at 90 and the bar at 94 + 28 = 122,
 * both above the cells, which begin at 135. The background has no address yet and is stretched
 * over whatever storey it is given.
 */
const StoreyItem = component(
  PACKAGE,
  "StoreyItem",
  group(
    { width: 1080, height: STOREY_HEIGHT },
    {
      m_img_layer: loader("", { inset: 0, fill: "stretch" }),
      m_treasure: chip("宝物", "gold", { left: 200, top: 30, height: 46 }),
      m_box_cell0: WayCell.with({ x: 165, y: 135 }),
      m_box_cell1: WayCell.with({ x: 425, y: 135 }),
      m_box_cell2: WayCell.with({ x: 685, y: 135 }),
      /** Over a tall boss. */
      m_lab_layer: labelled("plaque", "", {
        centerX: 0,
        top: 14,
        minWidth: 320,
        height: 76,
        fontSize: 36,
      }),
      m_bar: progressBar("cinnabar", { centerX: 0, top: 94, width: 360, height: 28 }),
      m_box_reward: stack({ right: 14, top: 286 }, { img_box: Chest }),
    },
  ),
);
export type StoreyItem = UI<typeof StoreyItem>;

/**
 * `m_c1` is 0 for an empty place and 1 for a pet. The ground plate belongs to neither branch, so
 * it stays in both. The holder's pivot is at its lower edge, so while `m_t0` drops the pet from 90
 * above and stretched by 1.15, the feet remain the fixed point. `m_fallen` covers 192 to 238 and
 * hides the bar at 208 to 232; it starts hidden and has no page of its own, so it must be switched
 * by hand.
 */
const LineupCell = component(
  PACKAGE,
  "LineupCell",
  group(
    { width: 208, height: 280, opaque: true },
    {
      m_bg: loader(itemURL("VQPet", "formationBg0"), {
        centerX: 0,
        top: 148,
        width: 180,
        height: 76,
      }),
      empty: sign("pets", 84, { centerX: 0, top: 80, alpha: 0.35 }).shownOn("m_c1", 0),
      filled: group(
        { inset: 0 },
        {
          m_pos: holder({ x: 0, y: 0, width: 208, height: 182, pivotX: 0.5, pivotY: 1 }),
          m_bar: progressBar("jade", { centerX: 0, top: 208, width: 164, height: 24 }),
          /** Over the empty bar: the face stays to be seen. */
          m_fallen: chip("阵亡", "red", { centerX: 0, top: 192, height: 46, visible: false }),
          m_lab_power: numberText("", { centerX: 0, top: 236, maxWidth: 204 }),
        },
      ).shownOn("m_c1", 1),
      m_c1: controller(2),
      m_t0: transition([
        { target: "m_pos", duration: 0.3, from: { offsetY: -90, scaleY: 1.15 }, ease: "backOut" },
      ]),
    },
  ),
);
export type LineupCell = UI<typeof LineupCell>;

/**
 * The same cells serve the climbing page and the deploy screen. The options are spread last, so a
 * caller can override the layout and the switched-off scrolling as well as the place.
 */
const lineupRow = (options: Common) =>
  list(LineupCell, { layout: "row", scroll: false, ...options });

/**
 * The card is listed for pages 1 and 2, and page 2 merely lifts it by 8; a further page would need
 * to be added to `shownOn`, or the card would vanish on it. The name is 108 wide on a card of 100
 * and sticks out 4 on either side.
 */
const BuffCell = component(
  PACKAGE,
  "BuffCell",
  group(
    { width: 100, height: 140, opaque: true },
    {
      empty: loader(towerArt("treasureBgY1"), { inset: 0, alpha: 0.16 }).shownOn("m_c1", 0),
      card: group(
        { inset: 0 },
        {
          m_bg: loader("", { inset: 0 }),
          m_icon: icon("", 68, { centerX: 0, top: 20 }),
          m_name: loader("", { centerX: 0, bottom: 6, width: 108, height: 46 }),
          m_lab_count: numberText("", { right: 0, top: -4 }),
        },
      )
        .shownOn("m_c1", 1, 2)
        .on("m_c1", { 2: { offsetY: -8 } }),
      /** Empty, held, held and being looked at. */
      m_c1: controller(3),
    },
  ),
);
export type BuffCell = UI<typeof BuffCell>;

/**
 * The gap of 8 is just what two neighbouring names need, since each sticks out 4, and the upper
 * padding of 10 takes up the lift of 8 of a card being looked at. The caller decides the width: it
 * grows in the foot and is 1000 in the treasure screen.
 */
const buffRow = (options: Common) =>
  list(BuffCell, { layout: "row", gap: 8, padding: [10, 4], ...options });

/** On paper, for it lies over the cards' names, and in one line: the tabs begin right below them. */
const treasureDesc = (options: Common) =>
  ground(
    "storyBox",
    { height: 72, padding: [0, 36], justify: "center", visible: false, opaque: true, ...options },
    { m_lab_treasureDesc: body("", { fontSize: 32 }) },
  );

/**
 * The storeys end where the foot begins, since list and foot share `FOOT_HEIGHT`. Within the foot,
 * `m_box_treasure` at 304 and `start` at 324 take up the same band, so showing both at once would
 * lay one over the other. The two boxes at the end start hidden at 0, 0 and must be placed before
 * they are shown; coming last, they lie over list and foot.
 */
export const UI_VQPetTowerContent1 = component(
  PACKAGE,
  "VQPetTowerContent1",
  group(
    { inset: 0 },
    {
      m_list_layer: list(StoreyItem, {
        centerX: 0,
        width: 1080,
        top: 170,
        bottom: FOOT_HEIGHT,
        virtual: true,
      }),
      m_lab_desc1: caption("", {
        left: 272,
        top: 98,
        markup: true,
        color: onDark.value,
        touchable: false,
      }),
      m_btn_reward: entrance("首通", "giftPack", undefined, { left: 16, top: 240 }),
      foot: group(
        { left: 0, right: 0, bottom: 0, height: FOOT_HEIGHT },
        {
          ground: part("deck", { inset: 0, bleed: "bottom" }),
          m_list_pet: lineupRow({ centerX: 0, top: 24 }),
          m_box_treasure: row(
            { left: 24, right: 24, top: 304, gap: 20 },
            {
              m_btn_treasure: entrance("宝物", "cards", 96, { margin: [0, 0, 36, 0] }),
              m_list_buff: buffRow({ grow: 1 }),
            },
          ),
          start: buttonRow(
            {
              m_box_setting: button("布阵", { kind: "blue" }),
              m_box_battle: button("开始爬塔"),
            },
            { centerX: 0, top: 324, fillX: false, width: 1080 },
          ),
        },
      ),
      m_box_treasureDesc: treasureDesc({ x: 0, y: 0 }),
      m_box_reward: ground(
        "storyBox",
        { x: 0, y: 0, minWidth: 420, padding: [24, 32], gap: 8, visible: false, opaque: true },
        { title: heading("首通奖励", { fontSize: 34 }), m_list_reward: rewardList() },
      ),
    },
  ),
);
export type UI_VQPetTowerContent1 = UI<typeof UI_VQPetTowerContent1>;

/**
 * Its content is pushed to the lower end, so names and scores stay level even if the icon above
 * takes up less room. `chosenName` is spread first, which lets the width and margin given here win
 * over it.
 */
const Podium = component(
  PACKAGE,
  "Podium",
  column(
    { width: 320, height: 420, justify: "end" },
    {
      m_icon: icon("", 84),
      m_pos: holder({ width: 240, height: 230 }),
      m_title: caption("", { ...chosenName, maxWidth: 300, margin: [16, 0, 4, 0] }),
      m_score: chip("", "gold", { height: 46 }),
    },
  ),
);

/**
 * The second and third stand 340 to either side and 70 lower than the first. At 320 wide that
 * leaves 20 between neighbours, and their lower edge at 240 + 420 = 660 keeps clear of the sheet
 * at 690.
 */
export const UI_VQPetTowerContent2 = component(
  PACKAGE,
  "VQPetTowerContent2",
  group(
    { inset: 0 },
    {
      m_first: Podium.with({ centerX: 0, top: 170 }),
      m_second: Podium.with({ centerX: -340, top: 240 }),
      m_third: Podium.with({ centerX: 340, top: 240 }),
      sheet: sheetOverDeck(
        { top: 690, height: undefined },
        {
          pay: row(
            { fillX: true, gap: 20, padding: [0, 6] },
            {
              words: note("每周一按名次寄奖励", { grow: 1 }),
              m_btn_reward: button("榜单奖励", { kind: "secondary", size: "row" }),
            },
          ),
          m_ranks: rankList({ scoreTitle: "本周层数" }),
        },
      ),
    },
  ),
);
export type UI_VQPetTowerContent2 = UI<typeof UI_VQPetTowerContent2>;

/**
 * The gate reaches from 190 to 630 and the sheet begins at 610, so the sheet, drawn later, covers
 * the picture's lowest 20 and no gap shows between them.
 */
export const UI_VQPetTowerContent3 = component(
  PACKAGE,
  "VQPetTowerContent3",
  group(
    { inset: 0 },
    {
      gate: loader(towerArt("gate"), { centerX: 0, top: 190, width: 1080, height: STOREY_HEIGHT }),
      sheet: sheetOverDeck({ top: 610, height: undefined }, { m_list: goodsGrid() }),
    },
  ),
);
export type UI_VQPetTowerContent3 = UI<typeof UI_VQPetTowerContent3>;

/**
 * The tabs turn `m_c1`, and the pages are tied to it by number, so the order of the tabs must stay
 * that of the contents: climbing 0, ranking 1, shop 2. The help button belongs to page 0 and goes
 * away with it.
 */
export const UI_VQPetTowerView = component(
  PACKAGE,
  "VQPetTowerView",
  placeScreen("灵兽塔", SKY_URL, {
    m_content1: UI_VQPetTowerContent1.shownOn("m_c1", 0),
    m_content2: UI_VQPetTowerContent2.shownOn("m_c1", 1),
    m_content3: UI_VQPetTowerContent3.shownOn("m_c1", 2),
    m_btn_help: roundButton("info", 84, { right: 30, top: 190 }).shownOn("m_c1", 0),
    deck: deck({
      tabs: deckTabs("m_c1", { m_tab0: "爬塔", m_tab1: "排行", m_tab2: "商店" }),
    }),
  }),
);
export type UI_VQPetTowerView = UI<typeof UI_VQPetTowerView>;

/**
 * The lineup on top uses the same row as the climbing page; the bag below takes the room that hint
 * and foot leave. Its five columns share 930 less two paddings of 16 and four gaps of 24, which is
 * about 160 for an icon. The hint tells the player two rules: wounds are carried to the next
 * storey, and the lineup is fixed for the day once the climb begins.
 */
export const UI_VQPetTowerDeploy = component(
  PACKAGE,
  "VQPetTowerDeploy",
  screen({
    m_img_mask: loader("dynamic/ui/uibg/bg_petTower1.png", { inset: 0, fill: "cover" }),
    title: pageTitle("上阵灵兽", { left: 36, top: 78, touchable: false }),
    m_list_pet: lineupRow({ centerX: 0, centerY: -370 }),
    sheet: pageSheet(
      { height: 1260 },
      {
        hint: note("伤势会带到下一层；开始爬塔后，今天就不能换阵了", {
          fontSize: 36,
          color: onPaper.main,
        }),
        m_listBag: list(petIcon(), {
          width: 930,
          grow: 1,
          columns: 5,
          gap: 24,
          padding: 16,
          virtual: true,
        }),
        foot: buttonRow(
          {
            m_btn_back: roundButton("back"),
            m_puton: button("一键上阵", { kind: "secondary", size: "pair" }),
            m_sure: button("出战", { size: "pair" }),
          },
          { justify: "between", gap: 0 },
        ),
      },
    ),
  }),
);
export type UI_VQPetTowerDeploy = UI<typeof UI_VQPetTowerDeploy>;

/**
 * Holder and bar form one column, so a foe's health stays under its own figure however many stand
 * in the row.
 */
const Foe = component(
  PACKAGE,
  "Foe",
  column(
    { width: 170, gap: 10 },
    {
      m_pos: holder({ width: 170, height: 220 }),
      m_bar: progressBar("cinnabar", { width: 140, height: 24 }),
    },
  ),
);

/**
 * Page 1 of `m_c1` marks a fallen pet in two ways at once: the icon fades to 0.45 and the chip
 * appears. The chip is placed by `top` and lies across the bar, which begins at 152 + 8 = 160
 * under an icon 152 high.
 */
const FighterCell = component(
  PACKAGE,
  "FighterCell",
  column(
    { gap: 8, opaque: true },
    {
      m_pet: petIcon(152).on("m_c1", { 1: { alpha: 0.45 } }),
      m_bar: progressBar("jade", { width: 148, height: 24, keepRoom: true }),
      fallen: chip("阵亡", "red", { centerX: 0, top: 149, height: 46 }).shownOn("m_c1", 1),
      m_c1: controller(2),
    },
  ),
);
export type FighterCell = UI<typeof FighterCell>;

/**
 * The title, the picture and the saying start empty and are filled for the storey being looked at;
 * `{power}` in the recommended strength is a slot to be filled in. The picture is 376 high in a
 * stage of 400, and the foes stand 28 above the stage's foot. The arrows stick out 20 on either
 * side so that they cover less of the foes. The player's own pets take whatever height the fixed
 * parts leave of the 1420.
 */
export const UI_VQPetTowerFight = component(
  PACKAGE,
  "VQPetTowerFight",
  windowFrame(
    { title: "", height: 1420, gap: 20 },
    {
      stage: stack(
        { width: 924, height: 400 },
        {
          m_img_layer: loader("", { width: 924, height: 376 }),
          m_list_foe: list(Foe, {
            layout: "row",
            scroll: false,
            centerX: 0,
            bottom: 28,
            touchable: false,
          }),
          m_kind: strip("", { centerX: 0, top: 24 }),
          m_btn_left: roundButton("back", 96, { left: -20, centerY: 40 }),
          m_btn_right: roundButton("next", 96, { right: -20, centerY: 40 }),
        },
      ),
      m_saying: note(),
      facts: inset(
        { layout: "row", padding: [16, 32] },
        {
          words: lines({ title: heading("通关奖励"), m_power: note("推荐战力 {power}") }),
          m_rewards: rewardList(),
        },
      ),
      own: column(
        { grow: 1, gap: 16, justify: "center" },
        {
          title: heading("我的灵兽"),
          m_list_pet: list(FighterCell, { layout: "row", gap: 28, scroll: false }),
          hint: note("点一只灵兽，让它站在最前面打头阵"),
        },
      ),
      m_btn_fight: button("开战", { size: "main" }),
    },
  ),
);
export type UI_VQPetTowerFight = UI<typeof UI_VQPetTowerFight>;

/**
 * The description has a fixed height of 200, so the buttons of the three offers stay on one line
 * however long their words are.
 */
const Offer = component(
  PACKAGE,
  "Offer",
  column(
    { width: 330, gap: 20 },
    {
      card: stack(
        { width: 330, height: 462 },
        {
          m_bg: loader("", { inset: 0 }),
          m_icon: icon("", 180, { centerX: 0, top: 96 }),
          m_title: nameText("", { centerX: 0, bottom: 56, maxWidth: 280 }),
        },
      ),
      m_desc: paragraphOnDark("", { height: 200, fontSize: 32, align: "center" }),
      m_btn_sure: button("选择", { size: "row" }),
    },
  ),
);
export type Offer = UI<typeof Offer>;

/**
 * The order of members matters here. `m_img_black` comes after the offers and the cancel button
 * and darkens them on page 1, but before `held`, so the treasures already held stay bright and in
 * front. Count and description share the spot at 340 and take turns by `m_c1`. The description is
 * passed `visible: true` because the helper hides it by default, and the page alone should decide.
 * Three offers of 330 with two gaps of 20 make 1030, which fits the 1080.
 */
export const UI_VQPetTowerTreasure = component(
  PACKAGE,
  "VQPetTowerTreasure",
  screen({
    m_img_mask: dim(0.94),
    light: part("light", {
      centerX: 0,
      centerY: -260,
      width: 1300,
      height: 1000,
      alpha: 0.4,
      touchable: false,
    }),
    banner: banner("挑选宝物", "reward", { left: 0, right: 0, centerY: -720, touchable: false }),
    offers: row(
      { centerX: 0, centerY: -140, gap: 20, opaque: true },
      { m_box_buff0: Offer, m_box_buff1: Offer, m_box_buff2: Offer },
    ),
    m_lab_count: headingOnDark("", { centerX: 0, centerY: 340 }).shownOn("m_c1", 0),
    m_btn_cancel: button("都不要", { kind: "blue", centerX: 0, centerY: 820 }),
    m_img_black: dim(0.5).shownOn("m_c1", 1),
    held: column(
      { centerX: 0, centerY: 560, gap: 8 },
      { title: noteOnDark("已有宝物"), m_list_buff: buffRow({ width: 1000 }) },
    ),
    m_box_treasureDesc: treasureDesc({
      centerX: 0,
      centerY: 340,
      visible: true,
      touchable: false,
    }).shownOn("m_c1", 1),
    /** 1 while a held treasure is looked at. */
    m_c1: controller(2),
  }),
);
export type UI_VQPetTowerTreasure = UI<typeof UI_VQPetTowerTreasure>;

/**
 * The shared claim row, asked for four shown rewards and given a heading as its own title member.
 */
const RewardRow = component(PACKAGE, "RewardRow", claimRow({ shown: 4 }, { m_title: heading() }));

/**
 * The list takes the height that the note and the button leave and is virtual, so a row may be
 * used again for another entry: whoever fills it must set every member anew, not just those that
 * differ.
 */
export const UI_VQPetTowerReward = component(
  PACKAGE,
  "VQPetTowerReward",
  windowFrame(
    { title: "首通奖励", height: 1560 },
    {
      m_list: list(RewardRow, { width: 936, grow: 1, padding: 6, gap: 14, virtual: true }),
      m_best: note(),
      m_btn_all: button("一键领取", { size: "pair" }),
    },
  ),
);
export type UI_VQPetTowerReward = UI<typeof UI_VQPetTowerReward>;

/** The guild's wonders: their square, what stands over the map, and the windows around the carts. */
import {
  column,
  component,
  controller,
  group,
  holder,
  list,
  row,
  stack,
  transition,
  type UI,
  UIButton,
} from "../../../engine";
import {
  body,
  bodyOnDark,
  button,
  buttonRow,
  caption,
  chip,
  chosen,
  chosenName,
  countdown,
  dialogFrame,
  dim,
  entrance,
  ground,
  growthLine,
  heading,
  headingOnDark,
  icon,
  inset,
  lines,
  listRow,
  nameText,
  note,
  onDark,
  paragraph,
  paragraphOnDark,
  part,
  playerHead,
  priceButton,
  progressBar,
  rankList,
  rankPlace,
  reddot,
  rewardList,
  roundButton,
  screen,
  sectionTitle,
  sign,
  tabs,
  tipFrame,
  titleText,
  windowFrame,
  countedRows,
} from "./VQCommon";
import { celebration } from "./VQCommon/showcase";
import { deck, sheetOverDeck, standScreen } from "./VQEquip/frames";
import { stage } from "./VQMain/idleWindows";

/**
 * Shared by all the components below, the small list items as well as the whole screens, so an
 * item is found under the same package as the window that lists it.
 */
const PACKAGE = "VQGuildWonder";

/** A skill of a wonder. */
export const WonderSkillItem = component(
  PACKAGE,
  "WonderSkillItem",
  group(
    { width: 210, height: 196, opaque: true },
    {
      ground: part("medal", { centerX: 0, top: 0, width: 148, height: 148 }).on("m_c1", {
        0: { state: "disabled" },
      }),
      m_icon: icon("", 100, { centerX: 0, top: 24 }).on("m_c1", { 0: { alpha: 0.4 } }),
      lock: sign("lock", 54, { centerX: 0, top: 48 }).shownOn("m_c1", 0),
      m_lab_level: caption("", { centerX: 0, bottom: 0 }),
      m_red: reddot().with({ right: 30, top: 0 }),
      /** 1 once the wonder has its level. */
      m_c1: controller(2),
    },
  ),
  UIButton,
);
/**
 * The type of one entry of m_list_skill. Its m_c1 drives three things at once: page 0 disables the
 * medal, fades the icon to 0.4 and shows the lock, so code that opens a skill has only the page to
 * change.
 */
export type WonderSkillItem = UI<typeof WonderSkillItem>;

/** With a name of two lines. */
const BUILDER_HEIGHT = 284;

/** A place at a wonder, with a member's cart or free. */
export const WonderBuilderItem = component(
  PACKAGE,
  "WonderBuilderItem",
  stack(
    { width: 196, height: BUILDER_HEIGHT },
    {
      taken: column(
        { gap: 4, centerX: 0, top: 8 },
        {
          m_head: playerHead(112),
          m_lab_name: note("", {
            maxWidth: 184,
            ...chosenName,
            align: "center",
            fontSize: 30,
            margin: [12, 0, 0, 0],
          }),
          m_progress: progressBar("gold", { width: 164, height: 24 }),
          m_lab_time: note("", { fontSize: 30 }),
        },
      ).shownOn("m_c1", 1),
      free: column(
        { gap: 14, centerX: 0, top: 8 },
        { place: part("emptyCell", { width: 112, height: 112 }), words: note("空位") },
      ).shownOn("m_c1", 0),
      m_c1: controller(2),
      /** He has just come. */
      m_t0: transition([
        { target: "taken", duration: 0.3, from: { scale: 0.3, alpha: 0 }, ease: "backOut" },
      ]),
    },
  ),
);
/**
 * One entry of two lists: the single row on the square and the grid of four columns in the window
 * for placing a cart. Both work out their height from BUILDER_HEIGHT, so a change to the item's
 * height reaches them together. The head, name, bar and time belong to page 1 and are out of sight
 * on page 0, where the free place shows.
 */
export type WonderBuilderItem = UI<typeof WonderBuilderItem>;

/** The own cart. */
const OwnCar = component(
  PACKAGE,
  "WonderOwnCar",
  group(
    { width: 230, height: 200, opaque: true },
    {
      ground: part("strip", { left: 0, right: 0, bottom: 0, height: 54 }),
      m_spine: holder({ centerX: 0, bottom: 50, width: 150, height: 130, touchable: false }),
      m_title: caption("", { centerX: 0, bottom: 6, maxWidth: 214, fontSize: 30 }),
      /** By `curCar`. */
      m_c1: controller(3),
    },
  ),
  UIButton,
);

/** Bricks that have just been laid. */
export const WonderFloatNumber = component(
  PACKAGE,
  "WonderFloatNumber",
  stack(
    { touchable: false },
    {
      m_title: titleText("", { color: onDark.value }),
      m_t0: transition([
        { target: "m_title", duration: 0.16, from: { scale: 0.6 }, ease: "backOut" },
        { target: "m_title", at: 0.16, duration: 0.9, to: { offsetY: -130 }, ease: "quadOut" },
        { target: "m_title", at: 0.8, duration: 0.26, to: { alpha: 0 } },
      ]),
    },
  ),
);

/**
 * The stage is a fixed 1080 by 1510 with its parts placed by number, so moving one means checking
 * its neighbours: the light ends at 1240, the cart at 1206, and the skills run from 1258 to 1454.
 * m_light and m_story start invisible and have to be switched on. The two spine holders, the light
 * and m_float let touches through, while m_story takes them once it is shown. The sheet with the
 * builders and the deck with the buttons are laid out apart from this stage.
 */
export const UI_VQGuildWonderView = component(
  PACKAGE,
  "VQGuildWonderView",
  standScreen("奇观", "dynamic/ui/uibg/wonder-square.jpg", {
    place: group(
      { centerX: 0, top: 0, width: 1080, height: 1510 },
      {
        m_light: part("light", {
          centerX: 0,
          top: 480,
          width: 1000,
          height: 760,
          visible: false,
          touchable: false,
        }),
        m_spine: holder({ centerX: 0, top: 330, width: 700, height: 720, touchable: false }),
        m_spine2: holder({ x: 210, y: 870, width: 150, height: 220, touchable: false }),
        // Its numbers rise to below the lines of gains.
        m_float: holder({ centerX: 0, top: 880, width: 620, height: 150, touchable: false }),
        head: column(
          { centerX: 0, top: 186, gap: 10, touchable: false },
          {
            title: row(
              { height: 84, padding: [0, 48], gap: 20 },
              {
                ground: part("plaque", { inset: 0 }),
                m_lab_name: nameText(""),
                m_lab_level: nameText("{lv}级", { color: onDark.value }),
              },
            ),
            m_progress: progressBar("gold", { width: 520 }),
          },
        ),
        m_btn_left: roundButton("back", undefined, { left: 34, top: 700 }),
        m_btn_right: roundButton("next", undefined, { right: 34, top: 700 }),
        m_btn_rank: entrance("功劳榜", "ranking", 100, { right: 42, top: 236 }),
        m_btn_info: entrance("来历", "book", 100, { left: 42, top: 236 }),
        m_car: OwnCar.with({ right: 20, top: 1006 }),
        m_story: ground(
          "storyBox",
          { centerX: 0, top: 400, width: 820, padding: [36, 44], visible: false, opaque: true },
          { m_lab_story: paragraph("") },
        ),
        m_list_skill: list(WonderSkillItem, {
          layout: "row",
          gap: 24,
          scroll: false,
          centerX: 0,
          top: 1258,
        }),
      },
    ),
    sheet: sheetOverDeck(
      { height: 690, gap: 12 },
      {
        works: row(
          { fillX: true, gap: 20 },
          {
            m_lab_count: heading("添砖的车 {value}"),
            m_lab_val: body("", { grow: 1, align: "right" }),
          },
        ),
        m_list_build: list(WonderBuilderItem, {
          layout: "row",
          gap: 10,
          fillX: true,
          height: BUILDER_HEIGHT,
        }),
        gives: row(
          { fillX: true, gap: 20 },
          {
            m_lab_prop: body("", { grow: 1 }),
            m_lab_donate: note("今天还能捐 {count} 次"),
          },
        ),
      },
    ),
    deck: deck({
      m_btn_normal: priceButton("捐材料", { kind: "secondary", size: "middle", width: 262 }),
      m_btn_diamond: priceButton("捐玉币", { kind: "secondary", size: "middle", width: 262 }),
      m_btn_build: button("去添砖", { size: "middle", width: 290 }, { m_red: reddot() }),
    }),
  }),
);
/**
 * Several texts hold named places, such as {lv}, {value} and {count}, that code using this type
 * fills. m_lab_prop, m_lab_val and m_story's text start empty instead and take whole strings.
 */
export type UI_VQGuildWonderView = UI<typeof UI_VQGuildWonderView>;

/**
 * Page 0 reads as value, arrow, next value; page 1 keeps the value and puts the chip where the
 * arrow and m_next were. m_next therefore needs a text only on page 0. The title grows to take the
 * free width, which pushes the numbers to the right edge.
 */
const PropLine = component(
  PACKAGE,
  "WonderPropLine",
  row(
    { fillX: true, height: 62, gap: 18, padding: [0, 30] },
    {
      ground: part("strip", { inset: 0 }),
      m_title: bodyOnDark("", { grow: 1 }),
      m_value: headingOnDark("", { fontSize: 38 }),
      arrow: sign("right", 34, { color: onDark.gain }).shownOn("m_c1", 0),
      m_next: headingOnDark("", { fontSize: 38, color: onDark.gain }).shownOn("m_c1", 0),
      top: chip("已到顶", "gold").shownOn("m_c1", 1),
      /** 1 at the top level. */
      m_c1: controller(2),
    },
  ),
);

/** Over the map, around the wonder that is there. */
export const UI_VQGuildWonderView2 = component(
  PACKAGE,
  "VQGuildWonderView2",
  screen({
    /** The map stays where it is: the rest stands around the wonder. */
    m_mask: holder({ inset: 0, opaque: true }),
    m_box_tip: group(
      { x: 540, y: 500, width: 0, height: 0 },
      {
        tip: column(
          { x: -300, y: -60, width: 600, gap: 8, touchable: false },
          {
            title: row(
              { height: 84, padding: [0, 44], gap: 20 },
              {
                ground: part("plaque", { inset: 0 }),
                m_lab_name: nameText(""),
                m_lab_level: nameText("{lv}级", { color: onDark.value }),
              },
            ),
            m_progress: progressBar("gold", { width: 420 }),
          },
        ),
      },
    ),
    m_box_pos: group(
      { x: 540, y: 1300, width: 0, height: 0 },
      {
        works: column(
          { x: -360, y: 0, width: 720, gap: 10, opaque: true },
          {
            m_list_prop: list(PropLine, { fillX: true, gap: 6, scroll: false }),
            buttons: row(
              { gap: 20 },
              {
                m_btn_donate: button("功劳榜", { kind: "blue", size: "row", width: 220 }),
                m_btn_add: button("捐献", { kind: "secondary", size: "row", width: 220 }),
                m_btn_build: button("去添砖", { size: "row", width: 220 }),
              },
            ),
          },
        ),
      },
    ),
    m_btn_back: roundButton("back", undefined, { left: 36, bottom: 320 }),
  }),
);
/**
 * m_box_tip and m_box_pos are points without size. What hangs on them starts half its own width to
 * the left, 300 of 600 and 360 of 720, so giving a box a new x puts the middle of the plaque or of
 * the buttons there. If either width changes, its offset has to change by half as much. The
 * resting place of both is x 540.
 */
export type UI_VQGuildWonderView2 = UI<typeof UI_VQGuildWonderView2>;

/**
 * The pages of m_c1 have names here, not numbers. One button serves all three: on away it keeps
 * its own title and offers to park the cart, on here it sends the cart home, on full it collects
 * the goods. A click handler therefore has to look at the page before it acts. The places show at
 * most two rows: 2 * 284 for the items and 20 for the padding above make 588. With four to a row
 * that is eight places in view.
 */
export const UI_VQGuildWonderBuildView = component(
  PACKAGE,
  "VQGuildWonderBuildView",
  dialogFrame(
    { title: "添砖" },
    {
      head: row(
        { fillX: true, gap: 20 },
        {
          words: lines({
            m_lab_name: heading(""),
            m_lab_count: body("停了 {value} 辆"),
            m_lab_val: body(""),
          }),
          m_car: OwnCar,
        },
      ),
      places: inset(
        { fillX: true, padding: 18 },
        {
          m_list: list(WonderBuilderItem, {
            layout: "flow",
            columns: 4,
            gap: 0,
            padding: [20, 0, 0, 0],
            maxHeight: 2 * BUILDER_HEIGHT + 20,
          }),
        },
      ),
      m_trip: sectionTitle("每{hours}小时带回"),
      m_rewards: rewardList(),
      foot: buttonRow({
        m_btn_car: button("换车", { kind: "secondary", size: "pair" }),
        m_btn_build: button("停在这里", { size: "pair" }).on("m_c1", {
          here: { title: "推回家" },
          full: { title: "收货" },
        }),
      }),
      /** Where the own cart stands, and whether it has goods. */
      m_c1: controller("away", "here", "full"),
    },
  ),
);
/**
 * m_c1 of this window is separate from the m_c1 inside m_car and the one in each entry of m_list.
 * Each belongs to its own component, so setting one leaves the others as they are.
 */
export type UI_VQGuildWonderBuildView = UI<typeof UI_VQGuildWonderBuildView>;

/** One of the carts. */
export const WonderCarItem = component(
  PACKAGE,
  "WonderCarItem",
  listRow(
    { width: 820, height: 200, gap: 0, follows: { m_c3: { 1: "selected" } } },
    {
      // A cart stands at nine tenths of its width.
      m_spine: holder({ width: 110, height: 190, margin: [0, 90, 0, 0], touchable: false }),
      words: lines({
        name: row(
          { gap: 16 },
          {
            m_lab_name: heading(""),
            m_using: chip("在用", "jade").shownOn("m_c2", 1),
          },
        ),
        m_lab_desc: note("", { maxHeight: 44 }),
        m_lab_gain: body(""),
      }),
      m_time: note(""),
      /** By the cart. */
      m_c1: controller(3),
      m_c2: controller(2),
      m_c3: controller(2),
    },
  ),
  UIButton,
);
/**
 * m_c2 and m_c3 are independent: m_c2 shows the chip on the cart in use, m_c3 gives the row its
 * selected look. When the player picks another cart to look at, the chip can stay on one row while
 * the selection moves to the next.
 */
export type WonderCarItem = UI<typeof WonderCarItem>;

/**
 * The cart is mirrored by scaleX -1. With the pivot in its middle it stays within its own box, 420
 * to 620; mirrored about its left edge it would cover 220 to 420 and so the hero, who stands at
 * 230 to 390. The list does not scroll and takes the height of its rows, so the window grows with
 * the number of carts. Both buttons stand outside the list and need to know which row is selected.
 */
export const UI_VQWonderCarView = component(
  PACKAGE,
  "VQWonderCarView",
  dialogFrame(
    { title: "小推车" },
    {
      show: stage(
        "works",
        {
          m_hero: holder({ x: 230, y: 106, width: 160, height: 240, touchable: false }),
          // The shafts are for whoever pushes.
          m_spine: holder({
            ...{ x: 420, y: 130, width: 200, height: 210, touchable: false },
            ...{ pivot: 0.5, scaleX: -1 },
          }),
          m_lab_time: chip("", "dark", { right: 24, top: 20 }),
        },
        { width: 820, height: 390 },
      ),
      m_list: list(WonderCarItem, { fillX: true, gap: 12, scroll: false }),
      foot: buttonRow({
        m_btn_buy: priceButton("租三天", { kind: "secondary", size: "pair" }),
        m_btn_change: button("换这辆", { size: "pair" }),
      }),
    },
  ),
);
export type UI_VQWonderCarView = UI<typeof UI_VQWonderCarView>;

/**
 * The place keeps its own width and the rewards take what is left, so they start at the same spot
 * in each row as long as the places are equally wide.
 */
export const WonderRewardRow = component(
  PACKAGE,
  "WonderRewardRow",
  listRow(
    { height: 150 },
    {
      place: rankPlace(),
      m_rewards: rewardList({ grow: 1 }),
    },
  ),
);

/**
 * Two choices that do not depend on each other. m_c2 comes from the tabs and swaps the ranking for
 * the rewards; m_c1 is day or week. The row of days stands outside the part that m_c2 swaps, so it
 * stays in sight on both tabs and there are four combinations: m_c1 at 1 with m_c2 at 1 is the
 * week's rewards. In each day stack the lit label lies over the plain button and marks the choice.
 * Changing m_c1 moves only that mark, so the lists need new data as well.
 */
export const UI_VQGuildWonderRankView = component(
  PACKAGE,
  "VQGuildWonderRankView",
  windowFrame(
    { title: "功劳榜", minHeight: 1200 },
    {
      kinds: tabs("m_c2", { m_tab0: "榜单", m_tab1: "奖励" }),
      days: row(
        { gap: 24 },
        {
          today: stack({
            m_img_day: button("今日", { kind: "plain", size: "row" }),
            lit: chosen("今日").shownOn("m_c1", 0),
          }),
          week: stack({
            m_img_week: button("本周", { kind: "plain", size: "row" }),
            lit: chosen("本周").shownOn("m_c1", 1),
          }),
          m_lab_least: note(""),
        },
      ),
      middle: stack(
        { fillX: true, grow: 1 },
        {
          ranks: column(
            { fillX: true, fillY: true },
            {
              m_list_rank: rankList({
                counted: true,
                scoreTitle: "添砖",
                empty: ["还没有人添砖", "推车去奇观，第一名就是你"],
              }),
            },
          ).shownOn("m_c2", 0),
          m_list_reward: list(WonderRewardRow, countedRows).shownOn("m_c2", 1),
        },
      ),
      /** Day, week. */
      m_c1: controller(2),
    },
  ),
);
/**
 * m_img_day and m_img_week are buttons in spite of their names, so they have the members of a
 * button, not those of a picture.
 */
export type UI_VQGuildWonderRankView = UI<typeof UI_VQGuildWonderRankView>;

/**
 * m_c1 decides what follows the description. Page 0 adds nothing, page 1 adds the rewards and the
 * button, page 2 the rewards and the countdown. The button and the countdown are never shown
 * together, and m_rewards has to be filled for pages 1 and 2 alike. m_lab_prop and m_lab_desc stay
 * on each page.
 */
export const UI_VQTipsWonderSkillView = component(
  PACKAGE,
  "VQTipsWonderSkillView",
  screen({
    m_mask: dim(),
    tip: tipFrame(
      { tall: true, centerX: 0, centerY: 0 },
      {
        m_icon: icon("", 130),
        words: lines({ m_lab_name: nameText("", { align: "left" }), m_lab_tag: bodyOnDark("") }),
      },
      {
        m_lab_prop: bodyOnDark("", { color: onDark.gain }),
        m_lab_desc: paragraphOnDark(""),
        m_rewards: rewardList().shownOn("m_c1", 1, 2),
        m_lab_time: countdown("{time}后能再用", { on: "dark" }).shownOn("m_c1", 2),
        m_btn_use: button("使用", { size: "middle" }).shownOn("m_c1", 1),
        /** Nothing to do, to be used, used. */
        m_c1: controller(3),
      },
    ),
  }),
);
export type UI_VQTipsWonderSkillView = UI<typeof UI_VQTipsWonderSkillView>;

/**
 * The level line, old to new, and the list of gains are there at each level; the skill row joins
 * them in the same box only on page 1. Code that reuses the window has to set m_c1 back to 0 for a
 * level without a skill, or the icon and texts of the last one stay in view.
 */
export const UI_WonderLvUpView = component(
  PACKAGE,
  "WonderLvUpView",
  celebration(
    "奇观升级",
    { m_spine: holder({ centerX: 0, bottom: 40, width: 500, height: 520 }) },
    {
      levels: row(
        { gap: 30 },
        {
          m_lab_name: nameText(""),
          m_lab_old: nameText("", { color: onDark.second }),
          arrow: sign("right", 70, { color: onDark.value }),
          m_lab_new: nameText("", { fontSize: 84, color: onDark.value }),
        },
      ),
      gains: ground(
        "storyBox",
        { fillX: true, padding: [30, 60], gap: 14 },
        {
          m_list: list(growthLine(), { fillX: true, gap: 8, scroll: false }),
          skill: row(
            { fillX: true, gap: 24 },
            {
              m_icon: icon("", 110),
              words: lines({ m_lab_skill: heading(""), m_lab_desc: paragraph("") }),
            },
          ).shownOn("m_c1", 1),
        },
      ),
      /** 1 when a skill has come with the level. */
      m_c1: controller(2),
    },
  ),
);
/**
 * The entries of m_list are growth lines from the common parts; m_icon, m_lab_skill and m_lab_desc
 * matter only while m_c1 is 1.
 */
export type UI_WonderLvUpView = UI<typeof UI_WonderLvUpView>;

/**
 * Here m_spine is the larger figure, at 430 to 750, and the cart is m_car, mirrored about its own
 * middle so that it keeps to 150 to 350. That differs from the window for choosing carts, where
 * m_spine is the cart. The bar and m_lab_time sit side by side, so progress and time are set
 * separately.
 */
export const UI_VQWonderHangupTipsView = component(
  PACKAGE,
  "VQWonderHangupTipsView",
  dialogFrame(
    { title: "我的小推车" },
    {
      show: stage(
        "works",
        {
          m_spine: holder({ x: 430, y: 60, width: 320, height: 280, touchable: false }),
          m_car: holder({
            ...{ x: 150, y: 160, width: 200, height: 190, touchable: false },
            ...{ pivot: 0.5, scaleX: -1 },
          }),
        },
        { width: 820, height: 390 },
      ),
      m_lab_desc: paragraph(""),
      time: row(
        { fillX: true, gap: 20 },
        { m_progress: progressBar("gold", { grow: 1, height: 30 }), m_lab_time: body("") },
      ),
      m_lab_val: body(""),
      m_lab_gold: body("团资金 {count}"),
      m_trip: sectionTitle("每{hours}小时带回"),
      m_rewards: rewardList(),
      foot: buttonRow({
        m_btn_home: button("换个地方", { kind: "secondary", size: "pair" }),
        m_btn_hangup: button("领取", { size: "pair" }),
      }),
    },
  ),
);
/**
 * m_trip carries the place {hours}, as in the window for parking the cart, so both can be filled
 * the same way. No controller is declared here: the window has one state, and whether m_btn_hangup
 * may be pressed is up to the code that holds it.
 */
export type UI_VQWonderHangupTipsView = UI<typeof UI_VQWonderHangupTipsView>;

/*
 * Lays out the screens about the lamps: choosing the first, receiving it, raising it through its
 * stages, the ranking of those who got there first, its attributes and its skills. The layouts
 * hold fixed titles and button words, while names, numbers and pictures start empty and are
 * reached through the m_ members. Small components such as StageTab, SkillLevel and SkillTip are
 * built first and then placed in a view as list cells or named members. What a view shows or hides
 * hangs on its controllers, and a controller belongs to its own component: m_c1 on a tab is a
 * different state from m_c1 on the view around it.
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
  spacer,
  stack,
  type UI,
  UIButton,
} from "../../../../engine";
import {
  bodyOnDark,
  button,
  buttonRow,
  caption,
  chosenName,
  claimButton,
  colours,
  entrance,
  heading,
  headingOnDark,
  icon,
  inset,
  itemCell,
  lines,
  listRow,
  medal,
  nameText,
  note,
  onDark,
  onPaper,
  pageSheet,
  paragraph,
  paragraphOnDark,
  part,
  plaque,
  playerHead,
  rankPlace,
  reddot,
  rewardList,
  roundButton,
  separator,
  tabBox,
  tabReddot,
  tabs,
  tabTitle,
  tipFrame,
  windowFrame,
} from "../VQCommon";
import { celebration } from "../VQCommon/showcase";
import { deck, placeScreen } from "../VQEquip/frames";
import {
  CostItem,
  DECK,
  FLAME,
  Flame,
  middleTip,
  PACKAGE,
  SkillCell,
  soulURL,
  stand,
} from "./parts";

/** One of the three lamps among which the first is chosen. */
const Choice = component(
  PACKAGE,
  "Choice",
  column(
    { width: 320, height: 560, gap: 10, opaque: true },
    {
      light: part("light", { x: -30, y: 20, width: 380, height: 380, quality: 5 }).shownOn(
        "m_button",
        "selected",
      ),
      m_spine: holder({ width: 200, height: 330 }).on("m_button", {
        up: { tint: colours.inTheDark },
      }),
      m_name: nameText("", { maxWidth: 310 }).on("m_button", { selected: { color: onDark.value } }),
      m_type: caption(""),
      m_button: controller("up", "selected"),
    },
  ),
  UIButton,
);
/**
 * The type is exported while the component value stays private, so other modules can type the
 * cells that m_list makes but have to get them from the list. Being derived from the component, it
 * turns a renamed member into a compile error wherever that member is used.
 */
export type Choice = UI<typeof Choice>;

/**
 * The row is sized for exactly three choices: 3 cells of 320 plus 2 gaps of 20 make the 1000 of
 * m_list, and scrolling is off, so a fourth cell or a wider gap would not fit. The foot is
 * anchored at DECK + 90 = 260 from the bottom, which leaves 90 between the main button and the
 * deck. Each Choice keeps its chosen state in its own m_button, which brings up the light and
 * recolours the name.
 */
export const UI_VQHQHLSelectView = component(
  PACKAGE,
  "VQHQHLSelectView",
  placeScreen("选灯", "dynamic/ui/uibg/soul-blue.jpg", {
    m_title: nameText("哪一盏先眨眼？", { centerX: 0, top: 300 }),
    m_list: list(Choice, {
      layout: "row",
      centerX: 0,
      centerY: -40,
      width: 1000,
      height: 590,
      gap: 20,
      scroll: false,
    }),
    foot: column(
      { left: 60, right: 60, bottom: DECK + 90, gap: 50 },
      {
        promise: bodyOnDark("它会陪你进每一场战斗"),
        words: inset({ fillX: true, padding: [30, 40], minHeight: 150 }, { m_desc: paragraph("") }),
        m_btn_ok: button("就是它了", { size: "main" }),
      },
    ),
    m_deck: deck({}),
  }),
);
export type UI_VQHQHLSelectView = UI<typeof UI_VQHQHLSelectView>;

/**
 * The celebration frame takes a title, then the members of the picture, then those of the text.
 * The lamp goes into m_spine, which is one holder here and not the m_spine0 and m_spine1 pair that
 * stand() gives to other views of this module. The name and description start empty.
 */
export const UI_VQHQHLGetView = component(
  PACKAGE,
  "VQHQHLGetView",
  celebration(
    "魂灯亮了",
    { m_spine: holder({ width: 200, height: 200, zoom: 2.2 }) },
    { m_name: nameText(""), m_desc: paragraphOnDark("", { align: "center" }) },
  ),
);
export type UI_VQHQHLGetView = UI<typeof UI_VQHQHLGetView>;

/** A stage of the lamp: `m_c1` 1 once it has been reached. */
const StageTab = component(
  PACKAGE,
  "StageTab",
  stack(
    { ...tabBox(225), opaque: true },
    {
      bg: part("tab", { inset: 0 })
        .on("m_c1", { 0: { state: "disabled" } })
        .on("m_button", { selected: { state: "selected" } }),
      m_name: tabTitle(
        "",
        { fontSize: 36 },
        { m_c1: { 0: "disabled" }, m_button: { selected: "selected" } },
      ),
      lock: part("padlock", { left: -8, top: -14 }).shownOn("m_c1", 0),
      m_red: tabReddot(),
      /** 1: the lamp has come so far. */
      m_c1: controller(2),
      m_button: controller("up", "selected"),
    },
  ),
  UIButton,
);

/** Five bowls; those up to the level burn. */
const StageBar = component(
  PACKAGE,
  "StageBar",
  stack(
    { fillX: true, height: 96 },
    {
      bg: part("inset", { inset: 0 }),
      bowls: row(
        { gap: 60 },
        Object.fromEntries(
          Array.from({ length: 5 }, (_, at) => [`bowl${at}`, loader(soulURL("fire_0"), FLAME)]),
        ),
      ),
      flames: row(
        { gap: 60 },
        {
          m_fire0: Flame,
          m_fire1: Flame,
          m_fire2: Flame,
          m_fire3: Flame,
          m_fire4: Flame,
        },
      ),
      m_c1: controller(3),
    },
  ),
);

/**
 * Two states drive this screen. The view's m_c1 has four pages, one for each StageTab, and says
 * which stage is looked at; the m_c1 inside a tab says whether that stage is reached, so a locked
 * tab can still be the selected one. m_max swaps the price row (0) for the line that the lamp is
 * at its top (1). In m_pro the bowls and the flames are two separate rows that must stay aligned:
 * both use the FLAME width of 64 and a gap of 60, so five span 5 * 64 + 4 * 60 = 560 in either
 * row.
 */
export const UI_VQHQHLFormView = component(
  PACKAGE,
  "VQHQHLFormView",
  placeScreen("养灯", "dynamic/ui/uibg/soul-blue.jpg", {
    scene: group(
      { width: 1080, height: 2160, centerX: 0, centerY: 0, touchable: false },
      {
        m_plate: holder({ x: 540, y: 838, zoom: 2 }),
        ...stand(540, 880, 1.8),
        title: column({ centerX: 0, y: 190 }, { m_name: plaque("") }),
      },
    ),
    right: column(
      { right: 26, top: 320, gap: 64 },
      { m_btn_zhu: entrance("本事", "atlas", 104), m_btn_top: entrance("先到榜", "ranking", 104) },
    ),
    sheet: pageSheet(
      { height: 1240, gap: 14 },
      {
        stages: row(
          { fillX: true, gap: 8 },
          {
            m_tab0: StageTab.selects("m_c1", 0),
            m_tab1: StageTab.selects("m_c1", 1),
            m_tab2: StageTab.selects("m_c1", 2),
            m_tab3: StageTab.selects("m_c1", 3),
          },
        ),
        m_pro: StageBar,
        m_txt_attr: paragraph("", { fontSize: 34, fillX: true, align: "center" }),
        reward: row(
          { fillX: true, height: 124, gap: 16 },
          {
            m_txt_stage: note("", { width: 220, wrap: true }),
            m_rewards: rewardList({ side: 104, maxWidth: 420 }),
            rest: spacer(),
            m_claim: claimButton(),
          },
        ),
        line: separator(),
        skills: row({ fillX: true, gap: 16 }, { m_skill0: SkillCell, m_skill1: SkillCell }),
        costs: row(
          { fillX: true, height: 150, justify: "center" },
          { m_list_cost: list(CostItem, { layout: "row", gap: 10, scroll: false }) },
        ).shownOn("m_max", 0),
        top: heading("已经烧到最旺", { color: onPaper.gain }).shownOn("m_max", 1),
        foot: buttonRow({
          m_btn_fight: button("出战", { kind: "secondary", size: "pair" }),
          m_btn_up: button("升级", { size: "pair" }, { m_red: reddot() }),
        }),
        overDeck: spacer(DECK - 40),
      },
    ),
    m_deck: deck({}),
    /** The stage that is looked at. */
    m_c1: controller(4),
    m_max: controller(2),
  }),
);
/**
 * Since m_tab0 to m_tab3, m_fire0 to m_fire4 and m_skill0 to m_skill1 are numbered from 0, code
 * can pair them with the index of a stage, a level or a skill. The tab numbers have to agree with
 * the pages given to selects().
 */
export type UI_VQHQHLFormView = UI<typeof UI_VQHQHLFormView>;

/** A place on the list of a stage: `m_c1` is 1 when it is taken. */
const VQHQAllSvrRewardItem = component(
  PACKAGE,
  "VQHQAllSvrRewardItem",
  listRow(
    { height: 190 },
    {
      place: rankPlace(),
      m_head: playerHead(104).with({ margin: [34, 62, 0, 14] }),
      // Below the title over his head.
      words: lines(
        { m_txt_name: heading("", chosenName), m_txt_title: note() },
        { margin: [20, 0, 0, 0] },
      ),
      m_list_reward: rewardList({ side: 104, maxWidth: 230 }),
      m_c1: controller(2),
    },
  ),
);

/**
 * The stage heading stands between two arrows in a row that spreads its members apart. Both arrows
 * are declared with keepRoom because the heading is centred just as long as there is something of
 * equal width on either side. m_btn_all belongs to the shared reward in the upper box, m_btn_get
 * to the foot of the window. m_list takes the height left over and is virtual, so code that fills
 * a row should set its m_c1 to 0 as well as to 1 and not rely on what the row showed before.
 */
export const UI_VQHQAllSvrRewardView = component(
  PACKAGE,
  "VQHQAllSvrRewardView",
  windowFrame(
    { title: "先到榜" },
    {
      stages: row(
        { fillX: true, height: 104, justify: "between" },
        {
          m_btn_left: roundButton("back", 100, { keepRoom: true }),
          m_txt_stage: heading("", { fontSize: 46 }),
          m_btn_right: roundButton("next", 100, { keepRoom: true }),
        },
      ),
      all: inset(
        { layout: "row", fillX: true, gap: 24, padding: [16, 28] },
        {
          m_item: itemCell(120),
          words: lines({ title: heading("满十人，全服都有"), m_txt_pro: note("") }),
          m_btn_all: claimButton(),
        },
      ),
      m_list: list(VQHQAllSvrRewardItem, {
        inset: undefined,
        fillX: true,
        grow: 1,
        padding: 6,
        gap: 12,
        virtual: true,
      }),
      line: separator(),
      m_btn_get: claimButton({ size: "main" }),
      m_c1: controller(3),
    },
  ),
);
export type UI_VQHQAllSvrRewardView = UI<typeof UI_VQHQAllSvrRewardView>;

/**
 * The name grows to take the free width, which pushes the value to the right edge whatever the
 * length of either. The fixed height of 58 keeps the lines even.
 */
export const VQHQPropItem = component(
  PACKAGE,
  "VQHQPropItem",
  row(
    { fillX: true, height: 58, padding: [0, 20] },
    { m_propName: note("", { grow: 1, fontSize: 36 }), m_propValue: heading("") },
  ),
);

/**
 * The stage box uses a free layout, so stand(462, 390, 1.6) is measured from the corner of that
 * box, 40 above its lower edge at 430. The light is 520 high and centred, so it reaches 45 beyond
 * the box above and below. The box has a fixed height and m_list grows, so a taller window gives
 * its extra room to the attribute lines.
 */
export const UI_VQHQPropDetailView = component(
  PACKAGE,
  "VQHQPropDetailView",
  windowFrame(
    { title: "魂灯属性", minHeight: 1000 },
    {
      stage: inset(
        { layout: "free", fillX: true, height: 430, padding: 0 },
        {
          light: part("light", { centerX: 0, centerY: 0, width: 520, height: 520, quality: 5 }),
          ...stand(462, 390, 1.6),
        },
      ),
      m_name: heading("", { fontSize: 48 }),
      m_power: note("", { fontSize: 36 }),
      skills: row({ fillX: true, gap: 16 }, { m_skill0: SkillCell, m_skill1: SkillCell }),
      line: separator(),
      m_list: list(VQHQPropItem, { fillX: true, grow: 1, gap: 4 }),
    },
  ),
);
export type UI_VQHQPropDetailView = UI<typeof UI_VQHQPropDetailView>;

/** A level of a skill: `m_c1` 1 once the lamp has it. */
const SkillLevel = component(
  PACKAGE,
  "SkillLevel",
  listRow(
    { height: 150 },
    {
      m_lv: medal("star", 84).on("m_c1", { 0: { grayed: true } }),
      words: lines({ m_title: heading(), m_desc: note("", { fontSize: 30, wrap: true }) }),
      m_c1: controller(2),
    },
  ),
);

/**
 * The two tabs choose which skill is shown, and one m_list serves both, so its SkillLevel rows
 * have to be filled again when the tab changes. A row with m_c1 at 0 greys its medal but leaves
 * its words readable, so levels still to come can be read ahead. The price here is the single
 * member m_cost, unlike the m_list_cost of the raising screen.
 */
export const UI_VQHQHunZhuView = component(
  PACKAGE,
  "VQHQHunZhuView",
  windowFrame(
    { title: "灯的本事" },
    {
      stage: inset(
        { layout: "free", fillX: true, height: 300, padding: 0 },
        { ...stand(300, 288, 1.1), m_name: heading("", { x: 470, y: 110, fontSize: 48 }) },
      ),
      tabs: tabs("m_tab", { m_tab0: "第一手", m_tab1: "第二手" }),
      m_list: list(SkillLevel, { fillX: true, grow: 1, gap: 12, padding: 6 }),
      m_line: separator(),
      foot: row(
        { fillX: true, height: 150, gap: 30, justify: "center" },
        { m_cost: CostItem, m_btn_qiang: button("养灯", { size: "pair" }, { m_red: reddot() }) },
      ),
    },
  ),
);
export type UI_VQHQHunZhuView = UI<typeof UI_VQHQHunZhuView>;

/**
 * The first group of members forms the head of the tip and the second its body. In the head m_name
 * grows, so m_lv is pushed to the far end. m_next has the gain colour to set it apart from m_desc,
 * which describes the skill as it stands.
 */
const SkillTip = component(
  PACKAGE,
  "SkillTip",
  tipFrame(
    { width: 800 },
    {
      m_icon: icon("", 92),
      m_name: headingOnDark("", { grow: 1, fontSize: 44 }),
      m_lv: bodyOnDark(""),
    },
    { m_desc: paragraphOnDark(""), m_next: paragraphOnDark("", { color: onDark.gain }) },
  ),
);

/**
 * The contents sit one step down: code reaches the texts through m_tip, as in m_tip.m_name, and
 * not on the view itself. middleTip adds the dimmed m_mask behind the tip and registers it for
 * closing, so this view needs no handler of its own for that.
 */
export const UI_VQHQSkillTip = component(PACKAGE, "VQHQSkillTip", middleTip({ m_tip: SkillTip }));
export type UI_VQHQSkillTip = UI<typeof UI_VQHQSkillTip>;

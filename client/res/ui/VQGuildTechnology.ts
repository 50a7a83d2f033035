/** The guild's science: the plan with its two trees, and one line of it. */
import {
  column,
  type Common,
  component,
  controller,
  group,
  list,
  row,
  shape,
  stack,
  type UI,
  UIButton,
} from "../../../engine";
import type { GuildTechnologyIcon } from "../../src/module/VQGuildTechnology/GuildTechnologyIcon";
import type { TechnologyView } from "../../src/module/VQGuildTechnology/TechnologyView";
import {
  body,
  button,
  caption,
  chip,
  cost,
  dialogFrame,
  heading,
  icon,
  inset,
  lines,
  listRow,
  note,
  numberText,
  onPaper,
  paragraph,
  part,
  progressBar,
  reddot,
  sectionTitle,
  sign,
  stamp,
  stars,
} from "./VQCommon";
import { deck, deckTabs, placeScreen } from "./VQEquip/frames";
import { logo } from "./VQGuild";

/**
 * First argument of every component call below, with the component's own name as the second.
 */
const PACKAGE = "VQGuildTechnology";

/** One science on the plan. */
export const UI_GuildTechnologyIcon = component(
  PACKAGE,
  "GuildTechnologyIcon",
  group(
    { width: 220, height: 236, opaque: true },
    {
      m_glow: part("light", {
        centerX: 0,
        top: -40,
        width: 260,
        height: 240,
        touchable: false,
      }).shownOn("m_c3", 1, 2),
      ground: part("medal", { centerX: 0, top: 0, width: 152, height: 152 }).on("m_c1", {
        0: { state: "disabled" },
      }),
      m_icon: icon("", 104, { centerX: 0, top: 24 }).on("m_c1", { 0: { alpha: 0.35 } }),
      lock: sign("lock", 60, { centerX: 0, top: 46 }).shownOn("m_c1", 0),
      m_recommend: chip("推荐", "red", { left: -6, top: -8, height: 44 }).shownOn("m_c2", 1),
      learning: chip("在学", "jade", { right: -6, top: -8, height: 44 }).shownOn("m_c3", 2),
      m_count: numberText("", { centerX: 0, top: 124 }),
      m_name: caption("", { centerX: 0, top: 168, maxWidth: 230, maxHeight: 44 }),
      m_red: reddot().with({ right: 30, top: 0 }),
      /** Not open yet, open, all levels learned. */
      m_c1: controller(3),
      /** 1 for the line to which the guild gives. */
      m_c2: controller(2),
      /** Nothing to do, to be learned, being learned. */
      m_c3: controller(3),
    },
  ),
  UIButton,
);

/**
 * The same component typed as the game's class, so m_icon0 to m_icon2 carry that class's members.
 * The class comes in through an import type, which is erased at run time, so this layout does not
 * load the game module.
 */
const technologyIcon = UI_GuildTechnologyIcon.as<GuildTechnologyIcon>();

/**
 * Rows have to follow each other without a gap: the lower lines end at 316, the row's bottom edge,
 * and the next row's upper lines start at its 0.
 */
const ROW = { width: 960, height: 316 } as const;
/**
 * Middles of the three columns, 320 apart. Lines and icons are both placed from them: an icon 220
 * wide starts 110 to the left, so the first covers 50 to 270.
 */
const COLUMNS = [160, 480, 800] as const;
/**
 * Serves both as the y of the icons and as the height of the lines above them, so the two stay
 * joined when it changes.
 */
const ICON_TOP = 46;
const THICK = 10;

/**
 * A square of side THICK unless the options stretch it: down gives only a height and across only a
 * width, so the other side stays 10. Page 2 of m_c1 shows neither colour, which hides the line
 * without a separate visibility flag.
 */
const planLine = (options: Common) =>
  component(
    PACKAGE,
    "PlanLine",
    group(
      { width: THICK, height: THICK, touchable: false },
      {
        unlit: shape("#8FD2E8", { inset: 0, alpha: 0.35 }).shownOn("m_c1", 0),
        lit: shape("#FFD35E", { inset: 0 }).shownOn("m_c1", 1),
        /** Waiting, lit, hidden. */
        m_c1: controller(3),
      },
    ),
  ).with(options);

/**
 * Centred on the column by moving left half the thickness: column 1 gives x 475, so the line
 * covers 475 to 485.
 */
const down = (at: number, top: number, height: number) =>
  planLine({ x: COLUMNS[at] - THICK / 2, y: top, height });
/**
 * Runs from column at to the next one, so at may be 0 or 1 only; 2 would read past the end of
 * COLUMNS. The extra THICK makes it end flush with the outer edges of the upright lines: for 0 it
 * covers 155 to 485. It straddles the row's top edge, 5 above and 5 below, where the lines of two
 * rows meet.
 */
const across = (at: number) =>
  planLine({
    x: COLUMNS[at] - THICK / 2,
    y: -THICK / 2,
    width: COLUMNS[at + 1] - COLUMNS[at] + THICK,
  });
/**
 * Where the outgoing lines start: 262, just under the name, which can reach 46 + 168 + 44 = 258.
 * The icon's box goes on to 282, so line and icon overlap by 20 and no gap shows.
 */
const BELOW = ICON_TOP + 216;

/** A row of a tree: lines in from above, three sciences, lines out below. */
export const UI_TechnologyView = component(
  PACKAGE,
  "TechnologyView",
  group(ROW, {
    m_line0: down(0, 0, ICON_TOP),
    m_line1: down(1, 0, ICON_TOP),
    m_line2: down(2, 0, ICON_TOP),
    m_line3: down(0, BELOW, ROW.height - BELOW),
    m_line4: down(1, BELOW, ROW.height - BELOW),
    m_line5: down(2, BELOW, ROW.height - BELOW),
    m_across0: across(0),
    m_across1: across(1),
    m_icon0: technologyIcon.with({ x: COLUMNS[0] - 110, y: ICON_TOP }),
    m_icon1: technologyIcon.with({ x: COLUMNS[1] - 110, y: ICON_TOP }),
    m_icon2: technologyIcon.with({ x: COLUMNS[2] - 110, y: ICON_TOP }),
  }),
);

/**
 * Shared by the two panels at the head of the screen. Their tops are 236 and 400, so a height of
 * 150 leaves 14 between them; a taller panel needs the second one moved.
 */
const PANEL = { width: 1010, height: 150, gap: 22 } as const;

const GuildHead = component(
  PACKAGE,
  "GuildHead",
  listRow(PANEL, {
    m_logo: logo(128),
    words: lines({
      m_name: heading("", { maxHeight: 52 }),
      given: row(
        { gap: 30 },
        { m_lab_donate: note("本周捐献 {count}"), m_lab_rank: note("团内排名 {rank}") },
      ),
    }),
    m_btn_donate: button("捐献", { size: "row" }, { m_red: reddot() }),
  }),
);

/**
 * Only the bar and the button follow m_c1. The icon, m_title and m_lab_time stay on both pages, so
 * they need fitting content when nothing is being learned too.
 */
const LearningPanel = component(
  PACKAGE,
  "LearningPanel",
  listRow(PANEL, {
    m_icon: icon("", 104),
    words: lines(
      {
        m_title: heading("", { fontSize: 36, maxHeight: 46 }),
        m_bar: progressBar("jade", { fillX: true, height: 26 }).shownOn("m_c1", 1),
        m_lab_time: note(""),
      },
      { gap: 2 },
    ),
    m_btn_help: button("加速", { size: "row" }).shownOn("m_c1", 1),
    /** 1 while something is learned. */
    m_c1: controller(2),
  }),
);

/** The plan lies in the middle of the table's picture. */
const tree = () =>
  list(UI_TechnologyView.as<TechnologyView>(), {
    centerX: 0,
    centerY: 190,
    width: ROW.width,
    height: 1260,
    padding: [24, 0, 30, 0],
  });

/**
 * The pages of m_c1 come from deckTabs, which gets the name as text; the two trees name the same
 * controller, so a rename has to be made in all three places. The trees stand in the same spot and
 * take turns: page 0 is growth, page 1 battle, in the order of the tabs. tree is called once for
 * each, so each list has a description of its own.
 */
export const UI_VQGuildTechnologyMainView = component(
  PACKAGE,
  "VQGuildTechnologyMainView",
  placeScreen("团科技", "dynamic/ui/uibg/science-desk.jpg", {
    m_head: GuildHead.with({ centerX: 0, top: 236 }),
    m_learning: LearningPanel.with({ centerX: 0, top: 400 }),
    m_list_growth: tree().shownOn("m_c1", 0),
    m_list_battle: tree().shownOn("m_c1", 1),
    deck: deck({
      tabs: deckTabs("m_c1", { m_tab0: "成长", m_tab1: "战斗" }),
    }),
  }),
);
/**
 * Derived from the description above, so a member renamed there shows up as a type error wherever
 * it is used. The value and the type may share a name.
 */
export type UI_VQGuildTechnologyMainView = UI<typeof UI_VQGuildTechnologyMainView>;

/** What one donation brings: an item, or something that belongs to the guild. */
const DonateReward = component(
  PACKAGE,
  "DonateReward",
  row({ gap: 8 }, { m_icon: icon("", 70), m_title: heading("") }),
);

/**
 * The action box keeps its 200 by 90 on both pages, so m_value does not shift when the tick takes
 * the place of the button.
 */
const Condition = component(
  PACKAGE,
  "Condition",
  listRow(
    { width: 820, height: 110, gap: 18, follows: { m_c1: { 0: "new", 1: "done" } } },
    {
      m_icon: icon("", 72),
      words: lines({ m_title: heading("", { fontSize: 36 }) }),
      m_value: heading("", { fontSize: 36 }),
      action: stack(
        { width: 200, height: 90 },
        {
          m_btn_go: button("前往", { size: "row", width: 180, height: 84 }).shownOn("m_c1", 0),
          met: sign("tick", 60, { color: onPaper.gain }).shownOn("m_c1", 1),
        },
      ),
      /** 1 when it is met. */
      m_c1: controller(2),
    },
  ),
);
/**
 * Only the type is exported; the component itself stays local and reaches the screen through
 * m_list_condition.
 */
export type Condition = UI<typeof Condition>;

/**
 * The head and m_lab_des stay on all pages; below them exactly one of research, learn, learning
 * and done shows, for pages 0 to 3. The two bars are separate: m_bar_donate belongs to page 0 and
 * shows experience, m_bar to page 2 and shows learning. m_bar has no title of its own because
 * m_lab_time stands under it in large type.
 */
export const UI_VQGuildTechnologyDesc = component(
  PACKAGE,
  "VQGuildTechnologyDesc",
  dialogFrame(
    { title: "科技" },
    {
      head: inset(
        { layout: "row", fillX: true, gap: 28, padding: [20, 28] },
        {
          m_icon: icon("", 150),
          words: lines(
            {
              m_name: heading("", { fontSize: 48 }),
              m_stars: stars(5, { side: 46 }),
              m_lab_now: body(""),
            },
            { gap: 10 },
          ),
        },
      ),
      m_lab_des: paragraph(""),
      research: column(
        { fillX: true, gap: 16 },
        {
          title: sectionTitle("研究条件"),
          m_list_condition: list(Condition, { gap: 10, scroll: false }),
          exp: row(
            { fillX: true, gap: 18 },
            {
              title: body("科技经验"),
              m_bar_donate: progressBar("violet", { grow: 1 }),
            },
          ),
          m_lab_fund: body(""),
          donate: sectionTitle("每次材料捐献"),
          m_list_donate: list(DonateReward, { layout: "row", gap: 40, scroll: false }),
          m_lab_goal: note("科技经验先给“{name}”{level}级"),
          donations: row(
            { gap: 24 },
            {
              m_btn_normal: button("材料捐献", { kind: "secondary", size: "pair" }),
              m_btn_diamond: button("玉币捐献", { kind: "secondary", size: "pair" }),
            },
          ),
          choices: row(
            { gap: 24 },
            {
              m_btn_recommend: button("推荐", { kind: "plain", size: "pair" }),
              m_btn_active: button("研究", { size: "pair" }),
            },
          ),
        },
      ).shownOn("m_c1", 0),
      learn: column(
        { fillX: true, gap: 30, padding: [30, 0, 0, 0] },
        {
          m_lab_duration: heading(""),
          m_cost: cost({ cells: 160 }),
          m_btn_study: button("学习", { size: "main" }),
        },
      ).shownOn("m_c1", 1),
      learning: column(
        { fillX: true, gap: 30, padding: [20, 0, 0, 0] },
        {
          title: heading("正在学"),
          m_bar: progressBar("jade", { width: 760, titleType: "none" }),
          m_lab_time: heading("", { fontSize: 52 }),
          hint: note("团里的人每帮一次，都能早一点学会"),
          m_btn_help: button("加速", { size: "main" }),
        },
      ).shownOn("m_c1", 2),
      done: column({ fillX: true, padding: [30, 0] }, { all: stamp("已学满") }).shownOn("m_c1", 3),
      /** To be researched, to be learned, being learned, all done. */
      m_c1: controller(4),
    },
  ),
);
export type UI_VQGuildTechnologyDesc = UI<typeof UI_VQGuildTechnologyDesc>;

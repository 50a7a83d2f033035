/*
 * Lays out the screens of a collection of books: the page of covers, the page of one book with its
 * sets of badges, the dialogs for skills, reset and total attributes, and the window where badges
 * are exchanged. The layouts hold no data; view code fills the lists and the empty texts through
 * the m_ names, so a renamed member has to be renamed there too. Cells stand above the screens
 * that list them, because the components are built while the module loads and a const cannot be
 * used before its line.
 */
import {
  column,
  component,
  controller,
  holder,
  list,
  row,
  spacer,
  stack,
  transition,
  type UI,
} from "../../../engine";
import {
  button,
  buttonRow,
  caption,
  card,
  chip,
  cost,
  dialogFrame,
  emptyList,
  entrance,
  growthLine,
  heading,
  inset,
  itemCell,
  lines,
  listRow,
  medal,
  note,
  onPaper,
  paragraph,
  part,
  plaque,
  priceButton,
  progressBar,
  question,
  reddot,
  rewardList,
  roundButton,
  stamp,
  stars,
  TabMiddle,
  tabs,
  windowFrame,
} from "./VQCommon";
import { deck, placeScreen, propList, sheetOverDeck } from "./VQEquip/frames";

const PACKAGE = "VQYaoMingLu";
const GROVE = "dynamic/ui/uibg/view-forest.jpg";

/** For a deck: page n of `m_tab` is book n + 1. Towers call the last one otherwise. */
export const bookTabs = (last = "首领") => {
  // Pressing a tab turns m_tab to the given page; the controller is found by name, so it has to be
  // declared in the same row below.
  const tab = (title: string, page: number) =>
    TabMiddle.with({ title, grow: 1 }).selects("m_tab", page);
  // Equal `grow` lets the four tabs share what the three gaps of 8 leave of the deck's width.
  return row(
    { grow: 1, gap: 8 },
    {
      m_tab1: tab("百兽", 0),
      m_tab2: tab("神机", 1),
      m_tab3: tab("古灵", 2),
      m_tab4: tab(last, 3),
      m_tab: controller(4),
    },
  );
};

/**
 * The side paddings leave 392 of the 440 for the picture, and the figure's holder of 300 by 270
 * stays within its 340 of height. The pivot in the middle makes any scaling of the cover spread
 * evenly to all sides.
 */
const BookCover = component(
  PACKAGE,
  "BookCover",
  card(
    { width: 440, height: 640, padding: [28, 24, 40, 24], pivot: 0.5 },
    {
      m_title: plaque("", { minWidth: 320, height: 92 }),
      picture: stack(
        { fillX: true, height: 340 },
        {
          paper: part("inset", { inset: 0 }),
          light: part("light", { inset: 10, color: "#FFB25A" }),
          m_figure: holder({ width: 300, height: 270 }),
        },
      ),
      m_grade: heading("", { fontSize: 36 }),
      m_bar: progressBar("violet", { width: 360, titleType: "valueAndMax" }),
      m_red: reddot(),
    },
  ),
);

/**
 * Two columns of covers are 440 + 48 + 440 = 928 wide, and two lines are 640 + 48 + 640 = 1328
 * high. The grid does not scroll, so it is sized for four books; a third line would need another
 * 688. It is moved up by 100 to make way for the three entrances at the bottom.
 */
export const UI_VQYaoMingLuMainView = component(
  PACKAGE,
  "VQYaoMingLuMainView",
  placeScreen("仙名录", GROVE, {
    m_list: list(BookCover, {
      centerX: 0,
      centerY: -100,
      columns: 2,
      gap: 48,
      lineGap: 48,
      scroll: false,
    }),
    ways: row(
      { centerX: 0, bottom: 280, gap: 140 },
      {
        m_btn_badges: entrance("名牌", "badge", 140),
        m_btn_tower: entrance("静塔", "silence", 140),
        m_btn_abyss: entrance("秘境", "portal", 140),
      },
    ),
    foot: deck({ words: caption("见过一面的，都写进册子里", { grow: 1 }) }),
  }),
);
export type UI_VQYaoMingLuMainView = UI<typeof UI_VQYaoMingLuMainView>;

/**
 * One set of badges with its stars and its gain. Neither m_btn_up nor m_full hangs on a
 * controller, so the code that fills the row has to decide which of them shows. m_t0 does not play
 * by itself: it is started from code, and the stars then shrink from 1.6 to their own size around
 * their middle.
 */
const UI_FettersItem = component(
  PACKAGE,
  "FettersItem",
  listRow(
    { layout: "column", height: 300, gap: 8, padding: [20, 24, 20, 38], justify: "center" },
    {
      head: row(
        { fillX: true, gap: 16 },
        {
          m_title: heading(),
          m_type: chip("", "azure"),
          gap: spacer(),
          m_stars: stars(5, { side: 44, pivot: 0.5 }),
        },
      ),
      middle: row(
        { fillX: true, gap: 20 },
        {
          m_badges: list(itemCell(136), { layout: "row", gap: 12, scroll: false }),
          m_props: paragraph("", { grow: 1, fillX: false, color: onPaper.gain }),
          m_btn_up: button("", { size: "row" }, { m_red: reddot() }),
          m_full: stamp("已满星"),
        },
      ),
      m_story: note("", { fillX: true }),
      m_t0: transition([
        { target: "m_stars", duration: 0.3, from: { scale: 1.6 }, ease: "backOut" },
      ]),
    },
  ),
);
export type UI_FettersItem = UI<typeof UI_FettersItem>;

const SkillButton = component(
  PACKAGE,
  "SkillButton",
  column({ width: 170, gap: 4 }, { m_skill: medal("book", 132), m_level: caption() }),
);

/**
 * The sheet passes its height as undefined explicitly. In an object spread such a key still
 * replaces an earlier value, so look into sheetOverDeck before dropping it as needless. The
 * undefined in m_btn_reset merely skips the size to reach the position. The rows of the list are
 * 924 wide at most, 936 less a padding of 6 on each side.
 */
export const UI_VQYaoMingLuFettersView = component(
  PACKAGE,
  "VQYaoMingLuFettersView",
  placeScreen("仙名录", GROVE, {
    book: column(
      { centerX: 0, top: 210, gap: 20 },
      {
        m_name: plaque(),
        soul: row(
          { gap: 16 },
          {
            title: caption("缚灵值"),
            m_bar: progressBar("violet", { width: 460, titleType: "valueAndMax" }),
            m_btn_info: roundButton("info", 72),
          },
        ),
        skills: row(
          { gap: 24 },
          {
            m_skills: list(SkillButton, { layout: "row", gap: 16, scroll: false }),
            m_btn_lvUp: button("升级", { size: "row" }),
          },
        ),
      },
    ),
    m_btn_reset: entrance("重置", "undo", undefined, { right: 26, top: 220 }),
    sheet: sheetOverDeck(
      { top: 660, height: undefined },
      { m_list: list(UI_FettersItem, { width: 936, grow: 1, gap: 14, padding: 6 }) },
    ),
    foot: deck({ tabs: bookTabs() }),
  }),
);
export type UI_VQYaoMingLuFettersView = UI<typeof UI_VQYaoMingLuFettersView>;

/**
 * m_bar is a line of text in the warning colour here, not a progress bar as in BookCover and the
 * book's page.
 */
export const UI_VQYMLSkillLvUpView = component(
  PACKAGE,
  "VQYMLSkillLvUpView",
  dialogFrame(
    { title: "册中技能", gap: 24 },
    {
      head: row(
        { fillX: true, gap: 28 },
        {
          m_skill: medal("book", 150),
          words: lines({ m_name: heading(), m_desc: paragraph("") }),
        },
      ),
      values: inset({ padding: [16, 32] }, { m_prop: growthLine() }),
      m_cost: cost(),
      m_bar: note("", { color: onPaper.warning }),
      foot: buttonRow({
        m_btn_reset: button("重置", { kind: "secondary", size: "pair" }),
        m_btn_up: button("升级", { size: "pair" }),
      }),
    },
  ),
);
export type UI_VQYMLSkillLvUpView = UI<typeof UI_VQYMLSkillLvUpView>;

/**
 * m_back is the tray of what is given back, not a button. Its minimum height of 160 keeps the
 * dialog from collapsing while the rewards are still empty.
 */
export const UI_VQYMLResetView = component(
  PACKAGE,
  "VQYMLResetView",
  dialogFrame(
    { title: "重置" },
    {
      m_question: question(),
      m_back: inset(
        { minHeight: 160, justify: "center" },
        { m_rewards: rewardList({ columns: 5 }) },
      ),
      m_btn_reset: button("重置", { kind: "danger", size: "pair" }),
    },
  ),
);
export type UI_VQYMLResetView = UI<typeof UI_VQYMLResetView>;

/**
 * The list and the notice for an empty book are both laid out, with no controller between them;
 * view code shows the one that applies.
 */
export const UI_VQYaoMingLuTotalPropView = component(
  PACKAGE,
  "VQYaoMingLuTotalPropView",
  dialogFrame(
    { title: "全册属性" },
    {
      m_list: propList({ padding: [0, 40] }),
      m_empty: emptyList("这一册还是空的", "激活羁绊就有属性"),
    },
  ),
);
export type UI_VQYaoMingLuTotalPropView = UI<typeof UI_VQYaoMingLuTotalPropView>;

/**
 * The card has no width of its own and takes that of its column. The texts stop at 268 so that a
 * long name does not run over into the neighbouring card.
 */
const BadgeCell = component(
  PACKAGE,
  "BadgeCell",
  card(
    { height: 460, gap: 6 },
    {
      m_title: heading("", { fontSize: 36, maxWidth: 268 }),
      m_item: itemCell(132),
      m_held: note("", { maxWidth: 268 }),
      m_btn_buy: priceButton("兑换", { width: 240, height: 110 }),
      m_limit: note("", { maxWidth: 268 }),
    },
  ),
);

/**
 * One list serves the four tabs, so it has to be refilled when m_tab turns. The controller comes
 * from `tabs`, which is why none is declared here, unlike in bookTabs.
 */
export const UI_VQYMLBadgeBagView = component(
  PACKAGE,
  "VQYMLBadgeBagView",
  windowFrame(
    { title: "名牌", height: 1500 },
    {
      m_coins: heading(""),
      tabs: tabs("m_tab", { m_tab1: "百兽", m_tab2: "神机", m_tab3: "古灵", m_tab4: "首领" }),
      m_list: list(BadgeCell, {
        fillX: true,
        grow: 1,
        columns: 3,
        gap: 6,
        padding: [12, 0],
      }),
    },
  ),
);
export type UI_VQYMLBadgeBagView = UI<typeof UI_VQYMLBadgeBagView>;

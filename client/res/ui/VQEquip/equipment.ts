/** The equipment screen, its first page and the suits. */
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
} from "../../../../engine";
import {
  button,
  caption,
  chip,
  chosenName,
  entrance,
  ground,
  heading,
  itemCell,
  lines,
  listRow,
  medal,
  note,
  onPaper,
  pageSheet,
  paragraph,
  part,
  progressBar,
  reddot,
  roundButton,
  screen,
  TabMiddle,
} from "../VQCommon";
import { deck, giftPaper, placeScreen, sheetOverDeck } from "./frames";

/**
 * The files equipment, frames, pieces and refine all register into this one package. A component
 * is told apart by package and name, so a name used in one of them must not be used again in
 * another.
 */
const PACKAGE = "VQEquip";

/**
 * `grow: 1` lets the tabs share evenly the width that the back button leaves in the deck. The page
 * a tab opens is not set here: each use adds it with `selects`.
 */
const tab = (title: string) => TabMiddle.with({ title, grow: 1 });

/**
 * `placeScreen` spreads these members between its background and its title and purse, so a page
 * put into `m_loadPos` stays below both. The paper comes before `m_loadPos`, hence behind the
 * page, and shows on "present" alone, since the gifts page brings no ground of its own. The
 * controller lists its pages in another order than the tabs stand in. Tabs name their page, so
 * moving a tab in the row does not change what it opens.
 */
export const UI_VQEquipMainView = component(
  PACKAGE,
  "VQEquipMainView",
  placeScreen("装备", "dynamic/ui/uibg/growth.jpg", {
    paper: giftPaper().shownOn("m_tab", "present"),
    m_loadPos: holder({ inset: 0 }),
    foot: deck({
      tabs: row(
        { grow: 1, gap: 8 },
        {
          m_tab_equip: tab("装备").selects("m_tab", "equip"),
          m_tab_refine: tab("精炼").selects("m_tab", "refine"),
          m_tab_suit: tab("套装").selects("m_tab", "suit"),
          m_tab_present: tab("礼包").selects("m_tab", "present"),
        },
      ),
    }),
    m_tab: controller("equip", "present", "suit", "refine"),
  }),
);
/**
 * Derived from the tree above, so a member renamed there fails to compile wherever code still uses
 * the old name.
 */
export type UI_VQEquipMainView = UI<typeof UI_VQEquipMainView>;

/** A slot with its name. `m_t0` plays when it has been refined. */
export const EquipSlot = component(
  PACKAGE,
  "EquipSlot",
  column(
    { width: 176, gap: 4 },
    {
      picture: stack({
        m_equip: itemCell(156),
        m_better: chip("可换", "jade", { left: -12, bottom: -8, visible: false, touchable: false }),
        m_ani: loader("", { inset: -70, touchable: false }),
      }),
      m_title: note(),
      m_t0: transition([
        { target: "m_equip", duration: 0.12, to: { scale: 0.86 } },
        { at: 0.12, label: "go" },
        {
          target: "m_equip",
          at: 0.12,
          duration: 0.24,
          from: { scale: 1.2 },
          to: { scale: 1 },
          ease: "backOut",
        },
      ]),
    },
  ),
);
/**
 * Shares its name with the component. TypeScript keeps values and types apart, so one import
 * brings both: the value for `list(EquipSlot, …)` and the type for code that fills a slot.
 */
export type EquipSlot = UI<typeof EquipSlot>;

/**
 * Builds a new list on each call, because every place needs its own: attack and defence here, and
 * the two pages of the refine screen. It does not scroll, so all slots must fit the row. Four of
 * them take 4 * 176 + 3 * 24 = 776; the refine page sets the gap to 0, which brings them to 704
 * and makes room for its arrows.
 */
export const slotList = () =>
  list(EquipSlot, { layout: "row", gap: 24, grow: 1, justify: "center", scroll: false });

/** Its origin is where the figure stands. */
const Place = component(
  PACKAGE,
  "Place",
  group(
    { width: 0, height: 0, touchable: false },
    {
      shadow: part("light", { x: -110, y: -32, width: 220, height: 64, color: "#0C1A24" }),
      m_pos: holder({ x: 0, y: 0 }),
      m_title: caption("", { ...chosenName, centerX: 0, y: 4, maxWidth: 300 }),
    },
  ),
);

/** `m_isFull` 1: the hero steps back for the one before him. */
const Lineup = component(
  PACKAGE,
  "Lineup",
  group(
    { width: 1080, height: 400, touchable: false },
    {
      m_pos2: Place.with({ x: 145, y: 380 }),
      m_pos3: Place.with({ x: 935, y: 380 }),
      m_pos6: Place.with({ x: 540, y: 405 }),
      // Last the row behind: those before it must not hide its names.
      m_pos4: Place.with({ x: 310, y: 225 }),
      m_pos5: Place.with({ x: 770, y: 225 }),
      m_pos1: Place.with({ x: 540, y: 270 }).on("m_isFull", { 1: { y: 160 } }),
      m_isFull: controller(2),
    },
  ),
);

/**
 * The lineup comes first so that the buttons and the sheet lie over the figures. `m_list_equip`
 * holds the attack slots and `m_list_equip2` those of defence, so the filling code must split the
 * pieces the same way. The foot has a fixed height of 136, and `m_rzQiPao` starts hidden and takes
 * no touches, so showing it neither moves the rows nor catches a press meant for what lies
 * beneath.
 */
export const UI_VQEquipView = component(
  PACKAGE,
  "VQEquipView",
  screen({
    m_formationPos: Lineup.with({ centerX: 0, centerY: -150 }),
    left: column(
      { left: 26, top: 250, gap: 64 },
      {
        m_btn_bag: entrance("背包", "bag"),
        m_btn_gem: entrance("宝石", "gem"),
        m_btn_yml: entrance("仙名录", "book"),
      },
    ),
    right: column(
      { right: 26, top: 250, gap: 64 },
      {
        m_btn_resonace: entrance("共鸣", "refine"),
        m_mark: entrance("刻印", "mark"),
      },
    ),
    power: row(
      { centerX: 0, top: 230, gap: 16 },
      {
        worth: row(
          { height: 64, gap: 12, padding: [0, 40] },
          { ground: part("strip", { inset: 0 }), whose: caption("装备"), m_fight: caption("") },
        ),
        m_btn_detail: roundButton("info", 72),
      },
    ),
    sheet: sheetOverDeck(
      { justify: "between" },
      {
        attack: row({ fillX: true }, { kind: medal("attack", 96), m_list_equip: slotList() }),
        defence: row({ fillX: true }, { kind: medal("defence", 96), m_list_equip2: slotList() }),
        foot: stack(
          { fillX: true, height: 136 },
          {
            m_hint: note("点一件装备，可以替换或精炼"),
            m_btn_refine: button("一键精炼", { size: "pair" }, { m_red: reddot() }),
            m_rzQiPao: ground(
              "hintBox",
              { right: -14, centerY: 0, padding: [16, 24], visible: false, touchable: false },
              {
                words: note("敲一敲，更结实", { color: onPaper.main }),
              },
            ),
          },
        ),
      },
    ),
  }),
);
export type UI_VQEquipView = UI<typeof UI_VQEquipView>;

/** One step of a suit, or of the refine resonance. */
export const StageRow = component(
  PACKAGE,
  "StageRow",
  listRow(
    { height: 200, follows: { m_state: { reached: "selected" } } },
    {
      m_item: itemCell(128),
      words: lines(
        { m_title: heading(), m_desc: paragraph("", { color: onPaper.second }) },
        { gap: 4 },
      ),
      m_bar: progressBar("jade", { width: 170, titleType: "valueAndMax" }).shownOn(
        "m_state",
        "ahead",
      ),
      done: chip("已激活", "jade").shownOn("m_state", "reached"),
      m_state: controller("ahead", "reached"),
    },
  ),
);

/**
 * This sheet comes from `pageSheet`, not `sheetOverDeck`, so it has no spacer for the deck. The
 * list's bottom margin of 140 keeps that room instead, against the spacer's 170 - 40 = 130. The
 * list is virtual and reuses its rows while scrolling, so whoever fills a `StageRow` must set
 * `m_state` for reached and ahead alike, or a row keeps the look of the stage it showed before.
 */
export const UI_VQEquipSuitView = component(
  PACKAGE,
  "VQEquipSuitView",
  screen({
    sheet: pageSheet(
      { top: 230, height: undefined, gap: 16 },
      {
        title: heading("穿上足够多同品质以上的装备，套装自己生效"),
        m_list: list(StageRow, {
          width: 936,
          grow: 1,
          gap: 14,
          padding: 6,
          margin: [0, 0, 140, 0],
          virtual: true,
        }),
      },
    ),
  }),
);
export type UI_VQEquipSuitView = UI<typeof UI_VQEquipSuitView>;

/*
 * Declares the layouts of the magic weapon screens: the main page, the tips, the two choosers, the
 * bag and the atlas. Each screen is a tree of named children built once by `component`, and the
 * `UI<typeof …>` type beside it gives other code typed access to those names. Nothing here loads
 * weapon data: texts start empty or hold placeholders such as `{lv}`, and code elsewhere fills
 * them and sets the controllers that `shownOn`, `on` and `follows` react to. Child names are
 * therefore a contract, and renaming one breaks the string references to it. The two full-screen
 * overlays also hand their mask to `closers` during setup.
 */
import {
  column,
  component,
  controller,
  list,
  loader,
  row,
  stack,
  type UI,
  UIButton,
} from "../../../../engine";
import {
  body,
  button,
  buttonRow,
  chip,
  cost,
  countedRows,
  dialogFrame,
  dim,
  emptyList,
  heading,
  headingOnDark,
  icon,
  inset,
  itemCell,
  lines,
  linkButton,
  listRow,
  note,
  onPaper,
  pageSheet,
  pageTitle,
  paragraph,
  paragraphOnDark,
  part,
  progressBar,
  reddot,
  roundButton,
  screen,
  separator,
  TabLeft,
  tabLine,
  TabRight,
  tipFrame,
  valueLine,
  widget,
  windowFrame,
} from "../VQCommon";
import { closers } from "../VQCommon/closers";
import { closingHint } from "../VQCommon/showcase";
import { steadyPicture } from "../VQCommon/steadyPicture";
import { currencyList } from "../VQMain/currency";
import {
  attrList,
  filterList,
  hall,
  PACKAGE,
  suitCounts,
  suitEffects,
  VQMagicSuitHeading,
  VQMagicSuitNameList,
} from "./parts";

/**
 * Makes a new title and value pair on each call, so no two cells share a node. `attrCell` puts the
 * pair under the names it is given: `attrCell("m_lab_attrN0", "m_lab_attrV0")` yields a row with
 * exactly those two children. The cast is needed because TypeScript widens computed generic keys
 * to a plain string index, which would lose the names in the view's type.
 */
const attr = () => ({ title: note("", { fontSize: 34 }), value: heading("", { grow: 1 }) });
const attrCell = <N extends string, V extends string>(name: N, value: V) => {
  const { title, value: amount } = attr();
  return row({ width: 430, height: 60, gap: 16 }, { [name]: title, [value]: amount } as Record<
    N,
    typeof title
  > &
    Record<V, typeof amount>);
};

/** What a worn weapon does in a fight. */
const SkillLine = component(
  PACKAGE,
  "SkillLine",
  row(
    { fillX: true, minHeight: 62, gap: 16 },
    { m_icon: icon("", 62), m_title: paragraph("", { fillX: false, grow: 1, fontSize: 34 }) },
  ),
);

/**
 * The attribute grid has two columns of 430 with a gap of 20, so it needs 880 inside its padding,
 * and six cells make three lines of 60. The sheet has a fixed height of 930, and the skill list
 * takes what the other blocks leave. No controller here chooses between `m_list_suitCount` and
 * `m_noSuit`, so the code that fills the page has to show the right one. `m_easyPlace` keeps its
 * width of 350 when the button inside it is hidden, which holds the bag button in place under the
 * "between" layout.
 */
export const UI_VQMagicWeaponMainView = component(
  PACKAGE,
  "VQMagicWeaponMainView",
  screen({
    m_bg: steadyPicture("", { fromTop: true }),
    hall: hall(),
    page: pageTitle("法宝", { left: 36, top: 78 }),
    m_top: currencyList(),
    sheet: pageSheet(
      { gap: 18, height: 930 },
      {
        head: row(
          { fillX: true, gap: 24 },
          {
            m_fightPower: widget(
              "FightPower",
              row({ gap: 14 }, { title: body("法宝战力"), m_fight: heading("", { fontSize: 52 }) }),
            ),
            gap: stack({ grow: 1 }, {}),
            m_btn_attr: linkButton("全部属性"),
          },
        ),
        values: inset(
          { padding: [14, 36], layout: "grid", columns: 2, gap: 20, lineGap: 0 },
          {
            cell0: attrCell("m_lab_attrN0", "m_lab_attrV0"),
            cell1: attrCell("m_lab_attrN1", "m_lab_attrV1"),
            cell2: attrCell("m_lab_attrN2", "m_lab_attrV2"),
            cell3: attrCell("m_lab_attrN3", "m_lab_attrV3"),
            cell4: attrCell("m_lab_attrN4", "m_lab_attrV4"),
            cell5: attrCell("m_lab_attrN5", "m_lab_attrV5"),
          },
        ),
        suits: row(
          { fillX: true, height: 94, gap: 24 },
          {
            title: heading("套装"),
            m_list_suitCount: suitCounts(),
            m_noSuit: note("同一套的法宝一起佩戴，会互相壮胆"),
            gap: stack({ grow: 1 }, {}),
            m_btn_restrain: roundButton("info", 84),
          },
        ),
        line: separator(),
        m_list_skill: list(SkillLine, { fillX: true, grow: 1, gap: 4 }),
        foot: buttonRow(
          {
            m_btn_back: roundButton("back"),
            m_btn_bag: button(
              "法宝袋",
              { kind: "secondary", size: "pair", width: 350 },
              { m_red: reddot() },
            ),
            m_easyPlace: stack(
              { width: 350 },
              { m_btn_easyUp: button("一键升级", { size: "pair", width: 350 }) },
            ),
          },
          { justify: "between", gap: 0 },
        ),
      },
    ),
  }),
);
export type UI_VQMagicWeaponMainView = UI<typeof UI_VQMagicWeaponMainView>;

/** The weapon at the head of a page, on paper. */
const weaponHead = () => ({
  m_item: itemCell(180),
  words: lines(
    {
      m_name: heading("", { fontSize: 46 }),
      m_level: note(""),
      m_skillDesc: paragraph("", { fontSize: 34 }),
    },
    { gap: 6 },
  ),
});

/**
 * Stacks the weapon's head, base attributes, suit block and price above two buttons. The tree has
 * no controller, so whoever opens the tip must hide what does not apply, for example the suit
 * heading, names and effects of a weapon without a suit. Each button carries its own `m_red`,
 * reached through that button, so the two dots are set separately.
 */
export const UI_VQMagicWeaponTip = component(
  PACKAGE,
  "VQMagicWeaponTip",
  dialogFrame(
    { title: "法宝", gap: 18 },
    {
      head: row({ fillX: true, gap: 28, align: "start" }, weaponHead()),
      values: inset({ padding: [14, 26] }, { m_list_baseAttr: attrList() }),
      m_suit: VQMagicSuitHeading,
      m_list_suitNames: VQMagicSuitNameList,
      m_list_suitAttr: suitEffects(),
      line: separator(),
      price: row({ height: 80, gap: 20 }, { m_limit: note("", { fontSize: 34 }), m_cost: cost() }),
      foot: buttonRow({
        m_btn_replace: button("替换", { kind: "secondary", size: "pair" }, { m_red: reddot() }),
        m_btn_lvUp: button("升级", { size: "pair" }, { m_red: reddot() }),
      }),
    },
  ),
);
export type UI_VQMagicWeaponTip = UI<typeof UI_VQMagicWeaponTip>;

/**
 * Children shared by the main and the deputy row. The spread at each use copies only the outer
 * object, so both rows are built from the same nested descriptions and an edit here changes both
 * choosers. `m_suit` at 1 shows the suit line and its effects together. `m_better` starts
 * invisible and follows no controller, so code must switch it directly.
 */
const candidate = {
  m_slot: itemCell(150),
  words: column(
    { grow: 1, align: "stretch", gap: 4 },
    {
      top: row(
        { gap: 14 },
        {
          m_name: heading("", { grow: 1 }),
          m_better: chip("更强", "jade", { height: 46, visible: false }),
        },
      ),
      m_skillDesc: paragraph(""),
      m_suit_iconNameCount: note("").shownOn("m_suit", 1),
      m_list_suitAttr: suitEffects().shownOn("m_suit", 1),
    },
  ),
  /** 1 for a weapon that would go on with a suit that is worn. */
  m_c1: controller(2),
  m_suit: controller(2),
};

/**
 * No fixed height: the row starts at 196 and can grow when the skill text wraps or the suit
 * effects are shown. `as const` keeps the padding a tuple of four numbers instead of a plain
 * number array.
 */
const rowOptions = { height: undefined, minHeight: 196, padding: [20, 28, 20, 38] } as const;

/**
 * `follows` ties the row's look to `m_c1`: page 1 gives it the "new" look, while page 0 has no
 * entry of its own. `UIButton` is the class behind the row, so the whole row acts as a button.
 */
export const VQMagicChooseMainItem = component(
  PACKAGE,
  "VQMagicChooseMainItem",
  listRow({ ...rowOptions, follows: { m_c1: { 1: "new" } } }, { ...candidate }),
  UIButton,
);
/**
 * Same options and children as the main row, registered under its own name. Keep the two alike,
 * because `candidates` and `CandidateRow` are typed by the main row and accept this one only while
 * the shapes match.
 */
export const VQMagicChooseDeputyItem = component(
  PACKAGE,
  "VQMagicChooseDeputyItem",
  listRow({ ...rowOptions, follows: { m_c1: { 1: "new" } } }, { ...candidate }),
  UIButton,
);
/**
 * Taken from the main row but fits the deputy row too, so one filling routine can serve both
 * lists.
 */
export type CandidateRow = UI<typeof VQMagicChooseMainItem>;

/** What lies in the slot now. */
const VQMagicUsedItem = component(
  PACKAGE,
  "VQMagicUsedItem",
  row(
    { width: 924, minHeight: 190, gap: 24, padding: [16, 28] },
    {
      ground: part("inset", { inset: 0 }),
      m_slot: itemCell(150),
      words: lines(
        {
          m_name: heading(""),
          m_skillDesc: paragraph(""),
        },
        { gap: 4 },
      ),
      worn: chip("佩戴中", "jade", { height: 52 }),
    },
  ),
);

/**
 * The parameter is typed by the main row, and the deputy row passes because its shape is the same.
 * The list is virtual, so code that fills a row should set `m_c1`, `m_suit` and `m_better` both
 * ways, on and off, and not count on their starting state.
 */
const candidates = (row: typeof VQMagicChooseMainItem) =>
  list(row, { ...countedRows, virtual: true });

/**
 * A function, so each chooser gets its own node and can place it with its own `centerY`: 120 in
 * the main one, 60 in the deputy one.
 */
const nothing = () => emptyList("没有可换的法宝", "法宝藏在各幕首领身后");

/**
 * Meant to be spread into a window's children, where it adds the keys `line` and `foot`. In an
 * object literal a later key replaces an earlier one of the same name, so a chooser must not use
 * these two names for anything else.
 */
const chooserFoot = () => ({
  line: separator(),
  foot: row(
    { fillX: true, height: 130, gap: 20 },
    {
      m_list_suitCount: suitCounts(),
      gap: stack({ grow: 1 }, {}),
      m_btn_gogogo: button("去找法宝", { kind: "secondary", size: "middle" }),
    },
  ),
});

/**
 * The controllers sit at different depths: `m_usedOne` and `m_empty` belong to `m_part1`, and
 * `m_selectElement` to `m_bottomComp` inside it. The empty notice lies beside the list's container
 * and not in it, and is shown by setting `m_empty` to 1; `m_usedOne` at 1 shows the worn weapon on
 * top.
 */
export const UI_VQMagicWeaponChooseMainView = component(
  PACKAGE,
  "VQMagicWeaponChooseMainView",
  windowFrame(
    { title: "主法宝", minHeight: 1000 },
    {
      m_part1: widget(
        "ChooseMainPart",
        column(
          { fillX: true, grow: 1, gap: 16 },
          {
            m_item_used: VQMagicUsedItem.shownOn("m_usedOne", 1),
            m_bottomComp: widget(
              "ChooseMainBottom",
              column(
                { fillX: true, grow: 1, gap: 10 },
                {
                  m_selectTypes: filterList(),
                  middle: stack(
                    { fillX: true, grow: 1 },
                    { m_list_canUse: candidates(VQMagicChooseMainItem) },
                  ),
                  /** The element that is chosen; 0 is all. */
                  m_selectElement: controller(4),
                },
              ),
            ),
            empty: nothing().with({ centerX: 0, centerY: 120 }).shownOn("m_empty", 1),
            m_usedOne: controller(2),
            m_empty: controller(2),
          },
        ),
      ),
      ...chooserFoot(),
    },
  ),
);
export type UI_VQMagicWeaponChooseMainView = UI<typeof UI_VQMagicWeaponChooseMainView>;

/**
 * Close to the main chooser, but the paths differ. `m_empty` and its notice belong to the window
 * here and not to `m_part1`, the filter is called `m_list_select`, and there is no element choice.
 * Code shared by both choosers has to allow for this.
 */
export const UI_VQMagicWeaponChooseDeputyView = component(
  PACKAGE,
  "VQMagicWeaponChooseDeputyView",
  windowFrame(
    { title: "副法宝", minHeight: 1000 },
    {
      m_part1: widget(
        "ChooseDeputyPart",
        column(
          { fillX: true, grow: 1, gap: 10 },
          {
            m_item_used: VQMagicUsedItem.shownOn("m_usedOne", 1),
            m_list_select: filterList(),
            middle: stack(
              { fillX: true, grow: 1 },
              { m_list_canUse: candidates(VQMagicChooseDeputyItem) },
            ),
            m_usedOne: controller(2),
          },
        ),
      ),
      empty: nothing().with({ centerX: 0, centerY: 60 }).shownOn("m_empty", 1),
      ...chooserFoot(),
      m_empty: controller(2),
    },
  ),
);
export type UI_VQMagicWeaponChooseDeputyView = UI<typeof UI_VQMagicWeaponChooseDeputyView>;

/** A weapon in the bag: owned, or a heap of its fragments. */
export const VQMagicWeaponBagItem = component(
  PACKAGE,
  "VQMagicWeaponBagItem",
  column(
    { width: 220, height: 288, gap: 8, opaque: true },
    {
      m_slot: itemCell(190).with({ touchable: false }),
      m_title: heading("", { fontSize: 34, maxWidth: 216 }),
      m_used: chip("佩戴中", "jade", { x: 0, y: 140, height: 44 }).shownOn("m_state", "worn"),
      m_chips: progressBar("violet", { width: 196, height: 34, titleType: "valueAndMax" }).shownOn(
        "m_state",
        "fragments",
      ),
      m_state: controller("owned", "worn", "fragments"),
    },
  ),
  UIButton,
);
export type BagCell = UI<typeof VQMagicWeaponBagItem>;

/**
 * Four cells of 220 with three gaps of 14 take 922, and the padding of 10 on both sides makes 942.
 * The inset of -6 lets the list reach 6 past its container on each side, so a container of 930 is
 * just wide enough; check this sum before changing a cell's width. The pages of `m_c1` are named
 * by the Chinese words themselves, so changing those words also changes the page names. The
 * currency list goes in as a third argument, apart from the window's content.
 */
export const UI_VQMagicWeaponBagView = component(
  PACKAGE,
  "VQMagicWeaponBagView",
  windowFrame(
    { title: "法宝袋" },
    {
      tabs: column(
        { fillX: true },
        {
          m_tabList: list([TabLeft, TabRight], {
            layout: "row",
            gap: 8,
            selection: "single",
            scroll: false,
          }),
          line: tabLine(),
        },
      ),
      m_list_select: filterList(),
      middle: stack(
        { fillX: true, grow: 1 },
        {
          m_list: list(VQMagicWeaponBagItem, {
            inset: -6,
            padding: 10,
            columns: 4,
            justify: "start",
            gap: 14,
            lineGap: 24,
            virtual: true,
          }),
          m_empty: emptyList("这一类还没有法宝", "打赢一幕的首领，他会交出来").shownOn(
            "m_isEmpty",
            1,
          ),
        },
      ),
      line: separator(),
      atlas: row(
        { fillX: true, height: 130, gap: 20 },
        {
          words: lines(
            {
              m_lab_lv: heading("图鉴 {lv} 级"),
              m_prog_tj: progressBar("gold", { width: 520, height: 40, titleType: "valueAndMax" }),
            },
            { gap: 10, align: "start" },
          ),
          m_btn_goToSeeSee: button("看图鉴", { size: "middle" }, { m_red: reddot() }),
        },
      ),
      m_c1: controller("主法宝", "副法宝"),
      m_isEmpty: controller(2),
    },
    { m_top: currencyList() },
  ),
);
export type UI_VQMagicWeaponBagView = UI<typeof UI_VQMagicWeaponBagView>;

/**
 * Pairs of title and words, shown in this order. Another pair adds another row with no further
 * change.
 */
const LESSONS = [
  ["主法宝", "四座亮龛。出手靠它们：攻击、速度和绝技。"],
  ["副法宝", "柜里六格。挨打靠它们：生命、防御和克制。"],
  ["位置等级", "等级长在位置上，换了法宝也还在。"],
  ["套装", "同一套的放一起，两件就有动静，越齐越响。"],
];

/**
 * Each lesson becomes a child named by its index, `lesson0` to `lesson3`. The prefix matters:
 * JavaScript puts keys that are bare integers before all other string keys, which would move the
 * rows ahead of `paper` and `title`. The column is not touchable, so a tap on the paper is left to
 * `m_mask` behind it. Setup looks the mask up by its name and stores it in `closers` under this
 * view, so the name and the string must change together.
 */
export const UI_VQMagicWeaponRestrain = component(
  PACKAGE,
  "VQMagicWeaponRestrain",
  screen({
    m_mask: dim(),
    middle: column(
      { centerX: 0, centerY: 0, width: 940, gap: 20, padding: [56, 58], touchable: false },
      {
        paper: part("dialog", { inset: 0 }),
        title: heading("法宝怎么摆", { fontSize: 52 }),
        ...Object.fromEntries(
          LESSONS.map(([title, words], at) => [
            `lesson${at}`,
            row(
              { fillX: true, gap: 20, align: "start" },
              {
                title: heading(title, { width: 180, color: onPaper.gain }),
                words: paragraph(words, { fillX: false, grow: 1 }),
              },
            ),
          ]),
        ),
      },
    ),
    hint: closingHint(),
  }).setup((_, { owner }) => closers.set(owner, { mask: owner.getChild("m_mask") })),
);
export type UI_VQMagicWeaponRestrain = UI<typeof UI_VQMagicWeaponRestrain>;

/**
 * `m_list` and `m_empty` are not bound to a controller, so the code that fills the tip must show
 * one and hide the other.
 */
export const UI_VQMagicWeaponAttrTip = component(
  PACKAGE,
  "VQMagicWeaponAttrTip",
  dialogFrame(
    { title: "法宝属性", gap: 18 },
    {
      m_list: list(valueLine(), { fillX: true, scroll: false }),
      m_empty: note("还没有法宝，也就还没有属性"),
      line: separator(),
      note: note("拥有就有效，佩戴的再加上位置等级"),
    },
  ),
);
export type UI_VQMagicWeaponAttrTip = UI<typeof UI_VQMagicWeaponAttrTip>;

/**
 * The box takes no touches, which leaves a tap on it to the mask, the object registered in
 * `closers`.
 */
export const UI_VQMagicWeaponSkillDescTip = component(
  PACKAGE,
  "VQMagicWeaponSkillDescTip",
  screen({
    m_mask: dim(0.3),
    box: tipFrame(
      { centerX: 0, centerY: 0, width: 760, touchable: false },
      { m_title: headingOnDark("") },
      { m_desc: paragraphOnDark("") },
    ),
  }).setup((_, { owner }) => closers.set(owner, { mask: owner.getChild("m_mask") })),
);
export type UI_VQMagicWeaponSkillDescTip = UI<typeof UI_VQMagicWeaponSkillDescTip>;

/**
 * `m_has` at 0 fades only the icon, to 0.28; the title, the stars and the background keep their
 * full strength.
 */
const AtlasCell = component(
  PACKAGE,
  "AtlasCell",
  column(
    { width: 296, gap: 6, padding: [18, 12], opaque: true },
    {
      m_bg: part("row", { inset: 0 }),
      m_icon: loader("", { width: 170, height: 170 }).on("m_has", { 0: { alpha: 0.28 } }),
      m_title: heading("", { fontSize: 36, maxWidth: 270 }),
      m_stars: note(""),
      m_has: controller(2),
    },
  ),
  UIButton,
);
export type AtlasCell = UI<typeof AtlasCell>;

/**
 * Three cells of 296 with two gaps of 12 take 912, and the padding of 6 on each side makes 924.
 * The list takes the height the other blocks leave, and the story box has a minimum height of 170,
 * so stories that fit in it do not resize the list when the selection changes.
 */
export const UI_VQMagicWeaponTujianView = component(
  PACKAGE,
  "VQMagicWeaponTujianView",
  windowFrame(
    { title: "法宝图鉴" },
    {
      head: row(
        { fillX: true, gap: 20 },
        { m_count: heading("见过 {have}/{all} 件", { grow: 1 }), m_lv: heading("图鉴 {lv} 级") },
      ),
      m_list: list(AtlasCell, {
        fillX: true,
        grow: 1,
        columns: 3,
        gap: 12,
        lineGap: 16,
        padding: 6,
        virtual: true,
      }),
      story: inset(
        { padding: [18, 32], minHeight: 170, gap: 4 },
        { m_name: heading(""), m_story: paragraph("", { align: "center" }) },
      ),
      values: row(
        { fillX: true, height: 130, gap: 16 },
        { m_props: paragraph("", { fillX: false, grow: 1, fontSize: 34 }), m_cost: cost() },
      ),
      foot: buttonRow({
        m_btn_lvUp: button("提升图鉴", { size: "pair" }, { m_red: reddot() }),
      }),
    },
  ),
);
export type UI_VQMagicWeaponTujianView = UI<typeof UI_VQMagicWeaponTujianView>;

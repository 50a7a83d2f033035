/** Talents, atlas and breaking up. */
import {
  column,
  component,
  controller,
  group,
  list,
  loader,
  row,
  shape,
  stack,
  transition,
  type UI,
  UIButton,
} from "../../../../engine";
import {
  body,
  button,
  buttonRow,
  comboBox,
  cost,
  emptyList,
  growthLine,
  heading,
  icon,
  inset,
  labelled,
  note,
  pageTitle,
  part,
  progressBar,
  reddot,
  rewardList,
  rimReddot,
  roundButton,
  screen,
  sectionTitle,
  separator,
  sign,
  stamp,
  tabBox,
  TabButton,
  tabReddot,
  tabTitle,
  tick,
  windowFrame,
} from "../VQCommon";
import { deck, sheetOverDeck } from "../VQEquip/frames";
import { currencyList } from "../VQMain/currency";
import { BagEntry, PACKAGE, piece } from "./parts";

/**
 * The face and the glow follow this side: 176 - 16 = 160 for the face, 176 + 40 = 216 for the
 * glow. The icon does not: 42 + 92 + 42 = 176 is written out, and so are the places of the nodes
 * in `TalentFloor`, where 372 + 88 = 460 is the middle of a floor. A new size needs all of those
 * worked out again.
 */
const NODE = 176;

/** `m_c1`: 0 closed, 1 can rise, 2 open, 3 full. */
export const TalentNode = component(
  PACKAGE,
  "TalentNode",
  group(
    { width: NODE, height: NODE + 50, opaque: true, pivot: 0.5 },
    {
      glow: part("light", {
        x: -20,
        y: -20,
        width: NODE + 40,
        height: NODE + 40,
        quality: 5,
      }).shownOn("m_c1", 1, 3),
      m_face: part("skillButton", {
        x: 8,
        y: 8,
        width: NODE - 16,
        height: NODE - 16,
        quality: 3,
      }).on("m_c1", { 0: { state: "disabled" } }),
      m_icon: icon("", 92)
        .with({ x: 42, y: 42 })
        .on("m_c1", { 0: { alpha: 0.45 } }),
      m_lv: labelled("nameStrip", "", { centerX: 0, y: NODE - 20, height: 46 }),
      m_red: rimReddot(NODE),
      m_c1: controller(4),
      m_up: transition([
        { target: "m_face", duration: 0.35, from: { scale: 1.4 }, ease: "backOut" },
        { target: "m_icon", duration: 0.35, from: { scale: 1.6 }, ease: "backOut" },
      ]),
    },
  ),
  UIButton,
);
/**
 * `m_c1` alone decides the look: page 0 dims the icon and disables the face, pages 1 and 3 add the
 * glow, and page 2 is the plain state. `m_up` scales the face and the icon but leaves the page as
 * it is, so a rise needs both the new page and the transition.
 */
export type TalentNode = UI<typeof TalentNode>;

/**
 * The resting colour of each cord, which holds until the controller of its branch goes to page 1.
 */
const LINE = "#2A5F78";
const LIT = "#FFC53D";
/**
 * Shared by the stem, both arms and both drops, each under its own controller. Page 0 has no
 * entry, so going back to it restores `LINE`.
 */
const lit = { 1: { color: LIT } };
/**
 * Cords are 12 thick and placed by their edge, so a line centred on 460 starts at 454. Arms lie at
 * 54 to 66, and the drops and the shortened stem overlap that band in full, which closes the
 * corners.
 */
const cord = (place: object) => shape(LINE, { ...place });

/** A floor of the tree, and the lines that lead up to it from the one below. */
export const TalentFloor = component(
  PACKAGE,
  "TalentFloor",
  group(
    { width: 920, height: 360 },
    {
      /** `m_kind`: 0 none, 1 one node meets several, 2 one meets one. */
      lines: group(
        { x: 0, y: 240, width: 920, height: 120, touchable: false },
        {
          /** Half as long where two nodes lie on the one side. */
          stem: cord({ x: 454, y: -20, width: 12, height: 140 })
            .on("m_middle", lit)
            .on("m_stem", { above: { height: 86 }, below: { y: 54, height: 66 } }),
          leftArm: cord({ x: 160, y: 54, width: 300, height: 12 })
            .on("m_left", lit)
            .shownOn("m_wide", 1),
          rightArm: cord({ x: 460, y: 54, width: 300, height: 12 })
            .on("m_right", lit)
            .shownOn("m_wide", 1),
          leftDrop: cord({ x: 154, y: -20, width: 12, height: 86 })
            .on("m_left", lit)
            .on("m_forks", { down: { y: 54 } })
            .shownOn("m_wide", 1),
          rightDrop: cord({ x: 754, y: -20, width: 12, height: 86 })
            .on("m_right", lit)
            .on("m_forks", { down: { y: 54 } })
            .shownOn("m_wide", 1),
        },
      ).shownOn("m_hasLine", 1),
      m_node0: TalentNode.with({ x: 372, y: 16 }).on("m_count", { 2: { x: 72 }, 3: { x: 72 } }),
      m_node1: TalentNode.with({ x: 672, y: 16 })
        .on("m_count", { 3: { x: 372 } })
        .shownOn("m_count", 2, 3),
      m_node2: TalentNode.with({ x: 672, y: 16 }).shownOn("m_count", 3),
      m_count: controller(4),
      m_left: controller(2),
      m_middle: controller(2),
      m_right: controller(2),
      m_wide: controller(2),
      m_hasLine: controller(2),
      m_forks: controller("up", "down"),
      m_stem: controller("whole", "above", "below"),
    },
  ),
);
/**
 * `m_count` is the number of nodes itself: one stands at centre 460, two at 160 and 760, three at
 * all of these. Arms and drops need `m_wide` 1, and the whole group needs `m_hasLine` 1. Two nodes
 * above one take `m_forks` up and `m_stem` below: the drops run from -20 to 66, the stem from 54
 * to 120. One above two takes down and above. Where the middle has a node too, the stem stays
 * whole. `m_left` and `m_right` light an arm together with its drop.
 */
export type TalentFloor = UI<typeof TalentFloor>;

/** `m_style`: 0 the first, 1 between, 2 the last. */
const PageTab = component(
  PACKAGE,
  "PageTab",
  stack(
    { ...tabBox(236), opaque: true },
    {
      ground: part("tab", { inset: 0 }).on("m_button", { selected: { state: "selected" } }),
      m_title: tabTitle(),
      m_red: tabReddot(),
      m_style: controller(3),
      m_button: controller("up", "selected"),
    },
  ),
  UIButton,
);
export type PageTab = UI<typeof PageTab>;

/**
 * Room kept free at the foot for the deck, which this view does not draw itself. The floors end 20
 * above it, at 190 from the bottom.
 */
const DECK = 170;

/**
 * The floors are listed without a gap, since their cords are measured to meet at the edges: a stem
 * ends at 240 + 120 = 360, the full height of a floor, and a gap would cut it. The head ends at
 * 196 + 100 = 296, which leaves 20 before the list. As the list is virtual, filling a floor should
 * set all its controllers, not only those that differ from the default.
 */
export const UI_VQCollectionTalentView = component(
  PACKAGE,
  "VQCollectionTalentView",
  group(
    { inset: 0 },
    {
      veil: shape("#06111A99", { inset: 0, bleed: true }),
      head: row(
        { left: 60, right: 60, top: 196, height: 100, justify: "between" },
        {
          m_pages: list(PageTab, { layout: "row", gap: 8, scroll: false }),
          m_quick: tick("一键点满", { dark: true }),
        },
      ),
      m_floors: list(TalentFloor, {
        centerX: 0,
        width: 920,
        top: 316,
        bottom: DECK + 20,
        virtual: true,
        padding: [20, 0],
      }),
    },
  ),
);
export type UI_VQCollectionTalentView = UI<typeof UI_VQCollectionTalentView>;

/**
 * Narrow enough for ten in a row: 10 * 84 + 9 * 6 = 894 units. The list that holds them does not
 * scroll, so more levels or a wider tab would run out of the sheet.
 */
const LevelTab = component(
  PACKAGE,
  "LevelTab",
  stack(
    { ...tabBox(84), opaque: true },
    {
      ground: part("tab", { inset: 0 }).on("m_button", { selected: { state: "selected" } }),
      m_title: tabTitle("", { fontSize: 36 }),
      m_button: controller("up", "selected"),
    },
  ),
  UIButton,
);

/**
 * The three nodes climb from the lower left to the upper right. `m_node` is placed by its size
 * before the zoom: 452 + 88 = 540, the middle of the stage, and it stays centred at 1.7 only
 * because `TalentNode` has its pivot at 0.5. `m_cost` and `m_lit` share one inset, and no
 * controller chooses between them, so the code that fills the view has to show one and hide the
 * other. The same holds for `m_before` and `m_next` at the ends of the tree.
 */
export const UI_VQCollectionTalentUpView = component(
  PACKAGE,
  "VQCollectionTalentUpView",
  screen({
    m_bg: loader("dynamic/ui/uibg/curio-room.jpg", { inset: 0, fill: "cover" }),
    veil: shape("#06111A88", { inset: 0 }),
    page: pageTitle("天赋", { left: 36, top: 78 }),
    m_top: currencyList(),
    stage: group(
      { width: 1080, height: 1000, centerX: 0, top: 170 },
      {
        glow: part("light", { x: 190, y: 130, width: 700, height: 700, quality: 5 }),
        m_before: TalentNode.with({ x: 120, y: 700 }),
        m_node: TalentNode.with({ x: 452, y: 380, zoom: 1.7 }),
        m_next: TalentNode.with({ x: 790, y: 90 }),
      },
    ),
    m_sheet: sheetOverDeck(
      { height: 1050, gap: 14 },
      {
        m_name: heading("", { fontSize: 48 }),
        m_levels: list(LevelTab, { layout: "row", gap: 6, selection: "single", scroll: false }),
        m_props: list(
          component(PACKAGE, "TalentLine", row({ fillX: true }, { m_line: growthLine("") })),
          { fillX: true, gap: 8, scroll: false },
        ),
        m_note: note(""),
        // A node has one attribute or three.
        costs: inset(
          { grow: 1, justify: "center" },
          { m_cost: cost({ cells: 112 }), m_lit: stamp("已点亮") },
        ),
        foot: buttonRow({ m_btn_up: button("点亮", { size: "main" }, { m_red: reddot() }) }),
      },
    ),
    m_deck: deck({}),
    m_levelPage: controller(10),
  }),
);
export type UI_VQCollectionTalentUpView = UI<typeof UI_VQCollectionTalentUpView>;

/**
 * `m_known` changes the ground only. The piece keeps a state of its own, `m_state`, so an entry
 * not yet known needs both set. The piece is as large as its cells make it and must be scaled into
 * the 260 by 310 of `place`. Three entries with their gaps take 3 * 292 + 2 * 20 = 916 of the
 * list's 940.
 */
const AtlasEntry = component(
  PACKAGE,
  "AtlasEntry",
  column(
    { width: 292, height: 440, gap: 8, padding: [18, 0], opaque: true },
    {
      ground: part("row", { inset: 0 }).on("m_known", { 0: { state: "done" } }),
      place: stack({ width: 260, height: 310, touchable: false }, { m_piece: piece }),
      m_name: heading("", { fontSize: 34, maxWidth: 270 }),
      m_lv: note("", { fontSize: 30 }),
      m_known: controller(2),
    },
  ),
  UIButton,
);
export type AtlasEntry = UI<typeof AtlasEntry>;

/**
 * `m_isClosed` brings up the message but does not hide `m_list`, so a closed volume also needs its
 * list emptied or hidden. `m_volume` starts without choices and is filled at run time.
 */
export const UI_VQCollectionAtlasListView = component(
  PACKAGE,
  "VQCollectionAtlasListView",
  group(
    { inset: 0 },
    {
      m_sheet: sheetOverDeck(
        { height: 1880, gap: 16 },
        {
          head: row(
            { fillX: true, height: 110, gap: 20, justify: "between" },
            {
              m_volume: comboBox([]),
              m_btn_desc: roundButton("info"),
              m_btn_lv: button("图鉴等级", { size: "row" }, { m_red: reddot() }),
            },
          ),
          progress: row(
            { fillX: true, height: 60, gap: 20, justify: "between" },
            { m_lv: body(""), m_score: note("") },
          ),
          m_list: list(AtlasEntry, {
            layout: "flow",
            columns: 3,
            gap: 20,
            lineGap: 20,
            width: 940,
            grow: 1,
            virtual: true,
          }),
          m_closed: emptyList("这一册还没翻开", "").shownOn("m_isClosed", 1),
          m_isClosed: controller(2),
        },
      ),
    },
  ),
);
export type UI_VQCollectionAtlasListView = UI<typeof UI_VQCollectionAtlasListView>;

/** `m_state`: 0 to come, 1 reached, 2 behind. */
const LevelPoint = component(
  PACKAGE,
  "LevelPoint",
  group(
    { width: 250, height: 190, opaque: true },
    {
      m_tail: shape("#BC9C66", { x: 140, y: 66, width: 220, height: 12 }).on("m_state", {
        2: { color: "#4DB394" },
      }),
      ring: part("skillButton", { x: 60, y: 8, width: 130, height: 130, quality: 1 }).on(
        "m_state",
        {
          1: { quality: 5 },
          2: { quality: 2 },
        },
      ),
      book: sign("book", 76, { x: 87, y: 35 }),
      m_special: sign("star", 56, { x: 146, y: 0, visible: false }),
      m_title: heading("", { centerX: 0, y: 142, fontSize: 36 }),
      m_state: controller(3),
    },
  ),
);
/**
 * The tail is drawn past the point's own width, from 140 to 360, to run from under this ring,
 * which ends at 190, to under the next, which begins at 250 + 60 = 310. Only page 2 turns it
 * green. With two points behind and the third reached, the green therefore leads up to the third
 * and stops there.
 */
export type LevelPoint = UI<typeof LevelPoint>;

/**
 * `m_isTop` shows the stamp and nothing more. The bar, the score and `m_btn_up` keep what they
 * had, so at the last level they have to be set or hidden separately.
 */
export const UI_VQCollectionAtlasLvView = component(
  PACKAGE,
  "VQCollectionAtlasLvView",
  windowFrame(
    { title: "图鉴等级", height: 1120 },
    {
      m_name: heading("", { fontSize: 48 }),
      track: row(
        { fillX: true, height: 210, gap: 10 },
        {
          m_btn_left: roundButton("back", 88),
          m_levels: list(LevelPoint, { layout: "row", grow: 1, height: 200, virtual: true }),
          m_btn_right: roundButton("next", 88),
        },
      ),
      m_bar: progressBar("gold", { width: 860, height: 30 }),
      m_score: note(""),
      title: sectionTitle("这一册给你的"),
      m_props: list(
        component(PACKAGE, "AtlasLine", row({ fillX: true }, { m_line: growthLine("") })),
        { fillX: true, gap: 8, scroll: false },
      ),
      m_top: stamp("已满级").shownOn("m_isTop", 1),
      line: separator(),
      hint: note("收到更好的藏品，分数会再涨"),
      foot: buttonRow({ m_btn_up: button("升级", { size: "main" }, { m_red: reddot() }) }),
      m_isTop: controller(2),
    },
  ),
);
export type UI_VQCollectionAtlasLvView = UI<typeof UI_VQCollectionAtlasLvView>;

/** `m_quality` colours it; 0 is plain. */
const FilterButton = component(
  PACKAGE,
  "FilterButton",
  stack(
    { height: 96, minWidth: 112, padding: [0, 16], opaque: true },
    {
      ground: part("row", { left: 0, right: 0, top: 8, bottom: 8 }).on("m_state", {
        1: { state: "selected" },
      }),
      m_title: heading("", { fontSize: 34 }),
      m_state: controller(2),
    },
  ),
  TabButton,
);
export type FilterButton = UI<typeof FilterButton>;
/**
 * Each call builds a list for one row of filters. It does not scroll, so the buttons must fit side
 * by side: seven of the least width take 7 * 112 + 6 * 8 = 832 units, and longer titles widen
 * them.
 */
const filters = () => list(FilterButton, { layout: "row", gap: 8, scroll: false });

/**
 * Four entries fill a line with 4 * 222 + 3 * 10 = 918 units. Their tick stays hidden until
 * `m_choice` of each is 1; after that `m_button` alone marks the chosen ones, with ring and tick
 * together. `m_preview` and `m_none` lie on the same spot without a controller, so whenever the
 * choice becomes empty or stops being so, one has to be hidden and the other shown. `m_isEmpty`
 * lays its message over the list and does not clear it.
 */
export const UI_VQCollectionDecomposeView = component(
  PACKAGE,
  "VQCollectionDecomposeView",
  group(
    { inset: 0 },
    {
      m_sheet: sheetOverDeck(
        { height: 1880, gap: 8 },
        {
          quality: row({ fillX: true, gap: 14 }, { word: note("品质"), m_quality: filters() }),
          element: row({ fillX: true, gap: 14 }, { word: note("门类"), m_element: filters() }),
          level: row({ fillX: true, gap: 14 }, { word: note("等级"), m_level: filters() }),
          middle: stack(
            { fillX: true, grow: 1 },
            {
              m_list: list(BagEntry, {
                inset: 0,
                layout: "flow",
                columns: 4,
                gap: 10,
                lineGap: 14,
                virtual: true,
                padding: [8, 0],
              }),
              m_empty: emptyList("没有能拆的", "陈列着的都留着").shownOn("m_isEmpty", 1),
            },
          ),
          gains: inset(
            { height: 150, layout: "stack" },
            {
              m_preview: rewardList({ side: 112, maxWidth: 880 }),
              m_none: note("选上藏品，看看能拆出什么"),
            },
          ),
          foot: row(
            { fillX: true, height: 144, gap: 20, justify: "between" },
            {
              left: column(
                { align: "start", gap: 6 },
                { m_highPower: tick("留下战力高的"), m_count: note("") },
              ),
              m_btn_decompose: button("分解", { kind: "danger", size: "middle" }),
            },
          ),
          m_isEmpty: controller(2),
        },
      ),
    },
  ),
);
export type UI_VQCollectionDecomposeView = UI<typeof UI_VQCollectionDecomposeView>;

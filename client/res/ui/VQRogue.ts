/*
 * Lays out a labyrinth run from door to finish: the entrance screen with rewards and weekly score,
 * the battle screen with health, map and joystick, and two dialogs for choosing a blessing and for
 * looking through those already held. The same entrance screen serves before and during a run, and
 * m_state switches its lists and buttons. Map markers are separate components, so that code can
 * create them and put them on the small map. Numbers, pictures and controller pages come from the
 * code that drives the views.
 */
import {
  column,
  component,
  controller,
  group,
  itemURL,
  list,
  loader,
  row,
  stack,
  type UI,
} from "../../../engine";
import {
  body,
  button,
  buttonRow,
  caption,
  card,
  chip,
  dialogFrame,
  emptyList,
  entrance,
  heading,
  inset,
  itemCell,
  labelled,
  lines,
  listRow,
  note,
  numberText,
  pageSheet,
  paragraph,
  part,
  playerHead,
  progressBar,
  reddot,
  rewardList,
  roundButton,
  screen,
  sign,
} from "./VQCommon";
import { standScreen } from "./VQEquip/frames";
import { UI_Joystick } from "./VQJoystick";

const PACKAGE = "VQRogue";
/**
 * Outer side of the small map. Its clipped window is 280, with a border of 10 all round, and the
 * floor plaque starts at 280 and ends at 344, inside the group's height of 360.
 */
const MAP_SIDE = 300;

/** "legend_bg_player", "legend_stairs" and one for each thing of a floor. */
export const rogueArt = (name: string): string => itemURL(PACKAGE, name);

/**
 * The dot is made visible here so that the page of m_state alone decides: it shows on page 1,
 * where there is something to claim, and is hidden on pages 0 and 2.
 */
const ScoreItem = component(
  PACKAGE,
  "ScoreItem",
  column(
    { width: 128, gap: 8, opaque: true },
    {
      m_item: itemCell(112),
      m_title: note("", { fontSize: 30 }),
      m_red: reddot().with({ visible: true }).shownOn("m_state", 1),
      /** Not reached, to claim, claimed. */
      m_state: controller(3),
    },
  ),
);
export type ScoreItem = UI<typeof ScoreItem>;

/**
 * Page 0 of m_state shows the preview of rewards, page 1 the haul of the current run and the
 * button to give it up. m_nothing also starts invisible, so page 1 is not enough: code has to turn
 * it on when m_list_end has nothing to show. m_hasCount merely dims m_count on page 0, and
 * m_btn_enter is bound to neither controller. Controllers are found by name across the whole
 * component, which is why m_count can follow one declared inside the sheet.
 */
export const UI_VQRogueLabyrinthView = component(
  PACKAGE,
  "VQRogueLabyrinthView",
  standScreen("迷阵", "dynamic/ui/uibg/labyrinth-door.png", {
    m_btn_rank: entrance("走得最深", "ranking", 104, { right: 40, top: 330 }),
    m_btn_shop: entrance("换东西", "shop", 104, { right: 40, top: 500 }),
    m_btn_tip: entrance("规则", "rules", 104, { left: 40, top: 330 }),
    m_count: labelled("plaque", "", {
      centerX: 0,
      top: 1180,
      minWidth: 400,
      height: 84,
    }).on("m_hasCount", { 0: { alpha: 0.6 } }),
    sheet: pageSheet(
      { height: 830, gap: 18 },
      {
        found: inset(
          { padding: [18, 28], gap: 10, height: 226 },
          {
            m_foundTitle: heading("里头能找到的"),
            lists: stack(
              { fillX: true },
              {
                m_list_preview: rewardList({ side: 112, maxWidth: 860 }).shownOn("m_state", 0),
                m_list_end: rewardList({ side: 112, maxWidth: 860 }).shownOn("m_state", 1),
                m_nothing: note("这一趟还没捡到东西", { visible: false }).shownOn("m_state", 1),
              },
            ),
          },
        ),
        score: row(
          { fillX: true, justify: "between" },
          { m_score: heading("这周的脚印 {score}"), hint: note("打赢、开箱都算") },
        ),
        m_list_score: list(ScoreItem, {
          layout: "row",
          fillX: true,
          height: 190,
          gap: 14,
          padding: 8,
        }),
        foot: buttonRow(
          {
            m_btn_back: roundButton("back"),
            m_btn_giveUp: button("放弃这趟", { kind: "danger", size: "pair" }).shownOn(
              "m_state",
              1,
            ),
            m_btn_enter: button("推门进去", { size: "pair" }),
          },
          { justify: "between", gap: 0 },
        ),
        /** No run is going, or one is. */
        m_state: controller(2),
        /** None is left for today, or some are. */
        m_hasCount: controller(2),
      },
    ),
  }),
);
export type UI_VQRogueLabyrinthView = UI<typeof UI_VQRogueLabyrinthView>;

const BoonGain = component(
  PACKAGE,
  "BoonGain",
  row({ width: 200, height: 46, gap: 10 }, { m_sign: sign("attack", 38), m_title: numberText("") }),
);

/**
 * The pivot is in the middle, so turning or scaling a marker does not shift its centre off the
 * spot it marks.
 */
const Marker = component(
  PACKAGE,
  "Marker",
  group({ width: 40, height: 40, pivot: 0.5 }, { m_icon: loader("", { inset: 0 }) }),
);
/**
 * A second name for the same component, not a copy. It stays registered as "Marker", so look it up
 * by that name within the package.
 */
export const UI_RogueMarker = Marker;
export type RogueMarker = UI<typeof Marker>;

/**
 * The frame has a pivot of its own and is separate from the portrait, so it can be turned while
 * the face stays upright. The portrait is centred by hand: (72 - 44) / 2 = 14.
 */
export const UI_RogueHeroMarker = component(
  PACKAGE,
  "RogueHeroMarker",
  group(
    { width: 72, height: 72, pivot: 0.5 },
    {
      m_frame: loader(rogueArt("legend_bg_player"), { inset: 0, pivot: 0.5 }),
      m_icon: loader("", { x: 14, y: 14, width: 44, height: 44, fill: "cover" }),
    },
  ),
);
export type RogueHeroMarker = UI<typeof UI_RogueHeroMarker>;

/**
 * The gains end at 36 + 200 = 236 and m_bossBar starts at 246, so widening BoonGain or its list
 * would run into the bar. m_mapLayer and m_markLayer are tiny origins inside the clipped window:
 * their content may be far larger, and the window cuts it off. Marks lie above the map because
 * their layer comes second. If the map layer is moved, marks placed in map coordinates need the
 * same shift. The bar stays hidden until code shows it.
 */
export const UI_VQRogueBattleView = component(
  PACKAGE,
  "VQRogueBattleView",
  screen({
    hero: group(
      { left: 30, top: 84, width: 560, height: 150 },
      {
        m_head: playerHead(132),
        m_name: caption("", { left: 150, top: 4, maxWidth: 380, fontSize: 36 }),
        m_hpBar: progressBar("jade", {
          left: 150,
          top: 54,
          width: 380,
          height: 40,
          titleType: "valueAndMax",
        }),
        stats: row(
          { left: 150, top: 104, gap: 12 },
          {
            atk: sign("attack", 38),
            m_atk: numberText(""),
            def: sign("defence", 38),
            m_def: numberText(""),
          },
        ),
      },
    ),
    m_boonAdd: list(BoonGain, { left: 36, top: 256, width: 200, gap: 4, scroll: false }),
    /** At the head of the screen, between his own gains and the map: the fight stays free. */
    m_bossBar: column(
      { left: 246, top: 262, width: 474, gap: 8, visible: false, touchable: false },
      {
        title: chip("守层的住户", "red", { height: 50 }),
        bar: row(
          { gap: 12 },
          {
            m_bossHp: progressBar("cinnabar", { width: 400, height: 44 }),
            m_bossCount: caption("", { fontSize: 40 }),
          },
        ),
      },
    ),
    map: group(
      { right: 30, top: 84, width: MAP_SIDE, height: MAP_SIDE + 60, touchable: false },
      {
        ground: part("deck", { x: 0, y: 0, width: MAP_SIDE, height: MAP_SIDE }),
        m_tinyMap: group(
          { x: 10, y: 10, width: MAP_SIDE - 20, height: MAP_SIDE - 20, clipped: true },
          {
            m_mapLayer: group({ x: 0, y: 0, width: 1, height: 1 }, {}),
            m_markLayer: group({ x: 0, y: 0, width: 1, height: 1 }, {}),
          },
        ),
        m_floor: labelled("plaque", "", {
          x: 0,
          y: MAP_SIDE - 20,
          width: MAP_SIDE,
          height: 64,
          fontSize: 34,
        }),
      },
    ),
    m_joystick: UI_Joystick.with({ centerX: 0, bottom: 150 }),
    m_btn_boon: entrance("祝福", "blessing", 112, { left: 60, bottom: 230 }),
    m_btn_exit: entrance("先出去", "exit", 112, { right: 60, bottom: 230 }),
  }),
);
export type UI_VQRogueBattleView = UI<typeof UI_VQRogueBattleView>;

/**
 * The fixed text height of 190 keeps m_btn at the same level on cards with short and long texts.
 * Three cards need 3 * 264 + 2 * 14 + 2 * 6 = 832; a fourth would bring that to 1110, and the list
 * that holds them does not scroll.
 */
const BoonCard = component(
  PACKAGE,
  "BoonCard",
  card(
    { width: 264, height: 500 },
    {
      m_sign: sign("blessing", 120),
      m_title: heading("", { maxWidth: 240, fontSize: 36 }),
      m_text: paragraph("", { fontSize: 30, height: 190 }),
      m_btn: button("要这个", { size: "row" }),
    },
  ),
);

export const UI_VQRogueBoonSelectView = component(
  PACKAGE,
  "VQRogueBoonSelectView",
  dialogFrame(
    { title: "许愿灯" },
    {
      question: body("灯亮了三下，它让你挑一样"),
      m_list: list(BoonCard, { layout: "row", gap: 14, padding: 6, scroll: false }),
      hint: note("走开也行，它等你"),
    },
  ),
);
export type UI_VQRogueBoonSelectView = UI<typeof UI_VQRogueBoonSelectView>;

/**
 * The width is that of the list around it less its padding: 820 - 2 * 6 = 808. Change them
 * together.
 */
const BoonRow = component(
  PACKAGE,
  "BoonRow",
  listRow(
    { width: 808, height: 150 },
    { m_sign: sign("blessing", 88), words: lines({ m_title: heading(), m_text: note() }) },
  ),
);

/**
 * The stack has a fixed size, so the dialog is equally large with no blessing and with many. Five
 * rows fit without scrolling: 5 * 150 + 4 * 14 + 12 = 818 of 860.
 */
export const UI_VQRogueBoonListView = component(
  PACKAGE,
  "VQRogueBoonListView",
  dialogFrame(
    { title: "这一趟的祝福" },
    {
      all: stack(
        { width: 820, height: 860 },
        {
          m_list: list(BoonRow, { inset: 0, padding: 6, gap: 14, virtual: true }),
          m_empty: emptyList("还没有祝福", "去找找许愿灯").shownOn("m_isEmpty", 1),
        },
      ),
      m_isEmpty: controller(2),
    },
  ),
);
export type UI_VQRogueBoonListView = UI<typeof UI_VQRogueBoonListView>;

/*
 * Lays out a maze of five slabs by five with its treasure slots, action points and log, a window
 * with the group's shared score and finds, and a dialog that shows a shared map at a smaller size.
 * The board starts without cells: code puts MazeCell instances into m_cells at steps of SLAB_PITCH
 * and then sets their pictures and controller pages. The controllers only switch looks such as
 * ticks, glows and plaques. No rule of the maze is decided here.
 */
import {
  column,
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
} from "../../../engine";
import {
  button,
  buttonRow,
  caption,
  colours,
  dialogFrame,
  emptyList,
  entrance,
  ground,
  heading,
  icon,
  inset,
  labelled,
  note,
  noteOnDark,
  playerHead,
  progressBar,
  reddot,
  roundButton,
  separator,
  sign,
  strip,
  windowFrame,
} from "./VQCommon";
import { claimRow } from "./VQCommon/rewardRows";
import { deck, placeScreen } from "./VQEquip/frames";

const PACKAGE = "VQRestrictArea";
const GARDEN = "dynamic/ui/uibg/forbidden-maze.png";
const SLAB = 176;
/**
 * Step from the left edge of one slab to that of the next, which leaves 191 - 176 = 15 between
 * them. Code that places cells must use it, because BOARD is worked out from it.
 */
export const SLAB_PITCH = 191;
/**
 * Four steps and one last slab: 191 * 4 + 176 = 940. The fifth slab starts at 764 and ends at 940,
 * exactly on the edge of the board.
 */
const BOARD = SLAB_PITCH * 4 + SLAB;
/** From the middle of the place, in whose frame the slabs lie. */
const BOARD_Y = -25;

export const mazeArt = (name: string): string => itemURL(PACKAGE, name);

/**
 * Used for entry 5 of CONTENTS and for the left-hand picture in FightPanel, so the cell and the
 * fight show the same figure.
 */
const SCARED_OFF = "dynamic/prop/lionStatue.png";

/** What a cell turns out to hold, by its `RestrictGridState`. */
export const CONTENTS = [
  "",
  "",
  "",
  "dynamic/prop/clayJar.png",
  "dynamic/prop/soldierStatue.png",
  SCARED_OFF,
  "dynamic/prop/chest5Open.png",
];

/**
 * The slab art is larger than the cell: it overhangs by 8 at the left, top and right and by 24 at
 * the bottom, so it reaches over the gap to its neighbours. m_effect spills 62 past each side and
 * is untouchable so that it does not take their touches. No child here follows m_state, so
 * changing its page does not change m_slab or m_icon; their pictures have to be set as well.
 */
export const MazeCell = component(
  PACKAGE,
  "MazeCell",
  group(
    { width: SLAB, height: SLAB, opaque: true },
    {
      m_slab: loader(mazeArt("closed0"), { x: -8, y: -8, width: 192, height: 208 }),
      m_glow: loader(mazeArt("glow"), { x: -8, y: -8, width: 192, height: 208 }).shownOn(
        "m_light",
        1,
      ),
      m_icon: icon("", 124, { centerX: 0, top: 16, pivot: 0.5 }).on("m_done", {
        1: { alpha: 0.62 },
      }),
      tick: sign("tick", 52, { right: 6, bottom: 12 }).shownOn("m_done", 1),
      m_effect: loader("", {
        centerX: 0,
        centerY: 0,
        width: 300,
        height: 300,
        touchable: false,
      }),
      /** Its `RestrictGridState`. */
      m_state: controller(7),
      m_done: controller(2),
      m_light: controller(2),
    },
  ),
);
export type MazeCell = UI<typeof MazeCell>;

/**
 * One controller turns the whole slot over: page 1 swaps the slab art for the open one and
 * replaces the darkened closed chest with the larger open chest.
 */
const TreasureSlot = component(
  PACKAGE,
  "TreasureSlot",
  group(
    { width: 120, height: 124 },
    {
      slab: loader(mazeArt("closed2"), { x: -5, y: -5, width: 130, height: 141 }).on("m_found", {
        1: { url: mazeArt("open") },
      }),
      empty: icon("dynamic/prop/chest5.png", 88, {
        centerX: 0,
        top: 14,
        tint: colours.inTheDark,
      }).shownOn("m_found", 0),
      full: icon("dynamic/prop/chest5Open.png", 96, { centerX: 0, top: 10 }).shownOn("m_found", 1),
      m_found: controller(2),
    },
  ),
);

/**
 * In m_t0 the two figures slide in by 0.2, the mark pops up until 0.5, and the verdict fades in
 * from the label "told" until 0.75. The last step moves the mark to an alpha it already has; its
 * use is that the timeline runs on to 1.4, so the verdict stays readable. Both plaques are
 * animated, and m_win picks the one that shows.
 */
const FightPanel = component(
  PACKAGE,
  "FightPanel",
  group(
    { width: 700, height: 300, pivot: 0.5, touchable: false },
    {
      box: ground("storyBox", { inset: 0 }, {}),
      dog: icon(SCARED_OFF, 170, { left: 70, top: 64 }).on("m_win", {
        1: { alpha: 0.5 },
      }),
      mark: sign("matchUp", 110, { centerX: 0, top: 44 }),
      won: labelled("plaque", "它让开了", { centerX: 0, bottom: 34, fontSize: 40 }).shownOn(
        "m_win",
        1,
      ),
      lost: labelled("plaque", "没吓住它", { centerX: 0, bottom: 34, fontSize: 40 }).shownOn(
        "m_win",
        0,
      ),
      m_dog: icon("dynamic/prop/dogTent.png", 170, { right: 70, top: 64 }),
      m_win: controller(2),
      m_t0: transition([
        { target: "dog", duration: 0.2, from: { offsetX: -60 }, ease: "cubicIn" },
        { target: "m_dog", duration: 0.2, from: { offsetX: 60 }, ease: "cubicIn" },
        { target: "mark", at: 0.2, duration: 0.3, from: { scale: 0.2, alpha: 0 }, ease: "backOut" },
        { at: 0.5, label: "told" },
        { target: "won", at: 0.5, duration: 0.25, from: { alpha: 0 } },
        { target: "lost", at: 0.5, duration: 0.25, from: { alpha: 0 } },
        { target: "mark", at: 1.3, duration: 0.1, to: { alpha: 1 } },
      ]),
    },
  ),
);

/**
 * Four lines fill the log of the main view: 4 * 44 + 3 * 2 = 182 of its 184. That list does not
 * scroll, so older lines have to be dropped by the code that fills it.
 */
const LogLine = component(
  PACKAGE,
  "LogLine",
  row({ width: 500, height: 44, gap: 14 }, { m_text: noteOnDark("", { maxWidth: 500 }) }),
);

/**
 * With its centre at -25 and a height of 960, the board runs from -505 to 455 around the middle,
 * between the head at -562 and m_lucky at 510. m_dog and m_fight come after m_cells so that they
 * lie above the slabs. m_flyer belongs to the screen and not to m_map, so a cell's position must
 * be converted before it is used there.
 */
export const UI_VQRestrictAreaMainView = component(
  PACKAGE,
  "VQRestrictAreaMainView",
  placeScreen("禁地迷宫", GARDEN, {
    head: row(
      { centerX: 0, centerY: -562, gap: 24 },
      {
        m_btn_left: roundButton("back", 96, { keepRoom: true }),
        m_layer: labelled("plaque", "", { width: 360, height: 84, fontSize: 40 }),
        m_btn_right: roundButton("next", 96, { keepRoom: true }),
      },
    ),
    m_map: group(
      { centerX: 0, centerY: BOARD_Y, width: BOARD, height: BOARD + 20 },
      {
        m_cells: group({ x: 0, y: 0 }, {}),
        m_dog: holder({ x: 0, y: 0, width: SLAB, height: SLAB - 24, touchable: false }),
        m_fight: FightPanel.with({ centerX: 0, centerY: 0, visible: false }),
        m_appear: transition([
          { target: "m_down", duration: 0.24, from: { scale: 0.9 }, ease: "backOut" },
        ]),
      },
    ),
    m_down: loader(mazeArt("hatch"), {
      right: 30,
      centerY: 640,
      width: 220,
      height: 200,
      pivot: 0.5,
    }),
    m_flyer: icon("", 124, { x: 0, y: 0, pivot: 0.5, visible: false, touchable: false }),
    m_img_tip: entrance("规则", "rules", 92, { right: 34, top: 176 }),
    m_lucky: strip("", { centerX: 0, centerY: 510, maxWidth: 980, visible: false }),
    foot: row(
      { left: 40, right: 40, centerY: 690, gap: 24 },
      {
        finds: column(
          { gap: 10 },
          {
            slots: row({ gap: 14 }, { m_slot0: TreasureSlot, m_slot1: TreasureSlot }),
            m_target: caption(""),
          },
        ),
        words: column(
          { grow: 1, gap: 10, align: "start" },
          {
            power: row(
              { gap: 14 },
              {
                bolt: icon(itemURL("VQCommon", "迷宫行动力"), 56),
                m_points: caption("行动力 {count}/{most}", { fontSize: 36 }),
                m_countdown: noteOnDark(""),
              },
            ),
            m_log: list(LogLine, { width: 500, height: 184, gap: 2, scroll: false }),
          },
        ),
      },
    ),
    deck: deck({
      m_btn_share: button("分享地图", { kind: "secondary", size: "row" }),
      m_btn_request: button("求地图", { kind: "blue", size: "row" }),
      m_btn_achieve: button("团里的收成", { size: "middle" }, { m_red: reddot() }),
    }),
  }),
);
export type UI_VQRestrictAreaMainView = UI<typeof UI_VQRestrictAreaMainView>;

const AchieveItem = component(
  PACKAGE,
  "AchieveItem",
  claimRow({}, { m_title: heading(), m_active: note("另添行动力 {count}") }),
);

const FindItem = component(
  PACKAGE,
  "FindItem",
  row(
    { width: 900, height: 96, gap: 20 },
    { m_head: playerHead(80), m_text: note("", { maxWidth: 560 }), m_time: note("") },
  ),
);

/**
 * m_isEmpty speaks for m_logs alone, the finds in the lower part. The reward rows in m_list have
 * no empty notice.
 */
export const UI_VQRestrictAreaAchieveView = component(
  PACKAGE,
  "VQRestrictAreaAchieveView",
  windowFrame(
    { title: "团里的收成" },
    {
      total: inset(
        { padding: [20, 32], gap: 14 },
        {
          m_points: heading("这周一起找到 {points} 分"),
          m_bar: progressBar("gold", { width: 820, height: 40, titleType: "valueAndMax" }),
        },
      ),
      rows: stack(
        { fillX: true, grow: 1 },
        { m_list: list(AchieveItem, { inset: -6, padding: 6, gap: 14, virtual: true }) },
      ),
      line: separator(),
      finds: stack(
        { fillX: true, height: 330 },
        {
          m_logs: list(FindItem, { inset: 0, gap: 16, virtual: true }),
          m_empty: emptyList("还没有人找到宝物").shownOn("m_isEmpty", 1),
        },
      ),
      m_isEmpty: controller(2),
    },
  ),
);
export type UI_VQRestrictAreaAchieveView = UI<typeof UI_VQRestrictAreaAchieveView>;

/**
 * Five columns come to 5 * 148 + 4 * 12 = 788, or 808 with the padding of 10 on both sides. The
 * slab art is scaled by about the same 148 / 176, from 192 by 208 to 161 by 175.
 */
const SHARED = 148;
const SharedCell = component(
  PACKAGE,
  "SharedCell",
  group(
    { width: SHARED, height: SHARED },
    {
      m_slab: loader(mazeArt("closed0"), { x: -6, y: -6, width: 161, height: 175 }),
      m_icon: icon("", 100, { centerX: 0, top: 14 }),
    },
  ),
);

export const UI_VQRestrictAreaShareMapView = component(
  PACKAGE,
  "VQRestrictAreaShareMapView",
  dialogFrame(
    { title: "分享的地图" },
    {
      m_layer: heading("第 {layer} 层"),
      m_list: list(SharedCell, { columns: 5, gap: 12, padding: 10, scroll: false }),
      m_hint: note(""),
      foot: buttonRow({ m_btn_go: button("去看看", { size: "middle" }) }),
    },
  ),
);
export type UI_VQRestrictAreaShareMapView = UI<typeof UI_VQRestrictAreaShareMapView>;

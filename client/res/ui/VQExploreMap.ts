/*
 * Lays out the map screens: the chapters of one land, the world with its lands, the boxes earned
 * by lighting lamps and the goals of the chapters. The pictures of the land, its chapters and
 * bosses have no address here, and the lists and layers start empty; the code behind each view
 * fills them and then sets controllers, which decide what is shown, grayed or lit. ChapterButton
 * and LandMark are exported on their own, since no view here places them. The goals belong to a
 * package name of their own.
 */
import {
  column,
  component,
  controller,
  group,
  list,
  loader,
  row,
  stack,
  type UI,
  UIButton,
} from "../../../engine";
import { HeadMarker, landList, Layer, layer, mapPicture, popIn } from "./VQBigWorld";
import {
  button,
  caption,
  claimButton,
  doneMark,
  entrance,
  ground,
  heading,
  labelled,
  lines,
  listRow,
  note,
  onDark,
  pageTitle,
  part,
  plaque,
  progressBar,
  reddot,
  rewardList,
  roundButton,
  screen,
  sign,
  windowFrame,
} from "./VQCommon";
import { deck, sheetOverDeck } from "./VQEquip/frames";

const PACKAGE = "VQExploreMap";
/**
 * Size shared by the land's map layer, the world's picture and the group that lies over that
 * picture. Places inside the group are counted in the picture's own units, so changing one size
 * without the others would shift every mark.
 */
const FULL = { width: 1080, height: 2160 };

/** `m_state`: 0 locked, 1 being explored, 2 done. `m_style` 1 has its treasure on the left. */
export const ChapterButton = component(
  PACKAGE,
  "ChapterButton",
  group(
    { width: 300, height: 330 },
    {
      light: loader(mapPicture("light"), {
        x: -60,
        y: -70,
        width: 420,
        height: 420,
        touchable: false,
      }).shownOn("m_state", 1),
      m_boss: loader("", { x: 30, y: 0, width: 240, height: 240 }).on("m_state", {
        0: { grayed: true },
      }),
      treasure: stack(
        { x: 250, y: 90, width: 120, height: 120 },
        {
          m_chapterBg: loader("", { inset: 0 }),
          m_antique: loader("", { width: 96, height: 96 }),
        },
      ).on("m_style", { 1: { x: -70 } }),
      plate: stack(
        { centerX: 0, top: 232 },
        { m_name: labelled("namePlate", ""), m_red: reddot() },
      ),
      m_bar: progressBar("gold", {
        x: 40,
        y: 312,
        width: 220,
        height: 26,
        titleType: "none",
      }).shownOn("m_state", 1),
      lock: sign("lock", 84, { centerX: 0, top: 110 }).shownOn("m_state", 0),
      done: doneMark(64, { x: 24, y: 164 }).shownOn("m_state", 2),
      m_state: controller(3),
      m_style: controller(2),
    },
  ),
  UIButton,
);
export type ChapterButton = UI<typeof ChapterButton>;

/**
 * m_bg covers the screen whatever its shape, while m_map keeps the size of FULL and stays centred.
 * On a screen of other proportions the two therefore don't line up point by point; what belongs to
 * a place on the map goes into m_map.
 */
export const UI_VQExploreMapView = component(
  PACKAGE,
  "VQExploreMapView",
  screen({
    m_bg: loader("", { inset: 0, fill: "cover" }),
    m_map: Layer.with({ ...FULL, centerX: 0, centerY: 0 }),
    m_titleG: plaque("", { centerX: 0, top: 96 }),
    m_lamp: loader("", { right: 20, top: 60, width: 190, height: 220 }),
    foot: row(
      { left: 0, right: 0, bottom: 0, height: 190, gap: 30, padding: [0, 50, 30, 30] },
      {
        bg: part("bottomBar", { inset: 0, bleed: "bottom" }),
        m_back: roundButton("back"),
        m_pecG: column(
          { grow: 1, gap: 6 },
          {
            title: caption("大陆探索"),
            m_pec: progressBar("gold", { width: 560, height: 40, titleType: "percent" }),
          },
        ),
        m_world: entrance("十三大陆", "world"),
      },
    ),
  }),
);
export type UI_VQExploreMapView = UI<typeof UI_VQExploreMapView>;

/** Lies over a land of the world's picture. */
export const LandMark = component(
  PACKAGE,
  "LandMark",
  group(
    { width: 300, height: 230 },
    {
      m_mist: loader("dynamic/prop/mist.png", {
        x: -10,
        y: 30,
        width: 320,
        height: 170,
        alpha: 0.9,
      }),
      m_lamp: loader("", { x: 180, y: -10, width: 130, height: 150 }),
      m_name: labelled("nameStrip", "", { centerX: 0, top: 170 }),
    },
  ),
  UIButton,
);

/** On a wide screen the open sea lies left and right of the world, as `side` -1 and 1. */
const sea = (side = 0) =>
  loader(`dynamic/ui/uibg/${side === 0 ? "world" : "world-sea"}.jpg`, {
    ...FULL,
    centerX: side * FULL.width,
    centerY: -170,
    ...(side !== 0 && { pivot: 0.5, scaleX: -1 }),
  });

/**
 * The world group has the same centre, -170 included, and the same size as the middle sea picture,
 * so a mark at x, y in m_lands sits at x, y of the picture. Move both or neither. The side seas
 * stand 1080 to the left and right, edge to edge with the middle one, and are mirrored about their
 * own centre. With {lit} 3 and {all} 13 the caption reads 长明灯 3/13. Page "locked" of m_selectLand
 * grays m_enter and changes nothing else here.
 */
export const UI_VQExploreLandView = component(
  PACKAGE,
  "VQExploreLandView",
  screen({
    sea: sea(),
    seaLeft: sea(-1),
    seaRight: sea(1),
    world: group(
      { centerX: 0, centerY: -170, ...FULL },
      { m_lands: layer(), m_head: HeadMarker.with({ x: 0, y: 0 }) },
    ),
    title: pageTitle("十三大陆", { left: 36, top: 78 }),
    m_lit: caption("长明灯 {lit}/{all}", { right: 40, top: 96, color: onDark.value, fontSize: 40 }),
    foot: ground(
      "deck",
      { left: 0, right: 0, bottom: 0, height: 400, gap: 0, padding: [20, 30, 10, 30] },
      {
        lands: row(
          { fillX: true },
          { m_left: roundButton("back"), m_list: landList(), m_right: roundButton("next") },
        ),
        actions: row(
          { fillX: true, justify: "between" },
          {
            m_btn_back: button("返回", { kind: "blue", size: "row" }),
            m_name: plaque(),
            m_enter: button("进入", { size: "row" }).on("m_selectLand", {
              locked: { grayed: true },
            }),
          },
        ),
      },
    ),
    m_selectLand: controller("reached", "locked"),
  }),
);
export type UI_VQExploreLandView = UI<typeof UI_VQExploreLandView>;

/**
 * Registered as ChapterBoxRow, not under the constant's name.
 */
const BoxRow = component(
  PACKAGE,
  "ChapterBoxRow",
  listRow(
    { height: 190 },
    {
      m_boss: loader("", { width: 130, height: 130 }),
      words: column(
        { grow: 1, align: "start", gap: 4 },
        { m_title: heading("", { maxWidth: 460 }), m_rewards: rewardList({ side: 96 }) },
      ),
      m_claim: claimButton(),
    },
  ),
);

/**
 * The list reaches 6 beyond the stack on each side and its padding takes the 6 back, so rows keep
 * the stack's full width and still have room for what sticks out of them. It is virtual: rows are
 * reused while scrolling, so filling one has to set every member again, m_claim included.
 */
export const UI_VQExploreChapterBoxView = component(
  PACKAGE,
  "VQExploreChapterBoxView",
  windowFrame(
    { title: "捉魂匣" },
    {
      hint: note("每点亮一盏长明灯，就有一只匣子打得开"),
      middle: stack(
        { fillX: true, grow: 1 },
        { m_list: list(BoxRow, { inset: -6, padding: 6, gap: 14, virtual: true }) },
      ),
    },
  ),
);
export type UI_VQExploreChapterBoxView = UI<typeof UI_VQExploreChapterBoxView>;

/**
 * OkrItem and its view are registered under this name instead of PACKAGE.
 */
const OKR = "VQExploreChapterOKR";

/** `m_bg`: 0 ahead, 1 reached, 2 claimed. */
const OkrItem = component(
  OKR,
  "OkrItem",
  listRow(
    { height: 190, follows: { m_bg: { 1: "new", 2: "done" } } },
    {
      m_iconBg: stack(
        { width: 112, height: 112, pivot: 0.5 },
        {
          m_img_quality: loader("", { inset: 0 }),
          /** The boss to be met, or the place to be reached. */
          m_img_icon: loader("", { width: 92, height: 92, fill: "cover" }),
        },
      ),
      words: lines({
        m_lab_name: heading("", { wrap: true, maxHeight: 84 }),
        m_lab_floor: note(),
        m_lab_progress: note(),
      }),
      m_rewards: rewardList({ side: 88, maxWidth: 200 }),
      m_claim: claimButton(),
      m_bg: controller(3),
      m_canGet: controller(2),
      m_t0: popIn("m_iconBg"),
    },
  ),
);
/**
 * Comes from a virtual list, so m_bg must be set for page 0 as well, or a reused row keeps the
 * "new" or "done" look of the goal it showed before.
 */
export type OkrItem = UI<typeof OkrItem>;

/**
 * The sheet is placed by its top edge, with height explicitly undefined, so no fixed height is
 * asked for; m_list_okr then grows into what the sheet leaves. The deck has no members of its own
 * here.
 */
export const UI_VQExploreChapterOKRView = component(
  OKR,
  "VQExploreChapterOKRView",
  screen({
    m_img_bg: loader("", { inset: 0, fill: "cover" }),
    title: pageTitle("各幕目标", { left: 36, top: 78 }),
    sheet: sheetOverDeck(
      { top: 500, height: undefined },
      {
        rows: stack(
          { fillX: true, grow: 1 },
          { m_list_okr: list(OkrItem, { inset: -6, padding: 6, gap: 14, virtual: true }) },
        ),
      },
    ),
    foot: deck({}),
  }),
);
export type UI_VQExploreChapterOKRView = UI<typeof UI_VQExploreChapterOKRView>;

/*
 * Declares how a journey along a road of chapters looks, from single stops up to whole screens.
 * Stops and chapter cells carry controllers, and their children pick visibility, colour or place
 * from the page that is set, so outside code changes a state rather than single pictures. One road
 * map is built for each land, and the two travel screens share a frame with a scrolling window of
 * that size. The world screen instead scrolls one enlarged picture that fills the screen, with its
 * bars lying over it.
 */
import { landNames } from "../../../art/scenes/lands";
import {
  column,
  component,
  controller,
  group,
  loader,
  panel,
  row,
  shape,
  stack,
  transition,
  type UI,
  UIButton,
} from "../../../engine";
import { HeadMarker, layer, mapPicture, popIn } from "./VQBigWorld/marks";
import {
  caption,
  chip,
  doneMark,
  entrance,
  ground,
  headingOnDark,
  labelled,
  noteOnDark,
  onDark,
  pageTitle,
  part,
  plaque,
  roundButton,
  screen,
  sign,
} from "./VQCommon";

const PACKAGE = "VQMap";

/**
 * The road maps, their background picture and the scrolling content of the travel screens all take
 * this size, so positions on a road are measured in it. Changing it moves the picture's edges but
 * not the stops already placed by number.
 */
export const ROAD_MAP = { width: 1080, height: 2160 };
/** The world's picture is this much larger here than on a screen. */
export const WORLD_ZOOM = 1.8;

/** `m_c1`: 0 ahead, 1 the player stands here, 2 passed. `m_nodeType` 1 is a boss. Its 0, 0 is its foot. */
export const ChapterNode = component(
  PACKAGE,
  "ChapterNode",
  group(
    { width: 0, height: 0 },
    {
      m_body: group(
        { x: -110, y: -170, width: 220, height: 250, pivot: 0.5 },
        {
          m_spine: loader("", { x: 10, y: -14, width: 200, height: 200 }),
          m_antique: loader("", { x: 55, y: 62, width: 110, height: 110 })
            .on("m_c1", { 0: { grayed: true } })
            .on("m_nodeType", { 1: { x: 160, y: 90 } })
            .on("m_headSide", { 1: { x: -50, y: 110 } }),
          m_name: labelled("nameStrip", "", { centerX: 0, top: 196 }),
          done: doneMark(52, { x: 14, y: 138 }).shownOn("m_c1", 2),
        },
      ),
      m_c1: controller(3),
      m_nodeType: controller(3),
      /** 1: the player's head stands at this boss's right, and his prize at the left. */
      m_headSide: controller(2),
      m_t0: popIn("m_body"),
      m_t1: transition([
        { target: "m_body", duration: 0.5, from: { offsetY: -260, alpha: 0 }, ease: "backOut" },
      ]),
      m_t3: transition([{ target: "m_body", duration: 0.2, from: { alpha: 0 } }]),
    },
  ),
);
/**
 * Shares its name with the value above, so one import gives both, and its members follow the
 * definition without a second list to keep in step.
 */
export type ChapterNode = UI<typeof ChapterNode>;

/** The light on a stop. `m_c1` as its node's; `m_eff` 1 at the goal of a travel. */
export const VQMapTargetPoint = component(
  PACKAGE,
  "VQMapTargetPoint",
  group(
    { width: 0, height: 0, touchable: false },
    {
      m_light: loader(mapPicture("light"), {
        x: -90,
        y: -50,
        width: 180,
        height: 100,
        pivot: 0.5,
        fill: "stretch",
      }).on("m_c1", { 0: { visible: false } }),
      goal: loader(mapPicture("light"), { x: -170, y: -170, width: 340, height: 340 }).shownOn(
        "m_eff",
        1,
      ),
      m_c1: controller(3),
      m_eff: controller(2),
      m_t0: popIn("m_light", 0.16),
    },
  ),
);
export type VQMapTargetPoint = UI<typeof VQMapTargetPoint>;

/** The lamplight over a chapter's stretch of the road, with its name. */
export const MapArea = component(
  PACKAGE,
  "MapArea",
  group(
    { width: 0, height: 0, touchable: false },
    {
      light: loader(mapPicture("light"), {
        x: -640,
        y: -420,
        width: 1280,
        height: 840,
        fill: "stretch",
        alpha: 0.5,
      }),
    },
  ),
);

/**
 * The component's name and the key in `roadMaps` are both formed as `map_` plus the land, so a
 * change to one needs the same change to the other. The members run from back to front: the
 * picture, the areas' light, the stops, and last the head, which must not vanish behind a stop.
 */
const roadMap = (land: string) =>
  component(
    PACKAGE,
    `map_${land}`,
    group(ROAD_MAP, {
      m_bg: loader("", { x: 0, y: 0, ...ROAD_MAP }),
      m_areas: layer(),
      m_nodes: layer(),
      m_head: HeadMarker.with({ x: 0, y: 0 }),
    }),
  );

/** By a land's `res`. */
export const roadMaps = new Map(landNames.map((land) => [`map_${land}`, roadMap(land)]));
/**
 * One type serves the map of any land, because `roadMap` gives them all the same members and only
 * the name differs.
 */
export type RoadMap = UI<ReturnType<typeof roadMap>>;

/**
 * Spread into both travel screens, so an edit here reaches the two of them. The window leaves 280
 * above and 300 below; on a screen 2160 high it shows 1580 of the map, and 580 remain to scroll.
 * The bars are 284 and 304 high and come after the window, so they overlap it by 4 and leave no
 * seam. The upper bar is the lower one's art turned by 180 degrees about its middle.
 */
const travelFrame = {
  night: shape("#0B2433", { inset: 0 }),
  m_mapCon: panel(group(ROAD_MAP, {}), {
    left: 0,
    right: 0,
    top: 280,
    bottom: 300,
    direction: "both",
    elasticDistance: 0,
  }),
  m_black: part("bottomBar", {
    left: 0,
    right: 0,
    top: 0,
    height: 284,
    bleed: "top",
    pivot: 0.5,
    rotation: 180,
  }),
  m_black1: part("bottomBar", { left: 0, right: 0, bottom: 0, height: 304, bleed: "bottom" }),
  m_name: plaque("", { centerX: 0, top: 96 }),
  m_chapter: caption("", { centerX: 0, top: 212 }),
};

export const UI_VQMapViewNew = component(
  PACKAGE,
  "VQMapViewNew",
  screen({
    ...travelFrame,
    m_words: headingOnDark("", { centerX: 0, bottom: 130, maxWidth: 1000 }),
  }),
);
export type UI_VQMapViewNew = UI<typeof UI_VQMapViewNew>;

/**
 * Keeps the member names of the plain travel screen, `m_words` included, so code that fills the
 * frame can work with either. The words stand higher here, at 228 instead of 130, because the row
 * of buttons takes the foot of the bar.
 */
export const UI_VQMapJumpView = component(
  PACKAGE,
  "VQMapJumpView",
  screen({
    ...travelFrame,
    m_words: noteOnDark("", { centerX: 0, bottom: 228, maxWidth: 1000, color: onDark.main }),
    foot: row(
      { left: 30, right: 50, bottom: 84, justify: "between" },
      {
        m_btn_close: roundButton("back"),
        m_btn_okr: entrance("目标", "checklist"),
        m_btn_area: entrance("地域", "signpost"),
        m_btn_land: entrance("各幕", "map"),
        m_btn_world: entrance("全程", "world"),
        m_btn_boss: entrance("挑战首领", "boss"),
      },
    ),
  }),
);
export type UI_VQMapJumpView = UI<typeof UI_VQMapJumpView>;

/**
 * `m_state` decides the whole face. For "next" the antique is grey under a chip, for "exploring"
 * it is coloured with a light behind it, for "done" it is coloured with a mark, and for "locked" a
 * lock replaces it; the ring stays throughout. The light reaches 70 beyond the face, so it is 116
 * + 140 = 256 wide in a cell of 170. It takes no touch, or it would catch taps meant for a
 * neighbour.
 */
export const ChapterCell = component(
  PACKAGE,
  "ChapterCell",
  column(
    { width: 170, height: 180, gap: 0 },
    {
      face: stack(
        { width: 116, height: 116 },
        {
          light: loader(mapPicture("light"), { inset: -70, touchable: false }).shownOn(
            "m_state",
            "exploring",
          ),
          ring: part("medal", { inset: 0 }),
          m_antique: loader("", { width: 86, height: 86 })
            .shownOn("m_state", "exploring", "next", "done")
            .on("m_state", { next: { grayed: true } }),
          lock: sign("lock", 60).shownOn("m_state", "locked"),
          done: doneMark(48, { right: -10, bottom: -4 }).shownOn("m_state", "done"),
          next: chip("下一幕", "jade", { centerX: 0, top: -30 }).shownOn("m_state", "next"),
        },
      ),
      m_name: caption("", { fontSize: 30 }),
      m_state: controller("locked", "exploring", "next", "done"),
    },
  ),
  UIButton,
);
export type ChapterCell = UI<typeof ChapterCell>;

/**
 * Comes to 1944 by 3888. A place on the unzoomed picture has to be multiplied by `WORLD_ZOOM`
 * before it is used in `m_cells`: 540, 1080 becomes 972, 1944.
 */
const WORLD = { width: 1080 * WORLD_ZOOM, height: 2160 * WORLD_ZOOM };

/**
 * The map runs under both bars here, so whatever lies in its outermost 180 at the top or 170 at
 * the foot is covered even when scrolled to the end. `m_point` starts hidden, since until it is
 * given a place it would stand in the corner at 0, 0.
 */
export const UI_VQMapView = component(
  PACKAGE,
  "VQMapView",
  screen({
    m_map: panel(
      group(WORLD, {
        sea: loader("dynamic/ui/uibg/world.jpg", { x: 0, y: 0, ...WORLD }),
        m_cells: layer(),
        m_point: HeadMarker.with({ x: 0, y: 0, visible: false }),
      }),
      { inset: 0, direction: "both", bleed: true, elasticDistance: 0 },
    ),
    m_black: part("bottomBar", {
      left: 0,
      right: 0,
      top: 0,
      height: 180,
      bleed: "top",
      pivot: 0.5,
      rotation: 180,
    }),
    title: pageTitle("全程", { left: 36, top: 78 }),
    m_black1: ground(
      "deck",
      {
        left: 0,
        right: 0,
        bottom: 0,
        height: 170,
        layout: "row",
        gap: 24,
        padding: [10, 30, 0, 30],
      },
      {
        m_btn_back: roundButton("back"),
        m_words: headingOnDark("", { grow: 1 }),
      },
    ),
  }),
);
export type UI_VQMapView = UI<typeof UI_VQMapView>;

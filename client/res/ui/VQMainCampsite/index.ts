/*
 * Lays out the camp site as layers around the middle of the screen: sky, lanterns, hills, then the
 * scrolling camp, with the function area and entrances over them. The layers share one height, so
 * they keep their places to each other on any screen length. `dogWays` is a graph in the camp's
 * coordinates: `moveArr` holds indexes into the same array, and every link is listed at both ends.
 * Inserting a point in the middle would shift those indexes.
 */
import { CAMP_ROAD_Y, CAMP_WIDTH, campPlots } from "../../../../art/scenes/places/campPlots";
import {
  column,
  component,
  controller,
  group,
  holder,
  list,
  loader,
  panel,
  shape,
  stack,
  type UI,
} from "../../../../engine";
import { dim, entrance, screen } from "../VQCommon";
import type { MainFastCostView } from "../../../src/module/VQMain/boom/MainFastCostView";
import { currencyList } from "../VQMain/currency";
import { UI_MainFastCostView } from "../VQMain/idleButtons";
import { EDGE, gatedEntrance, UI_VQMainFunction } from "../VQMainFunction";
import { buildings, campURL, MARGIN, PACKAGE } from "./buildings";

export { type BuildingName, type CampBuilding, campURL } from "./buildings";

/**
 * The design's 2160 plus a margin of 240 at both ends, 2640.
 */
const HEIGHT = 2160 + 2 * MARGIN;
/**
 * The road in the camp's own coordinates. Positions need the margin, sorting orders do not; mixing
 * the two would put something 240 too far forward or back.
 */
const ROAD = MARGIN + CAMP_ROAD_Y;
const [FIRE_X, FIRE_Y] = campPlots.fire;
/**
 * For things drawn around an origin: they take no room in the layout and no taps.
 */
const POINT = { width: 0, height: 0, touchable: false };
/** As high as the camp and in the middle of the screen, whatever its length. */
const LAYER = { left: 0, centerY: 0, height: HEIGHT, touchable: false };

/** The dog's way-points, each with those that he can run to from it. */
export const dogWays: readonly { x: number; y: number; moveArr: readonly number[] }[] = [
  { x: 1900, y: ROAD + 50, moveArr: [1, 4] },
  { x: 1620, y: ROAD + 40, moveArr: [0, 2] },
  { x: 1340, y: ROAD + 50, moveArr: [1, 3] },
  { x: 1080, y: ROAD + 40, moveArr: [2, 6] },
  { x: 2080, y: ROAD + 20, moveArr: [0, 5, 7] },
  { x: 2560, y: ROAD + 40, moveArr: [4] },
  { x: 680, y: ROAD + 30, moveArr: [3] },
  { x: 2080, y: MARGIN + 1080, moveArr: [4, 8] },
  { x: 1680, y: MARGIN + 1085, moveArr: [7] },
];

/** Its origin is between the dog's feet. `m_c1`: 1 while he lies dead. */
export const VQMainCampsiteDogCon = component(
  PACKAGE,
  "VQMainCampsiteDogCon",
  group(POINT, {
    shadow: loader("dynamic/figure/shadow.png", { x: -70, y: -20, width: 140, height: 40 }),
    m_box_spine: holder(POINT),
    m_c1: controller(2),
  }),
);
export type VQMainCampsiteDogCon = UI<typeof VQMainCampsiteDogCon>;

/**
 * Who covers whom follows the foot line, not the order of members. The flames get `FIRE_Y + 1`,
 * one above the fire's own building, so they burn in front of it. The hero's stand has its lower
 * edge at `ROAD + 130` and its pivot there too, so the scale of 0.8 leaves his feet in place; his
 * sorting order is that same line without the margin. Move one and the other has to follow.
 */
const Content = component(
  PACKAGE,
  "Content",
  group(
    { width: CAMP_WIDTH, height: HEIGHT, opaque: true },
    {
      ground: loader(campURL("ground"), { x: 0, y: MARGIN + 480, width: CAMP_WIDTH, height: 1800 }),
      ...buildings,
      /** The fire burns, also while nobody sits at it. */
      m_flames: holder({ ...POINT, x: FIRE_X, y: MARGIN + FIRE_Y }).setup(
        (flames) => (flames.sortingOrder = FIRE_Y + 1),
      ),
      /** The hero stands at its lower left corner. */
      m_comp_box: holder({
        ...POINT,
        x: FIRE_X,
        y: ROAD + 130 - 240,
        height: 240,
        scale: 0.8,
        pivotY: 1,
      }).setup((stand) => (stand.sortingOrder = CAMP_ROAD_Y + 130)),
      m_dog: VQMainCampsiteDogCon,
    },
  ),
);
export type CampContent = UI<typeof Content>;

const SkyLantern = component(
  PACKAGE,
  "SkyLantern",
  stack({ width: 120, height: 130 }, { lantern: loader(campURL("lantern"), { inset: 0 }) }),
);

/**
 * Two empty holders on one origin, filled by the caller; the effects come second and so lie above
 * the map.
 */
const TinyMap = component(
  PACKAGE,
  "TinyMap",
  group({ m_mapContainer: holder(POINT), m_effContainer: holder(POINT), m_state: controller(2) }),
);

/**
 * Members run from back to front, so the hidden mask comes last to cover everything when shown.
 * Only `m_panel` scrolls: the far and middle layers and `m_comp_bubble` are its siblings and stay
 * put unless the caller moves them along. `m_comp_bubble` is as wide as the camp, so the camp's x
 * values fit it, and it takes no touches, which leaves dragging to the panel below.
 */
export const UI_VQMainCampsiteView = component(
  PACKAGE,
  "VQMainCampsiteView",
  screen({
    night: shape("#081826", { inset: 0 }),
    m_comp_far: group(
      { ...LAYER, width: 1620 },
      { sky: loader(campURL("sky"), { x: 0, y: 0, width: 1620, height: 1040 }) },
    ),
    m_list_icon: list(SkyLantern, {
      ...LAYER,
      width: 1900,
      layout: "row",
      justify: "around",
      align: "start",
      padding: [MARGIN + 330, 0, 0, 0],
      scroll: false,
    }),
    m_comp_mid: group(
      { ...LAYER, width: 2340 },
      { hills: loader(campURL("hills"), { x: 0, y: MARGIN + 380, width: 2340, height: 420 }) },
    ),
    m_panel: panel(Content, {
      left: 0,
      right: 0,
      centerY: 0,
      height: HEIGHT,
      direction: "horizontal",
      elasticDistance: 0,
    }),
    m_comp_bubble: holder({ ...LAYER, width: CAMP_WIDTH }),
    // The task line lies below the buildings here, and the doors leave room for the corner.
    m_mainFunc: UI_VQMainFunction.setup((area) => {
      // Replaces the 720 that `UI_VQMainFunction` gives the task line; only this screen's instance
      // changes.
      area.m_task.set({ bottom: 304 });
      // Lifts the column by 140 from its usual −250. The child is looked up by name, and `?.`
      // skips a missing one, so renaming `side` in `UI_VQMainFunction` would lose this shift
      // without an error.
      area.getChild("side")?.set({ centerY: -390 });
    }),
    m_top: currencyList(),
    side: column(
      { right: EDGE, top: 200, gap: 64 },
      {
        m_btn_material: gatedEntrance("采集", "pickaxe"),
        m_btn_question: gatedEntrance("问卷", "edit"),
        m_fastCost: UI_MainFastCostView.as<MainFastCostView>(),
      },
    ),
    m_squareBossAppear: entrance("首领现身", "boss", undefined, {
      right: EDGE,
      bottom: 350,
      visible: false,
    }),
    m_group_map: group({ right: 170, top: 380 }, { m_map: TinyMap }),
    m_exploreLand: gatedEntrance("地图", "map").with({ right: EDGE, top: 560, visible: false }),
    m_effect_mask: dim(0.2).with({ visible: false }),
  }),
);
export type UI_VQMainCampsiteView = UI<typeof UI_VQMainCampsiteView>;

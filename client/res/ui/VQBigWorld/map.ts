/*
 * Builds the scrolling map of a land and what lies on or over it: event points, the side tower,
 * arrows to events off the screen, the row of lands and the ranking. The main view gives empty
 * layers, into which code puts points and trails in the land's own coordinates, so they scroll
 * with the picture. The arrows' layer and the controls lie outside the panel and stay still. Each
 * piece shows its state through controllers, which the calling code has to set.
 */
import { veils } from "../../../../art/parts";
import { landSize, lampSpot } from "../../../../art/scenes/places/landLayout";
import {
  column,
  component,
  controller,
  group,
  list,
  loader,
  panel,
  row,
  shape,
  stack,
  type UI,
  UIButton,
} from "../../../../engine";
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
  reddot,
  roundButton,
  screen,
  sign,
} from "../VQCommon";
import { currencyList } from "../VQMain/currency";
import { HeadMarker, lampURL, layer, mapPicture, PACKAGE, popIn } from "./marks";

/** A point's foot lies here within its box. */
export const POINT_FOOT = { x: 110, y: 150 };

/** A side line or a passing event. */
export const EvtPoint = component(
  PACKAGE,
  "EvtPoint",
  group(
    { width: 220, height: 220 },
    {
      m_body: group(
        { inset: 0, pivot: 0.5 },
        {
          light: loader(mapPicture("light"), {
            x: -30,
            y: -40,
            width: 280,
            height: 280,
            touchable: false,
          }).shownOn("m_state", "active"),
          m_icon: loader("", { x: 25, y: 0, width: 170, height: 170 }).on("m_state", {
            locked: { grayed: true },
          }),
          m_name: labelled("nameStrip", "", { centerX: 0, top: 168 }),
          m_kind: chip("", "gold", { centerX: 0, top: -26 }).shownOn("m_state", "active"),
          done: doneMark(60, { right: 20, top: 98 }).shownOn("m_state", "finish"),
          lock: sign("lock", 64, { right: 20, top: 96 }).shownOn("m_state", "locked"),
          m_lab_cd: caption("", { centerX: 0, top: 222, fontSize: 30 }),
          m_red: reddot("dot", 40).with({ visible: false }),
        },
      ),
      m_state: controller("locked", "active", "finish"),
      m_t0: popIn("m_body"),
    },
  ),
  UIButton,
);
/**
 * To stand a point on a spot of the map, subtract POINT_FOOT: for a spot at 500, 400 the box goes
 * to 390, 250. The pop-in scales m_body and not the root, so it can play while the root's position
 * is being set. The texts hang out of the 220 box, from -26 for the kind to beyond 222 for the
 * countdown, so neighbours need more room than the box suggests. m_red starts hidden and follows
 * no state.
 */
export type EvtPoint = UI<typeof EvtPoint>;

/** `m_c1`: 0 its time is over, 1 it stands. */
export const SideTower = component(
  PACKAGE,
  "SideTower",
  group(
    { width: 240, height: 330 },
    {
      m_effect: loader("", { x: 0, y: 30, width: 240, height: 240, touchable: false }),
      tower: loader("dynamic/ui/pagoda.png", { x: 20, y: 0, width: 200, height: 270 }),
      m_floor: caption("支线塔 {cur}/{total}层", { centerX: 0, top: 262 }),
      m_cd: caption("", { centerX: 0, top: 302, fontSize: 30 }).on("m_c1", {
        1: { color: onDark.value },
      }),
      m_c1: controller(2),
    },
  ),
  UIButton,
);
/**
 * The braces in m_floor are places for values: cur 3 and total 10 read 3/10. The state changes
 * only the colour of m_cd, so the text itself must be set for both states.
 */
export type SideTower = UI<typeof SideTower>;

/** At the screen's edge, towards an event that lies beyond it. */
export const EvtDir = component(
  PACKAGE,
  "EvtDir",
  stack(
    { width: 96, height: 96 },
    {
      m_arrow: stack(
        { inset: -44, pivot: 0.5, touchable: false },
        { tip: sign("right", 52, { right: 0, centerY: 0, color: onDark.value }) },
      ),
      bg: part("medal", { inset: 0 }),
      m_icon: loader("", { width: 70, height: 70 }),
    },
  ),
  UIButton,
);
/**
 * Turning m_arrow carries the tip round the medal, and at rotation 0 it points right. The inset of
 * -44 makes the arrow's square 184, so the middle of the 52 wide tip circles 66 from the centre,
 * while the medal's edge is at 48. The arrow takes no touches, which keeps that larger square from
 * catching taps meant for the map.
 */
export type EvtDir = UI<typeof EvtDir>;

/**
 * Two separate controllers: m_lock greys the picture and shows the lock on 1, m_button lights the
 * chosen land. A land can therefore be locked and selected at once, and setting one never resets
 * the other. The lamp starts dark; give m_lamp the result of lampURL(true) once it is lit.
 * m_img_new starts hidden.
 */
export const LandItem = component(
  PACKAGE,
  "LandItem",
  group(
    { width: 210, height: 236 },
    {
      light: loader(mapPicture("light"), {
        x: -35,
        y: -50,
        width: 280,
        height: 280,
        touchable: false,
      }).shownOn("m_button", "selected"),
      m_icon: loader("", { x: 15, y: -6, width: 180, height: 168 }).on("m_lock", {
        1: { grayed: true },
      }),
      m_lamp: loader(lampURL(false), { x: 132, y: 30, width: 84, height: 98 }),
      lock: sign("lock", 60, { centerX: 0, top: 70 }).shownOn("m_lock", 1),
      m_lab_name: caption("", { centerX: 0, top: 148 }).on("m_button", {
        selected: { color: onDark.value },
      }),
      m_lab_prog: caption("", { centerX: 0, top: 190, fontSize: 30, color: onDark.second }),
      m_img_new: chip("新", "red", { left: 6, top: 8, visible: false }),
      m_red: reddot("dot", 26),
      m_lock: controller(2),
      m_button: controller("up", "selected"),
    },
  ),
  UIButton,
);
export type LandItem = UI<typeof LandItem>;

/**
 * A function, so that the map's foot and the window of side events each get a list of their own.
 * The height of 240 holds an item of 236. It grows along its parent, which therefore has to be a
 * row with a width.
 */
export const landList = () =>
  list(LandItem, { layout: "row", grow: 1, height: 240, selection: "single" });

/**
 * m_rank counts from 0: page 0 shows the chip 1 and page 2 the chip 3. There are only three pages,
 * so a fourth place has none to go to.
 */
const RankRow = component(
  PACKAGE,
  "RankRow",
  row(
    { width: 330, height: 48, gap: 10 },
    {
      first: chip("1", "gold").shownOn("m_rank", 0),
      second: chip("2", "azure").shownOn("m_rank", 1),
      third: chip("3", "red").shownOn("m_rank", 2),
      m_lab_name: noteOnDark("", { grow: 1, fontSize: 30, maxHeight: 44, color: onDark.main }),
      m_lab_rank: noteOnDark("", { fontSize: 30, color: onDark.value }),
      m_rank: controller(3),
    },
  ),
);

/**
 * Takes no touches, so the map beneath can still be dragged through the ranking. The list does not
 * scroll, so the number of rows given to it decides how tall the panel gets.
 */
const RankPart = component(
  PACKAGE,
  "RankPart",
  column(
    { gap: 4, padding: [14, 24, 18, 24], touchable: false },
    {
      bg: part("taskLine", { inset: 0 }),
      title: headingOnDark("足迹榜", { fontSize: 30 }),
      m_list_rank: list(RankRow, { scroll: false }),
    },
  ),
);

/** The entrances lie over so much of the map's right, which therefore goes on beyond the land. */
export const SHORE = 130;

/**
 * The order in the panel is the order of drawing: land, sea, trails, lamp, points and last the
 * player's head, so trails stay under points. m_sea starts where the land ends and only its first
 * 130 lie inside the group; it needs the same picture as m_land, for only then does the mirrored
 * edge continue the shore without a seam. The lamp is centred on lampSpot.x, and its box reaches
 * 40 below lampSpot.y. The roof is a bottom bar turned by 180 degrees; the pivot in the middle
 * keeps it in place.
 */
export const UI_VQBigWorldMapMainView = component(
  PACKAGE,
  "VQBigWorldMapMainView",
  screen({
    m_map_scrollPanel: panel(
      group(
        { ...landSize, width: landSize.width + SHORE },
        {
          m_land: loader("", { x: 0, y: 0, ...landSize, fill: "cover" }),
          /** The same sea again, mirrored. */
          m_sea: loader("", { x: landSize.width, y: 0, ...landSize, fill: "cover", flipX: true }),
          m_trails: layer(),
          m_lamp: loader("", { x: lampSpot.x - 130, y: lampSpot.y - 260, width: 260, height: 300 }),
          m_points: layer(),
          m_head: HeadMarker.with({ x: 0, y: 0 }),
        },
      ),
      { inset: 0, direction: "both", bleed: true, elasticDistance: 0 },
    ),
    m_dirs: layer(),
    roof: part("bottomBar", {
      left: 0,
      right: 0,
      top: 0,
      height: 166,
      bleed: "top",
      pivot: 0.5,
      rotation: 180,
    }),
    title: pageTitle("大世界", { left: 36, top: 78 }),
    m_top: currencyList(),
    m_name: plaque("", { centerX: -60, top: 176 }),
    m_comp_rank: RankPart.with({ right: 176, top: 300 }).shownOn("m_ranks", 1),
    m_side: column(
      { right: 12, top: 176, gap: 64, padding: [20, 18, 66, 18] },
      {
        shade: shape(veils.strip.colour, {
          inset: 0,
          radius: 40,
          alpha: veils.strip.alpha,
          opaque: true,
        }),
        m_btn_world: entrance("长明灯", "world"),
        m_btn_events: entrance("见闻", "position"),
        m_box_worldIdol: entrance("神像", "idol"),
        m_btn_loong: entrance("龙脉", "mountain"),
        m_btn_shop: entrance("小摊", "stall"),
        m_btn_huoShop: entrance("分层商店", "shop"),
        m_btn_rank: entrance("足迹榜", "ranking", undefined, { visible: false }),
      },
    ),
    /** 1 while the ranking is unfolded. */
    m_ranks: controller(2),
    foot: ground(
      "deck",
      {
        left: 0,
        right: 0,
        bottom: 0,
        height: 280,
        layout: "row",
        gap: 16,
        padding: [24, 20, 10, 30],
      },
      { m_btn_back: roundButton("back"), m_list_maps: landList() },
    ),
  }),
);
/**
 * m_btn_rank starts hidden and m_ranks does not reveal it: the controller only folds the ranking
 * in and out, so code has to show the button itself.
 */
export type UI_VQBigWorldMapMainView = UI<typeof UI_VQBigWorldMapMainView>;

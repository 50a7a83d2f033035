/** The screens of the box puzzle: of a side line, and of an activity. Both lie on the same table. */
import {
  component,
  controller,
  group,
  holder,
  image,
  itemURL,
  loader,
  stack,
  transition,
  type UI,
} from "../../../engine";
import { banner, entrance, inputField, part, roundButton, sign, widget } from "./VQCommon";
import { miniGamePage, puzzleScreen, SkipButton } from "./VQMiniGame";

const PACKAGE = "VQSokoban";
/**
 * Used both as the package of the activity's items and table and as the package of its view, whose
 * component name repeats the same string.
 */
const ACTIVITY = "VQActivityMiniGameSokobanView";
/**
 * Side of one square of the board. The ground fills it exactly, but a box picture is 160 high and
 * stands on the cell's bottom edge, so it reaches 160 - 132 = 28 above its own square.
 */
export const CELL = 132;

/**
 * Looks in `PACKAGE` whichever package the asking component belongs to. The activity's boxes are
 * built under `ACTIVITY` and still show box0 and box1 from here, so renaming a picture touches
 * both screens.
 */
export const boxArt = (name: string): string => itemURL(PACKAGE, name);

/** `m_style`: outside, floor, darker floor, mark, wall, wall with its front to be seen. */
const groundItem = (name: string, packageName: string) =>
  component(
    packageName,
    name,
    stack(
      { width: CELL, height: CELL },
      {
        floor: image(boxArt("floor0"), { inset: 0 }).shownOn("m_style", 1),
        floor2: image(boxArt("floor1"), { inset: 0 }).shownOn("m_style", 2),
        mark: image(boxArt("mark"), { inset: 0 }).shownOn("m_style", 3),
        wall: image(boxArt("wall"), { inset: 0 }).shownOn("m_style", 4),
        front: image(boxArt("wallFront"), { inset: 0 }).shownOn("m_style", 5),
        m_style: controller(6),
      },
    ),
  );

/** `m_style`: on its way, or on a mark. */
const boxItem = (name: string, packageName: string) =>
  component(
    packageName,
    name,
    stack(
      { width: CELL, height: CELL },
      {
        m_effect: part("light", { inset: -64, touchable: false }).shownOn("m_style", 1),
        m_icon: loader(boxArt("box0"), { left: 0, bottom: 0, width: CELL, height: 160 }).on(
          "m_style",
          { 1: { url: boxArt("box1") } },
        ),
        m_style: controller(2),
        /** It has come to stand on a mark. */
        m_t0: transition([
          { target: "m_icon", duration: 0.12, to: { offsetY: -22 }, ease: "cubicOut" },
          { target: "m_icon", at: 0.12, duration: 0.26, from: { offsetY: -22 }, ease: "backOut" },
        ]),
      },
    ),
  );

/** The way that a tap on the button of this side leads: free, with a box, or blocked. */
const arrow = (name: "up" | "down" | "left" | "right", place: object) =>
  widget(
    `SokobanArrow${name}`,
    stack(
      { width: 44, height: 44, ...place },
      {
        free: sign(name, 40, { alpha: 0.75 }).shownOn("m_style", 0),
        pushes: sign(name, 54).shownOn("m_style", 1),
        m_style: controller(3),
      },
    ),
  );

/** `m_facing`: left or right. */
const playerItem = (name: string, packageName: string) =>
  component(
    packageName,
    name,
    stack(
      { width: CELL, height: CELL },
      {
        lamp: part("light", { inset: -200, alpha: 0.55, touchable: false }),
        shadow: image("dynamic/figure/shadow.png", {
          centerX: 0,
          bottom: 2,
          width: 104,
          height: 40,
        }),
        m_spine: holder({ left: CELL / 2, top: CELL - 22, width: 0, height: 0 }).on("m_facing", {
          0: { scaleX: -1 },
        }),
        m_up: arrow("up", { centerX: 0, top: -30 }),
        m_down: arrow("down", { centerX: 0, bottom: -30 }),
        m_left: arrow("left", { centerY: 0, left: -30 }),
        m_right: arrow("right", { centerY: 0, right: -30 }),
        m_facing: controller("left", "right"),
      },
    ),
  );

/**
 * Page 0 of `m_style` has no picture bound to it, so a square outside stays empty. On pages 1 to 5
 * one picture shows at a time: a mark replaces the floor and does not lie over it.
 */
export const SokobanGroundItem = groundItem("SokobanGroundItem", PACKAGE);
/**
 * `m_t0` moves the picture alone; the glow stays where it is. The picture rises 22 in 0.12 s, and
 * the second step starts at that moment from the same -22 and ends at 0.38 s. Change the height or
 * the time in both steps together, or the box will jump between them.
 */
export const SokobanBoxItem = boxItem("SokobanBoxItem", PACKAGE);
/**
 * The figure is mirrored for page 0 of `m_facing`, so its art looks to the right. Its holder has
 * no size and sits at half the cell's width, so the flip turns it on the spot; lamp, shadow and
 * arrows are outside the holder and keep their sides. An arrow on page 2 of its own `m_style`
 * shows nothing, which is the blocked way.
 */
export const SokobanPlayerItem = playerItem("SokobanPlayerItem", PACKAGE);
export const VQActivityMiniGameSokobanBoxItem = boxItem(
  "VQActivityMiniGameSokobanBoxItem",
  ACTIVITY,
);
/**
 * Comes from the same builder as `SokobanPlayerItem`, so a change to arrows, lamp or facing
 * reaches both screens at once.
 */
export const VQActivityMiniGameSokobanPlayerItem = playerItem(
  "VQActivityMiniGameSokobanPlayerItem",
  ACTIVITY,
);
export type SokobanBox = UI<typeof SokobanBoxItem>;
export type SokobanPlayer = UI<typeof SokobanPlayerItem>;

/** The floor, and what moves on it. */
const SokobanMap = component(
  PACKAGE,
  "SokobanMap",
  group({ width: 100, height: 100 }, { m_ground: group({}), m_move: group({}) }),
);

/** The whole puzzle between `top` and `bottom`: the map, and below it the buttons, for the thumb. */
const table = (name: string, packageName: string, top: number) =>
  component(
    packageName,
    name,
    group(
      { inset: 0 },
      {
        m_room: stack({ left: 30, right: 30, top, bottom: 690 }, {}),
        m_map: SokobanMap,
        m_solved: banner("解开了", "win", { left: 0, right: 0, top: top + 40 }).shownOn(
          "m_state",
          1,
        ),
        pad: group(
          { centerX: -130, bottom: 210, width: 480, height: 450 },
          {
            m_btn_up: roundButton({ sign: "arrowUp" }, 156, { left: 162, top: 0 }),
            m_btn_left: roundButton({ sign: "arrowLeft" }, 156, { left: 0, top: 147 }),
            m_btn_right: roundButton({ sign: "arrowRight" }, 156, { left: 324, top: 147 }),
            m_btn_down: roundButton({ sign: "arrowDown" }, 156, { left: 162, top: 294 }),
          },
        ),
        m_btn_reset: entrance("重来", "undo", 116, { right: 107, bottom: 258 }),
        /** Testers only. */
        m_edit: inputField({ hint: "关卡", width: 260, left: 30, bottom: 560, visible: false }),
        m_state: controller("playing", "solved"),
      },
    ),
  );

/**
 * With `top` 250 the room for the map starts there and the solved banner stands at 290. The pad
 * reaches 210 + 450 = 660 from the bottom and the room ends at 690, which leaves 30 between them.
 * Inside the map `m_ground` comes before `m_move`, so what moves is drawn over the floor.
 */
const SokobanTable = table("SokobanTable", PACKAGE, 250);
export type SokobanTable = UI<typeof SokobanTable>;

/**
 * One placing does for both screens, because `table` measures its buttons from the bottom and only
 * the room and the banner follow `top`.
 */
const skip = SkipButton.with({ right: 70, bottom: 478 });

export const UI_VQSokobanView = component(
  PACKAGE,
  "VQSokobanView",
  puzzleScreen({ m_table: SokobanTable, m_skip: skip }, {}),
);
export type UI_VQSokobanView = UI<typeof UI_VQSokobanView>;

/**
 * Starts its table at 450 instead of 250, so the map's room is 200 shorter than on the side line's
 * screen, while pad, reset and skip buttons keep their places.
 */
export const UI_VQActivityMiniGameSokobanView = component(
  ACTIVITY,
  "VQActivityMiniGameSokobanView",
  miniGamePage({
    m_table: table("VQActivityMiniGameSokobanTable", ACTIVITY, 450),
    m_skip: skip,
  }),
);
export type UI_VQActivityMiniGameSokobanView = UI<typeof UI_VQActivityMiniGameSokobanView>;

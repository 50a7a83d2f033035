/** How far the player has come: the plaque over the scene, and in a square the row of its rooms. */
import {
  column,
  component,
  controller,
  group,
  list,
  loader,
  row,
  stack,
  transition,
  type UI,
  UIButton,
} from "../../../../engine";
import {
  caption,
  ground,
  headingOnDark,
  icon,
  numberText,
  part,
  progressBar,
  reddot,
  sign,
} from "../VQCommon";
import { PACKAGE } from "./drawings";

/**
 * Bars and slots share this width, so a share of progress maps straight to a place: half way is
 * 210.
 */
export const WAY_WIDTH = 420;
/**
 * The width of each cell, in the list and at both ends of the row.
 */
export const ROOM_WIDTH = 76;
/**
 * Narrower than four rooms, which need 304, so at most three fit whole and the list scrolls for
 * more. With a cell and a gap of 6 at either side the row comes to 76 + 6 + 300 + 6 + 76 = 464.
 */
export const ROOMS_WIDTH = 300;
/**
 * Also the height of the area below the plaque's title. Of the plaque's 136, padding takes 16, the
 * title 44 and this 64, which leaves 12; a larger slot has little room to grow.
 */
const SLOT = 64;

/**
 * A function, because the bar is wanted in two places: under the four slots of a chapter, and by
 * itself behind the first chapter's list.
 */
const thinBar = () => progressBar("gold", { centerX: 0, centerY: 0, width: WAY_WIDTH, height: 24 });

/** `m_c1`: 1 once it is owned. */
const collectable = () => ({
  bg: part("medal", { inset: 0 }),
  m_icon: icon("", SLOT - 8).on("m_c1", { 0: { color: "#557383" } }),
  m_c1: controller(2),
});

/**
 * Here the shared members lie directly in the slot. `FirstSlot` wraps the same members in a
 * `body`, since it has to scale them apart from its effects.
 */
const Slot = component(PACKAGE, "CollectSlot", stack({ width: SLOT, height: SLOT }, collectable()));
export type Slot = UI<typeof Slot>;

/**
 * Far larger than what it decorates: around a slot of 64 it reaches 68 beyond each side. It takes
 * no taps, or it would cover its neighbours.
 */
const effect = () =>
  loader("", { centerX: 0, centerY: 0, width: 200, height: 200, touchable: false });

/**
 * `m_t0` makes the slot pop: `body` grows to 1.5 in 0.2, then settles back to 1 in 0.5, so it ends
 * at 0.7 where it began. The pivot keeps it centred on its place, and the two effects stay outside
 * `body` and keep their size.
 */
const FirstSlot = component(
  PACKAGE,
  "FirstSlot",
  stack(
    { width: SLOT, height: SLOT },
    {
      body: stack({ inset: 0, pivot: 0.5 }, collectable()),
      m_effect_boom: effect(),
      m_effect_blbl: effect(),
      m_t0: transition([
        { target: "body", duration: 0.2, to: { scale: 1.5 }, ease: "cubicOut" },
        { target: "body", at: 0.2, duration: 0.5, to: { scale: 1 }, ease: "backOut" },
      ]),
    },
  ),
);

/**
 * All four slots start at the same point, the left end of the bar, and have to be spread by the
 * code that fills them. To centre one on a share of the way, take half a slot off: at one half, x
 * is 210 - 32 = 178.
 */
const slot = Slot.with({ x: 0, y: 0 });
const AntiqueProgress = component(
  PACKAGE,
  "AntiqueProgress",
  group(
    { width: WAY_WIDTH, height: SLOT },
    {
      m_progress_antique: thinBar(),
      m_artifact_0: slot,
      m_artifact_1: slot,
      m_artifact_2: slot,
      m_artifact_3: slot,
    },
  ),
);

/**
 * Hidden and without a picture until the code that drives the boss's face loads and shows them.
 * They belong to `m_root`, so both of its transitions scale them along with the face.
 */
const eye = (centerX: number) =>
  loader("", { centerX, centerY: -2, width: 36, height: 36, visible: false });

/** `m_100`: the bar has run full. `m_101`: the boss waits. */
const KillProgress = component(
  PACKAGE,
  "KillProgress",
  group(
    { width: WAY_WIDTH, height: SLOT },
    {
      m_bar: progressBar("cinnabar", { left: 0, right: 30, centerY: 0, height: 36 }),
      m_root: stack(
        { right: -10, centerY: 0, width: 68, height: 68, pivot: 0.5 },
        {
          m_effect_burst: effect(),
          face: sign("boss", 68),
          m_leftEye: eye(-11),
          m_rightEye: eye(11),
        },
      ),
      m_100: transition([
        { target: "m_root", duration: 0.4, from: { scale: 1.8 }, ease: "backOut" },
      ]),
      m_101: transition([
        { target: "m_root", duration: 0.45, to: { scale: 1.15 }, ease: "quadInOut" },
        { target: "m_root", at: 0.45, duration: 0.45, to: { scale: 1 }, ease: "quadInOut" },
      ]),
    },
  ),
);

/** `m_c1`: 0 a chapter's collectables, 1 the first chapter's, 2 the way to a square's boss, 4 the floor, 5 a boss who waits. */
export const UI_ExploreProgressBar = component(
  PACKAGE,
  "ExploreProgressBar",
  column(
    { width: 540, height: 136, padding: [8, 40], justify: "center" },
    {
      bg: part("plaque", { inset: 0 }),
      m_title: headingOnDark("", { fontSize: 34, height: 44, maxWidth: 460, color: "#FFF3CE" }),
      below: stack(
        { fillX: true, height: SLOT },
        {
          m_mainAntiqueProgress: AntiqueProgress.shownOn("m_c1", 0),
          m_progress: thinBar().shownOn("m_c1", 1),
          m_list_antique: list(FirstSlot, {
            layout: "row",
            scroll: false,
            centerX: 0,
            width: WAY_WIDTH,
          }).shownOn("m_c1", 1),
          m_progress_kill: KillProgress.shownOn("m_c1", 2, 5),
          m_lab_floor: caption("第{floor}幕", { fontSize: 36 }).shownOn("m_c1", 4),
          boss: caption("首领现身", { fontSize: 30 }).shownOn("m_c1", 5),
        },
      ),
      // In a square the row of its rooms has it.
      m_red: reddot().on("m_c1", { 2: { alpha: 0 }, 5: { alpha: 0 } }),
      m_c1: controller(6),
    },
  ),
);

/**
 * One cell serves the first room, the rooms in the list and the boss's room. Its four controllers
 * are independent: `m_state` dims the icon and adds the tick, while the position sign, the number
 * and the artifact each have a switch of their own, so all four must be set when a cell is filled.
 * The position sign rises 22 above the cell, and the list's padding of 22 gives it that room;
 * change them together.
 */
const ExploreBarCell = component(
  PACKAGE,
  "ExploreBarCell",
  stack(
    { width: ROOM_WIDTH, height: ROOM_WIDTH },
    {
      body: stack(
        { inset: 0, pivot: 0.5 },
        {
          bg: part("medal", { inset: 0 }),
          m_icon: icon("", 60).on("m_state", { ahead: { color: "#4F6E7E" }, done: { alpha: 0.5 } }),
          done: sign("tick", 44, { color: "#8CF5E0" }).shownOn("m_state", "done"),
        },
      ),
      here: sign("position", 40, { centerX: 0, top: -22 }).shownOn("m_setPointState", 1),
      m_title: numberText("", { centerX: 0, bottom: -16 }).shownOn("m_showPointNum", 1),
      m_img_artifactIcon: icon("", 44, { right: -14, bottom: -10 }).shownOn("m_hasArtifact", 1),
      m_state: controller("ahead", "current", "done"),
      m_setPointState: controller(2),
      m_showPointNum: controller(2),
      m_hasArtifact: controller(2),
      m_t0: transition([{ target: "body", duration: 0.3, from: { scale: 1.5 }, ease: "backOut" }]),
    },
  ),
  UIButton,
);
export type ExploreBarCell = UI<typeof ExploreBarCell>;

/** `m_c1`: the kind of room that the player is in, from 0. `m_c2`: 1 while the chapter's boss waits. */
export const UI_ExploreBar = component(
  PACKAGE,
  "ExploreBar",
  column(
    { gap: 0 },
    {
      rooms: row(
        { gap: 6 },
        {
          way: part("bar", { left: 40, right: 40, centerY: 0, height: 16 }),
          m_main: ExploreBarCell,
          m_list: list(ExploreBarCell, {
            layout: "row",
            width: ROOMS_WIDTH,
            padding: [22, 0],
            justify: "center",
          }),
          m_boss: ExploreBarCell,
          m_red: reddot(),
          arrow: sign("up", 44, { right: 16, bottom: -14, color: "#FFD873" }).shownOn(
            "m_arrowState",
            1,
          ),
        },
      ),
      words: ground(
        "strip",
        { layout: "row", gap: 20, padding: [2, 24], touchable: false },
        {
          m_title: caption("", { fontSize: 30 }).on("m_c2", { 1: { color: "#FF9C88" } }),
          m_lab_artifactProg: caption("古董 {found}/{all}", { fontSize: 30 }),
        },
      ),
      m_c1: controller(3),
      m_c2: controller(2),
      m_arrowState: controller(2),
      m_t0: transition([{ target: "rooms", duration: 0.25, from: { alpha: 0, offsetY: -30 } }]),
    },
  ),
);

/** A door whose lock wants many keys. */
import {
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
} from "../../../engine";
import { colours } from "../../../art/parts";
import { dim, noteOnDark, pageTitle, part, screen } from "./VQCommon";

const PACKAGE = "VQMiniGame1";
/**
 * The side of a keyhole, in the same measure as `LOCK`: three side by side take 420 of the lock's
 * 540.
 */
const SLOT = 140;
/**
 * The height also sets that of the strip `m_keys`. Standing 60 above the foot, the strip reaches
 * to 260 and so stays within the tray of 300; a taller key needs a taller tray.
 */
const [KEY_WIDTH, KEY_HEIGHT] = [124, 200];
/** Two leaves of the door. */
const LEAF = { width: 440, height: 1480 };
/**
 * The lock's picture and `m_root` are squares of this side on the same centre, so a keyhole's
 * place in `m_root` is also its place on the picture. The side can't change without moving the
 * keyholes too.
 */
export const LOCK = 540;

/** The colour of a key for which a keyhole still waits. */
export const KeyMark = component(
  PACKAGE,
  "KeyMark",
  group(
    { width: 34, height: 34 },
    { m_color: shape("#FFFFFF", { inset: 0, radius: 17, lineWidth: 5, lineColor: colours.ink }) },
  ),
);

/** A keyhole. `m_state`: its shutter lies over it, it is open, or its key sits in it. */
export const BoxItem = component(
  PACKAGE,
  "BoxItem",
  stack(
    { width: SLOT, height: SLOT, pivot: 0.5, touchable: false },
    {
      m_glow: part("light", { inset: -40, pivot: 0.5, alpha: 0 }),
      m_hole: loader("", { inset: 0 }),
      m_icon: loader("", { width: 77, height: 110, pivot: 0.5 }),
      m_shutter: group(
        { inset: 0, pivot: 0.5 },
        {
          plate: loader("dynamic/ui/lock/挡板.png", { inset: 0 }),
          m_marks: list(KeyMark, { layout: "row", scroll: false, gap: 6, centerX: 0, centerY: 0 }),
        },
      ),
      m_state: controller("shut", "open", "used"),
      m_t_open: transition([
        {
          ...{ target: "m_shutter", duration: 0.35, ease: "cubicIn" },
          ...{
            from: { rotation: 0, scale: 1, alpha: 1 },
            to: { rotation: 120, scale: 0.4, alpha: 0 },
          },
        },
      ]),
      m_t_used: transition([
        { target: "m_icon", duration: 0.25, from: { scale: 1.5 }, ease: "backOut" },
        { target: "m_glow", duration: 0.15, to: { alpha: 1 } },
        { target: "m_glow", at: 0.15, duration: 0.5, to: { alpha: 0.35 } },
      ]),
    },
  ),
);
export type BoxItem = UI<typeof BoxItem>;

/** A key that waits below the door. */
export const KeyItem = component(
  PACKAGE,
  "KeyItem",
  group({ width: KEY_WIDTH, height: KEY_HEIGHT }, { m_icon: loader("", { inset: 0, pivot: 0.5 }) }),
  UIButton,
);
export type KeyItem = UI<typeof KeyItem>;

/**
 * A function, because each half of the door needs a picture of its own.
 */
const leaf = () => loader("", { ...LEAF, centerY: 0, pivot: 0.5, touchable: false });

/**
 * Each half has its pivot on its outer edge, like a hinge. Opening narrows both to a tenth, from
 * 440 to 44, so they draw apart and leave 880 - 88 = 792 free in the middle; with central pivots
 * they would shrink on the spot. The light lies behind the halves and shows through the gap.
 * `m_t_open` moves neither `m_lock` nor `m_root`, so the code that plays it has to clear them
 * away.
 */
export const Door = component(
  PACKAGE,
  "Door",
  group(
    { width: 2 * LEAF.width, height: LEAF.height, pivot: 0.5 },
    {
      behind: shape("#0B1D29", { inset: 0 }),
      m_light: part("light", { inset: -160, alpha: 0, pivot: 0.5, touchable: false }),
      m_left: group(
        { left: 0, centerY: 0, ...LEAF, pivotX: 0, pivotY: 0.5 },
        { m_leafLeft: leaf() },
      ),
      m_right: group(
        { right: 0, centerY: 0, ...LEAF, pivotX: 1, pivotY: 0.5 },
        { m_leafRight: leaf() },
      ),
      m_lock: loader("", { centerX: 0, centerY: 0, width: LOCK, height: LOCK, pivot: 0.5 }),
      /** The keyholes stand here, as the sheet places them. */
      m_root: group({ centerX: 0, centerY: 0, width: LOCK, height: LOCK }, {}),
      m_t_open: transition([
        { target: "m_light", duration: 0.8, to: { alpha: 1 } },
        { target: "m_left", at: 0.1, duration: 0.8, to: { scaleX: 0.1 }, ease: "quadInOut" },
        { target: "m_right", at: 0.1, duration: 0.8, to: { scaleX: 0.1 }, ease: "quadInOut" },
      ]),
    },
  ),
);

/**
 * `m_keys` lies beside the tray and not in it, so the tray's row doesn't arrange the keys and code
 * can place or drag them freely. It comes last, which keeps a key above the door while it is
 * carried there.
 */
export const UI_VQOpenTheDoorView = component(
  PACKAGE,
  "VQMiniGame1",
  screen({
    m_bg: loader("dynamic/ui/uibg/view-tomb.png", { inset: 0, fill: "cover" }),
    m_mask: dim(0.6),
    m_title: pageTitle("", { centerX: 0, top: 90 }),
    m_tips: noteOnDark("", { centerX: 0, top: 172 }),
    /** The sheet places the door on a screen of the design's width. */
    place: group({ centerX: 0, top: 0, width: 1080, height: 2160 }, { m_door: Door }),
    tray: row(
      { left: 0, right: 0, bottom: 0, height: 300, justify: "center" },
      { trayGround: part("bottomBar", { inset: 0, bleed: "bottom" }) },
    ),
    m_keys: group({ left: 0, right: 0, bottom: 60, height: KEY_HEIGHT }, {}),
  }),
);
export type UI_VQOpenTheDoorView = UI<typeof UI_VQOpenTheDoorView>;

/** What stands on every drawn map. */
import {
  type Common,
  component,
  group,
  loader,
  shape,
  stack,
  transition,
  type UI,
} from "../../../../engine";
import { colours, part } from "../VQCommon";

/**
 * Shared by the idols, the map and the tips, which register their components under this one
 * package; component names must therefore differ across all of them.
 */
export const PACKAGE = "VQBigWorld";

/**
 * Takes the bare name without folder or ending: "light" gives dynamic/worldMap/light.png.
 */
export const mapPicture = (name: string): string => `dynamic/worldMap/${name}.png`;
export const lampURL = (isLit: boolean): string => mapPicture(isLit ? "lamp_lit" : "lamp_dark");

/** The player's head over a pin; its 0, 0 is the pin's tip. */
export const HeadMarker = component(
  PACKAGE,
  "HeadMarker",
  group(
    { width: 0, height: 0, touchable: false },
    {
      m_pin: group(
        { x: -54, y: -140, width: 108, height: 140 },
        {
          tip: shape(colours.ink, {
            x: 32,
            y: 84,
            width: 44,
            height: 44,
            radius: 6,
            pivot: 0.5,
            rotation: 45,
          }),
          face: stack(
            { x: 0, y: 0, width: 108, height: 108 },
            { ring: part("medal", { inset: 0 }), m_icon: loader("", { width: 90, height: 90 }) },
          ),
        },
      ),
      m_bob: transition(
        [
          { target: "m_pin", duration: 0.7, to: { offsetY: -14 }, ease: "sineInOut" },
          { target: "m_pin", at: 0.7, duration: 0.7, from: { offsetY: -14 }, ease: "sineInOut" },
        ],
        { autoPlay: true, repeat: -1 },
      ),
    },
  ),
);
/**
 * The turned square's lowest corner comes to about 137 of the pin's 140, so the root's 0, 0 marks
 * the spot. Bobbing moves m_pin only, which leaves the root free to be moved along the map.
 */
export type HeadMarker = UI<typeof HeadMarker>;

/** An empty sheet, for what the code lays on a map. */
export const Layer = component(PACKAGE, "Layer", group({ width: 0, height: 0 }, {}));
/**
 * The options are spread last, so an x or y given there wins over the 0.
 */
export const layer = (options?: Common) => Layer.with({ x: 0, y: 0, ...options });

/**
 * Both circles are centred on 0, 0, so a dot is placed by its middle; the edge shows 4 wide around
 * it.
 */
export const TrailDot = component(
  PACKAGE,
  "TrailDot",
  group(
    { width: 0, height: 0, touchable: false },
    {
      edge: shape(colours.ink, { x: -12, y: -12, width: 24, height: 24, radius: 12 }),
      dot: shape("#FFE08A", { x: -8, y: -8, width: 16, height: 16, radius: 8 }),
    },
  ),
);

/**
 * The target has to be a child's name in the same component. Give that child a pivot of 0.5, or it
 * grows from its corner.
 */
export const popIn = <T extends string>(target: T, duration = 0.36) =>
  transition([{ target, duration, from: { scale: 0.2, alpha: 0 }, ease: "backOut" }]);

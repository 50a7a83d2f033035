/** A thing that springs up in the middle of the screen. */
import { colours } from "../../../../art/parts";
import { component, loader, stack, transition, type UI } from "../../../../engine";
import { icon, PACKAGE, part } from "./parts";
import { nameText } from "./texts";

/**
 * Nothing here takes taps. The body pops up from 0.3 of its size within 0.3 seconds while the ray
 * turns through 40 degrees. The body's exit starts at 1.5 and lasts 0.3, so it ends at 1.8,
 * together with the ray; change one of these times and the others must follow. The shade's
 * negative inset carries it 260 beyond each edge of the 720 square.
 */
export const UI_VQShowItem = component(
  PACKAGE,
  "VQShowItem",
  stack(
    { width: 720, height: 720, touchable: false },
    {
      body: stack(
        { inset: 0, pivot: 0.5 },
        {
          shade: part("light", { inset: -260, color: colours.ink }),
          m_img_ray: loader("", { inset: -90, pivot: 0.5 }),
          light: part("light", { width: 560, height: 560 }),
          m_icon: icon("", 280),
          m_title: nameText("", { centerX: 0, centerY: 200, fontSize: 56, stroke: 12 }),
        },
      ),
      m_t0: transition([
        { target: "body", duration: 0.3, from: { scale: 0.3, alpha: 0 }, ease: "backOut" },
        { target: "m_img_ray", duration: 1.8, to: { rotation: 40 }, ease: "linear" },
        { target: "body", at: 1.5, duration: 0.3, to: { alpha: 0, offsetY: -80 } },
      ]),
    },
  ),
);

export type UI_VQShowItem = UI<typeof UI_VQShowItem>;

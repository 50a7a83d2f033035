import { component, stack, transition } from "../../../engine";
import { part } from "./VQCommon";

/** A ripple from where the guide's finger lands. */
export const UI_Guide = component(
  "VQEffectGuide",
  "Guide",
  stack(
    { width: 180, height: 180, touchable: false },
    {
      ripple: part("guideCircle", { inset: 0, pivot: 0.5, alpha: 0 }),
      spread: transition(
        [
          {
            target: "ripple",
            at: 0.35,
            duration: 0.65,
            from: { scale: 0.25, alpha: 1 },
            to: { scale: 1.1, alpha: 0 },
          },
        ],
        { autoPlay: true, repeat: -1 },
      ),
    },
  ),
);

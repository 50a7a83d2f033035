import { component, controller, stack, transition, type UI } from "../../../engine";
import { body, part } from "./VQCommon";

/** A few words beside a building. `m_c1`: its tail is at 0 the left, 1 the right. */
export const VQBubble = component(
  "VQBubble",
  "VQBubble",
  stack(
    { padding: [18, 30, 22, 30], pivot: 0.5, touchable: false },
    {
      m_bg: part("speechBubble", { inset: 0, pivot: 0.5 }).on("m_c1", { 1: { scaleX: -1 } }),
      m_title: body("", { markup: true, wrap: true, maxWidth: 440 }),
      m_c1: controller(2),
      m_t0: transition([{ duration: 0.24, from: { scale: 0.4, alpha: 0 }, ease: "backOut" }]),
    },
  ),
);
export type VQBubble = UI<typeof VQBubble>;

/*
 * Shows a scroll that opens sideways, with rays behind it and four sparks in front. `m_c1` starts
 * from the page "lit"; "bare" leaves the scroll alone. `ani_start` is the opening, while
 * `ani_loop` turns the rays and `ani_loop2` dims the sparks to half and back within 1.8 seconds.
 */
import { component, controller, group, loader, transition } from "../../../engine";
import { part } from "./VQCommon";
import { turning } from "./VQCommon/showcase";

/**
 * Shared by both steps of `ani_start`, so the rays reach full size just as the scroll is open.
 */
const UNROLL_SECONDS = 0.4;

/**
 * The offsets run from the group's middle to the effect's middle. `m_effect3` at -440, -380 in a
 * group of 1000 by 860 has its middle at 60, 50, so its 280 reach beyond the corner.
 */
const effect = (side: number, centerX: number, centerY: number) =>
  loader("", { width: side, height: side, centerX, centerY });

/** A scroll that unrolls before turning rays. On page "bare" it has neither rays nor sparks. */
export const UI_VQEffectScrollEffect = component(
  "VQEffectScroll",
  "Effect",
  group(
    { width: 1000, height: 860, touchable: false },
    {
      rays: part("rays", {
        width: 1900,
        height: 1900,
        centerX: 0,
        centerY: -120,
        pivot: 0.5,
      }).shownOn("m_c1", "lit"),
      m_bg: loader("", { inset: 0, fill: "stretch", pivot: 0.5 }),
      sparks: group(
        { inset: 0 },
        {
          m_effect1: effect(520, 0, -190),
          m_effect2: effect(420, 0, -190),
          m_effect3: effect(280, -440, -380),
          m_effect4: effect(280, 440, 340),
        },
      ).shownOn("m_c1", "lit"),
      m_c1: controller("lit", "bare"),
      ani_start: transition([
        { target: "m_bg", duration: UNROLL_SECONDS, from: { scaleX: 0.12 }, ease: "cubicOut" },
        { target: "rays", duration: UNROLL_SECONDS, from: { alpha: 0, scale: 0.5 } },
      ]),
      ani_loop: turning("rays"),
      ani_loop2: transition([
        { target: "sparks", duration: 0.9, to: { alpha: 0.5 }, ease: "quadInOut" },
        { target: "sparks", at: 0.9, duration: 0.9, to: { alpha: 1 }, ease: "quadInOut" },
      ]),
    },
  ),
);

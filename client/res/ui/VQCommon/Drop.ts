/*
 * Declares two scene objects that take no touches: a drop whose body jumps, bounces and vanishes,
 * and a small sprinkle with just an icon. Both timelines of the drop move only `body`, so its
 * shadow stays on the ground while the loot is in the air.
 */
import { component, group, image, loader, transition, type UI } from "../../../../engine";
import { PACKAGE } from "./parts";
import { numberText } from "./texts";

/**
 * The body is centred on 0, 0, so half of this, 48, puts the shadow's centre at its lower edge.
 */
const SIDE = 96;
/**
 * The rebound is a fifth of it, 34. Each `at` in `m_t0` is the sum of the moves before it (0.2,
 * 0.38, 0.47), so a changed duration shifts all later starts.
 */
const HOP = 170;

/**
 * A function, so that each of the four slots gets a loader of its own; at 190 it reaches 47 beyond
 * the body on each side.
 */
const effect = () => loader("", { centerX: 0, centerY: 0, width: 190, height: 190 });

/** Loot in the scene, about its 0, 0. `m_t0` throws it up, `m_t1` lets it vanish into the hero. */
export const UI_Drop = component(
  PACKAGE,
  "Drop",
  group(
    { width: 0, height: 0, touchable: false },
    {
      m_shadow: image("dynamic/figure/shadow.png", { centerX: 0, centerY: SIDE / 2, width: 90 }),
      body: group(
        { centerX: 0, centerY: 0, width: SIDE, height: SIDE, pivot: 0.5 },
        {
          m_effect: effect(),
          m_equipEffect: effect(),
          m_petEquipEffect: effect(),
          m_artifactEffect: effect(),
          m_icon: loader("", { inset: 0 }),
          m_count: numberText("", { right: -14, bottom: -12 }),
        },
      ),
      m_t0: transition([
        { target: "body", duration: 0.16, from: { scale: 0.2 }, ease: "backOut" },
        { target: "body", duration: 0.2, to: { offsetY: -HOP }, ease: "quadOut" },
        { target: "body", at: 0.2, duration: 0.18, to: { offsetY: 0 }, ease: "quadIn" },
        { target: "body", at: 0.38, duration: 0.09, to: { offsetY: -HOP / 5 }, ease: "quadOut" },
        { target: "body", at: 0.47, duration: 0.09, to: { offsetY: 0 }, ease: "quadIn" },
      ]),
      m_t1: transition([
        { target: "body", duration: 0.07, to: { scale: 1.25 } },
        { target: "body", at: 0.07, duration: 0.13, to: { scale: 0.1, alpha: 0 }, ease: "quadIn" },
      ]),
    },
  ),
);
export type UI_Drop = UI<typeof UI_Drop>;

/** A coin or a bead that is thrown about for show. */
export const UI_DropSprinkle = component(
  PACKAGE,
  "DropSprinkle",
  group(
    { width: 64, height: 64, pivot: 0.5, touchable: false },
    { m_icon: loader("", { inset: 0 }) },
  ),
);
export type UI_DropSprinkle = UI<typeof UI_DropSprinkle>;

/*
 * Builds the two kinds of bar that tell how a dog fares, one for a need and one for friendship.
 * Both have the same size, strip, medal and icon place, so they line up when stacked. Each is a
 * button as a whole, and small functions hand it out typed with the class that drives it. Those
 * classes are imported as types only, so nothing is loaded from them at run time.
 */
import { component, group, row, type UI, UIButton } from "../../../../engine";
import type { VQDogFriendshipBar, VQDogNeedsBar } from "../../../src/module/VQDogHouse/VQDogBars";
import { caption, icon, numberText, part, progressBar } from "../VQCommon";
import { PACKAGE } from "./house";

/**
 * Shared by both bars. With insets of 106 and 22 it leaves 302 for the progress.
 */
const WIDTH = 430;

/** Satiety or mood. Its words follow the value. */
export const UI_NeedsBar = component(
  PACKAGE,
  "NeedsBar",
  group(
    { width: WIDTH, height: 96, opaque: true },
    {
      bg: part("strip", { left: 40, right: 0, top: 4, height: 88 }),
      ring: part("medal", { left: 0, centerY: 0, width: 96, height: 96 }),
      m_icon: icon("", 70, { left: 13, centerY: 0 }),
      m_title: caption("", {
        left: 108,
        right: 20,
        top: 8,
        height: 38,
        align: "left",
        fontSize: 30,
      }),
      m_progress: progressBar("gold", { left: 106, right: 22, top: 48, height: 36 }),
    },
  ),
  UIButton,
);
export type UI_NeedsBar = UI<typeof UI_NeedsBar>;
/**
 * A function, since the feeding screen needs two of them, for satiety and for mood.
 */
export const needsBar = () => UI_NeedsBar.as<VQDogNeedsBar>();

/** The heart with its level, and the way to the next one. */
export const UI_FriendshipBar = component(
  PACKAGE,
  "FriendshipBar",
  group(
    { width: WIDTH, height: 96, opaque: true },
    {
      bg: part("strip", { left: 40, right: 0, top: 4, height: 88 }),
      ring: part("medal", { left: 0, centerY: 0, width: 96, height: 96 }),
      m_icon: icon("dynamic/sign/affinity.png", 70, { left: 13, centerY: 0 }),
      words: row(
        { left: 108, right: 20, top: 8, height: 38, justify: "between" },
        { name: caption("亲密", { fontSize: 30 }), m_level: caption("", { fontSize: 30 }) },
      ),
      m_progress: progressBar("cinnabar", {
        left: 106,
        right: 22,
        top: 48,
        height: 36,
        titleType: "none",
      }),
      m_title: numberText("", { left: 106, right: 22, top: 48, height: 36 }),
    },
  ),
  UIButton,
);
/**
 * Here the bar's own title is off and `m_title` lies over it in the same rectangle, so the two
 * must be moved together.
 */
export const friendshipBar = () => UI_FriendshipBar.as<VQDogFriendshipBar>();

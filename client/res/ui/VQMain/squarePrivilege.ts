/*
 * Draws a badge of medal, name and count, and above it a notice panel with the details. Two
 * separate switches tell whether the privilege works: `m_isWork` colours the badge,
 * `m_triggerState` hides the line about the steps left to wait. Nothing here ties them together,
 * so the caller sets both. The view starts hidden, and its notice takes no touches; its lower edge
 * at 100 leaves 4 above the 96 high badge.
 */
import {
  column,
  component,
  controller,
  group,
  row,
  spacer,
  stack,
  transition,
  type UI,
} from "../../../../engine";
import {
  caption,
  headingOnDark,
  medal,
  noteOnDark,
  onDark,
  paragraphOnDark,
  part,
} from "../VQCommon";
import { PACKAGE } from "./drawings";

/**
 * `m_isWork` at 0 greys the medal; at 1 the medal has its full colours and the count takes the
 * gain colour. The pivot of 0.5 lets the view's `m_t0` shrink the badge from 1.7 around its
 * middle.
 */
const VQSquarePrivSingle = component(
  PACKAGE,
  "VQSquarePrivSingle",
  row(
    { gap: 12, pivot: 0.5 },
    {
      m_priv: medal("blessing", 96).on("m_isWork", { 0: { grayed: true } }),
      m_words: column(
        { align: "start" },
        {
          m_img_name: caption(""),
          m_lab_count: caption("", { fontSize: 30 }).on("m_isWork", { 1: { color: onDark.gain } }),
        },
      ),
      m_isWork: controller(2),
    },
  ),
);

/** One privilege of the square; a tap opens its notice. `m_triggerState` is 1 while it works. */
export const UI_VQSquarePrivView = component(
  PACKAGE,
  "VQSquarePrivView",
  group(
    { width: 560, height: 96, visible: false },
    {
      m_privSingle: VQSquarePrivSingle.with({ centerX: 0, centerY: 0 }),
      // Wide enough for one line, and so low enough to stay under the hero's feet; beside the tower's entrance.
      m_group_notice: stack(
        { centerX: 60, bottom: 100, touchable: false },
        {
          bg: part("headedTip", { inset: 0 }),
          words: column(
            { width: 640, gap: 12, padding: [36, 30], align: "stretch" },
            {
              head: row({
                m_lab_name: headingOnDark(""),
                gap: spacer(),
                m_lab_wait: noteOnDark("再探宝{steps}步生效", { margin: [0, 24, 0, 0] }).shownOn(
                  "m_triggerState",
                  0,
                ),
                m_lab_page: noteOnDark(""),
              }),
              m_lab_desc: paragraphOnDark("", { margin: [36, 0, 0, 0] }),
            },
          ),
        },
      ).shownOn("m_showNotice", 1),
      m_showNotice: controller(2),
      m_triggerState: controller(2),
      m_t0: transition([
        { target: "m_privSingle", duration: 0.45, from: { scale: 1.7, alpha: 0 }, ease: "backOut" },
      ]),
    },
  ),
);
/**
 * Derived from the component above, so a renamed member shows up as a type error wherever the old
 * name is used.
 */
export type UI_VQSquarePrivView = UI<typeof UI_VQSquarePrivView>;

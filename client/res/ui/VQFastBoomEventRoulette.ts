/** The roulette of quick exploration. */
import { component, list, loader, stack, transition, type UI } from "../../../engine";
import { button, dialogFrame, ground, icon, note, numberText, part } from "./VQCommon";

/**
 * Package name for both the cell and the window. The window lays the cells out and animates only
 * its board; lighting, passing and stopping are transitions of the single cell, which code plays
 * one by one.
 */
const PACKAGE = "VQFastBoomEventRoulette";

/**
 * `m_ani_pass` flashes the glow and lets it die away, but `m_ani_select` ends at 1.1 s with the
 * glow lit and the scale at 1.1, so a cell has to be reset before another spin. `m_ani_enter`
 * names alpha 1 as its end, so a cell that was made transparent beforehand still ends up visible.
 */
export const VQFastBoomEventRouletteItem = component(
  PACKAGE,
  "VQFastBoomEventRouletteItem",
  stack(
    { width: 216, height: 216, pivot: 0.5 },
    {
      m_img_light: loader("", { inset: -14 }),
      m_img_bg: loader("", { inset: 6 }),
      glow: part("light", { inset: -90, alpha: 0 }),
      m_img_icon: icon("", 148),
      m_txt_count: numberText("", { right: 22, bottom: 16, fontSize: 40 }),
      m_effect: loader("", { inset: -70, visible: false }),
      m_ani_enter: transition([
        { duration: 0.24, from: { scale: 0.4, alpha: 0 }, to: { alpha: 1 }, ease: "backOut" },
      ]),
      m_ani_pass: transition([
        { target: "glow", duration: 0.45, from: { alpha: 1 } },
        { duration: 0.3, from: { scale: 1.14 }, ease: "quadIn" },
      ]),
      m_ani_select: transition([
        { target: "glow", duration: 0.2, to: { alpha: 1 } },
        { duration: 0.3, to: { scale: 1.2 }, ease: "backOut" },
        { at: 0.9, duration: 0.2, to: { scale: 1.1 } },
      ]),
    },
  ),
);
export type VQFastBoomEventRouletteItem = UI<typeof VQFastBoomEventRouletteItem>;

/**
 * Three cells of 216 and two gaps of 24 make exactly 696, the width of the list; a wider cell or
 * gap would break the three columns. Without scrolling, the board simply grows with its cells.
 */
export const UI_VQFastBoomEventRouletteView = component(
  PACKAGE,
  "VQFastBoomEventRouletteView",
  dialogFrame(
    { title: "九宫转盘", gap: 24 },
    {
      board: ground(
        "inset",
        { width: 800, padding: 44, pivot: 0.5 },
        {
          m_list_reward: list(VQFastBoomEventRouletteItem, {
            layout: "flow",
            columns: 3,
            gap: 24,
            lineGap: 24,
            width: 696,
            scroll: false,
          }),
        },
      ),
      hint: note("灯停在哪一格，哪一格就归你"),
      m_btn_opera: button("转一把", { size: "main" }),
      m_ani_open: transition([
        { target: "board", duration: 0.2, from: { scale: 0.8, alpha: 0 }, ease: "backOut" },
      ]),
    },
  ),
);
export type UI_VQFastBoomEventRouletteView = UI<typeof UI_VQFastBoomEventRouletteView>;

/*
 * Lays out a draw page over a picture that covers the whole screen, with no deck and no land tabs.
 * `m_c1` shows the buttons, guarantee text and rewards on page 0 and hides them on page 1, while
 * the scene with its `m_pos` anchor and the effect lie outside that group.
 */
import { component, controller, group, holder, loader, type UI } from "../../../engine";
import { entrance, rewardList } from "./VQCommon";
import { drawButtons, GachaEffect, guaranteeLabel, SUMMONING_URL } from "./VQGacha";

export const UI_VQGachaPetView = component(
  "VQGachaPet",
  "VQGachaPetView",
  group(
    { inset: 0 },
    {
      m_bg: loader(SUMMONING_URL, { inset: 0, fill: "cover", bleed: true }),
      scene: group(
        { centerX: 0, centerY: 0, width: 1080, height: 2160 },
        { m_pos: holder({ x: 540, y: 1290 }) },
      ),
      m_effect: GachaEffect,
      m_box_buttons: group(
        { inset: 0 },
        {
          m_btn_rate: entrance("概率", "question", undefined, { right: 26, top: 210 }),
          m_tip: guaranteeLabel().with({ centerX: 0, bottom: 604 }),
          m_list_reward: rewardList({ side: 96, centerX: 0, bottom: 466, maxWidth: 1010 }),
          draws: drawButtons(),
        },
      ).shownOn("m_c1", 0),
      /** At rest, and while a result is played. */
      m_c1: controller(2),
    },
  ),
);
export type UI_VQGachaPetView = UI<typeof UI_VQGachaPetView>;

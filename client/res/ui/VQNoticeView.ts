/*
 * Lays a band along the top edge of the screen, with a horn at its left and a lane for one line of
 * text. The horn ends at 12 + 56 = 68 and the lane begins at 80; it is clipped, so text that
 * reaches past it never runs over the horn. The band takes no touches.
 */
import { component, group, text, type UI } from "../../../engine";
import { onDark, part, screen, sign, texts } from "./VQCommon";

/** What runs across the top of the screen. */
export const UI_VQNoticeView = component(
  "VQNoticeView",
  "VQNoticeView",
  screen({
    m_band: group(
      { left: 0, right: 0, top: 4, height: 64, touchable: false },
      {
        bg: part("toast", { inset: 0 }),
        horn: sign("notice", 56, { left: 12, centerY: 0 }),
        m_lane: group(
          { left: 80, right: 0, height: 64, clipped: true },
          {
            m_desc: text("", {
              style: { ...texts.note, fill: onDark.main },
              markup: true,
              maxFontSize: 48,
              y: 10,
              height: 44,
            }),
          },
        ),
      },
    ),
  }),
);
export type UI_VQNoticeView = UI<typeof UI_VQNoticeView>;

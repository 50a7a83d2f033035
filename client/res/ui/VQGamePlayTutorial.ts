/*
 * Builds the dialog that leafs through tutorial pages, one picture with its text at a time. A page
 * fills the picture, its name, the text and the page count together, and `m_t0` then brings
 * picture and text in.
 */
import { component, group, loader, transition, type UI } from "../../../engine";
import { button, dialogFrame, note, paragraph, part, plaque, roundButton } from "./VQCommon";

/**
 * The name plaque hangs 40 below the picture and each arrow 40 beyond its side, so the picture
 * takes 900 across and not 820.
 */
export const UI_VQGamePlayTutorialView = component(
  "VQGamePlayTutorial",
  "VQGamePlayTutorialView",
  dialogFrame(
    { title: "玩法教程" },
    {
      picture: group(
        { width: 820, height: 620, margin: [0, 0, 32, 0] },
        {
          m_bg: part("inset", { inset: 0 }),
          m_preview: loader("", { inset: 10 }),
          m_name: plaque("", { centerX: 0, bottom: -40, minWidth: 380 }),
          m_btn_left: roundButton("back", 100, { left: -40, centerY: 0 }),
          m_btn_right: roundButton("next", 100, { right: -40, centerY: 0 }),
        },
      ),
      // Of this width, hardly a text ends with a line of one character.
      m_desc: paragraph("", {
        align: "center",
        fontSize: 40,
        fillX: false,
        width: 730,
        height: 176,
      }),
      m_page: note("{page} / {pages}"),
      m_btn_next: button("下一页", { size: "pair" }),
      m_t0: transition([
        { target: "m_preview", duration: 0.2, from: { alpha: 0 } },
        { target: "m_desc", duration: 0.2, from: { alpha: 0, offsetX: 40 }, ease: "cubicOut" },
      ]),
    },
  ),
);
export type UI_VQGamePlayTutorialView = UI<typeof UI_VQGamePlayTutorialView>;

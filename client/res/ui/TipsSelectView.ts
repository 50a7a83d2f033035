/*
 * Lays out the general question dialog: words, an optional second note, a tick to stop asking for
 * today, and two answers. The words grow with their text up to fourteen lines of 63, that is 882,
 * and scroll beyond that. The second note lies outside the scrolled part, so it stays in sight
 * under a long notice.
 */
import { column, component, panel, stack, type UI } from "../../../engine";
import { button, buttonRow, dialogFrame, note, question, tick } from "./VQCommon";
import { scrollBar } from "./VQCommon/ScrollBar";

/** Fourteen whole lines. */
const MOST_WORDS_HEIGHT = 14 * 63;

/**
 * The scroll bar is set 22 outside the right edge, so it takes no width from the words when it
 * appears.
 */
export const UI_TipsSelectView = component(
  "TipsSelectView",
  "TipsSelectView",
  dialogFrame(
    { title: "提示", gap: 24 },
    {
      // A short question has room around it; a long notice scrolls.
      words: column(
        { fillX: true, minHeight: 200, gap: 16, justify: "center" },
        {
          scroll: stack(
            { fillX: true },
            {
              m_words: panel(question(), { fillX: true, maxHeight: MOST_WORDS_HEIGHT }),
              m_scrollBar: scrollBar({ right: -22 }),
            },
          ),
          m_context_next: note("", { fillX: true, align: "center", wrap: true, markup: true }),
        },
      ),
      m_dontShow: tick("今日不再提示"),
      foot: buttonRow({
        m_btn_cancel: button("取消", { kind: "secondary", size: "pair" }),
        m_btn_confirm: button("确定", { size: "pair" }),
      }),
    },
  ),
);
export type UI_TipsSelectView = UI<typeof UI_TipsSelectView>;

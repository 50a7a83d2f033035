/*
 * Lays out a window that sets the current look of a title beside the final one, with the values,
 * the tasks and a promotion button below. The two looks are built from the same helpers so that
 * they match in size and footing. Task rows come from VQPlayerLevel, while the value rows are
 * defined here.
 */
import {
  column,
  component,
  controller,
  holder,
  list,
  loader,
  row,
  stack,
  transition,
  type UI,
} from "../../../engine";
import { button, heading, inset, note, onPaper, part, reddot, sign, windowFrame } from "./VQCommon";
import { TitleTaskRow } from "./VQPlayerLevel";

const PACKAGE = "VQPlayerLevelOld";
const LOOK = { width: 340, height: 440 };
/**
 * A function, as is feet, because both cards need a loader of their own.
 */
const plinth = () => loader("", { left: 0, right: 0, bottom: 0, height: 160 });
/**
 * A point without size, 84 above the card's bottom and so within the 160 of the plinth: a figure
 * whose origin is at its feet stands on it.
 */
const feet = () => holder({ centerX: 0, bottom: 84, width: 0, height: 0 });

/** At the highest title (page 1 of `m_c1`) there is no next value. */
const PropRow = component(
  PACKAGE,
  "PropRow",
  row(
    { width: 800, height: 60, justify: "center" },
    {
      shine: part("light", { inset: -20, alpha: 0 }),
      m_curProp: heading("", { width: 340, align: "center", fontSize: 36 }),
      arrow: sign("right", 44, { color: onPaper.gain }).shownOn("m_c1", 0),
      m_nextProp: heading("", {
        width: 340,
        align: "center",
        fontSize: 36,
        color: onPaper.gain,
      }).shownOn("m_c1", 0),
      m_c1: controller(2),
      m_t0: transition([{ target: "shine", duration: 0.8, from: { alpha: 1 } }]),
    },
  ),
);
export type PropRow = UI<typeof PropRow>;

/**
 * m_c2 has three pages: 0 grays the button, 1 retitles it to finish everything at once, and 2
 * leaves it as built. m_red lies beside the button, so neither change affects it. The task list
 * grows into what is left of the 1680, while the value list does not scroll. m_t0 lets only the
 * current look settle from 1.25, about its centre.
 */
export const UI_VQPlayerLevelView = component(
  PACKAGE,
  "VQPlayerLevelView",
  windowFrame(
    { title: "最终形象", height: 1680 },
    {
      looks: row(
        { gap: 32 },
        {
          now: column(
            { gap: 8, pivot: 0.5 },
            {
              card: stack(LOOK, { m_iconBg: plinth(), m_icon: feet() }),
              m_name: heading(),
            },
          ),
          arrow: sign("fast", 80, { color: onPaper.gain }),
          final: column(
            { gap: 8 },
            {
              finalCard: stack(LOOK, {
                m_finalIconBg: plinth(),
                m_finalIcon: feet(),
              }),
              m_finalName: heading(),
            },
          ),
        },
      ),
      m_step: note("晋升为 {name}"),
      values: inset({ padding: 16 }, { m_list: list(PropRow, { scroll: false }) }),
      m_done: note("下一头衔的条件 {done}/{all}"),
      m_list_task: list(TitleTaskRow, { width: 936, grow: 1, padding: 6, gap: 8 }),
      foot: stack({
        m_btn_lvUp: button("晋升", { size: "pair" }).on("m_c2", {
          0: { grayed: true },
          1: { title: "一键完成" },
        }),
        m_red: reddot(),
      }),
      m_c2: controller(3),
      m_t0: transition([{ target: "now", duration: 0.35, from: { scale: 1.25 }, ease: "backOut" }]),
    },
  ),
);
export type UI_VQPlayerLevelView = UI<typeof UI_VQPlayerLevelView>;

/*
 * Describes the screen that announces newly opened functions, with one layout for a single
 * function and another for several. The `m_count` controller chooses between them: "one" shows the
 * emblem, name and description, "several" shows the list of `OpenedRow`. The rewards and the
 * button are bound to neither and serve both. Code fills the parts and sets `m_count`, and `m_t0`
 * brings the whole in step by step.
 */
import { colours } from "../../../art/parts";
import {
  column,
  component,
  controller,
  list,
  row,
  stack,
  transition,
  type UI,
} from "../../../engine";
import type { VQEffectScrollEffect } from "../../src/module/VQFunctionOpen/VQEffectScrollEffect";
import {
  banner,
  button,
  dim,
  heading,
  icon,
  lines,
  rewardList,
  note,
  paragraph,
  part,
  screen,
} from "./VQCommon";
import { closingHint } from "./VQCommon/showcase";
import { UI_VQEffectScrollEffect } from "./VQEffectScroll";

/**
 * Builds one step of a transition: a fade with a short move, starting `at` seconds in. `as const`
 * keeps "cubicOut" a literal type; it would otherwise widen to `string`.
 */
const appear = (target: string, at: number) =>
  ({ target, at, duration: 0.2, from: { alpha: 0, offsetY: 24 }, ease: "cubicOut" }) as const;

/** One of several that have opened together. */
const OpenedRow = component(
  "VQFunctionOpen",
  "OpenedRow",
  row(
    { width: 720, height: 136, gap: 24, padding: [0, 30] },
    {
      ground: part("inset", { inset: 0 }),
      m_icon: icon("", 104),
      words: lines({ m_title: heading(""), m_text: note("", { maxHeight: 42 }) }, { grow: 1 }),
    },
  ),
);

/**
 * The steps of `m_t0` overlap: the head runs from 0 to 0.24, the emblem from 0.2 to 0.5, the words
 * from 0.36 to 0.56 and the button from 0.5 to 0.7. Targets are named by string and must follow
 * any renaming. `m_paper` has a fixed height of 860, so the button stays where it is whether one
 * function or several are shown.
 */
export const UI_VQFunctionOpenView = component(
  "VQFunctionOpen",
  "VQFunctionOpenView",
  screen({
    m_mask: dim(0.9),
    m_panel: column(
      { left: 0, right: 0, centerY: -20, gap: 40 },
      {
        // Under the banner too, which the rays must not cover.
        m_bgEffect: UI_VQEffectScrollEffect.as<VQEffectScrollEffect>().with({
          centerX: 0,
          top: 220,
        }),
        head: banner("新功能开启", "reward", { height: 180, pivot: 0.5, touchable: false }),
        m_paper: column(
          { width: 720, height: 860, gap: 24, justify: "center" },
          {
            emblem: stack(
              { pivot: 0.5 },
              { ring: part("medal", { width: 280, height: 280 }), m_icon: icon("", 208) },
            ).shownOn("m_count", "one"),
            m_words: column(
              { fillX: true, gap: 12 },
              {
                m_name: heading("", { fillX: true, fontSize: 64, align: "center" }).shownOn(
                  "m_count",
                  "one",
                ),
                m_desc: paragraph("", { align: "center" }).shownOn("m_count", "one"),
                m_several: list(OpenedRow, { layout: "column", gap: 12 })
                  .shownOn("m_count", "several")
                  .setup((rows) => (rows.marks.ground = colours.paper[1])),
                m_reward: row(
                  { gap: 24, margin: [20, 0, 0, 0] },
                  {
                    label: note("开启奖励"),
                    m_list: rewardList({ gap: 10, padding: 0, maxWidth: 560 }),
                  },
                ),
              },
            ),
          },
        ),
        m_btn_operate: button("知道了", { size: "main", margin: [24, 0, 0, 0] }),
      },
    ),
    hint: closingHint(),
    m_count: controller("one", "several"),
    m_t0: transition([
      { target: "head", duration: 0.24, from: { alpha: 0, scale: 1.4 }, ease: "cubicOut" },
      { target: "emblem", at: 0.2, duration: 0.3, from: { alpha: 0, scale: 0.3 }, ease: "backOut" },
      appear("m_words", 0.36),
      appear("m_btn_operate", 0.5),
    ]),
  }),
);
export type UI_VQFunctionOpenView = UI<typeof UI_VQFunctionOpenView>;

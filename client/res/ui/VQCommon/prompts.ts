/** The notices that float over every screen. */
import { onDark, texts } from "../../../../art/parts";
import { component, controller, row, stack, transition, type UI } from "../../../../engine";
import { icon, PACKAGE, part, traitsOf } from "./parts";
import { styled } from "./texts";

/** A longer notice takes a second line. */
export const WIDEST_NOTICE = 940;

/** The ground fades at its ends, so the words have an outline. */
const outlined = { ...traitsOf("toast").style, size: 36, stroke: texts.caption.stroke };
/** Whatever its tags say, a notice is at most four lines high. */
const bounded = { markup: true, maxFontSize: 60, maxHeight: 190 };
const notice = styled(outlined, bounded);
const gain = styled({ ...outlined, size: 40, align: "left" }, bounded);

const popUp = (target: string) =>
  transition([
    { target, duration: 0.2, from: { scale: 0.7 }, ease: "backOut" },
    { target, duration: 0.1, from: { alpha: 0 } },
  ]);

export const UI_VQFloatPromptItem = component(
  PACKAGE,
  "VQFloatPromptItem",
  stack(
    { pivot: 0.5, minHeight: 66, padding: [6, 0] },
    {
      m_bg: part("toast", { width: 670, centerX: 0, top: 0, bottom: 0 }),
      m_desc: notice("", { wrap: true, maxWidth: WIDEST_NOTICE }),
      /** The same words on one line, to measure them. */
      m_desc1: notice("", { visible: false }),
    },
  ),
);

export const UI_VQFloatPromptItem2 = component(
  PACKAGE,
  "VQFloatPromptItem2",
  stack({
    body: row(
      { width: 760, height: 100, gap: 20, padding: [0, 100, 0, 190], pivot: 0.5 },
      {
        m_bg: part("toast", { inset: 0 }),
        picture: stack({
          m_iconBg: icon("", 88),
          /** In its frame. */
          m_icon1: icon("", 70),
          /** What is no item has no frame. */
          m_icon2: icon("", 84),
        }),
        m_title: gain("", { grow: 1 }),
      },
    ),
    m_t0: popUp("body"),
  }),
);
export type UI_VQFloatPromptItem2 = UI<typeof UI_VQFloatPromptItem2>;

const _VQFloatPromptItem3 = component(
  PACKAGE,
  "_VQFloatPromptItem3",
  stack({
    body: row(
      { height: 70, gap: 8, pivot: 0.5 },
      {
        crit: styled({ ...texts.critical, size: 48, stroke: texts.title.stroke })("暴击").shownOn(
          "m_state",
          "crit",
        ),
        m_icon: icon("", 70),
        m_title: styled({ ...texts.name, size: 48, fill: onDark.gain })().on("m_state", {
          crit: { color: onDark.value },
        }),
      },
    ),
    m_state: controller("normal", "crit"),
    m_t0: popUp("body"),
    /** A critical gain slams down. */
    m_t1: transition([
      { target: "body", duration: 0.2, from: { scale: 1.9, alpha: 0 }, ease: "backOut" },
    ]),
  }),
);

export const UI_VQFloatPromptItem3 = component(
  PACKAGE,
  "VQFloatPromptItem3",
  stack({ m_item: _VQFloatPromptItem3 }),
);
export type UI_VQFloatPromptItem3 = UI<typeof UI_VQFloatPromptItem3>;

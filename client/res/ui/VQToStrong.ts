/*
 * Builds the dialog shown before a fight that looks too strong: a question, ways to gain power,
 * and buttons to leave or fight on. Its advice rows reuse the item from the settlement-fail
 * screen. m_state swaps that list for a line of text, and m_c1 adds the chapter boss row
 * independently of it.
 */
import { component, controller, list, type UI } from "../../../engine";
import {
  body,
  button,
  buttonRow,
  dialogFrame,
  heading,
  inset,
  lines,
  note,
  question,
  tick,
} from "./VQCommon";
import { titleEmblem, VQFightSettlementFailItem2 } from "./VQFightSettlementFail";

const PACKAGE = "VQToStrong";
/**
 * Without "as const" the layout would widen to string and the padding to number[], losing the
 * exact values that a typed options argument may demand.
 */
const strip = { layout: "row", gap: 24, padding: [20, 28] } as const;
const goButton = (title: string) => button(title, { kind: "secondary", size: "row", width: 190 });

/**
 * Its texts are fixed, so only m_btn_go needs wiring.
 */
const ChapterBoss = component(
  PACKAGE,
  "ChapterBoss",
  inset(strip, {
    words: lines({ title: heading("前面的首领"), hint: note("这颗星还没拿到") }),
    m_btn_go: goButton("回去"),
  }),
);

/** `m_state` is 1 without advice, `m_c1` with a chapter boss to go back to. */
export const UI_VQToStrongPowerView = component(
  PACKAGE,
  "VQToStrongPowerView",
  dialogFrame(
    { title: "战力不足" },
    {
      ask: question("对手比你强出不少，先练一练？"),
      m_level: inset(strip, {
        emblem: titleEmblem(124),
        words: lines({ m_lvName: heading(), hint: note("晋升头衔，战力也跟着涨") }),
        m_btn_lv_go: goButton("提升"),
      }),
      m_list: list(VQFightSettlementFailItem2, { fillX: true, gap: 14, scroll: false }).shownOn(
        "m_state",
        0,
      ),
      none: body("眼下没有别的法子了").shownOn("m_state", 1),
      m_com_st: ChapterBoss.shownOn("m_c1", 1),
      m_mute: tick("今日不再提示"),
      foot: buttonRow({
        m_btn_exit: button("先不打", { kind: "secondary", size: "pair" }),
        m_btn_fight: button("继续挑战", { size: "pair" }),
      }),
      m_state: controller(2),
      m_c1: controller(2),
    },
  ),
);
export type UI_VQToStrongPowerView = UI<typeof UI_VQToStrongPowerView>;

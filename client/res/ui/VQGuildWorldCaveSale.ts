/** Three cards at the cave's stall, one of which is the price of the day. */
import {
  component,
  controller,
  group,
  row,
  stack,
  transition,
  type UI,
  UIButton,
} from "../../../engine";
import { bannerText, bodyOnDark, caption, dim, part, screen, sign, titleText } from "./VQCommon";

/**
 * A card shows its back on page 0 of `m_c1` and its price on page 1. Nothing here animates the
 * turn, and the pivot of 0.5 lets a card scale or turn about its middle.
 */
const PACKAGE = "VQGuildWorldCaveSale";

/** `m_c1`: 1 face up. */
const SaleCard = component(
  PACKAGE,
  "SaleCard",
  stack(
    { width: 290, height: 420, opaque: true, pivot: 0.5 },
    {
      back: stack(
        { inset: 0 },
        { face: part("row", { inset: 0, state: "normal" }), sign: sign("stall", 150) },
      ).shownOn("m_c1", 0),
      front: stack(
        { inset: 0 },
        {
          face: part("row", { inset: 0, state: "selected" }),
          m_title: titleText("", { fontSize: 92 }),
        },
      ).shownOn("m_c1", 1),
      m_c1: controller(2),
    },
  ),
  UIButton,
);

/**
 * Three cards of 290 and two gaps of 34 take 938 of the 1000 width, so a fourth would not fit.
 * They pop in by themselves through `m_t0`, over 0.32.
 */
export const UI_VQGuildWorldCaveSaleView = component(
  PACKAGE,
  "VQGuildWorldCaveSaleView",
  screen({
    m_mask: dim(0.9),
    middle: group(
      { centerX: 0, centerY: 0, width: 1000, height: 900, touchable: true },
      {
        title: bannerText("抽一张，今天就按它算", { centerX: 0, y: 40, fontSize: 72 }),
        m_cards: row(
          { centerX: 0, y: 240, gap: 34 },
          { m_card0: SaleCard, m_card1: SaleCard, m_card2: SaleCard },
        ),
        m_lab_tip: bodyOnDark("老板说，三张都是好价钱", { centerX: 0, y: 730 }),
        m_lab_close: caption("点击空白处关闭", { centerX: 0, y: 810 }).shownOn("m_done", 1),
      },
    ),
    m_done: controller(2),
    m_t0: transition(
      [{ target: "m_cards", duration: 0.32, from: { scale: 0.4, alpha: 0 }, ease: "backOut" }],
      {
        autoPlay: true,
      },
    ),
  }),
);
/**
 * `m_done` governs just the hint about closing; turning the cards goes through each card's own
 * `m_c1`, so both have to be set after a draw.
 */
export type UI_VQGuildWorldCaveSaleView = UI<typeof UI_VQGuildWorldCaveSaleView>;

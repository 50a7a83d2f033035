/** Prizes in a grid, over which a light runs. */
import { component, controller, grid, group, stack, transition, type UI } from "../../../engine";
import { dim, itemCell, part, ribbon, screen, sign, strip } from "./VQCommon";

const PACKAGE = "VQTeamTurntable";
/**
 * The side of a prize cell before any zoom. In the grid of nine, three cells and two gaps take 3 ×
 * 250 + 2 × 22 = 794 each way, inside a board of 980 by 1080.
 */
const CELL = 250;

/**
 * One prize, with its look chosen by the page of `m_c1`. Passing light uses "lit": selected ground
 * and ring. The final prize uses "won", which adds the glow of `m_light`. `m_select` swells the
 * item to 1.25 and has it back at 1 after 0.42 seconds; it doesn't change the page, so that is set
 * separately.
 */
const PrizeCell = component(
  PACKAGE,
  "PrizeCell",
  stack(
    { width: CELL, height: CELL, pivot: 0.5 },
    {
      bg: part("row", { inset: 0 })
        .on("m_c1", { lit: { state: "selected" } })
        .on("m_c1", { won: { state: "selected" } }),
      m_light: part("light", { inset: -60 }).shownOn("m_c1", "won"),
      m_item: itemCell(180),
      ring: part("cellRing", { inset: 20 }).shownOn("m_c1", "lit", "won"),
      m_c1: controller("plain", "lit", "won"),
      m_select: transition([
        { target: "m_item", duration: 0.12, to: { scale: 1.25 }, ease: "quadOut" },
        { target: "m_item", at: 0.12, duration: 0.3, to: { scale: 1 }, ease: "backOut" },
      ]),
    },
  ),
);
export type PrizeCell = UI<typeof PrizeCell>;

/**
 * Nine prizes in a square, where `m_item4` is the centre. Neighbouring numbers aren't always
 * neighbouring cells, so a light that goes by number jumps between lines.
 */
export const UI_VQGJJQuestionTurntableView = component(
  PACKAGE,
  "VQGJJQuestionTurntableView",
  screen({
    m_mask: dim(),
    m_board: stack(
      { centerX: 0, centerY: 0, width: 980, height: 1080, pivot: 0.5 },
      {
        frame: part("window", { inset: 0 }),
        title: ribbon("顾三的彩头", { centerX: 0, top: -60 }),
        cells: grid(
          { columns: 3, gap: 22, lineGap: 22, centerX: 0, centerY: 16 },
          {
            m_item0: PrizeCell,
            m_item1: PrizeCell,
            m_item2: PrizeCell,
            m_item3: PrizeCell,
            m_item4: PrizeCell,
            m_item5: PrizeCell,
            m_item6: PrizeCell,
            m_item7: PrizeCell,
            m_item8: PrizeCell,
          },
        ),
      },
    ),
    m_hint: strip("灯停在哪儿，就拿哪一份", { centerX: 0, centerY: 620 }),
    m_t0: transition([
      { target: "m_board", duration: 0.3, from: { scale: 0.6, alpha: 0 }, ease: "backOut" },
    ]),
  }),
);
export type UI_VQGJJQuestionTurntableView = UI<typeof UI_VQGJJQuestionTurntableView>;

/** From the upper left corner, clockwise. */
const RING = [
  ...[0, 1, 2, 3].map((at) => [at, 0]),
  ...[1, 2, 3].map((at) => [3, at]),
  ...[2, 1, 0].map((at) => [at, 3]),
  ...[2, 1].map((at) => [0, at]),
];
/**
 * From one cell of the ring to the next. A cell of 250 at zoom 0.82 measures 205, which leaves
 * gaps of 15.
 */
const STEP = 220;
/**
 * Places cell `at` of the ring, from 0 to 11; any other number has no entry in `RING` and throws
 * as the module loads. Cell 5 is [3, 2], so x = 57 + 3 × 220 = 717 and y = 108 + 2 × 220 = 548.
 */
const slot = (at: number) =>
  PrizeCell.with({ x: 57 + RING[at][0] * STEP, y: 108 + RING[at][1] * STEP, zoom: 0.82 });

/**
 * Twelve prizes around a chest. Their numbers follow the ring, and cell 11 lies right below cell
 * 0, so counting up modulo 12 moves the light clockwise without a jump. The title is empty and
 * must be set, unlike that of the board of nine.
 */
export const UI_VQTeamTurntableView = component(
  PACKAGE,
  "VQTeamTurntableView",
  screen({
    m_mask: dim(),
    m_board: group(
      { centerX: 0, centerY: 0, width: 980, height: 1080, pivot: 0.5 },
      {
        frame: part("window", { inset: 0 }),
        m_title: ribbon("", { centerX: 0, top: -60 }),
        light: part("light", { centerX: 0, centerY: 20, width: 560, height: 560 }),
        chest: sign("openChest", 300, { centerX: 0, centerY: 20 }),
        m_item0: slot(0),
        m_item1: slot(1),
        m_item2: slot(2),
        m_item3: slot(3),
        m_item4: slot(4),
        m_item5: slot(5),
        m_item6: slot(6),
        m_item7: slot(7),
        m_item8: slot(8),
        m_item9: slot(9),
        m_item10: slot(10),
        m_item11: slot(11),
      },
    ),
    m_hint: strip("灯停在哪儿，就拿哪一份", { centerX: 0, centerY: 620 }),
    m_t0: transition([
      { target: "m_board", duration: 0.3, from: { scale: 0.6, alpha: 0 }, ease: "backOut" },
    ]),
  }),
);
export type UI_VQTeamTurntableView = UI<typeof UI_VQTeamTurntableView>;

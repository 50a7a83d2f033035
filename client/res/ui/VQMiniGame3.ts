/** Lanterns that are joined in pairs. */
import {
  component,
  controller,
  group,
  holder,
  loader,
  shape,
  stack,
  transition,
  type UI,
} from "../../../engine";
import { colours } from "../../../art/parts";
import { caption, part } from "./VQCommon";
import { puzzleScreen, SkipButton } from "./VQMiniGame";

const PACKAGE = "VQMiniGame3";
const TYPES = 8;
/** A cell at the zoom 1, where five of them are as wide as the screen allows. */
export const CELL = 184;
/** The wood around the cells: a finger that slides onto it is still on the board. */
const RIM = 48;

const art = (name: string): string => `dynamic/ui/lantern/${name}.png`;
export const SLAB = art("slab");

const numbers = (first: number, last: number): number[] =>
  Array.from({ length: last - first + 1 }, (_, i) => first + i);
const pages = <T>(first: number, last: number, look: (page: number) => T): Record<number, T> =>
  Object.fromEntries(numbers(first, last).map((page) => [page, look(page)]));

/** The light through a cell, drawn for the page `first` and turned on by a quarter for each after it. */
const light = (way: string, first: number, last: number) =>
  loader("", { inset: 0, pivot: 0.5, touchable: false })
    .on(
      "m_ctr_color",
      pages(1, TYPES, (type) => ({ url: art(`${way}${type}`) })),
    )
    .on(
      "m_inDir",
      pages(first, last, (page) => ({ rotation: (page - first) * 90 })),
    )
    .shownOn("m_inDir", ...numbers(first, last))
    .late();

export const elementGrid = () =>
  group(
    { width: CELL, height: CELL, touchable: false },
    {
      m_glow: part("light", { inset: -30, pivot: 0.5, alpha: 0, touchable: false }),
      m_end: light("end", 1, 4),
      m_straight: light("straight", 5, 6),
      m_corner: light("corner", 7, 10),
      m_icon: loader("", { inset: 0, pivot: 0.5, touchable: false }).on(
        "m_iconType",
        pages(1, TYPES, (type) => ({ url: art(`lantern${type}`) })),
      ),
      /** The element, from 1. */
      m_iconType: controller(TYPES + 1),
      /** The side at which a line ends here, or the piece with which it passes through. */
      m_inDir: controller(11),
      /** The element whose line it is. */
      m_ctr_color: controller(TYPES + 1),
      /** The line comes over it. */
      m_t0: transition([
        { target: "m_glow", duration: 0.18, from: { alpha: 0 }, to: { alpha: 0.6 } },
      ]),
      /** It lights up. */
      m_t1: transition([
        { target: "m_glow", duration: 0.12, from: { alpha: 0 }, to: { alpha: 0.9 } },
        { target: "m_glow", at: 0.12, duration: 0.4, to: { alpha: 0 } },
        {
          ...{ target: "m_icon", duration: 0.14, ease: "cubicOut" },
          ...{ from: { scale: 1 }, to: { scale: 1.25 } },
        },
        { target: "m_icon", at: 0.14, duration: 0.26, to: { scale: 1 }, ease: "backOut" },
      ]),
      m_ani_reset: transition([
        { target: "m_glow", to: { alpha: 0 } },
        { target: "m_icon", to: { scale: 1 } },
      ]),
    },
  );

export const VQMiniGame3Grid = component(PACKAGE, "VQMiniGame3Grid", elementGrid());
export type VQMiniGame3Grid = UI<typeof VQMiniGame3Grid>;

/** The code lays out the cells in `m_grids`, their slabs below them, and sizes it. */
export const ElementBoard = component(
  PACKAGE,
  "ElementBoard",
  stack(
    { padding: RIM },
    {
      frame: part("window", { inset: 0 }),
      m_grids: group({
        ground: shape(colours.ink, { inset: -8, radius: 18, touchable: false }),
        m_slabs: holder({ inset: 0, touchable: false }),
        m_cells: holder({ inset: 0, touchable: false }),
      }),
      m_gaps: caption("还有格子空着，点一下灯可以重连", {
        centerX: 0,
        bottom: -72,
        visible: false,
      }),
      m_finger: part("guideHand", { x: 0, y: 0, width: 160, height: 192, touchable: false }),
    },
  ),
);
export type ElementBoard = UI<typeof ElementBoard>;

export const UI_VQElementConnectView = component(
  PACKAGE,
  "VQElementConnectView",
  puzzleScreen({ m_board: ElementBoard.with({ centerX: 0, centerY: 40 }) }, { m_skip: SkipButton }),
);
export type UI_VQElementConnectView = UI<typeof UI_VQElementConnectView>;

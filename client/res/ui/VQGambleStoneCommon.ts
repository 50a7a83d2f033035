/** What the hall of the stones and their auction share: the crowd, and what it shouts. */
import { component, group, loader, row, stack, type UI } from "../../../engine";
import {
  bodyOnDark,
  headingOnDark,
  onDark,
  part,
  playerHead,
  screen,
  sign,
  widget,
} from "./VQCommon";

const PACKAGE = "VQGambleStoneCommon";
const BENCHES_URL = "dynamic/ui/gambleStone/benches.png";

/** The rank below a head ends above the adorned frames of the bench before it. */
export const SEAT_SIDE = 96;
const [ACROSS, DOWN] = [146, 128];
/** From the top of a bench's row to the board. */
const BOARD = 116;
/** The shortest at the back: the button for letters to teams floats at its left end. */
const BENCHES = [6, 7, 7];

/** Where each seat begins, from the upper left corner of the benches. */
export const seatPlaces = BENCHES.flatMap((seats, bench) =>
  Array.from({ length: seats }, (_, n): [x: number, y: number] => [
    (1080 - seats * ACROSS) / 2 + n * ACROSS + (ACROSS - SEAT_SIDE) / 2,
    bench * DOWN + BOARD - SEAT_SIDE,
  ]),
);

export const SeatHead = component(
  PACKAGE,
  "SeatHead",
  stack({ width: SEAT_SIDE, height: SEAT_SIDE }, { m_head: playerHead(SEAT_SIDE) }),
);
export type SeatHead = UI<typeof SeatHead>;

/** A line of the chat on its way across the room. */
export const Barrage = component(
  PACKAGE,
  "Barrage",
  row(
    { height: 60, padding: [0, 28], touchable: false },
    {
      bg: part("strip", { inset: 0, alpha: 0.7 }),
      m_title: bodyOnDark("", { markup: true, fontSize: 32, maxFontSize: 256, maxHeight: 256 }),
    },
  ),
);
export type Barrage = UI<typeof Barrage>;

/** The auctioneer's, which is read first. */
export const PaiMaiYuan = component(
  PACKAGE,
  "PaiMaiYuan",
  row(
    { height: 60, padding: [0, 28, 0, 12], gap: 10, touchable: false },
    {
      bg: part("strip", { inset: 0, alpha: 0.9 }),
      hammer: sign("auction", 48),
      m_title: headingOnDark("", { fontSize: 34, color: onDark.value }),
    },
  ),
);
export type PaiMaiYuan = UI<typeof PaiMaiYuan>;

/** The benches stand under the stage, which ends at 1100 of a screen 2160 high. */
export const UI_PlayerContainer = widget(
  "PlayerContainer",
  group(
    { inset: 0, touchable: false },
    {
      m_seats: group(
        { centerX: 0, centerY: 224, width: 1080, height: 372 },
        { rows: loader(BENCHES_URL, { x: 0, y: 0, width: 1080, height: 420 }) },
      ),
    },
  ),
);
export type UI_PlayerContainer = UI<typeof UI_PlayerContainer>;

export const UI_VQGambleStoneBarrageView = component(
  PACKAGE,
  "VQGambleStoneBarrageView",
  screen({ m_players: UI_PlayerContainer }),
);
export type UI_VQGambleStoneBarrageView = UI<typeof UI_VQGambleStoneBarrageView>;

/** What the screens of collectibles share. */
import {
  column,
  component,
  controller,
  group,
  loader,
  row,
  shape,
  stack,
  transition,
  type UI,
  UIButton,
} from "../../../../engine";
import type { CollectionPiece } from "../../../src/module/VQCollection/CollectionPiece";
import {
  caption,
  chip,
  heading,
  labelled,
  onPaper,
  part,
  reddot,
  sign,
  tipLine,
} from "../VQCommon";

export const PACKAGE = "VQCollection";

/** The side of a cell of the deck, in the board's own units. */
export const GRID = 116;

/** A flash behind something that has just changed. Most of what may flash never does: it is `late`. */
const Flare = component(
  PACKAGE,
  "Flare",
  group(
    { touchable: false },
    {
      light: part("light", { inset: 0, quality: 5, alpha: 0 }),
      m_flare: transition([{ target: "light", duration: 0.7, from: { alpha: 1 } }]),
    },
  ),
);

/** A collectible on its tray, as many cells wide and high as it is. */
export const UI_Piece = component(
  PACKAGE,
  "Piece",
  group(
    { width: GRID, height: GRID, pivot: 0.5, touchable: false },
    {
      m_glow: Flare.with({ inset: -30 }).late(),
      m_tray: part("tray", { inset: 3 }),
      m_icon: loader("", { inset: 10 }),
      unknown: stack(
        { inset: 3 },
        {
          dark: shape("#06111A88", { inset: 8, radius: 12 }),
          mark: sign("question", 64),
        },
      )
        .shownOn("m_state", "unknown")
        .late(),
      m_lock: sign("lock", 40, { right: 12, top: 12, visible: false }).late(),
      /** It would give way to the piece in the player's hand. */
      m_swap: sign("swap", 50, { right: 6, bottom: 6, visible: false }).late(),
      m_state: controller("known", "unknown"),
      /** It has just been put there. */
      m_land: transition([
        { target: "m_tray", duration: 0.3, from: { scale: 1.25 }, ease: "backOut" },
        { target: "m_icon", duration: 0.34, from: { scale: 1.35 }, ease: "backOut" },
      ]),
    },
  ),
);
export const piece = UI_Piece.as<CollectionPiece>();

/**
 * `m_c1`: 0 locked, 1 its time is running, 2 can be unlocked, 3 free. The cabinet has 64, and most
 * are only a lock or a ground.
 */
export const DeckCell = component(
  PACKAGE,
  "DeckCell",
  group(
    { width: GRID, height: GRID, opaque: true },
    {
      ground: part("emptyCellOnDark", { inset: 4 }).on("m_c1", {
        0: { alpha: 0.45 },
        1: { alpha: 0.8 },
        2: { state: "selected" },
      }),
      lock: sign("lock", 44, { centerX: 0, centerY: 0, alpha: 0.6 })
        .shownOn("m_c1", 0)
        .shownOn("m_price", 0),
      waiting: sign("hourglass", 46, { centerX: 0, centerY: -16 }).shownOn("m_c1", 1).late(),
      m_time: caption("", {
        centerX: 0,
        centerY: 28,
        fontSize: 30,
        minFontSize: 20,
        maxWidth: GRID,
      })
        .shownOn("m_c1", 1)
        .late(),
      ready: sign("unlock", 56, { centerX: 0, centerY: 0 }).shownOn("m_c1", 2).late(),
      m_cost: loader("", { centerX: 0, centerY: -14, width: 52, height: 52 })
        .shownOn("m_price", 1)
        .late(),
      m_need: caption("", { centerX: 0, centerY: 30, fontSize: 30, minFontSize: 20 })
        .shownOn("m_price", 1)
        .late(),
      m_flash: Flare.with({ inset: -40 }).late(),
      m_red: reddot().late(),
      m_c1: controller(4),
      /** Of a locked one: 1 shows what it costs. */
      m_price: controller(2),
      m_open: transition([
        { target: "ground", duration: 0.35, from: { scale: 0.5 }, ease: "backOut" },
      ]),
    },
  ),
);
export type DeckCell = UI<typeof DeckCell>;

/** Joins two pieces of a suit. `m_state` 1: enough of it lies here. */
export const SuitLine = component(
  PACKAGE,
  "SuitLine",
  group(
    { width: 100, height: 0, touchable: false },
    {
      thread: shape("#9FB7BE", { left: 0, right: 0, y: -2, height: 4, alpha: 0.5 }).on("m_state", {
        1: { color: "#FFE38A", alpha: 0.75 },
      }),
      m_effect: loader("", { x: 0, y: -28, height: 56, width: 56 }).shownOn("m_state", 1),
      m_state: controller(2),
    },
  ),
);
export type SuitLine = UI<typeof SuitLine>;

/** A collectible in a list: its figure, however large, fits the same place. `m_choice` is 1 where it can be ticked. */
export const BagEntry = component(
  PACKAGE,
  "BagEntry",
  column(
    { width: 222, height: 290, gap: 6, padding: [8, 0], opaque: true },
    {
      place: stack(
        { width: 212, height: 212, touchable: false },
        {
          ground: part("inset", { inset: 0 }),
          m_piece: piece,
        },
      ),
      m_name: heading("", { fontSize: 32, maxWidth: 216, minFontSize: 26 }),
      m_tag: chip("", "jade", { x: 4, y: 2, height: 44, visible: false }),
      m_better: sign("arrowUp", 48, { right: 6, y: 8, color: onPaper.gain, visible: false }),
      ring: part("cellRing", {
        centerX: 0,
        y: 8,
        width: 190,
        height: 190,
        touchable: false,
      }).shownOn("m_button", "selected"),
      m_tick: part("tick", { right: 2, y: 2 })
        .on("m_button", { selected: { state: "selected" } })
        .shownOn("m_choice", 1),
      m_lv: labelled("nameStrip", "", { x: 10, y: 174, height: 42 }),
      m_red: reddot(),
      m_button: controller("up", "selected"),
      m_choice: controller(2),
    },
  ),
  UIButton,
);
export type BagEntry = UI<typeof BagEntry>;

export const AttrLine = component(
  PACKAGE,
  "AttrLine",
  row({ fillX: true }, { m_line: tipLine("", "", { fillX: true }) }),
);

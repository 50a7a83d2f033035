import type { Box } from "./svg";

/**
 * A figure that can move: pieces joined like a paper puppet. Each piece is drawn around its own joint at
 * 0, 0 and hangs at x, y on its parent's joint; the root is the ground between the feet. `z` orders all
 * pieces of the figure, the lowest drawn first.
 */
export interface Piece {
  /** One of the names that motions turn: see `PieceName`; others stay still with their parent. */
  name: string;
  drawing: string;
  box: Box;
  parent?: string;
  x: number;
  y: number;
  z: number;
}

/** The joints that motions know. A figure has those that suit it; a track for a missing one is skipped. */
export type PieceName =
  | "body"
  | "head"
  | "armFar"
  | "armNear"
  | "legFar"
  | "legNear"
  | "tail"
  | "ears"
  | "eyes"
  | "weapon"
  | "wings"
  | "extra";

export interface Figure {
  /** From the ground to the top of the head, for bars, bubbles and names. */
  height: number;
  /** Named points from the ground, y upwards negative: where blows land, where the lantern is, ... */
  points: Record<string, [x: number, y: number]>;
  pieces: Piece[];
}

/** Seen from the front and from behind, both facing right; the other two directions are mirrored. */
export interface FigureViews {
  front: Figure;
  back: Figure;
}

/** Key values over time for one joint. Rotation in degrees, x and y in units, scale as a factor, alpha 0 to 1. */
export type Track = Partial<
  Record<
    "x" | "y" | "rotate" | "scaleX" | "scaleY" | "alpha",
    [seconds: number, value: number, ease?: Ease][]
  >
>;
export type Ease = "linear" | "in" | "out" | "inOut" | "backOut" | "hold";

export interface Motion {
  seconds: number;
  /** Moments that play announces, such as `launch` and `hit`. */
  labels?: Record<string, number>;
  /** `root` moves the whole figure. */
  tracks: Partial<Record<PieceName | "root", Track>>;
}

import type { Box, Still } from "./drawing";

/** A figure or effect that moves: pieces joined like a paper puppet, with its origin at the feet. */
export interface Puppet {
  /** From the origin to the top, for bars, bubbles and names. */
  height: number;
  width: number;
  /** Named points from the origin, y downwards. */
  points: Record<string, readonly [x: number, y: number]>;
  /** Sets of pieces, such as the front and the back. */
  views: Record<string, readonly PuppetPiece[]>;
  /** At least one; an index counts in this order. */
  animations: readonly PuppetAnimation[];
}

/** A picture around its own joint at 0, 0, which hangs at x, y on its parent's joint. */
export interface PuppetPiece {
  /** What motions move it by, and its name as a slot. */
  name: string;
  /** A bare joint has none. */
  picture?: Still;
  parent?: string;
  x: number;
  y: number;
  /** Orders all pieces of a view, whoever carries them: the lowest is drawn first. */
  z: number;
  /** It belongs to the picture of that slot, and goes when the slot is given another. */
  partOf?: string;
  /** Adds its light to what lies behind it. */
  glows?: boolean;
  /** A picture put in this slot is fitted into this box; without it, it lies around the joint. */
  fit?: Box;
}

export interface PuppetAnimation {
  name: string;
  view: string;
  motion: PuppetMotion;
}

export interface PuppetMotion {
  seconds: number;
  /** Moments that a play announces, such as `launch` and `hit`. */
  labels?: Record<string, number>;
  /** By the name of the piece; `root` moves all. Tracks for pieces that are not there are skipped. */
  tracks: Partial<Record<string, PuppetTrack>>;
}

/** Rotation in degrees; x and y are added to the piece's place. */
export type PuppetTrack = Partial<
  Record<"x" | "y" | "rotate" | "scaleX" | "scaleY" | "alpha", readonly PuppetKey[]>
>;

/** The ease tells how the value is reached from the key before. */
export type PuppetKey = readonly [seconds: number, value: number, ease?: PuppetEase];
export type PuppetEase = "linear" | "in" | "out" | "inOut" | "backOut" | "hold";

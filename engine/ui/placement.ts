export interface Size {
  width: number;
  height: number;
}

export type Align = "start" | "center" | "end" | "stretch";

/** One length for all sides, [vertical, horizontal], or [top, right, bottom, left]. */
export type Spacing =
  | number
  | readonly [number, number]
  | readonly [number, number, number, number];

/** Where an object lies in its parent, and how large it is. Without a size it is as large as its content. */
export interface Placement {
  /** A place given by hand. It takes the object out of its row or column, as the pins do. */
  x?: number;
  y?: number;
  width?: number;
  height?: number;
  /** Limits for a size that comes from the content. */
  minWidth?: number;
  maxWidth?: number;
  minHeight?: number;
  maxHeight?: number;

  /** Pins: distances from the parent's edges, whatever its padding. Two opposite ones set the size. */
  left?: number;
  right?: number;
  top?: number;
  bottom?: number;
  /** Pins: distances of the object's middle from the parent's. */
  centerX?: number;
  centerY?: number;
  /** All four edge pins at once: `inset: 0` is a background. */
  inset?: number;
  /** Its `top` or `bottom` pin, or both, reach on through the safe area: a ground that ends at the glass. */
  bleed?: boolean | "top" | "bottom";

  /** Its share of the room that is left along its row or column. */
  grow?: number;
  /** Takes all the width, or height, that the parent has left for it inside the padding. */
  fillX?: boolean;
  fillY?: boolean;
  /** Across its row or column, in place of the box's `align`. */
  alignSelf?: Align;
  margin?: Spacing;
  /** Takes its room in a row, column or grid also while it is hidden. */
  keepRoom?: boolean;
  /** A lasting scale: the object takes the room of its scaled size, and `scale` stays free for motion. */
  zoom?: number;
}

const KEYS: Record<keyof Placement, true> = {
  x: true,
  y: true,
  width: true,
  height: true,
  minWidth: true,
  maxWidth: true,
  minHeight: true,
  maxHeight: true,
  left: true,
  right: true,
  top: true,
  bottom: true,
  centerX: true,
  centerY: true,
  inset: true,
  bleed: true,
  grow: true,
  fillX: true,
  fillY: true,
  alignSelf: true,
  margin: true,
  keepRoom: true,
  zoom: true,
};

export function isPlacementKey(key: string): key is keyof Placement {
  return key in KEYS;
}

export function isPinned(place: Placement): boolean {
  return (
    (place.inset ??
      place.left ??
      place.right ??
      place.top ??
      place.bottom ??
      place.centerX ??
      place.centerY) !== undefined
  );
}

export type Sides = readonly [top: number, right: number, bottom: number, left: number];

const NONE: Sides = [0, 0, 0, 0];

export function sides(spacing: Spacing | undefined): Sides {
  if (!spacing) return NONE;
  if (typeof spacing === "number") return [spacing, spacing, spacing, spacing];
  return spacing.length === 2 ? [spacing[0], spacing[1], spacing[0], spacing[1]] : spacing;
}

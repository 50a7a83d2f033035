/** `value` held within the bounds; `min` wins when they cross. */
export function clamp(value: number, min: number, max: number): number {
  return Math.max(min, Math.min(max, value));
}

export function lerp(from: number, to: number, ratio: number): number {
  return ratio === 1 ? to : from + (to - from) * ratio;
}

/** The remainder that is never negative: -1 wraps to `size` - 1. */
export function wrap(value: number, size: number): number {
  return ((value % size) + size) % size;
}

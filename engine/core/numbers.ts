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

/** The same text always gives the same unsigned 32-bit number (FNV-1a). */
export function hashText(text: string): number {
  let hash = 0x811c9dc5;
  for (let i = 0; i < text.length; i++) hash = Math.imul(hash ^ text.charCodeAt(i), 0x01000193);
  return hash >>> 0;
}

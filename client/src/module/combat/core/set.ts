/**
 * Walks `b` until one element decides; an empty `b` gives true here, false in `setContainsAny`.
 */
export function setContainsAll<T>(a: ReadonlySet<T>, b: Iterable<T>): boolean {
  for (const element of b) if (!a.has(element)) return false;
  return true;
}

export function setContainsAny<T>(a: ReadonlySet<T>, b: Iterable<T>): boolean {
  for (const element of b) if (a.has(element)) return true;
  return false;
}

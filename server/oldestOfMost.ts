/** Which line makes room: the oldest of the most frequent kind, so that daily talk drives out nothing rare. */
export function oldestOfMost<T>(lines: readonly T[], kindOf: (line: T) => unknown): T {
  const kinds = new Map<unknown, T[]>();
  for (const line of lines) {
    const alike = kinds.get(kindOf(line));
    if (alike) alike.push(line);
    else kinds.set(kindOf(line), [line]);
  }
  const [[oldest]] = [...kinds.values()].toSorted((a, b) => b.length - a.length);
  return oldest;
}

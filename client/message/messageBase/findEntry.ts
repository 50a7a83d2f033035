/** What a record's lookup gives: an element of one of its lists, and where it stands. */
export type Found<T> = [entry: T, index: number];

export function findLastEntry<T>(
  list: readonly T[],
  matches: (entry: T) => boolean,
): Found<T> | null {
  const index = list.findLastIndex(matches);
  return index < 0 ? null : [list[index], index];
}

/** The first entry that matches. Empty slots are passed over. */
export function findEntry<T>(list: readonly T[], matches: (entry: T) => boolean): Found<T> | null {
  const index = list.findIndex((entry) => entry != null && matches(entry));
  return index < 0 ? null : [list[index], index];
}

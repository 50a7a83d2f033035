import type { Key } from "./Dictionary";

/** Rows by the value of one column, each list in load order: `dataByType[3]`. */
export type Groups<T> = Record<Key, T[] | undefined>;

/** Without a prototype, so that no key finds what was never entered. */
export function groups<T>(): Groups<T> {
  return Object.create(null) as Groups<T>;
}

interface Keyed<K, T> {
  get(key: K): T[] | undefined;
  set(key: K, list: T[]): unknown;
}

/** Appends to the list of a key, in a `Map` or a `Dictionary`. */
export function append<K, T>(lists: Keyed<K, T>, key: K, value: T): void {
  const list = lists.get(key);
  if (list) list.push(value);
  else lists.set(key, [value]);
}

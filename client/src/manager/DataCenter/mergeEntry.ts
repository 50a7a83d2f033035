import type { MessageBase } from "../../../message/messageBase";

/** Copies a received record into the list's entry with the same `key`, or appends a copy of it. */
export function mergeEntry<T extends MessageBase>(list: T[], entry: T, key: keyof T): void {
  const held = list.find((one) => one[key] === entry[key]);
  if (held) held.copydata(entry);
  else list.push(entry.copyOne());
}

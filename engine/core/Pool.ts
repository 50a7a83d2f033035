const shelves = new Map<string, object[]>();
let shelved = new WeakSet<object>();

/** Objects kept for reuse under a text sign. One sign holds one kind of object. */
export const Pool = {
  /** A kept item, or nothing. */
  take<T extends object>(sign: string): T | undefined {
    const item = shelves.get(sign)?.pop();
    if (item) shelved.delete(item);
    return item as T | undefined;
  },

  takeOrMake<T extends object>(sign: string, make: () => T): T {
    return Pool.take<T>(sign) ?? make();
  },

  /** An item that already lies in the pool is not added again. */
  recover(sign: string, item: object): void {
    if (shelved.has(item)) return;
    shelved.add(item);
    const shelf = shelves.get(sign);
    if (shelf) shelf.push(item);
    else shelves.set(sign, [item]);
  },

  count(sign: string): number {
    return shelves.get(sign)?.length ?? 0;
  },

  /** Empties one sign and hands its items back, for the caller to destroy. */
  clear<T extends object>(sign: string): T[] {
    const items = shelves.get(sign) ?? [];
    shelves.delete(sign);
    for (const item of items) shelved.delete(item);
    return items as T[];
  },

  clearAll(): void {
    shelves.clear();
    shelved = new WeakSet();
  },
};

/**
 * What the oldest browsers lack of the functions that our scripts use. The page's first script and each
 * worker import it before all else; `npm test` tells which function has no stand-in yet.
 */

type List = unknown[];

const onLists = {
  at(this: ArrayLike<unknown>, index: number): unknown {
    const at = Math.trunc(index) || 0;
    return this[at < 0 ? this.length + at : at];
  },
  findLastIndex(this: List, isWanted: (...one: unknown[]) => unknown, owner?: unknown): number {
    let at = this.length - 1;
    while (at >= 0 && !isWanted.call(owner, this[at], at, this)) at--;
    return at;
  },
  findLast(this: List, isWanted: (...one: unknown[]) => unknown, owner?: unknown): unknown {
    return this[this.findLastIndex(isWanted, owner)];
  },
  toSorted(this: List, order?: (a: unknown, b: unknown) => number): List {
    return this.slice().sort(order);
  },
  toReversed(this: List): List {
    return this.slice().reverse();
  },
  with(this: List, index: number, value: unknown): List {
    const copy = this.slice();
    copy[index < 0 ? this.length + index : index] = value;
    return copy;
  },
};

/** Numbers of one kind, as `Uint8Array`, have no `splice`. */
const onArrays = {
  ...onLists,
  toSpliced(this: List, ...change: [start: number, count: number, ...List]): List {
    const copy = this.slice();
    copy.splice(...change);
    return copy;
  },
};

const onTexts = {
  at: onLists.at,
  replaceAll(this: string, what: string | RegExp, by: string): string {
    const escaped = (text: string) => text.replace(/[\\^$.*+?()[\]{}|]/g, "\\$&");
    return this.replace(typeof what === "string" ? new RegExp(escaped(what), "g") : what, by);
  },
};

const onObjects = {
  hasOwn: (owner: object, key: PropertyKey): boolean =>
    Object.prototype.hasOwnProperty.call(owner, key),
};

const everywhere = {
  /** Of plain data, which is all that we copy so. */
  structuredClone(value: unknown): unknown {
    if (typeof value !== "object" || value === null) return value;
    if (Array.isArray(value)) return value.map(everywhere.structuredClone);
    const entries = Object.entries(value).map(([key, one]) => [
      key,
      everywhere.structuredClone(one),
    ]);
    return Object.fromEntries(entries);
  },
};

export const standIns: [owner: object, functions: Record<string, unknown>][] = [
  [Array.prototype, onArrays],
  [Object.getPrototypeOf(Uint8Array.prototype), onLists],
  [String.prototype, onTexts],
  [Object, onObjects],
  [globalThis, everywhere],
];

for (const [owner, functions] of standIns)
  for (const [name, value] of Object.entries(functions))
    if (!(name in owner))
      Object.defineProperty(owner, name, { value, writable: true, configurable: true });

/**
 * A `T` for whoever only looks at it: the compiler lets him write to none of it. What it lets pass: an
 * `Object.assign`, the record's own methods (`copydata`), and whoever writes to a part without lists that he is handed.
 */
export type Seen<T> = T extends (...args: never[]) => unknown
  ? T
  : T extends readonly (infer One)[]
    ? readonly Seen<One>[]
    : T extends object
      ? { readonly [K in keyof T]: Seen<T[K]> }
      : T;

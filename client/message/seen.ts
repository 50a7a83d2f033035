/**
 * A `T` for whoever only looks at it: he can write to none of it, nor hand it to whoever might. Only
 * `Object.assign` gets past this.
 */
export type Seen<T> = T extends (...args: never[]) => unknown
  ? T
  : T extends readonly (infer One)[]
    ? readonly Seen<One>[]
    : T extends object
      ? { readonly [K in keyof T]: Seen<T[K]> }
      : T;

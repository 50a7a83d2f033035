import { type Base, columnsOf, type RowClass } from "./Base";
import type { Dictionary, Key } from "./Dictionary";

/** A key column, or the formula of a composite key. */
type KeyOf<R> = (keyof R & string) | ((row: R) => Key | undefined);

type KeyType<R, C> = C extends keyof R ? Extract<R[C], Key> : Key;

/** What every accessor has. `R` is the row class, `Self` what the lookups give. */
export interface Accessor<R extends Base = Base, Self = R> {
  new (): R;
  readonly rowClass: RowClass;
  readonly isSettings?: boolean;
  /** The key of a row, and its second key if it has one. */
  keysOf(row: object): [Key | undefined, Key | undefined];
  /** Absent until the first row is loaded. */
  readonly DIC: Dictionary<Key, Self> | undefined;
  /** Every row once, in load order; empty before the load. Sort a copy, never this list. */
  readonly rows: readonly Self[];
  /** Lets go of the rows, so that a test can load others. */
  forget(): void;
}

export interface Sheet<R extends Base, K extends Key, Self = R> extends Accessor<R, Self> {
  readonly DIC: Dictionary<K, Self> | undefined;
  /** `rows`, unless the accessor gives the name another meaning. */
  getAllCfg(): readonly Self[];
  /** For an accessor that adds members to its rows: its lookups then give its own type. */
  of<Own>(): Sheet<R, K, Own>;
}

export interface Table<R extends Base, K extends Key, Self = R> extends Sheet<R, K, Self> {
  getCfg(key: K): Self | undefined;
  of<Own>(): Table<R, K, Own>;
}

/** Each column of the one row is a static property too; no value before the load. */
export type Settings<R extends Base> = Sheet<R, number> & {
  getCfg(id?: number): R | undefined;
} & { readonly [C in Exclude<keyof R, keyof Base | "name">]: R[C] | undefined };

/**
 * The base of an accessor that writes its own `getCfg`. A second key shares the dictionary with
 * the first. Each call makes a class of its own, and no lookup uses `this`: callers take them off.
 */
export function sheet<R extends Base>(
  rowClass: RowClass<R>,
  key: KeyOf<R>,
  secondKey?: KeyOf<R>,
): Sheet<R, Key> {
  // With two keys a row stands twice in the dictionary, so the rows need a list of their own.
  let rows: R[] = [];

  class Entry extends (rowClass as RowClass) {
    static readonly rowClass = rowClass;
    static DIC: Dictionary<Key, R> | undefined;

    static get rows(): readonly R[] {
      return secondKey ? rows : (Entry.DIC?.values ?? []);
    }

    static getAllCfg(): readonly R[] {
      return Entry.rows;
    }

    static keysOf(row: object): [Key | undefined, Key | undefined] {
      return [read(row as R, key), secondKey && read(row as R, secondKey)];
    }

    static forget(): void {
      Entry.DIC = undefined;
      rows = [];
    }

    static of(): unknown {
      return Entry;
    }

    override enterInto(dic: Dictionary<Key, R>): void {
      const row = this as Base as R;
      const first = read(row, key);
      if (first == null) throw new Error(`${typeof key === "string" ? key : "key"}: empty`);
      dic.set(first, row);
      Entry.DIC = dic;
      if (secondKey) {
        const second = read(row, secondKey);
        if (second != null) dic.set(second, row);
        rows.push(row);
      }
      this.onLoad();
    }
  }
  return Entry as Accessor as Sheet<R, Key>;
}

/** The base of most accessors: `class VQMailTbl extends table(tbl.VQMail, "id") {}`. */
export function table<R extends Base, C extends keyof R & string>(
  rowClass: RowClass<R>,
  key: C,
): Table<R, KeyType<R, C>>;
export function table<R extends Base>(
  rowClass: RowClass<R>,
  key: KeyOf<R>,
  secondKey: KeyOf<R>,
): Table<R, Key>;
export function table<R extends Base>(
  rowClass: RowClass<R>,
  key: KeyOf<R>,
  secondKey?: KeyOf<R>,
): Sheet<R, Key> {
  const accessor = sheet(rowClass, key, secondKey);
  return Object.assign(accessor, { getCfg: (id: Key) => accessor.DIC?.get(id) });
}

/** The base of a sheet of one row, whose key is 1. */
export function settings<R extends Base>(rowClass: RowClass<R>): Settings<R> {
  const columns = columnsOf(rowClass) as (keyof R & string)[];
  const accessor = sheet(rowClass, columns[0]);
  const getCfg = (id = 1) => accessor.DIC?.get(id);
  for (const column of columns) {
    if (column === "name") continue; // a class has a name of its own
    Object.defineProperty(accessor, column, { get: () => getCfg()?.[column], configurable: true });
  }
  return Object.assign(accessor, { getCfg, isSettings: true }) as Accessor as Settings<R>;
}

function read<R>(row: R, key: KeyOf<R>): Key | undefined {
  return typeof key === "string" ? (row[key] as Key | undefined) : key(row);
}

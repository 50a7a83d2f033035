import { emptyList } from "../../../../message/fight/emptyList";

interface Pooled {
  init?(...args: never[]): unknown;
  reset?(): void;
}

type InitArgs<T> = T extends { init(...args: infer Args): unknown } ? Args : [];

/** The objects of one kind; the first `used` are handed out. */
class Shelf<T> {
  readonly items: T[] = [];
  used = 0;

  constructor(private readonly Type: new () => T) {}

  take(): T {
    if (this.used === this.items.length) this.items.push(new this.Type());
    return this.items[this.used++];
  }

  takeBack(empty: (item: T) => unknown): void {
    for (let i = 0; i < this.used; i++) empty(this.items[i]);
    this.used = 0;
  }
}

/** Hands out reusable objects that all live until the next `clear`, and must not be kept past it. */
export class Arena {
  private readonly records = new Map<unknown, Shelf<Pooled>>();
  private readonly lists = new Shelf<unknown[]>(Array);
  private readonly maps = new Shelf<Map<unknown, unknown>>(Map);
  private readonly sets = new Shelf<Set<unknown>>(Set);

  /** A record of the type, after its `init` has been called with the arguments. */
  struct<T extends object>(Type: new () => T, ...args: InitArgs<T>): T {
    let shelf = this.records.get(Type);
    if (!shelf) this.records.set(Type, (shelf = new Shelf<Pooled>(Type)));
    const record = shelf.take();
    record.init?.(...(args as never[]));
    return record as T;
  }

  array<T>(): T[] {
    return this.lists.take() as T[];
  }

  map<K, V>(): Map<K, V> {
    return this.maps.take() as Map<K, V>;
  }

  set<T>(): Set<T> {
    return this.sets.take() as Set<T>;
  }

  clear(): void {
    for (const shelf of this.records.values()) {
      if (shelf.items[0].reset) shelf.takeBack((record) => record.reset?.());
      else shelf.used = 0;
    }
    this.lists.takeBack(emptyList);
    this.maps.takeBack((map) => map.clear());
    this.sets.takeBack((set) => set.clear());
  }
}

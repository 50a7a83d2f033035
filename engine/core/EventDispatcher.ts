import { argumentsOf, callGuarded, type Listener, type Owner } from "./callbacks";

export type EventKey = string | number;

interface Registration {
  readonly caller: object | null;
  readonly listener: Listener;
  readonly args: readonly unknown[] | null | undefined;
  readonly once: boolean;
  /** They are counted over all dispatchers. */
  readonly number: number;
  removed: boolean;
  /** Set by `keepListeners`. */
  kept?: boolean;
}

/** For each owner, the dispatchers on which it listens, with the number of its registrations. */
let holdings = new WeakMap<object, Map<EventDispatcher, number>>();
let registrationCount = 0;
let lastRegistration = 0;

/** Named events, delivered synchronously in the order of registration. */
export class EventDispatcher {
  /** Registrations alive on all dispatchers; with an owner, only that owner's. */
  static countListeners(owner?: object): number {
    if (!owner) return registrationCount;
    let count = 0;
    for (const held of holdings.get(owner)?.values() ?? []) count += held;
    return count;
  }

  static get lastRegistration(): number {
    return lastRegistration;
  }

  /** `offAllCaller(owner)` on every dispatcher but those that `spare` picks. */
  static offEverywhere(owner: object, spare?: (dispatcher: EventDispatcher) => boolean): void {
    for (const dispatcher of holdings.get(owner)?.keys() ?? []) {
      if (!spare?.(dispatcher)) dispatcher.offAllCaller(owner);
    }
  }

  /** Marks the registrations that `owner` has now, so that `offUnkept` leaves them. */
  static keepListeners(owner: object): void {
    for (const dispatcher of holdings.get(owner)?.keys() ?? []) {
      for (const list of dispatcher.#lists?.values() ?? []) {
        for (const entry of list) if (entry.caller === owner) entry.kept = true;
      }
    }
  }

  /** Like `offEverywhere`, for what `owner` has registered since `keepListeners`. */
  static offUnkept(owner: object, spare?: (dispatcher: EventDispatcher) => boolean): void {
    for (const dispatcher of holdings.get(owner)?.keys() ?? []) {
      if (spare?.(dispatcher)) continue;
      for (const name of dispatcher.#lists?.keys() ?? []) {
        dispatcher.removeEntries(name, (entry) => entry.caller === owner && !entry.kept);
      }
    }
  }

  /** For a fresh start: owners that outlive it, such as classes, let go of the dispatchers before it. */
  static forgetOwners(): void {
    holdings = new WeakMap();
  }

  /** Hears of each event when its listeners have run. Without it a node costs no more. */
  declare witness?: (name: EventKey, data: unknown) => void;

  // A removal makes a new list, so a raising in progress keeps walking the one it began with.
  #lists: Map<EventKey, Registration[]> | undefined;

  /** The same caller and listener again replace the earlier registration. */
  on(name: EventKey, caller: Owner, listener: Listener, args?: readonly unknown[] | null): this {
    return this.addEntry(name, registration(caller, listener, args, false));
  }

  once(name: EventKey, caller: Owner, listener: Listener, args?: readonly unknown[] | null): this {
    return this.addEntry(name, registration(caller, listener, args, true));
  }

  off(name: EventKey, caller: Owner, listener: Listener): this {
    const owner = caller ?? null;
    this.removeEntries(name, (entry) => entry.caller === owner && entry.listener === listener);
    return this;
  }

  offAllCaller(caller: Owner): this {
    const owner = caller ?? null;
    for (const name of this.#lists?.keys() ?? []) {
      this.removeEntries(name, (entry) => entry.caller === owner);
    }
    return this;
  }

  /** Removes everybody's registrations for one name, or for all names. */
  offAll(name?: EventKey): this {
    if (!this.#lists) return this;
    for (const each of name === undefined ? this.#lists.keys() : [name]) {
      this.removeEntries(each, () => true);
    }
    return this;
  }

  /** Those of `but` do not count. */
  hasListener(name: EventKey, ...but: Owner[]): boolean {
    const list = this.#lists?.get(name);
    if (!list || but.length === 0) return list !== undefined;
    return list.some(({ caller }) => !but.includes(caller));
  }

  /**
   * Raises `name`; a list as `data` is spread. True when the name had registrations. With `since`, a
   * former `lastRegistration`, it reaches only those who have registered later.
   */
  event(name: EventKey, data?: unknown, since = 0): boolean {
    const list = this.#lists?.get(name);
    for (let i = 0, count = list?.length ?? 0; i < count; i++) {
      const entry = list![i];
      if (entry.removed || entry.number <= since) continue;
      if (entry.once) this.removeEntries(name, (other) => other === entry);
      callGuarded(name, entry.listener, entry.caller, argumentsOf(entry.args, data));
    }
    this.witness?.(name, data);
    return list !== undefined;
  }

  private addEntry(name: EventKey, entry: Registration): this {
    if (typeof entry.listener !== "function") throw new TypeError(`No listener given for ${name}`);
    this.removeEntries(
      name,
      (old) => old.caller === entry.caller && old.listener === entry.listener,
    );
    this.#lists ??= new Map();
    const list = this.#lists.get(name);
    if (list) list.push(entry);
    else this.#lists.set(name, [entry]);
    tally(this, entry.caller, 1);
    return this;
  }

  private removeEntries(name: EventKey, matches: (entry: Registration) => boolean): void {
    const lists = this.#lists;
    const list = lists?.get(name);
    if (!lists || !list?.some(matches)) return;
    const kept: Registration[] = [];
    for (const entry of list) {
      entry.removed = matches(entry);
      if (entry.removed) tally(this, entry.caller, -1);
      else kept.push(entry);
    }
    if (kept.length > 0) lists.set(name, kept);
    else lists.delete(name);
  }
}

function tally(dispatcher: EventDispatcher, owner: object | null, change: number): void {
  registrationCount += change;
  if (!owner) return;
  let held = holdings.get(owner);
  if (!held) holdings.set(owner, (held = new Map()));
  const count = (held.get(dispatcher) ?? 0) + change;
  if (count > 0) held.set(dispatcher, count);
  else held.delete(dispatcher);
  if (held.size === 0) holdings.delete(owner);
}

const registration = (
  caller: Owner,
  listener: Listener,
  args: Registration["args"],
  once: boolean,
): Registration => ({
  caller: caller ?? null,
  listener,
  args,
  once,
  number: ++lastRegistration,
  removed: false,
});

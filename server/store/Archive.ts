import { faults } from "../../engine/core";
import { decode, encode, withDefaults } from "./codec";
import { type Store, StoreError } from "./Store";

/** One named state of one owner. */
interface Entry {
  /** "owner/name". */
  key: string;
  value: unknown;
  /** As the store has it; nothing before its first write. */
  text?: string;
  /** Its feature has asked for it, and has given it its defaults. */
  isInUse: boolean;
}

/** The named states of one owner. */
export class States {
  readonly entries = new Map<string, Entry>();

  constructor(
    private readonly owner: string,
    private readonly touched: Set<Entry>,
  ) {}

  /** Whoever asks may change it: the next write looks at it, and at nothing that nobody has asked for. */
  get<Owner, T>(name: string, make: (owner: Owner) => T, owner: Owner): T {
    let entry = this.entries.get(name);
    if (!entry) {
      entry = { key: `${this.owner}/${name}`, value: make(owner), isInUse: true };
      this.entries.set(name, entry);
    } else if (!entry.isInUse) {
      entry.isInUse = true;
      withDefaults(entry.value, make(owner));
    }
    this.touched.add(entry);
    return entry.value as T;
  }

  /** For whoever changes nothing: the next write does not look at it. Nothing before the first `get`. */
  peek(name: string): unknown {
    const entry = this.entries.get(name);
    return entry?.isInUse ? entry.value : undefined;
  }
}

/**
 * All lasting state, in memory, beside its store. A write holds each state that was asked for since
 * the last against its stored text. States that no feature asks for stay in the store as they are.
 */
export class Archive {
  private readonly owners = new Map<string, States>();
  private readonly touched = new Set<Entry>();
  private readonly erased = new Set<string>();

  constructor(readonly store: Store) {
    for (const [key, text] of store.read()) {
      const at = key.indexOf("/");
      const entry = { key, text, value: readEntry(key, text), isInUse: false };
      this.statesOf(key.slice(0, at)).entries.set(key.slice(at + 1), entry);
    }
  }

  statesOf(owner: string): States {
    let states = this.owners.get(owner);
    if (!states) this.owners.set(owner, (states = new States(owner, this.touched)));
    return states;
  }

  /** Forgets all states of an owner that is no more. */
  erase(owner: string): void {
    for (const entry of this.statesOf(owner).entries.values()) {
      this.touched.delete(entry);
      this.erased.add(entry.key);
    }
    this.owners.delete(owner);
  }

  /** One transaction. If the store fails, the next write has these changes too. */
  save(): void {
    if (!this.store.isForgetful) this.write();
    this.touched.clear();
    this.erased.clear();
  }

  private write(): void {
    const changes = new Map<string, string | undefined>();
    for (const key of this.erased) changes.set(key, undefined);
    for (const { key, value, text } of this.touched) {
      try {
        const now = encode(value);
        if (now !== text) changes.set(key, now);
      } catch (failure) {
        faults.report(failure, `server: the state ${key}`);
      }
    }
    if (changes.size > 0) this.store.write(changes);
    for (const entry of this.touched) entry.text = changes.get(entry.key) ?? entry.text;
  }
}

function readEntry(key: string, text: string): unknown {
  try {
    return decode(text);
  } catch (failure) {
    throw new StoreError(`its entry ${key} cannot be read (${failure})`);
  }
}

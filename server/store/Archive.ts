import { faults } from "../../engine/core";
import { withDefaults } from "./codec";
import { type Changes, isPartKey, Part } from "./Part";
import { type Store, StoreError } from "./Store";

/** One named state of one owner. */
interface Entry {
  /** "owner/name". */
  key: string;
  value: unknown;
  /** Its text, as the store has it. */
  stored: Part;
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
      const key = `${this.owner}/${name}`;
      entry = { key, value: make(owner), stored: new Part(key), isInUse: true };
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
 * the last against what the store has of it. States that no feature asks for stay in the store as they are.
 */
export class Archive {
  private readonly owners = new Map<string, States>();
  private readonly touched = new Set<Entry>();
  /** What the store does not have yet. */
  private changes: Changes = new Map();

  constructor(readonly store: Store) {
    const texts = new Map(store.read());
    for (const [key, text] of texts) {
      if (isPartKey(key)) continue;
      const at = key.indexOf("/");
      const stored = new Part(key, text);
      const entry = {
        key,
        value: readEntry(key, () => stored.read(texts)),
        stored,
        isInUse: false,
      };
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
      entry.stored.erase(this.changes);
    }
    this.owners.delete(owner);
  }

  /** One transaction. If the store fails, the next write has these changes too. */
  save(): void {
    if (this.store.isForgetful) this.changes.clear();
    else this.write();
    this.touched.clear();
  }

  private write(): void {
    for (const { key, value, stored } of this.touched) {
      try {
        stored.write(value, this.changes);
      } catch (failure) {
        faults.report(failure, `server: the state ${key}`);
      }
    }
    if (this.changes.size > 0) this.store.write(this.changes);
    this.changes = new Map();
  }
}

function readEntry(key: string, read: () => unknown): unknown {
  try {
    return read();
  } catch (failure) {
    throw new StoreError(`its entry ${key} cannot be read (${failure})`);
  }
}

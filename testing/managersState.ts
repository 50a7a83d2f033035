import { allSingletons } from "../client/src/single";

/** Beyond this a number is a time. */
const TIMES_FROM = 1e9;
/** How deep a record lies at most. */
const DEEPEST = 8;

type Fields = Record<string, unknown>;

const isObject = (value: unknown): value is Fields => typeof value === "object" && value !== null;

/** Of what stands on the screen, and of the engine's own objects, nothing is state. */
const isMachinery = (value: object): boolean => "parent" in value || "_callbacks" in value;

/**
 * What all managers hold, by path, as text: "FriendMgr.friendList.0.degree" is "120". Each time reads
 * "time", so that the states of two moments can be compared.
 */
export function managersState(): Map<string, string> {
  // A count that came with its time lapses when it is read.
  for (const [kind, manager] of allSingletons()) readAll(kind, manager as object);

  const state = new Map<string, string>();
  for (const [kind, manager] of allSingletons()) {
    // Each record where it is met first, and no other manager.
    const seen = new Set(allSingletons().values());
    seen.delete(manager);
    const note = (path: string, value: unknown, depth: number): void => {
      if (typeof value === "function") return;
      if (!isObject(value)) {
        const isTime = typeof value === "number" && value > TIMES_FROM;
        return void state.set(path, isTime ? "time" : String(value));
      }
      if (depth > DEEPEST || seen.has(value) || isMachinery(value)) return;
      seen.add(value);
      const isKeyed = value instanceof Map || value instanceof Set;
      for (const [key, one] of isKeyed ? value.entries() : Object.entries(value))
        if (!isObject(key)) note(`${path}.${String(key)}`, one, depth + 1);
    };
    note(kind.name, manager, 0);
  }
  return state;
}

function readAll(kind: object, manager: object): void {
  const read = (owner: object, from: object) => {
    for (const { get } of Object.values(Object.getOwnPropertyDescriptors(from))) {
      try {
        get?.call(owner);
      } catch {
        // It asks for what is not there yet.
      }
    }
  };
  read(kind, kind);
  let from: object = Object.getPrototypeOf(manager);
  for (; from !== Object.prototype; from = Object.getPrototypeOf(from)) read(manager, from);
}

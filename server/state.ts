/** How a feature keeps state: see README.md. */
import type { Player } from "./Player";
import type { States } from "./store/Archive";

export { storedClass } from "./store/classes";

/** The server, a player or a guild. */
export interface StateOwner {
  readonly states: States;
}

const takenNames = new Set<string>();

/** Lasting state that a feature keeps for each player beside the record, made on first use. */
export function playerState<T>(name: string, make: (player: Player) => T): (player: Player) => T {
  return stateOf(name, make);
}

/** The same for the server or a guild. `name` is its key in the store. */
export function stateOf<Owner extends StateOwner, T>(
  name: string,
  make: (owner: Owner) => T,
): (owner: Owner) => T {
  if (takenNames.has(name)) throw new Error(`two states are named ${name}`);
  takenNames.add(name);
  return (owner) => owner.states.get(name, make, owner);
}

/** State of any owner that is not stored, and so may hold anything. */
export function transientState<Owner extends object, T>(
  make: (owner: Owner) => T,
): (owner: Owner) => T {
  const states = new WeakMap<Owner, T>();
  return (owner) => {
    if (!states.has(owner)) states.set(owner, make(owner));
    return states.get(owner) as T;
  };
}

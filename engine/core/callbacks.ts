import { faults } from "./faults";

/** Any function: a listener states the types of its own parameters. */
export type Listener = (...args: never[]) => unknown;

/** On whose behalf a listener or timer runs (its `this`): an object, a class, or nobody. */
export type Owner = object | null | undefined;

export const NO_ARGUMENTS: readonly unknown[] = Object.freeze([]);

/** Bound arguments first, then the payload: a list is spread, null or nothing adds none. */
export function argumentsOf(
  bound: readonly unknown[] | null | undefined,
  payload: unknown,
): readonly unknown[] {
  if (payload === undefined || payload === null) return bound ?? NO_ARGUMENTS;
  const passed: readonly unknown[] = Array.isArray(payload) ? payload : [payload];
  return bound ? [...bound, ...passed] : passed;
}

/** Calls `listener`; a failure is reported under `where` and does not reach the caller. */
export function callGuarded(
  where: string | number,
  listener: Listener,
  owner: Owner,
  args: readonly unknown[] = NO_ARGUMENTS,
): void {
  try {
    Reflect.apply(listener, owner, args);
  } catch (error) {
    faults.report(error, String(where));
  }
}

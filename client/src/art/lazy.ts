import { insist } from "../../../engine/host/line";

export type Soon<T> = T | Promise<T>;

/** What comes of a value: at once if it is here. */
export const whenHere = <T, R>(value: Soon<T>, use: (value: T) => Soon<R>): Soon<R> =>
  value instanceof Promise ? value.then(use) : use(value);

/**
 * A module that is fetched when it is first used. From then on the answer comes at once, so that a
 * picture's size is known in the call that sets its address.
 */
export function lazy<Module>(fetch: () => Promise<Module>) {
  let module: Module | undefined;
  let coming: Promise<Module> | undefined;
  return <T>(use: (module: Module) => Soon<T>): Soon<T> => {
    if (module) return use(module);
    coming ??= insist(fetch).finally(() => (coming = undefined));
    return coming.then((fetched) => use((module = fetched)));
  };
}

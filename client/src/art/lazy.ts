export type Soon<T> = T | Promise<T>;

/** What comes of a value: at once if it is here. */
export const whenHere = <T, R>(value: Soon<T>, use: (value: T) => Soon<R>): Soon<R> =>
  value instanceof Promise ? value.then(use) : use(value);

/** Before each further try, in ms: a blink of the line passes meanwhile. */
const PAUSES = [500, 1000, 2000, 4000];

/**
 * A module that is fetched when it is first used. From then on the answer comes at once, so that a
 * picture's size is known in the call that sets its address.
 */
export function lazy<Module>(fetch: () => Promise<Module>) {
  let module: Module | undefined;
  let coming: Promise<Module> | undefined;
  const bring = async (): Promise<Module> => {
    for (const pause of PAUSES) {
      try {
        return await fetch();
      } catch {
        await new Promise((resolve) => setTimeout(resolve, pause));
      }
    }
    return fetch();
  };
  return <T>(use: (module: Module) => Soon<T>): Soon<T> => {
    if (module) return use(module);
    coming ??= bring().finally(() => (coming = undefined));
    return coming.then((fetched) => use((module = fetched)));
  };
}

const instances = new Map<new () => unknown, unknown>();

/** The one instance of a manager, made on first use: `static get ins() { return single(X); }`. */
export function single<T>(kind: new () => T): T {
  let instance = instances.get(kind) as T | undefined;
  if (instance === undefined) {
    instance = new kind();
    instances.set(kind, instance);
  }
  return instance;
}

/** Lets go of every manager, so that the next use makes a new one: a test's fresh start. */
export function forgetSingletons(): void {
  instances.clear();
}

const instances = new Map<new () => unknown, unknown>();
const shortNames = new Map<new () => object, (instance: never) => void>();

/** The one instance of a manager, made on first use: `static get ins() { return single(X); }`. */
export function single<T>(kind: new () => T): T {
  let instance = instances.get(kind) as T | undefined;
  if (instance === undefined) {
    instance = new kind();
    instances.set(kind, instance);
    shortNames.get(kind as new () => object)?.(instance as never);
  }
  return instance;
}

/** All that have been made: a test looks at what they hold. */
export function allSingletons(): ReadonlyMap<new () => unknown, unknown> {
  return instances;
}

/** Lets go of every manager, so that the next use makes a new one: a test's fresh start. */
export function forgetSingletons(): void {
  instances.clear();
  for (const [kind, assign] of shortNames) assign(standIn(kind) as never);
}

/**
 * Keeps an exported variable, such as `DC`, on the one instance. While there is none, the variable
 * holds a stand-in whose first use makes it.
 */
export function shortName<T extends object>(
  kind: new () => T,
  assign: (instance: T) => void,
): void {
  shortNames.set(kind, assign);
  assign((instances.get(kind) as T | undefined) ?? standIn(kind));
}

function standIn<T extends object>(kind: new () => T): T {
  return new Proxy({} as T, {
    get(_, name) {
      const instance = single(kind);
      const member: unknown = Reflect.get(instance, name);
      return typeof member === "function" ? member.bind(instance) : member;
    },
    set: (_, name, value) => Reflect.set(single(kind), name, value),
  });
}

/** What Vitest keeps of a module. Those that it has compiled have their code. */
export interface Module {
  promise?: Promise<unknown>;
  evaluated: boolean;
  exports?: object;
  meta?: { code?: string };
}

/** Only what stands at the margin of the compiled code can be exported. */
const VARIABLE = /^let (\w+)/gm;

/** These go on changing. Other modules pass them on under the same name. */
const variables = new Set<string>();
const fixed = new WeakSet<Module>();

/**
 * Whoever uses an export calls a function of Vitest's each time, and one more for each `export *` on its
 * way. Once the modules have run, plain values do as well, and all tests take a tenth less.
 */
export function fixExports(modules: Iterable<Module>): void {
  const fresh = [...modules].filter((one) => one.evaluated && one.meta?.code && !fixed.has(one));
  for (const { meta } of fresh)
    for (const [, name] of meta!.code!.matchAll(VARIABLE)) variables.add(name);
  for (const module of fresh) {
    fixed.add(module);
    const exports = module.exports as Record<string, unknown>;
    for (const name of Object.keys(exports))
      if (!variables.has(name))
        Object.defineProperty(exports, name, { value: exports[name], writable: true });
    // Node arranges an object for reading once it has been a prototype.
    Object.create(exports);
  }
}

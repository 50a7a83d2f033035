import { vi } from "vitest";
import { fixExports, type Module } from "./exports";

/** What Vitest's worker keeps of its modules. */
interface Worker {
  /** Those that are being fetched. */
  resolvingModules: ReadonlySet<string>;
  evaluatedModules: {
    idToModuleMap: ReadonlyMap<string, Module>;
  };
}

/** So many modules were there, all of them at rest, at the last look through them. */
let restingCount = 0;

/** Whether a module is on its way. One that has just been asked for shows after a turn. */
function isImporting(): boolean {
  const { __vitest_worker__: worker } = globalThis as { __vitest_worker__?: Worker };
  if (!worker) return true;
  const { resolvingModules, evaluatedModules } = worker;
  if (resolvingModules.size > 0) return true;
  const modules = evaluatedModules.idToModuleMap;
  if (modules.size === restingCount) return false;
  for (const { promise, evaluated } of modules.values()) if (promise && !evaluated) return true;
  restingCount = modules.size;
  fixExports(modules.values());
  return false;
}

/** For each frame: Vitest's own wait takes a millisecond and a walk through all modules every time. */
export async function importsSettled(): Promise<void> {
  if (isImporting()) await vi.dynamicImportSettled();
}

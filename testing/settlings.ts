import { mkdirSync, mkdtempSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import type { TestProject } from "vitest/node";

declare module "vitest" {
  interface ProvidedContext {
    /** The folder in which the processes of a run share the residents that have settled. */
    settlings: string;
  }
}

/** Runs ahead of a run's tests. Gives what ends it. */
export default function (project: TestProject): () => void {
  const folder = mkdtempSync(join(tmpdir(), "tanbao-"));
  const clear = () => rmSync(folder, { recursive: true, force: true });
  project.provide("settlings", folder);
  // The server's code has changed.
  project.onTestsRerun(() => {
    clear();
    mkdirSync(folder);
  });
  return clear;
}

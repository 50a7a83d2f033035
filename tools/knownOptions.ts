import { spawnSync } from "node:child_process";

/** Those of the options that the running Node knows: with any other it would not start. */
export const knownOptions = (...options: string[]): string[] =>
  options.filter((option) => spawnSync(process.execPath, [option, "-e", ""]).status === 0);

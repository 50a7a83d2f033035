/** Measuring and reporting for the benches. A figure is a ratio against a peer of the same run. */

/** Milliseconds that each piece of work takes: run in turns, the quickest of the rounds counts. */
export function race<Name extends string>(
  works: Record<Name, () => unknown>,
  rounds = 9,
): Record<Name, number> {
  const names = Object.keys(works) as Name[];
  const best = Object.fromEntries(names.map((name) => [name, Infinity])) as Record<Name, number>;
  for (let round = 0; round < rounds; round++) {
    for (const name of names) {
      const start = performance.now();
      works[name]();
      best[name] = Math.min(best[name], performance.now() - start);
    }
  }
  return best;
}

export const median = (values: readonly number[]): number =>
  values.toSorted((a, b) => a - b)[values.length >> 1];

/** Bytes in use once the collector has run. */
export function heapBytes(): number {
  if (!globalThis.gc) throw new Error("benches need --expose-gc: run them with npm run bench");
  globalThis.gc();
  globalThis.gc();
  return process.memoryUsage().heapUsed;
}

/** None in a page, where a bench may measure too. */
const variables: NodeJS.ProcessEnv = globalThis.process?.env ?? {};

/** SHORT=1: a bench only shows that it still comes to its end, and is held to none of its limits. */
export const isShort = !!variables.SHORT;

/** How long or how often it runs: as the variable of that name says, or as little as it can in a short run. */
export const extent = (name: string, usual: number, short: number): number =>
  Number(variables[name] ?? (isShort ? short : usual));

/** Prints one figure. One above its limit is marked and fails the run. */
export function report(what: string, value: number, unit: string, limit?: number): void {
  const missed = limit !== undefined && value > limit && !isShort;
  const against = limit === undefined ? "" : `  (at most ${limit})${missed ? "  MISSED" : ""}`;
  console.log(`  ${what}: ${Number(value.toPrecision(3))} ${unit}${against}`);
  if (missed) process.exitCode = 1;
}

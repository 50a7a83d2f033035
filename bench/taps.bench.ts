/**
 * Random taps over the whole game, while the line is cut and requests are refused (testing/tapper.ts).
 * TAPS=1000 is quick; SEED=17 plays that life again; WORKERS says how many play at once.
 */
import { spawn } from "node:child_process";
import { once } from "node:events";
import { mkdirSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import type { TapFault } from "../testing/tapper";
import { report } from "./report";

const LOG = "out/taps.jsonl";
const TAPS_A_LIFE = 250;
const { SEED, TAPS = 100_000, WORKERS = 4 } = process.env;

const lives = Math.ceil(Number(TAPS) / TAPS_A_LIFE);
const seeds = SEED ? [Number(SEED)] : Array.from({ length: lives }, (_, at) => at + 1);

mkdirSync("out", { recursive: true });
rmSync(LOG, { force: true });
writeFileSync(LOG, "");

async function play(own: readonly number[]): Promise<void> {
  const env = {
    ...process.env,
    TAPPER_SEEDS: own.join(),
    TAPPER_TAPS: String(TAPS_A_LIFE),
    TAPPER_LOG: LOG,
  };
  const command = ["node_modules/vitest/vitest.mjs", "run", "testing/restless.test.ts"];
  const vitest = spawn(process.execPath, command, { env, stdio: ["ignore", "ignore", "inherit"] });
  await once(vitest, "exit");
}

const workers = Math.min(Number(WORKERS), seeds.length);
await Promise.all(
  Array.from({ length: workers }, (_, worker) =>
    play(seeds.filter((_seed, at) => at % workers === worker)),
  ),
);

const played = readFileSync(LOG, "utf8")
  .split("\n")
  .filter(Boolean)
  .map((line) => JSON.parse(line) as { seed: number; faults: TapFault[] });
const faults = played.flatMap((life) => life.faults);

report("taps", played.length * TAPS_A_LIFE, "");
report("lives that broke off", seeds.length - played.length, "", 0);
report("faults", faults.length, "", 0);
/** A fault that comes again and again is told once. */
const kinds = new Map<string, TapFault[]>();
for (const fault of faults) kinds.set(kindOf(fault), [...(kinds.get(kindOf(fault)) ?? []), fault]);
for (const [{ seed, move, what, moves }, ...more] of kinds.values()) {
  console.log(`\nseed ${seed}, tap ${move}, and ${more.length} times more: ${what}`);
  for (const line of moves) console.log(`    ${line}`);
}

function kindOf({ what }: TapFault): string {
  return what.split("\n").slice(0, 3).join().replaceAll(/\d+/g, "#");
}

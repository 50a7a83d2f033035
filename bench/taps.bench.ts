/**
 * Random taps over the whole game, while the line is cut and requests are refused (testing/tapper.ts).
 * Every second life is spent in and around one feature (testing/haunts.ts).
 * TAPS=1000 is quick; FROM=120 goes on from that seed; SEED=17 plays that life again, and tells all
 * its moves with a fault; WORKERS says how many play at once. What has not been reached stands in
 * out/taps/unreached.txt.
 */
import { type ChildProcess, fork } from "node:child_process";
import { writeFileSync } from "node:fs";
import type { TapFault } from "../testing/tapper";
import { extent, report } from "./report";
import { buildLives } from "./taps/build";
import type { Life, Order } from "./taps/lives";

const TAPS_A_LIFE = 250;
const LIVES_A_LINE = 20;
/** On a busy machine a life takes two minutes: one this long hangs. */
const LONGEST_LIFE_MS = 900_000;
/** Much is made and soon dropped: with little room for the young, the collector takes a quarter of the time. */
const FLAGS = ["--max-semi-space-size=128"];
const { SEED, FROM = 1, WORKERS = 3 } = process.env;
const TAPS = extent("TAPS", 100_000, 500);

const seeds = SEED
  ? [Number(SEED)]
  : Array.from({ length: Math.ceil(TAPS / TAPS_A_LIFE) }, (_, at) => Number(FROM) + at);
const lives = seeds.length;

const script = await buildLives();
const kinds = new Map<string, number>();
const known = { views: new Set<string>(), requests: new Set<string>() };
const reached = { views: new Set<string>(), requests: new Set<string>() };
let faults = 0;
let played = 0;

/** What comes again and again is told once. */
function tell({ seed, move, what, moves }: TapFault): void {
  const kind = what.split("\n").slice(0, 3).join().replaceAll(/\d+/g, "#");
  const times = (kinds.get(kind) ?? 0) + 1;
  kinds.set(kind, times);
  faults++;
  if (times > 1) return;
  console.log(`\nseed ${seed}, tap ${move}: ${what}`);
  for (const line of moves) console.log(`    ${line}`);
}

/** One process plays life after life; where one has died, another goes on with the next seed. */
async function work(): Promise<void> {
  let player: ChildProcess | undefined;
  for (let seed = seeds.shift(); seed !== undefined; seed = seeds.shift()) {
    player ??= fork(script, { execArgv: FLAGS, stdio: ["ignore", "ignore", "inherit", "ipc"] });
    const order: Order = { seed, taps: TAPS_A_LIFE, told: SEED ? Infinity : undefined };
    const life = await lifeOf(player, order);
    if (life) {
      life.faults.forEach(tell);
      for (const what of ["views", "requests"] as const) {
        for (const name of life.inReach[what]) known[what].add(name);
        for (const name of life.reached[what]) reached[what].add(name);
      }
    } else {
      tell({ seed, move: 0, what: "the life hung, or its process died", moves: [] });
      player = undefined;
    }
    if (++played % LIVES_A_LINE === 0) tellProgress();
  }
  player?.kill();
}

function lifeOf(player: ChildProcess, order: Order): Promise<Life | undefined> {
  return new Promise((resolve) => {
    const hangs = setTimeout(() => player.kill("SIGKILL"), LONGEST_LIFE_MS);
    const end = (life?: Life) => {
      clearTimeout(hangs);
      player.removeAllListeners();
      resolve(life);
    };
    player.once("exit", () => end());
    player.once("message", (life) => end(life as Life));
    player.send(order);
  });
}

function tellProgress(): void {
  const [views, requests] = (["views", "requests"] as const).map((what) => {
    const names = [...known[what]];
    const left = names.filter((name) => !reached[what].has(name));
    return { left, all: names.length };
  });
  console.log(
    `  ${played} lives, ${faults} faults; not reached: ${views.left.length} of ${views.all} views,` +
      ` ${requests.left.length} of ${requests.all} requests`,
  );
  writeFileSync("out/taps/unreached.txt", [...views.left, "", ...requests.left].join("\n"));
}

const start = performance.now();
await Promise.all(Array.from({ length: Math.min(Number(WORKERS), lives) }, work));

tellProgress();
report("taps", played * TAPS_A_LIFE, "");
report("minutes", (performance.now() - start) / 60_000, "");
report("faults", faults, "", 0);

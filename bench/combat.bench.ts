/** The simulation: six against six over 20 rounds against writing its records as JSON, and its memory. */
import { Arena, simulateToEndWithAutoInputs } from "../client/src/module/combat/logic";
import { setUp, wholeCamps } from "../client/src/module/combat/samples/referenceFights";
import { loadTables } from "../tables";
import { extent, heapBytes, race, report } from "./report";

const ROUNDS = 20;
const TOUGHNESS = 20; // times the life: everybody is still standing in the last round
const FIGHTS_A_LAP = 50;
const LONG_RUN = extent("FIGHTS", 100_000, 100);

loadTables();
const arena = new Arena();
const usual = wholeCamps();
const tough = wholeCamps();
for (const { props } of [...tough.red, ...tough.blue]) props.HP = (props.HP ?? 0) * TOUGHNESS;

function fight(lineUps: typeof usual, seed: number, into = arena) {
  into.clear();
  return simulateToEndWithAutoInputs(into, setUp(lineUps, seed), ROUNDS);
}

function repeat(times: number, work: (lap: number) => unknown): void {
  for (let lap = 1; lap <= times; lap++) work(lap);
}

/** By the time that the process was given: waiting for a busy machine does not count. */
function perCpuSecond(times: number, work: (lap: number) => unknown): number {
  const start = process.cpuUsage();
  repeat(times, work);
  const { user, system } = process.cpuUsage(start);
  return times / ((user + system) / 1e6);
}

// As plain data, which `JSON.stringify` writes quickest.
const records: { blueAliveNum: number }[] = JSON.parse(
  JSON.stringify(fight(tough, 1, new Arena())),
);
if (records.length < ROUNDS * 12) throw new Error(`the fight ended after ${records.length} turns`);

const ms = race(
  {
    fights: () => repeat(FIGHTS_A_LAP, () => fight(tough, 1)),
    stringify: () => repeat(FIGHTS_A_LAP, () => JSON.stringify(records)),
  },
  15,
);
report("a fight against JSON.stringify of its records", ms.fights / ms.stringify, "times", 5);
report(
  `fights of ${records.length} turns`,
  perCpuSecond(1000, () => fight(tough, 1)),
  "a CPU second",
);

repeat(2000, (seed) => fight(usual, seed));
const before = heapBytes();
report(
  "usual fights of whole camps",
  perCpuSecond(LONG_RUN, (seed) => fight(usual, seed)),
  "a CPU second",
);
report(`heap growth over ${LONG_RUN} of them`, (heapBytes() - before) / 1024, "kB", 256);

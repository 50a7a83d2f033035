/** Runs the benches of bench/, or those named, one after the other and each in a process of its own. */
import { spawnSync } from "node:child_process";
import { readdirSync } from "node:fs";

const ENDING = ".bench.ts";

const asked = process.argv.slice(2);
const all = readdirSync("bench")
  .filter((file) => file.endsWith(ENDING))
  .map((file) => file.slice(0, -ENDING.length));

for (const name of asked.length > 0 ? asked : all) {
  console.log(name);
  const flags = ["--expose-gc", "--import", "tsx", "--import", "./testing/navigator.ts"];
  const { status } = spawnSync(process.execPath, [...flags, `bench/${name}${ENDING}`], {
    stdio: "inherit",
  });
  if (status !== 0) process.exitCode = 1;
}

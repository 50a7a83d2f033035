/**
 * `npm test`: what it needs, the checks, the unit tests and the scenes. The first that fails ends it.
 * The checks run while the unit tests begin, and the scenes' page is built: one process compiles the
 * tests, and most of the machine would wait for it.
 */
import { spawn } from "node:child_process";
import { once } from "node:events";
import { text } from "node:stream/consumers";

type End = "inherit" | "pipe";

/** With them Node reads TypeScript. */
const { execArgv } = process;

function start([input, output]: [End, End], ...script: string[]) {
  const phase = spawn(process.execPath, script, { stdio: [input, output, "inherit"] });
  return { phase, passed: once(phase, "close").then(([code]) => code === 0) };
}

async function runUnits(): Promise<boolean> {
  const units = start(["inherit", "inherit"], "node_modules/vitest/vitest.mjs", "run");
  const checks = start(["inherit", "pipe"], ...execArgv, "tools/check.ts");
  const report = await text(checks.phase.stdout!);
  const areClean = await checks.passed;
  if (!areClean) {
    units.phase.kill();
    // So that the faults are the last that is said.
    await units.passed;
  }
  process.stdout.write(report);
  return areClean && units.passed;
}

if (!(await start(["inherit", "inherit"], ...execArgv, "tools/needs.ts").passed)) process.exit(1);
const scenes = start(["pipe", "inherit"], ...execArgv, "tools/look.ts", "--later");
// If it has ended already, its own end tells.
scenes.phase.stdin!.on("error", () => {});
if (!(await runUnits())) process.exit(1);
scenes.phase.stdin!.write("begin");
process.exit((await scenes.passed) ? 0 : 1);

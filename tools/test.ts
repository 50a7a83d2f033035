/**
 * `npm test`: what it needs, the checks, the unit tests and the scenes. The first that fails ends it.
 * The checks run while the unit tests begin, and the scenes' page is built: one process compiles the
 * tests, and most of the machine would wait for it.
 */
import { spawn } from "node:child_process";
import { once } from "node:events";
import { text } from "node:stream/consumers";

type End = "inherit" | "pipe";

function start([input, output]: [End, End], command: string, ...args: string[]) {
  const phase = spawn(`node_modules/.bin/${command}`, args, {
    stdio: [input, output, "inherit"],
  });
  return { phase, passed: once(phase, "close").then(([code]) => code === 0) };
}

async function runUnits(): Promise<boolean> {
  const units = start(["inherit", "inherit"], "vitest", "run");
  const checks = start(["inherit", "pipe"], "tsx", "tools/check.ts");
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

if (!(await start(["inherit", "inherit"], "tsx", "tools/needs.ts").passed)) process.exit(1);
const scenes = start(["pipe", "inherit"], "tsx", "tools/look.ts", "--later");
// If it has ended already, its own end tells.
scenes.phase.stdin!.on("error", () => {});
if (!(await runUnits())) process.exit(1);
scenes.phase.stdin!.write("begin");
process.exit((await scenes.passed) ? 0 : 1);

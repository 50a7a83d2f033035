/**
 * `npm test`: what it needs, the checks, the unit tests and the scenes. The first that fails ends it.
 * The checks run while the unit tests begin: one process compiles these, and most of the machine would
 * wait for it.
 */
import { spawn } from "node:child_process";
import { once } from "node:events";
import { text } from "node:stream/consumers";

function start(output: "inherit" | "pipe", command: string, ...args: string[]) {
  const phase = spawn(`node_modules/.bin/${command}`, args, {
    stdio: ["inherit", output, "inherit"],
  });
  return { phase, passed: once(phase, "close").then(([code]) => code === 0) };
}

const run = (script: string) => start("inherit", "tsx", `tools/${script}.ts`).passed;

async function runUnits(): Promise<boolean> {
  const units = start("inherit", "vitest", "run");
  const checks = start("pipe", "tsx", "tools/check.ts");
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

process.exit((await run("needs")) && (await runUnits()) && (await run("look")) ? 0 : 1);

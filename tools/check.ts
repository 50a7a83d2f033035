/** Types, lint, format, who imports views, tables and maps. With folders or files named, only their faults are reported. */
import { execFile } from "node:child_process";
import { relative } from "node:path";
import { slashed } from "./filesIn";
import { importsOfViews } from "./viewImports";

/** The packages' own scripts: what npm puts into `.bin` does not start on Windows. */
const TSC = "node_modules/typescript/bin/tsc";
const OXLINT = "node_modules/oxlint/bin/oxlint";
const OXFMT = "node_modules/oxfmt/bin/oxfmt";

const paths = process.argv
  .slice(2)
  .map((path) => slashed(relative("", path)))
  .filter(Boolean);

/** What is wrong with no file in particular concerns every folder. */
const IN_FILE = /^\S.*\(\d+,\d+\): /;

interface Outcome {
  passed: boolean;
  output: string;
}

function run(...script: string[]): Promise<Outcome> {
  return new Promise((resolve) => {
    execFile(process.execPath, script, { maxBuffer: 2 ** 26 }, (error, out, err) =>
      resolve({ passed: !error, output: out + err || String(error ?? "") }),
    );
  });
}

async function types(): Promise<Outcome> {
  // Several checkers would each work out the types that they share: twice the work, beside the tests.
  const whole = await run(TSC, "--checkers", "1", "--pretty", "false");
  if (whole.passed || paths.length === 0) return whole;
  // A fault is a line that begins with its file, and the indented lines below it.
  const faults = whole.output
    .split(/^(?=\S)/m)
    .filter((fault) => !IN_FILE.test(fault) || paths.some((path) => fault.startsWith(path)));
  return { passed: faults.length === 0, output: faults.join("") };
}

function views(): Outcome {
  const faults = importsOfViews().filter(
    (fault) => paths.length === 0 || paths.some((path) => fault.startsWith(path)),
  );
  return { passed: faults.length === 0, output: faults.join("\n") };
}

const checks: Record<string, Promise<Outcome> | Outcome> = {
  types: types(),
  "imported views (only the table of views loads one)": views(),
  lint: run(OXLINT, "--format", "unix", ...paths),
  "format (npm run format mends it)": run(OXFMT, "--list-different", ...paths),
};
for (const data of ["tables", "maps"]) {
  if (paths.length === 0 || paths.some((path) => path.startsWith(data))) {
    checks[data] = run(...process.execArgv, `${data}/check.ts`);
  }
}

for (const [name, check] of Object.entries(checks)) {
  const { passed, output } = await check;
  if (passed) continue;
  console.log(`${name}:\n${output.trimEnd()}\n`);
  process.exitCode = 1;
}
if (!process.exitCode) console.log("check: clean");

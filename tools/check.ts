/** Types, lint, format, who imports views, tables and maps. With folders or files named, only their faults are reported. */
import { execFile } from "node:child_process";
import { normalize } from "node:path";
import { importsOfViews } from "./viewImports";

const paths = process.argv.slice(2).map((path) => normalize(path));

interface Outcome {
  passed: boolean;
  output: string;
}

function run(command: string, ...args: string[]): Promise<Outcome> {
  return new Promise((resolve) => {
    execFile(`node_modules/.bin/${command}`, args, { maxBuffer: 2 ** 26 }, (error, out, err) =>
      resolve({ passed: !error, output: out + err }),
    );
  });
}

async function types(): Promise<Outcome> {
  // Several checkers would each work out the types that they share: twice the work, beside the tests.
  const whole = await run("tsc", "--checkers", "1", "--pretty", "false");
  if (paths.length === 0) return whole;
  // A fault is a line that begins with its file, and the indented lines below it.
  const faults = whole.output
    .split(/^(?=\S)/m)
    .filter((fault) => paths.some((path) => fault.startsWith(path)));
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
  lint: run("oxlint", "--format", "unix", ...paths),
  "format (npm run format mends it)": run("oxfmt", "--list-different", ...paths),
};
for (const data of ["tables", "maps"]) {
  if (paths.length === 0 || paths.some((path) => path.startsWith(data))) {
    checks[data] = run("tsx", `${data}/check.ts`);
  }
}

for (const [name, check] of Object.entries(checks)) {
  const { passed, output } = await check;
  if (passed) continue;
  console.log(`${name}:\n${output.trimEnd()}\n`);
  process.exitCode = 1;
}
if (!process.exitCode) console.log("check: clean");

/**
 * Runs the benches of bench/, or those named, one after the other and each in a process of its own.
 * SHORT=1 starts every one of them that needs nothing but this machine in its shortest form, several at
 * once: it tells whether each still comes to its end, and holds none to its limits. One that hasn't come to
 * it beside the others is tried again alone.
 */
import { spawn } from "node:child_process";
import { once } from "node:events";
import { readdirSync } from "node:fs";
import { text } from "node:stream/consumers";
import { atOnce } from "./atOnce";

const ENDING = ".bench.ts";
/** They need another browser, and fetch it. */
const WITH_OTHER_BROWSERS = ["oldPhones", "webkit"];
/** Of memory, with a browser. */
const BENCH_GIB = 2;
/** In its shortest form. The browser that it has started ends with it. */
const LONGEST_MS = 600_000;

const isShort = !!process.env.SHORT;
const asked = process.argv.slice(2);
const all = readdirSync("bench")
  .filter((file) => file.endsWith(ENDING))
  .map((file) => file.slice(0, -ENDING.length));
const due =
  asked.length > 0 ? asked : all.filter((name) => !isShort || !WITH_OTHER_BROWSERS.includes(name));

async function run(name: string): Promise<boolean> {
  const flags = ["--expose-gc", "--import", "tsx", "--import", "./testing/navigator.ts"];
  const bench = spawn(process.execPath, [...flags, `bench/${name}${ENDING}`], {
    stdio: isShort ? ["ignore", "pipe", "pipe"] : "inherit",
    timeout: isShort ? LONGEST_MS : undefined,
  });
  const began = performance.now();
  const ended = once(bench, "close");
  const said = isShort ? Promise.all([text(bench.stdout!), text(bench.stderr!)]) : undefined;
  const [code] = await ended;
  if (said) {
    const seconds = Math.round((performance.now() - began) / 1000);
    console.log(`${code === 0 ? "ok" : "FAILED"} bench ${name} (${seconds} s)`);
    if (code !== 0) console.log((await said).join("\n"));
  }
  return code === 0;
}

async function work(names: Iterable<string>, failed: string[]): Promise<void> {
  for (const name of names) {
    if (!isShort) console.log(name);
    if (!(await run(name))) failed.push(name);
  }
}

const names = due.values();
const failed: string[] = [];
await Promise.all(
  Array.from({ length: isShort ? atOnce(BENCH_GIB) : 1 }, () => work(names, failed)),
);
if (isShort) await work(failed.splice(0), failed);
if (failed.length > 0) process.exitCode = 1;

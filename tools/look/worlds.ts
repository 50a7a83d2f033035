import { fork } from "node:child_process";
import { once } from "node:events";
import { writeFile } from "node:fs/promises";
import { dirname, join } from "node:path";
import { serialize } from "node:v8";
import { knownOptions } from "../knownOptions";
import type { Files } from "../pagesOf";
import type { OpenWorld } from "./Lane";
import { bundleScript } from "./bundleScript";
import type { Order } from "./worldProcess";

/** A world serves a hundred scenes: too few for the best machine code of all that it runs. */
const CHEAPER_WORLDS = knownOptions("--interrupt-budget=500000");

let script: Promise<string> | undefined;
let siteCount = 0;

/**
 * Opens worlds with these pages, each in a process of its own: in one they would wait for each other.
 * When it is their turn, so many processes start at once, even if the pages are still being built.
 */
export function worldsWith(
  files: Promise<Files>,
  count: number,
  turn: Promise<unknown>,
): OpenWorld {
  const bundled = (script ??= bundleScript("tools/look/worldProcess.ts"));
  const written = writePages(bundled, files);
  // Whoever opens a world hears of it.
  written.catch(() => {});
  const start = async () => {
    const [path] = await Promise.all([bundled, turn]);
    return fork(path, { execArgv: CHEAPER_WORLDS });
  };
  const started = Array.from({ length: count }, start);
  return async () => {
    const child = await (started.pop() ?? start());
    // Whoever waits for its answer would wait for ever.
    const end = () => process.exit(1);
    child.once("exit", end);
    const tell = async (order: Order) => {
      const answer = once(child, "message");
      child.send(order);
      return (await answer) as [address: string];
    };
    const [address] = await tell({ pages: await written });
    return {
      address,
      async renew(startsAt) {
        await tell({ startsAt });
      },
      async close() {
        child.off("exit", end);
        child.disconnect();
      },
    };
  };
}

/** In a file beside the script: to hand tens of megabytes to one process after the other holds up the last for seconds. */
async function writePages(script: Promise<string>, files: Promise<Files>): Promise<string> {
  const path = join(dirname(await script), `pages-${++siteCount}`);
  await writeFile(path, serialize(await files));
  return path;
}

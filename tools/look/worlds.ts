import { fork } from "node:child_process";
import { once } from "node:events";
import type { Files } from "../pagesOf";
import type { OpenWorld } from "./Lane";
import { bundleScript } from "./bundleScript";
import type { Order } from "./worldProcess";

/** A world serves a hundred scenes: too few for the best machine code of all that it runs. */
const CHEAPER_WORLDS = "--interrupt-budget=500000";

let script: Promise<string> | undefined;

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
  const start = async () => {
    const [path] = await Promise.all([bundled, turn]);
    return fork(path, { serialization: "advanced", execArgv: [CHEAPER_WORLDS] });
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
    const [address] = await tell(await files);
    return {
      address,
      async renew() {
        await tell("renew");
      },
      async close() {
        child.off("exit", end);
        child.disconnect();
      },
    };
  };
}

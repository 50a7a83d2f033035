/** What runs in the process of a world: the game's pages, and a server that can be replaced. */
import { createServer, type IncomingMessage } from "node:http";
import { once } from "node:events";
import { readFile } from "node:fs/promises";
import type { AddressInfo } from "node:net";
import { deserialize } from "node:v8";
import { host } from "../host";
import { type Files, pagesOf } from "../pagesOf";

/**
 * The file with the pages comes first. Each further message asks for a new world, at this date or the
 * machine's; each is answered when it stands.
 */
export type Order = { pages: string } | { startsAt: number | undefined };

let files: Files = new Map();
let world: Awaited<ReturnType<typeof host>> | undefined;

// It stays when the world goes: a page that found nobody would not ask for its scripts again.
const front = createServer((...request) => world?.web.emit("request", ...request));
front.on("upgrade", (...request: [IncomingMessage, ...unknown[]]) =>
  world?.web.emit("upgrade", ...request),
);

process.on("message", async (order: Order) => {
  if ("pages" in order) {
    files = deserialize(await readFile(order.pages)) as Files;
    await once(front.listen(0, "127.0.0.1"), "listening");
  }
  const old = world;
  const lead = "startsAt" in order && order.startsAt ? order.startsAt - Date.now() : 0;
  world = await host(async () => pagesOf(files), {
    nowMs: () => Date.now() + lead,
    isSeeded: true,
  });
  await old?.close();
  process.send!(`http://127.0.0.1:${(front.address() as AddressInfo).port}/`);
});
process.on("disconnect", () => process.exit());

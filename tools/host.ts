import { randomInt } from "node:crypto";
import { createServer, type RequestListener, type Server } from "node:http";
import type { AddressInfo, Socket } from "node:net";
import { createGameServer } from "../server";
import { isFromOwnPage, isLoopback, serveHttp, serveSockets } from "../server/network";
import { NoStore, type Store } from "../server/store/Store";

const THIS_MACHINE = "127.0.0.1";
const PARTS = 2 ** 47;

/** From 0 (included) to 1 (excluded), and not to be worked out from what was drawn before. */
const random = () => randomInt(PARTS) / PARTS;

export interface HostOptions {
  /** 0 takes any that is free. */
  port?: number;
  address?: string;
  /** Without one the world lasts as long as the process. */
  store?: Store;
  /** By which the server goes; the machine's clock unless it is given. */
  nowMs?: () => number;
  /** For scenes and benches: two runs draw the same. */
  isSeeded?: boolean;
}

/** Whoever answers for the page's files. */
export interface Pages {
  answer: RequestListener;
  close?(): Promise<void>;
}

/**
 * A page, the web services under /api and /log, and the game's WebSocket, all on one port.
 * `startPages` gets a server that hears the upgrades which name a protocol, and whether this is a
 * development server.
 */
export async function host(
  startPages: (upgrades: Server, development: boolean) => Promise<Pages>,
  {
    port = 0,
    address = THIS_MACHINE,
    store = new NoStore(),
    nowMs = Date.now,
    isSeeded = false,
  }: HostOptions = {},
) {
  // Only this machine may hand out levels and stock, or move the clock.
  const development = isLoopback(address);
  const maintenanceKey = process.env.MAINTENANCE_KEY ?? "";
  const game = createGameServer(
    { development, maintenanceKey, nowMs, random: isSeeded ? undefined : random },
    store,
  );
  const pageUpgrades = createServer();
  const pages = await startPages(pageUpgrades, development);
  const sockets = serveSockets(game);

  const web = createServer((request, response) => {
    if (!isFromOwnPage(request)) response.writeHead(403).end();
    else if (/^\/(api|log)\//.test(request.url ?? "")) serveHttp(game, request, response);
    else pages.answer(request, response);
  });
  web.on("upgrade", (request, stream: Socket, head) => {
    const writtenBefore = stream.bytesWritten;
    if (isFromOwnPage(request) && URL.canParse(`http://page${request.url}`)) {
      if (request.headers["sec-websocket-protocol"])
        pageUpgrades.emit("upgrade", request, stream, head);
      else sockets.upgrade(request, stream, head);
    }
    // Whoever claims an upgrade answers it at once.
    if (stream.bytesWritten === writtenBefore) stream.destroy();
  });
  await new Promise<void>((resolve, reject) =>
    web.once("error", reject).listen(port, address, resolve),
  );
  return {
    game,
    web,
    development,
    address: `http://${address.includes(":") ? `[${address}]` : address}:${(web.address() as AddressInfo).port}/`,
    async close(): Promise<void> {
      sockets.stop();
      game.save();
      await pages.close?.();
      web.closeAllConnections();
      web.close();
    },
  };
}

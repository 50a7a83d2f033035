import { createServer, type RequestListener, type Server } from "node:http";
import type { AddressInfo } from "node:net";
import { createGameServer } from "../server";
import { serveHttp, serveSockets } from "../server/network";

const THIS_MACHINE = "127.0.0.1";

/** Whoever answers for the page's files. */
export interface Pages {
  answer: RequestListener;
  close?(): Promise<void>;
}

/**
 * A page, the web services under /api and /log, and the game's WebSocket, all on one port.
 * Port 0 takes any that is free.
 */
export async function host(
  startPages: (web: Server) => Promise<Pages>,
  { port = 0, address = THIS_MACHINE } = {},
) {
  const game = createGameServer({
    // Only this machine may hand out levels and stock.
    development: address === THIS_MACHINE,
    maintenanceKey: process.env.MAINTENANCE_KEY ?? "",
  });
  const web = createServer((request, response) => {
    if (/^\/(api|log)\//.test(request.url ?? "")) serveHttp(game, request, response);
    else pages.answer(request, response);
  });
  const pages = await startPages(web);
  const stopSockets = serveSockets(game, web);
  await new Promise<void>((resolve, reject) =>
    web.once("error", reject).listen(port, address, resolve),
  );
  return {
    game,
    address: `http://${address}:${(web.address() as AddressInfo).port}/`,
    async close(): Promise<void> {
      stopSockets();
      await pages.close?.();
      web.closeAllConnections();
      web.close();
    },
  };
}

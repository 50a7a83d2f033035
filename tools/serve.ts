import { createServer } from "node:http";
import type { AddressInfo } from "node:net";
import { createServer as createPageServer } from "vite";
import { createGameServer } from "../server";
import { serveHttp, serveSockets } from "../server/network";
import { pageConfig } from "./pageConfig";

export interface ServeOptions {
  /** 0 takes any that is free. */
  port: number;
  host?: string;
  /** Reloads the page when a source file changes. */
  watch: boolean;
}

/** The page, the web services under /api and /log, and the game's WebSocket, all on one port. */
export async function serve({ port, host = "127.0.0.1", watch }: ServeOptions) {
  const game = createGameServer({
    // Only this machine may hand out levels and stock.
    development: host === "127.0.0.1",
    maintenanceKey: process.env.MAINTENANCE_KEY ?? "",
  });
  const web = createServer((request, response) => {
    if (/^\/(api|log)\//.test(request.url ?? "")) serveHttp(game, request, response);
    else pages.middlewares(request, response);
  });
  const pages = await createPageServer({
    ...pageConfig(),
    server: { middlewareMode: true, hmr: { server: web }, ...(watch ? {} : { watch: null }) },
  });
  const stopSockets = serveSockets(game, web);
  await new Promise<void>((resolve, reject) =>
    web.once("error", reject).listen(port, host, resolve),
  );
  return {
    game,
    address: `http://${host}:${(web.address() as AddressInfo).port}/`,
    async close(): Promise<void> {
      stopSockets();
      await pages.close();
      web.closeAllConnections();
      web.close();
    },
  };
}

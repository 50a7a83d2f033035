import type { IncomingMessage, Server, ServerResponse } from "node:http";
import { WebSocketServer } from "ws";
import type { GameServer } from "./GameServer";

const MAX_MESSAGE_BYTES = 1 << 20; // many times the longest record that a client sends

/** Serves the game's WebSocket on a web server, and keeps the server's time going. Gives the stop. */
export function serveSockets(game: GameServer, web: Server): () => void {
  const sockets = new WebSocketServer({ noServer: true, maxPayload: MAX_MESSAGE_BYTES });
  web.on("upgrade", (request, stream, head) => {
    // A socket that names a protocol is the page server's own.
    if (request.headers["sec-websocket-protocol"]) return;
    sockets.handleUpgrade(request, stream, head, (socket) => {
      const client = game.accept({
        send: (frame) => socket.send(frame),
        close: () => socket.close(),
      });
      socket.on("message", (frame: Buffer) => client.receive(frame));
      socket.on("close", client.close);
      socket.on("error", client.close);
    });
  });
  const ticking = setInterval(() => game.tick(), 1000);
  return () => {
    clearInterval(ticking);
    for (const socket of sockets.clients) socket.terminate();
  };
}

/** Answers a request to one of the game's web services. */
export function serveHttp(
  game: GameServer,
  request: IncomingMessage,
  response: ServerResponse,
): void {
  let body = "";
  request.setEncoding("utf8");
  request.on("data", (chunk: string) => {
    body += chunk;
    if (body.length > MAX_MESSAGE_BYTES) request.destroy();
  });
  request.on("end", () => {
    const address = `http://${request.headers.host}${request.url}`;
    const reply = URL.canParse(address) ? game.answerHttp(new URL(address), body) : undefined;
    response.writeHead(reply?.status ?? 404, { "Content-Type": "application/json; charset=utf-8" });
    response.end(reply?.text);
  });
}

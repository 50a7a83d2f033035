import type { IncomingMessage, ServerResponse } from "node:http";
import type { Duplex } from "node:stream";
import { type WebSocket, WebSocketServer } from "ws";
import type { GameServer } from "./GameServer";

const MAX_MESSAGE_BYTES = 1 << 20; // many times the longest record that a client sends
const MAX_UNSENT_BYTES = 4 << 20; // many times a login's state; beyond it the client must be reading
const MOST_UNSENT_BYTES = 32 << 20; // what nobody may leave unread
const READING_MS = 10_000; // a slow line takes something in this time
const LISTEN_MS = 300_000; // a phone that is locked for a call is silent, and comes back to its fight
const SAVE_MS = 500; // half of what a killed server may lose
/** A state comes at a third or less of its size. It costs a player's socket 250 kB, and each login some milliseconds. */
const DEFLATE = { threshold: 1024, zlibDeflateOptions: { level: 3, memLevel: 6 } };
/** Safari 15 hangs up on the first compressed message. */
const NOT_DEFLATED = /OS 15_|Version\/15\./;
const LOOPBACK = /^(localhost|(::ffff:)?127(\.\d+){3}|::1|\[::1\])$/;

export function isLoopback(address: string): boolean {
  return LOOPBACK.test(address);
}

/**
 * False for what a page of another origin sends. On loopback the host's name counts too: any site
 * can point a name of its own at this machine, and would then be its own origin.
 */
export function isFromOwnPage({ headers: { host, origin }, socket }: IncomingMessage): boolean {
  if (!host || !URL.canParse(`http://${host}`)) return false;
  const { hostname } = new URL(`http://${host}`);
  if (isLoopback(socket.localAddress ?? "") && !isLoopback(hostname)) return false;
  return origin === undefined || (URL.canParse(origin) && new URL(origin).host === host);
}

/** Serves the game's WebSocket, and keeps the server's time going until `stop`. */
export function serveSockets(game: GameServer) {
  const sockets = new WebSocketServer({
    noServer: true,
    maxPayload: MAX_MESSAGE_BYTES,
    perMessageDeflate: DEFLATE,
  });
  const answering = new WeakSet<WebSocket>();
  // Who loses battery or network says no farewell. A browser answers by itself, also for a hidden page.
  const listen = () => {
    for (const socket of sockets.clients)
      if (answering.delete(socket)) socket.ping();
      else socket.terminate();
  };
  const timers = [
    setInterval(() => game.tick(), 1000),
    setInterval(() => game.save(), SAVE_MS),
    setInterval(listen, LISTEN_MS),
  ];
  return {
    upgrade(request: IncomingMessage, stream: Duplex, head: Buffer): void {
      if (NOT_DEFLATED.test(request.headers["user-agent"] ?? ""))
        delete request.headers["sec-websocket-extensions"];
      sockets.handleUpgrade(request, stream, head, (socket) => {
        const client = game.accept({ send: sender(socket), close: () => socket.close() });
        answering.add(socket);
        socket.on("pong", () => answering.add(socket));
        socket.on("message", (frame: Buffer) => {
          if (socket.readyState === socket.OPEN) client.receive(frame);
        });
        socket.on("close", client.close);
        socket.on("error", client.close);
      });
    },
    stop(): void {
      timers.forEach(clearInterval);
      for (const socket of sockets.clients) socket.terminate();
    },
  };
}

/** Hangs up on a client that does not read what it asks for. A large login takes the time it takes. */
function sender(socket: WebSocket): (frame: Uint8Array) => void {
  let readAt = 0;
  const noteRead = () => (readAt = Date.now());
  return (frame) => {
    const unsent = socket.bufferedAmount;
    if (unsent === 0) noteRead();
    const isReading = Date.now() - readAt < READING_MS;
    if (unsent > (isReading ? MOST_UNSENT_BYTES : MAX_UNSENT_BYTES)) socket.terminate();
    else socket.send(frame, noteRead);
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

/*
 * Starts a whole host on a free port for each case and talks to it over real HTTP and WebSocket
 * connections. The cases cover who is let in, how large messages arrive, and when a line that has
 * gone quiet is given up. `start` gives a bare server; `connect` builds on it and adds a player
 * whose login has been answered and whose socket a test can stall. What they open is closed when
 * the test finishes.
 */
import { once } from "node:events";
import { type OutgoingHttpHeaders, request } from "node:http";
import type { Socket } from "node:net";
import { expect, onTestFinished, test, vi } from "vitest";
import { WebSocket } from "ws";
import { eCmdType } from "../client/message/commands";
import {
  changeG2C,
  cmdC2G,
  loginC2L2D,
  ProtoMessage,
  recordToText,
} from "../client/message/envelope";
import { InitEndGS2C } from "../client/message/game/GLoginMsg";
import { GetOtherDataC2GS } from "../client/message/game/OtherDataGS2C";
import { setUpPlayer } from "../server/features/development";
import type { Player } from "../server/Player";
import { customDataOf } from "../server/players/customData";
import { host } from "./host";

const UPGRADE = {
  connection: "Upgrade",
  upgrade: "websocket",
  "sec-websocket-version": "13",
  "sec-websocket-key": "AAAAAAAAAAAAAAAAAAAAAA==",
};

async function start(address?: string) {
  // The pages answer everything with an empty 200, so any other status comes from the host itself.
  // An undefined `address` falls back to the host's default.
  const site = await host(async () => ({ answer: (_, response) => response.end() }), { address });
  onTestFinished(site.close);
  const { port } = new URL(site.address);
  /** The status of the answer; 0 when the server hangs up. */
  const statusOf = (path: string, headers: OutgoingHttpHeaders, body?: string) =>
    new Promise<number | undefined>((resolve) => {
      // The connection goes to this machine in every case; another name is only claimed in the
      // `host` header. An accepted upgrade arrives as its own event, not as a response, and
      // `destroy()` returns the socket, so the `&&` passes on the status.
      request({ host: "127.0.0.1", port, path, headers, method: body ? "POST" : "GET" })
        .on("response", (response) => resolve(response.resume().statusCode))
        .on("upgrade", (response, socket) => resolve(socket.destroy() && response.statusCode))
        .on("error", () => resolve(0))
        .end(body);
    });
  return { ...site, port, statusOf };
}

// `@` stands for the port, which is known only once the server runs. An undefined origin sends no
// such header, while "null" sends that very word.
test.each([
  { name: "localhost:@", origin: "http://localhost:@", isLetIn: true },
  { name: "127.0.0.1:@", origin: undefined, isLetIn: true }, // a command line
  { name: "localhost:@", origin: "http://evil.example", isLetIn: false },
  { name: "localhost:@", origin: "http://localhost:1", isLetIn: false },
  { name: "localhost:@", origin: "null", isLetIn: false },
  { name: "evil.example:@", origin: "http://evil.example:@", isLetIn: false },
  { name: "127.0.0.1.evil.example:@", origin: undefined, isLetIn: false },
])("a page of $origin at $name is let in: $isLetIn", async ({ name, origin, isLetIn }) => {
  const { port, statusOf, game } = await start();
  const headers = {
    host: name.replace("@", port),
    ...(origin && { origin: origin.replace("@", port) }),
  };
  // The entries are worked out from first to last, so the number of players at the end shows
  // whether the first request made one.
  expect([
    await statusOf("/api/dev/player", headers, '{"account":"阿满"}'),
    await statusOf("/", headers),
    await statusOf("/", { ...headers, ...UPGRADE }),
    game.players.length,
  ]).toEqual(isLetIn ? [200, 200, 101, 1] : [403, 403, 0, 0]);
});

test("a server that other machines can reach has no development routes", async () => {
  const { statusOf, development } = await start("0.0.0.0");
  expect([development, await statusOf("/api/dev/clock", {}, '{"seconds":1}')]).toEqual([
    false,
    404,
  ]);
});

test("an upgrade that nobody claims is ended", async () => {
  const { statusOf } = await start();
  // A named protocol sends the upgrade to the pages' server, where nothing listens here. Nothing
  // is written, so the host destroys the stream and the status is 0.
  expect(await statusOf("/", { ...UPGRADE, "sec-websocket-protocol": "other" })).toBe(0);
});

/** A player on a line that sends what it is given; he has no login of his own. */
async function connect(prepare?: (player: Player) => void) {
  const { game, port } = await start();
  const player = setUpPlayer(game, { account: "阿满", sample: "seasoned" });
  // Runs before the login, so the login already finds what it changed.
  prepare?.(player);
  game.onLogin((connection) => game.admit(connection, player));
  const codec = ProtoMessage.getIns();
  const options = { perMessageDeflate: false }; // the same answer again and again would take no room
  const socket = new WebSocket(`ws://127.0.0.1:${port}`, options).on("error", () => {});
  onTestFinished(() => socket.terminate());
  await once(socket, "open");
  socket.send(codec.encode(new loginC2L2D()));
  await once(socket, "message");
  return { game, player, codec, socket };
}

test.each([
  { phone: "iPhone; CPU iPhone OS 15_4 like Mac OS X", isSmall: false },
  { phone: "iPhone; CPU iPhone OS 16_4 like Mac OS X", isSmall: true },
])("on $phone a state comes compressed: $isSmall", async ({ phone, isSmall }) => {
  const { game, port } = await start();
  game.accept = ({ send }) => {
    // The zeros shrink to a tiny part of their size if the line compresses, and otherwise cross it
    // in full.
    send(new Uint8Array(100_000));
    return { receive() {}, close() {} };
  };
  const headers = { "user-agent": `Mozilla/5.0 (${phone})` };
  const socket = new WebSocket(`ws://127.0.0.1:${port}`, { headers });
  onTestFinished(() => socket.terminate());
  let wire: Socket | undefined;
  // The raw socket is caught here because its `bytesRead` counts what crossed the wire, the
  // handshake included; the message itself has 100,000 bytes either way.
  socket.on("upgrade", (response) => (wire = response.socket));
  const [message] = (await once(socket, "message")) as [Buffer];
  expect([message.length, wire!.bytesRead < 2000]).toEqual([100_000, isSmall]);
});

test("a login that is larger than any other arrives whole", async () => {
  const { game, codec, socket } = await connect((player) => {
    // 120 texts of 59,010 characters each make about 7 million.
    customDataOf(player).v1 = Array(120).fill(JSON.stringify({ key: "x".repeat(59_000) }));
  });
  const last = await new Promise((resolve) => {
    // If the server hangs up instead, the promise resolves with the close code, and the test fails
    // at once rather than waiting.
    socket.on("close", resolve).on("message", (frame: Buffer) => {
      const heard = codec.decode(new Uint8Array(frame));
      if (heard instanceof changeG2C && heard.value2[0] === new InitEndGS2C().msgId) resolve(heard);
    });
  });
  expect(last).toBeInstanceOf(changeG2C);
  expect(game.online).toHaveLength(1);
});

test("whoever has gone without a word is offline once he leaves a question unanswered", async () => {
  // Only intervals are faked; sockets and timeouts go on in real time, or the awaited events could
  // not arrive.
  vi.useFakeTimers({ toFake: ["setInterval", "clearInterval"] });
  onTestFinished(() => void vi.useRealTimers());
  const { game, socket } = await connect();
  // The client answers pings by itself, so three rounds of silence that is answered must leave the
  // player online.
  for (let asked = 0; asked < 3; asked++) {
    const heard = once(socket, "ping");
    vi.advanceTimersByTime(300_000);
    await heard;
    // Frames keep their order, so the pong to this ping proves that the server has read the
    // client's earlier answer.
    socket.ping();
    await once(socket, "pong"); // the server has read what was sent ahead of it
  }
  expect(game.online).toHaveLength(1);
  // A paused socket reads no more pings and so answers none. The time that follows is twice the
  // step that brought a ping: one to ask, one to find no answer.
  socket.pause();
  vi.advanceTimersByTime(600_000);
  vi.useRealTimers();
  await vi.waitFor(() => expect(game.online).toEqual([]), 300_000);
});

test("a client that asks and never reads is dropped", async () => {
  const { game, player, codec, socket } = await connect();
  // From here on the answers are left unread and pile up on the way.
  socket.pause();

  const record = GetOtherDataC2GS.with({ usernameArr: Array(20).fill(player.username) });
  const fields = {
    mType: eCmdType.oldMsg,
    value: [record.msgId],
    strvalue: [recordToText(record)],
  };
  // Sends without waiting for answers: a thousand questions of 20 names each ask for 20,000 in
  // all.
  for (let sent = 0; sent < 1000; sent++)
    socket.send(codec.encode(Object.assign(new cmdC2G(), fields)));
  await vi.waitFor(() => expect(game.online).toEqual([]), 300_000);
});

/*
 * Drives the login service and the door of the game server in memory, without a network.
 * `ticketFor` obtains a ticket and `enter` presents it and keeps the replies, so a test can follow
 * which tickets are given, accepted or expired. An empty refusal means that the player is in.
 */
import { expect, test } from "vitest";
import { loginC2L2D, loginG2C, ProtoMessage } from "../../client/message/envelope";
import { SECONDS_PER_WEEK } from "../../client/src/utils/calendar";
import { createGameServer } from "..";
import type { GameServer } from "../GameServer";

const codec = ProtoMessage.getIns();
const account = (useracc: unknown) => JSON.stringify({ useracc });

function ticketFor(server: GameServer, name: string): string {
  const request = { version: "1", channelID: 1, accName: account(name) };
  const reply = server.answerHttp(new URL("http://game/api/login"), JSON.stringify(request));
  return JSON.parse(reply!.text).ticket;
}

/** Gives the line, and why it is refused. */
function enter(server: GameServer, accName: string) {
  const answers: unknown[] = [];
  const client = server.accept({ send: (frame) => answers.push(codec.decode(frame)), close() {} });
  client.receive(codec.encode(Object.assign(new loginC2L2D(), { accName, version: "1" })));
  return { client, answers, refusal: (answers[0] as loginG2C).errOrkey };
}
const enterWith = (server: GameServer, ticket: string) =>
  enter(server, JSON.stringify({ ticket, serverId: 1 }));

// The first body has no readable version and fails there; the others pass that check and fail over
// the account: a channel without its token, a name with a space, and a name that is not a string.
test.each([
  ["not JSON", "3007"],
  [JSON.stringify({ version: "1", channelID: 10024, accName: account("阿满") }), "3001"],
  [JSON.stringify({ version: "1", channelID: 1, accName: account("a b") }), "3001"],
  [JSON.stringify({ version: "1", channelID: 1, accName: account(["阿满"]) }), "3001"],
])("the login service gives no ticket for %s", (body, error) => {
  const reply = createGameServer().answerHttp(new URL("http://game/api/login"), body);
  expect(JSON.parse(reply!.text)).toEqual({ error });
});

// `null` is valid JSON without fields, so it counts as a missing ticket.
test.each([account("阿满"), '{"ticket":"guess","serverId":1}', "null"])(
  "a game server admits nobody without a ticket: %s",
  (accName) => {
    const server = createGameServer();
    const { answers } = enter(server, accName);
    expect(answers).toEqual([Object.assign(new loginG2C(), { errOrkey: "3004" })]);
    expect(server.players.filter(({ connection }) => connection)).toEqual([]);
  },
);

test("whoever has been away for weeks needs a new login, and nothing waits for him; an open page stays in", () => {
  const server = createGameServer({ idleResidents: true });
  const [open, left] = ["阿满", "别人"].map((name) => ticketFor(server, name));
  const { client } = enterWith(server, open);
  const { client: lost } = enterWith(server, left);
  const { outbox } = server.players[1];
  outbox.add(new Uint8Array(1), server.now);
  lost.close();
  // Two weekly passes are needed: the first marks the session of an absent account, the second
  // deletes it. The open page closes only afterwards, so neither pass finds it away.
  for (let week = 0; week < 2; week++) server.moveClock(SECONDS_PER_WEEK);
  client.close();
  expect(outbox.takeUnheard(0)).toEqual([]);
  expect([open, left].map((ticket) => enterWith(server, ticket).refusal)).toEqual(["", "3004"]);
});

test("of many names that never play only the last thousand keep their tickets", () => {
  const server = createGameServer();
  const player = ticketFor(server, "阿满");
  enterWith(server, player);
  // The player has entered, so his ticket no longer counts as idle. The 1001st idle ticket pushes
  // out the oldest, that of `name0`, while that of `name1` stays.
  const tickets = Array.from({ length: 1001 }, (_, at) => ticketFor(server, `name${at}`));
  const refusals = [player, ...tickets.slice(0, 2)].map((one) => enterWith(server, one).refusal);
  expect(refusals).toEqual(["", "3004", ""]);
});

import { expect, test } from "vitest";
import { loginC2L2D, loginG2C, ProtoMessage } from "../../client/message/envelope";
import { createGameServer } from "..";

const codec = ProtoMessage.getIns();
const account = (useracc: unknown) => JSON.stringify({ useracc });

test.each([
  ["not JSON", "3007"],
  [JSON.stringify({ version: "1", channelID: 10024, accName: account("阿满") }), "3001"],
  [JSON.stringify({ version: "1", channelID: 1, accName: account("a b") }), "3001"],
  [JSON.stringify({ version: "1", channelID: 1, accName: account(["阿满"]) }), "3001"],
])("the login service gives no ticket for %s", (body, error) => {
  const reply = createGameServer().answerHttp(new URL("http://game/api/login"), body);
  expect(JSON.parse(reply!.text)).toEqual({ error });
});

test.each([account("阿满"), '{"ticket":"guess","serverId":1}', "null"])(
  "a game server admits nobody without a ticket: %s",
  (accName) => {
    const server = createGameServer();
    const answers: unknown[] = [];
    const client = server.accept({
      send: (frame) => answers.push(codec.decode(frame)),
      close() {},
    });
    client.receive(codec.encode(Object.assign(new loginC2L2D(), { accName, version: "1" })));
    expect(answers).toEqual([Object.assign(new loginG2C(), { errOrkey: "3004" })]);
    expect(server.players.filter(({ connection }) => connection)).toEqual([]);
  },
);

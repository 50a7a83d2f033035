/*
 * Sends junk to a whole server over an accepted line and watches what comes of it. `intruder` sets
 * up the server, two players and the line, and `junk` turns commands and message classes into
 * requests that draw new values at each call. The first two tests run these requests in rounds,
 * one looking at refusals, stock and a restart, the other at which players are read and written.
 * The last two send oversized texts of their own making.
 */
import { expect, onTestFinished, test, vi } from "vitest";
import { eCmdType } from "../client/message/commands";
import {
  changeG2C,
  cmdC2G,
  loginC2L2D,
  ProtoMessage,
  recordToText,
} from "../client/message/envelope";
import { ClientSetDataC2GS } from "../client/message/game/ClientSetMsg";
import { Game2ClientArray, type MessageBase } from "../client/message/messageBase";
import { ByteBuffer, Chance } from "../engine/core";
import { freshStart } from "../testing/bench";
import { fitting } from "../testing/fittingNumbers";
import { filledRecord, recordWith } from "../testing/records";
import { stateAtLogin, successorOf } from "../testing/server";
import { setUpPlayer } from "./features/development";
import { Player } from "./Player";
import { Refused } from "./refuse";

const TRIES = 100;
/** So many of them in the first second: the others find done what has been begun by then. */
const AT_ONCE = 70;
const PAUSE_SECONDS = 3600;
/** What a number that was not sent leaves in the store. */
const NO_NUMBER = /"\w+":\{"\$":("undefined"|"number","v":"NaN")\}/g;
const LOOKS = 5;
/** A fight or a team reads a few whole; whoever looks through more takes `player.seen`. */
const MOST_READ = 10;
/** It grows with every command. */
const PATIENCE = { timeout: 900_000 };
/**
 * An entry that stands here more than once is drawn more often: 1 fills three of the 19 places.
 */
const NUMBERS = [
  0,
  1,
  1,
  1,
  2,
  2,
  3,
  4,
  8,
  14,
  101,
  201,
  1001,
  1010,
  -1,
  0.5,
  1.5,
  2 ** 32 - 1,
  1e300,
];
const TEXTS = [
  "",
  "1",
  "100002",
  "null",
  "{",
  "[]",
  "[1001,1001]",
  "[null]",
  "[[]]",
  "__proto__",
  '{"1":-1}',
  '{"id":201,"num":1.5}',
];

/** A rich player on a line that sends whatever it is given, beside one whom he may try to rob. */
function intruder() {
  const { server } = freshStart();
  const rich = {
    sample: "seasoned",
    cLv: 20,
    chapter: 40,
    inGuild: true,
    stock: { GOLD: 1e6 },
  } as const;
  const [player, victim] = ["阿满", "别人"].map((account) =>
    setUpPlayer(server, { ...rich, account }),
  );
  const codec = ProtoMessage.getIns();
  // The spy keeps the output quiet and is also the evidence that `isServed` reads.
  const warn = vi.spyOn(console, "warn").mockImplementation(() => {});
  onTestFinished(() => warn.mockRestore());
  // The switch belongs to an imported object and would stay off for later tests if it were not put
  // back.
  fitting.isChecked = false;
  onTestFinished(() => void (fitting.isChecked = true));

  let last: changeG2C | undefined;
  // Any login on this server is admitted as the rich player, so the login record can stay empty.
  // This has to stand before the first `logIn`.
  server.onLogin((connection) => server.admit(connection, player));
  const line = server.accept({
    send: (frame) => (last = codec.decode(frame) as changeG2C),
    close() {},
  });
  const logIn = () => line.receive(codec.encode(new loginC2L2D()));
  logIn();

  /** Gives the reason of a refusal. */
  function command(mType: number, value: number[], strvalue: string[]): string | undefined {
    // Cleared so that a request without an answer does not show the reply to the one before. The
    // cast stops the compiler from taking `last` for undefined below, as it cannot see that
    // `receive` fills it through the callback.
    last = undefined as changeG2C | undefined;
    line.receive(codec.encode(recordWith(cmdC2G, { mType, value, strvalue })));
    return last?.value2[0] === 0 && last.value1[0] ? last.value1[0] : undefined;
  }
  // With `bytes` a test can send a payload of its own making, while the record still lends its
  // `msgId`.
  const send = (record: MessageBase, bytes = recordToText(record)) =>
    command(eCmdType.oldMsg, [record.msgId], [bytes]);
  /** Whether a feature answers the request: the frame warns of any other. */
  function isServed(request: () => void): boolean {
    warn.mockClear();
    request();
    return !warn.mock.calls.some(([text]) => String(text).includes("has no answer"));
  }
  return { player, victim, logIn, command, send, isServed };
}

/** Each request that a feature answers, with other junk every time. */
function junk(
  { command, send, isServed }: ReturnType<typeof intruder>,
  chance: Chance,
): (readonly [name: string, request: () => string | undefined])[] {
  const some = <T>(values: T[], most: number) =>
    Array.from({ length: chance.int(0, most) }, () => chance.pick(values));

  // Changes the record in place and goes down into nested objects and arrays. Null and false stay
  // as they are, and an array is cut only after its elements have been replaced.
  function garble(record: object): object {
    for (const [name, value] of Object.entries(record)) {
      if (typeof value === "number") Reflect.set(record, name, chance.pick(NUMBERS));
      else if (typeof value === "string") Reflect.set(record, name, chance.pick(TEXTS));
      else if (value) garble(value);
      if (Array.isArray(value)) value.length = chance.int(0, value.length);
    }
    return record;
  }

  // A numeric enum also holds its names as values, hence the filter by type. `isServed` really
  // sends each request once, so the state has been touched before any round begins.
  const requests = [
    ...Object.values(eCmdType)
      .filter((type) => typeof type === "number")
      .map(
        (type) => [eCmdType[type], () => command(type, some(NUMBERS, 5), some(TEXTS, 3))] as const,
      ),
    ...Game2ClientArray.map(
      (kind) => [kind.name, () => send(garble(filledRecord(kind)) as MessageBase)] as const,
    ),
  ].filter(([, request]) => isServed(request));
  // With hardly any requests left the rounds would pass without proving anything.
  expect(requests.length).toBeGreaterThan(20);
  return requests;
}

test(
  "no request makes the server throw, a refused one leaves the stock as it was, and all that the others did outlasts a restart",
  PATIENCE,
  () => {
    const line = intruder();
    const { player, victim, logIn } = line;
    const stock = () => JSON.stringify([player.data.currency, player.data.bagData]);
    // Taken before `junk`, which already sends requests while it sorts them.
    const victimsRecord = JSON.stringify(victim.data);
    const requests = junk(line, new Chance().seed(1));

    // Findings are gathered instead of failing at once, so one run names every broken request,
    // each only once.
    const broken = new Set<string>();
    for (let round = 0; round < TRIES; round++) {
      // Rounds 0 to 69 run before the clock moves, the other 30 an hour later. The victim is
      // compared first, so that the passing hour cannot account for a difference.
      if (round === AT_ONCE) {
        expect(JSON.stringify(victim.data)).toBe(victimsRecord);
        player.server.moveClock(PAUSE_SECONDS);
      }
      for (const [name, request] of requests) {
        const before = stock();
        const refusal = request();
        if (refusal === `${Refused.ServerFault}`) broken.add(`${name} throws`);
        else if (refusal && stock() !== before)
          broken.add(`${name} is refused, yet changes the stock`);
      }
      if (round % 10 === 0) player.server.save();
    }
    logIn();
    expect([...broken]).toEqual([]);
    const amounts = [
      ...Object.values(player.data.currency),
      ...player.data.bagData.itemArr.map(({ num }) => num),
    ];
    // `Number.isInteger` is false for NaN and the infinities too.
    expect(amounts.filter((amount) => !Number.isInteger(amount) || amount < 0)).toEqual([]);

    const state = stateAtLogin(player);
    const later = successorOf(player.server);
    const records = [...later.archive.store.read()].filter(([key]) => key.includes("/record"));
    expect(records.flatMap(([, text]) => text.match(NO_NUMBER) ?? [])).toEqual([]);
    const textOf = (one?: Player) => JSON.stringify(one?.seen);
    // A player whom the successor does not find gives undefined instead of a text, and so counts
    // as forgotten.
    const forgotten = player.server.everybody.filter(
      (one) => textOf(one) !== textOf(later.findPlayer(one.username)),
    );
    expect(forgotten.map(({ username }) => username)).toEqual([]);
    expect(stateAtLogin(later.players[0])).toEqual(state);
  },
);

test("no request makes the next write go through many players of whom it has changed none", () => {
  const line = intruder();
  const { player } = line;
  const { server } = player;
  void server.residents;
  const asked = vi.spyOn(Player.prototype, "data", "get");
  const write = vi.spyOn(server.archive.store, "write");
  const wasteful = new Set<string>();
  const requests = junk(line, new Chance().seed(1));
  for (let round = 0; round < LOOKS; round++)
    for (const [name, request] of requests) {
      // Writes out what is pending, so that the second save holds only what this request changed.
      // The spy is cleared after it, or the save's own reads would count.
      server.save();
      asked.mockClear();
      request();
      const read = new Set((asked.mock.contexts as Player[]).map(({ id }) => id));
      write.mockClear();
      server.save();
      // Strikes out whoever was written: a key that begins with "player:7/record" removes 7. Any
      // other key gives NaN, which is not in the set.
      for (const [changes] of write.mock.calls)
        for (const key of changes.keys())
          read.delete(Number(/^player:(\d+)\/record/.exec(key)?.[1]));
      // Twelve players read and one of them written leave 11, which is too many; ten left would
      // pass.
      if (read.size > MOST_READ) wasteful.add(name);
    }
  expect([...wasteful]).toEqual([]);
});

test("a text that could not be sent back is refused, and the next login stands", () => {
  const { send, logIn } = intruder();
  const bytes = new ByteBuffer();
  // The text comes to 61,010 bytes, within the 65,535 given to `writeString`.
  bytes.writeString(JSON.stringify({ key: "x".repeat(61_000) }), 65_535);
  bytes.writeUint8(0);
  expect(send(new ClientSetDataC2GS(), bytes.toBinaryText())).toBe(`${Refused.BadRequest}`);
  // Nothing is asserted after this: the login only has to go through without throwing.
  logIn();
});

test("however much a client has kept for it, its login stays far below what a line holds", () => {
  const { player, send } = intruder();
  // This sign takes three bytes in UTF-8, so each text has 19,010 letters but 57,010 bytes. All
  // 256 together would be nearly 4.9 million letters, far over the bound below.
  const v1 = JSON.stringify({ key: "墓".repeat(19_000) });
  const refusals = Array.from({ length: 256 }, (_, index) =>
    send(ClientSetDataC2GS.with({ index, v1 })),
  );
  expect([refusals[0], refusals[255]]).toEqual([undefined, `${Refused.BadRequest}`]);
  const letters = stateAtLogin(player)
    .flatMap(({ value1 }) => value1)
    .join("").length;
  expect(letters).toBeLessThan(1e6);
});

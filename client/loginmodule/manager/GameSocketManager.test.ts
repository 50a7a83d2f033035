/*
 * Tests the game socket without a network, on a clock that the tests move by hand. Each connection
 * the client opens adds a `Line` to `lines`: a test calls its callbacks to play the server, and
 * reads in `sent` what the client wrote. `heard` collects what reaches the listeners, so one
 * comparison checks both content and order. Every test begins with one open connection, which the
 * counts of `lines` include.
 */
import { afterEach, beforeEach, describe, expect, onTestFinished, test, vi } from "vitest";
import { clock, faults, resetCore } from "../../../engine/core";
import { Socket, http, page, pretendDevice, resetHost, storage } from "../../../engine/host";
import type { TransportEvents } from "../../../engine/host";
import { recordWith } from "../../../testing/records";
import { zvCfg } from "../../cfg/zvCfg";
import { gameSdk } from "../../channels/gameSdk";
import { eCmdType } from "../../message/commands";
import { ServerState, TextCheckKind } from "../../message/enums";
import {
  ProtoMessage,
  changeG2C,
  cmdC2G,
  loginC2L2D,
  loginG2C,
  recordToText,
} from "../../message/envelope";
import type { Envelope } from "../../message/envelope";
import { GetSvrTimeGS2C, WXSubscribeMsg } from "../../message/game/GCommonMsg";
import { Client2GameMsgInit } from "../../message/messageBase";
import { E } from "../../src/manager/E";
import { EventName } from "../../src/manager/EventName";
import { forgetSingletons } from "../../src/single";
import { CLOSENOTICE, LoginE } from "../login/event/LoginE";
import { GameSocketManager, USE_SIGN_KEY } from "./GameSocketManager";
import { MessageDic } from "./MesageDic";

/**
 * The inherited open, message and close are the client's own callbacks: calling one plays an event
 * of the network.
 */
interface Line extends TransportEvents {
  url: string;
  sent: Envelope[];
  isClosed: boolean;
}

const codec = ProtoMessage.getIns();
let lines: Line[];
let socket: GameSocketManager;
let heard: unknown[];

/**
 * The latest connection. After a reconnect it is another one, so it is asked for anew each time.
 */
const line = (): Line => lines[lines.length - 1];
const push = (envelope: Envelope): void => line().message(codec.encode(envelope));
/**
 * Packs a record the way the server sends it: the id in value2, the bytes in value1 as a text with
 * one character a byte.
 */
const pushBytes = (msgId: number, bytes: string): void =>
  push(recordWith(changeG2C, { mType: eCmdType.oldMsg, value2: [msgId], value1: [bytes] }));
const pushTime = (time: number): void =>
  pushBytes(GetSvrTimeGS2C.msgId, recordToText(recordWith(GetSvrTimeGS2C, { time })));
const pushNewDay = (): void => push(recordWith(changeG2C, { mType: eCmdType.kuatian }));

beforeEach(async () => {
  // Records wait while the catalogue is not ready, and `heard` could then still be empty when a
  // test looks.
  await Client2GameMsgInit.init();
  resetCore();
  resetHost();
  // Has to come before GameSocketManager.ins is read below, so that no test goes on with the
  // manager of the one before.
  forgetSingletons();
  for (const level of ["debug", "warn", "error"] as const)
    vi.spyOn(console, level).mockImplementation(() => {});
  lines = [];
  heard = [];
  Socket.transport = (url, events) => {
    const made: Line = { ...events, url, sent: [], isClosed: false };
    lines.push(made);
    return {
      // Decoded at once, so `sent` keeps the content even though the sender clears its record
      // afterwards.
      send: (bytes) => made.sent.push(codec.decode(bytes)),
      // Only notes that the client hung up. The client hears of a closing when a test calls close
      // on the Line itself.
      close: () => (made.isClosed = true),
    };
  };
  socket = GameSocketManager.ins;
  socket.on(GetSvrTimeGS2C.KEY, null, ({ time }: GetSvrTimeGS2C) => heard.push(time));
  socket.onReply(eCmdType.kuatian, null, () => heard.push("new day"));
  socket.connect("host", 1);
  line().open();
});

afterEach(() => vi.restoreAllMocks());

describe("connecting", () => {
  test.each([
    ["http://game/", "host", "ws://host:80"],
    ["http://game/", "wss://host", "ws://host:80"],
    ["https://game/", "host", "wss://host:443"],
    ["https://game/?http://", "ws://host", "wss://host:443"],
  ])("the page %s reaches %s at %s", (address, ip, url) => {
    page.address = address;
    GameSocketManager.serverList = [{ id: 3, ip, port: 80, sport: 443, S: ServerState.Normal }];
    GameSocketManager.selectServerID = 3;
    // The connection from beforeEach is open, but it does not lead to the selected server.
    expect(GameSocketManager.isLoginServerConnected()).toBe(false);
    GameSocketManager.connectSelectedServer();
    // The new line has not been opened yet and already counts as connected.
    expect([line().url, GameSocketManager.isLoginServerConnected()]).toEqual([url, true]);
  });

  test("a second connect closes the first, and only its callback runs, once", () => {
    socket.connect("a", 1, () => heard.push("a"));
    socket.connect("b", 1, () => heard.push("b"));
    // Opens the replaced lines too: their late opening must run no callback.
    for (const each of lines) each.open();
    // Connects once more without a callback; that of "b" is used up and must not run again.
    socket.connect();
    line().open();
    expect([lines[1].isClosed, heard]).toEqual([true, ["b"]]);
  });

  test("without a port nothing opens, and the callback waits for a later connection", () => {
    socket.connect("a", 0, () => heard.push("open"));
    // The one line is that of beforeEach. The callback given with port 0 is kept, and runs when
    // the next connection opens.
    expect(lines).toHaveLength(1);
    socket.connect("a", 2);
    line().open();
    expect(heard).toEqual(["open"]);
  });
});

describe("sending", () => {
  test("a record travels as its id and one character a byte, and is cleared", () => {
    // The lowest byte travels first: 0xff0e10 becomes 10, 0e, ff and a closing 00.
    const record = recordWith(GetSvrTimeGS2C, { time: 0xff0e10 });
    expect(GameSocketManager.sendServer(record)).toBe(true);
    expect(line().sent).toEqual([
      { mType: eCmdType.oldMsg, value: [GetSvrTimeGS2C.msgId], strvalue: ["\x10\x0e\xff\0"] },
    ]);
    // Sending empties the record, so a caller who still needs its values has to copy them before.
    expect(record.time).toBe(0);
  });

  test("senders of the shared envelope send only their own, and keep their lists", () => {
    const own: [TextCheckKind] = [TextCheckKind.GuildName];
    socket.send(eCmdType.channelTextCheck, own, ["name"]);
    for (const number of [7, 8]) {
      // getMsg hands out a shared envelope. Were its list not emptied after each sending, the
      // second one would carry 7 and 8.
      MessageDic.getMsg(cmdC2G).value.push(number);
      socket.sendServer(MessageDic.getMsg(cmdC2G));
    }
    expect(line().sent).toEqual([
      { mType: eCmdType.channelTextCheck, value: own, strvalue: ["name"] },
      { mType: 0, value: [7], strvalue: [] },
      { mType: 0, value: [8], strvalue: [] },
    ]);
  });

  test("a text that is too long, or a closed socket, sends nothing and says so", () => {
    expect(socket.sendServer(recordWith(WXSubscribeMsg, { jsonStr: "x".repeat(70_000) }))).toBe(
      false,
    );
    expect(console.error).toHaveBeenCalledOnce();
    line().close();
    expect(socket.sendServer(new GetSvrTimeGS2C())).toBe(false);
    // This is still the first line, as the clock has not moved since it closed. The long text was
    // not sent in part either.
    expect(line().sent).toEqual([]);
  });
});

describe("receiving", () => {
  test("a record is cleared after its listeners, and what arrives meanwhile waits its turn", () => {
    let kept = new GetSvrTimeGS2C();
    socket.once(GetSvrTimeGS2C.KEY, null, (record: GetSvrTimeGS2C) => {
      // Arrives while the listeners of record 1 are running. Handled at once, it would be heard
      // before "still 1".
      pushTime(2);
      heard.push(`still ${(kept = record).time}`);
    });
    pushTime(1);
    // The listener kept the object, but its time is 0 in the end: what is needed later has to be
    // copied out.
    expect([heard, kept.time]).toEqual([[1, "still 1", 2], 0]);
  });

  test("junk, an unknown record and a cut one reach nobody and stop nothing", () => {
    const report = vi.spyOn(faults, "report").mockImplementation(() => {});
    // First bytes that are no envelope, then an id without a record, then one byte where the time
    // takes four.
    line().message(new Uint8Array([0xff]));
    pushBytes(999_999, "");
    pushBytes(GetSvrTimeGS2C.msgId, "\x01");
    pushTime(5);
    expect(heard).toEqual([5]);
    // Of the three bad messages one is reported as a fault and two are logged; the valid one after
    // them still arrives.
    expect(report).toHaveBeenCalledOnce();
    expect(console.error).toHaveBeenCalledTimes(2);
  });

  test("a pause holds back all but the login's answer, and loses neither message nor order", () => {
    socket.on(loginG2C.KEY, null, () => heard.push("login"));
    socket.pause();
    pushTime(1);
    pushNewDay();
    // Comes last and is heard first. The two held back, a record and a plain reply, share one
    // order at resume.
    push(new loginG2C());
    expect(heard).toEqual(["login"]);
    socket.resume();
    expect(heard).toEqual(["login", 1, "new day"]);
  });

  test("a record that comes before the catalogue waits for it", async () => {
    // Only the first look finds the catalogue missing, so the record has to be tried again by
    // itself.
    vi.spyOn(Client2GameMsgInit, "isReady", "get").mockReturnValueOnce(false);
    pushTime(1);
    expect(heard).toEqual([]);
    await clock.run(20);
    expect(heard).toEqual([1]);
  });
});

describe("a lost connection", () => {
  let answer: (isAdmitted: boolean) => void;

  beforeEach(() => {
    // Plays the game's login: the test settles it through `answer`, true for admitted. The next
    // attempt overwrites `answer`, so a late answer to an earlier one must be given before that.
    socket.relogin = () => {
      socket.sendServer(new loginC2L2D());
      return new Promise((resolve) => (answer = resolve));
    };
    for (const name of ["close", "lost"]) socket.on(name, null, () => heard.push(name));
    E.ins.on(EventName.VQ_RECONNECT_SUCCESS, null, () => heard.push("back"));
  });

  test("is opened again, and carries nothing but the login until the player is admitted", async () => {
    line().close();
    await clock.run(1100);
    line().open();
    // The line is open, but the player is not admitted yet, so anything but the login is refused.
    expect(socket.sendServer(new GetSvrTimeGS2C())).toBe(false);
    answer(true);
    // Arrives before the code that awaits the admission has gone on, and is still heard after
    // "back".
    pushTime(1);
    await clock.run(25_000);
    expect([heard, lines.length]).toEqual([["close", "back", 1], 2]);
    expect(line().sent).toStrictEqual([new loginC2L2D()]);
    expect(socket.sendServer(new GetSvrTimeGS2C())).toBe(true);
  });

  test("is tried less and less often, through silence too, and at last given up", () => {
    line().close();
    clock.tick(1100);
    line().close();
    // The first attempt came within 1100 ms, the second has not come after 1300: the waits grow.
    clock.tick(1300);
    expect(lines).toHaveLength(2);
    // The lines from here on neither open nor close, so the attempts have to time out by
    // themselves. 11 lines are the first connection and ten attempts.
    clock.tick(300_000);
    expect([heard, lines.length]).toEqual([["close", "close", "lost"], 11]);
    expect(socket.isReconnecting).toBe(false);
  });

  test("is won back at once when the network returns, however long it was away", async () => {
    pretendDevice({ online: false });
    // Registered before anything can fail, so that later tests do not find the device offline.
    onTestFinished(() => pretendDevice({}));
    line().close();
    // Twice the time that the test above allows until "lost"; offline, the socket does not give
    // up.
    clock.tick(600_000);
    expect([heard, socket.isReconnecting]).toEqual([["close"], true]);
    pretendDevice({ online: true });
    // Attempts made until now do not matter. From here hurry() has to open one line at once, and
    // none when called again on the regained connection.
    const before = lines.length;
    socket.hurry();
    clock.step(600_000); // the page was asleep, and its first frame covers that
    line().open();
    answer(true);
    await clock.run(100);
    expect([heard, lines.length - before]).toEqual([["close", "back"], 1]);
    socket.hurry();
    expect(lines.length - before).toBe(1);
  });

  test("is given up at a refusal, while the answer to an earlier attempt counts for nothing", async () => {
    line().close();
    await clock.run(1100);
    line().open();
    line().close();
    // Answers the attempt whose line has just closed. If it counted for the next one, "back" would
    // be heard.
    answer(true);
    await clock.run(2100);
    line().open();
    answer(false);
    await clock.run(60_000);
    // The refusal ends it: 60 seconds later there are still three lines, the first and two
    // attempts.
    expect([heard, lines.length]).toEqual([["close", "close", "lost"], 3]);
  });

  test.each([
    { what: "a request", request: () => socket.send(eCmdType.userCreate), noticedMs: 11_000 },
    { what: "nothing", request: () => {}, noticedMs: 38_000 },
    { what: "the probe of a return", request: () => socket.hurry(), noticedMs: 5000 },
  ])("is one that stays silent after $what was sent", ({ request, noticedMs }) => {
    request();
    // Brackets the moment: on an idle line nothing has happened after 37.5 seconds, and by 38.1
    // the client has hung up and is reconnecting.
    clock.tick(noticedMs - 500);
    expect(heard).toEqual([]);
    clock.tick(600);
    expect([heard, line().isClosed, socket.isReconnecting]).toEqual([["close"], true, true]);
  });

  test("is not one that answers the probe late, or whose page has been asleep", () => {
    clock.tick(31_000);
    expect(line().sent).toMatchObject([{ mType: eCmdType.heartbeat }]);
    // A single frame of ten minutes, as after sleep, must not count as ten minutes of silence.
    clock.step(600_000);
    clock.tick(4000);
    push(recordWith(changeG2C, { mType: eCmdType.heartbeat }));
    clock.tick(20_000);
    socket.hurry();
    clock.step(600_000);
    clock.tick(3000);
    push(recordWith(changeG2C, { mType: eCmdType.heartbeat }));
    // Runs past the 5 seconds that a probe is given: the late answer has ended the wait.
    clock.tick(10_000);
    expect(heard).toEqual([]);
  });

  test("is not one that was closed on purpose", () => {
    socket.close();
    line().close();
    clock.tick(60_000);
    // The two calls together raise one "close", and a minute later no new line has been opened.
    expect([heard, lines.length]).toEqual([["close"], 1]);
  });
});

test("under maintenance exactly one login carries the sign, and no secret is logged", () => {
  // The manager from beforeEach was made before the flag was stored, so this test makes its own.
  forgetSingletons();
  storage.setItem(USE_SIGN_KEY, "1");
  zvCfg.maintenanceKey = "secret key";
  gameSdk.Ins.sdk = { channelId: 7, login: (_, done) => done({ token: "secret" }), logout() {} };
  socket = GameSocketManager.ins;
  socket.connect("host", 1);
  line().open();
  // The first request uses up the stored flag, so the second goes out unsigned.
  for (let i = 0; i < 2; i++) socket.requestServerInfo((login) => socket.sendServer(login));
  const login = { channelID: 7, accName: '{"token":"secret"}', version: "1" };
  expect(line().sent).toEqual([
    { ...login, sign: "secret key" },
    { ...login, sign: "" },
  ]);
  expect(storage.getItem(USE_SIGN_KEY)).toBe("");
  // The word is part of both the token and the maintenance key, so one search covers the two.
  expect(JSON.stringify(vi.mocked(console.debug).mock.calls)).not.toContain("secret");
});

// An empty answer counts as a valid one without notices and raises the event. Text that is no
// JSON, or a failed request, leaves an empty list and raises nothing.
test.each([
  { ok: true, text: '[{"guid":"1"}]', notices: [{ guid: "1" }], isRaised: true },
  { ok: true, text: "", notices: [], isRaised: true },
  { ok: true, text: "<html>", notices: [], isRaised: false },
  { ok: false, text: "[]", notices: [], isRaised: false },
])("the notice service answers $text (ok: $ok)", async ({ ok, text, notices, isRaised }) => {
  http.transport = async () => ({ ok, text });
  LoginE.ins.on(CLOSENOTICE, null, () => heard.push(CLOSENOTICE));
  socket.testNotice();
  socket.requestNotice();
  await clock.run(100);
  // Two calls were made above; the test asks whether the event came, not how often.
  expect([globalThis.LoginNoticeData, heard.length > 0]).toEqual([notices, isRaised]);
});

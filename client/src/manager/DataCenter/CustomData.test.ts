/*
 * Runs the client's custom data against a test server and checks what is sent, what the server
 * stores and what survives a reload or a lost line. Most tests start a game, write through `DC`,
 * let a frame pass with `play()` and then compare both sides. The order matters: queued writes
 * leave only once the frame is played, while a deletion leaves at once.
 */
import { expect, onTestFinished, test, vi } from "vitest";
import { customDataOf, setCustomData } from "../../../../server/players";
import type { Player } from "../../../../server/Player";
import { freshStart, play, reloadPage, until } from "../../../../testing/bench";
import { heard } from "../../../../testing/heard";
import { recordWith } from "../../../../testing/records";
import { logIn, startGame } from "../../../../testing/startGame";
import { zvCfg } from "../../../cfg/zvCfg";
import { eCmdType } from "../../../message/commands";
import { CustomIndexEm } from "../../../message/enums";
import { ClientSetData, ClientSetDataC2GS } from "../../../message/game/ClientSetMsg";
import { EventName } from "../EventName";
import { DC, GSMIns } from ".";

const { VQRoguePos: FIRST, VQChatRed: SECOND } = CustomIndexEm;

const stored = (player: Player, index: number) =>
  JSON.parse(customDataOf(player).v1[index] || "{}");

/** The indexes that are sent from now on, each with its object. */
function watchSends(): [number, unknown][] {
  const sends: [number, unknown][] = [];
  // The real method is bound before the spy takes its place; looked up later, it would be the mock
  // calling itself.
  const send = GSMIns.sendServer.bind(GSMIns);
  vi.spyOn(GSMIns, "sendServer").mockImplementation((msg) => {
    if (msg instanceof ClientSetDataC2GS) sends.push([msg.index, JSON.parse(msg.v1)]);
    return send(msg);
  });
  // The array goes on filling after it is returned, so a test can look at it again after each
  // step.
  return sends;
}

test("the writes of a frame go out as one message an index, and are there after a reload", async () => {
  const { server } = await startGame();
  const sends = watchSends();
  DC.setCustomData(SECOND, "a", 1);
  DC.setCustomData(FIRST, "c", [3]);
  DC.setCustomData(SECOND, "b", 2);
  expect(sends).toEqual([]);
  await play();
  // The order is that of the first write to each index: SECOND was queued first, and its later key
  // `b` joins the same message.
  expect(sends).toEqual([
    [SECOND, { a: 1, b: 2 }],
    [FIRST, { c: [3] }],
  ]);

  reloadPage(server);
  // Empty before the login, so the value found after it can only have come from the server.
  expect(DC.getCustomData(FIRST, "c")).toBeUndefined();
  await logIn();
  expect(DC.getCustomData(FIRST, "c")).toEqual([3]);
});

test("a deletion sends at once in place of the waiting send, and spares a false value", async () => {
  await startGame();
  const sends = watchSends();
  DC.setCustomData(FIRST, "zero", 0);
  DC.setCustomData(FIRST, "one", 1);
  // `deleteCustomData` tests the value, not the presence of the key: 0 is falsy, so nothing is
  // removed or sent.
  expect(DC.deleteCustomData(FIRST, "zero")).toBe(false);
  expect(sends).toEqual([]);
  expect(DC.deleteCustomData(FIRST, "one")).toBe(true);
  expect(sends).toEqual([[FIRST, { zero: 0 }]]);
  await play();
  expect(sends).toHaveLength(1);
});

test("a copied account stores nothing, but still deletes", async () => {
  const { player } = await startGame({ prepare: (one) => setCustomData(one, FIRST, "old", 1) });
  zvCfg.copyOpen = true;
  // The switch is shared by all tests here and has to be put back even if this one fails.
  onTestFinished(() => void (zvCfg.copyOpen = false));
  DC.setCustomData(FIRST, "new", 1);
  expect(DC.deleteCustomData(FIRST, "old")).toBe(true);
  await play();
  expect(stored(player, FIRST)).toEqual({});
});

test("a write ahead of the server's data wipes none of it", async () => {
  const { server, player } = await startGame({
    prepare: (one) => setCustomData(one, FIRST, "old", 1),
  });
  reloadPage(server);
  // Both writes fall before the server's data is in. `sendCustomData` holds them back, and the
  // noted keys are later laid over what arrives, which is how `old` stays beside `early`.
  DC.setCustomData(FIRST, "early", 2);
  DC.setCustomData(SECOND, "beyond", 3);
  await logIn();
  expect(DC.customData[FIRST]).toEqual({ old: 1, early: 2 });
  expect([stored(player, FIRST), stored(player, SECOND)]).toEqual([
    { old: 1, early: 2 },
    { beyond: 3 },
  ]);
});

test.each(["cut", "silence"] as const)(
  "what was on its way at a %s of the line, or written after it, is sent again",
  async (loss) => {
    const { network, player } = await startGame({
      prepare: (one) => setCustomData(one, FIRST, "old", 1),
    });
    const back = heard(EventName.INIT_SELFSETOVER);
    DC.setCustomData(FIRST, "inFlight", 2);
    // The deletion sends the whole index at once, `inFlight` included, and the line fails before
    // that arrives. The deleted key is noted like a written one, so the resend removes `old`
    // again.
    DC.deleteCustomData(FIRST, "old");
    network[loss]();
    await play();
    DC.setCustomData(SECOND, "offline", 3);
    // Proves that the message was really lost; otherwise the final check would pass without any
    // resend.
    expect(stored(player, FIRST)).toEqual({ old: 1 });
    await until(() => back.length > 0);
    await play();
    expect([stored(player, FIRST), stored(player, SECOND)]).toEqual([
      { inFlight: 2 },
      { offline: 3 },
    ]);
    expect(DC.customData[FIRST]).toEqual({ inFlight: 2 });
  },
);

test("a value too long for the wire is taken back, and the other keys are still stored", async () => {
  const { player, errors } = await startGame({
    prepare: (one) => setCustomData(one, FIRST, "list", ["旧"]),
  });
  // The character takes three bytes in UTF-8, so 20,000 of them make 60,000 and reach the limit.
  // The push changes the stored array itself, so the old list can only be recovered from the text
  // last received. `list` has grown far more than `flag` and is taken back first.
  DC.getCustomData<string[]>(FIRST, "list")?.push("长".repeat(20_000));
  DC.setCustomData(FIRST, "list", DC.getCustomData(FIRST, "list"));
  DC.setCustomData(FIRST, "flag", true);
  await play();
  expect(stored(player, FIRST)).toEqual({ list: ["旧"], flag: true });
  expect(errors.splice(0)).toEqual([expect.stringContaining("list is not stored")]);
});

test("the server keeps its text when a cut one arrives", async () => {
  const { player } = await startGame({ prepare: (one) => setCustomData(one, FIRST, "old", 1) });
  // Sent past `sendCustomData`, which only produces whole JSON.
  GSMIns.sendServer(recordWith(ClientSetDataC2GS, { index: FIRST, v1: '{"old":1,"ne' }));
  await until("请求有误");
  expect(stored(player, FIRST)).toEqual({ old: 1 });
});

test("texts that hold no object count as empty, and later indexes stay", () => {
  freshStart();
  const changes = heard(EventName.VQ_CLIENT_DATA_CHANGED);
  DC.customData[9] = { kept: 1 };
  DC.onClientSetData({});
  expect(changes).toHaveLength(0);
  // Six texts replace indexes 0 to 5, and only the second holds an object. Index 9 lies beyond
  // them and is kept, and the whole record raises a single event.
  DC.onClientSetData(
    recordWith(ClientSetData, { v1: ["null", '{"a":1}', "undefined", "", "{cut", "5"] }),
  );
  expect(DC.customData.slice(0, 6)).toEqual([{}, { a: 1 }, {}, {}, {}, {}]);
  expect([DC.customData[9], changes.length]).toEqual([{ kept: 1 }, 1]);
});

test("a questionnaire is noted once", async () => {
  const { player } = await startGame();
  GSMIns.send(eCmdType.questionnaire, [1], []);
  // The client appends each granted answer without looking for duplicates, so the repeat must not
  // come back as granted.
  GSMIns.send(eCmdType.questionnaire, [1], []);
  await play();
  expect([DC.clientV2Data, customDataOf(player).v2]).toEqual([["[1]"], ["[1]"]]);
});

/*
 * Plays the drawing activities through a started game, from the request to the stock, the stored
 * data and the mails. Each game begins on a server day on which the wanted activity runs, with the
 * stock that its draws cost. A refusal comes back from `act` as its code, which the tests compare
 * as text. Spies on `player.chance` fix the luck, and moving the clock past the end shows what is
 * mailed or taken back. The last test needs no game and checks `ringToDraw` alone.
 */
import { beforeAll, expect, test, vi } from "vitest";
import { stockOf } from "../../../client/message/applyInventory";
import { ActivityDataKind } from "../../../client/message/enums";
import { ActivityMSG, GetActivityDataC2GS } from "../../../client/message/game/ActivityMsg";
import { OneMailBase } from "../../../client/message/game/MailMsg";
import { jackpotOf, ringToDraw } from "../../../client/src/module/VQActivityDraws/rules/boards";
import { Relic } from "../../../client/src/module/VQActivityDraws/rules";
import { VQActivity2Tbl } from "../../../client/src/tbl";
import { SECONDS_PER_DAY } from "../../../client/src/utils/calendar";
import { loadTables } from "../../../tables";
import { startGame } from "../../../testing/startGame";
import type { Player } from "../../Player";
import { deliverMails } from "../mails";
import { activitiesOf, runningOf } from "./Activity";
import { eventFinds } from "./drops";

const CARNIVAL = 3606001;
const TOWER = 3608101;
const CELLAR = 3609101;
const ROAD = 3610001;
const [OUTER, MIDDLE] = [3611101, 3611102];

/**
 * Looks the activity up anew on each call, so a test sees the present state. It holds only while
 * the activity runs: after the end there is nothing to find.
 */
const part = (player: Player, entry: number) =>
  runningOf(player).find(({ row }) => row.id === VQActivity2Tbl.getCfg(entry)!.activityId)!;
/** As the page asks: gives the refusal. */
const act = (player: Player, entry: number, text = "1", type = 1) =>
  player.server.act(
    player,
    ActivityMSG.with({ id: part(player, entry).id, activity2CfgId: entry, type, valStr: text }),
  );
/**
 * The spy still lets `send` do its work; it only notes the records, from which the mails'
 * `mailCfgId` are taken.
 */
const mailsIn = (player: Player, run: () => void) => {
  const sent = vi.spyOn(player, "send");
  run();
  return sent.mock.calls.flatMap(([record]) =>
    record instanceof OneMailBase ? [record.mailCfgId] : [],
  );
};

beforeAll(() => loadTables());

test("a board opens each card once, grows dearer, is dealt anew, and takes back what is left", async () => {
  const { player, server } = await startGame({ serverDay: 22, stock: { 131: 100 } });
  const next = () =>
    server.act(
      player,
      GetActivityDataC2GS.with({ type: ActivityDataKind.NextRound, id: part(player, CARNIVAL).id }),
    );
  for (let draw = 0; draw < 6; draw++) act(player, CARNIVAL);
  // Five draws at one and the sixth at two make 7, and 100 - 7 = 93.
  expect(stockOf(player.data, 131)).toBe(93); // the sixth costs two
  next();
  expect(part(player, CARNIVAL).data.numArr).toHaveLength(6); // not before it is empty
  act(player, CARNIVAL, "1", 3);
  // A set drops repeats, so 12 means that twelve different cards were opened.
  expect(new Set(part(player, CARNIVAL).data.numArr).size).toBe(12);
  expect(act(player, CARNIVAL)).toBe("3031");
  next();
  expect(part(player, CARNIVAL).data).toMatchObject({ numArr: [], allCount: 12 });
  // Opens the second board whole, which brings the cards drawn to 24, enough for the prize at 20.
  act(player, CARNIVAL, "1", 3);
  expect(act(player, 3606901)).toBeUndefined(); // the last prize, at 20 of 24
  expect(act(player, 3606901)).toBe("3018");

  // Seven days lead past the end of the run, where the tickets left are taken and a mail tells of
  // it.
  const mails = mailsIn(player, () => server.moveClock(7 * SECONDS_PER_DAY));
  expect([stockOf(player.data, 131), mails.includes(3603)]).toEqual([0, true]);
});

test("the tower keeps its top until the tenth draw, and gives it by the fiftieth", async () => {
  const { player, server } = await startGame({ serverDay: 29, stock: { 2625: 200 } });
  const tops = jackpotOf(1, 1).at(-1)!;
  const rounds: number[] = [];
  vi.spyOn(player.chance, "weighted").mockImplementation((rows) => rows[0]); // the highest open floor
  for (let draw = 1; draw <= 10; draw++) {
    act(player, TOWER);
    rounds.push(part(player, TOWER).data.allCount);
  }
  // Luck asks for the highest floor each time, yet nine draws leave the round at 0; only the tenth
  // may reach the top.
  expect(rounds).toEqual([0, 0, 0, 0, 0, 0, 0, 0, 0, 1]);
  vi.spyOn(player.chance, "weighted").mockImplementation((rows) => rows.at(-1)); // the lowest
  for (let tens = 0; tens < 5; tens++) act(player, TOWER, "10");
  // Now luck asks for the lowest floor, so in these fifty draws only the guarantee can end the
  // second round.
  expect(part(player, TOWER).data.allCount).toBe(2);
  expect(tops.bigPrize_sign).toBe(1);

  expect([act(player, TOWER, "1001", 2), act(player, TOWER, "1001", 2)]).toEqual([
    undefined,
    "3018",
  ]);
  expect(act(player, TOWER, "1003", 2)).toBe("3019");
  // The second round's reward was not taken.
  expect(mailsIn(player, () => server.moveClock(7 * SECONDS_PER_DAY))).toContain(3600);
});

test("the cellar opens its best chest late, and a layer leads to the next", async () => {
  const { player } = await startGame({ serverDay: 29, stock: { 215: 20 } });
  vi.spyOn(player.chance, "weighted").mockImplementation((rows) => rows.at(-1));
  act(player, CELLAR);
  act(player, CELLAR);
  // Row 1, then chests 2 and 1 in the order of opening. Luck took the last chest on offer, so
  // chest 3, the last of the four, was still held back.
  expect(part(player, CELLAR).data.numArr).toEqual([1, 2, 1]);
  expect(act(player, CELLAR, "3")).toBe("3014"); // two are left
  act(player, CELLAR, "2");
  expect(part(player, CELLAR).data).toMatchObject({ allCount: 1, numArr: [2] });
  // The first layer is emptied and pays; the second is only dealt, so its code is refused.
  expect([act(player, CELLAR, "10001", 2), act(player, CELLAR, "10002", 2)]).toEqual([
    undefined,
    "3019",
  ]);
});

test.each([0, 0.9999])(
  "whoever explores a festival through finds its keys, at a luck of %d",
  async (luck) => {
    const { player, server } = await startGame({ serverDay: 29 });
    vi.spyOn(player.chance, "random").mockReturnValue(luck);
    // One in 250 steps.
    const keysIn = (steps: number) =>
      eventFinds(player, steps).filter(([key]) => key === 215).length;
    // Luck 0 finds the key on the first step of each 250, luck 0.9999 on the last. Either way 250
    // steps bring one and the next 750 bring three.
    expect([keysIn(250), keysIn(750)]).toEqual([1, 3]);
    // When it is held again he begins anew, whatever has come on the last steps.
    keysIn(10);
    // Drops the counted steps with the rest of the held state. Had the ten steps above stayed, the
    // stretch would end after 240 more and both expected pairs would be the other way round.
    activitiesOf(player).held = [];
    server.moveClock(SECONDS_PER_DAY);
    expect([keysIn(240), keysIn(10)]).toEqual(luck ? [0, 1] : [1, 0]);
  },
);

test("a great gift that all five packs have earned is not lost at the end", async () => {
  const { player, server } = await startGame({ serverDay: 40 });
  const road = part(player, ROAD);
  // Sets the counts directly, in place of five purchases.
  for (const pack of road.entries.slice(0, 5)) road.set(pack, { count: 1 });
  act(player, ROAD + 101, "", 3);
  // Read after the request, so that the 3 below can only come from the mail.
  const held = stockOf(player.data, 202);
  server.moveClock(7 * SECONDS_PER_DAY);
  deliverMails(player, 3600);
  expect(stockOf(player.data, 202)).toBe(held + 3);
});

test("in the ruins a marked slab leads inwards for a while, and a cleared board to the next cycle", async () => {
  const { player, server } = await startGame({ serverDay: 36, stock: { 2626: 900 } });
  const numArr = () => part(player, OUTER).data.numArr;
  // This number marks the slab, which moves the player from the outer ring to the middle one.
  vi.spyOn(player.chance, "int").mockReturnValue(7);
  // The middle ring is still shut, as no marked slab has been found yet.
  expect(act(player, MIDDLE)).toBe("3024");
  act(player, OUTER);
  expect(numArr()[Relic.Ring]).toBe(1);
  // While the middle ring is open for its time, the outer one refuses; 1801 seconds later it takes
  // draws again.
  expect(act(player, OUTER)).toBe("3024");
  server.moveClock(1801);
  vi.spyOn(player.chance, "int").mockReturnValue(0);
  expect(act(player, OUTER)).toBeUndefined();

  // The bound keeps the loop from running forever if the cycle never moves on; the check after it
  // would then fail.
  for (let draw = 0; draw < 200 && numArr()[Relic.Cycle] === 1; draw++) {
    // A choice that is waiting is answered before the next draw.
    if (numArr()[Relic.Choice]) act(player, OUTER, "2", 2);
    // The entries of the rings follow one another, so the ring's number added to `OUTER` gives the
    // entry: ring 1 is `MIDDLE`.
    act(player, OUTER + numArr()[Relic.Ring]);
  }
  expect(part(player, OUTER).data).toMatchObject({ allCount: 36, numArr: [2, 0, 0, 0, 0, 0] });
  expect(act(player, OUTER, "1")).toBe("3024"); // a page that still shows the last cycle
});

// A timed ring is kept. Without the time, one draws on the first ring that is not done: with rings
// 0 and 1 done that is 2, and with none done it is 0, even from ring 1.
test.each([
  { ring: 1, isTimed: true, done: [false, false, false], is: 1 },
  { ring: 1, isTimed: false, done: [false, false, false], is: 0 },
  { ring: 1, isTimed: false, done: [true, false, false], is: 1 },
  { ring: 2, isTimed: false, done: [true, true, false], is: 2 },
  { ring: 0, isTimed: false, done: [true, false, false], is: 1 },
])(
  "from ring $ring, timed $isTimed, done $done one draws on $is",
  ({ ring, isTimed, done, is }) => {
    expect(ringToDraw(ring, isTimed, done)).toBe(is);
  },
);

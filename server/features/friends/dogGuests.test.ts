/*
 * Runs a server's clock through days and weeks and checks what has become of the players' dogs:
 * who visited, how often, and whether a dog is ill or dead. The first test marks its player as
 * seen every day, the second leaves two players away for a month, one with friends and one
 * without. The tables are loaded before either test sets up its players.
 */
import { expect, test } from "vitest";
import { eCmdType } from "../../../client/message/commands";
import { DogVisitEm } from "../../../client/message/enums";
import { isDead, isIll } from "../../../client/src/module/VQDogHouse/rules";
import { dayStart, SECONDS_PER_DAY } from "../../../client/src/utils/calendar";
import { loadTables } from "../../../tables";
import { freshStart } from "../../../testing/bench";
import { successorOf } from "../../../testing/server";
import { setUpPlayer } from "../development";
import { deedsOf, dogOf, noteVisit } from "../dog/visits";
import { noteSeen } from "./presence";

loadTables();

const GROWN = { sample: "seasoned", cLv: 13, chapter: 22 } as const;

test("friends praise and stroke a player's dog, and the bonded one feeds him, a few visits a day", () => {
  const { server } = freshStart();
  const player = setUpPlayer(server, { account: "阿满", ...GROWN, friends: 12 });
  server.act(player, eCmdType.piInit, [1]);
  // From one midnight to the next.
  server.moveClock(dayStart(server.now) + SECONDS_PER_DAY - server.now);
  // Taken after the clock has reached midnight, so that praise from the rest of the first day is
  // not counted.
  const { nuveNum } = player.data.vq_partner;
  const { Praised, Stroked, Fed } = DogVisitEm;
  const made = { [Praised]: 0, [Stroked]: 0, [Fed]: 0 };
  for (let day = 0; day < 7; day++) {
    // Without this the owner would count as missing after three days, and the visits would stop
    // while the meals went on.
    noteSeen(player);
    const begun = server.now;
    server.moveClock(SECONDS_PER_DAY);
    const today = deedsOf(player).visitors.filter(({ time }) => time > begun);
    // Two visits and one meal are the most that `dogGuests` sets for a day.
    expect(today.length).toBeLessThanOrEqual(3);
    for (const { type } of today) made[type]++;
  }
  expect(player.data.vq_partner.nuveNum - nuveNum).toBe(made[Praised]);
  // Both kinds must come at least twice among the 14 visits that a week can bring.
  expect(Math.min(made[Praised], made[Stroked])).toBeGreaterThan(1);
  expect(made[Fed]).toBeGreaterThanOrEqual(5);
});

test("who comes back after a month finds his dog well, the others' visits remembered", () => {
  const { server } = freshStart();
  const [player, alone, other] = ["阿满", "石敢", "小鱼"].map((account, at) =>
    setUpPlayer(server, { account, ...GROWN, friends: at === 0 ? 3 : 0 }),
  );
  for (const one of [player, alone]) server.act(one, eCmdType.piInit, [1]);
  noteVisit(player, other, DogVisitEm.Praised);
  noteSeen(player);
  const stopped = successorOf(server);
  stopped.moveClock(30 * SECONDS_PER_DAY);
  // Looked up anew, because it is the clock of `stopped` that has moved on.
  const [back, starved] = [player, alone].map((one) => stopped.findPlayer(one.username)!);
  const states = [back, starved].map((one) => {
    const dog = dogOf(one);
    return [isIll(dog, stopped.now), isDead(dog, stopped.now)];
  });
  expect(states).toEqual([
    [false, false],
    [true, true],
  ]);
  const { visitors } = deedsOf(back);
  expect(visitors.map(({ username }) => username)).toContain(other.username);
  expect(visitors.length).toBeLessThan(10);
  // Else his heart would rise by many levels at the login, each with its notice.
  expect(back.data.vq_partner.iNum).toBeLessThan(60);
});

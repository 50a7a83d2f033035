/*
 * Moves a test server's clock and compares isOnline and lastSeen at chosen moments. Residents are
 * held against their own timetables, the watch kept in a guild that has a player, and the ten
 * minutes after an act. For a player it is the time noted while he was connected that has to
 * outlive a restart. Each test makes its own server with freshStart and moves only that clock.
 */
import { expect, test } from "vitest";
import { eCmdType } from "../../../client/message/commands";
import { SECONDS_PER_HOUR } from "../../../client/src/utils/calendar";
import { timesDue } from "../../../client/src/module/VQGuildWonder/rules/carts";
import { loadTables } from "../../../tables";
import { freshStart } from "../../../testing/bench";
import { connectRival } from "../../../testing/commands";
import { successorOf } from "../../../testing/server";
import { allGuilds, foundGuild, joinGuild } from "../../guilds";
import { setUpPlayer } from "../development";
import { builderOf } from "../guildWonders/state";
import { isOnline, lastSeen } from "./presence";

loadTables();

test("at any hour somebody of each level is about, and three in a player's guild, who were last seen when they were", () => {
  const { server } = freshStart({ idleResidents: true });
  const guild = foundGuild(setUpPlayer(server, { account: "阿满" }), "点灯人");
  // One from each band of thirty that the loop below counts. Five are more than the watch of
  // three, so some may sleep; the founder is a player, and without one the residents of a guild
  // keep no watch.
  const mates = [3, 41, 70, 98, 149].map((at) => server.residents[at]);
  for (const mate of mates) joinGuild(mate, guild);
  const seenAt = new Map<unknown, number>();
  // 144 steps of 600 seconds make 86400, one day. The first day fills seenAt, and lastSeen is
  // compared on the second.
  const [step, aDay] = [600, 144];
  for (let steps = 0; steps < 2 * aDay; steps++) {
    const awake = server.residents.map(isOnline);
    const byLevel = [0, 30, 60, 90, 120].map((from) =>
      awake.slice(from, from + 30).filter(Boolean),
    );
    expect(Math.min(...byLevel.map(({ length }) => length))).toBeGreaterThan(0);
    expect(awake.filter(Boolean).length).toBeGreaterThanOrEqual(8);
    expect(mates.filter(isOnline).length).toBeGreaterThanOrEqual(3);
    for (const resident of server.residents) {
      if (isOnline(resident)) seenAt.set(resident, server.now);
      // Seen at 12:00 and gone at 12:10, he left at 12:10, one step after the last sighting. A
      // resident never sighted gives NaN, which no real time equals, so the test fails for him.
      const left = (seenAt.get(resident) ?? NaN) + step;
      if (steps >= aDay && !isOnline(resident)) expect(lastSeen(resident)).toBe(left);
    }
    server.moveClock(step);
  }
});

test("they come and go all through the hour", () => {
  const { server } = freshStart({ idleResidents: true });
  const changes = Array.from({ length: 6 }, () => {
    const before = server.residents.map(isOnline);
    server.moveClock(600);
    return server.residents.filter((one, at) => isOnline(one) !== before[at]).length;
  });
  expect(Math.min(...changes)).toBeGreaterThan(0);
});

test("a resident is about for ten minutes after what he does last at night", () => {
  const { server } = freshStart();
  const player = setUpPlayer(server, { account: "阿满" });
  const friend = server.residents.find((one) => !isOnline(one))!;
  const before = lastSeen(friend);
  server.act(friend, eCmdType.applyFriend, [], [player.username]);
  // The second act falls within the ten minutes of the first and has to start them anew: counted
  // from the first, he would have left at actedAt + 100.
  server.moveClock(500);
  server.act(friend, eCmdType.applyFriend, [], [player.username]);
  expect([isOnline(friend), lastSeen(friend)]).toEqual([true, server.now]);
  const actedAt = server.now;
  server.moveClock(601);
  expect([isOnline(friend), lastSeen(friend)]).toEqual([false, actedAt + 600]);
  expect(before).toBeLessThan(actedAt);
});

test("nobody in a guild gets up because the carts come home from its wonders, also after a night without players", () => {
  const { server } = freshStart();
  const { player } = connectRival(server, { account: "阿满", sample: "seasoned" });
  const guild = allGuilds(server)[1];
  joinGuild(player, guild);
  const comeHome = server.schedule["jobs"].get("guildWonderWork")!;
  server.moveClock(3 * SECONDS_PER_HOUR);
  comeHome.run(undefined);
  server.moveClock(6 * SECONDS_PER_HOUR);
  const seen = () => guild.members.map((one) => [builderOf(one).startTime, isOnline(one)]);
  const before = seen();
  comeHome.run(undefined);
  const after = seen();
  expect(after.map(([, isHere]) => isHere)).toEqual(before.map(([, isHere]) => isHere));
  // Some start time must have changed, or the job did nothing and the comparison above proves
  // nothing.
  expect(after).not.toEqual(before);
  player.connection = undefined;
  server.moveClock(14 * SECONDS_PER_HOUR);
  server.wake(player);
  const full = guild.members.filter((one) => timesDue(builderOf(one), server.now) > 0);
  expect(full).toEqual([]);
});

test("whoever was there as the server stopped was last seen then, and not as he came", () => {
  const { server } = freshStart({ idleResidents: true });
  const { player } = connectRival(server, { account: "阿满" });
  for (let minute = 0; minute < 10; minute++) server.moveClock(60);
  const seen = successorOf(server).findPlayer(player.username)!;
  // His arrival is at least 600 seconds ago by now, so a time noted only then would fail.
  expect(server.now - lastSeen(seen)).toBeLessThanOrEqual(60);
});

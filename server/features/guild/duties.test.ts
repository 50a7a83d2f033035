/*
 * Runs a player's guild for two days, notes the time, and runs it for two more. The residents
 * still there must then have signed in since, each at a moment of his own.
 */
import { expect, test } from "vitest";
import { SECONDS_PER_DAY } from "../../../client/src/utils/calendar";
import { freshStart } from "../../../testing/bench";
import { guildOf } from "../../guilds";
import { setUpPlayer } from "../development";
import { keepsHour } from "../friends/presence";
import { signsOf } from "./signIn";

test("whoever looks or not, each member signs in once a day, at an hour that he keeps", () => {
  const { server } = freshStart();
  const guild = guildOf(setUpPlayer(server, { account: "阿满", inGuild: true }))!;
  const before = guild.members.filter(({ isResident }) => isResident);
  server.moveClock(2 * SECONDS_PER_DAY);
  const since = server.now;
  server.moveClock(2 * SECONDS_PER_DAY);
  // Some have gone meanwhile.
  const members = before.filter((member) => guild.members.includes(member));
  const times = members.map((member) => signsOf(member).time);
  expect(members.length).toBeGreaterThan(5);
  expect(members.filter((member, at) => !keepsHour(member, times[at]))).toEqual([]);
  // Later than the noted time, so a sign-in left from the first two days does not pass.
  expect(times.filter((time) => time <= since)).toEqual([]);
  expect(new Set(times).size).toBe(members.length);
});

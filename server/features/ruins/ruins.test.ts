/*
 * Plays through the making and looting of ruins on a test server whose clock is moved by hand. The
 * tests look at the guild's events after populate, and tell whose ruin it is by xiezhuName. The
 * first sends an army and then changes guild membership; the other two count ruins over a day,
 * with idle residents.
 */
import { expect, test } from "vitest";
import { SECONDS_PER_DAY, SECONDS_PER_HOUR } from "../../../client/src/utils/calendar";
import { loadTables } from "../../../tables";
import { freshStart } from "../../../testing/bench";
import { connectRival } from "../../../testing/commands";
import { foundGuild, guildOf, joinGuild, leaveGuild } from "../../guilds";
import { setUpPlayer } from "../development";
import { requireTarget, sendArmy } from "../guildWorld/armies";
import { populate, removeEvent } from "../guildWorld/events";
import { explorerOf, worldOf } from "../guildWorld/state";
import { countLootable } from "./lootable";

loadTables();

test("while a member is away his team gathers, and residents mind the ruin or take a little", () => {
  const { server } = freshStart();
  server.moveClock(11 * SECONDS_PER_DAY + SECONDS_PER_HOUR);
  const player = setUpPlayer(server, {
    ...{ account: "阿满", sample: "seasoned", inGuild: true, cLv: 18 },
  });
  const guild = guildOf(player)!;
  populate(guild);
  const ruinsOf = (username: string) =>
    Object.values(worldOf(guild).events).filter(({ xiezhuName }) => xiezhuName === username);
  const [own] = ruinsOf(player.username);
  sendArmy(player, requireTarget(player, own.guid));
  server.moveClock(10 * SECONDS_PER_HOUR);
  const ruin = worldOf(guild).events[own.guid];
  // Residents may have minded the ruin or taken from it, so either trace will do.
  expect([ruin.isOver, ruin.byHelpName !== "" || ruin.yijilueduo.length > 0]).toEqual([true, true]);
  expect(explorerOf(player).reports[0]).toMatchObject({ isWin: true, eventGuid: own.guid });
  // The residents have ruins of their own, some of them ready.
  expect(countLootable(guild)).toBeGreaterThan(0);

  // Another guild's country has as many for him as he has not been at, and no new ones.
  populate(guild);
  // Counted before he leaves: the ruin he has been at is over and drops out, and the same number
  // must stand after his return.
  const left = ruinsOf(player.username).filter(({ isOver }) => !isOver).length;
  expect(left).toBeGreaterThan(0);
  leaveGuild(player);
  joinGuild(player, guild);
  populate(guild);
  expect(ruinsOf(player.username)).toHaveLength(left);
});

test("whoever comes after a day finds the ruins of all its hours, and a newcomer those of the last", () => {
  const { server } = freshStart({ idleResidents: true });
  server.moveClock(11 * SECONDS_PER_DAY + SECONDS_PER_HOUR);
  const player = setUpPlayer(server, {
    ...{ account: "阿满", sample: "seasoned", inGuild: true, cLv: 18 },
  });
  const guild = guildOf(player)!;
  const found = () => {
    populate(guild);
    const own = Object.values(worldOf(guild).events).filter(
      ({ xiezhuName }) => xiezhuName === player.username,
    );
    // Removing what was counted makes the next call count just the ruins added since.
    for (const { guid } of own) removeEvent(guild, guid);
    return own.length;
  };
  const first = found();
  server.moveClock(SECONDS_PER_DAY);
  // Three at the start, six after a whole day, and none from the last call, as no time has passed
  // since the one before.
  expect([first, found(), found()]).toEqual([3, 6, 0]);
});

test("in a full country whoever is there has his ruins, and nobody loses any", () => {
  const { server } = freshStart({ idleResidents: true });
  server.moveClock(11 * SECONDS_PER_DAY + SECONDS_PER_HOUR);
  const members = ["阿满", "石敢", "石来", "小鱼", "大树"].map(
    (account) => connectRival(server, { account, cLv: 18 }).player,
  );
  const guild = foundGuild(members[0], "点灯人");
  const found = () => {
    populate(guild);
    const { events } = worldOf(guild);
    const owners = Object.values(events).map(({ xiezhuName }) => xiezhuName);
    return members.map(({ username }) => owners.filter((owner) => owner === username).length);
  };
  for (const member of members.slice(0, 4)) joinGuild(member, guild);
  found();
  server.moveClock(SECONDS_PER_DAY);
  // The fifth is not in the guild yet, hence his 0.
  expect(found()).toEqual([6, 6, 6, 6, 0]);

  joinGuild(members[4], guild);
  // Joining alone brings him nothing: the four others still hold their 24.
  expect(found()).toEqual([6, 6, 6, 6, 0]);
  members[0].connection!.close();
  // With the first offline, three of his six make room for three of the fifth's, and the sum stays
  // 24.
  expect(found()).toEqual([3, 6, 6, 6, 3]);
  leaveGuild(members[1]);
  // The six of the one who left are gone, so the absent first is back at six beside the fifth's
  // three: 21 in all.
  expect(found()).toEqual([6, 0, 6, 6, 3]);
});

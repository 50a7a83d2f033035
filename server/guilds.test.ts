/*
 * Drives guild membership and the guild's log by direct calls, without requests from a client.
 * Each test starts a server of its own, changes state in a fixed order and reads it back.
 */
import { expect, test } from "vitest";
import { eUnionLog } from "../client/message/enums";
import { loadTables } from "../tables";
import { freshStart } from "../testing/bench";
import { setUpPlayer } from "./features/development";
import { logOf, readLog, writeLog } from "./features/guild/news";
import { foundGuild, joinGuild, mute, mutedUntil, quitGuild } from "./guilds";

loadTables();

test("who is muted stays so when he quits and comes back, and may speak in any other guild", () => {
  const { server } = freshStart({ idleResidents: true });
  const [leader, neighbour, member] = ["阿满", "柳青", "石敢"].map((account) =>
    setUpPlayer(server, { account, sample: "seasoned" }),
  );
  const [own, other] = [foundGuild(leader, "点灯人"), foundGuild(neighbour, "提灯人")];
  // The member is without a guild between calls, so each answer is about the guild just joined.
  // Quitting leaves `mutedIn` and `mutedUntil` as they are.
  const isMutedIn = (guild: typeof own) => {
    joinGuild(member, guild);
    const isMuted = mutedUntil(member) > server.now;
    quitGuild(member);
    return isMuted;
  };
  joinGuild(member, own);
  // He must still be a member here, since `mute` notes the guild that he is in.
  mute(member, server.now + 7200);
  quitGuild(member);
  expect([own, other, own].map(isMutedIn)).toEqual([true, false, true]);
  server.moveClock(7200);
  // The mute now ends at this very second, and the strict comparison counts it as over.
  expect(isMutedIn(own)).toBe(false);
});

test("what members do each day drives nobody's shared name out of the guild's log", () => {
  const { server } = freshStart({ idleResidents: true });
  const player = server.playerOf("阿满", 1);
  const guild = foundGuild(player, "点灯人");
  writeLog(guild, player, eUnionLog.sameName, "灯灯阿满", "阿满");
  for (let day = 0; day < 300; day++) writeLog(guild, player, eUnionLog.sign, `${day}`, 1);
  const { lines } = logOf(guild);
  const words = lines.map(({ str }) => str);
  expect([words.length, words[0], words.at(-1)]).toEqual([200, "灯灯阿满 阿满", "299 1"]);
});

test("whoever took the shared name is shown at his present level, with the names of that day", () => {
  const { server } = freshStart({ idleResidents: true });
  const player = server.playerOf("阿满", 1);
  const guild = foundGuild(player, "点灯人");
  writeLog(guild, player, eUnionLog.sameName, "灯灯阿满", "阿满");
  Object.assign(player.data, { cLv: 21, nickname: "满满" });
  const { cLv, str } = readLog(guild).at(-1)!;
  expect([cLv, str]).toEqual([21, "灯灯阿满 阿满"]);
});

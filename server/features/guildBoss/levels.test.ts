/*
 * Checks that a guild's boss keeps pace with the guild's level. The first test only reckons with
 * the rows of the boss table, while the other two start a server with idle residents, move its
 * clock into the boss's hours and build line-ups from three members of a guild. Between them they
 * cover what a day pays, how hard a blow lands and when the next boss takes over.
 */
import { expect, test } from "vitest";
import { VQGuildBossTbl } from "../../../client/src/tbl";
import { freshStart } from "../../../testing/bench";
import { allGuilds } from "../../guilds";
import { computeFight } from "../fights";
import { hoursOf, lairOf, land } from "./lair";
import { harmOf, lineupOf } from "./lineup";

/** They take turns by the guild's level, each with ways of his own. */
const BOSSES = 10;

function bossOfAGuild() {
  const { server } = freshStart({ idleResidents: true });
  server.moveClock(hoursOf(server)!.begin + 60 - server.now);
  const [guild] = allGuilds(server);
  return { guild, team: guild.members.slice(0, 3) };
}

/** What a guild that a beginner has founded does to him in a day. A week old, it has the second level. */
const deeds = (level: number) => 3_500_000 + 1_000_000 * level;

test("no level that a guild rises makes its boss pay less", () => {
  const days = VQGuildBossTbl.getAllCfg()
    .slice(1)
    .map(({ guildlevel, attribute, bossdamageloot, bosskilltime }) => {
      const falls = deeds(guildlevel) / attribute.HP;
      expect(falls, `level ${guildlevel}`).toBeGreaterThan(bosskilltime.at(-1)!);
      return bossdamageloot.flat().map(([, count]) => count * falls);
    });
  // The list compared here starts one row later, so days[at] is the level just before loot. Kinds
  // of loot that pay less than there stay in the filter and fail the test.
  for (const [at, loot] of days.slice(1).entries())
    expect(
      loot.filter((count, kind) => count < days[at][kind]),
      `level ${at + 3}`,
    ).toEqual([]);
});

test("a blow at a boss does as much when he comes again to a guild of a higher level", () => {
  const { guild, team } = bossOfAGuild();
  const harm = (id: number) => {
    // Both get the same huge health, so that the ratio does not hang on how much of it either
    // level gives him.
    const boss = { ...lairOf(guild).boss, id, curHp: 1e9, maxHp: 1e9 };
    return harmOf(computeFight(lineupOf(guild, team, boss), 5));
  };
  for (let id = 1; id <= BOSSES; id++)
    expect(harm(id + BOSSES) / harm(id), `boss ${id}`).toBeGreaterThan(0.85);
});

test("a guild that rises meets the boss who stands there until he has fallen", () => {
  const { guild, team } = bossOfAGuild();
  const met = () => lineupOf(guild, team).red;
  const before = met();
  guild.data.level++;
  expect(met()).toEqual(before);
  // A blow worth all the health he has left fells him, and only then does the raised level count.
  land(team[0], guild, lairOf(guild).boss.curHp);
  expect(lairOf(guild).boss.id).toBe(guild.data.level);
  expect(met()).not.toEqual(before);
});

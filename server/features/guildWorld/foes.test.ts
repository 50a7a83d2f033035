/*
 * Fights the foes of the guild world's tables with residents and sample players, and checks that
 * the power in the tables matches what it takes to beat them. Two tests call fightTogether
 * directly and need no map; the last goes the whole way from addEvent through sendArmy to the
 * report of the march. Each test starts a server of its own.
 */
import { expect, test } from "vitest";
import { slgMonsterType, unionSLGType } from "../../../client/message/enums";
import { VQGuildWorldExploreTbl, VQGuildWorldMonsterTbl } from "../../../client/src/tbl";
import { freshStart } from "../../../testing/bench";
import { foundGuild } from "../../guilds";
import { setUpPlayer } from "../development";
import { requireTarget, sendArmy } from "./armies";
import { fightTogether } from "./battles";
import { addEvent } from "./events";
import { explorerOf } from "./state";

test("whoever has the power that a foe on the guild's map asks for beats it; with half of it nobody does", () => {
  const { residents } = freshStart({ idleResidents: true }).server;
  const { goldenPig, sandworm } = slgMonsterType;
  const foes = [
    ...VQGuildWorldMonsterTbl.getAllCfg()
      .filter(({ type }) => type !== goldenPig && type !== sandworm)
      .map(({ power, monstergroup }) => ({ power, group: monstergroup })),
    ...VQGuildWorldExploreTbl.getAllCfg()
      .filter(({ power }) => power > 0)
      .map(({ power, monsterGroup }) => ({ power, group: monsterGroup })),
  ];
  /** Of the foes for whom there is somebody of that strength. */
  const wins = (share: number) => {
    const fights = foes.flatMap(({ power, group }) => {
      const one = residents.find(({ data }) => {
        // How close a resident comes to the wanted share of the foe's power: for a power of 1000
        // and a share of 0.5, one with 500 gives 1, and those between 475 and 525 will do.
        const strength = data.combatPower / power / share;
        return strength > 0.95 && strength < 1.05;
      });
      // An empty array drops out in flatMap, so a foe without a match counts neither as won nor as
      // lost. With no match at all the share would be 0 / 0, and NaN fails both expectations.
      return one ? Number(fightTogether([one], group).isWin) : [];
    });
    return fights.reduce((sum, win) => sum + win, 0) / fights.length;
  };
  expect(wins(1)).toBeGreaterThan(0.9);
  expect(wins(0.5)).toBeLessThan(0.1);
});

test("of a rally that is strong enough, everybody has a hand in the fight", () => {
  const { server } = freshStart({ idleResidents: true });
  const player = setUpPlayer(server, { account: "阿满", sample: "seasoned" });
  const { combatPower } = player.data;
  const able = server.residents.filter(({ data }) => data.combatPower > combatPower);
  const foe = VQGuildWorldMonsterTbl.getAllCfg()
    .filter(({ type, power }) => type === slgMonsterType.rally && power <= combatPower)
    .at(-1)!;
  // The player is the weakest of the three and stands in the middle, so he is the likeliest to be
  // left without a hit.
  const { isWin, damage } = fightTogether([able[0], player, able[1]], foe.monstergroup);
  expect([isWin, damage.filter((dealt) => dealt > 0).length]).toEqual([true, 3]);
});

test("a pat counts for as much with the golden pigs that come to a guild of a higher level", () => {
  const { server } = freshStart({ idleResidents: true });
  const player = setUpPlayer(server, { account: "阿满", sample: "seasoned" });
  const guild = foundGuild(player, "点灯人");
  const pigs = VQGuildWorldMonsterTbl.getAllCfg().filter(
    ({ type }) => type === slgMonsterType.goldenPig,
  );
  const [first, last] = [pigs[0], pigs.at(-1)!].map(({ id: cfgid }) => {
    const { guid } = addEvent(guild, { type: unionSLGType.monster, cfgid, spots: 2 })!;
    sendArmy(player, requireTarget(player, guid));
    server.moveClock(4000);
    return explorerOf(player).reports.at(-1)!.damages[0];
  });
  expect(last / first).toBeGreaterThan(0.8);
});

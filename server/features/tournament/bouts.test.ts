/*
 * Checks the matches that fightMatch plays from a stored week: how earlier wins weaken a fighter,
 * whether each duel leaves its own replay, and in what order the entrants are called up. The first
 * two tests write the entrants by hand, while the last has them drawn.
 */
import { expect, test } from "vitest";
import { ActorType, FightRecordType } from "../../../client/message/enums";
import { fromJson } from "../../../client/message/json";
import { cTournamentFightDetail, cTournamentUser } from "../../../client/message/vq/tournamentData";
import { freshStart } from "../../../testing/bench";
import { setUpPlayer } from "../development";
import { findFightRecord } from "../fights";
import { fightMatch } from "./bouts";
import { drawSides, storedWeek } from "./week";

test("who has won some duels strikes less hard in the next", () => {
  const { server } = freshStart();
  const player = setUpPlayer(server, { account: "阿满", sample: "seasoned" });
  const [blueList, redList] = [player, server.residents[0]].map(({ username, data }) => [
    Object.assign(new cTournamentUser(), { username, combatPower: data.combatPower }),
  ]);
  const week = storedWeek(server);
  week.entrants[3] = { blueList, redList };

  /** Of his hero, after so many wins. */
  const attackAfter = (wins: number) => {
    // His entry after earlier bouts, with the wins in second place. Without wins no bout is stored
    // at all, so that the match starts fresh.
    const state = { [player.username]: [1 + Number(wins > 0), wins, 0] };
    week.bouts[3] = wins > 0 ? [Object.assign(new cTournamentFightDetail(), { state })] : [];
    // The fourth entry of a duel is the guid of its replay, from which the hero's attack is read
    // as he entered the fight.
    const guid = fightMatch(server, week, 3)!.userfight[0][3];
    const { blueUnits } = fromJson(findFightRecord(server, FightRecordType.GongFu, guid));
    const hero = blueUnits[0].find((unit) => unit?.type === ActorType.Hero);
    return hero && "props" in hero ? (hero.props as Record<string, number>).ATK : 0;
  };
  // Each win costs 8 percent, so two leave 0.84 of the attack.
  expect(attackAfter(2) / attackAfter(0)).toBeCloseTo(1 - 2 * 0.08, 2);
});

test("two players who fight in one match can both watch their duel again", () => {
  const { server } = freshStart();
  const friends = ["阿满", "小鱼"].map((account) =>
    setUpPlayer(server, { account, sample: "seasoned" }),
  );
  const [blueList, redList] = [friends, server.residents.slice(0, 2)].map((side) =>
    side.map(({ username, data: { combatPower } }) =>
      Object.assign(new cTournamentUser(), { username, combatPower }),
    ),
  );
  const week = storedWeek(server);
  week.entrants[3] = { blueList, redList };
  const replays = fightMatch(server, week, 3)!.userfight.map(([, , , guid]) => guid);
  // Two duels must give two different guids, or one replay would stand for both.
  expect([replays.includes(""), new Set(replays).size]).toEqual([false, 2]);
});

test("whole groups meet, and all of them once before anybody fights again", () => {
  const { server } = freshStart();
  setUpPlayer(server, { account: "阿满", sample: "seasoned", cLv: 15 });
  const week = storedWeek(server);
  Object.assign(week, drawSides(server, server.now));
  const { blueList, redList } = week.entrants[1];
  const pairs: string[][] = [];
  // Matches are played until there are as many duels as blue entrants.
  while (pairs.length < blueList.length)
    pairs.push(...fightMatch(server, week, 1)!.userfight.map(([blue, red]) => [blue, red]));
  const everybody = [...blueList, ...redList].map(({ username }) => username);
  // Both sorted lists agree only if everybody appears exactly once: a second duel for one entrant
  // would push another out.
  expect(pairs.flat().toSorted()).toEqual(everybody.toSorted());
});

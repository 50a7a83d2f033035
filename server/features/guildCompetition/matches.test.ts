/*
 * Checks that between two candidates of equal power the choice falls on the one not met in the
 * week before.
 */
import { expect, test } from "vitest";
import { SECONDS_PER_WEEK } from "../../../client/src/utils/calendar";
import { freshStart } from "../../../testing/bench";
import { foundGuild, guildOf } from "../../guilds";
import { opponentOf } from "./matches";
import { weekOf } from "./week";

test("of equals a guild meets the one that it has not met last week", () => {
  const { server } = freshStart({ idleResidents: true });
  const leaders = server.residents.filter((one) => !guildOf(one)).slice(-3);
  const [own, met, other] = leaders.map((one) => foundGuild(one, `${one.data.nickname}的团`));
  const opponent = () => {
    const week = weekOf(server);
    for (const { data } of leaders) data.combatPower = 10 ** 6;
    return opponentOf(week, own, [met, other]);
  };
  // With no earlier meeting the strains tie, and the stable sort keeps the first candidate.
  expect(opponent()).toBe(met);
  const scores = { firstScore: 0, secondScore: 0 };
  weekOf(server).matches.push({ day: 1, first: own.id, second: met.id, ...scores, bouts: [] });
  // The next weekOf call turns the week and keeps this pairing as last week's.
  server.moveClock(SECONDS_PER_WEEK);
  expect(opponent()).toBe(other);
});

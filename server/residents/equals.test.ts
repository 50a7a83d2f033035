/*
 * Checks `equalsOf` against the powers of a fresh server's residents: those within the band,
 * nobody when all are too strong, and the ten strongest when all are too weak.
 */
import { expect, test } from "vitest";
import { loadTables } from "../../tables";
import { freshStart } from "../../testing/bench";
import { setUpPlayer } from "../features/development";
import { equalsOf } from "./equals";

loadTables();

test.each([
  { share: 0.5, who: "his equals" },
  { share: 0.001, who: "nobody" },
  { share: 9, who: "the ten strongest" },
])("whoever has $share of the strongest one's power is tried by $who", ({ share, who }) => {
  const { server } = freshStart();
  const player = setUpPlayer(server, { account: "阿满" });
  const powers = server.residents.map(({ data }) => data.combatPower).toSorted((a, b) => b - a);
  // At 9 times the strongest, every resident has at most a ninth of his power, far below 0.8, so
  // the fallback is reached.
  const own = (player.data.combatPower = powers[0] * share);
  const expected = {
    "his equals": powers.filter((power) => power >= own * 0.8 && power <= own * 1.2),
    nobody: [],
    "the ten strongest": powers.slice(0, 10),
  }[who];
  const found = equalsOf(player, server.residents, [0.8, 1.2]).map(({ data }) => data.combatPower);
  expect(found.toSorted((a, b) => b - a)).toEqual(expected);
});

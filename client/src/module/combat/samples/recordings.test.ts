/*
 * Guards the determinism of the simulation. Each recorded fight is played again and compared with
 * its stored turns. A second check plays the same camps and seeds in a new arena and in one that
 * has already been used, and expects the same text of records. The tables are loaded before
 * either, as skills and monsters come from them.
 */
import { beforeAll, expect, test } from "vitest";
import { loadTables } from "../../../../../tables";
import type { ActorInitParams } from "../../../../message/fight/actorParams";
import { Arena, IDAllocator, simulateToEndWithAutoInputs } from "../logic";
import { createCombatOf } from "../world";
import { compareWithRecording, RECORDED_FIGHTS } from "./recordings";
import { rareThings, setUp } from "./referenceFights";
import { BLUE_TEAM, makeSampleTeam, RED_TEAM } from "./sampleTeams";

beforeAll(loadTables);

test.each(Object.keys(RECORDED_FIGHTS))(
  "the fight %s comes out record for record",
  async (name) => {
    compareWithRecording(name, (await import(`./recorded/${name}.fight.json`)).default);
  },
);

test("neither an earlier fight in the arena nor the order of the records' keys changes a fight", () => {
  const ids = new IDAllocator();
  const camps = [RED_TEAM, BLUE_TEAM].map((team) => makeSampleTeam(ids, team));
  const play = (arena: Arena, [red, blue]: ActorInitParams[][], seed: number) =>
    simulateToEndWithAutoInputs(arena, createCombatOf(red, blue, seed));
  // The reviver works from the innermost value outwards and rebuilds each plain object with its
  // keys reversed, so `{uid, pos}` becomes `{pos, uid}`. Arrays keep their order, because the
  // order of the fighters does matter.
  const mirrored = JSON.parse(JSON.stringify(camps), (_name, value) =>
    value?.constructor === Object ? Object.fromEntries(Object.entries(value).reverse()) : value,
  );
  const used = new Arena();
  for (let seed = 1; seed <= 3; seed++) {
    const fresh = JSON.stringify(play(new Arena(), camps, seed));
    // A different fight fills the arena first, so that anything it left behind after `clear` would
    // show in the next one.
    simulateToEndWithAutoInputs(used, setUp(rareThings(), seed));
    used.clear();
    expect(JSON.stringify(play(used, mirrored, seed))).toBe(fresh);
    used.clear();
  }
});

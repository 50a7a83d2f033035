/*
 * Checks against the loaded tables that one pet meets all three outcomes, depending on the
 * monster.
 */
import { expect, test } from "vitest";
import { loadTables } from "../../../../tables";
import { PetAndMonsterRestrainEm } from "../../VQDefines";
import { getPetAndMonsterRestrainState } from "./restraint";

const { None, PetRestrainMonster, MonsterRestrainPet } = PetAndMonsterRestrainEm;

test.each([
  { monster: 103, gives: PetRestrainMonster },
  { monster: 105, gives: MonsterRestrainPet },
  { monster: 101, gives: None },
  { monster: 0, gives: None },
])("a beast among the pets against monster $monster", ({ monster, gives }) => {
  // The lookups read these tables, so they must be filled before the call.
  loadTables();
  expect(getPetAndMonsterRestrainState(10301, monster)).toBe(gives);
});

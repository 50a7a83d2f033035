/** Everything that the designers have written is fought with. */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from "vitest";
import { loadTables } from "../../../../../tables";
import { VQBuffTbl, VQMonsterGroupTbl, VQNPCPartnerTbl, VQPetTbl, VQSkillTbl } from "../../../tbl";
import * as L from "../logic";
import { createCombatOf, makeMonstersInitParamsFromGroup } from "../world";
import { atLevel, ENERGY, standardProps } from "./fighters";
import { pets, setUp } from "./referenceFights";
import { BLUE_TEAM, makeSampleTeam } from "./sampleTeams";

/**
 * At four a fight, each camp gives up its last two pets to the bearers and keeps four.
 */
const SKILLS_A_FIGHT = 4;

/**
 * Shared by the fights of this file. `fight` clears it at its start, so records of an earlier
 * fight must not be used after that, and `fight` hands out only skill ids.
 */
const arena = new L.Arena();

vi.setConfig({ testTimeout: 600_000 }); // a thousand fights, on a busy machine
beforeAll(loadTables);
// The simulation reports a row that is missing, and goes on.
beforeEach(() => void vi.spyOn(console, "error"));
// The spy is set anew before each test, so an error logged during one fails that test and no
// other.
afterEach(() => {
  expect(console.error).not.toHaveBeenCalled();
  vi.restoreAllMocks();
});

/** Fights to the end, and checks that the records alone tell who stands, in whole numbers. */
function fight(combat: L.Combat, what: string): Set<number> {
  arena.clear();
  const skills = new Set<number>();
  // Follows life by the records alone, from the state before the first turn. At the end it is held
  // against the units themselves, which shows whether a record is lacking or wrong.
  const standing = new Map(combat.units.map(({ id, power }) => [id, power.hp > 0]));
  for (const { actions } of L.simulateToEndWithAutoInputs(arena, combat)) {
    for (const action of actions) {
      if (action.type === L.TurnActionType.Cast) skills.add(action.skill);
      for (const effect of action.effects) {
        for (const value of Object.values(effect)) {
          // Nested objects are passed over. Each other value must be a whole number, so a
          // fraction, NaN, a string or undefined ends the test with the effect printed.
          if (typeof value !== "object" && !Number.isSafeInteger(value))
            throw new Error(`${what}: ${JSON.stringify(effect)}`);
        }
        // A later record overrides an earlier one: with -35 the unit is down, and with 500 after
        // that it stands again. Exactly 0 counts as down.
        if ("unclampedHP" in effect) standing.set(effect.targetUID, effect.unclampedHP > 0);
        // A summoned unit was not there when the map was made, so it gets its entry here.
        if (effect.type === L.TurnEffectType.Summon) standing.set(effect.targetUID, true);
      }
    }
  }
  // A unit without an entry also counts as odd, since undefined equals neither true nor false.
  const odd = combat.units.find(
    ({ id, power }) => standing.get(id) !== power.hp > 0 || power.hp > power.hpMax,
  );
  if (odd || combat.actionStack.length > 0 || !L.isCombatOver(combat))
    throw new Error(`${what} ended in disorder`);
  return skills;
}

/** Heroes bear the skills, in the last places of the camps in turn. Answers those never cast. */
function fightWith(rows: VQSkillTbl[]): VQSkillTbl[] {
  const lineUps = pets();
  rows.forEach(({ id, skillType }, at) => {
    const isBig = skillType === L.SkillType.BigSkill;
    // The levels 1 to 7 are spread over the skills by id: 1001 leaves a remainder of 0 and gets
    // level 1, 1002 gets level 2.
    const skills = atLevel(1 + (id % 7), id);
    // Four rows go to red 5, blue 5, red 4 and blue 4, in this order. The life of 90000 replaces
    // the standard 21120, so that the bearers last long enough to get their turn. A big skill goes
    // to the soul, and its hero is left with the plain attack 1001.
    (at % 2 ? lineUps.blue : lineUps.red)[5 - Math.floor(at / 2)] = {
      props: { ...standardProps("hero", 60), HP: 90000, ...ENERGY },
      skills: [...(isBig ? [] : skills), ...atLevel(1, 1001)],
      bigSkills: isBig ? skills : [],
    };
  });
  // The first row's id is the seed, so a failing fight comes out the same when it is run again.
  const cast = fight(setUp(lineUps, rows[0].id), `skills ${rows.map(({ id }) => id)}`);
  return rows.filter(({ id }) => !cast.has(id));
}

test("every skill is cast in a whole fight", () => {
  const rows = VQSkillTbl.getAllCfg();
  const neverCast: VQSkillTbl[] = [];
  for (let at = 0; at < rows.length; at += SKILLS_A_FIGHT) {
    // One that has not had its turn gets a fight of its own, on both sides.
    for (const row of fightWith(rows.slice(at, at + SKILLS_A_FIGHT)))
      neverCast.push(...fightWith([row, row]));
  }
  // Comparing ids instead of a count makes a failure name the skills. One that fails in its own
  // fight as well appears twice, once for each side.
  expect(neverCast.map(({ id }) => id)).toEqual([]);
});

test("every buff can be borne", () => {
  for (const { id } of VQBuffTbl.getAllCfg()) {
    const combat = setUp(pets(), id);
    // Red holds the indices 0 to 5 and blue 6 to 11, so one bearer is red's first guard and the
    // other blue's striker at position 1.
    combat.units[0].blessing = combat.units[7].blessing = id;
    fight(combat, `buff ${id}`);
  }
});

function blueOf(ids: L.IDAllocator, level: number) {
  // Only records with `props` get the attributes of the wanted level. The partner and the ghost
  // have none and pass through unchanged, as do the pets' own ids and the hero's skills.
  return makeSampleTeam(ids, BLUE_TEAM).map((record) =>
    "props" in record ? { ...record, props: standardProps("hero", level) } : record,
  );
}

// Thousands of groups are made of the same two hundred monsters.
test("every group stands, and every monster fights at each level that its skills have", () => {
  const fought = new Set<string>();
  for (const { group_id, monsterLevel } of VQMonsterGroupTbl.getAllCfg()) {
    const ids = new L.IDAllocator();
    const red = makeMonstersInitParamsFromGroup(ids, group_id);
    // Made without an opponent and never played: it shows that the group has units, each with a
    // whole, positive life. The fight further down builds a new combat from the same `red`.
    const { units } = createCombatOf(red, [], group_id);
    if (
      units.length === 0 ||
      !units.every(({ power }) => power.hp > 0 && Number.isSafeInteger(power.hp))
    )
      throw new Error(`group ${group_id} does not stand`);
    const before = fought.size;
    red.forEach(({ cfgID, extraAttID, uniqueAttID }, at) => {
      // Pairs parameters and units by index, so `createCombatOf` must keep red's order. The level
      // is that of the unit's first skill.
      fought.add(`${cfgID} at ${units[at].caster.skills[0].level}`);
      fought.add(`extra ${extraAttID}`).add(`unique ${uniqueAttID}`);
    });
    // A group is fought only if it brought a new key, be it a monster at a new level or a new set
    // of extra or unique attributes. The others have merely been checked for standing.
    if (fought.size > before)
      fight(createCombatOf(red, blueOf(ids, monsterLevel), group_id), `group ${group_id}`);
  }
});

test("every pet and partner fights", () => {
  // The uid is set by hand and has to stay clear of those that the new allocator gives to blue.
  const place = { uid: 99, pos: L.Positions.Pos1 };
  for (const { id: cfgID } of VQPetTbl.getAllCfg()) {
    const pet = {
      ...place,
      type: L.ActorType.Pet as const,
      cfgID,
      level: 60,
      skills: [],
      props: standardProps("guard", 60),
    };
    fight(createCombatOf([pet], blueOf(new L.IDAllocator(), 25), cfgID), `pet ${cfgID}`);
  }
  // Blue gets a third of the partner's level, which need not be whole. `standardProps` truncates
  // afterwards: level 50 gives 16.67, and from it an attack of 428 and a speed of 116.
  for (const { id: cfgID, lv } of VQNPCPartnerTbl.getAllCfg()) {
    fight(
      createCombatOf(
        [{ ...place, type: L.ActorType.NPC, cfgID }],
        blueOf(new L.IDAllocator(), lv / 3),
        cfgID,
      ),
      `partner ${cfgID}`,
    );
  }
});

/** Init parameter records become the units of a combat. */
import type {
  ActorInitParams,
  GhostInitParams,
  HeroInitParams,
  MonsterInitParams,
  NPCInitParams,
  PartnerInitParams,
  PetInitParams,
} from "../../../../message/fight/actorParams";
import { VQMonsterTbl, VQNPCPartnerTbl, VQPetTbl } from "../../../tbl";
import {
  ActorType,
  Camps,
  type CasterComp,
  type Combat,
  createCaster,
  createCombat,
  createUnit,
  getNoLevelSkills,
  IDAllocator,
  type SkillEntry,
  SkillType,
  type StatsComp,
  StatType,
  type Unit,
  UnitFlags,
  UnitType,
} from "../logic";
import { createCombatConfigSource } from "./configSource";
import { getReachedTalents } from "./petTalents";
import {
  createActorPower,
  createHeroStats,
  createStatsFromCFG,
  getMonsterProps,
  modStats,
  monsterSkillLevel,
} from "./stats";

/**
 * A record's `health` counts in ten-thousandths of the maximum, so 5000 is half.
 */
const FULL_HEALTH = 10_000;

/**
 * For skills that a pet has from its talents alone; its own skills take its grade.
 */
const TALENT_SKILL_LEVEL = 1;

/** What the builders decide of a unit; id and place are the record's. */
interface Make {
  /**
   * Kept as given, not copied, by the code here: whoever needs stats apart from another unit's
   * must pass a clone.
   */
  stats: StatsComp;
  caster: CasterComp;
  flags: UnitFlags;
  type?: UnitType;
  tags?: readonly number[] | null;
}

/** A combat with both camps standing, ready for its first turn. */
export function createCombatOf(
  red: readonly ActorInitParams[],
  blue: readonly ActorInitParams[],
  seed: number,
): Combat {
  // The combat's own allocator starts from the highest uid of the records, so that units made
  // later do not take an id in use. The 0 covers two empty camps, where `Math.max` would answer
  // -Infinity.
  const lastID = Math.max(0, ...[...red, ...blue].map(({ uid }) => uid));
  const combat = createCombat(new IDAllocator(lastID), seed, createCombatConfigSource());
  createUnits(combat, Camps.Red, red);
  createUnits(combat, Camps.Blue, blue);
  // Wounds come last, because they need the `hpMax` of finished units. A record without `health`
  // keeps its full life. A soul is never hit by this, as its id is the negative of its hero's.
  for (const { uid, health } of [...red, ...blue]) {
    if (health === undefined) continue;
    const power = combat.units.find(({ id }) => id === uid)?.power;
    // Rounded up, so that a sliver of life is not lost: with `hpMax` 1485 and `health` 1 the
    // quotient is 0.1485 and the unit has 1 hp. Only a `health` of 0 gives 0.
    if (power) power.hp = Math.ceil((power.hpMax * health) / FULL_HEALTH);
  }
  return combat;
}

/** Dog and ghost belong to the hero of their team, who comes before them; without one they stay at home. */
export function createUnits(combat: Combat, camp: Camps, units: readonly ActorInitParams[]): void {
  // New for each call, so a ghost or partner finds heroes of its own camp only.
  const heroes = new Map<number, Unit>();
  for (const record of units) {
    // A missing team counts as 0, the same default as in `place`. Both must agree, or a ghost
    // without a team would miss its hero.
    const hero = heroes.get(record.team ?? 0);
    switch (record.type) {
      case ActorType.Hero: {
        const unit = createHeroUnit(combat, camp, record);
        // The soul is made right after its hero and so stands next to him in the order of units.
        createHeroSoul(combat, unit, record);
        heroes.set(unit.team, unit);
        break;
      }
      case ActorType.Pet:
        createPetUnit(combat, camp, record);
        break;
      case ActorType.Monster:
      case ActorType.GuildBoss:
        createMonsterUnit(combat, camp, record);
        break;
      case ActorType.NPC:
        createNPCUnit(combat, camp, record);
        break;
      case ActorType.Ghost:
        if (hero) createGhostUnit(combat, camp, record, hero);
        break;
      case ActorType.Partner:
        if (hero) createPartnerUnit(combat, camp, record, hero);
    }
  }
}

/**
 * A skill that the config source does not know is not a big one, so it goes to the hero and not to
 * his soul.
 */
export function filterBigSkills(combat: Combat, skill: SkillEntry): boolean {
  return combat.configSource.getSkillConfig(skill.id)?.skillType === SkillType.BigSkill;
}

export function createHeroUnit(combat: Combat, camp: Camps, record: HeroInitParams): Unit {
  // `devStatsMod` is applied after the defaults are filled in, so its changes work on the finished
  // stats.
  const stats = modStats(
    createHeroStats(combat, record.props).fillDefaults(),
    record.devStatsMod ?? [],
  );
  // The complement of the filter in `createHeroSoul`: a skill of `record.skills` belongs either to
  // the hero or to his soul. Change both together, or a skill is held twice or by nobody.
  // `devSkills` are added without this split.
  const skills = record.skills.filter((skill) => !filterBigSkills(combat, skill));
  const caster = createCaster(combat, [...skills, ...getNoLevelSkills(record.devSkills ?? [])]);
  const hero = place(combat, camp, record, {
    stats,
    caster,
    flags: UnitFlags.Hero | UnitFlags.Player,
  });
  hero.blessing = record.blessing ?? 0;
  return hero;
}

/** It has the hero's very stats, but a power of its own: so it stays when he falls. */
export function createHeroSoul(combat: Combat, hero: Unit, record: HeroInitParams): Unit {
  const caster = createCaster(
    combat,
    record.skills.filter((skill) => filterBigSkills(combat, skill)),
  );
  // The hero's uid with its sign turned: hero 2 has soul -2. Allocated uids are positive, so the
  // two cannot clash, and the absolute value leads back to the hero.
  const flags = UnitFlags.Soul | UnitFlags.NotAliveNotDead;
  return place(
    combat,
    hero.camp,
    { ...record, uid: -hero.id },
    { stats: hero.stats, caster, flags, type: hero.type },
  );
}

/**
 * The stats are a clone taken at creation, so later changes to the hero's do not reach the ghost.
 */
export function createGhostUnit(
  combat: Combat,
  camp: Camps,
  record: GhostInitParams,
  hero: Unit,
): Unit {
  const flags = UnitFlags.Ghost | UnitFlags.Player | UnitFlags.NotAliveNotDead;
  return place(combat, camp, record, {
    stats: hero.stats.clone(),
    caster: createCaster(combat, record.skills),
    flags,
  });
}

export function createPartnerUnit(
  combat: Combat,
  camp: Camps,
  record: PartnerInitParams,
  hero: Unit,
): Unit {
  // Starts from a copy of the hero's stats; attack, speed and life of the record replace the
  // hero's when they are not 0. This must be done before `place`, which makes the power from the
  // stats.
  const stats = hero.stats.clone();
  if (record.atk) stats.set(StatType.ATK, record.atk);
  if (record.speed) stats.set(StatType.SPEED, record.speed);
  if (record.hp) stats.set(StatType.HP, record.hp);
  return place(combat, camp, record, {
    stats,
    caster: createCaster(combat, record.skills),
    flags: UnitFlags.NotAliveNotDead,
  });
}

export function createNPCUnit(
  combat: Combat,
  camp: Camps,
  record: NPCInitParams,
): Unit | undefined {
  const row = VQNPCPartnerTbl.getCfg(record.cfgID);
  // A missing row is logged and the unit left out, while the rest of the camp still takes its
  // places.
  if (!row) return reportMissing("VQNpcPartner", record.cfgID);
  // The normal attack is handed over apart from the other skills, so that the caster knows it as
  // such.
  const caster = createCaster(combat, getNoLevelSkills(row.skills), row.natkSkillID);
  return place(combat, camp, record, {
    stats: createStatsFromCFG(row.prop),
    caster,
    flags: UnitFlags.NPC,
  });
}

/** The skills of its row have the pet's grade as their level, also when a talent teaches them again. */
export function createPetUnit(
  combat: Combat,
  camp: Camps,
  record: PetInitParams,
): Unit | undefined {
  const row = VQPetTbl.getCfg(record.cfgID);
  if (!row) return reportMissing("VQPet", record.cfgID);
  // Talents may teach nothing; those add no ids.
  const ofTalents = getReachedTalents(record.petTalentData).flatMap(
    (talent) => talent.skill_passive_id ?? [],
  );
  const own = [...row.getSkills(), ...row.getPassiveSkills()];
  const grade = row.getRealQuatily();
  // The set drops repeats and the filter drops empty slots, which hold 0. For a pet of grade 5, a
  // skill found both in its row and in a talent appears once at level 5, and one from a talent
  // alone at level 1.
  const skills = [...new Set([...own, ...ofTalents])]
    .filter((id) => id > 0)
    .map((id) => ({ id, lv: own.includes(id) ? grade : TALENT_SKILL_LEVEL }));
  // `props` may come as pairs or as a map; both end as pairs. The record's own skills are appended
  // as they are, with their own levels and outside the set above.
  return place(combat, camp, record, {
    stats: createStatsFromCFG(
      Array.isArray(record.props) ? record.props : Object.entries(record.props),
    ),
    caster: createCaster(combat, [...skills, ...record.skills]),
    flags: UnitFlags.None,
    type: row.type,
    tags: row.tags,
  });
}

export function createMonsterUnit(
  combat: Combat,
  camp: Camps,
  record: MonsterInitParams,
): Unit | undefined {
  const row = VQMonsterTbl.getCfg(record.cfgID);
  if (!row) return reportMissing("VQMonster", record.cfgID);
  const lv = monsterSkillLevel(record.level);
  // The normal attack leads the list and shares the level of the others: at level 20 that is 1 +
  // trunc(20 / 15) = 2. Zeros are empty slots.
  const skills = [row.natkSkillID, ...row.skills].filter((id) => id > 0).map((id) => ({ id, lv }));
  return place(combat, camp, record, {
    stats: createStatsFromCFG(getMonsterProps(record, row)),
    caster: createCaster(combat, skills),
    flags: UnitFlags.Monster,
    type: row.monsterType,
    tags: row.tags,
  });
}

/**
 * The one way by which units enter the combat here. The power is made anew from the stats, so
 * units that share stats still have separate life and energy. Missing tags become an empty set.
 */
function place(
  combat: Combat,
  camp: Camps,
  { uid, team = 0, pos }: ActorInitParams,
  { stats, caster, flags, type = UnitType.None, tags }: Make,
): Unit {
  return createUnit(
    combat,
    uid,
    camp,
    team,
    type,
    pos,
    stats,
    createActorPower(stats),
    caster,
    flags,
    new Set(tags),
  );
}

/**
 * Typed as `undefined` so that a builder can return it directly. It logs and does not throw, so
 * one bad id does not stop a fight.
 */
function reportMissing(sheet: string, id: number): undefined {
  console.error(`${sheet} has no row ${id}`);
}

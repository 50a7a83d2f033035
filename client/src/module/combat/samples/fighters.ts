/** Units written out by hand, for tests and sample fights. */
import {
  type Camps,
  type Combat,
  createCaster,
  createPowerFromStats,
  createUnit,
  Positions,
  type SkillEntry,
  StatsComp,
  type StatType,
  type Unit,
  UnitFlags,
  UnitType,
} from "../logic";
import { modStats } from "../world";

export type Props = Partial<Record<keyof typeof StatType, number>>;

export interface Fighter {
  pos?: Positions; // none: the camp's next free one
  type?: UnitType;
  props: Props;
  skills: SkillEntry[];
  flags?: UnitFlags;
  /** Makes it a hero, with a soul that casts these. */
  bigSkills?: SkillEntry[];
}

export const ENERGY: Props = { _ENERGY_INIT: 2, _ENERGY_MAX: 6, _ENERGY_CHARGE: 1 };

/** Attack, defence, life and speed of each role, in per cent of the standard. */
const ROLES = {
  hero: [100, 100, 100, 100],
  striker: [115, 85, 90, 110],
  guard: [80, 125, 130, 85],
  healer: [95, 95, 100, 95],
  controller: [95, 95, 100, 105],
  poisoner: [105, 90, 95, 100],
  summoner: [105, 95, 100, 90],
};

export type Role = keyof typeof ROLES;

/**
 * Truncates at each step, so that the attributes stay whole numbers. At level 60 the attack is
 * (400 + 6000 + 28800) / 10 = 3520, hence defence 1232, life 21120 and speed 160. A guard then has
 * 2816, 1540, 27456 and 136.
 */
export function standardProps(role: Role, level: number): Props {
  const attack = Math.trunc((400 + 100 * level + 8 * level * level) / 10);
  const standard = [attack, Math.trunc((attack * 35) / 100), 6 * attack, 100 + level];
  const [ATK, DEF, HP, SPEED] = standard.map((value, i) =>
    Math.trunc((value * ROLES[role][i]) / 100),
  );
  return { ATK, DEF, HP, SPEED };
}

export function atLevel(lv: number, ...ids: number[]): SkillEntry[] {
  return ids.map((id) => ({ id, lv }));
}

export function addFighter(combat: Combat, camp: Camps, fighter: Fighter): Unit {
  const { type = UnitType.None, bigSkills } = fighter;
  // Counts places and not units, because a hero and its soul share one. The count is a free place
  // only while those taken run from 0 without a gap, so fighters with a far place of their own are
  // added last.
  const pos =
    fighter.pos ??
    new Set(combat.units.filter((unit) => unit.camp === camp).map((unit) => unit.pos)).size;
  const stats = modStats(new StatsComp(), Object.entries(fighter.props)).fillDefaults();
  // Both units of a hero are built from the same `stats` object, but each call makes a power and a
  // caster of its own.
  const make = (id: number, skills: SkillEntry[], flags: UnitFlags) =>
    createUnit(
      combat,
      id,
      camp,
      0,
      type,
      pos,
      stats,
      createPowerFromStats(stats),
      createCaster(combat, skills),
      flags,
      new Set(),
    );
  // Flags that are given win over the derived ones. An empty `bigSkills` list still makes a hero,
  // with a soul that has nothing to cast.
  const unit = make(
    combat.idAllocator.alloc(),
    fighter.skills,
    fighter.flags ?? (bigSkills ? UnitFlags.Hero : UnitFlags.None),
  );
  // The soul takes the negated id of its hero, so it uses up none of the allocator's and the two
  // can be matched. The caller gets the hero alone.
  if (bigSkills) make(-unit.id, bigSkills, UnitFlags.Soul | UnitFlags.NotAliveNotDead);
  return unit;
}

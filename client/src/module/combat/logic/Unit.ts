import { getCol } from "./board";
import { type Combat, makeCastQueueItem, queueCast } from "./Combat";
import { BuffComp } from "./components/Buff";
import type { CasterComp } from "./components/CasterComp";
import type { DamageShareBook } from "./components/damageShareBook";
import type { PowerComp } from "./components/PowerComp";
import type { Statistic } from "./components/statistic";
import type { StatsComp } from "./components/StatsComp";
import type { CombatEventListener } from "./events";
import {
  type Camps,
  CastSkillFlags,
  type Positions,
  type StateType,
  UnitFlags,
  type UnitInitInfo,
  type UnitType,
} from "./types";

export interface Summon {
  unit: Unit;
  life: number; // rounds left
}

export interface Unit {
  readonly id: number;
  readonly camp: Camps;
  readonly team: number;
  readonly teamFlag: number;
  readonly type: UnitType;
  readonly pos: Positions;
  readonly flags: UnitFlags;
  readonly tags: ReadonlySet<number>;
  readonly stats: StatsComp;
  readonly power: PowerComp;
  readonly caster: CasterComp;
  /** Each with the number of buffs that bring it. */
  readonly states: Map<StateType, number>;
  readonly buff: BuffComp;
  readonly listeners: CombatEventListener[];
  readonly summons: Summon[];
  readonly statistic: Statistic;
  damageShareBook: DamageShareBook | undefined;
  actionCounter: number; // in this round
  releasedInRound: number; // when it last came free of a hold or a banishment
  hasFallen: boolean; // its death has been dealt with
  eventDepth: number; // how many events are being told to its listeners
  blessing: number; // a buff that it gives itself as the fight begins
}

export function createUnit(
  combat: Combat,
  id: number,
  camp: Camps,
  team: number,
  type: UnitType,
  pos: Positions,
  stats: StatsComp,
  power: PowerComp,
  caster: CasterComp,
  flags: UnitFlags,
  tags: ReadonlySet<number>,
): Unit {
  const unit: Unit = {
    id,
    camp,
    team,
    teamFlag: 1 << team,
    type,
    pos,
    flags,
    tags,
    stats,
    power,
    caster,
    states: new Map(),
    buff: new BuffComp(),
    listeners: [],
    summons: [],
    statistic: {
      uid: id,
      column: getCol(pos),
      lastHP: power.hp,
      maxHP: power.hpMax,
      damage: 0,
      beDamage: 0,
      heal: 0,
      unclampDamage: 0,
      bigSkills: new Map(caster.bigSkills.map(({ cfg }) => [cfg.raw.id, { damage: 0, heal: 0 }])),
    },
    damageShareBook: undefined,
    actionCounter: 0,
    releasedInRound: -1,
    hasFallen: false,
    eventDepth: 0,
    blessing: 0,
  };
  combat.units.push(unit);
  combat.unitsChanged = true;
  if (flags & UnitFlags.Soul) combat.souls[camp].push(unit);
  queueMissedCasts(combat, unit);
  return unit;
}

export function getUnitInitInfo({ id, camp, pos, power }: Unit): UnitInitInfo {
  const { hpMax, hp, shield, rage, rageMax, energy, energyMax } = power;
  return { uid: id, hpMax, hp, camp, pos, shield, rage, rageMax, energy, energyMax };
}

/**
 * Skills of fixed rounds are cast along the action order. Units beside the board never stand in
 * it, and a latecomer has missed round 0: theirs go through the queues.
 */
function queueMissedCasts(combat: Combat, unit: Unit): void {
  const isBeside = (unit.flags & UnitFlags.NotAliveNotDead) !== 0;
  if (!isBeside && combat.round === 0) return;
  for (const skill of unit.caster.skills) {
    for (const round of skill.fixedRounds) {
      if (!isBeside && round > 0) continue;
      const delay = isBeside ? Math.max(1, round) : 0;
      queueCast(
        combat,
        makeCastQueueItem(unit, unit, unit, skill, skill.level, true, delay, CastSkillFlags.Free),
      );
    }
  }
}

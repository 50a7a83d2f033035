/** The working records of one cast. All come from the turn's arena. */
import { emptyList } from "../../../../../message/fight/emptyList";
import type { Arena } from "../../core/Arena";
import { BP } from "../../core/determinate";
import type { Combat } from "../Combat";
import type { SkillEffectRow } from "../config";
import {
  Camps,
  CastSkillFlags,
  CastType,
  DamageEffectFlags,
  DamageOrHealType,
  SkillType,
  type TACast,
} from "../types";
import type { Unit } from "../Unit";
import type { Buff } from "./Buff";
import type { ModObject } from "./ModObject";
import { ModValue } from "./ModValue";
import type { SkillInstance } from "./SkillInstance";

/** One use of a skill. */
export class Cast {
  arena!: Arena;
  combat!: Combat;
  type = CastType.Normal;
  flags = CastSkillFlags.None;
  caster!: Unit;
  statsUnit!: Unit; // whose stats the formulas read
  rootUnit!: Unit; // whose team decides the suppression
  skill!: SkillInstance;
  strength = BP;
  act: TACast | undefined;
  readonly effects: SkillEffectInstance[] = [];
  /** The hits that have not landed yet, one entry for each target. */
  readonly damageResults: DamageResult[] = [];
  readonly healResults: HealResult[] = [];
  readonly buffResults: Buff[] = [];
  /** Those whom a hit has met; a dodged hit is none. */
  readonly castTargets: Unit[] = [];
  firstReached: Unit | undefined;
  firstDamage = 0; // the first above 0 that landed
  hpTaken = 0; // from those it hit, without shields and shared parts

  get isNormalAttack(): boolean {
    return this.skill.cfg.raw.skillType === SkillType.NormalAttack;
  }

  /** Follow-ups and free casts lead to no further cast: so every turn ends. */
  get isDerived(): boolean {
    return this.type !== CastType.Normal || (this.flags & CastSkillFlags.Free) !== 0;
  }

  init(
    arena: Arena,
    combat: Combat,
    type: CastType,
    caster: Unit,
    statsUnit: Unit,
    rootUnit: Unit,
    skill: SkillInstance,
  ): this {
    this.arena = arena;
    this.combat = combat;
    this.type = type;
    this.flags = CastSkillFlags.None;
    this.caster = caster;
    this.statsUnit = statsUnit;
    this.rootUnit = rootUnit;
    this.skill = skill;
    this.strength = BP;
    this.firstDamage = this.hpTaken = 0;
    return this;
  }

  reset(): void {
    emptyList(this.effects);
    emptyList(this.damageResults);
    emptyList(this.healResults);
    emptyList(this.buffResults);
    emptyList(this.castTargets);
    this.act = this.firstReached = undefined;
  }
}

/** One effect row within one cast. */
export class SkillEffectInstance {
  cfg!: ModObject<SkillEffectRow>;
  cast!: Cast;
  targetCamp = Camps.Blue;
  readonly targets: Unit[] = [];
  readonly basePointMod = new ModValue();
  readonly critRateMod = new ModValue();

  init(cfg: ModObject<SkillEffectRow>, cast: Cast): this {
    this.cfg = cfg;
    this.cast = cast;
    this.targetCamp = cast.caster.camp;
    return this;
  }

  resetMods(): void {
    this.basePointMod.reset();
    this.critRateMod.reset();
  }

  reset(): void {
    emptyList(this.targets);
    this.resetMods();
  }
}

export class DamageArgs {
  isNATK = false;
  atk = 0; // already scaled by the effect's base point
  damageType = DamageOrHealType.None;
  castType = CastType.Normal;
  ignoreShield = false;
  critRateMod!: ModValue;
  hasManyTargets = false;

  init(
    isNATK: boolean,
    atk: number,
    damageType: DamageOrHealType,
    castType: CastType,
    ignoreShield: boolean,
    critRateMod: ModValue,
    hasManyTargets = false,
  ): this {
    this.isNATK = isNATK;
    this.atk = atk;
    this.damageType = damageType;
    this.castType = castType;
    this.ignoreShield = ignoreShield;
    this.critRateMod = critRateMod;
    this.hasManyTargets = hasManyTargets;
    return this;
  }
}

export class DamageResult {
  target!: Unit;
  damage = 0;
  flags = DamageEffectFlags.None;
  damageType = DamageOrHealType.None;
  ignoreShield = false;

  init(
    target: Unit,
    damage: number,
    flags: DamageEffectFlags,
    damageType: DamageOrHealType,
    ignoreShield = false,
  ): this {
    this.target = target;
    this.damage = damage;
    this.flags = flags;
    this.damageType = damageType;
    this.ignoreShield = ignoreShield;
    return this;
  }
}

export class HealResult {
  target!: Unit;
  heal = 0;

  init(target: Unit, heal: number): this {
    this.target = target;
    this.heal = heal;
    return this;
  }
}

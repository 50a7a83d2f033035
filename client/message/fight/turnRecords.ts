/**
 * What happened in one turn of a fight. The simulation writes these records, the server sends them
 * as JSON, the playback shows them. They are pooled: `init` and `reset` leave nothing of an earlier use.
 */
import {
  Camps,
  CastType,
  DamageEffectFlags,
  DamageOrHealType,
  EffectTiming,
  Positions,
  PowerChangeFlags,
  PowerType,
  type SkillCantCastReason,
  TurnActionType,
  TurnEffectType,
  UnitType,
} from "../enums";
import { emptyList } from "./emptyList";

/** A record as its readers see it, whether it was made here or parsed from JSON. */
type Fields<R> = Omit<R, "init" | "reset" | "pushHitTarget">;

export type TurnRecord = Fields<TurnData>;
export type CastAction = Fields<TACast>;
export type TurnAction = CastAction | Fields<TATriggerBuff> | Fields<TARoundBegin>;
export type TurnEffect =
  | Fields<TEDamage>
  | Fields<TEHeal>
  | Fields<TEBuffBegin>
  | Fields<TEBuffEnd>
  | Fields<TEPowerChanged>
  | Fields<TESummon>
  | Fields<TECast>;

/** A unit's place and resources at one moment. */
export interface UnitInitInfo {
  uid: number;
  hpMax: number;
  hp: number;
  camp: Camps;
  pos: Positions;
  shield: number;
  rage: number;
  rageMax: number;
  energy: number;
  energyMax: number;
}

export class TurnData {
  turn = 0; // from 1
  actions: TurnAction[] = [];
  bigSkillCDs: number[] = []; // Blue's, by slot
  bigSkillCantCastReasons: SkillCantCastReason[] = [];
  blueAliveNum = 0;
  redAliveNum = 0;

  init(turn: number): this {
    this.turn = turn;
    this.blueAliveNum = this.redAliveNum = 0;
    return this;
  }

  reset(): void {
    emptyList(this.actions);
    emptyList(this.bigSkillCDs);
    emptyList(this.bigSkillCantCastReasons);
  }
}

export class TABase {
  effects: TurnEffect[] = [];

  reset(): void {
    emptyList(this.effects);
  }
}

export class TACast extends TABase {
  readonly type = TurnActionType.Cast as const;
  castType = CastType.Normal;
  uid = 0;
  skill = 0;
  cd = 0;
  targetCamp = Camps.Blue;
  targetID = 0;
  initTargetID = 0; // differs from `targetID` when a protector steps in
  hasNext = false; // a follow-up of the same unit comes next
  skillsCanCast: number[] = [];
  hitTargets: number[] = [];

  init(
    castType: CastType,
    uid: number,
    skill: number,
    targetCamp: Camps,
    targetID: number,
    initTargetID: number,
  ): this {
    this.castType = castType;
    this.uid = uid;
    this.skill = skill;
    this.cd = 0;
    this.targetCamp = targetCamp;
    this.targetID = targetID;
    this.initTargetID = initTargetID;
    return this;
  }

  pushHitTarget(id: number): void {
    this.hitTargets.push(id);
  }

  override reset(): void {
    super.reset();
    emptyList(this.skillsCanCast);
    emptyList(this.hitTargets);
    this.hasNext = false;
  }
}

/** Effects that happen outside any cast. */
export class TATriggerBuff extends TABase {
  readonly type = TurnActionType.TriggerBuff as const;
  uid = 0;

  init(uid: number): this {
    this.uid = uid;
    return this;
  }
}

export class TARoundBegin extends TABase {
  readonly type = TurnActionType.RoundBegin as const;
  round = 0;

  init(round: number): this {
    this.round = round;
    return this;
  }
}

export class TEDamage {
  readonly type = TurnEffectType.Damage as const;
  timing = EffectTiming.Imme;
  targetUID = 0;
  damage = 0; // with what the shield took
  hp = 0;
  hpMax = 0;
  unclampedHP = 0;
  flags = DamageEffectFlags.None;
  skillOrBuffID = 0;
  targetType = UnitType.None;
  damageType = DamageOrHealType.None;
  reflectDamage = 0;

  init(
    timing: EffectTiming,
    targetUID: number,
    damage: number,
    hp: number,
    hpMax: number,
    unclampedHP: number,
    flags: DamageEffectFlags,
    skillOrBuffID: number,
    targetType: UnitType,
    damageType: DamageOrHealType,
    reflectDamage = 0,
  ): this {
    this.timing = timing;
    this.targetUID = targetUID;
    this.damage = damage;
    this.hp = hp;
    this.hpMax = hpMax;
    this.unclampedHP = unclampedHP;
    this.flags = flags;
    this.skillOrBuffID = skillOrBuffID;
    this.targetType = targetType;
    this.damageType = damageType;
    this.reflectDamage = reflectDamage;
    return this;
  }
}

export class TEHeal {
  readonly type = TurnEffectType.Heal as const;
  timing = EffectTiming.Imme;
  targetUID = 0;
  heal = 0;
  hpMax = 0;
  unclampedHP = 0; // the HP are the lesser of this and `hpMax`
  flags = DamageEffectFlags.None;
  skillOrBuffID = 0;

  init(
    timing: EffectTiming,
    targetUID: number,
    heal: number,
    hpMax: number,
    unclampedHP: number,
    flags: DamageEffectFlags,
    skillOrBuffID: number,
  ): this {
    this.timing = timing;
    this.targetUID = targetUID;
    this.heal = heal;
    this.hpMax = hpMax;
    this.unclampedHP = unclampedHP;
    this.flags = flags;
    this.skillOrBuffID = skillOrBuffID;
    return this;
  }
}

/** Also comes when a buff's layers change or its time starts anew. */
export class TEBuffBegin {
  readonly type = TurnEffectType.BuffBegin as const;
  timing = EffectTiming.Imme;
  targetUID = 0;
  id = 0; // of this buff on this unit
  buffID = 0;
  layer = 0;
  life = 0; // rounds lived
  level = 1; // of its values

  init(
    timing: EffectTiming,
    targetUID: number,
    id: number,
    buffID: number,
    layer: number,
    life: number,
    level = 1,
  ): this {
    this.timing = timing;
    this.targetUID = targetUID;
    this.id = id;
    this.buffID = buffID;
    this.layer = layer;
    this.life = life;
    this.level = level;
    return this;
  }
}

export class TEBuffEnd {
  readonly type = TurnEffectType.BuffEnd as const;
  timing = EffectTiming.Imme;
  targetUID = 0;
  id = 0;
  buffID = 0;

  init(timing: EffectTiming, targetUID: number, id: number, buffID: number): this {
    this.timing = timing;
    this.targetUID = targetUID;
    this.id = id;
    this.buffID = buffID;
    return this;
  }
}

/** Rage or energy; with the flag `Shield` the numbers are the shield's and the type is `None`. */
export class TEPowerChanged {
  readonly type = TurnEffectType.PowerChanged as const;
  timing = EffectTiming.Imme;
  targetUID = 0;
  powerType = PowerType.None;
  delta = 0; // as asked for, before the limits
  value = 0;
  valueMax = 0;
  flags = PowerChangeFlags.None;

  init(
    timing: EffectTiming,
    targetUID: number,
    powerType: PowerType,
    delta: number,
    value: number,
    valueMax: number,
    flags = PowerChangeFlags.None,
  ): this {
    this.timing = timing;
    this.targetUID = targetUID;
    this.powerType = powerType;
    this.delta = delta;
    this.value = value;
    this.valueMax = valueMax;
    this.flags = flags;
    return this;
  }
}

export class TESummon {
  readonly type = TurnEffectType.Summon as const;
  timing = EffectTiming.Imme;
  targetUID = 0; // the new unit
  camp = Camps.Blue;
  pos = Positions.Pos1;
  monsterID = 0;
  unitInfo!: UnitInitInfo;
  summonFlags = 0;

  init(
    timing: EffectTiming,
    targetUID: number,
    camp: Camps,
    pos: Positions,
    monsterID: number,
    unitInfo: UnitInitInfo,
    summonFlags: number,
  ): this {
    this.timing = timing;
    this.targetUID = targetUID;
    this.camp = camp;
    this.pos = pos;
    this.monsterID = monsterID;
    this.unitInfo = unitInfo;
    this.summonFlags = summonFlags;
    return this;
  }
}

/** A cast inside another action. */
export class TECast {
  readonly type = TurnEffectType.Cast as const;
  timing = EffectTiming.Imme;
  targetUID = 0; // the caster
  cast!: CastAction;

  init(timing: EffectTiming, targetUID: number, cast: CastAction): this {
    this.timing = timing;
    this.targetUID = targetUID;
    this.cast = cast;
    return this;
  }
}

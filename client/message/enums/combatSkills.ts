/** `VQSkill.skillType` */
export enum SkillType {
  NormalAttack = 1,
  Active = 2,
  Passive = 3,
  BigSkill = 4,
}

/** `VQSkill.costType` */
export enum SkillCostType {
  None = 0,
  Rage = 1,
  Energy = 2,
}

/**
 * Plain numbers, not the bits of `SkillSigns`: `Combo` is 2 here, but bit 4 with the value 16
 * there.
 */
export enum CastType {
  Normal = 1,
  Combo = 2,
  HitBack = 3,
  Assist = 4,
}

/** `VQSkillEffect.skillType` */
export enum SkillEffectType {
  Damage = 1,
  Recover = 2,
  ChangeBasePoint = 3,
  Splash = 4,
  AddBuffs = 5,
  StripGoodBuffs = 6,
  StripBadBuffs = 7,
  Summon = 8,
  LuckyCast = 9, // one of several skills
  LaterCast = 10,
}

/** Modifiers change the other effects of their cast; actions act on targets. */
export enum SkillEffectTypeCategory {
  Action = 1,
  Modifier = 2,
}

/** `VQSkillEffect.target` */
export enum SkillTargetType {
  TargetCamp = 1,
  CasterCamp = 2,
  CasterMates = 3,
  Caster = 4,
  CasterDead = 5,
  FirstEffectTargets = 6,
  CasterSoul = 7,
  TargetSoul = 8,
  CasterHeroes = 9,
}

/** `VQSkillEffect.targetOrder` and `targetOrder2` */
export enum SkillTargetOrderType {
  None = 0,
  Random = 1,
  DistMinToMax = 2,
  DistMaxToMin = 3,
  LeastHPShare = 4,
  GreatestHPShare = 5,
  HighestATK = 6,
  LowestDEF = 7,
  MostRage = 8,
  HighestSpeed = 9,
  WithBuff = 10,
  WithoutBuff = 11,
  LastAttacker = 12,
  BackRow = 13,
  FrontRow = 14,
}

/** `VQSkillEffect.multiTargetType`: who is hit along with the first target. */
export enum MultiTargetType {
  None = 0,
  Row = 1,
  Column = 2,
  Range = 3,
}

/**
 * Agrees with `HealFormulaType` only from 1 to 3. Beyond that the same number means something
 * else: 4 is a share of the team's average attack here and fixed energy there.
 */
export enum DamageFormulaType {
  None = 0,
  AttackPercent = 1,
  TargetHPMaxPercent = 2,
  Fixed = 3,
  TeamAvgAttackPercent = 4,
  AttackPercentIgnoreShield = 5,
  TeamAttackPercentIgnoreShield = 6,
  ShieldPercent = 7,
  Effect0Percent = 9,
  JustAttackPercent = 11,
  TargetHPPercent = 12,
}

export enum HealFormulaType {
  AttackPercent = 1,
  TargetHPMaxPercent = 2,
  Fixed = 3,
  FixedEnergy = 4,
  FixedRage = 5,
  DamageDealtPercent = 6,
  CasterHPMaxPercent = 7,
}

export enum DamageOrHealType {
  None = 0,
  BaiShou_Huo = 1,
  ShenJi_Bing = 2,
  GuLing_Feng = 3,
  Ex1 = 4,
  Ex2 = 5,
  Ex3 = 6,
}

/** `VQLingbao.sign` lists bit numbers: 3 is `Assist`. */
export enum SkillSigns {
  /**
   * Each sign is 1 shifted left by its bit number, so signs combine with a bitwise or: bits 3 and
   * 4 give 8 | 16 = 24, an assist and a combo. Bit 0 names no sign.
   */
  None = 0,
  Single = 2,
  Multi = 4,
  Assist = 8,
  Combo = 16,
  HitBack = 32,
  Block = 64,
  Critical = 128,
  Suck = 256,
  Dizzy = 512,
  /**
   * The three elements take bits 10 to 12, which is their `UnitType` plus 9: `ShenJi` is 2 + 9 =
   * 11, so 2048.
   */
  BaiShou = 1024,
  ShenJi = 2048,
  GuLing = 4096,
  Front = 8192,
  Back = 16384,
  Melee = 32768,
  Ranged = 65536,
}

export enum SkillCantCastReason {
  /**
   * Zero means that the cast is allowed, so a truthy result is a refusal.
   */
  Can = 0,
  Dead = 1,
  /**
   * One higher than in `StateType`, where `Dizzy` is 1 and `Frozen` 2, so a state must be mapped
   * and not cast.
   */
  Dizzy = 2,
  Frozen = 3,
}

/** The stack cap of a buff whose row sets none. */
export const cBuffStackMax = 10;

/** `VQBuffEffect.buffType` */
export enum BuffEffectType {
  States = 1,
  Stat = 2,
  Damage = 3,
  Heal = 4,
  Shield = 5,
  AddBuffs = 6,
  StripBuffs = 7,
  RageEnergy = 8,
  NormalAttack = 9,
  CastSkill = 10,
  Immune = 11,
  Reflect = 12,
  ShareDamage = 13,
  Protect = 14,
  Sheep = 15, // banishes its bearer
  ModSkillEffectAsCaster = 16,
  ModSkillEffectAsTarget = 17,
  SpendLayers = 18,
}

/**
 * These numbers are separate from `BuffTriggerType`: 4 is `OnTrigger` here but `Damage` there.
 */
export enum BuffProcessTiming {
  OnAdd = 1,
  OnDel = 2,
  OnPeriod = 3,
  OnTrigger = 4,
}

/** `VQBuff.triggerType` */
export enum BuffTriggerType {
  None = 0,
  Cast = 1,
  /**
   * From here to `BeKill` the triggers come in pairs, the acting side even and the suffering side
   * odd, as 4 and 5 for damage. `Protected` and `BeProtected` break this with 15 and 16.
   */
  Hit = 2,
  BeHit = 3,
  Damage = 4,
  BeDamage = 5,
  Heal = 6,
  BeHeal = 7,
  Control = 8,
  BeControl = 9,
  Kill = 10,
  BeKill = 11,
  HPReachRange = 12,
  RageEnergyChanged = 13,
  LayerChanged = 14,
  Protected = 15,
  BeProtected = 16,
  TurnBegin = 17,
  TurnEnd = 18,
}

/** `VQBuff.statusType`; also the order of the icons. */
export enum BuffStatusType {
  Special = 1,
  State = 2,
  Bad = 3,
  Good = 4,
  LastingBad = 5,
  LastingGood = 6,
}

/** `VQBuffEffect.auraType`: whose stats a buff changes. */
export enum BuffAuraType {
  Owner = 0,
  MyCamp = 1,
  TargetCamp = 2,
  MyElement = 3,
  MyRow = 4,
  MyColumn = 5,
  /**
   * The element's `UnitType` plus 10; in `CombatEventSourceType` it is plus 7, so `My_Huo` is 11
   * here and 8 there.
   */
  My_Huo = 11,
  My_Bing = 12,
  My_Feng = 13,
}

/** `VQBuff.eventSource`: whose events can trigger a buff. */
export enum CombatEventSourceType {
  Self = 0,
  MyHero = 1,
  MyCamp = 2,
  TargetHero = 3,
  TargetCamp = 4,
  MyTeamates = 5,
  MyCampExceptHero = 6,
  My_Huo = 8,
  My_Bing = 9,
  My_Feng = 10,
  My_Soul = 11,
  Target_Soul = 12,
}

/**
 * Not interchangeable with the formula enums of the skills: `Fixed` is 2 here and 3 there.
 */
export enum DamageOrHealCalcType {
  Default = 0,
  CasterAttackPercent = 1,
  Fixed = 2,
  HPMaxPercent = 3,
}

export enum TriggerKillArg1 {
  FilterByBuffTag = 1,
}

export enum RageEnergyChangedArg1 {
  Decrease = 1,
  Increase = 2,
}

/**
 * `Rage` and `Energy` have the same numbers as in `PowerType` and `SkillCostType`.
 */
export enum RageEnergyChangedArg2 {
  Rage = 1,
  Energy = 2,
}

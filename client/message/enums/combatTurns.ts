/** The player's input for one turn; recorded inputs travel to the server. */
export enum TurnInput {
  None = 0,
  CastBigSkill1 = 1,
  CastBigSkill2 = 2,
  CastBigSkill3 = 3,
  __DoNothingIfCanCastBigSkill1 = 4,
  __DoNothingIfCanCastBigSkill2 = 5,
  AutoCast = 6,
}

export enum TurnActionType {
  Cast = 1,
  RoundBegin = 2,
  TriggerBuff = 3,
}

export enum TurnEffectType {
  Damage = 1,
  Heal = 2,
  BuffBegin = 3,
  BuffEnd = 4,
  PowerChanged = 5,
  Summon = 6,
  Cast = 7,
}

/** When the playback applies an effect: at once, or at the hit of the animation. */
export enum EffectTiming {
  Imme = 1,
  Hit = 2,
}

export enum PowerType {
  None = 0,
  Rage = 1,
  Energy = 2,
}

export enum PowerChangeFlags {
  None = 0,
  Shield = 1,
  /** By a skill or a buff. What blows and rounds bring has none. */
  Effect = 2,
}

export enum DamageEffectFlags {
  None = 0,
  Dodge = 1,
  Critical = 2,
  Block = 4,
  Restrain = 8,
  Restrain2 = 16, // restraint that is only shown
  Combo = 32,
  HitBack = 64,
  LifeSteal = 128,
  Dizzy = 256,
  Kill = 512,
  Poison = 1024,
  NoFloatText = 2048,
}

/** Lists per camp are indexed by these; the other camp of `c` is `1 - c`. */
export enum Camps {
  Blue = 0,
  Red = 1,
  Num = 2,
}

/** Places of one camp, in rows of three from the front. */
export enum Positions {
  Pos1 = 0,
  Pos2 = 1,
  Pos3 = 2,
  Pos4 = 3,
  Pos5 = 4,
  Pos6 = 5,
  Pos7 = 6,
  Pos8 = 7,
  Pos9 = 8,
  Pos10 = 9,
  Pos11 = 10,
  Pos12 = 11,
  NormalFightPosNum = 12, // how many fighting places there are
  NormalPosPartner = NormalFightPosNum, // the dog
  NormalPosGhost = 13,
  PosMain = 14, // where effects on a whole camp are shown
  Num = 15,
}

/** A unit's element: `VQPet.type`, `VQMonster.monsterType` and the restraint columns. */
export enum UnitType {
  None = 0,
  BaiShou_Huo = 1,
  ShenJi_Bing = 2,
  GuLing_Feng = 3,
}

export enum UnitFlags {
  None = 0,
  Hero = 1,
  Player = 2,
  Soul = 4,
  NotAliveNotDead = 8, // stands beside the board
  NPC = 16,
  Ghost = 32,
  Monster = 64,
  Summon = 128,
}

export enum StateType {
  Dizzy = 1,
  Frozen = 2,
  Phased = 3, // out of the fight
  Silence = 4,
  Taunt = 5,
  AttackMeFirst = 6,
  Invincible = 7,
  Hard = 8, // cannot be hampered
  _hack_you_cant_kill_me_ = 9,
  CantCastNormalAtk = 10,
}

/**
 * Tables and records name stats by member name, never by number.
 * Those with an underscore come from settings and buffs, not from attribute records.
 */
export enum StatType {
  HP = 0,
  SHIELD = 1,
  RAGE = 2,
  RAGEMAX = 3,
  CHARGE_RATE = 4,
  SPEED = 5,
  ATK = 6,
  DEF = 7,
  SKILL_DMG = 8,
  SKILL_DMG_REDUCE = 9,
  BEAST_DMG_AMP = 10,
  PUPPET_DMG_AMP = 11,
  GHOST_DMG_AMP = 12,
  NORMAL_DMG_AMP = 13,
  BEAST_DMG_RED = 14,
  PUPPET_DMG_RED = 15,
  GHOST_DMG_RED = 16,
  NORMAL_DMG_RED = 17,
  BEAST_DMG_VAL_ADD = 18,
  PUPPET_DMG_VAL_ADD = 19,
  GHOST_DMG_VAL_ADD = 20,
  NORMAL_DMG_VAL_ADD = 21,
  BEAST_DMG_VAL_SUB = 22,
  PUPPET_DMG_VAL_SUB = 23,
  GHOST_DMG_VAL_SUB = 24,
  NORMAL_DMG_VAL_SUB = 25,
  DMG1_AMP = 26,
  DMG1_REDUCE = 27,
  DMG2_AMP = 28,
  DMG2_REDUCE = 29,
  DMG3_AMP = 30,
  DMG3_REDUCE = 31,
  RESTRAINT_DMG = 32,
  ANTI_RESTRAINT_DMG = 33,
  _ENERGY_INIT = 34,
  _ENERGY_MAX = 35,
  _ENERGY_CHARGE = 36,
  _POWER_SUP_ON_TEAM0 = 37,
  _POWER_SUP_ON_TEAM1 = 38,
  _POWER_SUP_ON_TEAM2 = 39,
  _CRIT = 40,
  _CRIT_DMG = 41,
  _BLOCK = 42,
  _DODGE = 43,
  _COMBO = 44,
  _HITBACK = 45,
  _SUCK = 46,
  _CONTROL = 47,
  _CONTROL_RED = 48,
  _HEAL_AMP = 49,
  _HEAL_RED = 50,
  _RAGE_BEGIN = 51,
  _RAGE_ATK = 52,
  _RAGE_HIT = 53,
  _RAGE_DEATH = 54,
  _RAGE_RESTRAIN = 55,
  End = 56,
}

/** `param1` of a buff effect that changes a stat. */
export enum StatModType {
  BaseValue = 1,
  BasePercent = 2,
}

/** The kinds of those who stand in a fight; also the pages of a unit's icon. */
export enum ActorType {
  Hero = 0,
  Pet = 1,
  Monster = 2,
  NPC = 3,
  Ghost = 4,
  GuildBoss = 5,
  Partner = 6, // the dog
}

export enum MonsterStatSource {
  FromConfig = 0,
  FromCustom = 1,
}

export enum PartnerMode {
  Assist = 1,
}

/** The words of a fight. Those that tables and server share stand in `client/message`. */
export * from "../../../../message/enums/combatBuffs";
export * from "../../../../message/enums/combatSkills";
export * from "../../../../message/enums/combatTurns";
export * from "../../../../message/enums/combatUnits";
export type { SkillEntry } from "../../../../message/fight/actorParams";
export * from "../../../../message/fight/turnRecords";

export enum CombatFlags {
  None = 0,
}

export enum CastSkillFlags {
  None = 0,
  /** No price, no cooldown, no follow-ups, and it queues no further cast. */
  Free = 1,
}

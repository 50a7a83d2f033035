import type { Combat } from "../Combat";
import { type SkillEntry, SkillType } from "../types";
import { createSkillInstance, type SkillInstance } from "./SkillInstance";

/** The skills of a unit. */
export class CasterComp {
  readonly skills: SkillInstance[] = [];
  readonly bigSkills: SkillInstance[] = []; // by slot
  readonly combatFixedRoundCastSkills = new Map<number, SkillInstance[]>();
  /** A special one, which serves follow-ups only, when the unit has no other. */
  readonly normalAttack: SkillInstance | undefined;

  constructor(combat: Combat, entries: readonly SkillEntry[]) {
    for (const entry of entries) {
      const skill = createSkillInstance(combat, entry);
      if (skill) this.add(skill);
    }
    const attacks = this.skills.filter(({ cfg }) => cfg.raw.skillType === SkillType.NormalAttack);
    this.normalAttack = attacks.find(({ cfg }) => !cfg.raw.isSpecialNATK) ?? attacks[0];
  }

  private add(skill: SkillInstance): void {
    this.skills.push(skill);
    if (skill.cfg.raw.skillType === SkillType.BigSkill) this.bigSkills.push(skill);
    const byRound = this.combatFixedRoundCastSkills;
    for (const round of skill.fixedRounds)
      byRound.set(round, [...(byRound.get(round) ?? []), skill]);
  }
}

/** The normal attack, if one is named, comes first and has level 1. */
export function createCaster(
  combat: Combat,
  skills: readonly SkillEntry[],
  natkSkillID = 0,
): CasterComp {
  return new CasterComp(combat, natkSkillID ? [{ id: natkSkillID, lv: 1 }, ...skills] : skills);
}

/** For units whose skills carry no level. */
export function getNoLevelSkills(ids: readonly number[]): SkillEntry[] {
  return ids.map((id) => ({ id, lv: 1 }));
}

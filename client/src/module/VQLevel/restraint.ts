/*
 * Decides whether pet or monster has the upper hand, by holding the attack skill of one against
 * the type of the other. The skill leads to its first damage effect, and that to a row of bonuses
 * by target type. The pet is asked first, so the monster's skill matters only when the pet's gives
 * no advantage.
 */
import { SkillEffectType } from "../../../message/enums";
import {
  VQCampRestraintTbl,
  VQMonsterTbl,
  VQPetTbl,
  VQSkillEffectTbl,
  VQSkillTbl,
} from "../../tbl";
import { PetAndMonsterRestrainEm } from "../../VQDefines";

const EFFECTS_A_SKILL = 10;
const EVEN = 10_000;

/** Where each restrains the other, the pet does. */
export function getPetAndMonsterRestrainState(
  petId: number,
  monsterId: number,
): PetAndMonsterRestrainEm {
  const [pet, monster] = [VQPetTbl.getCfg(petId), VQMonsterTbl.getCfg(monsterId)];
  if (!pet || !monster) return PetAndMonsterRestrainEm.None;
  if (getRestrainResult(pet.attack_id ?? 0, monster.monsterType))
    return PetAndMonsterRestrainEm.PetRestrainMonster;
  return getRestrainResult(monster.natkSkillID, pet.type)
    ? PetAndMonsterRestrainEm.MonsterRestrainPet
    : PetAndMonsterRestrainEm.None;
}

/** Only the skill's first damage counts. A clone has the effects of its original. */
export function getRestrainResult(skillId: number, targetType: number): boolean {
  const owner = VQSkillTbl.getCfg(skillId)?.clone || skillId;
  for (let at = 0; at < EFFECTS_A_SKILL; at++) {
    // Skill 1030 would own the effects 10300 to 10309; gaps among them are skipped.
    const effect = VQSkillEffectTbl.getCfgByEffectID(owner * EFFECTS_A_SKILL + at);
    if (effect?.skillType !== SkillEffectType.Damage) continue;
    const row = VQCampRestraintTbl.getCfg(Number(effect.param2));
    // Exactly 10000 is no advantage, and a missing row or bonus counts as that.
    return (row?.[`damageBonus${targetType as 1 | 2 | 3 | 4}`] ?? EVEN) > EVEN;
  }
  return false;
}

import { ActorType } from "../../../../message/enums";
import type { ActorInitParams, PetInitParams } from "../../../../message/fight/actorParams";
import { VQPetTalentTbl, VQPetTbl } from "../../../tbl";

/** The front group is a single stage. */
const FRONT_STAGE = 1;

/** Appends the talents of the group that a pet at this stage and level has reached. */
export function collectPetTalentConfigs(
  result: VQPetTalentTbl[],
  group: number,
  stage: number,
  lv: number,
): VQPetTalentTbl[] {
  for (const row of VQPetTalentTbl.getCfgArrByGroup(group)) {
    if (row.talentStage < stage || (row.talentStage === stage && row.talentLv <= lv))
      result.push(row);
  }
  return result;
}

/** Those of the front group, then those of the chosen way. */
export function getReachedTalents(talent: PetInitParams["petTalentData"] | null): VQPetTalentTbl[] {
  if (!talent) return [];
  const front = collectPetTalentConfigs(
    [],
    talent.frontTalentGroup,
    FRONT_STAGE,
    talent.frontTalentLv,
  );
  return collectPetTalentConfigs(front, talent.selectTalent, talent.talentStage, talent.talentLv);
}

/** How many of the pets carry each tag. */
export function createPetTagsCounter(actorParams: readonly ActorInitParams[]): Map<number, number> {
  const counts = new Map<number, number>();
  for (const record of actorParams) {
    if (record.type !== ActorType.Pet) continue;
    for (const tag of VQPetTbl.getCfg(record.cfgID)?.tags ?? [])
      counts.set(tag, (counts.get(tag) ?? 0) + 1);
  }
  return counts;
}

import { VQRoleTalentTbl } from "../../src/tbl";
import { type TalentInfo, TalentType } from "./camps";

/** `VQRoleTalent.nodeType` of a node beside the main line. */
const BRANCH = 1;

export const getRoleTalentSkill = ({ skill1 }: VQRoleTalentTbl): readonly number[] => skill1 ?? [];

/** The skills of a hero who has come to the node `stage`: the branch back to the main line, and that up to there. */
export function getRoleTalentSkills(result: number[], { type, stage }: TalentInfo): number[] {
  if (type !== TalentType.Role) return result;
  let row = VQRoleTalentTbl.getCfgByNodeId(stage);
  while (row?.nodeType === BRANCH) {
    result.push(...getRoleTalentSkill(row));
    row = VQRoleTalentTbl.getCfgByNodeId(row.master_node);
  }
  if (!row) return result;
  const { elementType, id } = row;
  for (const other of VQRoleTalentTbl.getAllCfg())
    if (other.elementType === elementType && other.id <= id)
      result.push(...getRoleTalentSkill(other));
  return result;
}

/*
 * Tells whether an owned piece of the normal type can pay for its next step; a piece with an empty
 * cost counts as unable to rise.
 */
import { ArtifactType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { VQArtifactTbl } from "../../tbl";
import { VQAntiqueMgr } from "./VQAntiqueMgr";

export function isArtifactCanStarUp(id: number): boolean {
  const row = VQArtifactTbl.getCfg(id);
  if (!row || !(id in DC.selfVo.vq_artifact.artifactArr) || row.type !== ArtifactType.Normal)
    return false;
  const cost = VQAntiqueMgr.getAntiqueUpCost(id);
  return cost.length > 0 && VQAntiqueMgr.checkCost(row.fragId, cost);
}

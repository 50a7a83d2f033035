import { single } from "../../single";
import { VQArtifactSkillTbl, VQArtifactSuitTbl } from "../../tbl";
import { VQAntiqueMgr } from "../VQAntique/VQAntiqueMgr";
import { ArtifactSkillState, VQArtifactSkillMgr } from "./VQArtifactSkillMgr";

/** The same skills as their suits see them. */
export class VQArtifactSkillMgr2 {
  static get instance(): VQArtifactSkillMgr2 {
    return single(VQArtifactSkillMgr2);
  }

  /** A suit that is not whole lights nothing, even if another one has. */
  getSuitSkillState(suitId: number): ArtifactSkillState {
    const [owned, total] = VQAntiqueMgr.inst.getAntiqueCollectPec(suitId);
    const skill = VQArtifactSkillTbl.getCfg(VQArtifactSuitTbl.getCfg(suitId)?.suitEffect0 ?? 0);
    if (!skill || total === 0 || owned < total) return ArtifactSkillState.Lock;
    const worth = VQAntiqueMgr.getTotalPrice();
    return VQArtifactSkillMgr.instance.getArtifactSkillInfo(skill.blockID - 1, worth).state;
  }
}

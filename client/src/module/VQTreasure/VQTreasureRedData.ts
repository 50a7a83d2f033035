/*
 * Works out the red-dot counts for the artifact collection: pieces that wait, pieces that can
 * rise, suit rewards to take and the skill. realRefresh reads the player's data anew and sets one
 * count for each. The static checks keep no state, so they can be asked at any time, apart from a
 * refresh.
 */
import { ArtifactAreaEm, ArtifactType, SuitReward } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { VQArtifactSkillTbl, VQArtifactSuitTbl, VQArtifactTbl } from "../../tbl";
import { isWaiting } from "../VQAntique/rules";
import { VQAntiqueMgr } from "../VQAntique/VQAntiqueMgr";
import { ArtifactSkillState, VQArtifactSkillMgr } from "../VQArtifactSkill/VQArtifactSkillMgr";
import { LevelMgr } from "../VQLevel/LevelMgr";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";

/** Pieces that wait, rise, or owe a reward. */
export class VQTreasureRedData extends VQReddotData {
  static isAreaArtifactCan(kind: ArtifactType, region: number): [level: boolean, star: boolean] {
    const { artifactArr } = DC.selfVo.vq_artifact;
    // An id with no piece yields an empty array, which flatMap drops, so both answers cover held
    // pieces only and are false when none is held.
    const pieces = VQArtifactTbl.getIdsByType(kind, region).flatMap((id) => artifactArr[id] ?? []);
    return [pieces.some(VQAntiqueMgr.canLevelUp), pieces.some(VQAntiqueMgr.canStarUp)];
  }

  /** Whether a level can be gained there. */
  static isAreaArtifactCanUp(kind: ArtifactType, region: number): boolean {
    return VQTreasureRedData.isAreaArtifactCan(kind, region)[0];
  }

  /** Some piece can rise in any way, or be made of its fragments, in a land that he has reached. */
  static hasUse(kind: ArtifactType, region: number): boolean {
    const land = LevelMgr.getCurExploreMainLandId();
    // Ids that are not held are tested too, which is how fragments count. An id without a row gets
    // region 0 and passes the land test.
    return VQArtifactTbl.getIdsByType(kind, region).some(
      (id) => (VQArtifactTbl.getCfg(id)?.region ?? 0) <= land && VQAntiqueMgr.checkAntiqueCanUp(id),
    );
  }

  /** Whether a reward of the suit can be taken. */
  static owesReward(suit: VQArtifactSuitTbl): boolean {
    const { artifactArr, suitDic } = DC.selfVo.vq_artifact;
    const held = suit.artifact.flatMap((id) => artifactArr[id] ?? []);
    // A whole suit pays once, when complete: two pieces held of three give false. Other suits pay
    // piece by piece, so one held piece with its reward untaken is enough.
    return suit.type === SuitReward.WholeSuit
      ? held.length === suit.artifact.length && !suitDic[suit.id]?.hasTakenReward
      : held.some(({ hasTakenSuitReward }) => !hasTakenSuitReward);
  }

  static isSkillDue(): boolean {
    const worth = VQAntiqueMgr.getTotalPrice();
    const due = [ArtifactSkillState.CanActivate, ArtifactSkillState.CanUpgrade];
    // The skill info is asked for by blockID less 1, so block 1 is looked up as 0. The total price
    // is worked out once, before the loop.
    return VQArtifactSkillTbl.getAllCfg().some(({ blockID }) =>
      due.includes(VQArtifactSkillMgr.instance.getArtifactSkillInfo(blockID - 1, worth).state),
    );
  }

  protected override readonly countsLater = true;
  protected override readonly triggers = [
    EventName.CURRENCY_NUM_CHANGED,
    EventName.CHANGEITEM_COUNT,
    EventName.UPDATE_BAG,
    EventName.VQ_ANTIQUE_UPDATE,
    EventName.VQ_ANTIQUE_LVUP_ALL,
    EventName.VQ_ARTIFACT_SKILL_UP,
    EventName.VQ_ROLE_GRADE_CHANGED,
  ];

  override realRefresh(): void {
    const pieces = Object.values(DC.selfVo.vq_artifact.artifactArr);
    this.setCount(VQReddotConst.antiqueWait, pieces.filter(isWaiting).length);
    this.setCount(
      VQReddotConst.antiqueUp,
      [ArtifactType.Story, ArtifactType.Normal, ArtifactType.Best].some((kind) =>
        VQTreasureRedData.hasUse(kind, ArtifactAreaEm.All),
      ),
    );
    this.setCount(
      VQReddotConst.antiqueSuit,
      VQArtifactSuitTbl.getAllCfg().some(VQTreasureRedData.owesReward),
    );
    this.setCount(VQReddotConst.antiqueSkill, VQTreasureRedData.isSkillDue());
  }
}

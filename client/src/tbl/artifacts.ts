/*
 * Gives the artifact sheets and two shop sheets their accessors. Level and star rows are found
 * through the quality of the artifact, which VQArtifactTbl supplies, so that sheet must be loaded
 * too. Awakening rows and the items for learning talents are collected in static indexes by onLoad
 * as the rows come in.
 */
import { ArtifactAreaEm, ArtifactType } from "../../message/enums";
import { settings, table } from "./accessor";
import { VQQualityTbl } from "./globals";
import * as tbl from "./rows/treasures";

export class VQArtifactTbl extends table(tbl.VQArtifact, "id") {
  static getIdsByType(type: ArtifactType, area: number): number[] {
    // The area All skips the comparison of regions; the type must match in either case.
    return VQArtifactTbl.rows
      .filter((row) => row.type === type && (area === ArtifactAreaEm.All || row.region === area))
      .map((row) => row.id);
  }
}

export class VQArtifactAwakeningTbl extends table(tbl.VQArtifactAwakening, "id") {
  static readonly QDIC = new Map<number, VQArtifactAwakeningTbl>();

  /** One row serves a grade with all its plus levels. */
  static getCfgByQuality(quality: number): VQArtifactAwakeningTbl | undefined {
    // If getRealQuality gives 4, the key is 400, so a row is found here only when its own quality
    // is such a multiple of 100.
    return VQArtifactAwakeningTbl.QDIC.get(VQQualityTbl.getRealQuality(quality) * 100);
  }

  override onLoad(): void {
    VQArtifactAwakeningTbl.QDIC.set(this.quality, this);
  }
}

export class VQArtifactIntegrityTbl extends table(tbl.VQArtifactIntegrity, "id") {
  /** The more often a piece has been identified, the better it turns out. */
  static getCfgByFinds(quality: number, finds: number): VQArtifactIntegrityTbl | undefined {
    // Takes the highest count that the finds reach, in whatever order the rows stand: with counts
    // 1, 5 and 10, 7 finds give the row of 5. Of equal counts the later row wins, and too few
    // finds give undefined.
    return VQArtifactIntegrityTbl.rows
      .filter((row) => row.quality === quality && row.count <= finds)
      .reduce<VQArtifactIntegrityTbl | undefined>(
        (best, row) => (best && best.count > row.count ? best : row),
        undefined,
      );
  }
}

export class VQArtifactLvTbl extends table(tbl.VQArtifactLv, "id") {
  static getCfgByArtifactId(id: number, lv: number): VQArtifactLvTbl | undefined {
    const quality = VQArtifactTbl.getCfg(id)?.quality;
    // Level rows belong to a quality and not to a single artifact, so artifacts of equal quality
    // share them.
    return VQArtifactLvTbl.rows.find((row) => row.quality === quality && row.lv === lv);
  }
}

export class VQArtifactSettingTbl extends settings(tbl.VQArtifactSetting) {}

export class VQArtifactSignTbl extends table(tbl.VQArtifactSign, "id") {}

export class VQArtifactSkillTbl extends table(tbl.VQArtifactSkill, "skillID") {
  static findCfgByBlockID(blockID: number): VQArtifactSkillTbl | undefined {
    return VQArtifactSkillTbl.getAllCfg().find((row) => row.blockID === blockID);
  }
}

export class VQArtifactSkillLvTbl extends table(tbl.VQArtifactSkillLv, "id") {}

export class VQArtifactStarLvTbl extends table(tbl.VQArtifactStarLv, "id") {
  static getCfgByArtifactId(id: number, star: number): VQArtifactStarLvTbl | undefined {
    const quality = VQArtifactTbl.getCfg(id)?.quality;
    return VQArtifactStarLvTbl.rows.find((row) => row.quality === quality && row.star === star);
  }
}

export class VQArtifactSuitTbl extends table(tbl.VQArtifactSuit, "id") {}

export class VQArtifactTalentTbl extends table(tbl.VQArtifactTalent, "id") {
  /** The items with which talents are learned, as texts. */
  static readonly learnSet = new Set<string>();

  override onLoad(): void {
    const first = this.learn_cost?.at(0);
    // Only the first cost entry counts: [["GOLD", 5]] adds "GOLD". A number becomes text, so a
    // lookup in the set must use text as well; a missing or empty list adds nothing.
    if (first) VQArtifactTalentTbl.learnSet.add(String(first[0]));
  }
}

export class VQShopArtifactTbl extends table(tbl.VQShopArtifact, "id") {}

export class VQShopHeiShiTbl extends table(tbl.VQShopheishi, "id") {}

import { ArtifactType } from "../../../message/enums";
import type { UserDataGS2C } from "../../../message/game/UserDataGS2C";
import { VQArtifactTbl, type VQGuildWonderSkillTbl } from "../../tbl";

type Owner = Pick<UserDataGS2C, "vq_artifact" | "bagData">;

/** Story artifacts, normal ones, and lingbao. Top treasures are not counted. */
export function treasureCounts({ vq_artifact, bagData }: Owner): number[] {
  const kinds = Object.keys(vq_artifact.artifactArr).map(
    (id) => VQArtifactTbl.getCfg(Number(id))?.type,
  );
  const countOf = (type: ArtifactType) => kinds.filter((kind) => kind === type).length;
  return [countOf(ArtifactType.Story), countOf(ArtifactType.Normal), bagData.lingbaoArr.length];
}

/** So much for each whole step, kind by kind. */
export const treasureBonuses = (
  { effect_para, effect_para2 }: Pick<VQGuildWonderSkillTbl, "effect_para" | "effect_para2">,
  counts: readonly number[],
): number[] =>
  effect_para.map((step, kind) =>
    step ? Math.floor((counts[kind] ?? 0) / step) * (effect_para2[kind] ?? 0) : 0,
  );

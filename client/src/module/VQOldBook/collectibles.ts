import { DC } from "../../manager/DataCenter";
import { VQExploreChapterTbl, VQItemTbl, VQOldBookTbl } from "../../tbl";

export const ARTIFACT_TYPE = 16;
/** The page of the guild's wonder, where others have the id of their volume. */
export const GUILD_WONDER = -1;

/** Items of every other type never count as owned. */
export function ownsArtifact(itemId: number): boolean {
  const isArtifact = VQItemTbl.getCfg(itemId)?.type === ARTIFACT_TYPE;
  return isArtifact && itemId in DC.selfVo.vq_artifact.artifactArr;
}

export function bookOf(chapterId: number): VQOldBookTbl | undefined {
  return VQOldBookTbl.getCfg(VQExploreChapterTbl.getCfg(chapterId)?.oldbook ?? 0) ?? undefined;
}

/** He may be told of a find when he has come to another chapter. */
export const bookWith = (itemId: number): VQOldBookTbl | undefined =>
  VQOldBookTbl.getAllCfg().find(({ cangpin }) => cangpin.includes(itemId));

/** In the signs of `BookNumber`. */
export function bookNumberText(bookNum: number): string {
  return `.j${bookNum === 10 ? "の" : String(bookNum).split("").join("の")}`;
}

/*
 * Finds the portrait for a poster by following its fight to the level row, from there to the
 * monster group, and taking the first id there that is not 0.
 */
import { type VQDailyWantedTbl, VQMainLevelTbl, VQMonsterGroupTbl, VQMonsterTbl } from "../../tbl";
import { portraitURL } from "../VQChapterShow/portraitURL";

export const monsterPicture = (monsterId: number): string =>
  portraitURL(VQMonsterTbl.getCfg(monsterId)?.name);

/** The first of those who are fought. */
export function posterPicture(row: VQDailyWantedTbl): string {
  const group = VQMainLevelTbl.getCfg(row.bossFightId)?.monsterGroup ?? 0;
  return monsterPicture(VQMonsterGroupTbl.getCfg(group)?.monster.find(Boolean) ?? 0);
}

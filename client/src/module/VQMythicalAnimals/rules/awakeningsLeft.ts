import type { DogzData } from "../../../../message/commands";
import { VQMythicalAnimalsAwakeTbl, VQMythicalAnimalsSettingTbl as Settings } from "../../../tbl";

/** How many awakenings light every skill to its top, if each gives the least. */
export function awakeningsLeft({ awake }: Pick<DogzData, "awake">): number {
  const missing = new Map<number, number>();
  for (const { skillid, level, exp } of VQMythicalAnimalsAwakeTbl.getAllCfg()) {
    const [energy, reached] = awake[skillid] ?? [0, 0];
    if (level > reached) missing.set(skillid, (missing.get(skillid) ?? -energy) + exp);
  }
  const least = Math.min(...(Settings.awake_exp ?? []));
  // None gives anything to a second skill.
  return [...missing.values()].reduce((sum, exp) => sum + Math.ceil(exp / least), 0);
}

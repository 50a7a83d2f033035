import type { OneRankInfo } from "../../../../../message/game/OneRankInfo";
import { VQActivityRankTbl } from "../../../../tbl";
import type { VQActivityNode } from "../../VQActivityNode";

/** A place of a ranking with what it pays. */
export interface RankedPlace {
  info: OneRankInfo;
  cfg: VQActivityRankTbl | undefined;
  rank: number;
  value: number | undefined;
}

/** `valueOf` tells what stands beside a place. */
export function placesOf(
  { config, activityData }: VQActivityNode,
  valueOf: (info: OneRankInfo, cfg?: VQActivityRankTbl) => number | undefined,
): RankedPlace[] {
  return activityData.rankArr.map((info, at) => {
    const cfg = VQActivityRankTbl.getCfgByRank(config.id, at + 1);
    return { info, cfg, rank: at + 1, value: valueOf(info, cfg) };
  });
}

/** A flag's code is flag × 10000 + sign. */
export function guildPictures(code: string): [flag: string, logo: string] {
  const number = Number(code) || 10007;
  const [flag, logo] = [Math.floor(number / 10000), number % 10000];
  return [`dynamic/VQGuild/flag${flag}.png`, `dynamic/VQGuild/logo${logo}.png`];
}

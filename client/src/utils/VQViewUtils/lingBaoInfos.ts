/** The lingbao that a fighter has with him. */
import type { LingBaoBattleData } from "../../../message/game/LingBaoMsg";
import { VQLingBaoStarLvTbl, VQLingBaoTbl } from "../../tbl";

/** Places 11 to 16 hold the passive ones. */
const LAST_ACTIVE_LINGBAO = 3;

export interface HeroLingBaoInfo {
  lingbaoCFG: VQLingBaoTbl;
  starCFG: VQLingBaoStarLvTbl;
}

/** The active ones, by their places. */
export function getHeroLingBaoInfos({ lingbaoArr }: LingBaoBattleData): HeroLingBaoInfo[] {
  return lingbaoArr
    .filter(({ pos }) => pos <= LAST_ACTIVE_LINGBAO)
    .sort((a, b) => a.pos - b.pos)
    .flatMap(({ lingbao }) => {
      // An empty place holds a blank record, which has no rows.
      const lingbaoCFG = VQLingBaoTbl.getCfg(lingbao.cfgId);
      const starCFG = VQLingBaoStarLvTbl.getCfg(lingbao.starLvId);
      return lingbaoCFG && starCFG ? [{ lingbaoCFG, starCFG }] : [];
    });
}

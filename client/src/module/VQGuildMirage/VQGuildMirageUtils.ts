import { VQGuildLevelTbl } from "../../tbl";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";

/** How many pets a guild can send along in each queue. */
export class VQGuildMirageUtils {
  /** At the guild's own level unless told. */
  static getCarNum(level = VQGuildMgr.ins.selfGuildInfo?.fLv ?? 1): number {
    return VQGuildLevelTbl.getCfg(level)?.car ?? 0;
  }

  /** At the highest level. */
  static get maxCarNum(): number {
    return Math.max(0, ...VQGuildLevelTbl.getAllCfg().map(({ car }) => car));
  }
}

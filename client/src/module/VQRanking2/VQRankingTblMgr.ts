import type { eRankType } from "../../../message/enums";
import { type RewardBand, rewardBands } from "../VQRanking/rules/rewardBands";

/** The rewards of a ranking by place, whichever sheet has them. */
export class VQRankingTblMgr {
  static getAllCfg(type: eRankType): RewardBand[] {
    return rewardBands(type);
  }
}

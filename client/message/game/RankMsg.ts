import {
  ARRAY,
  CLASS,
  fields,
  FLOAT64,
  MessageBase,
  type RecordIds,
  UINT16,
  UINT8,
} from "../messageBase";
import { OneRankInfo } from "./OneRankInfo";

export const NUMBERS_A_RANKING = 5;

/** One ranking out of a reply that may hold several. */
export interface Ranking {
  rankId: number;
  rows: OneRankInfo[];
  /** The player's place from 0; -1 when he has none or the ranking has no rows. */
  place: number;
  score: number;
}

export class RankDataC2GS extends MessageBase {
  static override DES = fields(() => [["rankIdArr", ARRAY, [UINT16]]]);

  /** Three a ranking: its `eRankType`, the first place wanted (from 1), how many. */
  rankIdArr: number[] = [];
}

export class RankDataGS2C extends MessageBase {
  static override DES = fields(() => [
    ["rankIdArr", ARRAY, [FLOAT64]],
    ["rankDataArr", ARRAY, [CLASS, OneRankInfo]],
  ]);
  static override RENEWED = ["rankDataArr"];

  /** Five a ranking: its id, rows sent, the player's place from 1, his score, an extra for rows. */
  rankIdArr: number[] = [];
  rankDataArr: OneRankInfo[] = []; // the rows of all rankings, one after another

  getRanking(rankId: number): Ranking {
    let start = 0;
    for (let i = 0; i < this.rankIdArr.length; i += NUMBERS_A_RANKING) {
      const [id, rowCount, place, score] = this.rankIdArr.slice(i, i + NUMBERS_A_RANKING);
      if (id === rankId) {
        const rows = this.rankDataArr.slice(start, start + rowCount);
        return { rankId, rows, place: rowCount > 0 ? place - 1 : -1, score };
      }
      start += rowCount;
    }
    return { rankId, rows: [], place: -1, score: 0 };
  }
}

/** A threshold reward of a ranking. */
export class OneRankRewardInfo extends MessageBase {
  static override DES = fields(() => [
    ["cfgId", UINT16],
    ["user", CLASS, OneRankInfo],
  ]);

  cfgId = 0;
  user = new OneRankInfo(); // the first player who reached it
}

export class GetRankRewardMSG extends MessageBase {
  static override DES = fields(() => [
    ["type", UINT8],
    ["cfgId", UINT16],
    ["rankRewardArr", ARRAY, [CLASS, OneRankRewardInfo]],
  ]);

  type = 0; // 1 and 2 carry rewards that were reached, 3 claims one
  cfgId = 0; // the reward to claim
  rankRewardArr: OneRankRewardInfo[] = [];
}

export const RankMsg: RecordIds = {
  6701: OneRankInfo,
  6702: RankDataC2GS,
  6703: RankDataGS2C,
  6704: OneRankRewardInfo,
  6705: GetRankRewardMSG,
};

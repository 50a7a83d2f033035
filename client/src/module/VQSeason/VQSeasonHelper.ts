import { DC } from "../../manager/DataCenter";
import { VQSeasonRankTbl } from "../../tbl";
import { timeOfDay } from "../../utils/calendar";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import type { RewardBand } from "../VQRanking/rules/rewardBands";
import { type Season, seasonAt, SeasonState, whyOver } from "./rules";

export { SeasonState } from "./rules";

export interface SeasonStatus {
  id: number;
  state: SeasonState;
}

/** Which season is current. */
export class VQSeasonHelper {
  /** With its times; undefined before the server's first day. */
  static get season(): Season | undefined {
    return seasonAt(DC.selfVo.svrOpenTime, ServerTime.serverTime, VQSeasonHelper.dayBegin);
  }

  static get seasonId(): number {
    return VQSeasonHelper.season?.row.id ?? 0;
  }

  /** On its last day nothing counts and nothing is sold any more. */
  static get isOver(): boolean {
    return VQSeasonHelper.whyOver() !== undefined;
  }

  static whyOver(): string | undefined {
    return whyOver(VQSeasonHelper.season);
  }

  /** When the game's day begins, as the calendar's functions want it. */
  static get dayBegin(): number {
    return timeOfDay(DateUtil.resetHour);
  }

  /** What the places of its ranking pay. */
  static get rankBands(): RewardBand[] {
    return VQSeasonRankTbl.getCfgAll(VQSeasonHelper.seasonId).map(({ rank, bonus, limit }) => ({
      rank: [rank[0], rank.at(-1) ?? rank[0]],
      reward: bonus,
      limit,
    }));
  }

  static getSeasonStatus(): SeasonStatus {
    const { season } = VQSeasonHelper;
    return { id: season?.row.id ?? 0, state: season?.state ?? SeasonState.None };
  }
}

/** What the places of a ranking get, out of the rankings' sheets. */
import { eRankType } from "../../../../message/enums";
import {
  type ItemPair,
  VQGuildWonderRankTbl,
  VQQinlingRankTbl,
  VQRankRewardTbl,
  VQRankTbl,
  VQRogueRankingRewardTbl,
  VQTravelRankTbl,
  VQTrialRankTbl,
  VQWorldBossRewardDailyTbl,
  VQWorldBossRewardWeekTbl,
} from "../../../tbl";

/** What the places from the first to the last of `rank` get. */
export interface RewardBand {
  rank: readonly [first: number, last: number];
  reward: ItemPair[];
  /** The points that it asks for besides. */
  limit?: number;
}

/** A last band that ends here or later is open. */
const NO_END = 9999;

const [DAILY, WEEKLY] = [1, 2];

const travelBands = (kind: number) => () =>
  VQTravelRankTbl.getAllCfg().filter(({ rank_type }) => rank_type === kind);

const wonderBands = (column: "rank_reward1" | "rank_reward2") => () =>
  VQGuildWonderRankTbl.getAllCfg().map((row) => ({ rank: row.rank, reward: row[column] }));

const trialBands = (trialId: number) => () =>
  VQTrialRankTbl.getAllCfg()
    .filter(({ trial_id }) => trial_id === trialId)
    .map(({ rank: [first, last = first], bonus: reward, limit }): RewardBand => ({
      rank: [first, last],
      ...{ reward, limit },
    }));

const together = (...columns: (ItemPair[] | null)[]): ItemPair[] =>
  columns.flatMap((reward) => reward ?? []);

const vaultBands = (): RewardBand[] =>
  VQQinlingRankTbl.getAllCfg().map((row) => ({
    rank: row.personal_ranking_tier,
    reward: together(
      row.personal_ranking_reward1,
      row.personal_ranking_reward2,
      row.personal_ranking_reward3,
      row.personal_ranking_reward4,
      row.personal_ranking_reward5,
      row.personal_ranking_reward6,
    ),
  }));

const vaultGuildBands = (): RewardBand[] =>
  VQQinlingRankTbl.getAllCfg().map((row) => ({
    rank: row.guild_ranking_tier,
    reward: together(
      row.guild_ranking_reward1,
      row.guild_ranking_reward2,
      row.guild_ranking_reward3,
      row.guild_ranking_reward4,
    ),
  }));

/** The rankings whose bands have a sheet of their own. */
const SHEETS: Partial<Record<eRankType, () => readonly RewardBand[]>> = {
  [eRankType.userWorldBossDayRank]: () => VQWorldBossRewardDailyTbl.getAllCfg(),
  [eRankType.userWorldBossWeekRank]: () => VQWorldBossRewardWeekTbl.getAllCfg(),
  [eRankType.rogue]: () => VQRogueRankingRewardTbl.getAllCfg(),
  [eRankType.travelDay]: travelBands(DAILY),
  [eRankType.travelWeek]: travelBands(WEEKLY),
  [eRankType.wonderDayA]: wonderBands("rank_reward1"),
  [eRankType.wonderDayB]: wonderBands("rank_reward1"),
  [eRankType.wonderWeekA]: wonderBands("rank_reward2"),
  [eRankType.wonderWeekB]: wonderBands("rank_reward2"),
  [eRankType.qinlingTrialRank]: vaultBands,
  [eRankType.qinlingTrialUnionRank]: vaultGuildBands,
  [eRankType.trial_701]: trialBands(1),
  [eRankType.trial_702]: trialBands(2),
  [eRankType.trial_703]: trialBands(3),
  [eRankType.trial_704]: trialBands(4),
};

/** In the order of the places. */
export function rewardBands(type: eRankType): RewardBand[] {
  const sheet = SHEETS[type];
  if (sheet) return [...sheet()];
  if (hasTargets(type)) return [];
  // For these rankings the condition is the last place of the band.
  return VQRankRewardTbl.getAllCfgByType(type).map(({ condition, reward }, at, rows) => ({
    rank: [(rows[at - 1]?.condition ?? 0) + 1, condition],
    reward,
  }));
}

/** "2", "4-10", "51+" */
export function bandText({ rank: [first, last] }: RewardBand): string {
  if (first === last) return String(first);
  return last >= NO_END ? `${first}+` : `${first}-${last}`;
}

/** The rankings of the hall pay whoever reaches a value; the season's and all others pay places. */
export function hasTargets(type: eRankType): boolean {
  return Boolean(VQRankTbl.getCfg(type)?.show) && type !== eRankType.season;
}

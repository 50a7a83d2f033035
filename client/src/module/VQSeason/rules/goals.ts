/** Trial tasks, medals and the season's score. */
import type { UserDataGS2C } from "../../../../message/game/UserDataGS2C";
import type {
  SeasonMedalData,
  SeasonScoreData,
  USTrialTaskData,
} from "../../../../message/vq/VQSeasonMsg";
import {
  VQSeasonScorelvTbl,
  VQSeasonScoreRuleTbl,
  VQSeasonScoreStandardTbl,
  VQSeasonTbl,
  VQSeasonTrialTaskRewardTbl,
  VQSeasonTrialTaskTbl,
} from "../../../tbl";
import type { Season } from "./calendar";

export enum TrialState {
  NoReceive = 0,
  CanReceive = 1,
  HasReceived = 2,
}

/** `maintype` of the score's sheets. */
export enum ScoreKind {
  Gameplay = 1,
  Progression = 2,
  Collection = 3,
}

const BRANCHES_PER_KIND = 100;

/** A step of the trial's score is claimed with every step before it. */
export function trialStepState(
  { score, rewardId }: Pick<USTrialTaskData, "score" | "rewardId">,
  row: Pick<VQSeasonTrialTaskRewardTbl, "ID" | "score">,
): TrialState {
  if (score < row.score) return TrialState.NoReceive;
  return rewardId >= row.ID ? TrialState.HasReceived : TrialState.CanReceive;
}

export function trialTaskState(
  { mDic, getDic }: Pick<USTrialTaskData, "mDic" | "getDic">,
  { id, mission, value }: Pick<VQSeasonTrialTaskTbl, "id" | "mission" | "value">,
): TrialState {
  if ((getDic[mission] ?? 0) >= id) return TrialState.HasReceived;
  return (mDic[mission] ?? 0) >= value ? TrialState.CanReceive : TrialState.NoReceive;
}

export const trialTasksOf = (season: number): VQSeasonTrialTaskTbl[] =>
  VQSeasonTrialTaskTbl.getAllCfg().filter((row) => row.season === season);

export const medalProgress = (
  { typeDic }: Pick<SeasonMedalData, "typeDic">,
  type: number,
  condition: number,
): [current: number, target: number] => [typeDic[type] ?? 0, condition];

/** Where the points of a branch stand in `branchDic`. */
export const branchKey = (kind: ScoreKind, branch: number): number =>
  (kind - 1) * BRANCHES_PER_KIND + branch;

export function pointsOfKind(score: SeasonScoreData | undefined, kind: ScoreKind): number {
  const isOfKind = ([key]: [string, number]) =>
    Math.floor((Number(key) - 1) / BRANCHES_PER_KIND) === kind - 1;
  const branches = Object.entries(score?.branchDic ?? {}).filter(isOfKind);
  return branches.reduce((sum, [, points]) => sum + points, 0);
}

export const totalPoints = (score: SeasonScoreData | undefined): number =>
  Object.values(score?.branchDic ?? {}).reduce((sum, points) => sum + points, 0);

/** How far whoever came at `createtime` has grown by a season: his first, second.. */
export function seasonOfGrowth(
  { startTime, closeTime }: Pick<Season, "startTime" | "closeTime">,
  createtime: number,
): number {
  const earlier = Math.round(Math.max(0, startTime - createtime) / (closeTime - startTime));
  return Math.min(1 + earlier, VQSeasonTbl.getAllCfg().length);
}

/**
 * What earns points, by branch. Play is judged by the server's season, growth by the player's own:
 * whoever comes later finds the goals of a beginner.
 */
export function scoreRulesOf(
  now: Season,
  kind: ScoreKind,
  { createtime }: Pick<UserDataGS2C, "createtime">,
): Map<number, VQSeasonScoreRuleTbl[]> {
  const season = kind === ScoreKind.Progression ? seasonOfGrowth(now, createtime) : now.row.id;
  return VQSeasonScoreRuleTbl.getMap(season, kind) ?? new Map();
}

export const scoreGoalsOf = (season: number): VQSeasonScoreStandardTbl[] =>
  VQSeasonScoreStandardTbl.getAllCfg().filter((row) => row.season_id === season);

/** The levels of a kind, from 0. */
export const scoreLevelsOf = (season: number, kind: ScoreKind): VQSeasonScorelvTbl[] =>
  VQSeasonScorelvTbl.getAllCfg().filter((row) => row.season === season && row.maintype === kind);

export const scoreLevel = (
  rows: readonly VQSeasonScorelvTbl[],
  points: number,
): VQSeasonScorelvTbl | undefined => rows.findLast((row) => row.lowerlimit <= points);

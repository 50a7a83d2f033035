/** Trial tasks, medals and the season's score. */
import type {
  SeasonMedalData,
  SeasonScoreData,
  USTrialTaskData,
} from "../../../../message/vq/VQSeasonMsg";
import {
  VQSeasonScorelvTbl,
  VQSeasonScoreStandardTbl,
  VQSeasonTrialTaskRewardTbl,
  VQSeasonTrialTaskTbl,
} from "../../../tbl";

/**
 * The trial view uses these numbers directly as the page index of a step's controller, so they
 * cannot be renumbered on their own.
 */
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

/**
 * Kind 1 has the keys 1 to 100, kind 2 has 101 to 200, and so on.
 */
export const BRANCHES_PER_KIND = 100;

/** A step of the trial's score is claimed with every step before it. */
export function trialStepState(
  { score, rewardId }: Pick<USTrialTaskData, "score" | "rewardId">,
  row: Pick<VQSeasonTrialTaskRewardTbl, "ID" | "score">,
): TrialState {
  if (score < row.score) return TrialState.NoReceive;
  // Rewards are claimed in the order of their ID, so rewardId 3 covers the step with ID 2 as well.
  return rewardId >= row.ID ? TrialState.HasReceived : TrialState.CanReceive;
}

export function trialTaskState(
  { mDic, getDic }: Pick<USTrialTaskData, "mDic" | "getDic">,
  { id, mission, value }: Pick<VQSeasonTrialTaskTbl, "id" | "mission" | "value">,
): TrialState {
  // The highest claimed id stands for the mission's lower ones too, which needs ids that rise with
  // the steps.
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

export function pointsOfKind(score: SeasonScoreData | undefined, kind: ScoreKind): number {
  // The 1 is taken off first so that a kind's last key stays with it: 100 gives 0 and belongs to
  // kind 1, 101 gives 1 and belongs to kind 2.
  const isOfKind = ([key]: [string, number]) =>
    Math.floor((Number(key) - 1) / BRANCHES_PER_KIND) === kind - 1;
  const branches = Object.entries(score?.branchDic ?? {}).filter(isOfKind);
  return branches.reduce((sum, [, points]) => sum + points, 0);
}

export const totalPoints = (score: SeasonScoreData | undefined): number =>
  Object.values(score?.branchDic ?? {}).reduce((sum, points) => sum + points, 0);

export const scoreGoalsOf = (season: number): VQSeasonScoreStandardTbl[] =>
  VQSeasonScoreStandardTbl.getAllCfg().filter((row) => row.season_id === season);

/** The levels of a kind, from 0. */
export const scoreLevelsOf = (season: number, kind: ScoreKind): VQSeasonScorelvTbl[] =>
  VQSeasonScorelvTbl.getAllCfg().filter((row) => row.season === season && row.maintype === kind);

/**
 * Needs rows in rising order of lowerlimit, as the last match wins. With limits 0, 50 and 100, 70
 * points give the second row; below the first limit the result is undefined.
 */
export const scoreLevel = (
  rows: readonly VQSeasonScorelvTbl[],
  points: number,
): VQSeasonScorelvTbl | undefined => rows.findLast((row) => row.lowerlimit <= points);

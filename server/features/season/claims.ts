/*
 * Answers what a player claims or buys in the season: pass, trials, medals, score, gift, fund,
 * login days and vqj levels. A claim gets the season from requireSeason, checks that the row
 * belongs to it and is due, marks it in seasonData and then grants the goods. The take functions
 * set the marks and return the item pairs without granting them, so their callers must hand these
 * out or the player loses them. Experience from tasks and from bought levels alike goes through
 * addPassExp, which also sets the level.
 */
import { eCmdType, toJson } from "../../../client/message/commands";
import { SeasonAction, ServerCounter } from "../../../client/message/enums";
import { type SeasonPassData, UserSeasonGiftData } from "../../../client/message/vq/VQSeasonMsg";
import {
  daysCome,
  expOfLevel,
  fundState,
  giftRewards,
  giftState,
  lastPage,
  levelAt,
  loginDayState,
  medalProgress,
  PassState,
  passTaskState,
  pointsOfKind,
  scoreGoalsOf,
  scoreLevelsOf,
  type Season,
  seasonPassState,
  totalPoints,
  TrialState,
  trialStepState,
  trialTasksOf,
  trialTaskState,
  whyOver,
} from "../../../client/src/module/VQSeason/rules";
import {
  type ItemPair,
  VQLanxujueTbl,
  VQSeasonBattlepassLevelTbl,
  VQSeasonBattlepassMissionTbl,
  VQSeasonFundTbl,
  VQSeasonLogindayTbl,
  VQSeasonMedalTbl,
  VQSeasonScorelvTbl,
  VQSeasonTeaserGiftTbl,
  VQSeasonTrialTaskRewardTbl,
} from "../../../client/src/tbl";
import type { CommandHandler, GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { count, grant, pay, times } from "../../players";
import { Refused, refuse, refuseIf } from "../../refuse";
import { wholeNumber } from "../../requests";
import { resetTime } from "../../resetTime";
import { passTask, refreshSeasonProps, scoreOf } from "./progress";
import { requireSeason } from "./run";

const { Progress, Claim, ClaimScore } = SeasonAction;

/** Whatever the season has for the player. What was reached can be claimed on its last day too. */
export function seasonClaims(server: GameServer): void {
  server.onCommand(eCmdType.season_bpExpUpdate, season_bpExpUpdate);
  server.onCommand(eCmdType.season_bpExpGet, season_bpExpGet);
  server.onCommand(eCmdType.season_trialTask, season_trialTask);
  server.onCommand(eCmdType.season_medal, season_medal);
  server.onCommand(eCmdType.season_score, season_score);
  server.onCommand(eCmdType.season_gift, season_gift);
  server.onCommand(eCmdType.season_fund, season_fund);
  server.onCommand(eCmdType.season_loginDay, season_loginDay);
  server.onCommand(eCmdType.season_vqj, season_vqj);
}

const season_bpExpUpdate: CommandHandler<eCmdType.season_bpExpUpdate> = (
  player,
  [action, what],
) => {
  const season = requireSeason(player);
  const { bp } = player.data.seasonData;
  if (action !== Progress && action !== Claim) refuse(Refused.BadRequest);
  // The second number depends on the action: for Claim it is how many levels to buy, for Progress
  // the id of a task.
  const inv = action === Claim ? buyLevels(player, season, what) : undefined;
  if (action === Progress) claimPassTask(player, season, what);
  const task = action === Progress ? what : 0;
  // The level and experience are read from bp only here, after either action has changed them.
  return { numbers: [action, task, bp.lv, bp.exp], texts: [inv ? toJson(inv) : ""] };
};

const season_bpExpGet: CommandHandler<eCmdType.season_bpExpGet> = (player) => {
  const { row } = requireSeason(player);
  const rewards = takeLevels(player, row.id);
  if (rewards.length === 0) refuse(Refused.ConditionUnmet);
  // These are plain numbers, so they must be taken out after takeLevels has moved them; earlier,
  // the answer would carry the old marks.
  const { rnLv, raLv } = player.data.seasonData.bp;
  return { numbers: [rnLv, raLv], texts: [toJson(grant(player, rewards))] };
};

const season_trialTask: CommandHandler<eCmdType.season_trialTask> = (player, [action, id]) => {
  const { row } = requireSeason(player);
  const { trial } = player.data.seasonData;
  if (action !== Claim && action !== ClaimScore) refuse(Refused.BadRequest);
  const rewards =
    action === Claim ? takeTrialTask(player, row.id, id) : takeTrialSteps(player, row.id, id);
  return {
    numbers: [action, id, trial.score],
    texts: [toJson(grant(player, rewards)), String(id)],
  };
};

const season_medal: CommandHandler<eCmdType.season_medal> = (player, [action, id]) => {
  const season = requireSeason(player).row.id;
  const row = VQSeasonMedalTbl.getCfg(id);
  if (action !== Claim) refuse(Refused.BadRequest);
  // An unknown id gives undefined, which differs from the season too, so one check covers both
  // cases.
  if (row?.season_id !== season) refuse(Refused.Outdated);
  const { medal } = player.data.seasonData;
  const record = medal.dataDic[season];
  // Claims are kept by the medal's type, not by the id of its row.
  if (record.getArr.includes(row.type)) refuse(Refused.AlreadyClaimed);
  const [have, need] = medalProgress(medal, row.type, row.condition);
  if (have < need) refuse(Refused.ConditionUnmet);
  record.getArr.push(row.type);
  return {
    numbers: [Claim, 0, row.type],
    texts: [toJson(grant(player, row.reward)), "", toJson(record)],
  };
};

const season_score: CommandHandler<eCmdType.season_score> = (player, [action, id]) => {
  const season = requireSeason(player).row.id;
  if (action !== Claim && action !== ClaimScore) refuse(Refused.BadRequest);
  const rewards =
    action === Claim ? takeScoreGoals(player, season, id) : takeScoreLevels(player, season, id);
  const inv = grant(player, rewards);
  return { numbers: [action, season], texts: [toJson(inv), toJson(scoreOf(player, season))] };
};

const season_gift: CommandHandler<eCmdType.season_gift> = (player, [collect]) => {
  const { id } = requireSeason(player).row;
  const gift = player.data.seasonData.giftDic[id];
  const row = VQSeasonTeaserGiftTbl.getCfg(id) ?? refuse(Refused.OffSale);
  // The position in collect also picks the reward: the third entry of collect belongs to the third
  // of giftRewards.
  const at = row.collect.indexOf(collect);
  if (at < 0) refuse(Refused.BadRequest);
  requireDue(giftState(gift, collect, player.server.now, resetTime()));
  gift.arr.push(collect);
  return { texts: [toJson(grant(player, giftRewards(row)[at])), toJson(gift)] };
};

const season_fund: CommandHandler<eCmdType.season_fund> = (player, [id]) => {
  const season = requireSeason(player).row.id;
  const row = VQSeasonFundTbl.getCfg(id);
  if (row?.season_id !== season) refuse(Refused.Outdated);
  const rewards = takeFundRow(player, row);
  // Nothing due on either track means an empty list, and the claim is refused instead of answered
  // with nothing.
  if (rewards.length === 0) refuse(Refused.ConditionUnmet);
  const { fund } = player.data.seasonData;
  return { texts: [toJson(grant(player, rewards)), toJson(fund)] };
};

const season_loginDay: CommandHandler<eCmdType.season_loginDay> = (player, [day]) => {
  const season = requireSeason(player).row.id;
  const { seasonData } = player.data;
  const row = loginDaysOf(season).find((one) => one.day === day) ?? refuse(Refused.BadRequest);
  // The state is judged before the day is pushed, since the list of claimed days is part of what
  // it is judged by.
  requireDue(loginDayState(seasonData.logindayArr, daysCome(seasonData.medal), row));
  seasonData.logindayArr.push(day);
  return { texts: [toJson(grant(player, row.reward)), toJson(seasonData.logindayArr)] };
};

const season_vqj: CommandHandler<eCmdType.season_vqj> = (player, [level]) => {
  const season = requireSeason(player).row.id;
  const { data } = player;
  const { seasonData } = data;
  if (seasonData.vqjLv >= lastPage(season)) refuse(Refused.TopLevel);
  // Levels go up one at a time: at level 4 only 5 is accepted. A repeated request for 5 is then
  // refused and does not pay again.
  if (level !== seasonData.vqjLv + 1) refuse(Refused.Outdated);
  const row = VQLanxujueTbl.getCfg(level) ?? refuse(Refused.TopLevel);
  // Paid before the level is raised, so if pay throws, the level stays as it was.
  const inv = toJson(pay(player, row.cost));
  seasonData.vqjLv = level;
  // Needs the new level already in place, and has to run before combatPower is read for the
  // answer.
  refreshSeasonProps(player, season);
  return { numbers: [level, seasonData.vqjExp], texts: [inv, String(data.combatPower)] };
};

export const loginDaysOf = (season: number): VQSeasonLogindayTbl[] =>
  VQSeasonLogindayTbl.getAllCfg().filter((row) => row.season_id === season);

/**
 * Turns the two states that forbid a claim into refusals; with any other state it simply returns.
 */
function requireDue(state: PassState): void {
  if (state === PassState.Recevied) refuse(Refused.AlreadyClaimed);
  if (state === PassState.NoReceive) refuse(Refused.ConditionUnmet);
}

function claimPassTask(player: Player, { row: { id: season } }: Season, taskId: number): void {
  const row = VQSeasonBattlepassMissionTbl.getCfg(taskId);
  if (row?.season !== season) refuse(Refused.Outdated);
  requireDue(passTaskState(player.data.seasonData.bp, row));
  earnPassTask(player, row);
  // Counted here and not in earnPassTask, so other callers of that function do not raise the
  // counter.
  count(player, ServerCounter.SeasonTasks);
}

/**
 * Does not ask whether the task is due or already earned; claimPassTask makes sure of that first.
 */
export function earnPassTask(player: Player, row: VQSeasonBattlepassMissionTbl): void {
  passTask(player, row).s = 1;
  addPassExp(player, row.season, row.exp);
}

export function addPassExp(player: Player, season: number, exp: number): void {
  const { bp } = player.data.seasonData;
  const rows = VQSeasonBattlepassLevelTbl.getArrBySeasonId(season);
  // Experience stops at the last level's: with 1000 there, 950 and 100 more make 1000, not 1050. A
  // season without level rows leaves it at 0.
  bp.exp = Math.min(bp.exp + exp, rows.at(-1)?.exp ?? 0);
  // The level follows from the experience, so one gain can pass several levels at once.
  bp.lv = levelAt(rows, bp.exp);
}

function buyLevels(player: Player, season: Season, levels: number) {
  // Buying ends with the season, while the claims have no such check.
  refuseIf(whyOver(season));
  const { row } = season;
  const rows = VQSeasonBattlepassLevelTbl.getArrBySeasonId(row.id);
  const { exp } = player.data.seasonData.bp;
  const now = levelAt(rows, exp);
  const top = rows.at(-1)?.level ?? 0;
  // The amount comes from the client, so wholeNumber looks at it before it enters the sum and the
  // price.
  if (now + wholeNumber(levels, 1) > top) refuse(Refused.TopLevel);
  const inv = pay(player, times(row.expcost.slice(0, 1), levels));
  // The distance between the two levels is added, which keeps the progress within the present one.
  // If level 3 begins at 300 and level 5 at 500, two levels bought at 340 lead to 540, unless the
  // last level caps it.
  addPassExp(player, row.id, expOfLevel(rows, now + levels) - expOfLevel(rows, now));
  return inv;
}

/** The levels that a track of the pass owes. */
export const dueLevels = (bp: SeasonPassData, season: number, isPaid: boolean) =>
  VQSeasonBattlepassLevelTbl.getArrBySeasonId(season).filter(
    (row) => seasonPassState(bp, row, isPaid) === PassState.CanReceive,
  );

/** Marks every reached level of both tracks as claimed, and gives its rewards. */
export function takeLevels({ data }: Player, season: number): ItemPair[] {
  const { bp } = data.seasonData;
  // Both lists are drawn up before either mark moves, as the state of a level is read from the
  // same bp.
  const [free, paid] = [dueLevels(bp, season, false), dueLevels(bp, season, true)];
  // A track that owes nothing keeps its mark. The last row must be the highest level, since one
  // number stands for all those below it.
  bp.rnLv = free.at(-1)?.level ?? bp.rnLv;
  bp.raLv = paid.at(-1)?.level ?? bp.raLv;
  return [
    ...free.flatMap(({ rewardNormal }) => rewardNormal),
    ...paid.flatMap(({ rewardAdv }) => rewardAdv),
  ];
}

/** A row pays with those of its mission before it. */
export function takeTrialTask({ data }: Player, season: number, id: number): ItemPair[] {
  const { trial } = data.seasonData;
  const rows = trialTasksOf(season);
  const row = rows.find((one) => one.id === id) ?? refuse(Refused.Outdated);
  const state = trialTaskState(trial, row);
  if (state === TrialState.HasReceived) refuse(Refused.AlreadyClaimed);
  if (state === TrialState.NoReceive) refuse(Refused.ConditionUnmet);
  // Collected before the mark below is set, because trialTaskState reads the same trial. With rows
  // 11, 12 and 13 in one mission and 11 claimed, asking for 13 pays 12 and 13.
  const due = rows.filter(
    (one) =>
      one.mission === row.mission &&
      one.id <= id &&
      trialTaskState(trial, one) === TrialState.CanReceive,
  );
  trial.getDic[row.mission] = id;
  // The score grows by the exp of every row paid here, not just of the one asked for.
  trial.score += due.reduce((sum, { exp }) => sum + exp, 0);
  return due.flatMap(({ reward }) => reward);
}

export function takeTrialSteps({ data }: Player, season: number, id: number): ItemPair[] {
  const { trial } = data.seasonData;
  const rows = VQSeasonTrialTaskRewardTbl.getArrBySeasonId(season);
  const row = rows.find(({ ID }) => ID === id) ?? refuse(Refused.Outdated);
  const state = trialStepState(trial, row);
  if (state === TrialState.HasReceived) refuse(Refused.AlreadyClaimed);
  if (state === TrialState.NoReceive) refuse(Refused.ConditionUnmet);
  const due = rows.filter(
    (one) => one.ID <= id && trialStepState(trial, one) === TrialState.CanReceive,
  );
  // One id marks the steps of the whole season, unlike the tasks, which keep one for each mission.
  // It is set after the due steps are collected.
  trial.rewardId = id;
  return due.flatMap(({ reward }) => reward);
}

/** The goals of the whole score, up to one of them. */
export function takeScoreGoals(player: Player, season: number, id: number): ItemPair[] {
  const score = scoreOf(player, season);
  const row = scoreGoalsOf(season).find(({ ID }) => ID === id) ?? refuse(Refused.Outdated);
  if (score.rewardId >= id) refuse(Refused.AlreadyClaimed);
  // Only the goal asked for is compared with the points. The lower ones are paid along with it,
  // which needs the goals' scores to rise with their ids.
  if (totalPoints(score) < row.score) refuse(Refused.ConditionUnmet);
  // With goal 2 claimed last, asking for 5 pays 3, 4 and 5.
  const due = scoreGoalsOf(season).filter(({ ID }) => ID > score.rewardId && ID <= id);
  score.rewardId = id;
  return due.flatMap(({ reward }) => reward);
}

/** The levels of one kind of score, up to one of them. */
export function takeScoreLevels(player: Player, season: number, id: number): ItemPair[] {
  const score = scoreOf(player, season);
  const row = VQSeasonScorelvTbl.getCfg(id);
  if (row?.season !== season) refuse(Refused.Outdated);
  const { maintype: kind, level, lowerlimit } = row;
  // Each kind of score has its own mark, and a kind never claimed counts as level 0.
  const claimed = score.levelDic[kind] ?? 0;
  if (claimed >= level) refuse(Refused.AlreadyClaimed);
  if (pointsOfKind(score, kind) < lowerlimit) refuse(Refused.ConditionUnmet);
  score.levelDic[kind] = level;
  // The filter uses the mark as it was before this claim: from 2 to 4 it pays levels 3 and 4. A
  // level without a reward adds nothing.
  return scoreLevelsOf(season, kind)
    .filter((one) => one.level > claimed && one.level <= level)
    .flatMap(({ reward }) => reward ?? []);
}

export function takeFundRow({ data }: Player, row: VQSeasonFundTbl): ItemPair[] {
  const { fund, medal } = data.seasonData;
  const isDue = (isPaid: boolean) =>
    fundState(fund, daysCome(medal), row, isPaid) === PassState.CanReceive;
  // The tracks are judged apart, so a row whose free part was claimed earlier can still pay its
  // paid part alone.
  const [free, paid] = [isDue(false), isDue(true)];
  if (free) fund.arr.push(row.id);
  if (paid) fund.paidArr.push(row.id);
  return [...(free ? row.rewardNormal : []), ...(paid ? row.reward : [])];
}

/**
 * The record begins as already bought, at the time the caller gives.
 */
export const newGift = (seasonId: number, buyTime: number): UserSeasonGiftData =>
  UserSeasonGiftData.with({ seasonId, isBuy: true, buyTime });

/** How a season ends: its places are paid, and what was reached and not taken goes by mail. */
import { eRankType } from "../../../client/message/enums";
import { mergePairs } from "../../../client/src/module/item/rules";
import { bandOf } from "../../../client/src/module/VQRanking/rules";
import {
  daysCome,
  giftRewards,
  loginDayState,
  medalProgress,
  PassState,
  passTaskState,
  pointsOfKind,
  scoreGoalsOf,
  ScoreKind,
  scoreLevel,
  scoreLevelsOf,
  seasonAt,
  SeasonState,
  TaskPeriod,
  totalPoints,
  TrialState,
  trialStepState,
  trialTasksOf,
  trialTaskState,
} from "../../../client/src/module/VQSeason/rules";
import {
  type ItemPair,
  VQSeasonFundTbl,
  VQSeasonMedalTbl,
  VQSeasonRankTbl,
  VQSeasonTbl,
  VQSeasonTeaserGiftTbl,
  VQSeasonTrialTaskRewardTbl,
} from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { resetTime } from "../../resetTime";
import { sendMail } from "../mails";
import { noteSettled, rankingOf } from "../rankings";
import {
  earnPassTask,
  loginDaysOf,
  takeFundRow,
  takeLevels,
  takeScoreGoals,
  takeScoreLevels,
  takeTrialSteps,
  takeTrialTask,
} from "./claims";
import { passTasksOf, scoreOf } from "./progress";
import { runOf } from "./run";

/**
 * Mail for the unclaimed rewards of bought packs. Like GOALS_MAIL it has a fixed id, while the
 * pass, the trial and the fund take theirs from the season's row.
 */
const GIFT_MAIL = 4904;
/** Medals, the days' gifts, and the goals of the score. */
const GOALS_MAIL = 4905;

/** On the morning of the last day. A place pays only whoever has the points that its row wants. */
export function payPlaces(server: GameServer): void {
  const season = seasonAt(server.openedAt, server.now, resetTime());
  // Runs daily, so on days when no season is in its Ended state it stops here.
  if (season?.state !== SeasonState.Ended) return;
  const { id, name } = season.row;
  const bands = VQSeasonRankTbl.getCfgAll(id);
  rankingOf(server, eRankType.season).forEach(([player, score], at) => {
    const place = at + 1;
    // The score goes in beside the place, so a good place can still yield no band, and then no
    // mail is sent.
    const band = bandOf(bands, place, score);
    if (band)
      sendMail(player, band.mail_id, { values: [name, place], reward: band.bonus, isPaid: false });
  });
  noteSettled(server, eRankType.season);
}

/** A day's and a week's tasks begin anew; those that were reached are not lost. */
export function renewTasks(player: Player, isNewWeek: boolean): void {
  // On a new day this runs before refresh, so runOf may still name an earlier season. Its reached
  // tasks are then earned before payLeftovers gathers the levels.
  const { bp } = player.data.seasonData;
  if (isNewWeek) runOf(player).weekSince = {};
  // A new week renews the daily tasks as well. Tasks counted over the whole season are in neither
  // list and keep their progress.
  const periods = isNewWeek ? [TaskPeriod.Day, TaskPeriod.Week] : [TaskPeriod.Day];
  for (const row of passTasksOf(runOf(player).id)) {
    if (!periods.includes(row.trigger)) continue;
    // Has to come before the reset below, which wipes the progress that passTaskState judges by.
    if (passTaskState(bp, row) === PassState.CanReceive) earnPassTask(player, row);
    // A task without a record has nothing to reset, and none is created for it.
    const begun = bp.tDic[row.type]?.[row.mission];
    if (begun) Object.assign(begun, { exp: 0, s: 0 });
  }
}

/**
 * Sends at most five mails for the run that the player is still in. It must be called before
 * beginSeason, and once per run: medals, days' gifts and packs are not marked as taken here.
 */
export function payLeftovers(player: Player): void {
  const { id } = runOf(player);
  const season = VQSeasonTbl.getCfg(id);
  if (!season) return;
  const { bp, fund, trial, medal, giftDic, logindayArr } = player.data.seasonData;
  // Rewards are merged first, and an empty list sends no mail.
  const send = (mail: number, pairs: ItemPair[], isPaid = false) => {
    const reward = mergePairs(pairs);
    if (reward.length > 0) sendMail(player, mail, { values: [season.name], reward, isPaid });
  };
  // Reached tasks are earned before takeLevels runs, so that what they bring to the pass can count
  // in its mail.
  for (const row of passTasksOf(id))
    if (passTaskState(bp, row) === PassState.CanReceive) earnPassTask(player, row);
  send(season.battlepass_mail_id, takeLevels(player, id), bp.pay === 1);

  // The tasks are taken before the step is looked up, because trialStepState judges by the same
  // trial record.
  const tasks = trialTasksOf(id).flatMap((row) =>
    trialTaskState(trial, row) === TrialState.CanReceive ? takeTrialTask(player, id, row.id) : [],
  );
  // One call with the last receivable step's ID is made, instead of a call per step.
  const step = VQSeasonTrialTaskRewardTbl.getArrBySeasonId(id).findLast(
    (row) => trialStepState(trial, row) === TrialState.CanReceive,
  );
  send(season.trialTask_mail_id, [...tasks, ...(step ? takeTrialSteps(player, id, step.ID) : [])]);

  const fundRows = VQSeasonFundTbl.getAllCfg().filter((row) => row.season_id === id);
  send(
    season.fund_mail_id,
    fundRows.flatMap((row) => takeFundRow(player, row)),
    fund.isBuy,
  );

  const gift = giftDic[id];
  const packs = VQSeasonTeaserGiftTbl.getCfg(id);
  if (gift?.isBuy && packs) {
    // Rewards and packs.collect run in parallel: with only collect[0] in gift.arr, the rewards
    // from index 1 on are left.
    const left = giftRewards(packs).filter((_, at) => !gift.arr.includes(packs.collect[at]));
    send(GIFT_MAIL, left.flat(), true);
  }
  send(GOALS_MAIL, [
    ...VQSeasonMedalTbl.getArrBySeasonId(id).flatMap(({ type, condition, reward }) => {
      // A medal is due when its progress meets the need and its type is not in getArr. A season
      // without a record counts as nothing taken.
      const [have, need] = medalProgress(medal, type, condition);
      return have >= need && !medal.dataDic[id]?.getArr.includes(type) ? reward : [];
    }),
    ...loginDaysOf(id).flatMap((row) => {
      const isLeft = loginDayState(logindayArr, daysCome(medal), row) === PassState.CanReceive;
      return isLeft ? row.reward : [];
    }),
    ...leftScore(player, id),
  ]);
}

/**
 * Levels are compared by number, goals by ID.
 */
function leftScore(player: Player, season: number): ItemPair[] {
  const score = scoreOf(player, season);
  // Picks the last goal within the total, which relies on rows that rise by score. Below the first
  // goal there is none.
  const goal = scoreGoalsOf(season).findLast((row) => row.score <= totalPoints(score));
  const levels = [ScoreKind.Gameplay, ScoreKind.Progression, ScoreKind.Collection].flatMap(
    (kind) => {
      const reached = scoreLevel(scoreLevelsOf(season, kind), pointsOfKind(score, kind));
      // A kind without an entry counts as level 0. With level 3 reached and 1 taken, a single call
      // is made with the ID of level 3.
      const isLeft = reached && reached.level > (score.levelDic[kind] ?? 0);
      return isLeft ? takeScoreLevels(player, season, reached.ID) : [];
    },
  );
  const goals = goal && goal.ID > score.rewardId ? takeScoreGoals(player, season, goal.ID) : [];
  return [...levels, ...goals];
}

/*
 * Runs trials in which finished tasks raise a score, the score reaches levels, and the end brings
 * a reward for the level and a place on a ranking. Each player has one record per trial in
 * `trialData.etd`, while `gb1` and `gr1` hold the purchase and the fetched days of the current
 * gift. `comeToTrial` opens the record that tasks, levels and packs depend on; the daily job
 * closes the tasks, and unfetched rewards are mailed some days later. The rankings go by the
 * server's opening day, a player's claims by his own `svrOpenTime`.
 */
import { eCmdType, toJson } from "../../client/message/commands";
import { eRankType, FunctionOpenType, TrialClaim } from "../../client/message/enums";
import { OneTrialData } from "../../client/message/game/PlayModeMsg";
import {
  dueLevel,
  levelAt,
  packsLeft,
  packsOf,
  ReceiveStatus,
  taskStatus,
  tasksOf,
  totalOf,
  trialOfDay,
} from "../../client/src/module/VQLevelTrial/rules";
import {
  type ItemPair,
  VQTrialGift1Tbl,
  VQTrialLevelTbl,
  VQTrialTaskTbl,
  VQTrialTbl,
} from "../../client/src/tbl";
import { dayNumber, dayStart, SECONDS_PER_DAY } from "../../client/src/utils/calendar";
import type { CommandHandler, GameServer } from "../GameServer";
import { sell } from "../orders";
import type { Player } from "../Player";
import { grant, requireFunction, sync } from "../players";
import { Refused, refuse } from "../refuse";
import { standingOf } from "../residents/life";
import { strideOf, zealOf } from "../residents/zeal";
import { resetTime } from "../resetTime";
import { sendMail } from "./mails";
import { onRanking, settleRanking } from "./rankings";

/** What nobody has fetched comes by mail so many days after the end. */
const DAYS_TO_FETCH = 7;
/**
 * Residents sit the trials too: of all points they have between these shares by the end. Whoever plays as
 * usual has them all, and so have a few of the keenest; the beginners among them have less.
 */
const RESIDENTS = { least: 0.3, most: 1.05, experienced: 30 };

/** All tasks pay multiples of it. */
const SCORE_STEP = 10;

/**
 * Each trial has a ranking of its own: trial 3 uses type 703.
 */
const rankOf = (trialId: number): eRankType => 700 + trialId;
const rewardsOf = (gift: VQTrialGift1Tbl): ItemPair[][] => [
  gift.reward1,
  gift.reward2,
  gift.reward3,
  gift.reward4,
];

/** Trials by the server's days: tasks give points, points levels, and the end a place on the list. */
export function levelTrials(server: GameServer): void {
  const firstDay = dayStart(server.openedAt, resetTime());
  for (const trial of VQTrialTbl.getAllCfg()) {
    // Days count from 1 and `end_time` is the last day included. A trial of days 1 to 7 runs from
    // the first day's start until seven days after it.
    const [from, end] = [trial.star_time - 1, trial.end_time].map(
      (days) => firstDay + days * SECONDS_PER_DAY,
    );
    // The last tasks come on the last day.
    const between = [end - SECONDS_PER_DAY, end] as const;
    onRanking(server, rankOf(trial.id), (one) => scoreIn(one, trial.id, from, end), { between });
  }

  server.schedule.daily("levelTrials", resetTime(), () => {
    // Each player's tasks end by his own day count, whereas the ranking below is settled by the
    // server's.
    for (const player of server.players) endTasks(player, endedBefore(dayOf(player)));
    const ended = endedBefore(today(server));
    if (!ended) return;
    settleRanking(server, rankOf(ended.id), {
      mail: ended.end_mail_id,
      values: (place) => [ended.name, place],
    });
  });

  server.onEnter((player) => {
    comeToTrial(player, dayOf(player));
    sync(player, "trialData");
  });

  server.onNewDay((player) => {
    const day = dayOf(player);
    comeToTrial(player, day);
    // With an `end_time` of 7 this begins on day 15. It holds on later days too, but what was
    // mailed is marked in the record and does not go out again.
    for (const trial of VQTrialTbl.getAllCfg())
      if (day > trial.end_time + DAYS_TO_FETCH) mailWhatIsLeft(player, trial);
    sync(player, "trialData");
  });

  server.onCommand(eCmdType.trial_get, trial_get);
  server.onCommand(eCmdType.trial_gift1, trial_gift1);

  sell(server, (player, { id }) => {
    const trial = trialOfDay(dayOf(player));
    const gift = VQTrialGift1Tbl.getCfg(trial?.id ?? 0);
    if (!trial || gift?.recharge_id !== id) return undefined;
    return {
      refusal: player.data.trialData.gb1 === 1 ? Refused.SoldOut : undefined,
      // Hands out no goods: the purchase only sets `gb1`, and the shares are fetched by day
      // through `trial_gift1`.
      deliver() {
        player.data.trialData.gb1 = 1;
        sync(player, "trialData");
        return [];
      },
      term: { endsAt: endOf(trial, player), worth: () => rewardsOf(gift).flat() },
    };
  });

  sell(server, (player, { id }) => {
    const trial = trialOfDay(dayOf(player));
    const pack = trial && packsOf(trial.id).find(({ recharge_id }) => recharge_id === id);
    const record = trial && player.data.trialData.etd[trial.id];
    if (!pack || !record) return undefined;
    const left = packsLeft(pack, record);
    return {
      refusal: left > 0 ? undefined : Refused.SoldOut,
      deliver() {
        // Each purchase is noted in the record from which `packsLeft` works out what remains.
        record.packs.push(pack.ID);
        sync(player, "trialData");
        return pack.reward1;
      },
      term: { endsAt: endOf(trial, player), left, worth: () => pack.reward1 },
    };
  });
}

const today = (server: GameServer) => dayNumber(server.openedAt, server.now, resetTime());

/**
 * Finds a trial on one day only, the first after its end: an `end_time` of 7 matches day 8.
 */
const endedBefore = (day: number): VQTrialTbl | undefined =>
  VQTrialTbl.getAllCfg().find(({ end_time }) => end_time === day - 1);

const dayOf = ({ server, data }: Player) => dayNumber(data.svrOpenTime, server.now, resetTime());

const endOf = ({ end_time }: VQTrialTbl, { data }: Player) =>
  dayStart(data.svrOpenTime, resetTime()) + end_time * SECONDS_PER_DAY;

/**
 * The three take functions check the claim, mark it in the record and return the rewards; granting
 * happens here, so a refused claim gives nothing.
 */
const trial_get: CommandHandler<eCmdType.trial_get> = (player, [action, id]) => {
  requireFunction(player, FunctionOpenType.PlayerLv, player.server.now);
  const rewards =
    action === TrialClaim.Task
      ? takeTask(player, id, dayOf(player))
      : action === TrialClaim.Level
        ? takeLevel(player, id)
        : action === TrialClaim.Final
          ? takeFinal(player, id, dayOf(player))
          : refuse(Refused.BadRequest);
  return {
    numbers: [action, id],
    texts: [toJson(player.data.trialData), toJson(grant(player, rewards))],
  };
};

const trial_gift1: CommandHandler<eCmdType.trial_gift1> = (player, [action, day]) => {
  const { trialData } = player.data;
  const today = dayOf(player);
  const gift = VQTrialGift1Tbl.getCfg(trialOfDay(today)?.id ?? 0);
  // The place of the day in `collect` is also the place of its share: if `collect` is 1, 3, 5, 7,
  // then day 3 is at 1 and brings `reward2`.
  const at = gift?.collect.indexOf(day) ?? -1;
  if (action !== 1) refuse(Refused.BadRequest);
  if (!gift || at < 0) refuse(Refused.Outdated);
  // Only days still to come are refused; a missed one can be fetched later, while the trial lasts.
  if (trialData.gb1 !== 1 || day > today) refuse(Refused.ConditionUnmet);
  if (trialData.gr1.includes(day)) refuse(Refused.AlreadyClaimed);
  trialData.gr1.push(day);
  const inv = grant(player, rewardsOf(gift)[at]);
  return { numbers: [action, day], texts: [toJson(trialData), toJson(inv)] };
};

/** His deeds count from here on. The shares that he has left of the gift of his last trial come by mail. */
function comeToTrial(player: Player, day: number): void {
  const { trialData, achieveData } = player.data;
  const trial = trialOfDay(day);
  // Makes it harmless to call this at each entry and each new day: a trial already begun keeps its
  // base and score.
  if (trial && trialData.etd[trial.id]) return;
  // The 0 covers a player without records, for whom the maximum would be minus infinity. This is
  // read before the new record is added, which would otherwise pass for the last one.
  const lastTrial = Math.max(0, ...Object.keys(trialData.etd).map(Number));
  const gift = VQTrialGift1Tbl.getCfg(lastTrial);
  if (gift && trialData.gb1 === 1) {
    const left = rewardsOf(gift).filter((_, at) => !trialData.gr1.includes(gift.collect[at]));
    if (left.length > 0) sendMail(player, gift.mail_id, { reward: left.flat(), isPaid: true });
  }
  // Cleared even if no trial follows, else the same shares would be mailed again the next day.
  Object.assign(trialData, { gb1: 0, gr1: [] });
  if (!trial) return;
  const missions = tasksOf(trial.id).map(({ mission }) => mission);
  // Remembers the totals at the start, so that progress can be told from what was done before the
  // trial.
  const base = Object.fromEntries(missions.map((one) => [one, totalOf(achieveData, one)]));
  trialData.etd[trial.id] = OneTrialData.with({ base });
}

function takeTask(player: Player, id: number, day: number): ItemPair[] {
  const { trialData, achieveData } = player.data;
  const row = VQTrialTaskTbl.getCfg(id) ?? refuse(Refused.BadRequest);
  if (trialOfDay(day)?.id !== row.trial_id) refuse(Refused.Outdated);
  const record = trialData.etd[row.trial_id];
  const status = taskStatus(row, record, achieveData);
  if (status === ReceiveStatus.Received) refuse(Refused.AlreadyClaimed);
  if (status !== ReceiveStatus.CanReceive) refuse(Refused.ConditionUnmet);
  // The mark makes the task count as received, so its points are added once.
  record.tasks.push(id);
  record.score += row.exp;
  return row.reward;
}

function takeLevel({ data: { trialData } }: Player, id: number): ItemPair[] {
  const row = VQTrialLevelTbl.getCfg(id) ?? refuse(Refused.BadRequest);
  const record = trialData.etd[row.trial_id];
  // Only the level that `dueLevel` names can be taken, so the levels are claimed in its order.
  if (dueLevel(row.trial_id, record) !== id) refuse(Refused.ConditionUnmet);
  record.r1Arr.push(id);
  return row.reward1;
}

function takeFinal({ data: { trialData } }: Player, id: number, day: number): ItemPair[] {
  const row = VQTrialLevelTbl.getCfg(id) ?? refuse(Refused.ConditionUnmet);
  const record = trialData.etd[row.trial_id];
  const trial = VQTrialTbl.getCfg(row.trial_id);
  // Open from the day after the trial's last one, when its tasks can no longer be claimed.
  if (!record || !trial || day <= trial.end_time) refuse(Refused.TooEarly);
  if (record.r2 > 0) refuse(Refused.AlreadyClaimed);
  // Only the level that the final score reaches is paid, not the ones below it.
  if (levelAt(trial.id, record.score)?.ID !== id) refuse(Refused.ConditionUnmet);
  record.r2 = id;
  return row.reward2;
}

/** What he has done counts, claimed or not; from now on nothing does. */
function endTasks(player: Player, trial: VQTrialTbl | undefined): void {
  const { trialData, achieveData } = player.data;
  const record = trial && trialData.etd[trial.id];
  if (!record) return;
  // Worked out before the record changes, since `taskStatus` reads the same record, and its `base`
  // is emptied below.
  const due = tasksOf(trial.id).filter(
    (row) => taskStatus(row, record, achieveData) === ReceiveStatus.CanReceive,
  );
  for (const { ID, exp } of due) {
    record.tasks.push(ID);
    record.score += exp;
  }
  record.base = {};
  const reward = due.flatMap((row) => row.reward);
  if (reward.length > 0)
    sendMail(player, trial.mail_id, { values: [trial.name], reward, isPaid: false });
  sync(player, "trialData");
}

function mailWhatIsLeft(player: Player, trial: VQTrialTbl): void {
  const record = player.data.trialData.etd[trial.id];
  if (!record) return;
  const reached = levelAt(trial.id, record.score);
  // Copied, because more rewards are pushed on below and the table's own row must not grow.
  const left = record.r2 > 0 ? [] : [...(reached?.reward2 ?? [])];
  // Noting a level as taken makes `dueLevel` move on to the next; the loop relies on this to reach
  // 0.
  for (let due = dueLevel(trial.id, record); due > 0; due = dueLevel(trial.id, record)) {
    record.r1Arr.push(due);
    left.push(...(VQTrialLevelTbl.getCfg(due)?.reward1 ?? []));
  }
  // A claim already made keeps its value. Where no level was reached, 1 merely marks the trial as
  // finished with.
  record.r2 ||= reached?.ID ?? 1;
  if (left.length > 0)
    sendMail(player, trial.mail_id, { values: [trial.name], reward: left, isPaid: false });
}

function scoreIn(player: Player, trialId: number, from: number, end: number): number {
  // Only real players have their score read from a record; a resident's is worked out anew from
  // the time.
  if (!player.isResident) return player.seen.trialData.etd[trialId]?.score ?? 0;
  // Time stops at the end of the trial, so a resident's score stays put from then on.
  const time = Math.min(player.server.now, end);
  if (time < from) return 0;
  const total = tasksOf(trialId).reduce((sum, { exp }) => sum + exp, 0);
  const { least, most, experienced } = RESIDENTS;
  // A zeal of 0.5 gives 0.3 + 0.75 * 0.5 = 0.675 of all points.
  const pace = least + (most - least) * zealOf(player, trialId, 0);
  const done = strideOf(player, (time - from) / (end - from));
  const share = pace * done * Math.min(standingOf(player, time) / experienced, 1);
  // Of 1,000 points, a share of 0.3375 gives 337.5, cut down to 330, a score that tasks could have
  // paid. The share is capped at 1 because the pace may reach 1.05.
  return Math.floor((total * Math.min(share, 1)) / SCORE_STEP) * SCORE_STEP;
}

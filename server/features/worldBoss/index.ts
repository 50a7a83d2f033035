/*
 * Runs the world boss, where the damage done counts and not the victory. A fight, played out or
 * computed at once, ends in weigh, which updates the player's day record, enters both rankings and
 * grants the stages newly reached. The day ranking holds the best single fight and the week
 * ranking the sum of them all. Residents are given estimated damage from their combat power and
 * enter the same rankings. Timed jobs bring the residents up to date, then pay and reset each
 * ranking.
 */
import { eCmdType, toJson } from "../../../client/message/commands";
import {
  eRankType,
  eTeamtype,
  FunctionOpenType,
  ServerCounter,
  WorldBossPurchase,
} from "../../../client/message/enums";
import {
  attemptPrice,
  attemptsLeft,
  DRAWN,
  stagesAt,
} from "../../../client/src/module/VQWorldBoss/rules";
import { type ItemPair, VQWorldBossTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { count, grant, hasEarnedFunction, pay, requireFunction, sync } from "../../players";
import { Refused, refuse } from "../../refuse";
import { onResidentHours } from "../../residents/hours";
import { resetTime } from "../../resetTime";
import { drawDrops } from "../explore/steps";
import {
  againstGroup,
  computeFight,
  type ComputedFight,
  type Lineup,
  onServerFight,
  openFight,
} from "../fights";
import { broadcast } from "../chat/lines";
import { sendMail } from "../mails";
import { addScore, enterScore, onRanking, rankingOf, scoreIn, settleRanking } from "../rankings";

const MONDAY = 1;
const [DAY_MAIL, WEEK_MAIL] = [3100, 3101];
const LEFT_MAIL = 3102;
const CHAMPION_NOTICE = 3100;

const RESIDENTS = { early: 0.4, everySeconds: 1200, attempts: 4 };
/**
 * What a usual lineup does him is a quarter of its power; a weaker one than `fullPower` falls early, and
 * each million above the first adds `growth` to the share, as it does with players.
 */
const HARM = { share: 0.25, fullPower: 500_000, decline: 3.5, growth: 0.08 };

/** The boss who only weighs the blows: attempts, stages, and the rankings of day and week. */
export function worldBoss(server: GameServer): void {
  onRanking(server, eRankType.userWorldBossDayRank);
  onRanking(server, eRankType.userWorldBossWeekRank);

  server.onNewDay((player) => {
    // Written into the existing object. The clearing of dailyMaxHarm is what lets the stages be
    // earned again each day.
    Object.assign(player.data.userWorldBossData, {
      ...{ dailyCount: 0, dailyBuyCount: 0, dailyMaxHarm: 0, lastHarm: 0 },
    });
    sync(player, "userWorldBossData");
  });

  const visits = onResidentHours(server, "worldBossResidents", RESIDENTS.everySeconds, (times) => {
    // Residents without a score today are the ones still to come. At 4 attempts a turn, 3 turns at
    // once let up to 12 of them in.
    const waiting = server.residents.filter(
      (one) => scoreIn(one, eRankType.userWorldBossDayRank) === 0,
    );
    for (const one of server.chance.shuffle(waiting).slice(0, RESIDENTS.attempts * times))
      weighResident(one);
  });
  server.schedule.weekly("worldBossWeek", MONDAY, resetTime(), () => {
    visits();
    const type = eRankType.userWorldBossWeekRank;
    // Read before settleRanking, which resets the ranking. An empty ranking, or a harm of 0,
    // brings no notice.
    const [champion, harm] = rankingOf(server, type).at(0) ?? [];
    // The harm is shown in units of 10,000, rounded up: 1,234,567 reads 124万.
    if (champion && harm)
      broadcast(server, CHAMPION_NOTICE, champion.data.nickname, `${Math.ceil(harm / 10_000)}万`);
    settleRanking(server, type, { mail: WEEK_MAIL, resets: true });
  });
  server.schedule.daily("worldBossDay", resetTime(), () => {
    visits();
    settleRanking(server, eRankType.userWorldBossDayRank, { mail: DAY_MAIL, resets: true });
    // Early risers: nobody finds an empty ranking.
    for (const one of server.everybodyKnown)
      if (one.isResident && one.chance.random() < RESIDENTS.early) weighResident(one);
  });

  server.onResident("worldBoss", (resident) => weighResident(resident));

  onServerFight(server, eTeamtype.worldBoss, (player, { row }) => {
    const boss = bossFor(player);
    // The fight was asked for by a row that may no longer be the current boss.
    if (boss.id !== row) refuse(Refused.Outdated);
    // However it ends, he has weighed it; a fight that comes to no blow costs no attempt.
    return {
      fight: lineupOf(player),
      // isOfToday goes on to weigh: a fight from an earlier day is scored and rewarded but does
      // not use up one of today's attempts.
      settle: (fight) => (fight.isVoid ? {} : { reward: weigh(player, fight, fight.isOfToday) }),
      tellLeft: () =>
        sendMail(player, LEFT_MAIL, { values: [player.data.userWorldBossData.lastHarm] }),
    };
  });

  server.onCommand(eCmdType.worldBossBuy, (player, [kind, amount]) => {
    const { userWorldBossData: day } = player.data;
    if (amount !== 1) refuse(Refused.BadRequest);
    if (kind === WorldBossPurchase.Attempt) {
      requireFunction(player, FunctionOpenType.WorldBoss, server.now);
      const price = attemptPrice(settings(), day) ?? refuse(Refused.PurchaseLimit);
      // Paid before the count goes up, so a refused payment neither adds an attempt nor raises the
      // next price.
      const spent = pay(player, [price]);
      day.dailyBuyCount++;
      return { texts: [toJson(day), toJson(spent)] };
    }
    if (kind !== WorldBossPurchase.QuickFight) refuse(Refused.BadRequest);
    // An open fight has not been counted yet, so it holds back one attempt: with 1 left and a
    // fight open, 1 <= 1 refuses the quick one.
    const held = Number(openFight(player, eTeamtype.worldBoss) !== undefined);
    if (attemptsLeft(bossFor(player), day) <= held) refuse(Refused.NoTimesLeft);
    // dailyCount rises in weigh alone, and without a counted fight today no quick fight gets this
    // far, so the first of the day has to be a played one.
    if (day.dailyCount === 0) refuse("今天先当面过一次秤");
    const fight = computeFight(lineupOf(player), player.chance.int(0, 2 ** 31 - 1));
    const reward = weigh(player, fight);
    return { texts: [toJson(day), reward ? toJson(reward) : ""] };
  });
}

function settings(): VQWorldBossTbl {
  return VQWorldBossTbl.getCfg() ?? refuse(Refused.NotOpen);
}

/** Refuses one who has no attempt left. */
function bossFor(player: Player): VQWorldBossTbl {
  requireFunction(player, FunctionOpenType.WorldBoss, player.server.now);
  const boss = settings();
  if (attemptsLeft(boss, player.data.userWorldBossData) === 0) refuse(Refused.NoTimesLeft);
  return boss;
}

function lineupOf(player: Player): Lineup {
  const { fightId, battleRound } = settings();
  return {
    ...againstGroup(player, fightId),
    // `void` drops the value of the assignment, so that the callback returns nothing.
    rules: (combat) => void (combat.roundMax = battleRound),
  };
}

/** Enters the damage, and pays the stages that the day's best has newly reached. */
function weigh(player: Player, { statistics }: ComputedFight, isOfToday = true) {
  const { userWorldBossData: day } = player.data;
  const boss = settings();
  const harm = statistics[0].blue.reduce((sum, { damage }) => sum + damage, 0);
  const best = Math.max(day.dailyMaxHarm, harm);
  // Must be cut before dailyMaxHarm is overwritten below. If the old best reached 2 stages and the
  // new one reaches 5, entries 2, 3 and 4 are due; a fight that does not beat the best cuts an
  // empty piece.
  const due = boss.reward.slice(stagesAt(boss, day.dailyMaxHarm), stagesAt(boss, best));
  if (isOfToday) day.dailyCount++;
  Object.assign(day, { dailyMaxHarm: best, lastHarm: harm });
  enterHarm(player, harm);
  count(player, ServerCounter.WorldBoss);
  sync(player, "userWorldBossData");
  // For the key DRAWN the second value says what to draw from and is no amount; other pairs are
  // granted as they stand.
  const reward = due.flatMap(([key, amount]): ItemPair[] =>
    key === DRAWN ? drawDrops(player.chance, amount) : [[key, amount]],
  );
  return reward.length > 0 ? grant(player, reward) : undefined;
}

function enterHarm(player: Player, harm: number): void {
  const { userWorldBossDayRank: day, userWorldBossWeekRank: week } = eRankType;
  // Blows of 300 and then 200 leave 300 for the day but make 500 for the week.
  enterScore(player, day, Math.max(scoreIn(player, day), harm));
  addScore(player, week, harm);
}

function weighResident(resident: Player): void {
  if (!hasEarnedFunction(resident, FunctionOpenType.WorldBoss, resident.server.now)) return;
  const { combatPower } = resident.seen;
  // Half of fullPower gives 0.5 ** 3.5, about 0.09, so a power of 250,000 does roughly 5,500 an
  // attempt. From fullPower upwards this stays at 1.
  const strength = Math.min(combatPower / HARM.fullPower, 1) ** HARM.decline;
  // A power of 2,000,000 has a share of 0.25 + 0.08 = 0.33, about 660,000 an attempt before the
  // random spread. Up to one million the share stays at 0.25.
  const share = HARM.share + Math.max(combatPower / 1_000_000 - 1, 0) * HARM.growth;
  // Like a player he uses the day's free attempts: all of them count for the week.
  for (let attempt = 0; attempt < settings().freeTime; attempt++) {
    const harm = combatPower * share * strength * resident.chance.between(0.85, 1.15);
    enterHarm(resident, Math.round(harm));
  }
}

/*
 * Drives the season from a single alarm and answers the players' requests about it. Each ringing
 * that still counts compares the clock with the stored season, draws the bracket once the sign-up
 * is over, announces a new stage, fights a portion of the round that is due and sets the next
 * ringing. Requests reach the season through seasonNow, which may settle an old week first, and
 * nothing is drawn or fought until the season is marked as held. Changes are pushed to those
 * online who may enter.
 */
import { alarm } from "../../alarm";
import { type ChallengeServer, eCmdType, toJson } from "../../../client/message/commands";
import { eTeamChallengeStatus } from "../../../client/message/enums";
import { thirdPlaceRound } from "../../../client/src/module/VQTeamChallenge/rules/bracket";
import { stageAt } from "../../../client/src/module/VQTeamChallenge/rules/season";
import type { CommandHandler, GameServer } from "../../GameServer";
import type { Answer, Player } from "../../Player";
import { Refused, refuse } from "../../refuse";
import { stateOf } from "../../state";
import { type DueRound, drawBracket, fightRound, nextRound } from "./bracket";
import { mayEnter, numberOf, type Season, storedSeason, teamOf } from "./season";
import {
  giveFreeCoins,
  guesserIn,
  hasGuessed,
  placeBet,
  residentStakes,
  settleBets,
  takeReward,
} from "./stakes";
import { seasonNow } from "./seasonNow";
import { challengeTeams, completeTeams } from "./teams";

/** A fight of six lineups takes some ten milliseconds: whoever else is online must not wait for all. */
const FIGHTS_A_SECOND = 16;
const RESIDENT_BET_SECONDS = 600;
/** By the end of the sign-up so many have come whom nobody plays. */
const USUAL_CROWD = 381;

/** Of the alarms that have been set only the latest counts. */
const clockOf = stateOf("teamChallengeClock", (_: GameServer) => ({ rings: 0 }));

const turn = alarm("teamChallenge", (server, ring: number) => {
  // An alarm that was set earlier still rings, but carries an older count than the clock and ends
  // here. Without this, each extra ringAt would start a second chain of turns.
  if (ring !== clockOf(server).rings) return;
  const season = seasonNow(server);
  const { status, end } = stageAt(server.now);
  // Whatever fails below, the next stage begins.
  ringAt(server, end);
  // Empty rounds are the sign that no bracket has been drawn yet, so this happens once a season,
  // even if the first visitor comes long after the sign-up.
  if (season.isHeld && status > eTeamChallengeStatus.SignUp && season.rounds.length === 0) {
    completeTeams(server, season);
    drawBracket(server, season);
    tellRounds(server, season, 0);
  }
  // season.status is the stage last announced, while status comes from the clock. They differ once
  // per change, however often the alarm rings within a stage.
  if (season.status !== status) enterStage(server, season, status);
  const due = season.isHeld ? nextRound(season) : undefined;
  // A round that is long overdue is treated like one due now, so a season begun late catches up
  // round by round. The ringing one second later replaces the one set for the end of the stage.
  if (due && due.time <= server.now) {
    const isThrough = fightRound(server, season, due, FIGHTS_A_SECOND);
    if (isThrough) endRound(server, season, due);
    return ringAt(server, server.now + 1);
  }
  // Without a due round, or with one later than the stage, the end of the stage comes first.
  ringAt(server, Math.min(end, due?.time ?? end));
});

/** The challenge between the teams of all towns: a season a week. */
export function teamChallenge(server: GameServer): void {
  server.schedule.every("teamChallengeStakes", RESIDENT_BET_SECONDS, () => {
    // storedSeason is asked here because it merely reads. seasonNow would settle and begin a
    // season as a side effect.
    if (!server.settings.idleResidents && storedSeason(server).isHeld) stake(server);
  });

  challengeTeams(server);

  // Wraps the registration so that the right to enter is checked at every request, before the
  // handler runs. A command registered directly on the server would skip that check.
  const onOpen: typeof server.onCommand = (command, handler) =>
    server.onCommand(command, (player, ...request) => {
      if (!mayEnter(player)) refuse(Refused.NotOpen);
      return handler(player, ...request);
    });

  server.onEnter((player) => {
    if (!mayEnter(player)) return;
    // The first player to enter who may take part starts the clock. From then on the alarm keeps
    // itself going, so later arrivals must not set it again.
    if (clockOf(server).rings === 0) ringAt(server, server.now + 1);
    player.push(eCmdType.teamChallengeSvrList, listFor(player));
  });

  onOpen(eCmdType.teamChallengeSvrList, listFor);
  onOpen(eCmdType.teamChallengeSvrInfo, (player) => ({ texts: [toJson(entryFor(player))] }));
  onOpen(eCmdType.teamChallengeJoinNum, joinNum);
  onOpen(eCmdType.teamChallengeEnterFinal, (player) => giveFreeCoins(player, seasonNow(server)));
  onOpen(eCmdType.teamChallengeBet, bet);

  onOpen(eCmdType.teamChallengeReward, (player, [reward]) => ({
    numbers: [reward],
    texts: [toJson(takeReward(player, seasonNow(server)))],
  }));
}

function tell(server: GameServer, send: (player: Player) => void): void {
  for (const player of server.online) if (mayEnter(player)) send(player);
}

/**
 * The count is raised before it is handed to the alarm, so this ringing matches the clock and
 * those set before it no longer do.
 */
const ringAt = (server: GameServer, time: number) => turn(server, time, ++clockOf(server).rings);

function enterStage(server: GameServer, season: Season, status: eTeamChallengeStatus): void {
  // Stored before the push, so that the next turn within the same stage finds nothing to announce.
  season.status = status;
  const numbers = statusOf(server, season);
  tell(server, (one) => one.push(eCmdType.teamChallengeStatus, { numbers }));
  if (season.isHeld) stake(server);
}

/**
 * The stage and its start come from the clock and not from season.status, which may lag behind
 * until the alarm has rung.
 */
function statusOf(server: GameServer, season: Season): [eTeamChallengeStatus, number, number] {
  const { status, start } = stageAt(server.now);
  return [status, start, numberOf(server, season)];
}

/**
 * Sends one message for each round asked for. Rounds that are null or not there yet are passed
 * over, so callers may name them without checking.
 */
function tellRounds(server: GameServer, { rounds }: Season, ...changed: number[]): void {
  for (const round of changed) {
    const matches = rounds[round];
    if (!matches) continue;
    const answer: Answer<eCmdType.teamChallengeResult> = {
      numbers: [round],
      texts: [toJson(matches)],
    };
    tell(server, (one) => one.push(eCmdType.teamChallengeResult, answer));
  }
}

function endRound(server: GameServer, season: Season, { round, level }: DueRound): void {
  // Each match of the first round has two teams, so 64 matches give 128.
  const first = (season.rounds[0]?.length ?? 0) * 2;
  const third = thirdPlaceRound(first);
  // The winners now stand in the following round, and the match for the third place may have
  // changed too. The Set keeps a round from being sent twice when the following one is that match.
  tellRounds(server, season, ...new Set([round, ...(round < third ? [round + 1, third] : [])]));
  const decided = season.rounds[round]?.filter(([, , winner]) => winner).length ?? 0;
  // Finds the pool that belongs to what was just fought. At level 2, one decided match settles
  // pool 0 and two settle pool 1; level -1 settles pool 2 and level 1 pool 3. Any other level has
  // no pool and gives undefined.
  const match = { 2: decided - 1, [-1]: 2, 1: 3 }[level];
  if (match !== undefined) settleBets(server, season, match);
  // Whoever looks in late finds the guesses open before their teams are known.
  stake(server);
}

function stake(server: GameServer): void {
  const season = seasonNow(server);
  const match = residentStakes(server, season);
  // With no match open, residentStakes gives -1. That index finds no pool, and nothing is pushed.
  const pool = season.pools[match];
  if (!pool) return;
  const { bets, coins } = pool;
  const { status } = stageAt(server.now);
  tell(server, (one) =>
    one.push(eCmdType.teamChallengeBetInfo, {
      numbers: [status, bets[0], coins[0], bets[1], coins[1]],
      texts: [String(one.serverId)],
    }),
  );
}

/** Until the bracket is drawn, the other towns' teams are only counted. */
function joinedIn(server: GameServer, { teams, rounds }: Season): number {
  const { status, start, end } = stageAt(server.now);
  const signedUp = Object.values(teams).reduce((sum, { members }) => sum + members.length, 0);
  // Once there is a bracket, and before the sign-up begins, the stored members are the whole
  // count.
  if (rounds.length > 0 || status < eTeamChallengeStatus.SignUp) return signedUp;
  const isOver = status > eTeamChallengeStatus.SignUp;
  // The crowd grows evenly over the sign-up: halfway through, 381 * 0.5 is rounded down to 190, so
  // six stored members show as 196. Afterwards the share stays at 1.
  const share = isOver ? 1 : (server.now - start) / (end - start);
  return signedUp + Math.floor(USUAL_CROWD * share);
}

function entryFor(player: Player): ChallengeServer {
  const { server } = player;
  const season = seasonNow(server);
  const [status, stateStartTime, number] = statusOf(server, season);
  const { coins, states, hasReward } = guesserIn(season, player);
  // Turns the pools around into one array per side, indexed by match: bets of [6, 2] in the first
  // pool become 6 at the head of the left array and 2 at the head of the right one.
  const [betNumLeftArr, betNumRightArr] = [0, 1].map((side) =>
    season.pools.map(({ bets }) => bets[side]),
  );
  const [betAmountLeftArr, betAmountRightArr] = [0, 1].map((side) =>
    season.pools.map((pool) => pool.coins[side]),
  );
  return {
    svr: String(player.serverId),
    ...{ status, stateStartTime, season: number, matchData: season.rounds },
    activeJoinNum: joinedIn(server, season),
    ...{ betNumLeftArr, betNumRightArr, betAmountLeftArr, betAmountRightArr },
    myTeamGUID: teamOf(season, player.username)?.GUID ?? "",
    ...{
      myBetAmountArr: coins,
      myBetStateArr: states,
      hasGuessed: hasGuessed(player, season),
      rewardIsGet: hasReward,
    },
  };
}

function listFor(player: Player): Answer<eCmdType.teamChallengeSvrList> {
  const own = String(player.serverId);
  return { texts: [own, toJson([own])] };
}

const joinNum: CommandHandler<eCmdType.teamChallengeJoinNum> = (player) => {
  const { server } = player;
  const season = seasonNow(server);
  // Whoever comes late in the week finds the days that are past fought out within seconds.
  if (!season.isHeld) {
    season.isHeld = true;
    ringAt(server, server.now + 1);
  }
  return { numbers: [joinedIn(server, season)] };
};

const bet: CommandHandler<eCmdType.teamChallengeBet> = (player, [coins], [svr = "", GUID = ""]) => {
  const { server } = player;
  // A player can bet only under his own server's id; a missing id becomes an empty text and is
  // refused as well.
  if (svr !== String(player.serverId)) refuse(Refused.BadRequest);
  const season = seasonNow(server);
  const numbers = placeBet(player, season, coins, GUID);
  // Taken by position from what numbersOf in the stakes returns. The skipped places hold the
  // player's stock of coins and his own stake, which the others are not sent.
  const [, leftBets, leftCoins, rightBets, rightCoins, , status] = numbers;
  tell(server, (one) => {
    // He gets the same figures in the answer to his request.
    if (one === player) return;
    one.push(eCmdType.teamChallengeBetInfo, {
      numbers: [status, leftBets, leftCoins, rightBets, rightCoins],
      texts: [String(one.serverId)],
    });
  });
  return { numbers, texts: [svr, GUID] };
};

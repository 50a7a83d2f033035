import { type ChallengeServer, eCmdType, toJson } from "../../../client/message/commands";
import { eTeamChallengeStatus } from "../../../client/message/enums";
import { thirdPlaceRound } from "../../../client/src/module/VQTeamChallenge/rules/bracket";
import { seasonBegin, stageAt } from "../../../client/src/module/VQTeamChallenge/rules/season";
import type { GameServer } from "../../GameServer";
import type { Answer, Player } from "../../Player";
import { Refused, refuse } from "../../refuse";
import { stateOf } from "../../state";
import { type DueRound, drawBracket, fightRound, nextRound } from "./bracket";
import { beginSeason, mayEnter, numberOf, type Season, storedSeason, teamOf } from "./season";
import {
  giveFreeCoins,
  guesserIn,
  hasGuessed,
  payByMail,
  placeBet,
  residentStakes,
  settleBets,
  takeReward,
} from "./stakes";
import { challengeTeams } from "./teams";

/** A fight of six lineups takes some ten milliseconds: whoever else is online must not wait for all. */
const FIGHTS_A_SECOND = 16;
const RESIDENT_BET_SECONDS = 600;
/** By the end of the sign-up so many have come whom nobody plays. */
const USUAL_CROWD = 381;

/** Of the alarms that have been set only the latest counts. */
const clockOf = stateOf("teamChallengeClock", (_: GameServer) => ({ rings: 0 }));

/** The challenge between the teams of all towns: a season a week. */
export function teamChallenge(server: GameServer): void {
  const tell = (send: (player: Player) => void) => {
    for (const player of server.online) if (mayEnter(player)) send(player);
  };

  /** The season before is settled first. */
  const seasonNow = (): Season => {
    const season = storedSeason(server);
    if (season.begun === seasonBegin(server.now)) return season;
    if (season.isHeld) payByMail(server, season);
    return beginSeason(server);
  };

  const alarm = server.schedule.alarm("teamChallenge", (ring: number) => {
    if (ring !== clockOf(server).rings) return;
    const season = seasonNow();
    const { status, end } = stageAt(server.now);
    // Whatever fails below, the next stage begins.
    ringAt(end);
    if (season.isHeld && status > eTeamChallengeStatus.SignUp && season.rounds.length === 0) {
      drawBracket(server, season);
      tellRounds(season, 0);
    }
    if (season.status !== status) enterStage(season, status);
    const due = season.isHeld ? nextRound(season) : undefined;
    if (due && due.time <= server.now) {
      const isThrough = fightRound(server, season, due, FIGHTS_A_SECOND);
      if (isThrough) endRound(season, due);
      return ringAt(server.now + 1);
    }
    ringAt(Math.min(end, due?.time ?? end));
  });
  const ringAt = (time: number) => alarm(time, ++clockOf(server).rings);

  const enterStage = (season: Season, status: eTeamChallengeStatus) => {
    season.status = status;
    const numbers = statusOf(season);
    tell((one) => one.push(eCmdType.teamChallengeStatus, { numbers }));
    if (season.isHeld) stake();
  };
  const statusOf = (season: Season): [eTeamChallengeStatus, number, number] => {
    const { status, start } = stageAt(server.now);
    return [status, start, numberOf(server, season)];
  };

  const tellRounds = ({ rounds }: Season, ...changed: number[]) => {
    for (const round of changed) {
      const matches = rounds[round];
      if (!matches) continue;
      const answer: Answer<eCmdType.teamChallengeResult> = {
        numbers: [round],
        texts: [toJson(matches)],
      };
      tell((one) => one.push(eCmdType.teamChallengeResult, answer));
    }
  };
  const endRound = (season: Season, { round, level }: DueRound) => {
    const first = (season.rounds[0]?.length ?? 0) * 2;
    const third = thirdPlaceRound(first);
    tellRounds(season, ...new Set([round, ...(round < third ? [round + 1, third] : [])]));
    const decided = season.rounds[round]?.filter(([, , winner]) => winner).length ?? 0;
    const match = { 2: decided - 1, [-1]: 2, 1: 3 }[level];
    if (match !== undefined) settleBets(server, season, match);
  };

  const stake = () => {
    const season = seasonNow();
    const match = residentStakes(server, season);
    const pool = season.pools[match];
    if (!pool) return;
    const { bets, coins } = pool;
    const { status } = stageAt(server.now);
    tell((one) =>
      one.push(eCmdType.teamChallengeBetInfo, {
        numbers: [status, bets[0], coins[0], bets[1], coins[1]],
        texts: [String(one.serverId)],
      }),
    );
  };
  server.schedule.every("teamChallengeStakes", RESIDENT_BET_SECONDS, () => {
    if (!server.settings.idleResidents && storedSeason(server).isHeld) stake();
  });

  /** Until the bracket is drawn, the other towns' teams are only counted. */
  const joinedIn = ({ teams, rounds }: Season): number => {
    const { status, start, end } = stageAt(server.now);
    const signedUp = Object.values(teams).reduce((sum, { members }) => sum + members.length, 0);
    if (rounds.length > 0 || status < eTeamChallengeStatus.SignUp) return signedUp;
    const isOver = status > eTeamChallengeStatus.SignUp;
    const share = isOver ? 1 : (server.now - start) / (end - start);
    return signedUp + Math.floor(USUAL_CROWD * share);
  };
  const entryFor = (player: Player): ChallengeServer => {
    const season = seasonNow();
    const [status, stateStartTime, number] = statusOf(season);
    const { coins, states, hasReward } = guesserIn(season, player);
    const [betNumLeftArr, betNumRightArr] = [0, 1].map((side) =>
      season.pools.map(({ bets }) => bets[side]),
    );
    const [betAmountLeftArr, betAmountRightArr] = [0, 1].map((side) =>
      season.pools.map((pool) => pool.coins[side]),
    );
    return {
      svr: String(player.serverId),
      ...{ status, stateStartTime, season: number, matchData: season.rounds },
      activeJoinNum: joinedIn(season),
      ...{ betNumLeftArr, betNumRightArr, betAmountLeftArr, betAmountRightArr },
      myTeamGUID: teamOf(season, player.username)?.GUID ?? "",
      ...{
        myBetAmountArr: coins,
        myBetStateArr: states,
        hasGuessed: hasGuessed(player, season),
        rewardIsGet: hasReward,
      },
    };
  };

  challengeTeams(server, seasonNow);

  const onOpen: typeof server.onCommand = (command, handler) =>
    server.onCommand(command, (player, ...request) => {
      if (!mayEnter(player)) refuse(Refused.NotOpen);
      return handler(player, ...request);
    });
  const listFor = (player: Player): Answer<eCmdType.teamChallengeSvrList> => {
    const own = String(player.serverId);
    return { texts: [own, toJson([own])] };
  };

  server.onEnter((player) => {
    if (!mayEnter(player)) return;
    if (clockOf(server).rings === 0) ringAt(server.now + 1);
    player.push(eCmdType.teamChallengeSvrList, listFor(player));
  });
  onOpen(eCmdType.teamChallengeSvrList, listFor);
  onOpen(eCmdType.teamChallengeSvrInfo, (player) => ({ texts: [toJson(entryFor(player))] }));
  onOpen(eCmdType.teamChallengeJoinNum, () => {
    const season = seasonNow();
    // Whoever comes late in the week finds the days that are past fought out within seconds.
    if (!season.isHeld) {
      season.isHeld = true;
      ringAt(server.now + 1);
    }
    return { numbers: [joinedIn(season)] };
  });

  onOpen(eCmdType.teamChallengeEnterFinal, (player) => giveFreeCoins(player, seasonNow()));
  onOpen(eCmdType.teamChallengeBet, (player, [coins], [svr = "", GUID = ""]) => {
    if (svr !== String(player.serverId)) refuse(Refused.BadRequest);
    const season = seasonNow();
    const numbers = placeBet(player, season, coins, GUID);
    const [, leftBets, leftCoins, rightBets, rightCoins, , status] = numbers;
    tell((one) => {
      if (one === player) return;
      one.push(eCmdType.teamChallengeBetInfo, {
        numbers: [status, leftBets, leftCoins, rightBets, rightCoins],
        texts: [String(one.serverId)],
      });
    });
    return { numbers, texts: [svr, GUID] };
  });
  onOpen(eCmdType.teamChallengeReward, (player, [reward]) => ({
    numbers: [reward],
    texts: [toJson(takeReward(player, seasonNow()))],
  }));
}

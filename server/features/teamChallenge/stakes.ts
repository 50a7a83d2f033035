/** The guesses on the finals, and what the season pays. */
import { eCmdType, toJson } from "../../../client/message/commands";
import { stockOf } from "../../../client/message/applyInventory";
import { ChallengeBetState, eTeamChallengeStatus } from "../../../client/message/enums";
import {
  getFinalStage,
  getFinalStageNodeName,
  transMatchData,
} from "../../../client/src/module/VQTeamChallenge/rules/bracket";
import { rankingOf } from "../../../client/src/module/VQTeamChallenge/rules/ranking";
import { multiplierOf, shareOf } from "../../../client/src/module/VQTeamChallenge/rules/odds";
import { exchangeOf } from "../../../client/src/module/VQTeamChallenge/rules/rewards";
import {
  choiceOf,
  openMatch,
  whyClosed,
  whyNoStake,
} from "../../../client/src/module/VQTeamChallenge/rules/stakes";
import { type ItemPair, VQTeamChallengeRankTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import type { Answer, Player } from "../../Player";
import { grant, pay } from "../../players";
import { Refused, refuse, refuseIf } from "../../refuse";
import { wholeNumber } from "../../requests";
import { backingOf } from "../../residents/backing";
import { playerState } from "../../state";
import { broadcast } from "../chat/lines";
import { sendMail } from "../mails";
import { mayEnter, numberOf, powerOf, type Season, settingsOf, statusNow, teamOf } from "./season";

const [SEASON_MAIL, COINS_MAIL] = [4100, 4103];
/**
 * The same number as SEASON_MAIL, but handed to broadcast and not to sendMail.
 */
const CHAMPION_NOTICE = 4100;
const RESIDENT_STAKE = [20, 160] as const;
/** What the residents have staked by the time a match can be guessed. */
const FIRST_STAKES = [6, 18] as const;

/**
 * Coins and states are indexed by match, like the pools. Read this through guesserIn, or the
 * values may belong to an earlier season.
 */
export const guesserOf = playerState("teamChallengeGuesses", () => ({
  /** Of which season this tells. */
  begun: 0,
  hasFreeCoins: false,
  coins: [0, 0, 0, 0],
  states: [0, 0, 0, 0] as ChallengeBetState[],
  hasReward: false,
}));

/**
 * Clears the record when it is first asked for in another season, so nobody has to reset all
 * players at the change of week. The season passed in decides: asking with a different one wipes
 * the guesses, which is why the old season is paid out before the new one begins.
 */
export function guesserIn(season: Season, player: Player) {
  const guesser = guesserOf(player);
  if (guesser.begun === season.begun) return guesser;
  const fresh = { begun: season.begun, hasFreeCoins: false, hasReward: false };
  return Object.assign(guesser, fresh, { coins: [0, 0, 0, 0], states: [0, 0, 0, 0] });
}

/** The residents put something in. Gives the match that is open and has its teams, or -1. */
export function residentStakes(server: GameServer, season: Season): number {
  const match = openMatch(server.now);
  const pool = season.pools[match];
  const { nodes } = transMatchData(season.rounds);
  // The first two names are the places of the two opponents. A place without a team drops out
  // here, so fewer than two teams means that the match cannot be guessed yet.
  const teams = (getFinalStageNodeName(match) ?? [])
    .slice(0, 2)
    .flatMap((node) => season.teams[nodes[node]?.teamGUID ?? ""] ?? []);
  if (!pool || teams.length < 2) return -1;
  // An empty pool gets a whole batch at once, so that the first visitor finds stakes. After that
  // each call adds a single bet.
  const count = pool.bets[0] + pool.bets[1] === 0 ? server.chance.int(...FIRST_STAKES) : 1;
  const [trust] = backingOf(teams.map((team) => powerOf(server, team)));
  for (let one = 0; one < count; one++) {
    // The first team's backing serves as the chance for the left side: with 0.7, a roll of 0.65
    // goes left and one of 0.8 goes right.
    const side = server.chance.random() < trust ? 0 : 1;
    pool.bets[side]++;
    pool.coins[side] += server.chance.int(...RESIDENT_STAKE);
  }
  return match;
}

/**
 * Every check comes before the payment, and the payment before the pools and the guesser change.
 * Keep that order, or a refused bet leaves coins in the pool.
 */
export function placeBet(
  player: Player,
  season: Season,
  coins: number,
  GUID: string,
): Answer<eCmdType.teamChallengeBet>["numbers"] {
  const { now } = player.server;
  const match = openMatch(now);
  refuseIf(whyClosed(match, now));
  const pool = season.pools[match];
  const { nodes } = transMatchData(season.rounds);
  // Gives 0 for the left team and 1 for the right. A team that is in neither place gives -1, as
  // when the client still shows an earlier match.
  const side = (getFinalStageNodeName(match) ?? [])
    .slice(0, 2)
    .findIndex((node) => nodes[node]?.teamGUID === GUID);
  if (side < 0) refuse(Refused.Outdated);
  const { guess_max, guess_currency } = settingsOf();
  wholeNumber(coins, 1, guess_max);
  const guesser = guesserIn(season, player);
  // What he has already staked on this match goes into the check, since a second bet adds to the
  // first.
  const own = { coins: guesser.coins[match], choice: guesser.states[match] };
  refuseIf(whyNoStake(own, side, coins));
  player.send(pay(player, [[guess_currency, coins]]));
  // Has to stand before his coins are raised, because 0 is the sign of a first bet. Staking 40 and
  // then 20 on one side counts as one bet and 60 coins.
  if (guesser.coins[match] === 0) pool.bets[side]++;
  pool.coins[side] += coins;
  guesser.coins[match] += coins;
  guesser.states[match] = choiceOf(side);
  return numbersOf(player, season, match, statusNow(player.server));
}

/**
 * The order is part of the message, and the bet handler picks its values by position. The status
 * is a parameter because settling sends the stage of the match and not that of the clock.
 */
const numbersOf = (
  player: Player,
  season: Season,
  match: number,
  status: eTeamChallengeStatus,
): NonNullable<Answer<eCmdType.teamChallengeBet>["numbers"]> => {
  const { bets, coins } = season.pools[match];
  const guesser = guesserIn(season, player);
  return [
    stockOf(player.data, settingsOf().guess_currency),
    ...([bets[0], coins[0], bets[1], coins[1]] as const),
    ...([guesser.coins[match], status, guesser.states[match]] as const),
  ];
};

/** Pays who was right, at once: the coins serve for the next match. */
export function settleBets(server: GameServer, season: Season, match: number): void {
  // The third name is the place the winner moves to. While no team stands there, nothing is
  // settled.
  const [left, , result] = getFinalStageNodeName(match) ?? [];
  const { nodes } = transMatchData(season.rounds);
  const winner = result && nodes[result]?.teamGUID;
  if (!left || !winner) return;
  const side = nodes[left]?.teamGUID === winner ? 0 : 1;
  const right = choiceOf(side);
  // Worked out once from the coins of the whole pool, so all winners are paid at the same rate.
  const multiplier = multiplierOf(shareOf(season.pools[match].coins, side));
  // The end stages of the matches lie two apart: match 0 gives the first of them, match 3 the one
  // six further on.
  const status = eTeamChallengeStatus.FinalsPostMatchEnd + match * 2;
  // Goes through all players and not just those online, so that a guess is settled in its owner's
  // absence too.
  for (const player of server.players) {
    const guesser = guesserIn(season, player);
    const choice = guesser.states[match];
    // Won and Lost do not pass here, so settling the same match again pays nobody twice.
    if (choice !== ChallengeBetState.Left && choice !== ChallengeBetState.Right) continue;
    const isRight = choice === right;
    guesser.states[match] = isRight ? ChallengeBetState.Won : ChallengeBetState.Lost;
    // Fractions are dropped: 25 coins at 1.5 give 37.
    const prize = Math.floor(guesser.coins[match] * multiplier);
    if (isRight) player.send(grant(player, [[settingsOf().guess_currency, prize]]));
    // Comes after the grant, because numbersOf reads the stock of coins and should show the prize.
    player.push(eCmdType.teamChallengeBet, {
      numbers: numbersOf(player, season, match, status),
      texts: [String(player.serverId), winner],
    });
  }
}

export function giveFreeCoins(player: Player, season: Season): void {
  const guesser = guesserIn(season, player);
  const status = statusNow(player.server);
  // Given once a season and during the finals only. At other times the call does nothing instead
  // of refusing, since entering the page is no mistake.
  if (guesser.hasFreeCoins || getFinalStage(status) < 0) return;
  if (status > eTeamChallengeStatus.FinalsPostMatch4End) return;
  guesser.hasFreeCoins = true;
  const { guess_currency: item, free_coin: coins } = settingsOf();
  player.push(eCmdType.teamChallengeFreeCoin, {
    numbers: [item, coins],
    texts: [toJson(grant(player, [[item, coins]]))],
  });
}

/** The place of his team, once the season is decided. */
function bandOf(season: Season, { username }: Player): VQTeamChallengeRankTbl | undefined {
  // Without a team the ranking is not worked out at all. No team and a team without a rank both
  // end in undefined.
  const team = teamOf(season, username);
  const ranking = team ? rankingOf(transMatchData(season.rounds)) : [];
  const rank = ranking.find(([GUID]) => GUID === team?.GUID)?.[1];
  return rank ? VQTeamChallengeRankTbl.getCfgByRank(rank) : undefined;
}

/**
 * Free coins count as a guess even if none were staked, so what is left of them can be exchanged.
 */
export function hasGuessed(player: Player, season: Season): boolean {
  const { hasFreeCoins, coins } = guesserIn(season, player);
  return hasFreeCoins || coins.some((stake) => stake > 0);
}

/** Coins are not kept for the next season: whoever has guessed gets something for what is left. */
function exchange(player: Player, season: Season): ItemPair[] {
  const { guess_currency, exchange: rate } = settingsOf();
  // Whoever took no part this season counts as having 0 coins, so his stock is not touched.
  const coins = hasGuessed(player, season) ? stockOf(player.data, guess_currency) : 0;
  const [spent, reward] = exchangeOf(coins, rate);
  if (spent > 0) player.send(pay(player, [[guess_currency, spent]]));
  return reward;
}

export function takeReward(player: Player, season: Season) {
  if (statusNow(player.server) < eTeamChallengeStatus.Settle) refuse(Refused.TooEarly);
  const guesser = guesserIn(season, player);
  if (guesser.hasReward) refuse(Refused.AlreadyClaimed);
  const band = bandOf(season, player);
  // The reward for the place and the exchange are independent: somebody without a team can still
  // get something for his coins.
  const reward = [...(band?.rank_reward1 ?? []), ...exchange(player, season)];
  if (reward.length === 0) refuse("这一期没有可领的奖励");
  // Set after the refusals, so a claim that had nothing to give does not count as made.
  guesser.hasReward = true;
  return grant(player, reward);
}

/** What nobody has fetched comes by mail. */
export function payByMail(server: GameServer, season: Season): void {
  // The ranking begins with the champion, whose leader is the first member. If he is not found,
  // there is no notice.
  const [best] = rankingOf(transMatchData(season.rounds)).at(0) ?? [];
  const leader = server.findPlayer(season.teams[best ?? ""]?.members[0] ?? "");
  if (leader) broadcast(server, CHAMPION_NOTICE, leader.data.nickname, numberOf(server, season));
  for (const player of server.players.filter(mayEnter)) {
    const guesser = guesserIn(season, player);
    // Leaves out those who took their reward themselves. The flag is then set before any mail goes
    // out, so a second run sends nothing to the same player.
    if (guesser.hasReward) continue;
    guesser.hasReward = true;
    const band = bandOf(season, player);
    const values = [numberOf(server, season), band?.rank_name ?? ""];
    if (band) sendMail(player, SEASON_MAIL, { values, reward: band.rank_reward1, isPaid: false });
    // The coins are taken from the player here, and the mail brings what they were exchanged for.
    // It goes out separately because it is owed to players without a rank too.
    const coins = exchange(player, season);
    if (coins.length > 0) sendMail(player, COINS_MAIL, { reward: coins, isPaid: true });
  }
}

/** The guesses of a fighting day: who wins the division, and how many of them are left standing. */
import { eCmdType, type FreeBetCoin, toJson } from "../../../client/message/commands";
import { BetKind, BetOutcome } from "../../../client/message/enums";
import { cBetData, cBetPlayer } from "../../../client/message/vq/tournamentData";
import {
  BET_COIN,
  guessOf,
  optionsOf,
  returnOf,
  survivorOption,
  survivorsIn,
  takesBets,
  timeIn,
  victoryAfter,
  whyNoBet,
} from "../../../client/src/module/VQGongFu/rules";
import { type ItemPair, VQGongFuGuessTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import type { Answer, Player } from "../../Player";
import { grant, pay } from "../../players";
import { Refused, refuse, refuseIf } from "../../refuse";
import { wholeNumber } from "../../requests";
import { backingOf } from "../../residents/backing";
import { playerState } from "../../state";
import { sendMail } from "../mails";
import { townsfolk, type Week } from "./week";

/**
 * Shares in the guess table are counted in parts of this: a wrong_return of 5000 gives back half
 * the stake.
 */
const WHOLE = 10_000;
const [WON_MAIL, LOST_MAIL, REFUND_MAIL] = [4004, 4003, 4005];
/**
 * Least and most that a resident puts in at once. The upper end also serves openPools to estimate
 * how many residents stand behind a sum.
 */
const RESIDENT_STAKE = [5, 60] as const;

export const betsOf = playerState("tournamentBets", () => ({
  bets: [] as cBetPlayer[],
  /** The rows whose free coins he has taken. */
  free: [] as number[],
  made: 0,
}));

/** Opens the pools whose time has come. The residents have put something in already. */
export function openPools(server: GameServer, week: Week): cBetData[] {
  // May be called again at any moment, as reading, betting and the residents' stakes all do: a row
  // that already has its pool is passed over.
  for (const row of VQGongFuGuessTbl.getAllCfg()) {
    const isOpen = timeIn(week.begun, row.open_time) <= server.now;
    if (!isOpen || poolOf(week, row.qu, row.type)) continue;
    const backing = backingIn(week, row);
    // With init_guess 1000, two options and a share of 0.6, the middle is 1200 coins, and chance
    // moves it between 720 and 1680.
    const betMoney = backing.map((share) =>
      Math.round(row.init_guess * backing.length * share * server.chance.between(0.6, 1.4)),
    );
    // Rounded up, so that an option with any coins has at least one backer: 1200 coins make 20,
    // and 30 make 1.
    const betPlayer = betMoney.map((coins) => Math.ceil(coins / RESIDENT_STAKE[1]));
    const pool = Object.assign(new cBetData(), { type: row.type, qu: row.qu, betMoney, betPlayer });
    week.pools.push(pool);
    addUp(pool);
  }
  return week.pools;
}

/** While a pool is open, a resident now and then puts something in. */
export function residentBets(server: GameServer, week: Week): cBetData[] {
  const open = openPools(server, week).filter(({ qu, type }) => {
    const row = guessOf(qu, type || BetKind.Winner);
    return row && takesBets(row, server.now);
  });
  for (const pool of open) {
    const backing = backingIn(week, pool);
    const options = [...backing.keys()];
    // Options with more backing are drawn more often. If the draw yields nothing, the first option
    // is taken.
    const option = server.chance.weighted(options, (at) => backing[at]) ?? 0;
    stake(pool, option, server.chance.int(...RESIDENT_STAKE));
  }
  return open;
}

/** How the residents divide over the options. They read the lists of entrants, as the players do. */
function backingIn(week: Week, { qu, type }: Pick<cBetData, "qu" | "type">): number[] {
  // A division without entrants counts as two sides of power 0. Power matters only for the winner;
  // for the other guesses every option weighs the same.
  const { blueList = [], redList = [] } = week.entrants[qu] ?? {};
  const powers = [blueList, redList].map((list) =>
    list.reduce((sum, { combatPower }) => sum + combatPower, 0),
  );
  const kind = type || BetKind.Winner;
  return backingOf(kind === BetKind.Winner ? powers : optionsOf(kind).map(() => 1));
}

export function betAnswer(player: Player, week: Week): Answer<eCmdType.tournamentBetData> {
  const { bets, free } = betsOf(player);
  const coins = VQGongFuGuessTbl.getAllCfg().map(({ id, qu, type }): FreeBetCoin => ({
    qu,
    type,
    isGet: free.includes(id),
  }));
  return { texts: [toJson(openPools(player.server, week)), toJson(bets), toJson(coins)] };
}

export function placeBet(
  player: Player,
  week: Week,
  [kind, qu, option, coins]: readonly number[],
): cBetData {
  const { server } = player;
  const row = guessOf(qu, kind) ?? refuse(Refused.BadRequest);
  const state = betsOf(player);
  // Adds up his slips on every option of this guess, since whyNoBet is given the sum already
  // staked along with the new coins.
  const staked = state.bets
    .filter((bet) => bet.qu === qu && bet.type === kind)
    .reduce((sum, { betMoney }) => sum + betMoney, 0);
  wholeNumber(coins, 1, row.guess_max);
  refuseIf(whyNoBet(row, staked, server.now, coins));
  // The pool may be due but not yet created, so it is opened before it is looked up. Only then is
  // the number of options known, against which the choice is checked. Payment comes after the last
  // check.
  openPools(server, week);
  const pool = poolOf(week, qu, kind) ?? refuse(Refused.NotOpen);
  wholeNumber(option, 0, pool.betMoney.length - 1);
  player.send(pay(player, [[BET_COIN, coins]]));
  // A guess at the winner is kept as the town, not as the side, and settleBets turns it back with
  // indexOf. Other guesses keep the option itself.
  const pet = kind === BetKind.Winner ? week.towns[option] : option;
  const same = state.bets.find((bet) => bet.qu === qu && bet.type === kind && bet.pet === pet);
  // One slip per choice: 50 coins and then 30 on the same option make one slip of 80, and the pool
  // gains 80 coins but one backer.
  if (same) same.betMoney += coins;
  else {
    const guid = `${player.username}-${++state.made}`;
    const bet = { guid, type: kind, qu, pet, betMoney: coins };
    state.bets.push(Object.assign(new cBetPlayer(), bet));
  }
  stake(pool, option, coins, !same);
  return pool;
}

export function takeFreeCoins(player: Player, rowId: number) {
  const row = VQGongFuGuessTbl.getCfg(rowId) ?? refuse(Refused.BadRequest);
  const { free } = betsOf(player);
  if (free.includes(rowId)) refuse(Refused.AlreadyClaimed);
  // What bars a bet bars the free coins as well, asked here as if nothing had been staked.
  refuseIf(whyNoBet(row, 0, player.server.now));
  free.push(rowId);
  return grant(player, row.free_reward);
}

/** Once the division is decided. */
export function settleBets(server: GameServer, week: Week, qu: number): void {
  // The division must have its entrants, or this line fails. Without any bout the state is empty.
  // Side 0 is blue and 1 is red, and a result other than 1 counts for blue.
  const { blueList, redList } = week.entrants[qu];
  const state = week.bouts[qu]?.at(-1)?.state ?? {};
  const winner = victoryAfter(blueList, redList, state) === 1 ? 1 : 0;
  const standing = survivorsIn([blueList, redList][winner], state).length;
  const right = { [BetKind.Winner]: winner, [BetKind.Survivors]: survivorOption(standing) };
  for (const player of townsfolk(server)) {
    // Settled slips are left out, so a second call neither changes them nor tells the player
    // again.
    const settled = betsOf(player).bets.filter(
      (bet) => bet.qu === qu && bet.isSettle === BetOutcome.Open,
    );
    for (const bet of settled) {
      const kind = bet.type || BetKind.Winner;
      const [row, pool] = [guessOf(qu, kind), poolOf(week, qu, kind)];
      // Such a slip stays open, and endBets gives its stake back.
      if (!row || !pool) continue;
      const choice = kind === BetKind.Winner ? week.towns.indexOf(bet.pet) : bet.pet;
      const isRight = choice === right[kind];
      const share = isRight ? returnOf(pool, choice, row) : row.wrong_return / WHOLE;
      // Fractions of a coin are dropped: 55 coins at a return of 1.5 bring 82, and at a
      // wrong_return of 5000 they bring 27. Entries that come to 0 are removed from the reward.
      const coins: ItemPair = [BET_COIN, Math.floor(bet.betMoney * share)];
      bet.isSettle = isRight ? BetOutcome.Won : BetOutcome.Lost;
      bet.reward = [...(isRight ? [] : row.wrong_reward), coins].filter(([, count]) => count > 0);
    }
    if (settled.length > 0) player.push(eCmdType.tournamentBetSettle, { texts: [toJson(settled)] });
  }
}

export function takeBetReward(player: Player, guid: string) {
  const bet = betsOf(player).bets.find((one) => one.guid === guid) ?? refuse(Refused.Outdated);
  if (bet.isSettle === BetOutcome.Open) refuse(Refused.TooEarly);
  if (bet.isReward) refuse(Refused.AlreadyClaimed);
  // Lost slips pass too, as they may hold a consolation. The mark also keeps endBets from mailing
  // the same reward.
  bet.isReward = true;
  return { bet, inv: grant(player, bet.reward) };
}

/** What nobody has fetched comes by mail, and the slips are thrown away. */
export function endBets(player: Player): void {
  const state = betsOf(player);
  for (const [outcome, mail] of [
    [BetOutcome.Won, WON_MAIL],
    [BetOutcome.Lost, LOST_MAIL],
  ]) {
    const left = state.bets.filter((bet) => bet.isSettle === outcome && !bet.isReward);
    if (left.length > 0)
      sendMail(player, mail, { reward: left.flatMap(({ reward }) => reward), isPaid: true });
  }
  // A division that was never fought gives its stakes back.
  const open = state.bets.filter(({ isSettle }) => isSettle === BetOutcome.Open);
  const stakes = open.reduce((sum, { betMoney }) => sum + betMoney, 0);
  if (stakes > 0) sendMail(player, REFUND_MAIL, { reward: [[BET_COIN, stakes]], isPaid: true });
  // The counter made is left as it is, so slips of a later week do not repeat an earlier guid.
  Object.assign(state, { bets: [], free: [] });
}

function poolOf(week: Week, qu: number, type: BetKind): cBetData | undefined {
  return week.pools.find((pool) => pool.qu === qu && pool.type === type);
}

function stake(pool: cBetData, option: number, coins: number, isNew = true): void {
  pool.betMoney[option] += coins;
  if (isNew) pool.betPlayer[option]++;
  addUp(pool);
}

/**
 * Totals are summed afresh from the lists, so this has to run after every change to them.
 */
function addUp(pool: cBetData): void {
  const sum = (list: number[]) => list.reduce((total, one) => total + one, 0);
  pool.betTotal = sum(pool.betMoney);
  pool.betTotalPlayer = sum(pool.betPlayer);
}

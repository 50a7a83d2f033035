/*
 * Runs a contest that goes from Screening to Contest to Over and stays there until the next
 * opening. The daily schedule opens it, and the alarm turn moves it on by calling judge and then
 * finish. Finds of players and residents are shared in contest.finds, while each player's stakes
 * lie in his own state by ntId and are laid over a copy of the find when read. Winnings are
 * fetched while the stage is Over; what is left is mailed by closeBets at the next opening, before
 * the old finds are replaced.
 */
import { alarm } from "../alarm";
import { eCmdType, toJson } from "../../client/message/commands";
import { FunctionOpenType } from "../../client/message/enums";
import {
  type NTBet,
  type NTContest,
  NTStage,
  VQ_UserNTData,
  VQ_UserOneNTData,
} from "../../client/message/vq/VQRareTreasureMsg";
import {
  BET_COIN,
  conditionOf,
  gradeOf,
  settings,
  termsOf,
  treasureOf,
  treasuresOf,
  whyClosed,
  whyNoBet,
  whyNoFind,
  winningsOf,
} from "../../client/src/module/VQNTreasure/rules";
import { VQNTDefecftTbl, VQNTTbl } from "../../client/src/tbl";
import { dayStart, SECONDS_PER_DAY, weekday } from "../../client/src/utils/calendar";
import type { Chance } from "../../engine/core";
import type { CommandHandler, GameServer } from "../GameServer";
import { newLuck } from "../luck";
import type { Player } from "../Player";
import { drawByPairs, drawByWeights, grant, pay, requireFunction } from "../players";
import { hasEarnedFunction, residentsFor } from "../players/functions";
import { Refused, refuse, refuseIf } from "../refuse";
import { playerState, stateOf } from "../state";
import { broadcast } from "./chat/lines";
import { sendMail } from "./mails";

/** `VQNTDefecft.type`, as a treasure goes through the stages. */
enum Condition {
  /**
   * The conditions are reached in order: every new find is Found, judge raises all finds to
   * Screened, and only those that it chooses become Judged.
   */
  Found = 1,
  Screened = 2,
  Judged = 3,
}

/** So many of each treasure are judged; the residents see to it that there are as many. */
const JUDGED = 8;
const BEST_NOTICE = 7700;
/**
 * Rounds in compare. Each find gets one turn per round to pick an opponent.
 */
const DUELS = 3;
const MOST_COMPLETE = 100;
/** Others who bet, at most, on one that is perfect. */
const BETTORS = 60;
/**
 * Settled bets that a player can still look at; older ones drop out.
 */
const KEPT_BETS = 20;

/**
 * A new opening replaces the finds but leaves lastId alone. Ids thus go on rising over the
 * contests, and an id from an earlier one finds nothing.
 */
export const contestOf = stateOf("nationalTreasure", (server: GameServer) => ({
  chance: newLuck(server, FunctionOpenType.NationalTreasure),
  lastId: 0,
  stage: NTStage.Closed,
  /** When the stage began and ends. */
  sT: 0,
  eT: 0,
  treasures: [] as number[],
  finds: [] as NTBet[],
  /** The finders': the residents need not be woken to be named. */
  names: {} as Record<string, string>,
}));

const ownOf = playerState("nationalTreasureOwn", () => ({
  /** The day on which he has looked for treasures, and how often. */
  day: 0,
  looked: 0,
  /** His stakes of the running day by `ntId`, and which are paid out. */
  stakes: {} as Record<string, { val: number; status: number }>,
  past: [] as NTBet[],
  pastNames: {} as Record<string, string>,
  treasures: new VQ_UserNTData(),
}));

/**
 * The stage given to the alarm is the one to enter, not the one that ends.
 */
const turn = alarm("nationalTreasure", (server, stage: NTStage) => {
  if (stage === NTStage.Contest) judge(server);
  else finish(server);
  // This must follow judge, which has just set eT to the end of the contest. Before it, eT would
  // still be the end of the screening.
  if (stage === NTStage.Contest) turn(server, contestOf(server).eT, NTStage.Over);
  tellAll(server);
});

/** Three days a week treasures are found, screened and judged, and one may bet on them. */
export function nationalTreasure(server: GameServer): void {
  server.schedule.daily("nationalTreasureDay", settings().open_time, () => {
    // The position in open_day, not the weekday, chooses the treasures. With open days 2, 4 and 6,
    // weekday 4 gives day 1, and weekday 5 gives -1 and opens nothing.
    const day = settings().open_day.indexOf(weekday(server.now));
    if (day < 0) return;
    open(server, day);
    turn(server, contestOf(server).eT, NTStage.Contest);
    tellAll(server);
  });

  server.onEnter((player) => {
    player.push(eCmdType.nt_data, { texts: [toJson(ownOf(player).treasures)] });
    tell(player);
  });

  server.onCommand(eCmdType.nt_contest, nt_contest);
  server.onCommand(eCmdType.nt_find, nt_find);
  server.onCommand(eCmdType.nt_bet, nt_bet);
  server.onCommand(eCmdType.nt_betReward, nt_betReward);
}

function tell(player: Player): void {
  // Players who have not earned the function are passed over here, though on entering they still
  // get their own collection.
  if (hasEarnedFunction(player, FunctionOpenType.NationalTreasure, player.server.now))
    player.push(eCmdType.nt_contest, { texts: [toJson(seenBy(player))] });
}

const tellAll = (server: GameServer) => server.online.forEach(tell);

const require = (player: Player) =>
  requireFunction(player, FunctionOpenType.NationalTreasure, player.server.now);

const nt_contest: CommandHandler<eCmdType.nt_contest> = (player) => {
  require(player);
  return { texts: [toJson(seenBy(player))] };
};

const nt_find: CommandHandler<eCmdType.nt_find> = (player) => {
  const { server } = player;
  require(player);
  const contest = contestOf(server);
  // findsLeft also starts the count anew for a new contest, so it has to run before looked is
  // raised below.
  refuseIf(whyNoFind(contest.stage, findsLeft(player), server.now));
  const inv = pay(player, settings().find_cost);
  ownOf(player).looked++;
  const find = newFind(server, player, contest.chance.pick(contest.treasures));
  return { texts: [toJson(find), toJson(inv)] };
};

const nt_bet: CommandHandler<eCmdType.nt_bet> = (player, [stake], [ntId]) => {
  const { server } = player;
  require(player);
  const contest = contestOf(server);
  const find = findOf(server, ntId);
  const terms = termsOf(treasureOf(find));
  // Each treasure has its own closing time, counted from the start of the stage, so betting can
  // end on one while it goes on for another.
  refuseIf(whyClosed(contest.stage, contest.sT + terms.bettingtime, server.now));
  const held = ownOf(player).stakes[ntId]?.val ?? 0;
  // Written this way round, the test also refuses a stake that is not a number. With a bettinggold
  // of 50, a stake of 150 passes and 120 does not.
  if (!(stake > 0) || stake % terms.bettinggold !== 0) refuse(Refused.BadRequest);
  refuseIf(whyNoBet(terms, held, stake));
  const inv = pay(player, [[BET_COIN, stake]]);
  // num counts those who bet, not their bets: raising a stake leaves it alone. The find is the
  // shared one, so everybody sees the new number.
  if (held === 0) find.num++;
  ownOf(player).stakes[ntId] = { val: held + stake, status: 0 };
  return { texts: [toJson(withStake(player, find)), toJson(inv)] };
};

const nt_betReward: CommandHandler<eCmdType.nt_betReward> = (player, _, [ntId]) => {
  const { server } = player;
  require(player);
  const bet = withStake(player, findOf(server, ntId));
  if (contestOf(server).stage !== NTStage.Over || winningsOf(bet) <= 0)
    refuse(Refused.ConditionUnmet);
  if (bet.status) refuse(Refused.AlreadyClaimed);
  // bet is a copy, so the mark goes on the stored stake, which stops a second claim, and on the
  // copy, which the client receives. Both are set before the grant.
  ownOf(player).stakes[ntId].status = bet.status = 1;
  const inv = grant(player, [[BET_COIN, winningsOf(bet)]]);
  return { texts: [toJson(bet), toJson(inv)] };
};

function findOf(server: GameServer, ntId: string): NTBet {
  const find = contestOf(server).finds.find((one) => String(one.ntId) === ntId);
  return find ?? refuse(Refused.Outdated);
}

function withStake(player: Player, find: NTBet): NTBet {
  // The shared find stays free of personal stakes. Changes to val or status of the result are not
  // kept unless the caller also writes them to the player's stakes.
  const { stakes } = ownOf(player);
  const own = Object.hasOwn(stakes, find.ntId) ? stakes[find.ntId] : { val: 0, status: 0 };
  return { ...find, ...own };
}

function findsLeft(player: Player): number {
  const own = ownOf(player);
  const { sT, stage } = contestOf(player.server);
  // The stage's start serves as the mark of the day. It moves again when judging begins and clears
  // the count once more, which changes nothing, since outside the screening the answer is 0. With
  // a find_count of 5 and 2 looks, 3 are left.
  if (own.day !== sT) Object.assign(own, { day: sT, looked: 0 });
  return stage === NTStage.Screening ? settings().find_count - own.looked : 0;
}

function seenBy(player: Player): NTContest {
  const { server } = player;
  const { stage, sT, eT, treasures, finds, names } = contestOf(server);
  const isShut = stage === NTStage.Closed;
  const next = nextOpening(server.now);
  const { past, pastNames } = ownOf(player);
  // Names of the running contest go over remembered ones, and the loop then puts in the present
  // nickname of everyone still known. Finders no longer known keep the name noted down.
  const called = { ...pastNames, ...names };
  for (const one of server.everybodyKnown)
    if (Object.hasOwn(called, one.username)) called[one.username] = one.seen.nickname;
  return {
    stage,
    eT: isShut || stage === NTStage.Over ? next.time : eT,
    treasures: isShut ? treasuresOf(next.day) : treasures,
    finds: findsLeft(player),
    betsEnd: treasures.map((id) => sT + termsOf(id).bettingtime),
    entries: finds.map((find) => withStake(player, find)),
    past,
    names: called,
  };
}

function nextOpening(now: number): { time: number; day: number } {
  const { open_day, open_time } = settings();
  // At least one day is added, then more until an open weekday comes. With open days 1, 3 and 5, a
  // candidate on weekday 4 moves on once and gives day 2. open_day must hold at least one weekday,
  // or the loop would not end.
  let time = dayStart(now, open_time) + SECONDS_PER_DAY;
  while (!open_day.includes(weekday(time))) time += SECONDS_PER_DAY;
  return { time, day: open_day.indexOf(weekday(time)) };
}

function newFind(server: GameServer, finder: Player, treasure: number): NTBet {
  const contest = contestOf(server);
  const { username } = finder;
  // The name is noted with the find, so that it can be shown later without looking up the finder.
  contest.names[username] = finder.data.nickname;
  const find: NTBet = {
    ntId: ++contest.lastId,
    username,
    cfgId: 0,
    score: 0,
    signs: [],
    ntrId: 0,
    eT: contest.eT,
    status: 0,
    num: 0,
    val: 0,
  };
  advance(contest.chance, find, treasure, Condition.Found);
  contest.finds.push(find);
  return find;
}

/** Cleaned and looked at anew: more of it is seen, and it is more complete than thought. */
function advance(chance: Chance, find: NTBet, treasure: number, condition: Condition): void {
  const row = conditionOf(treasure, condition);
  if (!row) throw new Error(`the treasure ${treasure} has no condition ${condition}`);
  const [least, most] = row.Integrity;
  find.cfgId = row.id;
  // A new look never lowers the score. From 40, a draw of 35 leaves 40 and a draw of 52 gives 52.
  find.score = Math.max(find.score, chance.int(least, most));
  // The number drawn is an upper bound, because a sign that is already there is not added twice.
  for (let n = drawByPairs(chance, row.signnumber2); n > 0; n--) {
    const sign = drawByWeights(chance, row.signgroup, row.signweight);
    if (!find.signs.includes(sign)) find.signs.push(sign);
  }
}

/** Nobody loses what he has won the time before. */
function open(server: GameServer, day: number): void {
  const contest = contestOf(server);
  // Bets are settled first: closeBets still needs the finds and names of the last contest, which
  // are replaced below.
  for (const player of server.players) closeBets(player);
  const stage = NTStage.Screening;
  const [sT, eT] = [server.now, server.now + settings().screen_time];
  Object.assign(contest, { stage, sT, eT, treasures: treasuresOf(day), finds: [], names: {} });
}

function closeBets(player: Player): void {
  const own = ownOf(player);
  const bets = contestOf(player.server)
    .finds.map((find) => withStake(player, find))
    .filter(({ val }) => val > 0);
  for (const bet of bets) {
    const won = winningsOf(bet);
    // Only winnings that were not fetched are mailed. The mark set afterwards goes on the copy
    // kept in the history; the stakes themselves are dropped.
    if (won > 0 && !bet.status) {
      const { name = "" } = VQNTTbl.getCfg(treasureOf(bet)) ?? {};
      const values = [name, bet.ntrId];
      sendMail(player, settings().mail_bet, { values, reward: [[BET_COIN, won]], isPaid: true });
      bet.status = 1;
    }
  }
  // The newest come first. Three new bets on top of 19 old ones make 22, and the two oldest fall
  // away.
  own.past = [...bets, ...own.past].slice(0, KEPT_BETS);
  own.stakes = {};
  // Only names that the kept bets still mention are carried over, so the list does not grow with
  // each contest.
  const names = { ...own.pastNames, ...contestOf(player.server).names };
  own.pastNames = Object.fromEntries(
    own.past.map(({ username }) => [username, names[username] ?? ""]),
  );
}

/** The best of each treasure go on. Whoever found the others is thanked. */
function judge(server: GameServer): void {
  const contest = contestOf(server);
  const { chance, treasures } = contest;
  const finders = residentsFor(server, FunctionOpenType.NationalTreasure);
  for (const treasure of treasures) {
    const count = contest.finds.filter((find) => treasureOf(find) === treasure).length;
    // Five finds of a treasure get three more from residents picked at random. They are added
    // before the screening, so they compete for the places like the rest.
    for (let n = count; n < JUDGED; n++) newFind(server, chance.pick(finders), treasure);
  }
  const chosen = treasures.flatMap((treasure) => {
    const finds = contest.finds.filter((find) => treasureOf(find) === treasure);
    // All finds are screened before they are sorted, since the screening can change which are the
    // best eight.
    for (const find of finds) advance(chance, find, treasure, Condition.Screened);
    finds.sort((a, b) => b.score - a.score);
    for (const find of finds.slice(JUDGED)) thank(server, find);
    return finds.slice(0, JUDGED);
  });
  contest.stage = NTStage.Contest;
  contest.sT = server.now;
  contest.eT = server.now + settings().contest_time;
  for (const find of chosen) {
    advance(chance, find, treasureOf(find), Condition.Judged);
    find.eT = contest.eT;
    // The number of other bettors grows with the score. At a score of 80 the upper bound is 60 *
    // 80 / 100 = 48. Players who bet later are added on top.
    find.num = chance.int(0, Math.floor((BETTORS * find.score) / MOST_COMPLETE));
  }
  contest.finds = chosen;
}

function finish(server: GameServer): void {
  const contest = contestOf(server);
  const { chance } = contest;
  for (const treasure of contest.treasures) {
    const finds = contest.finds.filter((find) => treasureOf(find) === treasure);
    // compare writes the final scores and places onto the shared finds, so it runs before the
    // thanks, whose grade goes by the score. Without finds, best is undefined and no notice is
    // sent.
    const [best] = compare(chance, finds);
    const finder = best && server.findPlayer(best.username);
    const { name = "" } = VQNTTbl.getCfg(treasure) ?? {};
    if (finder && !finder.isResident)
      broadcast(server, BEST_NOTICE, finder.data.nickname, name, gradeOf(best.score).name);
    for (const find of finds) thank(server, find);
  }
  contest.stage = NTStage.Over;
}

/** In pairs; the more complete one mostly wins, and then looks better still. Gives them by their places. */
export function compare(chance: Chance, finds: readonly NTBet[]): NTBet[] {
  for (let duel = 0; duel < DUELS; duel++) {
    for (const find of finds) {
      // A find may draw itself, and then its turn passes without a duel.
      const other = chance.pick(finds);
      const gain = VQNTDefecftTbl.getCfg(find.cfgId)?.vsIntegrityadd ?? 0;
      // The chance to win is its own share of both scores: 80 against 40 wins if a draw times 120
      // is below 80, in two of three cases. The winner gains up to the cap of 100, and the loser
      // keeps its score.
      if (other !== find && chance.random() * (find.score + other.score) < find.score)
        find.score = Math.min(MOST_COMPLETE, find.score + gain);
    }
  }
  // Of equals, the lot decides.
  const lots = new Map(finds.map((find) => [find, chance.random()]));
  // The lots are drawn once before sorting, so that comparing two equals twice gives the same
  // result. The given list keeps its order; only the copy is ranked.
  const ranked = finds.toSorted((a, b) => b.score - a.score || lots.get(a)! - lots.get(b)!);
  ranked.forEach((find, at) => (find.ntrId = at + 1));
  return ranked;
}

/** The finder keeps the best that he has found of each treasure. */
function thank(server: GameServer, find: NTBet): void {
  const player = server.findPlayer(find.username);
  // A finder who is unknown or a resident gets neither mail nor an entry.
  if (!player || player.isResident) return;
  const treasure = treasureOf(find);
  const grade = gradeOf(find.score);
  const { name = "" } = VQNTTbl.getCfg(treasure) ?? {};
  sendMail(player, settings().mail_find, {
    values: [name, grade.name],
    reward: grade.reward,
    isPaid: true,
  });
  const { treasures } = ownOf(player);
  // The mail goes out for every find, but the collection changes only for a higher score; an equal
  // one leaves the old entry.
  if ((treasures.ntDic[treasure]?.score ?? 0) >= find.score) return;
  const { score, signs } = find;
  // The signs are copied, so the collection does not share an array with a find of the contest.
  treasures.ntDic[treasure] = Object.assign(new VQ_UserOneNTData(), {
    cfgId: treasure,
    score,
    signs: [...signs],
  });
  player.push(eCmdType.nt_data, { texts: [toJson(treasures)] });
}

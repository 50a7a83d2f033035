/*
 * Runs a board game on dice: each player has a trip with a board, a lap, a week and a random
 * source of his own. A throw uses up a free die or a die item, then `walk` moves the piece, scores
 * the square and grants what it finds. Completing a lap pays a reward and lays the squares afresh.
 * The score buys a repeating row of rewards, and a new week starts a new map from its first
 * square.
 */
import { eCmdType, type ExpeditionReward, toJson } from "../../client/message/commands";
import { eAnabasis, FunctionOpenType, ServerCounter } from "../../client/message/enums";
import { Anabasis } from "../../client/message/vq/playModeData";
import { freeDice } from "../../client/src/manager/DataCenter/rules/charges";
import { WHOLE } from "../../client/src/module/VQProp/attributes";
import {
  ExpdCircleTbl,
  ExpdMapTbl,
  ExpdRewardEventTbl,
  ExpdRewardItemTbl,
  ExpdRewardPointTbl,
  ExpdSettingTbl as Settings,
  type ItemPair,
} from "../../client/src/tbl";
import { daysBetween, weeksBetween } from "../../client/src/utils/calendar";
import { Chance, wrap } from "../../engine/core";
import type { GameServer } from "../GameServer";
import type { Player } from "../Player";
import { playerState } from "../state";
import { buy, count, drawByPairs, drawRow, grant, pay, requireFunction, times } from "../player";
import { Refused, refuse } from "../refuse";
import { wholeNumber } from "../requests";
import { resetTime } from "../resetTime";

const DIE_FACES = 6;

/** `week` is the number of the week whose map he plays. */
const tripOf = playerState("expedition", ({ server, id }) => ({
  board: Object.assign(new Anabasis(), {
    diceNum: Settings.dicefirstnumber ?? 0,
    diceNumTime: server.now,
  }),
  week: 0,
  lap: 1,
  chance: new Chance().seed(server.settings.seed + id),
}));

/** The dice expedition. Squares for fights, encounters and treasures bring their score only. */
export function expedition(server: GameServer): void {
  // The die item in the form that payments and gains share: `token(1)` is the price of a throw,
  // `token(wanted)` what a purchase brings.
  const token = (amount: number): ItemPair[] => [[Settings.dice_itemid ?? 0, amount]];

  function boardFor(player: Player): Anabasis {
    requireFunction(player, FunctionOpenType.Expedition, server.now);
    return tripOf(player).board;
  }

  function sendBoard(player: Player): void {
    player.push(eCmdType.expeditionData, { texts: [toJson(tripOf(player).board)] });
  }

  function layBoard(player: Player): void {
    const { board, week, chance } = tripOf(player);
    const maps = ExpdMapTbl.getAllCfg();
    // The week picks the map in turn: with three maps, week 7 takes the one at index 1.
    const map = maps[wrap(week, maps.length)];
    // Squares fixed by the map stay; those given as 0 are drawn by weight, so the same map can
    // differ from lap to lap.
    board.lattice = map.maplattice.map(
      (square) => square || drawByPairs(chance, map.eventprobability),
    );
  }

  function walk(player: Player, steps: number): ExpeditionReward[] {
    const trip = tripOf(player);
    const { board } = trip;
    const rewards: ExpeditionReward[] = [];
    // Grants at once and notes the gain under its square, for the client to show.
    const bring = (cell: number, gain: ItemPair[] | undefined) =>
      rewards.push({ cell, reward: toJson(grant(player, gain)) });
    board.step += steps;
    if (board.step >= board.lattice.length) {
      // On a board of 40, a throw of 5 from square 38 gives 43 and ends on square 3. One
      // subtraction is enough as long as the board has at least as many squares as the die has
      // faces.
      board.step -= board.lattice.length;
      // The lap just finished is looked up before the counter rises. Laps beyond the table take
      // its last row.
      bring(
        0,
        (ExpdCircleTbl.getCfg(trip.lap++) ?? ExpdCircleTbl.getAllCfg().at(-1))?.circlereward,
      );
      // Laid before the square is read below, so the piece lands on the new board.
      layBoard(player);
    }
    const square = board.lattice[board.step];
    board.score += Settings.point?.find(([kind]) => kind === square)?.[1] ?? 0;
    if (square === eAnabasis.find) bring(board.step, drawFind(trip.chance, trip.lap));
    return rewards;
  }

  server.onEnter(sendBoard);
  // The maps take turns by the week.
  server.onNewDay((player, isNewWeek) => {
    if (!isNewWeek) return;
    const trip = tripOf(player);
    // Must be set before `layBoard`, which picks the map by it. The score and the dice carry over
    // into the new week.
    trip.week = weeksBetween(0, server.now, resetTime());
    trip.lap = 1;
    trip.board.step = 0;
    layBoard(player);
    sendBoard(player);
  });

  server.onCommand(eCmdType.expeditionDice, (player) => {
    const board = boardFor(player);
    const [dice, since] = freeDice(board, server.now);
    // With three free dice nothing is paid and two remain. With none, a die item is paid and the
    // count stays at 0. A refused payment comes before the throw, so nothing has moved.
    const spent = dice > 0 ? [] : [{ reward: toJson(pay(player, token(1))) }];
    board.diceNum = Math.max(dice - 1, 0);
    board.diceNumTime = since;
    const steps = tripOf(player).chance.int(1, DIE_FACES);
    const rewards = [...spent, ...walk(player, steps)];
    count(player, ServerCounter.Dice);
    return { numbers: [steps], texts: [toJson(board), toJson(rewards)] };
  });

  // The day of the purchases ends at midnight.
  server.onCommand(eCmdType.expeditionBuyDice, (player, [wanted]) => {
    const board = boardFor(player);
    // Purchases of an earlier day count as 0. With a limit of 10 and 8 bought today, 3 more make
    // 11 and are refused; on the next day they would make 3.
    const bought =
      (daysBetween(board.diceTime, server.now) === 0 ? board.diceCount : 0) +
      wholeNumber(wanted, 1);
    if (bought > (Settings.dice_limitbuy ?? 0)) refuse(Refused.PurchaseLimit);
    player.send(buy(player, times(Settings.dice_price, wanted), token(wanted)));
    Object.assign(board, { diceCount: bought, diceTime: server.now });
    sendBoard(player);
    return {};
  });

  server.onCommand(eCmdType.expeditionQuanReward, (player) => {
    const board = boardFor(player);
    const { point = [], reward = [] } = ExpdRewardPointTbl;
    // The index keeps growing while the rewards repeat: with five of them, an index of 7 claims
    // the one at 2.
    const at = board.scoreRewardIdx % reward.length;
    if (board.score < point[at]) refuse(Refused.ConditionUnmet);
    // Only the price is taken; any score above it counts towards the next reward.
    board.score -= point[at];
    board.scoreRewardIdx++;
    player.send(grant(player, reward[at]));
    sendBoard(player);
    return { numbers: [board.scoreRewardIdx] };
  });
}

function drawFind(chance: Chance, lap: number): ItemPair[] {
  // Later laps open further events. Those of earlier laps stay in the draw.
  const { reward } = drawRow(
    chance,
    ExpdRewardEventTbl.getAllCfg().filter(({ circle }) => circle <= lap),
  );
  // A lucky find is multiplied by a number drawn by weight; any other is given once.
  const isLucky = chance.random() * WHOLE < (Settings.extra_crit ?? 0);
  return times(
    ExpdRewardItemTbl.getCfg(reward)?.reward,
    isLucky ? drawByPairs(chance, Settings.extra_weight) : 1,
  );
}

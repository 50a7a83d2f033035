/*
 * Runs the dice expedition on the server and ties in its adventures, battles and shop. A throw
 * checks the board, settles how the throw is paid for, lets the walk carry the player over the
 * ring, and answers with the changed board and what was found. All handlers change one board per
 * player in place, the one that tripOf holds, and client commands reach it through boardFor, which
 * first asks whether the expedition is open. Treasures in the board's held list alter chances and
 * amounts at nearly every step, so the week's turn must pay out points before it empties that
 * list.
 */
import { eCmdType, type ExpeditionReward, toJson } from "../../../client/message/commands";
import { eAnabasis, ServerCounter } from "../../../client/message/enums";
import type { InventoryAddGS2C } from "../../../client/message/game/Inventory";
import type { Anabasis } from "../../../client/message/vq/playModeData";
import { freeDice } from "../../../client/src/manager/DataCenter/rules/charges";
import {
  COINS,
  nextPointReward,
  sumOfHeld,
  whyNoDice,
  whyNoPointReward,
  whyNoThrow,
  withHeld,
} from "../../../client/src/module/VQExpedition/rules";
import { mergePairs } from "../../../client/src/module/item/rules";
import { WHOLE } from "../../../client/src/module/VQProp/attributes";
import {
  ExpdCircleTbl,
  ExpdEventDescTbl,
  ExpdRewardEventTbl,
  ExpdRewardItemTbl,
  ExpdSettingTbl as Settings,
  type ItemPair,
  VQExpdTreasureTbl,
} from "../../../client/src/tbl";
import { daysBetween, weeksBetween } from "../../../client/src/utils/calendar";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { buy, count, drawByPairs, drawOffer, drawRow, grant, pay, times } from "../../players";
import { Refused, refuse, refuseIf } from "../../refuse";
import { wholeNumber } from "../../requests";
import { resetTime } from "../../resetTime";
import { sendMail } from "../mails";
import { adventures, meetAdventure } from "./adventures";
import { endBattle, expeditionBattles, meetRivals } from "./battles";
import { expeditionShop } from "./shop";
import { boardFor, layBoard, sendBoard, tripOf } from "./trip";

/** What the last week has earned and nobody has fetched. */
const WEEK_MAIL = 1201;
/**
 * Also the result of a SIX throw and the highest value that the MIN treasures can force.
 */
const DIE_FACES = 6;
/** A gate saves him the next squares. */
const GATE_STEPS = 3;
const OFFERED = 3;

/** The dice expedition: a ring of squares, whose map changes each week and whose finds with each lap. */
export function expedition(server: GameServer): void {
  adventures(server);
  expeditionBattles(server);
  expeditionShop(server);
  const token = (amount: number): ItemPair[] => [[Settings.dice_itemid ?? 0, amount]];

  server.onEnter((player) => {
    // Map 0 marks a board that was never laid. One that was laid keeps its squares on entry, so
    // coming back does not draw them again.
    if (tripOf(player).board.map === 0) layBoard(player);
    sendBoard(player);
  });
  // The maps take turns by the week, and what was taken along stays behind.
  server.onNewDay((player, isNewWeek) => {
    if (!isNewWeek) return;
    const trip = tripOf(player);
    // The order matters. The mail is reckoned with the held treasures, so it goes before held is
    // emptied, and layBoard picks the map by trip.week, so the week is set before it. Score left
    // below a threshold, the reward index and the dice are not reset here and pass into the new
    // week.
    mailPointRewards(player);
    trip.week = weeksBetween(0, server.now, resetTime());
    endBattle(trip.board);
    Object.assign(trip.board, { lap: 1, step: 0, held: [], offer: [] });
    layBoard(player);
    sendBoard(player);
  });

  server.onCommand(eCmdType.expeditionDice, (player) => {
    const board = boardFor(player);
    refuseIf(whyNoThrow(board));
    const [dice, since] = freeDice(board, server.now);
    // A token is paid only when no free die is left and the FREE chance fails too. With 2 dice an
    // ordinary throw leaves 1 and a lucky one leaves 2; with 0 dice the count stays 0 and a token
    // goes.
    const isFree = happens(player, sumOfHeld(board, "FREE"));
    const spent = dice > 0 || isFree ? [] : [{ reward: toJson(pay(player, token(1))) }];
    board.diceNum = isFree ? dice : Math.max(dice - 1, 0);
    board.diceNumTime = since;
    // Ended before the walk, because the walk may stop on a fight square and meet new rivals.
    endBattle(board);
    const [steps, rewards] = walk(player, throwDie(player));
    count(player, ServerCounter.Dice);
    return { numbers: [steps], texts: [toJson(board), toJson([...spent, ...rewards])] };
  });

  // The day of the purchases ends at midnight.
  server.onCommand(eCmdType.expeditionBuyDice, (player, [wanted]) => {
    const board = boardFor(player);
    // The stored count belongs to the day of diceTime. On another day it counts as 0, so no job
    // has to reset it.
    const before = daysBetween(board.diceTime, server.now) === 0 ? board.diceCount : 0;
    refuseIf(whyNoDice(before));
    const bought = before + wholeNumber(wanted, 1);
    // The limit itself can still be reached: with 3 bought and 2 wanted, 5 is compared, and only a
    // sum above the limit is refused.
    if (bought > (Settings.dice_limitbuy ?? 0)) refuse(Refused.PurchaseLimit);
    player.send(buy(player, times(Settings.dice_price, wanted), token(wanted)));
    Object.assign(board, { diceCount: bought, diceTime: server.now });
    sendBoard(player);
    return {};
  });

  server.onCommand(eCmdType.expeditionQuanReward, (player) => {
    const board = boardFor(player);
    refuseIf(whyNoPointReward(board));
    player.send(grant(player, takePointReward(board)));
    sendBoard(player);
    return { numbers: [board.scoreRewardIdx] };
  });

  server.onCommand(eCmdType.expeditionTreasure, (player, [choice]) => {
    const board = boardFor(player);
    // Choices count from 1, so 1 takes offer[0]. A number outside the offer finds nothing and is
    // refused, and so is a second choice, because the offer is emptied after the first.
    const id = board.offer[choice - 1] ?? refuse(Refused.Outdated);
    board.held.push(id);
    board.offer = [];
    sendBoard(player);
    return {};
  });
}

/** While what he has taken along still counts for them, as it was shown. */
function mailPointRewards(player: Player): void {
  const { board } = tripOf(player);
  const due: ItemPair[] = [];
  // Each turn takes one threshold off the score and moves the index on, so several rewards can
  // fall due at once. They are merged into a single mail.
  while (!whyNoPointReward(board)) due.push(...takePointReward(board));
  if (due.length > 0) sendMail(player, WEEK_MAIL, { reward: mergePairs(due), isPaid: false });
}

/**
 * Does no check of its own: callers ask whyNoPointReward first. The score keeps what exceeds the
 * threshold, so 130 points against a threshold of 100 leave 30 towards the next reward.
 */
function takePointReward(board: Anabasis): ItemPair[] {
  const { threshold, reward } = nextPointReward(board);
  board.score -= threshold;
  board.scoreRewardIdx++;
  return withHeld(board, reward);
}

function throwDie(player: Player): number {
  const { board, chance } = tripOf(player);
  if (happens(player, sumOfHeld(board, "SIX"))) return DIE_FACES;
  // With MIN 3 a roll of 1 becomes 3 and a roll of 5 stays 5. A MIN sum of 8 counts as 6.
  return Math.max(chance.int(1, DIE_FACES), Math.min(sumOfHeld(board, "MIN"), DIE_FACES));
}

/**
 * Moves square by square, since a lap may end, a gate may open or a PASS find may turn up on the
 * way; the last square's own effect follows after the loop. The steps returned include those a
 * gate added.
 */
function walk(player: Player, pips: number): [steps: number, rewards: ExpeditionReward[]] {
  const { board } = tripOf(player);
  const rewards: ExpeditionReward[] = [];
  const bring = (inv: InventoryAddGS2C | undefined, luck = 1) => {
    // The cell is read at the moment of the find, so each reward is tied to the square where he
    // stood then.
    if (inv) rewards.push({ cell: board.step, reward: toJson(inv), times: luck });
  };
  const find = () => {
    const [pairs, luck] = drawFind(player);
    bring(gain(player, pairs), luck);
  };
  let steps = pips;
  for (let left = pips; left > 0; left--) {
    board.step = (board.step + 1) % board.lattice.length;
    // The finished lap pays by its own row, or by the last row once the table runs out. Coins can
    // grow twice here: 100 with LAP 1000 become 110, and with COIN 2000 then 132. The new squares
    // are laid before the walk goes on, so the remaining steps meet the new lap.
    if (board.step === 0) {
      const lap = ExpdCircleTbl.getCfg(board.lap) ?? ExpdCircleTbl.getAllCfg().at(-1);
      board.lap++;
      bring(gain(player, withMore(player, lap?.circlereward ?? [], "LAP")));
      layBoard(player);
    }
    // A gate works only where the throw itself ends, and once per throw: after it, steps no longer
    // equals pips. With 4 pips, steps becomes 7 and left goes from 1 to 4, which the loop lowers
    // to 3, the three squares still to walk.
    const isGate = left === 1 && steps === pips && board.lattice[board.step] === eAnabasis.gate;
    if (isGate) {
      board.score += pointsOf(eAnabasis.gate);
      steps += GATE_STEPS;
      left += GATE_STEPS;
    } else if (left > 1 && happens(player, sumOfHeld(board, "PASS"))) find();
  }
  const square = board.lattice[board.step];
  board.score += pointsOf(square);
  if (square === eAnabasis.find) find();
  else if (square === eAnabasis.encounter) bring(meetAdventure(player, board.lap));
  else if (square === eAnabasis.rest) bring(gain(player, restOf(player)));
  else if (square === eAnabasis.treasure) {
    board.offer = offerTreasures(player);
    // Whoever holds them all finds something else there.
    if (board.offer.length === 0) find();
  } else if (square === eAnabasis.fight) meetRivals(player);
  return [steps, rewards];
}

const pointsOf = (square: eAnabasis): number =>
  Settings.point?.find(([kind]) => kind === square)?.[1] ?? 0;

/** `share` is a chance in ten-thousandths. */
function happens(player: Player, share: number): boolean {
  // A share of 2500 succeeds for a draw of 0.2, which gives 2000, and fails for 0.25. A share of 0
  // draws no number at all.
  return share > 0 && tripOf(player).chance.random() * WHOLE < share;
}

/** What a square holds: he may carry a treasure that makes its coins more. */
function gain(player: Player, pairs: readonly ItemPair[]): InventoryAddGS2C {
  const found = pairs.flatMap((pair) =>
    pair[0] === COINS ? withMore(player, [pair], "COIN") : [pair],
  );
  return grant(player, found);
}

/** With what his treasures of this kind add: nobody has told him how much, and no part is lost. */
function withMore(player: Player, pairs: readonly ItemPair[], kind: string): ItemPair[] {
  const { board, chance } = tripOf(player);
  const share = sumOfHeld(board, kind);
  // 15 with a share of 1000 comes to 16.5, and chance.whole settles which whole number is paid.
  return pairs.map(([key, amount]) => [key, chance.whole((amount * (WHOLE + share)) / WHOLE)]);
}

function restOf(player: Player): ItemPair[] {
  const food = ExpdEventDescTbl.getCfg(eAnabasis.rest)?.eventrewardshow ?? [];
  // REST counts whole extra portions, not ten-thousandths: a sum of 1 doubles the food.
  return times(food, 1 + sumOfHeld(tripOf(player).board, "REST"));
}

function drawFind(player: Player): [pairs: ItemPair[], luck: number] {
  const { board, chance } = tripOf(player);
  const { reward } = drawRow(
    chance,
    ExpdRewardEventTbl.getAllCfg().filter(({ circle }) => circle <= board.lap),
  );
  // The CRIT treasures add to the base chance. A luck of 3 turns an amount of 2 into 6, and is
  // returned as well so that the client can be told the multiple.
  const isLucky = happens(player, (Settings.extra_crit ?? 0) + sumOfHeld(board, "CRIT"));
  const luck = isLucky ? drawByPairs(chance, Settings.extra_weight) : 1;
  return [times(ExpdRewardItemTbl.getCfg(reward)?.reward, luck), luck];
}

/** Nothing is offered twice in a week. */
function offerTreasures(player: Player): number[] {
  const { board, chance } = tripOf(player);
  // On lap 2 only treasures with a circle of 1 or 2 can come. The held list is emptied at the
  // week's turn, which opens them all to be drawn again.
  const left = VQExpdTreasureTbl.getAllCfg().filter(
    ({ id, circle }) => circle <= board.lap && !board.held.includes(id),
  );
  return drawOffer(chance, left, OFFERED, ({ subtype1 }) => subtype1).map(({ id }) => id);
}

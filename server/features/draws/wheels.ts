/*
 * Turns prize wheels that share one state in `vipData`: the current sequence, the slots already
 * won from it, the running number of turns and the ticket count shown to the client. A turn draws
 * among the slots still left, adds presents and jackpots, and books the ticket and all gains in
 * one `buy`; the state changes after that and is then synced. `countTickets` brings the shown
 * count in line with the inventory on waking, after answers and after a turn.
 */
import { eCmdType, toJson } from "../../../client/message/commands";
import { mergePairs } from "../../../client/src/module/item/rules";
import {
  bonusDraws,
  TICKET,
  Wheel,
  WHEEL_SLOTS,
} from "../../../client/src/module/VQTurntable/rules";
import {
  type ItemPair,
  VQRaterewardRandomTbl,
  VQTurntableJackpotTbl,
  VQTurntableSpecialTbl,
  VQTurntableTbl,
} from "../../../client/src/tbl";
import { stockOf } from "../../../client/message/applyInventory";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { buy, drawByWeights, sync } from "../../players";
import { Refused, refuse } from "../../refuse";

/**
 * Rates are in ten-thousandths: a rate of 2500 hits when the random number is below 0.25.
 */
const CERTAIN = 10_000;
const FIRST_SEQUENCE = 1;

/** The lucky wheels: one state, whichever of them is turned. */
export function wheels(server: GameServer): void {
  server.onWake(countTickets);
  server.onNewDay((player) => {
    player.data.vipData.dayCount = 0;
    sync(player, "vipData");
  });
  server.onAnswered((player) => {
    if (countTickets(player)) sync(player, "vipData");
  });

  server.onCommand(eCmdType.turntable, (player, [wheel, turns]) => {
    if (!(wheel in WHEEL_SLOTS) || turns !== 1) refuse(Refused.BadRequest);
    const { vipData } = player.data;
    const slots = VQTurntableTbl.getCfgs(vipData.tSe || FIRST_SEQUENCE);
    // The wheels differ in how many rows of the sequence they reach, counted from the first. A
    // slot won on one of them is gone from the others too, since they share `tIdArr`.
    const left = slots
      .slice(0, WHEEL_SLOTS[wheel as Wheel])
      .filter(({ ID }) => !vipData.tIdArr.includes(ID));
    if (stockOf(player.data, TICKET) < 1) refuse(Refused.TooFewItems);
    const won = drawByWeights(
      player.chance,
      left,
      left.map(({ rate }) => rate),
    );
    const made = vipData.taCount + 1;
    // Two different counters: presents look at the turn within the sequence, the jackpot at all
    // turns ever made. Neither is stored yet, hence the one added to both.
    const extra = [...presents(player, vipData.tIdArr.length + 1), ...jackpot(player, made)];
    const bonus = bonusDraws(made);
    const gains: ItemPair[] =
      bonus > 0 ? [...won.item, ...extra, [TICKET, bonus]] : [...won.item, ...extra];
    const inv = buy(player, [[TICKET, 1]], mergePairs(gains));

    // The state moves only after `buy` has returned, so a throw there leaves the turn uncounted.
    vipData.taCount = made;
    vipData.dayCount += bonus;
    vipData.tIdArr.push(won.ID);
    // Winning the first row ends the sequence early, whatever is left; otherwise it ends once all
    // its slots are won.
    if (won === slots[0] || vipData.tIdArr.length >= slots.length) nextSequence(player);
    countTickets(player);
    sync(player, "vipData");
    // `slots` still holds the sequence that was played, even if the next has begun. The position
    // counts from 1 within the full row list, not within `left`.
    return { numbers: [wheel], texts: [toJson([slots.indexOf(won) + 1]), toJson(inv)] };
  });
}

/** After the last the first comes again. */
function nextSequence({ data: { vipData } }: Player): void {
  const next = (vipData.tSe || FIRST_SEQUENCE) + 1;
  // With three sequences, 3 asks for 4, finds no rows and goes back to 1.
  vipData.tSe = VQTurntableTbl.getCfgs(next).length > 0 ? next : FIRST_SEQUENCE;
  vipData.tIdArr = [];
}

/** Presents for patience: each has its chance once, at its number of turns of a sequence. */
function presents({ chance }: Player, turn: number): ItemPair[] {
  const row = VQTurntableSpecialTbl.rows.find(({ need }) => need === turn);
  return row && chance.random() * CERTAIN < row.rate ? row.item : [];
}

function jackpot({ chance }: Player, made: number): ItemPair[] {
  const row = VQTurntableJackpotTbl.rows.find(({ xb_num }) => xb_num === made);
  const drops = row && VQRaterewardRandomTbl.getCfg(row.pool2);
  return drops ? [drawByWeights(chance, drops.reward, drops.rate)] : [];
}

/** Whether the number has changed. */
function countTickets({ data }: Player): boolean {
  const { vipData } = data;
  const tickets = stockOf(data, TICKET);
  // Compared before the two writes below. A `tSe` of 0 counts as a change even with equal tickets,
  // because it is about to become 1.
  const hasChanged = vipData.tCount !== tickets || vipData.tSe === 0;
  vipData.tCount = tickets;
  vipData.tSe ||= FIRST_SEQUENCE;
  return hasChanged;
}

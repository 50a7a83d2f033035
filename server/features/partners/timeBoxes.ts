/*
 * Opens timed boxes, both those a player puts on his shelf and those left lying in the bag. A
 * shelf slot waits for a command after its end time, can be helped along by partners, and is
 * emptied on opening. Boxes in the bag have end times of their own and open by themselves, with
 * the finds sent by mail. For these `watchBag` opens what has ended and sets an alarm for the next
 * end, and the alarm calls it again.
 */
import { eCmdType, type InventoryText, toJson } from "../../../client/message/commands";
import { FunctionOpenType, ServerCounter, TimeBoxAction } from "../../../client/message/enums";
import { TimeBox } from "../../../client/message/game/BagMsg";
import {
  boxSlotsOf,
  helpsLeft,
  isFree,
  openNowPrice,
} from "../../../client/src/module/VQPartner/rules";
import { mergePairs } from "../../../client/src/module/item/rules";
import {
  drawnGains,
  fixedGains,
  type ItemPair,
  VQItemTbl,
  VQTimeBoxTbl,
} from "../../../client/src/tbl";
import { alarm } from "../../alarm";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { buy, count, pay, requireFunction } from "../../players";
import { Refused, refuse } from "../../refuse";
import { wholeNumber } from "../../requests";
import { playerState } from "../../state";
import { sendMail } from "../mails";

/**
 * The mail that carries the finds of boxes opened in the bag.
 */
const ENDED_MAIL = 1804;

/** When the next of his boxes ends that lies in the bag. */
const bellOf = playerState("timedBoxes", () => ({ ringsAt: 0 }));
/**
 * Carries only the name and looks the player up when it rings; if he is not found, nothing
 * happens.
 */
const ring = alarm("timedBoxEnds", (server, username: string) => {
  const player = server.findPlayer(username);
  if (player) watchBag(player);
});

/** Boxes that open by the clock, sooner when a partner lends a hand. */
export function timeBoxes(server: GameServer): void {
  server.onWake(watchBag);
  server.onAnswered(watchBag);

  server.onCommand(eCmdType.timeBox, (player, [action, index, box]) => {
    requireFunction(player, FunctionOpenType.Partner, server.now);
    const slots = player.data.bagData.boxData.timeBoxArr;
    // The title decides how many slots there are: with three, the index may run from 0 to 2.
    const at = wholeNumber(index, 0, boxSlotsOf(player.data.cLv) - 1);
    // A slot not used before is made here but stays out of the list until the action has gone
    // through, so a refusal leaves no trace.
    const slot = slots[at] ?? TimeBox.with({ index: at });
    const inv = act(player, slot, action, box);
    // Keeps each slot at the position of its index: using slot 2 on an empty shelf first adds
    // empty slots 0 and 1.
    while (slots.length < at) slots.push(TimeBox.with({ index: slots.length }));
    slots[at] = slot;
    return { texts: [toJson(slot), inv] };
  });

  function act(player: Player, slot: TimeBox, action: TimeBoxAction, box: number): InventoryText {
    const { now } = server;
    if (action === TimeBoxAction.Place) {
      const row = VQTimeBoxTbl.getCfg(box) ?? refuse(Refused.BadRequest);
      if (!isFree(slot)) refuse(Refused.Outdated);
      // The box leaves the bag before its clock starts on the shelf.
      const inv = pay(player, [[box, 1]]);
      Object.assign(slot, { boxId: box, eT: now + row.opentime, helpNum: 0 });
      return toJson(inv);
    }
    // The other actions need a box in the slot; one whose `boxId` has no row is refused.
    const row = VQTimeBoxTbl.getCfg(slot.boxId) ?? refuse(Refused.Outdated);
    switch (action) {
      case TimeBoxAction.Open:
        if (now < slot.eT) refuse(Refused.TooEarly);
        return open(player, slot, 0);
      case TimeBoxAction.OpenNow:
        return open(player, slot, openNowPrice(slot, now));
      case TimeBoxAction.Help:
        if (now >= slot.eT) refuse(Refused.Outdated);
        if (helpsLeft(slot) === 0) refuse("这只匣子，伙伴们都搭过手了");
        slot.helpNum++;
        // Help never moves the end into the past: with 100 seconds left and a `helptime` of 300
        // the box ends now. It must still be opened by a command.
        slot.eT = Math.max(now, slot.eT - row.helptime);
        return "";
      default:
        refuse(Refused.BadRequest);
    }
  }
}

/** What nobody has put on the shelf in time opens by itself. */
function watchBag(player: Player): void {
  const { server, username, data } = player;
  if (player.isResident) return;
  // Goes first, so that the alarm below is set by what still lies in the bag.
  openEnded(player);
  // The end times of all boxes of all kinds in one list; an item not in the bag adds none.
  const ends = VQTimeBoxTbl.getAllCfg().flatMap(({ id }) => data.bagData.getItem(id)?.eTArr ?? []);
  if (ends.length === 0) return;
  const [next, bell] = [Math.min(...ends), bellOf(player)];
  // An alarm still to come is enough if it rings no later than the next end, as ringing brings us
  // back here. With one set for 500, an end at 800 needs nothing new, but an end at 450 does.
  if (bell.ringsAt > server.now && bell.ringsAt <= next) return;
  bell.ringsAt = next;
  ring(server, next, username);
}

function openEnded(player: Player): void {
  const { server, data } = player;
  const ended = VQTimeBoxTbl.getAllCfg().flatMap(({ id, name }) => {
    const ends = data.bagData.getItem(id)?.eTArr ?? [];
    // Boxes of one kind may end at different times, so only those already due are counted.
    const number = ends.filter((end) => end <= server.now).length;
    return number > 0 ? [{ id, name, number }] : [];
  });
  if (ended.length === 0) return;
  // The boxes are taken out before their finds are drawn and mailed, so that the next look at the
  // bag does not open them again.
  player.send(
    pay(
      player,
      ended.map(({ id, number }): ItemPair => [id, number]),
    ),
  );
  // Draws once for each box: three of a kind give three separate finds, merged later for the mail.
  const finds = ended.flatMap(({ id, number }) =>
    Array.from({ length: number }, () => findIn(player, id)).flat(),
  );
  const names = ended.map(({ name }) => name).join("、");
  // The boxes were his already: the find is not lost with the mail.
  sendMail(player, ENDED_MAIL, { values: [names], reward: mergePairs(finds), isPaid: true });
  count(
    player,
    ServerCounter.BoxesOpened,
    ended.reduce((sum, { number }) => sum + number, 0),
  );
}

/**
 * The fixed gains come with every box, and one more is drawn by weight where the row has any to
 * draw.
 */
function findIn(player: Player, boxId: number): ItemPair[] {
  const row = VQItemTbl.getCfg(boxId) ?? refuse(Refused.BadRequest);
  const drawn = player.chance.weighted(drawnGains(row), ({ weight }) => weight);
  return [...fixedGains(row), ...(drawn ? [drawn.gain] : [])];
}

function open(player: Player, slot: TimeBox, price: number): InventoryText {
  // Refused before `findIn` runs, so that an opening he cannot afford does not use up a draw.
  if (price > 0 && (player.data.currency.GOLD ?? 0) < price) refuse(Refused.TooLittleCurrency);
  const inv = buy(player, price > 0 ? [["GOLD", price]] : [], findIn(player, slot.boxId));
  // Emptied only after the finds were drawn, as `boxId` is needed for them. The same object goes
  // back to the client as a free slot.
  Object.assign(slot, { boxId: 0, eT: 0, helpNum: 0 });
  count(player, ServerCounter.BoxesOpened);
  return toJson(inv);
}

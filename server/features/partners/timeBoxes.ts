import { eCmdType, type InventoryText, toJson } from "../../../client/message/commands";
import { FunctionOpenType, ServerCounter } from "../../../client/message/enums";
import { TimeBox } from "../../../client/message/game/BagMsg";
import {
  boxSlotsOf,
  helpsLeft,
  isFree,
  openNowPrice,
  TimeBoxAction,
} from "../../../client/src/module/VQPartner/rules";
import { drawnGains, fixedGains, VQItemTbl, VQTimeBoxTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { buy, count, pay, requireFunction } from "../../player";
import { Refused, refuse } from "../../refuse";
import { wholeNumber } from "../../requests";

/** Boxes that open by the clock, sooner when a partner lends a hand. */
export function timeBoxes(server: GameServer): void {
  server.onCommand(eCmdType.timeBox, (player, [action, index, box]) => {
    requireFunction(player, FunctionOpenType.Partner, server.now);
    const slots = player.data.bagData.boxData.timeBoxArr;
    const at = wholeNumber(index, 0, boxSlotsOf(player.data.cLv) - 1);
    const slot = slots[at] ?? TimeBox.with({ index: at });
    const inv = act(player, slot, action, box);
    while (slots.length < at) slots.push(TimeBox.with({ index: slots.length }));
    slots[at] = slot;
    return { texts: [toJson(slot), inv] };
  });

  function act(player: Player, slot: TimeBox, action: number, box: number): InventoryText {
    const { now } = server;
    if (action === TimeBoxAction.Place) {
      const row = VQTimeBoxTbl.getCfg(box) ?? refuse(Refused.BadRequest);
      if (!isFree(slot)) refuse(Refused.Outdated);
      const inv = pay(player, [[box, 1]]);
      Object.assign(slot, { boxId: box, eT: now + row.opentime, helpNum: 0 });
      return toJson(inv);
    }
    const row = VQTimeBoxTbl.getCfg(slot.boxId) ?? refuse(Refused.Outdated);
    switch (action as TimeBoxAction) {
      case TimeBoxAction.Open:
        if (now < slot.eT) refuse(Refused.TooEarly);
        return open(player, slot, 0);
      case TimeBoxAction.OpenNow:
        return open(player, slot, openNowPrice(slot, now));
      case TimeBoxAction.Help:
        if (now >= slot.eT) refuse(Refused.Outdated);
        if (helpsLeft(slot) === 0) refuse(Refused.NoTimesLeft);
        slot.helpNum++;
        slot.eT = Math.max(now, slot.eT - row.helptime);
        return "";
      default:
        refuse(Refused.BadRequest);
    }
  }
}

function open(player: Player, slot: TimeBox, price: number): InventoryText {
  const row = VQItemTbl.getCfg(slot.boxId) ?? refuse(Refused.BadRequest);
  if (price > 0 && (player.data.currency.GOLD ?? 0) < price) refuse(Refused.TooLittleCurrency);
  const drawn = player.chance.weighted(drawnGains(row), ({ weight }) => weight);
  const gains = [...fixedGains(row), ...(drawn ? [drawn.gain] : [])];
  const inv = buy(player, price > 0 ? [["GOLD", price]] : [], gains);
  Object.assign(slot, { boxId: 0, eT: 0, helpNum: 0 });
  count(player, ServerCounter.BoxesOpened);
  return toJson(inv);
}

/*
 * Sells timed cards and settles their daily reward. Each card has one entry in vipData.mcDic,
 * where eT is its end and rT the last moment already settled. Buying writes the entry and claiming
 * moves rT to now. A new day, or another purchase, first turns the unclaimed days before today
 * into mail, so today's reward stays open for a claim by hand.
 */
import { eCmdType, toJson } from "../../../client/message/commands";
import { OneMonthCard } from "../../../client/message/game/RechargeMsg";
import {
  cardEnd,
  cardProduct,
  CardState,
  cardState,
  MONTH_CARD,
} from "../../../client/src/module/VQWelfare/rules/cards";
import { VQMonthCardTbl } from "../../../client/src/tbl";
import { dayStart, daysBetween } from "../../../client/src/utils/calendar";
import type { GameServer } from "../../GameServer";
import { sell } from "../../orders";
import type { Player } from "../../Player";
import { grant, sync, times } from "../../players";
import { Refused, refuse } from "../../refuse";
import { resetTime } from "../../resetTime";
import { sendMail } from "../mails";

/** Cards pay once when they are bought, and each day that they run. */
export function cards(server: GameServer): void {
  const stateOfCard = ({ data }: Player, id: number) =>
    cardState(data.vipData, id, server.now, resetTime());

  sell(server, (player, { id }) => {
    const card = VQMonthCardTbl.getAllCfg().find(
      (row) => row.rechargeid === id || row.first_rechargeid === id,
    );
    if (!card) return undefined;
    const { vipData } = player.data;
    // Only the month card can be bought again while it runs.
    const isRunning = stateOfCard(player, card.id) !== CardState.NotBought;
    // Two cases count as sold out: a running card other than the month card, and a product that is
    // not the one cardProduct names for this player now.
    const isSold = (isRunning && card.id !== MONTH_CARD) || cardProduct(vipData, card) !== id;
    return {
      refusal: isSold ? Refused.SoldOut : undefined,
      deliver() {
        // Whoever is away has not been sent yet what he left of the card before.
        mailMissed(player);
        // cardEnd is handed vipData, so it has to run before the old entry is replaced below.
        const eT = cardEnd(vipData, card, server.now, resetTime());
        // A card that begins owes today's reward, and none from before.
        const rT = isRunning ? vipData.mcDic[card.id].rT : dayStart(server.now, resetTime()) - 1;
        vipData.mcDic[card.id] = OneMonthCard.with({ eT, rT });
        // This list holds product ids, not card ids, so a card's two products are noted apart.
        if (!vipData.mcIdArr.includes(id)) vipData.mcIdArr.push(id);
        if (card.id === MONTH_CARD) vipData.mcET = eT;
        return card.bonus1;
      },
    };
  });

  server.onCommand(eCmdType.receiveMonthCard, (player, [id]) => {
    const card = VQMonthCardTbl.getCfg(id) ?? refuse(Refused.BadRequest);
    const state = stateOfCard(player, id);
    if (state === CardState.NotBought) refuse(Refused.ConditionUnmet);
    if (state === CardState.Taken) refuse(Refused.AlreadyClaimed);
    const { mcDic } = player.data.vipData;
    mcDic[id].rT = server.now;
    return { numbers: [id], texts: [toJson(grant(player, card.bonus2)), toJson(mcDic)] };
  });

  server.onNewDay((player) => {
    // The mail comes first because it moves rT, and the sync then carries the new value.
    mailMissed(player);
    sync(player, "vipData");
  });
}

/** What was not fetched comes by mail. */
function mailMissed(player: Player): void {
  const today = dayStart(player.server.now, resetTime());
  for (const [id, held] of Object.entries(player.data.vipData.mcDic)) {
    const card = VQMonthCardTbl.getCfg(Number(id));
    // Counts up to the last second before today, or before the card's end if that came earlier. A
    // running card settled three days ago owes two days; one bought today has rT equal to this
    // moment and owes none.
    const lastMoment = Math.min(today, held.eT) - 1;
    const missed = daysBetween(held.rT, lastMoment, resetTime());
    if (!card || missed <= 0) continue;
    // Moving rT up keeps a second call on the same day from mailing the same days again.
    held.rT = lastMoment;
    sendMail(player, card.mailid1, { reward: times(card.bonus2, missed), isPaid: true });
  }
}

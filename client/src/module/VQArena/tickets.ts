/** What stands before a fight: the price of a challenge, and that of a ticket. */
import { eShopType } from "../../../message/enums";
import { ArenaBuyItemC2GS, type ArenaUserData } from "../../../message/game/ArenaMsg";
import { sendOnce } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import type { ItemPair } from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { WarnLayerEm } from "../Tips/DontShowWarnMgr";
import { askToConfirm } from "../Tips/askToConfirm";
import { ArenaMgr } from "./ArenaMgr";
import { protectionLeft } from "./rules";

const ALL_BOUGHT = "今日购买次数已用完";

/** Challenges him; a price is asked for first, until the player has muted the question. */
export function intoFight(
  rival: Pick<ArenaUserData, "username" | "robot_id" | "protectTime">,
): void {
  const [canFight, cost] = ArenaMgr.checkCommonArenaCanFight();
  if (!canFight) return;
  const start = () => ArenaMgr.inst.challenge(rival);
  // Nothing to pay, so the challenge goes out without a question.
  if (!cost) return start();
  // Another may beat him first.
  const holds = () => protectionLeft(rival.protectTime, ServerTime.serverTime) === 0;
  const [key, count] = cost;
  const next = `今天的次数用完了，这一场花${count}${ItemMgr.getItemName(key)}`;
  const layer = WarnLayerEm.ArenaBuy;
  askToConfirm("是否消耗玉币挑战？", start, { next, layer, price: count, holds });
}

export function askToBuyTicket(): void {
  const [remaining, limit, key, count] = ArenaMgr.getBuyArenaTicketTimes();
  // Without a next price there is no key, and the question could not be worded.
  if (remaining === 0 || key === undefined) return FloatEffect.upItems(ALL_BOUGHT);
  askToConfirm(`是否消耗${ItemMgr.getItemName(key)}*${count}兑换挑战书*1`, buyTicket, {
    title: "是否兑换挑战书",
    next: `今日剩余可购买次数:${remaining}/${limit}`,
    layer: WarnLayerEm.ArenaBuyTicket,
    price: count,
  });
}

/**
 * Reads the price again, since the one in the question may be out of date when the player agrees.
 */
export function buyTicket(): void {
  const price = ArenaMgr.getCommonArenaTimesPrice();
  if (!price) return FloatEffect.upItems(ALL_BOUGHT);
  if (!DC.chkItemCostEnough([price])) return;
  // Tells how many were bought today before this one, not how many are wanted: 2 for the third
  // ticket, whose price stands at index 2.
  sendOnce(ArenaBuyItemC2GS.with({ count: DC.selfVo.arenaData.buyTimes }));
}

/** From the shop, where the caller knows count, limit and cost. */
export function buyTicketFromShop(count: number, limit: number, cost: ItemPair[]): void {
  if (count >= limit) return FloatEffect.upItems(ALL_BOUGHT);
  // The ticket is known by the key of what a challenge costs. Until the settings are there it is
  // undefined and nothing is sent.
  const ticket = ArenaMgr.settings?.play_cost[0]?.[0];
  if (ticket && DC.chkItemCostEnough(cost)) DC._shopBuyMsg(eShopType.daily, Number(ticket));
}

export function buySingleTicket(): void {
  // Takes the fixed cost from the settings, not the rising daily prices that `buyTicket` goes by.
  const cost = ArenaMgr.settings?.buy_cost;
  if (cost && DC.chkItemCostEnough(cost)) sendOnce(ArenaBuyItemC2GS.with({ count: 1 }));
}

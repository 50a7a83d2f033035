/*
 * Counts the adverts that a player watches in a day and gives what they bring: a row's pack, a
 * quick idle claim or the daily rewards for the total. One command serves both watching and
 * claiming, and its second number decides between them. Counts and claims lie in todayOf and are
 * cleared on a new day, after rewards that were due but not claimed have been sent. A ticket can
 * stand for an advert, but the advert request that follows does the counting.
 */
import { eCmdType, toJson } from "../../../client/message/commands";
import { enumAdvKey, ServerCounter } from "../../../client/message/enums";
import type { InventoryAddGS2C } from "../../../client/message/game/Inventory";
import type { ItemGS2C } from "../../../client/message/game/ItemGS2C";
import {
  ADVERT_TICKET,
  AdvertPeriod,
  dailyAdvertReward,
} from "../../../client/src/module/adv/rules";
import { mergePairs } from "../../../client/src/module/item/rules";
import {
  foundBetween,
  idleRatesOf,
  idleSettings,
} from "../../../client/src/module/VQIdleReward/rules";
import { AdDailyrewardTbl, AdTbl, GiftTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import type { Answer, Player } from "../../Player";
import { count, grant, pay } from "../../players";
import { Refused, refuse } from "../../refuse";
import { playerState } from "../../state";
import { idleRaisesOf } from "../guildScience";
import { sendUnopened } from "../mails";
import { privilegesOf } from "../privileges";

/** Nobody watches more in a day. */
const MOST_A_DAY = 60;

/**
 * watched counts all adverts together and byKey each kind; claimed holds the ids of daily rewards
 * already given.
 */
const todayOf = playerState("adverts", () => ({
  watched: 0,
  byKey: {} as Record<number, number>,
  claimed: [] as number[],
}));

/** Adverts that were watched. The cycle shop gives its own free goods. */
export function adverts(server: GameServer): void {
  // Key 0 stands for a push that answers no particular advert. Without a grant the first text is
  // empty.
  function replyTo(player: Player, key: number, inv?: InventoryAddGS2C): Answer<eCmdType.advert> {
    const { watched, claimed, byKey } = todayOf(player);
    const together = byKey[enumAdvKey.movie_gift] ?? 0;
    return { numbers: [key, watched, together], texts: [inv ? toJson(inv) : "", toJson(claimed)] };
  }

  server.onNewDay((player) => {
    // This has to come before the reset, since isDue reads the count and claims of the day that
    // ends. Several rewards are merged into one sending.
    const left = AdDailyrewardTbl.getAllCfg().filter((row) => isDue(player, row));
    const reward = mergePairs(left.flatMap((row) => dailyAdvertReward(row, player.data.cLv)));
    sendUnopened(player, reward);
    Object.assign(todayOf(player), { watched: 0, byKey: {}, claimed: [] });
    player.push(eCmdType.advert, replyTo(player, 0));
  });
  server.onEnter((player) => player.push(eCmdType.advert, replyTo(player, 0)));

  server.onCommand(eCmdType.advert, (player, [key, reward]) => {
    // With a reward id no advert is counted, and the key is merely sent back.
    if (reward) return replyTo(player, key, claimDaily(player, reward));
    const row = AdTbl.getCfg(key) ?? refuse(Refused.BadRequest);
    const today = todayOf(player);
    const seen = today.byKey[key] ?? 0;
    if (today.watched >= MOST_A_DAY) refuse(Refused.NoTimesLeft);
    const isOfDay = row.limit_type === AdvertPeriod.Day;
    // The row's own limit binds only for daily rows outside the cycle shop, whereas the total of
    // 60 above holds for every kind.
    if (isOfDay && !row.cycleshop_id && seen >= row.limit) refuse(Refused.NoTimesLeft);
    today.watched++;
    today.byKey[key] = seen + 1;
    // A quick claim pays at once and returns, so it does not reach the row's pack below.
    if (key === enumAdvKey.quick_cruise) return replyTo(player, key, quickIdle(player));
    // Whoever has watched all of them has the row's pack.
    const pack = seen + 1 === row.limit ? GiftTbl.getCfg(row.gift_id ?? 0) : undefined;
    // With a limit of 3, the third advert brings the pack; the first two, and any beyond the
    // limit, only raise the counts.
    return replyTo(player, key, pack && grant(player, pack.reward));
  });

  /** As long as a quick claim, beside those that are counted. */
  function quickIdle(player: Player): InventoryAddGS2C {
    const rates = idleRatesOf(player.data, privilegesOf(player, server.now), idleRaisesOf(player));
    count(player, ServerCounter.QuickIdling);
    // The find is reckoned over a span from 0 to fastafktime at the player's present rates, so it
    // does not depend on when he last claimed.
    return grant(player, foundBetween(0, idleSettings().fastafktime, rates));
  }
}

function isDue(player: Player, { id, ad_val }: AdDailyrewardTbl): boolean {
  const { watched, claimed } = todayOf(player);
  return watched >= ad_val && !claimed.includes(id);
}

function claimDaily(player: Player, id: number): InventoryAddGS2C {
  const row = AdDailyrewardTbl.getCfg(id) ?? refuse(Refused.BadRequest);
  const { claimed } = todayOf(player);
  // isDue is false for a claimed reward as well, so this is asked first to give the fitting
  // refusal.
  if (claimed.includes(id)) refuse(Refused.AlreadyClaimed);
  if (!isDue(player, row)) refuse(Refused.ConditionUnmet);
  // Noted before the grant, so the same id cannot be claimed twice in a day.
  claimed.push(id);
  return grant(player, dailyAdvertReward(row, player.data.cLv));
}

/** Uses a ticket that stands for an advert. False for any other item. */
export function useAdvertTicket(player: Player, { id, num }: ItemGS2C): boolean {
  // Tickets are used one at a time; a larger number is left to the caller like any other item.
  if (id !== ADVERT_TICKET || num !== 1) return false;
  // The advert that it stands for is asked for only afterwards.
  if (todayOf(player).watched >= MOST_A_DAY) refuse(Refused.NoTimesLeft);
  // The ticket is paid only after the day's total has been checked, otherwise it would be gone
  // while the advert request is refused. Nothing is counted as watched here.
  player.send(pay(player, [[id, 1]]));
  return true;
}

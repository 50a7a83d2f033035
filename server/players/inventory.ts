/**
 * Every change of a player's stock. Each function books on the server and gives the delta, which
 * the caller must get to the client once: in its reply (`toJson(inv)`), or by `player.send(inv)`.
 */
import { applyInventory, stockOf } from "../../client/message/applyInventory";
import { enumInvZ7Z8Str, ServerCounter } from "../../client/message/enums";
import { InventoryAddGS2C } from "../../client/message/game/Inventory";
import { lackOfRoom } from "../../client/src/module/VQBag/rules";
import { type ItemPair, VQTimeBoxTbl } from "../../client/src/tbl";
import { SECONDS_PER_DAY } from "../../client/src/utils/calendar";
import type { Player } from "../Player";
import { Refused, refuse } from "../refuse";
import { transientState } from "../state";
import { deltaOf, type Rewards } from "./finds";
import { count } from "./tasks";

/** Amounts travel as signed 32-bit numbers. */
export const MOST_OF_ANYTHING = 2_000_000_000;

const EXPERIENCE = 101;
/** A timed box waits so long in the bag, then opens by itself (`features/partners/timeBoxes.ts`). */
const BOX_WAITS = 3 * SECONDS_PER_DAY;
/** Each unit's time is listed. Of more boxes at once, which no play gives, the others wait for ever. */
const MOST_TIMED = 100;
/** Whether he has won experience, or the right to a higher level, since his level was last judged. */
export const growthOf = transientState((_: Player) => ({ isDue: false }));

const SPENDING: Record<string, ServerCounter | undefined> = {
  POWER: ServerCounter.PowerSpent,
  MONEY: ServerCounter.MoneySpent,
  GOLD: ServerCounter.GoldSpent,
};

/** What has been earned is never refused: it enters a full bag too. */
export function grant(player: Player, rewards: Rewards, tag = ""): InventoryAddGS2C {
  const inv = deltaOf(player, rewards);
  inv.z7z8Str = tag;
  return book(player, inv);
}

/** Takes all of the costs, or refuses and takes nothing. */
export function pay(player: Player, costs: Rewards): InventoryAddGS2C {
  const inv = deposit(player, costs);
  for (const { key, val } of inv.currencyArr) countSpent(player, key, -val);
  return inv;
}

export function countSpent(player: Player, currency: string, amount: number): void {
  const counter = SPENDING[currency];
  if (counter && amount > 0) count(player, counter, amount);
}

/** Takes as `pay` does what may come back, such as a stake: tasks do not count it as spent. */
export function deposit(player: Player, costs: Rewards): InventoryAddGS2C {
  const inv = new InventoryAddGS2C();
  for (const [key, amount] of costs ?? []) {
    if (!Number.isSafeInteger(amount) || amount < 0) refuse(Refused.BadRequest);
    if (amount === 0) continue;
    if (Number.isNaN(Number(key))) inv.addCurrency(`${key}`, -amount);
    else inv.addItem(Number(key), -amount);
  }
  if (inv.currencyArr.some(({ key, val }) => stockOf(player.data, key) < -val))
    refuse(Refused.TooLittleCurrency);
  if (inv.itemArr.some(({ id, num }) => stockOf(player.data, id) < -num))
    refuse(Refused.TooFewItems);
  return book(player, inv);
}

/** What he can have only once becomes its worth as it comes. In one delta, so that the phone tells him why. */
export function turnInto(
  player: Player,
  item: number,
  spare: number,
  worth: Rewards,
): InventoryAddGS2C {
  const inv = deposit(player, [[item, spare]]);
  inv.addInv(grant(player, worth), false);
  return Object.assign(inv, { z7z8Str: enumInvZ7Z8Str.floatingText });
}

/** Pays and grants in one delta. Goods that find no room in the bag are refused. */
export function buy(player: Player, costs: Rewards, goods: Rewards): InventoryAddGS2C {
  const lack = lackOfRoom(player.data.bagData, goods ?? []);
  if (lack) refuse(String(lack));
  const bought = deltaOf(player, goods);
  const inv = pay(player, costs);
  inv.addInv(book(player, bought), false);
  return inv;
}

/** `n` times a cost or a reward. An `n` that is no whole number from 1 is refused. */
export function times(pairs: Rewards, n: number): ItemPair[] {
  if (!Number.isSafeInteger(n) || n < 1) refuse(Refused.BadRequest);
  return (pairs ?? []).map(([key, amount]) => [key, amount * n]);
}

/** Books a delta that the caller has put together. Gains are cut to what an amount can hold. */
export function book(player: Player, inv: InventoryAddGS2C): InventoryAddGS2C {
  const { data } = player;
  for (const gain of inv.currencyArr)
    gain.val = Math.min(gain.val, MOST_OF_ANYTHING - stockOf(data, gain.key));
  for (const gain of inv.itemArr) {
    gain.num = Math.min(gain.num, MOST_OF_ANYTHING - stockOf(data, gain.id));
    if (VQTimeBoxTbl.getCfg(gain.id)) gain.eTArr = endsOfNew(gain.num, player.server.now);
  }
  applyInventory(data, inv);
  if (inv.itemArr.some(({ id, num }) => id === EXPERIENCE && num > 0))
    growthOf(player).isDue = true;
  return inv;
}

/** None for a loss. */
const endsOfNew = (boxes: number, now: number): number[] =>
  Array.from({ length: Math.min(boxes, MOST_TIMED) }, () => now + BOX_WAITS);

import { enumInvZ7Z8Str, ExploreType, ServerCounter } from "../../../client/message/enums";
import type { InventoryAddGS2C } from "../../../client/message/game/Inventory";
import type { VQ_ExploreData } from "../../../client/message/vq/VQExploreChapterGS2C";
import { isBagFull } from "../../../client/src/module/VQLevel/rules";
import { type ItemPair, VQRaterewardRandomTbl } from "../../../client/src/tbl";
import type { Chance } from "../../../engine/core";
import type { Player } from "../../Player";
import { count, grant, pay } from "../../players";
import { Refused, refuse } from "../../refuse";
import { eventFinds } from "../activities/drops";
import { collectibleFinds } from "../collectibles/finds";
import { betteredByPot, type PotRates, potRowOf } from "../sideModes/potFinds";
import { offerBetterPieces } from "./offers";

const CERTAIN = 10_000;

export interface Step {
  /** How many explorations it counts for: stamina, drops and counts are taken so many times. */
  times: number;
  stamina: number;
  /** Rows of `VQRaterewardRandom`. */
  dropRows: readonly number[];
  potRates: PotRates;
  /** Given once. */
  finds?: readonly ItemPair[];
  /** What a fortune or a privilege makes of the drops. */
  boost?: (drawn: ItemPair[]) => ItemPair[];
  isFight: boolean;
  isAuto: boolean;
}

/** The record of the chapters' line, which every player has. */
export function lineOf({ data }: Player): VQ_ExploreData {
  return data.vq_exploreChapterData.exploreDic[ExploreType.explore];
}

/**
 * Refuses a step, or takes it: the stamina is paid and sent, the loot is booked. The caller gets
 * the loot to the client; a new level follows the answer by itself.
 */
export function takeStep(player: Player, step: Step): InventoryAddGS2C {
  const { times, stamina, dropRows, potRates, finds = [], boost, isFight, isAuto } = step;
  const { currency, bagData } = player.data;
  if (currency.POWER < stamina * times) refuse(Refused.TooLittleStamina);
  if (isBagFull(bagData)) refuse(Refused.BagFull);

  player.send(pay(player, [["POWER", stamina * times]]));
  const draws = Array.from({ length: times }, () => dropRows).flat();
  const drops = draws.flatMap((row) => drawDrops(player.chance, row));
  const drawn = betteredByPot(player, drops, potRates);
  const loot = [
    ...(boost?.(drawn) ?? drawn),
    ...finds,
    ...collectibleFinds(player, lineOf(player).curExploreChapterId, times),
    ...eventFinds(player, times),
  ];
  countExplorations(player, times);
  if (isFight) count(player, ServerCounter.MonstersBeaten, times);
  if (isAuto) count(player, ServerCounter.AutoExplorations, times);
  const booked = grant(player, loot, enumInvZ7Z8Str.drop);
  // The automatic exploration puts them on by itself.
  if (!isAuto) offerBetterPieces(player, booked);
  return booked;
}

/** The treasure pot's bursts and the rivals for a treasure come by the day's explorations since the pot is there. */
export function countExplorations(player: Player, times: number): void {
  lineOf(player).battleTimes += times;
  if (potRowOf(player)) player.data.vq_exploreChapterData.battleTimes += times;
  count(player, ServerCounter.Explorations, times);
}

/** `factor` is in ten-thousandths. */
export function magnified([key, amount]: ItemPair, factor?: number | null): ItemPair {
  return [key, Math.floor((amount * (factor || CERTAIN)) / CERTAIN)];
}

/** No reward of a row is drawn twice. What the rates leave of certainty is nothing. */
export function drawDrops(chance: Chance, rowId: number): ItemPair[] {
  const row = VQRaterewardRandomTbl.getCfg(rowId);
  if (!row) throw new Error(`there is no drop row ${rowId}`);
  const left = row.reward.map((reward, at) => ({ reward, rate: row.rate[at] }));
  const drops: ItemPair[] = [];
  for (let draw = 0; draw < row.bonuscount; draw++) {
    const total = left.reduce((sum, { rate }) => sum + rate, 0);
    let lot = chance.random() * Math.max(total, CERTAIN);
    const at = left.findIndex(({ rate }) => (lot -= rate) < 0);
    if (at >= 0) drops.push(left.splice(at, 1)[0].reward);
  }
  return drops;
}

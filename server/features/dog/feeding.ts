import type { VQ_PartnerData } from "../../../client/message/vq/VQPartnerMsg";
import {
  dogSettings,
  isCure,
  isIll,
  satietyCeiling,
  satietyOf,
} from "../../../client/src/module/VQDogHouse/rules";
import { type ItemPair, VQPartnerInteractFoodTbl } from "../../../client/src/tbl";
import type { Chance } from "../../../engine/core";
import { Refused, refuse } from "../../refuse";
import { listIn, wholeNumber } from "../../requests";
import { heal, raiseIntimacy, raiseMood } from "./needs";

const CERTAIN = 10_000;
const MOST_AT_ONCE = 100;

/** What a request gives him: each food once, and nothing that he does not eat. */
export function foodsIn(text: string | undefined): ItemPair[] {
  const foods = listIn(text).map((pair): ItemPair => {
    if (!Array.isArray(pair)) refuse(Refused.BadRequest);
    const item = wholeNumber(pair[0], 1);
    if (!VQPartnerInteractFoodTbl.getCfg(item)) refuse(Refused.BadRequest);
    return [item, wholeNumber(pair[1], 1, MOST_AT_ONCE)];
  });
  const items = new Set(foods.map(([item]) => item));
  if (foods.length === 0 || items.size < foods.length) refuse(Refused.BadRequest);
  return foods;
}

/** Whether he would take them. Asked before they are paid for. */
export function requireAppetite(
  dog: VQ_PartnerData,
  foods: readonly ItemPair[],
  now: number,
): void {
  const cures = foods.some(([item]) => isCure(Number(item)));
  const ill = isIll(dog, now);
  if (cures && ill) return;
  if (cures && satietyOf(foods) === 0) refuse("他没病，药丸先留着");
  if (dog.sNum >= satietyCeiling(ill, false))
    refuse(ill ? "他没有胃口，先给他吃药" : "他吃不下了，肚子圆滚滚的");
}

/** He eats, whoever's dog he is. Gives what he spits out or digs up as thanks. */
export function eat(
  dog: VQ_PartnerData,
  foods: readonly ItemPair[],
  now: number,
  chance: Chance,
): ItemPair[] {
  const ill = isIll(dog, now);
  const cures = ill && foods.some(([item]) => isCure(Number(item)));
  const ceiling = satietyCeiling(ill, cures);
  const wasEmpty = dog.sNum === 0;
  dog.sNum = Math.max(dog.sNum, Math.min(dog.sNum + satietyOf(foods), ceiling));
  if (wasEmpty && dog.sNum > 0) dog.sTime = now;
  if (cures || !ill) heal(dog, now);
  // Whoever is ill and fed holds out longer.
  else dog.dieTime = now + dogSettings().die_time;

  const thanks: ItemPair[] = [];
  for (const [item, count] of foods) {
    const row = VQPartnerInteractFoodTbl.getCfg(Number(item))!;
    raiseMood(dog, row.feed_mood * count);
    raiseIntimacy(dog, row.feed_intimacy * count, chance);
    for (let eaten = 0; eaten < count; eaten++)
      if (chance.int(1, CERTAIN) <= row.rate) thanks.push(...row.reward);
  }
  return thanks;
}

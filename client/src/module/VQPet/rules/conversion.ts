/** What levels cost, and how they pass from one pet to another. */
import type { DeputyGS2C } from "../../../../message/game/DeputyGS2C";
import {
  type ItemKey,
  type ItemPair,
  VQPetLvTbl,
  VQPetSuperWeaponLevelTbl,
  VQPetTbl,
} from "../../../tbl";
import { mergePairs } from "../../item/rules";
import { type Levelled, levelRefusal } from "./levels";

/** Of all levels above `from`, up to `to`. */
export function levelCost(cfgId: number, from: number, to: number): ItemPair[] {
  const costs: ItemPair[] = [];
  for (let lv = from + 1; lv <= to; lv++)
    costs.push(...(VQPetLvTbl.getCfg(cfgId, lv)?.getCost() ?? []));
  return mergePairs(costs);
}

const isInReach = (
  pet: Levelled,
  to: number,
  roleLv: number,
  stockOf: (key: ItemKey) => number,
): boolean =>
  !levelRefusal(pet, to, roleLv) &&
  levelCost(pet.cfgId, pet.lv, to).every(([key, need]) => stockOf(key) >= need);

/** The highest level that this stock pays for; the pet's own when it pays for none. */
export function reachableLevel(
  pet: Levelled,
  roleLv: number,
  stockOf: (key: ItemKey) => number,
): number {
  let { lv } = pet;
  while (isInReach(pet, lv + 1, roleLv, stockOf)) lv++;
  return lv;
}

/** `giver` starts over, and what he has cost raises `taker`; `left` is what that does not use. */
export function conversionOf(
  giver: Levelled,
  taker: Levelled,
  roleLv: number,
): { lv: number; left: ItemPair[] } {
  const refund = levelCost(giver.cfgId, 1, giver.lv);
  const lv = reachableLevel(taker, roleLv, (key) => amountIn(refund, key));
  const spent = levelCost(taker.cfgId, taker.lv, lv);
  const left = refund.map(([key, amount]): ItemPair => [key, amount - amountIn(spent, key)]);
  return { lv, left: left.filter(([, amount]) => amount > 0) };
}

/** Why these levels are of no use to `taker`; empty when they raise it. */
export function conversionRefusal(giver: Levelled, taker: Levelled, roleLv: number): string {
  const refund = levelCost(giver.cfgId, 1, giver.lv);
  const rises = isInReach(taker, taker.lv + 1, roleLv, (key) => amountIn(refund, key));
  return rises ? "" : "这些材料没法让它再升级";
}

/** All that was paid for its levels and its super weapon, which comes back when it is gone. */
export function investedIn({ cfgId, lv, swLv }: DeputyGS2C): ItemPair[] {
  const weapon = VQPetTbl.getCfg(cfgId)?.superWeapon ?? 0;
  const forWeapon = Array.from(
    { length: swLv },
    (_, at) => VQPetSuperWeaponLevelTbl.getCfg(weapon, at + 1)?.getCost() ?? [],
  );
  return mergePairs([...levelCost(cfgId, 1, lv), ...forWeapon.flat()]);
}

function amountIn(pairs: readonly ItemPair[], key: ItemKey): number {
  return pairs.find(([held]) => held === key)?.[1] ?? 0;
}

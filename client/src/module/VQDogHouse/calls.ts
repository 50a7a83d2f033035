/** What at the dog's home waits for the player: its red dots count it. */
import { DC } from "../../manager/DataCenter";
import {
  VQPartnerInteractFoodTbl,
  VQPartnerInteractFurnitureTbl,
  VQPartnerInteractSatietyTbl,
  VQPartnerTurntableAddTbl,
} from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import {
  canRaiseSplendour,
  dogSettings,
  dueFeedGift,
  furnitureBar,
  isCure,
  isDead,
  isIll,
} from "./rules";

/** By tab: 1 where a piece after the first can be unlocked now. */
export const furnitureFlags = (): number[] =>
  [...VQPartnerInteractFurnitureTbl.map.values()].map((rows) =>
    Number(rows.slice(1).some(canUnlock)),
  );

export function canUnlock(row: VQPartnerInteractFurnitureTbl): boolean {
  const dog = DC.selfVo.vq_partner;
  const isBarred = dog.fIdArr.includes(row.id) || furnitureBar(row, dog) !== "";
  return !isBarred && !!row.item_id && DC.getItemCostNum(row.item_id) > 0;
}

/** Pages of the diary whose reward for the compendium waits. */
export function pagesToKeep(): number[] {
  const { dEndArr, dcArr } = DC.selfVo.vq_partner;
  return dEndArr.filter((id) => !dcArr.includes(`${id}`));
}

export function compendiumCalls(): number {
  return pagesToKeep().length + Number(canRaiseSplendour(DC.selfVo.vq_partner));
}

/** He can be woken, fed or cured with what the player has; or a gift for feeding him waits. */
export function feedingCalls(): boolean {
  const dog = DC.selfVo.vq_partner;
  if (isDead(dog, ServerTime.serverTime))
    return dogSettings()
      .dead_gold.slice(0, 1)
      .every(([key, count]) => DC.getItemCostNum(key) >= count);
  return !!dueFeedGift(dog) || canHelp();
}

const ails = (): boolean => isIll(DC.selfVo.vq_partner, ServerTime.serverTime);

const isHungry = (): boolean =>
  (VQPartnerInteractSatietyTbl.getCfgBySatiety(DC.selfVo.vq_partner.sNum)?.up_mood ?? 0) < 0;

/** He is hungry or ill, and the player has what helps. */
const canHelp = (): boolean =>
  VQPartnerInteractFoodTbl.getAllCfg().some(
    ({ item_id }) =>
      (isCure(item_id) ? ails() : isHungry() && !ails()) && DC.getItemCostNum(item_id) > 0,
  );

export function turntableCalls(): boolean {
  const { ptAddId, ptAddNum } = DC.selfVo.vq_partner;
  return ptAddNum >= (VQPartnerTurntableAddTbl.getNextCfg(ptAddId)?.count ?? Infinity);
}

/**
 * So much has happened at his home that nothing more can, until some of it is seen to. Whoever has
 * nothing for a hungry or an ill dog waits: he does not play before.
 */
export function homeCalls(): boolean {
  const { haArr, haTime } = DC.selfVo.vq_partner;
  const { home_time, home_number } = dogSettings();
  const now = ServerTime.serverTime;
  if (isDead(DC.selfVo.vq_partner, now) || ((isHungry() || ails()) && !canHelp())) return false;
  const since = haTime > 0 ? Math.max(0, now - haTime) : 0;
  return haArr.length + Math.floor(since / home_time) >= home_number;
}

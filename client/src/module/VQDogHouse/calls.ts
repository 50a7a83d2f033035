/** What at the dog's home waits for the player: its red dots count it. */
import { DC } from "../../manager/DataCenter";
import {
  VQPartnerInteractFoodTbl,
  VQPartnerInteractFurnitureTbl,
  VQPartnerInteractSatietyTbl,
  VQPartnerTurntableAddTbl,
} from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import { canRaiseSplendour, dogSettings, dueFeedGift, furnitureBar, isCure, isIll } from "./rules";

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

/** He is hungry or ill, and the player has what helps; or a gift for feeding him waits. */
export function feedingCalls(): boolean {
  const dog = DC.selfVo.vq_partner;
  if (dueFeedGift(dog)) return true;
  const ill = isIll(dog, ServerTime.serverTime);
  const isHungry = (VQPartnerInteractSatietyTbl.getCfgBySatiety(dog.sNum)?.up_mood ?? 0) < 0;
  return VQPartnerInteractFoodTbl.getAllCfg().some(
    ({ item_id }) => (isCure(item_id) ? ill : isHungry && !ill) && DC.getItemCostNum(item_id) > 0,
  );
}

export function turntableCalls(): boolean {
  const { ptAddId, ptAddNum } = DC.selfVo.vq_partner;
  return ptAddNum >= (VQPartnerTurntableAddTbl.getNextCfg(ptAddId)?.count ?? Infinity);
}

/** So much has happened at his home that nothing more can, until some of it is seen to. */
export function homeIsFull(): boolean {
  const { haArr, haTime } = DC.selfVo.vq_partner;
  const { home_time, home_number } = dogSettings();
  const since = haTime > 0 ? Math.max(0, ServerTime.serverTime - haTime) : 0;
  return haArr.length + Math.floor(since / home_time) >= home_number;
}

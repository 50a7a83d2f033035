/** The rules of the silent towers and of the abyss, which the server follows too; `climb.ts` has those of a visit. */
import { type FairyAbyss, FairyTower } from "../../../../message/game/FairyMsg";
import { type ItemPair, VQMuteAbyssTbl, VQMuteTowerTbl } from "../../../tbl";

export function untouchedTower(fairyBookType: number): FairyTower {
  return FairyTower.with({
    fairyBookType,
    towerId: VQMuteTowerTbl.getCfgsByType(fairyBookType).at(0)?.id ?? 0,
  });
}

export function nodesOf(type: number): VQMuteTowerTbl[] {
  return VQMuteTowerTbl.getCfgsByType(type).filter((row) => row.fitstReward);
}

export function claimableNodes({
  fairyBookType,
  towerId,
  lastTowerId,
  rewardId,
}: FairyTower): VQMuteTowerTbl[] {
  return nodesOf(fairyBookType).filter(
    ({ id }) => id > rewardId && (id < towerId || id <= lastTowerId),
  );
}

/** Empty while it is free; nothing once today's turns are used up. */
export function abyssPrice(abyss: FairyAbyss, isRefresh: boolean): ItemPair[] | undefined {
  const { freeRefrsh, refreshGold, fteeAccess, accessGold } = abyssSettings();
  const paid = isRefresh ? abyss.reFreshCount - freeRefrsh : abyss.count - fteeAccess;
  if (paid < 0) return [];
  const jade = (isRefresh ? refreshGold : accessGold).at(paid);
  return jade === undefined ? undefined : [["GOLD", jade]];
}

export function abyssSettings(): VQMuteAbyssTbl {
  const row = VQMuteAbyssTbl.getCfg();
  if (!row) throw new Error("VQMuteAbyss has no row");
  return row;
}

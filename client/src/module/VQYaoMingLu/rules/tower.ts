/** The rules of the silent towers and of the abyss, which the server follows too. */
import { type FairyAbyss, FairyTower } from "../../../../message/game/FairyMsg";
import { type ItemPair, VQMuteAbyssTbl, VQMuteTowerTbl, VQMuteTowerTimeTbl } from "../../../tbl";
import { dayStart, weekday } from "../../../utils/calendar";

export function untouchedTower(fairyBookType: number): FairyTower {
  return FairyTower.with({
    fairyBookType,
    towerId: VQMuteTowerTbl.getCfgsByType(fairyBookType).at(0)?.id ?? 0,
  });
}

/** Nothing once the top is cleared: `towerId` then lies beyond the tower's rows. */
export function floorToFight({ fairyBookType, towerId }: FairyTower): VQMuteTowerTbl | undefined {
  return VQMuteTowerTbl.getCfgsByType(fairyBookType).find(({ id }) => id === towerId);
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

/** What was cleared last week need not be fought again. */
export function sweepableFloors({
  fairyBookType,
  towerId,
  lastTowerId,
}: FairyTower): VQMuteTowerTbl[] {
  return VQMuteTowerTbl.getCfgsByType(fairyBookType).filter(
    ({ id }) => id >= towerId && id <= lastTowerId,
  );
}

export function openingOf(type: number): VQMuteTowerTimeTbl | undefined {
  return VQMuteTowerTimeTbl.getAllCfg().find((row) => row.tower_Id === type);
}

/** `on_time` counts from the midnight of an open day, and may reach into the next. */
export function isTowerOpen(type: number, now: number): boolean {
  const row = openingOf(type);
  if (!row) return false;
  const [from, until] = row.on_time;
  return row.open_day.includes(weekday(now, from)) && now - dayStart(now, from) < until - from;
}

/** Empty while it is free; nothing once today's turns are used up. */
export function abyssPrice(abyss: FairyAbyss, isRefresh: boolean): ItemPair[] | undefined {
  const { freeRefrsh, refreshGold, fteeAccess, accessGold } = abyssSettings();
  const paid = isRefresh ? abyss.reFreshCount - freeRefrsh : abyss.count - fteeAccess;
  if (paid < 0) return [];
  const jade = (isRefresh ? refreshGold : accessGold).at(paid);
  return jade === undefined ? undefined : [["GOLD", jade]];
}

export function abyssTurnsLeft(abyss: FairyAbyss): [refreshes: number, bindings: number] {
  const { freeRefrsh, Refresh, fteeAccess, refreshAccess } = abyssSettings();
  return [freeRefrsh + Refresh - abyss.reFreshCount, fteeAccess + refreshAccess - abyss.count];
}

export function abyssReward({ count, badgeId }: FairyAbyss): ItemPair[] {
  const { fteeAccess, free_reward, reward } = abyssSettings();
  return [[badgeId, 1], ...(count < fteeAccess ? free_reward : reward)];
}

function abyssSettings(): VQMuteAbyssTbl {
  const row = VQMuteAbyssTbl.getCfg();
  if (!row) throw new Error("VQMuteAbyss has no row");
  return row;
}

/** What a visit to the silent towers or the abyss goes by. */
import type { FairyAbyss, FairyTower } from "../../../../message/game/FairyMsg";
import { type ItemPair, VQMuteTowerTbl, VQMuteTowerTimeTbl } from "../../../tbl";
import { dayStart, weekday } from "../../../utils/calendar";
import { abyssSettings } from "./tower";

/** Nothing once the top is cleared: `towerId` then lies beyond the tower's rows. */
export function floorToFight({ fairyBookType, towerId }: FairyTower): VQMuteTowerTbl | undefined {
  return VQMuteTowerTbl.getCfgsByType(fairyBookType).find(({ id }) => id === towerId);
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

export function abyssTurnsLeft(abyss: FairyAbyss): [refreshes: number, bindings: number] {
  const { freeRefrsh, Refresh, fteeAccess, refreshAccess } = abyssSettings();
  return [freeRefrsh + Refresh - abyss.reFreshCount, fteeAccess + refreshAccess - abyss.count];
}

export function abyssReward({ count, badgeId }: FairyAbyss): ItemPair[] {
  const { fteeAccess, free_reward, reward } = abyssSettings();
  return [[badgeId, 1], ...(count < fteeAccess ? free_reward : reward)];
}

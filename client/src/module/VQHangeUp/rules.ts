/** Stamina that waits to be collected, the meals of the day, and the secret places. */
import { privilegeType } from "../../../message/enums";
import type { VipData } from "../../../message/game/RechargeMsg";
import type { UserDataGS2C } from "../../../message/game/UserDataGS2C";
import {
  type HeldPrivileges,
  type ItemPair,
  VQBossWantedTbl,
  VQMonthCardTbl,
  VQPrivilegeTbl,
  z7z8Tbl,
} from "../../tbl";
import { wallClock } from "../../utils/calendar";

export const HOUR = 3600;
/** What has gathered calls only after this time, or its dot would never go out. */
export const WORTH_A_VISIT = HOUR;
export const STAMINA = "POWER";

export interface Privileges {
  privilegeIds: HeldPrivileges;
}

export interface Meal {
  index: number;
  startTime: number;
  endTime: number;
  count: number;
}

export function staminaSettings() {
  const [speed = 0, maxTime = 0] = z7z8Tbl.getValueToArrNumber("power_get") ?? [];
  return {
    speed,
    maxTime,
    fastMaxCount: z7z8Tbl.getValueToNumber("fast_power_num") ?? 0,
    fastTime: z7z8Tbl.getValueToNumber("fast_power_get") ?? 0,
  };
}

/** With those of the cards that ran when gathering began: what they promised for the night still comes. */
export function privilegesSince(
  from: number,
  now: number,
  { mcDic }: Pick<VipData, "mcDic">,
  { privilegeIds }: Privileges,
): Privileges {
  const held = { ...privilegeIds };
  for (const [id, { eT }] of Object.entries(mcDic)) {
    const privilege = VQMonthCardTbl.getCfg(Number(id))?.privilegeid;
    if (privilege && from < eT && eT <= now) held[privilege] ??= 1;
  }
  return { privilegeIds: held };
}

/** A privilege that raises the stamina's cap lets it gather for as much longer. */
export function longestStaminaTime(privileges: Privileges): number {
  const { speed, maxTime } = staminaSettings();
  return maxTime + (VQPrivilegeTbl.getValue(privilegeType.type102, privileges) * HOUR) / speed;
}

export const gatheredIn = (seconds: number, perHour: number): number =>
  Math.floor((perHour * seconds) / HOUR);

/** Of the quick gain that follows `count` others of the day; the last price repeats. */
export function quickStaminaCost(count: number): ItemPair[] {
  const prices = z7z8Tbl.getValueToArrNumber("fast_power_cost") ?? [];
  return [["GOLD", prices[Math.min(count, prices.length - 1)]]];
}

/** `power_time` holds the first and the last hour of each meal in turn. */
export function meals(): Meal[] {
  const hours = z7z8Tbl.getValueToArrNumber("power_time") ?? [];
  const count = z7z8Tbl.getValueToNumber("power_time_get") ?? 0;
  return Array.from({ length: hours.length / 2 }, (_, index) => ({
    index,
    startTime: hours[2 * index],
    endTime: hours[2 * index + 1],
    count,
  }));
}

/** By the game's clock, whatever zones the phone and the server stand in. */
export function isBetweenHours(ms: number, start: number, end: number): boolean {
  const { hour } = wallClock(ms / 1000);
  return start <= hour && hour < end;
}

export const isMealTaken = (mask: number, index: number): boolean => (mask & (1 << index)) !== 0;

/** The wanted bosses whose notices his title lets him read. The last one sets the daily reward. */
export const watchedBosses = ({ cLv }: UserDataGS2C): VQBossWantedTbl[] =>
  VQBossWantedTbl.rows.filter((boss) => boss.player_level <= cLv);

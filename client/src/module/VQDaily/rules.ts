import type { DailySignData } from "../../../message/game/DailyTaskMsg";
import { VQDailyCheckinTbl } from "../../tbl";

export const CYCLE_DAYS = 7;

const DAYS = Array.from({ length: CYCLE_DAYS }, (_, at) => at + 1);

/** The cycles are counted from the day on which the role was made, and from 0. */
export function cycleOf(roleDay: number): { cycle: number; today: number } {
  const past = Math.max(0, roleDay - 1);
  return { cycle: Math.floor(past / CYCLE_DAYS), today: (past % CYCLE_DAYS) + 1 };
}

/** After the last group of the sheet the first comes again. */
export function groupOf(cycle: number): number {
  const groups = [...new Set(VQDailyCheckinTbl.getAllCfg().map((row) => row.group))];
  return groups[cycle % groups.length];
}

export function rowsOf(group: number): VQDailyCheckinTbl[] {
  return VQDailyCheckinTbl.getAllCfg().filter((row) => row.group === group);
}

/** Neither claimed nor made up; the days to come are among them. */
export function openDays({ rdArr, repairDArr }: DailySignData): number[] {
  return DAYS.filter((day) => !rdArr.includes(day) && !repairDArr.includes(day));
}

export function missedDays(data: DailySignData, today: number): number[] {
  return openDays(data).filter((day) => day < today);
}

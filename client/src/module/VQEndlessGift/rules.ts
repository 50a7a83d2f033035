import { VQEndlessgiftTbl } from "../../tbl";

/** A chain lies out for so many days of the server. The last one is then laid out anew. */
export const CHAIN_DAYS = 7;

export enum EndlessState {
  Lock = 0,
  CanReceive = 1,
  Taken = 2,
}

/** The day of the server on which today's chain was laid out; 0 before the first. */
export function endlessRun(day: number): number {
  const begun = VQEndlessgiftTbl.getAllCfg().filter((row) => row.day <= day);
  const latest = Math.max(0, ...begun.map((row) => row.day));
  return latest && day - ((day - latest) % CHAIN_DAYS);
}

/** The packs of the chain that was laid out on that day, in their order. */
export function endlessPacks(run: number): VQEndlessgiftTbl[] {
  const rows = VQEndlessgiftTbl.getAllCfg();
  const latest = Math.max(0, ...rows.map((row) => row.day).filter((day) => day <= run));
  return rows.filter((row) => row.day === latest);
}

/** Each pack opens when the one before it is taken. */
export function endlessState(index: number, taken: number): EndlessState {
  if (index < taken) return EndlessState.Taken;
  return index === taken ? EndlessState.CanReceive : EndlessState.Lock;
}

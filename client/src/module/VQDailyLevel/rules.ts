/** What client and server both judge the daily levels by. */
import type { DailyLevelRecord } from "../../../message/vq/playModeData";
import { VQDailyLevelTbl } from "../../tbl";

/** Pages of the window's state controller. */
export enum DailyLevelState {
  Locked = 0,
  /** The first level: it can be fought, and there is none before it to sweep. */
  Challenge = 1,
  /** It can be fought, and the one before it swept. */
  Both = 2,
  Sweep = 3,
}

/** A kind's levels in the order in which they are beaten. */
export const ladderOf = (kind: number): VQDailyLevelTbl[] =>
  VQDailyLevelTbl.getAllCfg()
    .filter(({ type }) => type === kind)
    .sort((a, b) => a.level - b.level);

export function stateOfLevel(
  row: VQDailyLevelTbl,
  record: DailyLevelRecord | undefined,
  title: number,
): DailyLevelState {
  const beaten = VQDailyLevelTbl.getCfg(record?.cleared ?? 0)?.level ?? 0;
  if (row.level <= beaten) return DailyLevelState.Sweep;
  // `unlock` is [kind of condition, title].
  if (row.level > beaten + 1 || title < (row.unlock[1] ?? 0)) return DailyLevelState.Locked;
  return beaten > 0 ? DailyLevelState.Both : DailyLevelState.Challenge;
}

/** The season's pass: levels by experience, with a free and a paid reward each. */
import type { SeasonPassData } from "../../../../message/vq/VQSeasonMsg";
import { PassState } from "../../VQBattlePass/rules";
import { VQSeasonBattlepassLevelTbl, type VQSeasonBattlepassMissionTbl } from "../../../tbl";

export { PassState };

/** `VQSeasonBattlepassMission.trigger` */
export enum TaskPeriod {
  Season = 0,
  Day = 1,
  Week = 2,
}

type LevelRow = Pick<VQSeasonBattlepassLevelTbl, "level" | "exp">;

/** The last level, in the rows' order, that the experience has reached. */
export function levelAt(rows: readonly LevelRow[], exp: number): number {
  let level = 0;
  for (const row of rows) if (exp >= row.exp) level = row.level;
  return level;
}

/** The experience at which a level begins. */
export const expOfLevel = (rows: readonly LevelRow[], level: number): number =>
  rows.find((row) => row.level === level)?.exp ?? 0;

export function seasonPassState(
  { exp, pay, rnLv, raLv }: SeasonPassData,
  row: LevelRow,
  isPaid: boolean,
): PassState {
  if (row.level <= (isPaid ? raLv : rnLv)) return PassState.Recevied;
  return exp >= row.exp && (!isPaid || pay === 1) ? PassState.CanReceive : PassState.NoReceive;
}

export function passTaskState(
  { tDic }: SeasonPassData,
  { type, mission, value }: VQSeasonBattlepassMissionTbl,
): PassState {
  const task = tDic[type]?.[mission];
  if (task?.s === 1) return PassState.Recevied;
  return (task?.exp ?? 0) >= value ? PassState.CanReceive : PassState.NoReceive;
}

/** No more experience goes into it, and its tasks give nothing else. */
export const isPassFull = ({ exp }: SeasonPassData, season: number): boolean =>
  VQSeasonBattlepassLevelTbl.getArrBySeasonId(season).every((row) => exp >= row.exp);

/** Something on the pass can be taken, on either track. */
export const canClaimLevels = (pass: SeasonPassData, season: number): boolean =>
  VQSeasonBattlepassLevelTbl.getArrBySeasonId(season).some((row) =>
    [false, true].some((paid) => seasonPassState(pass, row, paid) === PassState.CanReceive),
  );

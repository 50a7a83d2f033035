/** The welfare's pass: levels that exploring reaches, with a free and a paid reward each. */
import { enumBPType, ServerCounter } from "../../../../message/enums";
import type { OneBPData } from "../../../../message/game/BattlePassMsg";
import type { UserDataGS2C } from "../../../../message/game/UserDataGS2C";
import type { VQBattlePassTbl } from "../../../tbl";
import { FundState } from "../../VQGeneralFund/rules";

type Explorer = Pick<UserDataGS2C, "achieveData" | "bpData">;

/** A point for each exploration, from the first one on. */
export const passPoints = ({ achieveData }: Explorer): number =>
  achieveData.getType1One(ServerCounter.Explorations, 0)?.[0].val ?? 0;

export const welfarePass = ({ bpData }: Explorer): OneBPData | undefined =>
  bpData.getBPByType(enumBPType.def)?.[0];

export function passState(record: Explorer, row: VQBattlePassTbl, isPaid: boolean): FundState {
  const pass = welfarePass(record);
  const claimed = isPaid ? pass?.r1Arr : pass?.rnArr;
  if (claimed?.includes(row.level)) return FundState.Received;
  const isDue = passPoints(record) >= row.exp && (!isPaid || pass?.pay === 1);
  return isDue ? FundState.CanReceive : FundState.Below;
}

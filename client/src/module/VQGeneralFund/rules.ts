import type { OneFGData } from "../../../message/game/BattlePassMsg";
import type { VQGrowthFundTbl } from "../../tbl";

export enum FundState {
  Below = 0,
  CanReceive = 1,
  Received = 2,
}

/** With `PassRewardKind.All`, in place of a row's `typevalue`: whatever waits in any row. */
export const ALL_REACHED = 0;

/** The tracks of a fund: the free one, and those of the first and the second purchase. */
export enum FundTrack {
  Free = 0,
  First = 1,
  Second = 2,
}

export function fundClaimed(fund: OneFGData | undefined, track: FundTrack): readonly number[] {
  return (fund && [fund.rnArr, fund.r1Arr, fund.r2Arr][track]) ?? [];
}

export const isFundBought = (fund: OneFGData | undefined, track: FundTrack): boolean =>
  track === FundTrack.Free || (track === FundTrack.First ? fund?.pay1 : fund?.pay2) === 1;

/** A paid reward is claimable from the same grade on, by those who have bought its track. */
export function fundState(
  fund: OneFGData | undefined,
  row: Pick<VQGrowthFundTbl, "typevalue" | "typevalue2">,
  track: FundTrack,
  shipGrade: number,
): FundState {
  if (fundClaimed(fund, track).includes(row.typevalue)) return FundState.Received;
  const isDue = shipGrade >= row.typevalue2 && isFundBought(fund, track);
  return isDue ? FundState.CanReceive : FundState.Below;
}

/** A reward of this track waits in one of the rows. */
export const isTrackDue = (
  fund: OneFGData | undefined,
  rows: readonly VQGrowthFundTbl[],
  track: FundTrack,
  shipGrade: number,
): boolean =>
  rows.some(
    (row) =>
      [row.rewardNormal, row.reward1, row.reward2][track]?.length &&
      fundState(fund, row, track, shipGrade) === FundState.CanReceive,
  );

/** How far the stretch of the bar behind each row is filled, from 0 to 1. */
export function stretchProgress(
  rows: readonly Pick<VQGrowthFundTbl, "typevalue2">[],
  index: number,
  shipGrade: number,
): number {
  const from = rows[index].typevalue2;
  const to = rows[index + 1]?.typevalue2 ?? from;
  // The last row has no stretch of its own, and equal thresholds are passed at once.
  if (to <= from) return Number(shipGrade >= from);
  return Math.min(1, Math.max(0, (shipGrade - from) / (to - from)));
}

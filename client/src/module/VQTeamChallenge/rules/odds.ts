import { VQTeamChallengeMaTbl } from "../../../tbl";

/** A side's part of all coins of a match, in whole per cent; half while nobody has staked any. */
export function shareOf(coins: readonly [left: number, right: number], side: number): number {
  const total = coins[0] + coins[1];
  return total === 0 ? 50 : Math.round((coins[side] / total) * 100);
}

/** What a right guess brings for each coin. Where two bands meet, the first one counts. */
export function multiplierOf(share: number): number {
  for (let id = 1; id <= VQTeamChallengeMaTbl.getAllCfg().length; id++) {
    const row = VQTeamChallengeMaTbl.getCfg(id);
    if (row && share >= row.proportion[0] && share <= row.proportion[1]) return row.magnification;
  }
  return 0;
}

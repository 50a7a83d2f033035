/** Where a fight was started. A daily level has its kind plus `DAILY_LEVEL_FROM`. */
export enum FromEm {
  None = 0,
  MainLevel = 1,
  MainTower = 2,
  WaFight = 3,
  ArenaCrossChallenge = 4,
}

export const DAILY_LEVEL_FROM = 8;

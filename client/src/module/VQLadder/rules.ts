/** The main levels and the lands' towers, for client and server alike. */
import type { MainTowerInfo } from "../../../message/commands";
import type { PlayerLevelData } from "../../../message/game/PlayerLevelMsg";
import {
  type ItemPair,
  VQExploreWorldMapTbl,
  VQMainLevelExtraRewardTbl,
  VQMainTowerTbl,
} from "../../tbl";

/** Of both ladders together. A lost fight is free. */
export const WINS_A_DAY = 60;
export const WINS_USED_UP = "今日挑战次数已达上限";

export enum TowerState {
  Fresh = 0,
  Climbing = 1,
  Locked = 2,
  /** The tower of the land before has yet to be cleared. */
  Waiting = 3,
  Cleared = 4,
}

/** A tower has a record once it is unlocked. */
export function towerStateOf(
  towers: ReadonlyMap<number, MainTowerInfo> | undefined,
  land: number,
): TowerState {
  const layerOf = (id: number) => towers?.get(id)?.layer ?? 0;
  const isCleared = (id: number) => layerOf(id) >= VQMainTowerTbl.getCfgByLand(id).length;
  if (!towers?.has(land)) return TowerState.Locked;
  if (isCleared(land)) return TowerState.Cleared;
  if (layerOf(land) > 0) return TowerState.Climbing;
  const before = towerBefore(land);
  return before === undefined || isCleared(before) ? TowerState.Fresh : TowerState.Waiting;
}

/** The tower before this one, in the order in which they are climbed. */
const towerBefore = (land: number): number | undefined => {
  const lands = [...VQMainTowerTbl.getCfgMap().keys()];
  return lands[lands.indexOf(land) - 1];
};

export const towerName = (land: number): string => `${VQExploreWorldMapTbl.getCfg(land)?.name}塔`;

/** What a tower waits for. */
export const whyWaiting = (land: number): string =>
  `登上${towerName(towerBefore(land) ?? land)}的塔顶后可挑战`;

/** Of a land's tower; without a land, of the main levels. */
export const extraRewardsOf = (land?: number): VQMainLevelExtraRewardTbl[] =>
  VQMainLevelExtraRewardTbl.rows.filter(({ landtype }) => (landtype ?? undefined) === land);

export const pairsOf = (row: VQMainLevelExtraRewardTbl): ItemPair[] => [
  ...row.extra_reward,
  ...row.extra_reward2,
];

/** The last level stays the current one when it is won. */
export const isLevelCleared = (progress: PlayerLevelData, levelId: number): boolean =>
  levelId < progress.mainLevelId || levelId === progress.mainLevelOverId;

export const nextLevelReward = (progress: PlayerLevelData): VQMainLevelExtraRewardTbl | undefined =>
  extraRewardsOf().find(({ task_id }) => !progress.mainLevelExtrareward.includes(task_id));

export const nextTowerReward = (tower: MainTowerInfo): VQMainLevelExtraRewardTbl | undefined =>
  extraRewardsOf(tower.mapid).find(({ landlayer }) => !tower.extrareward.includes(landlayer ?? 0));

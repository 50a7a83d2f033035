/** What client and server judge the lists of bosses by: the wanted ones, and those of the tower. */
import type { UserDataGS2C } from "../../../message/game/UserDataGS2C";
import {
  type ItemPair,
  VQBossTowerSettingTbl,
  VQBossTowerTbl,
  VQBossWantedCostTbl,
  VQBossWantedTbl,
} from "../../tbl";

export type BossRow = VQBossWantedTbl | VQBossTowerTbl;

/** What the server keeps of a player's list. */
export interface BossRecord {
  /** The day's wins. A lost fight costs nothing. */
  today: number;
  /** Chances bought beside the day's free ones. */
  bought: number;
  beaten: number[];
}

export interface BossList {
  rows(): readonly BossRow[];
  prices(): {
    readonly freeMax: number;
    readonly maxId: number;
    priceOf(use: number): ItemPair | undefined;
  };
}

export const wantedList: BossList = {
  rows: () => VQBossWantedTbl.rows,
  prices: () => ({
    freeMax: VQBossWantedCostTbl.freeMax,
    maxId: VQBossWantedCostTbl.maxId,
    priceOf: (use) => VQBossWantedCostTbl.getCfg(use)?.cost[0],
  }),
};

export const towerList: BossList = {
  rows: () => VQBossTowerTbl.rows,
  prices: () => ({
    freeMax: VQBossTowerSettingTbl.freeMax,
    maxId: VQBossTowerSettingTbl.maxId,
    priceOf: (use) => VQBossTowerSettingTbl.getCfg(use)?.cost[0],
  }),
};

export const chancesLeft = (list: BossList, { today, bought }: BossRecord): number =>
  Math.max(0, list.prices().freeMax + bought - today);

/** What the next chance costs; nothing when the day's last is bought. */
export const nextPrice = (list: BossList, { bought }: BossRecord): ItemPair | undefined =>
  list.prices().priceOf(list.prices().freeMax + bought + 1);

/** Who has to be beaten before; 0 for nobody. */
export const bossBefore = (row: BossRow): number =>
  "unlock_progress" in row ? row.unlock_progress : row.id - 1;

/** `unlock` is [kind of condition, title]. */
export const titleOf = (row: BossRow): number => row.unlock[1] ?? 0;

export function isUnlocked(row: BossRow, { beaten }: BossRecord, { cLv }: UserDataGS2C): boolean {
  const before = bossBefore(row);
  return cLv >= titleOf(row) && (before === 0 || beaten.includes(before));
}
